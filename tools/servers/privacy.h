#pragma once

#include "foundation/date_time.h"
#include "foundation/json.h"
#include "platform/net/http_server.h"

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

// Where players have the makers note their consent, give out what is known of them, and forget it. It tells what it
// does, naming players only by the kinds of their names. Callable from any thread.
// Where it is given a file, it knows what stands there, until the game deletes that with all else about its player.
class PrivacyDesk {
public:
    using Question = engine::HttpQuestion;
    using Answer = engine::HttpAnswer;

    PrivacyDesk(std::function<void(const std::string&)> argTell, std::string argRecords);

    Answer Serve(const Question& argQuestion);     // below /privacy/
    Answer ShowCopy(const Question& argQuestion);  // the page on which players get their copy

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

    Answer NoteConsent(const Question& argQuestion, const KRT::Json& argIdentifiers);
    Answer PrepareCopy(const Question& argQuestion, const KRT::Json& argIdentifiers);
    Answer Forget(const Question& argQuestion, const KRT::Json& argIdentifiers);
    Answer TellStatus(const std::string& argCode);
    std::vector<Player>::iterator Find(const Names& argNames);
    void Say(const std::string& argWhat, const KRT::Json& argIdentifiers);
    void Recall();
    void Keep() const;

    std::function<void(const std::string&)> tell;
    std::string records;  // the file's path, or nothing
    std::mutex lock;      // over what follows
    std::vector<Player> players;
    std::map<std::string, Copy, std::less<>> copies;  // by claim code
};
