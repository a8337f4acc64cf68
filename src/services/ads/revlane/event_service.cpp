#include "services/ads/revlane/event_service.h"

#include "platform/base/log_sink.h"
#include "platform/base/plain_text.h"

namespace Brisvane::Engine::Revlane2 {

namespace {

constexpr const char* kService = "BVEventService";

// Forwards all calls to the service on the phone.
class Android2Client final : public IBVES_Client {
public:
    Android2Client() { bridge::CallStatic("EngineRevlane", "setActivity", {bridge::CurrentActivity()}); }

    void SetEndpoint(const std::string& argEndpoint) override {
        bridge::CallStatic(kService, "setEndpoint", {argEndpoint});
    }
    void SetLogging(bool argIsEnabled) override { bridge::CallStatic(kService, "setLogging", {argIsEnabled}); }
    void EnableAutoUploadEvents(int argMaxCacheSize) override {
        bridge::CallStatic(kService, "enableAutoUploadEvents", {argMaxCacheSize});
    }
    bool IsAutoUploadEventsEnabled() override {
        return bridge::CallStatic(kService, "isAutoUploadEventsEnabled").AsBool();
    }
    void InitBVES(const std::string& argDatabase, const std::string& argTable,
                  const std::string& argApplicationName) override {
        service = bridge::CallStatic(kService, "initBVES",
                                     {bridge::CurrentActivity(), argDatabase, argTable, argApplicationName})
                      .AsObject();
        if (!service) log_sink::Write(LogLevel::Error, "BVES: InitBVES() FAILED");
    }
    void SetCallback(IBVES_Listener& argListener) override {
        if (!service) return;
        auto callback = std::make_shared<BridgeObject>("BVCallback");
        const auto forward = [&](const char* argMethod, void (IBVES_Listener::*argCall)()) {
            callback->On(argMethod, [listener = Ref(&argListener), argCall](const BridgeArguments&) {
                if (listener) (listener.Get()->*argCall)();
                return BridgeValue();
            });
        };
        forward("onSuccess", &IBVES_Listener::FireEventDidSuccess);
        forward("onError", &IBVES_Listener::FireEventDidFail);
        service->Call("setUploadEventsCallBack", {callback});
    }
    void AddEvent(const BVESEvent& argEvents, const std::string& argTable) override {
        if (!service) return;
        const auto map = bridge::Construct("java.util.HashMap");
        for (const auto& [name, value] : argEvents) map->Call("put", {name, value});
        service->Call("addEvent", {argTable, map});
    }
    void StartSession(const std::string& argTable) override {
        if (service) service->Call("startSession", {plain_text::LowerCase(argTable)});
    }
    void EndSession(const std::string& argTable) override {
        if (service) service->Call("endSession", {plain_text::LowerCase(argTable)});
    }
    void UploadEvents() override {
        if (service) service->Call("uploadEvents");
    }

private:
    std::shared_ptr<BridgeObject> service;  // null until InitBVES
};

}  // namespace

BVESControl::BVESControl(RevlanePlatforms argPlatform) {
    instance = this;
    if (argPlatform == RevlanePlatforms::Android) {
        ctrl = std::make_unique<Android2Client>();
    } else {
        ctrl = std::make_unique<InactiveBves_Client>();
    }
}

void BVESControl::InitBVES(const std::string& argDatabase, const std::string& argTable,
                           const std::string& argApplicationName) {
    ctrl->InitBVES(argDatabase, argTable, argApplicationName);
    ctrl->SetCallback(*this);
}

}  // namespace Brisvane::Engine::Revlane2
