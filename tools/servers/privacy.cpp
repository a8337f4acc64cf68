#include "tools/servers/privacy.h"

#include "foundation/text_format.h"
#include "foundation/text_functions.h"
#include "platform/files/files.h"
#include "tools/servers/wall_time.h"

#include <algorithm>
#include <array>
#include <random>
#include <string_view>

using namespace KRT;

namespace {

constexpr std::string_view kCopyPath = "/privacy/portability";

// The status of a copy, this many seconds after it was requested.
struct Stage {
    double seconds;
    const char* status;
};
constexpr std::array<Stage, 4> kStages{
    {{60.0, "Completed"}, {40.0, "In Progress"}, {20.0, "Opened"}, {0.0, "Received"}}};

const char* StatusSince(DateTime argAsked) {
    const double seconds = (WallTime() - argAsked).TotalSeconds();
    return std::ranges::find_if(kStages, [&](const Stage& argStage) { return seconds >= argStage.seconds; })->status;
}

std::string MakeCode() {
    constexpr std::string_view kLetters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";  // without letters that look alike
    std::random_device random;
    std::string code;
    for (int i = 0; i < 9; ++i) code += i == 4 ? '-' : kLetters[random() % kLetters.size()];
    return code;
}

// Returns the identifiers of the player from a request, or null if any of them is incomplete.
Json ReadIdentifiers(const std::string& argBody) {
    const std::optional<Json> body = Json::Parse(argBody);
    if (!body) return {};
    const Json& identifiers = (*body)["identifiers"];
    const auto isWhole = [](const Json& argOne) {
        return !argOne["value"].AsString().empty() && !argOne["type"].AsString().empty();
    };
    return std::ranges::all_of(identifiers.Items(), isWhole) ? identifiers : Json();
}

std::vector<std::string> NamesIn(const Json& argIdentifiers) {
    std::vector<std::string> names;
    for (const Json& one : argIdentifiers.Items()) names.push_back(one["type"].AsString() + one["value"].AsString());
    return names;
}

Json ToJson(const std::vector<std::string>& argNames) {
    Json names = Json::MakeArray();
    for (const std::string& name : argNames) names.Add(name);
    return names;
}

engine::HttpServerResponse AsJson(const Json& argReply) {
    return {.body = argReply.Write(), .type = "application/json"};
}

std::string EscapeHtml(std::string argText) {
    StringExtensions::ReplaceAll(argText, "&", "&amp;");
    StringExtensions::ReplaceAll(argText, "<", "&lt;");
    return argText;
}

}  // namespace

PrivacyDesk::PrivacyDesk(std::function<void(const std::string&)> argLog, std::string argRecords)
    : log(std::move(argLog)), records(std::move(argRecords)) {}

void PrivacyDesk::LoadRecords() {
    if (records.empty()) return;
    players.clear();
    copies.clear();
    const std::optional<Json> kept = Json::ReadFile(records);
    if (!kept) return;
    for (const Json& player : (*kept)["players"].Items()) {
        players.push_back({player["names"].Texts(), player["known"]});
    }
    for (const auto& [code, copy] : (*kept)["copies"].Members()) {
        copies[code] = {DateTime(copy["asked"].AsInteger()), copy["known"], copy["names"].Texts()};
    }
}

void PrivacyDesk::SaveRecords() const {
    if (records.empty()) return;
    Json known = Json::MakeArray(), asked = Json::MakeObject();
    for (const Player& player : players) {
        known.Add(Json::Object{{"names", ToJson(player.names)}, {"known", player.known}});
    }
    for (const auto& [code, copy] : copies) {
        asked.Set(code,
                  Json::Object{{"asked", copy.asked.Ticks()}, {"known", copy.known}, {"names", ToJson(copy.names)}});
    }
    const engine::FileResult result =
        engine::files::Replace(records, Json(Json::Object{{"players", known}, {"copies", asked}}).Write(true));
    if (!result && log) log("  cannot save the data: " + result.message);
}

