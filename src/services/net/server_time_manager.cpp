#include "services/net/server_time_manager.h"

#include "foundation/date_functions.h"
#include "platform/base/clock.h"
#include "platform/base/plain_text.h"
#include "services/net/networking_manager.h"

#include <optional>
#include <string_view>

namespace KRT {

namespace {

constexpr const char* kTimePath = "time";
constexpr std::int64_t kLastSecond = 253'402'300'799;  // of the year 9999

// Returns the seconds since 1970 from a reply that contains <string>seconds</string>.
std::optional<std::int64_t> ReadSeconds(std::string_view argContent) {
    constexpr std::string_view kBegin = "<string>", kEnd = "</string>";
    const std::size_t begin = argContent.find(kBegin), end = argContent.find(kEnd);
    if (begin == std::string_view::npos || end == std::string_view::npos || end < begin) return std::nullopt;
    std::string_view text = plain_text::Trim(argContent.substr(begin + kBegin.size(), end - begin - kBegin.size()));
    if (text.starts_with('+')) text.remove_prefix(1);
    std::int64_t seconds = 0;
    if (!plain_text::ReadNumber(text, seconds) || seconds < 0 || seconds > kLastSecond) return std::nullopt;
    return seconds;
}

}  // namespace

DateTime KRTServerTimeManager::CurrentTime() const {
    if (!HasEverReceivedServerTime()) return KRTDateTime::Now();
    return serverTime.AddSeconds(Clock().RealTime() - lastServerRequestTime);
}

void KRTServerTimeManager::FetchLatestTime(const TimeRequestCompleted& argCallback) {
    KRTNetworkingManager::ExecuteRESTRequest(KRTRESTMethod::GET, kServersAddress.Get(), kTimePath,
                                             {this, [this, argCallback](const KRTRESTResponse& argResponse) {
                                                  HandleTimeRequestRESTResponse(argResponse);
                                                  argCallback(serverTime, lastRequestSucceeded);
                                              }});
}

void KRTServerTimeManager::FetchLatestTimeIfNeeded() {
    if (!lastRequestSucceeded) FetchLatestTime();
}

void KRTServerTimeManager::PerformTimeDependentAction(const TimeRequestCompleted& argCallback) {
    if (lastRequestSucceeded) return argCallback(serverTime, true);
    FetchLatestTime([argCallback](DateTime argServerTime, bool argHasSucceeded) {
        argCallback(argHasSucceeded ? argServerTime : DateTime::kMinValue, argHasSucceeded);
    });
}

void KRTServerTimeManager::HandleTimeRequestRESTResponse(const KRTRESTResponse& argResponse) {
    const bool isWhole = argResponse.responseStatus == KRTResponseStatus::Completed;
    const std::optional<std::int64_t> seconds = isWhole ? ReadSeconds(argResponse.content) : std::nullopt;
    lastRequestSucceeded = seconds.has_value();
    if (!seconds) return;
    serverTime = KRTUtil::DateFromUnixTimestamp(static_cast<double>(*seconds));
    lastServerRequestTime = Clock().RealTime();
}

}  // namespace KRT
