#include "platform/phone/phone.h"

#include "platform/base/clock.h"
#include "platform/base/log_sink.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"
#include "platform/phone/ad_library.h"
#include "platform/phone/event_files.h"
#include "platform/phone/reminders.h"
#include "platform/phone/store_desk.h"
#include "platform/phone/support_desk.h"

#include <algorithm>
#include <array>
#include <exception>
#include <mutex>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

namespace engine::phone {

namespace {

const Setting kServices{"services", "none"};
const PrefixedSettings kBehaviors{"acts."};  // by service

constexpr double kSecondsLate = 20.0;
constexpr double kSecondsBetweenTwo = 1.0;

struct Answer {
    double time;
    std::function<void()> call;
};

struct Answers {
    std::mutex lock;
    double now = 0.0;
    std::vector<Answer> waiting;
};

Answers& Shared() {
    static Answers answers;
    return answers;
}

void Call(const Answer& argAnswer) {
    try {
        argAnswer.call();
    } catch (const std::exception& error) {
        log_sink::Write(LogLevel::Error, std::string("The callback of a service has failed: ") + error.what());
    }
}

}  // namespace

bool HasServices() {
    return kServices.Get() == "local";
}

void StartServices() {
    {
        const std::lock_guard guard(Shared().lock);
        Shared().waiting.clear();
        Shared().now = Clock().RealTime();
    }
    if (!HasServices()) {
        const std::string services = kServices.Get();
        if (!services.empty() && services != "none") Warn("Setting services is neither none nor local: " + services);
        return;
    }
    StartAdLibrary();
    StartEventFiles();
    StartReminders();
    StartStore();
    StartSupportDesk();
}

FileResult DeletePlayerData() {
    return FileResult::FirstFailure({DeleteEventFiles(), DeleteReminders(), DeleteLetters(),
                                     files::Delete(files::Join(files::DataDirectory(), kMakersRecords))});
}

void RunAnswers() {
    std::vector<Answer> due;
    {
        const std::lock_guard guard(Shared().lock);
        Shared().now = Clock().RealTime();
        const auto isWaiting = [](const Answer& argAnswer) { return argAnswer.time > Shared().now; };
        const auto firstDue = std::stable_partition(Shared().waiting.begin(), Shared().waiting.end(), isWaiting);
        due.assign(std::make_move_iterator(firstDue), std::make_move_iterator(Shared().waiting.end()));
        Shared().waiting.erase(firstDue, Shared().waiting.end());
    }
    if (due.empty()) return;
    std::ranges::stable_sort(due, {}, &Answer::time);
    // Waits for the thread, so that runs with a simulated clock are reproducible.
    std::thread([&due] { std::ranges::for_each(due, Call); }).join();
}

Behavior BehaviorOf(const std::string& argService) {
    constexpr std::array<std::pair<std::string_view, Behavior>, 6> kNames{{{"", Behavior::Usual},
                                                                           {"late", Behavior::Late},
                                                                           {"never", Behavior::Never},
                                                                           {"twice", Behavior::Twice},
                                                                           {"rubbish", Behavior::Rubbish},
                                                                           {"slow", Behavior::Slow}}};
    const std::string name = kBehaviors.Text(argService);
    const auto* behavior = std::ranges::find(kNames, name, &std::pair<std::string_view, Behavior>::first);
    if (behavior != kNames.end()) return behavior->second;
    Warn("Setting acts." + argService + " is not a known behaviour: " + name);
    return Behavior::Usual;
}

void AnswerAfter(const std::string& argService, double argSeconds, std::function<void()> argAnswer) {
    const Behavior behavior = BehaviorOf(argService);
    if (behavior == Behavior::Never) return;
    const std::lock_guard guard(Shared().lock);
    const double time = Shared().now + argSeconds + (behavior == Behavior::Late ? kSecondsLate : 0.0);
    if (behavior == Behavior::Twice) Shared().waiting.push_back({time + kSecondsBetweenTwo, argAnswer});
    Shared().waiting.push_back({time, std::move(argAnswer)});
}

}  // namespace engine::phone
