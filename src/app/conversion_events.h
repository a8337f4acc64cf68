#pragma once

#include "platform/base/tracked.h"

namespace KRT {

// What tells the makers early how much a player enjoys the game. Each type is counted in small steps.
enum class QDZConversionEventType {
    InterstitialImpression,
    PaidInterstitialAndRVImpression,
    BonusCompleted,
    GoalCompleted,
    DailyChallengeCompleted,
    GamesDealt,
};

// Who takes them, floors above. Until there is somebody, nobody counts.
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
