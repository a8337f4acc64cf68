#include "ui/background_dimmer_shared.h"

#include <algorithm>
#include <utility>

namespace KRT {

void KRTBackgroundDimmerShared::AddUser(KRTIDimmableView& argUser, OnBackgroundDimmerClicked argDelOnTouch) {
    GetNode().SetActive(true);
    Node* node = NodeOf(&argUser);
    const DimUser user{&argUser, node, std::move(argDelOnTouch), argUser.ShouldDoSafeAreaDim()};
    if (user.dimsSafeArea) {
        SetupSafeAreaDim();
    } else {
        ResetToDefaultDarkening();
    }
    const bool staysBelowAll = !users.empty() && user.dimsSafeArea && users.back().dimsSafeArea;
    if (node && !staysBelowAll) GetNode().SetSiblingIndex(node->SiblingIndex() - 1);
    users.push_back(user);
    Dim(IsVisible());
}

void KRTBackgroundDimmerShared::RemoveUser(const KRTIDimmableView* argUser) {
    bool dimmedSafeArea = false;
    std::erase_if(users, [&](const DimUser& argEntry) {
        if (argEntry.user && argEntry.user != argUser) return false;
        dimmedSafeArea = argEntry.dimsSafeArea;
        return true;
    });
    if (users.empty()) {
        ResetToDefaultDarkening();
        Clear();
        return;
    }
    const DimUser& top = users.back();
    if (!top.dimsSafeArea) ResetToDefaultDarkening();
    const int place = top.userTransform ? top.userTransform->SiblingIndex() : 0;
    if (!dimmedSafeArea && place < GetNode().SiblingIndex()) GetNode().SetSiblingIndex(place);
    Dim(true);
}

bool KRTBackgroundDimmerShared::HasUser(const KRTIDimmableView* argUser) const {
    return std::any_of(users.begin(), users.end(), [&](const DimUser& argEntry) { return argEntry.user == argUser; });
}

void KRTBackgroundDimmerShared::OnEventTriggerClicked() {
    if (!users.empty()) users.back().delOnTouch(*this);
}

}  // namespace KRT
