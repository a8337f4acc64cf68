#pragma once

#include "platform/base/curve.h"
#include "platform/base/tracked.h"

#include <string>
#include <vector>

namespace engine {

class Node;

// Properties of a node that a clip can animate. Positions are local, rotations in degrees.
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
    Active,  // active while the value is above 0.5
};

// Curves that animate several nodes together. Each node is found by its path below the player's node; an empty path is
// that node itself.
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

    // Applies the clip's values at this time to argRoot and the nodes below it. Missing nodes are skipped.
    void Pose(Node& argRoot, float argSeconds) const;

private:
    std::string name;
    std::vector<Track> tracks;
    float length = 0.0f;
    bool loops = false;
};

}  // namespace engine
