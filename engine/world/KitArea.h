// An area of the world that other areas can enter. It only reports contacts and doesn't block movements: ContactEnter
// and ContactLeave are called on all components of the moving object, with the other area as the argument.
#pragma once
#include <optional>
#include <vector>

#include "Component.h"

class KitArea : public Component {
public:
    void SetBox(Vec3 newCenter, Vec3 newSize) {
        center = newCenter;
        size = newSize;
        radius = 0;
        m_bounds.reset();
    }
    void SetRadius(float newRadius) {
        radius = newRadius;
        m_bounds.reset();
    }
    Vec3 GetMiddle() const { return (GetBounds().low + GetBounds().high) * 0.5f; }
    bool Touches(const KitArea& other) const;
    bool IsTouching(const Ref<KitArea>& other) const;

    // Returns the first area that a ray hits within its length. Considers only areas on the layers of the mask.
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
    float radius = 0;    // above 0: the area is round, and `size` is ignored
    bool moves = false;  // contacts are only reported to areas that move
    bool flat = true;    // ignores z, like everything on the tile map

    std::vector<KitArea*> m_touched;  // areas that this one is in, if it moves
    size_t m_index = 0;               // index into Contacts::areas
    mutable std::optional<Bounds> m_bounds;
    mutable uint32_t m_boundsMoves = 0;  // Object::GetMoves when m_bounds was computed
    XW_TEMPLATE(KitArea, Component, center, size, radius, moves, flat)
};
