#include "meta/customization/background_option.h"

#include "assets/resources_asset_loader.h"
#include "platform/draw/texture.h"
#include "platform/scene/node.h"

namespace QDZ {

Rect QDZBackgroundOption::GetUVRectForBackground(BgScaleMode argScaleMode, float argTargetWidth,
                                                 float argTargetHeight) const {
    if (argScaleMode == BgScaleMode::QuadFit) return {0.0f, 0.0f, 2.0f, 2.0f};
    if (argScaleMode == BgScaleMode::ScaleToFit) return {0.0f, 0.0f, 1.0f, 1.0f};
    const float aspect = argTargetWidth / argTargetHeight;
    if (aspect > 1.0f) {
        const float height = 1.0f / aspect;
        return {0.0f, (1.0f - height) * GetLandscapeCropOffset(), 1.0f, height};
    }
    return {(1.0f - aspect) * GetPortraitCropOffset(), 0.0f, aspect, 1.0f};
}

Rect QDZBackgroundOption::GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const {
    return GetUVRectForBackground(scaleMode, argTargetWidth, argTargetHeight);
}

Rect QDZBackgroundOption::GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const {
    return GetUVRectForBackground(scaleMode, argTargetWidth, argTargetHeight);
}

bool QDZBackgroundOption::RotateBackgroundIfNeeded(float argWidth, float argHeight, Node* argNode) const {
    const bool isRotated = rotationMode == BgRotationMode::RotateInLandscape && argWidth > argHeight;
    if (argNode) argNode->SetEuler({0.0f, 0.0f, isRotated ? -90.0f : 0.0f});
    return isRotated;
}

float QDZBackgroundOption::GetPortraitCropOffset() const {
    if (portraitCropMode == BgPortraitCropMode::Center) return 0.5f;
    return portraitCropMode == BgPortraitCropMode::Left ? 0.0f : 1.0f;
}

float QDZBackgroundOption::GetLandscapeCropOffset() const {
    if (landscapeCropMode == BgLandscapeCropMode::Center) return 0.5f;
    return landscapeCropMode == BgLandscapeCropMode::Bottom ? 0.0f : 1.0f;
}

KRTAssetPtr<Texture> QDZResourcesBackgroundOption::LoadBackground() const {
    KRTAssetPtr<Texture> loaded = KRTResourcesAssetLoader::LoadAsset<Texture>(background.AssetPath());
    if (loaded && scaleMode == BgScaleMode::QuadFit) loaded->GetAsset()->SetWrap(Wrap::Mirror);
    return loaded;
}

KRTAssetPtr<Texture> QDZResourcesBackgroundOption::LoadThumbnail() const {
    return KRTResourcesAssetLoader::LoadAsset<Texture>(thumbnail.AssetPath());
}

}  // namespace QDZ
