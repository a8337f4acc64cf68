#include "platform/scene/stage.h"

#include "platform/base/log_sink.h"
#include "platform/scene/camera.h"
#include "platform/scene/canvas.h"
#include "platform/scene/hooks.h"

#include <algorithm>
#include <exception>

namespace engine {

namespace {

Stage*& Current() {
    static Stage* stage = new Stage;  // never destroyed, because static objects may refer to nodes
    return stage;
}

// Insertion sort: the few elements are usually in order already, so nothing is moved and nothing allocated.
template <typename T>
const std::vector<T*>& InOrder(std::vector<T*>& argAll, bool (*argIsBefore)(const T&, const T&)) {
    for (std::size_t i = 1; i < argAll.size(); ++i) {
        for (std::size_t at = i; at > 0 && argIsBefore(*argAll[at], *argAll[at - 1]); --at)
            std::swap(argAll[at], argAll[at - 1]);
    }
    return argAll;
}

}  // namespace

Stage::Stage() : root(new Node("stage", nullptr)) {
    root->activeInTree = true;
}

Stage::~Stage() = default;

// --- Scenes ---

void Stage::RegisterScene(std::string argName, SceneBuilder argBuilder) {
    builders[std::move(argName)] = std::move(argBuilder);
}

void Stage::LoadScene(const std::string& argName) {
    requested.push_back(argName);
}

void Stage::UnloadScene(const std::string& argName) {
    if (Node* scene = SceneRoot(argName)) scene->Destroy();
    scenes.erase(argName);
}

Node* Stage::SceneRoot(const std::string& argName) const {
    const auto found = scenes.find(argName);
    return found == scenes.end() ? nullptr : found->second.Get();
}

void Stage::BuildRequestedScenes() {
    for (const std::string& name : std::exchange(requested, {})) {
        const auto found = builders.find(name);
        if (found == builders.end()) {
            log_sink::Write(LogLevel::Error, "There is no scene named " + name);
            continue;
        }
        Guard(name.c_str(), [&] {
            const HookPause pause;
            Node& scene = root->AddChild(name);
            scenes[name] = &scene;
            found->second(scene);
        });
        if (SceneRoot(name)) Guard("onSceneLoaded", [&] { onSceneLoaded.Trigger(name); });
    }
}

const std::vector<Camera*>& Stage::Cameras() const {
    return InOrder<Camera>(cameras, [](const Camera& argOne, const Camera& argOther) {
        return argOne.parts.order < argOther.parts.order;
    });
}

const std::vector<Canvas*>& Stage::Canvases() const {
    return InOrder<Canvas>(canvases, [](const Canvas& argOne, const Canvas& argOther) {
        const auto order = [](const Canvas& argCanvas) {
            const Camera* camera = argCanvas.parts.camera.Get();
            return std::pair(camera ? camera->parts.order : 0, argCanvas.parts.order);
        };
        return order(argOne) < order(argOther);
    });
}

Camera* Stage::MainCamera() const {
    for (Camera* camera : Cameras()) {
        if (camera->parts.isMain) return camera;
    }
    return nullptr;
}

// --- The frame ---

void Stage::Enlist(Component& argComponent) {
    if (!argComponent.started) toStart.push_back(&argComponent);
    if (argComponent.updatesEnabled && !argComponent.isListed) {
        argComponent.isListed = true;
        updated.push_back(&argComponent);
    }
}

void Stage::StartAndUpdate() {
    // Start may enable other components, which are then started in this frame, too.
    for (std::size_t i = 0; i < toStart.size(); ++i) {
        Component& component = *toStart[i];
        if (component.started || !component.running) continue;  // it is added again when it is enabled
        component.started = true;
        Hooks::Run(component, "Start", &Component::Start);
    }
    toStart.clear();
    RunUpdates([](Component& argComponent) { Hooks::Run(argComponent, "Update", &Component::Update); });
}

void Stage::LateUpdate() {
    RunUpdates([](Component& argComponent) { Hooks::Run(argComponent, "LateUpdate", &Component::LateUpdate); });
}

template <typename Hook>
void Stage::RunUpdates(Hook argHook) {
    bool anyLeft = false;
    for (std::size_t i = 0, count = updated.size(); i < count; ++i) {
        Component& component = *updated[i];
        if (component.running && component.updatesEnabled) {
            if (component.started) argHook(component);
        } else {
            component.isListed = false;
            updated[i] = nullptr;
            anyLeft = true;
        }
    }
    if (anyLeft) std::erase(updated, nullptr);
}

void Stage::Layout() {
    // RectChanged may request another layout. The limit is for components that do so every time: they continue in the
    // next frame.
    for (int round = 0; round < 8 && (!toLayOut.empty() || !resized.empty()); ++round) {
        for (std::size_t i = 0, count = toLayOut.size(); i < count; ++i) {
            RectNode& node = *toLayOut[i];
            node.isListedForLayout = false;
            if (node.IsActive()) node.RunPendingLayouts();
        }
        std::erase_if(toLayOut, [](const RectNode* argNode) { return !argNode->isListedForLayout; });
        ReportResized();
    }
}

void Stage::ReportResized() {
    for (std::size_t i = 0, count = resized.size(); i < count; ++i) {
        RectNode& node = *resized[i];
        node.isListedAsResized = false;
        if (!node.IsActive()) continue;  // it is listed again when it becomes active
        const Vec2 size = node.Size();
        if (size == node.reportedSize) continue;
        node.reportedSize = size;
        Hooks hooks;
        hooks.CollectComponents(node);
        hooks.CallRectChanged();
    }
    std::erase_if(resized, [](const RectNode* argNode) { return !argNode->isListedAsResized; });
}

void Stage::FreeLater(std::unique_ptr<Node> argNode) {
    if (argNode) destroyedNodes.push_back(std::move(argNode));
}

void Stage::FreeLater(std::unique_ptr<Component> argComponent) {
    destroyedComponents.push_back(std::move(argComponent));
}

void Stage::FreeDestroyed() {
    // Destructors may destroy more nodes and components.
    while (!destroyedNodes.empty() || !destroyedComponents.empty()) {
        ForgetDestroyed();
        const auto nodes = std::exchange(destroyedNodes, {});
        const auto components = std::exchange(destroyedComponents, {});
    }
}

void Stage::ForgetDestroyed() {
    const auto isDestroyed = [](const auto* argOne) { return argOne->IsDestroyed(); };
    std::erase_if(toStart, isDestroyed);
    std::erase_if(updated, isDestroyed);
    std::erase_if(toLayOut, isDestroyed);
    std::erase_if(resized, isDestroyed);
}

void Stage::LogCurrentException(const std::string& argWhat) {
    try {
        throw;
    } catch (const std::exception& error) {
        log_sink::Write(LogLevel::Error, "Exception in " + argWhat + ": " + error.what());
    } catch (...) {
        log_sink::Write(LogLevel::Error, "Exception in " + argWhat);
    }
}

// --- Waiting hooks ---

bool Stage::PostponeHooksIfPaused(Node& argNode) {
    if (hookPauses == 0) return false;
    waiting.push_back(&argNode);
    return true;
}

HookPause::HookPause() : exceptions(std::uncaught_exceptions()), begin(TheStage().waiting.size()) {
    ++TheStage().hookPauses;
}

HookPause::~HookPause() {
    Stage& stage = TheStage();
    if (std::uncaught_exceptions() > exceptions) {
        for (std::size_t i = stage.waiting.size(); i > begin; --i) RemoveAdded(*stage.waiting[i - 1]);
        stage.waiting.resize(begin);
    }
    if (--stage.hookPauses > 0) return;
    const std::vector<Node*> waiting = std::exchange(stage.waiting, {});
    Hooks hooks;
    for (Node* node : waiting) {
        if (node->destroyed) continue;
        if (node->activeInTree)
            hooks.CollectComponents(*node);
        else if (node->activeSelf && node->parent->activeInTree)
            hooks.SwitchAndCollectTree(*node, true);
    }
    hooks.WakeAndEnable();
}

void HookPause::RemoveAdded(Node& argNode) {
    if (!argNode.activeInTree) {
        argNode.Destroy();
        return;
    }
    for (std::size_t i = argNode.components.size(); i > 0; --i) {
        Component& component = *argNode.components[i - 1];
        if (!component.woken) component.DestroyComponent();
    }
}

// --- The one stage ---

Stage& TheStage() {
    return *Current();
}

void ResetStage() {
    Stage& old = *Current();
    old.Root().DestroyChildren();
    old.FreeDestroyed();
    Current() = new Stage;
    delete &old;
}

}  // namespace engine
