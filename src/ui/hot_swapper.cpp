#include "ui/hot_swapper.h"

#include "platform/draw/material.h"

namespace KRT {

namespace {

template <typename T>
T* FindOn(const Node& argNode, Ref<T>& argTarget) {
    if (!argTarget) argTarget = argNode.Get<T>();
    return argTarget.Get();
}

}  // namespace

Image* KRTHotSwapImage::TargetImage() {
    return FindOn(GetNode(), target);
}

bool KRTHotSwapImage::Show(const Picture& argPicture) {
    Image* image = TargetImage();
    if (image) image->SetSprite(argPicture.sprite);
    return image != nullptr;
}

void KRTTextGraphicPair::SetImageAndText(const Picture& argSprite, std::string_view argText) {
    if (parts.image) parts.image->SetSprite(argSprite.sprite);
    if (parts.label) parts.label->SetText(argText);
}

KRTTextGraphicPair* KRTHotSwapTextGraphicPair::TargetTextGraphicPair() {
    return FindOn(GetNode(), target);
}

bool KRTHotSwapTextGraphicPair::Show(const KRTTextGraphicDefinition& argDefinition) {
    KRTTextGraphicPair* pair = TargetTextGraphicPair();
    if (pair) pair->SetImageAndText(argDefinition);
    return pair != nullptr;
}

void KRTHotSwapMeshRendererMaterialBase::Wake() {
    FindOn(GetNode(), parts.targetMeshRenderer);
    parts.materialIndex = std::clamp(parts.materialIndex, 0, std::max(GetNumMaterials(), 0));
}

int KRTHotSwapMeshRendererMaterialBase::GetNumMaterials() const {
    return parts.targetMeshRenderer ? static_cast<int>(parts.targetMeshRenderer->materials.size()) - 1 : -1;
}

void KRTHotSwapMeshRendererMaterialBase::SetMaterialIndex(int argIndex) {
    const int index = std::clamp(argIndex, 0, std::max(GetNumMaterials(), 0));
    if (index == parts.materialIndex) return;
    parts.materialIndex = index;
    SwapTo(GetCurrentHotSwapImageIndex());
}

bool KRTHotSwapMeshRendererMaterialBase::Show(const std::shared_ptr<Texture>& argTexture) {
    Material* material = TargetMaterial();
    if (material) material->SetTexture(argTexture);
    return material != nullptr;
}

void KRTHotSwapMeshRendererMaterialBase::LogFailedSwap(int argIndex) const {
    if (parts.targetMeshRenderer && GetBank()) {
        KRTHotSwapper::LogFailedSwap(argIndex);
    } else {
        KRTLogger::LogError(GetNode().Name() + " is not set up for hot swapping!");
    }
}

Material* KRTHotSwapMeshRendererMaterial::TargetMaterial() {
    return GetNumMaterials() < 0 ? nullptr : parts.targetMeshRenderer->OwnMaterial(parts.materialIndex);
}

Material* KRTHotSwapMeshRendererSharedMaterial::TargetMaterial() {
    return GetNumMaterials() < 0
               ? nullptr
               : parts.targetMeshRenderer->materials[static_cast<std::size_t>(parts.materialIndex)].get();
}

}  // namespace KRT
