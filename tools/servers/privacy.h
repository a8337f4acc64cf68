#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"
#include "platform/net/http_server.h"

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

// Handles the players' requests about their data: noting a consent, giving out a copy, and deleting everything.
// Consents, copies and deletions are reported to argLog, with the types of a player's identifiers but not their
// values. Thread-safe. If argRecords is set, the data is kept in this file, which the game deletes with all other data
// about its player.
class PrivacyDesk {
public:
    using Request = engine::HttpServerRequest;
    using Response = engine::HttpServerResponse;

    PrivacyDesk(std::function<void(const std::string&)> argLog, std::string argRecords);

    Response Serve(const Request& argRequest);     // for all paths below /privacy/ except version
    Response ShowCopy(const Request& argRequest);  // returns the page on which players get their copy

private:
    using Names = std::vector<std::string>;
    struct Player {
        Names names;
        KRT::Json known;
    };
    struct Copy {
        KRT::DateTime asked;
        KRT::Json known;
        Names names;
    };

    Response RecordConsent(const Request& argRequest, const KRT::Json& argIdentifiers);
    Response PrepareCopy(const Request& argRequest, const KRT::Json& argIdentifiers);
    Response DeletePlayer(const Request& argRequest, const KRT::Json& argIdentifiers);
    Response ReportStatus(const std::string& argCode);
    std::vector<Player>::iterator Find(const Names& argNames);
    void LogEvent(const std::string& argWhat, const KRT::Json& argIdentifiers);
    void LoadRecords();
    void SaveRecords() const;

    std::function<void(const std::string&)> log;
    std::string records;  // path of the file, or empty
    std::mutex lock;      // guards all members below
    std::vector<Player> players;
    std::map<std::string, Copy, std::less<>> copies;  // by claim code
};
