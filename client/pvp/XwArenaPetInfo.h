// A creature of the arena's strip. It is dragged sidewards to another place.
#pragma once
#include "CardPtr.h"
#include "KitDragItem.h"

class XwUICharacterBaseSlot;

class XwArenaPetInfo : public KitDragItem {
public:
    void Init(const CardPtr& card);
    const CardPtr& GetCard() const { return m_card; }

protected:
    void OnDragDropMove(Vec2 delta) override { KitDragItem::OnDragDropMove({delta.x, 0}); }
    void OnDragDropEnd() override;

private:
    CardPtr m_card;
    Ref<XwUICharacterBaseSlot> m_petSlot;
    XW_TEMPLATE(XwArenaPetInfo, KitDragItem, m_petSlot)
};
