#include "app/sprite_variants.h"

#include "platform/draw/texture.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

KRTSpriteVariants Variants(std::initializer_list<int> argWidths) {
    KRTSpriteVariants variants;
    for (const int width : argWidths) {
        variants.spriteVariants.push_back(Sprite::From(std::make_shared<Texture>(Bitmap(width, 1))));
    }
    return variants;
}

TEST(SpriteVariants, AreChosenByTheWidthOnTheScreen) {
    const KRTSpriteVariants variants = Variants({1024, 512, 256});
    variants.Validate();
    struct Case {
        float target;
        int width;
    };
    for (const Case& row : {Case{1000.0f, 1024}, Case{700.0f, 512}, Case{600.0f, 512}, Case{100.0f, 256}}) {
        EXPECT_EQ(variants.GetBestVariantForTargetWidth(row.target)->texture->Width(), row.width) << row.target;
    }
    EXPECT_FALSE(KRTSpriteVariants().GetBestVariantForTargetWidth(100.0f));
    expected_log::Expect("Texture variants must be ordered descending by width");
    Variants({256, 512}).Validate();
}

}  // namespace
}  // namespace KRT
