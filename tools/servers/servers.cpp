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

// Returns the part after the last slash, without its extension.
std::string_view NameIn(std::string_view argPath) {
    argPath.remove_prefix(argPath.rfind('/') + 1);
    return argPath.substr(0, argPath.find('.'));
}

}  // namespace

const Servers::Route Servers::kRoutes[] = {
    {"/identity/token", false, &Servers::ServeToken},  //
    {"/time", false, &Servers::ServeTime},             //
    {"/promotions", true, &Servers::ServePromotions},  //
    {"/pictures/", false, &Servers::ServePicture},     //
    {"/store/", false, &Servers::ServeStore},          //
    {"/trackers/", true, &Servers::ServeTracker},
    {"/privacy/version", false, &Servers::ServeVersion},
    {"/privacy/", true, &Servers::ServePrivacy},
    {"/my-data", false, &Servers::ShowCopy},
};

Servers::Servers(int argPort, std::function<void(const std::string&)> argOnAsked, const std::string& argRecords)
    : onAsked(std::move(argOnAsked)),
      privacy(onAsked, argRecords),
      server([this](const Request& argRequest) { return HandleRequest(argRequest); }, argPort) {}

Servers::Response Servers::HandleRequest(const Request& argRequest) {
    if (onAsked) {
        std::string line = argRequest.method + " " + argRequest.path;
        if (const auto game = argRequest.Query("game"); !game.empty()) line += " of " + std::string(game);
        onAsked(line);
    }
    const std::string failure = TheSettings().Text("fail.Servers." + std::string(NameIn(argRequest.path)));
    if (!failure.empty()) return {.code = 500, .body = failure};
    const phone::Behavior behavior = phone::BehaviorOf("servers");
    if (behavior == phone::Behavior::Rubbish) return {.body = "\x01{\"rubbish\":[<string>"};
    Response response = CallRoute(argRequest);
    if (behavior == phone::Behavior::Late) response.delay = kSecondsLate;
    if (behavior == phone::Behavior::Never) response.delay = kSecondsForEver;
    if (behavior == phone::Behavior::Slow) response.bytesPerSecond = 1;
    return response;
}

Servers::Response Servers::CallRoute(const Request& argRequest) {
    for (const Route& route : kRoutes) {
        if (!argRequest.path.starts_with(route.path)) continue;
        if (route.needsToken && !HasToken(argRequest))
            return {.code = 401, .body = "The application token is missing or invalid."};
        return (this->*route.serve)(argRequest);
    }
    return {.code = 404, .body = "There is no such path."};
}

bool Servers::HasToken(const Request& argRequest) {
    const std::lock_guard guard(lock);
    const auto token = tokens.find(argRequest.Header("ApplicationToken"));
    return token != tokens.end() && WallTime() < token->second;
}

Servers::Response Servers::ServeToken(const Request& argRequest) {
    const auto identity = KRTNetworkAppTokenAppIdentityIDs::FromSettings();
    const std::string nonce(argRequest.Query("nonce"));
    const std::string signature = KRTNetworkAppToken::GenerateIdentitySignature(
        identity.secretKey, {identity.appID, identity.semanticVersion, identity.appSharedKey, nonce});
    const std::lock_guard guard(lock);
    if (argRequest.Query("applicationId") != identity.appID || argRequest.Query("signature") != signature ||
        nonce.size() != 36 || !nonces.insert(nonce).second) {
        return {.code = 403, .body = "The identity or signature is wrong, or the nonce has been used."};
    }
    const std::string token = MakeToken();
    const DateTime end = WallTime().AddMinutes(kMinutesOfToken);
    tokens.emplace(token, end);
    return {.body = Json(Json::Object{{"token", token}, {"expiresAt", ToIso8601(end)}}).Write(),
            .type = "application/json"};
}

Servers::Response Servers::ServeTime(const Request&) {
    const std::int64_t seconds = DateTimeExtensions::SecondsSinceEpoch(WallTime());
    return {.body = text::Format("<?xml version=\"1.0\"?><string>{0}</string>", seconds), .type = "text/xml"};
}

Servers::Response Servers::ServePromotions(const Request& argRequest) {
    const std::string promotions = other_games::Promotions(Address(), argRequest.Query("language"));
    const bool isKnown = (*Json::Parse(promotions))["validationId"].AsString() == argRequest.Query("validationId");
    if (isKnown) return {.code = 204};
    return {.body = promotions, .type = "application/json"};
}

Servers::Response Servers::ServePicture(const Request& argRequest) {
    const std::string name(NameIn(argRequest.path));
    const std::lock_guard guard(lock);
    if (!pictures.contains(name)) pictures.emplace(name, other_games::Picture(name));
    const std::string& png = pictures.at(name);
    if (png.empty()) return {.code = 404, .body = "There is no such picture."};
    return {.body = png, .type = "image/png"};
}

Servers::Response Servers::ServeStore(const Request& argRequest) {
    const std::string page = other_games::StorePage(NameIn(argRequest.path));
    if (page.empty()) return {.code = 404, .body = "There is no such game."};
    return {.body = page, .type = "text/html; charset=utf-8"};
}

Servers::Response Servers::ServeTracker(const Request&) {
    return {.code = 204};
}
