#include "platform/draw/draw_list.h"

#include "platform/base/clock.h"
#include "platform/draw/glyph_sheet.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/shader.h"
#include "platform/draw/texture.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace engine {

namespace {

// In quarters of the window. Larger triangles get their own draw call, with the simplest program that can draw them.
constexpr float kLargeArea = 0.25f;

std::uint8_t ToByte(float argValue) {
    return static_cast<std::uint8_t>(std::clamp(argValue, 0.0f, 1.0f) * 255.0f + 0.5f);
}

std::array<std::uint8_t, 4> ToBytes(Color argColor) {
    return {ToByte(argColor.r), ToByte(argColor.g), ToByte(argColor.b), ToByte(argColor.a)};
}

std::int8_t ToSignedByte(float argValue) {
    return static_cast<std::int8_t>(std::lround(std::clamp(argValue, -1.0f, 1.0f) * 127.0f));
}

template <std::size_t Count>
std::array<std::uint8_t, Count> Mix(const std::array<std::uint8_t, Count>& argFrom,
                                    const std::array<std::uint8_t, Count>& argTo, float argShare) {
    std::array<std::uint8_t, Count> mixed;
    for (std::size_t i = 0; i < Count; ++i) {
        mixed[i] = static_cast<std::uint8_t>(Lerp(argFrom[i], argTo[i], argShare) + 0.5f);
    }
    return mixed;
}

Vec2 UvOf(const std::vector<Vec2>& argUv, std::size_t argVertex) {
    return argVertex < argUv.size() ? argUv[argVertex] : Vec2();
}

// Returns the light direction in the space of a surface that may be rotated in any way, even face down: z always points
// at the viewer. z has a minimum, because a surface seen edge-on would otherwise be lit from behind.
Vec3 LightOn(const Transform& argSpace, Vec3 argLight) {
    const auto along = [&](Vec3 argAxis) {
        const float length = argAxis.Length();
        return length > 0.0f ? (argLight.x * argAxis.x + argLight.y * argAxis.y - argLight.z * argAxis.z) / length
                             : 0.0f;
    };
    const Vec3 light(along(argSpace.right), along(argSpace.up), std::max(std::abs(along(argSpace.forward)), 0.2f));
    return light / std::max(light.Length(), 0.001f);
}

}  // namespace

void DrawList::Clear(int argPixelWidth, int argPixelHeight) {
    pixels = Vec2{static_cast<float>(argPixelWidth), static_cast<float>(argPixelHeight)} * 0.5f;
    pictureVertices.clear();
    tileVertices.clear();
    indices.clear();
    batches.clear();
    groups.clear();
}

bool DrawList::IsLike(const DrawList& argOther) const {
    const auto equal = [](const auto& argOne, const auto& argTwo) {
        if (argOne.size() != argTwo.size()) return false;
        return argOne.empty() || std::memcmp(argOne.data(), argTwo.data(), argOne.size() * sizeof(argOne[0])) == 0;
    };
    return pixels == argOther.pixels && equal(pictureVertices, argOther.pictureVertices) &&
           equal(tileVertices, argOther.tileVertices) && equal(indices, argOther.indices) &&
           batches == argOther.batches;
}

Rect DrawList::DifferenceFrom(const DrawList& argOther) const {
    const bool areMadeAlike = pixels == argOther.pixels && batches == argOther.batches && indices == argOther.indices &&
                              pictureVertices.size() == argOther.pictureVertices.size() &&
                              tileVertices.size() == argOther.tileVertices.size();
    if (!areMadeAlike) return kWholeWindow;

    Vec2 low{1.0f, 1.0f}, high{-1.0f, -1.0f};
    const auto addTriangle = [&](const std::uint32_t* argCorners, const auto& argOne, const auto& argTwo) {
        const std::span corners(argCorners, 3);
        const bool isLike = std::ranges::all_of(corners, [&](std::uint32_t argCorner) {
            return std::memcmp(&argOne[argCorner], &argTwo[argCorner], sizeof argOne[0]) == 0;
        });
        for (std::size_t i = 0; !isLike && i < 3; ++i) {
            for (const Vec2 place : {argOne[corners[i]].place, argTwo[corners[i]].place}) {
                low = {std::min(low.x, place.x), std::min(low.y, place.y)};
                high = {std::max(high.x, place.x), std::max(high.y, place.y)};
            }
        }
    };
    for (const Batch& batch : batches) {
        for (std::size_t i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; i += 3) {
            if (batch.kind == Kind::Tiles) {
                addTriangle(&indices[i], tileVertices, argOther.tileVertices);
            } else {
                addTriangle(&indices[i], pictureVertices, argOther.pictureVertices);
            }
        }
    }
    return RoundToPixels(low, high);
}

