#pragma once

namespace KRT {

// A sound that belongs to a group of tweeners and can be stopped with it. Implemented by KRTAudioRequest.
class KRTISequenceSound {
public:
    virtual ~KRTISequenceSound() = default;
    virtual float RemainingDelay() const = 0;  // in seconds; 0 once the sound is playing or scheduled
    virtual void StopAndComplete() = 0;
};

}  // namespace KRT
