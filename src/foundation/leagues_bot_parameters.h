#pragma once

#include "platform/base/families.h"

namespace QDZ {

// Base class of the parameters that define how a league's bot plays. Leagues pass them from their tables to the game,
// which defines their content.
class QDZILeaguesBotParameters {
public:
    virtual ~QDZILeaguesBotParameters() = default;
};

}  // namespace QDZ
