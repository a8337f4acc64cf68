#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"

namespace KRT {

// Placeholder for a social service to which players sign in. There is none, so callers must check SocialEnabled first.
class KRTSocialManager : public KRTStatelessManagerBehaviour<KRTSocialManager> {
public:
    virtual bool SocialEnabled() const { return false; }
    // With argSilent, nothing is shown to players who have never signed in.
    virtual void AuthenticateUser(const Callback<void(bool)>& /*argOnAuthenticated*/, bool /*argSilent*/) {}
};

}  // namespace KRT
