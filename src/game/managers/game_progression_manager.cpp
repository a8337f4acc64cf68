#include "game/managers/game_progression_manager.h"

#include "game/managers/i_game_logic.h"
#include "platform/files/asset_folder.h"

namespace Tessaron {

TessaronProgressionManager::TessaronProgressionManager() {
    const std::string error = ReadConfigFile(Resources().Find("config/progression"), [this](ConfigReader& argFile) {
        argFile.Read("round", roundCompleteExp);
        ConfigReader game = argFile.Object("game");
        game.Read("to75", gameCompleteExpFor75Points);
        game.Read("to100", gameCompleteExpFor100Points);
        game.Read("to150", gameCompleteExpFor150Points);
        levelData.Read(argFile);
        titles.Read(argFile);
    });
    if (CheckConfig(error, "There are no levels and titles")) return;
    levelData = {};
    titles = {};
}

void TessaronProgressionManager::RegisterInstance() {
    QDZProgressionManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

int TessaronProgressionManager::GetExpForGameComplete(int argScoreToWin) const {
    switch (argScoreToWin) {
        case 75:
            return gameCompleteExpFor75Points;
        case 100:
            return gameCompleteExpFor100Points;
        case 150:
            return gameCompleteExpFor150Points;
        default:
            KRTLogger::LogErrorFormat("Unsupported score to win: {0}", argScoreToWin);
            return 0;
    }
}

QDZGameWonExpResult TessaronProgressionManager::AddExpForGameWon(bool) {
    const GameModel* game = IGameLogic::ActiveGame();
    if (!game) {
        KRTLogger::LogError("No game in progress. Cannot apply XP.");
        return {};
    }
    int points = 0;
    if (game->IsGameComplete()) {
        // Lessons have other winning scores, for which no amount is defined.
        points =
            game->IsTutorialDeal() ? gameCompleteExpFor75Points : GetExpForGameComplete(game->GetConfig().scoreToWin);
    } else if (game->IsRoundOver()) {
        points = roundCompleteExp;
    }
    const QDZGameWonExpResult result{static_cast<std::uint32_t>(std::max(points, 0)), {}};
    AddExpToPlayer(result.GetTotalExpApplied(), true);
    return result;
}

}  // namespace Tessaron
