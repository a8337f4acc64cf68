#pragma once

#include "platform/base/callback.h"
#include "platform/base/vectors.h"
#include "platform/draw/bitmap.h"

#include <span>
#include <vector>

namespace KRT {

// Where each of some pictures lies in a common one, from its lower left corner, in the order in which they were given.
// Nothing where they don't fit.
struct KRTTexturePackerResults {
    int width = 0, height = 0;
    std::vector<Rect> packedRects;

    void NormalizePackedRects();  // to parts of the whole, 0 to 1
};

// Can pictures be packed on this device?
struct TexturePackerFunctionalityCheckResults {
    bool isFunctionalityAvailable = false;
    int numTries = 0;
    float secondsPassed = 0.0f;
};

// Finds places for rectangles in one that is larger, and packs pictures into a common one with it. Nothing is turned.
class KRTTexturePacker {
public:
    static constexpr int DEFAULT_PADDING = 1;
    static constexpr int DEFAULT_STARTING_SIZE = 4;

    struct Size {
        int width = 0, height = 0;
    };
    // Begins with the start size and doubles one side after the other until all fit, up to the longest side. Padding is
    // kept free to the right of a rectangle and above it, unless that is what keeps it from fitting.
    static KRTTexturePackerResults PackRectangles(std::span<const Size> argSizes, Size argStart, int argPadding,
                                                  int argLongestSide);

    // The same for pictures that a texture of this device has to hold.
    static KRTTexturePackerResults PackRectangles(std::span<const int> argWidths, std::span<const int> argHeights);

    // Copies the pictures as they are, alpha included, over a colour. The target is empty where they don't fit.
    static KRTTexturePackerResults PackTextures(Bitmap& argTarget, std::span<const Bitmap> argImages,
                                                int argLongestSide, Color argBackground);

    // Sends a small picture to the graphics memory and reads it back, once a frame, until it comes back as it was.
    using FunctionalityCheckCallback = Callback<void(const TexturePackerFunctionalityCheckResults&)>;
    static void WaitUntilTexturePackerFunctionalityIsAvailable(int argFrames, FunctionalityCheckCallback argOnComplete);

    // --- One rectangle to be filled ---
    // By which free place is best: the one that is filled best, that leaves the narrowest gap on one or on both sides,
    // that ends lowest, or that touches most of what is there.
    enum class FreeRectChoiceHeuristic {
        RectBestShortSideFit,
        RectBestLongSideFit,
        RectBestAreaFit,
        RectBottomLeftRule,
        RectContactPointRule
    };
    KRTTexturePacker(int argWidth, int argHeight);
    Rect Insert(int argWidth, int argHeight, FreeRectChoiceHeuristic argHeuristic);  // without height: no place

private:
    // What is smaller is better; the second number decides between equals.
    using Score = std::pair<float, float>;
    Score ScoreOf(const Rect& argFree, const Rect& argPlace, FreeRectChoiceHeuristic argHeuristic) const;
    float ContactPointScoreNode(const Rect& argPlace) const;
    bool SplitFreeNode(Rect argFree, const Rect& argUsed);  // false where they are apart
    void PruneFreeList();

    int binWidth, binHeight;
    std::vector<Rect> usedRectangles;
    std::vector<Rect> freeRectangles;  // each as large as can be, so they overlap
};

}  // namespace KRT
