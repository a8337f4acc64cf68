#include "platform/text/rich_text.h"

#include <gtest/gtest.h>

namespace {

using namespace engine;

// Returns the text with its styles in braces: {b}bold{}.
std::string Read(std::string_view argText, bool argHasTags = true) {
    RichText text;
    text.Read(argText, argHasTags);
    std::string result;
    for (std::size_t i = 0; i < text.runs.size(); ++i) {
        const auto& [start, style] = text.runs[i];
        std::string marks;
        const auto add = [&](const std::string& argMark) { marks += (marks.empty() ? "" : " ") + argMark; };
        if (style.bold) add("b");
        if (style.underlined) add("u");
        if (style.size > 0.0f) add("=" + std::to_string(static_cast<int>(style.size)));
        if (style.sizeFactor != 1.0f) add(std::to_string(static_cast<int>(style.sizeFactor * 100.0f + 0.5f)) + "%");
        if (style.color) add("#" + std::to_string(static_cast<int>(style.color->r * 255.0f + 0.5f)));
        if (style.link >= 0) add("->" + text.links[static_cast<std::size_t>(style.link)]);
        if (style.sprite >= 0) add("[" + text.sprites[static_cast<std::size_t>(style.sprite)] + "]");
        if (i > 0 || !marks.empty()) result += "{" + marks + "}";
        result +=
            text.plain.substr(start, i + 1 < text.runs.size() ? text.runs[i + 1].start - start : std::string::npos);
    }
    return result;
}

TEST(RichText, ConvertsTagsToStylesAndKeepsOtherText) {
    struct Case {
        const char* text;
        const char* read;
    };
    for (const Case& row : {
             Case{"plain", "plain"},
             Case{"<b>bold</b> again", "{b}bold{} again"},
             Case{"<B><U>both</u></B>", "{b u}both{}"},
             Case{"<b>a<u>b</b>c</u>d", "{b}a{b u}b{u}c{}d"},
             Case{"<size=80%>a<SIZE=50%>b</size>c</size>", "{80%}a{40%}b{80%}c{}"},
             Case{"<size=80%>a<size=120>b</size></size>", "{80%}a{=120}b{}"},
             Case{"<color=#FF000080>a</color><color=RED>b</color>", "{#255}a{#162}b{}"},
             Case{"<link=\"TOS\"><color=blue>Terms</color></link>", "{#41 ->TOS}Terms{}"},
             Case{"a<b>b<sprite=\"coin\">c</b>", "a{b}b{b [coin]}\uFFFC{b}c{}"},
             Case{"<sprite=x><sprite=>", "{[x]}\uFFFC{}<sprite=>"},
             Case{"open <u>to the end", "open {u}to the end"},
             Case{"1 < 2 > 0", "1 < 2 > 0"},
             Case{"a <i>tag</i> of others", "a <i>tag</i> of others"},
             Case{"</b><color=nocolour>x<size=-5>y<size=big>z<link=>",
                  "</b><color=nocolour>x<size=-5>y<size=big>z<link=>"},
             Case{"cut <color=#FF", "cut <color=#FF"},
             Case{"<<b>x</b>", "<{b}x{}"},
             Case{"", ""},
         }) {
        EXPECT_EQ(Read(row.text), row.read);
    }
    EXPECT_EQ(Read("<b>Tom</b>", false), "<b>Tom</b>");
}

}  // namespace
