#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <string>
#include <vector>

namespace KRT {

// Which of the makers' games a player has besides this one. Their packages are the setting "apps.others", parted by
// blanks.
struct KRTAppInstallChecker {
    static constexpr int kMostApps = 32;

    static std::vector<std::string> OtherApps();
    static std::uint64_t GetAppInstallFlags();  // bit 0 is always set, bit 1 stands for the first of them
};

}  // namespace KRT
