#include "gallery/gallery.h"

#include "gallery/text_report.h"
#include "platform/draw/image.h"
#include "platform/files/files.h"
#include "platform/program/command_line.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/template.h"
#include "screens/screen_stage.h"

#include <cstdio>
#include <map>

using namespace engine;

namespace gallery {

namespace {

std::map<std::string, Page::Builder>& Pages() {
    static std::map<std::string, Page::Builder> pages;
    return pages;
}

}  // namespace

Page::Page(std::string argName, Builder argBuilder) {
    Pages().emplace(std::move(argName), std::move(argBuilder));
}

namespace {

// Shows a screen as in the game, and any other template on the felt.
void ShowTemplate(const std::string& argName, const Build& argAt) {
    KRT::KRTUIManager& ui = *KRT::KRTUIManager::instance;
    const auto screen = ui.InstantiateMultiLayoutUI<KRT::KRTMultiLayoutUIBase>(argName);
    if (!screen) {
        templates::FindAny(argName)(argAt);
    } else if (auto* view = dynamic_cast<KRT::KRTIPresentableUIView*>(screen.Get())) {
        ui.ShowView(view);
    }
}

// Returns the page with this name, otherwise a page that shows the template with this name. Null if there is neither.
Page::Builder Find(const std::string& argName) {
    const auto page = Pages().find(argName);
    if (page != Pages().end()) return page->second;
    if (!templates::FindAny(argName)) return nullptr;
    return [argName](Build argAt) {
        QDZ::ScreenStage::Build(TheStage().Root());
        QDZ::ScreenStage::onStarted = [=] { ShowTemplate(argName, argAt); };
    };
}

void List() {
    for (const auto& [name, builder] : Pages()) std::printf("%s\n", name.c_str());
    for (const std::string& name : templates::Names()) std::printf("%s\n", name.c_str());
}

void Show(const Page::Builder& argPage) {
    Node& root = TheStage().Root();
    Camera& camera = root.AddChild("camera").Add<Camera>(Camera::Parts{});
    const Build canvas(root.AddRectChild("canvas").Add<Canvas>(Canvas::Parts{.camera = &camera}).GetNode());
    canvas.Put<Image>("felt", Fill(), {.color = Color::Hex(0x1D525B)});
    const HookPause pause;
    argPage(canvas);
}

int Main(int argCount, char** argValues) {
    std::optional<CommandLine> line = CommandLine::Read(argCount, argValues);
    if (!line) return 2;
    if (line->wantsHelp || line->words.size() > 1) {
        std::fprintf(line->wantsHelp ? stdout : stderr,
                     "gallery              lists the pages\ngallery PAGE [options]\n%s", CommandLine::Help());
        return line->wantsHelp ? 0 : 2;
    }
    QDZ::RegisterStandardTemplates();  // the other templates require a game, see game_screen_page.cpp
    if (line->words.empty()) {
        List();
        return 0;
    }
    const Page::Builder page = Find(line->words[0]);
    if (!page) {
        std::fprintf(stderr, "There is no page %s. Available pages:\n", line->words[0].c_str());
        List();
        return 2;
    }
    const TemporaryDirectory data;  // protects the player's own data
    if (line->data.empty()) line->data = data.Path();
    return RunProgram(*line, [&] {
        Show(page);
        if (line->frames > 1 && !line->png.empty()) TheStage().Root().Add<TextReport>(line->frames - 1);
    });
}

}  // namespace

}  // namespace gallery

int main(int argCount, char** argValues) {
    return gallery::Main(argCount, argValues);
}
