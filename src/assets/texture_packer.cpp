#include "assets/texture_packer.h"

#include "app/timer.h"
#include "platform/base/clock.h"
#include "platform/draw/texture.h"

#include <algorithm>
#include <cstring>
#include <limits>

namespace KRT {

namespace {

bool IsContainedIn(const Rect& argInner, const Rect& argOuter) {
    return argInner.x >= argOuter.x && argInner.y >= argOuter.y && argInner.XMax() <= argOuter.XMax() &&
           argInner.YMax() <= argOuter.YMax();
}

float CommonIntervalLength(float argStart1, float argEnd1, float argStart2, float argEnd2) {
    return std::max(std::min(argEnd1, argEnd2) - std::max(argStart1, argStart2), 0.0f);
}

// Returns an empty list if one of the rectangles doesn't fit.
std::vector<Rect> Fill(std::span<const KRTTexturePacker::Size> argSizes, KRTTexturePacker::Size argBin,
                       int argPadding) {
    KRTTexturePacker bin(argBin.width, argBin.height);
    std::vector<Rect> places;
    for (const KRTTexturePacker::Size& size : argSizes) {
        Rect place;
        for (const Vec2 kept : {Vec2{1.0f, 1.0f}, Vec2{1.0f, 0.0f}, Vec2{0.0f, 1.0f}, Vec2{0.0f, 0.0f}}) {
            place = bin.Insert(size.width + argPadding * static_cast<int>(kept.x),
                               size.height + argPadding * static_cast<int>(kept.y),
                               KRTTexturePacker::FreeRectChoiceHeuristic::RectBestAreaFit);
            if (place.height > 0.0f) break;
        }
        if (place.height <= 0.0f) return {};
        places.push_back({place.x, place.y, static_cast<float>(size.width), static_cast<float>(size.height)});
    }
    return places;
}

// A small texture that is uploaded and read back.
struct ReadBack {
    Bitmap sent = Magenta();
    std::shared_ptr<Texture> texture = std::make_shared<Texture>(sent, Texture::Options{.mipmaps = false});
    double startedAt = Clock().RealTime();
    int triesLeft = 0;
    TexturePackerFunctionalityCheckResults results = {};
    KRTTexturePacker::FunctionalityCheckCallback onComplete;

