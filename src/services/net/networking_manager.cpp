#include "services/net/networking_manager.h"

#include "app/device.h"
#include "foundation/digest.h"
#include "platform/draw/texture.h"
#include "platform/net/http.h"
#include "services/net/server_time_manager.h"

#include <algorithm>
#include <span>
#include <string_view>

namespace KRT {

namespace {

std::string Join(const std::string& argBaseUrl, std::string_view argRequestPath) {
    if (argRequestPath.empty()) return argBaseUrl;
    if (argRequestPath.starts_with('/')) argRequestPath.remove_prefix(1);
    return argBaseUrl + (argBaseUrl.ends_with('/') ? "" : "/") + std::string(argRequestPath);
}

// True if requests to argUrl cannot be read on the way: it uses HTTPS or is on this device.
bool IsPrivate(const std::string& argUrl) {
    return argUrl.starts_with("https://") || http::IsLocal(argUrl);
}

}  // namespace

std::string KRTNetworkingManager::UrlEncode(const std::string& argText) {
    return http::Escape(argText);
}

std::string KRTNetworkingManager::ConvertKRTVerbToEngine(KRTRESTMethod argMethod) {
    switch (argMethod) {
        case KRTRESTMethod::GET:
            return "GET";
        case KRTRESTMethod::POST:
            return "POST";
        case KRTRESTMethod::PUT:
            return "PUT";
        case KRTRESTMethod::DELETE:
            return "DELETE";
        case KRTRESTMethod::HEAD:
            return "HEAD";
    }
    KRTLogger::LogErrorFormat("KRTNetworkingManager - Unable to convert verb: {0}", argMethod);
    return "";
}

std::shared_ptr<KRTRESTRequest> KRTNetworkingManager::ExecuteRESTRequest(
    KRTRESTMethod argMethod, const std::string& argBaseUrl, const std::string& argRequestPath,
    RESTResponseHandler argHandler, KRTRESTParameters argParameters, int argTimeOutSeconds) {
    HttpRequest request{.method = ConvertKRTVerbToEngine(argMethod),
                        .address = Join(argBaseUrl, argRequestPath),
                        .seconds = std::max(argTimeOutSeconds, 0)};
    if (const std::string agent = KRTUtil::GetUserAgentString(); !agent.empty()) {
        request.headers.emplace_back("user-agent", agent);
    }
    const char* separator = "?";
    for (const KRTRESTParameter& parameter : argParameters) {
        switch (parameter.type) {
            case KRTRESTParameter::KRTParameterType::HttpHeader:
                request.secretHeaders.emplace_back(parameter.name, parameter.value);
                break;
            case KRTRESTParameter::KRTParameterType::QueryString:
                request.address += separator + UrlEncode(parameter.name) + "=" + UrlEncode(parameter.value);
                separator = "&";
                break;
            case KRTRESTParameter::KRTParameterType::UploadData:
                if (argMethod != KRTRESTMethod::POST) break;
                request.contentType = parameter.name;
                request.body = parameter.value;
                break;
        }
    }
    auto pending = std::make_shared<KRTRESTRequest>(std::move(argHandler));
    const std::string url = request.address;
    pending->call = http::Send(std::move(request),
                               [pending, url, parameters = std::move(argParameters)](const HttpResponse& argReply) {
                                   pending->Complete(KRTRESTResponse(argReply, url, parameters));
                               });
    return pending;
}

void KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod argMethod, const std::string& argBaseUrl,
                                                           const std::string& argRequestPath,
                                                           RESTResponseHandler argHandler,
                                                           KRTRESTParameters argParameters, int argTimeOutSeconds) {
    if (!instance) return argHandler(KRTRESTResponse("KRTNetworkingManager is not initialized"));
    if (!IsPrivate(argBaseUrl)) {
        KRTLogger::LogErrorFormat("Refused to send a token to an unencrypted address: {0}", argBaseUrl);
        return argHandler(KRTRESTResponse("The address is not encrypted"));
    }
    const RequestWithToken request = [=](const std::string& argToken, const RESTResponseHandler& argOnAnswer) {
        KRTRESTParameters parameters{{"ApplicationToken", argToken, KRTRESTParameter::KRTParameterType::HttpHeader}};
        parameters.insert(parameters.end(), argParameters.begin(), argParameters.end());
        ExecuteRESTRequest(argMethod, argBaseUrl, argRequestPath, argOnAnswer, std::move(parameters),
                           argTimeOutSeconds);
    };
    instance->Send(request, argHandler, true);
}

