#include "audio/audio_request.h"

#include "audio/audio_manager.h"

namespace KRT {

void KRTAudioRequest::StopAndComplete() {
    if (KRTAudioManager::instance) KRTAudioManager::instance->StopRequest(*this, true);
}

}  // namespace KRT
