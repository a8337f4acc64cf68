#include "game/managers/analytics_events.h"

#include "app/app_install_checker.h"
#include "foundation/logger.h"
#include "foundation/text_functions.h"
#include "platform/base/plain_text.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

namespace Tessaron {

namespace {

using Events = TessaronAnalyticsEvents;

constexpr const char* kMode = "parameter_gamemode";

std::string AsText(const Json& argValue) {
    if (argValue.IsString()) return argValue.AsString();
    return argValue.IsBool() ? Events::YesOrNo(argValue.AsBool()) : argValue.Write();
}

// Reads an English amount such as "$1,234.50" or "+2.5e3". Returns 0 if argText is not a finite number.
double ReadPrice(std::string argText) {
    constexpr const char* kTrimmedCharacters = " \t\r\n\f\v$+";
    argText.erase(argText.find_last_not_of(kTrimmedCharacters) + 1);
    argText.erase(0, argText.find_first_not_of(kTrimmedCharacters));
    // Removes commas between groups of digits. Other commas make the text invalid: at its beginning, or after the
    // decimal point.
    for (std::size_t i = std::min(argText.find_first_of(".eE"), argText.size()); i-- > 1;) {
        if (argText[i] == ',') argText.erase(i, 1);
    }
    const double price = StringExtensions::ToDouble(argText, 0.0);
    return std::isfinite(price) ? price : 0.0;
}

// Writes a number such as "2.5" or "2.", since the service requires a decimal point.
std::string WriteRevenue(double argRevenue) {
    char text[400];  // enough for the largest double
    std::snprintf(text, sizeof text, "%.8f", argRevenue);
    std::string revenue = text;
    return revenue.erase(revenue.find_last_not_of('0') + 1);
}

}  // namespace

std::string Events::GetStringOfGameType(GameType argGameType) {
    switch (argGameType) {
        case GameType::Draw:
            return "Draw";
        case GameType::AllFives:
            return "All Fives";
    }
    KRTLogger::LogErrorFormat("Unable to find correct game type: {0}. This shouldn't happen",
                              static_cast<int>(argGameType));
    return "";
}

std::string Events::CurrentMode() {
    return IGameLogic::instance ? GetStringOfGameType(IGameLogic::CurrentGameType()) : "";
}

void Events::GameEvent::FillTreasureDataParams(Json& argParameters) const {
    KRTFlurryTdEventBase::FillTreasureDataParams(argParameters);
    if (argParameters.Find(kMode) && !modeInPlay.empty()) argParameters.Set(kMode, modeInPlay);
    for (const Parameter& parameter : parameters) {
        if (parameter.audience != OnlyFlurry) argParameters.Set(parameter.key, parameter.value);
    }
}

void Events::GameEvent::FillFlurryParameters(AnalyticsParameters& argParameters) const {
    for (const Parameter& parameter : parameters) {
        if (parameter.audience == OnlyTreasureData) continue;
        argParameters[parameter.key] = AsText(parameter.value);
    }
    if (!IGameLogic::instance) return;
    std::string& mode = argParameters[kMode];
    if (mode.empty()) mode = modeInPlay.empty() ? CurrentMode() : modeInPlay;
}

void Events::LoadFailure::FillTreasureDataParams(Json& argParameters) const {
    KRTTreasureDataEventBase::FillTreasureDataParams(argParameters);
    argParameters.Set("parameter_load_save_fail_type", type);
    argParameters.Set("parameter_load_save_fail_desc", description);
}

Events::Start::Start(int argGamesEverDealt, std::uint64_t argInstalledApps)
    : GameEvent("Start",
                [&] {
                    const std::string games = std::to_string(argGamesEverDealt);
                    return Parameters{{"parameter_games", games, OnlyTreasureData},
                                      {"parameter_nogames", YesOrNo(argInstalledApps <= 1), OnlyTreasureData},
                                      {"Games", games, OnlyFlurry}};
                }()),
      installedApps(argInstalledApps) {}

void Events::Start::FillTreasureDataParams(Json& argParameters) const {
    GameEvent::FillTreasureDataParams(argParameters);
    int place = 0;
    for (const std::string& app : KRTAppInstallChecker::OtherApps()) {
        const bool isInstalled = installedApps >> ++place & 1u;
        argParameters.Set("parameter_" + app.substr(app.find_last_of('.') + 1), YesOrNo(isInstalled));
    }
}

Events::RoundEnd::RoundEnd(const RoundEndEventData& argRound)
    : GameEvent("RoundEnd", [&] {
          Parameters parameters;
          if (argRound.didHumanPlayerWin) {
              parameters.push_back({"parameter_tessaronwintype", argRound.isGameComplete    ? "Game Won"
                                                                 : argRound.isDominoVictory ? "Domino"
                                                                                            : "Block"});
          }
          const Parameters numbers{
              {"parameter_rank", argRound.playerRank},
              {"parameter_total_rank", argRound.playerTotalRank},
              {"parameter_boneyarddraw_player", argRound.humanPlayerBoneyardTilesDrawn},
              {"parameter_boneyarddraw_bot", argRound.aiPlayerBoneyardTilesDrawn},
              {"parameter_allfivespoint_player", argRound.humanPlayerAllFivesPointsEarnedThisRound},
              {"parameter_allfivespoint_bot", argRound.aiPlayerAllFivesPointsEarnedThisRound},
              {"parameter_drags", argRound.numDragToPlay},
              {"parameter_taps", argRound.numTapToPlay},
          };
          parameters.insert(parameters.end(), numbers.begin(), numbers.end());
          return parameters;
      }()) {}

Events::SettingSelected::SettingSelected(GameType argGameType, const std::string& argSetting, int argEndScore)
    : GameEvent("SettingSelected", [&] {
          Parameters parameters{{"parameter_settingselection", argSetting}};
          if (argEndScore <= 0) return parameters;
          switch (argGameType) {
              case GameType::Draw:
                  parameters.push_back({"setting_endscoredraw", argEndScore});
                  break;
              case GameType::AllFives:
                  parameters.push_back({"setting_endscoreallfives", argEndScore});
                  break;
          }
          return parameters;
      }()) {}

void Events::CrossPromoTrayImpression::FillTreasureDataParams(Json& argParameters) const {
    GameEvent::FillTreasureDataParams(argParameters);
    for (const auto& [tag, game] : games) argParameters.Set("parameter_" + plain_text::LowerCase(tag), game);
}

// --- Ad revenue ---

Events::TreasureDataAdDataLog::TreasureDataAdDataLog(const AdData& argData)
    : KRTTreasureDataEventBase([&] {
          const auto name = std::ranges::find(argData, "td_session_event", &AdData::value_type::first);
          return name == argData.end() ? std::string() : name->second;
      }()),
      parameters(Json::MakeObject()) {
    for (const auto& [key, value] : argData) {
        if (key.empty() || key == "td_session_event" || key == "bvx_global_id") continue;
        parameters.Set("parameter_" + plain_text::LowerCase(key), value);
    }
}

void Events::TreasureDataAdDataLog::FillTreasureDataParams(Json& argParameters) const {
    KRTTreasureDataEventBase::FillTreasureDataParams(argParameters);
    for (const auto& [key, value] : parameters.Members()) argParameters.Set(key, value);
}

Events::AppsFlyerAdDataLog::AppsFlyerAdDataLog(const AdData& argData) : KRTAppsFlyerEventBase("af_ad_view") {
    double revenue = 0.0;
    std::string source = "None", raw = "0", placement = "Unknown", kind, tier;
    bool isClicked = false;
    for (const auto& [key, value] : argData) {
        if (key == "price" || key == "pricefloor") {
            if (const double price = ReadPrice(value); price > 0.0) {
                revenue = price / 1000.0;
                source = key == "price" ? "price" : "floor";
                raw = value;
            }
        } else if (key == "placementid") {
            placement = value;
        } else if (key == "td_session_event") {
            kind = value;
        } else if (key == "tier") {
            tier = value;
        } else if (key == "clicked") {
            isClicked = isClicked || value == "y" || value == "Y";
        }
    }
    constexpr std::array<std::pair<std::string_view, const char*>, 3> kTypes{
        {{"Rewarded", "RWD"}, {"Banner", "BAN"}, {"NativeAd", "NAT"}}};
    const auto* known = std::ranges::find(kTypes, kind, &std::pair<std::string_view, const char*>::first);
    const std::string type = tier == "Internal" ? "CP" : known == kTypes.end() ? "INT" : known->second;
    parameters = {{"af_adrev_ad_type", type}, {"placement_id", placement},
                  {"af_currency", "USD"},     {"af_revenue", WriteRevenue(revenue)},
                  {"revenue_source", source}, {"revenue_rl2", raw}};
    if (isClicked) KRTIEventLog::Log<AppsFlyerAdClicked>(type, placement);
}

}  // namespace Tessaron