void KRTNetworkingManager::Send(const RequestWithToken& argRequest, const RESTResponseHandler& argHandler,
                                bool argMayTryAgain) {
    const KRTServerTimeManager* server = KRTServerTimeManager::instance.Get();
    brisvaneNetworkAppToken.GetTokenAsync(
        server ? server->CurrentTime() : KRTDateTime::Now(), [=](const std::string& argToken) {
            if (argToken.empty()) {
                return argHandler(KRTRESTResponse("Brisvane AppToken is invalid and cannot be refreshed"));
            }
            argRequest(argToken, [=](const KRTRESTResponse& argResponse) {
                const bool isRefused = argResponse.statusCode == KRTHttpStatusCode::Unauthorized;
                if (!isRefused || !instance) return argHandler(argResponse);
                instance->brisvaneNetworkAppToken.DropToken(argToken);
                // Servers that were restarted reject older tokens, so a second attempt is made with a new one.
                argMayTryAgain ? instance->Send(argRequest, argHandler, false) : argHandler(argResponse);
            });
        });
}

void KRTNetworkingManager::SendTracker(const std::string& argUrl) {
    if (!argUrl.empty()) ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod::GET, argUrl, "", nullptr);
}

void KRTNetworkingManager::DownloadImageUrlToTexture(const std::string& argUrl, bool argIsReadable,
                                                     Callback<void(std::shared_ptr<Texture>)> argCallback) {
    http::Send({.address = argUrl}, [=](const HttpResponse& argReply) {
        std::optional<Bitmap> bitmap;
        if (argReply.isSuccess) bitmap = Bitmap::Decode(std::as_bytes(std::span(argReply.body)));
        argCallback(bitmap
                        ? std::make_shared<Texture>(std::move(*bitmap), Texture::Options{.keepPixels = argIsReadable})
                        : nullptr);
    });
}

void KRTNetworkingManager::DownloadImageUrlToFile(const std::string& argUrl, const std::string& argFilePath,
                                                  Callback<void(bool)> argCallback) {
    http::Send({.address = argUrl, .file = argFilePath},
               [=](const HttpResponse& argReply) { argCallback(argReply.isSuccess); });
}

KRTRESTParameters KRTNetworkingManager::DictionaryToRestParameters(const KRTRESTDictionary& argDictionary) {
    KRTRESTParameters parameters;
    for (const auto& entry : argDictionary) {
        parameters.emplace_back(entry.key, entry.value.value_or(""), KRTRESTParameter::KRTParameterType::QueryString);
    }
    return parameters;
}

std::string KRTNetworkingManager::CalcServerSignatureFromDictionary(const KRTRESTDictionary& argDictionary,
                                                                    bool argIncludeEncodedValues,
                                                                    const std::string& argSalt) {
    std::vector<std::string> keys;
    for (const auto& entry : argDictionary) keys.push_back(entry.key);
    std::ranges::sort(keys);
    std::string text;
    for (const std::string& key : keys) {
        const std::optional<std::string>& value = *argDictionary.Find(key);
        if (value) {
            if (argIncludeEncodedValues) text += (text.empty() ? "" : "&") + key + "=";
            text += UrlEncode(*value);
        } else if (argIncludeEncodedValues) {
            KRTLogger::LogErrorFormat(
                "The following dictionary value for the Server Signature is null and cannot be encoded: {0}", key);
        }
    }
    return KRTUtil::CalcMD5(text + argSalt);
}

}  // namespace KRT
