#include "game/hud/round_results.h"

#include "audio/audio_request.h"
#include "game/animations/animation_manager.h"
#include "game/hud/game_ui_manager.h"
#include "game/hud/results_panel.h"
#include "game/managers/game_audio_manager.h"
#include "game/managers/i_game_logic.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "tween/value_tweeners.h"

#include <algorithm>

namespace Tessaron {

namespace {

std::shared_ptr<KRTAudioRequest> PlayAfter(float argSeconds, QDZAudioHook TessaronAudioHooks::*argSound) {
    const TessaronAudioManager* audio = TessaronAudioManager::gameInstance.Get();
    return audio ? (audio->AudioHooks().*argSound).Play(nullptr, argSeconds) : nullptr;
}

}  // namespace

// --- Contents ---

void RoundResultsElements::PopulateResultScreenData(const GameModel& argGame) {
    StopCounting();
    parts.headerView->Populate(nullptr);
    parts.headerView->SetHeaderLabel(
        LocStringExtentions::Format(LocKey::TESSARON_ROUND_RESULTS, argGame.GetCurrentRoundNumber()));
    parts.endingLabel->SetText(
        LocStringExtentions::Format(LocKey::TESSARON_RESULTS_WIN_CONDITION, argGame.GetConfig().scoreToWin));

    const Player& human = *argGame.GetHumanPlayer();
    const Player& opponent = *argGame.GetAIPlayers().front();
    const auto fill = [&](ResultsScoreBox& argBox, const Player& argPlayer, const Player& argOther, bool argIsFirst) {
        argBox.SetScoreBoxState(ResultsScoreBoxState::RoundResults);
        argBox.ShowPlayer(argPlayer);
        argBox.SetLeading(argPlayer.totalScore > argOther.totalScore);
        argBox.GetRect().SetAnchoredPosition(parts.scoreBoxSpots[argIsFirst ? 0 : 1]->AnchoredPosition());
    };
    const bool isHumanFirst = human.totalScore >= opponent.totalScore;
    fill(*parts.playerResults, human, opponent, isHumanFirst);
    fill(*parts.opponentResults, opponent, human, !isHumanFirst);
}

// --- Counting ---

void RoundResultsElements::PerformRoundResultsTweenSequence(const RoundResultsAnimationParameters& argParameters,
                                                            const GameModel& argGame) {
    StopCounting();
    tweenSequence = std::make_shared<KRTTweenSequencer>();
    const Player& human = *argGame.GetHumanPlayer();
    const Player& opponent = *argGame.GetAIPlayers().front();
    AddScoreCountTweens(*parts.playerResults, human, human.roundScore >= opponent.roundScore, argParameters);
    AddScoreCountTweens(*parts.opponentResults, opponent, opponent.roundScore >= human.roundScore, argParameters);
    tweenSequence->StartSequence();
}

void RoundResultsElements::StopCounting() {
    if (tweenSequence) tweenSequence->CancelSequence(false, false);
}

void RoundResultsElements::AddScoreCountTweens(ResultsScoreBox& argBox, const Player& argPlayer, bool argIsWinner,
                                               const RoundResultsAnimationParameters& argTiming) {
    // Copied because the game and its players may be deleted before the animation ends.
    const int points = argPlayer.roundScore, total = argPlayer.totalScore;
    if (points <= 0) return;
    const ResultsScoreBox::Parts& box = argBox.parts;
    const float start = argTiming.delayBeforeFirstScoreMove;
    float end = start;
    for (int left = points; left > 0; left -= argTiming.pointsPerAnimationPulse, end += argTiming.scoreMoveDuration) {
        AddFlight(box, std::min(left, argTiming.pointsPerAnimationPulse), end, argTiming);
    }

    argBox.ShowCountProgress(points, total, 0.0f);
    tweenSequence->AddTweener(KRTGenericTweener::GetPooledTween(
        KRTGenericTweener::OnTween(
            this, [&argBox, points, total](float factor) { argBox.ShowCountProgress(points, total, factor); }),
        end - start, start));
    tweenSequence->onSequenceCleanup.Subscribe(
        {this, [&argBox, points, total](bool, bool) { argBox.EndCount(points, total); }});
    tweenSequence->AddTweener(
        ResultsScoreBox::GetPulseElementTween(box.totalScoreText->GetNode(), argTiming.scorePulseScaleFactor,
                                              argTiming.scorePulseDuration / 2.0f, end, argTiming.scorePulseEaseType));
    tweenSequence->AddAudioRequest(
        PlayAfter(end, argIsWinner ? &TessaronAudioHooks::tessaronWinnerRoundResultsFinalScorePulse
                                   : &TessaronAudioHooks::tessaronLoserRoundResultsFinalScorePulse),
        false);
}

// Moves the points of one step to the total.
void RoundResultsElements::AddFlight(const ResultsScoreBox::Parts& argBox, int argPoints, float argDelay,
                                     const RoundResultsAnimationParameters& argTiming) {
    const Ref<Label> text = argBox.countEffectText;
    const auto flight = KRTPositionTweener::GetPooledTween(
        argBox.currentRoundScoreText->GetNode().LocalPosition(), argBox.totalScoreText->GetNode().LocalPosition(),
        &text->GetNode(), false, argTiming.scoreMoveDuration, argDelay, argTiming.scoreMoveEaseType);
    flight->onTweenBegan.Add({this, [text, argPoints] {
                                  text->SetText(std::to_string(argPoints));
                                  text->GetNode().SetActive(true);
                              }});
    tweenSequence->AddTweener(flight);
    tweenSequence->AddTweener(KRTTextColorTweener::GetPooledTween(
        ResultsScoreBox::kMovingPointsColor, ResultsScoreBox::kMovingPointsColor.WithAlpha(0.0f), text.Get(),
        argTiming.scoreMoveDuration, argDelay, argTiming.scoreMoveColorChangeEaseType));
    tweenSequence->AddAudioRequest(PlayAfter(argDelay, &TessaronAudioHooks::tessaronRoundResultsPointsCount), true);
}

// --- The popup ---

void RoundResultsController::SetUpElements(RoundResultsElements& argElements) {
    Listen(argElements.parts.nextButton->onClick, &RoundResultsController::StartNextRound);
    Listen(argElements.parts.menuButton->onClick, [] { TessaronUIManager::gameInstance->ShowPlayMenu(); });
}

void RoundResultsController::PerformRoundResultsAnimation() {
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game) return;
    CurrentlyDisplayedElement()->PerformRoundResultsTweenSequence(
        AnimationManager::instance->animationsParameters.roundResults, *game);
}

void RoundResultsController::ViewWillBeShown() {
    const GameModel* game = IGameLogic::ActiveGame();
    if (game) ForEachLayout([&](RoundResultsElements& argElements) { argElements.PopulateResultScreenData(*game); });
    MakeRoomForOtherGames();
}

void RoundResultsController::ViewWillBeDismissed() {
    ForEachLayout([](RoundResultsElements& argElements) { argElements.StopCounting(); });  // also stops its sounds
    TessaronUIManager::gameInstance->CloseResultsTray();
}

void RoundResultsController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (TessaronUIManager::gameInstance->IsViewDisplayed(this)) MakeRoomForOtherGames();
}

void RoundResultsController::MakeRoomForOtherGames() {
    const float height = TessaronUIManager::gameInstance->OpenResultsTray(ROUND_RESULTS_TRAY_SMALL_PHONE_CUTOFF, true);
    UpdateRectTransformSize(CurrentlyDisplayedElement());
    if (height > 0.0f) results::LeaveRoom(GetRect(), 0.0f, height);
}

void RoundResultsController::StartNextRound() {
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronRoundResultsButtonNext);
    if (Dismiss()) IGameLogic::instance->StartNewRound();
}

}  // namespace Tessaron
