#pragma once

#include <string>
#include <string_view>

// The makers' other games, none of which exists, as their servers present them.
namespace other_games {

// What the game shows of them, in a language by its code ("DE"); argAddress is the servers' own.
std::string Promotions(const std::string& argAddress, std::string_view argLanguage);

// A page about one of them; empty for a game that there isn't.
std::string StorePage(std::string_view argGame);

// One of their pictures as PNG, by the name it has among the game's own; empty where there is none.
std::string Picture(std::string_view argName);

}  // namespace other_games
