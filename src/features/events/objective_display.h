#pragma once

#include "platform/base/families.h"

#include <span>
#include <string>
#include <string_view>
#include <utility>

namespace QDZ {

class QDZObjectiveGoal;

// How the header shows objectives of one kind: in words, and beside them a picture, a count or a clock. Goals name one
// of these; a game may have others of its own.
class QDZObjectiveHeaderDisplayBaseSO {
public:
    enum class Progress { None, Count, Time };

    QDZObjectiveHeaderDisplayBaseSO(std::string argName, bool argHasImage, Progress argProgress)
        : name(std::move(argName)), hasImage(argHasImage), progress(argProgress) {}
    virtual ~QDZObjectiveHeaderDisplayBaseSO() = default;

    // "description", "image", "stat", "time", "imageStat" and "imageTime".
    static std::span<const QDZObjectiveHeaderDisplayBaseSO> All();
    static const QDZObjectiveHeaderDisplayBaseSO* Find(std::string_view argName);  // null for any other

    virtual std::string GetGoalDisplayDescription(const QDZObjectiveGoal& argGoal) const;
    // "3/12", or the time that is left; empty for none.
    virtual std::string GetProgressText(const QDZObjectiveGoal& argGoal) const;

    const std::string name;
    const bool hasImage;
    const Progress progress;
};

}  // namespace QDZ
