#pragma once

#include "platform/base/curve.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"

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
        std::vector<Picture> sprites = {};      // one of them for each particle
        std::vector<Color> colors = {Color()};  // likewise, times the start colour
        int burst = 0;                          // particles at once when it plays
        float perSecond = 0.0f;                 // and while it plays
        float seconds = 1.0f;                   // how long it plays
        bool loops = false;
        Range life = 1.0f;   // seconds
        Range size = 32.0f;  // the longer side
        Rect area = {};      // where they begin, seen from the node
        Range speed = 0.0f;
        Range direction = {0.0f, 360.0f};  // degrees, 0 to the right, 90 up
        float drag = 0.0f;                 // the share of the speed that air takes each second, at first
        Vec2 pull = {};                    // change of speed each second: gravity, wind
        Range angle = 0.0f;                // degrees at the beginning
        Range spin = 0.0f;                 // degrees each second
        Range tumble = 0.0f;               // the same about the own axis: paper that turns over as it falls
        Curve sizeOverLife = {};           // factors from 0 to 1, the end of a life; without keys 1
        Curve alphaOverLife = {};
        bool playsAutomatically = false;  // whenever it is enabled
    };

    explicit ParticleEffect(const Parts& argParts) : parts(argParts) { catchesTouches = false; }

    // Anew from its beginning; what still lives goes on. Where it is hidden nothing happens.
    void Play(bool argChildrenToo = true);
    void Stop(bool argChildrenToo = true);   // no new ones
    void Clear(bool argChildrenToo = true);  // at once

    int LiveCount() const { return static_cast<int>(particles.size()); }
    // Playing, or with particles alive; the effects below count where asked.
    bool IsAlive(bool argChildrenToo = true) const;

    Parts parts;

    void Draw(DrawList& argList, Color argColor) override;

protected:
    void Enable() override;
    void Disable() override;
    void Update() override;

private:
    struct Particle {
        double born;
        float life, size;
        Vec2 place, speed;  // at birth
        float angle, spin, tumble;
        Color color;
        const Sprite* sprite;
    };

    template <typename Call>
    static void ForEach(Node& argNode, bool argChildrenToo, Call argCall);
    void Emit(double argBorn);

    bool isPlaying = false;
    double started = 0.0;
    double nextBirth = 0.0;  // of the stream
    std::vector<Particle> particles;
};

}  // namespace engine
