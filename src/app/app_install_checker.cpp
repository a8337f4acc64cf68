#include "app/app_install_checker.h"

#include "app/device.h"
#include "platform/base/plain_text.h"
#include "platform/files/settings.h"

namespace KRT {

namespace {

const Setting kOtherApps{"apps.others"};  // package names, separated by spaces

}  // namespace

std::vector<std::string> KRTAppInstallChecker::OtherApps() {
    std::vector<std::string> apps;
    const std::string others = kOtherApps.Get();
    for (const std::string_view package : plain_text::Split(others, " ")) {
        if (!package.empty() && apps.size() < kMaxApps) apps.emplace_back(package);
    }
    return apps;
}

std::uint64_t KRTAppInstallChecker::GetAppInstallFlags() {
    std::uint64_t flags = 1, next = 2;
    for (const std::string& app : OtherApps()) {
        if (KRTUtil::ApplicationInstalled(app)) flags |= next;
        next <<= 1;
    }
    return flags;
}

}  // namespace KRT
