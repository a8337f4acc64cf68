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
    HttpHeaders secretHeaders = {};  // not sent to other hosts after a redirection
    std::string body = {};           // only sent if contentType is set
    std::string contentType = {};
    std::string file = {};            // if set, the answer is written to this file instead of the reply
    int seconds = 0;                  // time limit, renewed by each redirection; 0 for none while data is arriving
    std::size_t largest = 16u << 20;  // in bytes; the request fails if the answer is longer
};

struct HttpResponse {
    bool isSuccess = false;  // the answer is complete and its code is 200 to 299
    int code = 0;            // 0 if there was no complete answer
    std::string body = {};   // also set if the server reports an error
    std::string error = {};  // error message, empty on success
};

// A request that is being sent or answered.
class HttpCall {
public:
    void Cancel() { isCancelled = true; }  // the callback is not called any more
    bool IsCancelled() const { return isCancelled; }

private:
    std::atomic<bool> isCancelled = false;
};

// Sends requests to web servers, on a separate thread. The callback is called on the main thread, at the start of a
// frame. Only web addresses are allowed, and none with a user name, which could be mistaken for the host. Certificates
// are checked, and a few redirections are followed.
//
//   http::Send({.address = "https://example.com/time"}, {this, &Clock::HandleTime});
namespace http {

std::shared_ptr<HttpCall> Send(HttpRequest argRequest, Callback<void(const HttpResponse&)> argOnReply);

// Cancels all unanswered requests without calling their callbacks. New requests can be sent afterwards.
void Stop();

// Returns true if the host of the address is 127.0.0.1, which is this machine.
bool IsLocal(const std::string& argAddress);

// Replaces all bytes except letters, digits and "-._~" by %XX.
std::string Escape(std::string_view argText);

}  // namespace http

}  // namespace engine
