#pragma once

#include "screens/help_popup.h"

namespace QDZ {

// Explains the leagues.
extern const Template<QDZFTUEHelpController> kLeaguesInfoTemplate;

}  // namespace QDZ
