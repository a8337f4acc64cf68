#include "screens/message_box_elements.h"

#include "screens/message_box_controller.h"

namespace QDZ {

void QDZMessageBoxElements::Init() {
    ShowPicture(nullptr);
}

void QDZMessageBoxElements::ShowPicture(std::shared_ptr<const Sprite> argPicture) {
    if (!parts.mainImage) return;
    Node* shown = parts.mainImageFrame ? parts.mainImageFrame.Get() : &parts.mainImage->GetNode();
    shown->SetActive(argPicture != nullptr);
    parts.mainImage->SetSprite(std::move(argPicture));
}

void QDZMessageBoxElements::PerformTextLayout() {
    LayoutElement* element = parts.mainTextMaxHeightLayoutElement.Get();
    if (!element || !parts.mainText) return;
    const bool isTooHigh =
        parts.mainTextMaxHeight > 1.0f && parts.mainText->PreferredHeight() > parts.mainTextMaxHeight;
    element->SetPreferred(Axis::Vertical, isTooHigh ? parts.mainTextMaxHeight : -1.0f);
    element->SetFlexible(Axis::Vertical, isTooHigh ? -1.0f : 1.0f);
}

void QDZMessageBoxElements::HandlePointerClick(const PointerEvent& argEvent) {
    if (textLinkActions.empty() || !parts.mainText) return;
    const auto link = textLinkActions.find(parts.mainText->LinkAt(argEvent.PositionIn(parts.mainText->GetNode())));
    if (link != textLinkActions.end()) Action(link->second)();
}

void QDZMessageBoxElements::Click(bool argDismisses, const Action& argAction) {
    const Action action = argAction;
    auto* box = GetNode().GetInParents<QDZMessageBoxController>();
    if (argDismisses && box) box->Dismiss();
    action();
}

}  // namespace QDZ
