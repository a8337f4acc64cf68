#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"
#include "platform/draw/sprite.h"

#include <memory>

namespace Tessaron {

// The player's picture. Until it can be chosen, everybody has the same.
class TessaronAvatarManager : public KRTSingletonManagerBehaviour<TessaronAvatarManager> {
public:
    static std::shared_ptr<const Sprite> GetUsersCurrAvatar() { return pictures::Find("avatar_tomas"); }

    virtual void ShowAvatarSelectorView(Action argOnNewAvatarSelected = nullptr,
                                        Action argOnSelectorDismissed = nullptr) = 0;
};

}  // namespace Tessaron
