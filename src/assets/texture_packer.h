#pragma once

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

// Packs pictures into one that grows by doubling until all fit. Each goes into the free rectangle that it fills best,
// and nothing is turned.
class KRTTexturePacker {
public:
    static constexpr int DEFAULT_PADDING = 1;  // dropped where a picture would not fit with it
    static constexpr int DEFAULT_STARTING_SIZE = 4;

    struct Size {
        int width, height;
    };
    static KRTTexturePackerResults PackRectangles(std::span<const Size> argSizes, Size argStart, int argPadding,
                                                  int argLargestSide);

    // Copies the pictures as they are, alpha included, over a colour. Without room the target stays empty.
    static KRTTexturePackerResults PackTextures(Bitmap& argTarget, std::span<const Bitmap> argImages,
                                                int argLargestSide, Color argBackground);

    KRTTexturePacker(int argWidth, int argHeight);

    // The place, or a rectangle without height where nothing is free.
    Rect Insert(int argWidth, int argHeight);

private:
    Rect FindPositionForNewNodeBestAreaFit(float argWidth, float argHeight) const;
    bool SplitFreeNode(const Rect& argFree, const Rect& argUsed);  // false when they don't touch
    void PruneFreeList();

    std::vector<Rect> freeRectangles;  // as large as can be; they overlap
};

}  // namespace KRT
