#include "game/flow/game_hint_manager.h"
#include "game/flow/game_logic.h"
#include "game/flow/game_state_serializer.h"
#include "game/flow/player_record.h"
#include "game/flow/presentation.h"
#include "game/managers/analytics_events.h"
#include "game/managers/game_app_manager.h"
#include "game/model/serialization_extensions.h"

#include <algorithm>

namespace Tessaron {

namespace {

constexpr const char* GAME_STATE_KEY = "GameState";
constexpr const char* HAS_GAME_EVER_BEEN_DEALT_KEY = "HasGameEverBeenDealt";
constexpr const char* TUTORIAL_ALL_FIVES_DEAL_INDEX_KEY = "TutorialAllFivesDealIndex";
constexpr const char* TUTORIAL_DRAW_DEAL_INDEX_KEY = "TutorialDrawDealIndex";
constexpr const char* HAS_PLAYER_ALMOST_WON_REACT_KEY = "HasPlayerAlmostWonReact";
constexpr const char* HAS_LEAGUES_POINTS_BEEN_AWARDED_KEY = "HasLeaguesPointsBeenAwardedFromLastGame";
constexpr const char* LAST_GAME_SCORE_INFO_KEY = "LastGameScoreInfo";
constexpr const char* HAS_END_BEEN_COUNTED_KEY = "HasEndBeenCounted";

}  // namespace

void GameLogic::SaveGame() {
    if (TessaronAppManager::gameInstance) TessaronAppManager::gameInstance->SaveApplicationState(true, false, true);
}

void GameLogic::SaveMyData(KRTIStorageWriter& argWriter) {
    argWriter.SetString(GAME_STATE_KEY, SerializationExtensions::SaveDataToJson(GameStateSerializer()));
    argWriter.SetBool(HAS_GAME_EVER_BEEN_DEALT_KEY, hasGameEverBeenDealt);
    argWriter.SetInt(TUTORIAL_ALL_FIVES_DEAL_INDEX_KEY, tutorialAllFivesDealIndex);
    argWriter.SetInt(TUTORIAL_DRAW_DEAL_INDEX_KEY, tutorialDrawDealIndex);
    argWriter.SetBool(HAS_PLAYER_ALMOST_WON_REACT_KEY, hasPlayerAlmostWonGameReact);
    argWriter.SetBool(HAS_LEAGUES_POINTS_BEEN_AWARDED_KEY, hasLeaguesPointsBeenAwardedFromLastGame);
    argWriter.SetString(LAST_GAME_SCORE_INFO_KEY, lastGameScoreInfo);
    argWriter.SetBool(HAS_END_BEEN_COUNTED_KEY, hasEndBeenRecorded);
    hintManager->SaveMyData(argWriter);
}

void GameLogic::LoadMyData(KRTIStorageReader& argReader) {
    loadedGameStateSerializer.reset();
    if (const std::string state = argReader.GetString(GAME_STATE_KEY, ""); !state.empty() && state != "{}") {
        loadedGameStateSerializer = std::make_unique<GameStateSerializer>();
        if (!SerializationExtensions::LoadDataFromJson(*loadedGameStateSerializer, state)) {
            KRTLogger::LogError("Cannot load the saved game, offering a new one");
            loadedGameStateSerializer.reset();
        }
    }
    hasGameEverBeenDealt = argReader.GetBool(HAS_GAME_EVER_BEEN_DEALT_KEY, false);
    tutorialAllFivesDealIndex = std::max(0, argReader.GetInt(TUTORIAL_ALL_FIVES_DEAL_INDEX_KEY, 0));
    tutorialDrawDealIndex = std::max(0, argReader.GetInt(TUTORIAL_DRAW_DEAL_INDEX_KEY, 0));
    hasPlayerAlmostWonGameReact = argReader.GetBool(HAS_PLAYER_ALMOST_WON_REACT_KEY, false);
    hasLeaguesPointsBeenAwardedFromLastGame = argReader.GetBool(HAS_LEAGUES_POINTS_BEEN_AWARDED_KEY, false);
    lastGameScoreInfo = argReader.GetString(LAST_GAME_SCORE_INFO_KEY, "None");
    hasEndBeenRecorded = argReader.GetBool(HAS_END_BEEN_COUNTED_KEY, true);
    hintManager->LoadMyData(argReader);
}

void GameLogic::StartWithSavedGame() {
    const std::unique_ptr<GameStateSerializer> saved = std::move(loadedGameStateSerializer);
    if (saved && ResumeGame(*saved)) return KRTIEventLog::Log<TessaronAnalyticsEvents::GameResumed>();
    if (saved || !hasGameEverBeenDealt) return DealNextGame();
    presentation::OfferNewGame();
}

bool GameLogic::ResumeGame(GameStateSerializer& argSaved) {
    try {
        AttachLesson(*argSaved.gameModel);
        SetActiveGame(std::move(argSaved.gameModel), argSaved.opponentId);
        presentation::ShowSavedGame(*activeGameModel, argSaved);
        RecordEndIfDue();
        if (activeGameModel->IsGameComplete()) {
            AwardLeaguesPoints();
            player_record::ClearExperienceQueue();
            presentation::OfferNewGame();
        } else if (activeGameModel->IsRoundOver()) {
            player_record::ClearExperienceQueue();
            presentation::ShowRoundResults(*activeGameModel, false);
        } else {
            hasEndBeenRecorded = false;
            HandleActivePlayerChanged();
        }
        return true;
    } catch (const std::exception& exception) {
        KRTLogger::LogExceptionWithDetails("GameLogic", "Exception when attempting to resume a game in progress",
                                           exception);
        return false;
    }
}

void GameLogic::AttachLesson(GameModel& argGame) const {
    if (!argGame.IsTutorialDeal()) return;
    const GameType type = argGame.GetConfig().gameType;
    const int index = argGame.GetTutorialDealIndex();
    if (const auto* deal = AttemptToGetTutorialDealForGameType(type, index)) return argGame.SetTutorialDeal(*deal);
    KRTLogger::LogErrorFormat("Unable to find tutorial deal for {0} game mode deal # {1}", GetName(type), index);
}

}  // namespace Tessaron
