#pragma once

#include "platform/base/families.h"

#include <string>

namespace QDZ {

// What happened in the game, as its goals are told. Asking without one tells how things stand between two events.
class QDZGoalTrigger {
public:
    virtual ~QDZGoalTrigger() = default;
    virtual std::string GetDebugDescription() const = 0;
};

class QDZGoalTriggerGameDealt : public QDZGoalTrigger {
public:
    std::string GetDebugDescription() const override { return "Game Dealt"; }
};

class QDZGoalTriggerGameOver : public QDZGoalTrigger {};

class QDZGoalTriggerGameWon : public QDZGoalTriggerGameOver {
public:
    std::string GetDebugDescription() const override { return "Game Won"; }
};

class QDZGoalTriggerGameLost : public QDZGoalTriggerGameOver {
public:
    std::string GetDebugDescription() const override { return "Game Lost"; }
};

}  // namespace QDZ