void DrawList::SetSpace(const Transform& argToClipSpace) {
    space = argToClipSpace;
}

void DrawList::SetWindow(const Rect& argInClipSpace) {
    window = argInClipSpace;
    isClipped = window.x > -1.0f || window.y > -1.0f || window.XMax() < 1.0f || window.YMax() < 1.0f;
}

void DrawList::SetMaterial(const Material* argMaterial) {
    tint = Color();
    added = {};
    movingLight = {};
    materialTexture = normalTexture = nullptr;
    isTile = false;
    if (!argMaterial) return;
    const auto color = [](Vec4 argValue) { return Color{argValue.x, argValue.y, argValue.z, argValue.w}; };
    tint = color(argMaterial->values[0]);
    materialTexture = argMaterial->textures[0].get();
    normalTexture = argMaterial->textures[1].get();
    isTile = argMaterial->shader->kind == Shader::Kind::Tile;
    if (isTile) {
        light = argMaterial->values[1];
        return;
    }
    added = ToBytes(color(argMaterial->values[1]));
    movingLight = MovingLight(argMaterial->values[2].x, argMaterial->values[3].x);
}

// Half a level sharper than usual, because pictures are drawn near their own size.
float DrawList::TextureScale::Mip() const {
    return std::max(std::log2(std::max(texelsAcross, texelsDown)) - 0.5f, 0.0f);
}

template <typename Corner>
DrawList::TextureScale DrawList::TextureScaleOf(const Corner& argA, const Corner& argB, const Corner& argC,
                                                Vec2 Corner::*argUv, const Texture* argTexture) const {
    const Vec2 texels = argTexture
                            ? Vec2{static_cast<float>(argTexture->Width()), static_cast<float>(argTexture->Height())}
                            : Vec2{1.0f, 1.0f};
    const Vec2 side = (argB.place - argA.place) * pixels, other = (argC.place - argA.place) * pixels;
    const Vec2 uvSide = (argB.*argUv - argA.*argUv) * texels, uvOther = (argC.*argUv - argA.*argUv) * texels;
    const float area = side.x * other.y - side.y * other.x;
    if (std::abs(area) < 0.0001f) return {1.0f, 1.0f, 0.0f};
    const Vec2 across = (uvSide * other.y - uvOther * side.y) / area,
               down = (uvOther * side.x - uvSide * other.x) / area;
    return {across.Length(), down.Length(), std::abs(area) * 0.5f};
}

DrawList::Batch& DrawList::NewBatch(Kind argKind) {
    return batches.emplace_back(Batch{argKind, false, {}, false, indices.size(), 0, {}});
}

int DrawList::DrawCallCount() const {
    return static_cast<int>(
        std::count_if(batches.begin(), batches.end(), [](const Batch& argBatch) { return argBatch.indexCount > 0; }));
}

void DrawList::BeginGroup() {
    groups.push_back({batches.size(), pictureVertices.size(), tileVertices.size()});
    NewBatch(Kind::GroupBegins);
}

