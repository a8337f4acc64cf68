#include "audio/audio_hook_table.h"

#include "foundation/logger.h"
#include "platform/audio/audio_clip.h"
#include "platform/files/asset_folder.h"

#include <algorithm>
#include <array>
#include <unordered_map>

namespace KRT {

namespace {

// Hooks with the same sound share one clip, even across tables. Hooks with keepInMemory share a separate one, because
// the other is unloaded when it is not used for a while.
std::shared_ptr<AudioClip> FindClip(const std::string& argSound, bool argIsKept) {
    static std::array<std::unordered_map<std::string, std::weak_ptr<AudioClip>>, 2> clips;
    std::weak_ptr<AudioClip>& known = clips[argIsKept][argSound];
    std::shared_ptr<AudioClip> clip = known.lock();
    if (clip) return clip;
    const std::string path = Resources().Find("sounds/" + argSound);
    if (path.empty()) return nullptr;
    clip = AudioClip::FromFile(path);
    known = clip;
    return clip;
}

}  // namespace

KRTAudioHookTable::KRTAudioHookTable(std::string argResource) : resource(std::move(argResource)) {
    std::string error = "there is no such file";
    const std::string path = Resources().Find(resource);
    if (auto read = path.empty() ? std::nullopt : Json::ReadFile(path, &error)) {
        content = std::move(*read);
    } else {
        KRTLogger::LogErrorFormat("Cannot load the sounds of {0}: {1}", resource, error);
    }
}

KRTAudioHook KRTAudioHookTable::Hook(const std::string& argName) {
    const Json& entry = Entry(argName);
    return entry.IsNull() ? KRTAudioHook() : MakeHook(argName, entry, entry["sound"].AsString());
}

KRTAudioHookArray KRTAudioHookTable::Hooks(const std::string& argName) {
    const Json& entry = Entry(argName);
    if (entry.IsNull()) return {};
    std::vector<KRTAudioHook> hooks;
    const std::string first = entry["sounds"].AsString() + "_";
    do {
        hooks.push_back(MakeHook(argName, entry, first + std::to_string(hooks.size() + 1)));
    } while (!Resources().Find("sounds/" + first + std::to_string(hooks.size() + 1)).empty());
    return KRTAudioHookArray(std::move(hooks));
}

bool KRTAudioHookTable::Flag(const std::string& argName) {
    const Json& entry = Entry(argName);
    if (!entry.IsNull() && !entry.IsBool()) Report(argName, "must be true or false");
    return entry.AsBool();
}

const Json& KRTAudioHookTable::Entry(const std::string& argName) {
    known.insert(argName);
    return content[argName];
}

KRTAudioHook KRTAudioHookTable::MakeHook(const std::string& argName, const Json& argEntry,
                                         const std::string& argSound) const {
    constexpr std::array kFields = {"sound", "sounds", "volume", "pitchShift", "maxInstances", "keepInMemory"};
    for (const auto& [field, value] : argEntry.Members()) {
        const bool isKnown = std::find(kFields.begin(), kFields.end(), field) != kFields.end();
        if (!isKnown) Report(argName, "has an unknown field " + field);
    }
    const bool isKept = argEntry["keepInMemory"].AsBool();
    KRTAudioHook hook(FindClip(argSound, isKept), isKept);
    if (!hook.clip) Report(argName, "has an unknown sound: " + argSound);
    hook.volume = argEntry["volume"].AsFloat(1.0f);
    if (hook.volume == 0.0f) hook.volume = 1.0f;  // 0 means the default: a silent sound has no entry
    hook.pitchShift = argEntry["pitchShift"].AsFloat();
    hook.maxInstances = argEntry["maxInstances"].AsInt();
    return hook;
}

void KRTAudioHookTable::Report(const std::string& argName, const std::string& argFault) const {
    KRTLogger::LogErrorFormat("{0}: {1} {2}", resource, argName, argFault);
}

void KRTAudioHookTable::EndReading() {
    for (const auto& [name, entry] : content.Members()) {
        if (!known.contains(name)) Report(name, "is not a sound of this table");
    }
    content = nullptr;
    known.clear();
}

}  // namespace KRT
