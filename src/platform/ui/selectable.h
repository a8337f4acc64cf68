#pragma once

#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"
#include "platform/ui/pointer_event.h"

namespace engine {

enum class SelectableState { Normal, Highlighted, Pressed, Selected, Disabled };

// The tint of a graphic in each state.
struct ColorBlock {
    Color normal{1, 1, 1, 1};
    Color highlighted{1, 1, 1, 1};
    Color pressed{0.82f, 0.82f, 0.82f, 1};
    Color selected{1, 1, 1, 1};
    Color disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float multiplier = 1.0f;
    float fadeSeconds = 0.08f;

    Color For(SelectableState argState) const;  // without the multiplier
    bool operator==(const ColorBlock&) const = default;
};

// Base class of buttons, toggles, sliders and text fields. Shows a state that depends on touches, the focus and canvas
// groups.
class Selectable : public Component,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerEnterHandler,
                   public PointerExitHandler {
public:
    struct Parts {
        Ref<Graphic> target = {};  // tinted by the state
        ColorBlock colors = {};
        // If the target is an image, it shows these in their states, without a tint.
        Picture pressed = {};
        Picture disabled = {};
        // The content of a button, such as its label. In these states it moves by slidePressed or slideDisabled, like
        // the face of the button in its pictures.
        Ref<RectNode> content = {};
        Vec2 slidePressed{10.0f, -10.0f};
        Vec2 slideDisabled{};
        bool interactable = true;
    };

    explicit Selectable(const Parts& argParts) : parts(argParts) {}

    // True if it is set interactable and no canvas group disables it.
    bool IsInteractable() const;
    bool IsSetInteractable() const { return parts.interactable; }
    void SetInteractable(bool argInteractable);
    // True if it only looks disabled: it can still be pressed, for example to explain the reason.
    bool LooksDisabled() const { return looksDisabled; }
    void SetLooksDisabled(bool argLooksDisabled);

    const ColorBlock& Colors() const { return parts.colors; }
    void SetColors(const ColorBlock& argColors);
    Graphic* Target() const { return parts.target.Get(); }
    void SetPictures(Picture argPressed, Picture argDisabled);
    const Picture& DisabledPicture() const { return parts.disabled; }

    SelectableState State() const;
    void SetFocused(bool argFocused);  // called by Pointers().Focus(node)

    void HandlePointerDown(const PointerEvent& argEvent) override;
    void HandlePointerUp(const PointerEvent& argEvent) override;
    void HandlePointerEnter(const PointerEvent& argEvent) override;
    void HandlePointerExit(const PointerEvent& argEvent) override;

protected:
    // Shows a state, without a fade if argInstant is true. Called on every change of the state.
    virtual void DoStateTransition(SelectableState argState, bool argInstant);

    void Enable() override;
    void Disable() override;
    void GroupChanged() override { ShowState(false); }

private:
    void ShowState(bool argInstant);
    void SlideTo(Vec2 argOffset);

    Parts parts;
    SelectableState shown = SelectableState::Normal;
    bool isFingerDown = false;
    bool isFingerInside = false;
    bool isFocused = false;
    bool looksDisabled = false;
    Vec2 slid;
};

}  // namespace engine
