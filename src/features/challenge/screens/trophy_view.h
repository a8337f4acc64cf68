#pragma once

#include "features/challenge/challenge_looks.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"

#include <vector>

namespace QDZ {

// The trophy of a month: a domino on a stand, with as many pips as the number of the month. It can have a wreath and a
// crown.
class QDZTrophyMonthView : public Component {
public:
    struct Parts {
        std::vector<Ref<Image>> pips;  // the upper half first
        Ref<Image> trophyMain, trophyStand;
        Ref<Image> wreathLeft, wreathRight, crownTop;
        Ref<Image> trophyBG;  // only visible if the game has a picture for it
        QDZTrophyMonthConfig::TrophyStandType standType = {};
        Color bgTint = Color::Hex(0x3471D9);
    };

    explicit QDZTrophyMonthView(const Parts& argParts) : parts(argParts) {}

    void LoadTrophy(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath);
    void SetTintColor(Color argColor);  // multiplied by the colour of the metal
    void UnloadResources();

private:
    void LoadOwnPictures(const QDZTrophyMonthConfig& argConfig, int argMonth, bool argWithWreath);
    void ShowPips(std::size_t argFirst, int argCount) const;
    void ApplyTintColor() const;

    Parts parts;
    Color metal, tintColor;
    std::vector<KRTAssetPtr<Texture>> loadedAssets;
};

// The trophy is 268 × 468 units, without wreath and crown.
Ref<QDZTrophyMonthView> TrophyTemplate(const Build& argAt, Vec2 argMiddle, float argScale);

}  // namespace QDZ
