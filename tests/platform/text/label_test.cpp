#include "platform/text/label.h"

#include "platform/files/asset_folder.h"
#include "platform/program/headless_run.h"
#include "platform/scene/build.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

using namespace engine;

class Labels : public testing::Test {
protected:
    Label& Add(const Label::Parts& argParts, Vec2 argSize = {1000.0f, 400.0f}) {
        return *Build(TheStage().Root()).Put<Label>("label", Center(argSize), argParts);
    }
    float WidthOf(const char* argText, bool argTabular = false) {
        return Add({.text = argText, .size = 100.0f, .tabularFigures = argTabular}).PreferredWidth();
    }

    HeadlessRun run;
};

TEST_F(Labels, BreakIntoLinesByTheRulesOfTheScript) {
    struct Case {
        const char* text;
        float width;
        int lines;
    };
    for (const Case& row : {
             Case{"one two three", 2000.0f, 1},
             Case{"one two three", 200.0f, 3},
             Case{"one\ntwo\n\nthree", 2000.0f, 4},
             Case{"unbreakable", 100.0f, 1},
             Case{"well-known", 320.0f, 2},
             Case{"多米诺骨牌游戏", 420.0f, 2},
             Case{"好。好。", 200.0f, 2},
             Case{"", 100.0f, 0},
         }) {
        Label& label = Add({.text = row.text, .size = 100.0f}, {row.width, 400.0f});
        EXPECT_EQ(label.LineCount(), row.lines) << row.text;
        EXPECT_FLOAT_EQ(label.PreferredHeight(), 130.0f * static_cast<float>(row.lines)) << row.text;
        label.SetWraps(false);
        EXPECT_EQ(label.LineCount(), row.lines == 4 ? 4 : std::min(row.lines, 1)) << row.text;
    }
}

TEST_F(Labels, BreakOnlyWordsThatAreLongerThanALine) {
    struct Case {
        const char* text;
        float width;
        int lines;
    };
    for (const Case& row : {Case{"unbreakable", 200.0f, 4}, Case{"no unbreakable", 640.0f, 2},
                            Case{"one two", 200.0f, 2}, Case{"unbreakable", 2000.0f, 1}}) {
        const Label& label = Add({.text = row.text, .size = 100.0f, .breaksWords = true}, {row.width, 400.0f});
        EXPECT_EQ(label.LineCount(), row.lines) << row.text;
        EXPECT_LE(label.TextBounds().width, row.width) << row.text;
        EXPECT_NEAR(label.PreferredWidth(), WidthOf(row.text), 0.01f) << row.text;
    }
}

TEST_F(Labels, KeepPhrasesAndWordsWhole) {
    struct Case {
        const char *language, *text;
        int lines;
    };
    // Five letters fit into a line.
    for (const Case& row :
         {Case{"ja-JP", "次のリーグへ", 2}, Case{"ja-JP", "集めて次の", 1}, Case{"ja-JP", "進みましょう", 1},
          Case{"ko-KR", "포인트를 모아", 2}, Case{"zh-CN", "游戏玩法说明帮助设置", 3}}) {
        Font::SetLanguage(row.language);
        const Label& label = Add({.text = row.text, .size = 100.0f}, {510.0f, 400.0f});
        EXPECT_EQ(label.LineCount(), row.lines) << row.text;
    }
    Font::SetLanguage("ko-KR");
    const Label& word = Add({.text = "올라가세요", .size = 100.0f}, {300.0f, 400.0f});
    EXPECT_EQ(word.LineCount(), 1);
    Font::SetLanguage("en");
}

TEST_F(Labels, BreakIntoEvenLinesAfterPunctuation) {
    const char* text = "It is not over yet. If you give up, it earns no points.";
    const Label& uneven = Add({.text = text, .size = 60.0f}, {1300.0f, 400.0f});
    const Label& even = Add({.text = text, .size = 60.0f, .evenLines = true}, {1300.0f, 400.0f});
    EXPECT_EQ(uneven.LineCount(), 2);
    EXPECT_EQ(even.LineCount(), 2);
    EXPECT_GT(uneven.TextBounds().width, 1150.0f);
    const Label& first = Add({.text = "It is not over yet. If you give up,", .size = 60.0f});
    EXPECT_NEAR(even.TextBounds().width, first.PreferredWidth(), 1.0f);
    EXPECT_NEAR(even.TextBounds().Center().x, 0.0f, 2.0f);
    EXPECT_EQ(Add({.text = "", .evenLines = true}).TextBounds().width, 0.0f);
}

TEST_F(Labels, ShrinkToFitTheirRectangle) {
    Label& label = Add({.text = "Victory", .size = 300.0f, .smallestSize = 20.0f}, {600.0f, 400.0f});
    EXPECT_NEAR(label.TextBounds().width, 600.0f, 3.0f);
    label.GetRect().SetSize({5000.0f, 5000.0f});
    EXPECT_EQ(label.FontSize(), 300.0f);
    label.GetRect().SetSize({5000.0f, 65.0f});
    EXPECT_NEAR(label.FontSize(), 50.0f, 0.3f);
    label.GetRect().SetSize({10.0f, 10.0f});
    EXPECT_EQ(label.FontSize(), 20.0f);
    label.SetSizeRange(10.0f, 15.0f);
    label.GetRect().SetSize({500.0f, 500.0f});
    EXPECT_EQ(label.FontSize(), 15.0f);
}

