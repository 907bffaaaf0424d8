// A fountain of small pictures. Shown again it starts from zero; below a window its particles move with it.
#pragma once
#include "SceneView.h"

class KitParticles : public KitVisual {
public:
    void Restart();
    bool IsAlive() const { return !m_particles.empty() || m_time < duration || loop; }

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

    std::vector<std::string> sprites;  // atlas entries, one drawn for each particle: "Effects/leaf"
    bool series = false;               // or each particle shows them all, one after the other
    float rate = 20, duration = 1;     // a second; seconds of giving out
    int burst = 0;                     // at once, at the start
    bool loop = false;
    Vec2 life{0.5f, 1}, speed{1, 2}, spin;            // least and most
    Vec2 growth{1, 1};                                // times the size, at birth and at death
    float size = 0.3f, spread = 360, direction = 90;  // degrees; 90 is up
    Vec3 box, gravity;                                // born within this box
    Color from, to{1, 1, 1, 0};
    bool additive = false, upright = false;  // else each is born at an angle of its own
    bool inPlace = true;                     // moves with its object; else particles stay where they were born

    std::vector<Particle> m_particles;
    float m_time = 0, m_due = 0;
    XW_TEMPLATE(KitParticles, KitVisual, sprites, series, rate, duration, burst, loop, life, speed, growth, spin, size,
                spread, direction, box, gravity, from, to, additive, upright, inPlace)
};
