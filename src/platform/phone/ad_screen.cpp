#include "platform/phone/ad_screen.h"

#include "platform/base/clock.h"
#include "platform/device/screen.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/image.h"
#include "platform/input/input.h"
#include "platform/phone/overlay.h"
#include "platform/scene/build.h"
#include "platform/scene/canvas.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/font.h"
#include "platform/text/label.h"
#include "platform/ui/button.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

namespace engine::phone {

namespace {

constexpr float kSecondsToAppear = 0.25f;
constexpr float kPictureSize = 1280.0f;
constexpr float kWordsWidth = 1800.0f;
constexpr float kTopHeight = 160.0f;

// Breath slowly scales and tilts the picture. Appearance fades the whole screen in.
std::shared_ptr<const AnimationClip> Breath() {
    const Curve swell({{.time = 0.0f, .value = 1.0f}, {.time = 3.0f, .value = 1.05f}, {.time = 6.0f, .value = 1.0f}});
    const Curve sway({{.time = 0.0f, .value = -1.5f}, {.time = 3.0f, .value = 1.5f}, {.time = 6.0f, .value = -1.5f}});
    return std::make_shared<AnimationClip>(
        "breath",
        std::vector<AnimationClip::Track>{{"still", Animated::Scale, swell}, {"still", Animated::RotationZ, sway}},
        true);
}

std::shared_ptr<const AnimationClip> Appearance() {
    return std::make_shared<AnimationClip>(
        "appear",
        std::vector<AnimationClip::Track>{
            {"", Animated::Alpha, Curve({{.time = 0.0f, .value = 0.0f}, {.time = kSecondsToAppear, .value = 1.0f}})}});
}

Ref<Button> AddButton(const Build& argFace, Action argOnClick) {
    const Ref<Button> button = argFace.Attach<Button>({.target = argFace.GetNode().Get<Image>()});
    button->onClick.Add(std::move(argOnClick));
    return button;
}

// Adds a button that opens a row of answers, to test how the game handles them.
void AddMenu(const Build& argGround, const std::vector<AdScreen::Answer>& argAnswers) {
    if (argAnswers.empty()) return;
    constexpr Color kShade{0, 0, 0, 0.35f};
    const auto corner = argGround.Picture("menu", Pinned(Pin::BottomLeft, {104, 104}, {64, 84}),
                                          {.sprite = "rounded", .color = kShade});
    corner.Picture("icon", Center({64, 64}), {.sprite = "icon_menu", .catchesTouches = false});
    const Build row = argGround.Group(Flow::Row, "answers", Pinned(Pin::BottomLeft, {1700, 104}, {200, 84}),
                                      {.spacing = 24, .align = Pin::Left});
    for (const AdScreen::Answer& answer : argAnswers) {
        const auto chip = row.Picture(answer.name, Flowing(340, 104), {.sprite = "rounded", .color = kShade});
        chip.Text("text", Fill({.left = 24, .right = 24}),
                  {.text = answer.name, .size = 52, .wraps = false, .smallestSize = 30});
        AddButton(chip, answer.onChosen);
    }
    row.Hidden();
    AddButton(corner, [row = Ref<Node>(row)] { row->SetActive(!row->IsActive()); });
}

}  // namespace

Ref<AdScreen> AdScreen::Open(const Look& argLook, Callback<void(bool)> argOnClosed, Action argOnClicked) {
    const HookPause pause;
    const Advert& advert = argLook.advert;
    const bool isVideo = argLook.kind == Kind::Video;
    const Build canvas = OpenOverlay("advertisement");
    const auto ground = canvas.Picture("ground", Fill(), {.color = advert.ground});
    ground.Attach<CanvasGroup>();
    ground.Attach<ClipPlayer>({.clip = Appearance()});

    const Build picture = ground.Add("picture", Center({kPictureSize, kPictureSize}));
    picture.Picture("still", Fill(), {.sprite = advert.picture, .catchesTouches = false});
    picture.Attach<ClipPlayer>({.clip = Breath()});

    const Build words = ground.Add("words", Center({kWordsWidth, 640}));
    words.Text("title", Strip(Edge::Top, 200),
               {.text = advert.title, .size = 176, .color = advert.ink, .font = Font::Title(), .smallestSize = 90});
    words.Text("words", Strip(Edge::Top, 120, 210),
               {.text = advert.words, .size = 92, .color = advert.ink, .smallestSize = 50});
    const auto act =
        words.Picture("act", Pinned(Pin::Bottom, {720, 200}), {.sprite = "rounded", .color = advert.button});
    act.Text("label", Fill(),
             {.text = advert.callToAction, .size = 92, .color = Color::Hex(0xFFFAEC), .font = Font::Title()});
    AddButton(act, std::move(argOnClicked));

    const Build bar = ground.Add("bar", Strip(Edge::Top, kTopHeight, 0, 64));
    const auto chip = [&](const char* argName, const Place& argPlace) {
        return bar.Picture(argName, argPlace,
                           {.sprite = "rounded", .color = {0, 0, 0, 0.35f}, .catchesTouches = false});
    };
    const auto about = chip("about", Pinned(Pin::Left, {argLook.isPersonal ? 860.0f : 500.0f, 104}));
    about.Picture("sound", Pinned(Pin::Left, {72, 72}, {24, 0}),
                  {.sprite = argLook.isLoud ? "icon_sound" : "icon_sound_off", .catchesTouches = false});
    about.Text("text", Fill({.left = 112, .right = 24}),
               {.text = argLook.isPersonal ? "Advertisement, picked for you" : "Advertisement",
                .size = 52,
                .align = TextAlign::Left,
                .wraps = false,
                .smallestSize = 30});
    const auto countdown = chip("countdown", Pinned(Pin::Right, {480, 104}, {isVideo ? 176.0f : 0.0f, 0}))
                               .Text("text", Fill(), {.size = 52, .wraps = false, .tabularFigures = true});
    const auto close =
        bar.Picture("close", Pinned(Pin::Right, {144, 144}), {.sprite = "circle", .color = {0, 0, 0, 0.35f}});
    close.Picture("cross", Center({80, 80}), {.sprite = "icon_close", .catchesTouches = false});
    const auto progress = ground.Picture("progress", Strip(Edge::Bottom, 20),
                                         {.sprite = "white",
                                          .color = advert.button,
                                          .kind = Image::Kind::Filled,
                                          .catchesTouches = false,
                                          .fillAmount = 0.0f});

    const Ref<AdScreen> screen = &ground.GetNode().Add<AdScreen>(Parts{.kind = argLook.kind,
                                                                       .seconds = argLook.seconds,
                                                                       .onClosed = std::move(argOnClosed),
                                                                       .picture = picture,
                                                                       .words = words,
                                                                       .bar = bar,
                                                                       .countdown = countdown,
                                                                       .close = close,
                                                                       .progress = progress});
    AddButton(close, {screen.Get(), &AdScreen::Close});
    AddMenu(ground, argLook.answers);
    screen->ShowTimeLeft();
    return screen;
}

void AdScreen::End() {
    secondsLeft = 0.0f;
    Close();
}

void AdScreen::CloseSilently() {
    parts.onClosed = nullptr;
    Close();
}

void AdScreen::Close() {
    const Callback<void(bool)> onClosed = std::exchange(parts.onClosed, nullptr);
    CloseOverlay(GetNode());
    onClosed(secondsLeft <= 0.0f);
}

void AdScreen::Update() {
    secondsLeft = std::max(0.0f, secondsLeft - Clock().RealDelta());
    ShowTimeLeft();
    // The key is consumed even if the ad cannot be closed yet, so that the game below does not react to it.
    if (TheInput().TakePress(Key::Back) && parts.close->IsActive()) Close();
}

void AdScreen::ShowTimeLeft() {
    const bool isOver = secondsLeft <= 0.0f;
    const bool isVideo = parts.kind == Kind::Video;
    const std::string seconds = std::to_string(static_cast<int>(std::ceil(secondsLeft)));
    parts.progress->fillAmount = 1.0f - secondsLeft / parts.seconds;
    parts.countdown->SetText(isVideo ? (isOver ? "Reward earned" : "Reward in " + seconds) : "Goes on in " + seconds);
    parts.countdown->GetNode().Parent()->SetActive(isVideo || !isOver);
    parts.close->SetActive(isVideo || isOver);
}

void AdScreen::RectChanged() {
    const Vec2 size = GetRect().Size();
    // Picture and text are one above the other or side by side, whichever makes them larger.
    const float portraitScale = (size.y - 900.0f) / (kPictureSize + 500.0f);
    const float landscapeScale = std::min(size.y / 1700.0f, size.x * 0.5f / kWordsWidth);
    const bool isPortrait = portraitScale > landscapeScale;
    const float scale = std::min(1.0f, std::max(portraitScale, landscapeScale));
    for (RectNode* part : {parts.picture.Get(), parts.words.Get()}) part->SetLocalScale({scale, scale, 1.0f});
    parts.picture->SetAnchoredPosition(isPortrait ? Vec2{0.0f, 360.0f * scale} : Vec2{-size.x * 0.24f, -40.0f});
    parts.words->SetAnchoredPosition(isPortrait ? Vec2{0.0f, -800.0f * scale} : Vec2{size.x * 0.24f, -40.0f});

    parts.bar->SetAnchoredPosition({parts.bar->AnchoredPosition().x, -SafeAreaInsets().top - 64.0f});
}

Ref<Node> OpenBanner(const Advert& argAdvert, int argPosition, bool argIsTablet, Action argOnClicked) {
    constexpr float kAspect = 6.4f;
    constexpr float kPixelsPerInch = 160.0f;  // the density for which the height below is given
    const HookPause pause;
    const Build canvas = OpenOverlay("banner", Overlay::Strip);
    const float unitsPerPixel = 1.0f / canvas.GetNode().Get<Canvas>()->PixelsPerUnit();
    const float height = (argIsTablet ? 90.0f : 50.0f) * TheScreen().Density() / kPixelsPerInch * unitsPerPixel;
    const Edges unsafe = SafeAreaInsets();
    constexpr std::array kPins{Pin::TopLeft,    Pin::Top,    Pin::TopRight,   Pin::Center,
                               Pin::BottomLeft, Pin::Bottom, Pin::BottomRight};
    const Build room = canvas.Add("room", Fill({.bottom = unsafe.bottom, .top = unsafe.top}));
    const auto strip =
        room.Picture("strip", Pinned(kPins.at(static_cast<std::size_t>(argPosition)), {height * kAspect, height}),
                     {.sprite = std::string(argAdvert.picture) + "_banner"});
    AddButton(strip, std::move(argOnClicked));
    return canvas.GetNode().Parent();
}

}  // namespace engine::phone
