#include "features/events/event_button.h"

#include "features/events/events_analytics.h"
#include "features/events/events_manager.h"
#include "features/events/events_ui.h"
#include "localization/loc_key.h"
#include "screens/standard_ui_manager.h"
#include "screens/toolbar_controller.h"
#include "services/shell/standard_app_manager.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

using Elements = QDZWeeklyEventsPlayfieldButtonElements;
using Controller = QDZWeeklyEventsPlayfieldButtonController;

constexpr float kSlideSeconds = 0.25f, kFadeSeconds = 0.2f;
constexpr Vec2 kTouchArea{280.0f, 252.0f};
constexpr float kFromEdge = 96.0f;

// Height of the button's centre above the toolbar, in phone units. The button is in the row of the player's own score
// card, between hand and board.
float AboveToolbar(const KRTLayout& argLayout) {
    const bool isTablet = argLayout.device == KRTLayout::Tablet;
    if (argLayout.orientation == KRTLayout::Landscape) return isTablet ? 591.0f : 657.0f;
    return isTablet ? 670.0f : 638.0f;
}

bool IsToolbarShowing() {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    return ui && ui->Toolbar() && ui->Toolbar()->IsToolbarShowing();
}

}  // namespace

// --- One layout ---

float Elements::GetTargetHeightWithToolbar(bool argIsToolbarShowing) const {
    const QDZStandardUIManager* ui = QDZStandardUIManager::QdzInstance();
    if (!argIsToolbarShowing || !ui || !ui->Toolbar()) return 0.0f;
    const float top = ui->Toolbar()->GetTopPosition() - KRTUIManager::safeAreaBottomOffset;
    return top / parts.groupContainer->Parent()->LocalScale().y;
}

float Elements::GetHeightAboveToolbar() const {
    const RectNode* reference = parts.heightReference.Get();
    if (!reference || !LayoutType().IsOrientationMatch(KRTLayout::Portrait)) return 0.0f;
    return reference->Size().y * reference->LocalScale().y;
}

void Elements::UpdateLayout(bool argIsRightHanded) {
    const bool follows = QDZWeeklyEventsManager::instance->ShouldPlayfieldButtonMatchToolbarHeight(LayoutType());
    if (!toggleAnimation) {
        const float height = GetTargetHeightWithToolbar(!follows || IsToolbarShowing());
        parts.groupContainer->SetAnchoredPosition({0.0f, height});
    }
    const bool isLeft =
        QDZWeeklyEventsManager::instance->ShouldShowPlayfieldButtonOnRight(LayoutType(), argIsRightHanded);
    parts.buttonRoot->SetParent(isLeft ? *parts.leftButtonContainer : *parts.rightButtonContainer, false);
    parts.buttonRoot->SetAnchoredPosition({});
}

void Elements::SetBadgeTimerText(const std::string& argText) {
    parts.badgeWidget->SetTimerText(argText);
    parts.badgeWidget->DisplayTimerContainer(argText != LocStringExtentions::Get(LocKey::QDZ_EVENT_TIMER_OUT_OF_TIME));
}

void Elements::SetButtonVisible(bool argIsVisible, bool argIsRightHanded) {
    if (std::exchange(isVisible, argIsVisible) == argIsVisible) return;
    if (isVisible) {
        UpdateLayout(argIsRightHanded);
        parts.buttonRoot->SetActive(true);
    }
    auto& group = parts.buttonRoot->GetOrAdd<CanvasGroup>();
    group.SetCatchesTouches(isVisible);
    if (fade) fade->Remove(false, false);
    fade = KRTCanvasGroupAlphaTweener::GetPooledTween(group.Alpha(), isVisible ? 1.0f : 0.0f, &group, kFadeSeconds,
                                                      0.0f, KRTTweenEasing::Linear, Action(this, [this] {
                                                          fade = nullptr;
                                                          parts.buttonRoot->SetActive(isVisible);
                                                      }));
    fade->Start();
}

void Elements::OnToolbarToggled(bool argIsToolbarShowing) {
    if (!QDZWeeklyEventsManager::instance->ShouldPlayfieldButtonMatchToolbarHeight(LayoutType())) return;
    EndSlide();
    toggleAnimation = KRTAnchoredPositionTweener::GetPooledTween(
        parts.groupContainer->AnchoredPosition(), Vec2(0.0f, GetTargetHeightWithToolbar(argIsToolbarShowing)),
        parts.groupContainer.Get(), kSlideSeconds, 0.0f, KRTTweenEasing::IOSEaseInOut,
        Action(this, [this] { toggleAnimation = nullptr; }));
    toggleAnimation->Start();
}

void Elements::EndSlide() {
    if (const auto slide = std::exchange(toggleAnimation, nullptr)) slide->Remove(false, false);
}

// --- All layouts ---

