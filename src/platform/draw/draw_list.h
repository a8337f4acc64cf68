#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/moving_light.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <tuple>
#include <vector>

namespace engine {

class Material;
class Mesh;
class Texture;

inline constexpr Rect kWholeWindow{-1.0f, -1.0f, 2.0f, 2.0f};  // in clip space

// Collects everything to be drawn, from back to front. Graphics add to it in the coordinates of their own node. It
// merges additions into few draw calls and removes parts outside the window or a clip.
class DrawList {
public:
    // --- For graphics ---
    struct Vertex {
        Vec2 place;
        Vec2 uv;  // of the texture, from its lower left
        Color color;
    };

    // Aligns a thin rectangle to whole pixels: otherwise a thin line could disappear between two rows of pixels, or
    // vary in thickness. Returns all other rectangles, and those on rotated nodes, unchanged.
    Rect SnapIfThin(Rect argPlace) const;
    // Here and below, a null texture stands for the material's texture, or for the plain colour if there is none.
    void AddQuad(const Texture* argTexture, const Rect& argPlace, const Rect& argUv, Color argColor);
    // Adds any convex quadrilateral. Its corners are lower left, upper left, upper right and lower right.
    void AddConvexQuad(const Texture* argTexture, const std::array<Vec2, 4>& argCorners, const Rect& argUv,
                       Color argColor);
    // Three indices for each triangle.
    void AddTriangles(const Texture* argTexture, std::span<const Vertex> argVertices,
                      std::span<const std::uint16_t> argIndices);

    // A letter from the glyph sheet. Growth moves its edge outwards and softness blurs it, both in texels.
    struct Letter {
        Rect place;
        Rect texels;  // from the sheet's upper left
        Color top, bottom;
        float growth = 0.0f;
        float softness = 0.0f;
    };
    void AddLetter(const Letter& argLetter);

    // Draws with the mesh's colours and both its UVs. If the material is lit, argLight overrides its light direction.
    void AddMesh(const Mesh& argMesh, const Transform& argToWorld, const std::optional<Vec4>& argLight);

    // --- For PaintOrder: settings for the next additions ---
    void Clear(int argPixelWidth, int argPixelHeight);
    void SetSpace(const Transform& argToClipSpace);
    void SetWindow(const Rect& argInClipSpace);
    void SetMaterial(const Material* argMaterial);
    // Everything added between these calls is first drawn into a separate picture, which is then drawn with argAlpha.
    void BeginGroup();
    void EndGroup(float argAlpha);

    // True if both lists draw the same picture, provided that no texture has changed.
    bool IsLike(const DrawList& argOther) const;
    // Returns the part of the window in which the two lists may differ, in clip space and aligned to whole pixels.
    Rect DifferenceFrom(const DrawList& argOther) const;

    int VertexCount() const { return static_cast<int>(pictureVertices.size() + tileVertices.size()); }
    int DrawCallCount() const;

private:
    friend class Renderer;

    using Bytes = std::array<std::uint8_t, 4>;
    static constexpr std::size_t kTextures = 4;
    enum Source : std::uint8_t { kPlain, kFirstTexture, kLetters = kFirstTexture + kTextures };

    struct PictureVertex {
        Vec2 place;
        Vec2 uv;
        float detail;
        Bytes color;
        Bytes added;
        Bytes paint;  // source, growth, softness
    };
    struct TileVertex {
        Vec2 place;
        Vec2 uv;
        Vec2 normalUv;
        Bytes color;
        std::array<std::int8_t, 4> light;
        Bytes mips;
    };
    // One draw call, with a few textures and the glyph sheet. A group begins with a batch that draws nothing, and ends
    // with one that draws the picture of the group.
    enum class Kind : std::uint8_t { Pictures, Tiles, GroupBegins, GroupEnds };
    struct Batch {
        Kind kind;
        bool isLarge;  // large triangles that all use the same texture
        std::array<const Texture*, kTextures> textures;
        bool hasLetters;
        std::size_t firstIndex;
        std::size_t indexCount;
        Rect place;  // of a group, in clip space

        // Everything except the place, which the vertices of the group's picture contain too.
        auto Look() const { return std::tie(kind, isLarge, textures, hasLetters, firstIndex, indexCount); }
        bool operator==(const Batch& argOther) const { return Look() == argOther.Look(); }
    };
    struct OpenGroup {
        std::size_t batch, pictureVertex, tileVertex;  // where the group begins in each list
    };

    Vec2 ToClip(Vec2 argPlace) const {
        return {space.right.x * argPlace.x + space.up.x * argPlace.y + space.origin.x,
                space.right.y * argPlace.x + space.up.y * argPlace.y + space.origin.y};
    }
    // Scale of a texture on the screen, calculated from one triangle.
    struct TextureScale {
        float texelsAcross, texelsDown;  // per pixel
        float pixels;                    // covered by the triangle

        float Mip() const;
    };
    template <typename Corner>
    TextureScale TextureScaleOf(const Corner& argA, const Corner& argB, const Corner& argC, Vec2 Corner::*argUv,
                                const Texture* argTexture) const;

    Batch& NewBatch(Kind argKind);
    Source SourceOf(const Texture* argTexture, bool argIsLarge);
    std::size_t FindSlot(const Texture* argTexture) const;  // its slot or a free one; kTextures if there is none
    Color ColorOf(const Mesh& argMesh, std::size_t argVertex) const;
    void AddLight(std::span<const PictureVertex, 4> argCorners, const std::array<Vec2, 4>& argPlaces,
                  const Texture* argTexture, float argAlpha);
    Rect BoundsSince(const OpenGroup& argGroup) const;  // of everything added after the group began
    Rect RoundToPixels(Vec2 argLow, Vec2 argHigh) const;
    void AddTileVertices(const Mesh& argMesh, Vec3 argLamp);
    void AddPictureVertices(const Mesh& argMesh);
    // Adds the part of a convex polygon that is inside the window. The corners are in clip space and in order.
    void AddPolygon(std::span<PictureVertex> argCorners, const Texture* argTexture, bool argIsLetter = false);
    template <typename Corner>
    std::size_t Clip(std::span<Corner> argPolygon, std::size_t argCount) const;
    // Adds the triangles of a mesh whose vertices are at the end of argCorners, from index argBase.
    template <typename Corner>
    void AddMeshTriangles(std::vector<Corner>& argCorners, std::size_t argBase,
                          std::span<const std::uint16_t> argTriangles);
    static PictureVertex Between(const PictureVertex& argFrom, const PictureVertex& argTo, float argShare);
    static TileVertex Between(const TileVertex& argFrom, const TileVertex& argTo, float argShare);

    Vec2 pixels;  // per unit of clip space, which is half the window
    Transform space;
    Rect window;
    bool isClipped = false;  // `window` is only a part of the real window
    Color tint;
    Bytes added{};
    const Texture* materialTexture = nullptr;
    const Texture* normalTexture = nullptr;
    Vec4 light;
    MovingLight movingLight;
    bool isTile = false;

    std::vector<PictureVertex> pictureVertices;
    std::vector<TileVertex> tileVertices;
    std::vector<std::uint32_t> indices;
    std::vector<Batch> batches;
    std::vector<OpenGroup> groups;
};

}  // namespace engine
