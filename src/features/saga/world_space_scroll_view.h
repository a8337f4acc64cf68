#pragma once

#include "features/saga/scroller.h"

namespace QDZ {

enum class BlockerState {
    NotStarted,  // the blocker is at a later level
    InProgress,  // it blocks the current level until a given time
    Completed,   // it opens the level
};

// Controls which level the scroller shows and which one is blocked. Levels are counted from 1.
class QDZSagaMapWorldSpaceScrollView : public Component {
public:
    struct Parts {
        Ref<QDZSagaMapProceduralVerticalScroller> scroller;
    };

    explicit QDZSagaMapWorldSpaceScrollView(const Parts& argParts) : parts(argParts) {}

    void Configure(const QDZSagaMapState& argMap, Callback<void(int)> argOnNodeClicked);
    QDZSagaMapProceduralVerticalScroller& Scroller() const { return *parts.scroller; }
    float GetOrthographicSize() const;  // half of the visible length along the screen's shorter side, in world units

    void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown);
    // The map jumps to a level with a picture without scrolling, so that the whole picture is visible.
    void AttemptToScrollSagaMapToLevel(int argLevel, Action argOnComplete);
    void ConfigureLevelMarker(int argLevel, std::shared_ptr<const Sprite> argSprite);

    // The path from this level to the next one; null if it does not exist at the moment.
    QDZSagaMapPathSegment* GetPathSegmentStartingAtLevel(int argLevel) const;
    void ShowLockPathForNode(int argLevel);  // locks the path that leads to this level

    bool IsBlockerEnabled() const { return map->definitions->GetBlockerLevelsDistance() > 0; }
    void InitializeLevelBlocker(Action argOnTimerReachedZero);
    int GetBlockerTargetLevel(int argHighestLevel) const;
    bool UpdateBlockedLevel(BlockerState argState);  // returns true if the blocked level has changed

private:
    Parts parts;
    Ref<const QDZSagaMapState> map;
};

}  // namespace QDZ
