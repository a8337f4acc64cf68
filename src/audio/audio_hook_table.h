#pragma once

#include "audio/audio_hook.h"
#include "foundation/json.h"

#include <memory>
#include <set>
#include <string>

namespace KRT {

// The sounds of one part of the game by name, from a JSON resource. A subclass lists them:
//
//   struct ShopSounds : KRTAudioHookTable {
//       using KRTAudioHookTable::KRTAudioHookTable;
//       KRTAudioHook bell = Hook("bell");
//       KRTAudioHookArray steps = Hooks("steps");
//   };
//   auto sounds = KRTAudioHookTable::Load<ShopSounds>("config/shop_sounds");
//
//   {"bell": {"sound": "bell_small", "volume": 0.8, "pitchShift": 0.1, "maxInstances": 1, "keepInMemory": true},
//    "steps": {"sounds": "step", "volume": 0.5}}   all of step_1, step_2 and so on
//
// Sounds missing from the file are silent. Errors in the file are logged.
class KRTAudioHookTable : public Tracked {
public:
    template <typename Table>
    static std::unique_ptr<Table> Load(const std::string& argResource) {
        auto table = std::make_unique<Table>(argResource);
        table->EndReading();
        return table;
    }

    explicit KRTAudioHookTable(std::string argResource);
    KRTAudioHookTable(const KRTAudioHookTable&) = delete;
    KRTAudioHookTable& operator=(const KRTAudioHookTable&) = delete;

protected:
    KRTAudioHook Hook(const std::string& argName);
    KRTAudioHookArray Hooks(const std::string& argName);
    bool Flag(const std::string& argName);

private:
    const Json& Entry(const std::string& argName);
    KRTAudioHook MakeHook(const std::string& argName, const Json& argEntry, const std::string& argSound) const;
    void Report(const std::string& argName, const std::string& argFault) const;
    void EndReading();

    std::string resource;
    Json content;
    std::set<std::string> known;
};

}  // namespace KRT
