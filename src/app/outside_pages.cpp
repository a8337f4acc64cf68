#include "app/outside_pages.h"

#include "platform/files/settings.h"
#include "platform/program/program.h"

namespace KRT::outside_pages {

namespace {

std::string AddressOf(const std::string& argName) {
    return TheSettings().Text("links." + argName);
}

}  // namespace

bool Exists(const std::string& argName) {
    return !AddressOf(argName).empty() || Program::HasPage(argName);
}

bool Open(const std::string& argName) {
    const std::string address = AddressOf(argName);
    return address.empty() ? TheProgram().OpenPage(argName) : TheProgram().OpenAddress(address);
}

}  // namespace KRT::outside_pages
