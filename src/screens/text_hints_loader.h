#pragma once

#include "platform/text/label.h"

#include <string>
#include <vector>

namespace QDZ {

// Shows one hint at each start, in turn. The hints come from a remote parameter and are in English, so they are not
// shown in other languages.
class QDZTextHintsLoader : public Component {
public:
    struct Parts {
        Ref<Label> textComponent;
    };

    // Keys of preferences: all hints in one text, and the index of the next hint.
    static constexpr const char* HintsTextKey = "Hints";
    static constexpr const char* CurrentHintIndexKey = "Hint_Index";
    static constexpr char HintDelimiter = '{';
    static constexpr const char* AdParamsHintKey = "Hints";  // remote parameter that is saved as HintsTextKey

    explicit QDZTextHintsLoader(const Parts& argParts) : parts(argParts) {}

    void ShowHintIfAble();
    void HideHint();
    bool IsShowingHint() const { return parts.textComponent && parts.textComponent->IsEnabled(); }
    void SetHintTextSize(float argTextSize, const Edges& argMargins);

protected:
    void Wake() override;

private:
    Parts parts;
    std::vector<std::string> hints;
    int hintIndex = 0;
};

}  // namespace QDZ
