#pragma once

#include "meta/progression/progression_manager.h"

namespace Tessaron {

// Experience as this game gives it: a fixed amount for each round, and for a game by what it was played to, won or
// lost.
class TessaronProgressionManager : public QDZProgressionManager {
public:
    static inline Ref<TessaronProgressionManager> gameInstance;

    TessaronProgressionManager();

    // Asks the game's controller for the game in play, whose round or whole has just ended.
    QDZGameWonExpResult AddExpForGameWon(bool argPerfectGame) override;

protected:
    void RegisterInstance() override;

private:
    int GetExpForGameComplete(int argScoreToWin) const;

    int roundCompleteExp = 40;
    int gameCompleteExpFor75Points = 75;
    int gameCompleteExpFor100Points = 100;
    int gameCompleteExpFor150Points = 150;
};

}  // namespace Tessaron
