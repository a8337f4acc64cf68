#pragma once

#include "foundation/event.h"
#include "platform/draw/image.h"
#include "platform/scene/camera.h"
#include "platform/text/label.h"
#include "platform/ui/selectable.h"

#include <cstddef>
#include <vector>

namespace QDZ {

// A button in the world, on contents that can be scrolled. It receives drags and reports them as events, so that the
// scroller can decide whether a press still counts as a click. Its touch area is its rectangle.
class QDZWorldSpaceButton2D : public Component,
                              public PointerDownHandler,
                              public PointerUpHandler,
                              public PointerEnterHandler,
                              public PointerExitHandler,
                              public PointerClickHandler,
                              public DragHandler {
public:
    enum class ButtonState { Normal = 0, Highlighted = 1, Pressed = 2, Disabled = 3, Selected = 4 };

    // Images and texts that are tinted by the state of the button.
    struct TargetSprite {
        Ref<Image> spriteRenderer = {};
        ColorBlock colorBlock = {};
    };
    struct TargetText {
        Ref<Label> textMesh = {};
        ColorBlock colorBlock = {};
    };
    struct Parts {
        bool isInteractable = true;
        bool cancelOnPointerExit = false;  // no click if the pointer has left the button and returned
        std::vector<TargetSprite> targetSprites = {};
        std::vector<TargetText> targetTexts = {};
    };

    using EngineVector2Event = KRTEvent<Vec2>;  // in pixels from the lower left
    using EngineBoolEvent = KRTEvent<bool>;
    struct PointerEvents {
        EngineVector2Event onPointerDownEvent, onPointerUpEvent, onPointerClickEvent;
        KRTEvent<> onPointerEnterEvent, onPointerExitEvent;
        EngineVector2Event onPointerDragStarted, onPointerDragEnded, onPointerDrag;
        EngineVector2Event onPointerDownWhileNotInteractable, onPointerUpWhileNotInteractable;
        KRTEvent<> onPointerClickWhileNotInteractable;
    };

    explicit QDZWorldSpaceButton2D(const Parts& argParts) : button(argParts) {}

    PointerEvents pointerEvents;
    EngineBoolEvent onInteractiveStateChanged;

    bool IsInteractable() const { return button.isInteractable; }
    void SetInteractable(bool argInteractable);
    void SetCancelOnDrag(bool argCancels) { button.cancelOnPointerExit = argCancels; }
    void CancelButtonClick() { cancelButtonClick = true; }  // the current press no longer counts as a click

    void SetColorBlockForSprite(int argIndex, const ColorBlock& argColors);
    void SetColorBlockForText(int argIndex, const ColorBlock& argColors);
    void SetButtonState(ButtonState argState);  // Pressed is ignored, since it has no colours of its own
    ButtonState CurrentButtonState() const { return currentButtonState; }

    bool ContainsScreenPoint(Vec2 argScreenPoint, const Camera& argCamera) const;
    bool ContainsWorldPoint(Vec3 argWorldPoint) const;

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandlePointerUp(const PointerEvent& argEvent) override;
    void HandlePointerEnter(const PointerEvent&) override {}
    void HandlePointerExit(const PointerEvent& argEvent) override;
    void HandlePointerClick(const PointerEvent& argEvent) override;
    void HandleBeginDrag(const PointerEvent& argEvent) override;
    void HandleDrag(const PointerEvent& argEvent) override;
    void HandleEndDrag(const PointerEvent& argEvent) override;

private:
    static bool IsBlocked(const PointerEvent& argEvent);

    Parts button;
    ButtonState currentButtonState = ButtonState::Normal;
    bool triggeredPointerExit = false;
    bool cancelButtonClick = false;
};

}  // namespace QDZ
