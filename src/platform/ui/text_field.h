#pragma once

#include "platform/base/listeners.h"
#include "platform/text/label.h"
#include "platform/ui/selectable.h"

#include <string>
#include <string_view>

namespace engine {

// A field for text that the player types: one line, or as many as its label needs. It has the keyboard focus from a tap
// on it until a press elsewhere.
class TextField : public Selectable {
public:
    enum class ContentType { Standard, Alphanumeric, IntegerNumber };
    // Returns the character to insert for argTyped, or 0 to reject it. argIndex is its position in characters. Replaces
    // the rule of the content type.
    using Validation = Callback<char32_t(const std::string& argText, int argIndex, char32_t argTyped)>;

    struct Parts {
        Selectable::Parts selectable = {};
        Ref<Label> text;
        Ref<Graphic> placeholder = {};  // visible while there is no text
        Ref<Graphic> caret = {};        // a strip after the last letter; blinks while the field has the focus
        Ref<Label> count = {};          // shows the length of the text and the limit
        ContentType contentType = ContentType::Standard;
        int characterLimit = 0;  // 0 for no limit
    };

    explicit TextField(const Parts& argParts);

    const std::string& Text() const { return text; }
    void SetText(std::string_view argText);  // not validated, but cut to the limit
    void SetTextQuietly(std::string_view argText);
    Listeners<const std::string&> onValueChanged;
    Listeners<const std::string&> onSubmit;  // called when Enter is pressed

    void SetContentType(ContentType argType) { parts.contentType = argType; }
    void SetValidation(Validation argValidation) { validation = std::move(argValidation); }
    void SetCharacterLimit(int argLimit);

    void SelectAll();  // the next typed text replaces everything, unless the player taps the field first
    void HandlePointerDown(const PointerEvent& argEvent) override;

protected:
    void Enable() override;
    void Update() override;
    void DoStateTransition(SelectableState argState, bool argInstant) override;

private:
    void Type(const std::string& argTyped);
    char32_t Allowed(char32_t argTyped) const;
    bool HasKeys() const;
    void ShowText();
    void ShowCount();
    void ShowCaret();

    Parts parts;
    std::string text;
    Validation validation;
    bool isAllSelected = false;
    double caretSince = 0.0;  // start of its blinking; it is visible after every change
    float caretWidth = 0.0f;  // its normal width; a wider caret shows a selection
};

}  // namespace engine
