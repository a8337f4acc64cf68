#pragma once

#include "foundation/date_time.h"
#include "platform/base/callback.h"
#include "platform/device/bridge.h"

#include <memory>
#include <string>

namespace KRT {

// Wrapper of the data warehouse's library, which stores events until Upload is called. A session lasts from the start
// of the game, or the return to it, until the player leaves it. The last session of a run becomes the previous session
// of the next run.
class TreasureDataService {
public:
    static constexpr const char* SERVER_UPLOAD_TIME_STAMP_COLUMN_NAME = "server_upload_time";

    struct Session {
        std::string id;  // empty for none
        DateTime date;
    };

    explicit TreasureDataService(const std::string& argApiKey);

    bool IsAvailable() const { return library != nullptr; }
    const std::string& Uuid() const { return uuid; }  // of this installation

    void AppendColumns(bool argModel, bool argLocale) const;  // adds columns to all events; these two are optional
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
