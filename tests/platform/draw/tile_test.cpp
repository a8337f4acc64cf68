#include "painting.h"

#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"

namespace {

using namespace painting;

constexpr Vec4 kLamp{-0.52f, 0.52f, 0.68f, 1.0f};

class Tiles : public Painting {
protected:
    // Adds a tile that fills the view. Its whole surface has one slope, given by red and green of a normal map.
    MeshRenderer& AddSlope(std::uint8_t argX, std::uint8_t argY) {
        AddCamera({.halfHeight = 5.0f, .layers = 1, .order = 20}).GetNode().SetPosition({0.0f, 0.0f, -20.0f});
        Bitmap face(1, 1), normal(1, 1);
        face.pixels = {128, 128, 128, 255};
        normal.pixels = {argX, argY, 218, 255};
        const auto material = std::make_shared<Material>("tile");
        material->SetTexture(std::make_shared<Texture>(face));
        material->SetTexture("_NormalMap", std::make_shared<Texture>(normal));
        material->SetVector("_LightDir", kLamp);
        return TheStage().Root().AddChild("tile").Add<MeshRenderer>(
            MeshRenderer::Parts{.mesh = Mesh::Quad(10.0f, 10.0f), .material = material});
    }
    int Brightness() { return BrightnessAt(run.TakePicture(), 128, 128); }
};

TEST_F(Tiles, DrawFlatPartsInTheirOwnColour) {
    Node& tile = AddSlope(128, 128).GetNode();
    for (const float angle : {0.0f, 90.0f, 180.0f, 200.0f}) {
        tile.SetEuler({0.0f, 0.0f, angle});
        EXPECT_NEAR(Brightness(), 128, 3) << angle;
    }
}

TEST_F(Tiles, AreLitFromTheUpperLeftInEveryRotation) {
    // A slope that faces left while the tile is upright.
    MeshRenderer& left = AddSlope(38, 128);
    struct Case {
        Vec3 euler;
        float scale;
        bool isLit;
    };
    for (const Case& row : {Case{{0, 0, 0}, 1, true}, Case{{0, 0, 90}, 1, false}, Case{{0, 0, 180}, 1, false},
                            Case{{0, 0, 270}, 1, true}, Case{{0, 0, 0}, -1, false}, Case{{0, 180, 0}, 1, false}}) {
        left.GetNode().SetEuler(row.euler);
        left.GetNode().SetLocalScale({row.scale, 1.0f, 1.0f});
        EXPECT_EQ(Brightness() > 140, row.isLit) << row.euler.z << ", scale " << row.scale;
        EXPECT_EQ(Brightness() < 116, !row.isLit) << row.euler.z << ", scale " << row.scale;
    }
    left.GetNode().SetEuler({});
    left.lightDirection = Vec4{0.52f, -0.52f, 0.68f, 1.0f};
    EXPECT_LT(Brightness(), 116) << "with its own light direction";
}

TEST_F(Tiles, CopyASharedMaterialBeforeTheyChangeIt) {
    MeshRenderer& tile = AddSlope(128, 128);
    const std::shared_ptr<Material> shared = tile.materials[0];
    tile.OwnMaterial()->SetColor(Color::Hex(0xFF0000));
    EXPECT_EQ(tile.OwnMaterial(), tile.materials[0].get()) << "copied once";
    EXPECT_EQ(shared->GetColor(), Color());
    EXPECT_EQ(ColorAt(run.TakePicture(), 128, 128) & 0xFFFF, 0u);
}

}  // namespace