TEST_F(Labels, AlignTheirTextInTheRectangle) {
    Label& label = Add({.text = "Go", .size = 100.0f, .wraps = false}, {800.0f, 400.0f});
    const float width = label.TextBounds().width;
    struct Case {
        Pin align;
        Vec2 middle;
    };
    for (const Case& row : {Case{Pin::Center, {0, 0}}, Case{Pin::TopLeft, {-400 + width / 2, 135}},
                            Case{Pin::BottomRight, {400 - width / 2, -135}}}) {
        label.SetAlign(row.align);
        EXPECT_NEAR(label.TextBounds().Center().x, row.middle.x, 0.01f);
        EXPECT_NEAR(label.TextBounds().Center().y, row.middle.y, 0.01f);
    }
    label.SetMargins({.left = 100.0f});
    label.SetAlign(Pin::Left);
    EXPECT_NEAR(label.TextBounds().x, -300.0f, 0.01f);
}

TEST_F(Labels, HaveDigitsOfEqualWidthIfTabular) {
    EXPECT_NE(WidthOf("111"), WidthOf("888"));
    EXPECT_FLOAT_EQ(WidthOf("111", true), WidthOf("888", true));
    EXPECT_FLOAT_EQ(WidthOf("1,111 +25", true), WidthOf("8,888 +99", true));
    EXPECT_LT(WidthOf("AV"), WidthOf("A") + WidthOf("V")) << "letters are kerned";
}

TEST_F(Labels, FindTheLinkUnderATouch) {
    Label& label = Add(
        {.text = "Read the <link=\"TOS\"><u>terms</u></link> now", .size = 100.0f, .align = Pin::Left, .wraps = false},
        {2000.0f, 200.0f});
    const float before = WidthOf("Read the "), link = WidthOf("terms");
    EXPECT_EQ(label.LinkAt({-1000.0f + before + link * 0.5f, 0.0f}), "TOS");
    EXPECT_EQ(label.LinkAt({-1000.0f + before * 0.5f, 0.0f}), "");
    EXPECT_EQ(label.LinkAt({-1000.0f + before + link * 0.5f, 80.0f}), "");
}

TEST_F(Labels, ShowPicturesWithinTheText) {
    const auto sprite = std::make_shared<Sprite>();
    sprite->size = {300.0f, 100.0f};
    Label& label = Add({.text = "<sprite=\"bar\">", .size = 100.0f}, {340.0f, 400.0f});
    expected_log::Expect("No picture is called bar");
    EXPECT_EQ(label.PreferredWidth(), 0.0f);
    label.SetSprites(std::make_shared<SpriteSet>(SpriteSet{{"bar", sprite}}));
    const float width = label.PreferredWidth();
    EXPECT_NEAR(width, 345.0f, 0.01f);
    label.SetText("<b>A</b> <sprite=\"bar\">");
    EXPECT_EQ(label.LineCount(), 2);
    label.SetWraps(false);
    EXPECT_GT(label.PreferredWidth(), width + 50.0f);
}

TEST_F(Labels, ShowABulletForEachEmoji) {
    for (const char* emoji : {"🎲", "👍🏽", "👨‍👩‍👧"}) {
        Label& label = Add({.text = "a" + std::string(emoji) + emoji + "b", .size = 100.0f});
        EXPECT_NEAR(label.PreferredWidth(), WidthOf("a••b"), 0.01f) << emoji;
        label.SetWraps(false);
        EXPECT_NEAR(label.PreferredWidth(), WidthOf("a••b"), 0.01f) << emoji;
    }
    EXPECT_FLOAT_EQ(WidthOf("1\uFE0F\u20E3"), WidthOf("1")) << "the keycap around the digit is left out";
}

// Letters that no font has would all look the same.
TEST_F(Labels, TakeMissingLettersFromOtherFonts) {
    Camera& camera = TheStage().Root().AddChild("camera").Add<Camera>(Camera::Parts{});
    const Build canvas(
        TheStage().Root().AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    run.Surface().size = {256, 256};
    run.StepSeconds(0.5);
    const auto label = canvas.Put<Label>("letter", Fill(), {.size = 1600.0f});
    std::vector<std::vector<std::uint8_t>> seen;
    for (const char* letter : {"\xEF\xBF\xBE", "g", "я", "ß", "国", "あ", "한"}) {
        label->SetText(letter);
        seen.push_back(run.TakePicture().pixels);
        for (std::size_t i = 0; i + 1 < seen.size(); ++i) EXPECT_NE(seen[i], seen.back()) << letter;
    }

    // The fallback font of a language is removed with the language. Labels whose text was set before must not change.
    const std::string file = Resources().Path() + "/fonts/NotoSansCJK-Bold.ttc";
    Font::AddFallback(Font::Load(file));
    label->SetText("牌");
    const std::vector<std::uint8_t> before = run.TakePicture().pixels;
    Font::RemoveFallback(Font::Load(file));
    EXPECT_EQ(run.TakePicture().pixels, before);
}

}  // namespace
