#pragma once

#include "game/hud/hud_elements.h"
#include "game/model/game_model.h"
#include "ui/multi_layout_ui.h"

#include <memory>
#include <vector>

namespace Tessaron {

// The score cards, the pass button, and the numbers that appear next to tiles and fly to the cards. Created once, and
// never on the view stack. Changes are applied to all layouts, so that the screen can be rotated at any time. Getters
// return values of the visible layout.
class HUDController : public KRTMultiLayoutUI<HUDElements>, public virtual KRTIPersistentUI, public IHUDController {
public:
    static constexpr int SCORING_ASSISTANCE_NUM = 4;

    using KRTMultiLayoutUI::KRTMultiLayoutUI;

    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override;
    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    void HandleNewGameStarted(const GameModel& argGameModel);  // also called for a resumed game
    void RepositionHUDElements();                              // according to the board and the header

    // --- Scores ---
    void UpdatePlayerScore(const Player& argPlayer) { SetPlayerScore(argPlayer, argPlayer.totalScore); }
    void SetPlayerScore(const Player& argPlayer, int argScore) override;
    void AddToPlayerScore(const Player& argPlayer, int argPoints) override;  // added to the score on the card
    void SetPlayerScoreTextGold(const Player& argPlayer) override;
    void SetPlayerScoreTextWhite(const Player& argPlayer);
    void PlayConfettiParticles(const Player& argPlayer) override;
    void PlayAllFivesScoringParticles(const Player& argPlayer) override;

    // --- Cards ---
    void SetPlayerAvatar(const Player& argPlayer, const std::shared_ptr<const Sprite>& argAvatar);
    void SetActivePlayer(const Player* argActivePlayer, const std::vector<Player*>& argPlayers);  // null for none
    void SetPlayerElementsEnabled(bool argEnabled);
    static HUDPlayerPosition GetHUDPositionForPlayer(const Player& argPlayer);
    Rect GetPlayersHUDRect(HUDPlayerPosition argPosition) const override;  // local rectangle, in canvas units
    Vec3 GetPlayerHUDPosition(const Player& argPlayer) const override;     // in world coordinates
    RectNode* GetScoreLabelTransformForPlayer(const Player& argPlayer) const override;
    float GetPlayerElementScoreLabelSize() const override;

    // --- Pass button ---
    void SetPassButtonEnabled(bool argEnabled);
    void SetPassButtonCallback(Action argCallback);  // replaces the previous one

    void ShowPassText(const Player& argPlayer);  // next to the card, until ResetScoringAnimationText is called

    // --- Numbers over the table ---
    HUDScoreText* GetScoringAnimationText() const override;
    HUDScoreText* GetPrimaryWinningScoreText() const override;
    HUDScoreText* GetSubtractionWinningScoreText() const override;
    const std::vector<Ref<HUDScoreText>>& GetScoringAssistanceTexts() const override;
    const std::vector<Ref<HUDScoreText>>& GetTutorialScoringTexts() const override;
    void ResetScoringAnimationText() override;
    void ResetWinningScoreTexts() override;
    void ResetAllScoringAssistance() override;
    void ResetAllTutorialScoringTexts() override;

    Vec3 GetValidScoringAssistanceCanvasPosition(const ScoreTextPlayfieldPositionData& argData) const override;

private:
    template <typename Change>
    void ForEachCard(const Player& argPlayer, Change argChange) const;
    void PutHumansCardBehindTable();
};

// "game/hud"
extern const Template<HUDController> kHUDTemplate;

}  // namespace Tessaron
