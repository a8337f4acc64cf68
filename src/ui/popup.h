#pragma once

#include "ui/multi_layout_ui.h"

#include <utility>

namespace KRT {

// How a popup is left. Say in the constructor what differs:
//
//   TipController(Parts argParts) : KRTPopup(std::move(argParts), {.closesByDimmer = true}) {}
struct KRTPopupManners {
    bool closesByBackKey = true;  // which it takes in any case
    bool closesByDimmer = false;  // by a tap beside it
    bool dimsOnlyTablets = false;
    bool isKept = false;  // for another showing; usually it destroys itself once it has gone
};

// What every popup has in common: a darker screen behind it, the back key, its own end.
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
// A name is registered (templates::Register) only for what a game replaces by one of its own.
template <typename LayoutType, typename... Interfaces>
class KRTPopup : public KRTMultiLayoutView<LayoutType, KRTIDimmableView, KRTIPopup, Interfaces...> {
public:
    using Base = KRTMultiLayoutView<LayoutType, KRTIDimmableView, KRTIPopup, Interfaces...>;
    using Parts = typename Base::Parts;

    explicit KRTPopup(Parts argParts, const KRTPopupManners& argManners = {})
        : Base(std::move(argParts)), manners(argManners) {}

    // False when it is leaving already.
    virtual bool Dismiss() { return this->DismissThisView(*this, {}); }

    Action onDismissed;  // once, when it has gone

    bool OnlyDimTablet() const override { return manners.dimsOnlyTablets; }
    bool ClickingDimmerDismissesView() const override { return manners.closesByDimmer; }
    void ViewDismissedByClickingDimmer() override { Dismiss(); }
    bool HandleBackButtonPressed() override {
        if (manners.closesByBackKey) Dismiss();
        return true;
    }
    void ViewWasDismissed() override {
        const Action dismissed = std::exchange(onDismissed, nullptr);
        if (!manners.isKept) this->GetNode().Destroy();
        dismissed();
    }

protected:
    KRTPopupManners manners;
};

}  // namespace KRT
