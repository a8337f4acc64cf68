#pragma once

#include "platform/base/families.h"

namespace QDZ {

// How a league's bot plays. Leagues carry these from their tables to the game, which alone knows what is in them.
class QDZILeaguesBotParameters {
public:
    virtual ~QDZILeaguesBotParameters() = default;
};

}  // namespace QDZ
