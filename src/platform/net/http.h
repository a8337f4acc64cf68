#pragma once

#include "platform/base/callback.h"

#include <atomic>
#include <cstddef>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string method = "GET";
    std::string address = {};
    HttpHeaders headers = {};        // a later one of the same name replaces an earlier one
    HttpHeaders secretHeaders = {};  // sent to this host only, wherever it sends us
    std::string body = {};           // sent only with a content type
    std::string contentType = {};
    std::string file = {};            // where the answer goes instead of into the reply; created or overwritten
    int seconds = 0;                  // for all of it; 0 for no limit but that it must move on
    std::size_t largest = 16u << 20;  // bytes of the answer; a longer one fails
};

struct HttpReply {
    bool isSuccess = false;  // an answer from 200 to 299, whole
    int code = 0;            // 0 where there was no answer
    std::string body = {};   // also of an answer that tells of a failure
    std::string error = {};  // what went wrong, in words
};

// A request on its way.
class HttpCall {
public:
    void Cancel() { isCancelled = true; }  // nobody is answered any more
    bool IsCancelled() const { return isCancelled; }

private:
    std::atomic<bool> isCancelled = false;
};

// Asks servers on the web. All of it happens on a thread of its own; the answer comes at the start of a frame. Only web
// addresses are asked, and none with a user's name, which may look like a host; certificates are checked, and
// redirections are followed a few times.
//
//   http::Send({.address = "https://example.com/time"}, {this, &Clock::HandleTime});
namespace http {

std::shared_ptr<HttpCall> Send(HttpRequest argRequest, Callback<void(const HttpReply&)> argOnReply);

// Ends all that is on its way without answers. The next request starts afresh.
void Stop();

// Does a request to this address stay on this machine?
bool IsHere(const std::string& argAddress);

// Every byte but letters, digits and "-._~" as %XX.
std::string Escape(std::string_view argText);

}  // namespace http

}  // namespace engine
