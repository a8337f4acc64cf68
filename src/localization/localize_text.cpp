#include "localization/localize_text.h"

#include "localization/loc_key.h"
#include "localization/localization.h"
#include "platform/base/log_sink.h"
#include "platform/scene/node.h"
#include "platform/text/label.h"

#include <algorithm>

namespace KRT {

namespace {

constexpr std::string_view SIZE_TAG = "<size=";

// The position of a size tag. `end` is the index of its closing bracket.
struct SizeTag {
    std::size_t begin, end;
};

std::optional<SizeTag> FindSizeTag(std::string_view argText, std::size_t argFrom) {
    const auto isSame = [](char argLeft, char argRight) {
        return argLeft == argRight || (argLeft >= 'A' && argLeft <= 'Z' && argLeft + 'a' - 'A' == argRight);
    };
    const auto begin = std::search(argText.begin() + static_cast<std::ptrdiff_t>(argFrom), argText.end(),
                                   SIZE_TAG.begin(), SIZE_TAG.end(), isSame);
    const std::size_t end = argText.find('>', static_cast<std::size_t>(begin - argText.begin()));
    if (end == std::string_view::npos) return std::nullopt;
    return SizeTag{static_cast<std::size_t>(begin - argText.begin()), end};
}

}  // namespace

void LocalizeText::Enable() {
    if (parts.isSetInCode && !isOverriden) return;
    if (HasValidKey()) ApplyLocalizationChange();
}

void LocalizeText::SetOverride(const LocString& argKey, std::vector<text::Value> argValues) {
    locKeyOverrideId = argKey;
    overrideParams = std::move(argValues);
    isOverriden = true;
    ApplyLocalizationChange();
}

void LocalizeText::RevertOverride() {
    locKeyOverrideId = LocKey::INVALID_KEY;
    overrideParams.clear();
    isOverriden = false;
    ApplyLocalizationChange();
}

void LocalizeText::ApplyLocalizationChange() {
    if (!Target()) return;
    if (isOverriden) {
        SetTextWithModifiers(LocStringExtentions::FormatValues(locKeyOverrideId, overrideParams,
                                                               KRTLocalization::CurrentCulture().Numbers()));
    } else if (parts.locKeyId.IsValid()) {
        SetTextWithModifiers(LocStringExtentions::Get(parts.locKeyId));
    }
}

void LocalizeText::SetTextWithModifiers(std::string_view argText) {
    Label* label = Target();
    if (!label) return;
    std::string text(argText);
    if (text.find(SIZE_TAG) != std::string::npos) text = ReplaceSizeTagsWithOriginal(text, label->Text());
    if (parts.stringMod == StringModification::ToLower) text = Culture::Invariant().ToLower(text);
    if (parts.stringMod == StringModification::ToUpper) text = Culture::Invariant().ToUpper(text);
    label->SetText(text);
}

std::string LocalizeText::ReplaceSizeTagsWithOriginal(std::string_view argText, const std::string& argAuthored) {
    if (!origSizeTags) {
        origSizeTags.emplace();
        for (auto tag = FindSizeTag(argAuthored, 0); tag; tag = FindSizeTag(argAuthored, tag->end)) {
            origSizeTags->push_back(argAuthored.substr(tag->begin, tag->end - tag->begin));
        }
    }
    std::string replaced;
    std::size_t done = 0;
    for (const std::string& original : *origSizeTags) {
        const std::optional<SizeTag> tag = FindSizeTag(argText, done);
        if (!tag) break;
        replaced.append(argText.substr(done, tag->begin - done)).append(original);
        done = tag->end;
    }
    return replaced.append(argText.substr(done));
}

void LocalizeText::HandleLocalizationWillChange() {
    if (!parts.isSetInCode && HasValidKey() && Target()) Target()->SetText("");
}

Label* LocalizeText::Target() {
    if (!parts.targetText) parts.targetText = GetNode().Get<Label>();
    if (!parts.targetText) {
        Warn("Unable to find text component on GameObject: " + GetNode().Name());
    }
    return parts.targetText.Get();
}

}  // namespace KRT
