#pragma once

#include "foundation/date_time.h"
#include "platform/net/http_server.h"
#include "tools/servers/privacy.h"

#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>

// Simulates the publisher's servers on this machine: application tokens, the time, other games, and players' requests
// about their data. Signatures and tokens are checked. With these settings the servers misbehave:
//
//   acts.servers = late        or never, rubbish, or slow, which is one byte per second
//   fail.Servers.time = text   the path /time answers with an error and this text
class Servers {
public:
    // Port 0 chooses a free port. argOnAsked is called for each request, on the server's threads. If argRecords is set,
    // the data of players is kept in this file for the next start.
    explicit Servers(int argPort = 0, std::function<void(const std::string&)> argOnAsked = nullptr,
                     const std::string& argRecords = {});

    std::string Address() const { return server.Address(); }

private:
    using Request = engine::HttpServerRequest;
    using Response = engine::HttpServerResponse;
    struct Route {
        std::string_view path;  // also matches all paths that begin with it
        bool needsToken;
        Response (Servers::*serve)(const Request&);
    };
    static const Route kRoutes[];

    Response HandleRequest(const Request& argRequest);
    Response CallRoute(const Request& argRequest);
    bool HasToken(const Request& argRequest);

    Response ServeToken(const Request& argRequest);
    Response ServeTime(const Request& argRequest);
    Response ServePromotions(const Request& argRequest);
    Response ServePicture(const Request& argRequest);
    Response ServeStore(const Request& argRequest);
    Response ServeTracker(const Request& argRequest);
    Response ServeVersion(const Request&) { return {.body = "1"}; }
    Response ServePrivacy(const Request& argRequest) { return privacy.Serve(argRequest); }
    Response ShowCopy(const Request& argRequest) { return privacy.ShowCopy(argRequest); }

    std::function<void(const std::string&)> onAsked;
    PrivacyDesk privacy;
    std::mutex lock;                            // guards the next three members
    std::set<std::string, std::less<>> nonces;  // each may be used only once
    std::map<std::string, KRT::DateTime, std::less<>> tokens;
    std::map<std::string, std::string, std::less<>> pictures;
    engine::HttpServer server;
};
