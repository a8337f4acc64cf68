#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/graphic.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "tween/tweener_base.h"

#include <string>

namespace KRT {

// Blends two colours, including alpha. All colour tweeners clamp the factor, so an overshooting easing never goes
// beyond the two colours.
class KRTColorTweener : public KRTTweenerBase, public KRTIValueTweener<Color> {
public:
    void Init(Color argFrom, Color argTo, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr);

    template <typename... Args>
    static std::shared_ptr<KRTColorTweener> GetPooledTween(Args&&... argArgs) {
        return Build<KRTColorTweener>(true, std::forward<Args>(argArgs)...);
    }

protected:
    void PerformTween(float argFactor, bool argFinished) override;
};

// Applies the blended colour to a target of type T. If the target is destroyed, the tweener still completes.
template <typename T>
class KRTTargetColorTweener : public KRTColorTweener, public KRTITargetTweener<T> {
public:
    void Init(Color argFrom, Color argTo, T* argTarget, float argDuration, float argDelay = 0.0f,
              TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr) {
        KRTColorTweener::Init(argFrom, argTo, argDuration, argDelay, argEasing, std::move(argOnComplete), argStyle,
                              std::move(argCurve));
        target = argTarget;
    }

    T* GetTarget() const override { return target.Get(); }

    Ref<T> target;

protected:
    void PerformTween(float argFactor, bool argFinished) override {
        if (!target) return;
        KRTColorTweener::PerformTween(argFactor, argFinished);
        Apply(*target, value);
    }
    virtual void Apply(T& argTarget, Color argValue) = 0;
    void CleanupTweenForReuse() override {
        KRTColorTweener::CleanupTweenForReuse();
        target = nullptr;
    }
};

class KRTUIGraphicColorTweener final
    : public KRTTweenerClass<KRTUIGraphicColorTweener, KRTTargetColorTweener<Graphic>> {
protected:
    void Apply(Graphic& argTarget, Color argValue) override { argTarget.SetColor(argValue); }
};

// Labels and sprites are graphics too. The colour of a label is its text colour.
using KRTTextColorTweener = KRTUIGraphicColorTweener;
using KRTSpriteRendererColorTweener = KRTUIGraphicColorTweener;

// Sets the colour of every vertex of a mesh.
class KRTVertexColorTweener final : public KRTTweenerClass<KRTVertexColorTweener, KRTTargetColorTweener<Mesh>> {
protected:
    void Apply(Mesh& argTarget, Color argValue) override { argTarget.SetColor(argValue); }
};

class KRTMaterialColorTweener final : public KRTTweenerClass<KRTMaterialColorTweener, KRTTargetColorTweener<Material>> {
protected:
    void Apply(Material& argTarget, Color argValue) override { argTarget.SetColor(argValue); }
};

// Changes a colour of the shader by name. An unknown name has no effect.
class KRTMaterialColorNamedTweener final
    : public KRTTweenerClass<KRTMaterialColorNamedTweener, KRTTargetColorTweener<Material>> {
public:
    void Init(Color argFrom, Color argTo, Material* argTarget, std::string argColorName, float argDuration,
              float argDelay = 0.0f, TweenEasing argEasing = TweenEasing::Linear, Action argOnComplete = nullptr,
              PlayStyle argStyle = PlayStyle::Once, std::shared_ptr<const Curve> argCurve = nullptr) {
        KRTTargetColorTweener::Init(argFrom, argTo, argTarget, argDuration, argDelay, argEasing,
                                    std::move(argOnComplete), argStyle, std::move(argCurve));
        colorName = std::move(argColorName);
    }

protected:
    void Apply(Material& argTarget, Color argValue) override { argTarget.SetColor(colorName, argValue); }

private:
    std::string colorName;
};

}  // namespace KRT
