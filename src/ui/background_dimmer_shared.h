#pragma once

#include "ui/background_dimmer.h"
#include "ui/view.h"

#include <vector>

namespace KRT {

// A dimmer that several views share. It must be their sibling, because it is placed directly behind the topmost of
// them. If several views in succession dim the whole screen, it stays behind the first of these.
class KRTBackgroundDimmerShared : public KRTBackgroundDimmer {
public:
    using KRTBackgroundDimmer::KRTBackgroundDimmer;

    // argDelOnTouch is called for taps on the dimmer while argUser is its topmost user.
    void AddUser(KRTIDimmableView& argUser, OnBackgroundDimmerClicked argDelOnTouch = nullptr);
    void RemoveUser(const KRTIDimmableView* argUser);  // also removes all destroyed users
    bool HasUsers() const { return !users.empty(); }
    bool HasUser(const KRTIDimmableView* argUser) const;  // null stands for a destroyed one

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
