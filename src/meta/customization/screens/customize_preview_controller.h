#pragma once

#include "meta/customization/customization_category.h"
#include "ui/popup.h"
#include "ui/tmp_button.h"

#include <memory>
#include <vector>

namespace QDZ {

// An option that the player wants to preview.
struct QDZCustomizationChoice {
    std::shared_ptr<QDZCustomizationCategory> category;
    QDZCustomizationCategory::Option option;
};
using QDZCustomizationChoices = std::vector<QDZCustomizationChoice>;

// One layout of the preview. Each game derives its own class, which shows its table.
class QDZCustomizePreviewElements : public KRTMultiLayoutElementBase {
public:
    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Ref<KRTTMPButton> cancelButton, applyButton;
    };
    explicit QDZCustomizePreviewElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void SetChoices(const QDZCustomizationChoices& argChoices);
    virtual void HandleLayoutChanged(const KRTLayout& /*argLayout*/) {}
    virtual void LoadPreviewForChoices(const QDZCustomizationChoices& argChoices) = 0;
    virtual void CleanupResources() = 0;  // also called on destruction

    const Parts parts;

protected:
    void Destroyed() override { CleanupResources(); }
};

// Shows the table with the new options, and applies them if the player confirms.
class QDZCustomizePreviewController : public KRTPopup<QDZCustomizePreviewElements, KRTIFullScreenCover> {
public:
    using KRTPopup::KRTPopup;

    void Configure(QDZCustomizationChoices argOptionsToPreview);
    void SetOptionsAppliedCB(Action argOnOptionsApplied) { onOptionsAppliedCB = std::move(argOnOptionsApplied); }

    void HandleLayoutChanged(const KRTLayout& argCurrentLayout) override;
    bool IsCovering() const override { return KRTPopup::IsCovering(); }

protected:
    void SetUpElements(QDZCustomizePreviewElements& argElements) override;

private:
    void OnApplyButtonPressed();

    Action onOptionsAppliedCB;
    QDZCustomizationChoices displayedOptions;
    bool isApplying = false;
};

}  // namespace QDZ
