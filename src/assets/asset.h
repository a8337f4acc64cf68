#pragma once

#include "foundation/stack_trace.h"
#include "foundation/text_format.h"
#include "platform/base/families.h"

#include <memory>
#include <string>
#include <utility>

namespace KRT {

// A share in a loaded asset. While anybody holds one, the asset stays in memory, and for a moment longer, so that who
// asks again finds it there. It ends with Unload, or with the handle.
//
//   KRTAssetPtr<Texture> picture = KRTResourcesAssetLoader::LoadAsset<Texture>("backgrounds/felt_green");
//   if (picture) image->texture = picture->GetAsset();
//
// To show another picture in place of this one, give `picture` the new handle.
template <typename T>
class KRTAsset {
public:
    KRTAsset(const KRTAsset&) = delete;
    KRTAsset& operator=(const KRTAsset&) = delete;
    virtual ~KRTAsset() = default;

    // Null where what was loaded is missing or no T, and after Unload.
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

    // Gives the share back to whoever loaded the asset.
    virtual void PerformMemoryCleanup() = 0;

private:
    std::shared_ptr<T> asset;
    bool isLoaded = true;
};

// What was made while the program runs, such as a painted texture, for who takes it like a loaded one.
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
    void PerformMemoryCleanup() override {}  // the asset goes with its last owner
};

// Moves into a shared_ptr where a handle has several owners.
template <typename T>
using KRTAssetPtr = std::unique_ptr<KRTAsset<T>>;

namespace KRTAssetExtensions {

// Unloads and forgets a handle, if there is one.
template <typename Handle>
void UnloadSafely(Handle& argHandle) {
    if (const Handle handle = std::exchange(argHandle, nullptr)) handle->Unload();
}

}  // namespace KRTAssetExtensions

}  // namespace KRT
