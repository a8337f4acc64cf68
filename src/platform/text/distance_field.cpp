#include "platform/text/distance_field.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace engine {

namespace {

using Piece = Outline::Piece;

float Cross(Vec2 argA, Vec2 argB) {
    return argA.x * argB.y - argA.y * argB.x;
}

// Returns the winding number of the outline around a point.
int WindingAt(const std::vector<Piece>& argPieces, Vec2 argPoint) {
    int winding = 0;
    for (const auto& [from, to] : argPieces) {
        if ((from.y <= argPoint.y) == (to.y <= argPoint.y)) continue;
        const float x = from.x + (to.x - from.x) * (argPoint.y - from.y) / (to.y - from.y);
        if (x > argPoint.x) winding += to.y > from.y ? 1 : -1;
    }
    return winding;
}

// Returns where argPiece crosses argOther, as a fraction of its length.
std::optional<float> Intersection(const Piece& argPiece, const Piece& argOther) {
    const Vec2 along = argPiece.to - argPiece.from, across = argOther.to - argOther.from;
    const float area = Cross(along, across);
    if (std::abs(area) < 1e-6f) return {};
    const Vec2 between = argOther.from - argPiece.from;
    const float share = Cross(between, across) / area, otherShare = Cross(between, along) / area;
    if (share <= 0.001f || share >= 0.999f || otherShare < 0.0f || otherShare > 1.0f) return {};
    return share;
}

struct Box {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};

    void Add(Vec2 argPoint) {
        low = {std::min(low.x, argPoint.x), std::min(low.y, argPoint.y)};
        high = {std::max(high.x, argPoint.x), std::max(high.y, argPoint.y)};
    }
    bool Intersects(const Box& argOther) const {
        return low.x <= argOther.high.x && argOther.low.x <= high.x && low.y <= argOther.high.y &&
               argOther.low.y <= high.y;
    }
};

Box BoxOf(const Piece& argPiece) {
    Box box;
    box.Add(argPiece.from);
    box.Add(argPiece.to);
    return box;
}

bool IsInsideLetter(const std::vector<Piece>& argAll, const Piece& argPiece) {
    const Vec2 along = argPiece.to - argPiece.from;
    const Vec2 middle = Lerp(argPiece.from, argPiece.to, 0.5f);
    const Vec2 aside = Vec2{-along.y, along.x} * (0.01f / std::max(along.Length(), 1e-6f));
    return WindingAt(argAll, middle + aside) != 0 && WindingAt(argAll, middle - aside) != 0;
}

// Strokes that overlap have edges inside the letter, which would be visible as cracks. Pieces are divided where
// contours cross, and removed if both their sides are inside the letter.
void DropInnerEdges(Outline& argOutline) {
    const std::vector<Piece> all = argOutline.pieces;
    std::vector<Box> boxes(argOutline.contours.size());
    const auto endOf = [&](std::size_t argContour) {
        return argContour + 1 < argOutline.contours.size() ? argOutline.contours[argContour + 1] : all.size();
    };
    for (std::size_t contour = 0; contour < boxes.size(); ++contour) {
        for (std::size_t i = argOutline.contours[contour]; i < endOf(contour); ++i) boxes[contour].Add(all[i].from);
    }

    std::vector<std::vector<float>> cuts(all.size());
    bool overlaps = false;
    for (std::size_t a = 0; a < boxes.size(); ++a) {
        overlaps |= IsInsideLetter(all, all[argOutline.contours[a]]);
        for (std::size_t b = 0; b < boxes.size(); ++b) {
            if (a == b || !boxes[a].Intersects(boxes[b])) continue;
            for (std::size_t i = argOutline.contours[a]; i < endOf(a); ++i) {
                const Box box = BoxOf(all[i]);
                if (!box.Intersects(boxes[b])) continue;
                for (std::size_t j = argOutline.contours[b]; j < endOf(b); ++j) {
                    if (!box.Intersects(BoxOf(all[j]))) continue;
                    if (const auto share = Intersection(all[i], all[j])) cuts[i].push_back(*share);
                }
                overlaps |= !cuts[i].empty();
            }
        }
    }
    if (!overlaps) return;

    argOutline.pieces.clear();
    for (std::size_t i = 0; i < all.size(); ++i) {
        std::vector<float>& shares = cuts[i];
        shares.push_back(1.0f);
        std::sort(shares.begin(), shares.end());
        float from = 0.0f;
        for (const float to : shares) {
            const Piece part{Lerp(all[i].from, all[i].to, from), Lerp(all[i].from, all[i].to, to)};
            from = to;
            if (!IsInsideLetter(all, part)) argOutline.pieces.push_back(part);
        }
    }
}

