#include "platform/draw/clip_player.h"

#include "platform/base/clock.h"
#include "platform/scene/node.h"

#include <algorithm>
#include <cmath>

namespace engine {

ClipPlayer::ClipPlayer(const Parts& argParts) : playsAutomatically(argParts.playsAutomatically) {
    SetClip(argParts.clip);
}

void ClipPlayer::SetClip(std::shared_ptr<const AnimationClip> argClip) {
    own = std::move(argClip);
    if (own) AddClip(own);
}

void ClipPlayer::AddClip(std::shared_ptr<const AnimationClip> argClip) {
    const auto same = std::find_if(clips.begin(), clips.end(),
                                   [&](const auto& argOther) { return argOther->Name() == argClip->Name(); });
    if (same != clips.end())
        *same = std::move(argClip);
    else
        clips.push_back(std::move(argClip));
}

std::shared_ptr<const AnimationClip> ClipPlayer::Find(std::string_view argName) const {
    for (const auto& clip : clips) {
        if (clip->Name() == argName) return clip;
    }
    return nullptr;
}

bool ClipPlayer::Play() {
    return own && Play(own->Name());
}

bool ClipPlayer::Play(std::string_view argName, float argFromSeconds) {
    std::shared_ptr<const AnimationClip> clip = Find(argName);
    if (!clip) return false;
    next.clear();
    Begin(std::move(clip), argFromSeconds);
    return true;
}

void ClipPlayer::PlayAfterCurrent(std::string argName) {
    if (playing)
        next.push_back(std::move(argName));
    else
        Play(argName);
}

void ClipPlayer::Stop() {
    playing = nullptr;
    next.clear();
}

bool ClipPlayer::Pose(std::string_view argName, float argNormalizedTime) {
    const std::shared_ptr<const AnimationClip> clip = Find(argName);
    if (clip) clip->Pose(GetNode(), argNormalizedTime * clip->Length());
    return clip != nullptr;
}

void ClipPlayer::Enable() {
    if (playsAutomatically) Play();
}

void ClipPlayer::Disable() {
    Stop();
}

void ClipPlayer::Begin(std::shared_ptr<const AnimationClip> argClip, float argFromSeconds) {
    playing = std::move(argClip);
    seconds = argFromSeconds;
    playing->Pose(GetNode(), seconds);
}

void ClipPlayer::Update() {
    if (!playing) return;
    seconds += Clock().RealDelta() * Clock().timeScale * speed;
    // Applying the clip may disable this player or start another clip.
    const std::shared_ptr<const AnimationClip> clip = playing;
    const bool hasEnded = !clip->Loops() && seconds >= clip->Length();
    clip->Pose(GetNode(), clip->Loops() && clip->Length() > 0.0f ? std::fmod(seconds, clip->Length()) : seconds);
    if (!hasEnded || playing != clip) return;
    playing = nullptr;
    while (!playing && !next.empty()) {
        std::shared_ptr<const AnimationClip> following = Find(next.front());
        next.erase(next.begin());
        if (following) Begin(std::move(following));
    }
}

}  // namespace engine
