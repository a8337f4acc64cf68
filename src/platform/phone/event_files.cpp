#include "platform/phone/event_files.h"

#include "platform/base/log_sink.h"
#include "platform/device/bridge.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/phone/phone.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <deque>
#include <fstream>
#include <mutex>
#include <random>
#include <thread>

namespace engine {

namespace {

constexpr std::size_t kMostWaiting = 10000;
constexpr double kSecondsToStart = 0.5;

using Arguments = BridgeArguments;
using Object = std::shared_ptr<BridgeObject>;

// Lines for files, written on a thread of their own, so that nobody who counts something waits for a disk.
class Writer {
public:
    ~Writer() {
        {
            const std::lock_guard guard(lock);
            isEnding = true;
        }
        wake.notify_all();
        if (thread.joinable()) thread.join();
    }

    void Write(const char* argFile, std::string argLine) {
        {
            const std::lock_guard guard(lock);
            if (lines.size() >= kMostWaiting) lines.pop_front();  // a disk that hangs
            lines.push_back({files::Join(files::DataDirectory(), argFile), std::move(argLine)});
            if (!thread.joinable()) thread = std::thread([this] { Run(); });
        }
        wake.notify_all();
    }

    void Flush() {
        std::unique_lock guard(lock);
        written.wait(guard, [this] { return lines.empty() && !isWriting; });
    }

private:
    struct Line {
        std::string path, text;
    };

    void Run() {
        std::unique_lock guard(lock);
        while (true) {
            wake.wait(guard, [this] { return isEnding || !lines.empty(); });
            if (lines.empty()) return;
            const std::deque<Line> batch = std::exchange(lines, {});
            isWriting = true;
            guard.unlock();
            WriteAll(batch);
            guard.lock();
            isWriting = false;
            written.notify_all();
        }
    }

    static void WriteAll(const std::deque<Line>& argLines) {
        std::ofstream file;
        const std::string* path = nullptr;
        for (const Line& line : argLines) {
            if (!path || *path != line.path) {
                file.close();
                file.open(line.path, std::ios::app);
                path = &line.path;
            }
            file << line.text << '\n';
        }
    }

