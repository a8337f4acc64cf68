#pragma once

#include "platform/base/curve.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <vector>

namespace engine {

// A value drawn anew for each particle.
struct Range {
    float from = 0.0f, to = 0.0f;
    constexpr Range() = default;
    constexpr Range(float argBoth) : from(argBoth), to(argBoth) {}
    constexpr Range(float argFrom, float argTo) : from(argFrom), to(argTo) {}
};

// A burst or a stream of small sprites: confetti, stars, rings. On a canvas it is drawn in the order of the tree,
// elsewhere by world z like a mesh. Lengths are units of its node's space.
class ParticleEffect : public Graphic {
public:
    struct Parts {
        std::vector<std::shared_ptr<const Sprite>> sprites;  // one of them for each particle
        std::vector<Color> colors = {Color()};               // likewise, times the start colour
        int burst = 0;              // particles at once when it plays
        float perSecond = 0.0f;     // and while it plays
        float seconds = 1.0f;       // how long it plays
        bool loops = false;
        Range life = 1.0f;          // seconds
        Range size = 32.0f;         // the longer side
        Range speed = 0.0f;
        Range direction = {0.0f, 360.0f};  // degrees, 0 to the right, 90 up
        Rect area = {};             // where they begin, seen from the node
        Vec2 pull = {};             // change of speed each second: gravity, wind
        float drag = 0.0f;          // share of the speed lost each second, as it is felt at once
        Range angle = 0.0f;         // degrees at the beginning
        Range spin = 0.0f;          // degrees each second
        bool flutters = false;      // turns over while it falls, like paper
        Curve sizeOverLife = {};    // factors over 0 to 1; without keys 1
        Curve alphaOverLife = {};
        bool playsAutomatically = false;
    };

    explicit ParticleEffect(const Parts& argParts) : parts(argParts) { catchesTouches = false; }

    void Play(bool argChildrenToo = true);
    void Stop(bool argChildrenToo = true);   // no new ones; the living go on
    void Clear(bool argChildrenToo = true);

    int LiveCount() const;
    // Playing, or with particles alive; its children count where asked.
    bool IsAlive(bool argChildrenToo = true) const;

    Color StartColor() const { return startColor; }
    void SetStartColor(Color argColor, bool argLivingToo = false);

    Parts parts;

    void Draw(DrawList& argList, Color argColor) override;

protected:
    void Enable() override;
    void Disable() override;

private:
    struct Particle {
        double born;
        float life;
        Vec2 place, speed;
        float size, angle, spin;
        Color color;
        const Sprite* sprite;
    };

    void Emit(double argUntil) const;

    Color startColor;
    double start = 0.0;
    double end = 0.0;
    bool isPlaying = false;
    mutable double emittedUntil = 0.0;
    mutable std::vector<Particle> particles;
};

}  // namespace engine
