#include "features/dailygoals/screens/goals_template.h"

#include "features/dailygoals/screens/goals_controller.h"
#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "platform/draw/raw_image.h"
#include "platform/draw/texture.h"
#include "platform/files/asset_folder.h"
#include "services/ads/banner_ad.h"
#include "ui/input_blocker.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kSide = 96.0f;
constexpr float kBetween = 48.0f;  // between cards, and around the row
constexpr float kHeaderRail = 300.0f, kFootRail = 392.0f;
constexpr Vec2 kDisc{kit::kDiscSize, kit::kDiscSize};
constexpr Vec2 kDone{1842.0f, kit::kButtonHeight};
constexpr Color kWaitingLabel = Color::Hex(0xA08A72);

int Slots() {
    return QDZGoalsManager::instance ? QDZGoalsManager::instance->NumGoalSlots() : QDZGoalsManager::NON_STAR_GOAL_SLOTS;
}

struct Body {
    GoalsRow row;
    Ref<Label> time;
    Ref<ScrollView> cards;
    std::vector<Ref<QDZGoalView>> views;
};

// The row at the top, and the scrolling cards below it.
Body BodyTemplate(const Build& argAt) {
    constexpr int kLeft = static_cast<int>(kSide), kGap = static_cast<int>(kBetween);
    constexpr float kRowEnd = kBetween + kGoalsRow.y;
    const kit::List list =
        kit::ScrollingList(argAt, "cards", Fill({.top = kRowEnd + kBetween / 2.0f}),
                           {.padding = Padding(kLeft, 0, kGap / 2, kGap), .spacing = kBetween, .align = Pin::TopLeft});
    std::vector<Ref<QDZGoalView>> views;
    for (int slot = 0; slot < Slots(); ++slot)
        views.push_back(GoalViewTemplate(list.content, Flowing(kGoalCard.x, kGoalCard.y), slot));

    GoalsRow row = GoalsRowTemplate(argAt, Pinned(Pin::TopLeft, kGoalsRow, {kSide, kBetween}), Slots());
    const auto time = row.root.Text("time", Pinned(Pin::TopLeft, {1600.0f, 120.0f}, {128.0f, 272.0f}),
                                    {.color = kit::kSoftIvory, .wraps = false, .tabularFigures = true});
    return {row, time, list.scrollView, views};
}

Ref<KRTTMPButton> DoneTemplate(const Build& argAt, const Place& argPlace) {
    const auto done =
        kit::TextButton(argAt, "done", argPlace, kit::ButtonColor::Blue, LocStringExtentions::Get(LocKey::QDZ_DONE));
    done->SetPictures("button_blue_pressed", "button_waiting");
    done->SetLabelColor(kit::kIvory, kWaitingLabel);
    return done;
}

Ref<QDZGoalsElements> Elements(const Build& argScreen, const KRTMultiLayoutElementBase::Parts& argPresentation,
                               const Body& argBody, const Ref<KRTTMPButton>& argDone,
                               const Ref<KRTTMPButton>& argInfo) {
    return argScreen.Attach<QDZGoalsElements>({.screen = argPresentation,
                                               .textCountdownTimer = argBody.time,
                                               .bonusCompleteTimerTextColor = kit::kInk,
                                               .goalProgressBarBackground = argBody.row.background,
                                               .bonusCompleteProgressBarColor = kGoalsRowWithBonus,
                                               .bonusIncompleteBackground = argBody.row.openLine,
                                               .places = argBody.row.places,
                                               .bonus = argBody.row.bonus,
                                               .bonusAmountTexts = argBody.row.bonusAmounts,
                                               .bonusCoinIconTransform = argBody.row.bonusCoin,
                                               .goalScrollRect = argBody.cards,
                                               .goalViews = argBody.views,
                                               .buttonDone = argDone,
                                               .infoButton = argInfo});
}

Label::Parts Title() {
    auto title = kit::Title(LocStringExtentions::Get(LocKey::QDZ_DAILY_GOALS));
    title.color = kit::kIvory;
    title.wraps = false;
    title.smallestSize = kit::kTitleSize * 0.7f;
    return title;
}

