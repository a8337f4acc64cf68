#pragma once

#include "app/storage.h"
#include "app/updatable.h"
#include "foundation/logger.h"
#include "platform/base/tracked.h"
#include "platform/scene/component.h"

#include <type_traits>

namespace KRT {

class KRTIManager : public KRTIUpdatable, public KRTISaveable {
public:
    void DoFirstUpdate() override {}
    void DoUpdate(KRTTimeVals) override {}

    // Which steps of the application manager it must not be forgotten in.
    bool HasFirstUpdate() const { return hasFirstUpdate; }
    bool HasUpdate() const { return hasUpdate; }
    virtual bool HasStateToKeep() const { return true; }

    // Told by its node, since a class derived from a manager may be the first to have an update.
    template <typename Whole>
    void HearWholeType() {
        hasFirstUpdate = !std::is_same_v<decltype(&Whole::DoFirstUpdate), void (KRTIManager::*)()>;
        hasUpdate = !std::is_same_v<decltype(&Whole::DoUpdate), void (KRTIManager::*)(KRTTimeVals)>;
    }

private:
    bool hasFirstUpdate = false;
    bool hasUpdate = false;
};

// A component that is the one instance of its type from the moment it wakes. The first one stays; a second one is
// reported and not registered. Everyone reaches it through `instance`, which reads as none before and after its life.
template <typename SingletonType>
class KRTSingletonBehaviour : public Component {
public:
    static inline Ref<SingletonType> instance;

protected:
    virtual void RegisterInstance() {
        if (instance) {
            KRTLogger::LogError("Singleton object already exists!");
            return;
        }
        instance = Ref<SingletonType>(static_cast<SingletonType*>(this));
    }

private:
    void Wake() final { RegisterInstance(); }
};

// A service of the program. The application manager gives it its first update, its updates, loads and saves, in one
// written order; it never drives itself. The first update may run again whole after a failure elsewhere.
template <typename SingletonType>
class KRTSingletonManagerBehaviour : public KRTSingletonBehaviour<SingletonType>, public KRTIManager {
public:
    void LoadMyData(KRTIStorageReader& argReader) override = 0;
    void SaveMyData(KRTIStorageWriter& argWriter) override = 0;
};

// One that keeps nothing from one run to the next. The application manager reports every other that no step saves.
template <typename SingletonType>
class KRTStatelessManagerBehaviour : public KRTSingletonManagerBehaviour<SingletonType> {
public:
    bool HasStateToKeep() const final { return false; }
    void LoadMyData(KRTIStorageReader&) final {}
    void SaveMyData(KRTIStorageWriter&) final {}
};

}  // namespace KRT
