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

// A loader's record of one loaded asset. Each loader derives its own type of record from it.
struct KRTAssetReferenceBase {
    int refCount = 0;  // number of handles
    std::string refKey;
    double destroyTimestamp = 0.0;  // in seconds of real time since the start; valid while refCount is 0
};

// Counts the references to a loader's assets by key. An asset without references stays in memory for a short time, in
// case it is needed again, and is then released.
//
//   if (Picture* known = pictures.GetReferenceAndIncrementForKey(path)) return known->texture;
//   return pictures.AddReferenceForKey(path, {.texture = Read(path)}).texture;
template <typename T>
class KRTAssetReferenceCounter : public Tracked {
public:
    static constexpr float DEFAULT_FRAME_BEFORE_DESTRUCTION = 0.1f;  // seconds

    // argDoDestroy is called with each released record, after its removal from the table.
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

    // Adds a record with one reference. If the key already has a record, returns that one unchanged.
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
    int Count() const { return static_cast<int>(assetReferences.size()); }  // including those without references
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
            if (oldest.refCount <= 0 && oldest.destroyTimestamp > now) return;  // the later ones are not due either
            oldAssetReferences.pop_front();
            if (oldest.refCount <= 0) Release(oldest);
        }
        if (!destructionCheckTimer) return;
        destructionCheckTimer->Pause();
        destructionCheckTimer->SetTime(destructionCheckTimer->NextIntervalTime());  // due when it resumes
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
    std::deque<T*> oldAssetReferences;  // records that lost their last reference, oldest first; some may have new ones
    Ref<KRTTimerManager> checkedBy;
    std::shared_ptr<KRTIntervalTimer> destructionCheckTimer;
};

}  // namespace KRT
