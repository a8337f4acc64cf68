#pragma once

#include "app/singleton.h"
#include "platform/base/callback.h"

namespace KRT {

// The place of a social service into which players sign in. There is none: whoever asks first leaves it alone.
class KRTSocialManager : public KRTStatelessManagerBehaviour<KRTSocialManager> {
public:
    virtual bool SocialEnabled() const { return false; }
    // Silent: without a word to players who have never signed in.
    virtual void AuthenticateUser(const Callback<void(bool)>& /*argOnAuthenticated*/, bool /*argSilent*/) {}
};

}  // namespace KRT
