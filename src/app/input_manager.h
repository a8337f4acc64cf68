#pragma once

#include "app/singleton.h"
#include "foundation/event.h"
#include "platform/base/vectors.h"

namespace KRT {

// One finger, followed from its landing to its end; more fingers change nothing. Points are pixels from the lower left.
// Updated after the screen, before tweens. Touches on the interface come through here as well: who plays on the table
// asks the UI manager whether something lies above it.
class KRTInputManager : public KRTStatelessManagerBehaviour<KRTInputManager> {
public:
    // Of this touch, or of the last one until the next begins: so the end of a touch can be told from that of a drag.
    bool IsCurrentTouchADrag() const { return isCurrTouchADrag; }
    // The second half of a double click, whose end is no tap.
    static bool IsCurrentTouchARepeatedClick() { return instance && instance->isCurrTouchARepeatedClick; }

    KRTEvent<Vec2> onTouchStarted;
    KRTEvent<Vec2> onTouchHappening;  // every frame while it is down, the first one too
    KRTEvent<> onTouchBecameDrag;     // it has left the place where it landed; once a touch
    KRTEvent<Vec2> onTouchEnded;      // the finger was lifted
    KRTEvent<> onTouchCancelled;      // instead: the window was left or a call came in, and nothing was meant by it

    float dragTapDistanceThreshold = 15.0f / 163.0f;  // inches that a tap may wander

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
