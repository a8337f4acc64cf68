#pragma once

#include "foundation/date_time.h"
#include "platform/net/http_server.h"
#include "tools/servers/privacy.h"

#include <functional>
#include <map>
#include <mutex>
#include <set>
#include <string>

// The makers' servers on this machine: who the game is, what time it is, which other games there are, what players want
// done with their data. They check what they are told, and act badly where the settings say so:
//
//   acts.servers = late        or never, rubbish, or slow, which is a byte a second
//   fail.Servers.time = text   that path answers with an error and this text
class Servers {
public:
    // Port 0 takes any free one. Told of everything that is asked, on the server's threads. What players have wanted
    // done with their data is kept in that file, if any, until the next start.
    explicit Servers(int argPort = 0, std::function<void(const std::string&)> argOnAsked = nullptr,
                     const std::string& argRecords = {});

    std::string Address() const { return server.Address(); }

private:
    using Question = engine::HttpQuestion;
    using Answer = engine::HttpAnswer;
    struct Route {
        std::string_view path;  // and all that begins with it
        bool wantsToken;
        Answer (Servers::*answer)(const Question&);
    };
    static const Route kRoutes[];

    Answer Act(const Question& argQuestion);
    Answer Find(const Question& argQuestion);
    bool HasToken(const Question& argQuestion);

    Answer GiveToken(const Question& argQuestion);
    Answer TellTime(const Question& argQuestion);
    Answer GivePromotions(const Question& argQuestion);
    Answer GivePicture(const Question& argQuestion);
    Answer ShowStore(const Question& argQuestion);
    Answer Count(const Question& argQuestion);
    Answer TellVersion(const Question&) { return {.body = "1"}; }
    Answer ServePrivacy(const Question& argQuestion) { return privacy.Serve(argQuestion); }
    Answer ShowCopy(const Question& argQuestion) { return privacy.ShowCopy(argQuestion); }

    std::function<void(const std::string&)> onAsked;
    PrivacyDesk privacy;
    std::mutex lock;                            // over what follows
    std::set<std::string, std::less<>> nonces;  // each is good once
    std::map<std::string, KRT::DateTime, std::less<>> tokens;
    std::map<std::string, std::string, std::less<>> pictures;
    engine::HttpServer server;
};
