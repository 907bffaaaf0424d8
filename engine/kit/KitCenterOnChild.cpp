#include "KitCenterOnChild.h"

#include "Engine.h"
#include "KitGrid.h"
#include "KitPanel.h"
#include "KitScroll.h"
#include "KitSpring.h"

XW_COMPONENT(KitCenterOnChild)

Vec2 KitCenterOnChild::GetWay(const Object& child, const KitScroll& list) const {
    Vec3 place = child.GetLocalPosition();
    for (const Object* o = child.GetParent(); o != &list.GetObject(); o = o->GetParent())
        place = Frame::Make(o->GetLocalPosition(), o->GetLocalAngles(), o->GetLocalScale()) * place;
    const Rect view = list.GetPanel().GetClipRect();
    return list.Along(place.Flat() - Vec2{view.x + view.width / 2, view.y + view.height / 2});
}

void KitCenterOnChild::CenterOn(const Ref<Object>& child) {
    const Ref<KitScroll> list = GetObject().GetAbove<KitScroll>();
    if (!child || !list || !child->IsChildOf(list->GetObject())) return;
    if (const Ref<KitGrid> grid = Get<KitGrid>(); grid && grid->NeedsLayout()) grid->Layout();
    m_centered = child;
    Object& panel = list->GetObject();
    const Vec2 way = GetWay(*child, *list) * panel.GetLocalScale().Flat();
    KitSpring::Start(panel, panel.GetLocalPosition() - way, strength);
    if (const auto handler = onCenter) Guard(*this, "onCenter", [&] { handler(*child); });
}

void KitCenterOnChild::CenterNearest(Vec2 glide) {
    const Ref<KitScroll> list = GetObject().GetAbove<KitScroll>();
    if (!list) return;
    Object* nearest = nullptr;
    float least = 0;
    for (Object* child : GetObject().GetChildren()) {
        if (!child->IsSelfActive()) continue;
        const float distance = (GetWay(*child, *list) + glide).Length();
        if (!nearest || distance < least) {
            nearest = child;
            least = distance;
        }
    }
    CenterOn(nearest);
}
