#pragma once

#include "platform/draw/graphic.h"
#include "platform/scene/node.h"

namespace KRT {

// An invisible graphic that catches the touches in its rectangle.
class KRTNonDrawableGraphic : public Graphic {
public:
    struct Parts {
        bool catchesTouches = true;
    };

    KRTNonDrawableGraphic() = default;
    explicit KRTNonDrawableGraphic(const Parts& argParts) { catchesTouches = argParts.catchesTouches; }

    void Draw(DrawList&, Color) override {}
};

// Blocks the touches on all its siblings while something must not be interrupted.
class KRTInputBlocker : public Component {
public:
    struct Parts {
        Ref<KRTNonDrawableGraphic> inputBlocker;
    };

    explicit KRTInputBlocker(const Parts& argParts) : parts(argParts) {}

    void BlockInput(bool /*argShowGraphic*/ = false) {
        if (parts.inputBlocker) parts.inputBlocker->SetEnabled(true);
        GetNode().SetAsLastSibling();
    }
    void UnblockInput() {
        if (parts.inputBlocker) parts.inputBlocker->SetEnabled(false);
    }

protected:
    void Wake() override { UnblockInput(); }

private:
    Parts parts;
};

}  // namespace KRT
