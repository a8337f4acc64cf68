#pragma once

#include "platform/base/listeners.h"
#include "platform/text/label.h"
#include "platform/ui/selectable.h"

#include <string>
#include <string_view>

namespace engine {

// What the player types: one line, or as many as its label wraps it to. It has the keys from a tap on it until a press
// elsewhere.
class TextField : public Selectable {
public:
    enum class ContentType { Standard, Alphanumeric, IntegerNumber };
    // What to put in for a character that was typed at this place of the text, both counted in characters; 0 refuses
    // it. It takes the place of the content type's own rule.
    using Validation = Callback<char32_t(const std::string& argText, int argIndex, char32_t argTyped)>;

    struct Parts {
        Selectable::Parts selectable = {};
        Ref<Label> text;
        Ref<Graphic> placeholder = {};  // seen while there is no text
        Ref<Graphic> caret = {};        // a strip beside the last letter; blinks while it has the keys
        Ref<Label> count = {};          // says how much of the limit is used
        ContentType contentType = ContentType::Standard;
        int characterLimit = 0;  // 0: none
    };

    explicit TextField(const Parts& argParts);

    const std::string& Text() const { return text; }
    void SetText(std::string_view argText);  // not checked, but cut to the limit
    void SetTextQuietly(std::string_view argText);
    Listeners<const std::string&> onValueChanged;
    Listeners<const std::string&> onSubmit;  // the enter key

    void SetContentType(ContentType argType) { parts.contentType = argType; }
    void SetValidation(Validation argValidation) { validation = std::move(argValidation); }
    void SetCharacterLimit(int argLimit);

    void SelectAll();  // what is typed next takes the place of it all, unless the player taps it first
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
    double caretSince = 0.0;  // it is seen right after every change
    float caretWidth = 0.0f;  // a selection is shown by a wider one
};

}  // namespace engine
