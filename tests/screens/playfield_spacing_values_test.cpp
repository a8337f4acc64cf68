#include "screens/playfield_spacing_values.h"

#include "platform/device/profile.h"
#include "screens/screen_fixture.h"

namespace QDZ {
namespace {

class PlayfieldSpacingTest : public ScreenTest {};

TEST_F(PlayfieldSpacingTest, GrowsWithTheWidthOfTheScreen) {
    const QDZPlayfieldSpacingValues values{{{{.device = KRTLayout::Tablet}, 10.0f, 20.0f},
                                            {{.orientation = KRTLayout::Portrait}, 30.0f, 40.0f},
                                            {{.device = KRTLayout::Tablet}, 50.0f, 60.0f}}};
    struct Case {
        const char* device;
        bool isLandscape;
        float size;
    };
    for (const Case& row : {Case{"tablet", true, 10.0f}, Case{"phone", false, 30.0f}, Case{"phone", true, 60.0f}}) {
        Begin(row.device, row.isLandscape);
        EXPECT_FLOAT_EQ(values.GetPlayfieldHorizontalSize(), row.size) << row.device << row.isLandscape;
    }
    TheScreen().Show(ScreenOrientation::LandscapeLeft, 1400, 900, TheDevice());
    EXPECT_NEAR(QDZPlayfieldSpacingValues::GetSpacingValue({{}, 10.0f, 20.0f}), 15.0f, 0.01f);
    run.reset();
    TheScreen().Show(ScreenOrientation::Portrait, 0, 0, TheDevice());  // before the screen has a size
    EXPECT_FLOAT_EQ(QDZPlayfieldSpacingValues::GetSpacingValue({{}, 10.0f, 10.0f}), 10.0f);
}

}  // namespace
}  // namespace QDZ
