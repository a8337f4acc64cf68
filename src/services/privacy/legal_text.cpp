#include "services/privacy/legal_text.h"

#include "foundation/text_functions.h"
#include "platform/base/plain_text.h"
#include "ui/kit_controls.h"

#include <algorithm>

namespace QDZ {

namespace {

constexpr float kLineSpacing = 1.077f;
constexpr float kBetweenParagraphs = 53.0f;
constexpr float kBetweenPoints = 8.0f;
constexpr float kIndent = 64.0f;
constexpr float kDot = 20.0f;
constexpr std::string_view kPoint = "• ";
constexpr float kTouchDistance = 80.0f;  // links react to touches up to this distance

}  // namespace

Built<QDZLegalText> LegalTextTemplate(const Build& argAt, float argTallest, const Label::Parts& argLook) {
    const kit::List list =
        kit::ScrollingList(argAt, "text", FlowingWide(100.0f), {.spacing = kBetweenParagraphs, .stretch = true});
    const Build view(list.scrollView->GetNode());
    const Ref<QDZLegalText> text = view.Attach<QDZLegalText>({.scrollView = list.scrollView,
                                                              .room = view.GetNode().Get<LayoutElement>(),
                                                              .tallest = argTallest,
                                                              .look = argLook});
    return {view.GetNode(), *text};
}

void QDZLegalText::SetText(std::string_view argText) {
    parts.scrollView->Content()->DestroyChildren();
    labels.clear();
    for (const std::string_view paragraph : plain_text::Split(argText, "\n\n")) AddParagraph(paragraph);
    RectChanged();
}

// The height changes with the width, because of the line breaks.
void QDZLegalText::RectChanged() {
    const float height = std::min(parts.scrollView->Content()->Size().y, parts.tallest);
    parts.room->SetMin(Axis::Vertical, height);
    parts.room->SetPreferred(Axis::Vertical, height);
}

void QDZLegalText::AddParagraph(std::string_view argText) {
    const Build content(*parts.scrollView->Content());
    if (!argText.starts_with(kPoint)) return Add(content, argText, 0.0f);
    const Build list =
        content.Group(Flow::Column, "points", FlowingWide(), {.spacing = kBetweenPoints, .stretch = true});
    for (const std::string_view point : plain_text::Split(argText, "\n")) {
        Add(list, point.substr(point.starts_with(kPoint) ? kPoint.size() : 0), kIndent);
    }
}

void QDZLegalText::Add(const Build& argAt, std::string_view argText, float argIndent) {
    Label::Parts look = parts.look;
    look.text = argText;
    StringExtensions::ReplaceAll(look.text, "<u>", "<color=#295C8F><u>");
    StringExtensions::ReplaceAll(look.text, "</u>", "</u></color>");
    look.margins.left = argIndent;
    const auto label = argAt.Text("paragraph", FlowingWide(), look);
    label->SetLineSpacing(kLineSpacing);
    if (argIndent > 0.0f) {
        const float middleOfLine = look.size * 0.65f;
        label.Picture("dot", Pinned(Pin::TopLeft, {kDot, kDot}, {6.0f, middleOfLine - kDot / 2.0f}),
                      {.sprite = "circle", .color = kit::kSoftInk, .catchesTouches = false});
    }
    labels.push_back(label);
}

// --- Links ---

void QDZLegalText::HandlePointerClick(const PointerEvent& argEvent) {
    const std::string link(LinkNear(argEvent));
    if (!link.empty()) onLink(link);
}

// Returns the id of the link at the touched position, or else of one nearby.
std::string_view QDZLegalText::LinkNear(const PointerEvent& argEvent) const {
    const RectNode& view = parts.scrollView->Viewport();
    if (!view.LocalRect().Contains(argEvent.PositionIn(view))) return {};
    for (const float reach : {0.0f, kTouchDistance / 2.0f, kTouchDistance}) {
        for (const Vec2 direction : {Vec2{0, 1}, Vec2{0, -1}, Vec2{1, 0}, Vec2{-1, 0}}) {
            for (const Ref<Label>& label : labels) {
                const std::string_view link = label->LinkAt(argEvent.PositionIn(label->GetNode()) + direction * reach);
                if (!link.empty()) return link;
            }
        }
    }
    return {};
}

}  // namespace QDZ
