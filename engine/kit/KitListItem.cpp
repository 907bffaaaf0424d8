#include "KitListItem.h"

#include "KitGrid.h"

XW_COMPONENT(KitListItem)

void KitListItem::OnDragDropMove(Vec2 delta) {
    KitDragItem::OnDragDropMove(m_isAcross ? Vec2{delta.x, 0} : Vec2{0, delta.y});
}

void KitListItem::OnDragDropRelease(const Ref<Object>&) {
    const auto along = [this](const Object& object) {
        const Vec3 at = object.GetPosition();
        return m_isAcross ? at.x : -at.y;
    };
    const float own = along(GetObject());
    const Ref<Object> list = m_home;
    KitDragItem::OnDragDropRelease({});
    // Now all items are in their own places. Empty ones, which aren't interactable, don't count.
    const auto distance = [&](const auto& item) { return std::abs(along(item->GetObject()) - own); };
    auto items = list->GetOfChildren<KitListItem>();
    std::erase_if(items, [](const auto& item) { return !item->interactable; });
    GetObject().SetSiblingIndex((*std::ranges::min_element(items, {}, distance))->GetObject().GetSiblingIndex());
    if (const auto grid = list->Get<KitGrid>()) grid->Layout();
}
