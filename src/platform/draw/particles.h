#pragma once

#include "platform/base/curve.h"
#include "platform/draw/graphic.h"
#include "platform/draw/sprite.h"

#include <vector>

namespace engine {

// A value that is chosen at random for each particle.
struct Range {
    float from = 0.0f, to = 0.0f;
    constexpr Range() = default;
    constexpr Range(float argBoth) : from(argBoth), to(argBoth) {}
    constexpr Range(float argFrom, float argTo) : from(argFrom), to(argTo) {}
};

// A burst or a stream of small sprites: confetti, stars, rings. On a canvas it is drawn in the order of the tree, in
// the world by its z, like a mesh. Lengths are in units of its node's space.
class ParticleEffect : public Graphic {
public:
    struct Parts {
        std::vector<Picture> sprites = {};      // one is chosen for each particle
        std::vector<Color> colors = {Color()};  // likewise; multiplied by the graphic's colour
        int burst = 0;                          // number of particles emitted at the start
        float perSecond = 0.0f;                 // particles emitted per second while it plays
        float seconds = 1.0f;                   // how long it plays, unless it loops
        bool loops = false;
        Range life = 1.0f;   // seconds
        Range size = 32.0f;  // the longer side
        Rect area = {};      // where particles start, relative to the node
        Range speed = 0.0f;
        Range direction = {0.0f, 360.0f};  // degrees, 0 to the right, 90 up
        float drag = 0.0f;                 // air resistance: speed is multiplied by exp(-drag) per second
        Vec2 pull = {};                    // acceleration: gravity, wind
        Range angle = 0.0f;                // rotation at the start, in degrees
        Range spin = 0.0f;                 // rotation in degrees per second
        Range tumble = 0.0f;               // likewise about its own horizontal axis, like falling paper
        Curve sizeOverLife = {};           // factor by age, from 0 to 1 (end of life); 1 without keys
        Curve alphaOverLife = {};
        bool playsAutomatically = false;  // plays whenever it is enabled
    };

    explicit ParticleEffect(const Parts& argParts) : parts(argParts) { catchesTouches = false; }

    // Starts from the beginning; existing particles remain. Inactive effects do not play.
    void Play(bool argChildrenToo = true);
    void Stop(bool argChildrenToo = true);   // emits no more particles
    void Clear(bool argChildrenToo = true);  // also removes the existing ones

    int LiveCount() const { return static_cast<int>(particles.size()); }
    // True while it plays or has particles. With argChildrenToo, also if an effect below does.
    bool IsAlive(bool argChildrenToo = true) const;
    // Calls argCall with a reference to the colour of each existing particle.
    template <typename Call>
    void ForEachLiveColor(Call argCall) {
        for (Particle& particle : particles) argCall(particle.color);
    }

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
    double nextBirth = 0.0;  // of the next particle of the stream
    std::vector<Particle> particles;
};

}  // namespace engine
