#pragma once

#include "services/ads/revlane/client.h"
#include "services/ads/revlane/library_event.h"

#include <map>
#include <memory>
#include <string>

namespace Brisvane::Engine::Revlane2 {

// Texts, whole and real numbers, and yes or no, by name.
using BVESEvent = std::map<std::string, BridgeValue>;

class IBVES_Listener {
public:
    virtual ~IBVES_Listener() = default;
    virtual void FireEventDidSuccess() = 0;
    virtual void FireEventDidFail() = 0;
};

// What the makers' event service is told. Where there is none, nothing happens.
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

// Sends events to the makers' own service, for a game that wants to: they are kept in tables of a database and go out
// in sessions. Its events come on a thread of the service's own.
class BVESControl final : public IBVES_Listener, public Tracked {
public:
    explicit BVESControl(RevlanePlatforms argPlatform = RevlanePlatforms::Android);

    static BVESControl* GetInstance() { return instance.Get(); }  // the newest; null without one

    void SetEndpoint(const std::string& argEndpoint) { ctrl->SetEndpoint(argEndpoint); }
    void SetLogging(bool argIsEnabled) { ctrl->SetLogging(argIsEnabled); }
    void EnableAutoUploadEvents(int argMaxCacheSize) { ctrl->EnableAutoUploadEvents(argMaxCacheSize); }
    bool IsAutoUploadEventsEnabled() { return ctrl->IsAutoUploadEventsEnabled(); }
    void InitBVES(const std::string& argDatabase, const std::string& argTable, const std::string& argApplicationName);
    // Before the service has been initialised, these do nothing.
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
