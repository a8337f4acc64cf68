#include "painting.h"

#include "platform/draw/draw_list.h"
#include "platform/draw/image.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/draw/particles.h"
#include "platform/draw/rect_clip.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/layers.h"
#include "support/expected_log.h"

#include <stdexcept>

namespace {

using namespace painting;

using Order = Painting;

Node& AddMesh(unsigned argColor, float argZ, int argLayer) {
    Node& node = TheStage().Root().AddChild("mesh");
    node.SetLayer(argLayer);
    node.SetPosition({0.0f, 0.0f, argZ});
    const auto mesh = Mesh::Quad(100.0f, 100.0f);
    mesh->SetColor(Color::Hex(argColor));
    node.Add<MeshRenderer>(MeshRenderer::Parts{.mesh = mesh, .material = std::make_shared<Material>()});
    return node;
}

Node& Cover(Node& argCanvas, unsigned argColor) {
    return Build(argCanvas).Put<Image>("cover", Fill(), {.color = Color::Hex(argColor)}).GetNode();
}

TEST_F(Order, DrawsBackgroundTableInterfaceAndOverlayInThisOrder) {
    // Added to the tree from front to back, so that the order of the tree alone would give a wrong picture.
    AddCamera({.layers = 1u << layer::kOverlay, .order = 20}).GetNode().SetPosition({0.0f, 0.0f, -20.0f});
    AddCamera({.layers = 1u << layer::kTile, .order = 5}).GetNode().SetPosition({0.0f, 0.0f, -20.0f});
    Camera& background = AddCamera({.layers = 0, .order = 1});
    struct Layer {
        unsigned color;
        Node* node;
    };
    const std::vector<Layer> layers{
        {0x100000, &AddMesh(0x100000, 0.0f, layer::kOverlay)},
        {0x200000, &Cover(AddCanvas({.camera = camera, .order = 2}), 0x200000)},
        {0x300000, &Cover(*canvas, 0x300000)},
        {0x400000, &AddMesh(0x400000, -5.0f, layer::kTile)},
        {0x500000, &AddMesh(0x500000, -0.1f, layer::kTile)},
        {0x600000, &AddMesh(0x600000, 0.1f, layer::kTile)},
        {0x700000, &Cover(AddCanvas({.camera = &background}), 0x700000)},
    };
    for (const Layer& layer : layers) {
        EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 128, 128), layer.color));
        layer.node->SetActive(false);
    }
    EXPECT_EQ(ColorAt(run.TakePicture(), 128, 128), 0u);
}

TEST_F(Order, SortsTilesAndEffectsOnTheTableByDepth) {
    AddCamera({.layers = 1u << layer::kTile}).GetNode().SetPosition({0.0f, 0.0f, -20.0f});
    AddMesh(0x00FF00, -1.0f, layer::kTile);
    Node& effect = TheStage().Root().AddChild("effect");
    effect.SetLayer(layer::kTile);
    effect
        .Add<ParticleEffect>(
            ParticleEffect::Parts{.colors = {Color::Hex(0xFF0000)}, .burst = 1, .life = 10.0f, .size = 10.0f})
        .Play();
    effect.SetPosition({0.0f, 0.0f, 0.0f});
    EXPECT_EQ(ColorAt(run.TakePicture(), 128, 128), 0x00FF00u);
    effect.SetPosition({0.0f, 0.0f, -2.0f});
    EXPECT_EQ(ColorAt(run.TakePicture(), 128, 128), 0xFF0000u);
}

TEST_F(Order, OfSiblingsFollowsTheTree) {
    Node& first = Cover(*canvas, 0xFF0000);
    Cover(*canvas, 0x00FF00);
    EXPECT_EQ(ColorAt(run.TakePicture(), 10, 10), 0x00FF00u);
    first.SetAsLastSibling();
    EXPECT_EQ(ColorAt(run.TakePicture(), 10, 10), 0xFF0000u);
}

TEST_F(Order, ContinuesAfterAGraphicThatThrows) {
    struct Broken : Graphic {
        void Draw(DrawList&, Color) override { throw std::runtime_error("deliberate"); }
    };
    canvas->Add<Broken>();
    Cover(*canvas, 0x00FF00);
    expected_log::Expect("deliberate");
    EXPECT_EQ(ColorAt(run.TakePicture(), 10, 10), 0x00FF00u);
}

TEST_F(Order, MultipliesTheAlphaOfAllGroupsAbove) {
    const Build outer = At().Add("outer");
    outer.Attach<CanvasGroup>({.alpha = 0.5f});
    const Build inner = outer.Add("inner");
    Ref<CanvasGroup> group = inner.Attach<CanvasGroup>({.alpha = 0.5f});
    inner.Put<Image>("white", Fill(), {});
    EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 5, 5), 0x404040));
    group->SetIgnoresParents(true);
    EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 5, 5), 0x808080));
}

