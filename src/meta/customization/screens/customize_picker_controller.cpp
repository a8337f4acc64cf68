#include "meta/customization/screens/customize_picker_controller.h"

#include "audio/feature_audio_manager.h"
#include "foundation/logger.h"

#include <algorithm>

namespace QDZ {

void QDZCustomizePickerController::SetUpElements(QDZCustomizePickerElements& argElements) {
    Listen(argElements.parts.cancelButton->onClick, [this] { onCancelCB(); });
    argElements.tabChanged = {this, &QDZCustomizePickerController::OnTabChanged};
    argElements.itemSelectedCB = {this, &QDZCustomizePickerController::OnCustomizationItemSelected};
}

void QDZCustomizePickerController::Configure(QDZCustomizationCategories argCategories,
                                             std::shared_ptr<QDZCustomizationCategory> argSelectedCategory) {
    categories = std::move(argCategories);
    selectedCategory = std::move(argSelectedCategory);
    const auto found = std::ranges::find(categories, selectedCategory);
    const int selected = found == categories.end() ? 0 : static_cast<int>(found - categories.begin());
    ForEachLayout([&](QDZCustomizePickerElements& argElements) { argElements.LoadTabsForPage(categories, selected); });
    CurrentlyDisplayedElement()->LoadContentForType(*selectedCategory);
}

void QDZCustomizePickerController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    const QDZCustomizePickerElements* before = CurrentlyDisplayedElement();
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    if (selectedCategory && CurrentlyDisplayedElement() != before)
        CurrentlyDisplayedElement()->LoadContentForType(*selectedCategory);
}

void QDZCustomizePickerController::OnTabChanged(int argIndex) {
    if (argIndex < 0 || argIndex >= std::ssize(categories)) {
        return KRTLogger::LogErrorFormat(
            "Unable to change customization category - index {0} is not in range [0, {1}].", argIndex,
            categories.size());
    }
    const auto& chosen = categories[static_cast<std::size_t>(argIndex)];
    if (chosen == selectedCategory) return;
    selectedCategory = chosen;
    ForEachLayout([&](QDZCustomizePickerElements& argElements) { argElements.SetTabIndex(argIndex); });
    CurrentlyDisplayedElement()->LoadContentForType(*selectedCategory);
    QDZAudioManager::Play(&QDZAudioHooks::defaultButtonTapSound);
}

void QDZCustomizePickerController::OnCustomizationItemSelected(QDZCustomizeItem& argItem) {
    const QDZCustomizeItem::Option option = argItem.GetOption();
    ForEachLayout([&](QDZCustomizePickerElements& argElements) { argElements.SetSelectedItemWithOption(*option); });
    onSelectedCB(*selectedCategory, option);
}

void QDZCustomizePickerController::ScrollToItemWithId(int argCustomizationId) {
    CurrentlyDisplayedElement()->SetScrollToId(argCustomizationId);
}
void QDZCustomizePickerController::AnimateScrollToItemWithId(int argCustomizationId) {
    CurrentlyDisplayedElement()->SetAnimateScrollToId(argCustomizationId);
}

bool QDZCustomizePickerController::HandleBackButtonPressed() {
    onCancelCB();
    return true;
}

}  // namespace QDZ
