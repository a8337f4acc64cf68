#pragma once

#include "platform/text/label.h"

namespace KRT {

// Copies the text of another label to the label on its own node.
class KRTSynchronizedTextComponent : public Component {
public:
    struct Parts {
        Ref<Label> targetTextComponent = {};  // the label that is copied
        bool syncFontSize = false;            // copied whenever the text changes
    };

    explicit KRTSynchronizedTextComponent(const Parts& argParts) : parts(argParts) {}

    void SynchronizeTextComponents();

protected:
    void Enable() override;
    void Disable() override;

private:
    void HandleOnTextChangedEvent(Label& argChanged);

    Parts parts;
};

}  // namespace KRT
