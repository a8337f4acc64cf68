#include "platform/net/http.h"

#include "platform/base/main_thread.h"

#include <curl/curl.h>

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <mutex>
#include <string_view>
#include <thread>
#include <utility>

namespace engine {

namespace {

constexpr int kMaxRedirections = 5;
constexpr long kSlowestBytesPerSecond = 50;  // a request that stays slower for kSlowSeconds fails
constexpr long kSlowSeconds = 20;
constexpr long kSecondsToConnect = 20;

struct CloseFile {
    void operator()(std::FILE* argFile) const { std::fclose(argFile); }
};

// A request that is being sent or answered. Used only on the client's thread after it was passed to the client.
struct Transfer {
    HttpRequest request;
    Callback<void(const HttpResponse&)> onReply;
    std::shared_ptr<HttpCall> call;
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
    HttpResponse reply;
    std::unique_ptr<std::FILE, CloseFile> file;
    std::size_t received = 0;
    int redirections = 0;
    char problem[CURL_ERROR_SIZE] = {};

    ~Transfer() {
        curl_easy_cleanup(curl);
        curl_slist_free_all(headers);
    }
};

bool EqualsIgnoreCase(std::string_view argLeft, std::string_view argRight) {
    return std::ranges::equal(argLeft, argRight, [](unsigned char argA, unsigned char argB) {
        return std::tolower(argA) == std::tolower(argB);
    });
}

std::size_t Receive(const char* argBytes, std::size_t, std::size_t argCount, void* argTransfer) {
    Transfer& transfer = *static_cast<Transfer*>(argTransfer);
    transfer.received += argCount;
    if (transfer.received > transfer.request.largest) return 0;
    if (transfer.file) return std::fwrite(argBytes, 1, argCount, transfer.file.get());
    transfer.reply.body.append(argBytes, argCount);
    return argCount;
}

int IsTransferCancelled(void* argTransfer, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<Transfer*>(argTransfer)->call->IsCancelled();
}

void AddHeaders(Transfer& argTransfer, const HttpHeaders& argHeaders) {
    for (std::size_t i = 0; i < argHeaders.size(); ++i) {
        const auto& [name, value] = argHeaders[i];
        const auto isSame = [&name = name](const auto& argLater) { return EqualsIgnoreCase(argLater.first, name); };
        if (std::any_of(argHeaders.begin() + static_cast<std::ptrdiff_t>(i) + 1, argHeaders.end(), isSame)) continue;
        std::string line = name + (value.empty() ? ";" : ": " + value);
        std::erase_if(line, [](char argLetter) { return argLetter == '\r' || argLetter == '\n'; });
        argTransfer.headers = curl_slist_append(argTransfer.headers, line.c_str());
    }
}

void Prepare(Transfer& argTransfer) {
    const HttpRequest& request = argTransfer.request;
    CURL* curl = argTransfer.curl;
    curl_easy_reset(curl);
    curl_slist_free_all(std::exchange(argTransfer.headers, nullptr));
    AddHeaders(argTransfer, request.headers);
    AddHeaders(argTransfer, request.secretHeaders);
    const bool hasBody = !request.contentType.empty();
    // Without these lines libcurl adds both headers itself.
    const std::string type = "Content-Type:" + (hasBody ? " " + request.contentType : "");
    for (const char* line : {type.c_str(), "Expect:"}) {
        argTransfer.headers = curl_slist_append(argTransfer.headers, line);
    }
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, argTransfer.headers);
    curl_easy_setopt(curl, CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_DISALLOW_USERNAME_IN_URL, 1L);
    // A proxy would connect to its own machine instead of this one.
    if (http::IsLocal(request.address)) curl_easy_setopt(curl, CURLOPT_PROXY, "");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, kSecondsToConnect);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, kSlowestBytesPerSecond);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, kSlowSeconds);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, static_cast<long>(request.seconds));
    curl_easy_setopt(curl, CURLOPT_ERRORBUFFER, argTransfer.problem);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, Receive);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &argTransfer);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, IsTransferCancelled);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &argTransfer);
    curl_easy_setopt(curl, CURLOPT_PRIVATE, &argTransfer);
    if (request.method == "HEAD") {
        curl_easy_setopt(curl, CURLOPT_NOBODY, 1L);
    } else if (request.method == "POST") {
        curl_easy_setopt(curl, CURLOPT_POST, 1L);
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, hasBody ? request.body.data() : "");
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(hasBody ? request.body.size() : 0));
    } else if (request.method != "GET") {
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    argTransfer.reply = {};
    argTransfer.received = 0;
    argTransfer.file.reset();  // otherwise it would write the end of a redirection's body into the new file
    if (!request.file.empty()) argTransfer.file.reset(std::fopen(request.file.c_str(), "wb"));
}

// Returns scheme, host and port.
std::string OriginOf(const std::string& argAddress) {
    const auto host = argAddress.find("://");
    return host == std::string::npos ? "" : argAddress.substr(0, argAddress.find_first_of("/?#", host + 3));
}

// Follows a redirection. Returns false if there is none, or after too many. Secret headers are not sent to other hosts.
bool Follow(Transfer& argTransfer, int argCode) {
    char* target = nullptr;
    curl_easy_getinfo(argTransfer.curl, CURLINFO_REDIRECT_URL, &target);
    if (!target || ++argTransfer.redirections > kMaxRedirections) return false;
    const std::string address = target;
    HttpRequest& request = argTransfer.request;
    if (!EqualsIgnoreCase(OriginOf(address), OriginOf(request.address))) request.secretHeaders.clear();
    request.address = address;
    const bool keepsMethod = argCode == 307 || argCode == 308 || request.method == "HEAD";
    if (!keepsMethod) {
        request.method = "GET";
        request.contentType.clear();
    }
    return true;
}

