#pragma once

#include "features/goals/goal.h"

#include <memory>
#include <optional>
#include <string>

namespace QDZ {

class QDZObjectiveHeaderDisplayBaseSO;

// A goal that a single deal can reach. The deal brings its numbers.
class QDZObjectiveGoal : public QDZGoal {
public:
    static constexpr int kNoValue = -1;

    struct StatValueConstraints {
        int statValueMin = kNoValue, statValueMax = 999;
        int secondaryValueMin = kNoValue, secondaryValueMax = 999;
        bool allowSameValues = true;
    };

    std::string GetTrackedStatDisplayName() const;  // empty for none
    bool CanBeAchievedThisDeal() const;

    // A kind of goal may work out a deal's numbers from what else is known of it. Answers what went wrong.
    virtual std::string UpdateStatValues(int& /*argStatValue*/, int& /*argSecondaryValue*/,
                                         std::string& /*argStringValue*/, int /*argDealNumber*/,
                                         const std::string& /*argDealMetadata*/) const {
        return {};
    }
    // What is wrong with a deal's numbers; empty where all is well.
    virtual std::string ValidateStatValues(int argStatValue, int argSecondaryValue,
                                           const std::string& argDealMetadata) const;

    LocString trackedStatDisplayName;
    const QDZObjectiveHeaderDisplayBaseSO* objectiveHeaderDisplaySO = nullptr;  // how the header shows it
    bool requiresMetadata = false;
    StatValueConstraints statConstraints;

protected:
    std::unique_ptr<QDZGoal> CloneDescription() const override;
};

// A deal of an event and what has to be reached in it.
class QDZDealObjective : public KRTISaveable {
public:
    static constexpr int kNoValue = QDZObjectiveGoal::kNoValue;

    QDZDealObjective() = default;
    QDZDealObjective(int argDealNumber, int argGoalId, int argStatValue, int argSecondaryValue = kNoValue,
                     std::string argStringValue = {});
    QDZDealObjective(const QDZDealObjective& argOther);  // without its goal
    QDZDealObjective(QDZDealObjective&&) = default;
    QDZDealObjective& operator=(QDZDealObjective&&) = default;

    // None for a text that describes no objective. A field that is missing reads as it does in a saved one.
    static std::optional<QDZDealObjective> FromJson(const std::string& argText);

    // Gives it a goal of its own, with this deal's numbers, from the events' data. The game may change those numbers
    // where asked to. Nothing happens for a goal that nobody knows.
    void RetrieveBackingGoal(bool argUpdateStatValue);

    std::string ToString() const;
    bool operator==(const QDZDealObjective& argOther) const;  // neither name nor goal count

    void LoadMyData(KRTIStorageReader& argReader) override;  // with its goal
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    std::string name;    // for people who read lists of them
    int dealNumber = 0;  // the game's number of the deal
    int goalId = 0;
    int statValue = kNoValue;
    int statSecondaryValue = kNoValue;
    std::string statStringValue;
    std::unique_ptr<QDZObjectiveGoal> backingGoal;
};

}  // namespace QDZ
