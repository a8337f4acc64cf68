#pragma once

#include "platform/base/vectors.h"
#include "platform/draw/graphic.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh.h"
#include "tween/tweener_base.h"

#include <string>

namespace KRT {

// Blends two colours, alpha included. Here and in all that follow the factor is clamped: an easing that overshoots
// stays at the end. Once its target is gone a tweener runs on and completes without touching anything.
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

// Blends the colour of a target of type T and hands it over with Apply.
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

// Labels are graphics whose colour is that of the text, and a sprite is an image also where it stands in the world.
using KRTTextColorTweener = KRTUIGraphicColorTweener;
using KRTSpriteRendererColorTweener = KRTUIGraphicColorTweener;

// Every vertex of a mesh.
class KRTVertexColorTweener final : public KRTTweenerClass<KRTVertexColorTweener, KRTTargetColorTweener<Mesh>> {
protected:
    void Apply(Mesh& argTarget, Color argValue) override { argTarget.SetColor(argValue); }
};

class KRTMaterialColorTweener final : public KRTTweenerClass<KRTMaterialColorTweener, KRTTargetColorTweener<Material>> {
protected:
    void Apply(Material& argTarget, Color argValue) override { argTarget.SetColor(argValue); }
};

// A colour that the shader knows by name; an unknown name changes nothing.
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
