#pragma once

#include "meta/progression/progression_manager.h"

namespace Tessaron {

// The experience system of this game. Each round earns a fixed amount, except for the last one of a game: it earns an
// amount for the whole game, which depends on the winning score. Lost rounds and games earn the same as won ones.
class TessaronProgressionManager : public QDZProgressionManager {
public:
    static inline Ref<TessaronProgressionManager> gameInstance;

    TessaronProgressionManager();

    // Adds the experience for the current game or round, which must have just ended.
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
