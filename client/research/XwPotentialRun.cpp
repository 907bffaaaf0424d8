#include "XwPotentialRun.h"

#include "CostList.h"
#include "HasRoom.h"
#include "RedPointKind.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "player_talent_tables.h"
#include "player_talents.h"
#include "property_root.h"

XW_COMPONENT(XwPotentialRun)

using Self = XwPotentialRun;

namespace {

constexpr int PAGE = 1;                    // the only page of the tree that is shown
constexpr float ACROSS = 150, DOWN = 134;  // distances between cells

RowPtr<XwPlayerSkillSysData> GetSkill(int skillId) {
    return FindRow(SharedTables::Property->m_PlayerSkillSysList, &XwPlayerSkillSysData::m_playerSkillId, skillId);
}
RowPtr<XwPlayerSkillData> GetLevel(int skillId, int lv) {
    return FindRow(SharedTables::Property->m_PlayerSkillList, [=](const XwPlayerSkillData& row) {
        return row.m_playerSkillId == skillId && row.m_playerSkillLv == lv;
    });
}
std::string Describe(int skillId, int lv) {
    const auto row = GetLevel(skillId, lv);
    return row ? row->m_updataDescribe : "";
}
CostList GetCosts(int skillId, int lv) {
    const auto row = GetLevel(skillId, lv);
    return row ? ReadCosts(row->m_consumePropId, row->m_consumePropNum) : CostList();
}
// Talents, sorted by the player level that unlocks them.
std::vector<const XwPlayerSkillSysData*> GetSkills() {
    constexpr int LAST_LEVEL = 150;
    std::vector<const XwPlayerSkillSysData*> skills;
    for (const XwPlayerSkillSysData& skill : SharedTables::Property->m_PlayerSkillSysList)
        if (skill.m_SkillUnlockLv >= 0 && skill.m_SkillUnlockLv <= LAST_LEVEL) skills.push_back(&skill);
    std::ranges::stable_sort(skills, {}, &XwPlayerSkillSysData::m_SkillUnlockLv);
    return skills;
}
std::string GetIcon(int icon) { return "talent_" + std::to_string(icon); }

}  // namespace

void Self::Created() {
    OnReply(&Self::OnPotentialResp);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::Refresh);
    SetLocalData();
}
void Self::Enabled() {
    if (!m_talent.empty()) Refresh();
}
void Self::F_Open() {
    XwUIResearchBase::F_Open();
    m_isLearning = false;  // the last request may have been refused
    HttpMgr::HttpCmdWaitingRequest(TalentsCS{});
}

// ---- Rules

int Self::GetGrade(int skillId) const {
    const auto found = m_talent.find(skillId);
    return found == m_talent.end() ? -1 : found->second;
}
bool Self::SkillCanActive(const Row& skill) const {
    return GetGrade(skill.m_playerSkillId) < 0 && XwPlayer::Instance->m_lv >= skill.m_SkillUnlockLv &&
           (!skill.m_frontSkillId || GetGrade(skill.m_frontSkillId) >= skill.m_frontSkillLv);
}
bool Self::SkillCanLv(const Row& skill) const {
    const int grade = GetGrade(skill.m_playerSkillId);
    return grade >= 0 && grade < skill.m_playerSkillMax && GetLevel(skill.m_playerSkillId, grade) &&
           CanPay(GetCosts(skill.m_playerSkillId, grade));
}

void Self::OnPotentialResp(const TalentsSC& reply) {
    for (const Talent& talent : reply.talents)
        if (HasRoom(m_talent) || m_talent.contains(talent.skillId)) m_talent[talent.skillId] = talent.grade;
    Refresh();
    if (!std::exchange(m_isLearning, false)) return;
    constexpr float SEEN = 1.2f;
    Destroy(Make("Effects/UI/Better", m_cells[m_nowSkillId]), SEEN);
    UpdataPlayerFright();
}

// ---- The tree

