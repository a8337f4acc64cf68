#pragma once

#include "platform/draw/image.h"
#include "platform/scene/build.h"
#include "services/ads/ad_manager.h"
#include "ui/tmp_button.h"

#include <memory>
#include <string>

namespace KRT {

// An advertisement of the house's own, shown in the room of a banner until a real one has loaded.
struct KRTInternalBannerAdDefinition {
    Picture image;
    std::string androidClickUrl;
};

// A screen that leaves room for a banner. Whenever the stack of views changes, the UI manager asks the one in front.
class KRTIBannerAdDisplayer {
public:
    virtual ~KRTIBannerAdDisplayer() = default;
    virtual bool ShouldShowBannerAd() const = 0;
    virtual KRTAdManager::BannerAdPosition GetBannerAdPosition() const = 0;
    virtual void ShowBannerAd(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinition) = 0;  // null: none
    virtual void HideBannerAd() = 0;
};

// The room that a screen leaves for a banner, which the ad library draws over everything. Between banners it may show
// an advertisement of the house's own.
class KRTBannerAd : public Component {
public:
    static constexpr float INTERNAL_BANNER_SCALE = 0.8f;         // of the strip's height
    static constexpr float INTERNAL_BANNER_ASPECT_RATIO = 6.4f;  // width by height

    struct Parts {
        Ref<LayoutElement> spacer;  // keeps the room in the screen's layout
        Ref<KRTButton> internalAdButton = {};
        Ref<Image> internalAdImage = {};
    };
    explicit KRTBannerAd(const Parts& argParts) : parts(argParts) {}

    // Canvas units, whole ones.
    static int GetUIAdjustedHeight();

    void Show(std::shared_ptr<const KRTInternalBannerAdDefinition> argDefinitionToShow);  // null: an empty room
    void ShowEmptyBannerSpace() { Show(nullptr); }
    void Hide(bool argResetHeight);  // the house's own advertisement, and with true the room as well

protected:
    void Wake() override;

private:
    void OnInternalAdButtonPressed();

    Parts parts;
    std::shared_ptr<const KRTInternalBannerAdDefinition> internalAdDefinition;
};

// As the first thing in the column that a screen consists of; the game's name stands there while nothing covers it.
Ref<KRTBannerAd> BannerStripTemplate(const Build& argColumn);

}  // namespace KRT
