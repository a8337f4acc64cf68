#pragma once

#include "platform/base/callback.h"
#include "platform/base/vectors.h"
#include "platform/draw/bitmap.h"

#include <span>
#include <vector>

namespace KRT {

// The size of a packed picture and the rectangles of its parts, in the order of the input and measured from the lower
// left corner. Empty if the parts don't fit.
struct KRTTexturePackerResults {
    int width = 0, height = 0;
    std::vector<Rect> packedRects;

    void NormalizePackedRects();  // from pixels to texture coordinates, 0 to 1
};

// Result of WaitUntilTexturePackerFunctionalityIsAvailable.
struct TexturePackerFunctionalityCheckResults {
    bool isFunctionalityAvailable = false;
    int numTries = 0;
    float secondsPassed = 0.0f;
};

// Packs rectangles into a larger one, and pictures into a common one. Nothing is rotated.
class KRTTexturePacker {
public:
    static constexpr int DEFAULT_PADDING = 1;
    static constexpr int DEFAULT_STARTING_SIZE = 4;

    struct Size {
        int width = 0, height = 0;
    };
    // Starts with argStart and doubles the shorter side until all rectangles fit or a side exceeds argLongestSide.
    // Leaves argPadding free to the right of and above each rectangle; on one side or none if it would not fit
    // otherwise. With argNormalize, the rectangles are in texture coordinates instead of pixels.
    static KRTTexturePackerResults PackRectangles(std::span<const Size> argSizes, Size argStart, int argPadding,
                                                  int argLongestSide, bool argNormalize = false);

    // The same in pixels, with default start size and padding, up to the largest texture of this device.
    static KRTTexturePackerResults PackRectangles(std::span<const int> argWidths, std::span<const int> argHeights);

    // Packs the pictures and copies them onto argBackground without blending. argTarget is empty if they don't fit. The
    // rectangles are in texture coordinates.
    static KRTTexturePackerResults PackTextures(Bitmap& argTarget, std::span<const Bitmap> argImages, Size argStart,
                                                int argPadding, int argLongestSide, Color argBackground);

    // Uploads a small texture and reads it back once per frame, until the pixels match or argFrames frames have passed.
    using FunctionalityCheckCallback = Callback<void(const TexturePackerFunctionalityCheckResults&)>;
    static void WaitUntilTexturePackerFunctionalityIsAvailable(int argFrames, FunctionalityCheckCallback argOnComplete);

    // --- Filling one rectangle ---
    // The criterion by which Insert chooses a free place.
    enum class FreeRectChoiceHeuristic {
        RectBestShortSideFit,  // smallest gap on the better fitting side
        RectBestLongSideFit,   // smallest gap on the other side
        RectBestAreaFit,       // smallest remaining area
        RectBottomLeftRule,    // lowest upper edge
        RectContactPointRule   // longest contact with the border and other rectangles
    };
    KRTTexturePacker(int argWidth, int argHeight);
    Rect Insert(int argWidth, int argHeight, FreeRectChoiceHeuristic argHeuristic);  // height 0 if there is no room

private:
    // Lower is better. The second number breaks ties.
    using Score = std::pair<float, float>;
    Score ScoreOf(const Rect& argFree, const Rect& argPlace, FreeRectChoiceHeuristic argHeuristic) const;
    float ContactPointScoreNode(const Rect& argPlace) const;
    bool SplitFreeNode(Rect argFree, const Rect& argUsed);  // false if they don't overlap
    void PruneFreeList();

    int binWidth, binHeight;
    std::vector<Rect> usedRectangles;
    std::vector<Rect> freeRectangles;  // each as large as possible, so they overlap
};

}  // namespace KRT
