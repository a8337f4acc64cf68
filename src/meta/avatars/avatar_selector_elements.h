#pragma once

#include "meta/avatars/avatar_definition.h"
#include "meta/avatars/carousel_scroller.h"
#include "platform/base/curve.h"
#include "platform/draw/image.h"
#include "platform/scene/canvas_group.h"
#include "platform/text/label.h"
#include "ui/multi_layout_element.h"
#include "ui/tmp_button.h"

#include <optional>
#include <vector>

namespace QDZ {

class QDZAvatarSelectorCell : public KRTScrollListCell {
public:
    struct Parts {
        Ref<Image> avatarImage;
        Ref<Node> cellBgImage;  // scaled without moving its neighbours
        Ref<CanvasGroup> canvasGroup;
    };
    explicit QDZAvatarSelectorCell(const Parts& argParts) : parts(argParts) {}

    void SetImage(std::shared_ptr<const Sprite> argAvatar) { parts.avatarImage->SetSprite(std::move(argAvatar)); }
    void SetScale(float argScale) { parts.cellBgImage->SetLocalScale({argScale, argScale, 1.0f}); }
    void SetAlpha(float argAlpha) { parts.canvasGroup->SetAlpha(argAlpha); }

private:
    const Parts parts;
};

// One layout of the screen on which the player chooses a picture: the pictures in a carousel, and the name below.
class QDZAvatarSelectorElements : public KRTMultiLayoutElementBase, public QDZICarouselScrollerDelegate {
public:
    enum class MoveDirection { Left = -1, Right = 1 };

    struct Parts {
        KRTMultiLayoutElementBase::Parts screen;
        Template<QDZAvatarSelectorCell> cellPrefab;
        float cellSize = 0.0f;
        Ref<QDZCarouselScroller> carousel;
        Ref<Label> titleText = {}, headerText = {};
        Ref<Node> editNameContainer = {};
        Ref<Label> editNameText;
        Ref<KRTTMPButton> doneButton, editNameButton, closeButton;
        float sideTouchAreaSizeRatio = 0.3f;  // part of the width at each side where a tap moves the carousel
        Curve cellScaleCurve = Curve::Linear({{.time = 0.0f, .value = 1.0f}, {.time = 1.0f, .value = 0.0f}});
        Curve cellAlphaCurve = Curve::Linear({{.time = 0.0f, .value = 1.0f}, {.time = 1.0f, .value = 0.0f}});
        float carouselSlideTweenTime = 0.25f;
        KRTTweenEasing carouselSlideTweenType = KRTTweenEasing::QuadOut;
    };
    explicit QDZAvatarSelectorElements(const Parts& argParts)
        : KRTMultiLayoutElementBase(argParts.screen), parts(argParts) {}

    void SetAvatars(const std::vector<QDZAvatarDefinition>& argAvatars) { avatars = argAvatars; }
    void Init(int argStartingDataIndex);
    void DoUpdate();

    // The index of the selected picture: the one in the middle, or the one that is moving there.
    void SetLastKnownDataIndex(int argDataIndex, bool argPlaySound);
    // With argPlayTickSound, a sound is played for each picture that passes the middle.
    void JumpToDataIndex(int argDataIndex, float argSeconds, KRTTweenEasing argEasing, bool argPlayTickSound = false);
    const QDZAvatarDefinition* ChosenAvatar() const;  // null if there are no avatars
    bool ShouldBlockFrameRateLimiter() const { return parts.carousel->IsMoving(); }

    Callback<void(int)> onLastKnownIndexChanged;

    int GetNumberOfCells(KRTScrollList&) override { return static_cast<int>(avatars.size()); }
    float GetCellViewSize(KRTScrollList&, int) override { return parts.cellSize; }
    Ref<KRTScrollListCell> GetCellView(KRTScrollList& argList, int argDataIndex, int argCellIndex) override;
    void DecorateCellView(KRTScrollListCell& argCell, float argDistance) override;

    const Parts parts;

protected:
    void Enable() override;

private:
    void OnCarouselClicked(const PointerEvent& argEvent);
    void OnMoveArrowTapped(MoveDirection argDirection);

    std::vector<QDZAvatarDefinition> avatars;
    int lastKnownDataIndex = -1;
    std::optional<int> tickedCell;  // the last cell in the middle, during a movement with ticks
};

}  // namespace QDZ
