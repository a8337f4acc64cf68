#include "app/outside_pages.h"

#include "localization/localization.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "platform/program/program.h"

#include <algorithm>
#include <array>

namespace KRT::outside_pages {

namespace {

const std::array kAddresses{
    Setting("links.website"),        Setting("links.socialPage"),    Setting("links.storePage"),
    Setting("links.termsOfService"), Setting("links.privacyPolicy"), Setting("links.terminology"),
    Setting("links.basicRules"),     Setting("links.generalTips"),   Setting("links.support"),
};

// Legal pages exist only in English, so that there is only one valid wording. If the game uses outside services, which
// process data about the player, it has other legal pages.
std::string ForPlayer(const std::string& argName) {
    const std::string ofServices = "services/" + argName;
    if (phone::HasServices() && Program::HasPage(ofServices)) return ofServices;
    const std::string translated = KRTLocalization::CurrentLoadedLanguage() + "/" + argName;
    return Program::HasPage(translated) ? translated : argName;
}

}  // namespace

std::string AddressOf(const std::string& argName) {
    const auto* address = std::ranges::find(kAddresses, "links." + argName, &Setting<std::string>::Name);
    return address == kAddresses.end() ? std::string() : address->Get();
}

bool Exists(const std::string& argName) {
    return !AddressOf(argName).empty() || Program::HasPage(argName);
}

bool Open(const std::string& argName) {
    const std::string address = AddressOf(argName);
    return address.empty() ? TheProgram().OpenPage(ForPlayer(argName)) : TheProgram().OpenAddress(address);
}

}  // namespace KRT::outside_pages
