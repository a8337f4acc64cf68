#include "ui/kit_controls.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/clip_player.h"
#include "platform/draw/rect_clip.h"
#include "platform/scene/canvas_group.h"
#include "ui/fading_scrollbar.h"
#include "ui/input_blocker.h"
#include "ui/screen_fitting.h"
#include "ui/ui_manager.h"

#include <memory>
#include <utility>

namespace KRT::kit {

namespace {

constexpr float kSegmentHeight = 128.0f;
constexpr float kTouchHeight = 240.0f;  // enough for a finger
constexpr int kSegmentPadding = 14;

Ref<KRTToggle> Segment(const Build& argAt, float argWidth) {
    const auto segment = argAt.Put<KRTNonDrawableGraphic>("option", Flowing(argWidth, kSegmentHeight));
    constexpr float kBeyond = (kTouchHeight - kSegmentHeight) / 2.0f;
    segment.Put<KRTNonDrawableGraphic>("touch", Fill({.bottom = -kBeyond, .top = -kBeyond}));
    const auto chosen = segment.Picture("chosen", Fill(), {.sprite = "segment_chosen", .catchesTouches = false});
    const auto label = segment.Text("label", Fill({.left = 24, .right = 24}),
                                    {.size = kButtonSize, .font = Font::Title(), .wraps = false, .smallestSize = 48});
    return segment.Attach<KRTToggle>({.toggle = {.mark = chosen},
                                      .label = label,
                                      .colorTargets = {{.graphic = label,
                                                        .activeOnColor = kIvory,
                                                        .activeOffColor = kInk,
                                                        .inactiveOnColor = kIvory,
                                                        .inactiveOffColor = kDisabledInk}}});
}

const std::shared_ptr<const AnimationClip>& Turning() {
    static const auto clip = std::make_shared<const AnimationClip>(
        "turning",
        std::vector<AnimationClip::Track>{{"", Animated::RotationZ, Curve::Linear({{0.0f, 0.0f}, {1.0f, -360.0f}})}},
        true);
    return clip;
}

}  // namespace

Built<KRTTMPButton> CornerCloseButton(const Build& argScreen, const KRTLayout& argLayout) {
    const Vec2 fromCorner = IsPortraitPhone(argLayout) ? Vec2{40.0f, 328.0f} : Vec2{44.0f, 44.0f};
    const Build units = PhoneUnits(argScreen, BarScaleFor(argLayout));
    Node* panel = argScreen.GetNode().Find("panel");
    if (panel && IsPortraitPhone(argLayout)) panel->Get<KRTPanelFit>()->ReserveTop(fromCorner.y + kDiscSize);
    return DiscButton(units, "close", Pinned(Pin::TopRight, {kDiscSize, kDiscSize}, fromCorner), "disc_close");
}

Built<KRTToggle> Switch(const Build& argAt, std::string argName, bool argIsOn) {
    const auto off = argAt.Picture(std::move(argName), Flowing(), {.sprite = "toggle_off"});
    const auto on = off.Picture("on", Fill(), {.sprite = "toggle_on", .catchesTouches = false});
    const auto knob = off.Picture("knob", Center({104, 104}), {.sprite = "toggle_knob", .catchesTouches = false});
    const Ref<KRTToggle> toggle =
        off.Attach<KRTToggle>({.toggle = {.selectable = {.target = off}, .mark = on, .knob = knob, .isOn = argIsOn}});
    return {off.GetNode(), *toggle};
}

Built<KRTToggleGroup> Choice(const Build& argAt, std::string argName, float argOptionWidth) {
    const Build row = argAt.Picture(std::move(argName), Flowing(), {.sprite = "segments"})
                          .AsGroup(Flow::Row, {.padding = kSegmentPadding});
    const Ref<KRTToggle> first = Segment(row, argOptionWidth);
    const Ref<KRTToggle> last = Segment(row, argOptionWidth);
    const Ref<KRTToggleGroup> group = row.Attach<KRTToggleGroup>(
        {.leftEndToggle = first, .rightEndToggle = last, .middleToggle = Template<KRTToggle>([=](Build argRow) {
                                                             return Segment(argRow, argOptionWidth);
                                                         })});
    return {row.GetNode(), *group};
}

Built<KRTHorizontalFill> ProgressBar(const Build& argAt, std::string argName, const Place& argPlace,
                                     float argFillAmount) {
    constexpr float kInset = 10.0f;
    constexpr float kRoundEnds = 56.0f;
    const auto track = argAt.Picture(std::move(argName), argPlace, {.sprite = "progress_track"});
    const auto bar =
        track.Add("room", Fill(kInset)).Picture("bar", Fill(), {.sprite = "progress_fill", .catchesTouches = false});
    const Ref<KRTHorizontalFill> fill =
        bar.Attach<KRTHorizontalFill>({.fillAmount = argFillAmount, .minimumWidth = kRoundEnds});
    return {track.GetNode(), *fill};
}

Built<TextField> TextLine(const Build& argAt, std::string argName, const Place& argPlace, bool argShowsCount) {
    const auto field = argAt.Picture(std::move(argName), argPlace, {.sprite = "text_field"});
    const auto typed = field.Text("text", Fill({.left = 56, .right = argShowsCount ? 320.0f : 56.0f}),
                                  {.size = kButtonSize, .color = kInk, .align = Pin::Left, .wraps = false});
    const auto count = field.Text("count", Fill({.right = 56}),
                                  {.size = kSmallSize, .color = kSoftInk, .align = Pin::Right, .wraps = false});
    count->SetEnabled(argShowsCount);
    const auto caret =
        field.Picture("caret", Center({6, 104}), {.color = Color::Hex(0x295C8F), .catchesTouches = false});
    const Ref<TextField> input =
        field.Attach<TextField>({.selectable = {.target = field}, .text = typed, .caret = caret, .count = count});
    return {field.GetNode(), *input};
}

List ScrollingList(const Build& argAt, std::string argName, const Place& argPlace, const FlowGroup::Parts& argColumn) {
    const auto view = argAt.Put<KRTNonDrawableGraphic>(std::move(argName), argPlace);
    const Build window = view.Add("window");
    window.Attach<RectClip>();
    const Build content = window.Group(Flow::Column, "content", Strip(Edge::Top, 0), argColumn);
    content.Attach<ContentFit>();
    const auto bar = view.Add("track", Strip(Edge::Right, 16, 8, 16))
                         .Picture("bar", Fill(), {.sprite = "scroll_bar", .catchesTouches = false});
    const Ref<ScrollView> scrollView =
        view.Attach<ScrollView>({.content = content, .viewport = window, .verticalBar = bar});
    bar.Attach<KRTFadingScrollbar>(
        {.targetScrollingArea = scrollView, .targetImage = bar, .colorVisible = kInk.WithAlpha(0.5f)});
    return {content, scrollView};
}

Built<Image> Spinner(const Build& argAt, std::string argName, const Place& argPlace, Color argColor) {
    const auto spinner =
        argAt.Picture(std::move(argName), argPlace, {.sprite = "spinner", .color = argColor, .catchesTouches = false});
    spinner.Attach<ClipPlayer>({.clip = Turning()});
    return spinner;
}

Ref<KRTLoadingIndicator> LoadingIndicatorTemplate(Build argAt) {
    const Build screen = argAt.Add("loading");
    const auto blocker = screen.Put<KRTNonDrawableGraphic>("blocker", Fill());
    const Build visuals = screen.Add("visuals");
    visuals.Attach<CanvasGroup>();
    const Build room = visuals.Add("room");
    const float scale = ScaleFor(KRTUIManager::currentLayout);
    const Build plate =
        room.Picture("plate", Center(), {.sprite = "score_card"}).AsGroup(Flow::Column, {.padding = 96, .spacing = 72});
    plate.GetNode().SetLocalScale({scale, scale, 1.0f});
    Spinner(plate, "spinner", Flowing());
    const auto cancel = TextButton(plate, "cancel", Flowing(560, kButtonHeight), ButtonColor::Grey,
                                   LocStringExtentions::Get(LocKey::QDZ_CANCEL));
    return screen.Attach<KRTLoadingIndicator>({.inputBlocker = blocker,
                                               .visuals = visuals,
                                               .safeAreaContainer = room,
                                               .cancelButton = cancel,
                                               .presentationTarget = visuals,
                                               .presentationParams = presentation::Rise()});
}

}  // namespace KRT::kit
