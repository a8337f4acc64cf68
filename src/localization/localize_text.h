#pragma once

#include "foundation/text_format.h"
#include "localization/loc_string.h"
#include "platform/scene/component.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Label;
}

namespace KRT {

// Shows the text of a key on the label beside it, for labels that need more than loc_string.h has for all others: sizes
// that change within the text, or another case. Where sizes change is up to the translation, which sizes they are is up
// to the label: the "<size=...>" tags of the text that it was built with replace those of the translation, one by one.
//
//   auto title = panel.Put<Label>("title", Flowing(), kTitle);
//   title.Attach<LocalizeText>({.locKeyId = LocKey::QDZ_SETTINGS});
class LocalizeText : public Component {
public:
    enum class StringModification { None, ToUpper, ToLower };

    struct Parts {
        LocString locKeyId = {};
        StringModification stringMod = StringModification::None;
        bool isSetInCode = false;    // keeps its text until someone overrides it
        Ref<Label> targetText = {};  // none given: the one on the same node
    };

    LocalizeText() = default;
    explicit LocalizeText(const Parts& argParts) : parts(argParts) {}

    bool HasValidKey() const { return ActiveKey().IsValid(); }

    // Shows another key in place of its own, numbers written as in the player's language.
    template <typename... Args>
    void SetOverrideId(const LocString& argKey, const Args&... argValues) {
        SetOverride(argKey, {text::Value(argValues)...});
    }
    void SetOverride(const LocString& argKey, std::vector<text::Value> argValues);
    void RevertOverride();

    void ApplyLocalizationChange();
    void SetTextWithModifiers(std::string_view argText);

    // For a change of language while the label is there.
    void HandleLocalizationWillChange();
    void HandleLocalizationChanged() { ApplyLocalizationChange(); }

protected:
    void Enable() override;

private:
    const LocString& ActiveKey() const { return isOverriden ? locKeyOverrideId : parts.locKeyId; }
    Label* Target();
    std::string ReplaceSizeTagsWithOriginal(std::string_view argText, const std::string& argAuthored);

    Parts parts;
    bool isOverriden = false;
    LocString locKeyOverrideId;
    std::vector<text::Value> overrideParams;
    std::optional<std::vector<std::string>> origSizeTags;  // read when they are first needed
};

}  // namespace KRT
