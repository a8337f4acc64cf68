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

// One domino on the table: two units wide and four long at scale 1, around its node. Move, turn and scale the node;
// it stands upright with the smaller value on top.
//
//   Ref<TileView> tile = Template<TileView>(TileViewTemplate).Instantiate(table);
//   tile->Init(atlas, false);
//   tile->SetModel(model, *TilePipsPositioner::OfThisGame());
//
// A tile lies in front of another as a whole, by its node's world z, with its outline 0.02 in front of it and its
// shadow 0.1 behind. Whatever is asked of it shows at once, and costs no memory but for a tile's first pips.
class TileView : public Component {
public:
    static constexpr Vec2 absoluteTileSize{2.0f, 4.0f};

    struct Parts {
        Ref<MeshRenderer> tileBase;  // with the pips on it
        Ref<MeshRenderer> tileShadow;
        Ref<MeshRenderer> tileOutline;
        Ref<Node> minorParent;  // of the pips of each half
        Ref<Node> majorParent;
    };
    explicit TileView(const Parts& argParts);
    ~TileView() override;

    // Before anything else. An indicator is a ghost that shows where a tile may go: it has an outline instead of a
    // shadow.
    void Init(std::shared_ptr<const TileSetAtlas> argAtlas, bool argIsIndicator);
    void ApplyTileSet(std::shared_ptr<const TileSetAtlas> argAtlas);
    bool isTileViewTileIndicator() const { return isIndicator; }

    // --- The tile it shows ---
    TileModel* model() const { return shownModel; }  // null until one is set, and again when its game is over
    void SetModel(TileModel& argModel, const TilePipsPositioner& argPositioner);  // face up, if it has other values
    void UpdateTileIndicatorModel(TileModel& argModel, const TilePipsPositioner& argPositioner);
    void LetGoOfModel() { shownModel = nullptr; }  // and keeps its picture
    void SetTileViewName(std::string argName);

    // --- Appearance ---
    void SetTileFaceUp();
    void SetTileFaceDown();
    bool IsFaceUp() const { return isFaceUp; }
    void SetPipsEnabled(bool argEnabled);
    void SetTileViewVisible(bool argVisible);  // body and pips; the shadow has its own switch
    void SetTileBodyVertexColor(Color argColor);
    void SetAllTilePipsVertexColor(Color argColor);       // counted pips stay bright
    void FadeTo(Color argBodyColor, Color argPipsColor);  // in a moment; what sets a colour meanwhile has the last word

    void SetHintGlowOutlineEnabled(bool argEnabled);  // the outline, whichever it wears
    void SetTileOutlineTexture(bool argUseSelected);  // of an indicator: would the tile land here?
    void SetTileOutlineVertexColor(Color argColor);

    // --- Shadow ---
    void SetTileViewShadowActive(bool argActive);
    void SetTileViewShadowAlpha(float argAlpha);  // of its usual strength
    // The offset is the one of an upright tile, with x = -y: then the shadow of a turned tile falls to the same side.
    // On the board all shadows lie below all tiles.
    void SetTileViewShadowOffset(Vec2 argOffset, TileRotation argRotation, bool argPlacedOnPlayfield);
    void ResetTileViewShadowOffset();  // straight below the tile

    // --- Place ---
    void SetIndicatorRotation(TileRotation argRotation);
    Vec2 scaledSize() const;                // as it now is in the world
    bool Covers(Vec2 argWorldPoint) const;  // however the tile is turned

    // The tiles on the table, ghosts included, that cover a point and lie no nearer than argFromZ; the front one first.
    static std::vector<TileView*> At(Vec2 argWorldPoint, float argFromZ = -1000.0f);

    // --- Pips ---
    // A blank half has none on a view that never showed any there, else one that is hidden.
    std::span<const Ref<TileVisualPip>> GetMajorPipsForModel() const;
    std::span<const Ref<TileVisualPip>> GetMinorPipsForModel() const;
    std::vector<Ref<TileVisualPip>> GetAllActivePips() const;  // major ones first
    static void SetOutlinedPipsActive(std::span<const Ref<TileVisualPip>> argPips, bool argActive);
    void ResetAllOutlinedPips();

protected:
    void Enable() override;
    void Disable() override;
    void LateUpdate() override;  // fades, and draws pulsing pips as large as their nodes

private:
    friend class TileVisualPip;

    static constexpr std::size_t kMostPips = 12;
    using PipScales = std::array<float, kMostPips>;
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
    int majorValue = 0, minorValue = 0, valueIdentifier = -1;  // stay readable when the game is gone
    std::vector<Ref<TileVisualPip>> minorPips, majorPips;      // they only grow
    PipScales drawnPipScales{};
    Color bodyColor, pipsColor, outlineColor;
    Color fadeBodyColor, fadePipsColor;
    float fadeSecondsLeft = 0.0f;
    float shadowAlpha = 1.0f;
    Outline outline = Outline::Hint;
    bool isIndicator = false;
    bool isFaceUp = true;
};

// A tile view below the given node, on the table's layer; it shows nothing before Init and SetModel.
Ref<TileView> TileViewTemplate(Build argAt);

}  // namespace Tessaron
