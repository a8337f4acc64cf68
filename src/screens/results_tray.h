#pragma once

namespace QDZ {

// Interface of the strip with other games of the publisher below results.
class QDZIResultsTray {
public:
    virtual ~QDZIResultsTray() = default;

    virtual bool IsResultScreenTrayReady() const = 0;
    virtual bool TrayIsAttached() const = 0;
    virtual void AttachCrossPromoTray() = 0;  // must be called first
    virtual void DetachCrossPromoTray() = 0;  // also closes it
    virtual void UpdateCrossPromoTrayVisibility(bool argShow) = 0;
    virtual void UpdateTrayOpenedPosition(bool argAboveToolbar) = 0;
    virtual float GetResultsTrayHeight(bool argIncludeOffset) const = 0;
};

}  // namespace QDZ
