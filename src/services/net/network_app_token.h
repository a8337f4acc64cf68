#pragma once

#include "foundation/date_time.h"
#include "foundation/event.h"
#include "services/net/rest.h"

#include <memory>
#include <string>
#include <vector>

namespace KRT {

// Identifies the game to the publisher's servers. The secret key signs requests and is never sent.
struct KRTNetworkAppTokenAppIdentityIDs {
    std::string appID;
    std::string semanticVersion;
    std::string appSharedKey;
    std::string secretKey;  // in lower case

    static KRTNetworkAppTokenAppIdentityIDs FromSettings();
};

// The token that the publisher's servers require with most requests. It is requested on first use, expires after some
// time, and is kept only in memory. All callers that wait for it share one request.
class KRTNetworkAppToken : public Tracked {
public:
    using TokenCallback = Callback<void(const std::string&)>;

    explicit KRTNetworkAppToken(KRTNetworkAppTokenAppIdentityIDs argIdentityIDs)
        : identityIDs(std::move(argIdentityIDs)) {}

    // Calls argCallback at once if the token is valid, otherwise when the request for a new one has ended. If that
    // fails, the callback gets the expired token, or an empty text if there is none.
    void GetTokenAsync(DateTime argCurrentTime, const TokenCallback& argCallback);
    bool IsTokenValid(DateTime argCurrentTime) const {
        return !currentToken.empty() && argCurrentTime < tokenExpiration;
    }
    // Removes a token that the servers have rejected, unless it has already been replaced.
    void DropToken(const std::string& argToken) {
        if (currentToken == argToken) currentToken.clear();
    }

    // Returns the HMAC-SHA256 of the texts, joined by commas, as Base64. The key and the texts are encoded as UTF-16LE.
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
