#include "game/hud/boneyard_ui_controller.h"
#include "localization/loc_string.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr Vec2 kTile{234.0f, 468.0f};  // for which the tray is made
constexpr Vec2 kTray{1886.0f, 1284.0f};
constexpr float kTitle = 200.0f;  // of the tray's height
constexpr float kRim = 28.0f;
constexpr Color kShade{0.0f, 0.0f, 0.0f, 0.64f};
constexpr float kSoftEdge = 120.0f;
constexpr float kBeyondScreen = 600.0f;  // the shade moves with the tray
// Until the table says where the hand lies.
constexpr float kHand = 1160.0f, kToolbar = 392.0f;

Ref<BoneyardUITileButton> SlotTemplate(Build argAt) {
    const auto slot = argAt.Picture("slot", Center(kTile), {.sprite = "tile_hollow"});
    return slot.Attach<BoneyardUITileButton>({});
}

Ref<BoneyardUIElements> ElementsTemplate(Build argAt, const KRTLayout&) {
    const Build screen = kit::PopupScreen(argAt, "boneyard");
    // Darkens all but the hand, so that the player sees what is to be matched.
    const Build above = screen.Add("aboveHand", Fill({.bottom = kHand}));
    above.Picture("shade",
                  Fill({.left = -kBeyondScreen, .bottom = kSoftEdge, .right = -kBeyondScreen, .top = -kBeyondScreen}),
                  {.color = kShade});
    above.Picture("edge", Strip(Edge::Bottom, kSoftEdge, 0.0f, -kBeyondScreen),
                  {.sprite = "fade", .color = kShade, .kind = Image::Kind::Simple, .catchesTouches = false});
    const Build below = screen.Add("belowHand", Strip(Edge::Bottom, kToolbar));
    below.Picture("shade", Fill({.left = -kBeyondScreen, .bottom = -kBeyondScreen, .right = -kBeyondScreen}),
                  {.color = kShade});

    const auto tray = screen.Picture("tray", Center(kTray), {.sprite = "tray"});
    tray.Text("title", Strip(Edge::Top, kTitle),
              {.text = LocStringExtentions::Get(LocKey::TESSARON_BONEYARD_UI_HEADER),
               .size = kit::kHeadingSize,
               .color = kit::kIvory,
               .font = Font::Title(),
               .wraps = false,
               .smallestSize = kit::kSmallSize});
    const auto hollow = tray.Picture("hollow", Fill({.left = kRim, .bottom = kRim, .right = kRim, .top = kTitle}),
                                     {.sprite = "tray_hollow"});
    return screen.Attach<BoneyardUIElements>(
        {.screen = kit::PopupParts(screen),
         .tray = tray,
         .tileWidth = kTile.x,
         .aboveHand = above,
         .belowHand = below,
         .tileContainerTransform = hollow,
         .boneyardUITileButtonPrefab = Template<BoneyardUITileButton>(SlotTemplate)});
}

}  // namespace

const Template<BoneyardUIController> kBoneyardUITemplate =
    ScreenTemplate<BoneyardUIController>("game/boneyard", {ElementsTemplate});

}  // namespace Tessaron
