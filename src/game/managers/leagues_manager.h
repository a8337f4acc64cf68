#pragma once

#include "game/bots/bot_levels.h"
#include "meta/leagues/leagues_manager.h"

namespace Tessaron {

class GameModel;

// The leagues of this game. So far there is one opponent of middling strength, and nothing to climb.
class TessaronLeaguesManager : public QDZLeaguesManager {
public:
    static inline Ref<TessaronLeaguesManager> gameInstance;

    TessaronLeaguesManager();

    std::vector<QDZLeaguesParticipantDefinition> GetActiveOpponentParticipants() const override;
    std::vector<std::shared_ptr<const QDZILeaguesBotParameters>> GetBotsForNewGame() const override;

    // Told by the game's controller.
    virtual void HandleNewGameStarted(const GameModel&) {}
    virtual void HandleGameComplete() {}
    virtual void ForfeitLeaguesGame() {}

    void AttemptRestoreFromUrl(const std::string&) override {}
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}
    void LoadMyData(KRTIStorageReader&) override {}
    void SaveMyData(KRTIStorageWriter&) override {}

protected:
    void RegisterInstance() override;

private:
    BotLevels botLevels;
};

}  // namespace Tessaron
