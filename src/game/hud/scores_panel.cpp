#include "game/hud/scores_panel.h"

#include "foundation/text_format.h"
#include "game/hud/avatars.h"
#include "game/hud/ui_manager.h"
#include "game/managers/audio_manager.h"
#include "game/managers/i_game_logic.h"
#include "game/managers/user_settings.h"
#include "localization/loc_string.h"
#include "ui/ui_manager.h"

#include <string>

namespace Tessaron {

namespace {

std::string WithSign(int argPoints) {
    return (argPoints > 0 ? "+" : "") + std::to_string(argPoints);
}

void FillRow(const ScoresPanelElements::Row& argRow, const Player& argPlayer, bool argLeads) {
    argRow.avatar->SetSprite(AvatarOf(argPlayer));
    argRow.roundScore->SetText(WithSign(argPlayer.roundScore));
    argRow.totalScore->SetText(std::to_string(argPlayer.totalScore));
    argRow.highlight->SetActive(argLeads);
    if (argLeads) argRow.card->SetAsFirstSibling();
}

std::string TitleFor(const GameModel* argGame) {
    if (!argGame) return LocStringExtentions::Get(LocKey::TESSARON_APP_NAME);
    return argGame->IsGameComplete() ? IGameLogic::instance->GetVictoryTextHeaderForGameComplete()
                                     : IGameLogic::instance->GetVictoryTextHeaderForRoundComplete();
}

std::string ConditionFor(const GameModel& argGame) {
    const std::string condition =
        LocStringExtentions::Format(LocKey::TESSARON_RESULTS_WIN_CONDITION, argGame.GetConfig().scoreToWin);
    if (argGame.IsGameComplete()) return condition;
    return LocStringExtentions::Format(LocKey::TESSARON_MID_GAME_ROUND_HEADER, argGame.GetCurrentRoundNumber()) +
           " · " + condition;
}

}  // namespace

void ScoresPanelController::SetUpElements(ScoresPanelElements& argElements) {
    argElements.parts.nextRound->onClick.Add({this, &ScoresPanelController::StartNextRound});
    argElements.parts.allFives->onClick.Add({this, [this] { StartGame(GameType::AllFives); }});
    argElements.parts.draw->onClick.Add({this, [this] { StartGame(GameType::Draw); }});
}

void ScoresPanelController::Show(const GameModel* argGame, bool argAnimate) {
    const bool goesOn = argGame && !argGame->IsGameComplete();
    ForEachLayout([&](ScoresPanelElements& argElements) {
        const ScoresPanelElements::Parts& parts = argElements.parts;
        parts.title->SetText(TitleFor(argGame));
        parts.winCondition->GetNode().SetActive(argGame != nullptr);
        parts.scores->SetActive(argGame != nullptr);
        if (argGame) ShowScores(parts, *argGame);
        parts.nextRound->GetNode().SetActive(goesOn);
        parts.allFives->GetNode().SetActive(!goesOn);
        parts.draw->GetNode().SetActive(!goesOn);
    });
    KRTUIManager::instance->ShowView(this, {.isAnimated = argAnimate});
}

void ScoresPanelController::ShowScores(const ScoresPanelElements::Parts& argParts, const GameModel& argGame) {
    argParts.winCondition->SetText(ConditionFor(argGame));
    const Player& human = *argGame.GetHumanPlayer();
    const Player& opponent = *argGame.GetAIPlayers().front();
    const bool humanLeads = human.totalScore >= opponent.totalScore;
    FillRow(argParts.human, human, humanLeads);
    FillRow(argParts.opponent, opponent, !humanLeads);
}

void ScoresPanelController::Dismiss() {
    KRTUIManager::instance->DismissView(this);
}

// --- Going on: a second press finds the panel leaving ---

void ScoresPanelController::StartNextRound() {
    TessaronAudioManager::Play(&TessaronAudioHooks::tessaronRoundResultsButtonNext);
    if (KRTUIManager::instance->DismissView(this)) IGameLogic::instance->StartNewRound();
}

void ScoresPanelController::StartGame(GameType argGameType) {
    if (!KRTUIManager::instance->DismissView(this)) return;
    TessaronUserSettings::instance.gameType = argGameType;
    TessaronUIManager::gameInstance->ShowLeaguesHub();
}

}  // namespace Tessaron
