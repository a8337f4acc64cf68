#pragma once

#include "platform/base/families.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

struct HttpServerRequest {
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    std::string method = {};
    std::string path = {};
    Pairs query = {};  // unescaped
    Pairs headers = {};
    std::string body = {};

    std::string_view Query(std::string_view argName) const;   // empty if missing
    std::string_view Header(std::string_view argName) const;  // ignores the case of argName
};

struct HttpServerResponse {
    int code = 200;
    std::string body = {};
    std::string type = "text/plain; charset=utf-8";
    HttpServerRequest::Pairs headers = {};
    double delay = 0.0;              // seconds before the first byte
    std::size_t bytesPerSecond = 0;  // 0 for no limit
};

// A small web server that can only be reached from this machine. Each connection has its own thread, on which
// argAnswerer is called.
class HttpServer {
public:
    using Answerer = std::function<HttpServerResponse(const HttpServerRequest&)>;

    // Port 0 chooses a free port. Throws std::runtime_error if the port is in use.
    explicit HttpServer(Answerer argAnswerer, int argPort = 0);
    ~HttpServer();  // aborts delayed and slow answers, but waits until the answerer returns

    int Port() const;
    std::string Address() const;  // "http://127.0.0.1:8080"

private:
    struct Daemon;
    std::unique_ptr<Daemon> daemon;
};

}  // namespace engine
