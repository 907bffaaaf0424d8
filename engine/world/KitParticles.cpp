#include "KitParticles.h"

#include "Engine.h"
#include "KitSprite.h"
#include "Painter.h"
#include "RandomStream.h"
#include "Template.h"

XW_COMPONENT(KitParticles)
static const Templates::Tag s_particles("Particles", "KitParticles");

static RandomStream& Dice() {  // only for visual effects
    static RandomStream stream(1);
    return stream;
}
static float Between(Vec2 range) { return Dice().Range(range.x, range.y); }

void KitParticles::Enabled() { Restart(); }

void KitParticles::Restart() {
    m_particles.clear();
    m_time = m_due = 0;
    for (int i = 0; i < burst; ++i) Emit();
}

void KitParticles::Emit() {
    constexpr float RADIANS = 3.14159265f / 180;
    const float way = (direction + Dice().Range(-spread / 2, spread / 2)) * RADIANS;
    const Vec3 born{Dice().Range(-0.5f, 0.5f) * box.x, Dice().Range(-0.5f, 0.5f) * box.y,
                    Dice().Range(-0.5f, 0.5f) * box.z};
    const Vec3 motion = Vec3(std::cos(way), std::sin(way)) * Between(speed);
    const Object& object = GetObject();
    m_particles.push_back({inPlace ? born : object.ToWorld(born), inPlace ? motion : object.GetWorld().Turn(motion), 0,
                           Between(life), size, upright ? 0 : Dice().Range(0.0f, 360.0f), Between(spin),
                           sprites.empty() ? -1 : Dice().Range(0, int(sprites.size()))});
}

void KitParticles::Update() {
    const float delta = Time::Delta();
    m_time += delta;
    if (m_time <= duration || loop)
        for (m_due += delta * rate; m_due >= 1; --m_due) Emit();
    for (Particle& p : m_particles) {
        p.age += delta;
        p.speed += gravity * delta;
        p.at += p.speed * delta;
        p.angle += p.spin * delta;
    }
    std::erase_if(m_particles, [](const Particle& p) { return p.age >= p.life; });
}

void KitParticles::Draw(Painter& painter) {
    for (const Particle& p : m_particles) {
        SpriteName name;
        const float part = p.age / p.life;
        const size_t sprite =
            series ? std::min(size_t(part * float(sprites.size())), sprites.size() - 1) : size_t(p.sprite);
        if (p.sprite < 0 || !FromText(sprites[sprite], name)) continue;
        KitAtlas* atlas = KitAtlas::Find(name.atlas);
        const KitAtlas::Entry* entry = atlas ? atlas->Get(name.entry) : nullptr;
        if (!entry) continue;
        entry->image->SetFilter(Image::Nearest);
        const float width = p.size * Lerp(growth.x, growth.y, part),
                    height = width * float(entry->size.height) / float(entry->size.width);
        Painter own = painter;
        // Steps of 90 degrees keep the pixels sharp.
        own.Move(inPlace ? p.at : GetObject().ToLocal(p.at), std::round(p.angle / 90) * 90);
        if (own.space) own.FaceCamera();
        own.Quad(entry->image, {-width / 2, -height / 2, width, height}, {0, 0, 1, 1}, Lerp(from, to, part),
                 additive ? Canvas::Additive : Canvas::Normal);
    }
}
