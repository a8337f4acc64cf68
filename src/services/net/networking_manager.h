#pragma once

#include "app/singleton.h"
#include "platform/files/settings.h"
#include "services/net/network_app_token.h"
#include "services/net/rest.h"

#include <memory>
#include <string>

namespace engine {
class Texture;
}

namespace KRT {

inline const Setting kServersAddress{"servers.address"};  // of the makers' own servers

// Asks servers on the web. Answers come on the main thread, at the start of a frame, and a failure is an answer, too.
class KRTNetworkingManager final : public KRTStatelessManagerBehaviour<KRTNetworkingManager> {
public:
    static constexpr int DEFAULT_TIME_OUT_SECONDS = 60;
    static constexpr int INFINITE_TIME_OUT = -1;

    // The path is joined to the address by one slash; headers go to that host only, wherever it sends us.
    static std::shared_ptr<KRTRESTRequest> ExecuteRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                              const std::string& argRequestPath,
                                                              RESTResponseHandler argHandler,
                                                              KRTRESTParameters argParameters = {},
                                                              int argTimeOutSeconds = DEFAULT_TIME_OUT_SECONDS);

    // To the makers' own servers, with the token that they want. Without one the handler is told code 401, and also
    // where they have refused two.
    static void ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                const std::string& argRequestPath, RESTResponseHandler argHandler,
                                                KRTRESTParameters argParameters = {},
                                                int argTimeOutSeconds = DEFAULT_TIME_OUT_SECONDS);
    // Tells them that something has happened; nobody waits for an answer. Nothing for the empty address.
    static void SendTracker(const std::string& argUrl);

    // Null and false for a picture that did not come whole.
    static void DownloadImageUrlToTexture(const std::string& argUrl, bool argIsReadable,
                                          Callback<void(std::shared_ptr<Texture>)> argCallback);
    static void DownloadImageUrlToFile(const std::string& argUrl, const std::string& argFilePath,
                                       Callback<void(bool)> argCallback);

    static std::string UrlEncode(const std::string& argText);
    static std::string ConvertKRTVerbToEngine(KRTRESTMethod argMethod);
    static KRTRESTParameters DictionaryToRestParameters(const KRTRESTDictionary& argDictionary);
    // MD5 over the escaped values in the order of their keys, and the salt.
    static std::string CalcServerSignatureFromDictionary(const KRTRESTDictionary& argDictionary,
                                                         bool argIncludeEncodedValues, const std::string& argSalt);

private:
    using RequestWithToken = Callback<void(const std::string& argToken, const RESTResponseHandler&)>;
    void Send(const RequestWithToken& argRequest, const RESTResponseHandler& argHandler, bool argMayTryAgain);

    KRTNetworkAppToken brisvaneNetworkAppToken{KRTNetworkAppTokenAppIdentityIDs::FromSettings()};
};

}  // namespace KRT
