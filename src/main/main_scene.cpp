#include "main/main_scene.h"

#include "app/app_screen_manager.h"
#include "app/storage_manager.h"
#include "app/thread_manager.h"
#include "app/timer_manager.h"
#include "game/managers/app_manager.h"
#include "game/managers/audio_manager.h"
#include "game/managers/input_manager.h"
#include "game/managers/user_settings.h"
#include "localization/loc_string.h"
#include "main/steps.h"
#include "platform/draw/raw_image.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "screens/standard_ui_manager.h"
#include "services/ads/settings_ad_services.h"
#include "services/shell/link_manager.h"
#include "tween/tween_manager.h"
#include "ui/ui_root.h"

namespace Tessaron {

namespace {

class MainUIManager : public QDZStandardUIManager {
public:
    using QDZStandardUIManager::QDZStandardUIManager;

    const QDZStandardLazyLoadingDefinitions& PrefabDefs() const override { return prefabDefs; }
    std::string GetMessageBoxAppIcon() const override { return "img_tessaron_icon_messagebox"; }

protected:
    void SetUpToolbar() override {
        QDZStandardUIManager::SetUpToolbar();
        using Slot = QDZToolbarButtonSlot;
        const auto set = [&](Slot argSlot, const std::string& argPicture, LocKey argName) {
            Toolbar()->SetButton(argSlot, {argPicture, argPicture + "_pressed"}, LocStringExtentions::Get(argName),
                                 nullptr);
        };
        set(Slot::FarLeft, "disc_games", LocKey::QDZ_GAMES);
        set(Slot::MidLeft, "disc_info", LocKey::QDZ_INFO);
        set(Slot::Center, "disc_play", LocKey::QDZ_PLAY);
        set(Slot::MidRight, "disc_hint", LocKey::QDZ_HINT);
        set(Slot::FarRight, "disc_leagues", LocKey::TESSARON_TOOLBAR_LEAGUES);
    }
    void SetUpHeader() override {
        QDZStandardUIManager::SetUpHeader();
        Header()->SetButtonVisible(QDZHeaderElements::Left, true);
    }

private:
    QDZStandardLazyLoadingDefinitions prefabDefs;
};

void AddFelt(Node& argRoot) {
    Camera& camera = argRoot.AddChild("tableCamera").Add<Camera>(Camera::Parts{.isMain = true});
    const Build canvas(argRoot.AddRectChild("table").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    const auto felt =
        canvas.Put<RawImage>("felt", Fill(), {.texture = Resources().Load<Texture>("backgrounds/felt_petrol")});
    felt.Attach<AspectFit>({.mode = AspectFit::Mode::EnvelopParent, .ratio = 1.0f});
}

}  // namespace

void BuildMainScene(Node& argRoot) {
    RegisterStandardTemplates();
    AddFelt(argRoot);
    Node& managers = argRoot.AddChild("managers");
    managers.Add<KRTSettingsAdServices>();
    managers.Add<KRTStorageManager>();
    managers.Add<KRTTimerManager>();
    managers.Add<KRTAppScreenManager>();
    managers.Add<TessaronInputManager>();
    managers.Add<KRTTweenManager>();
    managers.Add<MainUIManager>(AddUIRoot(argRoot));
    managers.Add<KRTThreadManager>();
    managers.Add<TessaronAudioManager>().areSoundsEnabled = [] {
        return TessaronUserSettings::instance.areSoundsEnabled;
    };
    managers.Add<KRTLinkManager>();
    auto& app = managers.Add<TessaronAppManager>();
    app.steps = ListSteps(app);
}

}  // namespace Tessaron
