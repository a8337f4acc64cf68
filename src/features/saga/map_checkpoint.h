#pragma once

#include "platform/draw/image.h"

namespace QDZ {

// A mark on a path that is drawn across a screen: it takes on colour as the player passes, and goes at the end.
class QDZWeeklyEventsMapCheckpoint : public Component {
public:
    static constexpr Color CHECKPOINT_COLOR_END{1.0f, 1.0f, 1.0f, 1.0f};

    struct Parts {
        Ref<RectNode> checkpointRect;
        Ref<Image> checkpointImage;
        float samplePointValue = 0.0f;  // share of the path
    };

    explicit QDZWeeklyEventsMapCheckpoint(const Parts& argParts) : parts(argParts) {}

    void Init(Vec2 argPosition, float argScaleFactor, Color argDefaultColor, Color argFilledColor);
    void CheckPointAchieved() { parts.checkpointImage->SetColor(filledColor); }
    void EndCheckPoint();
    RectNode& GetCheckPointRect() const { return *parts.checkpointRect; }
    float SamplePointValue() const { return parts.samplePointValue; }

private:
    const Parts parts;
    Color filledColor;
};

}  // namespace QDZ
