#pragma once

#include "platform/text/label.h"

namespace KRT {

// Says on the label of its own node what another label says: a twin in another place or another look.
class KRTSynchronizedTextComponent : public Component {
public:
    struct Parts {
        Ref<Label> targetTextComponent = {};  // the one to follow
        bool syncFontSize = false;            // as it is whenever the text changes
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
