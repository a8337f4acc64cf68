#include "services/ads/revlane/event_service.h"

#include "services/ads/scripted_library.h"
#include "support/expected_log.h"

#include <gtest/gtest.h>

#include <optional>

namespace KRT {
namespace {

// A stand-in for the event service of the phone, which records its calls.
class EventServiceTest : public testing::Test {
protected:
    EventServiceTest() {
        for (const char* method : {"startSession", "endSession", "uploadEvents"}) {
            service->On(method, [=, this](const BridgeArguments& argArguments) {
                journal += method + (argArguments.empty() ? "" : " " + argArguments[0].AsText()) + "; ";
                return BridgeValue();
            });
        }
        service->On("addEvent", [this](const BridgeArguments& argArguments) {
            journal +=
                argArguments.at(0).AsText() + ": " + argArguments.at(1).AsObject()->Field("text").AsText() + "; ";
            return BridgeValue();
        });
        service->On("setUploadEventsCallBack", [this](const BridgeArguments& argArguments) {
            callback = argArguments.at(0).AsObject();
            return BridgeValue();
        });
        bridge::RegisterClass("java.util.HashMap").On("new", [](const BridgeArguments&) {
            auto map = std::make_shared<BridgeObject>("java.util.HashMap");
            const auto text = std::make_shared<std::string>();
            map->On("put", [text](const BridgeArguments& argArguments) {
                *text += argArguments.at(0).AsText() + "=" + argArguments.at(1).AsText() + " ";
                return BridgeValue();
            });
            map->Has("text", [text] { return BridgeValue(*text); });
            return BridgeValue(map);
        });
        Answer(service);
    }
    static void Answer(const BridgeValue& argService) {
        bridge::RegisterClass("BVEventService").On("initBVES", [argService](const BridgeArguments&) {
            return argService;
        });
    }
    void SendAll(BVESControl& argEvents) {
        argEvents.StartSession("Rounds");
        argEvents.AddEvent({{"points", 15}, {"winner", "Ada"}}, "Rounds");
        argEvents.EndSession("Rounds");
        argEvents.UploadEvents();
    }

    ScriptedLibrary library;
    std::shared_ptr<BridgeObject> service = std::make_shared<BridgeObject>("BVEventService");
    std::shared_ptr<BridgeObject> callback;
    std::string journal;
};

TEST_F(EventServiceTest, AcceptsEventsOnlyAfterItsInitialisation) {
    std::optional<BVESControl> events(std::in_place);
    SendAll(*events);
    EXPECT_EQ(journal, "");
    events->InitBVES("games", "Rounds", "Tessaron");
    SendAll(*events);
    EXPECT_EQ(journal, "startSession rounds; Rounds: points=15 winner=Ada ; endSession rounds; uploadEvents; ");

    journal.clear();
    events->eventSentSuccess += [this] { journal += "sent "; };
    events->eventSentFail += [this] { journal += "failed "; };
    callback->Call("onSuccess");
    callback->Call("onError");
    events.reset();
    callback->Call("onSuccess");
    EXPECT_EQ(journal, "sent failed ");
}

TEST_F(EventServiceTest, IsDisabledIfItsInitialisationFails) {
    Answer({});
    BVESControl events;
    expected_log::Expect("InitBVES() FAILED");
    events.InitBVES("games", "Rounds", "Tessaron");
    SendAll(events);
    EXPECT_EQ(journal, "");
}

}  // namespace
}  // namespace KRT
