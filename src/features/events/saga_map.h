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

// What an event's map shows. Levels count from 1.
struct QDZSagaMapWeeklyEventsConfigData {
    int totalNumLevels = 0;
    std::vector<int> badgeObtainLevels;
    std::vector<int> decorationConfigs;  // levels that reveal a picture
    const QDZWeeklyEventDefinition* weeklyEventDefinition =
        nullptr;  // stays as long as the events' data; null for none
};

// A badge that the last deal has earned, as it is shown over the map.
struct QDZEarnedBadge {
    int levelWon = 0;
    const QDZWeeklyEventDefinition* eventDefinition = nullptr;
    const QDZWeeklyEventsData* eventsData = nullptr;
    QDZWeeklyEventBadgeStatus status = QDZWeeklyEventBadgeStatus::NONE;
    bool eventCompleted = false;
    std::string eventStartYear;
};

enum class QDZSagaMapButton { Play, Home, Goals, Badges };

// The screen around the map, as the events use it. It exists from the moment it opens until it has gone.
class QDZISagaMapScreen : public virtual KRTIPresentableUIView {
public:
    virtual void UpdatePlayButtonText(const std::string& argText, bool argIsLevelBlocked) = 0;
    virtual void SetPlayButtonEnabled(bool argIsEnabled, bool argShouldGleam) = 0;
    virtual void UpdateTimeLeftLabel(int argSecondsLeft, const std::string& argText) = 0;
    virtual void HomeButtonPressed() = 0;
    KRTEvent<QDZSagaMapButton> onButtonClicked;  // it closes by itself; the others are up to who listens

    virtual void SetSagaMapToLevel(int argLevel, bool argUpdateElementPositions, bool argSagaMapShown) = 0;
    virtual void SetSagaMapLevelMarkerToLevel(int argLevel) = 0;
    // Tells whether there was a badge to show, once, when it is over.
    virtual void AttemptShowBadgeEarnedAnimation(const QDZEarnedBadge& argBadge,
                                                 Callback<void(bool)> argOnAnimationCompleted) = 0;
};

// The map itself, which keeps the place and the clock of its blocker. The events' manager drives, saves and loads it.
class QDZISagaMap : public KRTISaveable {
public:
    virtual void Configure(int argCurrentLevel, const QDZSagaMapWeeklyEventsConfigData& argConfig,
                           Callback<void(int)> argOnNodeClicked) = 0;  // once
    virtual void DoUpdate(KRTTimeVals argTimeVals) = 0;

    // --- A new event ---
    virtual void UpdateSagaMapConfigData(const QDZSagaMapWeeklyEventsConfigData& argConfig) = 0;
    virtual void UpdateSagaMapCurrentLevel(int argLevel) = 0;
    virtual void RefreshScrollerThemedVisuals() = 0;

    // --- The way to the next level ---
    virtual void OnDealCompleted(int argNextLevel, DateTime argBlockerUnblockTime) = 0;
    virtual void SetUnlockNextLevelTransitionInProgress(bool argIsInProgress) = 0;
    virtual void ShowPathToHighestLevelLocked() = 0;
    virtual void TransitionFromLastLevelToCurrentLevel(Action argOnComplete) = 0;

    // --- The blocker ---
    virtual bool IsLevelBlocked(int argLevel) const = 0;
    virtual int GetBlockerLevel() const = 0;  // negative for none
    virtual void UnblockLevel(Action argOnComplete) = 0;
    virtual int GetBlockerLevelsDistance() const = 0;
    KRTEvent<> onLevelBlockerStateUpdated;
    KRTEvent<int> onBlockedLevelReached;  // the way has led there: the player may want to know how it opens

    // Over this map and ready to be shown.
    virtual Ref<QDZISagaMapScreen> CreateScreen() = 0;
    virtual void UpdateMarkerSprite(std::shared_ptr<const Sprite> argSprite) = 0;
};

}  // namespace QDZ
