#include "KitEdge.h"

#include "KitRoot.h"
#include "Template.h"

XW_COMPONENT(KitEdge)

void KitEdge::Update() {
    const Vec2 more = KitRoot::GetCorner(GetObject()) - Vec2{KitRoot::WIDTH / 2, KitRoot::HEIGHT / 2};
    const Vec2 way{float(side % 3 - 1) * more.x, float(1 - side / 3) * more.y};
    const Vec2 step = way - m_moved;
    if (step == Vec2{}) return;
    GetObject().SetLocalPosition(GetObject().GetLocalPosition() + Vec3(step));
    m_moved = way;
}
