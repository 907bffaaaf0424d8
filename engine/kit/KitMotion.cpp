#include "KitMotion.h"

#include "Engine.h"

XW_COMPONENT(KitMotion)

namespace {

// A smooth curve through points, with constant speed.
class Curve {
public:
    explicit Curve(std::vector<Vec3> points) : m_points(std::move(points)) {
        constexpr int STEPS = 16;  // samples of each segment, to measure its length
        m_lengths.push_back(0);
        Vec3 last = m_points.front();
        for (size_t i = 0; i + 1 < m_points.size(); ++i)
            for (int k = 1; k <= STEPS; ++k) {
                const Vec3 next = Blend(float(i) + float(k) / STEPS);
                m_lengths.push_back(m_lengths.back() + Distance(last, next));
                last = next;
            }
        m_step = 1.0f / STEPS;
    }

    Vec3 At(float share) const {
        const float length = share * m_lengths.back();
        const auto above = std::upper_bound(m_lengths.begin(), m_lengths.end(), length);
        if (share >= 1 || above == m_lengths.end()) return m_points.back();
        const size_t i = size_t(above - m_lengths.begin()) - 1;
        return Blend((float(i) + (length - m_lengths[i]) / (*above - m_lengths[i])) * m_step);
    }

private:
    Vec3 Blend(float place) const {
        const size_t i = std::min(size_t(place), m_points.size() - 2);
        const Vec3 b = m_points[i], c = m_points[i + 1];
        const Vec3 a = i > 0 ? m_points[i - 1] : b * 2 - c, d = i + 2 < m_points.size() ? m_points[i + 2] : c * 2 - b;
        // The knots depend on the distances, because the curve would have loops at points that are close together.
        const auto after = [](float knot, Vec3 from, Vec3 to) { return knot + std::sqrt(Distance(from, to) + 1e-6f); };
        const float kb = after(0, a, b), kc = after(kb, b, c), kd = after(kc, c, d);
        const float x = kb + (place - float(i)) * (kc - kb);
        const auto mix = [x](Vec3 p, Vec3 q, float from, float to) { return p + (q - p) * ((x - from) / (to - from)); };
        const Vec3 ab = mix(a, b, 0, kb), bc = mix(b, c, kb, kc), cd = mix(c, d, kc, kd);
        return mix(mix(ab, bc, 0, kc), mix(bc, cd, kb, kd), kb, kc);
    }

    std::vector<Vec3> m_points;
    std::vector<float> m_lengths;
    float m_step = 1;
};

Vec3 AnglesAlong(Vec3 way) {
    constexpr float DEGREES = 180 / 3.14159265f;
    const Vec3 to = way.Normalized();
    return {std::asin(std::clamp(-to.y, -1.0f, 1.0f)) * DEGREES, std::atan2(to.x, to.z) * DEGREES, 0};
}

}  // namespace

void KitMotion::Complete(Object& object, Kind kind) {
    for (const auto& old : object.GetAll<KitMotion>()) {
        if (old->m_kind != kind) continue;
        old->m_step(1);
        Object::Remove(old);
    }
}

void KitMotion::Begin(Object& object, Kind kind, float time, Ease ease, Done done, std::function<void(float)> step) {
    KitMotion& motion = object.Add<KitMotion>();
    motion.m_kind = kind;
    motion.m_time = time;
    motion.m_ease = ease;
    motion.m_done = std::move(done);
    motion.m_step = std::move(step);
    motion.m_step(time > 0 ? 0.0f : 1.0f);
}

void KitMotion::ScaleFrom(const Ref<Object>& object, float factor, float time, Ease ease, Done done) {
    if (!object) return;
    Complete(*object, Scales);
    const Vec3 size = object->GetLocalScale();
    Begin(*object, Scales, time, ease, std::move(done),
          [o = object.get(), size, factor](float share) { o->SetLocalScale(size * (factor + (1 - factor) * share)); });
}

void KitMotion::Value(const Ref<Object>& object, float from, float to, float time, std::function<void(float)> step,
                      Ease ease, Done done) {
    if (!object) return;
    Begin(*object, Values, time, ease, std::move(done),
          [from, to, step = std::move(step)](float share) { step(share >= 1 ? to : from + (to - from) * share); });
}

void KitMotion::Shake(const Ref<Object>& object, Vec3 amount, float time, Done done) {
    if (!object) return;
    Complete(*object, Shakes);
    const Vec3 start = object->GetLocalPosition();
    Begin(*object, Shakes, time, Ease::Linear, std::move(done), [o = object.get(), start, amount, time](float share) {
        constexpr float X = 95, Y = 113, Z = 79;  // frequencies without a common period look random
        const float t = share * time, left = 1 - share;
        o->SetLocalPosition(start + amount * Vec3(std::sin(t * X), std::sin(t * Y), std::sin(t * Z)) * left);
    });
}

void KitMotion::Path(const Ref<Object>& object, std::vector<Vec3> points, float time, Ease ease, bool facing,
                     Done done) {
    if (!object || points.empty()) return;
    for (const auto& old : object->GetAll<KitMotion>())
        if (old->m_kind == Paths) Object::Remove(old);
    if (!(points.front() == object->GetPosition())) points.insert(points.begin(), object->GetPosition());
    if (points.size() < 2) points.push_back(points.front());
    Begin(*object, Paths, time, ease, std::move(done),
          [o = object.get(), curve = Curve(std::move(points)), facing](float share) {
              const Vec3 at = curve.At(share);
              const Vec3 way = share < 1 ? curve.At(std::min(share + 0.01f, 1.0f)) - at : Vec3();
              o->SetPosition(at);
              if (facing && way.Length() > 0) o->SetAngles(AnglesAlong(way));
          });
}

void KitMotion::Stop(const Ref<Object>& object) {
    if (!object) return;
    for (const auto& motion : object->GetAll<KitMotion>()) Object::Remove(motion);
}

void KitMotion::Update() {
    m_passed += Time::Delta();
    const float share = m_time > 0 ? std::min(m_passed / m_time, 1.0f) : 1;
    m_step(Eased(m_ease, share));
    if (share < 1 || !IsAlive()) return;
    const Done done = std::move(m_done);
    Object::Remove(this);
    if (done) Guard(*this, "done", done);
}
