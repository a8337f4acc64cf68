#include "game/view/tile_view.h"

#include "game/view/tile_pips_positioner.h"
#include "game/view/tile_quads.h"
#include "game/view/tile_set_atlas.h"
#include "platform/base/clock.h"
#include "platform/draw/mesh.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/layers.h"

#include <algorithm>
#include <cassert>
#include <cmath>

namespace Tessaron {

namespace {

constexpr float tileShadowZOffset = 0.1f;
constexpr float kFadeSeconds = 0.14f;

// All enabled tile views, to find those at a point.
std::vector<TileView*>& Shown() {
    static std::vector<TileView*> shown;
    return shown;
}

}  // namespace

void TileVisualPip::SetOutlinedPipActive(bool argActive) {
    if (argActive == isOutlined) return;
    isOutlined = argActive;
    tileView.DrawTile();
}

TileView::TileView(const Parts& argParts) : parts(argParts) {
    SetUpdatesEnabled(true);
}

TileView::~TileView() {
    std::erase(Shown(), this);
}

void TileView::Enable() {
    Shown().push_back(this);
}

void TileView::Disable() {
    std::erase(Shown(), this);
}

void TileView::LateUpdate() {
    if (fadeSecondsLeft > 0.0f) {
        const float seconds = Clock().RealDelta(), part = std::min(seconds / fadeSecondsLeft, 1.0f);
        bodyColor = Lerp(bodyColor, fadeBodyColor, part);
        pipsColor = Lerp(pipsColor, fadePipsColor, part);
        fadeSecondsLeft -= seconds;
        DrawTile();
    } else if (GetPipScales() != drawnPipScales) {
        DrawTile();
    }
}

void TileView::Init(std::shared_ptr<const TileSetAtlas> argAtlas, bool argIsIndicator) {
    isIndicator = argIsIndicator;
    outline = isIndicator ? Outline::Landing : Outline::Hint;
    SetHintGlowOutlineEnabled(isIndicator);
    SetTileViewShadowActive(!isIndicator);
    ApplyTileSet(std::move(argAtlas));
}

void TileView::ApplyTileSet(std::shared_ptr<const TileSetAtlas> argAtlas) {
    if (argAtlas == tileSet) return;
    tileSet = std::move(argAtlas);
    fadeSecondsLeft = 0.0f;
    bodyColor = pipsColor = tileSet->Definition().GetTileBodyColor();
    for (const Ref<MeshRenderer>& part : {parts.tileBase, parts.tileShadow, parts.tileOutline}) {
        part->materials = {tileSet->GetMaterial()};
    }
    DrawTile();
    DrawOutline();
    DrawShadow();
}

// --- Model ---

void TileView::SetModel(TileModel& argModel, const TilePipsPositioner& argPositioner) {
    shownModel = &argModel;
    if (argModel.GetValueIdentifier() == valueIdentifier) return;
    SetTileViewName(argModel.ToString());
    fadeSecondsLeft = 0.0f;
    bodyColor = pipsColor = tileSet->Definition().GetTileBodyColor();
    SetupTilePips(argPositioner);
    SetTileFaceUp();
}

void TileView::UpdateTileIndicatorModel(TileModel& argModel, const TilePipsPositioner& argPositioner) {
    shownModel = &argModel;
    SetupTilePips(argPositioner);
}

void TileView::SetTileViewName(std::string argName) {
    GetNode().SetName(std::move(argName));
}

void TileView::SetupTilePips(const TilePipsPositioner& argPositioner) {
    majorValue = shownModel->majorValue;
    minorValue = shownModel->minorValue;
    valueIdentifier = shownModel->GetValueIdentifier();
    parts.minorParent->SetLocalPosition(argPositioner.minorPipCenterOffset);
    parts.majorParent->SetLocalPosition(argPositioner.majorPipCenterOffset);
    SetupHalf(minorPips, *parts.minorParent, argPositioner.GetPositionDataForPipCount(minorValue),
              argPositioner.pipScale);
    SetupHalf(majorPips, *parts.majorParent, argPositioner.GetPositionDataForPipCount(majorValue),
              argPositioner.pipScale);
    DrawTile();
}

void TileView::SetupHalf(std::vector<Ref<TileVisualPip>>& argPips, Node& argParent, std::span<const Vec3> argPositions,
                         float argScale) {
    assert(argPositions.size() <= kMaxPips / 2);
    while (argPips.size() < argPositions.size()) {
        argPips.emplace_back(&argParent.AddChild(std::to_string(argPips.size())).Add<TileVisualPip>(*this));
    }
    for (std::size_t i = 0; i < argPips.size(); ++i) {
        Node& pip = argPips[i]->GetNode();
        pip.SetActive(i < argPositions.size());
        argPips[i]->isOutlined = false;
        if (i >= argPositions.size()) continue;
        pip.SetLocalPosition(argPositions[i]);
        pip.SetLocalScale({argScale, argScale, argScale});
    }
}

// --- Appearance ---

void TileView::SetTileFaceUp() {
    isFaceUp = true;
    SetPipsEnabled(true);
}

void TileView::SetTileFaceDown() {
    isFaceUp = false;
    SetPipsEnabled(false);
}

void TileView::SetPipsEnabled(bool argEnabled) {
    parts.minorParent->SetActive(argEnabled);
    parts.majorParent->SetActive(argEnabled);
    DrawTile();
}

void TileView::SetTileViewVisible(bool argVisible) {
    EndFade();
    bodyColor = pipsColor = tileSet->Definition().GetTileBodyColor().WithAlpha(argVisible ? 1.0f : 0.0f);
    DrawTile();
}

void TileView::SetTileBodyVertexColor(Color argColor) {
    EndFade();
    bodyColor = argColor;
    DrawTile();
}

void TileView::SetAllTilePipsVertexColor(Color argColor) {
    EndFade();
    pipsColor = argColor;
    DrawTile();
}

void TileView::FadeTo(Color argBodyColor, Color argPipsColor) {
    fadeBodyColor = argBodyColor;
    fadePipsColor = argPipsColor;
    fadeSecondsLeft = bodyColor == argBodyColor && pipsColor == argPipsColor ? 0.0f : kFadeSeconds;
}

void TileView::EndFade() {
    if (fadeSecondsLeft <= 0.0f) return;
    fadeSecondsLeft = 0.0f;
    bodyColor = fadeBodyColor;
    pipsColor = fadePipsColor;
}

void TileView::SetHintGlowOutlineEnabled(bool argEnabled) {
    parts.tileOutline->GetNode().SetActive(argEnabled);
}

void TileView::SetTileOutlineTexture(bool argUseSelected) {
    outline = argUseSelected ? Outline::Landing : Outline::Ghost;
    DrawOutline();
}

void TileView::SetTileOutlineVertexColor(Color argColor) {
    outlineColor = argColor;
    DrawOutline();
}

// --- Shadow ---

void TileView::SetTileViewShadowActive(bool argActive) {
    parts.tileShadow->GetNode().SetActive(argActive);
}

void TileView::SetTileViewShadowAlpha(float argAlpha) {
    if (shadowAlpha == argAlpha) return;
    shadowAlpha = argAlpha;
    DrawShadow();
}

void TileView::SetTileViewShadowOffset(Vec2 argOffset, TileRotation argRotation, bool argPlacedOnPlayfield) {
    const bool isMirroredX = argRotation == TileRotation::Horizontal || argRotation == TileRotation::ReverseVertical;
    const bool isMirroredY =
        argRotation == TileRotation::ReverseVertical || argRotation == TileRotation::ReverseHorizontal;
    Node& shadow = parts.tileShadow->GetNode();
    shadow.SetLocalPosition(
        {isMirroredX ? -argOffset.x : argOffset.x, isMirroredY ? -argOffset.y : argOffset.y, tileShadowZOffset});
    if (argPlacedOnPlayfield) shadow.SetPosition({shadow.Position().XY(), tileShadowZOffset});
}

void TileView::ResetTileViewShadowOffset() {
    Node& shadow = parts.tileShadow->GetNode();
    shadow.SetLocalPosition({0.0f, 0.0f, shadow.LocalPosition().z});
}

// --- Place ---

void TileView::SetIndicatorRotation(TileRotation argRotation) {
    GetNode().SetEuler({0.0f, 0.0f, static_cast<float>(argRotation)});
    // The outline marks the place, not the tile, so it is never upside down.
    const bool isHorizontal = TileRotationExtensions::IsHorizontal(argRotation);
    parts.tileOutline->GetNode().SetEuler({0.0f, 0.0f, isHorizontal ? 90.0f : 0.0f});
}

Vec2 TileView::scaledSize() const {
    return absoluteTileSize * GetNode().WorldScale().XY();
}

bool TileView::Covers(Vec2 argWorldPoint) const {
    const Vec3 place = GetNode().ToLocalPoint({argWorldPoint, GetNode().Position().z});
    return std::abs(place.x) <= absoluteTileSize.x * 0.5f && std::abs(place.y) <= absoluteTileSize.y * 0.5f;
}

std::vector<TileView*> TileView::At(Vec2 argWorldPoint, float argFromZ) {
    std::vector<TileView*> found;
    for (TileView* tile : Shown()) {
        const Node& node = tile->GetNode();
        if (node.Layer() == layer::kTile && node.Position().z >= argFromZ && tile->Covers(argWorldPoint))
            found.push_back(tile);
    }
    std::ranges::stable_sort(found, {}, [](const TileView* argTile) { return argTile->GetNode().Position().z; });
    return found;
}

// --- Pips ---

std::span<const Ref<TileVisualPip>> TileView::GetMajorPipsForModel() const {
    return std::span(majorPips).first(std::min(majorPips.size(), static_cast<std::size_t>(std::max(majorValue, 1))));
}

std::span<const Ref<TileVisualPip>> TileView::GetMinorPipsForModel() const {
    return std::span(minorPips).first(std::min(minorPips.size(), static_cast<std::size_t>(std::max(minorValue, 1))));
}

std::vector<Ref<TileVisualPip>> TileView::GetAllActivePips() const {
    const auto major = GetMajorPipsForModel(), minor = GetMinorPipsForModel();
    std::vector<Ref<TileVisualPip>> all(major.begin(), major.end());
    all.insert(all.end(), minor.begin(), minor.end());
    return all;
}

void TileView::SetOutlinedPipsActive(std::span<const Ref<TileVisualPip>> argPips, bool argActive) {
    for (const Ref<TileVisualPip>& pip : argPips) {
        if (pip) pip->SetOutlinedPipActive(argActive);
    }
}

void TileView::ResetAllOutlinedPips() {
    SetOutlinedPipsActive(majorPips, false);
    SetOutlinedPipsActive(minorPips, false);
}

// --- Drawing ---

TileView::PipScales TileView::GetPipScales() const {
    PipScales scales{};
    std::size_t at = 0;
    for (const auto* pips : {&minorPips, &majorPips}) {
        for (const Ref<TileVisualPip>& pip : *pips) scales[at++] = pip->GetNode().LocalScale().x;
    }
    return scales;
}

void TileView::DrawTile() {
    const Texture* texture = tileSet->GetAtlasTexture().get();
    if (!texture) return;
    drawnPipScales = GetPipScales();
    TileQuads quads(*parts.tileBase->mesh, *texture);
    quads.Add({}, absoluteTileSize, isFaceUp ? tileSet->GetTileBodyUvRect() : tileSet->GetTileBackUvRect(),
              isFaceUp ? tileSet->GetTileBodyNormalUvRect() : tileSet->GetTileBackNormalUvRect(), bodyColor);
    for (const auto* pips : {&minorPips, &majorPips}) {
        for (const Ref<TileVisualPip>& pip : *pips) {
            const Node& node = pip->GetNode();
            const Node& half = *node.Parent();
            if (!node.IsActiveSelf() || !half.IsActiveSelf()) continue;
            const Vec2 center = half.LocalPosition().XY() + node.LocalPosition().XY();
            const Vec2 size = tile_parts::kPip * node.LocalScale().x;
            quads.Add(center, size, tileSet->GetTilePipUvRect(), tileSet->GetTilePipNormalUvRect(), pipsColor);
            if (pip->IsOutlinedPipActive())
                quads.Add(center, size, tileSet->GetTileOutlinedPipUvRect(), tileSet->GetFlatNormalMapUvRect(),
                          Color());
        }
    }
}

void TileView::DrawOutline() {
    const Texture* texture = tileSet->GetAtlasTexture().get();
    if (!texture) return;
    const Rect picture = outline == Outline::Hint      ? tileSet->GetHintGlowTileOutlineUvRect()
                         : outline == Outline::Landing ? tileSet->GetSelectedTileOutlineUvRect()
                                                       : tileSet->GetNonSelectedTileOutlineUvRect();
    TileQuads(*parts.tileOutline->mesh, *texture)
        .Add({}, tile_parts::kOutline, picture, tileSet->GetFlatNormalMapUvRect(), outlineColor);
}

void TileView::DrawShadow() {
    const Texture* texture = tileSet->GetAtlasTexture().get();
    if (!texture) return;
    TileQuads(*parts.tileShadow->mesh, *texture)
        .Add({}, tile_parts::kShadow, tileSet->GetTileShadowUvRect(), tileSet->GetFlatNormalMapUvRect(),
             tileSet->Definition().GetShadowColor() * Color{1.0f, 1.0f, 1.0f, shadowAlpha});
}

}  // namespace Tessaron
