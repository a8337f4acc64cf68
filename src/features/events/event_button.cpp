#include "features/events/event_button.h"

#include "features/events/events_analytics.h"
#include "features/events/events_manager.h"
#include "features/events/events_ui.h"
#include "screens/standard_ui_manager.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

using Elements = QDZWeeklyEventsPlayfieldButtonElements;
using Controller = QDZWeeklyEventsPlayfieldButtonController;

constexpr float kSlideSeconds = 0.25f;
constexpr Vec2 kTouched{280.0f, 290.0f};
constexpr float kAboveToolbar = 650.0f;  // the middle of what can be touched, beside the own score card
constexpr float kFromEdge = 96.0f;

bool IsToolbarShowing() {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    return ui && ui->Toolbar() && ui->Toolbar()->IsToolbarShowing();
}

}  // namespace

// --- One variant ---

Vec2 Elements::PlaceFor(bool argIsToolbarShowing) const {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    if (!argIsToolbarShowing || !ui || !ui->Toolbar()) return {};
    const float top = ui->Toolbar()->GetTopPosition() - KRTUIManager::safeAreaBottomOffset;
    return {0.0f, top / parts.groupContainer->Parent()->LocalScale().y};
}

void Elements::UpdateLayout(bool argIsRightHanded) {
    const bool follows = QDZWeeklyEventsManager::instance->ShouldPlayfieldButtonMatchToolbarHeight(LayoutType());
    if (!toggleAnimation) parts.groupContainer->SetAnchoredPosition(PlaceFor(!follows || IsToolbarShowing()));
    const bool isLeft =
        QDZWeeklyEventsManager::instance->ShouldShowPlayfieldButtonOnRight(LayoutType(), argIsRightHanded);
    parts.buttonRoot->SetParent(isLeft ? *parts.leftButtonContainer : *parts.rightButtonContainer, false);
    parts.buttonRoot->SetAnchoredPosition({});
}

void Elements::SetBadgeTimerText(const std::string& argText) {
    parts.badgeWidget->SetTimerText(argText);
    parts.badgeWidget->DisplayTimerContainer(argText != LocStringExtentions::Get(LocKey::QDZ_EVENT_TIMER_OUT_OF_TIME));
}

void Elements::OnToolbarToggled(bool argIsToolbarShowing) {
    if (!QDZWeeklyEventsManager::instance->ShouldPlayfieldButtonMatchToolbarHeight(LayoutType())) return;
    if (toggleAnimation) toggleAnimation->Remove(false, false);
    toggleAnimation = KRTAnchoredPositionTweener::GetPooledTween(
        parts.groupContainer->AnchoredPosition(), PlaceFor(argIsToolbarShowing), parts.groupContainer.Get(),
        kSlideSeconds, 0.0f, KRTTweenEasing::IOSEaseInOut, Action(this, [this] { toggleAnimation = nullptr; }));
    toggleAnimation->Start();
}

// --- All of them ---

void Controller::SetUpElements(Elements& argElements) {
    Listen(argElements.parts.playfieldButton->onClick, &Controller::OnEventButtonPressed);
}

void Controller::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    ForEachLayout([&](Elements& argElements) { argElements.UpdateLayout(isRightHanded); });
}

void Controller::HandleHandednessChanged(KRTHandedness argHandedness) {
    isRightHanded = argHandedness == KRTHandedness::Right;
    ForEachLayout([&](Elements& argElements) { argElements.UpdateLayout(isRightHanded); });
}

void Controller::UpdateEventBadge(const QDZWeeklyEventDefinition* argEvent) {
    if (!argEvent) return;
    ForEachLayout([&](Elements& argElements) { argElements.parts.badgeWidget->SetEvent(*argEvent); });
}

void Controller::SetButtonInteractable(bool argIsInteractable) {
    ForEachLayout(
        [&](Elements& argElements) { argElements.parts.playfieldButton->SetInteractable(argIsInteractable); });
}

void Controller::UpdateButton() {
    const QDZWeeklyEventsManager& events = *QDZWeeklyEventsManager::instance;
    const bool isVisible = events.ShouldShowPlayfieldButton();
    const std::string text = events.GetTimeLeftString(false, true);
    const bool isNewText = text != timeLeft;
    timeLeft = text;
    const bool isToolbarShowing = IsToolbarShowing();
    const bool isToggled = isToolbarShowing != std::exchange(wasToolbarShowing, isToolbarShowing);
    ForEachLayout([&](Elements& argElements) {
        argElements.SetButtonVisible(isVisible);
        if (isNewText) argElements.SetBadgeTimerText(text);
        if (isToggled) argElements.OnToolbarToggled(isToolbarShowing);
    });
}

void Controller::OnEventButtonPressed() {
    QDZWeeklyEventsUI& ui = QDZWeeklyEventsManager::instance->UI();
    if (ui.IsSagaMapEnabled()) return;
    ui.DismissPlayMenu();
    ui.ShowWeeklyEventsPopup();
    QDZWeeklyEventsAnalyticsEvents::Log(QDZWeeklyEventsAnalyticsEvents::WEEKLY_EVENT_PLAYFIELD_BUTTON_CLICK);
}

// --- How it looks ---

namespace {

Ref<Elements> ButtonTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PhoneUnits(argAt, kit::BarScaleFor(argLayout));
    const Build group = screen.Add("group", Strip(Edge::Bottom, 0.0f));
    const Build left =
        group.Add("left", Pinned(Pin::BottomLeft, kTouched, {kFromEdge, kAboveToolbar - kTouched.y / 2.0f}));
    const Build right =
        group.Add("right", Pinned(Pin::BottomRight, kTouched, {kFromEdge, kAboveToolbar - kTouched.y / 2.0f}));
    const auto root = left.Picture("event", Center(kTouched), {.color = kit::kIvory.WithAlpha(0.0f)});

    constexpr float kBadgeScale = 0.57f;
    const Build badge =
        root.Add("badge", Center(Vec2{QDZEventBadgeWidget::kSize, QDZEventBadgeWidget::kSize}, {0.0f, 31.0f}));
    badge.GetNode().SetLocalScale({kBadgeScale, kBadgeScale, 1.0f});
    const auto picture = badge.Picture("picture", Center({320.0f, 320.0f}), {.catchesTouches = false});
    const auto frame = badge.Picture("frame", Fill(), {.sprite = "event_frame_1", .catchesTouches = false});
    const auto strip = root.Picture("time", Center({340.0f, 84.0f}, {0.0f, -77.0f}),
                                    {.sprite = "hint_strip", .catchesTouches = false});
    const auto time = strip.Text("text", Fill({.left = 16.0f, .right = 16.0f}),
                                 {.size = kit::kSmallSize,
                                  .color = kit::kIvory,
                                  .font = Font::Title(),
                                  .wraps = false,
                                  .smallestSize = 40.0f,
                                  .tabularFigures = true});
    return screen.Attach<Elements>(
        {.buttonRoot = root,
         .groupContainer = group,
         .leftButtonContainer = left,
         .rightButtonContainer = right,
         .badgeWidget = root.Attach<QDZEventBadgeWidget>(
             {.badgeImage = picture, .badgeBorderImage = frame, .timerLabel = time, .timerContainer = strip}),
         .playfieldButton = root.Attach<KRTLongPressButton>({.button = {.target = picture}})});
}

}  // namespace

const Template<Controller> kEventButtonTemplate = ScreenTemplate<Controller>(
    "features/event_button",
    {{{.orientation = KRTLayout::Portrait}, ButtonTemplate}, {{.orientation = KRTLayout::Landscape}, ButtonTemplate}});

}  // namespace QDZ
