#include "app/input_manager.h"

#include "app/device.h"
#include "platform/input/input.h"

namespace KRT {

void KRTInputManager::DoUpdate(KRTTimeVals) {
    // The mouse is a finger here, too.
    const std::vector<Touch>& touches = TheInput().Touches();
    const bool isDown = !touches.empty() && touches.front().IsDown();
    if (!touches.empty()) lastPosition = touches.front().position;
    const Vec2 position = lastPosition;
    const bool wasDown = std::exchange(wasTouchDownLastFrame, isDown);

    if (isDown && !wasDown) TouchStarted(position);
    if (!isDown && wasDown) onTouchEnded.Trigger(position);
    if (isDown) TouchHappening(position);
}

void KRTInputManager::TouchStarted(Vec2 argPosition) {
    currTouchStartPos = argPosition;
    isCurrTouchADrag = false;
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
