#include "gallery/gallery.h"
#include "localization/loc_key.h"
#include "meta/sample_looks.h"
#include "screens/screen_stage.h"

// The screens that change the look of the table: first the picker, then a preview of the selected option.

namespace {

using namespace QDZ;

struct Looks {
    SampleLook felts{LocKey::QDZ_BACKGROUND, SampleFelts(), {514.0f, 1120.0f}, &CustomizeBackgroundItemTemplate};
    SampleLook tiles{LocKey::QDZ_THEMES, SampleTiles(), {795.0f, 1120.0f}, &SampleTilesItem::Build};
};

void ShowPreview(const QDZCustomizationChoices& argChoices) {
    const auto preview = KRTUIManager::instance->InstantiateMultiLayoutUI(kSamplePreview);
    preview->Configure(argChoices);
    KRTUIManager::instance->ShowView(preview);
}

gallery::Page::Builder Opens(bool argWithTiles, bool argWithPreview) {
    return [=](Build) {
        ScreenStage::Build(TheStage().Root());
        ScreenStage::onStarted = [=] {
            static Looks looks;
            const auto shown = argWithTiles ? looks.tiles.category : looks.felts.category;
            const auto picker = KRTUIManager::instance->InstantiateMultiLayoutUI(kCustomizePickerTemplate);
            picker->Configure({looks.felts.category, looks.tiles.category}, shown);
            picker->SetCancelButtonCB([picker] { picker->Dismiss(); });
            picker->SetSelectionCB([](QDZCustomizationCategory& category, const auto& option) {
                const bool isFelt = &category == looks.felts.category.get();
                ShowPreview({{looks.felts.category, isFelt ? option : looks.felts.active},
                             {looks.tiles.category, isFelt ? looks.tiles.active : option}});
            });
            KRTUIManager::instance->ShowView(picker);
            if (argWithPreview) {
                ShowPreview({{looks.felts.category, looks.felts.category->options[1]},
                             {looks.tiles.category, looks.tiles.category->options[0]}});
            }
        };
    };
}

const gallery::Page kPicker("customise", Opens(false, false));
const gallery::Page kTiles("customise_tiles", Opens(true, false));
const gallery::Page kPreview("customise_preview", Opens(false, true));

}  // namespace
