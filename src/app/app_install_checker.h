#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <string>
#include <vector>

namespace KRT {

// Finds out which other games of the publisher are installed. The setting "apps.others" contains their package names,
// separated by spaces.
struct KRTAppInstallChecker {
    static constexpr int kMaxApps = 32;

    static std::vector<std::string> OtherApps();
    static std::uint64_t GetAppInstallFlags();  // bit 0 is always set, bit 1 stands for the first app
};

}  // namespace KRT
