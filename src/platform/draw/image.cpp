#include "platform/draw/image.h"

#include "platform/draw/draw_list.h"
#include "platform/scene/rect_node.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// A section of the rectangle along one axis, and the part of the picture that it shows, both from the lower left.
struct Span {
    float from, to;
    float uvFrom, uvTo;
};

// Maximum per axis. More repetitions would be too small to distinguish.
constexpr std::size_t kMaxSpans = 128;

struct Spans {
    std::array<Span, kMaxSpans> all;
    std::size_t count = 0;

    void Add(Span argSpan) {
        if (argSpan.to > argSpan.from && count < kMaxSpans) all[count++] = argSpan;
    }
};

// One axis of a sprite: its size, the margins outside it and the borders inside it.
struct Side {
    float size, lowMargin, highMargin, lowBorder, highBorder;
    float uvFrom, uvSize;

    float Uv(float argUnits) const {
        return uvFrom + uvSize * (lowMargin + argUnits) / (lowMargin + size + highMargin);
    }
};

Side Across(const Sprite& argSprite) {
    return {argSprite.size.x,        argSprite.margin.left, argSprite.margin.right, argSprite.borders.left,
            argSprite.borders.right, argSprite.uv.x,        argSprite.uv.width};
}

Side Up(const Sprite& argSprite) {
    return {argSprite.size.y,      argSprite.margin.bottom, argSprite.margin.top, argSprite.borders.bottom,
            argSprite.borders.top, argSprite.uv.y,          argSprite.uv.height};
}

void Stretch(const Side& argSide, float argFrom, float argSize, Spans& argSpans) {
    const float factor = argSize / argSide.size;
    argSpans.Add({argFrom - argSide.lowMargin * factor, argFrom + argSize + argSide.highMargin * factor, argSide.uvFrom,
                  argSide.uvFrom + argSide.uvSize});
}

// Borders keep their size, multiplied by argFactor. The middle is stretched or repeated between them.
void Slice(const Side& argSide, float argFrom, float argSize, float argFactor, bool argRepeats, Spans& argSpans) {
    const float low = argFrom + argSide.lowBorder * argFactor;
    const float high = argFrom + argSize - argSide.highBorder * argFactor;
    const float uvLow = argSide.Uv(argSide.lowBorder), uvHigh = argSide.Uv(argSide.size - argSide.highBorder);
    argSpans.Add({argFrom - argSide.lowMargin * argFactor, low, argSide.uvFrom, uvLow});
    const float middle = argSide.size - argSide.lowBorder - argSide.highBorder;
    if (argRepeats && middle > 0.0f) {
        for (float at = low; at < high && argSpans.count + 1 < kMaxSpans; at += middle) {
            const float shown = std::min(middle, high - at);
            argSpans.Add({at, at + shown, uvLow, Lerp(uvLow, uvHigh, shown / middle)});
        }
    } else {
        argSpans.Add({low, high, uvLow, uvHigh});
    }
    argSpans.Add({high, argFrom + argSize + argSide.highMargin * argFactor, uvHigh, argSide.uvFrom + argSide.uvSize});
}

Rect FitInto(const Rect& argRect, Vec2 argSize) {
    const float factor = std::min(argRect.width / argSize.x, argRect.height / argSize.y);
    const Vec2 size = argSize * factor;
    return {argRect.Center().x - size.x * 0.5f, argRect.Center().y - size.y * 0.5f, size.x, size.y};
}

// Adds the part of a quad between 12 o'clock and an angle, as a triangle fan around its centre.
void AddWedge(DrawList& argList, const Texture* argTexture, const Rect& argPlace, const Rect& argUv, float argShare,
              bool argClockwise, Color argColor) {
    std::array<DrawList::Vertex, 7> fan;
    std::size_t count = 0;
    const auto add = [&](Vec2 argAt) {  // from -1 to 1 in the quad; mirrored if not clockwise
        const Vec2 share{(argClockwise ? argAt.x : -argAt.x) * 0.5f + 0.5f, argAt.y * 0.5f + 0.5f};
        fan[count++] = {argPlace.Min() + argPlace.Size() * share, argUv.Min() + argUv.Size() * share, argColor};
    };
    add({0.0f, 0.0f});
    add({0.0f, 1.0f});
    constexpr std::array<std::pair<float, Vec2>, 4> kCorners{
        {{0.125f, {1, 1}}, {0.375f, {1, -1}}, {0.625f, {-1, -1}}, {0.875f, {-1, 1}}}};
    for (const auto& [share, corner] : kCorners) {
        if (argShare > share) add(corner);
    }
    const float angle = argShare * 2.0f * kPi;
    const Vec2 direction{std::sin(angle), std::cos(angle)};
    add(direction / std::max(std::abs(direction.x), std::abs(direction.y)));

    constexpr std::array<std::uint16_t, 15> kTriangles{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
    argList.AddTriangles(argTexture, std::span(fan).first(count), std::span(kTriangles).first((count - 2) * 3));
}

}  // namespace

