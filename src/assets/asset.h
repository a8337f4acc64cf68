#pragma once

#include "foundation/stack_trace.h"
#include "foundation/text_format.h"
#include "platform/base/families.h"

#include <memory>
#include <string>
#include <utility>

namespace KRT {

// A reference to a loaded asset. The asset stays in memory while there are references, and a moment longer, in case it
// is needed again. The reference ends with Unload or when the handle is destroyed.
//
//   KRTAssetPtr<Texture> picture = KRTResourcesAssetLoader::LoadAsset<Texture>("backgrounds/felt_green");
//   if (picture) image->texture = picture->GetAsset();
//
// To replace the picture, assign a new handle to `picture`.
template <typename T>
class KRTAsset {
public:
    KRTAsset(const KRTAsset&) = delete;
    KRTAsset& operator=(const KRTAsset&) = delete;
    virtual ~KRTAsset() = default;

    // Null if the asset is missing or not a T, and after Unload.
    const std::shared_ptr<T>& GetAsset() const { return asset; }
    bool IsLoaded() const { return isLoaded; }

    void Unload() {
        if (!std::exchange(isLoaded, false)) return;
        asset = nullptr;
        PerformMemoryCleanup();
    }

    virtual std::string ToString() const = 0;

protected:
    explicit KRTAsset(std::shared_ptr<T> argAsset) : asset(std::move(argAsset)) {}

    // Releases the reference that the loader counts.
    virtual void PerformMemoryCleanup() = 0;

private:
    std::shared_ptr<T> asset;
    bool isLoaded = true;
};

// An asset created at run time, such as a painted texture, for code that expects a loaded one.
template <typename T>
class KRTRuntimeAsset final : public KRTAsset<T> {
public:
    explicit KRTRuntimeAsset(std::shared_ptr<T> argAsset) : KRTAsset<T>(std::move(argAsset)) {}

    std::string ToString() const override {
        return text::Format("[KRTRuntimeAsset-Asset:{0}-Type:{1}-Loaded:{2}",
                            this->GetAsset() ? this->GetAsset()->name : "", ReadableName(typeid(T).name()),
                            this->IsLoaded());
    }

private:
    void PerformMemoryCleanup() override {}  // the shared_ptr frees the asset
};

// Convert it to a shared_ptr if the handle needs several owners.
template <typename T>
using KRTAssetPtr = std::unique_ptr<KRTAsset<T>>;

namespace KRTAssetExtensions {

// Unloads a handle and sets it to null. Does nothing if it is null.
template <typename Handle>
void UnloadSafely(Handle& argHandle) {
    if (const Handle handle = std::exchange(argHandle, nullptr)) handle->Unload();
}

}  // namespace KRTAssetExtensions

}  // namespace KRT
