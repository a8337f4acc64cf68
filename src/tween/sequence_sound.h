#pragma once

namespace KRT {

// A sound that was started with a group of tweeners and may have to end with it. Audio requests are ones.
class KRTISequenceSound {
public:
    virtual ~KRTISequenceSound() = default;
    virtual float RemainingDelay() const = 0;  // seconds until it is heard; 0 once it sounds
    virtual void StopAndComplete() = 0;
};

}  // namespace KRT
