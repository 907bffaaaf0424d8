// Turns a list into pages: after a drag, it scrolls to the nearest child. Belongs to the grid in the list.
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;

class KitCenterOnChild : public Component {
public:
    // Scrolls to the child, then calls onCenter, which may start another KitSpring to scroll elsewhere. Null is
    // ignored.
    void CenterOn(const Ref<Object>& child);
    const Ref<Object>& GetCenteredObject() const { return m_centered; }  // null before the first CenterOn
    std::function<void(Object&)> onCenter;

    void CenterNearest(Vec2 glide = {});  // `glide` is how far the list would still move

protected:
    float strength = 8;

private:
    Vec2 GetWay(const Object& child, const KitScroll& list) const;  // from the centre of the view to the child

    Ref<Object> m_centered;
    XW_TEMPLATE(KitCenterOnChild, Component, strength)
};