    static Bitmap Magenta() {
        Bitmap picture(4, 4);
        for (std::size_t i = 0; i < picture.pixels.size(); ++i) picture.pixels[i] = i % 4 == 1 ? 0 : 255;
        return picture;
    }
};

void TryInNextFrame(const std::shared_ptr<ReadBack>& argReadBack) {
    const auto attempt = [argReadBack](KRTTimerBase&) {
        ReadBack& it = *argReadBack;
        ++it.results.numTries;
        it.results.isFunctionalityAvailable = it.texture->ReadPixels().pixels == it.sent.pixels;
        it.results.secondsPassed = static_cast<float>(Clock().RealTime() - it.startedAt);
        if (it.results.isFunctionalityAvailable || --it.triesLeft <= 0) return it.onComplete(it.results);
        TryInNextFrame(argReadBack);
    };
    std::make_shared<KRTFrameTimer>(1, attempt)->Start();
}

}  // namespace

void KRTTexturePackerResults::NormalizePackedRects() {
    const float across = static_cast<float>(width), up = static_cast<float>(height);
    for (Rect& rect : packedRects) {
        rect = {rect.x / across, rect.y / up, rect.width / across, rect.height / up};
    }
}

KRTTexturePackerResults KRTTexturePacker::PackRectangles(std::span<const Size> argSizes, Size argStart, int argPadding,
                                                         int argLongestSide, bool argNormalize) {
    Size bin{std::max(argStart.width, 1), std::max(argStart.height, 1)};
    for (; bin.width <= argLongestSide && bin.height <= argLongestSide;
         (bin.width <= bin.height ? bin.width : bin.height) *= 2) {
        std::vector<Rect> places = Fill(argSizes, bin, argPadding);
        if (places.size() != argSizes.size()) continue;
        KRTTexturePackerResults results{bin.width, bin.height, std::move(places)};
        if (argNormalize) results.NormalizePackedRects();
        return results;
    }
    return {};
}

KRTTexturePackerResults KRTTexturePacker::PackRectangles(std::span<const int> argWidths,
                                                         std::span<const int> argHeights) {
    std::vector<Size> sizes;
    for (std::size_t i = 0; i < std::min(argWidths.size(), argHeights.size()); ++i) {
        sizes.push_back({argWidths[i], argHeights[i]});
    }
    return PackRectangles(sizes, {DEFAULT_STARTING_SIZE, DEFAULT_STARTING_SIZE}, DEFAULT_PADDING,
                          Texture::LargestSize());
}

void KRTTexturePacker::WaitUntilTexturePackerFunctionalityIsAvailable(int argFrames,
                                                                      FunctionalityCheckCallback argOnComplete) {
    if (!argOnComplete) return;
    if (argFrames <= 0) return argOnComplete({});
    const auto readBack = std::make_shared<ReadBack>();
    readBack->triesLeft = argFrames;
    readBack->onComplete = std::move(argOnComplete);
    readBack->texture->UploadSoon();
    TryInNextFrame(readBack);
}

KRTTexturePackerResults KRTTexturePacker::PackTextures(Bitmap& argTarget, std::span<const Bitmap> argImages,
                                                       Size argStart, int argPadding, int argLongestSide,
                                                       Color argBackground) {
    std::vector<Size> sizes;
    for (const Bitmap& image : argImages) sizes.push_back({image.width, image.height});
    KRTTexturePackerResults results = PackRectangles(sizes, argStart, argPadding, argLongestSide);
    argTarget = Bitmap(results.width, results.height);
    const auto channel = [](float argValue) { return static_cast<std::uint8_t>(argValue * 255.0f + 0.5f); };
    const std::uint8_t background[] = {channel(argBackground.r), channel(argBackground.g), channel(argBackground.b),
                                       channel(argBackground.a)};
    for (std::size_t i = 0; i < argTarget.pixels.size(); i += 4) std::memcpy(&argTarget.pixels[i], background, 4);

    for (std::size_t i = 0; i < results.packedRects.size(); ++i) {
        const Bitmap& image = argImages[i];
        const int left = static_cast<int>(results.packedRects[i].x);
        const int top = results.height - static_cast<int>(results.packedRects[i].YMax());
        for (int y = 0; y < image.height; ++y) {
            std::copy_n(image.At(0, y), image.width * 4, argTarget.At(left, top + y));
        }
    }
    results.NormalizePackedRects();
    return results;
}

KRTTexturePacker::KRTTexturePacker(int argWidth, int argHeight)
    : binWidth(argWidth),
      binHeight(argHeight),
      freeRectangles{{0.0f, 0.0f, static_cast<float>(argWidth), static_cast<float>(argHeight)}} {}

Rect KRTTexturePacker::Insert(int argWidth, int argHeight, FreeRectChoiceHeuristic argHeuristic) {
    Rect best;
    Score bestScore{std::numeric_limits<float>::max(), std::numeric_limits<float>::max()};
    for (const Rect& free : freeRectangles) {
        const Rect place{free.x, free.y, static_cast<float>(argWidth), static_cast<float>(argHeight)};
        if (free.width < place.width || free.height < place.height) continue;
        const Score score = ScoreOf(free, place, argHeuristic);
        if (score >= bestScore) continue;
        best = place;
        bestScore = score;
    }
    if (best.height <= 0.0f) return {};

    for (std::size_t i = 0, count = freeRectangles.size(); i < count;) {
        if (SplitFreeNode(freeRectangles[i], best)) {
            freeRectangles.erase(freeRectangles.begin() + static_cast<std::ptrdiff_t>(i));
            --count;
        } else {
            ++i;
        }
    }
    PruneFreeList();
    usedRectangles.push_back(best);
    return best;
}

KRTTexturePacker::Score KRTTexturePacker::ScoreOf(const Rect& argFree, const Rect& argPlace,
                                                  FreeRectChoiceHeuristic argHeuristic) const {
    const float across = argFree.width - argPlace.width, up = argFree.height - argPlace.height;
    const float shortSide = std::min(across, up), longSide = std::max(across, up);
    switch (argHeuristic) {
        case FreeRectChoiceHeuristic::RectBestShortSideFit:
            return {shortSide, longSide};
        case FreeRectChoiceHeuristic::RectBestLongSideFit:
            return {longSide, shortSide};
        case FreeRectChoiceHeuristic::RectBestAreaFit:
            return {argFree.width * argFree.height - argPlace.width * argPlace.height, shortSide};
        case FreeRectChoiceHeuristic::RectBottomLeftRule:
            return {argPlace.YMax(), argPlace.x};
        case FreeRectChoiceHeuristic::RectContactPointRule:
            return {-ContactPointScoreNode(argPlace), 0.0f};
    }
    return {};
}

// Returns the length of the outline that touches the border or another rectangle.
float KRTTexturePacker::ContactPointScoreNode(const Rect& argPlace) const {
    float score = 0.0f;
    if (argPlace.x == 0.0f || argPlace.XMax() == static_cast<float>(binWidth)) score += argPlace.height;
    if (argPlace.y == 0.0f || argPlace.YMax() == static_cast<float>(binHeight)) score += argPlace.width;
    for (const Rect& used : usedRectangles) {
        if (used.x == argPlace.XMax() || used.XMax() == argPlace.x)
            score += CommonIntervalLength(used.y, used.YMax(), argPlace.y, argPlace.YMax());
        if (used.y == argPlace.YMax() || used.YMax() == argPlace.y)
            score += CommonIntervalLength(used.x, used.XMax(), argPlace.x, argPlace.XMax());
    }
    return score;
}

bool KRTTexturePacker::SplitFreeNode(Rect argFree, const Rect& argUsed) {
    if (!argFree.Overlaps(argUsed)) return false;
    if (argUsed.y > argFree.y) freeRectangles.push_back({argFree.x, argFree.y, argFree.width, argUsed.y - argFree.y});
    if (argUsed.YMax() < argFree.YMax())
        freeRectangles.push_back({argFree.x, argUsed.YMax(), argFree.width, argFree.YMax() - argUsed.YMax()});
    if (argUsed.x > argFree.x) freeRectangles.push_back({argFree.x, argFree.y, argUsed.x - argFree.x, argFree.height});
    if (argUsed.XMax() < argFree.XMax())
        freeRectangles.push_back({argUsed.XMax(), argFree.y, argFree.XMax() - argUsed.XMax(), argFree.height});
    return true;
}

void KRTTexturePacker::PruneFreeList() {
    for (std::size_t i = 0; i < freeRectangles.size(); ++i) {
        for (std::size_t j = i + 1; j < freeRectangles.size(); ++j) {
            if (IsContainedIn(freeRectangles[i], freeRectangles[j])) {
                freeRectangles.erase(freeRectangles.begin() + static_cast<std::ptrdiff_t>(i));
                --i;
                break;
            }
            if (IsContainedIn(freeRectangles[j], freeRectangles[i])) {
                freeRectangles.erase(freeRectangles.begin() + static_cast<std::ptrdiff_t>(j));
                --j;
            }
        }
    }
}

}  // namespace KRT
