#pragma once

#include "game/layout/tile_position.h"
#include "game/model/tile_model.h"
#include "game/view/tile_visual_pip.h"
#include "platform/scene/build.h"
#include "platform/scene/component.h"

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {
class MeshRenderer;
}

namespace Tessaron {

class TileSetAtlas;
struct TilePipsPositioner;

// One domino on the table. At scale 1 it is 2 units wide and 4 units long, centred on its node, and upright with the
// smaller value on top. Move, rotate and scale it through its node.
//
//   Ref<TileView> tile = Template<TileView>(TileViewTemplate).Instantiate(table);
//   tile->Init(atlas, false);
//   tile->SetModel(model, *TilePipsPositioner::OfThisGame());
//
// The world z of the nodes determines which tile is in front. The outline is 0.02 in front of its tile, the shadow 0.1
// behind it. Changes are visible at once and allocate no memory, except for the first pips of a tile.
class TileView : public Component {
public:
    static constexpr Vec2 absoluteTileSize{2.0f, 4.0f};

    struct Parts {
        Ref<MeshRenderer> tileBase;  // including the pips
        Ref<MeshRenderer> tileShadow;
        Ref<MeshRenderer> tileOutline;
        Ref<Node> minorParent;  // the parent of the pips of the smaller value
        Ref<Node> majorParent;
    };
    explicit TileView(const Parts& argParts);
    ~TileView() override;

    // Must be called first. An indicator is a ghost that shows where a tile can be played. It has an outline instead of
    // a shadow.
    void Init(std::shared_ptr<const TileSetAtlas> argAtlas, bool argIsIndicator);
    void ApplyTileSet(std::shared_ptr<const TileSetAtlas> argAtlas);
    bool isTileViewTileIndicator() const { return isIndicator; }

    // --- Model ---
    TileModel* model() const { return shownModel; }  // null before SetModel and after ClearModel
    void SetModel(TileModel& argModel, const TilePipsPositioner& argPositioner);  // turns it face up if values change
    void UpdateTileIndicatorModel(TileModel& argModel, const TilePipsPositioner& argPositioner);
    void ClearModel() { shownModel = nullptr; }  // the tile still shows its values
    void SetTileViewName(std::string argName);

    // --- Appearance ---
    void SetTileFaceUp();
    void SetTileFaceDown();
    bool IsFaceUp() const { return isFaceUp; }
    void SetPipsEnabled(bool argEnabled);
    void SetTileViewVisible(bool argVisible);  // only the body and the pips, not the shadow
    void SetTileBodyVertexColor(Color argColor);
    void SetAllTilePipsVertexColor(Color argColor);       // does not affect the overlay of outlined pips
    void FadeTo(Color argBodyColor, Color argPipsColor);  // fades for a moment; setting a colour ends the fade

    void SetHintGlowOutlineEnabled(bool argEnabled);  // shows or hides any kind of outline
    void SetTileOutlineTexture(bool argUseSelected);  // for indicators; true if the tile would land there
    void SetTileOutlineVertexColor(Color argColor);

    // --- Shadow ---
    void SetTileViewShadowActive(bool argActive);
    void SetTileViewShadowAlpha(float argAlpha);  // relative to its normal alpha
    // argOffset is the offset for an upright tile. With x = -y, the shadow of a rotated tile falls to the same side. On
    // the playfield, all shadows are behind all tiles.
    void SetTileViewShadowOffset(Vec2 argOffset, TileRotation argRotation, bool argPlacedOnPlayfield);
    void ResetTileViewShadowOffset();  // directly behind the tile

    // --- Place ---
    void SetIndicatorRotation(TileRotation argRotation);
    Vec2 scaledSize() const;                // current size in world space
    bool Covers(Vec2 argWorldPoint) const;  // takes the tile's rotation into account

    // Returns the tiles on the table's layer, including ghosts, that cover a point and have a world z of at least
    // argFromZ, from front to back.
    static std::vector<TileView*> At(Vec2 argWorldPoint, float argFromZ = -1000.0f);

    // --- Pips ---
    // For a blank half, these return one hidden pip, or none if the view has never shown pips there.
    std::span<const Ref<TileVisualPip>> GetMajorPipsForModel() const;
    std::span<const Ref<TileVisualPip>> GetMinorPipsForModel() const;
    std::vector<Ref<TileVisualPip>> GetAllActivePips() const;  // those of the major value first
    static void SetOutlinedPipsActive(std::span<const Ref<TileVisualPip>> argPips, bool argActive);
    void ResetAllOutlinedPips();

protected:
    void Enable() override;
    void Disable() override;
    void LateUpdate() override;  // updates fades and the sizes of pulsing pips

private:
    friend class TileVisualPip;

    static constexpr std::size_t kMaxPips = 12;
    using PipScales = std::array<float, kMaxPips>;
    enum class Outline { Ghost, Landing, Hint };

    void SetupTilePips(const TilePipsPositioner& argPositioner);
    void SetupHalf(std::vector<Ref<TileVisualPip>>& argPips, Node& argParent, std::span<const Vec3> argPositions,
                   float argScale);
    PipScales GetPipScales() const;
    void EndFade();
    void DrawTile();
    void DrawOutline();
    void DrawShadow();

    Parts parts;
    std::shared_ptr<const TileSetAtlas> tileSet;
    TileModel* shownModel = nullptr;
    int majorValue = 0, minorValue = 0, valueIdentifier = -1;  // copies, still needed after the game has been deleted
    std::vector<Ref<TileVisualPip>> minorPips, majorPips;      // pips are added but never removed
    PipScales drawnPipScales{};
    Color bodyColor, pipsColor, outlineColor;
    Color fadeBodyColor, fadePipsColor;
    float fadeSecondsLeft = 0.0f;
    float shadowAlpha = 1.0f;
    Outline outline = Outline::Hint;
    bool isIndicator = false;
    bool isFaceUp = true;
};

// Creates a tile view below the given node, on the layer of the table. It shows nothing before Init and SetModel.
Ref<TileView> TileViewTemplate(Build argAt);

}  // namespace Tessaron
