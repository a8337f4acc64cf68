#include "game/managers/game_leagues_manager.h"

#include "game/managers/analytics_events.h"
#include "game/managers/avatar_manager.h"
#include "game/managers/i_game_logic.h"
#include "localization/loc_key.h"
#include "platform/files/asset_folder.h"

#include <algorithm>

namespace Tessaron {

namespace {

// The players of a game, adapted for the leagues.
class LeaguesTable {
public:
    explicit LeaguesTable(const GameModel* argGame) {
        if (!argGame) return;
        for (const Player* player : argGame->GetPlayers()) players.emplace_back(*player);
        for (const TessaronLeaguesPlayer& player : players) seats.push_back(&player);
    }

    LeaguesSeats Seats() const { return seats; }
    const QDZILeaguesPlayer* Find(const Player& argPlayer) const {
        const auto found = std::ranges::find_if(players, [&](const auto& each) { return each.IsFor(argPlayer); });
        return found == players.end() ? nullptr : &*found;
    }

private:
    std::vector<TessaronLeaguesPlayer> players;
    std::vector<const QDZILeaguesPlayer*> seats;
};

}  // namespace

TessaronLeaguesManager::TessaronLeaguesManager() {
    std::string error = botLevels.ReadFile(Resources().Find("config/bots"));
    if (error.empty()) {
        error =
            leaguesConfiguration.ReadFiles(Resources().Find("config/leagues"), Resources().Find("config/participants"),
                                           [this](ConfigReader& argReader, QDZLeaguesTierDefinition&) {
                                               botParametersPerTier.push_back(ReadTier(argReader));
                                           });
    }
    CheckConfig(error, "There are no leagues");
}

TessaronLeaguesManager::LeaguesTierBotParameters TessaronLeaguesManager::ReadTier(ConfigReader& argTier) const {
    using Tier = LeaguesTierEnum;
    LeaguesTierBotParameters result;
    argTier.Read("league", result.leaguesTier, {{"Novice", Tier::Novice},       {"Bronze3", Tier::Bronze3},
                                                {"Bronze2", Tier::Bronze2},     {"Bronze1", Tier::Bronze1},
                                                {"Silver3", Tier::Silver3},     {"Silver2", Tier::Silver2},
                                                {"Silver1", Tier::Silver1},     {"Gold3", Tier::Gold3},
                                                {"Gold2", Tier::Gold2},         {"Gold1", Tier::Gold1},
                                                {"Platinum3", Tier::Platinum3}, {"Platinum2", Tier::Platinum2},
                                                {"Platinum1", Tier::Platinum1}, {"Diamond3", Tier::Diamond3},
                                                {"Diamond2", Tier::Diamond2},   {"Diamond1", Tier::Diamond1},
                                                {"Master3", Tier::Master3},     {"Master2", Tier::Master2},
                                                {"Master1", Tier::Master1},     {"GrandMaster", Tier::GrandMaster}});
    const auto read = [&](const char* field, GameType type) -> std::shared_ptr<const RulesBotParameters> {
        std::string name;
        argTier.Read(field, name);
        if (const BotLevels::Level* level = botLevels.Find(name)) return level->For(type);
        argTier.Refuse(field, "there is no bot level \"" + name + "\"");
        return nullptr;
    };
    result.drawParameters = read("Draw", GameType::Draw);
    result.allFivesParameters = read("AllFives", GameType::AllFives);
    return result;
}

void TessaronLeaguesManager::RegisterInstance() {
    QDZLeaguesManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

// --- Games ---

void TessaronLeaguesManager::HandleNewGameStarted(const GameModel& argGameModel) {
    game = &argGameModel;
}

void TessaronLeaguesManager::HandleGameComplete() {
    UpdateLeaguesPointsForGameResult(LeaguesTable(game.Get()).Seats());
    OnLeaguesGameCompleted();
}

void TessaronLeaguesManager::ForfeitLeaguesGame() {
    OnLeaguesGameCompleted();
    forfeitLastGame = true;
}

int TessaronLeaguesManager::GetPointsForPlayer(const Player& argPlayer) const {
    const LeaguesTable table(game.Get());
    if (const QDZILeaguesPlayer* player = table.Find(argPlayer)) {
        return QDZLeaguesManager::GetPointsForPlayer(*player, table.Seats());
    }
    KRTLogger::LogError("Unable to find TessaronLeaguesPlayer that matches Player");
    return 0;
}

bool TessaronLeaguesManager::IsLeaguesGameActive() const {
    return IGameLogic::instance && IGameLogic::instance->IsGameInProgress() && IsCurrentDealLeaguesGame();
}

void TessaronLeaguesManager::DealNextLeaguesGame() {
    if (!std::exchange(forfeitLastGame, false)) KRTIEventLog::Log<TessaronAnalyticsEvents::CongratsNewDeal>();
    if (IGameLogic::instance) IGameLogic::instance->DealNextGame();
}

// Excludes the current opponents, so that the player never has the same one twice in a row.
void TessaronLeaguesManager::AssignLeaguesPlayers(LeaguesParticipants& argNewPlayers,
                                                  std::array<LeaguesParticipants, 2> argLists,
                                                  const LeaguesParticipants& argInvalidated) {
    LeaguesParticipants invalidated = GetActiveOpponentParticipants();
    invalidated.insert(invalidated.end(), argInvalidated.begin(), argInvalidated.end());
    QDZLeaguesManager::AssignLeaguesPlayers(argNewPlayers, std::move(argLists), invalidated);
}

LeaguesBotParameters TessaronLeaguesManager::GetRandomBotParameters(int argCount) {
    const auto tier = static_cast<LeaguesTierEnum>(GetCurrentLeagueTier());
    const auto found = std::ranges::find(botParametersPerTier, tier, &LeaguesTierBotParameters::leaguesTier);
    const auto count = static_cast<std::size_t>(argCount);
    if (found == botParametersPerTier.end()) {
        KRTLogger::LogErrorFormat("Unable to find bot parameters for Leagues tier: {0}", GetCurrentLeagueTier());
        return LeaguesBotParameters(count, std::make_shared<RulesBotParameters>());
    }
    return LeaguesBotParameters(
        count, SelectForType(IGameLogic::CurrentGameType(), found->drawParameters, found->allFivesParameters));
}

// --- The player ---

std::string TessaronLeaguesManager::GetUsersCurrentName() const {
    const TessaronAvatarManager* player = TessaronAvatarManager::instance.Get();
    return player ? player->GetShownName() : LocStringExtentions::Get(LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_YOU);
}

std::shared_ptr<const Sprite> TessaronLeaguesManager::GetUsersCurrAvatar() const {
    return TessaronAvatarManager::GetUsersCurrAvatar();
}

void TessaronLeaguesManager::ShowAvatarSelectorView() {
    if (TessaronAvatarManager::instance) TessaronAvatarManager::instance->ShowAvatarSelectorView();
}

void TessaronLeaguesManager::PopulateTreasureDataParameters(Json& argParameters) const {
    QDZLeaguesManager::PopulateTreasureDataParameters(argParameters);
    argParameters.Set("parameter_league_rating", GetHumanPlayerParticipantData()->previousPoints);
}

}  // namespace Tessaron
