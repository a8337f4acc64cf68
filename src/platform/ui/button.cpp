#include "platform/ui/button.h"

namespace engine {

void Button::HandlePointerClick(const PointerEvent&) {
    Click();
}

void Button::Click() {
    if (IsActiveAndEnabled() && IsInteractable()) onClick.Trigger();
}

}  // namespace engine
