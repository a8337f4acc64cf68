#pragma once

#include <string>

// What the game shows in a browser: rules, terms, the makers' pages. A page is known by its name. It lies where the
// setting `links.NAME` says, if there is one, and without one it is the page of that name that the game came with, if
// there is any: in the player's language where assets/pages has it, or else in English.
namespace KRT::outside_pages {

std::string AddressOf(const std::string& argName);  // empty where no setting gives one
bool Exists(const std::string& argName);
bool Open(const std::string& argName);  // false where nothing opens

}  // namespace KRT::outside_pages
