// An area of the world that others can enter: it reports and never pushes. Movers hear ContactEnter and ContactLeave on
// all components of their object, with the other area.
#pragma once
#include <optional>
#include <vector>

#include "Component.h"

class KitArea : public Component {
public:
    void SetBox(Vec3 newCenter, Vec3 newSize) { center = newCenter, size = newSize, radius = 0, m_bounds.reset(); }
    void SetRadius(float newRadius) { radius = newRadius, m_bounds.reset(); }
    Vec3 GetMiddle() const { return (GetBounds().low + GetBounds().high) * 0.5f; }
    bool Touches(const KitArea& other) const;
    bool IsTouching(const Ref<KitArea>& other) const;

    // The nearest area that a ray meets within its length, on the layers of the mask.
    static Ref<KitArea> Cast(Vec3 from, Vec3 direction, float length, uint32_t layers);

protected:
    void Enabled() override;
    void Disabled() override;

private:
    friend class Contacts;
    struct Bounds {
        Vec3 low, high;
    };
    const Bounds& GetBounds() const;

    Vec3 center, size{1, 1, 1};
    float radius = 0;    // above 0: round, and the size counts for nothing
    bool moves = false;  // only movers are told
    bool flat = true;    // ignores z, as everything on the tile map does

    std::vector<KitArea*> m_touched;  // by this mover
    size_t m_index = 0;               // among all
    mutable std::optional<Bounds> m_bounds;
    mutable uint32_t m_boundsMoves = 0;  // of the object when they were taken
    XW_TEMPLATE(KitArea, Component, center, size, radius, moves, flat)
};
