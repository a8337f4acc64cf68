#include "platform/net/http_server.h"

#include <arpa/inet.h>
#include <microhttpd.h>

#include <algorithm>
#include <cctype>
#include <cerrno>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <mutex>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::size_t kLongestBody = 4u << 20;

std::string_view FindIn(const HttpServerRequest::Pairs& argPairs, std::string_view argName, bool argCaseSensitive) {
    const auto isSame = [&](const auto& argPair) {
        return std::ranges::equal(argPair.first, argName, [&](unsigned char argA, unsigned char argB) {
            return argCaseSensitive ? argA == argB : std::tolower(argA) == std::tolower(argB);
        });
    };
    const auto found = std::ranges::find_if(argPairs, isSame);
    return found == argPairs.end() ? std::string_view() : std::string_view(found->second);
}

MHD_Result Collect(void* argPairs, MHD_ValueKind, const char* argName, const char* argValue) {
    static_cast<HttpServerRequest::Pairs*>(argPairs)->emplace_back(argName, argValue ? argValue : "");
    return MHD_YES;
}

}  // namespace

std::string_view HttpServerRequest::Query(std::string_view argName) const {
    return FindIn(query, argName, true);
}

std::string_view HttpServerRequest::Header(std::string_view argName) const {
    return FindIn(headers, argName, false);
}

struct HttpServer::Daemon {
    // An answer that is sent at a limited speed.
    struct Sending {
        Daemon& daemon;
        std::string body;
        std::size_t bytesPerSecond;
    };

    Answerer answerer;
    MHD_Daemon* daemon = nullptr;
    std::mutex lock;
    std::condition_variable ended;
    bool isEnding = false;

    // Returns false if the server ends before the time has passed.
    bool Wait(double argSeconds) {
        std::unique_lock guard(lock);
        return !ended.wait_for(guard, std::chrono::duration<double>(argSeconds), [this] { return isEnding; });
    }

    static ssize_t SendSome(void* argSending, std::uint64_t argAt, char* argBuffer, std::size_t argRoom) {
        Sending& sending = *static_cast<Sending*>(argSending);
        if (argAt >= sending.body.size()) return MHD_CONTENT_READER_END_OF_STREAM;
        if (!sending.daemon.Wait(1.0)) return MHD_CONTENT_READER_END_WITH_ERROR;
        const std::size_t count = std::min({argRoom, sending.bytesPerSecond, sending.body.size() - argAt});
        std::memcpy(argBuffer, sending.body.data() + argAt, count);
        return static_cast<ssize_t>(count);
    }

    MHD_Result Answer(MHD_Connection* argConnection, const HttpServerRequest& argRequest) {
        HttpServerResponse answer;
        try {
            answer = answerer(argRequest);
        } catch (const std::exception& error) {
            answer = {.code = 500, .body = error.what()};
        }
        if (answer.delay > 0.0 && !Wait(answer.delay)) return MHD_NO;
        MHD_Response* response = nullptr;
        if (answer.bytesPerSecond > 0) {
            auto* sending = new Sending{*this, std::move(answer.body), answer.bytesPerSecond};
            response =
                MHD_create_response_from_callback(sending->body.size(), 1024, SendSome, sending,
                                                  [](void* argSending) { delete static_cast<Sending*>(argSending); });
        } else {
            response = MHD_create_response_from_buffer(answer.body.size(), answer.body.data(), MHD_RESPMEM_MUST_COPY);
        }
        MHD_add_response_header(response, "Content-Type", answer.type.c_str());
        for (const auto& [name, value] : answer.headers) MHD_add_response_header(response, name.c_str(), value.c_str());
        const MHD_Result queued = MHD_queue_response(argConnection, static_cast<unsigned>(answer.code), response);
        MHD_destroy_response(response);
        return queued;
    }

    static MHD_Result Handle(void* argSelf, MHD_Connection* argConnection, const char* argPath, const char* argMethod,
                             const char*, const char* argBody, std::size_t* argBodySize, void** argRequest) {
        auto* request = static_cast<HttpServerRequest*>(*argRequest);
        if (!request) {
            *argRequest = request = new HttpServerRequest{.method = argMethod, .path = argPath};
            MHD_get_connection_values(argConnection, MHD_GET_ARGUMENT_KIND, Collect, &request->query);
            MHD_get_connection_values(argConnection, MHD_HEADER_KIND, Collect, &request->headers);
            return MHD_YES;
        }
        if (*argBodySize > 0) {
            if (request->body.size() + *argBodySize > kLongestBody) return MHD_NO;
            request->body.append(argBody, std::exchange(*argBodySize, 0));
            return MHD_YES;
        }
        return static_cast<Daemon*>(argSelf)->Answer(argConnection, *request);
    }

    static void DeleteRequest(void*, MHD_Connection*, void** argRequest, MHD_RequestTerminationCode) {
        delete static_cast<HttpServerRequest*>(std::exchange(*argRequest, nullptr));
    }
};

HttpServer::HttpServer(Answerer argAnswerer, int argPort) : daemon(std::make_unique<Daemon>()) {
    daemon->answerer = std::move(argAnswerer);
    sockaddr_in here{};
    here.sin_family = AF_INET;
    here.sin_port = htons(static_cast<std::uint16_t>(argPort));
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    daemon->daemon = MHD_start_daemon(MHD_USE_INTERNAL_POLLING_THREAD | MHD_USE_THREAD_PER_CONNECTION, 0, nullptr,
                                      nullptr, &Daemon::Handle, daemon.get(), MHD_OPTION_SOCK_ADDR, &here,
                                      MHD_OPTION_NOTIFY_COMPLETED, &Daemon::DeleteRequest, nullptr, MHD_OPTION_END);
    if (!daemon->daemon) {
        throw std::runtime_error("no server can listen on port " + std::to_string(argPort) + ": " +
                                 std::strerror(errno));
    }
}

HttpServer::~HttpServer() {
    {
        const std::lock_guard guard(daemon->lock);
        daemon->isEnding = true;
    }
    daemon->ended.notify_all();
    MHD_stop_daemon(daemon->daemon);
}

int HttpServer::Port() const {
    return MHD_get_daemon_info(daemon->daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
}

std::string HttpServer::Address() const {
    return "http://127.0.0.1:" + std::to_string(Port());
}

}  // namespace engine
