#pragma once

#include "platform/audio/voice.h"
#include "platform/draw/clip_player.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/layout.h"
#include "platform/text/label.h"
#include "platform/ui/slider.h"
#include "tween/tweener_base.h"

#include <algorithm>
#include <string>

namespace KRT {

// Interpolates a number and applies it to a target of type T. Unlike in KRTFloatValueTweener, the factor is clamped, so
// an overshooting easing stops at the ends. If the target is destroyed, the tweener still completes.
template <typename T>
class KRTTargetValueTweener : public KRTTweenerBase, public KRTIValueTweener<float>, public KRTITargetTweener<T> {
public:
    void Init(float argFrom, float argTo, T* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr) {
        KRTTweenerBase::Init(argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle, std::move(argCurve));
        from = argFrom;
        to = argTo;
        target = argTarget;
    }

    T* GetTarget() const override { return target.Get(); }

    Ref<T> target;

protected:
    void PerformTween(float argFactor, bool) final {
        if (!target) return;
        value = Lerp(from, to, std::clamp(argFactor, 0.0f, 1.0f));
        Apply(*target, value);
    }
    virtual void Apply(T& argTarget, float argValue) = 0;
};

class KRTCanvasGroupAlphaTweener final
    : public KRTTweenerClass<KRTCanvasGroupAlphaTweener, KRTTargetValueTweener<CanvasGroup>> {
protected:
    void Apply(CanvasGroup& argTarget, float argValue) override { argTarget.SetAlpha(argValue); }
};

class KRTSliderValueTweener final : public KRTTweenerClass<KRTSliderValueTweener, KRTTargetValueTweener<Slider>> {
protected:
    void Apply(Slider& argTarget, float argValue) override { argTarget.SetValue(argValue); }
};

// Fades a sound, which does not need the full frame rate.
class KRTAudioSourceVolumeTweener final
    : public KRTTweenerClass<KRTAudioSourceVolumeTweener, KRTTargetValueTweener<Voice>> {
public:
    template <typename... Args>
    void Init(Args&&... argArgs) {
        KRTTargetValueTweener::Init(std::forward<Args>(argArgs)...);
        blockFrameRateLimiter = false;
    }

protected:
    void Apply(Voice& argTarget, float argValue) override { argTarget.SetVolume(argValue); }
};

// Shows a changing number on a label, as formatted by argFormatter.
class KRTNumericLabelTweener final : public KRTTweenerClass<KRTNumericLabelTweener, KRTTargetValueTweener<Label>> {
public:
    using ValueFormatter = Callback<std::string(float)>;

    void Init(float argFrom, float argTo, Label* argTarget, ValueFormatter argFormatter, float argDuration,
              float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr) {
        KRTTargetValueTweener::Init(argFrom, argTo, argTarget, argDuration, argDelay, argEasing,
                                    std::move(argOnComplete), argStyle, std::move(argCurve));
        valueFormatter = std::move(argFormatter);
    }

protected:
    void Apply(Label& argTarget, float argValue) override { argTarget.SetText(valueFormatter(argValue)); }

private:
    ValueFormatter valueFormatter;
};

// Changes the minimum or preferred width or height of a layout element.
class KRTLayoutElementTweener final
    : public KRTTweenerClass<KRTLayoutElementTweener, KRTTargetValueTweener<LayoutElement>> {
public:
    enum class LayoutElementProperty { MinWidth = 0, MinHeight = 1, PreferredWidth = 2, PreferredHeight = 3 };

    void Init(float argFrom, float argTo, LayoutElement* argTarget, LayoutElementProperty argProperty,
              float argDuration, float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear,
              Action argOnComplete = nullptr, PlayStyle argStyle = PlayStyle::Once,
              std::shared_ptr<const Curve> argCurve = nullptr) {
        KRTTargetValueTweener::Init(argFrom, argTo, argTarget, argDuration, argDelay, argEasing,
                                    std::move(argOnComplete), argStyle, std::move(argCurve));
        propertyToTween = argProperty;
    }

protected:
    void Apply(LayoutElement& argTarget, float argValue) override;

private:
    LayoutElementProperty propertyToTween = LayoutElementProperty::MinWidth;
};

// Shows an animation clip at the position given by the unclamped factor: 0 is its beginning, 1 its end.
class KRTEngineAnimationTweener final : public KRTTweenerClass<KRTEngineAnimationTweener, KRTTweenerBase>,
                                        public KRTITargetTweener<ClipPlayer> {
public:
    // Plays argClip, or the player's own clip if argClip is null, for the clip's length. Returns null and logs an error
    // if there is no clip.
    static std::shared_ptr<KRTEngineAnimationTweener> GetPooledTween(
        ClipPlayer* argPlayer, std::shared_ptr<const AnimationClip> argClip, float argDelay = 0.0f,
        TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
        PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    // A negative duration stands for the clip's length.
    void Init(ClipPlayer* argPlayer, std::shared_ptr<const AnimationClip> argClip, float argDuration,
              float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    ClipPlayer* GetTarget() const override { return target.Get(); }

protected:
    void PerformTween(float argFactor, bool argFinished) override;
    void CleanupTweenForReuse() override;

private:
    std::shared_ptr<const AnimationClip> animationClip;
    Ref<ClipPlayer> target;
};

}  // namespace KRT
