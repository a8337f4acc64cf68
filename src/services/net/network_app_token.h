#pragma once

#include "foundation/date_time.h"
#include "foundation/event.h"
#include "services/net/rest.h"

#include <memory>
#include <string>
#include <vector>

namespace KRT {

// Who the game is to the makers' servers. Its secret signs, and never travels.
struct KRTNetworkAppTokenAppIdentityIDs {
    std::string appID;
    std::string semanticVersion;
    std::string appSharedKey;
    std::string secretKey;  // in small letters

    static KRTNetworkAppTokenAppIdentityIDs FromSettings();
};

// The pass that the makers' own servers want with every request. It is asked for when first needed, lasts a while, and
// is held in memory only; however many wait for it, one request goes out.
class KRTNetworkAppToken : public Tracked {
public:
    using TokenCallback = Callback<void(const std::string&)>;

    explicit KRTNetworkAppToken(KRTNetworkAppTokenAppIdentityIDs argIdentityIDs)
        : identityIDs(std::move(argIdentityIDs)) {}

    // At once while the token is good, else when the answer comes. The empty text where none could be had.
    void GetTokenAsync(DateTime argCurrentTime, const TokenCallback& argCallback);
    bool IsTokenValid(DateTime argCurrentTime) const {
        return !currentToken.empty() && argCurrentTime < tokenExpiration;
    }
    // The servers don't know this one any more. Another that has come since stays.
    void DropToken(const std::string& argToken) {
        if (currentToken == argToken) currentToken.clear();
    }

    // HMAC-SHA256 over the texts, joined by commas, as Base64. Both sides count in UTF-16.
    static std::string GenerateIdentitySignature(const std::string& argHashKey,
                                                 const std::vector<std::string>& argContent);

private:
    void RequestToken();
    void HandleTokenRefreshResonse(const KRTRESTResponse& argResponse);
    void InitializeFromJson(const std::string& argJson);

    KRTNetworkAppTokenAppIdentityIDs identityIDs;
    std::string currentToken;
    DateTime tokenExpiration;
    std::unique_ptr<KRTEvent<const std::string&>> pendingRefreshCallbacks =
        std::make_unique<KRTEvent<const std::string&>>();
    std::shared_ptr<KRTRESTRequest> pendingRefreshRequest;
};

}  // namespace KRT
