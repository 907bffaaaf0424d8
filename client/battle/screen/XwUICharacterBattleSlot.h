// A creature of the player's team on the battle screen. A click sends it in, or uses the chosen item on it.
#pragma once
#include "XwCharacterEntity.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIItemBaseItem.h"

class KitProgress;

class XwUICharacterBattleSlot : public XwUICharacterBaseSlot {
public:
    using State = XwBattleSlotState;
    enum ClickState : int { SEND_IN, USE_ITEM };

    void Show(XwCharacterEntity& entity);
    void UpdateInfo();
    void UpdateState(int state);
    void SetClickState(int state, const XwUIItemBaseItem& item);
    const Ref<XwCharacterEntity>& GetEntity() const { return m_owerEntity; }

protected:
    void Enabled() override { UpdateInfo(); }
    void ClickHandler() override;

private:
    void GiveItem();
    void ChangeVN();
    void TakeOver();

    int m_state = State::E_NORMAL, m_clickState = SEND_IN;
    Ref<KitProgress> m_hpSlider;
    Ref<KitSprite> m_upDownSprite;
    Ref<Object> m_eleGrid, m_eleSetPref, m_deadBg, m_fightMark, m_signs, m_dangerSign;
    Ref<XwCharacterEntity> m_owerEntity;
    XwUIItemBaseItem m_usingitem;
    XW_TEMPLATE(XwUICharacterBattleSlot, XwUICharacterBaseSlot, m_hpSlider, m_upDownSprite, m_eleSetPref, m_eleGrid,
                m_deadBg, m_fightMark, m_signs, m_dangerSign)
};
