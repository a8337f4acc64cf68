#include "ui/synchronized_text.h"

#include "platform/scene/node.h"

namespace KRT {

void KRTSynchronizedTextComponent::Enable() {
    Listen(Label::onAnyTextChanged, &KRTSynchronizedTextComponent::HandleOnTextChangedEvent);
    SynchronizeTextComponents();
}

void KRTSynchronizedTextComponent::Disable() {
    Label::onAnyTextChanged.Remove({this, &KRTSynchronizedTextComponent::HandleOnTextChangedEvent});
}

void KRTSynchronizedTextComponent::SynchronizeTextComponents() {
    Label* own = GetNode().Get<Label>();
    if (!own || !parts.targetTextComponent) return;
    own->SetText(parts.targetTextComponent->Text());
    if (parts.syncFontSize) own->SetFontSize(parts.targetTextComponent->FontSize());
}

void KRTSynchronizedTextComponent::HandleOnTextChangedEvent(Label& argChanged) {
    if (&argChanged == parts.targetTextComponent.Get()) SynchronizeTextComponents();
}

}  // namespace KRT