PrivacyDesk::Response PrivacyDesk::Serve(const Request& argRequest) {
    if (argRequest.method == "GET" && argRequest.path.starts_with(kCopyPath)) {
        return ReportStatus(argRequest.path.substr(std::min(kCopyPath.size() + 1, argRequest.path.size())));
    }
    const Json identifiers = ReadIdentifiers(argRequest.body);
    const std::string_view law = argRequest.Query("r");
    if (argRequest.method != "POST" || identifiers.Size() == 0 || (law != "GDPR" && law != "CCPA")) {
        return {.code = 400, .body = "A POST request with identifiers is expected, and r=GDPR or r=CCPA."};
    }
    const std::lock_guard guard(lock);
    LoadRecords();
    if (argRequest.path == "/privacy/consent") return RecordConsent(argRequest, identifiers);
    if (argRequest.path == kCopyPath) return PrepareCopy(argRequest, identifiers);
    if (argRequest.path == "/privacy/revoke") return DeletePlayer(argRequest, identifiers);
    return {.code = 404, .body = "There is no such path."};
}

// Finds the player who has at least one of these names.
std::vector<PrivacyDesk::Player>::iterator PrivacyDesk::Find(const Names& argNames) {
    return std::ranges::find_if(players, [&](const Player& argPlayer) {
        return std::ranges::find_first_of(argPlayer.names, argNames) != argPlayer.names.end();
    });
}

void PrivacyDesk::LogEvent(const std::string& argWhat, const Json& argIdentifiers) {
    if (!log) return;
    std::string kinds;
    for (const Json& one : argIdentifiers.Items()) kinds += (kinds.empty() ? "" : ", ") + one["type"].AsString();
    log("  " + argWhat + " (known by " + kinds + ")");
}

PrivacyDesk::Response PrivacyDesk::RecordConsent(const Request& argRequest, const Json& argIdentifiers) {
    const std::string law(argRequest.Query("r")), country(argRequest.Query("c"));
    const std::string_view optOut = argRequest.Query("optOut");
    const Names names = NamesIn(argIdentifiers);
    auto player = Find(names);
    if (player == players.end()) player = players.insert(player, Player());
    player->names = names;
    player->known = Json::Object{{"identifiers", argIdentifiers}, {"country", country}, {"consent", law}};
    if (!optOut.empty()) player->known.Set("mayBeSold", optOut == "false");
    SaveRecords();
    const char* sale = optOut.empty()     ? ""
                       : optOut == "true" ? ", whose data must not be sold"
                                          : ", whose data may be sold";
    LogEvent(text::Format("noted the consent under {0} of a player in {1}{2}", law, country, sale), argIdentifiers);
    return AsJson(Json::MakeObject());
}

PrivacyDesk::Response PrivacyDesk::PrepareCopy(const Request&, const Json& argIdentifiers) {
    const Names names = NamesIn(argIdentifiers);
    const auto player = Find(names);
    if (player == players.end()) return {.code = 404, .body = "There is no player with these identifiers."};
    const std::string code = MakeCode();
    copies[code] = {WallTime(), player->known, names};
    SaveRecords();
    LogEvent("began a copy of a player's data", argIdentifiers);
    return AsJson(Json::Object{{"claimCode", code}, {"requestStatus", "Received"}});
}

PrivacyDesk::Response PrivacyDesk::DeletePlayer(const Request&, const Json& argIdentifiers) {
    const auto player = Find(NamesIn(argIdentifiers));
    if (player == players.end()) return {.code = 404, .body = "There is no player with these identifiers."};
    std::erase_if(copies, [&](const auto& argCopy) {
        return std::ranges::find_first_of(argCopy.second.names, player->names) != argCopy.second.names.end();
    });
    players.erase(player);
    SaveRecords();
    LogEvent("deleted all data of a player", argIdentifiers);
    return AsJson(Json::MakeObject());
}

PrivacyDesk::Response PrivacyDesk::ReportStatus(const std::string& argCode) {
    const std::lock_guard guard(lock);
    LoadRecords();
    const auto copy = copies.find(argCode);
    if (copy == copies.end()) return {.code = 404, .body = "There is no such copy."};
    return AsJson(Json::Object{{"claimCode", argCode}, {"requestStatus", StatusSince(copy->second.asked)}});
}

PrivacyDesk::Response PrivacyDesk::ShowCopy(const Request& argRequest) {
    const std::lock_guard guard(lock);
    LoadRecords();
    const auto copy = copies.find(argRequest.Query("code"));
    if (copy == copies.end()) return {.code = 404, .body = "There is no copy with this code."};
    const std::string status = StatusSince(copy->second.asked);
    const bool isReady = status == kStages.front().status;
    return {.body = text::Format(
                "<!doctype html><meta charset=utf-8><title>My data</title><h1>My data</h1><pre>{0}</pre>",
                isReady ? EscapeHtml(copy->second.known.Write(true)) : "Your copy is not ready: " + status),
            .type = "text/html; charset=utf-8"};
}
