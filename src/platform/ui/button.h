#pragma once

#include "platform/base/listeners.h"
#include "platform/ui/selectable.h"

namespace engine {

class Button : public Selectable, public PointerClickHandler {
public:
    using Parts = Selectable::Parts;

    explicit Button(const Parts& argParts) : Selectable(argParts) {}

    Listeners<> onClick;

    void HandlePointerClick(const PointerEvent& argEvent) override;
    void Click();  // like a click by the player; has no effect while the button is disabled
};

}  // namespace engine
