#pragma once

#include "app/app_steps.h"

namespace KRT {

// Timers, screen, touch, tweens and views, which every screen stands on: their first updates, and their place in a
// frame.
KRTAppSteps ScreenSteps();

}  // namespace KRT
