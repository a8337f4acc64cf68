#include "platform/phone/event_files.h"

#include "platform/device/bridge.h"
#include "platform/device/desktop_phone.h"
#include "platform/device/profile.h"
#include "platform/files/files.h"
#include "platform/files/preferences.h"
#include "platform/phone/phone.h"

#include <jansson.h>

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <fstream>
#include <memory>
#include <mutex>
#include <random>
#include <string>
#include <thread>
#include <vector>

namespace engine {

namespace {

constexpr const char* kFlurryFile = "events_flurry.jsonl";
constexpr const char* kFirebaseFile = "events_firebase.jsonl";
constexpr const char* kAppsFlyerFile = "events_appsflyer.jsonl";
constexpr const char* kTreasureDataFile = "events_treasuredata.jsonl";
constexpr const char* kMakersFile = "events_makers.jsonl";
constexpr const char* kCrashFile = "crash_reports.txt";
constexpr const char* kIdsFile = "service_ids.txt";

constexpr std::size_t kMaxWaitingLines = 10000;
constexpr double kSecondsToStart = 0.5;

using Arguments = BridgeArguments;
using Object = std::shared_ptr<BridgeObject>;

// Appends lines to files on its own thread, so that logging an event never waits for the disk.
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
            if (lines.size() >= kMaxWaitingLines) lines.pop_front();  // the disk hangs, so the oldest line is dropped
            lines.push_back({files::Join(files::DataDirectory(), argFile), std::move(argLine)});
            if (!thread.joinable()) thread = std::thread([this] { Run(); });
        }
        wake.notify_all();
    }

    void Flush() {
        std::unique_lock guard(lock);
        written.wait(guard, [this] { return lines.empty() && !isWriting; });
    }
    // Drops all waiting lines, and waits until the current ones are written.
    void Drop() {
        std::unique_lock guard(lock);
        lines.clear();
        written.wait(guard, [this] { return !isWriting; });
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
            file << line.text + '\n' << std::flush;  // in one write, so that no half line remains if the program ends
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

// These libraries receive their events as JSON objects.
using Document = std::unique_ptr<json_t, decltype(&json_decref)>;

Document ReadObject(const std::string& argText) {
    Document object(argText.empty() ? json_object() : json_loads(argText.c_str(), 0, nullptr), &json_decref);
    if (!json_is_object(object.get())) throw BridgeFailure("an event must be an object");
    return object;
}

std::string Line(const Document& argObject) {
    const std::unique_ptr<char, decltype(&std::free)> text(
        json_dumps(argObject.get(), JSON_COMPACT | JSON_REAL_PRECISION(15)), &std::free);
    return text ? text.get() : "{}";
}

void Set(const Document& argObject, const std::string& argName, const std::string& argText) {
    json_object_set_new(argObject.get(), argName.c_str(), json_stringn(argText.data(), argText.size()));
}

void WriteEvent(const char* argFile, const Arguments& argNameAndParameters) {
    const Document line = ReadObject({});
    Set(line, "time", Now());
    Set(line, "event", argNameAndParameters.at(0).AsText());
    json_object_set_new(line.get(), "parameters", ReadObject(argNameAndParameters.at(1).AsText()).release());
    TheWriter().Write(argFile, Line(line));
}

std::string MakeId() {
    std::random_device chance;
    char text[40];
    std::snprintf(text, sizeof text, "%08x-%04x-%04x-%08x", chance(), chance() & 0xffff, chance() & 0xffff, chance());
    return text;
}

// The ids that the services have given this device, kept in the data folder.
Preferences ReadIds() {
    return Preferences(files::Join(files::DataDirectory(), kIdsFile));
}
std::string IdFrom(const std::string& argService) {
    Preferences ids = ReadIds();
    std::string id = ids.GetText(argService);
    if (!id.empty()) return id;
    id = MakeId();
    ids.SetText(argService, id);
    ids.Flush();
    return id;
}

BridgeObject::Method Answers(std::function<BridgeValue()> argAnswer) {
    return [argAnswer](const Arguments&) { return argAnswer(); };
}
BridgeObject::Method LoggingMethod(const std::string& argWhat) {
    return [argWhat](const Arguments& argArguments) {
        std::string text = argWhat;
        for (const BridgeValue& value : argArguments) text += ' ' + value.AsText();
        phone::LogAction(text);
        return BridgeValue();
    };
}

Object MakeFlurry() {
    auto flurry = std::make_shared<BridgeObject>("Flurry");
    const auto isActive = std::make_shared<std::atomic<bool>>(false);
    phone::AnswerAfter("flurry", kSecondsToStart, [isActive] { *isActive = true; });
    flurry->On("isSessionActive", Answers([isActive] { return BridgeValue(isActive->load()); }));
    flurry->On("logEvent", [](const Arguments& argArguments) {
        if (phone::BehaviorOf("flurry") == phone::Behavior::Rubbish) return BridgeValue("failed");
        WriteEvent(kFlurryFile, argArguments);
        return BridgeValue("recorded");
    });
    flurry->On("setDataSaleOptOut", [](const Arguments& argArguments) {
        phone::LogAction(argArguments.at(0).AsBool() ? "does not sell the player's data"
                                                     : "may sell the player's data");
        return BridgeValue();
    });
    return flurry;
}

void AddFirebase() {
    BridgeObject& firebase = bridge::RegisterClass("FirebaseAnalytics");
    firebase.On("checkDependencies", [](const Arguments& argArguments) {
        phone::AnswerAfter("firebase", kSecondsToStart, [listener = argArguments.at(0).AsObject()] {
            const bool isComplete = phone::BehaviorOf("firebase") != phone::Behavior::Rubbish;
            listener->Call("onChecked", {isComplete ? "" : "the phone's own services are too old"});
        });
        return BridgeValue();
    });
    firebase.On("getAppInstanceId", [](const Arguments& argArguments) {
        phone::AnswerAfter("firebase", kSecondsToStart,
                           [listener = argArguments.at(0).AsObject(), id = IdFrom("firebase")] {
                               listener->Call("onAppInstanceId", {id});
                           });
        return BridgeValue();
    });
    firebase.On("setAnalyticsCollectionEnabled", [](const Arguments& argArguments) {
        phone::LogAction(argArguments.at(0).AsBool() ? "collects events" : "collects no events");
        return BridgeValue();
    });
    firebase.On("setUserProperty", LoggingMethod("stores about the player:"));
    firebase.On("resetAnalyticsData", [](const Arguments&) {
        Preferences ids = ReadIds();
        ids.Delete("firebase");
        ids.Flush();
        phone::LogAction("deletes the player's data");
        return BridgeValue();
    });
    firebase.On("logEvent", [](const Arguments& argArguments) {
        WriteEvent(kFirebaseFile, argArguments);
        return BridgeValue();
    });

    const auto write = [](const char* argWhat) {
        return [argWhat](const Arguments& argArguments) {
            std::string line = Now() + " " + argWhat;
            for (const BridgeValue& value : argArguments) line += ' ' + value.AsText();
            TheWriter().Write(kCrashFile, std::move(line));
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
        .On("init", LoggingMethod("reports where the player comes from:"))
        .On("setSharingFilter",
            [](const Arguments& argArguments) {
                const std::string partners = argArguments.at(0).AsText();
                if (!partners.empty()) phone::LogAction("shares no data with these partners: " + partners);
                return BridgeValue();
            })
        .On("setCustomerUserId", LoggingMethod("identifies the player as"))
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
            if (!*isStopped) WriteEvent(kAppsFlyerFile, argArguments);
            return BridgeValue();
        });
}

// The data warehouse. The real library collects events until they are uploaded. Here they are written to the file at
// once, so that they can be watched.
class Warehouse {
public:
    void Append(const std::string& argWhat) { appended.push_back(argWhat); }

    void Add(const Arguments& argPlaceAndEvent) {
        ++waiting;
        const Document event = ReadObject(argPlaceAndEvent.at(2).AsText());
        for (const std::string& what : appended) AddColumns(event, what);
        TheWriter().Write(kTreasureDataFile, Line(event));
        if (argPlaceAndEvent.size() < 4) return;
        phone::AnswerAfter("treasuredata", kSecondsToStart, [listener = argPlaceAndEvent[3].AsObject()] {
            listener->Call(phone::BehaviorOf("treasuredata") == phone::Behavior::Rubbish ? "onError" : "onSuccess");
        });
    }

    void Upload() {
        if (waiting > 0)
            phone::LogAction("uploads " + std::to_string(std::exchange(waiting, 0)) + " events to the data warehouse");
    }

    std::string session;

private:
    static void AddColumns(const Document& argEvent, const std::string& argWhat) {
        const DeviceProfile& device = TheDevice();
        if (argWhat == "app") {
            Set(argEvent, "td_app", device.package);
            Set(argEvent, "td_app_version", device.appVersion);
        } else if (argWhat == "record") {
            Set(argEvent, "td_record", MakeId());
        } else if (argWhat == "installation") {
            Set(argEvent, "td_installation", IdFrom("treasuredata"));
        } else if (argWhat == "model") {
            Set(argEvent, "td_model", device.model);
            Set(argEvent, "td_system", device.systemRelease);
        } else if (argWhat == "locale") {
            Set(argEvent, "td_language", device.language);
            Set(argEvent, "td_country", device.country);
        } else {
            Set(argEvent, argWhat, Now());
        }
    }

    std::vector<std::string> appended;
    int waiting = 0;
};

Object MakeTreasureData() {
    const auto state = std::make_shared<Warehouse>();
    auto warehouse = std::make_shared<BridgeObject>("TreasureData");
    warehouse->On("getUUID", Answers([] { return BridgeValue(IdFrom("treasuredata")); }));
    warehouse->On("getSessionId", Answers([state] { return BridgeValue(state->session); }));
    const auto on = [&](const char* argMethod, auto argAct) {
        warehouse->On(argMethod, [state, argAct](const Arguments& argArguments) {
            argAct(*state, argArguments);
            return BridgeValue();
        });
    };
    on("startSession", [](Warehouse& argState, const Arguments&) { argState.session = MakeId(); });
    for (const char* method : {"appendColumns", "appendUploadTime"}) {
        on(method,
           [](Warehouse& argState, const Arguments& argArguments) { argState.Append(argArguments.at(0).AsText()); });
    }
    on("addEvent", [](Warehouse& argState, const Arguments& argArguments) { argState.Add(argArguments); });
    on("uploadEvents", [](Warehouse& argState, const Arguments&) { argState.Upload(); });
    for (const char* method : {"endSession", "retryUploads", "trackLifecycle"}) {
        on(method, [](Warehouse&, const Arguments&) {});
    }
    return warehouse;
}

// Tries one type after another, because reading a value as the wrong type throws.
json_t* ToJson(const BridgeValue& argValue) {
    try {
        return json_boolean(argValue.AsBool());
    } catch (const BridgeFailure&) {
    }
    try {
        return json_integer(argValue.AsLong());
    } catch (const BridgeFailure&) {
    }
    try {
        return json_real(argValue.AsDouble());
    } catch (const BridgeFailure&) {
        return json_string(argValue.AsText().c_str());
    }
}

// The publisher's own event service. Its events are maps, and its listener is called after an upload.
void AddEventService() {
    bridge::RegisterClass("java.util.HashMap").On("new", [](const Arguments&) {
        const auto members = std::make_shared<Document>(ReadObject({}));
        auto map = std::make_shared<BridgeObject>("java.util.HashMap");
        map->On("put", [members](const Arguments& argArguments) {
            json_object_set_new(members->get(), argArguments.at(0).AsText().c_str(), ToJson(argArguments.at(1)));
            return BridgeValue();
        });
        map->On("toString", [members](const Arguments&) { return BridgeValue(Line(*members)); });
        return BridgeValue(map);
    });

    const auto listener = std::make_shared<Object>();
    const auto service = std::make_shared<BridgeObject>("BVEventService");
    service->On("setUploadEventsCallBack", [listener](const Arguments& argArguments) {
        *listener = argArguments.at(0).AsObject();
        return BridgeValue();
    });
    service->On("addEvent", [](const Arguments& argArguments) {
        const Document line = ReadObject({});
        Set(line, "time", Now());
        Set(line, "table", argArguments.at(0).AsText());
        const std::string event = argArguments.at(1).AsObject()->Call("toString").AsText();
        json_object_set_new(line.get(), "event", ReadObject(event).release());
        TheWriter().Write(kMakersFile, Line(line));
        return BridgeValue();
    });
    service->On("startSession", LoggingMethod("begins a session of its event service:"));
    service->On("endSession", LoggingMethod("ends a session of its event service:"));
    service->On("uploadEvents", [listener](const Arguments&) {
        phone::AnswerAfter("events", kSecondsToStart, [listener] {
            const bool fails = phone::BehaviorOf("events") == phone::Behavior::Rubbish;
            if (*listener) (*listener)->Call(fails ? "onError" : "onSuccess");
        });
        return BridgeValue();
    });

    const auto uploads = std::make_shared<std::atomic<bool>>(false);
    bridge::RegisterClass("BVEventService")
        .On("setEndpoint", LoggingMethod("sends events to"))
        .On("setLogging", Answers([] { return BridgeValue(); }))
        .On("enableAutoUploadEvents",
            [uploads](const Arguments& argArguments) {
                *uploads = argArguments.at(0).AsInt() > 0;
                return BridgeValue();
            })
        .On("isAutoUploadEventsEnabled", Answers([uploads] { return BridgeValue(uploads->load()); }))
        .On("initBVES", Answers([service] { return BridgeValue(service); }));
}

}  // namespace

void phone::StartEventFiles() {
    bridge::RegisterClass("Flurry").On("new", Answers([] { return BridgeValue(MakeFlurry()); }));
    bridge::RegisterClass("TreasureData").On("new", Answers([] { return BridgeValue(MakeTreasureData()); }));
    AddFirebase();
    AddAppsFlyer();
    AddEventService();
}

void phone::FlushEventFiles() {
    TheWriter().Flush();
}

FileResult phone::DeleteEventFiles() {
    TheWriter().Drop();
    FileResult result = files::DeletePutAside(files::Join(files::DataDirectory(), kIdsFile));
    for (const char* name :
         {kFlurryFile, kFirebaseFile, kAppsFlyerFile, kTreasureDataFile, kMakersFile, kCrashFile, kIdsFile}) {
        result = FileResult::FirstFailure({result, files::Delete(files::Join(files::DataDirectory(), name))});
    }
    return result;
}

}  // namespace engine
