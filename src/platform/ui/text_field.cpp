#include "platform/ui/text_field.h"

#include "platform/base/clock.h"
#include "platform/input/input.h"
#include "platform/ui/pointer_dispatcher.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr double kBlinkSeconds = 1.0;
constexpr float kCaretGap = 4.0f;
constexpr float kSelectionAlpha = 0.25f;

int Length(std::string_view argText) {
    int count = 0;
    for (const char byte : argText) count += (byte & 0xC0) != 0x80;
    return count;
}

void Append(std::string& argText, char32_t argCharacter) {
    char bytes[U8_MAX_LENGTH];
    int length = 0;
    UBool failed = false;
    U8_APPEND(bytes, length, U8_MAX_LENGTH, static_cast<UChar32>(argCharacter), failed);
    if (!failed) argText.append(bytes, static_cast<std::size_t>(length));
}

// Returns the index of the byte after this many characters.
std::size_t PlaceOf(std::string_view argText, int argCharacters) {
    int place = 0;
    const int size = static_cast<int>(argText.size());
    for (int i = 0; i < argCharacters && place < size; ++i) U8_FWD_1(argText.data(), place, size);
    return static_cast<std::size_t>(place);
}

}  // namespace

TextField::TextField(const Parts& argParts) : Selectable(argParts.selectable), parts(argParts) {
    SetUpdatesEnabled(true);
    if (parts.text) parts.text->SetHasTags(false);
    if (parts.caret) caretWidth = parts.caret->GetRect().Size().x;
}

void TextField::Enable() {
    Selectable::Enable();
    ShowText();
}

void TextField::SetText(std::string_view argText) {
    const std::string before = text;
    SetTextQuietly(argText);
    if (text != before) onValueChanged.Trigger(text);
}

void TextField::SetTextQuietly(std::string_view argText) {
    text = argText;
    if (parts.characterLimit > 0) text.resize(PlaceOf(text, parts.characterLimit));
    ShowText();
}

void TextField::SetCharacterLimit(int argLimit) {
    parts.characterLimit = argLimit;
    if (argLimit > 0 && Length(text) > argLimit) SetText(text);
    ShowCount();
}

void TextField::SelectAll() {
    isAllSelected = !text.empty();
}

void TextField::HandlePointerDown(const PointerEvent& argEvent) {
    isAllSelected = false;
    Selectable::HandlePointerDown(argEvent);
}

bool TextField::HasKeys() const {
    return Pointers().Focused() == &GetNode() && IsInteractable();
}

void TextField::Update() {
    if (HasKeys()) {
        const Input& input = TheInput();
        if (isAllSelected && input.WentDown(Key::Delete)) SetText("");
        if (!input.TypedText().empty()) Type(input.TypedText());
        if (input.WentDown(Key::Enter)) onSubmit.Trigger(text);
    }
    ShowCaret();
}

void TextField::Type(const std::string& argTyped) {
    std::string changed = isAllSelected ? std::string() : text;
    bool keepsSelection = isAllSelected;
    const int size = static_cast<int>(argTyped.size());
    for (int place = 0; place < size;) {
        UChar32 typed = 0;
        U8_NEXT(argTyped.data(), place, size, typed);
        const int length = Length(changed);
        if (typed == '\b') {
            changed.resize(PlaceOf(changed, length - 1));
            keepsSelection = false;
            continue;
        }
        if (typed < 0 || (parts.characterLimit > 0 && length >= parts.characterLimit)) continue;
        const auto letter = static_cast<char32_t>(typed);
        const char32_t allowed = validation ? validation(changed, length, letter) : Allowed(letter);
        if (!allowed) continue;
        Append(changed, allowed);
        keepsSelection = false;
    }
    if (!keepsSelection) SetText(changed);
}

char32_t TextField::Allowed(char32_t argTyped) const {
    const auto typed = static_cast<UChar32>(argTyped);
    switch (parts.contentType) {
        case ContentType::Standard:
            return u_iscntrl(typed) ? 0 : argTyped;
        case ContentType::Alphanumeric:
            return u_isalnum(typed) ? argTyped : 0;
        case ContentType::IntegerNumber:
            return typed >= '0' && typed <= '9' ? argTyped : 0;
    }
    return 0;
}

void TextField::DoStateTransition(SelectableState argState, bool argInstant) {
    Selectable::DoStateTransition(argState, argInstant);
    caretSince = Clock().RealTime();
}

void TextField::ShowText() {
    isAllSelected = false;
    caretSince = Clock().RealTime();
    if (parts.text) parts.text->SetText(text);
    if (parts.placeholder) parts.placeholder->SetEnabled(text.empty());
    ShowCount();
}

void TextField::ShowCount() {
    if (!parts.count) return;
    const int limit = parts.characterLimit;
    parts.count->SetText(limit > 0 ? std::to_string(Length(text)) + " / " + std::to_string(limit) : "");
}

void TextField::ShowCaret() {
    if (!parts.caret) return;
    const bool isInBlink = std::fmod(Clock().RealTime() - caretSince, kBlinkSeconds) < kBlinkSeconds / 2.0;
    const bool isSeen = HasKeys() && (isAllSelected || isInBlink);
    parts.caret->SetEnabled(isSeen);
    if (!isSeen || !parts.text) return;
    // The caret is after the last letter, or at the start of the line if there is no text. For a selection, it covers
    // all letters.
    const Rect line = parts.text->GetRect().LocalRect();
    const Rect letters = parts.text->TextBounds();
    const Vec2 end = parts.text->TextEnd();
    const float across = text.empty() ? line.x + parts.text->Margins().left : std::min(end.x, line.XMax());
    const Vec2 place = isAllSelected ? letters.Center() : Vec2{across + kCaretGap, end.y};
    parts.caret->GetRect().SetSize(Axis::Horizontal, isAllSelected ? letters.width + 2.0f * kCaretGap : caretWidth);
    parts.caret->SetAlpha(isAllSelected ? kSelectionAlpha : 1.0f);
    parts.caret->GetNode().SetPosition(parts.text->GetNode().ToWorldPoint({place.x, place.y}));
}

}  // namespace engine
