#pragma once

#include "screens/help_popup.h"

namespace Tessaron {

// "game/help": how dominoes is played, for somebody who never did.
extern const Template<QDZFTUEHelpController> kHelpTemplate;

}  // namespace Tessaron