void Controller::SetUpElements(Elements& argElements) {
    Listen(argElements.parts.playfieldButton->onClick, &Controller::OnEventButtonPressed);
}

void Controller::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts) {
    if (const auto* app = QDZStandardAppManager::qdzInstance.Get()) isRightHanded = app->IsRightHandedMode();
    KRTMultiLayoutUI::Init(argCurrentLayout, argSupportedLayouts);
}

void Controller::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTMultiLayoutUI::HandleLayoutChanged(argCurrentLayout);
    ForEachLayout([&](Elements& argElements) {
        argElements.EndSlide();
        argElements.UpdateLayout(isRightHanded);
    });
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
    // The button does not change its look, because it is only disabled for short moments.
    GetNode().GetOrAdd<CanvasGroup>().SetInteractable(argIsInteractable, false);
}

void Controller::OnToolbarToggled(bool argIsToolbarShowing) {
    ForEachLayout([&](Elements& argElements) { argElements.OnToolbarToggled(argIsToolbarShowing); });
}

float Controller::GetHeightAboveToolbar() const {
    const Elements* shown = CurrentlyDisplayedElement();
    return shown ? shown->GetHeightAboveToolbar() : 0.0f;
}

void Controller::UpdateButton() {
    const QDZWeeklyEventsManager& events = *QDZWeeklyEventsManager::instance;
    const bool isVisible = isWanted && events.ShouldShowPlayfieldButton();
    const std::string text = events.GetTimeLeftString(false, true);
    const bool isNewText = text != timeLeft;
    timeLeft = text;
    ForEachLayout([&](Elements& argElements) {
        argElements.SetButtonVisible(isVisible, isRightHanded);
        if (isNewText) argElements.SetBadgeTimerText(text);
    });
}

void Controller::OnEventButtonPressed() {
    QDZWeeklyEventsUI& ui = QDZWeeklyEventsManager::instance->UI();
    if (ui.IsSagaMapEnabled()) return;
    ui.DismissPlayMenu();
    ui.ShowWeeklyEventsPopup();
    QDZWeeklyEventsAnalyticsEvents::Log(QDZWeeklyEventsAnalyticsEvents::WEEKLY_EVENT_PLAYFIELD_BUTTON_CLICK);
}

// --- Template ---

namespace {

Ref<Elements> ButtonTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PhoneUnits(argAt, kit::BarScaleFor(argLayout));
    const Build group = screen.Add("group", Strip(Edge::Bottom, 0.0f));
    const Vec2 away{kFromEdge, AboveToolbar(argLayout) - kTouchArea.y / 2.0f};
    const Build left = group.Add("left", Pinned(Pin::BottomLeft, kTouchArea, away));
    const Build right = group.Add("right", Pinned(Pin::BottomRight, kTouchArea, away));
    const auto root = left.Picture("event", Center(kTouchArea), {.color = kit::kIvory.WithAlpha(0.0f)});

    constexpr float kBadgeScale = 0.54f;
    const Build badge =
        root.Add("badge", Center(Vec2{QDZEventBadgeWidget::kSize, QDZEventBadgeWidget::kSize}, {0.0f, 18.0f}));
    badge.GetNode().SetLocalScale({kBadgeScale, kBadgeScale, 1.0f});
    const auto picture = badge.Picture("picture", Center({320.0f, 320.0f}), {.catchesTouches = false});
    const auto frame = badge.Picture("frame", Fill(), {.sprite = "event_frame_1", .catchesTouches = false});
    const auto strip = root.Picture("time", Center({340.0f, 84.0f}, {0.0f, -84.0f}),
                                    {.sprite = "hint_strip", .catchesTouches = false});
    const auto time = strip.Text("text", Fill({.left = 16.0f, .right = 16.0f}),
                                 {.size = kit::kSmallSize,
                                  .color = kit::kIvory,
                                  .font = Font::Title(),
                                  .wraps = false,
                                  .smallestSize = 40.0f,
                                  .tabularFigures = true});
    root.Attach<CanvasGroup>({.alpha = 0.0f});
    root.Hidden();
    return screen.Attach<Elements>(
        {.screen = {.constrainToSafeArea = true},
         .buttonRoot = root,
         .groupContainer = group,
         .leftButtonContainer = left,
         .rightButtonContainer = right,
         .badgeWidget = root.Attach<QDZEventBadgeWidget>(
             {.badgeImage = picture, .badgeBorderImage = frame, .timerLabel = time, .timerContainer = strip}),
         .playfieldButton = root.Attach<KRTLongPressButton>({.button = {.target = picture}})});
}

}  // namespace

const Template<Controller> kEventButtonTemplate =
    ScreenTemplate<Controller>("features/event_button", kit::PerOrientation(ButtonTemplate));

}  // namespace QDZ