// Rows are processed in steps of this many texels, which a processor can calculate at once.
constexpr int kStep = 8;

int RoundUp(int argTexels) {
    return (argTexels + kStep - 1) / kStep * kStep;
}

// Replaces the squared distances of a row by those to argPiece if these are smaller. argCount is a multiple of kStep.
void AddRow(const Piece& argPiece, float argY, float argFirstX, int argCount, float* argSquares) {
    const Vec2 along = argPiece.to - argPiece.from;
    const float inverse = 1.0f / std::max(along.x * along.x + along.y * along.y, 1e-12f);
    const float y = argY - argPiece.from.y, x0 = argFirstX - argPiece.from.x;
    for (int start = 0; start < argCount; start += kStep) {
        float* squares = argSquares + start;
        for (int i = 0; i < kStep; ++i) {
            const float x = x0 + static_cast<float>(start + i);
            float share = (x * along.x + y * along.y) * inverse;
            share = share < 0.0f ? 0.0f : share;
            share = share > 1.0f ? 1.0f : share;
            const float dx = x - share * along.x, dy = y - share * along.y;
            const float square = dx * dx + dy * dy;
            squares[i] = squares[i] < square ? squares[i] : square;
        }
    }
}

}  // namespace

DistanceField DistanceField::Of(Outline argOutline, int argReach) {
    DistanceField field;
    if (argOutline.pieces.empty()) return field;
    // All edges determine which texels are inside, but distances are measured only to the visible edges.
    const std::vector<Piece> all = argOutline.pieces;
    DropInnerEdges(argOutline);

    Box box;
    for (const Piece& piece : all) box.Add(piece.from);
    field.left = static_cast<int>(std::floor(box.low.x)) - argReach;
    field.bottom = static_cast<int>(std::floor(box.low.y)) - argReach;
    field.width = static_cast<int>(std::ceil(box.high.x)) + argReach - field.left;
    field.height = static_cast<int>(std::ceil(box.high.y)) + argReach - field.bottom;

    const auto reach = static_cast<float>(argReach);
    const auto texels = static_cast<std::size_t>(field.width) * static_cast<std::size_t>(field.height);
    const auto stride = static_cast<std::size_t>(RoundUp(field.width) + kStep);
    std::vector<float> squares(stride * static_cast<std::size_t>(field.height), reach * reach);  // the lowest row first
    for (const Piece& piece : argOutline.pieces) {
        const Box around = BoxOf(piece);
        const int left = std::max(0, static_cast<int>(around.low.x - reach) - field.left);
        const int right = std::min(field.width, static_cast<int>(around.high.x + reach) + 1 - field.left);
        const int bottom = std::max(0, static_cast<int>(around.low.y - reach) - field.bottom);
        const int top = std::min(field.height, static_cast<int>(around.high.y + reach) + 1 - field.bottom);
        for (int y = bottom; y < top; ++y) {
            AddRow(piece, static_cast<float>(field.bottom + y) + 0.5f, static_cast<float>(field.left + left) + 0.5f,
                   RoundUp(right - left), squares.data() + static_cast<std::size_t>(y) * stride + left);
        }
    }

    field.texels.resize(texels);
    std::vector<std::pair<float, int>> crossings;
    for (int y = 0; y < field.height; ++y) {
        const float middle = static_cast<float>(field.bottom + y) + 0.5f;
        crossings.clear();
        for (const auto& [from, to] : all) {
            if ((from.y <= middle) == (to.y <= middle)) continue;
            crossings.emplace_back(from.x + (to.x - from.x) * (middle - from.y) / (to.y - from.y),
                                   to.y > from.y ? 1 : -1);
        }
        std::sort(crossings.begin(), crossings.end());
        auto crossing = crossings.begin();
        int winding = 0;
        const float* row = squares.data() + static_cast<std::size_t>(y) * stride;
        std::uint8_t* out = field.texels.data() +
                            static_cast<std::size_t>(field.height - 1 - y) * static_cast<std::size_t>(field.width);
        for (int x = 0; x < field.width; ++x) {
            const float at = static_cast<float>(field.left + x) + 0.5f;
            for (; crossing != crossings.end() && crossing->first <= at; ++crossing) winding += crossing->second;
            const float distance = std::sqrt(row[x]) / reach * 127.5f;
            out[x] = static_cast<std::uint8_t>(127.5f + (winding != 0 ? distance : -distance) + 0.5f);
        }
    }
    return field;
}

}  // namespace engine
