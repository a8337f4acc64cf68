#pragma once

#include "app/timer.h"
#include "platform/draw/raw_image.h"
#include "platform/text/label.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace QDZ {

class QDZLevelUpElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<Label> level, reward;
        Ref<RectNode> graphic;  // the three stand in one column
        Ref<Node> defaultRewardImage;
        Ref<RawImage> customRewardImage;
        Ref<Node> significantLevelObject;  // hidden, plays by itself
        Ref<KRTTMPButton> done;
    };
    explicit QDZLevelUpElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void LoadData(std::uint32_t argLevel, bool argIsSignificantLevel, const std::shared_ptr<Texture>& argRewardPicture,
                  std::string_view argRewardText);
    void StopSignificantLevelCelebration() { parts.significantLevelObject->SetActive(false); }

    const Parts parts;
};

// Tells the player of a new level and of what it brings. Closing it is up to the owner: it asks by the done callback.
class QDZLevelUpController final : public KRTPopup<QDZLevelUpElements> {
public:
    struct Parts {
        LayoutVariants layouts;
        float delayBeforeAutoProgressionRefresh = 0.5f;  // seconds until the bar shows the new title
    };

    explicit QDZLevelUpController(const Parts& argParts)
        : KRTPopup({argParts.layouts}), refreshDelay(argParts.delayBeforeAutoProgressionRefresh) {}

    // Without a picture there is a medal; an empty text is left out.
    void SetData(std::uint32_t argLevelEarned, const std::shared_ptr<Texture>& argRewardPicture,
                 std::string_view argRewardText, Action argDoneCallback);
    void TitleListShown();  // which draws the eye now

    Action onProgressionRefresh;  // the moment for the new title to show

    void ViewWillBeShown() override;
    void ViewWasShown() override;
    void ViewWillBeDismissed() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(QDZLevelUpElements& argElements) override;

private:
    void HandleDone() { doneCallback(); }
    void RefreshProgression();

    const float refreshDelay;
    Action doneCallback;
    std::shared_ptr<KRTTimerBase> countdownNewTitle;
    bool isSignificant = false;
};

// "screens/level_up"
extern const Template<QDZLevelUpController> kLevelUpTemplate;

}  // namespace QDZ
