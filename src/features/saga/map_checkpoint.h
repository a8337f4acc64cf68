#pragma once

#include "platform/draw/image.h"

namespace QDZ {

// A mark on a path across the screen. It is coloured when the player passes it, and hidden at the end.
class QDZWeeklyEventsMapCheckpoint : public Component {
public:
    static constexpr Color CHECKPOINT_COLOR_END{1.0f, 1.0f, 1.0f, 1.0f};

    struct Parts {
        Ref<RectNode> checkpointRect;
        Ref<Image> checkpointImage;
        float samplePointValue = 0.0f;  // position on the path, from 0 to 1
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
