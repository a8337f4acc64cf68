#pragma once

#include "platform/base/tracked.h"

namespace KRT {

// Events that show the publisher early how much a player enjoys the game. An event is reported when its total reaches
// certain values.
enum class QDZConversionEventType {
    InterstitialImpression,
    PaidInterstitialAndRVImpression,
    BonusCompleted,
    GoalCompleted,
    DailyChallengeCompleted,
    GamesDealt,
};

// Interface of the manager that receives these events, for the floors below it. Without one, they are dropped.
class QDZIConversionEventLog {
public:
    static inline Ref<QDZIConversionEventLog> instance;

    virtual ~QDZIConversionEventLog() = default;
    virtual void LogEvent(QDZConversionEventType argType, int argValue) = 0;

    static void Log(QDZConversionEventType argType, int argValue) {
        if (instance) instance->LogEvent(argType, argValue);
    }
};

}  // namespace KRT
