// A creature in a list for selection. It has a check mark if it is selected, and a label if it is locked, busy or part
// of a bond.
//
//     XwUIVNItem::F_CreateVNItem(row, card, {this, &XwCabin::OnCreature})->F_SetSelect(true);
#pragma once
#include "XwUICharacterSlots.h"

class XwUIVNItem : public XwUICharacterReviewSlot {
public:
    enum enStateType : int { VN, Null = 999998, Lock };  // a creature, an empty place, a locked place
    static Ref<XwUIVNItem> F_CreateVNItem(const Ref<Object>& parent, const CardPtr& card,
                                          Callback<XwUIVNItem&> onClick = {}, enStateType type = VN);

    void F_SetItem(const CardPtr& card, enStateType type = VN);
    void F_SetSelect(bool on);
    void F_SetBattle(const CardPtr& card);  // shows the label for its state; null hides it
    Callback<XwUIVNItem&> m_OnClickVN;      // also called for empty places

    // Unused: never called, but part of the game's design.
    enStateType F_GetType() const { return m_Type; }

protected:
    void ClickHandler() override { m_OnClickVN(*this); }

private:
    enStateType m_Type = VN;
    Ref<Object> m_SelectObj, m_BattleObj, m_StateLockObj;
    Ref<KitLabel> m_shadeTips;
    XW_TEMPLATE(XwUIVNItem, XwUICharacterReviewSlot, m_SelectObj, m_BattleObj, m_StateLockObj, m_shadeTips)
};
