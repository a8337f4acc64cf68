#pragma once

#include "app/timer_manager.h"
#include "foundation/logger.h"
#include "platform/base/clock.h"

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <utility>

namespace KRT {

// What a loader knows of one thing that it has loaded. Derive from it.
struct KRTAssetReferenceBase {
    int refCount = 0;  // handles out there
    std::string refKey;
    double destroyTimestamp = 0.0;  // in real time since the start; counts once nobody holds it
};

// Counts who holds what a loader has loaded, by key. What nobody holds any more stays for a short time, in which it may
// be taken up again, and is then released.
//
//   if (Picture* known = pictures.GetReferenceAndIncrementForKey(path)) return known->texture;
//   return pictures.AddReferenceForKey(path, {.texture = Read(path)}).texture;
template <typename T>
class KRTAssetReferenceCounter : public Tracked {
public:
    static constexpr float DEFAULT_FRAME_BEFORE_DESTRUCTION = 0.1f;  // seconds

    // The action hears of each record that goes, which is out of the table by then.
    explicit KRTAssetReferenceCounter(Callback<void(T&)> argDoDestroy = nullptr,
                                      float argSecondsBeforeDestruction = DEFAULT_FRAME_BEFORE_DESTRUCTION)
        : doDestroyDelegate(std::move(argDoDestroy)), timeBeforeReferenceDestruction(argSecondsBeforeDestruction) {}

    // Null for an unknown key.
    T* GetReferenceAndIncrementForKey(const std::string& argKey) {
        const auto found = assetReferences.find(argKey);
        if (found == assetReferences.end()) return nullptr;
        ++found->second.refCount;
        return &found->second;
    }

    // With one holder. A key that is known already keeps its record as it is.
    T& AddReferenceForKey(const std::string& argKey, T argRecord) {
        const auto [at, isNew] = assetReferences.try_emplace(argKey, std::move(argRecord));
        if (isNew) {
            at->second.refKey = argKey;
            at->second.refCount = 1;
        }
        return at->second;
    }

    void DecrementReferenceForKey(const std::string& argKey) {
        const auto found = assetReferences.find(argKey);
        if (found == assetReferences.end() || --found->second.refCount != 0) return;
        T& record = found->second;
        record.destroyTimestamp = Clock().RealTime() + timeBeforeReferenceDestruction;
        std::erase(oldAssetReferences, &record);
        oldAssetReferences.push_back(&record);
        StartChecks();
    }

    bool Has(const std::string& argKey) const { return assetReferences.contains(argKey); }
    int Count() const { return static_cast<int>(assetReferences.size()); }  // with those that nobody holds
    template <typename Action>
    void ExecuteForEachReference(Action argAction) const {
        for (const auto& [key, record] : assetReferences) argAction(record);
    }

private:
    void StartChecks() {
        KRTTimerManager* timers = KRTTimerManager::instance.Get();
        if (!timers) return ReleaseOverdue();
        if (timers != checkedBy) {
            checkedBy = timers;
            destructionCheckTimer = std::make_shared<KRTIntervalTimer>(
                timeBeforeReferenceDestruction,
                KRTTimerBase::OnTimerCompleteCallback(this, [this](KRTTimerBase&) { ReleaseOverdue(); }));
        }
        destructionCheckTimer->Start();
    }

    void ReleaseOverdue() {
        const double now = Clock().RealTime();
        while (!oldAssetReferences.empty()) {
            T& oldest = *oldAssetReferences.front();
            if (oldest.refCount <= 0 && oldest.destroyTimestamp > now) return;  // so is every later one
            oldAssetReferences.pop_front();
            if (oldest.refCount <= 0) Release(oldest);
        }
        if (!destructionCheckTimer) return;
        destructionCheckTimer->Pause();
        destructionCheckTimer->SetTime(destructionCheckTimer->NextIntervalTime());  // due as soon as it goes on
    }

    void Release(T& argRecord) {
        auto leaving = assetReferences.extract(argRecord.refKey);
        try {
            doDestroyDelegate(leaving.mapped());
        } catch (const std::exception& exception) {
            KRTLogger::LogExceptionWithDetails("KRTAssetReferenceCounter", "Releasing " + leaving.key(), exception);
        }
    }

    Callback<void(T&)> doDestroyDelegate;
    float timeBeforeReferenceDestruction;
    std::map<std::string, T> assetReferences;
    std::deque<T*> oldAssetReferences;  // those that nobody held, the oldest first; some may be held again
    Ref<KRTTimerManager> checkedBy;
    std::shared_ptr<KRTIntervalTimer> destructionCheckTimer;
};

}  // namespace KRT
