#pragma once

#include "platform/base/curve.h"
#include "platform/base/tracked.h"

#include <string>
#include <vector>

namespace engine {

class Node;

// What a clip can move on a node. Positions are local; rotation is in degrees about z.
enum class Animated {
    PositionX,
    PositionY,
    PositionZ,
    AnchoredX,
    AnchoredY,
    RotationX,
    RotationY,
    RotationZ,
    Scale,
    ScaleX,
    ScaleY,
    ScaleZ,
    Width,
    Height,
    Red,
    Green,
    Blue,
    Alpha,   // of the node's canvas group; without one, of its graphic
    Active,  // above one half
};

// Curves that move nodes together, each found by its path below the player's node ("" is that node itself).
class AnimationClip : public Tracked {
public:
    struct Track {
        std::string path;
        Animated what;
        Curve curve;
    };

    AnimationClip(std::string argName, std::vector<Track> argTracks, bool argLoops = false);

    const std::string& Name() const { return name; }
    float Length() const { return length; }  // seconds, to the last key
    bool Loops() const { return loops; }

    // Puts everything below this node where the clip has it at this time. Missing nodes are passed over.
    void Pose(Node& argRoot, float argSeconds) const;

private:
    std::string name;
    std::vector<Track> tracks;
    float length = 0.0f;
    bool loops = false;
};

}  // namespace engine
