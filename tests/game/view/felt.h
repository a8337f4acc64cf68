#pragma once

#include "foundation/json.h"
#include "game/model/tile_model.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "game/view/tile_view.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/files/asset_folder.h"
#include "platform/program/headless_run.h"
#include "platform/scene/camera.h"
#include "platform/scene/layers.h"
#include "platform/scene/template.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace Tessaron {

// Returns the names of all tile sets or backgrounds in a configuration file.
inline std::vector<std::string> StyleNames(const std::string& argFile) {
    const Json config = Json::ReadFile(Resources().Find(argFile)).value();
    std::vector<std::string> names;
    for (const Json& style : config["styles"].Items()) names.push_back(style["name"].AsString());
    return names;
}

// Fixture that draws tiles on a bright green square, seen from above.
class Felt : public testing::Test {
protected:
    static constexpr int kPixels = 640;

    explicit Felt(float argUnits = 32.0f) : units(argUnits) {
        run.Surface().size = {kPixels, kPixels};
        run.StepSeconds(0.5);
        Node& eye = TheStage().Root().AddChild("camera");
        eye.SetPosition({0.0f, 0.0f, -20.0f});
        eye.Add<Camera>(Camera::Parts{.halfHeight = units * 0.5f, .layers = 1u << layer::kTile});
        Node& cloth = TheStage().Root().AddChild("cloth");
        cloth.SetPosition({0.0f, 0.0f, 20.0f});
        cloth.SetLayer(layer::kTile);
        const auto green = std::make_shared<Material>();
        green->SetColor(Color::Hex(0x00FF00));
        cloth.Add<MeshRenderer>(MeshRenderer::Parts{.mesh = Mesh::Quad(units, units), .material = green});
        atlas->SetLightDirection({-0.52f, 0.52f, 0.68f, 1.0f});
    }

    TileView& Add(TileModel& argModel, Vec3 argPlace = {}, TileRotation argRotation = TileRotation::Vertical) {
        TileView& tile = *Template<TileView>(TileViewTemplate).Instantiate(TheStage().Root());
        tile.Init(atlas, false);
        tile.SetModel(argModel, *TilePipsPositioner::OfThisGame());
        tile.GetNode().SetPosition(argPlace);
        tile.GetNode().SetEuler({0.0f, 0.0f, static_cast<float>(argRotation)});
        tile.SetTileViewShadowOffset({0.08f, -0.08f}, argRotation, true);
        return tile;
    }

    const std::uint8_t* PixelAt(Vec2 argWorld) const {
        const float scale = kPixels / units;
        return picture.At(static_cast<int>(kPixels * 0.5f + argWorld.x * scale),
                          static_cast<int>(kPixels * 0.5f - argWorld.y * scale));
    }
    bool IsClothAt(Vec2 argWorld) const { return PixelAt(argWorld)[1] > 2 * PixelAt(argWorld)[0] + 60; }

    // Counts the visible pips on half of a tile, by the pixels at all places where a pip can be.
    int PipsAt(Vec2 argMiddleOfHalf, bool argIsHorizontal) const {
        int count = 0;
        for (const float across : {-0.5f, 0.0f, 0.5f}) {
            for (const float along : {-0.465f, 0.0f, 0.465f}) {
                const Vec2 pip = argIsHorizontal ? Vec2{along, across} : Vec2{across, along};
                const std::uint8_t* pixel = PixelAt(argMiddleOfHalf + pip);
                count += pixel[0] < 100 && pixel[1] < 130;
            }
        }
        return count;
    }

    void TakePicture() {
        run.Step();
        picture = run.TakePicture();
    }

    HeadlessRun run;
    const float units;
    const std::shared_ptr<TileSetAtlas> atlas = TileSetAtlas::Load(TileSetVisualOption::Find("bone"));
    Bitmap picture;
};

}  // namespace Tessaron
