#pragma once

#include "platform/base/listeners.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"
#include "platform/scene/layout.h"
#include "platform/scene/pin.h"
#include "platform/text/font.h"
#include "platform/text/text_look.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class TextLayout;

using TextAlign = Pin;

// Text in its node's rectangle. Sizes are canvas units; a line is centred on its capital letters.
//
// Tags, in any letter case and nested: <size=80%> <size=120> <color=gold> <color=#FFD36B> <b> <u> <link="id">, each
// closed by </size> and so on; <sprite="icon_star"> puts a picture in the line. What is no such tag shows as it stands.
//
// Setting a text, a size or a colour costs little and allocates nothing when the words are known, so it may be done
// every frame.
class Label : public Graphic, public LayoutSource {
public:
    // For templates: panel.Put<Label>("title", Flowing(), {.text = "Sound", .size = 104}).
    struct Parts {
        std::string text = {};
        float size = 76.0f;
        Color color = {};
        TextAlign align = TextAlign::Center;
        std::shared_ptr<Font> font = {};  // none given: the one for running text
        std::shared_ptr<const TextLook> look = {};
        Edges margins = {};
        bool wraps = true;
        bool evenLines = false;     // breaks earlier than it must, so that no last line is left with a single word
        bool breaksWords = false;   // that are longer than a line, such as web addresses
        float smallestSize = 0.0f;  // given: takes the largest size from there to `size` that fits
        bool tabularFigures = false;
        bool hasTags = true;
        bool catchesTouches = false;
    };

    Label();
    explicit Label(std::string_view argText, float argFontSize = 76.0f, TextAlign argAlign = TextAlign::Center);
    explicit Label(const Parts& argParts);
    ~Label() override;

    const std::string& Text() const { return text; }
    void SetText(std::string_view argText);
    bool HasTags() const { return hasTags; }
    void SetHasTags(bool argHasTags);  // off for what players typed
    // Where <sprite> tags look first; the pictures of the program come after it.
    void SetSprites(std::shared_ptr<const SpriteSet> argSprites);

    float FontSize() const;  // with auto-size the one that fits
    void SetFontSize(float argSize);
    void SetAlign(TextAlign argAlign);
    Edges Margins() const { return margins; }  // between the rectangle and the text
    void SetMargins(const Edges& argMargins);
    void SetWraps(bool argWraps);
    void SetLineSpacing(float argFactor);    // 1 is the font's own
    void SetLetterSpacing(float argOfSize);  // a share of the font size

    // Takes the largest size in this range at which the text fits its rectangle.
    bool AutoSizes() const { return autoSizes; }
    float SmallestSize() const { return smallestSize; }
    float LargestSize() const { return largestSize; }
    void SetSizeRange(float argSmallest, float argLargest);  // switches auto-size on

    // Null: plain, in the label's colour.
    const std::shared_ptr<const TextLook>& Look() const { return look; }
    void SetLook(std::shared_ptr<const TextLook> argLook) { look = std::move(argLook); }

    // --- Measures, up to date at any time, in the node's own space ---
    Rect TextBounds() const;                      // around the lines as they stand; empty without text
    Vec2 TextEnd() const;                         // where the next letter would stand, in the middle of its line
    float PreferredWidth() const;                 // without wrapping, margins included
    float PreferredHeight(float argWidth) const;  // of the rectangle, if it were that wide
    float PreferredHeight() const;
    int LineCount() const;
    LayoutSize Measure(Axis argAxis) const override {  // in a group
        return {0.0f, argAxis == Axis::Horizontal ? PreferredWidth() : PreferredHeight(GetRect().Size().x), 0.0f};
    }

    // The id of the link at a point of the node's own space; empty where there is none.
    std::string_view LinkAt(Vec2 argLocal) const;

    // Told of every label whose text changed.
    static Listeners<Label&> onAnyTextChanged;

    void Draw(DrawList& argList, Color argColor) override;

private:
    struct Layout;

    template <typename T>
    void Change(T& argField, T argValue);
    void MarkChanged();
    const TextLayout& Shaped() const;
    const Layout& UpToDate() const;

    std::string text;
    std::shared_ptr<Font> font;
    std::shared_ptr<const TextLook> look;
    std::shared_ptr<const SpriteSet> sprites;
    Edges margins;
    TextAlign align = TextAlign::Center;
    float fontSize = 76.0f;
    float smallestSize = 16.0f, largestSize = 76.0f;
    float lineSpacing = 1.0f, letterSpacing = 0.0f;
    bool hasTags = true, wraps = true, evenLines = false, breaksWords = false, autoSizes = false, tabular = false;
    mutable std::unique_ptr<Layout> layout;
};

}  // namespace engine
