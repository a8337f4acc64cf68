#pragma once

#include "game/hud/hud_player_elements.h"
#include "game/view/i_hud_controller.h"
#include "platform/scene/template.h"
#include "screens/hints_banner.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"

#include <vector>

namespace Tessaron {

// One layout of the score cards, the pass button and the numbers over the table.
class HUDElements : public KRTMultiLayoutElementBase {
public:
    using HUDPlayerPosition = IHUDController::HUDPlayerPosition;
    using enum IHUDController::HUDPlayerPosition;

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen = {};
        Ref<HUDPlayerElements> topPlayer, bottomPlayer;
        Ref<KRTTMPButton> passButton;
        float spaceBetweenPassButtonAndPlayerElements = 40.0f;
        float hintBannerYOffset = 40.0f;  // above the lower edge of the board and its hint strip
        float widestHint = 0.0f;
        Template<HUDScoreText> hudScoreTextPrefab;
        Ref<RectNode> scoringAssistanceContainerRectTransform, tutorialScoringTextContainerRectTransform;
        Ref<HUDScoreText> scoringAnimationText;  // the points of a move, or "Pass"
        Ref<HUDScoreText> primaryWinningAnimationScoreText, subtractionWinningAnimationScoreText;
    };

    explicit HUDElements(Parts argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(std::move(argParts)) {}

    // Logs an error and returns null for an invalid position.
    HUDPlayerElements* GetPlayerElements(HUDPlayerPosition argPosition) const;
    Rect GetHUDRect(HUDPlayerPosition argPosition) const;
    Vec3 GetHUDPositionForPlayer(HUDPlayerPosition argPosition) const;  // in world coordinates
    RectNode* GetPlayerScoreLabelTransform(HUDPlayerPosition argPosition) const;
    float GetPlayerElementScoreLabelSize() const { return parts.bottomPlayer->GetScoreLabelTextFontSize(); }

    void PositionPlayerElements();
    void PositionPassButton();
    void PlaceHints(QDZHintsBannerController& argHints) const;

    // Texts are created once and reused in all games.
    void SetUpScoringAssistanceText(int argNumText);
    void SetUpTutorialScoringText(int argNumText);
    void SetUpPlayerElementScoringAnimationFontSize();
    const std::vector<Ref<HUDScoreText>>& ScoringAssistanceTexts() const { return scoringAssistanceTexts; }
    const std::vector<Ref<HUDScoreText>>& TutorialScoringTexts() const { return tutorialScoringTexts; }

    // Moves argText to argWorldPoint. If it would cover another text, it is moved back and false is returned.
    bool CanPlaceScoringAssistanceAtPosition(HUDScoreText& argText, Vec3 argWorldPoint) const;

    const Parts parts;

private:
    void AddMissingTexts(std::vector<Ref<HUDScoreText>>& argTexts, int argNumText, RectNode& argContainer) const;

    std::vector<Ref<HUDScoreText>> scoringAssistanceTexts, tutorialScoringTexts;
};

}  // namespace Tessaron
