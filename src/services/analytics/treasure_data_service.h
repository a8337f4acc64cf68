#pragma once

#include "foundation/date_time.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"

#include <memory>
#include <string>

namespace KRT {

// The data warehouse's own library, which keeps events until it is told to upload them. A session lasts from a start or
// a return to the game until the game is left; this run's last one is the next run's previous one.
class TreasureDataService {
public:
    static constexpr const char* SERVER_UPLOAD_TIME_STAMP_COLUMN_NAME = "server_upload_time";

    struct Session {
        std::string id;  // empty for none
        DateTime date;
    };

    explicit TreasureDataService(const std::string& argApiKey);

    bool IsThere() const { return library != nullptr; }
    const std::string& Uuid() const { return uuid; }  // of this installation

    void AppendColumns(bool argModel, bool argLocale) const;  // to every event, besides what it always appends
    void StartSession(const std::string& argDatabase, const std::string& argTable);
    void EndSession(const std::string& argDatabase, const std::string& argTable) const;
    void TrackLifecycle() const;
    void Add(const std::string& argDatabase, const std::string& argTable, const std::string& argEvent,
             const Action& argOnSuccess = nullptr, const Action& argOnError = nullptr) const;
    void Upload() const;

    const Session& CurrentSession() const { return current; }
    const Session& PreviousSession() const { return previous; }
    DateTime FirstSessionDate() const { return firstSessionDate; }
    void LoadSessions();
    void SaveSessions() const;

private:
    BridgeValue Call(const char* argMethod, const BridgeArguments& argArguments = {}) const;

    std::shared_ptr<BridgeObject> library;
    std::string uuid;
    Session current, previous;
    DateTime firstSessionDate;
};

}  // namespace KRT
