#pragma once

#include "platform/base/families.h"

#include <array>

namespace Tessaron {

// Saved games contain these numbers, so they must not change.
enum class GameType { Draw = 0, AllFives = 1 };
enum class PlayerCount { Two = 2, Four = 4 };
enum class PlayerType { AI = 0, Human = 1 };
enum class AttachmentID { Major = 1, Minor = 2, Bonus1 = 3, Bonus2 = 4 };

inline constexpr std::array kGameTypes{GameType::Draw, GameType::AllFives};

// Returns a name that is not translated, for keys, logs and reports.
constexpr const char* GetName(GameType argGameType) {
    switch (argGameType) {
        case GameType::Draw:
            return "Draw";
        case GameType::AllFives:
            return "AllFives";
    }
    return "";
}
static_assert(!*GetName(static_cast<GameType>(kGameTypes.size())), "A game type is missing in kGameTypes");

// Returns the argument for a game type. A new type needs another parameter, so that the compiler reports all callers.
template <typename T>
constexpr T& SelectForType(GameType argGameType, T& argDraw, T& argAllFives) {
    switch (argGameType) {
        case GameType::Draw:
            return argDraw;
        case GameType::AllFives:
            break;
    }
    return argAllFives;
}

// True if moves can score points. Otherwise, only the end of a round does.
constexpr bool HasScoringMoves(GameType argGameType) {
    switch (argGameType) {
        case GameType::Draw:
            return false;
        case GameType::AllFives:
            return true;
    }
    return false;
}

}  // namespace Tessaron
