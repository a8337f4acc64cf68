#pragma once

#include "platform/text/label.h"

#include <string>
#include <vector>

namespace QDZ {

// Shows one hint at each start, in turn. The hints come from afar and are in English, so other languages see none.
class QDZTextHintsLoader : public Component {
public:
    struct Parts {
        Ref<Label> textComponent;
    };

    // Preferences: all hints in one text, and the number of the next.
    static constexpr const char* HintsTextKey = "Hints";
    static constexpr const char* CurrentHintIndexKey = "Hint_Index";
    static constexpr char HintDelimiter = '{';
    static constexpr const char* AdParamsHintKey = "Hints";  // of the value from afar that fills the first one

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
