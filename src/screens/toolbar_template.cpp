#include "screens/toolbar_controller.h"
#include "ui/image_flasher.h"
#include "ui/kit.h"
#include "ui/press_release_tmp_button.h"

namespace QDZ {

namespace {

// Heights without the buffer that is always kept below the bar.
constexpr float kToolbarHeight = 372.0f;
constexpr float kTabletToolbarHeight = 260.0f;
constexpr float kLandscapeToolbarHeight = 232.0f;
constexpr float kBrassLine = 8.0f;
constexpr Color kBrass = Color::Hex(0xC9963F);
constexpr float kBetweenSlots = 384.0f;
constexpr float kNameHeight = 64.0f;
constexpr float kRoomAroundName = 18.0f;  // above and below, for letters of any script
constexpr float kDiscToName = 11.0f;
constexpr Color kDisabledNameColor = Color::Hex(0xB39F86);

float HeightFor(const KRTLayout& argLayout) {
    if (kit::IsPortraitPhone(argLayout)) return kToolbarHeight;
    return argLayout.orientation == KRTLayout::Landscape ? kLandscapeToolbarHeight : kTabletToolbarHeight;
}

// A round picture with its name below. The whole area reacts to taps.
Ref<KRTTMPButton> Slot(const Build& argAt, Vec2 argPosition, float argHeight) {
    const float free = argHeight - kit::kDiscSize - kNameHeight - kDiscToName;
    const Build slot = argAt.Add("slot", Center({kBetweenSlots, argHeight}, argPosition));
    slot.Picture("touch", Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
    const auto disc = slot.Picture("disc", Pinned(Pin::Top, {kit::kDiscSize, kit::kDiscSize}, {0.0f, free * 0.43f}),
                                   {.sprite = "disc"});
    const auto name = slot.Text("name",
                                Pinned(Pin::Bottom, {kBetweenSlots, kNameHeight + 2.0f * kRoomAroundName},
                                       {0.0f, free * 0.57f - kRoomAroundName}),
                                {.size = kit::kSmallSize, .color = kit::kIvory, .wraps = false, .smallestSize = 44});
    slot.Attach<KRTImageFlasher>({.graphic = disc, .flashFullIntensityColor = kit::kFlash});
    const Ref<KRTPressReleaseTMPButton> button =
        slot.Attach<KRTPressReleaseTMPButton>({.button = {.target = disc, .pressed = "disc_pressed"}, .label = name});
    button->SetLabelColor(kit::kIvory, kDisabledNameColor);
    return button;
}

Ref<QDZToolbarElements> ToolbarTemplate(Build argAt, const KRTLayout& argLayout) {
    const float height = HeightFor(argLayout);
    const Build root = argAt.Add("toolbar");
    const Build bar = root.Add("bar", Strip(Edge::Bottom, height));
    bar.Picture("rail",
                Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                {.sprite = "toolbar"});
    const float scale = kit::BarScaleFor(argLayout);
    const Build slots = kit::PhoneUnits(bar, scale);
    std::array<Ref<KRTTMPButton>, 5> buttons;
    for (int i = 0; i < 5; ++i) {
        const Vec2 place{kBetweenSlots * static_cast<float>(i - 2), 0.0f};
        buttons[static_cast<std::size_t>(i)] = Slot(slots, place, height / scale);
    }
    return root.Attach<QDZToolbarElements>({.toolbarContainerRect = bar, .buttonParent = slots, .buttons = buttons});
}

// Placed at the right edge. HandleHandednessChanged moves it for left-handed players.
Ref<QDZToolbarElements> VerticalToolbarTemplate(Build argAt, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const Build root = argAt.Add("toolbar");
    const Build bar = root.Add("bar", Strip(Edge::Right, kBetweenSlots * scale));
    bar.Picture("rail", Fill({.bottom = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}), {.sprite = "toolbar"});
    for (const Edge side : {Edge::Left, Edge::Right})  // one of them is at the edge of the screen
        bar.Picture("line", Strip(side, kBrassLine), {.sprite = "white", .color = kBrass});
    const Build slots = kit::PhoneUnits(bar, scale);
    std::array<Ref<KRTTMPButton>, 5> buttons;
    for (int i = 0; i < 5; ++i)
        buttons[static_cast<std::size_t>(i)] =
            Slot(slots, {0.0f, kToolbarHeight * static_cast<float>(2 - i)}, kToolbarHeight);
    return root.Attach<QDZVerticalToolbarElements>(
        {.toolbarContainerRect = bar, .buttonParent = slots, .buttons = buttons});
}

}  // namespace

const Template<QDZToolbarController> kToolbarTemplate =
    ScreenTemplate<QDZToolbarController>("screens/toolbar", kit::PerOrientation(ToolbarTemplate));
const Template<QDZToolbarController> kVerticalToolbarTemplate =
    ScreenTemplate<QDZToolbarController>("screens/vertical_toolbar", kit::PerOrientation(VerticalToolbarTemplate));

}  // namespace QDZ
