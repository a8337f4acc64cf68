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
    void Click();  // as a finger would: nothing happens while it can't be pressed
};

}  // namespace engine
