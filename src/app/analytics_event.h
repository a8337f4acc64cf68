#pragma once

#include "foundation/json.h"
#include "platform/base/tracked.h"

#include <map>
#include <memory>
#include <string>
#include <utility>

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

using AnalyticsTexts = std::map<std::string, std::string>;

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

class KRTFlurryTdEventBase : public KRTTreasureDataEventBase, public KRTIFlurryEvent {
public:
    explicit KRTFlurryTdEventBase(const std::string& argName) : KRTFlurryTdEventBase(argName, argName) {}
    KRTFlurryTdEventBase(std::string argFlurryName, std::string argTdName)
        : KRTTreasureDataEventBase(std::move(argTdName)), flurryEventName(std::move(argFlurryName)) {}

    const std::string& FlurryEventName() const override { return flurryEventName; }
    void FillFlurryParameters(AnalyticsTexts&) const override {}

private:
    std::string flurryEventName;
};

}  // namespace KRT
