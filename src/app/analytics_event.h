#pragma once

#include "foundation/json.h"
#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

// Something that happened and is worth counting. An event names itself for each outside service that shall hear of it
// and fills in its own parameters when asked:
//
//   class RoundDealt : public KRTFlurryTdEventBase { ... };
//   KRTIEventLog::Log<RoundDealt>(roundIndex);
class KRTIAnalyticsEvent {
public:
    virtual ~KRTIAnalyticsEvent() = default;
};

// Texts by their names, in the order in which they were added.
class AnalyticsTexts : public std::vector<std::pair<std::string, std::string>> {
public:
    using vector::vector;

    std::string& operator[](std::string_view argName) {  // an empty one where there is none
        for (auto& [name, text] : *this) {
            if (name == argName) return text;
        }
        return emplace_back(argName, std::string()).second;
    }
};

// The attribution service learns where players come from and which advertisements pay.
class KRTIAppsFlyerEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& AppsFlyerEventName() const = 0;
    virtual void FillAppsFlyerParams(AnalyticsTexts& argParameters) const = 0;
};

class KRTIFirebaseAnalyticsEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& FirebaseAnalyticsEventName() const = 0;
    virtual void FillFirebaseAnalyticsParams(AnalyticsTexts& argParameters) const = 0;
};

class KRTIFlurryEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& FlurryEventName() const = 0;
    virtual void FillFlurryParameters(AnalyticsTexts& argParameters) const = 0;
};

// For the data warehouse, which keeps numbers as numbers: an object of plain values.
class KRTITreasureDataEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& TdEventName() const = 0;
    virtual void FillTreasureDataParams(Json& argParameters) const = 0;
};

// Who takes events. The analytics manager, floors above, hands itself over when it wakes; until there is one, nobody
// counts anything.
class KRTIEventLog {
public:
    static inline Ref<KRTIEventLog> instance;

    virtual ~KRTIEventLog() = default;
    virtual void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) = 0;  // never fails, never waits
    // What every event of the data warehouse carries.
    virtual void PopulateAllTreasureDataParameters(Json& argParameters) const = 0;

    template <typename Event, typename... Args>
    static void Log(Args&&... argArgs) {
        if (instance) instance->LogEvent(std::make_unique<Event>(std::forward<Args>(argArgs)...));
    }
};

class KRTAppsFlyerEventBase : public KRTIAppsFlyerEvent {
public:
    explicit KRTAppsFlyerEventBase(std::string argName) : appsFlyerEventName(std::move(argName)) {}

    const std::string& AppsFlyerEventName() const override { return appsFlyerEventName; }
    void FillAppsFlyerParams(AnalyticsTexts&) const override {}

private:
    std::string appsFlyerEventName;
};

class KRTFirebaseAnalyticsEventBase : public KRTIFirebaseAnalyticsEvent {
public:
    explicit KRTFirebaseAnalyticsEventBase(std::string argName) : firebaseAnalyticsEventName(std::move(argName)) {}

    const std::string& FirebaseAnalyticsEventName() const override { return firebaseAnalyticsEventName; }
    void FillFirebaseAnalyticsParams(AnalyticsTexts&) const override {}

private:
    std::string firebaseAnalyticsEventName;
};

class KRTFaAfEventBase : public KRTFirebaseAnalyticsEventBase, public KRTAppsFlyerEventBase {
public:
    KRTFaAfEventBase(std::string argFirebaseName, std::string argAppsFlyerName)
        : KRTFirebaseAnalyticsEventBase(std::move(argFirebaseName)),
          KRTAppsFlyerEventBase(std::move(argAppsFlyerName)) {}
};

class KRTFlurryEventBase : public KRTIFlurryEvent {
public:
    explicit KRTFlurryEventBase(std::string argName) : flurryEventName(std::move(argName)) {}

    const std::string& FlurryEventName() const override { return flurryEventName; }
    void FillFlurryParameters(AnalyticsTexts&) const override {}

private:
    std::string flurryEventName;
};

class KRTTreasureDataEventBase : public KRTITreasureDataEvent {
public:
    explicit KRTTreasureDataEventBase(std::string argName) : tdEventName(std::move(argName)) {}

    const std::string& TdEventName() const override { return tdEventName; }
    void FillTreasureDataParams(Json& argParameters) const override {
        if (KRTIEventLog::instance) KRTIEventLog::instance->PopulateAllTreasureDataParameters(argParameters);
    }

private:
    std::string tdEventName;
};

class KRTFlurryTdEventBase : public KRTTreasureDataEventBase, public KRTFlurryEventBase {
public:
    explicit KRTFlurryTdEventBase(const std::string& argName) : KRTFlurryTdEventBase(argName, argName) {}
    KRTFlurryTdEventBase(std::string argFlurryName, std::string argTdName)
        : KRTTreasureDataEventBase(std::move(argTdName)), KRTFlurryEventBase(std::move(argFlurryName)) {}
};

}  // namespace KRT
