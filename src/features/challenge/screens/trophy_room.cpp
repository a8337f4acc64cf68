#include "features/challenge/screens/trophy_room.h"

#include "audio/feature_audio_manager.h"
#include "features/challenge/challenge_manager.h"
#include "localization/loc_key.h"
#include "localization/localization.h"
#include "ui/kit.h"

#include <algorithm>

namespace QDZ {

namespace {

using TrophyType = QDZDailyChallengeTrophyType;

std::string FormatCrownCount(LocKey argFormat, DateTime argMonth) {
    return LocStringExtentions::Format(argFormat, TheDailyChallenge().GetNumCrownsEarnedInMonth(argMonth),
                                       TheDailyChallenge().GetMaxNumCrownsInMonth(argMonth));
}

}  // namespace

// --- A month ---

void QDZTrophyRoomMonthButton::Show(int argYear, bool argIsSelected) {
    const DateTime month(argYear, parts.month, 1);
    const TrophyType trophy = TheDailyChallenge().GetTrophyTypeEarnedInMonth(month);
    parts.headerLabel->SetText(KRTLocalization::GetMonthName(parts.month, true));
    parts.countLabel->SetText(FormatCrownCount(LocKey::QDZ_TROPHY_MONTH_TILE_CROWN_COUNT_FORMAT, month));
    parts.countLabel->SetColor(argIsSelected ? kit::kIvory : kit::kSoftIvory);
    parts.selectedBackground->SetActive(argIsSelected);
    parts.noTrophy->SetActive(trophy == TrophyType::None);
    trophy == TrophyType::None ? HideTrophyView() : ShowTrophy(trophy, argIsSelected);
}

void QDZTrophyRoomProxyButton::ShowTrophy(TrophyType argType, bool argIsSelected) {
    look.trophyProxy->GetNode().SetActive(true);
    look.trophyProxy->LoadTrophy(parts.month, argType, false);
    look.trophyProxy->SetTintColor(argIsSelected ? Color() : look.trophyTintColorNotSelected);
}

void QDZTrophyRoomImageButton::ShowTrophy(TrophyType argType, bool) {
    trophyImage->GetNode().SetActive(true);
    trophyImage->SetColor(TheDailyChallenge().trophies.GetTintForTrophyType(argType));
}

// --- The chosen month ---

void QDZSelectedTrophyOverview::SetSelectedMonth(int argYear, int argMonth) {
    const DateTime month(argYear, argMonth, 1);
    const TrophyType trophy = TheDailyChallenge().GetTrophyTypeEarnedInMonth(month);
    parts.monthYearText->SetText(LocStringExtentions::Format(LocKey::QDZ_TROPHY_OVERVIEW_DATE_FORMAT,
                                                             KRTLocalization::GetMonthName(argMonth, true), argYear));
    parts.solvedText->SetText(FormatCrownCount(LocKey::QDZ_TROPHY_OVERVIEW_SOLVED_TEXT_FORMAT, month));
    parts.trophyEmptyView->SetActive(trophy == TrophyType::None);
    parts.trophyAnimVisibility->SetActive(trophy != TrophyType::None);
    if (trophy != TrophyType::None) parts.trophyMonthView->LoadTrophy(argMonth, trophy, true);
    ShowNextTrophy(month);
}

void QDZSelectedTrophyOverview::ShowNextTrophy(DateTime argMonth) {
    const TrophyType trophy = TheDailyChallenge().GetTrophyTypeEarnedInMonth(argMonth);
    const bool isPlayable = TheDailyChallenge().IsDateAvailableForPlay(argMonth);
    parts.numberUntilNextText->GetNode().SetActive(isPlayable ? trophy != TrophyType::Gold
                                                              : trophy == TrophyType::None);
    if (!isPlayable) return parts.numberUntilNextText->SetText(LocStringExtentions::Get(LocKey::QDZ_NO_TROPHY));
    if (trophy == TrophyType::Gold) return;
    const auto next = static_cast<TrophyType>(static_cast<int>(trophy) + 1);
    const int remaining = TheDailyChallenge().GetNumCrownsNeededForTrophyType(next, argMonth) -
                          TheDailyChallenge().GetNumCrownsEarnedInMonth(argMonth);
    parts.numberUntilNextText->SetText(LocStringExtentions::Format(LocKey::QDZ_TROPHY_OVERVIEW_UNTIL_NEXT_TROPHY_FORMAT,
                                                                   remaining,
                                                                   QDZTrophyMonthConfig::GetNameForTrophyType(next)));
}

// --- The room ---

void QDZTrophyRoomController::Init(const KRTLayout& argCurrentLayout, const KRTLayout& argSupportedLayouts,
                                   const KRTITimeProvider& argTimeProvider,
                                   const QDZDailyChallengeArchives& argArchives) {
    QDZChallengeFullScreen::Init(argCurrentLayout, argSupportedLayouts, argTimeProvider, argArchives);
    ResetTrophyRoom();
}

bool QDZTrophyRoomController::HasMonth(int argYear, int argMonth) const {
    const DateTime month(argYear, argMonth, 1);
    const DateTime earliest =
        std::min(archives->GetOldestMonth(), TheDailyChallenge().GetFurthestPlayableDateInThePast(Today()));
    return earliest <= month && month <= Today();
}

void QDZTrophyRoomController::ResetTrophyRoom() {
    Show(Today().Year(), Today().Month());
    ScrollToTop();
}

void QDZTrophyRoomController::SetUpElements(QDZTrophyRoomElements& argElements) {
    const QDZTrophyRoomElements::Parts& parts = argElements.parts;
    Listen(parts.closeButton->onClick, [this] { delOnDoneButtonPressed(); });
    Listen(parts.helpButton->onClick, [this] { delOnHelpButtonPressed(); });
    Listen(parts.previousYearButton->onClick, [this] { SetYear(currDisplayedYear - 1); });
    Listen(parts.nextYearButton->onClick, [this] { SetYear(currDisplayedYear + 1); });
    for (const Ref<QDZTrophyRoomMonthButton>& month : parts.months) {
        Listen(month->parts.button->onClick, [this, number = month->parts.month] { SelectMonth(number); });
    }
}

void QDZTrophyRoomController::Show(int argYear, int argMonth) {
    currDisplayedYear = argYear;
    selectedMonth = argMonth;
    ForEachLayout([&](const QDZTrophyRoomElements& argElements) { Refresh(argElements); });
}

void QDZTrophyRoomController::Refresh(const QDZTrophyRoomElements& argElements) const {
    const QDZTrophyRoomElements::Parts& parts = argElements.parts;
    parts.yearText->SetText(std::to_string(currDisplayedYear));
    parts.previousYearButton->SetInteractable(archives->GetOldestMonth().Year() < currDisplayedYear);
    parts.nextYearButton->SetInteractable(currDisplayedYear < Today().Year());
    parts.selectedTrophyOverview->SetSelectedMonth(currDisplayedYear, selectedMonth);
    for (const Ref<QDZTrophyRoomMonthButton>& month : parts.months) {
        const bool exists = HasMonth(currDisplayedYear, month->parts.month);
        month->GetNode().SetActive(exists);
        if (exists) month->Show(currDisplayedYear, month->parts.month == selectedMonth);
    }
}

void QDZTrophyRoomController::ScrollToTop() {
    ForEachLayout(
        [](const QDZTrophyRoomElements& argElements) { argElements.parts.scrollRect->SetVerticalPosition(1.0f); });
}

void QDZTrophyRoomController::SetYear(int argYear) {
    int month = Today().Month();
    if (argYear != Today().Year()) {
        for (month = 1; month < 12 && !HasMonth(argYear, month);) ++month;
        if (!HasMonth(argYear, month)) month = 1;
    }
    Show(argYear, month);
    ScrollToTop();
    QDZAudioManager::Play(&QDZAudioHooks::defaultButtonTapSound);
}

void QDZTrophyRoomController::SelectMonth(int argMonth) {
    Show(currDisplayedYear, argMonth);
    QDZAudioManager::Play(&QDZAudioHooks::defaultButtonTapSound);
}

}  // namespace QDZ
