#include "gallery/gallery.h"

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "screens/message_box_controller.h"
#include "screens/screen_stage.h"

namespace {

using namespace QDZ;
using enum LocKey;

struct Question {
    const char* name;
    LocKey title, text, no, yes;
    const char* picture = "img_messagebox_warning";
};

// The dialogs of the game, in the player's language.
constexpr Question kQuestions[]{
    {"question_ad_skipped", QDZ_REWARDED_AD_SKIPPED_TITLE, QDZ_REWARDED_AD_SKIPPED_BODY, QDZ_CLOSE, {}},
    {"question_challenge", QDZ_DAILY_CHALLENGE_INTRO_TITLE, QDZ_DAILY_CHALLENGE_INTRO_BODY,
     QDZ_DAILY_CHALLENGE_INTRO_NO, QDZ_DAILY_CHALLENGE_INTRO_YES, "img_messagebox_daily_challenges"},
    {"question_challenge_reminder", QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_TITLE,
     QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_TEXT, QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_NO,
     QDZ_DAILY_CHALLENGE_NOTIFICATION_PROMPT_YES, "img_messagebox_thumbs_up"},
    {"question_come_back", QDZ_ANDROID_COMEBACK_HOOK_PROMPT_TITLE, QDZ_ANDROID_COMEBACK_HOOK_PROMPT_BODY, QDZ_NO_THANKS,
     QDZ_YES},
    {"question_crown",
     QDZ_JEWELED_CROWN_PROMPT_TITLE,
     QDZ_JEWELED_CROWN_PROMPT_TEXT,
     QDZ_JEWELED_CROWN_PROMPT_DISMISS_BUTTON,
     {},
     "img_messagebox_daily_challenges"},
    {"question_developer_options", TESSARON_APP_NAME, QDZ_TURN_OFF_DONT_KEEP_ACTIVITIES, QDZ_MAYBE_LATER, QDZ_OPEN},
    {"question_give_up", TESSARON_FORFEIT_GAME_HEADER, TESSARON_FORFEIT_GAME_BODY, QDZ_CANCEL,
     TESSARON_FORFEIT_GAME_CONFIRM, "img_messagebox_privacy"},
    {"question_goal_begun", QDZ_GOAL_SKIP_IN_PROGRESS_TITLE, QDZ_GOAL_SKIP_IN_PROGRESS_MESSAGE, QDZ_CANCEL,
     QDZ_GOAL_SKIP_IN_PROGRESS_CONFIRM_BUTTON},
    {"question_goal_reminder", QDZ_GOAL_NOTIFICATION_PROMPT_TITLE, QDZ_GOAL_NOTIFICATION_PROMPT_TEXT,
     QDZ_GOAL_NOTIFICATION_PROMPT_NO, QDZ_GOAL_NOTIFICATION_PROMPT_YES, "img_messagebox_thumbs_up"},
    {"question_month_ends", QDZ_DAILY_CHALLENGES_EXPIRATION_HEADER, QDZ_DAILY_CHALLENGES_EXPIRATION_MESSAGE,
     QDZ_DAILY_CHALLENGES_EXPIRATION_DISMISS_BUTTON, QDZ_DAILY_CHALLENGES_EXPIRATION_AFFIRM_BUTTON},
    {"question_more_games", QDZ_MORE_GAMES, QDZ_MORE_GAMES_POPUP_MESSAGE, QDZ_CLOSE, QDZ_MORE_GAMES_POPUP_CONFIRM},
    {"question_notifications", QDZ_ALLOW_NOTIFICATIONS_TITLE, QDZ_ALLOW_NOTIFICATIONS_MESSAGE, QDZ_NO_THANKS, QDZ_YES,
     "img_messagebox_privacy"},
    {"question_rating", QDZ_RATE_PROMPT_TITLE, QDZ_RATE_PROMPT_MESSAGE, QDZ_LATER, QDZ_RATE_PROMPT_YES_BUTTON,
     "img_messagebox_thumbs_up"},
    {"question_reset", QDZ_RESET, QDZ_RESET_WARNING, QDZ_YES, QDZ_NO},
    {"question_save_lost", QDZ_SAVE_PUT_ASIDE_TITLE, QDZ_SAVE_PUT_ASIDE_BODY, QDZ_OK, {}},
    {"question_saving_fails", QDZ_SAVING_FAILS_TITLE, QDZ_SAVING_FAILS_BODY, QDZ_OK, {}},
    {"question_saving_refused", QDZ_SAVING_FAILS_TITLE, QDZ_SAVING_REFUSED_BODY, QDZ_OK, {}},
    {"question_tracking",
     QDZ_USER_TRACKING_PRE_POPUP_TITLE,
     QDZ_USER_TRACKING_PRE_POPUP_DEFAULT_BODY,
     QDZ_OK,
     {},
     "img_messagebox_privacy"},
    {"question_update", QDZ_UPDATE_APP_PROMPT_TITLE, QDZ_UPDATE_APP_PROMPT_MESSAGE, QDZ_UPDATE_APP_PROMPT_NO_BUTTON,
     QDZ_UPDATE_APP_PROMPT_YES_BUTTON},
    {"question_winning_score",
     TESSARON_SETTINGS_VICTORY_SCORE_HEADER,
     TESSARON_SETTINGS_VICTORY_SCORE_DESCRIPTION,
     QDZ_DONE,
     {}},
};

void ShowQuestion(const Question& argQuestion) {
    const auto word = [](LocKey argKey) { return argKey == LocKey{} ? "" : LocStringExtentions::Get(argKey); };
    const bool isOfMonths = argQuestion.text == QDZ_DAILY_CHALLENGES_EXPIRATION_MESSAGE;
    const std::string who = word(isOfMonths ? KRT_OCTOBER : TESSARON_APP_NAME);
    KRTUIManager::instance->ShowMessageBox(
        {.headerText = word(argQuestion.title),
         .bodyText = LocStringExtentions::Format(argQuestion.text, who, word(KRT_DECEMBER)),
         .iconResourceName = argQuestion.picture,
         .button1Text = word(argQuestion.no),
         .button1Color = message_box::kGrey,
         .button2Text = word(argQuestion.yes),
         .button2Color = message_box::kGreen});
}

const bool kHasPages = [] {
    for (const Question& question : kQuestions) {
        gallery::Page(question.name, [&question](Build) {
            ScreenStage::Build(TheStage().Root());
            ScreenStage::onStarted = [&question] { ShowQuestion(question); };
        });
    }
    return true;
}();

}  // namespace
