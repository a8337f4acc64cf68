#include "game/flow/game_state_serializer.h"

#include "game/flow/game_logic.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/hud/game_ui_manager.h"
#include "game/managers/bot_manager.h"
#include "game/model/serialization_extensions.h"
#include "game/view/playfield.h"
#include "platform/device/screen.h"

#include <algorithm>

namespace Tessaron {

namespace {

constexpr const char* kGameModel = "GameModel";
constexpr const char* kBoardViewModel = "BoardViewModel";
constexpr const char* kZoomLevel = "ZoomLevel";
constexpr const char* kScreenOrientation = "ScreenOrientation";
constexpr const char* kPlayfieldWidth = "PlayfieldWidth";
constexpr const char* kBoneyardSlots = "BoneyardSlots";
constexpr const char* kOpponentId = "OpponentID";
constexpr const char* kTutorialBotTurn = "TutorialBotRoundIndex";

constexpr int kMaxZoom = 112;  // in tile units; longer than all tiles in one line

int GetCurrentScreenOrientation() {
    return static_cast<int>(TheScreen().Orientation());
}

// If a bot's turn is interrupted, it starts again after loading and increments the turn index again. The saved index is
// therefore lower by one.
Json SaveModel(const GameLogic& argLogic) {
    const GameModel& game = *argLogic.activeGameModel;
    Json data = SerializationExtensions::SaveData(game);
    if (game.IsTutorialDeal() && argLogic.ActiveTurnState() == GameLogic::TurnState::BotsActiveTurn) {
        data.Set(kTutorialBotTurn, game.GetTutorialRoundBotTurnIndex() - 1);
    }
    return data;
}

std::vector<bool> LoadSlots(const Json& argSlots, int argCount) {
    const auto count = static_cast<std::size_t>(argCount);
    if (argSlots.Items().size() != count) return std::vector<bool>(count, true);
    std::vector<bool> slots;
    for (const Json& slot : argSlots.Items()) slots.push_back(slot.AsBool(true));
    return slots;
}

}  // namespace

void GameStateSerializer::SaveData(Json& argData) const {
    if (!GameLogic::instance || !GameLogic::instance->activeGameModel) return;
    argData.Set(kGameModel, SaveModel(*GameLogic::instance));
    if (BotManager::instance) argData.Set(kOpponentId, BotManager::instance->GetOpponentId());
    const Playfield* playfield = Playfield::instance.Get();
    if (const BoardViewModel* layout = playfield ? playfield->GetBoardView().GetBoardViewModel() : nullptr) {
        argData.Set(kBoardViewModel, SerializationExtensions::SaveData(*layout));
    }
    if (playfield) argData.Set(kZoomLevel, playfield->playfieldCalculator.ZoomLevel());
    argData.Set(kScreenOrientation, GetCurrentScreenOrientation());
    if (playfield) {
        argData.Set(kPlayfieldWidth, playfield->GetPlayfieldSettingsForCurrentLayout().playfieldWidthForBoardTileSize);
    }
    const TessaronUIManager* ui = TessaronUIManager::gameInstance.Get();
    if (!ui || !ui->BoneyardUI()) return;
    Json slots = Json::MakeArray();
    for (const bool isFree : ui->BoneyardUI()->GetBoneyardSlotsState()) slots.Add(isFree);
    argData.Set(kBoneyardSlots, std::move(slots));
}

bool GameStateSerializer::LoadData(const Json& argData) {
    const Json& savedGame = argData[kGameModel];
    if (savedGame.IsNull()) return false;
    auto game = std::make_unique<GameModel>();
    if (!game->LoadData(savedGame)) return false;
    const std::vector<Player*>& players = game->GetPlayers();
    if (players.size() != 2 || std::ranges::count_if(players, &Player::IsHumanPlayer) != 1) {
        KRTLogger::LogError("The saved game must have one human player and one bot");
        return false;
    }
    gameModel = std::move(game);
    opponentId = argData[kOpponentId].AsInt();
    savedZoomLevel = argData[kZoomLevel].AsInt();
    const bool isSameScreen = argData[kScreenOrientation] == Json(GetCurrentScreenOrientation());
    if (isSameScreen && argData.Find(kBoardViewModel) && savedZoomLevel >= 0 && savedZoomLevel <= kMaxZoom) {
        boardViewModel = BoardViewModel::LoadBoardViewModelData(argData[kBoardViewModel], *gameModel);
    }
    savedPlayfieldWidthForBoardTileSize = argData[kPlayfieldWidth].AsInt();
    boneyardSlots = LoadSlots(argData[kBoneyardSlots], gameModel->GetConfig().initialTilesInBoneyard);
    return true;
}

}  // namespace Tessaron
