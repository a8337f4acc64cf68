#pragma once

#include <string>
#include <string_view>

// The publisher's other games, as its servers present them. All of them are invented.
namespace other_games {

// Returns the data about them that the game shows, as JSON. argLanguage is a code such as "DE", argAddress the address
// of the servers.
std::string Promotions(const std::string& argAddress, std::string_view argLanguage);

// Returns a page about one game, or an empty text if there is no such game.
std::string StorePage(std::string_view argGame);

// Returns one of their pictures as PNG, or an empty text if there is none. argName is the picture's name in the game's
// atlas.
std::string Picture(std::string_view argName);

}  // namespace other_games
