#include "game/managers/leagues_manager.h"

#include "game/managers/user_settings.h"
#include "localization/loc_string.h"
#include "platform/files/asset_folder.h"

namespace Tessaron {

TessaronLeaguesManager::TessaronLeaguesManager() {
    if (const std::string error = botLevels.ReadFile(Resources().Find("config/bots")); !error.empty()) {
        KRTLogger::LogErrorFormat("Nobody says how the opponents play: {0}", error);
    }
}

void TessaronLeaguesManager::RegisterInstance() {
    QDZLeaguesManager::RegisterInstance();
    if (instance == this) gameInstance = this;
}

std::vector<QDZLeaguesParticipantDefinition> TessaronLeaguesManager::GetActiveOpponentParticipants() const {
    return {{LocKey::QDZ_LEAGUES_PARTICIPANT_NAME_002, 2, pictures::Find("avatar_mei")}};
}

std::vector<std::shared_ptr<const QDZILeaguesBotParameters>> TessaronLeaguesManager::GetBotsForNewGame() const {
    const BotLevels::Level* level = botLevels.Find("Regular");
    if (!level) return {std::make_shared<RulesBotParameters>()};
    return {level->For(TessaronUserSettings::instance.gameType)};
}

}  // namespace Tessaron
