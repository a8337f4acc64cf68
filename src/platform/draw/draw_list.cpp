#include "platform/draw/draw_list.h"

#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "platform/draw/shader.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

std::uint8_t ToByte(float argValue) { return static_cast<std::uint8_t>(std::clamp(argValue, 0.0f, 1.0f) * 255.0f + 0.5f); }

std::array<std::uint8_t, 4> ToBytes(Color argColor) {
    return {ToByte(argColor.r), ToByte(argColor.g), ToByte(argColor.b), ToByte(argColor.a)};
}

std::int8_t ToSignedByte(float argValue) {
    return static_cast<std::int8_t>(std::lround(std::clamp(argValue, -1.0f, 1.0f) * 127.0f));
}

template <std::size_t Count>
std::array<std::uint8_t, Count> Mix(const std::array<std::uint8_t, Count>& argFrom, const std::array<std::uint8_t, Count>& argTo, float argShare) {
    std::array<std::uint8_t, Count> mixed;
    for (std::size_t i = 0; i < Count; ++i) {
        mixed[i] = static_cast<std::uint8_t>(Lerp(argFrom[i], argTo[i], argShare) + 0.5f);
    }
    return mixed;
}

// The light as a surface sees it that may have turned in any way, also face down: its z always points at the viewer.
// A surface on its edge would be lit from behind the horizon, so there the light stays a little above it.
Vec3 LightOn(const Transform& argSpace, Vec3 argLight) {
    const auto along = [&](Vec3 argAxis) {
        const float length = argAxis.Length();
        return length > 0.0f ? (argLight.x * argAxis.x + argLight.y * argAxis.y - argLight.z * argAxis.z) / length : 0.0f;
    };
    const Vec3 light(along(argSpace.right), along(argSpace.up), std::max(std::abs(along(argSpace.forward)), 0.2f));
    return light / std::max(light.Length(), 0.001f);
}

}  // namespace

void DrawList::Clear() {
    pictureVertices.clear();
    tileVertices.clear();
    indices.clear();
    batches.clear();
}

void DrawList::SetSpace(const Transform& argToClipSpace) { space = argToClipSpace; }

void DrawList::SetWindow(const Rect& argInClipSpace) { window = argInClipSpace; }

void DrawList::SetMaterial(const Material* argMaterial) {
    tint = Color();
    added = {};
    materialTexture = normalTexture = nullptr;
    isTile = false;
    if (!argMaterial) return;
    const auto color = [](Vec4 argValue) { return Color{argValue.x, argValue.y, argValue.z, argValue.w}; };
    tint = color(argMaterial->values[0]);
    materialTexture = argMaterial->textures[0].get();
    normalTexture = argMaterial->textures[1].get();
    isTile = argMaterial->shader->kind == Shader::Kind::Tile;
    if (isTile) light = argMaterial->values[1];
    else added = ToBytes(color(argMaterial->values[1]));
}

DrawList::Batch& DrawList::NewBatch(bool argTile) {
    return batches.emplace_back(Batch{argTile, {nullptr, nullptr}, false, indices.size(), 0});
}

DrawList::Source DrawList::SourceOf(const Texture* argTexture) {
    if (batches.empty() || batches.back().isTile) NewBatch(false);
    if (!argTexture) return kPlain;
    auto* textures = &batches.back().textures;
    if ((*textures)[0] == argTexture) return kFirst;
    if ((*textures)[1] == argTexture) return kSecond;
    if ((*textures)[1]) textures = &NewBatch(false).textures;
    const bool isFree = !(*textures)[0];
    (*textures)[isFree ? 0 : 1] = argTexture;
    return isFree ? kFirst : kSecond;
}

void DrawList::AddQuad(const Texture* argTexture, const Rect& argPlace, const Rect& argUv, Color argColor) {
    const Bytes color = ToBytes(argColor * tint);
    const Vec2 from = argPlace.Min(), to = argPlace.Max();
    std::array<PictureVertex, 4> corners{{
        {ToClip(from), argUv.Min(), color, added, {}},
        {ToClip({from.x, to.y}), {argUv.x, argUv.YMax()}, color, added, {}},
        {ToClip(to), argUv.Max(), color, added, {}},
        {ToClip({to.x, from.y}), {argUv.XMax(), argUv.y}, color, added, {}},
    }};
    AddPolygon(corners, argTexture);
}

void DrawList::AddLetter(const Letter& argLetter) {
    const Bytes top = ToBytes(argLetter.top * tint), bottom = ToBytes(argLetter.bottom * tint);
    const auto eighths = [](float argTexels) { return static_cast<std::uint8_t>(std::clamp(argTexels * 8.0f + 0.5f, 0.0f, 255.0f)); };
    const Bytes paint{0, eighths(argLetter.growth), eighths(argLetter.softness), 0};
    const Vec2 from = argLetter.place.Min(), to = argLetter.place.Max();
    const Rect& texels = argLetter.texels;
    std::array<PictureVertex, 4> corners{{
        {ToClip(from), {texels.x, texels.YMax()}, bottom, added, paint},
        {ToClip({from.x, to.y}), texels.Min(), top, added, paint},
        {ToClip(to), {texels.XMax(), texels.y}, top, added, paint},
        {ToClip({to.x, from.y}), texels.Max(), bottom, added, paint},
    }};
    AddPolygon(corners, nullptr, true);
}

