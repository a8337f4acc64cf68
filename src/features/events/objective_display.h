#pragma once

#include "platform/base/families.h"

#include <string>
#include <string_view>

namespace QDZ {

class QDZObjectiveGoal;

// How the header shows objectives of one kind: in words, and beside them a picture, a count or a clock. Goals name one
// of these; a game may have others of its own.
class QDZObjectiveHeaderDisplayBaseSO {
public:
    enum class Progress { None, Count, Time };

    constexpr QDZObjectiveHeaderDisplayBaseSO(bool argHasImage, Progress argProgress)
        : hasImage(argHasImage), progress(argProgress) {}
    virtual ~QDZObjectiveHeaderDisplayBaseSO() = default;

    // "description", "image", "stat", "time", "imageStat" or "imageTime"; null for any other.
    static const QDZObjectiveHeaderDisplayBaseSO* Find(std::string_view argName);

    virtual std::string GetGoalDisplayDescription(const QDZObjectiveGoal& argGoal) const;
    // "3/12", or the time that is left; empty for none.
    virtual std::string GetProgressText(const QDZObjectiveGoal& argGoal) const;

    const bool hasImage;
    const Progress progress;
};

}  // namespace QDZ
