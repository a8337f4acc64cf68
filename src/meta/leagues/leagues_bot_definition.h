#pragma once

#include "foundation/leagues_bot_parameters.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace QDZ {

// A bot that a league's tables name: who it is and how it plays.
class QDZILeaguesBotDefinition {
public:
    virtual ~QDZILeaguesBotDefinition() = default;
    virtual int GetUniqueId() const = 0;
    virtual std::shared_ptr<const Sprite> GetAvatar() const = 0;
    virtual std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const = 0;
};

// A manner of playing that a league's tables name.
class QDZLeaguesBotParametersScriptableObject {
public:
    virtual ~QDZLeaguesBotParametersScriptableObject() = default;
    virtual std::shared_ptr<const QDZILeaguesBotParameters> GetBotParameters() const = 0;
};

}  // namespace QDZ
