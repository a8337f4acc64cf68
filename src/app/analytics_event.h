#pragma once

#include "foundation/json.h"
#include "platform/base/tracked.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace KRT {

// Base class of analytics events. An event derives from the interfaces of all services that receive it, and defines its
// name and parameters for each of them:
//
//   class RoundDealt : public KRTFlurryTdEventBase { ... };
//   KRTIEventLog::Log<RoundDealt>(roundIndex);
class KRTIAnalyticsEvent {
public:
    virtual ~KRTIAnalyticsEvent() = default;
};

// Named texts in the order in which they were added.
class AnalyticsParameters : public std::vector<std::pair<std::string, std::string>> {
public:
    using vector::vector;

    std::string& operator[](std::string_view argName) {  // adds an empty text if the name is missing
        for (auto& [name, text] : *this) {
            if (name == argName) return text;
        }
        return emplace_back(argName, std::string()).second;
    }
};

// An event for the attribution service, which determines where players come from and which advertisements pay off.
class KRTIAppsFlyerEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& AppsFlyerEventName() const = 0;
    virtual void FillAppsFlyerParams(AnalyticsParameters& argParameters) const = 0;
};

class KRTIFirebaseAnalyticsEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& FirebaseAnalyticsEventName() const = 0;
    virtual void FillFirebaseAnalyticsParams(AnalyticsParameters& argParameters) const = 0;
};

class KRTIFlurryEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& FlurryEventName() const = 0;
    virtual void FillFlurryParameters(AnalyticsParameters& argParameters) const = 0;
};

// An event for the data warehouse. The parameters are an object of simple JSON values, so that numbers stay numbers.
class KRTITreasureDataEvent : public virtual KRTIAnalyticsEvent {
public:
    virtual const std::string& TdEventName() const = 0;
    virtual void FillTreasureDataParams(Json& argParameters) const = 0;
};

// Interface of the analytics manager for the floors below it. The manager sets `instance` when it wakes. Without one,
// events are dropped.
class KRTIEventLog {
public:
    static inline Ref<KRTIEventLog> instance;

    virtual ~KRTIEventLog() = default;
    virtual void LogEvent(std::unique_ptr<KRTIAnalyticsEvent> argEvent) = 0;  // neither throws nor blocks
    // Adds the parameters that all events for the data warehouse have in common.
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
    void FillAppsFlyerParams(AnalyticsParameters&) const override {}

private:
    std::string appsFlyerEventName;
};

class KRTFirebaseAnalyticsEventBase : public KRTIFirebaseAnalyticsEvent {
public:
    explicit KRTFirebaseAnalyticsEventBase(std::string argName) : firebaseAnalyticsEventName(std::move(argName)) {}

    const std::string& FirebaseAnalyticsEventName() const override { return firebaseAnalyticsEventName; }
    void FillFirebaseAnalyticsParams(AnalyticsParameters&) const override {}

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
    void FillFlurryParameters(AnalyticsParameters&) const override {}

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
