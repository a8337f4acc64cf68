#include "platform/phone/support_screen.h"

#include "platform/base/clock.h"
#include "platform/device/profile.h"
#include "platform/draw/image.h"
#include "platform/draw/rect_clip.h"
#include "platform/files/files.h"
#include "platform/input/input.h"
#include "platform/phone/help_pages.h"
#include "platform/phone/letters.h"
#include "platform/phone/overlay.h"
#include "platform/text/font.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"
#include "platform/ui/scroll_view.h"
#include "platform/ui/text_field.h"

#include <algorithm>
#include <array>
#include <utility>

namespace engine::phone {

namespace {

constexpr Color kFelt = Color::Hex(0x1D525B), kIvory = Color::Hex(0xFFFAEC), kSand = Color::Hex(0xF3E2BD);
constexpr Color kInk = Color::Hex(0x2A1C13), kSoftInk = Color::Hex(0x6A5642), kFaint = Color::Hex(0x857254);
constexpr float kPageWidth = 2048.0f, kScaleOnLargeScreens = 0.7f;
constexpr float kMargin = 96.0f, kBarHeight = 260.0f, kTabsHeight = 156.0f, kDeskHeight = 300.0f;
constexpr float kWritingSize = 76.0f, kWritingLine = kWritingSize * 1.3f;
constexpr float kMaxWritingLines = 6.0f;  // of a longer message only the last lines are visible
constexpr double kSecondsBetweenLooks = 1.0;
constexpr int kLongestLetter = 500;

constexpr std::array kTabs{"support", "basicRules", "terminology", "generalTips", SupportScreen::kLetters};

// Adds a column that scrolls. Short content is at the edge argFrom: help pages at the top, messages at the bottom.
Build AddScrollingColumn(const Build& argPaper, Edge argFrom) {
    const auto view = argPaper.Picture("view", Fill(), {.color = kIvory.WithAlpha(0.0f)});
    const Build window = view.Add("window", Fill({.bottom = 24, .top = 24}));
    window.Attach<RectClip>();
    const Build content =
        window.Group(Flow::Column, "content", Strip(argFrom, 0), {.padding = 72, .spacing = 32, .stretch = true});
    content.Attach<ContentFit>();
    view.Attach<ScrollView>({.content = content, .viewport = window});
    return content;
}

Label::Parts BodyText(std::string argText, float argSize, Color argColor = kInk) {
    return {.text = std::move(argText), .size = argSize, .color = argColor, .align = Pin::Left};
}

void AddLetter(const Build& argContent, const Letter& argLetter, const HelpTexts& argTexts) {
    const bool isOwn = argLetter.from == Letter::From::Player;
    const Build row = argContent.Group(Flow::Row, "letter", FlowingWide(),
                                       {.padding = isOwn ? Padding(280, 0, 0, 0) : Padding(0, 280, 0, 0)});
    const Build bubble = row.Picture("bubble", FlowingWide(), {.sprite = "rounded", .color = isOwn ? kFelt : kSand})
                             .AsGroup(Flow::Column, {.padding = {56, 40}, .spacing = 8, .stretch = true});
    const std::string who =
        argTexts[isOwn ? "player" : "makers"] + (argLetter.time.empty() ? "" : " · " + argLetter.time);
    bubble.Text("who", FlowingWide(), BodyText(who, 52, isOwn ? kSand : kSoftInk));
    auto text = BodyText(argLetter.text, 76, isOwn ? kIvory : kInk);
    text.hasTags = false;
    text.breaksWords = true;
    bubble.Text("text", FlowingWide(), text);
}

}  // namespace

Ref<SupportScreen> SupportScreen::Open(const std::string& argPage, Action argOnLetters, Action argOnClosed) {
    const HookPause pause;
    const HelpTexts texts;
    const auto ground = OpenOverlay("support").Picture("ground", Fill(), {.color = kFelt});
    const Build room = ground.Add("room", Center({kPageWidth, kPageWidth}));

    const Build bar = room.Add("bar", Strip(Edge::Top, kBarHeight));
    bar.Text("title", Fill({.left = 320, .right = 320}),
             {.text = texts["title"], .size = 104, .color = kIvory, .font = Font::Title(), .smallestSize = 64});
    const auto close = bar.Picture("close", Pinned(Pin::Right, {208, 208}, {kMargin, 0}), {.sprite = "disc_close"});
    const Ref<Button> closes = close.Attach<Button>({.target = close, .pressed = "disc_close_pressed"});

    const Build strip = room.Picture("tabs", Strip(Edge::Top, kTabsHeight, kBarHeight, kMargin), {.sprite = "segments"})
                            .AsGroup(Flow::Row, {.padding = 14, .stretch = true});
    std::vector<Tab> tabs;
    std::vector<Ref<Button>> presses;
    for (const std::string page : kTabs) {
        const auto tab = strip.Picture(page, FlowingWide(kTabsHeight - 28), {.color = kIvory.WithAlpha(0.0f)});
        const auto mark = tab.Picture("mark", Fill(), {.sprite = "segment_chosen", .catchesTouches = false});
        const auto label = tab.Text("name", Fill({.left = 12, .right = 12}),
                                    {.text = page == kLetters ? texts["letters"] : NameOfHelpPage(page),
                                     .size = 64,
                                     .font = Font::Title(),
                                     .wraps = false,
                                     .smallestSize = 40});
        presses.push_back(tab.Attach<Button>({}));
        tabs.push_back({page, mark, label});
    }

    const Build paper = room.Picture(
        "paper", Fill({.left = kMargin, .right = kMargin, .top = kBarHeight + kTabsHeight + 48}), {.sprite = "panel"});
    const Build desk = room.Add("desk", Strip(Edge::Bottom, kDeskHeight, 0, kMargin));
    const auto field =
        desk.Picture("field", Fill({.left = 0, .bottom = 68, .right = 480, .top = 68}), {.sprite = "text_field"});
    const Build lines = field.Add("lines", Fill({.left = 56, .bottom = 32, .right = 56, .top = 32}));
    lines.Attach<RectClip>();
    auto typed = BodyText({}, kWritingSize);
    typed.align = Pin::BottomLeft;
    typed.breaksWords = true;
    const auto text = lines.Text("text", Fill(), typed);
    const auto hint =
        field.Text("hint", Fill({.left = 56, .right = 56}), BodyText(texts["question"], kWritingSize, kFaint));
    const auto caret = field.Picture("caret", Center({6, 104}), {.color = kInk, .catchesTouches = false});
    auto used = BodyText({}, 52, kSand);
    used.align = Pin::Right;
    const auto count = desk.Text("count", Pinned(Pin::BottomRight, {480, 60}, {480 + 56, 10}), used);
    const Ref<TextField> letter = field.Attach<TextField>({.selectable = {.target = field},
                                                           .text = text,
                                                           .placeholder = hint,
                                                           .caret = caret,
                                                           .count = count,
                                                           .characterLimit = kLongestLetter});
    const auto send = desk.Picture("send", Pinned(Pin::BottomRight, {440, 244}, {0, 28}), {.sprite = "button_blue"});
    const auto word =
        send.Text("label", Fill({.left = 20, .right = 20}),
                  {.text = texts["send"], .size = 88, .color = kIvory, .font = Font::Title(), .smallestSize = 56});
    const Ref<Button> sends = send.Attach<Button>({.target = send, .pressed = "button_blue_pressed", .content = word});

    const Ref<SupportScreen> screen = &ground.GetNode().Add<SupportScreen>(Parts{.onLetters = std::move(argOnLetters),
                                                                                 .onClosed = std::move(argOnClosed),
                                                                                 .tabs = std::move(tabs),
                                                                                 .room = room,
                                                                                 .paper = paper,
                                                                                 .desk = desk,
                                                                                 .letter = letter,
                                                                                 .written = text});
    closes->onClick.Add({screen.Get(), &SupportScreen::Close});
    sends->onClick.Add({screen.Get(), &SupportScreen::Send});
    letter->onSubmit.Add({screen.Get(), [screen](const std::string&) { screen->Send(); }});
    for (std::size_t i = 0; i < presses.size(); ++i) {
        presses[i]->onClick.Add({screen.Get(), [screen, page = kTabs[i]] { screen->Show(page); }});
    }
    screen->Show(argPage);
    return screen;
}

void SupportScreen::Show(const std::string& argPage) {
    const bool isNew = std::exchange(page, argPage) != argPage;
    const bool hasLetters = page == kLetters;
    for (const Tab& tab : parts.tabs) {
        tab.mark->SetActive(tab.page == page);
        tab.name->SetColor(tab.page == page ? kIvory : kInk);
    }
    parts.desk->SetActive(hasLetters);
    parts.paper->SetOffsetMin({kMargin, hasLetters ? parts.desk->Size().y : kMargin});
    const HookPause pause;
    const Build paper(*parts.paper);
    if (Node* before = parts.paper->Find("view")) before->Destroy();
    if (hasLetters)
        ShowLetters(paper);
    else
        ShowPage(paper);
    if (hasLetters && isNew) parts.onLetters();
}

void SupportScreen::ShowPage(const Build& argPaper) const {
    const Build content = AddScrollingColumn(argPaper, Edge::Top);
    for (const HelpBlock& block : ReadHelpPage(page)) {
        const bool isTitle = block.kind == HelpBlock::Kind::Title;
        auto text = BodyText(block.text, isTitle ? 120.0f : 76.0f);
        if (isTitle || block.kind == HelpBlock::Kind::Heading) text.font = Font::Title();
        if (block.kind == HelpBlock::Kind::Heading) text.margins.top = 32.0f;
        if (block.kind == HelpBlock::Kind::Item) text.text = "•  " + text.text;
        content.Text("block", FlowingWide(), text);
    }
}

void SupportScreen::ShowLetters(const Build& argPaper) {
    const Build content = AddScrollingColumn(argPaper, Edge::Bottom);
    const HelpTexts texts;
    AddLetter(content, {Letter::From::Makers, {}, texts["welcome"]}, texts);
    const std::vector<Letter> all = letters::ReadAll(files::DataDirectory());
    for (const Letter& letter : all) AddLetter(content, letter, texts);
    lettersShown = all.size();
    letters::MarkRead(files::DataDirectory());
}

void SupportScreen::Send() {
    if (!letters::Write(files::DataDirectory(), Letter::From::Player, parts.letter->Text())) return;
    parts.letter->SetText("");
    Show(kLetters);
}

void SupportScreen::Close() {
    const Action onClosed = std::exchange(parts.onClosed, nullptr);
    CloseOverlay(GetNode());
    onClosed();
}

// Adapts the height to the message that is being written.
void SupportScreen::FitDesk() {
    const float lines = std::clamp(parts.written->PreferredHeight() / kWritingLine, 1.0f, kMaxWritingLines);
    const float height = kDeskHeight + (lines - 1.0f) * kWritingLine;
    if (parts.desk->Size().y == height) return;
    parts.desk->SetSize(Axis::Vertical, height);
    parts.paper->SetOffsetMin({kMargin, height});
}

void SupportScreen::Update() {
    if (TheInput().TakePress(Key::Back)) return Close();
    if (page != kLetters) return;
    FitDesk();
    if (Clock().RealTime() < nextLook) return;
    nextLook = Clock().RealTime() + kSecondsBetweenLooks;
    if (letters::ReadAll(files::DataDirectory()).size() != lettersShown) Show(kLetters);
}

// Limits the width, so that pages are easy to read in portrait and landscape.
void SupportScreen::RectChanged() {
    const Vec2 size = GetRect().Size();
    const bool isLarge = TheDevice().kind == "tablet" || size.x > size.y;
    const float scale = isLarge ? kScaleOnLargeScreens : 1.0f;
    const Edges unsafe = SafeAreaInsets();
    const Vec2 safe{size.x - unsafe.left - unsafe.right, size.y - unsafe.bottom - unsafe.top};
    parts.room->SetLocalScale({scale, scale, 1.0f});
    parts.room->SetSize({std::min(safe.x / scale, kPageWidth), safe.y / scale});
    parts.room->SetAnchoredPosition({(unsafe.left - unsafe.right) / 2.0f, (unsafe.bottom - unsafe.top) / 2.0f});
}

}  // namespace engine::phone
