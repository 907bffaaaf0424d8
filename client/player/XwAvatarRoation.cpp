#include "XwAvatarRoation.h"

#include "XwUIPixelAvatarAnimation.h"

XW_COMPONENT(XwAvatarRoation)

void XwAvatarRoation::Dragged(Vec2 delta) {
    using Sheet = XwUIPixelAvatarAnimation;
    constexpr Sheet::UvAnimationType SIDES[] = {Sheet::IDLE_DOWN, Sheet::IDLE_RIGHT, Sheet::IDLE_UP, Sheet::IDLE_LEFT};
    constexpr float QUARTER = 60;  // interface units
    m_way += delta.x;
    if (std::abs(m_way) < QUARTER) return;
    m_turns += m_way > 0 ? 1 : std::size(SIDES) - 1;
    m_way = 0;
    GetObject().GetOrAdd<Sheet>().PlayAnimation(SIDES[m_turns % std::size(SIDES)], false);
}
