#pragma once

#include "features/challenge/challenge_looks.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"

#include <vector>

namespace QDZ {

// A month's trophy: a tile on a stand, with as many pips as the month's number. Alone it wears a crown and stands in a
// wreath.
class QDZTrophyMonthView : public Component {
public:
    struct Parts {
        std::vector<Ref<Image>> pips;  // those of the upper half first
        Ref<Image> trophyMain, trophyStand;
        Ref<Image> wreathLeft, wreathRight, crownTop;
        Ref<Image> trophyBG;  // only where a game has a picture for it
        QDZTrophyMonthConfig::TrophyStandType standType = {};
        Color bgTint = Color::Hex(0x3471D9);
    };

    explicit QDZTrophyMonthView(const Parts& argParts) : parts(argParts) {}

    void LoadTrophy(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath);
    void SetTintColor(Color argColor);  // on top of its metal's
    void UnloadResources();

private:
    void LoadOwnPictures(const QDZTrophyMonthConfig& argConfig, int argMonth, bool argWithWreath);
    void ShowPips(std::size_t argFirst, int argCount) const;
    void ApplyTintColor() const;

    Parts parts;
    Color metal, tintColor;
    std::vector<KRTAssetPtr<Texture>> loadedAssets;
};

// Without wreath and crown it is 268 × 468 large.
Ref<QDZTrophyMonthView> TrophyTemplate(const Build& argAt, Vec2 argMiddle, float argScale);

}  // namespace QDZ