void Self::SetLocalData() {
    int line = -1, level = -1;
    std::vector<std::pair<const Row*, Vec3>> places;
    for (const Row* skill : GetSkills()) {
        if (skill->m_skillPosition_X != PAGE) continue;
        if (std::exchange(level, skill->m_SkillUnlockLv) != skill->m_SkillUnlockLv) {
            ++line;
            const Ref<Object> mark = Make("Research/TalentLine", m_tree);
            mark->SetLocalPosition({-ACROSS * 1.5f, -DOWN * float(line)});
            mark->GetBelow<KitLabel>()->SetText(Text("Talents_Level", std::max(1, skill->m_SkillUnlockLv)));
        }
        places.emplace_back(skill, Vec3(float(skill->m_skillPosition_Y - 2) * ACROSS, -DOWN * float(line)));
        if (!m_nowSkillId && !skill->m_frontSkillId) m_nowSkillId = skill->m_playerSkillId;
    }
    // Create the lines first, so that they are drawn behind the cells.
    for (const auto& [skill, place] : places)
        for (const auto& [front, start] : places) {
            if (front->m_playerSkillId != skill->m_frontSkillId) continue;
            const Vec3 way = place - start;
            const Ref<Object> line = Make("Research/TalentLink", m_tree);
            line->SetLocalPosition((place + start) * 0.5f);
            line->SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>});
            line->Get<KitSprite>()->SetWidth(std::hypot(way.x, way.y));
        }
    for (const auto& [skill, place] : places) {
        const Ref<Object> cell = Make("Research/Talent", m_tree);
        cell->SetLocalPosition(place);
        cell->SetId(skill->m_playerSkillId);
        cell->Find("Icon")->Get<KitSprite>()->SetSpriteName(GetIcon(skill->m_playerSkillIcon));
        m_cells[skill->m_playerSkillId] = cell;
    }
}

void Self::Refresh() {
    if (!GetObject().IsActive()) return;
    bool isAnyRed = false;
    for (const Row* skill : GetSkills()) {
        const bool isRed = SkillCanActive(*skill) || SkillCanLv(*skill);
        isAnyRed = isAnyRed || isRed;
        const auto cell = m_cells.find(skill->m_playerSkillId);
        if (cell == m_cells.end()) continue;
        const int grade = GetGrade(skill->m_playerSkillId);
        const bool isLocked = grade < 0 && !SkillCanActive(*skill);
        cell->second->Find("RedTip")->SetActive(isRed);
        cell->second->Find("Lock")->SetActive(isLocked);
        cell->second->Find("Icon")->Get<KitSprite>()->SetGray(grade < 0);
        cell->second->Find("Lv")->Get<KitLabel>()->SetText(
            Format("{0}/{1}", std::max(0, grade), skill->m_playerSkillMax));
    }
    XwSetRedPoint::Correct(WAITS_KNACK, isAnyRed);
    SetSkillRightUI(m_nowSkillId);
}

// ---- The selected talent

void Self::SetSkillRightUI(int skillId) {
    const auto skill = GetSkill(skillId);
    if (!skill) return;
    m_nowSkillId = skillId;
    for (const auto& [id, cell] : m_cells) cell->Find("Select")->SetActive(id == skillId);

    const int grade = GetGrade(skillId), lv = std::max(0, grade);
    const bool isLearned = grade >= 0, isTop = grade >= skill->m_playerSkillMax, canLearn = SkillCanActive(*skill);
    m_skillIcon->SetSpriteName(GetIcon(skill->m_playerSkillIcon));
    m_skillName->SetText(Format("{0} ({1}/{2})", skill->m_playerSkillName, lv, skill->m_playerSkillMax));
    m_skillDes->SetText(skill->m_playerSkillDescribe);
    m_skillNowShow->SetText(isLearned ? Describe(skillId, lv) : "");
    m_skillNextShow->SetText(
        isTop ? ""
              : Text(isLearned ? "NEXT_LEVEL_BRINGS" : "LEARNING_BRINGS", Describe(skillId, isLearned ? lv + 1 : 1)));
    ShowCosts(m_costs, isLearned && !isTop ? GetCosts(skillId, lv) : CostList());
    SetActive(m_noLv, isTop);
    SetActive(m_lvBtn, canLearn || (isLearned && !isTop));
    m_btnLabel->SetText(Text(isLearned ? "Talents_Raise" : "Talents_Learn"));

    std::string tip;
    if (!isLearned && !canLearn) {
        tip = FormatRequirement(Text("Talents_Needs_Level", skill->m_SkillUnlockLv),
                                XwPlayer::Instance->m_lv >= skill->m_SkillUnlockLv);
        if (const auto front = GetSkill(skill->m_frontSkillId))
            tip +=
                "\n" + FormatRequirement(Text("Talents_Needs_Other", front->m_playerSkillName, skill->m_frontSkillLv),
                                         GetGrade(front->m_playerSkillId) >= skill->m_frontSkillLv);
    }
    m_tip->SetText(tip);
}

void Self::OnClickLvButton() {
    m_isLearning = true;
    HttpMgr::HttpCmdWaitingRequest(TalentsCS{.skillId = m_nowSkillId});
}