    std::mutex lock;
    std::condition_variable wake, written;
    std::deque<Line> lines;
    std::thread thread;
    bool isEnding = false, isWriting = false;
};

Writer& TheWriter() {
    static Writer writer;
    return writer;
}

std::string Now() {
    const std::time_t now = std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
    std::tm parts{};
    gmtime_r(&now, &parts);
    char text[32];
    return std::string(text, std::strftime(text, sizeof text, "%Y-%m-%dT%H:%M:%SZ", &parts));
}

std::string Quote(const std::string& argText) {
    std::string quoted = "\"";
    for (const char letter : argText) {
        if (letter == '"' || letter == '\\') quoted += '\\';
        if (static_cast<unsigned char>(letter) < 0x20) {
            char code[8];
            std::snprintf(code, sizeof code, "\\u%04x", letter);
            quoted += code;
        } else {
            quoted += letter;
        }
    }
    return quoted + '"';
}

// Parameters come as a JSON object, which is how these libraries take them over the bridge.
void WriteEvent(const char* argFile, const Arguments& argNameAndParameters) {
    const std::string parameters = argNameAndParameters.at(1).AsText();
    TheWriter().Write(argFile, "{\"time\":" + Quote(Now()) +
                                   ",\"event\":" + Quote(argNameAndParameters.at(0).AsText()) +
                                   ",\"parameters\":" + (parameters.empty() ? "{}" : parameters) + "}");
}

void Tell(const std::string& argText) {
    log_sink::Write(LogLevel::Info, "[phone] " + argText);
}

// Ids that a service has given this device, for as long as the data folder lives.
std::string IdFrom(const std::string& argService) {
    Preferences ids(files::Join(files::DataDirectory(), "service_ids.txt"));
    std::string id = ids.GetText(argService);
    if (!id.empty()) return id;
    std::random_device chance;
    char text[40];
    std::snprintf(text, sizeof text, "%08x-%04x-%04x-%08x", chance(), chance() & 0xffff, chance() & 0xffff, chance());
    id = text;
    ids.SetText(argService, id);
    ids.Flush();
    return id;
}

BridgeObject::Method Answers(std::function<BridgeValue()> argAnswer) {
    return [argAnswer](const Arguments&) { return argAnswer(); };
}
BridgeObject::Method Says(const std::string& argWhat) {
    return [argWhat](const Arguments& argArguments) {
        std::string text = argWhat;
        for (const BridgeValue& value : argArguments) text += ' ' + value.AsText();
        Tell(text);
        return BridgeValue();
    };
}

Object MakeFlurry() {
    auto flurry = std::make_shared<BridgeObject>("Flurry");
    const auto isActive = std::make_shared<std::atomic<bool>>(false);
    phone::AnswerAfter("flurry", kSecondsToStart, [isActive] { *isActive = true; });
    flurry->On("isSessionActive", Answers([isActive] { return BridgeValue(isActive->load()); }));
    flurry->On("logEvent", [](const Arguments& argArguments) {
        if (phone::ActOf("flurry") == phone::Act::Rubbish) return BridgeValue("failed");
        WriteEvent("events_flurry.jsonl", argArguments);
        return BridgeValue("recorded");
    });
    return flurry;
}

void AddFirebase() {
    BridgeObject& firebase = bridge::RegisterClass("FirebaseAnalytics");
    firebase.On("checkDependencies", [](const Arguments& argArguments) {
        phone::AnswerAfter("firebase", kSecondsToStart, [listener = argArguments.at(0).AsObject()] {
            const bool isComplete = phone::ActOf("firebase") != phone::Act::Rubbish;
            listener->Call("onChecked", {isComplete ? "" : "the phone's own services are too old"});
        });
        return BridgeValue();
    });
    firebase.On("getAppInstanceId", [](const Arguments& argArguments) {
        phone::AnswerAfter("firebase", kSecondsToStart, [listener = argArguments.at(0).AsObject()] {
            listener->Call("onAppInstanceId", {IdFrom("firebase")});
        });
        return BridgeValue();
    });
    firebase.On("setAnalyticsCollectionEnabled", [](const Arguments& argArguments) {
        Tell(argArguments.at(0).AsBool() ? "counts events" : "counts no events");
        return BridgeValue();
    });
    firebase.On("setUserProperty", Says("notes of its player:"));
    firebase.On("resetAnalyticsData", [](const Arguments&) {
        Preferences ids(files::Join(files::DataDirectory(), "service_ids.txt"));
        ids.Delete("firebase");
        ids.Flush();
        Tell("forgets its player");
        return BridgeValue();
    });
    firebase.On("logEvent", [](const Arguments& argArguments) {
        WriteEvent("events_firebase.jsonl", argArguments);
        return BridgeValue();
    });

    const auto write = [](const char* argWhat) {
        return [argWhat](const Arguments& argArguments) {
            std::string line = Now() + " " + argWhat;
            for (const BridgeValue& value : argArguments) line += ' ' + value.AsText();
            TheWriter().Write("crash_reports.txt", std::move(line));
            return BridgeValue();
        };
    };
    bridge::RegisterClass("FirebaseCrashlytics")
        .On("setCrashlyticsCollectionEnabled", Answers([] { return BridgeValue(); }))
        .On("log", write("log:"))
        .On("recordException", write("exception:"))
        .On("setCustomKey", write("key:"));
}

void AddAppsFlyer() {
    const auto isStopped = std::make_shared<std::atomic<bool>>(false);
    bridge::RegisterClass("AppsFlyer")
        .On("init", Says("will tell where its player comes from:"))
        .On("setSharingFilter", Says("tells these partners nothing:"))
        .On("setCustomerUserId", Says("knows its player as"))
        .On("start",
            [isStopped](const Arguments&) {
                *isStopped = false;
                return BridgeValue();
            })
        .On("stop",
            [isStopped](const Arguments&) {
                *isStopped = true;
                return BridgeValue();
            })
        .On("isStopped", Answers([isStopped] { return BridgeValue(isStopped->load()); }))
        .On("getAppsFlyerUID", Answers([] { return BridgeValue(IdFrom("appsflyer")); }))
        .On("logEvent", [isStopped](const Arguments& argArguments) {
            if (!*isStopped) WriteEvent("events_appsflyer.jsonl", argArguments);
            return BridgeValue();
        });
}

// Keeps events until it is told to upload them; here they are in the file at once, so that one can watch.
Object MakeTreasureData() {
    struct State {
        std::string session;
        int waiting = 0;
    };
    const auto state = std::make_shared<State>();
    auto warehouse = std::make_shared<BridgeObject>("TreasureData");
    warehouse->On("getUUID", Answers([] { return BridgeValue(IdFrom("treasuredata")); }));
    warehouse->On("getSessionId", Answers([state] { return BridgeValue(state->session); }));
    warehouse->On("startSession", [state](const Arguments&) {
        std::random_device chance;
        state->session = std::to_string(chance()) + "-" + std::to_string(chance());
        return BridgeValue();
    });
    warehouse->On("endSession", Answers([] { return BridgeValue(); }));
    warehouse->On("addEvent", [state](const Arguments& argArguments) {
        ++state->waiting;
        TheWriter().Write("events_treasuredata.jsonl", argArguments.at(2).AsText());
        return BridgeValue();
    });
    warehouse->On("uploadEvents", [state](const Arguments&) {
        Tell("uploads " + std::to_string(std::exchange(state->waiting, 0)) + " events to the data warehouse");
        return BridgeValue();
    });
    return warehouse;
}

}  // namespace

void phone::StartEventFiles() {
    bridge::RegisterClass("Flurry").On("new", Answers([] { return BridgeValue(MakeFlurry()); }));
    bridge::RegisterClass("TreasureData").On("new", Answers([] { return BridgeValue(MakeTreasureData()); }));
    AddFirebase();
    AddAppsFlyer();
}

void phone::FlushEventFiles() {
    TheWriter().Flush();
}

}  // namespace engine