void DrawList::AddTriangles(const Texture* argTexture, std::span<const Vertex> argVertices, std::span<const std::uint16_t> argIndices) {
    std::array<PictureVertex, 3> corners;
    for (std::size_t i = 0; i + 2 < argIndices.size(); i += 3) {
        for (std::size_t corner = 0; corner < 3; ++corner) {
            const Vertex& vertex = argVertices[argIndices[i + corner]];
            corners[corner] = {ToClip(vertex.place), vertex.uv, ToBytes(vertex.color * tint), added, {}};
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

    // Cutting what reaches out of the window keeps a scroll view in the same draw call as all around it.
    std::array<PictureVertex, 12> cut;
    std::size_t count = argCorners.size();
    if (low.x < window.x || low.y < window.y || high.x > window.XMax() || high.y > window.YMax()) {
        std::copy(argCorners.begin(), argCorners.end(), cut.begin());
        count = Clip(cut, count);
        if (count < 3) return;
        argCorners = std::span(cut).first(count);
    }

    const Source source = SourceOf(argTexture || argIsLetter ? argTexture : materialTexture);
    Batch& batch = batches.back();
    batch.hasLetters |= argIsLetter;
    batch.indexCount += (count - 2) * 3;
    const auto base = static_cast<std::uint32_t>(pictureVertices.size());
    for (PictureVertex& corner : argCorners) {
        corner.paint[0] = argIsLetter ? kGlyphs : source;
        pictureVertices.push_back(corner);
    }
    for (std::uint32_t i = 2; i < count; ++i) indices.insert(indices.end(), {base, base + i - 1, base + i});
}

// One side of the window after the other; each adds one corner at most.
std::size_t DrawList::Clip(std::span<PictureVertex> argPolygon, std::size_t argCount) const {
    std::array<PictureVertex, 12> cut;
    const std::array<Vec3, 4> sides{{{1, 0, -window.x}, {-1, 0, window.XMax()}, {0, 1, -window.y}, {0, -1, window.YMax()}}};
    for (const Vec3& side : sides) {
        const auto inside = [&](const PictureVertex& argVertex) {
            return side.x * argVertex.place.x + side.y * argVertex.place.y + side.z;
        };
        std::size_t kept = 0;
        for (std::size_t i = 0; i < argCount; ++i) {
            const PictureVertex& from = argPolygon[i];
            const PictureVertex& to = argPolygon[(i + 1) % argCount];
            const float fromInside = inside(from), toInside = inside(to);
            if (fromInside >= 0.0f) cut[kept++] = from;
            if ((fromInside >= 0.0f) == (toInside >= 0.0f)) continue;
            const float share = fromInside / (fromInside - toInside);
            cut[kept++] = {Lerp(from.place, to.place, share), Lerp(from.uv, to.uv, share), Mix(from.color, to.color, share), from.added, from.paint};
        }
        std::copy_n(cut.begin(), kept, argPolygon.begin());
        argCount = kept;
    }
    return argCount;
}

void DrawList::AddMesh(const Mesh& argMesh, const Transform& argToWorld, const std::optional<Vec4>& argLight) {
    const auto colorOf = [&](std::size_t argIndex) { return argIndex < argMesh.colors.size() ? argMesh.colors[argIndex] * tint : tint; };
    const auto uvOf = [](const std::vector<Vec2>& argUv, std::size_t argIndex) { return argIndex < argUv.size() ? argUv[argIndex] : Vec2(); };
    const std::size_t count = argMesh.vertices.size();
    bool isVisible = false;
    for (std::size_t i = 0; i < count && !isVisible; ++i) isVisible = colorOf(i).a > 0.0f;
    if (!isVisible) return;

    std::uint32_t base = 0;
    if (isTile) {
        const std::array<const Texture*, 2> textures{materialTexture, normalTexture};
        if (batches.empty() || !batches.back().isTile || batches.back().textures != textures) NewBatch(true).textures = textures;
        base = static_cast<std::uint32_t>(tileVertices.size());
        const Vec4 from = argLight.value_or(light);
        const Vec3 lamp = LightOn(argToWorld, {from.x, from.y, from.z});
        const std::array<std::int8_t, 4> lampBytes{ToSignedByte(lamp.x), ToSignedByte(lamp.y), ToSignedByte(lamp.z), 0};
        for (std::size_t i = 0; i < count; ++i) {
            tileVertices.push_back({space.Point(argMesh.vertices[i]).XY(), uvOf(argMesh.uv, i), uvOf(argMesh.uv2, i), ToBytes(colorOf(i)), lampBytes});
        }
    } else {
        const Bytes paint{SourceOf(materialTexture), 0, 0, 0};
        base = static_cast<std::uint32_t>(pictureVertices.size());
        for (std::size_t i = 0; i < count; ++i) {
            pictureVertices.push_back({space.Point(argMesh.vertices[i]).XY(), uvOf(argMesh.uv, i), ToBytes(colorOf(i)), added, paint});
        }
    }
    for (const std::uint16_t index : argMesh.triangles) indices.push_back(base + index);
    batches.back().indexCount += argMesh.triangles.size();
}

}  // namespace engine