void Image::SetSprite(std::shared_ptr<const Sprite> argSprite) {
    const Vec2 oldSize = sprite ? sprite->size : Vec2();
    sprite = std::move(argSprite);
    if (oldSize != (sprite ? sprite->size : Vec2())) MarkForLayout();
}

void Image::ShowOrHide(std::shared_ptr<const Sprite> argSprite) {
    GetNode().SetActive(argSprite != nullptr);
    SetSprite(std::move(argSprite));
}

void Image::UseSpriteSize() {
    if (const Sprite* shown = ShownSprite().get()) GetRect().SetSize(shown->size);
}

LayoutSize Image::Measure(Axis argAxis) const {
    if (!sprite) return LayoutSize::Any();
    const Side side = argAxis == Axis::Horizontal ? Across(*sprite) : Up(*sprite);
    return {kind == Kind::Sliced ? side.lowBorder + side.highBorder : 0.0f, side.size, 0.0f};
}

void Image::Draw(DrawList& argList, Color argColor) {
    Rect place = argList.SnapIfThin(GetRect().LocalRect());
    const Sprite* shown = ShownSprite().get();
    if (!shown || shown->size.x <= 0.0f || shown->size.y <= 0.0f) {
        if (kind == Kind::Filled)
            DrawFilled(argList, nullptr, place, {}, argColor);
        else
            argList.AddQuad(nullptr, place, {}, argColor);
        return;
    }
    const Side across = Across(*shown), up = Up(*shown);
    Spans columns, rows;
    if (kind == Kind::Simple || kind == Kind::Filled) {
        if (preservesAspect) place = FitInto(place, shown->size);
        Stretch(across, place.x, place.width, columns);
        Stretch(up, place.y, place.height, rows);
    } else {
        // Both axes shrink by the same factor, so that round corners stay round.
        const float factor = std::min({1.0f, place.width / std::max(across.lowBorder + across.highBorder, 0.001f),
                                       place.height / std::max(up.lowBorder + up.highBorder, 0.001f)});
        Slice(across, place.x, place.width, factor, kind == Kind::Tiled, columns);
        Slice(up, place.y, place.height, factor, kind == Kind::Tiled, rows);
    }
    const Texture* texture = shown->texture.get();
    for (std::size_t y = 0; y < rows.count; ++y) {
        for (std::size_t x = 0; x < columns.count; ++x) {
            const bool isMiddle = x > 0 && y > 0 && x + 1 < columns.count && y + 1 < rows.count;
            if (isMiddle && !drawsCenter) continue;
            const Span& column = columns.all[x];
            const Span& row = rows.all[y];
            const Rect part = Rect::Between({column.from, row.from}, {column.to, row.to});
            const Rect uv = Rect::Between({column.uvFrom, row.uvFrom}, {column.uvTo, row.uvTo});
            if (kind == Kind::Filled)
                DrawFilled(argList, texture, part, uv, argColor);
            else
                argList.AddQuad(texture, part, uv, argColor);
        }
    }
}

void Image::DrawFilled(DrawList& argList, const Texture* argTexture, const Rect& argPlace, const Rect& argUv,
                       Color argColor) const {
    const float share = std::clamp(fillAmount, 0.0f, 1.0f);
    if (share <= 0.0f) return;
    if (fill == Fill::Clockwise || fill == Fill::CounterClockwise) {
        AddWedge(argList, argTexture, argPlace, argUv, share, fill == Fill::Clockwise, argColor);
        return;
    }
    const auto part = [&](Rect argRect) {
        const Vec2 hidden = argRect.Size() * (1.0f - share);
        if (fill == Fill::FromRight) argRect.x += hidden.x;
        if (fill == Fill::FromTop) argRect.y += hidden.y;
        if (fill == Fill::FromLeft || fill == Fill::FromRight)
            argRect.width -= hidden.x;
        else
            argRect.height -= hidden.y;
        return argRect;
    };
    argList.AddQuad(argTexture, part(argPlace), part(argUv), argColor);
}

}  // namespace engine
