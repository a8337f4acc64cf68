#pragma once

#include "platform/base/families.h"

namespace Tessaron {

// Saved games contain these numbers, so they must not change.
enum class GameType { Draw = 0, AllFives = 1 };
enum class PlayerCount { Two = 2, Four = 4 };
enum class PlayerType { AI = 0, Human = 1 };
enum class AttachmentID { Major = 1, Minor = 2, Bonus1 = 3, Bonus2 = 4 };

}  // namespace Tessaron
