#pragma once

#include "meta/avatars/avatar_selector_elements.h"
#include "ui/popup.h"

#include <optional>
#include <string_view>
#include <vector>

namespace QDZ {

// The screen on which the player chooses a picture and sees the name. It stores nothing: the caller sets its contents
// and callbacks before showing it, and closes it.
//
//   selector->LoadWithAvatarDefinitions(avatars);
//   selector->SetData(currentIndex);
//   selector->SetOnDoneButtonPressed([](int argUniqueId) { ... });
//   ui.ShowView(selector);
class QDZAvatarSelectorController final : public KRTPopup<QDZAvatarSelectorElements> {
public:
    using KRTPopup::KRTPopup;

    void LoadWithAvatarDefinitions(const std::vector<QDZAvatarDefinition>& argAvatars);
    void SetData(int argStartingDataIndex) { startingDataIndex = argStartingDataIndex; }
    void SetTitleText(std::string_view argText);
    void SetHeaderText(std::string_view argText);
    void SetEditNameText(std::string_view argNickname);
    void SetEditNameVisible(bool argIsVisible);
    void DisablePlayerNameEditBox();  // the name stays visible, but cannot be changed
    void SetOnDoneButtonPressed(Callback<void(int)> argCallback) { onDoneButtonPressed = std::move(argCallback); }
    void SetOnEditNameButtonPressed(Action argCallback) { onEditNameButtonPressed = std::move(argCallback); }
    void SetOnBackButtonPressed(Action argCallback) { onBackButtonPressed = std::move(argCallback); }
    bool ShouldBlockFrameRateLimiter() const { return CurrentlyDisplayedElement()->ShouldBlockFrameRateLimiter(); }

    void DoUpdate(KRTTimeVals argTimeVals) override;
    void ViewWillBeShown() override;
    void ViewWasShown() override;
    void ViewWasDismissed() override;
    bool HandleBackButtonPressed() override;

protected:
    void SetUpElements(QDZAvatarSelectorElements& argElements) override;

private:
    void HandleDone();
    void HandleIndexChanged(int argIndex);

    std::optional<int> startingDataIndex;
    Callback<void(int)> onDoneButtonPressed;
    Action onEditNameButtonPressed, onBackButtonPressed;
};

extern const Template<QDZAvatarSelectorController> kAvatarSelectorTemplate;

}  // namespace QDZ
