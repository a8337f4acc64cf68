#pragma once

#include "ui/background_dimmer.h"
#include "ui/view.h"

#include <vector>

namespace KRT {

// The one dimmer of all views that darken what lies behind them. It stands right below the topmost of them, so it must
// be a sibling of the views.
class KRTBackgroundDimmerShared : public KRTBackgroundDimmer {
public:
    using KRTBackgroundDimmer::KRTBackgroundDimmer;

    // The handler, if any, hears of taps on the dim while its view is the topmost user.
    void AddUser(KRTIDimmableView& argUser, OnBackgroundDimmerClicked argDelOnTouch = nullptr);
    void RemoveUser(const KRTIDimmableView* argUser);  // and all that are gone
    bool HasUsers() const { return !users.empty(); }
    bool HasUser(const KRTIDimmableView* argUser) const;  // null: one that is gone

    void OnEventTriggerClicked() override;

private:
    struct DimUser {
        Ref<KRTIDimmableView> user;
        Ref<Node> userTransform;
        OnBackgroundDimmerClicked delOnTouch;
        bool dimsSafeArea;
    };

    std::vector<DimUser> users;  // oldest first
};

}  // namespace KRT
