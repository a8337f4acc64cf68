#pragma once

#include "foundation/ordered_map.h"
#include "foundation/text_format.h"
#include "platform/base/callback.h"

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {
class HttpCall;
struct HttpResponse;
}  // namespace engine

namespace KRT {

enum class KRTRESTMethod { GET, POST, PUT, DELETE, HEAD };

struct KRTRESTParameter {
    enum class KRTParameterType { HttpHeader, UploadData, QueryString };

    KRTRESTParameter(std::string argName, const text::Value& argValue, KRTParameterType argType)
        : name(std::move(argName)), value(argValue.Text()), type(argType) {}

    std::string name;  // for UploadData, the content type
    std::string value;
    KRTParameterType type;
};
using KRTRESTParameters = std::vector<KRTRESTParameter>;
using KRTRESTDictionary = OrderedMap<std::string, std::optional<std::string>>;

enum class KRTResponseStatus { None, Completed, Error, TimedOut, Aborted };

// clang-format off
#define KRT_HTTP_STATUS_CODES(CODE) \
    CODE(Continue, 100) CODE(SwitchingProtocols, 101) \
    CODE(OK, 200) CODE(Created, 201) CODE(Accepted, 202) CODE(NonAuthoritativeInformation, 203) CODE(NoContent, 204) \
    CODE(ResetContent, 205) CODE(PartialContent, 206) \
    CODE(MultipleChoices, 300) CODE(MovedPermanently, 301) CODE(Found, 302) CODE(SeeOther, 303) CODE(NotModified, 304) \
    CODE(UseProxy, 305) CODE(Unused, 306) CODE(TemporaryRedirect, 307) \
    CODE(BadRequest, 400) CODE(Unauthorized, 401) CODE(PaymentRequired, 402) CODE(Forbidden, 403) CODE(NotFound, 404) \
    CODE(MethodNotAllowed, 405) CODE(NotAcceptable, 406) CODE(ProxyAuthenticationRequired, 407) \
    CODE(RequestTimeout, 408) CODE(Conflict, 409) CODE(Gone, 410) CODE(LengthRequired, 411) \
    CODE(PreconditionFailed, 412) CODE(RequestEntityTooLarge, 413) CODE(RequestUriTooLong, 414) \
    CODE(UnsupportedMediaType, 415) CODE(RequestedRangeNotSatisfiable, 416) CODE(ExpectationFailed, 417) \
    CODE(UpgradeRequired, 426) \
    CODE(InternalServerError, 500) CODE(NotImplemented, 501) CODE(BadGateway, 502) CODE(ServiceUnavailable, 503) \
    CODE(GatewayTimeout, 504) CODE(HttpVersionNotSupported, 505)

// 0 if there was no response. Servers may also send codes that are not listed here.
enum class KRTHttpStatusCode {
#define KRT_AS_CONSTANT(argName, argNumber) argName = argNumber,
    KRT_HTTP_STATUS_CODES(KRT_AS_CONSTANT)
#undef KRT_AS_CONSTANT
    Ambiguous = MultipleChoices,
    Moved = MovedPermanently,
    Redirect = Found,
    RedirectMethod = SeeOther,
    RedirectKeepVerb = TemporaryRedirect,
};
// clang-format on

// The result of a request. Check the status code for success, since errors may have content, too.
class KRTRESTResponse {
public:
    KRTRESTResponse(const HttpResponse& argReply, std::string argTargetUrl, KRTRESTParameters argParameters);
    // For a request that was not sent.
    explicit KRTRESTResponse(std::string argErrorMessage);

    // Returns all details as text. Must not be logged for token requests, because it would contain the token.
    std::string ToString() const;

    std::string content;
    std::string errorMessage;
    KRTResponseStatus responseStatus = KRTResponseStatus::None;
    KRTHttpStatusCode statusCode{};
    std::string targetUrl;
    KRTRESTParameters requestedParameters;
};

using RESTResponseHandler = Callback<void(const KRTRESTResponse&)>;

class KRTINetworkRequest {
public:
    virtual ~KRTINetworkRequest() = default;
    virtual bool IsPending() const = 0;
    virtual void Cancel() = 0;
};

// A pending request. It continues if the caller releases this object.
class KRTRESTRequest final : public KRTINetworkRequest {
public:
    explicit KRTRESTRequest(RESTResponseHandler argOnComplete) : onCompleteCallBack(std::move(argOnComplete)) {}

    bool IsPending() const override { return isPending; }
    void Cancel() override;  // the handler is not called any more

private:
    friend class KRTNetworkingManager;

    void Complete(const KRTRESTResponse& argResponse);
    void CleanUp();

    RESTResponseHandler onCompleteCallBack;
    std::shared_ptr<HttpCall> call;
    bool isPending = true;
};

}  // namespace KRT
