#include "platform/ui/text_field.h"

#include "platform/input/input.h"
#include "platform/ui/touched_canvas.h"

namespace engine {
namespace {

class TextFieldTest : public TouchedCanvas {
protected:
    TextFieldTest() { TheInput() = Input(); }
    ~TextFieldTest() override { Pointers() = PointerDispatcher(); }

    void Type(const std::string& argText) {
        TheInput().AddText(argText);
        TheInput().Sample();
        EndFrame();
    }
    void Press(Key argKey) {
        TheInput().AddKey(argKey, true);
        TheInput().Sample();
        EndFrame();
        TheInput().AddKey(argKey, false);
        TheInput().Sample();
    }

    Built<Label> label = canvas.Text("text", Center({800, 160}), {.wraps = false});
    Ref<TextField> field = label.Attach<TextField>({.text = label, .characterLimit = 6});
};

TEST_F(TextFieldTest, AcceptsAllowedCharactersWhileFocused) {
    using Type_ = TextField::ContentType;
    struct Case {
        Type_ type;
        const char* typed;
        const char* text;
    };
    std::vector<std::string> heard;
    field->onValueChanged.Add([&](const std::string& argText) { heard.push_back(argText); });
    Type("nobody listens");
    EXPECT_EQ(field->Text(), "");
    Pointers().Focus(&label.GetNode());
    for (const Case& row : {Case{Type_::Standard, "Zoë & co", "Zoë & "}, Case{Type_::Alphanumeric, "a-b c_1é", "abc1é"},
                            Case{Type_::IntegerNumber, "1.5e3", "153"}, Case{Type_::Standard, "<b>x", "<b>x"}}) {
        field->SetContentType(row.type);
        field->SetTextQuietly("");
        heard.clear();
        Type(row.typed);
        EXPECT_EQ(field->Text(), row.text);
        EXPECT_EQ(label->Text(), row.text);
        EXPECT_EQ(heard, std::vector<std::string>({row.text}));
    }
    EXPECT_FALSE(label->HasTags()) << "tags that players type are shown as text";
}

TEST_F(TextFieldTest, ErasesWholeCharacters) {
    Pointers().Focus(&label.GetNode());
    field->SetText("日本語のテキスト");
    EXPECT_EQ(field->Text(), "日本語のテキ") << "cut to its limit";
    Press(Key::Backspace);
    EXPECT_EQ(field->Text(), "日本語のテ");
    field->SetText("");
    Press(Key::Backspace);
    EXPECT_EQ(field->Text(), "");
}

TEST_F(TextFieldTest, KeepsTheOrderOfTextAndKeysWithinOneFrame) {
    Pointers().Focus(&label.GetNode());
    const auto press = [](Key argKey) {
        TheInput().AddKey(argKey, true);
        TheInput().AddKey(argKey, false);
    };
    TheInput().AddText("Ana");
    press(Key::Backspace);
    press(Key::Backspace);
    Type("dy");
    EXPECT_EQ(field->Text(), "Ady");
}

TEST_F(TextFieldTest, ReplacesTheSelectionWithTypedText) {
    field->SetContentType(TextField::ContentType::IntegerNumber);
    Pointers().Focus(&label.GetNode());
    const auto select = [this] {
        field->SetText("123");
        field->SelectAll();
    };
    select();
    Type("x");
    EXPECT_EQ(field->Text(), "123") << "a rejected letter does not replace the selection";
    Type("4");
    Type("5");
    EXPECT_EQ(field->Text(), "45");
    for (const Key erase : {Key::Backspace, Key::Delete}) {
        select();
        Press(erase);
        EXPECT_EQ(field->Text(), "");
    }
    select();
    field->HandlePointerDown({});
    Type("4");
    EXPECT_EQ(field->Text(), "1234") << "a tap removes the selection";
}

TEST_F(TextFieldTest, CallsTheValidationForEachCharacter) {
    Pointers().Focus(&label.GetNode());
    // Rejects repeated letters and converts the others to capitals.
    field->SetValidation([](const std::string& argText, int argIndex, char32_t argTyped) -> char32_t {
        const char32_t capital = argTyped - 'a' + 'A';
        return argIndex > 0 && static_cast<char32_t>(argText.back()) == capital ? 0 : capital;
    });
    Type("aabbbc");
    EXPECT_EQ(field->Text(), "ABC");
}

}  // namespace
}  // namespace engine
