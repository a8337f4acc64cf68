#pragma once

#include "services/ads/banner_screen.h"

namespace QDZ {

// Base class of the calendar and the trophy room. Both are closed through delOnDoneButtonPressed.
template <typename Elements>
class QDZChallengeFullScreen : public QDZBannerScreen<Elements> {
public:
    using QDZBannerScreen<Elements>::QDZBannerScreen;

    Action delOnDoneButtonPressed;  // called by the button and the back key

    bool OnlyDimTablet() const override { return true; }
    bool HandleBackButtonPressed() override {
        delOnDoneButtonPressed();
        return true;
    }
};

}  // namespace QDZ
