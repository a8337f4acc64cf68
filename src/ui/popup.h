#pragma once

#include "ui/multi_layout_ui.h"

#include <utility>

namespace KRT {

// Options of a popup, passed by its constructor:
//
//   TipController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByDimmer = true}) {}
struct KRTPopupOptions {
    bool closesByBackKey = true;  // otherwise the key has no effect
    bool closesByDimmer = false;  // by a tap outside of the popup
    bool dimsOnlyTablets = false;
    bool isKept = false;  // can be shown again; otherwise it is destroyed after its dismissal
};

// Base class of popups. Dims the screen behind the popup, handles the back key, and destroys the popup after its
// dismissal.
//
//   class TipController : public KRTPopup<TipElements> {
//   public:
//       using KRTPopup::KRTPopup;
//       void SetTip(std::string_view argText) {
//           ForEachLayout([&](TipElements& argElements) { argElements.parts.text->SetText(argText); });
//       }
//   };
//   const Template<TipController> kTip = ScreenTemplate<TipController>("tip", {TipTemplate});
//
//   auto tip = ui.InstantiateMultiLayoutUI(kTip);
//   tip->SetTip("Tap a tile to see where it fits.");
//   ui.ShowView(tip);
//
// Register a name (templates::Register) only for a popup that games can replace by their own.
template <typename LayoutType, typename... Interfaces>
class KRTPopup : public KRTMultiLayoutView<LayoutType, KRTIDimmableView, KRTIPopup, Interfaces...> {
public:
    using Base = KRTMultiLayoutView<LayoutType, KRTIDimmableView, KRTIPopup, Interfaces...>;
    using Parts = typename Base::Parts;

    explicit KRTPopup(Parts argParts, const KRTPopupOptions& argOptions = {})
        : Base(std::move(argParts)), popupOptions(argOptions) {}

    // Returns false if the popup is not shown or is already being dismissed.
    virtual bool Dismiss() { return this->DismissThisView(*this, {}); }

    Action onDismissed;  // called once, after the dismissal

    bool OnlyDimTablet() const override { return popupOptions.dimsOnlyTablets; }
    bool ClickingDimmerDismissesView() const override { return popupOptions.closesByDimmer; }
    void ViewDismissedByClickingDimmer() override { Dismiss(); }
    bool HandleBackButtonPressed() override {
        if (popupOptions.closesByBackKey) Dismiss();
        return true;
    }
    void ViewWasDismissed() override {
        const Action dismissed = std::exchange(onDismissed, nullptr);
        if (!popupOptions.isKept) this->GetNode().Destroy();
        dismissed();
    }

protected:
    KRTPopupOptions popupOptions;
};

}  // namespace KRT
