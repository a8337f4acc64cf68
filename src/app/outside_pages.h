#pragma once

#include <string>

// Pages that the game opens in a browser: rules, terms and the publisher's websites. The setting `links.NAME` contains
// the address of the page NAME. If it is empty, the page comes from assets/pages, in the player's language if
// available, otherwise in English.
namespace KRT::outside_pages {

std::string AddressOf(const std::string& argName);  // empty if the setting is missing or empty
bool Exists(const std::string& argName);
bool Open(const std::string& argName);  // false if no page was opened

}  // namespace KRT::outside_pages
