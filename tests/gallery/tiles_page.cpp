#include "gallery/gallery.h"

#include "game/model/tile_set.h"
#include "game/view/background_option.h"
#include "game/view/game_view_background.h"
#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_set_atlas.h"
#include "game/view/tile_view.h"
#include "platform/scene/camera.h"
#include "platform/scene/layers.h"
#include "platform/scene/template.h"

#include <cmath>

// Tiles as they can look, on each of the backgrounds.

namespace {

using namespace Tessaron;

constexpr TileRotation kRotations[] = {TileRotation::Vertical, TileRotation::Horizontal, TileRotation::ReverseVertical,
                                       TileRotation::ReverseHorizontal};
constexpr Color kHoney = Color::Hex(0xFFD36B);

// A piece of felt that is so many units wide, with tiles on it.
class Table : public Component {
public:
    explicit Table(float argWidth, const std::string& argBackground = "")
        : width(argWidth), background(argBackground) {}

    TileView& AddTile(int argMajor, int argMinor, Vec2 argPlace, TileRotation argRotation = TileRotation::Vertical,
                      const std::string& argSet = "", bool argIsIndicator = false) {
        std::shared_ptr<TileSetAtlas>& atlas = atlases[argSet];
        if (!atlas) {
            atlas =
                TileSetAtlas::Load(argSet.empty() ? TileSetVisualOption::Chosen() : TileSetVisualOption::Find(argSet));
            atlas->SetLightDirection({-0.52f, 0.52f, 0.68f, 1.0f});
        }
        const Ref<TileView> tile = Template<TileView>(TileViewTemplate).Instantiate(GetNode());
        tile->Init(atlas, argIsIndicator);
        const auto model = std::ranges::find_if(models, [&](const std::unique_ptr<TileModel>& argModel) {
            return argModel->majorValue == argMajor && argModel->minorValue == argMinor;
        });
        tile->SetModel(**model, *TilePipsPositioner::OfThisGame());
        tile->GetNode().SetLocalPosition({argPlace, -0.1f * static_cast<float>(count++)});
        tile->GetNode().SetLocalEuler({0.0f, 0.0f, static_cast<float>(argRotation)});
        tile->SetTileViewShadowOffset({0.08f, -0.08f}, argRotation, true);
        return *tile;
    }

protected:
    void Wake() override {
        TheStage().Root().Find("camera")->Get<Camera>()->parts.layers = 1u << layer::kUI;
        Node& eye = TheStage().Root().AddChild("table camera");
        eye.SetPosition({0.0f, 0.0f, -20.0f});
        Camera& camera = eye.Add<Camera>(Camera::Parts{.layers = 1u << layer::kTile, .order = -1});
        camera.parts.halfHeight = width * 0.5f / camera.Aspect();
        const Ref<GameViewBackground> felt = GameViewBackgroundTemplate(GetNode(), camera);
        felt->ChangeBackground(background.empty() ? BackgroundOption::Chosen() : BackgroundOption::Find(background));
    }

private:
    float width;
    std::string background;
    std::map<std::string, std::shared_ptr<TileSetAtlas>> atlases;
    std::vector<std::unique_ptr<TileModel>> models = TileSet::CreateTilesForTileSet(TileSet::doubleSix);
    int count = 0;
};

Table& Lay(Build argAt, float argWidth, const std::string& argBackground = "") {
    argAt.GetNode().Find("felt")->SetActive(false);
    return TheStage().Root().AddChild("table").Add<Table>(argWidth, argBackground);
}

// Every tile in all four rotations, around a hole in their middle.
void AllTiles(Build argAt) {
    Table& table = Lay(argAt, 30.0f);
    int cell = 0;
    for (int major = 0; major <= 6; ++major) {
        for (int minor = 0; minor <= major; ++minor, ++cell) {
            const Vec2 middle{static_cast<float>(cell % 4) * 7.2f - 10.8f, 24.0f - static_cast<float>(cell / 4) * 7.6f};
            const Vec2 places[] = {{-2.0f, 1.0f}, {1.0f, 2.0f}, {2.0f, -1.0f}, {-1.0f, -2.0f}};
            for (int i = 0; i < 4; ++i) table.AddTile(major, minor, middle + places[i], kRotations[i]);
        }
    }
}
const gallery::Page kTiles("tiles", AllTiles);

void ShowState(TileView& argTile, int argState) {
    const auto tint = [&](Color argColor) {
        argTile.SetTileBodyVertexColor(argColor);
        argTile.SetAllTilePipsVertexColor(argColor);
    };
    switch (argState) {
        case 1:
            tint(Color::Hex(0xB3B3AD));
            break;
        case 2:
            argTile.SetTileBodyVertexColor(Color::Hex(0xFFF0C2));
            argTile.SetTileOutlineVertexColor(kHoney);
            argTile.SetHintGlowOutlineEnabled(true);
            break;
        case 3:
            argTile.SetTileViewShadowOffset({0.15f, -0.15f}, TileRotation::Vertical, false);
            break;
        case 4:
        case 5:
            argTile.SetTileBodyVertexColor(Color().WithAlpha(0.42f));
            argTile.SetTileOutlineVertexColor(kHoney);
            argTile.SetTileOutlineTexture(argState == 5);
            break;
        case 6:
            TileView::SetOutlinedPipsActive(argTile.GetMajorPipsForModel(), true);
            break;
        case 7:
            argTile.SetTileFaceDown();
            break;
        default:
            break;
    }
}

// At rest, no match, hint, dragged, ghost, landing, counted, face down; both sets.
void States(Build argAt, const std::string& argBackground) {
    Table& table = Lay(argAt, 20.0f, argBackground);
    float y = 15.0f;
    for (const char* set : {"bone", "ebony"}) {
        for (int state = 0; state < 8; ++state) {
            const Vec2 place{static_cast<float>(state % 4) * 4.6f - 6.9f, y - static_cast<float>(state / 4) * 5.4f};
            ShowState(table.AddTile(5, 3, place, TileRotation::Vertical, set, state == 4 || state == 5), state);
        }
        for (int i = 0; i < 2; ++i)
            ShowState(
                table.AddTile(6, 4, {static_cast<float>(i) * 6.0f - 3.0f, y - 9.8f}, TileRotation::Horizontal, set),
                i * 7);
        y -= 16.0f;
    }
}
const gallery::Page kPetrol("tiles on petrol", [](Build argAt) { States(argAt, "felt_petrol"); });
const gallery::Page kGreen("tiles on green", [](Build argAt) { States(argAt, "felt_green"); });
const gallery::Page kPlum("tiles on plum", [](Build argAt) { States(argAt, "felt_plum"); });

}  // namespace
