#include "XwEnterGameUIRun.h"

#include "Errands.h"
#include "Format.h"
#include "KitWidgets.h"
#include "SharedTables.h"
#include "XwCharacterDataMgr.h"
#include "send_task_emblems_talents.h"

XW_COMPONENT(XwEnterGameUIRun)

void XwEnterGameUIRun::SetUIData(int sendId, const std::vector<CardPtr>& cards) {
    const XwSendInfo& table = *SharedTables::SendTask;
    const auto row = std::ranges::find(table.m_SendList, sendId, &XwSendData::m_sendId);
    if (row == table.m_SendList.end()) return;
    int power = 0;
    std::set<int> talents;
    for (const CardPtr& card : cards) {
        power += XwCharacterDataMgr::GetPetPowerNum(*card);
        for (const int talent :
             Errands::GetSendSkillList(XwCharacterDataMgr::GetLocalCharacter(card->cardId), card.get()))
            talents.insert(talent);
    }
    const int needed = int(float(row->m_recommendPower) * Errands::GetSendData());
    m_needFight->SetText(std::to_string(needed));
    m_nowFight->SetText(Format(power < needed ? "[FF0000FF]{0}[-]" : "[00FF00FF]{0}[-]", power));

    const int wanted[] = {row->m_requirementId1, row->m_requirementId2, row->m_requirementId3, row->m_requirementId4};
    for (size_t i = 0; i < std::min(std::size(wanted), m_equirementObjNoSelect.size()); ++i) {
        const auto talent = std::ranges::find(table.m_SendSkill, wanted[i], &XwSendSkillData::m_sendSkill);
        SetActive(m_equirementObjNoSelect[i], wanted[i] != 0);
        if (talent != table.m_SendSkill.end()) m_equirementObjNoSelect[i]->SetSprite("Common", talent->m_sendSkillIcon);
        SetActive(m_equirementObjSelect[i], talents.contains(wanted[i]));
    }
}