class Client {
public:
    ~Client() { Stop(); }

    void Add(std::unique_ptr<Transfer> argTransfer) {
        const std::lock_guard guard(lock);
        if (!worker.joinable()) {
            static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
            (void)started;
            multi = curl_multi_init();
            isStopping = false;
            worker = std::thread([this] { Run(); });
        }
        waiting.push_back(std::move(argTransfer));
        curl_multi_wakeup(multi);
    }

    void Stop() {
        {
            const std::lock_guard guard(lock);
            if (!worker.joinable()) return;
            isStopping = true;
            curl_multi_wakeup(multi);
        }
        worker.join();
        const std::lock_guard guard(lock);
        worker = {};
        waiting.clear();
        curl_multi_cleanup(std::exchange(multi, nullptr));
    }

private:
    void Run() {
        while (TakeWaiting()) {
            int running = 0;
            curl_multi_perform(multi, &running);
            int left = 0;
            while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            }
            curl_multi_poll(multi, nullptr, 0, running ? 500 : 60'000, nullptr);
        }
        for (const auto& transfer : active) curl_multi_remove_handle(multi, transfer->curl);
        active.clear();
    }

    bool TakeWaiting() {
        std::vector<std::unique_ptr<Transfer>> taken;
        {
            const std::lock_guard guard(lock);
            if (isStopping) return false;
            taken.swap(waiting);
        }
        for (std::unique_ptr<Transfer>& transfer : taken) {
            transfer->curl = curl_easy_init();
            Prepare(*transfer);
            curl_multi_add_handle(multi, transfer->curl);
            active.push_back(std::move(transfer));
        }
        return true;
    }

    void Finish(CURL* argCurl, CURLcode argResult) {
        const auto found = std::ranges::find(active, argCurl, [](const auto& argItem) { return argItem->curl; });
        Transfer& transfer = **found;
        curl_multi_remove_handle(multi, argCurl);
        long code = 0;
        curl_easy_getinfo(argCurl, CURLINFO_RESPONSE_CODE, &code);
        if (argResult == CURLE_OK && code >= 300 && code < 400 && Follow(transfer, static_cast<int>(code))) {
            Prepare(transfer);
            curl_multi_add_handle(multi, argCurl);
            return;
        }
        const bool isKept = transfer.request.file.empty() || (transfer.file && std::fflush(transfer.file.get()) == 0);
        transfer.file.reset();
        HttpResponse& reply = transfer.reply;
        if (argResult == CURLE_OK) {
            reply.code = static_cast<int>(code);
            reply.isSuccess = code >= 200 && code < 300 && isKept;
            if (!isKept)
                reply.error = "the answer could not be written to a file";
            else if (!reply.isSuccess)
                reply.error = "the server answered " + std::to_string(code);
        } else {
            reply.body.clear();
            reply.error = transfer.problem[0] ? transfer.problem : curl_easy_strerror(argResult);
        }
        main_thread::Post([call = transfer.call, onReply = std::move(transfer.onReply), reply = std::move(reply)] {
            if (!call->IsCancelled()) onReply(reply);
        });
        active.erase(found);
    }

    std::mutex lock;  // guards everything that both threads use
    std::vector<std::unique_ptr<Transfer>> waiting;
    bool isStopping = false;
    CURLM* multi = nullptr;
    std::thread worker;
    std::vector<std::unique_ptr<Transfer>> active;  // used only by the worker
};

Client& TheClient() {
    static Client client;
    return client;
}

}  // namespace

std::shared_ptr<HttpCall> http::Send(HttpRequest argRequest, Callback<void(const HttpResponse&)> argOnReply) {
    auto transfer = std::make_unique<Transfer>();
    transfer->request = std::move(argRequest);
    transfer->onReply = std::move(argOnReply);
    transfer->call = std::make_shared<HttpCall>();
    std::shared_ptr<HttpCall> call = transfer->call;
    TheClient().Add(std::move(transfer));
    return call;
}

void http::Stop() {
    TheClient().Stop();
}

bool http::IsLocal(const std::string& argAddress) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), &curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(parts.get(), CURLUPART_URL, argAddress.c_str(), CURLU_DISALLOW_USER) != CURLUE_OK ||
        curl_url_get(parts.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK) {
        return false;
    }
    const bool isHere = std::string_view(host) == "127.0.0.1";
    curl_free(host);
    return isHere;
}

std::string http::Escape(std::string_view argText) {
    static constexpr char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    escaped.reserve(argText.size());
    for (const char letter : argText) {
        const auto byte = static_cast<unsigned char>(letter);
        const bool isPlain = (byte >= 'a' && byte <= 'z') || (byte >= 'A' && byte <= 'Z') ||
                             (byte >= '0' && byte <= '9') || byte == '-' || byte == '.' || byte == '_' || byte == '~';
        if (isPlain) {
            escaped += letter;
        } else {
            escaped += '%';
            escaped += kDigits[byte >> 4];
            escaped += kDigits[byte & 15];
        }
    }
    return escaped;
}

}  // namespace engine
