#include "platform/phone/support_desk.h"

#include "platform/device/bridge.h"
#include "platform/device/desktop_phone.h"
#include "platform/files/files.h"
#include "platform/phone/letters.h"
#include "platform/phone/phone.h"
#include "platform/phone/support_screen.h"

#include <array>
#include <memory>
#include <string>
#include <utility>

namespace engine::phone {

namespace {

using Arguments = BridgeArguments;

constexpr const char* kSupport = "support";
constexpr double kSecondsToAnswer = 0.2, kSecondsBetweenCounts = 2.0;

// The numbers of the pages in the publisher's support service.
constexpr std::array<std::pair<const char*, const char*>, 3> kPages{
    {{"3805", "terminology"}, {"3806", "basicRules"}, {"3807", "generalTips"}}};

std::string PathOfNotes() {
    return files::Join(files::DataDirectory(), "support_notes.json");
}

std::string PageOf(const std::string& argId) {
    for (const auto& [id, page] : kPages) {
        if (argId == id) return page;
    }
    return "support";
}

class SupportDesk : public Tracked, public std::enable_shared_from_this<SupportDesk> {
public:
    void Install() {
        isInstalled = true;
        Watch();
    }

    void Open(const std::string& argPage, const std::string& argConfiguration) {
        if (!isInstalled) throw BridgeFailure("the support service is not installed");
        files::Replace(PathOfNotes(), argConfiguration);
        if (screen) return;
        screen = SupportScreen::Open(argPage, {this, [this] { SendEvent("helpshiftSessionStarted", "{}"); }},
                                     {this, [this] { SendEvent("helpshiftSessionEnded", "{}"); }});
    }

    void SendUnreadCount() {
        const int count = letters::CountUnread(files::DataDirectory());
        SendEvent("receivedUnreadMessageCount", "{\"count\":" + std::to_string(count) + "}");
    }

    std::shared_ptr<BridgeObject> listener;

private:
    void SendEvent(const std::string& argEvent, const std::string& argData) const {
        const bool isRubbish = BehaviorOf(kSupport) == Behavior::Rubbish;
        AnswerAfter(kSupport, kSecondsToAnswer, [=, listener = listener] {
            if (listener) listener->Call("onEvent", {argEvent, isRubbish ? "[\"count\"" : argData});
        });
    }

    // Checks for new messages every few seconds. Only the last call counts, so that the checks do not multiply if a
    // callback is called twice.
    void Watch() {
        AnswerAfter(kSupport, kSecondsBetweenCounts, [self = weak_from_this(), look = ++looks] {
            const std::shared_ptr<SupportDesk> desk = self.lock();
            if (!desk || look != desk->looks) return;
            const int count = letters::CountUnread(files::DataDirectory());
            if (count > std::exchange(desk->unread, count)) {
                LogAction("shows that support has answered");
                desk->SendUnreadCount();
            }
            desk->Watch();
        });
    }

    bool isInstalled = false;
    int looks = 0, unread = 0;
    Ref<SupportScreen> screen;
};

}  // namespace

void StartSupportDesk() {
    const auto desk = std::make_shared<SupportDesk>();
    const auto face = std::make_shared<BridgeObject>("Helpshift");
    const auto on = [&](const char* argMethod, auto argAnswer) {
        face->On(argMethod, [=](const Arguments& argArguments) {
            argAnswer(*desk, argArguments);
            return BridgeValue();
        });
    };
    using Desk = SupportDesk;
    on("install", [](Desk& argDesk, const Arguments&) { argDesk.Install(); });
    on("setEventsListener",
       [](Desk& argDesk, const Arguments& argArguments) { argDesk.listener = argArguments.at(0).AsObject(); });
    on("showFaqs",
       [](Desk& argDesk, const Arguments& argArguments) { argDesk.Open("support", argArguments.at(0).AsText()); });
    for (const char* method : {"showFaqSection", "showFaqPage"}) {
        on(method, [](Desk& argDesk, const Arguments& argArguments) {
            argDesk.Open(PageOf(argArguments.at(0).AsText()), argArguments.at(1).AsText());
        });
    }
    on("showConversation", [](Desk& argDesk, const Arguments& argArguments) {
        argDesk.Open(SupportScreen::kLetters, argArguments.at(0).AsText());
    });
    on("requestUnreadMessageCount", [](Desk& argDesk, const Arguments&) { argDesk.SendUnreadCount(); });
    bridge::RegisterClass("Helpshift").On("instance", [face](const Arguments&) { return BridgeValue(face); });
}

FileResult DeleteLetters() {
    return FileResult::FirstFailure({letters::DeleteAll(files::DataDirectory()), files::Delete(PathOfNotes())});
}

}  // namespace engine::phone
