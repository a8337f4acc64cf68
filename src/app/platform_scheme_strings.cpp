#include "app/platform_scheme_strings.h"

#include <algorithm>

namespace KRT {

using Row = KRTPlatformSchemeString;

std::optional<std::string> KRTPlatformSchemeStrings::GetValue(int argPlatformTypeiOS, int argPlatformTypeAndroid,
                                                              int argEnvironmentType) const {
    if (platformSchemeStrings.empty()) return std::nullopt;
    const auto found = std::find_if(platformSchemeStrings.begin(), platformSchemeStrings.end(), [&](const Row& argRow) {
        return argRow.IsMatch(argPlatformTypeiOS, argPlatformTypeAndroid, argEnvironmentType);
    });
    return found == platformSchemeStrings.end() ? platformSchemeStrings.back().value : found->value;
}

KRTPlatformSchemeStrings::Faults KRTPlatformSchemeStrings::Validate() const {
    Faults faults;
    const auto check = [&](KRTPlatform argPlatform, int argEdition, int argServer) {
        const auto rows = std::ranges::count_if(platformSchemeStrings, [&](const Row& argRow) {
            return argRow.IsMatch(argPlatform, argEdition, argEdition, argServer);
        });
        faults.missingDevice |= rows == 0;
        faults.duplicateDevice |= rows > 1;
    };
    for (const int server : {Row::Local, Row::Dev, Row::Test, Row::Stage, Row::Prod}) {
        for (const int edition : {Row::Free, Row::Paid}) check(KRTPlatform::iOS, edition, server);
        for (const int store : {Row::Google, Row::Amazon}) check(KRTPlatform::Android, store, server);
    }
    return faults;
}

std::optional<std::string> KRTPlatformStrings::PlatformValue() const {
    if (values.empty()) return std::nullopt;
    const auto found = std::find_if(values.begin(), values.end(), [](const KRTEnvironmentStrings& argRow) {
        return argRow.supportedPlatform == KRTUtil::GetCompiledPlatform();
    });
    return found == values.end() ? values.back().environmentValue : found->environmentValue;
}

}  // namespace KRT
