#include "foundation/logger.h"

#include "foundation/stack_trace.h"
#include "platform/base/log_sink.h"

#include <typeinfo>

namespace KRT {

KRTLogger::BVException::BVException(std::string_view argName, std::string_view argReason,
                                    const std::exception& argOriginal)
    : message(text::Format("{0} : {1} : {2} : {3}", TypeName(argOriginal), argOriginal.what(), argName, argReason)),
      originalException(argOriginal) {}

KRTLogHook<const std::string&> KRTLogger::onErrorLogged;
KRTLogHook<const std::string&> KRTLogger::onWarningLogged;
KRTLogHook<const std::exception&> KRTLogger::onExceptionLogged;

void KRTLogger::LogError(std::string_view argMessage) {
    log_sink::Write(LogLevel::Error, argMessage);
    if (!onErrorLogged.IsEmpty()) onErrorLogged.Trigger("[BVError] " + std::string(argMessage));
}

void KRTLogger::LogWarning(std::string_view argMessage) {
    if (!onWarningLogged.IsEmpty()) onWarningLogged.Trigger(std::string(argMessage));
}

void KRTLogger::LogException(const std::exception& argException) {
    LogException(TypeName(argException), argException.what(), argException);
}

void KRTLogger::LogException(std::string_view argName, std::string_view argReason, const std::exception& argException) {
    LogErrorFormat("[BVException] {0}:\n{1}\n{2}", argName, argReason, StackTrace(argException));
    onExceptionLogged.Trigger(argException);
}

void KRTLogger::LogExceptionWithDetails(std::string_view argName, std::string_view argReason,
                                        const std::exception& argException) {
    LogException(text::Format("{0} : {1}", argName, argReason),
                 text::Format("{0} : {1}", TypeName(argException), argException.what()),
                 BVException(argName, argReason, argException));
}

std::string KRTLogger::TypeName(const std::exception& argException) {
    return ReadableName(typeid(argException).name());
}

std::string KRTLogger::StackTrace(const std::exception& argException) {
    const auto* detailed = dynamic_cast<const BVException*>(&argException);
    return StackTraceOf(detailed ? detailed->OriginalException() : argException);
}

}  // namespace KRT
