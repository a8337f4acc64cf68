#include "screens/header_fields.h"

#include <algorithm>

namespace QDZ {

namespace {

// Anchors argRect to a part of its parent, given by two corners as fractions, with margins at the sides.
void Stretch(RectNode& argRect, Vec2 argFrom, Vec2 argTo, float argLeft = 0.0f, float argRight = 0.0f) {
    argRect.SetAnchors(argFrom, argTo);
    argRect.SetOffsetMin({argLeft, 0.0f});
    argRect.SetOffsetMax({-argRight, 0.0f});
}

}  // namespace

void QDZHeaderField::Init(std::string_view argName, std::string_view argValue) {
    if (parts.nameLabel) parts.nameLabel->SetText(argName);
    SetValue(argValue);
}

void QDZHeaderField::SetValue(std::string_view argValue) {
    if (parts.valueLabel) parts.valueLabel->SetText(argValue);
}

// --- All fields ---

QDZHeaderField* QDZHeaderFields::Find(int argId) const {
    const auto found = std::ranges::find(fields, argId, &Entry::id);
    return found == fields.end() ? nullptr : found->field.Get();
}

void QDZHeaderFields::Add(int argId, std::string_view argName, std::string_view argValue) {
    if (Find(argId)) return;
    const Ref<QDZHeaderField> field = parts.fieldTemplate(Build(GetNode()));
    field->Init(argName, argValue);
    fields.push_back({argId, field});
    CheckLabelLayout();
}

void QDZHeaderFields::SetValue(int argId, std::string_view argValue) {
    if (QDZHeaderField* field = Find(argId)) field->SetValue(argValue);
}

void QDZHeaderFields::SetVisible(int argId, bool argVisible) {
    QDZHeaderField* field = Find(argId);
    if (!field || field->IsVisible() == argVisible) return;
    field->SetVisible(argVisible);
    CheckLabelLayout();
}

void QDZHeaderFields::CheckLabelLayout() {
    if (parts.visibleLabelsForVerticalTextLayout < 0) return;
    const auto isVisible = [](const Entry& entry) { return entry.field->IsVisible(); };
    const int count = static_cast<int>(std::ranges::count_if(fields, isVisible));
    int index = 0;
    for (const Entry& entry : fields) {
        if (isVisible(entry)) Arrange(*entry.field, index++, count);
    }
}

void QDZHeaderFields::Arrange(const QDZHeaderField& argField, int argIndex, int argCount) const {
    const auto share = [&](int index) { return static_cast<float>(index) / static_cast<float>(argCount); };
    RectNode& whole = argField.GetRect();
    Stretch(whole, {share(argIndex), 0.0f}, {share(argIndex + 1), 1.0f});
    if (argField.parts.hasManualLayout) return;

    Label &name = *argField.parts.nameLabel, &value = *argField.parts.valueLabel;
    const float margin = parts.horizontalSpacing / 2.0f;
    if (argCount < parts.visibleLabelsForVerticalTextLayout) {
        const float split = argCount < 2 ? 0.5f : parts.labelToValueHorizontal;
        if (argIndex == 2)
            whole.SetAnchoredPosition(whole.AnchoredPosition() + Vec2(parts.secondToThirdHorizontalFudgeSpacing, 0.0f));
        Stretch(name.GetRect(), {0.0f, 0.0f}, {split, 1.0f}, margin, parts.labelHorizontalValueSpacing);
        Stretch(value.GetRect(), {split, 0.0f}, {1.0f, 1.0f}, 0.0f, margin);
        name.SetAlign(Pin::Right);
        value.SetAlign(Pin::Left);
        return;
    }
    const float split = 1.0f - parts.labelToValueVertical;
    Stretch(name.GetRect(), {0.0f, split}, {1.0f, 1.0f}, margin, margin);
    Stretch(value.GetRect(), {0.0f, 0.0f}, {1.0f, split}, margin, margin);
    name.SetAlign(Pin::Bottom);
    value.SetAlign(Pin::Top);
}

}  // namespace QDZ
