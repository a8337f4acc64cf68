#pragma once

#include "meta/customization/screens/customize_picker_elements.h"
#include "ui/popup.h"

namespace QDZ {

// Shows the options of several categories, each on its own tab. The caller handles the selection and closes the picker.
//
//   picker->Configure({backgrounds, tiles}, backgrounds);
//   picker->SetSelectionCB([](QDZCustomizationCategory& argCategory, const auto& argOption) { ... });
//   picker->SetCancelButtonCB([=] { picker->Dismiss(); });
//   ui.ShowView(picker);
class QDZCustomizePickerController final : public KRTPopup<QDZCustomizePickerElements, KRTIFullScreenCover> {
public:
    using KRTPopup::KRTPopup;
    using OnItemSelected = Callback<void(QDZCustomizationCategory&, const QDZCustomizeItem::Option&)>;

    void Configure(QDZCustomizationCategories argCategories,
                   std::shared_ptr<QDZCustomizationCategory> argSelectedCategory);
    void SetCancelButtonCB(Action argOnCancelPressed) { onCancelCB = std::move(argOnCancelPressed); }
    void SetSelectionCB(OnItemSelected argOnItemSelected) { onSelectedCB = std::move(argOnItemSelected); }
    void ScrollToItemWithId(int argCustomizationId);
    void AnimateScrollToItemWithId(int argCustomizationId);
    void OnTabChanged(int argIndex);

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    bool HandleBackButtonPressed() override;
    bool IsCovering() const override { return KRTPopup::IsCovering(); }

protected:
    void SetUpElements(QDZCustomizePickerElements& argElements) override;

private:
    void OnCustomizationItemSelected(QDZCustomizeItem& argItem);

    Action onCancelCB;
    OnItemSelected onSelectedCB;
    QDZCustomizationCategories categories;
    std::shared_ptr<QDZCustomizationCategory> selectedCategory;
};

extern const Template<QDZCustomizePickerController> kCustomizePickerTemplate;

}  // namespace QDZ
