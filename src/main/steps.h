#pragma once

#include "app/app_steps.h"

namespace Tessaron {

class TessaronAppManager;

// Returns the steps in which this game starts, updates each frame, and is saved and loaded, in their order.
KRTAppSteps ListSteps(TessaronAppManager& argApp);

}  // namespace Tessaron
