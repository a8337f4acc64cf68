#include "game/hud/hud_elements.h"

#include "foundation/logger.h"
#include "game/hud/game_header_controller.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/player_bubbles_controller.h"
#include "game/view/playfield.h"
#include "ui/rect_functions.h"
#include "ui/rect_node_functions.h"

#include <algorithm>
#include <string>

namespace Tessaron {

HUDPlayerElements* HUDElements::GetPlayerElements(HUDPlayerPosition argPosition) const {
    if (argPosition == Bottom) return parts.bottomPlayer.Get();
    if (argPosition == Top) return parts.topPlayer.Get();
    KRTLogger::LogError("Unable to get HUDPlayerElements for HUDPlayerPosition: " + std::to_string(argPosition));
    return nullptr;
}

Rect HUDElements::GetHUDRect(HUDPlayerPosition argPosition) const {
    const HUDPlayerElements* card = GetPlayerElements(argPosition);
    return card ? card->GetRect().LocalRect() : Rect();
}

Vec3 HUDElements::GetHUDPositionForPlayer(HUDPlayerPosition argPosition) const {
    const HUDPlayerElements* card = GetPlayerElements(argPosition);
    return card ? card->GetNode().Position() : Vec3();
}

RectNode* HUDElements::GetPlayerScoreLabelTransform(HUDPlayerPosition argPosition) const {
    const HUDPlayerElements* card = GetPlayerElements(argPosition);
    return card ? &card->GetScoreLabelTransform() : nullptr;
}

// --- Places ---

void HUDElements::PositionPlayerElements() {
    RectNode& bottom = parts.bottomPlayer->GetRect();
    RectNode& top = parts.topPlayer->GetRect();
    if (const Playfield* playfield = Playfield::instance.Get()) {
        const float board = playfield->playfieldCalculator.GetBottomCenterOfBoardInCanvasSpace().y;
        const auto gap = static_cast<float>(
            playfield->GetPlayfieldSettingsForCurrentLayout().playfieldOffsets.scoreCardToBoardOffset);
        bottom.SetAnchoredPosition({0.0f, board - bottom.Size().y / 2.0f - gap});
    }
    const TessaronUIManager* ui = TessaronUIManager::gameInstance.Get();
    if (!ui || !ui->TessaronHeader()) return;
    const Vec2 header = ui->TessaronHeader()->GetCenterPosition();
    top.SetAnchoredPosition(header);
    if (TessaronPlayerBubblesController* bubbles = TessaronPlayerBubblesController::instance.Get())
        bubbles->SetAllEmotePositions({header.x - bottom.Size().x, bottom.AnchoredPosition().y},
                                      header - Vec2{top.Size().x, 0.0f});
}

void HUDElements::PositionPassButton() {
    RectNode& button = parts.passButton->GetRect();
    const RectNode& card = parts.bottomPlayer->GetRect();
    const float beside = card.Size().x / 2.0f + parts.spaceBetweenPassButtonAndPlayerElements +
                         button.Size().x * button.LocalScale().x / 2.0f;
    button.SetAnchoredPosition(card.AnchoredPosition() + Vec2{beside, 0.0f});
}

// On wide screens, hints are next to the card, where they cover no tiles.
void HUDElements::PlaceHints(QDZHintsBannerController& argHints) const {
    const RectNode& card = parts.bottomPlayer->GetRect();
    const float besideCard = card.Size().x / 2.0f + parts.spaceBetweenPassButtonAndPlayerElements;
    if (besideCard + parts.widestHint < KRTUIManager::instance->GetCanvasSize().x / 2.0f) {
        return argHints.SetCanvasPosition(card.AnchoredPosition() - Vec2{besideCard, 0.0f}, {1.0f, 0.5f});
    }
    const Playfield* playfield = Playfield::instance.Get();
    const Vec2 board = playfield ? playfield->playfieldCalculator.GetBottomCenterOfBoardInCanvasSpace() : Vec2();
    argHints.SetCanvasPosition(board + Vec2{0.0f, parts.hintBannerYOffset}, {0.5f, 0.0f});
}

// --- Numbers over the table ---

void HUDElements::SetUpScoringAssistanceText(int argNumText) {
    AddMissingTexts(scoringAssistanceTexts, argNumText, *parts.scoringAssistanceContainerRectTransform);
}

void HUDElements::SetUpTutorialScoringText(int argNumText) {
    AddMissingTexts(tutorialScoringTexts, argNumText, *parts.tutorialScoringTextContainerRectTransform);
}

void HUDElements::AddMissingTexts(std::vector<Ref<HUDScoreText>>& argTexts, int argNumText,
                                  RectNode& argContainer) const {
    while (static_cast<int>(argTexts.size()) < argNumText) {
        const Ref<HUDScoreText> text = parts.hudScoreTextPrefab.Instantiate(argContainer);
        text->SetTextVisibility(false);
        text->SetLabelFontSize(GetPlayerElementScoreLabelSize());
        argTexts.push_back(text);
    }
}

void HUDElements::SetUpPlayerElementScoringAnimationFontSize() {
    parts.scoringAnimationText->SetLabelFontSize(GetPlayerElementScoreLabelSize());
}

bool HUDElements::CanPlaceScoringAssistanceAtPosition(HUDScoreText& argText, Vec3 argWorldPoint) const {
    const Vec3 before = argText.GetNode().Position();
    argText.SetTextPosition(argWorldPoint);
    const Rect wanted = UIRectExtensions::GetCanvasSpaceRect(argText.GetRect(), true);
    const bool isTaken = std::any_of(
        scoringAssistanceTexts.begin(), scoringAssistanceTexts.end(), [&](const Ref<HUDScoreText>& argOther) {
            return argOther != &argText && argOther->GetTextCanvasGroupAlpha() > 0.0f &&
                   RectExtensions::Intersects(wanted, UIRectExtensions::GetCanvasSpaceRect(argOther->GetRect(), true));
        });
    if (isTaken) argText.SetTextPosition(before);
    return !isTaken;
}

}  // namespace Tessaron
