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

// Shows the text of a key on the label of the same node. Only needed for texts with several font sizes or with changed
// letter case; for all others, see loc_string.h. The translation determines where the size changes, and the label
// determines the sizes: the "<size=...>" tags of its original text replace those of the translation one by one.
//
//   auto title = panel.Put<Label>("title", Flowing(), kTitle);
//   title.Attach<LocalizeText>({.locKeyId = LocKey::QDZ_SETTINGS});
class LocalizeText : public Component {
public:
    enum class StringModification { None, ToUpper, ToLower };

    struct Parts {
        LocString locKeyId = {};
        StringModification stringMod = StringModification::None;
        bool isSetInCode = false;    // keeps the label's text until SetOverrideId is called
        Ref<Label> targetText = {};  // by default the one on the same node
    };

    LocalizeText() = default;
    explicit LocalizeText(const Parts& argParts) : parts(argParts) {}

    bool HasValidKey() const { return ActiveKey().IsValid(); }

    // Shows another key instead of its own, with numbers formatted for the player's language.
    template <typename... Args>
    void SetOverrideId(const LocString& argKey, const Args&... argValues) {
        SetOverride(argKey, {text::Value(argValues)...});
    }
    void SetOverride(const LocString& argKey, std::vector<text::Value> argValues);
    void RevertOverride();

    void ApplyLocalizationChange();
    void SetTextWithModifiers(std::string_view argText);

    // To be called when the language changes while the label exists.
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
    std::optional<std::vector<std::string>> origSizeTags;  // read on first use
};

}  // namespace KRT
