#pragma once

#include "localization/loc_string.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace QDZ {

// Who plays in a league.
class QDZLeaguesParticipantDefinition {
public:
    QDZLeaguesParticipantDefinition(LocString argName, int argUniqueId, std::shared_ptr<const Sprite> argAvatar)
        : name(argName), uniqueId(argUniqueId), avatar(std::move(argAvatar)) {}

    const LocString& GetName() const { return name; }
    int GetUniqueID() const { return uniqueId; }
    const std::shared_ptr<const Sprite>& GetAvatar() const { return avatar; }

private:
    LocString name;
    int uniqueId;
    std::shared_ptr<const Sprite> avatar;
};

}  // namespace QDZ
