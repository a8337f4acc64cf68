#pragma once

#include "localization/loc_key.h"
#include "localization/loc_string.h"
#include "meta/customization/screens/customize_picker_controller.h"
#include "meta/customization/screens/customize_preview_controller.h"
#include "ui/kit.h"

#include <memory>
#include <string>
#include <vector>

// Three felts and two sets of tiles to choose from, and a preview of both, for tests and the gallery. In this game, the
// look is chosen in the settings file.
namespace QDZ {

// Shows a set of tiles as a picture of two tiles on felt.
class SampleTilesItem final : public QDZCustomizeItem {
public:
    struct Parts {
        Ref<KRTTMPButton> targetButton;
        Ref<Image> tiles;
    };
    explicit SampleTilesItem(const Parts& argParts)
        : QDZCustomizeItem({argParts.targetButton}), tiles(argParts.tiles) {}

    static Ref<QDZCustomizeItem> Build(engine::Build argAt) {
        const auto window = argAt.Picture("tiles", Flowing(), {.sprite = "felt_window"});
        const auto tiles = window.Picture("set", Center({640.0f, 604.0f}), {.catchesTouches = false});
        return window.Attach<SampleTilesItem>(
            {.targetButton = window.Attach<KRTTMPButton>({.button = {.target = window}}), .tiles = tiles});
    }

protected:
    void LoadViewForOption(const QDZCustomizationOption& argOption, Vec2) override {
        tiles->SetSprite(pictures::Find("tiles_" + argOption.name));
    }
    void UnloadAssets() override {}

private:
    const Ref<Image> tiles;
};

struct SampleLook {
    using Option = QDZCustomizationCategory::Option;
    std::shared_ptr<QDZCustomizationCategory> category;
    Option active;
    int timesApplied = 0;

    SampleLook(LocKey argName, const std::vector<Option>& argOptions, Vec2 argCell,
               Ref<QDZCustomizeItem> (*argBuild)(Build))
        : active(argOptions.front()) {
        category = std::make_shared<QDZCustomizationCategory>(
            argName, argOptions,
            std::vector<QDZCustomizePickerLayoutParams>{
                {.name = "any", .layout = {}, .gridCellSize = argCell, .gridCellSpacing = {48.0f, 48.0f}}},
            QDZCustomizationCategory::Callbacks{
                .delGetActiveOption = [this] { return active; },
                .delApplyOption =
                    [this](const Option& option) {
                        active = option;
                        ++timesApplied;
                    },
                .delCreateUiItem =
                    [argBuild](Node& grid) { return Template<QDZCustomizeItem>(argBuild).Instantiate(grid); }});
    }
    SampleLook(const SampleLook&) = delete;
};

inline std::vector<SampleLook::Option> SampleFelts() {
    std::vector<SampleLook::Option> felts;
    int place = 0;
    for (const char* name : {"felt_petrol", "felt_green", "felt_plum"}) {
        auto felt = std::make_shared<QDZResourcesBackgroundOption>();
        felt->name = name;
        felt->uniqueId = ++place;
        felt->sortNumber = place;
        felt->background.SetAssetPath(std::string("backgrounds/") + name);
        felt->thumbnail.SetAssetPath(std::string("backgrounds/") + name + "_thumbnail");
        felts.push_back(felt);
    }
    return felts;
}

inline std::vector<SampleLook::Option> SampleTiles() {
    std::vector<SampleLook::Option> sets;
    for (const char* name : {"ebony", "bone"}) {  // displayed in reverse order
        auto set = std::make_shared<QDZCustomizationOption>();
        set->name = name;
        set->uniqueId = 10 - static_cast<int>(sets.size());
        set->sortNumber = set->uniqueId;
        sets.push_back(set);
    }
    return sets;
}

class SamplePreviewElements final : public QDZCustomizePreviewElements {
public:
    struct Parts {
        QDZCustomizePreviewElements::Parts preview;
        Ref<RawImage> felt;
        Ref<Image> tiles;
    };
    explicit SamplePreviewElements(const Parts& argParts)
        : QDZCustomizePreviewElements(argParts.preview), felt(argParts.felt), tiles(argParts.tiles) {}

    static Ref<QDZCustomizePreviewElements> Build(engine::Build argAt, const KRTLayout& argLayout) {
        const engine::Build screen = kit::PopupScreen(argAt, "preview");
        const auto felt = screen.Put<RawImage>("felt", Fill(-600.0f), {});
        const auto tiles =
            screen.Picture("tiles", Center({1024.0f, 966.0f}, {0.0f, 200.0f}), {.catchesTouches = false});
        const float scale = kit::BarScaleFor(argLayout);
        const engine::Build rail = screen.Add("rail", Strip(Edge::Bottom, 552.0f * scale));
        rail.Picture("wood", Fill({.left = -600.0f, .bottom = -600.0f, .right = -600.0f}), {.sprite = "toolbar"});
        const engine::Build buttons = rail.Add("buttons", Pinned(Pin::Top, {1638.0f, 552.0f}).Pivoted({0.5f, 1.0f}));
        buttons.GetNode().SetLocalScale({scale, scale, 1.0f});
        const auto cancel =
            kit::TextButton(buttons, "cancel", Pinned(Pin::TopLeft, {774.0f, kit::kButtonHeight}, {0, 148}),
                            kit::ButtonColor::Grey, LocStringExtentions::Get(LocKey::QDZ_CANCEL));
        const auto apply =
            kit::TextButton(buttons, "save", Pinned(Pin::TopRight, {774.0f, kit::kButtonHeight}, {0, 148}),
                            kit::ButtonColor::Green, LocStringExtentions::Get(LocKey::QDZ_DONE));
        return screen.Attach<SamplePreviewElements>(
            {.preview = {.screen = kit::PopupParts(screen), .cancelButton = cancel, .applyButton = apply},
             .felt = felt,
             .tiles = tiles});
    }

    void LoadPreviewForChoices(const QDZCustomizationChoices& argChoices) override {
        for (const QDZCustomizationChoice& choice : argChoices) {
            if (const auto* background = dynamic_cast<const QDZBackgroundOption*>(choice.option.get())) {
                loaded = background->LoadBackground();
                felt->texture = loaded->GetAsset();
                felt->uv = background->GetUVRectForBackground(1.0f, 1.0f);
            } else {
                tiles->SetSprite(pictures::Find("tiles_" + choice.option->name));
            }
        }
    }
    void CleanupResources() override {
        if (felt) felt->texture = nullptr;
        loaded = nullptr;
    }

private:
    const Ref<RawImage> felt;
    const Ref<Image> tiles;
    KRTAssetPtr<Texture> loaded;
};

inline const Template<QDZCustomizePreviewController> kSamplePreview =
    ScreenTemplate<QDZCustomizePreviewController>("preview", {SamplePreviewElements::Build});

}  // namespace QDZ
