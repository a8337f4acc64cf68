#include "app/input_manager.h"

#include "app/device.h"
#include "platform/input/input.h"

namespace KRT {

void KRTInputManager::DoUpdate(KRTTimeVals) {
    // The touches include those of the mouse.
    const std::vector<Touch>& touches = TheInput().Touches();
    const Touch* touch = touches.empty() ? nullptr : &touches.front();
    const bool isNew = touch && touch->phase == TouchPhase::Began;
    // The end of a touch may be missing if the program was paused.
    const bool isGone = !touch || isNew || touch->phase == TouchPhase::Cancelled;
    if (isTouchDown && isGone) {
        isTouchDown = false;
        onTouchCancelled.Trigger();
    }
    if (isNew) TouchStarted(touch->position, touch->isRepeatedClick);
    if (!isTouchDown) return;
    isTouchDown = touch->IsDown();
    // A finger may also have moved in the frame in which it was lifted.
    if (isTouchDown || touch->movement != Vec2()) TouchHappening(touch->position);
    if (!isTouchDown) onTouchEnded.Trigger(touch->position);
}

void KRTInputManager::TouchStarted(Vec2 argPosition, bool argIsRepeatedClick) {
    isTouchDown = true;
    currTouchStartPos = argPosition;
    isCurrTouchADrag = false;
    isCurrTouchARepeatedClick = argIsRepeatedClick;
    onTouchStarted.Trigger(argPosition);
}

void KRTInputManager::TouchHappening(Vec2 argPosition) {
    const Vec2 way = argPosition - currTouchStartPos;
    if (!isCurrTouchADrag && KRTUtil::GetScreenVectorLengthInches(way.x, way.y) > dragTapDistanceThreshold) {
        isCurrTouchADrag = true;
        onTouchBecameDrag.Trigger();
    }
    onTouchHappening.Trigger(argPosition);
}

}  // namespace KRT
