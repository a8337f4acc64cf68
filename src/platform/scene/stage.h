#pragma once

#include "platform/base/callback.h"
#include "platform/scene/rect_node.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class UpdatedComponent;

// The tree that is shown now, and the scenes that stand in it. The main loop drives it; code above asks it for roots.
class Stage {
public:
    Stage();
    ~Stage();

    // --- Scenes ---
    // A scene is a function that builds its nodes below the root it is given.
    using SceneBuilder = std::function<void(Node&)>;
    void RegisterScene(std::string argName, SceneBuilder argBuilder);
    // Built at the start of the next frame, on top of what runs; onSceneLoaded comes before that frame's updates.
    void LoadScene(const std::string& argName);
    void UnloadScene(const std::string& argName);
    Node* SceneRoot(const std::string& argName) const;
    Callback<void(const std::string&)> onSceneLoaded;

    // The top of the tree, for what belongs to no scene.
    Node& Root() { return *root; }

    // --- The frame, in this order ---
    void BuildRequestedScenes();
    void StartAndUpdate();   // starts that are due, then updates
    void LateUpdate();       // after the managers
    void Layout();           // places layout groups and reports changed rectangles
    void FreeDestroyed();

    // Runs a callback of someone else's so that an exception ends it, is logged, and the frame goes on.
    static void Guard(const char* argWhat, const std::function<void()>& argCall);

private:
    friend class Node;
    friend class Component;

    std::unique_ptr<Node> root;
    std::map<std::string, SceneBuilder> builders;
    std::map<std::string, Ref<Node>> scenes;
    std::vector<std::string> requested;
    std::vector<Ref<Component>> toStart;
    std::vector<Ref<UpdatedComponent>> updated;
    std::vector<std::unique_ptr<Node>> destroyedNodes;
    std::vector<std::unique_ptr<Component>> destroyedComponents;
};

// While one lives, new nodes and components wait with their hooks; when the last ends, they run as if the whole tree had
// been added at once.
class HookPause {
public:
    HookPause();
    ~HookPause();
    HookPause(const HookPause&) = delete;
    HookPause& operator=(const HookPause&) = delete;
};

// The program's one stage. Tests make a fresh one for each test with ResetStage().
Stage& TheStage();
void ResetStage();

}  // namespace engine
