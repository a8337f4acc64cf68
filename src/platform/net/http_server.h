#pragma once

#include "platform/base/families.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

// What somebody asks a server.
struct HttpQuestion {
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    std::string method = {};
    std::string path = {};
    Pairs query = {};  // as sent, unescaped
    Pairs headers = {};
    std::string body = {};

    std::string_view Query(std::string_view argName) const;   // empty where it is missing
    std::string_view Header(std::string_view argName) const;  // whatever its capitals
};

struct HttpAnswer {
    int code = 200;
    std::string body = {};
    std::string type = "text/plain; charset=utf-8";
    HttpQuestion::Pairs headers = {};
    double delay = 0.0;              // seconds before the first byte; those who can't wait go
    std::size_t bytesPerSecond = 0;  // 0: as fast as it goes
};

// A small web server on this machine alone. Every question is answered on a thread of its own.
class HttpServer {
public:
    using Answerer = std::function<HttpAnswer(const HttpQuestion&)>;

    // Port 0 takes any free one. Throws std::runtime_error where the port is taken.
    explicit HttpServer(Answerer argAnswerer, int argPort = 0);
    ~HttpServer();  // at once, also where answers are still to come

    int Port() const;
    std::string Address() const;  // "http://127.0.0.1:8080"

private:
    struct Daemon;
    std::unique_ptr<Daemon> daemon;
};

}  // namespace engine
