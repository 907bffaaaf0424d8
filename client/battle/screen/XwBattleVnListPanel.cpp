#include "XwBattleVnListPanel.h"

#include "KitWidgets.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"

XW_COMPONENT(XwBattleVnListPanel)

void XwBattleVnListPanel::InitVnList(XwBattlePlayerEntity& side, int battleIndex) {
    const int own = XwBattleDataMgr::IsTeamPvp() ? XwBattleDataMgr::m_currInstanceInfo.m_teamPvpselfPosIndex : 1;
    if (battleIndex != own) return;
    Refs<XwCharacterEntity> creatures;
    for (const WavePoolPtr& pool : side.m_wavePoolList)
        if (!pool->m_characterList.empty()) creatures.push_back(pool->m_characterList.front());
    m_slotsList.clear();
    m_gridCS->Fill<XwUICharacterBattleSlot>("Characters/UICharacterBattleItem", creatures,
                                            [&](XwUICharacterBattleSlot& slot, const Ref<XwCharacterEntity>& who) {
                                                slot.Show(*who);
                                                slot.GetObject().SetName(who->m_characterName);
                                                m_slotsList.push_back(slot);
                                                // keyboard shortcut
                                                slot.GetObject().SetTag(std::to_string(m_slotsList.size()));
                                            });
    ShowNumber();
}

void XwBattleVnListPanel::UpdateState(int64_t serId, int state) {
    for (const auto& slot : m_slotsList) {
        if (slot->GetItemSerId() != serId) continue;
        slot->UpdateState(state);
        break;
    }
    ShowNumber();
}

void XwBattleVnListPanel::SetClickState(int state, const XwUIItemBaseItem& itemInfo) {
    for (const auto& slot : m_slotsList) slot->SetClickState(state, itemInfo);
}

void XwBattleVnListPanel::ShowNumber() {
    const auto stands = [](const Ref<XwUICharacterBattleSlot>& slot) {
        return slot->GetEntity() && slot->GetEntity()->GetCurrHp() > 0;
    };
    m_petNumber->SetText(Format("[ff8b8b]{0}[-][6ffc9d]/{1}[-]",
                                int(std::count_if(m_slotsList.begin(), m_slotsList.end(), stands)),
                                int(m_slotsList.size())));
}
