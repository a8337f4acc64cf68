#pragma once

namespace QDZ {

// The occasions on which the leagues play a sound. The sounds are defined in QDZAudioHooks.
enum class LeaguesAudioType {
    None,
    NextButtonPressed,
    HubWindowAppear,
    GainPointsSounds,  // one for each point
    LosePointsSounds,
    PlayerPassSounds,  // one for each place climbed
    OpponentsReadySound,
    ResultsScreenPointsSound,
    NewTierPopupSound,
    NewTierClosePopupSound,
    VsAnimPlayersSounds,
    VsAnimPlayersShrink,
};

}  // namespace QDZ
