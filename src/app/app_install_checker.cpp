#include "app/app_install_checker.h"

#include "app/device.h"
#include "platform/files/settings.h"

#include <sstream>
#include <string>

namespace KRT {

std::uint64_t KRTAppInstallChecker::GetAppInstallFlags() {
    std::uint64_t flags = 1;
    std::istringstream packages(TheSettings().Text("apps.others"));
    std::string package;
    for (int i = 1; i <= kMostApps && packages >> package; ++i) {
        if (KRTUtil::ApplicationInstalled(package)) flags |= std::uint64_t{1} << i;
    }
    return flags;
}

}  // namespace KRT
