#pragma once

#include "app/app_steps.h"

namespace Tessaron {

class TessaronAppManager;

// The complete orders in which this game starts, runs, and is saved and loaded.
KRTAppSteps ListSteps(TessaronAppManager& argApp);

}  // namespace Tessaron
