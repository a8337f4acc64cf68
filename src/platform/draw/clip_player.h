#pragma once

#include "platform/draw/clip.h"
#include "platform/scene/component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Plays animation clips on its node and the nodes below. Clips are identified by name.
class ClipPlayer : public UpdatedComponent {
public:
    struct Parts {
        std::shared_ptr<const AnimationClip> clip = {};
        bool playsAutomatically = true;
    };

    ClipPlayer() = default;
    explicit ClipPlayer(const Parts& argParts);

    // The default clip, which Play() plays if no name is given.
    const std::shared_ptr<const AnimationClip>& Clip() const { return own; }
    void SetClip(std::shared_ptr<const AnimationClip> argClip);
    bool playsAutomatically = true;  // the default clip, whenever the component is enabled
    float speed = 1.0f;

    // Replaces a clip of the same name.
    void AddClip(std::shared_ptr<const AnimationClip> argClip);
    std::shared_ptr<const AnimationClip> Find(std::string_view argName) const;

    // Both return false if there is no such clip.
    bool Play();
    bool Play(std::string_view argName, float argFromSeconds = 0.0f);
    void PlayAfterCurrent(std::string argName);  // after the current clip, or at once if there is none
    void Stop();                                 // leaves the nodes as they are
    bool IsPlaying() const { return playing != nullptr; }
    bool IsPlaying(std::string_view argName) const { return playing && playing->Name() == argName; }

    // Applies one moment of a clip without playing it: 0 is its beginning, 1 its end. Returns false for unknown names.
    bool Pose(std::string_view argName, float argNormalizedTime);

protected:
    void Enable() override;
    void Disable() override;
    void Update() override;

private:
    void Begin(std::shared_ptr<const AnimationClip> argClip, float argFromSeconds = 0.0f);

    std::shared_ptr<const AnimationClip> own;
    std::vector<std::shared_ptr<const AnimationClip>> clips;
    std::vector<std::string> next;
    std::shared_ptr<const AnimationClip> playing;
    float seconds = 0.0f;
};

}  // namespace engine
