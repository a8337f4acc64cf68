#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "services/ads/revlane/client.h"
#include "ui/tmp_button.h"

#include <memory>
#include <string>

namespace KRT {

// The house's own advertisement, shown in place of a banner until one has loaded.
struct KRTInternalBannerAdDefinition {
    Picture image;
    std::string androidClickUrl;
};

// Interface of screens that have space for a banner. The UI manager queries the front screen whenever the view stack
// changes.
class KRTIBannerAdDisplayer {
public:
    virtual ~KRTIBannerAdDisplayer() = default;
    virtual bool ShouldShowBannerAd() const = 0;
    virtual BVBannerAdPosition GetBannerAdPosition() const = 0;
    virtual void ShowBannerAd(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinition) = 0;  // may be null
    virtual void HideBannerAd() = 0;
};

// The space that a screen reserves for a banner, which the advertising library draws over the game. Until a banner has
// loaded, it can show an advertisement of the house.
class KRTBannerAd : public Component {
public:
    static constexpr float INTERNAL_BANNER_SCALE = 0.8f;         // relative to the height of the space
    static constexpr float INTERNAL_BANNER_ASPECT_RATIO = 6.4f;  // width / height

    struct Parts {
        Ref<LayoutElement> spacer;  // reserves the space in the screen's layout
        Ref<KRTButton> internalAdButton = {};
        Ref<Image> internalAdImage = {};
    };
    explicit KRTBannerAd(const Parts& argParts) : parts(argParts) {}

    // Returns the height of a banner in canvas units, rounded down.
    static int GetUIAdjustedHeight();

    void Show(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinitionToShow);  // null for an empty space
    void ShowEmptyBannerSpace() { Show(nullptr); }
    void Hide(bool argResetHeight);  // hides the advertisement; argResetHeight also removes the space

protected:
    void Wake() override;

private:
    void OnInternalAdButtonPressed();

    Parts parts;
    std::shared_ptr<const KRTInternalBannerAdDefinition> internalAdDefinition;
};

// Adds the space for a banner to argColumn, the column that contains a whole screen. It must be the top element of the
// column. The game's name is visible in this space until a banner covers it.
Ref<KRTBannerAd> BannerStripTemplate(const Build& argColumn);

}  // namespace KRT
