#pragma once

#include "game/bots/bot_levels.h"
#include "game/model/game_model.h"
#include "meta/leagues/leagues_manager.h"

#include <vector>

namespace Tessaron {

// Adapts a player of the game for the leagues.
class TessaronLeaguesPlayer : public QDZILeaguesPlayer {
public:
    explicit TessaronLeaguesPlayer(const Player& argPlayer) : player(argPlayer) {}

    int GetTotalScore() const override { return player.totalScore; }
    bool IsHumanPlayer() const override { return player.IsHumanPlayer(); }
    bool IsFor(const Player& argPlayer) const { return &player == &argPlayer; }

private:
    const Player& player;
};

// The leagues of this game. Every game counts, but nobody gets points for a forfeited one.
class TessaronLeaguesManager : public QDZLeaguesManager {
public:
    static inline Ref<TessaronLeaguesManager> gameInstance;

    // clang-format off
    enum class LeaguesTierEnum {
        Novice,
        Bronze3, Bronze2, Bronze1,
        Silver3, Silver2, Silver1,
        Gold3, Gold2, Gold1,
        Platinum3, Platinum2, Platinum1,
        Diamond3, Diamond2, Diamond1,
        Master3, Master2, Master1,
        GrandMaster,
    };
    // clang-format on

    TessaronLeaguesManager();

    // --- Called by the game's controller ---
    void HandleNewGameStarted(const GameModel& argGameModel);  // before the bots are created; also for a resumed game
    void HandleGameComplete();
    void ForfeitLeaguesGame() override;

    // Returns the points that a player won or lost in the last game. Logs an error and returns 0 if argPlayer was not
    // in it.
    int GetPointsForPlayer(const Player& argPlayer) const;

    bool IsLeaguesGameActive() const override;
    bool IsCurrentDealLeaguesGame() const override { return true; }
    bool CanForfeitLeaguesGame() const override { return true; }
    void DealNextLeaguesGame() override;
    void ShowAvatarSelectorView() override;
    void PopulateTreasureDataParameters(Json& argParameters) const override;

protected:
    void RegisterInstance() override;
    std::string GetUsersCurrentName() const override;
    std::shared_ptr<const Sprite> GetUsersCurrAvatar() const override;
    LeaguesBotParameters GetRandomBotParameters(int argCount) override;
    void AssignLeaguesPlayers(LeaguesParticipants& argNewPlayers, std::array<LeaguesParticipants, 2> argLists,
                              const LeaguesParticipants& argInvalidated) override;

private:
    // The parameters of the bots in one league.
    struct LeaguesTierBotParameters {
        LeaguesTierEnum leaguesTier{};
        std::shared_ptr<const RulesBotParameters> allFivesParameters, drawParameters;
    };
    LeaguesTierBotParameters ReadTier(ConfigReader& argTier) const;

    std::vector<LeaguesTierBotParameters> botParametersPerTier;
    Ref<const GameModel> game;  // null after the game has been deleted
    BotLevels botLevels;
    bool forfeitLastGame = false;
};

}  // namespace Tessaron
