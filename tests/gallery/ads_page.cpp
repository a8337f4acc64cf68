#include "gallery/gallery.h"

#include "app/timer_manager.h"
#include "platform/base/main_thread.h"
#include "platform/device/profile.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "screens/message_box_controller.h"
#include "screens/screen_stage.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "services/ads/banner_ad.h"
#include "services/ads/native_ads_view.h"
#include "ui/kit.h"

// The ads of the local stand-in for the ad library, and the game's own parts around them.

namespace {

using namespace QDZ;

class PageDelegate final : public QDZStandardAdManagerAppDelegate {
    bool IsRunningOnTablet() const override { return KRTAppScreenManager::IsDeviceTablet(); }
    bool IsAudioEnabled() const override { return true; }
};

KRTAdManager& Ads() {
    return *KRTAdManager::instance;
}

void ShowMessage(const std::string& argTitle, const std::string& argText) {
    KRTUIManager::instance->ShowMessageBox({.headerText = argTitle,
                                            .bodyText = argText,
                                            .iconResourceName = "img_messagebox_thumbs_up",
                                            .button1Text = "Fine",
                                            .button1Color = message_box::kBlue});
}

void ShowAd() {
    Ads().DisplayAd(
        nullptr, [] { ShowMessage("The round begins", "The advertisement is over."); },
        [] { ShowMessage("The round begins", "There was no advertisement."); });
}

void ShowVideo(bool argHasVideo) {
    TheSettings().Set("remote.hasRewardedAds", argHasVideo ? "true" : "false");
    Ads().DisplayRewardedVideo(nullptr, [] { ShowMessage("Three more deals", "Thank you for watching."); }, nullptr,
                               nullptr, {"gallery", "deals", 3});
}

void BuildStage() {
    TheSettings().Set("services", "local");
    phone::StartServices();
    templates::Register(kAdLoadingTemplate);
    ScreenStage::Build(TheStage().Root());
    TheStage().Root().AddChild("ads").Add<KRTAdManager>();
}

gallery::Page::Builder Opens(void (*argShow)()) {
    return [argShow](Build argAt) {
        BuildStage();
        ScreenStage::onStarted = [argShow] {
            Ads().InitializeAds(true, std::make_unique<PageDelegate>());
            Ads().ActivateRewardedAds();
            if (argShow) main_thread::Post(argShow);
        };
        const Build panel = kit::PopupPanel(argAt, {.device = KRTLayout::Tablet});
        struct Entry {
            const char* text;
            Action open;
        };
        for (const Entry& entry :
             {Entry{"Advertisement", ShowAd}, Entry{"Video", [] { ShowVideo(true); }},
              Entry{"No video", [] { ShowVideo(false); }},
              Entry{"Banner", [] { Ads().ShowBannerAd(KRTAdManager::BannerAdPosition::TopCenter); }},
              Entry{"No banner", [] { Ads().DismissBannerAd(); }}}) {
            kit::TextButton(panel, entry.text, FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue, entry.text)
                ->onClick.Add(entry.open);
        }
    };
}

// A card that a game could show between two deals. It appears once the library has an ad for it.
Ref<KRTNativeAdsView> NativeCard(const Build& argAt) {
    const auto card = argAt.Picture("card", Center({1830, 640}), {.sprite = "panel"});
    const auto icon = card.Picture("icon", Pinned(Pin::Left, {368, 368}, {96, 0}), {});
    const auto line = [&](const char* argName, Label::Parts argLook, float argTop) {
        argLook.align = Pin::Left;
        return card.Text(argName, Strip(Edge::Top, 120, argTop, 520), argLook);
    };
    const auto title = line("title", kit::Heading(), 72), text = line("text", kit::Text(), 180);
    const auto act = kit::TextButton(card, "act", Pinned(Pin::BottomRight, {800, kit::kButtonHeight}, {96, 72}),
                                     kit::ButtonColor::Blue);
    const auto privacy = card.Picture("privacy", Pinned(Pin::TopRight, {80, 80}, {48, 48}), {.color = kit::kSoftInk});
    return card.Attach<KRTNativeAdsView>({.adTitleText = title,
                                          .adText = text,
                                          .callToActionButtonText = act->label,
                                          .callToActionButton = act,
                                          .iconButton = icon.Attach<KRTButton>({.button = {.target = icon}}),
                                          .privacyButton = privacy.Attach<KRTButton>({.button = {.target = privacy}}),
                                          .iconImage = icon,
                                          .privacyIcon = privacy});
}

const gallery::Page kNativeAd("native_ad", [](Build argAt) {
    BuildStage();
    const Ref<KRTNativeAdsView> card = NativeCard(argAt);
    card->Hide();
    ScreenStage::onStarted = [card] {
        Ads().InitializeAds(true, std::make_unique<PageDelegate>());
        Ads().RequestNativeAd();
        KRTTimerManager::instance->StartCountdownTimer(2.5f, [card](KRTTimerBase&) { card->Display(); });
    };
});

// Without a network there is no banner, so the publisher's own stays visible above a menu.
const gallery::Page kHouseBanner("ad_house_banner", [](Build) {
    BuildStage();
    TheDevice().hasNetwork = false;
    ScreenStage::onStarted = [] {
        Ads().InitializeAds(true, std::make_unique<PageDelegate>());
        Ads().internalBannerAdDefinition =
            std::make_shared<KRTInternalBannerAdDefinition>(KRTInternalBannerAdDefinition{"ad_regatta_banner", ""});
        QDZStandardUIManager::QdzInstance()->ShowSettingsMenu();
    };
});

const gallery::Page kAds("ads", Opens(nullptr));
const gallery::Page kAd("ad", Opens(ShowAd));
const gallery::Page kVideo("ad_video", Opens([] { ShowVideo(true); }));
const gallery::Page kNoVideo("ad_no_video", Opens([] { ShowVideo(false); }));

}  // namespace
