#include "meta/customization/screens/customize_item.h"

#include "foundation/logger.h"

namespace QDZ {

void QDZCustomizeItem::Wake() {
    Listen(parts.targetButton->onClick, [this] { itemClicked(*this); });
}

void QDZCustomizeItem::Destroyed() {
    UnloadAssets();
}

void QDZCustomizeItem::SetOption(const Option& argOption, Vec2 argSize) {
    ResetView();
    option = argOption;
    LoadViewForOption(*option, argSize);
}

void QDZCustomizeItem::ResetView() {
    UnloadAssets();
    option = nullptr;
}

// --- Backgrounds ---

void QDZCustomizeBackgroundItem::ResetView() {
    QDZCustomizeItem::ResetView();
    targetImage->uv = {0.0f, 0.0f, 1.0f, 1.0f};
}

void QDZCustomizeBackgroundItem::LoadViewForOption(const QDZCustomizationOption& argOption, Vec2 argCellSize) {
    const auto* background = dynamic_cast<const QDZBackgroundOption*>(&argOption);
    if (!background) {
        return KRTLogger::LogError(
            "QDZCustomizeBackgroundItem tried to load a resource definition that is not a QDZBackgroundDefinition.");
    }
    loadedThumbnailAsset = background->LoadThumbnail();
    if (!loadedThumbnailAsset) {
        return KRTLogger::LogErrorFormat("Failed to load the background thumbnail for background definition {0}.",
                                         background->name);
    }
    targetImage->texture = loadedThumbnailAsset->GetAsset();
    targetImage->uv = background->GetUVRectForThumbnails(argCellSize.x, argCellSize.y);
}

void QDZCustomizeBackgroundItem::UnloadAssets() {
    if (targetImage) targetImage->texture = nullptr;
    loadedThumbnailAsset = nullptr;
}

}  // namespace QDZ
