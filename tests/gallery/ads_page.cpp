#include "gallery/gallery.h"

#include "platform/base/main_thread.h"
#include "platform/files/settings.h"
#include "platform/phone/phone.h"
#include "screens/screen_stage.h"
#include "services/ads/ad_loading_template.h"
#include "services/ads/ad_manager.h"
#include "ui/kit.h"

// What the phone's advertising library shows, and what the game makes of it.

namespace {

using namespace QDZ;

class PageDelegate final : public QDZStandardAdManagerAppDelegate {
    bool IsRunningOnTablet() const override { return KRTAppScreenManager::IsDeviceTablet(); }
    bool IsAudioEnabled() const override { return true; }
};

KRTAdManager& Ads() {
    return *KRTAdManager::instance;
}

void Say(const std::string& argTitle, const std::string& argText) {
    KRTUIManager::instance->ShowMessageBox({.headerText = argTitle,
                                            .bodyText = argText,
                                            .iconResourceName = "img_messagebox_thumbs_up",
                                            .button1Text = "Fine",
                                            .button1Color = message_box::kBlue});
}

void ShowAd() {
    Ads().DisplayAd(
        nullptr, [] { Say("The round begins", "The advertisement is over."); },
        [] { Say("The round begins", "There was no advertisement."); });
}

void ShowVideo(bool argHasVideo) {
    TheSettings().Set("remote.hasRewardedAds", argHasVideo ? "true" : "false");
    Ads().DisplayRewardedVideo(nullptr, [] { Say("Three more deals", "Thank you for watching."); }, nullptr, nullptr,
                               {"gallery", "deals", 3});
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

const gallery::Page kAds("ads", Opens(nullptr));
const gallery::Page kAd("ad", Opens(ShowAd));
const gallery::Page kVideo("ad_video", Opens([] { ShowVideo(true); }));
const gallery::Page kNoVideo("ad_no_video", Opens([] { ShowVideo(false); }));

}  // namespace
