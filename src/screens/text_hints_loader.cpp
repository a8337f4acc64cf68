#include "screens/text_hints_loader.h"

#include "localization/localization.h"
#include "platform/files/preferences.h"

namespace QDZ {

namespace {

constexpr float kSmallestHint = 48.0f;

std::vector<std::string> Split(const std::string& argText, char argDelimiter) {
    std::vector<std::string> pieces(1);
    for (const char letter : argText) {
        if (letter == argDelimiter) {
            pieces.emplace_back();
        } else {
            pieces.back() += letter;
        }
    }
    return pieces;
}

}  // namespace

void QDZTextHintsLoader::Wake() {
    if (!KRTLocalization::IsLanguageEnglish()) return HideHint();
    hintIndex = ThePreferences().GetInt(CurrentHintIndexKey);
    // Without hints, the saved text is empty. It must not count as a hint, because that would delay every start by the
    // time for reading.
    const std::string text = ThePreferences().GetText(HintsTextKey);
    if (!text.empty()) hints = Split(text, HintDelimiter);
}

void QDZTextHintsLoader::ShowHintIfAble() {
    if (!parts.textComponent || hints.empty() || !KRTLocalization::IsLanguageEnglish()) return HideHint();
    if (hintIndex < 0 || hintIndex >= static_cast<int>(hints.size())) hintIndex = 0;
    parts.textComponent->SetText(hints[static_cast<std::size_t>(hintIndex)]);
    parts.textComponent->SetEnabled(true);
    ThePreferences().SetInt(CurrentHintIndexKey, ++hintIndex);
}

void QDZTextHintsLoader::HideHint() {
    if (parts.textComponent) parts.textComponent->SetEnabled(false);
}

void QDZTextHintsLoader::SetHintTextSize(float argTextSize, const Edges& argMargins) {
    if (!parts.textComponent) return;
    parts.textComponent->SetSizeRange(kSmallestHint, argTextSize);
    parts.textComponent->SetMargins(argMargins);
}

}  // namespace QDZ
