#include "ui/node_functions.h"
#include "ui/oblique_projection_camera.h"
#include "ui/quad_mesh.h"
#include "ui/rect_node_functions.h"
#include "ui/screen_fitting.h"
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

}  // namespace
}  // namespace KRT
