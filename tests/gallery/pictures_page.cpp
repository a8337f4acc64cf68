#include "gallery/gallery.h"

#include "screens/screen_stage.h"
#include "ui/kit_controls.h"
#include "ui/raw_image_loader.h"

#include <array>

// Large pictures that are only in memory while they are visible.

namespace {

using namespace QDZ;

constexpr std::array<const char*, 3> kNames{"Petrol", "Green", "Plum"};
constexpr std::array<const char*, 3> kPaths{"backgrounds/felt_petrol", "backgrounds/felt_green",
                                            "backgrounds/felt_plum"};

// Shows which pictures are currently in memory.
class MemoryWatch : public UpdatedComponent {
public:
    struct Parts {
        std::array<Ref<RawImage>, 3> pictures;
        std::array<Ref<Label>, 3> notes;
    };
    explicit MemoryWatch(const Parts& argParts) : parts(argParts) {}

protected:
    void Update() override {
        for (std::size_t i = 0; i < kNames.size(); ++i) {
            if (parts.pictures[i]->texture) textures[i] = parts.pictures[i]->texture;
            const char* state = parts.pictures[i]->texture ? "shown" : textures[i].expired() ? "free" : "still there";
            parts.notes[i]->SetText(text::Format("{0}: {1}", kNames[i], state));
        }
    }

private:
    Parts parts;
    std::array<std::weak_ptr<Texture>, 3> textures;
};

class PicturesElements : public KRTMultiLayoutElementBase {
public:
    using KRTMultiLayoutElementBase::KRTMultiLayoutElementBase;
};

class PicturesView : public KRTMultiLayoutView<PicturesElements> {
public:
    using KRTMultiLayoutView::KRTMultiLayoutView;
};

Ref<PicturesElements> PicturesTemplate(Build argAt, const KRTLayout& argLayout) {
    const Build screen = kit::PopupScreen(argAt, "pictures");
    const Build panel = kit::PopupPanel(screen, argLayout);
    panel.Text("title", FlowingWide(), kit::Title("Felts"));
    const Build window = panel.Add("window", FlowingWide(900));
    const Build notes = panel.Group(Flow::Row, "notes", FlowingWide());
    MemoryWatch::Parts watched;
    for (std::size_t i = 0; i < kNames.size(); ++i) {
        const auto picture = window.Put<RawImage>("picture", Fill(16), {.uv = {0.0f, 0.25f, 1.0f, 0.55f}});
        picture.Attach<KRTRawImageResourceLoader>({.resourceTexture = KRTStringBackedTextureAsset(kPaths[i])});
        if (i > 0) picture.Hidden();
        watched.pictures[i] = picture;
        watched.notes[i] = notes.Text("note", FlowingWide(), kit::Text({}, kit::kSoftInk));
    }
    window.Picture("frame", Fill(), {.sprite = "frame", .catchesTouches = false});
    panel.Attach<MemoryWatch>(watched);
    const auto choice = kit::Choice(panel, "choice", 520.0f);
    choice->Populate({kNames.begin(), kNames.end()}, 0);
    choice->onSelectionChanged = [pictures = watched.pictures](int argIndex) {
        for (std::size_t i = 0; i < pictures.size(); ++i)
            pictures[i]->GetNode().SetActive(static_cast<int>(i) == argIndex);
    };
    return screen.Attach<PicturesElements>(kit::PopupParts(screen));
}

const Template<PicturesView> kPictures = ScreenTemplate<PicturesView>("gallery/pictures", {PicturesTemplate});

const gallery::Page kPage("pictures", [](Build) {
    ScreenStage::Build(TheStage().Root());
    ScreenStage::onStarted = [] {
        KRTUIManager* ui = KRTUIManager::instance.Get();
        ui->ShowView(ui->InstantiateMultiLayoutUI(kPictures));
    };
});

}  // namespace
