#include "gallery/gallery.h"

#include "platform/text/label.h"

namespace {

using namespace engine;

void Text(Build argAt) {
    const Build page = argAt.Group(Flow::Column, "page", Fill(96), {.spacing = 48, .align = Pin::Top, .stretch = true});
    struct Line { const char* text; float size; };
    for (const Line& line : {Line{"Titles and scores are 136 high", 136}, Line{"Headings 104", 104}, Line{"Buttons 88", 88},
                             Line{"Running text is 76 high and breaks into lines where the rectangle is too narrow for it.", 76},
                             Line{"The smallest text is 64 high", 64},
                             Line{"<b>Bold</b>, <u>underlined</u>, <color=#FFD36B>honey</color>, <size=150%>large</size>, <link=\"x\"><u>a link</u></link>", 76},
                             Line{"A stray < sign, an <unknown> tag & a broken <color=", 76},
                             Line{"Съешь ещё этих мягких французских булок", 76},
                             Line{"多米诺骨牌 ドミノ 도미노 Żółć Ðþ ğı", 76},
                             Line{"0123456789  1,111  +25", 170}}) {
        page.Put<Label>("line", Flowing(), {.text = line.text, .size = line.size});
    }
}

const gallery::Page kText("text", Text);

}  // namespace
