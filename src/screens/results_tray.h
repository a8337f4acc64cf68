#pragma once

namespace QDZ {

// The strip of the makers' other games at the foot of results, as the screens see it.
class QDZIResultsTray {
public:
    virtual ~QDZIResultsTray() = default;

    virtual bool IsResultScreenTrayReady() const = 0;
    virtual bool TrayIsAttached() const = 0;
    virtual void AttachCrossPromoTray() = 0;  // comes before everything else
    virtual void DetachCrossPromoTray() = 0;  // and closes
    virtual void UpdateCrossPromoTrayVisibility(bool argShow) = 0;
    virtual void UpdateTrayOpenedPosition(bool argAboveToolbar) = 0;
    virtual float GetResultsTrayHeight(bool argIncludeOffset) const = 0;
};

}  // namespace QDZ
