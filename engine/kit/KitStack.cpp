#include "KitStack.h"

#include "KitBounds.h"
#include "Template.h"

XW_COMPONENT(KitStack)
XW_COMPONENT(KitColumn)
XW_COMPONENT(KitRow)
static const Templates::Tag s_column("Column", "KitColumn"), s_row("Row", "KitRow");

void KitStack::Layout() {
    std::vector<std::pair<Object*, Vec2>> rooms;  // start and length of each child
    for (Object* o : GetObject().GetChildren()) {
        if (!o->IsSelfActive()) continue;
        if (const Ref<KitStack> inner = o->Get<KitStack>()) inner->Layout();
        const Rect room = GetBounds(*o);
        if (room.width >= 0)
            rooms.push_back({o, IsAcross() ? Vec2{room.x, room.width} : Vec2{-room.y - room.height, room.height}});
    }
    if (std::equal(rooms.begin(), rooms.end(), m_last.begin(), m_last.end(),
                   [](const auto& a, const auto& b) { return b.first == a.first && a.second == b.second; }))
        return;
    m_last.assign(rooms.begin(), rooms.end());
    float length = -float(gap);
    const auto scale = [&](const Object* o) { return IsAcross() ? o->GetLocalScale().x : o->GetLocalScale().y; };
    for (const auto& [o, room] : rooms) length += room.y * scale(o) + float(gap);
    m_length = int(std::max(length, 0.0f));
    float at = -length * float(align) / 2;
    for (const auto& [o, room] : rooms) {
        Vec3 place = o->GetLocalPosition();
        (IsAcross() ? place.x : place.y) = (at - room.x * scale(o)) * (IsAcross() ? 1.0f : -1.0f);
        o->SetLocalPosition(place);
        at += room.y * scale(o) + float(gap);
    }
}
