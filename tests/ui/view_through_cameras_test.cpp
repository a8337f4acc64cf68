#include "ui/node_functions.h"
#include "ui/oblique_projection_camera.h"
#include "ui/quad_mesh.h"
#include "ui/rect_node_functions.h"
#include "ui/screen_fitting.h"
#include "ui/synchronized_text.h"
#include "ui/view_fixture.h"

namespace KRT {
namespace {

void ExpectNear(Vec3 argA, Vec3 argB) {
    EXPECT_LT((argA - argB).Length(), 0.01f) << argA.x << ", " << argA.y << ", " << argA.z;
}

class World : public ViewTest {
protected:
    World() : camera(root.AddChild("camera").Add<Camera>(Camera::Parts{.halfHeight = 5.0f, .isMain = true})) {}

    Camera& camera;
};

TEST_F(World, ShiftsPointsByTheirDepthInAnObliqueProjection) {
    const Vec3 places[] = {{1.0f, 2.0f, 10.0f}, {1.0f, 2.0f, 30.0f}};
    const Vec3 straight[] = {camera.WorldToScreen(places[0]), camera.WorldToScreen(places[1])};
    auto& slanted = camera.GetNode().Add<KRTObliqueProjectionCamera>(KRTObliqueProjectionCamera::Parts{
        .camObliqueAngle = 90.0f, .camObliqueScale = 0.1f, .camObliqueCenterDistance = 10.0f});
    Step();

    const float pixels = static_cast<float>(camera.PixelHeight()) / 10.0f;
    ExpectNear(camera.WorldToScreen(places[0]), straight[0]);
    ExpectNear(camera.WorldToScreen(places[1]), straight[1] + Vec3(0.0f, 2.0f * pixels));

    Node& plate = root.AddChild("plate");
    plate.SetPosition(places[1]);
    const Vec2 touched = camera.WorldToScreen(places[1] + Vec3(3.0f, 1.0f)).XY();
    ExpectNear(camera.ScreenToLocal(touched, plate).value(), {3.0f, 1.0f});
    const auto [origin, direction] = slanted.ScreenPointToRay(touched);
    ExpectNear(origin + direction * ((places[1].z - origin.z) / direction.z), places[1] + Vec3(3.0f, 1.0f));

    slanted.SetObliqueScale(0.0f);
    ExpectNear(camera.WorldToScreen(places[1]), straight[1]);
}

TEST_F(World, ScalesAPictureToTheScreen) {
    Node& node = root.AddChild("picture");
    MeshRenderer& picture =
        node.Add<MeshRenderer>(MeshRenderer::Parts{.mesh = KRTUtil::CreateSimpleQuadMesh(3.0f, 2.0f)});
    node.Add<KRTFullscreenSpriteScaler>(KRTFullscreenSpriteScaler::Parts{&picture}).SetSpriteFullscreen();
    const Rect covered = DrawableExtensions::ToScreenSpace(picture, camera);
    ExpectNear(covered.Min(), {});
    ExpectNear(covered.Max(), {static_cast<float>(TheScreen().Width()), static_cast<float>(TheScreen().Height())});

    const Rect upperLeft = BoundingBoxExtensions::ToScreenSpace({-1.0f, 3.0f, 1.0f, 2.0f});
    EXPECT_NEAR(upperLeft.y, 0.0f, 0.01f) << "measured from the top";
    EXPECT_NEAR(upperLeft.height, static_cast<float>(TheScreen().Height()) / 5.0f, 0.01f);
}

TEST(Camera, ShowsAPlaneCompletelyAtTheCalculatedDistance) {
    EXPECT_NEAR(KRTUtil::CalculateCameraVerticalFieldOfView(5.0f, 10.0f), 90.0f, 0.001f);
    EXPECT_NEAR(KRTUtil::CalculateCameraDistance(90.0f, 10.0f), 5.0f, 0.001f);
}

TEST(Stage, ListsItsActiveNodes) {
    ResetStage();
    Node& table = TheStage().Root().AddChild("table");
    Node& hidden = table.AddChild("hidden");
    hidden.SetActive(false);
    hidden.AddChild("tile");
    const auto names = [](const std::vector<Node*>& argNodes) {
        std::string text;
        for (const Node* node : argNodes) text += node->Name() + " ";
        return text;
    };
    EXPECT_EQ(names(KRTUtil::GetActiveNodes()), "stage table ");
    EXPECT_EQ(names(KRTUtil::GetActiveNodesWithDescendants()), "stage table hidden tile table hidden tile ");
}

TEST_F(ViewTest, CopiesTheTextOfALabelToAnother) {
    Label& first = ui->GetUiRoot().AddRectChild("first").Add<Label>("One", 50.0f);
    Label& twin = ui->GetUiRoot().AddRectChild("twin").Add<Label>("", 20.0f);
    auto& tie = twin.GetNode().Add<KRTSynchronizedTextComponent>(
        KRTSynchronizedTextComponent::Parts{.targetTextComponent = &first, .syncFontSize = true});
    EXPECT_EQ(twin.Text(), "One");
    EXPECT_EQ(twin.FontSize(), 50.0f);
    first.SetText("Two");
    EXPECT_EQ(twin.Text(), "Two");
    tie.SetEnabled(false);
    first.SetText("Three");
    EXPECT_EQ(twin.Text(), "Two");
    tie.SetEnabled(true);
    EXPECT_EQ(twin.Text(), "Three");
}

TEST_F(ViewTest, ShowsAnAnimationClipAtAnyTime) {
    using namespace EngineAnimationExtensions;
    RectNode& node = ui->GetUiRoot().AddRectChild("node");
    ClipPlayer& player = node.Add<ClipPlayer>();
    const Curve rise = Curve::Linear({{0.0f, 0.0f}, {2.0f, 100.0f}});
    SampleTime(
        player, 0.5f, false,
        std::make_shared<AnimationClip>("rise", std::vector<AnimationClip::Track>{{"", Animated::AnchoredY, rise}}));
    EXPECT_FALSE(player.IsPlaying());
    const float quarter = node.AnchoredPosition().y;
    EXPECT_GT(quarter, 0.0f);
    SampleNormalizedTime(player, 0.25f, true);
    EXPECT_EQ(node.AnchoredPosition().y, quarter);
    Step();
    EXPECT_GT(node.AnchoredPosition().y, quarter) << "the clip continues from there";
}

TEST_F(ViewTest, ChangesTheColorsOfExistingAndFutureParticles) {
    using namespace ParticleEffectExtensions;
    const Color red(1.0f, 0.0f, 0.0f), blue(0.0f, 0.0f, 1.0f);
    auto& effect = root.AddChild("effect").Add<ParticleEffect>(ParticleEffect::Parts{.colors = {red}, .burst = 1});
    effect.Play();
    const auto expect = [&](Color argExisting, const std::vector<Color>& argFuture) {
        effect.ForEachLiveColor([&](Color& color) { EXPECT_EQ(color, argExisting); });
        EXPECT_EQ(effect.parts.colors, argFuture);
    };
    ASSERT_EQ(effect.LiveCount(), 1);
    SetAlpha(effect, 0.5f);
    expect(red.WithAlpha(0.5f), {red.WithAlpha(0.5f)});
    EXPECT_EQ(GetAlpha(effect), 0.5f);
    SetAlpha(effect, {red, blue}, 0.5f);
    expect(red.WithAlpha(0.25f), {red.WithAlpha(0.5f), blue.WithAlpha(0.5f)});
    SetColor(effect, blue);
    expect(blue, {blue});
    effect.SetAlpha(0.5f);
    SetColorOverLifeTime(effect, red);
    EXPECT_EQ(effect.GetColor(), red.WithAlpha(0.5f));
}

}  // namespace
}  // namespace KRT
