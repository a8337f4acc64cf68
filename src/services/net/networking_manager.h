#pragma once

#include "app/singleton.h"
#include "platform/files/settings.h"
#include "services/net/network_app_token.h"
#include "services/net/rest.h"

#include <memory>
#include <string>
#include <utility>

namespace engine {
class Texture;
}

namespace KRT {

inline const Setting kServersAddress{"servers.address"};  // of the publisher's servers

// Sends HTTP requests. Response handlers are called on the main thread at the start of a frame, also if a request has
// failed.
class KRTNetworkingManager final : public KRTStatelessManagerBehaviour<KRTNetworkingManager> {
public:
    static constexpr int DEFAULT_TIME_OUT_SECONDS = 60;
    static constexpr int INFINITE_TIME_OUT = -1;

    // Joins argBaseUrl and argRequestPath with one slash. Parameters that are headers are not sent to other hosts after
    // a redirect.
    static std::shared_ptr<KRTRESTRequest> ExecuteRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                              const std::string& argRequestPath,
                                                              RESTResponseHandler argHandler,
                                                              KRTRESTParameters argParameters = {},
                                                              int argTimeOutSeconds = DEFAULT_TIME_OUT_SECONDS);
    // Sends argQuery as the query of the address.
    static std::shared_ptr<KRTRESTRequest> ExecuteRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                              const std::string& argRequestPath,
                                                              RESTResponseHandler argHandler,
                                                              const KRTRESTDictionary& argQuery,
                                                              int argTimeOutSeconds = DEFAULT_TIME_OUT_SECONDS) {
        return ExecuteRESTRequest(argMethod, argBaseUrl, argRequestPath, std::move(argHandler),
                                  DictionaryToRestParameters(argQuery), argTimeOutSeconds);
    }

    // Sends a request with a token to the publisher's servers. If there is no token, or if the servers have rejected
    // two tokens, the handler gets status code 401. It gets this code at once if the address is neither encrypted nor
    // on this device.
    static void ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                const std::string& argRequestPath, RESTResponseHandler argHandler,
                                                KRTRESTParameters argParameters = {},
                                                int argTimeOutSeconds = DEFAULT_TIME_OUT_SECONDS);
    // Reports an event to argUrl and ignores the response. Does nothing if argUrl is empty.
    static void SendTracker(const std::string& argUrl);

    // Both pass null or false to the callback if the download fails. The first also passes null if the file is not an
    // image.
    static void DownloadImageUrlToTexture(const std::string& argUrl, bool argIsReadable,
                                          Callback<void(std::shared_ptr<Texture>)> argCallback);
    static void DownloadImageUrlToFile(const std::string& argUrl, const std::string& argFilePath,
                                       Callback<void(bool)> argCallback);

    static std::string UrlEncode(const std::string& argText);
    static std::string ConvertKRTVerbToEngine(KRTRESTMethod argMethod);
    static KRTRESTParameters DictionaryToRestParameters(const KRTRESTDictionary& argDictionary);
    // Returns the MD5 of the URL-encoded values, in the order of their keys, followed by argSalt. If
    // argIncludeEncodedValues is true, the keys are included, too.
    static std::string CalcServerSignatureFromDictionary(const KRTRESTDictionary& argDictionary,
                                                         bool argIncludeEncodedValues, const std::string& argSalt);

private:
    using RequestWithToken = Callback<void(const std::string& argToken, const RESTResponseHandler&)>;
    void Send(const RequestWithToken& argRequest, const RESTResponseHandler& argHandler, bool argMayTryAgain);

    KRTNetworkAppToken brisvaneNetworkAppToken{KRTNetworkAppTokenAppIdentityIDs::FromSettings()};
};

}  // namespace KRT
