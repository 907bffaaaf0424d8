// Turns the list that a grid lies in into pages: letting go of a drag centres the nearest child.
#pragma once
#include <functional>

#include "Component.h"

class KitScroll;

class KitCenterOnChild : public Component {
public:
    // Notes the child, sets the spring, then calls onCenter: a place that the handler springs to wins. None has no
    // effect.
    void CenterOn(const Ref<Object>& child);
    const Ref<Object>& GetCenteredObject() const { return m_centered; }  // none before the first time
    std::function<void(Object&)> onCenter;

    void CenterNearest(Vec2 glide = {});  // to where the list would still glide

protected:
    float strength = 8;

private:
    Vec2 GetWay(const Object& child, const KitScroll& list) const;  // of the view to the child's place

    Ref<Object> m_centered;
    XW_TEMPLATE(KitCenterOnChild, Component, strength)
};
