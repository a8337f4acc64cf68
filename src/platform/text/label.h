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

// Shows text in its node's rectangle. Sizes are in canvas units. Lines are centred vertically on their capital letters.
//
// Tags are case-insensitive and may be nested: <size=80%> <size=120> <color=gold> <color=#FFD36B> <b> <u> <link="id">,
// each closed by </size> and so on. <sprite="icon_star"> inserts a picture. Anything else is shown as it is.
//
// Setting a text, a size or a colour is cheap enough for every frame, and allocates no memory if its words are cached.
class Label : public Graphic, public LayoutSource {
public:
    // For templates: panel.Put<Label>("title", Flowing(), {.text = "Sound", .size = 104}).
    struct Parts {
        std::string text = {};
        float size = 76.0f;
        Color color = {};
        TextAlign align = TextAlign::Center;
        std::shared_ptr<Font> font = {};  // Font::Text() by default
        std::shared_ptr<const TextLook> look = {};
        Edges margins = {};
        bool wraps = true;
        bool evenLines = false;     // makes all lines about equally long, so that the last one is not a single word
        bool breaksWords = false;   // that are longer than a line, such as web addresses
        float smallestSize = 0.0f;  // if not 0, the largest size from this to `size` is used at which the text fits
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
    void SetHasTags(bool argHasTags);  // false for text that players have typed
    // The sprites that <sprite> tags can use in addition to the program's pictures, which they override.
    void SetSprites(std::shared_ptr<const SpriteSet> argSprites);

    float FontSize() const;  // with auto-size, the size that fits
    void SetFontSize(float argSize);
    void SetAlign(TextAlign argAlign);
    Edges Margins() const { return margins; }  // between the rectangle and the text
    void SetMargins(const Edges& argMargins);
    void SetWraps(bool argWraps);
    void SetLineSpacing(float argFactor);    // 1 is the default
    void SetLetterSpacing(float argOfSize);  // a fraction of the font size

    // With auto-size, the label uses the largest size in this range at which the text fits its rectangle.
    bool AutoSizes() const { return autoSizes; }
    float SmallestSize() const { return smallestSize; }
    float LargestSize() const { return largestSize; }
    void SetSizeRange(float argSmallest, float argLargest);  // also turns auto-size on

    // Null for plain text in the label's colour.
    const std::shared_ptr<const TextLook>& Look() const { return look; }
    void SetLook(std::shared_ptr<const TextLook> argLook) { look = std::move(argLook); }

    // --- Measures, up to date at any time, in the node's own space ---
    Rect TextBounds() const;                      // around all lines; empty without text
    Vec2 TextEnd() const;                         // position of the next letter, at half the height of its line
    float PreferredWidth() const;                 // without wrapping, margins included
    float PreferredHeight(float argWidth) const;  // of the rectangle, for this width
    float PreferredHeight() const;
    int LineCount() const;
    LayoutSize Measure(Axis argAxis) const override {  // for layout groups
        return {0.0f, argAxis == Axis::Horizontal ? PreferredWidth() : PreferredHeight(GetRect().Size().x), 0.0f};
    }

    // Returns the id of the link at a point in the node's space, or an empty text if there is none.
    std::string_view LinkAt(Vec2 argLocal) const;

    // Called with every label whose text has changed.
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
