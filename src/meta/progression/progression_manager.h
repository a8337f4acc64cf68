#pragma once

#include "app/singleton.h"

#include <string>

namespace QDZ {

// The player's level and experience, as far as the application manager knows them.
class QDZProgressionManager : public KRTSingletonManagerBehaviour<QDZProgressionManager> {
public:
    // Takes up a level that support has sent the player by a link; nothing happens for any other link.
    virtual void AttemptRestoreFromUrl(const std::string& argLaunchUrl) = 0;
};

}  // namespace QDZ
