#pragma once

#include "features/goals/goal.h"

#include <memory>
#include <optional>
#include <string>

namespace QDZ {

class QDZObjectiveHeaderDisplayBaseSO;

// A goal that can be achieved in a single deal. Its target values come from the deal.
class QDZObjectiveGoal : public QDZGoal {
public:
    static constexpr int kNoValue = -1;

    struct StatValueConstraints {
        int statValueMin = kNoValue, statValueMax = 999;
        int secondaryValueMin = kNoValue, secondaryValueMax = 999;
        bool allowSameValues = true;
    };

    std::string GetTrackedStatDisplayName() const;  // empty if there is none
    bool CanBeAchievedThisDeal() const;

    // Subclasses can calculate the values of a deal from its metadata. Returns an error message, or an empty text.
    virtual std::string UpdateStatValues(int& /*argStatValue*/, int& /*argSecondaryValue*/,
                                         std::string& /*argStringValue*/, int /*argDealNumber*/,
                                         int /*argObjectiveType*/, bool /*argIsTutorial*/,
                                         const std::string& /*argDealMetadata*/) const {
        return {};
    }
    // Returns an error message if the values of a deal are invalid, otherwise an empty text.
    virtual std::string ValidateStatValues(int argStatValue, int argSecondaryValue, const std::string& argStringValue,
                                           int argObjectiveType, bool argIsTutorial,
                                           const std::string& argDealMetadata) const;
    // For tools that create lists of objectives. Subclasses can append messages for the authors of these lists.
    virtual void ReportSchedulerMessages(std::string& /*argMessages*/, bool /*argIsTutorial*/) const {}

    LocString trackedStatDisplayName;
    const QDZObjectiveHeaderDisplayBaseSO* objectiveHeaderDisplaySO = nullptr;  // how the header shows this goal
    bool requiresMetadata = false;
    StatValueConstraints statConstraints;

protected:
    std::unique_ptr<QDZGoal> CloneDescription() const override;
};

// A deal of an event, with its objective.
class QDZDealObjective : public KRTISaveable {
public:
    static constexpr int kNoValue = QDZObjectiveGoal::kNoValue;

    QDZDealObjective() = default;
    QDZDealObjective(int argDealNumber, int argGoalId, int argStatValue, int argSecondaryValue = kNoValue,
                     std::string argStringValue = {});
    QDZDealObjective(const QDZDealObjective& argOther);  // without backingGoal
    QDZDealObjective(QDZDealObjective&&) = default;
    QDZDealObjective& operator=(QDZDealObjective&&) = default;

    // Returns nullopt if the text is not a JSON object. Missing fields get the same defaults as in LoadMyData.
    static std::optional<QDZDealObjective> FromJson(const std::string& argText);

    // Creates backingGoal from the events' data and sets its targets to the values of this deal. If argUpdateStatValue
    // is set, the game can change these values first. Does nothing if there already is a backingGoal, or if the goal is
    // unknown.
    void RetrieveBackingGoal(bool argUpdateStatValue);

    std::string ToString() const;
    bool operator==(const QDZDealObjective& argOther) const;  // ignores name and backingGoal

    void LoadMyData(KRTIStorageReader& argReader) override;  // both include backingGoal
    void SaveMyData(KRTIStorageWriter& argWriter) override;

    std::string name;    // a readable description, for developers
    int dealNumber = 0;  // identifies the deal in the game
    int goalId = 0;
    int statValue = kNoValue;
    int statSecondaryValue = kNoValue;
    std::string statStringValue;
    std::unique_ptr<QDZObjectiveGoal> backingGoal;
};

}  // namespace QDZ
