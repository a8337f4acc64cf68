#pragma once

#include "services/ads/revlane/client.h"
#include "services/ads/revlane/library_event.h"

#include <map>
#include <memory>
#include <string>

namespace Brisvane::Engine::Revlane2 {

// Texts, integers, floating-point numbers and booleans by name.
using BVESEvent = std::map<std::string, BridgeValue>;

class IBVES_Listener {
public:
    virtual ~IBVES_Listener() = default;
    virtual void FireEventDidSuccess() = 0;
    virtual void FireEventDidFail() = 0;
};

// Functions of the publisher's event service. The defaults do nothing.
class IBVES_Client {
public:
    virtual ~IBVES_Client() = default;
    virtual void SetEndpoint(const std::string& /*argEndpoint*/) {}
    virtual void SetLogging(bool /*argIsEnabled*/) {}
    virtual void EnableAutoUploadEvents(int /*argMaxCacheSize*/) {}
    virtual bool IsAutoUploadEventsEnabled() { return false; }
    virtual void InitBVES(const std::string& /*argDatabase*/, const std::string& /*argTable*/,
                          const std::string& /*argApplicationName*/) {}
    virtual void SetCallback(IBVES_Listener& /*argListener*/) {}
    virtual void AddEvent(const BVESEvent& /*argEvents*/, const std::string& /*argTable*/) {}
    virtual void StartSession(const std::string& /*argTable*/) {}
    virtual void EndSession(const std::string& /*argTable*/) {}
    virtual void UploadEvents() {}
};

class InactiveBves_Client final : public IBVES_Client {};

// Sends events to the publisher's event service, which keeps them in database tables and uploads them in sessions. Its
// own events are raised on a thread of the service.
class BVESControl final : public IBVES_Listener, public Tracked {
public:
    explicit BVESControl(RevlanePlatforms argPlatform = RevlanePlatforms::Android);

    static BVESControl* GetInstance() { return instance.Get(); }  // the newest one, or null

    void SetEndpoint(const std::string& argEndpoint) { ctrl->SetEndpoint(argEndpoint); }
    void SetLogging(bool argIsEnabled) { ctrl->SetLogging(argIsEnabled); }
    void EnableAutoUploadEvents(int argMaxCacheSize) { ctrl->EnableAutoUploadEvents(argMaxCacheSize); }
    bool IsAutoUploadEventsEnabled() { return ctrl->IsAutoUploadEventsEnabled(); }
    void InitBVES(const std::string& argDatabase, const std::string& argTable, const std::string& argApplicationName);
    // These have no effect before InitBVES.
    void AddEvent(const BVESEvent& argEvents, const std::string& argTable) { ctrl->AddEvent(argEvents, argTable); }
    void StartSession(const std::string& argTable) { ctrl->StartSession(argTable); }
    void EndSession(const std::string& argTable) { ctrl->EndSession(argTable); }
    void UploadEvents() { ctrl->UploadEvents(); }

    LibraryEvent<> eventSentSuccess;
    LibraryEvent<> eventSentFail;

    void FireEventDidSuccess() override { eventSentSuccess.Raise(); }
    void FireEventDidFail() override { eventSentFail.Raise(); }

private:
    static inline Ref<BVESControl> instance;

    std::unique_ptr<IBVES_Client> ctrl;
};

}  // namespace Brisvane::Engine::Revlane2