// For phones held upright. Covers the whole screen, with rails in the same places as on the table.
Ref<QDZGoalsElements> FullTemplate(Build argAt, const KRTLayout&) {
    const Build screen = kit::PopupScreen(argAt, "goals");
    screen.Put<KRTNonDrawableGraphic>("blocker", Fill(-kit::kBeyondScreen));
    // The thumbnail of the felt, stretched. Only its lighting is visible here.
    screen.Put<RawImage>("felt", Fill(-kit::kBeyondScreen),
                         {.texture = Resources().Load<Texture>("backgrounds/felt_petrol_thumbnail")});

    // Children are drawn in this order but laid out in reverse, so that the header covers the cards.
    const Build frame = screen.Group(Flow::Column, "frame", Fill(), {.stretch = true, .backwards = true});
    const Build foot = frame.Add("foot", FlowingWide(kFootRail));
    foot.Picture("rail",
                 Fill({.left = -kit::kBeyondScreen, .bottom = -kit::kBeyondScreen, .right = -kit::kBeyondScreen}),
                 {.sprite = "toolbar"});
    const Body body = BodyTemplate(frame.Add("window", Flowing({.flexible = {1.0f, 1.0f}})));
    const Build header = frame.Add("header", FlowingWide(kHeaderRail));
    header.Picture("rail",
                   Fill({.left = -kit::kBeyondScreen, .right = -kit::kBeyondScreen, .top = -kit::kBeyondScreen}),
                   {.sprite = "header"});
    header.Text("title", Fill({.left = 288.0f, .right = 288.0f}), Title());
    const auto info = kit::DiscButton(header, "info", Pinned(Pin::Left, kDisc, {40.0f, 0.0f}), "disc_info");
    BannerStripTemplate(frame);

    const auto done = DoneTemplate(foot, Pinned(Pin::Top, kDone, {-7.0f, 74.0f}));
    auto presentation = kit::PopupParts(screen);
    presentation.isCovering = presentation.constrainToSafeArea = true;
    return Elements(screen, presentation, body, done, info);
}

// For all other screens, on which the table remains visible beside it. As high as the cards require, if there is room.
Ref<QDZGoalsElements> TrayTemplate(Build argAt, const KRTLayout& argLayout) {
    constexpr float kHeader = 208.0f, kFromEdge = 56.0f, kTitle = 240.0f, kFoot = 340.0f;
    constexpr float kWidth = kGoalsRow.x + 2.0f * kSide;
    const Build screen = kit::PopupScreen(argAt, "goals");
    const float scale = kit::BarScaleFor(argLayout);
    const float height =
        kTitle + kGoalsRow.y + kBetween + static_cast<float>(Slots()) * (kGoalCard.y + kBetween) + kFoot;
    const Build room =
        kit::PhoneUnits(screen.Add("room", Fill({.bottom = kFromEdge, .top = kHeader + kFromEdge})), scale)
            .AsGroup(Flow::Column);
    const auto tray =
        room.Picture("tray", Flowing({.min = {kWidth, 0.0f}, .preferred = {kWidth, height}}), {.sprite = "tray"});
    const Body body = BodyTemplate(tray.Add("body", Fill({.bottom = kFoot, .top = kTitle - kBetween})));
    tray.Text("title", Strip(Edge::Top, kTitle, 0.0f, 288.0f), Title());
    const auto info = kit::DiscButton(tray, "info", Pinned(Pin::TopLeft, kDisc, {40.0f, 16.0f}), "disc_info");
    const auto done = DoneTemplate(tray, Pinned(Pin::Bottom, kDone, {-7.0f, 48.0f}));
    auto presentation = kit::PopupParts(screen);
    presentation.constrainToSafeArea = true;  // like the experience bar, which appears above it
    return Elements(screen, presentation, body, done, info);
}

}  // namespace

const Template<QDZGoalsController> kGoalsTemplate = ScreenTemplate<QDZGoalsController>(
    "goals/screen", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, TrayTemplate},
                     {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, FullTemplate},
                     {{.device = KRTLayout::Tablet}, TrayTemplate}});

}  // namespace QDZ
