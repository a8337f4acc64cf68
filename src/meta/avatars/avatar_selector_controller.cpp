#include "meta/avatars/avatar_selector_controller.h"

#include "app/app_manager.h"
#include "foundation/logger.h"

namespace QDZ {

void QDZAvatarSelectorController::SetUpElements(QDZAvatarSelectorElements& argElements) {
    Listen(argElements.parts.doneButton->onClick, &QDZAvatarSelectorController::HandleDone);
    Listen(argElements.parts.editNameButton->onClick, [this] { onEditNameButtonPressed(); });
    Listen(argElements.parts.closeButton->onClick, [this] { onBackButtonPressed(); });
    argElements.onLastKnownIndexChanged = {this, &QDZAvatarSelectorController::HandleIndexChanged};
}

// --- Contents ---

void QDZAvatarSelectorController::LoadWithAvatarDefinitions(const std::vector<QDZAvatarDefinition>& argAvatars) {
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) { argElements.SetAvatars(argAvatars); });
}

void QDZAvatarSelectorController::SetTitleText(std::string_view argText) {
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) {
        if (argElements.parts.titleText) argElements.parts.titleText->SetText(argText);
    });
}

void QDZAvatarSelectorController::SetHeaderText(std::string_view argText) {
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) {
        if (argElements.parts.headerText) argElements.parts.headerText->SetText(argText);
    });
}

void QDZAvatarSelectorController::SetEditNameText(std::string_view argNickname) {
    ForEachLayout(
        [&](QDZAvatarSelectorElements& argElements) { argElements.parts.editNameText->SetText(argNickname); });
}

void QDZAvatarSelectorController::SetEditNameVisible(bool argIsVisible) {
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) {
        if (argElements.parts.editNameContainer) argElements.parts.editNameContainer->SetActive(argIsVisible);
    });
}

void QDZAvatarSelectorController::DisablePlayerNameEditBox() {
    ForEachLayout([](QDZAvatarSelectorElements& argElements) {
        argElements.parts.editNameButton->SetInteractable(false);
        argElements.parts.editNameButton->Target()->GetNode().SetActive(false);  // the pencil
    });
}

// Updates all layouts, so that the screen can be rotated at any time.
void QDZAvatarSelectorController::HandleIndexChanged(int argIndex) {
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) { argElements.SetLastKnownDataIndex(argIndex, false); });
}

// --- Input ---

void QDZAvatarSelectorController::HandleDone() {
    if (const QDZAvatarDefinition* chosen = CurrentlyDisplayedElement()->ChosenAvatar())
        onDoneButtonPressed(chosen->uniqueId);
    else
        onBackButtonPressed();
}

bool QDZAvatarSelectorController::HandleBackButtonPressed() {
    onBackButtonPressed();
    return true;
}

// --- For the view stack ---

void QDZAvatarSelectorController::DoUpdate(KRTTimeVals argTimeVals) {
    KRTPopup::DoUpdate(argTimeVals);
    CurrentlyDisplayedElement()->DoUpdate();
}

void QDZAvatarSelectorController::ViewWillBeShown() {
    if (!startingDataIndex)
        KRTLogger::LogError("Avatar Selector Controller (v2) was shown before SetData() was called");
    ForEachLayout([&](QDZAvatarSelectorElements& argElements) { argElements.Init(startingDataIndex.value_or(0)); });
}

void QDZAvatarSelectorController::ViewWasShown() {
    if (KRTAppManager* app = KRTAppManager::instance.Get())
        app->FrameRateLimiter().AddFrameRateLimiterBlocker(
            {this, &QDZAvatarSelectorController::ShouldBlockFrameRateLimiter});
}

void QDZAvatarSelectorController::ViewWasDismissed() {
    if (KRTAppManager* app = KRTAppManager::instance.Get())
        app->FrameRateLimiter().RemoveFrameRateLimiterBlocker(
            {this, &QDZAvatarSelectorController::ShouldBlockFrameRateLimiter});
    KRTPopup::ViewWasDismissed();
}

}  // namespace QDZ
