#pragma once

#include "app/timer.h"
#include "localization/loc_string.h"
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
        Ref<RectNode> graphic;  // in one column with the two texts
        Ref<Node> defaultRewardImage;
        Ref<RawImage> customRewardImage;
        Ref<Node> significantLevelObject;  // hidden by default; plays when it is shown
        Ref<KRTTMPButton> done;
    };
    explicit QDZLevelUpElements(const Parts& argParts) : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void LoadData(std::uint32_t argLevel, bool argIsSignificantLevel, const std::shared_ptr<Texture>& argRewardPicture,
                  std::string_view argRewardText);
    void StopSignificantLevelCelebration() { parts.significantLevelObject->SetActive(false); }

    const Parts parts;
};

// Informs the player about a new level and its reward. Its owner has to dismiss it in the done callback.
class QDZLevelUpController final : public KRTPopup<QDZLevelUpElements> {
public:
    struct Parts {
        LayoutVariants layouts;
        float delayBeforeAutoProgressionRefresh = 0.5f;  // seconds until the bar shows the new title
    };

    explicit QDZLevelUpController(const Parts& argParts)
        : KRTPopup({argParts.layouts}), refreshDelay(argParts.delayBeforeAutoProgressionRefresh) {}

    // If argRewardPicture is null, a medal is shown. An empty text is hidden.
    void SetData(std::uint32_t argLevelEarned, const std::shared_ptr<Texture>& argRewardPicture,
                 std::string_view argRewardText, Action argDoneCallback);
    void OverrideLevelText(std::uint32_t argLevel, const LocString& argText);  // {0} in the text is the level
    void TitleListShown();  // stops the celebration, so that it does not distract

    Action onProgressionRefresh;  // called when the new title should appear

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
