#pragma once

#include "meta/customization/background_option.h"
#include "platform/draw/raw_image.h"
#include "ui/tmp_button.h"

#include <memory>

namespace QDZ {

// Shows one option in the picker. Each kind of option has its own subclass.
class QDZCustomizeItem : public Component {
public:
    using Option = std::shared_ptr<const QDZCustomizationOption>;
    struct Parts {
        Ref<KRTTMPButton> targetButton;
    };
    explicit QDZCustomizeItem(const Parts& argParts) : parts(argParts) {}

    void SetOption(const Option& argOption, Vec2 argSize);
    const Option& GetOption() const { return option; }
    virtual void ResetView();

    Callback<void(QDZCustomizeItem&)> itemClicked;

protected:
    void Wake() override;
    void Destroyed() override;
    virtual void LoadViewForOption(const QDZCustomizationOption& argOption, Vec2 argCellSize) = 0;
    virtual void UnloadAssets() = 0;

private:
    const Parts parts;
    Option option;
};

// Shows the thumbnail of a background, which is unloaded with the item.
class QDZCustomizeBackgroundItem final : public QDZCustomizeItem {
public:
    struct Parts {
        Ref<KRTTMPButton> targetButton;
        Ref<RawImage> targetImage;
    };
    explicit QDZCustomizeBackgroundItem(const Parts& argParts)
        : QDZCustomizeItem({argParts.targetButton}), targetImage(argParts.targetImage) {}

    void ResetView() override;

protected:
    void LoadViewForOption(const QDZCustomizationOption& argOption, Vec2 argCellSize) override;
    void UnloadAssets() override;

private:
    const Ref<RawImage> targetImage;
    KRTAssetPtr<Texture> loadedThumbnailAsset;
};

// Creates an item with rounded corners. A category can use it as delCreateUiItem.
Ref<QDZCustomizeItem> CustomizeBackgroundItemTemplate(Build argAt);

}  // namespace QDZ
