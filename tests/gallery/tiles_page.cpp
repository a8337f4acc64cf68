#include "gallery/gallery.h"

#include "game/model/tile_set.h"
#include "game/view/game_view_background.h"
#include "game/view/table_background_option.h"
#include "game/view/table_settings.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "game/view/tile_view.h"
#include "platform/base/clock.h"
#include "platform/files/asset_folder.h"
#include "platform/scene/camera.h"
#include "platform/scene/layers.h"
#include "platform/scene/template.h"
#include "ui/rect_functions.h"

#include <algorithm>
#include <cmath>

// Tiles in all their states, without a game.

namespace {

using namespace Tessaron;

// A felt with a width of argWidth tile units.
class Felt : public Component {
public:
    explicit Felt(float argWidth, const std::string& argBackground = "")
        : width(argWidth),
          background(argBackground.empty() ? BackgroundOption::Chosen() : BackgroundOption::Find(argBackground)) {
        settings.Load(Resources().Find("config/table"));
    }

    TileView& AddTile(int argMajor, int argMinor, Vec2 argPlace, TileRotation argRotation = TileRotation::Vertical,
                      const std::string& argSet = "", bool argIsIndicator = false) {
        std::shared_ptr<TileSetAtlas>& atlas = atlases[argSet];
        if (!atlas) {
            atlas =
                TileSetAtlas::Load(argSet.empty() ? TileSetVisualOption::Chosen() : TileSetVisualOption::Find(argSet));
            atlas->SetLightDirection(settings.gameView.tileLightDirection);
        }
        TileView& tile = *Template<TileView>(TileViewTemplate).Instantiate(GetNode());
        tile.Init(atlas, argIsIndicator);
        TileModel& model = *models.emplace_back(std::make_unique<TileModel>(argMajor, argMinor, TileSet::doubleSix));
        tile.SetModel(model, *TilePipsPositioner::OfThisGame());
        tile.GetNode().SetLocalPosition({argPlace, -0.1f * static_cast<float>(models.size())});
        tile.GetNode().SetLocalEuler({0.0f, 0.0f, static_cast<float>(argRotation)});
        tile.SetTileViewShadowOffset(settings.gameView.tileShadowOffset, argRotation, true);
        return tile;
    }

