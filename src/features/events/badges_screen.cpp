#include "features/events/badges_screen.h"

#include "features/events/events_manager.h"

#include <algorithm>

namespace QDZ {

namespace {

using Elements = QDZWeeklyEventsBadgesScreenElements;
using Week = QDZWeeklyEventsWeekArchive;

}  // namespace

QDZEventBadgeTile* Elements::TakeTile(Pool& argPool) const {
    if (argPool.used == argPool.tiles.size()) {
        argPool.tiles.push_back(argPool.prefab.Instantiate(*parts.badgeScreenTilesContainer));
    }
    return argPool.tiles[argPool.used++].Get();
}

void Elements::SetBadgePageYearShown(DateTime argYear) {
    const QDZWeeklyEventsArchives& archives = QDZWeeklyEventsManager::instance->Archives();
    const DateTime now = KRTDateTime::Now();
    parts.badgeScreenYearText->SetText(std::to_string(argYear.Year()));
    parts.badgePageLeftArrowButton->SetInteractable(archives.GetOldestViewableYear(now).Year() < argYear.Year());
    parts.badgePageRightArrowButton->SetInteractable(argYear.Year() < archives.GetNewestViewableYear(now).Year());

    for (Pool* pool : {&viewed, &fresh}) {
        for (const Ref<QDZEventBadgeTile>& tile : pool->tiles) tile->GetNode().SetActive(false);
        pool->used = 0;
    }
    std::vector<Week> weeks = archives.GetWeekArchivesForYear(argYear);
    std::erase_if(weeks, [](const Week& week) { return week.badgeEarnedStatus == QDZWeeklyEventBadgeStatus::NONE; });
    std::ranges::sort(weeks, std::ranges::greater(), &Week::startDate);
    int place = 0;
    for (const Week& week : weeks) {
        QDZEventBadgeTile* tile = TakeTile(week.viewed ? viewed : fresh);
        if (!tile) continue;
        tile->SetEvent(week);
        tile->GetNode().SetSiblingIndex(place++);
        tile->GetNode().SetActive(true);
    }
    parts.badgeScreenEmptyContainer->SetActive(place == 0);
    parts.badgeScreenScrollRect->GetNode().SetActive(place > 0);
    ScrollToTop();
}

void QDZWeeklyEventsBadgesScreenController::SetUpElements(Elements& argElements) {
    const Elements::Parts& parts = argElements.parts;
    Listen(parts.badgePageLeftArrowButton->onClick, [this] { SetBadgePageYearShown(badgePageYearShown.AddYears(-1)); });
    Listen(parts.badgePageRightArrowButton->onClick, [this] { SetBadgePageYearShown(badgePageYearShown.AddYears(1)); });
    Listen(parts.buttonClose->onClick, [this] { Dismiss(); });
}

void QDZWeeklyEventsBadgesScreenController::SetBadgePageYearShown(DateTime argYear) {
    badgePageYearShown = argYear;
    ForEachLayout([&](Elements& argElements) { argElements.SetBadgePageYearShown(argYear); });
    QDZWeeklyEventsManager::instance->Archives().SetYearViewed(argYear);
}

void QDZWeeklyEventsBadgesScreenController::ViewWillBeShown() {
    SetBadgePageYearShown(QDZWeeklyEventsManager::instance->CurrentEventStartDate());
}

void QDZWeeklyEventsBadgesScreenController::HandleLayoutChanged(const KRTLayout& argCurrentLayout) {
    KRTPopup::HandleLayoutChanged(argCurrentLayout);
    ForEachLayout([](Elements& argElements) { argElements.ScrollToTop(); });
}

}  // namespace QDZ
