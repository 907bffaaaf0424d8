// A creature in a list to choose from: ticked when it is chosen, and marked when it is locked, busy or in a bond.
//
//     XwUIVNItem::F_CreateVNItem(row, card, {this, &XwCabin::OnCreature})->F_SetSelect(true);
#pragma once
#include "XwUICharacterSlots.h"

class XwUIVNItem : public XwUICharacterReviewSlot {
public:
    enum enStateType : int { VN, Null = 999998, Lock };  // a creature, an empty place, a closed one
    static Ref<XwUIVNItem> F_CreateVNItem(const Ref<Object>& parent, const CardPtr& card,
                                          Callback<XwUIVNItem&> onClick = {}, enStateType type = VN);

    void F_SetItem(const CardPtr& card, enStateType type = VN);
    enStateType F_GetType() const { return m_Type; }
    void F_SetSelect(bool on);
    void F_SetBattle(const CardPtr& card);  // the mark of what it is doing; none: no mark
    Callback<XwUIVNItem&> m_OnClickVN;      // empty places too

protected:
    void ClickHandler() override { m_OnClickVN(*this); }

private:
    enStateType m_Type = VN;
    Ref<Object> m_SelectObj, m_BattleObj, m_StateLockObj;
    Ref<KitLabel> m_shadeTips;
    XW_TEMPLATE(XwUIVNItem, XwUICharacterReviewSlot, m_SelectObj, m_BattleObj, m_StateLockObj, m_shadeTips)
};
