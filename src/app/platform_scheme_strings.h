#pragma once

#include "platform/base/families.h"

#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

namespace KRT {

// The platforms for which games of the house are built.
enum class KRTPlatform { Other, iOS, Android };

namespace KRTUtil {
// Also returns Android on a desktop, where the program simulates such a phone.
constexpr KRTPlatform GetCompiledPlatform() {
    return KRTPlatform::Android;
}
}  // namespace KRTUtil

// One value of a configuration text, with the editions of the game and the servers for which it is valid. These are
// sets of bits; by default, it is valid for all.
struct KRTPlatformSchemeString {
    enum PlatformTypeiOS { Free = 1, Paid = 2 };
    enum PlatformTypeAndroid { Google = 1, Amazon = 2 };
    enum EnvironmentType { Local = 1, Dev = 2, Test = 4, Stage = 8, Prod = 16 };
    static constexpr int kAll = 0x7fffffff;

    std::string value = {};
    int platformTypeiOS = kAll;
    int platformTypeAndroid = kAll;
    int environmentType = kAll;

    // True if the value is valid for all these editions and servers. Only the editions for argPlatform are compared.
    bool IsMatch(KRTPlatform argPlatform, int argPlatformTypeiOS, int argPlatformTypeAndroid,
                 int argEnvironmentType) const {
        return (argPlatform != KRTPlatform::iOS || Has(platformTypeiOS, argPlatformTypeiOS)) &&
               (argPlatform != KRTPlatform::Android || Has(platformTypeAndroid, argPlatformTypeAndroid)) &&
               Has(environmentType, argEnvironmentType);
    }
    bool IsMatch(int argPlatformTypeiOS, int argPlatformTypeAndroid, int argEnvironmentType) const {
        return IsMatch(KRTUtil::GetCompiledPlatform(), argPlatformTypeiOS, argPlatformTypeAndroid, argEnvironmentType);
    }

private:
    static bool Has(int argSet, int argBits) { return (argSet & argBits) == argBits; }
};

// A configuration text that differs by edition and server, such as a key of a service, an address or a table name.
class KRTPlatformSchemeStrings {
public:
    KRTPlatformSchemeStrings(std::initializer_list<KRTPlatformSchemeString> argRows) : platformSchemeStrings(argRows) {}
    explicit KRTPlatformSchemeStrings(std::vector<KRTPlatformSchemeString> argRows)
        : platformSchemeStrings(std::move(argRows)) {}

    // Returns the value of the first row that matches the arguments, or of the last row if there is none. Null without
    // rows.
    std::optional<std::string> GetValue(int argPlatformTypeiOS, int argPlatformTypeAndroid,
                                        int argEnvironmentType) const;
    std::optional<std::string> Value() const {  // for the released game
        return GetValue(KRTPlatformSchemeString::Free, KRTPlatformSchemeString::Google, KRTPlatformSchemeString::Prod);
    }

    struct Faults {
        bool missingDevice = false;    // no row for some edition and server
        bool duplicateDevice = false;  // several rows for some edition and server
    };
    Faults Validate() const;

private:
    std::vector<KRTPlatformSchemeString> platformSchemeStrings;
};

// The value of a configuration text for one platform.
struct KRTEnvironmentStrings {
    KRTPlatform supportedPlatform = KRTPlatform::Android;
    std::string environmentValue = {};
};

struct KRTPlatformStrings {
    std::vector<KRTEnvironmentStrings> values;

    // Returns the value of the first row for the current platform, or of the last row if there is none. Null without
    // rows.
    std::optional<std::string> PlatformValue() const;
};

// A configuration text of the free edition.
struct KRTSchemeStrings {
    std::string schemeValue;
};

}  // namespace KRT
