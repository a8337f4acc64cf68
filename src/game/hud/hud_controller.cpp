#include "game/hud/hud_controller.h"

#include "game/hud/avatars.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/game_audio_manager.h"
#include "game/view/game_view.h"
#include "game/view/playfield.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

void Hide(const Ref<HUDScoreText>& argText) {
    argText->SetTextVisibility(false);
}

void HideAll(const std::vector<Ref<HUDScoreText>>& argTexts) {
    for (const Ref<HUDScoreText>& text : argTexts) Hide(text);
}

}  // namespace

void HUDController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
    ForEachLayout([](HUDElements& argElements) { argElements.SetUpPlayerElementScoringAnimationFontSize(); });
}

void HUDController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    PutHumansCardBehindTable();
}

void HUDController::HandleNewGameStarted(const GameModel& argGameModel) {
    for (const Player* player : argGameModel.GetPlayers()) {
        ForEachCard(*player, [](HUDPlayerElements& argCard) { argCard.GetNode().SetActive(true); });
        SetPlayerAvatar(*player, AvatarOf(*player));
        UpdatePlayerScore(*player);
        if (player->totalScore >= argGameModel.GetConfig().scoreToWin)
            SetPlayerScoreTextGold(*player);
        else
            SetPlayerScoreTextWhite(*player);
    }
    SetActivePlayer(nullptr, argGameModel.GetPlayers());
    ForEachLayout([&](HUDElements& argElements) {
        argElements.SetUpScoringAssistanceText(SCORING_ASSISTANCE_NUM);
        if (argGameModel.IsTutorialDeal()) argElements.SetUpTutorialScoringText(SCORING_ASSISTANCE_NUM);
    });
    RepositionHUDElements();
}

void HUDController::RepositionHUDElements() {
    ForEachLayout([](HUDElements& argElements) { argElements.PositionPlayerElements(); });
    ForEachLayout([](HUDElements& argElements) { argElements.PositionPassButton(); });
    PutHumansCardBehindTable();
}

// Moves the card of the visible layout behind the tiles. Cards of other layouts stay in their layout, so that they are
// hidden with it.
void HUDController::PutHumansCardBehindTable() {
    const TessaronUIManager* ui = TessaronUIManager::gameInstance.Get();
    RectNode* background = ui ? ui->BackgroundCanvasRoot() : nullptr;
    if (!background) return;
    ForEachLayout([&](HUDElements& argElements) {
        Node& home = &argElements == CurrentlyDisplayedElement() ? *background : argElements.GetNode();
        Node& card = argElements.parts.bottomPlayer->GetNode();
        if (card.Parent() != &home) card.SetParent(home);
    });
}

// --- Scores ---

template <typename Change>
void HUDController::ForEachCard(const Player& argPlayer, Change argChange) const {
    const HUDPlayerPosition position = GetHUDPositionForPlayer(argPlayer);
    ForEachLayout([&](HUDElements& argElements) { argChange(*argElements.GetPlayerElements(position)); });
}

void HUDController::SetPlayerScore(const Player& argPlayer, int argScore) {
    ForEachCard(argPlayer, [&](HUDPlayerElements& argCard) { argCard.SetScore(argScore); });
}

void HUDController::AddToPlayerScore(const Player& argPlayer, int argPoints) {
    ForEachCard(argPlayer, [&](HUDPlayerElements& argCard) { argCard.AddToScore(argPoints); });
}

void HUDController::SetPlayerScoreTextGold(const Player& argPlayer) {
    ForEachCard(argPlayer, [](HUDPlayerElements& argCard) { argCard.SetScoreTextGold(); });
}

void HUDController::SetPlayerScoreTextWhite(const Player& argPlayer) {
    ForEachCard(argPlayer, [](HUDPlayerElements& argCard) { argCard.SetScoreTextWhite(); });
}

void HUDController::PlayConfettiParticles(const Player& argPlayer) {
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronGameEndHumanPlayerWinConfetti);
    ForEachCard(argPlayer, [](HUDPlayerElements& argCard) { argCard.PlayConfettiParticles(); });
}

void HUDController::PlayAllFivesScoringParticles(const Player& argPlayer) {
    ForEachCard(argPlayer, [](HUDPlayerElements& argCard) { argCard.PlayAllFivesScoringParticles(); });
}

// --- Cards ---

void HUDController::SetPlayerAvatar(const Player& argPlayer, const std::shared_ptr<const Sprite>& argAvatar) {
    ForEachCard(argPlayer, [&](HUDPlayerElements& argCard) { argCard.SetAvatarImage(argAvatar); });
}

void HUDController::SetActivePlayer(const Player* argActivePlayer, const std::vector<Player*>& argPlayers) {
    for (const Player* player : argPlayers) {
        ForEachCard(*player,
                    [&](HUDPlayerElements& argCard) { argCard.SetHighlightEnabled(player == argActivePlayer); });
    }
}

