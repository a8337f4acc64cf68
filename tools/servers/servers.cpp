#include "tools/servers/servers.h"

#include "foundation/json.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "services/net/network_app_token.h"
#include "tools/servers/other_games.h"
#include "tools/servers/wall_time.h"

#include <random>
#include <utility>

using namespace KRT;

namespace {

constexpr int kMinutesOfToken = 10;
constexpr double kSecondsLate = 5.0, kSecondsForEver = 3600.0;

std::string ToIso8601(DateTime argTime) {
    return text::Format("{0}-{1:00}-{2:00}T{3:00}:{4:00}:{5:00}Z", argTime.Year(), argTime.Month(), argTime.Day(),
                        argTime.Hour(), argTime.Minute(), argTime.Second());
}

std::string MakeToken() {
    std::random_device random;
    std::string token;
    for (int i = 0; i < 32; ++i) token += "0123456789abcdef"[random() % 16];
    return token;
}

// What stands behind the last slash, without its ending.
std::string_view NameIn(std::string_view argPath) {
    argPath.remove_prefix(argPath.rfind('/') + 1);
    return argPath.substr(0, argPath.find('.'));
}

}  // namespace

const Servers::Route Servers::kRoutes[] = {
    {"/identity/token", false, &Servers::GiveToken},  //
    {"/time", false, &Servers::TellTime},             //
    {"/promotions", true, &Servers::GivePromotions},  //
    {"/pictures/", false, &Servers::GivePicture},     //
    {"/store/", false, &Servers::ShowStore},          //
    {"/trackers/", true, &Servers::Count},
    {"/privacy/version", false, &Servers::TellVersion},
    {"/privacy/", true, &Servers::ServePrivacy},
    {"/my-data", false, &Servers::ShowCopy},
};

Servers::Servers(int argPort, std::function<void(const std::string&)> argOnAsked, const std::string& argRecords)
    : onAsked(std::move(argOnAsked)),
      privacy(onAsked, argRecords),
      server([this](const Question& argQuestion) { return Act(argQuestion); }, argPort) {}

Servers::Answer Servers::Act(const Question& argQuestion) {
    if (onAsked) {
        std::string line = argQuestion.method + " " + argQuestion.path;
        if (const auto game = argQuestion.Query("game"); !game.empty()) line += " of " + std::string(game);
        onAsked(line);
    }
    const std::string failure = TheSettings().Text("fail.Servers." + std::string(NameIn(argQuestion.path)));
    if (!failure.empty()) return {.code = 500, .body = failure};
    const phone::Act act = phone::ActOf("servers");
    if (act == phone::Act::Rubbish) return {.body = "\x01{\"rubbish\":[<string>"};
    Answer answer = Find(argQuestion);
    if (act == phone::Act::Late) answer.delay = kSecondsLate;
    if (act == phone::Act::Never) answer.delay = kSecondsForEver;
    if (act == phone::Act::Slow) answer.bytesPerSecond = 1;
    return answer;
}

Servers::Answer Servers::Find(const Question& argQuestion) {
    for (const Route& route : kRoutes) {
        if (!argQuestion.path.starts_with(route.path)) continue;
        if (route.wantsToken && !HasToken(argQuestion)) return {.code = 401, .body = "Who are you?"};
        return (this->*route.answer)(argQuestion);
    }
    return {.code = 404, .body = "There is nothing here."};
}

bool Servers::HasToken(const Question& argQuestion) {
    const std::lock_guard guard(lock);
    const auto token = tokens.find(argQuestion.Header("ApplicationToken"));
    return token != tokens.end() && WallTime() < token->second;
}

Servers::Answer Servers::GiveToken(const Question& argQuestion) {
    const auto identity = KRTNetworkAppTokenAppIdentityIDs::FromSettings();
    const std::string nonce(argQuestion.Query("nonce"));
    const std::string signature = KRTNetworkAppToken::GenerateIdentitySignature(
        identity.secretKey, {identity.appID, identity.semanticVersion, identity.appSharedKey, nonce});
    const std::lock_guard guard(lock);
    if (argQuestion.Query("applicationId") != identity.appID || argQuestion.Query("signature") != signature ||
        nonce.size() != 36 || !nonces.insert(nonce).second) {
        return {.code = 403, .body = "The signature is wrong, or has been used."};
    }
    const std::string token = MakeToken();
    const DateTime end = WallTime().AddMinutes(kMinutesOfToken);
    tokens.emplace(token, end);
    return {.body = Json(Json::Object{{"token", token}, {"expiresAt", ToIso8601(end)}}).Write(),
            .type = "application/json"};
}

Servers::Answer Servers::TellTime(const Question&) {
    const std::int64_t seconds = DateTimeExtensions::SecondsSinceEpoch(WallTime());
    return {.body = text::Format("<?xml version=\"1.0\"?><string>{0}</string>", seconds), .type = "text/xml"};
}

Servers::Answer Servers::GivePromotions(const Question& argQuestion) {
    const std::string promotions = other_games::Promotions(Address(), argQuestion.Query("language"));
    const bool isKnown = (*Json::Parse(promotions))["validationId"].AsString() == argQuestion.Query("validationId");
    if (isKnown) return {.code = 204};
    return {.body = promotions, .type = "application/json"};
}

Servers::Answer Servers::GivePicture(const Question& argQuestion) {
    const std::string name(NameIn(argQuestion.path));
    const std::lock_guard guard(lock);
    if (!pictures.contains(name)) pictures.emplace(name, other_games::Picture(name));
    const std::string& png = pictures.at(name);
    if (png.empty()) return {.code = 404, .body = "There is no such picture."};
    return {.body = png, .type = "image/png"};
}

Servers::Answer Servers::ShowStore(const Question& argQuestion) {
    const std::string page = other_games::StorePage(NameIn(argQuestion.path));
    if (page.empty()) return {.code = 404, .body = "There is no such game."};
    return {.body = page, .type = "text/html; charset=utf-8"};
}

Servers::Answer Servers::Count(const Question&) {
    return {.code = 204};
}
