#pragma once

#include "screens/help_popup.h"

namespace QDZ {

// How the leagues go.
extern const Template<QDZFTUEHelpController> kLeaguesInfoTemplate;

}  // namespace QDZ
