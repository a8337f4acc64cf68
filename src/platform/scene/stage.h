#pragma once

#include "platform/base/listeners.h"
#include "platform/scene/rect_node.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Camera;
class Canvas;

// The tree of all current nodes, and the scenes in it. Updated by the main loop.
class Stage {
public:
    Stage();
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    // --- Scenes ---
    // A scene is a function that creates its nodes below a given root. No hook is called before all of them exist.
    using SceneBuilder = std::function<void(Node&)>;
    void RegisterScene(std::string argName, SceneBuilder argBuilder);
    // Creates the scene at the start of the next frame, without removing others. onSceneLoaded is called before that
    // frame's updates.
    void LoadScene(const std::string& argName);
    void UnloadScene(const std::string& argName);
    Node* SceneRoot(const std::string& argName) const;  // null if it is not loaded
    Listeners<const std::string&> onSceneLoaded;

    // The root of the tree, for nodes that belong to no scene.
    Node& Root() { return *root; }
    const Node& Root() const { return *root; }

    // Active cameras and canvases, in the order in which they are drawn.
    const std::vector<Camera*>& Cameras() const;
    const std::vector<Canvas*>& Canvases() const;
    Camera* MainCamera() const;  // the one that shows the table; null before there is one

    // --- The frame, in this order ---
    void BuildRequestedScenes();
    void StartAndUpdate();  // calls Start where it is due, then Update
    void LateUpdate();      // after the managers
    void Layout();          // runs pending layouts and calls RectChanged
    void FreeDestroyed();

    // Calls argCall and logs any exception, so that the frame continues.
    template <typename Call>
    static void Guard(const char* argWhat, Call&& argCall) {
        try {
            argCall();
        } catch (...) {
            LogCurrentException(argWhat);
        }
    }
    static void LogCurrentException(const std::string& argWhat);

private:
    friend class Camera;
    friend class Canvas;
    friend class Component;
    friend class HookPause;
    friend class Node;
    friend class RectNode;

    void Enlist(Component& argComponent);       // for Start and Update
    bool PostponeHooksIfPaused(Node& argNode);  // true while hooks are paused; the node is then added to `waiting`
    void FreeLater(std::unique_ptr<Node> argNode);
    void FreeLater(std::unique_ptr<Component> argComponent);
    void ReportResized();
    bool IsLayoutDue() const { return !toLayOut.empty() && !isLayingOut; }
    void ForgetDestroyed();

    template <typename Hook>
    void RunUpdates(Hook argHook);

    std::unique_ptr<Node> root;
    std::map<std::string, SceneBuilder> builders;
    std::map<std::string, Ref<Node>> scenes;
    std::vector<std::string> requested;

    std::vector<Component*> toStart;
    std::vector<Component*> updated;
    mutable std::vector<Camera*> cameras;
    mutable std::vector<Canvas*> canvases;

    std::vector<RectNode*> toLayOut;  // active ones
    std::vector<RectNode*> resized;
    bool isLayingOut = false;

    int hookPauses = 0;
    std::vector<Node*> waiting;  // for their hooks

    std::vector<std::unique_ptr<Node>> destroyedNodes;
    std::vector<std::unique_ptr<Component>> destroyedComponents;
};

// While a HookPause exists, the hooks of new nodes and components are postponed. They are called when the last one is
// destroyed, as if everything had been added at once. If an exception ends a HookPause, everything that was added
// during it is removed.
class HookPause {
public:
    HookPause();
    ~HookPause();
    HookPause(const HookPause&) = delete;
    HookPause& operator=(const HookPause&) = delete;

private:
    static void RemoveAdded(Node& argNode);

    int exceptions;
    std::size_t begin;  // index in `waiting` of the first node since its construction
};

// Returns the program's only stage. Tests create a new one for each test with ResetStage().
Stage& TheStage();
void ResetStage();

}  // namespace engine
