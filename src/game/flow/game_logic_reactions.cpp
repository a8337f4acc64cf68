#include "game/flow/game_logic.h"
#include "game/hud/player_bubbles_controller.h"

#include <limits>

namespace Tessaron {

namespace {

using Emote = TessaronPlayerBubblesController::Emote;

constexpr int kPointsFromWinning = 15;

void React(Emote argEmote) {
    if (!TessaronPlayerBubblesController::instance) return;
    TessaronPlayerBubblesController::instance->PlayEmote(TessaronPlayerBubblesController::PlayersBubble::TopPlayer,
                                                         argEmote, true, std::numeric_limits<int>::min());
}

}  // namespace

void GameLogic::PlayEmoteIfNeeded(const Player& argScoringPlayer, int argScoreGained) {
    if (!activeGameModel) return;
    const bool isBot = argScoringPlayer.IsAIPlayer();
    if (!hasPlayerAlmostWonGameReact &&
        activeGameModel->GetConfig().scoreToWin - argScoringPlayer.totalScore <= kPointsFromWinning) {
        hasPlayerAlmostWonGameReact = true;
        React(isBot ? Emote::Sly : Emote::Worried);
    } else if (argScoreGained == 15) {
        React(isBot ? Emote::Sly : Emote::Sad);
    } else if (argScoreGained >= 20) {
        React(isBot ? Emote::ExtremeHappy : Emote::ExtremeSad);
    }
}

void GameLogic::PlayPlayerPassesEmote(const Player& argPlayer) {
    React(argPlayer.IsHumanPlayer() ? Emote::Sly : Emote::Pass);
}

void GameLogic::PlayConsecutiveDrawsEmote(const Player& argPlayer, int argCount) {
    if (argPlayer.IsHumanPlayer()) {
        if (argCount >= 4) React(Emote::Sorry);
    } else if (argCount >= 3) {
        React(argCount >= 5 ? Emote::Frustrated : Emote::Worried);
    }
}

}  // namespace Tessaron
