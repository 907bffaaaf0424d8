// A creature on the result of a battle. Its experience bar runs from the old value to the new one.
#pragma once
#include "XwUICharacterBaseSlot.h"

class KitProgress;

class XwUICharacterBattleResultSlot : public XwUICharacterBaseSlot {
public:
    void Show(const Card& info, const Card* oldInfo, bool isShowExp = true);  // null oldInfo: it gained nothing

private:
    Routine ExpIncreaseAnimation(int levels, float from, float to);

    Ref<KitProgress> m_newExpSlider;
    Ref<KitLabel> m_expLb;
    Ref<Object> m_expGroup, m_effect, m_waits;
    XW_TEMPLATE(XwUICharacterBattleResultSlot, XwUICharacterBaseSlot, m_newExpSlider, m_expLb, m_expGroup, m_effect,
                m_waits)
};
