// Emits small images as particles. Restarts when it is enabled.
#pragma once
#include "SceneView.h"

class KitParticles : public KitVisual {
public:
    void Restart();

protected:
    void Enabled() override;
    void Update() override;
    void Draw(Painter& painter) override;

private:
    struct Particle {
        Vec3 at, speed;
        float age, life, size, angle, spin;
        int sprite;
    };
    void Emit();

    std::vector<std::string> sprites;  // atlas entries such as "Effects/leaf"; each particle has a random one
    bool series = false;               // each particle shows all sprites, one after the other
    float rate = 20, duration = 1;     // particles per second; seconds of emission
    int burst = 0;                     // number of particles that are emitted immediately at the start
    bool loop = false;
    Vec2 life{0.5f, 1}, speed{1, 2}, spin;            // minimum and maximum
    Vec2 growth{1, 1};                                // factor of the size at the start and the end of a particle
    float size = 0.3f, spread = 360, direction = 90;  // spread and direction in degrees; 90 is up
    Vec3 box, gravity;                                // particles start within the box
    Color from, to{1, 1, 1, 0};
    bool additive = false, upright = false;  // without `upright`, particles start at a random angle
    bool inPlace = true;                     // particles move with the object; otherwise they stay behind

    std::vector<Particle> m_particles;
    float m_time = 0, m_due = 0;
    XW_TEMPLATE(KitParticles, KitVisual, sprites, series, rate, duration, burst, loop, life, speed, growth, spin, size,
                spread, direction, box, gravity, from, to, additive, upright, inPlace)
};