void HUDController::SetPlayerElementsEnabled(bool argEnabled) {
    ForEachLayout([&](HUDElements& argElements) {
        argElements.parts.bottomPlayer->GetNode().SetActive(argEnabled);
        argElements.parts.topPlayer->GetNode().SetActive(argEnabled);
    });
}

HUDController::HUDPlayerPosition HUDController::GetHUDPositionForPlayer(const Player& argPlayer) {
    return argPlayer.IsHumanPlayer() ? HUDElements::Bottom : HUDElements::Top;
}

Rect HUDController::GetPlayersHUDRect(HUDPlayerPosition argPosition) const {
    return CurrentlyDisplayedElement()->GetHUDRect(argPosition);
}

Vec3 HUDController::GetPlayerHUDPosition(const Player& argPlayer) const {
    return CurrentlyDisplayedElement()->GetHUDPositionForPlayer(GetHUDPositionForPlayer(argPlayer));
}

RectNode* HUDController::GetScoreLabelTransformForPlayer(const Player& argPlayer) const {
    return CurrentlyDisplayedElement()->GetPlayerScoreLabelTransform(GetHUDPositionForPlayer(argPlayer));
}

float HUDController::GetPlayerElementScoreLabelSize() const {
    return CurrentlyDisplayedElement()->GetPlayerElementScoreLabelSize();
}

// --- Pass button ---

void HUDController::SetPassButtonEnabled(bool argEnabled) {
    ForEachLayout([&](HUDElements& argElements) { argElements.parts.passButton->GetNode().SetActive(argEnabled); });
}

void HUDController::SetPassButtonCallback(Action argCallback) {
    ForEachLayout([&](HUDElements& argElements) { argElements.parts.passButton->onClick.Replace(argCallback); });
}

void HUDController::ShowPassText(const Player& argPlayer) {
    HUDScoreText& text = *GetScoringAnimationText();
    const RectNode& card =
        CurrentlyDisplayedElement()->GetPlayerElements(GetHUDPositionForPlayer(argPlayer))->GetRect();
    text.SetLabelColor(kit::kIvory);
    text.SetLabelFontSize(GetPlayerElementScoreLabelSize());
    text.ShowScoreAtPosition(card.WorldPoint({0.5f, -1.0f}), LocStringExtentions::Get(LocKey::TESSARON_PASS));
}

// --- Numbers over the table ---

HUDScoreText* HUDController::GetScoringAnimationText() const {
    return CurrentlyDisplayedElement()->parts.scoringAnimationText.Get();
}
HUDScoreText* HUDController::GetPrimaryWinningScoreText() const {
    return CurrentlyDisplayedElement()->parts.primaryWinningAnimationScoreText.Get();
}
HUDScoreText* HUDController::GetSubtractionWinningScoreText() const {
    return CurrentlyDisplayedElement()->parts.subtractionWinningAnimationScoreText.Get();
}
const std::vector<Ref<HUDScoreText>>& HUDController::GetScoringAssistanceTexts() const {
    return CurrentlyDisplayedElement()->ScoringAssistanceTexts();
}
const std::vector<Ref<HUDScoreText>>& HUDController::GetTutorialScoringTexts() const {
    return CurrentlyDisplayedElement()->TutorialScoringTexts();
}

void HUDController::ResetScoringAnimationText() {
    ForEachLayout([](HUDElements& argElements) { Hide(argElements.parts.scoringAnimationText); });
}

void HUDController::ResetWinningScoreTexts() {
    ForEachLayout([](HUDElements& argElements) {
        Hide(argElements.parts.primaryWinningAnimationScoreText);
        Hide(argElements.parts.subtractionWinningAnimationScoreText);
    });
}

void HUDController::ResetAllScoringAssistance() {
    ForEachLayout([](HUDElements& argElements) { HideAll(argElements.ScoringAssistanceTexts()); });
}

void HUDController::ResetAllTutorialScoringTexts() {
    ForEachLayout([](HUDElements& argElements) { HideAll(argElements.TutorialScoringTexts()); });
}

Vec3 HUDController::GetValidScoringAssistanceCanvasPosition(const ScoreTextPlayfieldPositionData& argData) const {
    for (const Vec3& place : argData.possiblePlayfieldPositions) {
        const Vec3 onCanvas = GameView::instance->GetMainCanvasPositionForPlayfieldPosition(place);
        if (CurrentlyDisplayedElement()->CanPlaceScoringAssistanceAtPosition(*argData.scoreText, onCanvas))
            return onCanvas;
    }
    return GameView::instance->GetMainCanvasPositionForPlayfieldPosition(argData.fallbackPosition);
}

}  // namespace Tessaron
