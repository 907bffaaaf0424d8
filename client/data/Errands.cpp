#include "Errands.h"

#include "SharedTables.h"
#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwUtils.h"
#include "creature.h"
#include "errand_tables.h"
#include "send_task_root.h"
#include "species_tables.h"

static ErrandRules Rules() { return {*SharedTables::SendTask}; }

bool Errands::GetIsSendTask(CreatureId serId) {
    const auto sent = Instance->m_sendCards.find(serId);
    return sent != Instance->m_sendCards.end() && sent->second > Time::Real();
}
int Errands::CountReturned() {
    return int(std::ranges::count_if(Instance->m_ends, [](double end) { return end <= Time::Real(); }));
}
float Errands::GetSendData() { return Rules().GetFactor(XwPlayer::Instance->m_lv); }
std::vector<int> Errands::GetSendSkillList(RowPtr<XwLocalCharacterInfo> species, const Card* card) {
    return species && card ? Rules().GetTalents(*species, *card) : std::vector<int>();
}
RowPtr<XwSendData> Errands::GetRow(int errand) {
    return FindRow(SharedTables::SendTask->m_SendList, &XwSendData::m_sendId, errand);
}
std::string Errands::Describe(int talent) {
    const auto row = FindRow(SharedTables::SendTask->m_SendSkill, &XwSendSkillData::m_sendSkill, talent);
    return row ? row->m_sendSkillDescribe : "";
}

Errands::Party Errands::EvaluateParty(const XwSendData& errand, const std::vector<CardPtr>& cards) {
    const int level = XwPlayer::Instance->m_lv;
    Party party{.wanted = Rules().GetRequiredPower(errand, level)};
    for (const CardPtr& card : cards) {
        party.power += XwCharacterDataMgr::GetPetPowerNum(*card);
        const auto own = GetSendSkillList(XwCharacterDataMgr::GetLocalCharacter(card->cardId), card.get());
        party.talents.insert(own.begin(), own.end());
    }
    if (!cards.empty()) party.outlook = Rules().GetOutlook(errand, level, party.power, party.talents);
    else party.outlook.minutes = errand.m_endTime;
    return party;
}
