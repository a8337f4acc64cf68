#include "meta/leagues/screens/leagues_info.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/leagues/leagues_manager.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

constexpr float kPictureHeight = 840.0f;
constexpr float kLowPictureHeight = 640.0f;  // on a phone in landscape orientation

Ref<QDZPaginatedPopupElements> LeaguesInfoTemplate(Build argAt, const KRTLayout& argLayout) {
    const QDZLeaguesConfiguration& leagues = QDZLeaguesManager::instance->Configuration();
    const bool isLandscape = argLayout.orientation == KRTLayout::Landscape;
    const bool isLow = isLandscape && argLayout.device == KRTLayout::Phone;
    const std::string& picture =
        isLandscape && !leagues.ftueImageLandscape.empty() ? leagues.ftueImageLandscape : leagues.ftueImageDefault;

    const Build screen = kit::PopupScreen(argAt, "leaguesInfo");
    const Build panel = kit::PopupPanel(screen, argLayout, {.spacing = 72.0f});
    const Build page = panel.Group(Flow::Column, "page", FlowingWide(), {.spacing = 72.0f, .stretch = true});
    const auto window =
        page.Picture("window", FlowingWide(isLow ? kLowPictureHeight : kPictureHeight), {.sprite = "felt_window"});
    window.Picture("picture", Fill(32), {.sprite = picture, .preservesAspect = true, .catchesTouches = false});
    auto text = kit::Text(LocStringExtentions::Get(leagues.howToPlayPopupBodyText));
    text.size = kit::kButtonSize;
    const auto body = page.Text("text", FlowingWide(), text);
    const Ref<QDZPaginatedPopupPage> only =
        page.Attach<QDZPaginatedPopupPage>({.group = page.Attach<CanvasGroup>(), .pageText = body});
    const auto close = kit::TextButton(panel, "close", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue,
                                       LocStringExtentions::Get(LocKey::QDZ_CLOSE));
    return screen.Attach<QDZFTUEHelpElements>(
        {.popup = {.screen = kit::PopupParts(screen), .closeButton = close, .pages = {only}}});
}

}  // namespace

const Template<QDZFTUEHelpController> kLeaguesInfoTemplate =
    ScreenTemplate<QDZFTUEHelpController>("leagues/info", kit::PerOrientation(LeaguesInfoTemplate));

}  // namespace QDZ
