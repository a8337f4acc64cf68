#include "game/hud/game_header_controller.h"
#include "ui/kit.h"

namespace Tessaron {

namespace {

constexpr Vec2 kCounter{300.0f, 208.0f};
constexpr Vec2 kPileOfTiles{84.0f, 122.5f};
constexpr float kPileFromLeft = 24.0f, kNumberFromPile = 14.0f, kNumberFromRight = 20.0f;
constexpr float kNumberSize = 112.0f;  // two digits fit next to the pile

struct Counter {
    Ref<KRTTMPButton> button;
    Ref<RectNode> face;
    Ref<Label> label;
};

// The node is as wide as a button. The counter in it is wider and extends towards the centre of the screen.
Counter CounterTemplate(const Build& argPosition) {
    const Build root = argPosition.Add("boneyard", Center({kit::kDiscSize, kit::kDiscSize}));
    const auto face = root.Picture("counter", Center(kCounter), {.sprite = "boneyard_counter"});
    face.Picture("tiles", Pinned(Pin::Left, kPileOfTiles, {kPileFromLeft, 0.0f}),
                 {.sprite = "boneyard_tiles", .catchesTouches = false});
    const auto label =
        face.Text("number", Fill({.left = kPileFromLeft + kPileOfTiles.x + kNumberFromPile, .right = kNumberFromRight}),
                  {.text = "0",
                   .size = kNumberSize,
                   .color = kit::kIvory,
                   .font = Font::Title(),
                   .wraps = false,
                   .smallestSize = 64.0f});
    root.Hidden();
    return {root.Attach<KRTTMPButton>({}), face, label};
}

Ref<QDZHeaderElements> HeaderTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build root = argAt.Add("header");
    QDZHeaderElements::Parts parts = HeaderParts(root, argLayout);
    using Elements = QDZHeaderElements;
    parts.buttons[Elements::Right]->GetNode().Destroy();
    const Counter counter = CounterTemplate(Build(*parts.buttonPositions[Elements::Right]));
    parts.buttons[Elements::Right] = counter.button;
    return root.Attach<TessaronHeaderElements>({.header = parts,
                                                .boneyardCounterLabel = counter.label,
                                                .boneyardCounterFace = counter.face,
                                                .headerCenter = parts.bannerBG});
}

}  // namespace

const Template<TessaronHeaderController> kGameHeaderTemplate = ScreenTemplate<TessaronHeaderController>(
    "game/header", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, HeaderTemplate},
                    {{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, HeaderTemplate},
                    {{.device = KRTLayout::Tablet}, HeaderTemplate}});

}  // namespace Tessaron
