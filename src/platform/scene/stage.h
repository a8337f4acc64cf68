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

// The tree that is shown now, and the scenes that stand in it. The main loop drives it; code above asks it for roots.
class Stage {
public:
    Stage();
    ~Stage();
    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

    // --- Scenes ---
    // A scene is a function that builds its nodes below the root it is given; no hook runs before all of them stand.
    using SceneBuilder = std::function<void(Node&)>;
    void RegisterScene(std::string argName, SceneBuilder argBuilder);
    // Built at the start of the next frame, on top of what runs; onSceneLoaded comes before that frame's updates.
    void LoadScene(const std::string& argName);
    void UnloadScene(const std::string& argName);
    Node* SceneRoot(const std::string& argName) const;  // null while it isn't loaded
    Listeners<const std::string&> onSceneLoaded;

    // The top of the tree, for what belongs to no scene.
    Node& Root() { return *root; }
    const Node& Root() const { return *root; }

    // Those that are on, in the order in which they draw.
    const std::vector<Camera*>& Cameras() const;
    const std::vector<Canvas*>& Canvases() const;
    Camera* MainCamera() const;  // the one that shows the table; null before there is one

    // --- The frame, in this order ---
    void BuildRequestedScenes();
    void StartAndUpdate();  // starts that are due, then updates
    void LateUpdate();      // after the managers
    void Layout();          // places layout groups and tells of changed rectangles
    void FreeDestroyed();

    // Runs a callback of someone else's so that an exception ends it, is logged, and the frame goes on.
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

    void Enlist(Component& argComponent);  // for its start and its updates
    bool Postpones(Node& argNode);         // notes the node while hooks wait
    void Bury(std::unique_ptr<Node> argNode);
    void Bury(std::unique_ptr<Component> argComponent);
    void TellOfResized();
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

// While one lives, new nodes and components wait with their hooks; when the last ends, they run as if everything had
// been added at once. If it ends by an exception, what was added goes again.
class HookPause {
public:
    HookPause();
    ~HookPause();
    HookPause(const HookPause&) = delete;
    HookPause& operator=(const HookPause&) = delete;

private:
    static void RemoveAdded(Node& argNode);

    int exceptions;
    std::size_t begin;  // of what has waited since
};

// The program's one stage. Tests make a fresh one for each test with ResetStage().
Stage& TheStage();
void ResetStage();

}  // namespace engine
