#include "features/events/event_badge.h"

#include "features/events/events_manager.h"
#include "localization/localization.h"
#include "platform/draw/material.h"
#include "ui/kit.h"

namespace QDZ {

namespace {

using Badge = QDZWeeklyEventBadgeStatus;

constexpr float kPictureSize = 320.0f;
constexpr float kPlateBelowMiddle = 160.0f;
constexpr Vec2 kPlateRoom{180.0f, 88.0f};
constexpr float kGleamsASecond = 0.319f;

std::shared_ptr<const Sprite> BadgeOfWeek(const QDZWeeklyEventsWeekArchive& argWeek,
                                          const QDZWeeklyEventDefinition& argEvent) {
    const bool isOldWeek = argWeek.eventType == QDZWeeklyEventType::TRAVEL ||
                           argWeek.endDate < QDZWeeklyEventsManager::instance->EventChangedStartDate();
    return isOldWeek ? argEvent.TravelEventMigratedBadgeTexture()
                     : argEvent.eventResources.GetBadgeTextureForStatus(argWeek.badgeEarnedStatus);
}

}  // namespace

void QDZEventBadgeWidget::SetEvent(std::shared_ptr<const Sprite> argBadge, Badge argStatus, std::string_view argYear) {
    parts.badgeImage->ShowOrHide(std::move(argBadge));
    SetColorVersionForStatus(argStatus);
    if (parts.yearLabel) parts.yearLabel->SetText(argYear);
    if (!parts.badgeBorderImage || !QDZWeeklyEventsManager::instance) return;
    const QDZWeeklyEventsData& data = QDZWeeklyEventsManager::instance->Data();
    parts.badgeBorderImage->ShowOrHide(data.GetBadgeBorderSpriteForStatus(argStatus));
    SetColorForBorder(argStatus);
    if (parts.yearLabel) parts.yearLabel->SetColor(data.GetYearColorForStatus(argStatus));
}

void QDZEventBadgeWidget::SetEvent(const QDZWeeklyEventDefinition& argEvent) {
    parts.badgeImage->ShowOrHide(argEvent.eventResources.BadgeTexture());
    if (!parts.yearLabel || !QDZWeeklyEventsManager::instance) return;
    parts.yearLabel->SetText(std::to_string(QDZWeeklyEventsManager::instance->CurrentEventStartDate().Year()));
}

void QDZEventBadgeWidget::SetImage(std::shared_ptr<const Sprite> argPicture) {
    parts.badgeImage->ShowOrHide(std::move(argPicture));
    if (parts.yearLabel) parts.yearLabel->SetText("");
}

void QDZEventBadgeWidget::SetColorForBorder(Badge argStatus) {
    if (!parts.badgeBorderImage || !QDZWeeklyEventsManager::instance) return;
    parts.badgeBorderImage->SetColor(QDZWeeklyEventsManager::instance->Data().GetBorderColorForStatus(argStatus));
}

void QDZEventBadgeWidget::SetColorVersionForStatus(Badge argStatus) {
    if (!QDZWeeklyEventsManager::instance) return;
    parts.badgeImage->SetColor(QDZWeeklyEventsManager::instance->Data().GetBadgeColorForStatus(argStatus, false));
}

void QDZEventBadgeWidget::ToggleGleamEffect(bool argShowGleamEffect) {
    static const std::shared_ptr<Material> kGleam = [] {
        auto material = std::make_shared<Material>();
        material->SetFloat("_GleamSpeed", kGleamsASecond);
        return material;
    }();
    for (const Ref<Image>& image : {parts.badgeImage, parts.badgeBorderImage}) {
        if (image) image->SetMaterial(argShowGleamEffect ? kGleam : nullptr);
    }
}

Built<QDZEventBadgeWidget> EventBadge(const Build& argAt, std::string argName, Vec2 argFromMiddle) {
    constexpr Vec2 kWhole{QDZEventBadgeWidget::kSize, QDZEventBadgeWidget::kSize};
    const Build badge = argAt.Add(std::move(argName), Center(kWhole, argFromMiddle));
    const auto picture = badge.Picture("picture", Center({kPictureSize, kPictureSize}), {.catchesTouches = false});
    const auto frame = badge.Picture("frame", Center(kWhole), {.sprite = "event_frame_1", .catchesTouches = false});
    const auto year = badge.Text("year", Center(kPlateRoom, {0.0f, -kPlateBelowMiddle}),
                                 {.size = kit::kSmallSize,
                                  .color = Color::Hex(0x3F1608),
                                  .font = Font::Title(),
                                  .wraps = false,
                                  .smallestSize = 40.0f,
                                  .tabularFigures = true});
    const Ref<QDZEventBadgeWidget> widget =
        badge.Attach<QDZEventBadgeWidget>({.badgeImage = picture,
                                           .badgeBorderImage = frame,
                                           .badgeCanvasGroup = badge.Attach<CanvasGroup>({.catchesTouches = false}),
                                           .yearLabel = year});
    return {badge.GetNode(), *widget};
}

const Template<QDZEventBadgeWidget> kEventBadgeTemplate("features/event_badge",
                                                        [](Build argAt) -> Ref<QDZEventBadgeWidget> {
                                                            return EventBadge(argAt, "badge");
                                                        });

void QDZEventBadgeTile::SetEvent(const QDZWeeklyEventsWeekArchive& argWeek) {
    const QDZWeeklyEventDefinition* event = QDZWeeklyEventsManager::instance->GetEventDefinitionForWeek(argWeek);
    parts.badgeWidget->SetEvent(event ? BadgeOfWeek(argWeek, *event) : nullptr, argWeek.badgeEarnedStatus,
                                std::to_string(argWeek.startDate.Year()));
    parts.eventNameText->SetText(event ? event->GetEventLocationName() : std::string());
    parts.dateText->SetText(KRTUtil::GetCultureAppropriateDateTimeString(argWeek.startDate));
}

}  // namespace QDZ
