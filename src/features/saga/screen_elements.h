#pragma once

#include "features/saga/earned_badge.h"
#include "features/saga/progression_element.h"
#include "platform/draw/image.h"
#include "ui/long_press_button.h"
#include "ui/multi_layout_element.h"

#include <string>
#include <vector>

namespace QDZ {

// One layout of the screen around the map: the location of the event and its remaining time, the player's level, and
// the play button.
class QDZSagaMapScreenElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<QDZSagaMapProgressionElement> progressionElement;
        Ref<Label> locationNameText, textCountdownTimer;
        Ref<KRTTMPButton> settingsButton, goalsButton, badgeButton, buttonHome;
        Ref<KRTLongPressButton> buttonPlay;
        Ref<Image> buttonPlayFace;  // gleams
        Ref<Node> buttonPlayGlow, buttonPlayAD;
        Ref<QDZSagaMapEarnedBadge> earnedBadge;
        // Optional images that are tinted in the colours of the event.
        Ref<Image> headerImage = {}, subheaderImage = {}, footerImage = {}, homeButtonImage = {};
        Ref<Image> progressionBarImage = {};
        std::vector<Ref<Image>> dividerImages = {};
    };

    explicit QDZSagaMapScreenElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void Configure(const std::string& argLocationName, const QDZEventMapTheme& argTheme,
                   const QDZIProgressionElementsDataSource& argProgression);
    void EnablePlayButton(bool argIsEnabled, bool argIsGleaming);
    void SetPlayButtonText(const std::string& argText, bool argShowAdIcon);

    const Parts parts;

private:
    void GleamPlayButton(bool argPulse);
};

}  // namespace QDZ
