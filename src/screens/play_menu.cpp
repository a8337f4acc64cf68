#include "screens/play_menu.h"

#include "foundation/logger.h"
#include "localization/loc_string.h"
#include "screens/weekly_events.h"

#include <algorithm>

namespace QDZ {

// --- One button ---

void QDZPlayMenuElementsButton::Load(const QDZPlayButtonConfig& argConfig) {
    buttonId = argConfig.id;
    SetIcon(argConfig.icon);
    label->SetText(LocStringExtentions::Get(argConfig.labelLocKey));
    onClick.Replace(argConfig.clickAction);
    ShowWeeklyEventBadge(nullptr);  // hides the badge of the previous entry
}

void QDZPlayMenuElementsButton::SetIcon(const Picture& argIcon) {
    parts.buttonIcon->SetSprite(argIcon.sprite);
    parts.buttonIcon->GetNode().SetActive(argIcon.sprite != nullptr);
}

void QDZPlayMenuElementsButton::SetupSimpleButton(SimpleButtonType argType) {
    SetFace(parts.shapes[static_cast<std::size_t>(argType)], {});
    parts.buttonSeparator->SetActive(argType == SimpleButtonType::Top || argType == SimpleButtonType::Middle);
}

void QDZPlayMenuElementsButton::ShowWeeklyEventBadge(std::shared_ptr<const Sprite> argBadge) {
    if (parts.weeklyEventBadge) parts.weeklyEventBadge->ShowOrHide(std::move(argBadge));
}

bool QDZPlayMenuElementsButton::IsWeeklyEventBadgeShowing() const {
    return parts.weeklyEventBadge && parts.weeklyEventBadge->GetNode().IsActiveSelf();
}

// --- One layout ---

void QDZPlayMenuElements::ConfigureWithButtons(const std::vector<QDZPlayButtonConfig>& argConfigs) {
    using Type = QDZPlayMenuElementsButton::SimpleButtonType;
    const std::size_t count = argConfigs.size();
    while (allButtons.size() < count) {
        allButtons.push_back(parts.playMenuButtonPrefab.Instantiate(*parts.playMenuButtonParent));
        allButtons.back()->GetNode().SetAsFirstSibling();
    }
    for (std::size_t i = 0; i < allButtons.size(); ++i) {
        QDZPlayMenuElementsButton& button = *allButtons[i];
        button.GetNode().SetActive(i < count);
        if (i >= count) {
            button.buttonId.reset();
            continue;
        }
        button.Load(argConfigs[i]);
        button.SetupSimpleButton(count == 1       ? Type::Single
                                 : i == 0         ? Type::Top
                                 : i == count - 1 ? Type::Bottom
                                                  : Type::Middle);
    }
}

void QDZPlayMenuElements::SetHeaderText(LocKey argText) {
    parts.playMenuHeader->SetText(LocStringExtentions::Get(argText));
}

QDZPlayMenuElementsButton* QDZPlayMenuElements::GetButton(int argId) const {
    const auto found = std::ranges::find(allButtons, argId, [](const auto& button) { return button->buttonId; });
    if (found != allButtons.end()) return found->Get();
    KRTLogger::LogErrorFormat("Trying to access a button that does not exist. ID is:{0}", argId);
    return nullptr;
}

// --- The menu ---

void QDZPlayMenuController::SetUpElements(QDZPlayMenuElements& argElements) {
    Listen(argElements.parts.cancelButton->onClick, &QDZPlayMenuController::OnCancelButtonPressed);
}

void QDZPlayMenuController::ConfigureWithButtons(const std::vector<QDZPlayButtonConfig>& argConfigs) {
    ForEachLayout([&](QDZPlayMenuElements& argElements) { argElements.ConfigureWithButtons(argConfigs); });
}

template <typename Call>
void QDZPlayMenuController::ForEachButton(std::initializer_list<int> argIds, Call argCall) const {
    ForEachLayout([&](const QDZPlayMenuElements& argElements) {
        for (const int id : argIds) {
            if (QDZPlayMenuElementsButton* button = argElements.GetButton(id)) argCall(*button);
        }
    });
}

void QDZPlayMenuController::SetButtonCallback(int argId, const Action& argCallback) {
    ForEachButton({argId}, [&](QDZPlayMenuElementsButton& argButton) { argButton.onClick.Replace(argCallback); });
}
void QDZPlayMenuController::SetButtonSprite(int argId, const Picture& argIcon) {
    ForEachButton({argId}, [&](QDZPlayMenuElementsButton& argButton) { argButton.SetIcon(argIcon); });
}
void QDZPlayMenuController::SetButtonInteractability(bool argCanInteract, std::initializer_list<int> argIds) {
    ForEachButton(argIds, [&](QDZPlayMenuElementsButton& argButton) { argButton.SetInteractable(argCanInteract); });
}
void QDZPlayMenuController::SetButtonVisibility(bool argIsVisible, std::initializer_list<int> argIds) {
    ForEachButton(argIds, [&](QDZPlayMenuElementsButton& argButton) { argButton.GetNode().SetActive(argIsVisible); });
}
void QDZPlayMenuController::SetupWeeklyEventsBadgeForId(int argId) {
    const QDZIWeeklyEvents* events = QDZIWeeklyEvents::instance.Get();
    const auto badge = events ? events->GetPlayMenuBadge() : nullptr;
    ForEachButton({argId}, [&](QDZPlayMenuElementsButton& argButton) { argButton.ShowWeeklyEventBadge(badge); });
}

}  // namespace QDZ
