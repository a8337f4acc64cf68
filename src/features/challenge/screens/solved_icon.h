#pragma once

#include "assets/asset.h"
#include "features/challenge/archives.h"
#include "platform/draw/image.h"
#include "platform/draw/raw_image.h"
#include "platform/draw/texture.h"

namespace QDZ {

// Shows the status of the selected day as a picture beside its date.
class QDZDailyChallengeSolvedIcon : public Component {
public:
    virtual void SetStatus(const QDZDailyChallengeDayRecord& argRecord) = 0;
    virtual void UnloadResources() = 0;
};

class QDZDailyChallengeSolvedIconImage : public QDZDailyChallengeSolvedIcon {
public:
    struct Parts {
        Ref<Image> image;
        Picture solvedImage, solvedJeweledImage, unsolvedImage;
        Color unsolvedColor = {};
    };

    explicit QDZDailyChallengeSolvedIconImage(const Parts& argParts) : parts(argParts) {}

    void SetStatus(const QDZDailyChallengeDayRecord& argRecord) override;
    void UnloadResources() override {}

private:
    const Parts parts;
};

// Uses the pictures named in the manager's `uiImages`, and keeps only the visible one in memory.
class QDZDailyChallengeSolvedIconRawImage : public QDZDailyChallengeSolvedIcon {
public:
    struct Parts {
        Ref<RawImage> image;
    };

    explicit QDZDailyChallengeSolvedIconRawImage(const Parts& argParts) : parts(argParts) {}

    void SetStatus(const QDZDailyChallengeDayRecord& argRecord) override;
    void UnloadResources() override;

private:
    const Parts parts;
    KRTAssetPtr<Texture> dayStatusAsset;
};

}  // namespace QDZ
