#pragma once

#include "platform/base/families.h"

#include <initializer_list>
#include <optional>
#include <string>
#include <vector>

namespace KRT {

// The kinds of system that a game of the house is built for.
enum class KRTPlatform { Other, iOS, Android };

namespace KRTUtil {
// On a desktop, too: there the program plays the part of such a phone.
constexpr KRTPlatform GetCompiledPlatform() {
    return KRTPlatform::Android;
}
}  // namespace KRTUtil

// One text of the configuration, and for which editions of the game and which servers it is. Sets of bits; all of them
// unless somebody narrows them down.
struct KRTPlatformSchemeString {
    enum PlatformTypeiOS { Free = 1, Paid = 2 };
    enum PlatformTypeAndroid { Google = 1, Amazon = 2 };
    enum EnvironmentType { Local = 1, Dev = 2, Test = 4, Stage = 8, Prod = 16 };
    static constexpr int kAll = 0x7fffffff;

    std::string value = {};
    int platformTypeiOS = kAll;
    int platformTypeAndroid = kAll;
    int environmentType = kAll;

    bool IsMatch(int argPlatformTypeAndroid, int argEnvironmentType) const {
        return Has(platformTypeAndroid, argPlatformTypeAndroid) && Has(environmentType, argEnvironmentType);
    }
    bool IsMatchOniOS(int argPlatformTypeiOS, int argEnvironmentType) const {
        return Has(platformTypeiOS, argPlatformTypeiOS) && Has(environmentType, argEnvironmentType);
    }

private:
    static bool Has(int argSet, int argBits) { return (argSet & argBits) == argBits; }
};

// A text of the configuration that differs by edition and server: keys of services, addresses, names of tables.
class KRTPlatformSchemeStrings {
public:
    KRTPlatformSchemeStrings(std::initializer_list<KRTPlatformSchemeString> argRows) : platformSchemeStrings(argRows) {}
    explicit KRTPlatformSchemeStrings(std::vector<KRTPlatformSchemeString> argRows)
        : platformSchemeStrings(std::move(argRows)) {}

    // Of the first row that serves both, else of the last one; none without rows.
    std::optional<std::string> GetValue(int argPlatformTypeAndroid, int argEnvironmentType) const;
    std::optional<std::string> Value() const {  // for what players have
        return GetValue(KRTPlatformSchemeString::Google, KRTPlatformSchemeString::Prod);
    }

    struct Faults {
        bool missingDevice = false;    // some edition has no row of its own
        bool duplicateDevice = false;  // some edition has several
    };
    Faults Validate() const;

private:
    std::vector<KRTPlatformSchemeString> platformSchemeStrings;
};

// One text of the configuration for each kind of system.
struct KRTEnvironmentStrings {
    KRTPlatform supportedPlatform = KRTPlatform::Android;
    std::string environmentValue = {};
};

struct KRTPlatformStrings {
    std::vector<KRTEnvironmentStrings> values;

    // Of the first row for the system that this runs on, else of the last one; none without rows.
    std::optional<std::string> PlatformValue() const;
};

}  // namespace KRT
