#pragma once

#include "foundation/logger.h"
#include "platform/draw/image.h"
#include "platform/draw/mesh_renderer.h"
#include "platform/scene/node.h"
#include "platform/text/label.h"
#include "ui/hot_swap_bank.h"

#include <algorithm>
#include <memory>
#include <type_traits>
#include <utility>

namespace KRT {

// Shows one entry of a bank, which is chosen by index or by enum value.
template <typename HotSwappedType>
class KRTHotSwapper : public Component {
public:
    using Bank = KRTHotSwapBank<HotSwappedType>;

    const std::shared_ptr<const Bank>& GetBank() const { return bank; }
    // The visible entry does not change until the next SwapTo.
    void SetBank(std::shared_ptr<const Bank> argBank) {
        bank = std::move(argBank);
        currentHotSwapIndex = bank ? std::clamp(currentHotSwapIndex, 0, std::max(bank->Count() - 1, 0)) : 0;
    }

    // Logs an error and changes nothing if argIndex is out of range.
    void SwapTo(int argIndex) {
        if (bank && argIndex >= 0 && argIndex < bank->Count() && Show((*bank)[argIndex])) {
            currentHotSwapIndex = argIndex;
        } else {
            LogFailedSwap(argIndex);
        }
    }
    template <typename EnumType>
    requires std::is_enum_v<EnumType>
    void SwapTo(EnumType argValue) { SwapTo(static_cast<int>(argValue)); }
    int GetCurrentHotSwapImageIndex() const { return currentHotSwapIndex; }

protected:
    explicit KRTHotSwapper(std::shared_ptr<const Bank> argBank) : bank(std::move(argBank)) {}

    virtual bool Show(const HotSwappedType& argItem) = 0;  // false if there is no target
    virtual void LogFailedSwap(int argIndex) const {
        KRTLogger::LogErrorFormat(
            "{0} can not swap to index {1}. Make sure the index is in range and it is setup for hotswapping!",
            GetNode().Name(), argIndex);
    }

private:
    std::shared_ptr<const Bank> bank;
    int currentHotSwapIndex = 0;
};

class KRTHotSwapImage final : public KRTHotSwapper<Picture> {
public:
    struct Parts {
        std::shared_ptr<const Bank> bank = {};
        Ref<Image> targetImage = {};  // by default the one on the same node
    };

    explicit KRTHotSwapImage(const Parts& argParts) : KRTHotSwapper(argParts.bank), target(argParts.targetImage) {}

    Image* TargetImage();

protected:
    bool Show(const Picture& argPicture) override;

private:
    Ref<Image> target;
};

class KRTTextGraphicPair : public Component {
public:
    struct Parts {
        Ref<Image> image;
        Ref<Label> label;
    };

    explicit KRTTextGraphicPair(const Parts& argParts) : parts(argParts) {}

    void SetImageAndText(const KRTTextGraphicDefinition& argDefinition) {
        SetImageAndText(argDefinition.sprite, argDefinition.Text());
    }
    void SetImageAndText(const Picture& argSprite, std::string_view argText);

private:
    Parts parts;
};

class KRTHotSwapTextGraphicPair : public KRTHotSwapper<KRTTextGraphicDefinition> {
public:
    struct Parts {
        std::shared_ptr<const Bank> bank = {};
        Ref<KRTTextGraphicPair> targetTextGraphicPair = {};  // by default the one on the same node
    };

    explicit KRTHotSwapTextGraphicPair(const Parts& argParts)
        : KRTHotSwapper(argParts.bank), target(argParts.targetTextGraphicPair) {}

    KRTTextGraphicPair* TargetTextGraphicPair();

protected:
    bool Show(const KRTTextGraphicDefinition& argDefinition) override;

private:
    Ref<KRTTextGraphicPair> target;
};

// Changes the texture of one of a mesh's materials.
class KRTHotSwapMeshRendererMaterialBase : public KRTHotSwapper<std::shared_ptr<Texture>> {
public:
    struct Parts {
        std::shared_ptr<const Bank> bank = {};
        Ref<MeshRenderer> targetMeshRenderer = {};  // by default the one on the same node
        int materialIndex = 0;
    };

    int MaterialIndex() const { return parts.materialIndex; }
    void SetMaterialIndex(int argIndex);  // clamped; the material gets the current texture
    int GetNumMaterials() const;          // returns the last index, or -1 if there are none

    virtual Material* TargetMaterial() = 0;  // null if there is none

protected:
    explicit KRTHotSwapMeshRendererMaterialBase(const Parts& argParts)
        : KRTHotSwapper(argParts.bank), parts(argParts) {}

    void Wake() override;
    bool Show(const std::shared_ptr<Texture>& argTexture) override;
    void LogFailedSwap(int argIndex) const override;

    Parts parts;
};

// Changes a copy of the material that only this mesh uses.
class KRTHotSwapMeshRendererMaterial final : public KRTHotSwapMeshRendererMaterialBase {
public:
    explicit KRTHotSwapMeshRendererMaterial(const Parts& argParts) : KRTHotSwapMeshRendererMaterialBase(argParts) {}
    Material* TargetMaterial() override;
};

// Changes the material itself, which also affects other meshes that use it.
class KRTHotSwapMeshRendererSharedMaterial final : public KRTHotSwapMeshRendererMaterialBase {
public:
    explicit KRTHotSwapMeshRendererSharedMaterial(const Parts& argParts)
        : KRTHotSwapMeshRendererMaterialBase(argParts) {}
    Material* TargetMaterial() override;
};

}  // namespace KRT
