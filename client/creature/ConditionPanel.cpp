#include "ConditionPanel.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwChooseEquipmentWindow.h"
#include "XwEquipmentTakeSlot.h"

XW_COMPONENT(ConditionPanel)

void ConditionPanel::Show(const CardPtr& card) {
    const int needed = XwCharacterDataMgr::GetCurrLvNeedExp(card->level);
    const int health = XwCharacterDataMgr::GetCharacterAbility(*card).m_hp;
    m_lvExpLabel->SetText(needed > 0 ? Format("{0}/{1}", card->exp, needed) : Text("LEVEL_TOP"));
    m_lvExpSlider->SetValue(needed > 0 ? float(card->exp) / float(needed) : 1);
    m_hpLabel->SetText(Format("{0}/{1}", card->hp, health));
    XwCharacterDataMgr::SetHpSlider(m_hpSlider, XwCharacterDataMgr::GetCurrCardHpPercent(*card));
    m_powerLabel->SetText(std::to_string(XwCharacterDataMgr::GetPetPowerNum(*card)));
    XwCharacterEquipmentSlot::ShowAll(m_equipmentSlotList, card);
    m_leftItemSlot->SetInfo(card, XwChooseEquipmentWindow::FRUIT);
    m_rightItemSlot->SetInfo(card, XwChooseEquipmentWindow::CARRIED);
    SetStatus(*card);
}

void ConditionPanel::SetStatus(const Card& card) {
    constexpr int FIRST_AILMENT = 3001, LAST_AILMENT = 3005, EXHAUSTED = 3006;
    int status = 0;
    for (const Buff& buff : card.buff)
        if (buff.buffId >= FIRST_AILMENT && buff.buffId <= LAST_AILMENT) status = buff.buffId;
    if (card.hp == 0) status = EXHAUSTED;
    SetActive(m_statusSprite, status != 0);
    if (!status) return;
    XwCharacterDataMgr::SetDebuffBgSpriteName(m_statusSprite, status);
    m_statusLabel->SetText(Text(status == EXHAUSTED ? "PET_DIE" : "BUFF_TYPE_" + std::to_string(status)));
}
