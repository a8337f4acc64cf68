#include "gallery/gallery.h"

#include "localization/localization.h"
#include "platform/device/bridge.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/letters.h"
#include "platform/phone/phone.h"
#include "screens/screen_stage.h"
#include "services/shell/store_review.h"
#include "services/support/survey_prompt.h"
#include "ui/ui_manager.h"

// The screens of the local stand-ins for support and store, and the invitation to a survey.

namespace {

using namespace QDZ;

gallery::Page::Builder Opens(const char* argMethod) {
    return [argMethod](Build) {
        KRTLocalization::CurrentLoadedLanguage();  // loads the language now, because the service uses the loaded one
        TheSettings().Set("services", "local");
        phone::StartServices();
        const std::string folder = files::DataDirectory();
        if (letters::ReadAll(folder).empty()) {
            letters::Write(folder, Letter::From::Player, "My double six has gone missing. It was here a minute ago!");
            letters::Write(folder, Letter::From::Makers,
                           "It lies in the boneyard, face down, with the other thirteen. Draw until it turns up.");
            letters::Write(folder, Letter::From::Player, "Found it. Thank you!");
        }
        const auto service = bridge::CallStatic("Helpshift", "instance").AsObject();
        service->Call("install", {"gallery", "gallery", "{}"});
        service->Call(argMethod, {"{}"});
    };
}

const gallery::Page kQuestions("support", Opens("showFaqs"));
const gallery::Page kLetters("support_letters", Opens("showConversation"));

const gallery::Page kStars("stars", [](Build) {
    TheSettings().Set("services", "local");
    phone::StartServices();
    StoreReviewService::OfPhone()->LaunchFlow("leave to ask", nullptr);
});

const gallery::Page kSurvey("survey", [](Build) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = [] { QDZSurveyPromptUIProvider().ShowSurveyPrompt("https://example.com", nullptr); };
});

}  // namespace
