#pragma once

#include "platform/base/families.h"

#include <span>
#include <string>
#include <string_view>
#include <utility>

namespace QDZ {

class QDZObjectiveGoal;

// How the header shows one kind of objective: a text, and beside it an optional picture and a count or a timer. Each
// goal refers to one of these. Games can add their own.
class QDZObjectiveHeaderDisplayBaseSO {
public:
    enum class Progress { None, Count, Time };

    QDZObjectiveHeaderDisplayBaseSO(std::string argName, bool argHasImage, Progress argProgress)
        : name(std::move(argName)), hasImage(argHasImage), progress(argProgress) {}
    virtual ~QDZObjectiveHeaderDisplayBaseSO() = default;

    // The standard ones: "description", "image", "stat", "time", "imageStat" and "imageTime".
    static std::span<const QDZObjectiveHeaderDisplayBaseSO> All();
    static const QDZObjectiveHeaderDisplayBaseSO* Find(std::string_view argName);  // null if there is none

    virtual std::string GetGoalDisplayDescription(const QDZObjectiveGoal& argGoal) const;
    // For example "3/12", or the remaining time; empty if the display shows no progress.
    virtual std::string GetProgressText(const QDZObjectiveGoal& argGoal) const;

    const std::string name;
    const bool hasImage;
    const Progress progress;
};

}  // namespace QDZ
