#include "features/saga/map_checkpoint.h"

namespace QDZ {

void QDZWeeklyEventsMapCheckpoint::Init(Vec2 argPosition, float argScaleFactor, Color argDefaultColor,
                                        Color argFilledColor) {
    filledColor = argFilledColor;
    GetCheckPointRect().SetAnchoredPosition(argPosition);
    GetCheckPointRect().SetSizeDelta(GetCheckPointRect().SizeDelta() * argScaleFactor);
    parts.checkpointImage->SetColor(argDefaultColor);
}

void QDZWeeklyEventsMapCheckpoint::EndCheckPoint() {
    parts.checkpointImage->SetColor(CHECKPOINT_COLOR_END);
    GetCheckPointRect().SetLocalScale({});
}

}  // namespace QDZ
