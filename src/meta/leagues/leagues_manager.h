#pragma once

#include "app/singleton.h"

#include <string>

namespace QDZ {

// The leagues that the player climbs, as far as the application manager knows them.
class QDZLeaguesManager : public KRTSingletonManagerBehaviour<QDZLeaguesManager> {
public:
    // Takes up a tier that support has sent the player by a link; nothing happens for any other link.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl) = 0;
};

}  // namespace QDZ
