#pragma once

#include "app/app_steps.h"

namespace KRT {

// Returns the steps of the managers that all screens require: timers, screen, touch, tweens and views, in this order.
KRTAppSteps ScreenSteps();

}  // namespace KRT
