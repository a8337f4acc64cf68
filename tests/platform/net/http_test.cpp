#include "platform/net/http.h"

#include "platform/files/files.h"
#include "platform/net/http_server.h"
#include "support/scratch_folder.h"
#include "support/wait_until.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <optional>
#include <stdexcept>

namespace engine {
namespace {

class HttpTest : public testing::Test {
protected:
    ~HttpTest() override { http::Stop(); }

    // Sends a request and runs frames until the reply arrives.
    static HttpResponse Ask(HttpRequest argRequest) {
        std::optional<HttpResponse> reply;
        http::Send(std::move(argRequest), [&](const HttpResponse& argReply) { reply = argReply; });
        WaitUntil([&] { return reply.has_value(); });
        return reply.value_or(HttpResponse{.error = "no answer at all"});
    }

    ScratchFolder folder;
};

TEST_F(HttpTest, ReturnsTheServersReplyOrAnError) {
    const HttpServer server([](const HttpServerRequest& argRequest) {
        const std::string said = argRequest.method + " " + argRequest.path + " " +
                                 std::string(argRequest.Query("a b")) + " " + std::string(argRequest.Header("x-one")) +
                                 " " + std::string(argRequest.Header("content-type")) + " " + argRequest.body;
        return HttpServerResponse{.code = argRequest.path == "/gone" ? 404 : 200, .body = said};
    });
    struct Case {
        HttpRequest request;
        bool isSuccess;
        int code;
        std::string body;
    };
    const std::string at = server.Address();
    for (const Case& row : {
             Case{{.address = at + "/x?a%20b=1%262", .headers = {{"X-One", "old"}, {"x-one", "new"}}},
                  true,
                  200,
                  "GET /x 1&2 new  "},
             Case{{.method = "POST", .address = at + "/x", .body = "{}", .contentType = "application/json"},
                  true,
                  200,
                  "POST /x   application/json {}"},
             Case{{.method = "POST", .address = at + "/x", .body = "unsent"}, true, 200, "POST /x    "},
             Case{{.method = "DELETE", .address = at + "/x"}, true, 200, "DELETE /x    "},
             Case{{.address = at + "/gone"}, false, 404, "GET /gone    "},
             Case{{.address = "http://127.0.0.1:1/"}, false, 0, ""},
             Case{{.address = "file:///etc/hostname"}, false, 0, ""},
             Case{{.address = "http://127.0.0.1:1@" + at.substr(7)}, false, 0, ""},
         }) {
        const HttpResponse reply = Ask(row.request);
        EXPECT_EQ(reply.isSuccess, row.isSuccess) << row.request.address;
        EXPECT_EQ(reply.code, row.code) << row.request.address;
        EXPECT_EQ(reply.body, row.body);
        EXPECT_EQ(reply.error.empty(), row.isSuccess) << reply.error;
    }
}

TEST_F(HttpTest, SendsSecretHeadersOnlyToTheirHost) {
    const HttpServer other([](const HttpServerRequest& argRequest) {
        return HttpServerResponse{.body = "other:" + std::string(argRequest.Header("Token")) +
                                          std::string(argRequest.Header("Plain"))};
    });
    const HttpServer server([&](const HttpServerRequest& argRequest) {
        if (argRequest.path == "/away")
            return HttpServerResponse{.code = 302, .headers = {{"Location", other.Address()}}};
        if (argRequest.path == "/named") {
            return HttpServerResponse{.code = 302, .headers = {{"Location", "//name@" + other.Address().substr(7)}}};
        }
        if (argRequest.path == "/on") return HttpServerResponse{.code = 302, .headers = {{"Location", "/here"}}};
        if (argRequest.path == "/round") return HttpServerResponse{.code = 302, .headers = {{"Location", "/round"}}};
        return HttpServerResponse{.body = "here:" + std::string(argRequest.Header("Token"))};
    });
    const auto ask = [&](const char* argPath) {
        return Ask(
            {.address = server.Address() + argPath, .headers = {{"Plain", "p"}}, .secretHeaders = {{"Token", "t"}}});
    };
    EXPECT_EQ(ask("/on").body, "here:t");
    EXPECT_EQ(ask("/away").body, "other:p");
    EXPECT_EQ(ask("/round").code, 302);
    EXPECT_EQ(ask("/named").body, "");
}

TEST_F(HttpTest, UsesTheProxyExceptForThisMachine) {
    const HttpServer server([](const HttpServerRequest&) { return HttpServerResponse{.body = "server"}; });
    const HttpServer proxy([](const HttpServerRequest&) { return HttpServerResponse{.body = "proxy"}; });
    for (const char* exceptions : {"no_proxy", "NO_PROXY"}) unsetenv(exceptions);
    setenv("http_proxy", proxy.Address().c_str(), 1);
    EXPECT_EQ(Ask({.address = server.Address()}).body, "server");
    EXPECT_EQ(Ask({.address = "http://other.example.com"}).body, "proxy");
    unsetenv("http_proxy");
}

TEST(HttpServer, RefusesAPortThatIsInUse) {
    const auto answer = [](const HttpServerRequest&) { return HttpServerResponse(); };
    const HttpServer first(answer);
    EXPECT_THROW(HttpServer(answer, first.Port()), std::runtime_error);
}

TEST_F(HttpTest, WritesRepliesToFilesAndRefusesLongOnes) {
    const HttpServer server([](const HttpServerRequest& argRequest) {
        if (argRequest.path == "/moved")
            return HttpServerResponse{.code = 302, .body = "It has moved.", .headers = {{"Location", "/short"}}};
        return HttpServerResponse{.body = std::string(argRequest.path == "/short" ? 5 : 200'000, 'x')};
    });
    const std::string path = folder / "picture";
    for (const auto& [place, size] : {std::pair{"/long", 200'000u}, {"/moved", 5u}}) {
        EXPECT_TRUE(Ask({.address = server.Address() + place, .file = path}).isSuccess);
        std::string content;
        EXPECT_TRUE(files::Read(path, content));
        EXPECT_EQ(content.size(), size) << place;
    }
    EXPECT_FALSE(Ask({.address = server.Address(), .file = path, .largest = 100'000}).isSuccess);
    EXPECT_FALSE(Ask({.address = server.Address(), .file = folder / "no/such/folder"}).isSuccess);
}

TEST_F(HttpTest, TimesOutAndDoesNotCallBackWhenCancelled) {
    const HttpServer server([](const HttpServerRequest& argRequest) {
        if (argRequest.path == "/drip") return HttpServerResponse{.body = "drip drip drip", .bytesPerSecond = 1};
        return HttpServerResponse{.delay = 3600.0};
    });
    EXPECT_EQ(Ask({.address = server.Address() + "/never", .seconds = 1}).code, 0);
    EXPECT_EQ(Ask({.address = server.Address() + "/drip", .seconds = 1}).body, "");

    bool isAnswered = false;
    const auto call = http::Send({.address = server.Address() + "/never", .seconds = 1},
                                 [&](const HttpResponse&) { isAnswered = true; });
    call->Cancel();
    bool isNextAnswered = false;
    http::Send({.address = server.Address() + "/never", .seconds = 2},
               [&](const HttpResponse&) { isNextAnswered = true; });
    WaitUntil([&] { return isNextAnswered; });
    EXPECT_FALSE(isAnswered);
}

}  // namespace
}  // namespace engine
