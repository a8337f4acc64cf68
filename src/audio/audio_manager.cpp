#include "audio/audio_manager.h"

#include "audio/audio_hook_set.h"
#include "foundation/logger.h"
#include "platform/audio/audio_clip.h"
#include "platform/audio/mixer.h"

#include <algorithm>

namespace KRT {

namespace {

template <typename Call>
bool Try(Call argCall) {
    try {
        argCall();
        return true;
    } catch (const std::exception& failure) {
        KRTLogger::LogError(failure.what());
        return false;
    }
}

}  // namespace

// --- Playing ---

std::shared_ptr<KRTAudioRequest> KRTAudioManager::PlayAudioHook(const KRTAudioHook* argHook, Action argOnPlayed,
                                                                float argDelay, int argTimes) {
    if (!IsAudioEnabled() || !CanPlayAudioHook(argHook)) {
        argOnPlayed();
        return nullptr;
    }
    std::erase_if(pendingTimeouts, [=](const IdleHook& argIdle) { return argIdle.hook == argHook; });

    auto request = std::make_shared<KRTAudioRequest>(*argHook, std::move(argOnPlayed), argDelay, argTimes);
    requestsToAdd.push_back(request);
    if (argDelay <= 0.0f) DoPlayRequest(*request);
    return request;
}

bool KRTAudioManager::CanPlayAudioHook(const KRTAudioHook* argHook) const {
    if (!argHook || !argHook->clip) return false;
    return !argHook->LimitInstances() || CountRequests(*argHook) < argHook->maxInstances;
}

void KRTAudioManager::PreloadAudioHook(const KRTAudioHook* argHook, bool argLoadIfSoundDisabled) const {
    if (argHook && (argLoadIfSoundDisabled || IsAudioEnabled())) argHook->LoadClip();
}

int KRTAudioManager::CountRequests(const KRTAudioHook& argHook) const {
    return CountRequests([&](const KRTAudioHook* argOne) { return argOne == &argHook; });
}

int KRTAudioManager::CountRequests(const std::function<bool(const KRTAudioHook*)>& argMatches) const {
    int count = 0;
    for (const Requests* list : {&activeRequests, &requestsToAdd}) {
        for (const auto& request : *list) count += !request->IsCompleted() && argMatches(request->RequestedHook());
    }
    return count;
}

void KRTAudioManager::DoPlayRequest(KRTAudioRequest& argRequest) {
    const KRTAudioHook* hook = argRequest.RequestedHook();
    if (!hook) return;
    Voice& voice = *argRequest.voice;
    voice.SetClip(hook->clip);
    voice.SetVolume(hook->volume);
    voice.SetPitch(hook->Pitch());
    voice.SetLooping(argRequest.timesToPlay == KRTAudioHook::INFINITE_LOOP || argRequest.timesToPlay > 1);
    if (argRequest.remainingDelay > 0.0f) {
        voice.PlayAt(TheMixer().Time() + argRequest.remainingDelay);
    } else {
        voice.Play();
    }
    if (argRequest.timesToPlay > 1) {
        // Looping is switched off halfway through the last pass, so that a slow frame neither drops nor adds a pass.
        // After a delay it is switched off earlier, by the time until the scheduled start.
        const float pass = hook->clip->Length() / std::max(voice.Pitch(), 0.01f);
        argRequest.timeRemainingUntilLoopClear =
            std::min(argRequest.remainingDelay, 0.0f) + pass * (static_cast<float>(argRequest.timesToPlay) - 0.5f);
    }
    argRequest.remainingDelay = 0.0f;
}

// --- Every frame ---

void KRTAudioManager::DoUpdate(KRTTimeVals argTimeVals) {
    UnloadIdleHooks(argTimeVals.deltaRealTime);
    activeRequests.insert(activeRequests.end(), requestsToAdd.begin(), requestsToAdd.end());
    requestsToAdd.clear();
    std::erase_if(activeRequests, [](const auto& argRequest) { return argRequest->IsCompleted(); });

    for (std::size_t i = 0; i < activeRequests.size(); ++i) {
        const std::shared_ptr<KRTAudioRequest> request = activeRequests[i];
        if (request->IsCompleted()) continue;
        // If playing fails, the callback is still called, so that a caller waiting for it continues.
        const bool hasSucceeded = Try([&] { UpdateRequest(*request, argTimeVals.deltaRealTime); });
        if (!hasSucceeded) Try([&] { OnRequestCompleted(*request, true); });
    }
}

void KRTAudioManager::UnloadIdleHooks(float argSeconds) {
    std::erase_if(pendingTimeouts, [=](IdleHook& argIdle) {
        argIdle.seconds += argSeconds;
        if (argIdle.hook && argIdle.seconds <= audioUnloadTimeoutDuration) return false;
        if (argIdle.hook) argIdle.hook->UnloadClip();
        return true;
    });
}

void KRTAudioManager::UpdateRequest(KRTAudioRequest& argRequest, float argSeconds) {
    if (argRequest.remainingDelay > 0.0f) {
        argRequest.remainingDelay -= argSeconds;
        if (argRequest.remainingDelay > DELAYED_AUDIO_SCHEDULE_TIME) return;
        DoPlayRequest(argRequest);
    }
    if (argRequest.timesToPlay == KRTAudioHook::INFINITE_LOOP) return;
    if (argRequest.timesToPlay > 1) {
        argRequest.timeRemainingUntilLoopClear -= argSeconds;
        if (argRequest.timeRemainingUntilLoopClear > 0.0f) return;
        argRequest.voice->SetLooping(false);
        argRequest.timesToPlay = 0;
    } else if (!argRequest.voice->IsPlaying()) {
        OnRequestCompleted(argRequest, true);
    }
}

// The callback is called last, since it may play the same sound again.
void KRTAudioManager::OnRequestCompleted(KRTAudioRequest& argRequest, bool argCallComplete) {
    if (argRequest.IsCompleted()) return;
    const Action onAudioHookPlayed = std::exchange(argRequest.onAudioHookPlayed, nullptr);
    argRequest.voice = nullptr;
    argRequest.remainingDelay = 0.0f;
    argRequest.timesToPlay = 0;

    const KRTAudioHook* hook = argRequest.RequestedHook();
    if (hook && !hook->keepInMemory && CountRequests(*hook) == 0) pendingTimeouts.push_back({hook});
    if (argCallComplete) onAudioHookPlayed();
}

// --- Stopping ---

void KRTAudioManager::StopRequest(const std::shared_ptr<KRTAudioRequest>& argRequest, bool argCallComplete) {
    if (argRequest) StopRequest(*argRequest, argCallComplete);
}

void KRTAudioManager::StopRequest(KRTAudioRequest& argRequest, bool argCallComplete) {
    OnRequestCompleted(argRequest, argCallComplete);
}

void KRTAudioManager::StopRequestsForAudioHook(const KRTAudioHook& argHook, bool argCallComplete) {
    for (const auto& request : AllRequests()) {
        if (request->RequestedHook() == &argHook) OnRequestCompleted(*request, argCallComplete);
    }
}

void KRTAudioManager::StopAllAudio(bool argCallComplete) {
    for (const auto& request : AllRequests()) OnRequestCompleted(*request, argCallComplete);
}

KRTAudioManager::Requests KRTAudioManager::AllRequests() const {
    Requests all = requestsToAdd;
    all.insert(all.end(), activeRequests.begin(), activeRequests.end());
    return all;
}

// --- Sets ---

std::shared_ptr<KRTAudioRequest> KRTAudioManager::PlayAudioHookSet(const KRTAudioHookSet& argSet, Action argOnPlayed,
                                                                   float argDelay, int argTimes) {
    if (!IsAudioEnabled() || !CanPlayFromAudioHookSet(argSet)) {
        argOnPlayed();
        return nullptr;
    }
    const float delay = std::max(GetCurrentMinimumDelayForAudioHookSet(argSet), argDelay);
    return PlayAudioHook(argSet.SelectNextElement(), std::move(argOnPlayed), delay, argTimes);
}

bool KRTAudioManager::CanPlayFromAudioHookSet(const KRTAudioHookSet& argSet) const {
    if (argSet.audioHooks.empty()) return false;
    if (argSet.maxInstances <= 0) return true;
    return CountRequests([&](const KRTAudioHook* argHook) { return argSet.Contains(argHook); }) < argSet.maxInstances;
}

float KRTAudioManager::GetCurrentMinimumDelayForAudioHookSet(const KRTAudioHookSet& argSet) const {
    const float spacing = argSet.minDelayBetweenInstances;
    if (spacing <= 0.0f) return 0.0f;
    const auto isMeant = [&](const auto& argRequest) {
        return !argRequest->IsCompleted() && argSet.Contains(argRequest->RequestedHook());
    };
    const auto added = std::count_if(requestsToAdd.begin(), requestsToAdd.end(), isMeant);
    if (added > 0) return spacing * static_cast<float>(added);

    float sinceLast = spacing;
    for (const auto& request : activeRequests) {
        if (isMeant(request)) sinceLast = std::min(sinceLast, request->voice->Position());
    }
    return spacing - sinceLast;
}

}  // namespace KRT
