#include "features/challenge/screens/challenge_screen.h"
#include "features/challenge/screens/trophy_room.h"
#include "features/challenge/screens/victory_sequences.h"
#include "features/sample_challenge.h"
#include "gallery/gallery.h"
#include "gallery/shortcuts.h"
#include "platform/scene/stage.h"
#include "screens/message_box_controller.h"
#include "screens/screen_stage.h"

#include <array>

// The daily challenge, with a clock that can be changed. After closing the calendar, days can be played or skipped.

namespace {

using namespace QDZ;

DateTime now;       // universal time
Ref<Node> actions;  // the buttons of this page

void AdvanceClock(int argMonths, double argDays) {
    now = now.AddMonths(argMonths).AddDays(argDays);
}

SampleChallengeManager& Challenge() {
    return static_cast<SampleChallengeManager&>(*QDZDailyChallengeManager::instance);
}

// Adds the crowns of a good player up to the middle of August 2026: 1128 in total.
void AddPastWins() {
    using Status = QDZDailyChallengeDayStatus;
    QDZDailyChallengeArchives& archives = Challenge().Archives();
    const auto win = [&](DateTime argFirst, int argDays) {
        for (int day = 0; day < argDays; ++day)
            archives.SetStatusForDay(argFirst.AddDays(day), Status::CompletedOnTime);
    };
    for (const DateTime late : {DateTime(2026, 8, 2), DateTime(2026, 8, 8), DateTime(2026, 7, 6), DateTime(2026, 7, 9),
                                DateTime(2026, 7, 20), DateTime(2026, 7, 21)}) {
        archives.SetStatusForDay(late, Status::CompletedLate);
    }
    for (const int day : {1, 4, 6, 9, 10, 12, 13}) win(DateTime(2026, 8, day), 1);
    for (const int day : {1, 2, 5, 7, 8, 10, 11, 13, 14, 15, 16, 17, 22, 23, 24, 27, 28, 29}) {
        win(DateTime(2026, 7, day), 1);
    }
    constexpr int kFromJanuary[] = {4, 28, 31, 14, 9, 30};
    for (int month = 1; month <= 6; ++month) win(DateTime(2026, month, 1), kFromJanuary[month - 1]);
    win(DateTime(2026, 1, 1).AddDays(-981), 981);
}

void ShowHelp() {
    KRTUIManager::instance->ShowView(KRTUIManager::instance->InstantiateMultiLayoutUI(kDailyChallengeHelpTemplate));
}

void ShowTrophies() {
    const auto room = KRTUIManager::instance->InstantiateMultiLayoutUI(kTrophyRoomTemplate);
    room->delOnDoneButtonPressed = [room] { KRTUIManager::instance->DismissView(room); };
    room->delOnHelpButtonPressed = ShowHelp;
    KRTUIManager::instance->ShowView(room);
}

// Stands for the leaderboard of a game.
void ShowLeaderboard() {
    KRTUIManager::instance->ShowMessageBox({.headerText = "Leaderboard",
                                            .bodyText = "Here a game shows who has the most crowns.",
                                            .button1Text = "OK",
                                            .button1Color = message_box::kBlue});
}

void ShowCalendar() {
    static Ref<QDZDailyChallengeController> calendar;
    if (!calendar) {
        calendar = KRTUIManager::instance->InstantiateMultiLayoutUI(kDailyChallengeTemplate);
        calendar->delOnDoneButtonPressed = [] { KRTUIManager::instance->DismissView(calendar); };
        calendar->delOnHelpButtonPressed = ShowHelp;
        calendar->SetLeaderboardButtonCallback(ShowLeaderboard);
        calendar->onPlayButtonPressed = [](DateTime argDay) {
            Challenge().PlayDailyChallengeGame(argDay);
            KRTUIManager::instance->DismissView(calendar);
        };
        calendar->SetTrophyMeterButtonCallback([] {
            Challenge().hasViewedFirstTrophy = true;
            ShowTrophies();
        });
    }
    calendar->PopulateCalendar(Challenge().Today());
    KRTUIManager::instance->ShowView(calendar);
}

// Shows the animation for the day's crown, and for a trophy if the crown has earned one.
void Win() {
    static Ref<QDZDailyChallengeVictoryAnimation> overlay;
    static std::vector<std::shared_ptr<KRTISequence>> steps;
    if (!overlay) overlay = kChallengeVictoryTemplate.Instantiate(KRTUIManager::instance->GetUiRoot());
    if (Challenge().dayInProgress == DateTime()) Challenge().DealNextBestDailyChallengeGame();
    const DateTime day = Challenge().dayInProgress;
    const auto before = Challenge().GetTrophyTypeEarnedInMonth(day);
    Challenge().Win();
    const bool hasTrophy = Challenge().GetTrophyTypeEarnedInMonth(day) != before;
    steps = {std::make_shared<QDZCrownVictoryAnimationSequence>(overlay, day),
             std::make_shared<QDZTrophyVictoryAnimationSequence>(overlay, day)};
    const Action end = [] { actions->SetActive(true); };
    actions->SetActive(false);
    steps[0]->StartSequence([hasTrophy, end] { hasTrophy ? steps[1]->StartSequence(end) : end(); });
}

// Shows the next prompt at each call, even if it is not due.
void ShowNextPrompt() {
    static int next = 0;
    SampleChallengeManager& challenge = Challenge();
    const std::array<Action, 5> prompts{
        [&] { challenge.introPrompt.ShowDailyChallengeIntroPrompt(); }, [&] { challenge.notificationPrompt.Show(); },
        [&] { challenge.inGameReminder.Show(); }, [&] { challenge.ShowNonJeweledPrompt(); },
        [&] { challenge.monthExpirationNotification.Show(); }};
    prompts[static_cast<std::size_t>(next++) % prompts.size()]();
}

gallery::Page::Builder Show(Action argFirst) {
    return [argFirst](Build argAt) {
        now = DateTime(2026, 8, 14, 10, 0, 0, DateTime::Kind::Local).ToUniversalTime();
        KRTDateTime::SetClock([] { return now; });
        ScreenStage::Build(TheStage().Root());
        Ref<SampleChallengeManager> challenge = &TheStage().Root().AddChild("challenge").Add<SampleChallengeManager>();
        ScreenStage::onStarted = [challenge, argFirst] {
            challenge->Init(challenge->clock);
            challenge->DoFirstUpdate();
            challenge->hasViewedDailyChallengeMenu = true;
            AddPastWins();
            argFirst();
        };
        const gallery::TwoColumns buttons(argAt);
        actions = buttons.both;
        buttons.Add("Calendar", kit::ButtonColor::Blue, ShowCalendar);
        buttons.Add("Trophies", kit::ButtonColor::Blue, ShowTrophies);
        buttons.Add("Win the challenge", kit::ButtonColor::Green, Win);
        buttons.Add("A prompt", kit::ButtonColor::Grey, ShowNextPrompt);
        buttons.Add("A day later", kit::ButtonColor::Grey, [] { AdvanceClock(0, 1.0); });
        buttons.Add("A month later", kit::ButtonColor::Grey, [] { AdvanceClock(1, 0.0); });
    };
}

const gallery::Page kChallenge("challenge", Show(ShowCalendar));
const gallery::Page kChallengeEnd("challenge_end", Show(Win));
const gallery::Page kTrophies("challenge_trophies", Show(ShowTrophies));
const gallery::Page kPrompts("challenge_prompts", Show(ShowNextPrompt));
const gallery::Page kHelp("challenge_help", Show(ShowHelp));

}  // namespace
