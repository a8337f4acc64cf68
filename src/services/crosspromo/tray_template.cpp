#include "platform/draw/rect_clip.h"
#include "services/crosspromo/cross_promo_manager.h"
#include "services/crosspromo/result_screen_tray.h"
#include "services/crosspromo/tray_controller.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

// In units of the phone layout. The rims of the shelf are part of its image.
constexpr float kShelfWidth = 1968.0f;
constexpr float kRim = 24.0f;
constexpr float kIcon = 236.0f;  // including the lip, which extends to the lower right of the icon's face
constexpr float kLip = 32.0f;
constexpr float kPlace = 384.0f;          // five of them fill the shelf
constexpr float kPlaceWithName = 348.0f;  // five and a half fit, which shows that the row can be scrolled
constexpr float kShelf = 288.0f;
constexpr float kShelfWithNames = 440.0f;
constexpr float kNameHeight = 120.0f;  // for two lines
constexpr float kPip = 20.0f;

Ref<QDZCrossPromoButton> Button(const Build& argAt, const std::string& argTag, float argHeight, bool argHasName) {
    const float width = argHasName ? kPlaceWithName : kPlace;
    const Build place = argAt.Add("game", Flowing(width, argHeight));
    place.Picture("touch", Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
    const float rise = argHasName ? 56.0f : 0.0f;
    const auto image = place.Put<RawImage>("icon", Center({kIcon, kIcon}, {kLip / 2.0f, rise - kLip / 2.0f}),
                                           {.color = {1.0f, 1.0f, 1.0f, 1.0f}, .catchesTouches = false});
    KRTTMPButton::Parts button{.button = {.target = image}};
    if (argHasName) {
        button.label =
            place.Text("name", Pinned(Pin::Bottom, {width - 16.0f, kNameHeight}, {0.0f, 50.0f}),
                       {.size = kit::kSmallSize, .color = kit::kIvory, .breaksWords = true, .smallestSize = 44});
    }
    return place.Attach<QDZCrossPromoButton>({.crossPromoTag = argTag,
                                              .button = place.Attach<KRTTMPButton>(button),
                                              .image = image,
                                              .buttonImageTransform = image});
}

// Builds a row of games on a shelf at the lower edge.
template <typename Elements>
Ref<Elements> Tray(Build argAt, const KRTLayout& argLayout, const std::string& argPrefix, bool argHasNames) {
    const float scale = kit::BarScaleFor(argLayout), height = argHasNames ? kShelfWithNames : kShelf;
    const Build root = argAt.Add("tray");
    const Build strip = root.Add("strip", Strip(Edge::Bottom, height * scale));
    // On tablets there is space for all buttons with names.
    const bool isWide = argHasNames && scale < 1.0f;
    const float width = isWide ? kPlaceWithName * QDZCrossPromoManager::kButtonsInTray + 2.0f * kRim : kShelfWidth;
    const auto shelf = kit::PhoneUnits(strip, scale).Picture("shelf", Center({width, height}), {.sprite = "shelf"});
    const Build view = shelf.Add("view", Fill({.left = kRim, .right = kRim}));
    view.Attach<RectClip>();
    const Build row = view.Group(Flow::Row, "row", Center());

    typename Elements::Parts parts{
        .group = root.Attach<CanvasGroup>(),
        .trayRootContainer = strip,
        .trayContentRect = shelf,
        .trayBackgroundImg = shelf,
        .scroll = view.Attach<ScrollView>({.content = row, .horizontal = true, .vertical = false}),
        .trayButtonsLayoutGroup = row.GetNode().Get<FlowGroup>(),
        .slide = {0.0f, argHasNames ? -height * scale : 0.0f}};
    for (int i = 0; i < QDZCrossPromoManager::kButtonsInTray; ++i) {
        parts.crossPromoButtons.push_back(
            Button(row, argPrefix + QDZCrossPromoManager::TagOfButton(i), height, argHasNames));
    }
    if (argHasNames) {
        const Build pips =
            shelf.Group(Flow::Row, "pips", Pinned(Pin::Bottom, {200.0f, kPip}, {0.0f, 26.0f}), {.spacing = 20});
        for (int i = 0; i < 3; ++i) {
            parts.allPips.push_back(
                pips.Picture("pip", Flowing(kPip, kPip), {.sprite = "circle", .catchesTouches = false}));
        }
    } else {
        const auto blocker = shelf.Picture("blocker", Fill(), {.color = {0.0f, 0.0f, 0.0f, 0.0f}});
        parts.inputBlocker = blocker.Hidden().Attach<KRTButton>({});
    }
    return root.Attach<Elements>(parts);
}

Ref<QDZCrossPromoTrayScrollingElement> GamesTray(Build argAt, const KRTLayout& argLayout) {
    return Tray<QDZCrossPromoTrayScrollingElement>(argAt, argLayout, "", true);
}

Ref<QDZCrossPromoTrayScrollingResultsElement> ResultsTray(Build argAt, const KRTLayout& argLayout) {
    return Tray<QDZCrossPromoTrayScrollingResultsElement>(argAt, argLayout, "results-", false);
}

}  // namespace

const Template<QDZCrossPromoTrayController> kCrossPromoTrayTemplate =
    ScreenTemplate<QDZCrossPromoTrayController>("crosspromo/tray", kit::PerOrientation(GamesTray));

const Template<QDZCrossPromoResultScreenTray> kResultScreenTrayTemplate =
    ScreenTemplate<QDZCrossPromoResultScreenTray>("crosspromo/results_tray", kit::PerOrientation(ResultsTray));

}  // namespace QDZ
