#pragma once

#include "app/string_backed_asset.h"
#include "assets/asset.h"
#include "meta/customization/customization_option.h"
#include "platform/base/vectors.h"

namespace engine {
class Node;
class Texture;
}  // namespace engine

namespace QDZ {

// A picture behind everything, and how it is fitted to the screen.
struct QDZBackgroundOption : QDZCustomizationOption {
    enum class BgScaleMode { Crop, ScaleToFit, QuadFit };  // QuadFit shows it twice each way, mirrored
    enum class BgRotationMode { DontRotate, RotateInLandscape };
    enum class BgPortraitCropMode { Center, Left, Right };
    enum class BgLandscapeCropMode { Bottom, Center, Top };

    BgScaleMode scaleMode = BgScaleMode::Crop;
    BgRotationMode rotationMode = BgRotationMode::DontRotate;
    BgPortraitCropMode portraitCropMode = BgPortraitCropMode::Center;
    BgLandscapeCropMode landscapeCropMode = BgLandscapeCropMode::Center;

    // Null when it cannot be loaded.
    virtual KRTAssetPtr<Texture> LoadBackground() const = 0;
    virtual KRTAssetPtr<Texture> LoadThumbnail() const = 0;

    // The part of the picture that fills an area; cropping takes the picture as square.
    virtual Rect GetUVRectForBackground(float argTargetWidth, float argTargetHeight) const;
    virtual Rect GetUVRectForThumbnails(float argTargetWidth, float argTargetHeight) const;

    // Turns the node where the picture lies on its side; then width and height change places.
    bool RotateBackgroundIfNeeded(float argWidth, float argHeight, Node* argNode) const;

private:
    float GetPortraitCropOffset() const;
    float GetLandscapeCropOffset() const;
};

// One whose pictures were built into the program.
struct QDZResourcesBackgroundOption : QDZBackgroundOption {
    KRTStringBackedTextureAsset background;
    KRTStringBackedTextureAsset thumbnail;

    KRTAssetPtr<Texture> LoadBackground() const override;
    KRTAssetPtr<Texture> LoadThumbnail() const override;
};

}  // namespace QDZ
