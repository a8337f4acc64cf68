#pragma once

#include "screens/help_popup.h"

namespace Tessaron {

// "game/help": explains the game to new players.
extern const Template<QDZFTUEHelpController> kHelpTemplate;

}  // namespace Tessaron
