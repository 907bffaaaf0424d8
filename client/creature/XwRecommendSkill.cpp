#include "XwRecommendSkill.h"

#include <ranges>

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSkillItem.h"
#include "XwUtils.h"
#include "species_tables.h"

XW_COMPONENT(XwRecommendSkill)

Ref<XwRecommendSkill> XwRecommendSkill::CreatWindow(SpeciesId cardId, const Ref<Object>& parent) {
    const auto window = Make("Windows/XwRecommendSkill", parent)->Get<XwRecommendSkill>();
    window->SetLocalData(cardId);
    return window;
}
std::vector<int> XwRecommendSkill::GetSkills(const XwLocalCharacterInfo& species) {
    std::vector<int> skills;
    for (const auto& part : std::string_view(species.m_recommendSkill) | std::views::split(';'))
        if (const int id = XwUtils::ParseInt(std::string_view(part.begin(), part.end()))) skills.push_back(id);
    return skills;
}

void XwRecommendSkill::Created() {
    Messenger::AddListener(XwMacro::CST_GET_CHARACTER_SLILL_INFO, this, &XwRecommendSkill::OnClickSkillItem);
}

void XwRecommendSkill::SetLocalData(SpeciesId cardId) {
    m_info = XwCharacterDataMgr::GetLocalCharacter(cardId);
    if (!m_info) return;
    Ref<XwUICharacterSkillItem> first;
    m_skillTran->Fill<XwUICharacterSkillItem>("Characters/SkillItem", GetSkills(*m_info),
                                              [&](XwUICharacterSkillItem& item, int skill) {
                                                  const auto row = XwSkillDataMgr::GetActiveSkillInfo(skill);
                                                  item.Create({.skillId = skill, .pp = row ? row->m_ppVal : 0});
                                                  if (!first) first = &item;
                                              });
    if (first) first->CurItemClick();
}
void XwRecommendSkill::OnClickSkillItem(const Skill& skill) {
    if (!XwUICharacterSkillItem::IsChosenInSameWindow(*m_learnTip)) return;
    const bool grows = m_info && XwCharacterDataMgr::GetGrowSkillForCardId(*m_info, skill.skillId);
    m_learnTip->SetText(Text(grows ? "MOVE_COMES_WITH_LEVELS" : "MOVE_IS_TAUGHT"));
}
void XwRecommendSkill::CloseWindow() { Destroy(GetObject()); }
