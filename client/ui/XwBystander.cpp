#include "XwBystander.h"

#include "KitBounds.h"
#include "KitWidgets.h"

XW_COMPONENT(XwBystander)

void XwBystander::LateUpdate() { SetActive(m_figure, HasRoom()); }

bool XwBystander::HasRoom() const {
    const Object& object = GetObject();
    const int place = object.GetSiblingIndex();
    const Ref<KitScroll> list =
        place > 0 ? object.GetParent()->GetChildren()[size_t(place - 1)]->GetBelow<KitScroll>(true) : nullptr;
    if (!list) return true;
    const Rect rows = GetBounds(list->GetObject());
    const float end = (list->GetObject().GetWorld() * Vec3(rows.x, rows.y)).y;
    return rows.width > 0 && IsActive(list) && end >= (object.GetWorld() * Vec3(0, 1)).y;
}
