#pragma once

namespace QDZ {

// When the leagues make a sound; which one it is stands in QDZAudioHooks.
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
