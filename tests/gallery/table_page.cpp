#include "gallery/gallery.h"

#include "game/bots/bot_factory.h"
#include "game/flow/input_processor.h"
#include "game/hud/boneyard_ui_controller.h"
#include "game/model/attachment_utils.h"
#include "game/table_stage.h"
#include "game/view/game_view.h"
#include "platform/files/settings.h"
#include "platform/scene/stage.h"

#include <optional>

// Plays whole games on the real table. A second bot plays for the human, and pauses to show where its tile can go.
//
//   gallery table --device tablet --set game=draw

namespace {

using namespace Tessaron;

class HumansBot : public Tracked {
public:
    HumansBot() : bot(BotFactory::CreateRulesBot(1, "Human", std::make_shared<RulesBotParameters>())) {}

    void Deal() {
        const GameType type = TheSettings().Text("game") == "draw" ? GameType::Draw : GameType::AllFives;
        KRTUIManager::instance->DismissAllViewsImmediately();
        GameLogic::instance->DealGame(GameConfig(type, PlayerCount::Two, 100, TheSettings().Int("game.seed", 7)));
    }

    void HandleFrame(float argSeconds) {
        GameLogic& logic = *GameLogic::instance;
        if (KRTUIManager::instance->IsViewDisplayed() && !logic.ShouldBoneyardUIBeShown()) {
            if (HasWaited(2.5f, argSeconds)) StartNextRoundOrGame(logic);
        } else if (logic.ActiveTurnState() != GameLogic::TurnState::PlayerActiveTurn) {
            waited = 0.0f;
            chosen.reset();  // the move may have been made by touch instead
        } else if (AnimationManager::instance->IsTableStill()) {
            TakeTurn(logic, argSeconds);
        }
    }

private:
    bool HasWaited(float argSeconds, float argPassed) {
        waited += argPassed;
        if (waited < argSeconds) return false;
        waited = 0.0f;
        return true;
    }

    static void StartNextRoundOrGame(GameLogic& argLogic) {
        KRTUIManager::instance->DismissAllViewsImmediately();
        if (argLogic.IsGameInProgress()) {
            argLogic.StartNewRound();
        } else {
            argLogic.DealNextGame();
        }
    }

    static void TakeFromPicker() {
        const BoneyardUIController& picker = *TessaronUIManager::gameInstance->BoneyardUI();
        const std::vector<bool>& slots = picker.GetBoneyardSlotsState();
        const auto free = std::ranges::find(slots, true);
        if (free != slots.end()) {
            picker.CurrentlyDisplayedElement()->onTileButtonPressed.Trigger(static_cast<int>(free - slots.begin()));
        }
    }

    void TakeTurn(GameLogic& argLogic, float argSeconds) {
        GameModel& game = *argLogic.activeGameModel;
        Player& human = *game.GetHumanPlayer();
        if (argLogic.ShouldBoneyardUIBeShown()) {
            if (HasWaited(0.8f, argSeconds)) TakeFromPicker();
        } else if (argLogic.ShouldPassButtonBeShown()) {
            if (HasWaited(0.8f, argSeconds)) argLogic.ForfeitTurn();
        } else if (!chosen) {
            if (!HasWaited(0.4f, argSeconds)) return;
            chosen = bot->DecideMove(game, human);
            const AttachmentPoints targets =
                AttachmentUtils::GetTargetableAttachmentsOnBoard(chosen->tileToPlace, game.GetBoard());
            argLogic.OnTileSelected(*chosen->tileToPlace,
                                    InputProcessor::GetAttachmentPointsToDisplayTileIndicator(targets), true);
        } else if (HasWaited(0.8f, argSeconds)) {
            argLogic.PerformMove(human, *std::exchange(chosen, std::nullopt));
        }
    }

    std::unique_ptr<BotBase> bot;
    std::optional<Move> chosen;
    float waited = 0.0f;
};

const gallery::Page kTable("table", [](Build) {
    static HumansBot bot;
    TheStage().Root().DestroyChildren();  // otherwise the gallery's felt would cover that of the table
    TableStage& table = TableStage::Build(TheStage().Root());
    table.onStarted = {&bot, &HumansBot::Deal};
    table.onFrame = {&bot, &HumansBot::HandleFrame};
});

}  // namespace
