#pragma once

#include "features/saga/level_node.h"
#include "foundation/date_time.h"
#include "foundation/event.h"

#include <string>

namespace QDZ {

// Blocks a level until a given time, and shows the remaining time.
class QDZSagaMapBlocker : public Component {
public:
    struct Parts {
        Ref<Label> timerText;
        Ref<Node> timerObjectContainer;
        Ref<ClipPlayer> blockerAnimation = {};  // its default clip unblocks the level; must not scale this node
        KRTTweenEasing blockAnimationEasing = KRTTweenEasing::BackOut;
        float blockAnimationDuration = 0.4f;  // seconds
    };

    explicit QDZSagaMapBlocker(const Parts& argParts) : parts(argParts) {}

    void ConfigureBlocker(Action argOnTimerReachedZero);
    virtual void UpdateBlockerTheme(const QDZSagaMapBlockerTheme&) {}

    void SetUnblockTime(DateTime argTime);  // also shows the timer
    void CancelUnblockTimer();
    void UpdateTimer();  // called every frame; after the time is up, calls the callback until the timer is hidden

    void SetBlockedNode(const QDZSagaMapLevelNode* argNode);  // null hides the blocker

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
