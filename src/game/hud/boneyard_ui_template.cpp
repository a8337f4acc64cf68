#include "game/hud/boneyard_ui_controller.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "ui/input_blocker.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr float kTitle = 112.0f;  // height of the title in the tray
constexpr float kRim = 16.0f;
constexpr Color kShade{0.0f, 0.0f, 0.0f, 0.64f};
constexpr float kSoftEdge = 120.0f;
// Defaults until the hand is positioned by the table.
constexpr float kHand = 1160.0f, kToolbar = 392.0f;

Ref<BoneyardUITileButton> SlotTemplate(Build argAt) {
    const auto slot = argAt.Picture("slot", Center(Vec2()), {.sprite = "tile_hollow", .catchesTouches = false});
    const Build touched = slot.Add("touched", Center(Vec2()));
    touched.Attach<KRTNonDrawableGraphic>();
    return slot.Attach<BoneyardUITileButton>({.touched = touched});
}

Ref<BoneyardUIElements> BoneyardTemplate(Build argAt, const KRTLayout& argLayout) {
    const float scale = kit::BarScaleFor(argLayout);
    const float title = kTitle * scale, rim = kRim * scale;
    const Build screen = kit::PopupScreen(argAt, "boneyard");
    // Darkens everything except the hand, so that the player still sees its tiles clearly.
    const Build above = screen.Add("aboveHand", Fill({.bottom = kHand}));
    above.Picture("shade",
                  Fill({.left = -kit::kBeyondScreen,
                        .bottom = kSoftEdge,
                        .right = -kit::kBeyondScreen,
                        .top = -kit::kBeyondScreen}),
                  {.color = kShade});
    above.Picture("edge", Strip(Edge::Bottom, kSoftEdge, 0.0f, -kit::kBeyondScreen),
                  {.sprite = "fade", .color = kShade, .kind = Image::Kind::Simple, .catchesTouches = false});
    const Build below = screen.Add("belowHand", Strip(Edge::Bottom, kToolbar));
    below.Picture("shade",
                  Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                  {.color = kShade});

    const auto tray = screen.Picture("tray", Center(Vec2()), {.sprite = Picture("tray").sprite->Scaled(scale)});
    tray.Text("title", Strip(Edge::Top, title),
              {.text = LocStringExtentions::Get(LocKey::TESSARON_BONEYARD_UI_HEADER),
               .size = kit::kButtonSize * scale,
               .color = kit::kIvory,
               .font = Font::Title(),
               .wraps = false,
               .smallestSize = kit::kSmallSize * scale});
    const auto hollow = tray.Picture("hollow", Fill({.left = rim, .bottom = rim, .right = rim, .top = title}),
                                     {.sprite = Picture("tray_hollow").sprite->Scaled(scale)});
    return screen.Attach<BoneyardUIElements>(
        {.screen = kit::PopupParts(screen),
         .tray = tray,
         .trayRims = {2.0f * rim, rim + title},
         .scale = scale,
         .aboveHand = above,
         .belowHand = below,
         .tileContainerTransform = hollow,
         .boneyardUITileButtonPrefab = Template<BoneyardUITileButton>(SlotTemplate)});
}

}  // namespace

const Template<BoneyardUIController> kBoneyardUITemplate =
    ScreenTemplate<BoneyardUIController>("game/boneyard", kit::PerOrientation(BoneyardTemplate));

}  // namespace Tessaron
