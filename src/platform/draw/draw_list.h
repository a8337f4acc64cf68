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

// Where graphics put what is to be seen, in the space of their own node, the last in front. What can share a draw call
// does, and what lies outside the window or a clip is left out.
class DrawList {
public:
    // --- For graphics ---
    struct Vertex {
        Vec2 place;
        Vec2 uv;  // of the texture, from its lower left
        Color color;
    };

    // A thin line would vanish between two rows of pixels, or be thicker here than there. This is the nearest place
    // where it isn't; all others stay as they are.
    Rect InWholePixelsIfThin(Rect argPlace) const;
    // A null texture draws the plain colour.
    void AddQuad(const Texture* argTexture, const Rect& argPlace, const Rect& argUv, Color argColor);
    // Of any convex shape: lower left, upper left, upper right, lower right.
    void AddCorners(const Texture* argTexture, const std::array<Vec2, 4>& argCorners, const Rect& argUv,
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

    // With the mesh's colours and both its UVs. Where the material is lit, argLight comes before its own direction.
    void AddMesh(const Mesh& argMesh, const Transform& argToWorld, const std::optional<Vec4>& argLight);

    // --- For who walks the tree: what holds for the next additions ---
    void Clear(int argPixelWidth, int argPixelHeight);
    void SetSpace(const Transform& argToClipSpace);
    void SetWindow(const Rect& argInClipSpace);
    void SetMaterial(const Material* argMaterial);
    // What comes in between is painted by itself first and then put there as one picture, so transparent.
    void BeginGroup();
    void EndGroup(float argAlpha);

    // The same picture, as long as no texture has changed?
    bool IsLike(const DrawList& argOther) const;
    // The part of the window where the two may differ, in whole pixels of clip space.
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
    // One draw call: some textures of any kind, and the letters beside them. A group begins with one that draws
    // nothing, and ends with one that draws the group.
    enum class Kind : std::uint8_t { Pictures, Tiles, GroupBegins, GroupEnds };
    struct Batch {
        Kind kind;
        bool isArea;  // a large part of the window, from one source alone
        std::array<const Texture*, kTextures> textures;
        bool hasLetters;
        std::size_t firstIndex;
        std::size_t indexCount;
        Rect place;  // of a group, in clip space

        // All but the place, which the corners of the group's picture tell as well.
        auto Look() const { return std::tie(kind, isArea, textures, hasLetters, firstIndex, indexCount); }
        bool operator==(const Batch& argOther) const { return Look() == argOther.Look(); }
    };
    struct OpenGroup {
        std::size_t batch, pictureVertex, tileVertex;  // where it begins
    };

    Vec2 ToClip(Vec2 argPlace) const {
        return {space.right.x * argPlace.x + space.up.x * argPlace.y + space.origin.x,
                space.right.y * argPlace.x + space.up.y * argPlace.y + space.origin.y};
    }
    // How a texture lies on the window, found from one triangle of it.
    struct Grain {
        float texelsAcross, texelsDown;  // below one pixel
        float pixels;                    // that the triangle covers

        float Mip() const;
    };
    template <typename Corner>
    Grain GrainOf(const Corner& argA, const Corner& argB, const Corner& argC, Vec2 Corner::*argUv,
                  const Texture* argTexture) const;

    Batch& NewBatch(Kind argKind);
    Source SourceOf(const Texture* argTexture, bool argIsArea);
    std::size_t FindSlot(const Texture* argTexture) const;  // where it is or may be; kTextures where there is no room
    Color ColorOf(const Mesh& argMesh, std::size_t argVertex) const;
    void AddLight(std::span<const PictureVertex, 4> argCorners, const std::array<Vec2, 4>& argPlaces,
                  const Texture* argTexture, float argAlpha);
    Rect PlaceSince(const OpenGroup& argGroup) const;  // of all that was added
    Rect WholePixels(Vec2 argLow, Vec2 argHigh) const;
    void AddTileVertices(const Mesh& argMesh, Vec3 argLamp);
    void AddPictureVertices(const Mesh& argMesh);
    // Convex, in clip space, the corners in order. Nothing of it is kept where it lies outside the window.
    void AddPolygon(std::span<PictureVertex> argCorners, const Texture* argTexture, bool argIsLetter = false);
    template <typename Corner>
    std::size_t Clip(std::span<Corner> argPolygon, std::size_t argCount) const;
    // The triangles of a mesh whose corners stand at the end of a list, from argBase on.
    template <typename Corner>
    void AddMeshTriangles(std::vector<Corner>& argCorners, std::size_t argBase,
                          std::span<const std::uint16_t> argTriangles);
    static PictureVertex Between(const PictureVertex& argFrom, const PictureVertex& argTo, float argShare);
    static TileVertex Between(const TileVertex& argFrom, const TileVertex& argTo, float argShare);

    Vec2 pixels;  // of half the window, as clip space counts
    Transform space;
    Rect window;
    bool isClipped = false;  // the window is smaller than the screen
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
