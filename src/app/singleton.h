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

    // These return true if the manager needs a step in the corresponding list of the application manager.
    bool HasFirstUpdate() const { return hasFirstUpdate; }
    bool HasUpdate() const { return hasUpdate; }
    virtual bool HasSavedState() const { return true; }

    // Called by the node with the type of the complete object, since a class derived from a manager may be the first to
    // override the updates.
    template <typename Concrete>
    void DetectOverrides() {
        hasFirstUpdate = !std::is_same_v<decltype(&Concrete::DoFirstUpdate), void (KRTIManager::*)()>;
        hasUpdate = !std::is_same_v<decltype(&Concrete::DoUpdate), void (KRTIManager::*)(KRTTimeVals)>;
    }

private:
    bool hasFirstUpdate = false;
    bool hasUpdate = false;
};

// A component with a single instance, which others access through `instance`. It is null before the component wakes and
// after it is destroyed. A second instance logs an error and is not registered.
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

// Base class of the managers that the application manager starts, updates, loads and saves in a fixed order.
// DoFirstUpdate may be called again if the first update of another manager has failed.
template <typename SingletonType>
class KRTSingletonManagerBehaviour : public KRTSingletonBehaviour<SingletonType>, public KRTIManager {
public:
    void LoadMyData(KRTIStorageReader& argReader) override = 0;
    void SaveMyData(KRTIStorageWriter& argWriter) override = 0;
};

// Base class of managers without saved state. The application manager reports any other manager that is not saved.
template <typename SingletonType>
class KRTStatelessManagerBehaviour : public KRTSingletonManagerBehaviour<SingletonType> {
public:
    bool HasSavedState() const final { return false; }
    void LoadMyData(KRTIStorageReader&) final {}
    void SaveMyData(KRTIStorageWriter&) final {}
};

}  // namespace KRT
