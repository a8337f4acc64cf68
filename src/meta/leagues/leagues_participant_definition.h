#pragma once

#include "localization/loc_string.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <string>

namespace QDZ {

// A participant of the leagues, as defined in the configuration.
class QDZLeaguesParticipantDefinition {
public:
    QDZLeaguesParticipantDefinition(LocString argName, int argUniqueId, std::string argAvatar)
        : name(argName), uniqueId(argUniqueId), avatar(std::move(argAvatar)) {}

    const LocString& GetName() const { return name; }
    int GetUniqueID() const { return uniqueId; }
    std::shared_ptr<const Sprite> GetAvatar() const { return avatar.empty() ? nullptr : pictures::Find(avatar); }

private:
    LocString name;
    int uniqueId;
    std::string avatar;  // name of the picture
};

}  // namespace QDZ
