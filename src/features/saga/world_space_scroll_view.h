#pragma once

#include "features/saga/scroller.h"

namespace QDZ {

enum class BlockerState {
    NotStarted,  // it stands further up
    InProgress,  // it closes the current level until its time has come
    Completed,   // it opens
};

// Which level the scroller shows, and which one is blocked. Levels count from 1.
class QDZSagaMapWorldSpaceScrollView : public Component {
public:
    struct Parts {
        Ref<QDZSagaMapProceduralVerticalScroller> scroller;
    };

    explicit QDZSagaMapWorldSpaceScrollView(const Parts& argParts) : parts(argParts) {}

    void Configure(const QDZSagaMapState& argMap, Callback<void(int)> argOnNodeClicked);
    QDZSagaMapProceduralVerticalScroller& Scroller() const { return *parts.scroller; }
    float GetOrthographicSize() const;  // half of what is seen along the screen's short side, in world units

    void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown);
    // A level with a picture is there at once, so that all of the picture shows.
    void AttemptToScrollSagaMapToLevel(int argLevel, Action argOnComplete);
    void ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite);

    // The way that leads to the level above this one; null where that is out of sight.
    QDZSagaMapPathSegment* GetPathSegmentStartingAtLevel(int argLevel) const;
    void ShowLockPathForNode(int argLevel);  // the way that leads there

    bool IsBlockerEnabled() const { return map->definitions->GetBlockerLevelsDistance() > 0; }
    void InitializeLevelBlocker(Action argOnTimerReachedZero);
    int GetBlockerTargetLevel(int argHighestLevel) const;
    bool UpdateBlockedLevel(BlockerState argState);  // is it another one now?

private:
    Parts parts;
    Ref<const QDZSagaMapState> map;
};

}  // namespace QDZ
