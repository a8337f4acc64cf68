#include "services/net/networking_manager.h"

#include "foundation/date_functions.h"
#include "platform/files/settings.h"
#include "platform/net/http.h"
#include "platform/net/http_server.h"
#include "support/expected_log.h"
#include "support/fixed_time.h"
#include "support/fresh_stage.h"
#include "support/wait_until.h"

#include <mutex>

namespace KRT {
namespace {

using enum KRTRESTParameter::KRTParameterType;

// A local server for these tests. It records all requests and returns tokens.
class NetworkingTest : public FreshStage {
protected:
    NetworkingTest() : server([this](const HttpServerRequest& argRequest) { return Answer(argRequest); }) {
        TheSettings().Set("servers.address", server.Address());
        TheSettings().Set("identity.secretKey", "SeCrEt");
        root.Add<KRTNetworkingManager>();
    }
    ~NetworkingTest() override { http::Stop(); }

    HttpServerResponse Answer(const HttpServerRequest& argRequest) {
        const std::lock_guard guard(lock);
        const std::string token(argRequest.Header("ApplicationToken"));
        asked.push_back(argRequest.method + " " + argRequest.path + (token.empty() ? "" : " with " + token));
        if (token == refused) return {.code = 401};
        if (argRequest.path != "/identity/token") return {.code = argRequest.path == "/gone" ? 404 : 200, .body = "b"};
        return std::exchange(tokens, {.code = 503});
    }
    std::vector<std::string> TakeAsked() {
        const std::lock_guard guard(lock);
        return std::exchange(asked, {});
    }

    // Sends one request per path in the same frame, and returns the responses.
    std::vector<KRTRESTResponse> AskMakers(const std::vector<std::string>& argPaths) {
        std::vector<KRTRESTResponse> responses;
        for (const std::string& path : argPaths) {
            KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(
                KRTRESTMethod::GET, server.Address(), path,
                [&](const KRTRESTResponse& argResponse) { responses.push_back(argResponse); });
        }
        WaitUntil([&] { return responses.size() == argPaths.size(); });
        return responses;
    }

