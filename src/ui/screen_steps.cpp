#include "ui/screen_steps.h"

#include "app/app_screen_manager.h"
#include "app/input_manager.h"
#include "app/timer_manager.h"
#include "tween/tween_manager.h"
#include "ui/ui_manager.h"

namespace KRT {

KRTAppSteps ScreenSteps() {
    KRTAppSteps steps;
    steps.Add<KRTTimerManager>("timers");
    steps.Add<KRTAppScreenManager>("screen");
    steps.Add<KRTInputManager>("input");
    steps.Add<KRTTweenManager>("tweens");
    steps.Add<KRTUIManager>("interface");
    return steps;
}

}  // namespace KRT
