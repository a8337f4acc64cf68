#include "gallery/gallery.h"

#include "platform/draw/image.h"
#include "platform/text/label.h"

namespace {

using namespace engine;

constexpr Color kIvory = Color::Hex(0xFFFAEC);

const std::shared_ptr<const TextLook> kGold = std::make_shared<TextLook>(TextLook{.top = Color::Hex(0xFFE9A8),
                                                                                  .bottom = Color::Hex(0xDFA93C),
                                                                                  .outline = Color::Hex(0x4C2D1A),
                                                                                  .outlineWidth = 0.06f});
const std::shared_ptr<const TextLook> kGlowing =
    std::make_shared<TextLook>(TextLook{.shadow = Color::Hex(0xFFD36B), .shadowSoftness = 0.1f});

void Lines(Build argAt) {
    struct Line {
        const char* text;
        float size;
    };
    for (const Line& line :
         {Line{"Titles and scores 136", 136}, Line{"Headings 104", 104}, Line{"Buttons 88", 88},
          Line{"Running text is 76 high and breaks into lines where the rectangle is too narrow for it.", 76},
          Line{"The smallest text is 64 high", 64},
          Line{"<b>Bold</b>, <u>underlined</u>, <color=#FFD36B>honey</color>, <size=150%>large</size>, "
               "<link=\"x\"><u>a link</u></link>",
               76},
          Line{"A stray < sign, an <unknown> tag & a broken <color=", 76},
          Line{"Съешь ещё этих мягких французских булок", 76}, Line{"多米诺骨牌 ドミノ 도미노 Żółć Ðþ ğı", 76}}) {
        argAt.Text("line", Flowing(), {.text = line.text, .size = line.size, .color = kIvory});
    }
}

void Looks(Build argAt) {
    argAt.Text("gold", Flowing(), {.text = "+25", .size = 224, .font = Font::Title(), .look = kGold});
    argAt.Text("glow", Flowing(),
               {.text = "1,111",
                .size = 224,
                .color = Color::Hex(0x2A1C13),
                .font = Font::Title(),
                .look = kGlowing,
                .tabularFigures = true});
}

// Short texts with all nine alignments, and one text that shrinks to fit.
void Places(Build argAt) {
    const auto frame = [&](float argWidth) {
        return argAt.Picture("frame", Flowing(argWidth, 420), {.color = Color::Hex(0x100703, 0.5f)});
    };
    const Build places = frame(900);
    for (int i = 0; i < 9; ++i) {
        places.Text("place", Fill(16), {.text = std::to_string(i + 1), .color = kIvory, .align = static_cast<Pin>(i)});
    }
    frame(900).Text(
        "fitting", Fill(16),
        {.text = "As large as fits into this frame, and no larger", .size = 300, .color = kIvory, .smallestSize = 20});
}

void Text(Build argAt) {
    const Build page = argAt.Group(Flow::Column, "page", Fill(96), {.spacing = 48, .align = Pin::Top, .stretch = true});
    Lines(page);
    Looks(page.Group(Flow::Row, "looks", Flowing(), {.spacing = 96}));
    Places(page.Group(Flow::Row, "places", Flowing(), {.spacing = 48}));
}

const gallery::Page kText("text", Text);

}  // namespace