TEST_F(Order, FadesAGroupAsAWhole) {
    Cover(*canvas, 0x0000FF);
    const Build group = At().Add("group");
    const Ref<CanvasGroup> fade = group.Attach<CanvasGroup>({.alpha = 0.5f});
    group.Put<Image>("below", Pixels(0, 0, 200, 200), {.color = Color::Hex(0xFF0000)});
    const Build inner = group.Add("inner");
    const Ref<CanvasGroup> innerFade = inner.Attach<CanvasGroup>({});
    inner.Put<Image>("middle", Pixels(50, 50, 100, 100), {.color = Color::Hex(0xFFFFFF)});
    inner.Put<Image>("above", Pixels(50, 50, 100, 100), {.color = Color::Hex(0x00FF00)});
    const Bitmap half = run.TakePicture();
    EXPECT_TRUE(IsLike(ColorAt(half, 1, 199), 0x800080));
    EXPECT_TRUE(IsLike(ColorAt(half, 100, 100), 0x008080));
    EXPECT_TRUE(IsLike(ColorAt(half, 201, 100), 0x0000FF));
    innerFade->SetAlpha(0.5f);
    EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 100, 100), 0x404080)) << "a group within a group";
    fade->SetAlpha(0.0f);
    EXPECT_EQ(ColorAt(run.TakePicture(), 100, 100), 0x0000FFu);
}

// Such as a particle effect whose material contains the alpha of the groups.
TEST_F(Order, DoesNotFadeGraphicsThatFadeThemselves) {
    const Build group = At().Add("group");
    group.Attach<CanvasGroup>({.alpha = 0.5f});
    group.Put<Image>("one", Pixels(0, 0, 50, 50), {});
    const auto other = group.Put<Image>("other", Pixels(100, 100, 50, 50), {});
    other->fadesWithGroups = false;
    other->SetAlpha(0.5f);
    EXPECT_TRUE(IsLike(ColorAt(run.TakePicture(), 120, 120), 0x808080));
}

TEST_F(Order, ClipsHideEverythingOutsideOfThem) {
    const Build view = At().Add("view", Pixels(50, 50, 100, 100));
    view.Attach<RectClip>();
    const Build inner = view.Add("inner", Pixels(50, -20, 100, 100));
    inner.Attach<RectClip>();
    const auto white = inner.Put<Image>("white", Fill(-400.0f), {});
    const auto isSeen = [&](int argX, int argY) { return ColorAt(run.TakePicture(), argX, argY) != 0; };
    const auto expectEdges = [&] {
        struct Case {
            int x, y;
            bool isSeen;
        };
        for (const Case& row : {Case{101, 51, true}, Case{148, 128, true}, Case{98, 100, false}, Case{152, 100, false},
                                Case{125, 48, false}, Case{125, 132, false}}) {
            EXPECT_EQ(isSeen(row.x, row.y), row.isSeen) << row.x << ", " << row.y;
        }
    };
    expectEdges();
    white.GetNode().SetLocalEuler({0.0f, 0.0f, 30.0f});
    expectEdges();
    white.GetNode().SetActive(false);
    AddMesh(0xFFFFFF, 0.0f, layer::kTile).SetParent(inner.GetNode());
    AddCamera({.layers = 1u << layer::kTile}).GetNode().SetPosition({0.0f, 0.0f, -20.0f});
    expectEdges();
}

TEST_F(Order, CombinesGraphicsIntoFewDrawCalls) {
    DrawList list;
    list.Clear(256, 256);
    list.SetSpace(Transform());
    list.SetWindow({-1, -1, 2, 2});
    list.SetMaterial(nullptr);
    const auto add = [&](const Texture* argTexture) { list.AddQuad(argTexture, {0, 0, 0.1f, 0.1f}, {0, 0, 1, 1}, {}); };
    std::vector<std::shared_ptr<Texture>> textures;
    for (int i = 0; i < 5; ++i) textures.push_back(Pattern({"r"}));
    for (int i = 0; i < 400; ++i) {
        add(textures[static_cast<std::size_t>(i % 4)].get());
        add(nullptr);
    }
    EXPECT_EQ(list.DrawCallCount(), 1);
    add(textures[4].get());
    add(textures[0].get());
    EXPECT_EQ(list.DrawCallCount(), 2);
    list.AddQuad(textures[1].get(), {5, 5, 1, 1}, {0, 0, 1, 1}, {});
    EXPECT_EQ(list.DrawCallCount(), 2) << "invisible quads need no draw call";
}

}  // namespace
