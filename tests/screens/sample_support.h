#pragma once

#include "platform/device/bridge.h"
#include "platform/files/settings.h"
#include "platform/scene/stage.h"
#include "services/support/customer_service_manager.h"

#include <memory>
#include <string>

namespace QDZ {

// A support service with or without an answer for the player. It records the pages that are opened.
class SampleSupport {
public:
    explicit SampleSupport(bool argHasAnswered) {
        for (const char* name : {"support.apiKey", "support.domainName", "support.appID"}) {
            TheSettings().Set(name, "sample");
        }
        state->hasAnswered = argHasAnswered;
        const auto opens = [this](const char* argWhat) {
            return [state = state, what = std::string(argWhat)](const BridgeArguments& argArguments) {
                state->opened += (what.empty() ? argArguments.at(0).AsText() : what) + " ";
                return BridgeValue();
            };
        };
        const auto face = std::make_shared<BridgeObject>("Helpshift");
        face->On("install", [](const BridgeArguments&) { return BridgeValue(); })
            .On("setEventsListener",
                [state = state](const BridgeArguments& argArguments) {
                    state->listener = argArguments.at(0).AsObject();
                    return BridgeValue();
                })
            .On("requestUnreadMessageCount",
                [state = state](const BridgeArguments&) {
                    state->Tell("receivedUnreadMessageCount", state->hasAnswered ? "{\"count\": 1}" : "{\"count\": 0}");
                    return BridgeValue();
                })
            .On("showFaqs", opens("questions"))
            .On("showFaqPage", opens(""))
            .On("showConversation", opens("talk"));
        bridge::RegisterClass("Helpshift").On("instance", [face](const BridgeArguments&) { return BridgeValue(face); });
    }

    struct State {
        void Tell(const char* argEvent, const char* argData) const { listener->Call("onEvent", {argEvent, argData}); }
        std::shared_ptr<BridgeObject> listener;
        bool hasAnswered = false;
        std::string opened;
    };
    const std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace QDZ
