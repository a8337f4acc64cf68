#pragma once

#include "features/challenge/challenge_manager.h"
#include "services/ads/banner_screen.h"

namespace QDZ {

// Base class of the calendar and the trophy room. Both are closed through delOnDoneButtonPressed.
template <typename Elements>
class QDZChallengeFullScreen : public QDZBannerScreen<Elements> {
public:
    using QDZBannerScreen<Elements>::QDZBannerScreen;

    Action delOnDoneButtonPressed;  // called by the button and the back key

    // Uses the clock and the archives of QDZDailyChallengeManager.
    void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) override {
        Init(argCurrentLayout, argSupportedLayouts, TheDailyChallenge().TimeProvider(), TheDailyChallenge().Archives());
    }
    // For a screen with its own clock and archives, which must outlive it.
    virtual void Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts,
                      const KRTITimeProvider& argTimeProvider, const QDZDailyChallengeArchives& argArchives) {
        timeProvider = &argTimeProvider;
        archives = &argArchives;
        QDZBannerScreen<Elements>::Init(argCurrentLayout, argSupportedLayouts);
    }

    bool OnlyDimTablet() const override { return true; }
    bool HandleBackButtonPressed() override {
        delOnDoneButtonPressed();
        return true;
    }

protected:
    DateTime Today() const { return timeProvider->CurrentTime().Date(); }

    const KRTITimeProvider* timeProvider = nullptr;
    const QDZDailyChallengeArchives* archives = nullptr;
};

}  // namespace QDZ
