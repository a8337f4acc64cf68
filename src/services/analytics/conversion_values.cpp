#include "services/analytics/conversion_values.h"

#include "app/analytics_event.h"
#include "app/app_session_info.h"
#include "foundation/text_format.h"

#include <sstream>

namespace QDZ {

namespace {

using enum QDZConversionEventType;

std::string KeyOf(const std::string& argPrefix) {
    return "CVA_" + argPrefix + "_LoggedValues";
}

std::set<int> UpTo(int argLast, std::initializer_list<int> argMore = {}) {
    std::set<int> values(argMore);
    for (int i = 1; i <= argLast; ++i) values.insert(i);
    return values;
}

// Both types of impressions have the same milestones.
bool IsImpression(QDZConversionEventType argType) {
    return argType == InterstitialImpression || argType == PaidInterstitialAndRVImpression;
}

}  // namespace

QDZConversionValueAnalytics::QDZConversionValueAnalytics()
    : events{
          {InterstitialImpression, {"InterstitialImpression", "imp_{0}", UpTo(20)}},
          {PaidInterstitialAndRVImpression, {"PaidInterstitialAndRVImpression", "paid_imp_{0}", UpTo(20)}},
          {BonusCompleted, {"BonusCompleted", "bonus_completed_{0}", UpTo(5)}},
          {GoalCompleted, {"GoalCompleted", "goal_completed_{0}", UpTo(10)}},
          {DailyChallengeCompleted, {"DailyChallengeCompleted", "dailychallenge_completed_{0}", UpTo(8)}},
          {GamesDealt,
           {"gamesDealt", "games_dealt_{0}", UpTo(10, {12, 14, 16, 18, 20, 25, 30, 35, 40, 45, 50, 75, 100})}},
      } {}

void QDZConversionValueAnalytics::AddValuesToEvent(QDZConversionEventType argType, const std::vector<int>& argValues) {
    for (auto& [type, event] : events) {
        const bool isMeant = type == argType || (IsImpression(type) && IsImpression(argType));
        if (isMeant) event.values.insert(argValues.begin(), argValues.end());
    }
}

void QDZConversionValueAnalytics::LogEvent(QDZConversionEventType argType, int argValue) {
    const TimeSpan age = KRTDateTime::Now() - KRTAppSessionInfo::instance.FreshInstallDateTime();
    const auto found = events.find(argType);
    if (age.TotalDays() > LOG_EVENT_INSTALLED_DAYS_LIMIT || found == events.end()) return;
    ConversionEvent& event = found->second;
    if (!event.values.contains(argValue) || !event.loggedValues.insert(argValue).second) return;
    const std::string name = text::Format(event.eventNameFormatString, argValue);
    KRTIEventLog::Log<KRTFaAfEventBase>(name, name);
}

void QDZConversionValueAnalytics::SaveMyData(KRTIStorageWriter& argWriter) {
    for (const auto& [type, event] : events) {
        std::string text;
        for (const int value : event.loggedValues) text += std::to_string(value) + " ";
        argWriter.SetString(KeyOf(event.storagePrefix), text);
    }
}

void QDZConversionValueAnalytics::LoadMyData(KRTIStorageReader& argReader) {
    for (auto& [type, event] : events) {
        std::istringstream text(argReader.GetString(KeyOf(event.storagePrefix), ""));
        event.loggedValues.clear();
        for (int value = 0; text >> value;) event.loggedValues.insert(value);
    }
}

}  // namespace QDZ
