#include "support/expected_log.h"

#include "support/expected_log_listener.h"

#include "platform/base/log_sink.h"

#include <algorithm>
#include <mutex>
#include <vector>

namespace expected_log {

namespace {

struct State {
    std::mutex lock;
    std::vector<std::string> expected;
    std::vector<std::string> unexpected;
    bool ignoreAll = false;
};

State& Shared() {
    static State state;
    return state;
}

void Receive(engine::LogLevel argLevel, std::string_view argText) {
    if (argLevel == engine::LogLevel::Info) return;
    State& state = Shared();
    const std::lock_guard guard(state.lock);
    if (state.ignoreAll) return;
    const auto found = std::find_if(state.expected.begin(), state.expected.end(), [&](const std::string& argPart) {
        return argText.find(argPart) != std::string_view::npos;
    });
    if (found != state.expected.end()) {
        state.expected.erase(found);
    } else {
        state.unexpected.emplace_back(argText);
    }
}

}  // namespace

void Expect(std::string argPart) {
    const std::lock_guard guard(Shared().lock);
    Shared().expected.push_back(std::move(argPart));
}

void IgnoreAll() {
    const std::lock_guard guard(Shared().lock);
    Shared().ignoreAll = true;
}

void Listener::OnTestStart(const testing::TestInfo&) {
    State& state = Shared();
    {
        const std::lock_guard guard(state.lock);
        state.expected.clear();
        state.unexpected.clear();
        state.ignoreAll = false;
    }
    engine::log_sink::Replace(Receive);
}

void Listener::OnTestEnd(const testing::TestInfo&) {
    const std::lock_guard guard(Shared().lock);
    for (const std::string& line : Shared().unexpected) ADD_FAILURE() << "unexpected log line: " << line;
    for (const std::string& part : Shared().expected) ADD_FAILURE() << "missing log line: " << part;
}

}  // namespace expected_log
