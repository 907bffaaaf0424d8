// A creature in the arena's strip, which can be dragged sideways to another place.
#pragma once
#include "CardPtr.h"
#include "KitListItem.h"

class XwUICharacterBaseSlot;

class XwArenaPetInfo : public KitListItem {
public:
    void Init(const CardPtr& card);
    const CardPtr& GetCard() const { return m_card; }

protected:
    void OnDragDropEnd() override;

private:
    CardPtr m_card;
    Ref<XwUICharacterBaseSlot> m_petSlot;
    XW_TEMPLATE(XwArenaPetInfo, KitListItem, m_petSlot)
};
