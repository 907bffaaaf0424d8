// An item in the bag during a battle. A click broadcasts CST_BATTLE_PRE_USING_ITEM to use it.
#pragma once
#include "XwUIItemBaseSlot.h"

class XwUIBattleUsingItemSlot : public XwUIItemBaseSlot {
public:
    static Ref<XwUIBattleUsingItemSlot> Create(const ItemPtr& item, const Ref<Object>& parent);
    void Show(const ItemPtr& item);
    int GetUseType() const;  // XwItem::BattleUseType, 0 if empty

protected:
    void Init() override;
    void ClickHandler() override;

private:
    Ref<KitLabel> m_nameLabel, m_desLbl;
    XW_TEMPLATE(XwUIBattleUsingItemSlot, XwUIItemBaseSlot, m_nameLabel, m_desLbl)
};