void DrawList::EndGroup(float argAlpha) {
    const OpenGroup group = groups.back();
    groups.pop_back();
    const Rect place = BoundsSince(group);
    if (place.width <= 0.0f || place.height <= 0.0f) {
        batches.erase(batches.begin() + static_cast<std::ptrdiff_t>(group.batch), batches.end());
        return;
    }

    batches[group.batch].place = place;
    Batch& batch = NewBatch(Kind::GroupEnds);
    batch.place = place;
    batch.indexCount = 6;
    const auto first = static_cast<std::uint32_t>(pictureVertices.size());
    const Bytes color = ToBytes({1.0f, 1.0f, 1.0f, argAlpha});
    for (const Vec2 corner : {place.Min(), Vec2{place.x, place.YMax()}, place.Max(), Vec2{place.XMax(), place.y}}) {
        // The first row of a framebuffer is at the bottom, that of other textures at the top.
        const Vec2 uv{corner.x * 0.5f + 0.5f, 0.5f - corner.y * 0.5f};
        pictureVertices.push_back({corner, uv, 0.0f, color, {}, {kFirstTexture, 0, 0, 0}});
    }
    indices.insert(indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

Rect DrawList::BoundsSince(const OpenGroup& argGroup) const {
    Vec2 low{1.0f, 1.0f}, high{-1.0f, -1.0f};
    const auto add = [&](Vec2 argPlace) {
        low = {std::min(low.x, argPlace.x), std::min(low.y, argPlace.y)};
        high = {std::max(high.x, argPlace.x), std::max(high.y, argPlace.y)};
    };
    for (std::size_t i = argGroup.pictureVertex; i < pictureVertices.size(); ++i) add(pictureVertices[i].place);
    for (std::size_t i = argGroup.tileVertex; i < tileVertices.size(); ++i) add(tileVertices[i].place);
    return RoundToPixels(low, high);
}

// Rounds outwards to include the pixels on the edge. Returns an empty rectangle if the two corners enclose nothing.
Rect DrawList::RoundToPixels(Vec2 argLow, Vec2 argHigh) const {
    const auto outwards = [this](Vec2 argPlace, float (*argRound)(float)) {
        const Vec2 whole{argRound((argPlace.x + 1.0f) * pixels.x), argRound((argPlace.y + 1.0f) * pixels.y)};
        return Vec2{std::clamp(whole.x / pixels.x - 1.0f, -1.0f, 1.0f),
                    std::clamp(whole.y / pixels.y - 1.0f, -1.0f, 1.0f)};
    };
    return argLow.x < argHigh.x ? Rect::Between(outwards(argLow, std::floor), outwards(argHigh, std::ceil)) : Rect();
}

DrawList::Source DrawList::SourceOf(const Texture* argTexture, bool argIsLarge) {
    if (batches.empty() || batches.back().kind != Kind::Pictures || batches.back().isLarge != argIsLarge ||
        (argIsLarge && batches.back().textures[0] != argTexture)) {
        NewBatch(Kind::Pictures).isLarge = argIsLarge;
    }
    if (!argTexture) return kPlain;
    auto slot = FindSlot(argTexture);
    if (slot == kTextures) {
        NewBatch(Kind::Pictures);
        slot = 0;
    }
    batches.back().textures[slot] = argTexture;
    return static_cast<Source>(kFirstTexture + slot);
}

std::size_t DrawList::FindSlot(const Texture* argTexture) const {
    const auto& textures = batches.back().textures;
    const auto found = std::find_if(textures.begin(), textures.end(),
                                    [&](const Texture* argOther) { return !argOther || argOther == argTexture; });
    return static_cast<std::size_t>(found - textures.begin());
}

Rect DrawList::SnapIfThin(Rect argPlace) const {
    constexpr float kThick = 3.0f;
    const auto snap = [](float& argFrom, float& argLength, float argPixelsPerUnit, float argOrigin) {
        const float thickness = argLength * argPixelsPerUnit;
        if (thickness <= 0.0f || thickness >= kThick) return;
        const float whole = std::max(std::round(thickness), 1.0f);
        const float middle = (argFrom + argLength * 0.5f) * argPixelsPerUnit + argOrigin;
        argFrom = (std::round(middle - whole * 0.5f) - argOrigin) / argPixelsPerUnit;
        argLength = whole / argPixelsPerUnit;
    };
    const bool isTurned = space.right.y != 0.0f || space.up.x != 0.0f;
    if (isTurned) return argPlace;
    snap(argPlace.x, argPlace.width, space.right.x * pixels.x, (space.origin.x + 1.0f) * pixels.x);
    snap(argPlace.y, argPlace.height, space.up.y * pixels.y, (space.origin.y + 1.0f) * pixels.y);
    return argPlace;
}

void DrawList::AddQuad(const Texture* argTexture, const Rect& argPlace, const Rect& argUv, Color argColor) {
    const Vec2 from = argPlace.Min(), to = argPlace.Max();
    AddConvexQuad(argTexture, {from, {from.x, to.y}, to, {to.x, from.y}}, argUv, argColor);
}

void DrawList::AddConvexQuad(const Texture* argTexture, const std::array<Vec2, 4>& argCorners, const Rect& argUv,
                             Color argColor) {
    const Bytes color = ToBytes(argColor * tint);
    std::array<PictureVertex, 4> corners{{
        {ToClip(argCorners[0]), argUv.Min(), 0.0f, color, added, {}},
        {ToClip(argCorners[1]), {argUv.x, argUv.YMax()}, 0.0f, color, added, {}},
        {ToClip(argCorners[2]), argUv.Max(), 0.0f, color, added, {}},
        {ToClip(argCorners[3]), {argUv.XMax(), argUv.y}, 0.0f, color, added, {}},
    }};
    AddPolygon(corners, argTexture);
    if (movingLight.IsOn()) AddLight(corners, argCorners, argTexture, argColor.a * tint.a);
}

// Draws the picture again in white, clipped to each strip of light.
void DrawList::AddLight(std::span<const PictureVertex, 4> argCorners, const std::array<Vec2, 4>& argPlaces,
                        const Texture* argTexture, float argAlpha) {
    struct Corner {
        PictureVertex vertex;
        float across;
    };
    std::array<Corner, 4> whole;
    for (std::size_t i = 0; i < 4; ++i) whole[i] = {argCorners[i], MovingLight::Across(argPlaces[i].x, argPlaces[i].y)};
    const auto [low, high] = std::minmax_element(
        whole.begin(), whole.end(), [](const Corner& argA, const Corner& argB) { return argA.across < argB.across; });

    for (const MovingLight::Strip& strip : movingLight.Between(low->across, high->across, Clock().RealTime())) {
        std::array<Corner, 8> polygon, cut;
        std::copy(whole.begin(), whole.end(), polygon.begin());
        std::size_t count = 4;
        for (const float side : {1.0f, -1.0f}) {
            const float edge = side > 0.0f ? strip.from : strip.to;
            std::size_t kept = 0;
            for (std::size_t i = 0; i < count; ++i) {
                const Corner &from = polygon[i], &to = polygon[(i + 1) % count];
                const float fromInside = (from.across - edge) * side, toInside = (to.across - edge) * side;
                if (fromInside >= 0.0f) cut[kept++] = from;
                if ((fromInside >= 0.0f) == (toInside >= 0.0f)) continue;
                cut[kept++] = {Between(from.vertex, to.vertex, fromInside / (fromInside - toInside)), edge};
            }
            polygon = cut;
            count = kept;
        }
        if (count < 3) continue;
        std::array<PictureVertex, 8> lit;
        for (std::size_t i = 0; i < count; ++i) {
            const float share = (polygon[i].across - strip.from) / (strip.to - strip.from);
            lit[i] = polygon[i].vertex;
            lit[i].color = ToBytes({0.0f, 0.0f, 0.0f, argAlpha * Lerp(strip.fromLight, strip.toLight, share)});
            lit[i].added = {255, 255, 255, 0};
        }
        AddPolygon(std::span(lit).first(count), argTexture);
    }
}

void DrawList::AddLetter(const Letter& argLetter) {
    const auto eighths = [](float argTexels) {
        return static_cast<std::uint8_t>(std::clamp(argTexels * 8.0f + 0.5f, 0.0f, 255.0f));
    };
    const Bytes paint{0, eighths(argLetter.growth), eighths(argLetter.softness), 0};
    // The distance field extends beyond the letter, for outlines and glows. The unused part of it is cut off, since it
    // would only take time to draw.
    const float up = Vec2{space.up.x * pixels.x, space.up.y * pixels.y}.Length();
    const float texelsPerUnit = argLetter.texels.height / argLetter.place.height;
    const float used = argLetter.growth + argLetter.softness + std::max(texelsPerUnit / std::max(up, 0.001f), 1.0f);
    const float spare = std::max(GlyphSheet::kReach - used, 0.0f);
    const float spareAside =
        argLetter.texels.width > 2.0f * GlyphSheet::kReach ? spare : 0.0f;  // underlines have no such margin
    const auto shrink = [&](const Rect& argRect, float argTexel) {
        const Vec2 by = Vec2{spareAside, spare} * argTexel;
        return Rect{argRect.x + by.x, argRect.y + by.y, argRect.width - 2.0f * by.x, argRect.height - 2.0f * by.y};
    };
    const Rect place = shrink(argLetter.place, 1.0f / texelsPerUnit), texels = shrink(argLetter.texels, 1.0f);
    const float share = spare / argLetter.texels.height;
    const Bytes top = ToBytes(Lerp(argLetter.top, argLetter.bottom, share) * tint);
    const Bytes bottom = ToBytes(Lerp(argLetter.bottom, argLetter.top, share) * tint);
    const Vec2 from = place.Min(), to = place.Max();
    std::array<PictureVertex, 4> corners{{
        {ToClip(from), {texels.x, texels.YMax()}, 0.0f, bottom, added, paint},
        {ToClip({from.x, to.y}), texels.Min(), 0.0f, top, added, paint},
        {ToClip(to), {texels.XMax(), texels.y}, 0.0f, top, added, paint},
        {ToClip({to.x, from.y}), texels.Max(), 0.0f, bottom, added, paint},
    }};
    AddPolygon(corners, nullptr, true);
}

void DrawList::AddTriangles(const Texture* argTexture, std::span<const Vertex> argVertices,
                            std::span<const std::uint16_t> argIndices) {
    std::array<PictureVertex, 3> corners;
    for (std::size_t i = 0; i + 2 < argIndices.size(); i += 3) {
        for (std::size_t corner = 0; corner < 3; ++corner) {
            const Vertex& vertex = argVertices[argIndices[i + corner]];
            corners[corner] = {ToClip(vertex.place), vertex.uv, 0.0f, ToBytes(vertex.color * tint), added, {}};
        }
        AddPolygon(corners, argTexture);
    }
}

void DrawList::AddPolygon(std::span<PictureVertex> argCorners, const Texture* argTexture, bool argIsLetter) {
    Vec2 low = argCorners[0].place, high = low;
    for (const PictureVertex& corner : argCorners.subspan(1)) {
        low = {std::min(low.x, corner.place.x), std::min(low.y, corner.place.y)};
        high = {std::max(high.x, corner.place.x), std::max(high.y, corner.place.y)};
    }
    if (low.x >= window.XMax() || low.y >= window.YMax() || high.x <= window.x || high.y <= window.y) return;

    if (!argTexture && !argIsLetter) argTexture = materialTexture;
    const TextureScale scale =
        TextureScaleOf(argCorners[0], argCorners[1], argCorners[2], &PictureVertex::uv, argTexture);

    // Clipping here instead of on the device allows a scroll view to share a draw call with everything around it.
    std::array<PictureVertex, 12> cut;
    std::size_t count = argCorners.size();
    if (low.x < window.x || low.y < window.y || high.x > window.XMax() || high.y > window.YMax()) {
        std::copy(argCorners.begin(), argCorners.end(), cut.begin());
        count = Clip(std::span<PictureVertex>(cut), count);
        if (count < 3) return;
        argCorners = std::span(cut).first(count);
    }

    const bool isLarge = !argIsLetter && scale.pixels > pixels.x * pixels.y * kLargeArea;
    const Source source = SourceOf(argTexture, isLarge);
    // In the user interface, a whole mip level is enough and takes half the work. Meshes interpolate between two
    // levels, because tiles are zoomed to all sizes.
    const float detail =
        argIsLetter ? std::sqrt(0.5f * (scale.texelsAcross * scale.texelsAcross + scale.texelsDown * scale.texelsDown))
                    : std::round(scale.Mip());
    Batch& batch = batches.back();
    batch.hasLetters |= argIsLetter;
    batch.indexCount += (count - 2) * 3;
    const auto base = static_cast<std::uint32_t>(pictureVertices.size());
    for (PictureVertex& corner : argCorners) {
        corner.paint[0] = argIsLetter ? kLetters : source;
        corner.detail = detail;
        pictureVertices.push_back(corner);
    }
    for (std::uint32_t i = 2; i < count; ++i) indices.insert(indices.end(), {base, base + i - 1, base + i});
}

DrawList::PictureVertex DrawList::Between(const PictureVertex& argFrom, const PictureVertex& argTo, float argShare) {
    PictureVertex between = argFrom;
    between.place = Lerp(argFrom.place, argTo.place, argShare);
    between.uv = Lerp(argFrom.uv, argTo.uv, argShare);
    between.color = Mix(argFrom.color, argTo.color, argShare);
    return between;
}

DrawList::TileVertex DrawList::Between(const TileVertex& argFrom, const TileVertex& argTo, float argShare) {
    TileVertex between = argFrom;
    between.place = Lerp(argFrom.place, argTo.place, argShare);
    between.uv = Lerp(argFrom.uv, argTo.uv, argShare);
    between.normalUv = Lerp(argFrom.normalUv, argTo.normalUv, argShare);
    between.color = Mix(argFrom.color, argTo.color, argShare);
    return between;
}

// Clips to one side of the window after the other. Each side adds at most one corner.
template <typename Corner>
std::size_t DrawList::Clip(std::span<Corner> argPolygon, std::size_t argCount) const {
    std::array<Corner, 12> cut;
    const std::array<Vec3, 4> sides{
        {{1, 0, -window.x}, {-1, 0, window.XMax()}, {0, 1, -window.y}, {0, -1, window.YMax()}}};
    for (const Vec3& side : sides) {
        const auto inside = [&](const Corner& argVertex) {
            return side.x * argVertex.place.x + side.y * argVertex.place.y + side.z;
        };
        std::size_t kept = 0;
        for (std::size_t i = 0; i < argCount; ++i) {
            const Corner& from = argPolygon[i];
            const Corner& to = argPolygon[(i + 1) % argCount];
            const float fromInside = inside(from), toInside = inside(to);
            if (fromInside >= 0.0f) cut[kept++] = from;
            if ((fromInside >= 0.0f) == (toInside >= 0.0f)) continue;
            cut[kept++] = Between(from, to, fromInside / (fromInside - toInside));
        }
        std::copy_n(cut.begin(), kept, argPolygon.begin());
        argCount = kept;
    }
    return argCount;
}

void DrawList::AddMesh(const Mesh& argMesh, const Transform& argToWorld, const std::optional<Vec4>& argLight) {
    const std::size_t count = argMesh.vertices.size();
    bool isVisible = false;
    for (std::size_t i = 0; i < count && !isVisible; ++i) isVisible = ColorOf(argMesh, i).a > 0.0f;
    if (!isVisible || count < 3) return;

    const std::size_t base = isTile ? tileVertices.size() : pictureVertices.size();
    if (isTile) {
        const Vec4 from = argLight.value_or(light);
        AddTileVertices(argMesh, LightOn(argToWorld, {from.x, from.y, from.z}));
        AddMeshTriangles(tileVertices, base, argMesh.triangles);
    } else {
        AddPictureVertices(argMesh);
        AddMeshTriangles(pictureVertices, base, argMesh.triangles);
    }
}

template <typename Corner>
void DrawList::AddMeshTriangles(std::vector<Corner>& argCorners, std::size_t argBase,
                                std::span<const std::uint16_t> argTriangles) {
    const std::size_t before = indices.size();
    if (!isClipped) {
        for (const std::uint16_t index : argTriangles) indices.push_back(static_cast<std::uint32_t>(argBase) + index);
    }
    for (std::size_t i = 0; isClipped && i + 2 < argTriangles.size(); i += 3) {
        std::array<Corner, 12> cut;
        for (std::size_t corner = 0; corner < 3; ++corner) cut[corner] = argCorners[argBase + argTriangles[i + corner]];
        const std::size_t count = Clip(std::span<Corner>(cut), 3);
        const auto first = static_cast<std::uint32_t>(argCorners.size());
        argCorners.insert(argCorners.end(), cut.begin(), cut.begin() + static_cast<std::ptrdiff_t>(count));
        for (std::uint32_t next = 2; next < count; ++next)
            indices.insert(indices.end(), {first, first + next - 1, first + next});
    }
    batches.back().indexCount += indices.size() - before;
}

Color DrawList::ColorOf(const Mesh& argMesh, std::size_t argVertex) const {
    return argVertex < argMesh.colors.size() ? argMesh.colors[argVertex] * tint : tint;
}

void DrawList::AddTileVertices(const Mesh& argMesh, Vec3 argLamp) {
    const std::array<const Texture*, kTextures> textures{materialTexture, normalTexture};
    if (batches.empty() || batches.back().kind != Kind::Tiles || batches.back().textures != textures) {
        NewBatch(Kind::Tiles).textures = textures;
    }
    const std::array<std::int8_t, 4> lamp{ToSignedByte(argLamp.x), ToSignedByte(argLamp.y), ToSignedByte(argLamp.z), 0};
    const std::size_t base = tileVertices.size();
    for (std::size_t i = 0; i < argMesh.vertices.size(); ++i) {
        const Vec2 place = space.Point(argMesh.vertices[i]).XY();
        tileVertices.push_back(
            {place, UvOf(argMesh.uv, i), UvOf(argMesh.uv2, i), ToBytes(ColorOf(argMesh, i)), lamp, {}});
    }
    const TileVertex* corners = tileVertices.data() + base;
    const auto mip = [&](Vec2 TileVertex::*argUv, const Texture* argTexture) {
        const float level = TextureScaleOf(corners[0], corners[1], corners[2], argUv, argTexture).Mip();
        return static_cast<std::uint8_t>(std::min(level, 7.9f) * 32.0f);
    };
    const Bytes mips{mip(&TileVertex::uv, materialTexture), mip(&TileVertex::normalUv, normalTexture), 0, 0};
    for (std::size_t i = base; i < tileVertices.size(); ++i) tileVertices[i].mips = mips;
}

void DrawList::AddPictureVertices(const Mesh& argMesh) {
    const std::size_t base = pictureVertices.size();
    for (std::size_t i = 0; i < argMesh.vertices.size(); ++i) {
        const Vec2 place = space.Point(argMesh.vertices[i]).XY();
        pictureVertices.push_back({place, UvOf(argMesh.uv, i), 0.0f, ToBytes(ColorOf(argMesh, i)), added, {}});
    }
    const PictureVertex* corners = pictureVertices.data() + base;
    const TextureScale scale = TextureScaleOf(corners[0], corners[1], corners[2], &PictureVertex::uv, materialTexture);
    const Source source = SourceOf(materialTexture, scale.pixels > pixels.x * pixels.y * kLargeArea);
    for (std::size_t i = base; i < pictureVertices.size(); ++i) {
        pictureVertices[i].paint[0] = source;
        pictureVertices[i].detail = scale.Mip();
    }
}

}  // namespace engine
