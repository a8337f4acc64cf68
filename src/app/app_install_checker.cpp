#include "app/app_install_checker.h"

#include "app/device.h"
#include "platform/base/plain_text.h"
#include "platform/files/settings.h"

namespace KRT {

std::uint64_t KRTAppInstallChecker::GetAppInstallFlags() {
    std::uint64_t flags = 1;
    const std::string others = TheSettings().Text("apps.others");
    std::vector<std::string_view> packages = plain_text::Split(others, " ");
    std::erase(packages, "");
    for (std::size_t i = 0; i < packages.size() && i < kMostApps; ++i) {
        if (KRTUtil::ApplicationInstalled(std::string(packages[i]))) flags |= std::uint64_t{2} << i;
    }
    return flags;
}

}  // namespace KRT
