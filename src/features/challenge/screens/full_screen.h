#pragma once

#include "services/ads/banner_screen.h"

namespace QDZ {

// What the calendar and the trophy room have in common: they are left through delOnDoneButtonPressed.
template <typename Elements>
class QDZChallengeFullScreen : public QDZBannerScreen<Elements> {
public:
    using QDZBannerScreen<Elements>::QDZBannerScreen;

    Action delOnDoneButtonPressed;  // by its button or the back key

    bool OnlyDimTablet() const override { return true; }
    bool HandleBackButtonPressed() override {
        delOnDoneButtonPressed();
        return true;
    }
};

}  // namespace QDZ