    FixedTime clock{DateTime(2024, 3, 7, 12, 0, 0, DateTime::Kind::Utc)};
    std::mutex lock;
    std::vector<std::string> asked;
    HttpServerResponse tokens{.code = 503};  // the reply to the next request for a token
    std::string refused = "none";
    HttpServer server;
};

TEST_F(NetworkingTest, JoinsAddressPathAndParameters) {
    struct Case {
        const char *base, *path, *url;
    };
    for (const Case& row : {Case{"/a/", "/b", "/a/b"}, Case{"/a", "b", "/a/b"}, Case{"/a/", "b", "/a/b"},
                            Case{"/a", "/b", "/a/b"}, Case{"/a", "", "/a"}}) {
        std::string url;
        KRTNetworkingManager::ExecuteRESTRequest(
            KRTRESTMethod::PUT, server.Address() + row.base, row.path,
            [&](const KRTRESTResponse& argResponse) { url = argResponse.targetUrl; },
            {{"alpha", 1, QueryString}, {"text/plain", "unsent", UploadData}, {"b&c", "a b&c", QueryString}});
        EXPECT_TRUE(WaitUntil([&] { return !url.empty(); }));
        EXPECT_EQ(url, server.Address() + row.url + "?alpha=1&b%26c=a%20b%26c");
    }
}

TEST_F(NetworkingTest, ReportsFailuresExceptForCancelledRequests) {
    std::optional<KRTRESTResponse> gone;
    bool isCancelledAnswered = false;
    const auto cancelled = KRTNetworkingManager::ExecuteRESTRequest(
        KRTRESTMethod::GET, server.Address(), "", [&](const KRTRESTResponse&) { isCancelledAnswered = true; });
    cancelled->Cancel();
    const auto request = KRTNetworkingManager::ExecuteRESTRequest(
        KRTRESTMethod::GET, server.Address(), "gone", [&](const KRTRESTResponse& argResponse) { gone = argResponse; });
    EXPECT_TRUE(request->IsPending());
    EXPECT_TRUE(WaitUntil([&] { return !request->IsPending(); }));
    EXPECT_EQ(gone->ToString(), "[Response]:Error\n[Status]:NotFound\n[URL]:" + server.Address() +
                                    "/gone\n[Error]:the server answered 404\n[Content]:b");
    EXPECT_FALSE(cancelled->IsPending());
    EXPECT_FALSE(isCancelledAnswered);
}

TEST_F(NetworkingTest, RequestsOneTokenForSeveralRequests) {
    tokens = {.body = R"({"token":"t1","expiresAt":"2024-03-07T12:10:00Z"})"};
    AskMakers({"x", "y"});
    std::vector<std::string> requests = TakeAsked();
    std::ranges::sort(requests);
    EXPECT_EQ(requests, (std::vector<std::string>{"GET /identity/token", "GET /x with t1", "GET /y with t1"}));

    clock.now = clock.now.AddMinutes(8);
    AskMakers({"x"});
    EXPECT_EQ(TakeAsked(), std::vector<std::string>{"GET /x with t1"});

    clock.now = clock.now.AddSeconds(61);  // tokens are replaced a minute before they expire
    tokens = {.body = R"({"token":"t2","expiresAt":"soon"})"};
    EXPECT_EQ(AskMakers({"x"}).at(0).statusCode, KRTHttpStatusCode::Unauthorized);
    EXPECT_EQ(TakeAsked(), std::vector<std::string>{"GET /identity/token"});
}

TEST_F(NetworkingTest, RetriesOnceWithANewTokenIfOneIsRejected) {
    tokens = {.body = R"({"token":"t1","expiresAt":"2024-03-08"})"};
    AskMakers({"x"});
    TakeAsked();
    refused = "t1";
    tokens = {.body = R"({"token":"t2","expiresAt":"2024-03-08"})"};
    EXPECT_EQ(AskMakers({"x"}).at(0).statusCode, KRTHttpStatusCode::OK);
    EXPECT_EQ(TakeAsked(), (std::vector<std::string>{"GET /x with t1", "GET /identity/token", "GET /x with t2"}));

    refused = "t2";
    tokens = {.body = R"({"token":"t2","expiresAt":"2024-03-08"})"};
    EXPECT_EQ(AskMakers({"x"}).at(0).statusCode, KRTHttpStatusCode::Unauthorized);
    EXPECT_EQ(TakeAsked().size(), 3u) << "there is only one retry";
}

TEST_F(NetworkingTest, AcceptsNewRequestsInAFailureCallback) {
    std::vector<int> codes;
    const auto ask = [&](const RESTResponseHandler& argHandler) {
        KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(KRTRESTMethod::GET, server.Address(), "x", argHandler);
    };
    ask([&](const KRTRESTResponse& argFirst) {
        codes.push_back(static_cast<int>(argFirst.statusCode));
        tokens = {.body = R"({"token":"t","expiresAt":"2024-03-08"})"};
        ask([&](const KRTRESTResponse& argSecond) { codes.push_back(static_cast<int>(argSecond.statusCode)); });
    });
    WaitUntil([&] { return codes.size() == 2; });
    EXPECT_EQ(codes, (std::vector<int>{401, 200}));
}

TEST_F(NetworkingTest, SendsNoTokenUnencryptedToOtherHosts) {
    const std::string host = server.Address().substr(7);
    for (const std::string& address : {std::string("http://example.com/"), std::string("http://127.0.0.1.example.com/"),
                                       "http://127.0.0.1@" + host, "http://127.0.0.1:1@" + host}) {
        expected_log::Expect(address);
        int code = 0;
        KRTNetworkingManager::ExecuteAsyncBrisvaneRESTRequest(
            KRTRESTMethod::GET, address, "",
            [&](const KRTRESTResponse& argResponse) { code = static_cast<int>(argResponse.statusCode); });
        EXPECT_EQ(code, 401);
    }
    EXPECT_TRUE(TakeAsked().empty());
}

TEST(NetworkAppToken, SignsItsRequestWithTheSecret) {
    EXPECT_EQ(KRTNetworkAppToken::GenerateIdentitySignature(
                  "secret", {"app-1", "1.2.3", "shared-key", "00000000-0000-0000-0000-000000000001"}),
              "kiUR1iZnGrukAZTMKoWgmHQqRQn7JEgfBOYlWY41YOE=");
}

}  // namespace
}  // namespace KRT
