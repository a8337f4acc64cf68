#include "services/net/network_app_token.h"

#include "foundation/date_functions.h"
#include "foundation/encoding.h"
#include "foundation/json.h"
#include "platform/files/settings.h"
#include "services/net/networking_manager.h"

#include <nettle/hmac.h>
#include <unicode/locid.h>
#include <unicode/unistr.h>

#include <array>
#include <random>

namespace KRT {

namespace {

const Setting kAppID{"identity.appID"};
const Setting kSemanticVersion{"identity.semanticVersion"};
const Setting kSharedKey{"identity.sharedKey"};
const Setting kSecretKey{"identity.secretKey"};

constexpr const char* kTokenPath = "identity/token";
constexpr double kMinutesOfMargin = 1.0;

std::string ToUtf16Bytes(const std::string& argText) {
    const icu::UnicodeString units = icu::UnicodeString::fromUTF8(argText);
    std::string bytes;
    bytes.reserve(static_cast<std::size_t>(units.length()) * 2);
    for (int i = 0; i < units.length(); ++i) {
        bytes += static_cast<char>(units[i] & 0xff);
        bytes += static_cast<char>(units[i] >> 8);
    }
    return bytes;
}

std::string ToLower(const std::string& argText) {
    std::string lower;
    return icu::UnicodeString::fromUTF8(argText).toLower(icu::Locale::getRoot()).toUTF8String(lower);
}

// Returns a random UUID (version 4).
std::string MakeNonce() {
    constexpr std::string_view kForm = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::random_device random;
    std::string nonce(kForm);
    for (char& letter : nonce) {
        if (letter == 'x') letter = kDigits[random() % 16];
        if (letter == 'y') letter = kDigits[8 + random() % 4];
    }
    return nonce;
}

}  // namespace

KRTNetworkAppTokenAppIdentityIDs KRTNetworkAppTokenAppIdentityIDs::FromSettings() {
    return {.appID = ToLower(kAppID.Get()),
            .semanticVersion = kSemanticVersion.Get(),
            .appSharedKey = ToLower(kSharedKey.Get()),
            .secretKey = ToLower(kSecretKey.Get())};
}

void KRTNetworkAppToken::GetTokenAsync(DateTime argCurrentTime, const TokenCallback& argCallback) {
    if (!argCallback) return;
    if (IsTokenValid(argCurrentTime)) return argCallback(currentToken);
    *pendingRefreshCallbacks += argCallback;
    if (!pendingRefreshRequest) RequestToken();
}

void KRTNetworkAppToken::RequestToken() {
    using enum KRTRESTParameter::KRTParameterType;
    const std::string nonce = MakeNonce();
    const std::string signature = GenerateIdentitySignature(
        identityIDs.secretKey, {identityIDs.appID, identityIDs.semanticVersion, identityIDs.appSharedKey, nonce});
    pendingRefreshRequest = KRTNetworkingManager::ExecuteRESTRequest(
        KRTRESTMethod::GET, kServersAddress.Get(), kTokenPath, {this, &KRTNetworkAppToken::HandleTokenRefreshResonse},
        {{"applicationId", identityIDs.appID, QueryString},
         {"semanticVersion", identityIDs.semanticVersion, QueryString},
         {"sharedKey", identityIDs.appSharedKey, QueryString},
         {"nonce", nonce, QueryString},
         {"signature", signature, QueryString}});
}

void KRTNetworkAppToken::HandleTokenRefreshResonse(const KRTRESTResponse& argResponse) {
    if (argResponse.statusCode == KRTHttpStatusCode::OK) InitializeFromJson(argResponse.content);
    // Reset before the callbacks are called, so that a callback can request the token again after a failure.
    pendingRefreshRequest = nullptr;
    const auto waiting = std::exchange(pendingRefreshCallbacks, std::make_unique<KRTEvent<const std::string&>>());
    waiting->Trigger(std::string(currentToken));
}

void KRTNetworkAppToken::InitializeFromJson(const std::string& argJson) {
    const std::optional<Json> reply = Json::Parse(argJson);
    const std::optional<DateTime> expiration =
        reply ? KRTUtil::DateFromIso8601((*reply)["expiresAt"].AsString()) : std::nullopt;
    currentToken = expiration ? (*reply)["token"].AsString() : "";
    if (expiration) tokenExpiration = expiration->AddMinutes(-kMinutesOfMargin);
}

std::string KRTNetworkAppToken::GenerateIdentitySignature(const std::string& argHashKey,
                                                          const std::vector<std::string>& argContent) {
    std::string content;
    for (const std::string& text : argContent) content += (content.empty() ? "" : ",") + text;
    const auto bytes = [](const std::string& argText) { return reinterpret_cast<const std::uint8_t*>(argText.data()); };
    const std::string key = ToUtf16Bytes(argHashKey), message = ToUtf16Bytes(content);
    hmac_sha256_ctx context;
    hmac_sha256_set_key(&context, key.size(), bytes(key));
    hmac_sha256_update(&context, message.size(), bytes(message));
    std::array<std::uint8_t, SHA256_DIGEST_SIZE> digest{};
    hmac_sha256_digest(&context, digest.size(), digest.data());
    return base64::Encode({reinterpret_cast<const char*>(digest.data()), digest.size()});
}

}  // namespace KRT
