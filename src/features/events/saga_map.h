#pragma once

#include "app/storage.h"
#include "app/updatable.h"
#include "features/events/event_definition.h"
#include "foundation/date_time.h"
#include "foundation/event.h"
#include "ui/view.h"

#include <string>
#include <vector>

namespace QDZ {

class QDZWeeklyEventsData;

// The contents of an event's map. Levels are counted from 1.
struct QDZSagaMapWeeklyEventsConfigData {
    int totalNumLevels = 0;
    std::vector<int> badgeObtainLevels;
    std::vector<int> decorationConfigs;  // levels that reveal a picture
    // Owned by the data of the events. Null if there is no event.
    const QDZWeeklyEventDefinition* weeklyEventDefinition = nullptr;
};

// A badge earned in the last deal, to be shown in front of the map.
struct QDZEarnedBadge {
    int levelWon = 0;
    const QDZWeeklyEventDefinition* eventDefinition = nullptr;
    const QDZWeeklyEventsData* eventsData = nullptr;
    QDZWeeklyEventBadgeStatus status = QDZWeeklyEventBadgeStatus::NONE;
    bool eventCompleted = false;
    std::string eventStartYear;
};

enum class QDZSagaMapButton { Play, Home, Goals, Badges };

// Interface of the screen around the map. The screen exists only while the map is open.
class QDZISagaMapScreen : public virtual KRTIPresentableUIView {
public:
    virtual void UpdatePlayButtonText(const std::string& argText, bool argIsLevelBlocked) = 0;
    virtual void SetPlayButtonEnabled(bool argIsEnabled, bool argShouldGleam) = 0;
    virtual void UpdateTimeLeftLabel(int argSecondsLeft, const std::string& argText) = 0;
    virtual void HomeButtonPressed() = 0;
    KRTEvent<QDZSagaMapButton> onButtonClicked;  // Home also closes the screen; listeners handle the other buttons

    virtual void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown) = 0;
    virtual void SetSagaMapLevelMarkerToLevel(int argLevel) = 0;
    // argOnAnimationCompleted is called once at the end, with true if there was a badge to show.
    virtual void AttemptShowBadgeEarnedAnimation(const QDZEarnedBadge& argBadge,
                                                 Callback<void(bool)> argOnAnimationCompleted) = 0;
};

// Interface of the map, which stores the level and the time of its blocker. The events manager updates, saves and loads
// it.
class QDZISagaMap : public KRTISaveable {
public:
    // Called only once, at the first update of the events.
    virtual void Configure(int argCurrentLevel, const QDZSagaMapWeeklyEventsConfigData& argConfig,
                           Callback<void(int)> argOnNodeClicked) = 0;
    virtual void DoUpdate(KRTTimeVals argTimeVals) = 0;

    // --- A new event ---
    virtual void UpdateSagaMapConfigData(const QDZSagaMapWeeklyEventsConfigData& argConfig) = 0;
    virtual void UpdateSagaMapCurrentLevel(int argLevel) = 0;
    virtual void RefreshScrollerThemedVisuals() = 0;

    // --- The path to the next level ---
    virtual void OnDealCompleted(int argNextLevel, DateTime argBlockerUnblockTime) = 0;
    virtual void SetUnlockNextLevelTransitionInProgress(bool argIsInProgress) = 0;
    virtual void ShowPathToHighestLevelLocked() = 0;
    virtual void TransitionFromLastLevelToCurrentLevel(Action argOnComplete) = 0;

    // --- The blocker ---
    virtual bool IsLevelBlocked(int argLevel) const = 0;
    virtual int GetBlockerLevel() const = 0;  // negative if there is none
    virtual void UnblockLevel(Action argOnComplete) = 0;
    virtual int GetBlockerLevelsDistance() const = 0;
    KRTEvent<> onLevelBlockerStateUpdated;
    KRTEvent<int> onBlockedLevelReached;  // the path has reached a blocked level; listeners can explain how it opens

    // Creates the screen for this map. The caller has to show it.
    virtual Ref<QDZISagaMapScreen> CreateScreen() = 0;
    virtual void UpdateMarkerSprite(std::shared_ptr<const Sprite> argSprite) = 0;
};

}  // namespace QDZ
