#pragma once

#include "features/saga/level_node.h"
#include "foundation/date_time.h"
#include "foundation/event.h"

#include <string>

namespace QDZ {

// Closes a level until its time has come, and shows how long that takes.
class QDZSagaMapBlocker : public Component {
public:
    struct Parts {
        Ref<Label> timerText;
        Ref<Node> timerObjectContainer;
        Ref<ClipPlayer> blockerAnimation = {};  // its own clip opens the way; it leaves the scale of this node alone
        KRTTweenEasing blockAnimationEasing = KRTTweenEasing::BackOut;
        float blockAnimationDuration = 0.4f;  // seconds
    };

    explicit QDZSagaMapBlocker(const Parts& argParts) : parts(argParts) {}

    void ConfigureBlocker(Action argOnTimerReachedZero);
    virtual void UpdateBlockerTheme(const QDZSagaMapBlockerTheme&) {}

    void SetUnblockTime(DateTime argTime);  // and shows the clock
    void CancelUnblockTimer();
    void UpdateTimer();  // every frame; tells in each of them that the time is over, until the clock goes

    void SetBlockedNode(const QDZSagaMapLevelNode* argNode);  // null hides it

    void PlayUnblockAnimation(Action argOnComplete);
    void PlayBlockAnimation(Action argOnComplete);

private:
    void ResetBlocker();

    Parts parts;
    Action onBlockerTimerReachedZero;
    DateTime unblockTime;
    Vec3 blockerScale{1.0f, 1.0f, 1.0f};
    std::string timerStringBuilder;
};

}  // namespace QDZ
