#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/base/vectors.h"

namespace KRT {

// Follows the touches of one finger and ignores all others. Positions are in pixels from the lower left. Updated after
// the screen, before tweens. Touches on UI elements are reported, too: for a touch on the table, check with the UI
// manager whether something covers it.
class KRTInputManager : public KRTStatelessManagerBehaviour<KRTInputManager> {
public:
    // True if the current touch has become a drag. The value is kept until the next touch begins, so that listeners of
    // onTouchEnded can distinguish a tap from a drag.
    bool IsCurrentTouchADrag() const { return isCurrTouchADrag; }
    // True for the second press of a double click, which does not count as a tap.
    static bool IsCurrentTouchARepeatedClick() { return instance && instance->isCurrTouchARepeatedClick; }

    KRTEvent<Vec2> onTouchStarted;
    KRTEvent<Vec2> onTouchHappening;  // every frame while the finger is down, and at its last movement
    KRTEvent<> onTouchBecameDrag;     // the finger has moved too far for a tap; once per touch
    KRTEvent<Vec2> onTouchEnded;      // the finger was lifted
    KRTEvent<> onTouchCancelled;  // instead of onTouchEnded, if the touch was interrupted, for example by a phone call

    float dragTapDistanceThreshold = 15.0f / 163.0f;  // in inches; a tap may move this far

    void DoUpdate(KRTTimeVals argTimeVals) override;

private:
    void TouchStarted(Vec2 argPosition, bool argIsRepeatedClick);
    void TouchHappening(Vec2 argPosition);

    bool isCurrTouchADrag = false;
    bool isCurrTouchARepeatedClick = false;
    Vec2 currTouchStartPos;
    bool isTouchDown = false;
};

}  // namespace KRT
