#include "platform/text/label.h"

#include "platform/draw/draw_list.h"
#include "platform/draw/glyph_sheet.h"
#include "platform/scene/rect_node.h"
#include "platform/text/text_layout.h"

#include <limits>

namespace engine {

namespace {

constexpr float kUnlimitedWidth = std::numeric_limits<float>::max() / 4.0f;
constexpr float kUnderlineDepth = 0.14f;  // below the line, as a fraction of the size

struct Pass {
    Color top, bottom;
    Vec2 offset;
    float growth = 0.0f;  // fraction of the size, like softness
    float softness = 0.0f;
    bool keepsOwnColors = false;  // uses the colours that are set by tags
};

void Paint(DrawList& argList, const TextLayout& argLayout, const Pass& argPass) {
    const auto colorsOf = [&](int argRun) {
        const auto& own = argLayout.Styles()[static_cast<std::size_t>(argRun)].style.color;
        if (!own || !argPass.keepsOwnColors) return std::pair(argPass.top, argPass.bottom);
        const Color color{own->r, own->g, own->b, own->a * argPass.top.a};
        return std::pair(color, color);
    };
    DrawList::Letter letter;
    for (const TextLayout::Letter& placed : argLayout.Letters()) {
        const Glyph& glyph = *placed.glyph;
        const Vec2 place = placed.place + argPass.offset * placed.size;
        letter.place = {place.x + glyph.box.x * placed.size, place.y + glyph.box.y * placed.size,
                        glyph.box.width * placed.size, glyph.box.height * placed.size};
        letter.texels = glyph.texels;
        const auto [top, bottom] = colorsOf(placed.run);
        if (top == bottom) {
            letter.top = letter.bottom = top;
        } else {
            // The gradient extends from the top of capital letters to the baseline, and continues beyond both.
            const auto at = [&, from = top, to = bottom](float argHeight) {
                return Lerp(to, from, argHeight / TextLayout::kCapitals);
            };
            letter.top = at(glyph.box.YMax());
            letter.bottom = at(glyph.box.y);
        }
        letter.growth = argPass.growth * glyph.texelsPerEm;
        letter.softness = argPass.softness * glyph.texelsPerEm;
        argList.AddLetter(letter);
    }
    for (const TextLayout::Underline& line : argLayout.Underlines()) {
        const Glyph& bar = TheShaper().Bar();
        const Vec2 place = line.from + argPass.offset * line.size;
        letter.place = {place.x, place.y + (bar.box.y - kUnderlineDepth) * line.size, line.width,
                        bar.box.height * line.size};
        letter.texels = bar.texels;
        letter.top = letter.bottom = colorsOf(line.run).second;
        letter.growth = argPass.growth * bar.texelsPerEm;
        letter.softness = argPass.softness * bar.texelsPerEm;
        argList.AddLetter(letter);
    }
}

}  // namespace

Listeners<Label&> Label::onAnyTextChanged;

struct Label::Layout {
    TextLayout lines;
    Rect placedIn;
    float size = 0.0f;
    bool isShaped = false;
    bool isPlaced = false;
};

Label::Label() : Label(std::string_view()) {}

Label::Label(std::string_view argText, float argFontSize, TextAlign argAlign)
    : text(argText), font(Font::Text()), align(argAlign), fontSize(argFontSize), layout(std::make_unique<Layout>()) {
    catchesTouches = false;
}

Label::Label(const Parts& argParts) : Label(argParts.text, argParts.size, argParts.align) {
    SetColor(argParts.color);
    if (argParts.font) font = argParts.font;
    look = argParts.look;
    margins = argParts.margins;
    wraps = argParts.wraps;
    evenLines = argParts.evenLines;
    breaksWords = argParts.breaksWords;
    autoSizes = argParts.smallestSize > 0.0f;
    if (autoSizes) smallestSize = argParts.smallestSize;
    largestSize = argParts.size;
    tabular = argParts.tabularFigures;
    hasTags = argParts.hasTags;
    catchesTouches = argParts.catchesTouches;
}

Label::~Label() = default;

void Label::SetText(std::string_view argText) {
    if (text == argText) return;
    text = argText;
    MarkChanged();
    onAnyTextChanged.Trigger(*this);
}

void Label::SetHasTags(bool argHasTags) {
    Change(hasTags, argHasTags);
}
void Label::SetSprites(std::shared_ptr<const SpriteSet> argSprites) {
    Change(sprites, std::move(argSprites));
}
void Label::SetFontSize(float argSize) {
    Change(fontSize, argSize);
}
void Label::SetAlign(TextAlign argAlign) {
    Change(align, argAlign);
}
void Label::SetMargins(const Edges& argMargins) {
    Change(margins, argMargins);
}
void Label::SetWraps(bool argWraps) {
    Change(wraps, argWraps);
}
void Label::SetLineSpacing(float argFactor) {
    Change(lineSpacing, argFactor);
}
void Label::SetLetterSpacing(float argOfSize) {
    Change(letterSpacing, argOfSize);
}

void Label::SetSizeRange(float argSmallest, float argLargest) {
    Change(smallestSize, argSmallest);
    Change(largestSize, argLargest);
    Change(autoSizes, true);
}

template <typename T>
void Label::Change(T& argField, T argValue) {
    if (argField == argValue) return;
    argField = std::move(argValue);
    MarkChanged();
}

void Label::MarkChanged() {
    layout->isShaped = layout->isPlaced = false;
    MarkForLayout();
}

const TextLayout& Label::Shaped() const {
    if (!layout->isShaped) {
        layout->lines.Shape(
            text, {font.get(), sprites.get(), hasTags, wraps, tabular, lineSpacing, letterSpacing, breaksWords});
        layout->isShaped = true;
    }
    return layout->lines;
}

const Label::Layout& Label::UpToDate() const {
    const Rect rect = GetRect().LocalRect();
    if (layout->isPlaced && layout->placedIn == rect) return *layout;
    Shaped();
    Rect box{rect.x + margins.left, rect.y + margins.bottom, rect.width - margins.left - margins.right,
             rect.height - margins.bottom - margins.top};
    layout->size = autoSizes ? layout->lines.FittingSize(box.Size(), smallestSize, largestSize) : fontSize;
    if (evenLines && wraps) {
        const float width = layout->lines.EvenWidth(layout->size, box.width);
        box.x += (box.width - width) * FractionOf(align).x;
        box.width = width;
    }
    layout->lines.Place(box, layout->size, align);
    layout->placedIn = rect;
    layout->isPlaced = true;
    return *layout;
}

float Label::FontSize() const {
    return autoSizes ? UpToDate().size : fontSize;
}

Rect Label::TextBounds() const {
    return UpToDate().lines.Bounds();
}

Vec2 Label::TextEnd() const {
    return UpToDate().lines.End();
}

float Label::PreferredWidth() const {
    return Shaped().Measure(autoSizes ? largestSize : fontSize, kUnlimitedWidth).x + margins.left + margins.right;
}

float Label::PreferredHeight(float argWidth) const {
    const float width = argWidth - margins.left - margins.right;
    return Shaped().Measure(autoSizes ? largestSize : fontSize, width).y + margins.bottom + margins.top;
}

float Label::PreferredHeight() const {
    return PreferredHeight(GetRect().Size().x);
}

int Label::LineCount() const {
    return UpToDate().lines.LineCount();
}

std::string_view Label::LinkAt(Vec2 argLocal) const {
    return UpToDate().lines.LinkAt(argLocal);
}

void Label::Draw(DrawList& argList, Color argColor) {
    const TextLayout& lines = UpToDate().lines;
    static const TextLook kPlain;
    const TextLook& shown = look ? *look : kPlain;
    const auto faded = [&](Color argOwn) { return argOwn.WithAlpha(argOwn.a * argColor.a); };
    if (shown.shadow.a > 0.0f) {
        const Color color = faded(shown.shadow);
        Paint(argList, lines, {color, color, shown.shadowOffset, shown.outlineWidth, shown.shadowSoftness});
    }
    if (shown.outline.a > 0.0f && shown.outlineWidth > 0.0f) {
        const Color color = faded(shown.outline);
        Paint(argList, lines, {color, color, {}, shown.outlineWidth});
    }
    Paint(argList, lines, {shown.top * argColor, shown.bottom * argColor, {}, 0.0f, 0.0f, true});
    for (const TextLayout::PlacedSprite& placed : lines.Sprites()) {
        const Sprite& sprite = *placed.sprite;
        const float factor = placed.place.height / sprite.size.y;
        const Vec2 low{sprite.margin.left * factor, sprite.margin.bottom * factor};
        const Vec2 high{sprite.margin.right * factor, sprite.margin.top * factor};
        argList.AddQuad(sprite.texture.get(), Rect::Between(placed.place.Min() - low, placed.place.Max() + high),
                        sprite.uv, Color().WithAlpha(argColor.a));
    }
}

}  // namespace engine
