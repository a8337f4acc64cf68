#pragma once

#include "features/challenge/challenge_looks.h"
#include "platform/draw/image.h"
#include "platform/scene/build.h"

#include <vector>

namespace QDZ {

// The trophy of a month. By default it is a domino on a stand, with as many pips as the number of the month. It can
// have a wreath and a crown.
class QDZTrophyMonthView : public Component {
public:
    struct Parts {
        std::vector<Ref<Image>> pips = {};  // the upper half first; empty for a trophy without pips
        Ref<Image> trophyMain, trophyStand;
        Ref<Image> wreathLeft, wreathRight, crownTop;
        Ref<Image> trophyBG;  // only visible if the game has a picture for it
        QDZTrophyMonthConfig::TrophyStandType standType = {};
        Color bgTint = Color::Hex(0x3471D9);
    };

    explicit QDZTrophyMonthView(const Parts& argParts) : parts(argParts) {}

    void Initialize(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath);
    void SetTintColor(Color argColor);  // multiplied by the colour of the metal

private:
    void LoadOwnPictures(const QDZTrophyMonthConfig& argConfig, int argMonth, bool argWithWreath);
    void UnloadOwnPictures();
    void ShowPips(std::size_t argFirst, int argCount) const;
    void ApplyTintColor() const;

    Parts parts;
    Color metal, tintColor;
    std::vector<KRTAssetPtr<Texture>> loadedAssets;
};

// The place of a trophy. The trophy itself is created when it is loaded, from the template of its month.
class QDZTrophyViewProxy : public Component {
public:
    // Determines which trophy is loaded when the node becomes active: none, the one in Parts, or the one in Parts but
    // with the current month.
    enum class PlayModeLoadMode { Script, LoadConfigOnEnable, LoadConfigWithCurrentMonthOnEnable };
    struct Parts {
        PlayModeLoadMode loadModeType = PlayModeLoadMode::Script;
        int loadMonth = 1;
        QDZDailyChallengeTrophyType loadTrophyColor = QDZDailyChallengeTrophyType::Bronze;
        bool loadWreathVisible = false;
    };

    explicit QDZTrophyViewProxy(const Parts& argParts) : parts(argParts) {}

    void LoadTrophy(int argMonth, QDZDailyChallengeTrophyType argType, bool argWithWreath);
    void SetTintColor(Color argColor);  // ignored until a trophy is loaded
    void UnloadResources();

protected:
    void Enable() override;

private:
    Parts parts;
    Ref<QDZTrophyMonthView> trophy;
    int lastLoadMonth = 0;
};

// The trophy is 268 × 468 units, without wreath and crown.
Ref<QDZTrophyViewProxy> TrophyTemplate(const Build& argAt, Vec2 argMiddle, float argScale);

}  // namespace QDZ
