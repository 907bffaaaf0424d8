#include "KitArea.h"

#include "Engine.h"

XW_COMPONENT(KitArea)

class Contacts {
public:
    // Enabled areas, in the order in which they were enabled. A removed area leaves a null until the next step, because
    // maps add and remove thousands at once.
    static inline std::vector<KitArea*> areas, movers;
    static inline bool hasGaps = false;

    static void Add(KitArea& area) {
        area.m_index = areas.size();
        areas.push_back(&area);
        if (area.moves) movers.push_back(&area);
    }
    static void Remove(KitArea& area) {
        areas[area.m_index] = nullptr;
        hasGaps = true;
        if (area.moves) std::erase(movers, &area);
    }
    static void CloseGaps() {
        if (!std::exchange(hasGaps, false)) return;
        std::erase(areas, nullptr);
        for (size_t i = 0; i < areas.size(); ++i) areas[i]->m_index = i;
    }

    static void Notify(KitArea& mover, KitArea& other, bool enter) {
        for (const auto& component : mover.GetObject().GetAll<Component>()) {
            if (!component || !component->m_created) continue;
            if (enter) Guard(*component, "ContactEnter", [&] { component->ContactEnter(other); });
            else Guard(*component, "ContactLeave", [&] { component->ContactLeave(other); });
        }
    }

    // Reports all ContactLeave before all ContactEnter.
    static void Step() {
        CloseGaps();
        const bool ticking = Engine::IsStepTicking();
        Refs<KitArea> present;
        for (KitArea* mover : movers)
            if (mover->GetObject().IsTicking() == ticking) present.push_back(mover);
        for (const auto& mover : present) {
            const std::vector<KitArea*> touched = mover ? mover->m_touched : std::vector<KitArea*>();
            for (KitArea* other : touched)
                if (mover && std::ranges::count(mover->m_touched, other) && !mover->Touches(*other)) {
                    std::erase(mover->m_touched, other);
                    Notify(*mover, *other, false);
                }
        }
        for (const auto& mover : present)
            for (size_t i = 0; i < areas.size() && mover && mover->IsActiveAndEnabled(); ++i) {
                KitArea* other = areas[i];
                if (!other || other == mover.get() || !mover->Touches(*other) || mover->IsTouching(other)) continue;
                mover->m_touched.push_back(other);
                Notify(*mover, *other, true);
            }
    }
};

[[maybe_unused]] static const bool s_registered =
    (Engine::RunEveryFrame(Engine::Phase::Contacts, Contacts::Step), true);

const KitArea::Bounds& KitArea::GetBounds() const {
    const Frame& world = GetObject().GetWorld();
    if (m_bounds && m_boundsMoves == GetObject().GetMoves()) return *m_bounds;
    m_boundsMoves = GetObject().GetMoves();
    const Vec3 at = world * center;
    const Vec3 scale{world.right.Length(), world.up.Length(), world.forward.Length()};
    const Vec3 half = radius > 0 ? Vec3(radius, radius, radius) * scale.x : size * scale * 0.5f;
    return m_bounds.emplace(at - half, at + half);
}

bool KitArea::Touches(const KitArea& other) const {
    const Bounds &a = GetBounds(), &b = other.GetBounds();
    if (a.low.x > b.high.x || b.low.x > a.high.x || a.low.y > b.high.y || b.low.y > a.high.y) return false;
    if (!flat && (a.low.z > b.high.z || b.low.z > a.high.z)) return false;
    if (radius <= 0 && other.radius <= 0) return true;
    // Compares the distance from the centre of the round area to the nearest point of the other one.
    const Bounds& round = radius > 0 ? a : b;
    const Bounds& box = radius > 0 ? b : a;
    const Vec3 from = (round.low + round.high) * 0.5f, to = (box.low + box.high) * 0.5f;
    const float reach = (round.high.x - round.low.x) / 2;
    const auto way = [&](Vec3 place) {
        return Vec3(place.x - from.x, place.y - from.y, flat ? 0 : place.z - from.z).Length();
    };
    if (radius > 0 && other.radius > 0) return way(to) <= reach + (box.high.x - box.low.x) / 2;
    return way({std::clamp(from.x, box.low.x, box.high.x), std::clamp(from.y, box.low.y, box.high.y),
                std::clamp(from.z, box.low.z, box.high.z)}) <= reach;
}

bool KitArea::IsTouching(const Ref<KitArea>& other) const {
    return std::count(m_touched.begin(), m_touched.end(), other.get()) > 0;
}

void KitArea::Enabled() { Contacts::Add(*this); }

// Reports ContactLeave immediately, while the handlers can still read the name and tag of this area.
void KitArea::Disabled() {
    Contacts::Remove(*this);
    const std::vector<KitArea*> movers = Contacts::movers;
    for (KitArea* mover : movers)
        if (std::erase(mover->m_touched, this) && mover->IsAlive()) Contacts::Notify(*mover, *this, false);
    const std::vector<KitArea*> touched = std::exchange(m_touched, {});
    for (KitArea* other : touched) Contacts::Notify(*this, *other, false);
}

Ref<KitArea> KitArea::Cast(Vec3 from, Vec3 direction, float length, uint32_t layers) {
    KitArea* nearest = nullptr;
    for (KitArea* area : Contacts::areas) {
        if (!area || !(layers >> area->GetObject().GetLayer() & 1)) continue;
        const Bounds& b = area->GetBounds();
        float enter = 0, leave = length;
        const auto slab = [&](float start, float way, float low, float high) {
            if (way == 0) return start >= low && start <= high;
            const float a = (low - start) / way, c = (high - start) / way;
            enter = std::max(enter, std::min(a, c));
            leave = std::min(leave, std::max(a, c));
            return enter <= leave;
        };
        if (slab(from.x, direction.x, b.low.x, b.high.x) && slab(from.y, direction.y, b.low.y, b.high.y) &&
            slab(from.z, direction.z, b.low.z, b.high.z)) {
            length = enter;
            nearest = area;
        }
    }
    return nearest;
}