    const GameViewSettings& Settings() const { return settings.gameView; }

protected:
    void Wake() override {
        Node& eye = TheStage().Root().AddChild("table camera");
        eye.SetPosition({0.0f, 0.0f, -20.0f});
        Camera& camera = eye.Add<Camera>(Camera::Parts{});
        camera.parts.halfHeight = width * 0.5f / camera.Aspect();
        GameViewBackgroundTemplate(GetNode(), camera)->ChangeBackground(background);
    }

private:
    const float width;
    const std::shared_ptr<const BackgroundOption> background;
    TableSettings settings;
    std::map<std::string, std::shared_ptr<TileSetAtlas>> atlases;
    std::vector<std::unique_ptr<TileModel>> models;
};

template <typename... Args>
Felt& LayFelt(Args&&... argArgs) {
    TheStage().Root().DestroyChildren();  // otherwise the gallery's felt would cover it
    return TheStage().Root().AddChild("felt").Add<Felt>(std::forward<Args>(argArgs)...);
}

// --- Every tile in all four rotations ---

const gallery::Page kTiles("tiles", [](Build) {
    Felt& felt = LayFelt(31.0f);
    int count = 0;
    for (int major = 0; major <= 6; ++major) {
        for (int minor = 0; minor <= major; ++minor, ++count) {
            const Vec2 middle{static_cast<float>(count % 4 * 2 - 3) * 3.7f, static_cast<float>(3 - count / 4) * 7.4f};
            felt.AddTile(major, minor, middle + Vec2{-2.0f, 1.0f}, TileRotation::Vertical);
            felt.AddTile(major, minor, middle + Vec2{1.0f, 2.0f}, TileRotation::Horizontal);
            felt.AddTile(major, minor, middle + Vec2{2.0f, -1.0f}, TileRotation::ReverseVertical);
            felt.AddTile(major, minor, middle + Vec2{-1.0f, -2.0f}, TileRotation::ReverseHorizontal);
        }
    }
});

// --- All states of a tile: the chosen set above the ebony one, on each background ---

void AddStates(Felt& argFelt, const std::string& argSet, float argTop) {
    const GameViewSettings& look = argFelt.Settings();
    const auto add = [&](int argColumn, int argRow, bool argIsIndicator = false) -> TileView& {
        const Vec2 place{static_cast<float>(argColumn * 2 - 3) * 2.0f, argTop - static_cast<float>(argRow) * 5.2f};
        return argFelt.AddTile(5, 3, place, TileRotation::Vertical, argSet, argIsIndicator);
    };
    add(0, 0);

    TileView& dimmed = add(1, 0);
    dimmed.SetTileBodyVertexColor(look.tileDimColor);
    dimmed.SetAllTilePipsVertexColor(look.tileDimColor);

    TileView& hinted = add(2, 0);
    hinted.SetTileBodyVertexColor(look.tileHintBodyColorEnd);
    hinted.SetTileOutlineVertexColor(look.tileHintOutlineColorEnd);
    hinted.SetHintGlowOutlineEnabled(true);

    add(3, 0).SetTileViewShadowOffset(look.selectedTileShadowOffset, TileRotation::Vertical, false);

    for (const bool wouldLand : {false, true}) {
        TileView& ghost = add(wouldLand, 1, true);
        ghost.SetTileBodyVertexColor(look.tileIndicatorColor);
        ghost.SetTileOutlineVertexColor(wouldLand ? look.tileIndicatorSelectedColor
                                                  : look.tileIndicatorNotSelectedColor);
        ghost.SetTileOutlineTexture(wouldLand);
    }

    TileView::SetOutlinedPipsActive(add(2, 1).GetMajorPipsForModel(), true);
    add(3, 1).SetTileFaceDown();

    const float y = argTop - 9.4f;
    argFelt.AddTile(6, 4, {-5.0f, y}, TileRotation::Horizontal, argSet);
    argFelt.AddTile(6, 6, {-2.0f, y}, TileRotation::Vertical, argSet);
    argFelt.AddTile(6, 1, {1.0f, y}, TileRotation::ReverseHorizontal, argSet);
    argFelt.AddTile(2, 1, {5.0f, y}, TileRotation::Horizontal, argSet).SetTileFaceDown();
}

void ShowStates(const std::string& argBackground) {
    Felt& felt = LayFelt(17.0f, argBackground);
    AddStates(felt, "", 12.4f);
    AddStates(felt, "ebony", -2.4f);
}
const gallery::Page kPetrol("tiles_petrol", [](Build) { ShowStates("felt_petrol"); });
const gallery::Page kGreen("tiles_green", [](Build) { ShowStates("felt_green"); });
const gallery::Page kPlum("tiles_plum", [](Build) { ShowStates("felt_plum"); });

// --- Tiles that rotate and change their size: edges, pips and lines must not flicker ---

class Turning : public UpdatedComponent {
protected:
    void Update() override {
        const float seconds = Clock().GameTime(), angle = seconds * 12.0f;
        const float scale = 0.6f + 0.4f * std::sin(seconds * 0.5f);
        GetNode().SetLocalEuler({0.0f, 0.0f, angle});
        GetNode().SetLocalScale({scale, scale, 1.0f});
        GetNode().Get<TileView>()->SetTileViewShadowOffset(KRTVec2Util::Rotate({0.08f, -0.08f}, -angle),
                                                           TileRotation::Vertical, true);
    }
};
const gallery::Page kTurning("tiles_turning", [](Build) {
    Felt& felt = LayFelt(16.0f);
    for (int i = 0; i < 15; ++i) {
        const Vec2 place{static_cast<float>(i % 3 - 1) * 5.0f, static_cast<float>(2 - i / 3) * 5.2f};
        felt.AddTile(i % 6 + 1, i % 3 + 1, place).GetNode().Add<Turning>();
    }
});

}  // namespace
