#include "app/string_backed_asset.h"

#include <gtest/gtest.h>

namespace KRT {
namespace {

TEST(StringBackedAsset, TakesTheResourceNameFromItsPath) {
    struct Case {
        const char* path;
        const char* name;
    };
    for (const Case& row :
         {Case{"Assets/UI/Resources/Popups/Message.ext", "Popups/Message"},
          Case{"Resources/a/Resources/b.c.d", "a/Resources/b.c"}, Case{"screens/header", "screens/header"}}) {
        EXPECT_EQ(KRTStringBackedAsset(row.path).GetFixedPath(), row.name);
    }
    KRTStringBackedAsset asset;
    int changes = 0;
    asset.assetPathChanged.Add([&](const std::string&) { ++changes; });
    asset.SetAssetPath("a");
    asset.SetAssetPath("a");
    EXPECT_EQ(changes, 1);
}

}  // namespace
}  // namespace KRT
