#include "services/net/rest.h"

#include "platform/net/http.h"

#include <array>

namespace KRT {

namespace {

const char* NameOf(KRTResponseStatus argStatus) {
    constexpr std::array<const char*, 5> kNames{"None", "Completed", "Error", "TimedOut", "Aborted"};
    return kNames[static_cast<std::size_t>(argStatus)];
}

std::string NameOf(KRTHttpStatusCode argCode) {
    switch (static_cast<int>(argCode)) {
#define KRT_AS_NAME(argName, argNumber) \
    case argNumber:                     \
        return #argName;
        KRT_HTTP_STATUS_CODES(KRT_AS_NAME)
#undef KRT_AS_NAME
    }
    return std::to_string(static_cast<int>(argCode));
}

}  // namespace

KRTRESTResponse::KRTRESTResponse(const HttpResponse& argReply, std::string argTargetUrl,
                                 KRTRESTParameters argParameters)
    : content(argReply.body),
      errorMessage(argReply.error),
      responseStatus(argReply.isSuccess ? KRTResponseStatus::Completed : KRTResponseStatus::Error),
      statusCode(static_cast<KRTHttpStatusCode>(argReply.code)),
      targetUrl(std::move(argTargetUrl)),
      requestedParameters(std::move(argParameters)) {}

KRTRESTResponse::KRTRESTResponse(std::string argErrorMessage)
    : errorMessage(std::move(argErrorMessage)),
      responseStatus(KRTResponseStatus::Error),
      statusCode(KRTHttpStatusCode::Unauthorized) {}

std::string KRTRESTResponse::ToString() const {
    const std::string status = NameOf(responseStatus), code = NameOf(statusCode);
    if (errorMessage.empty()) {
        return text::Format("[Response]:{0}\n[Status]:{1}\n[URL]:{2}\n[Content]:{3}", status, code, targetUrl, content);
    }
    return text::Format("[Response]:{0}\n[Status]:{1}\n[URL]:{2}\n[Error]:{3}\n[Content]:{4}", status, code, targetUrl,
                        errorMessage, content);
}

void KRTRESTRequest::Cancel() {
    if (call) call->Cancel();
    CleanUp();
}

void KRTRESTRequest::Complete(const KRTRESTResponse& argResponse) {
    onCompleteCallBack(argResponse);
    CleanUp();
}

void KRTRESTRequest::CleanUp() {
    onCompleteCallBack = nullptr;
    call = nullptr;
    isPending = false;
}

}  // namespace KRT
