#pragma once

#include "platform/base/families.h"

#include <string>

namespace QDZ {

// An event in the game, reported to its goals. A null trigger means that nothing happened and only the current values
// are checked.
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
