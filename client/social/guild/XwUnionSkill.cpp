#include "XwUnionSkill.h"

#include "BonusType.h"
#include "GuildSigns.h"
#include "ResourceMgr.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "UnionDataLogic.h"
#include "WindowKit.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwItemDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "XwUnionSkillIcon.h"
#include "XwVNElementType.h"
#include "guild_skill_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwUnionSkill)
XW_COMPONENT(XwUnionSkillSum)

namespace {

using SkillLevel = XwGuildTrickLevelUpData;

const rec::List<XwGuildTrickData>& GetSkills() { return SharedTables::SendTask->m_GuildTricklList; }
RowPtr<SkillLevel> FindLevel(const XwGuildTrickData& skill, int level) {
    return FindRow(SharedTables::SendTask->m_GuildTrickLevelUpList, [&](const SkillLevel& row) {
        return row.m_guildTrickLevelUpId == skill.m_guildTrickLevelUpId && row.m_guildTrickLevel == level;
    });
}
int GetUnlockLevel(RowPtr<SkillLevel> row) { return row ? row->m_trickUnlockLevel : 0; }
int GuildLevel() { return UnionDataLogic::Instance->m_guild.level; }

// "5" or "5%"; a factor of 1.05 is a gain of 5%.
std::string GetGain(float value, int type) {
    if (type == BonusValue::POINTS) return std::to_string(std::lround(value));
    const float percent = std::round((value - 1) * 1000) / 10;
    return Format("{0}%", percent);
}

struct Cost {
    int item, count;
};
std::vector<Cost> GetCosts(const SkillLevel& row) {
    std::vector<Cost> costs{{row.m_costItemId_1, row.m_costNum_1},
                            {row.m_costItemId_2, row.m_costNum_2},
                            {row.m_costItemId_3, row.m_costNum_3}};
    std::erase_if(costs, [](const Cost& cost) { return cost.item < 1 || cost.count < 0; });
    return costs;
}
bool CanPay(const SkillLevel& row) {
    return std::ranges::all_of(
        GetCosts(row), [](const Cost& cost) { return XwItemDataMgr::GetBackpackItemAmount(cost.item) >= cost.count; });
}

int GetTeamPower() { return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE); }

}  // namespace

void XwUnionSkill::Created() {
    OnReply(&XwUnionSkill::OnSkills);
    OnReply(&XwUnionSkill::OnRaised);
    OnReply(&XwUnionSkill::OnSum);
    m_oldFight = GetTeamPower();
}
void XwUnionSkill::Enabled() {
    Messenger::Broadcast(XwMacro::CAST_SHOW_GULID_AY_SHOW, true);
    UnionDataLogic::Instance->Request();  // the guild's level may have risen
    HttpMgr::HttpCmdWaitingRequest(GuildTrickInfoCS{});
}
void XwUnionSkill::Disabled() { Messenger::Broadcast(XwMacro::CAST_SHOW_GULID_AY_SHOW, false); }

RowPtr<GuildTrickData> XwUnionSkill::FindOwn(const XwGuildTrickData& skill) const {
    return FindRow(m_trickSkillData, &GuildTrickData::guildTrickId, skill.m_guildTrickId);
}
XwUnionSkill::State XwUnionSkill::GetState(const XwGuildTrickData& skill) const {
    const auto own = FindOwn(skill);
    if (!own) return {0, Text("GUILD_SKILL_FROM_LEVEL", GetUnlockLevel(FindLevel(skill, 0)))};
    int level = own->guildTrickLevel;
    while (level > 0 && GetUnlockLevel(FindLevel(skill, level)) > GuildLevel()) --level;
    const int needed = GetUnlockLevel(FindLevel(skill, level + 1));
    if (level >= skill.m_guildTrickMaxLv) return {level, Text("GUILD_SKILL_TOP")};
    if (level < own->guildTrickLevel) return {level, Text("GUILD_SKILL_BACK_AT_LEVEL", needed)};
    if (needed > GuildLevel()) return {level, Text("GUILD_SKILL_NEXT_AT_LEVEL", needed)};
    return {level, ""};
}

void XwUnionSkill::OnSkills(const GuildTrickInfoSC& reply) {
    m_trickSkillData = reply.guildTrickData;
    ShowCells();
    ShowChosen();
}

void XwUnionSkill::ShowCells() {
    bool canRaise = false;
    m_cells->Fill<Object>("Guild/SkillCell", GetSkills(), [&](Object& cell, const auto& skill, int place) {
        const State state = GetState(skill);
        const auto row = FindLevel(skill, state.level);
        const bool isReady = state.note.empty() && row && CanPay(*row);
        canRaise |= isReady;
        cell.Find("Icon")->Get<KitSprite>()->SetSpriteName(Format("skill_{0}", skill.m_guildTrickIconId));
        GuildSigns::SetLabelText(cell, "Name", skill.m_guildTrickName);
        GuildSigns::SetLabelText(cell, "Level", Text("LEVEL", state.level));
        SetActive(cell.Find("Price"), row && row->m_trickCost);
        if (row) {
            XwCommon::ShowItem(cell.Find("Price/Icon")->Get<KitSprite>(), row->m_costItemId_1);
            GuildSigns::SetLabelText(cell, "Price/Count", row->m_trickCost);
        }
        SetActive(cell.Find("Lock"), !FindOwn(skill));
        SetActive(cell.Find("Red"), isReady);
        cell.Get<KitToggle>()->SetStartsOn(place == m_chosen);
    });
    if (!canRaise) UnionDataLogic::Instance->m_unionSkillRed = false;
}

void XwUnionSkill::ShowChosen() {
    const XwGuildTrickData& skill = GetSkills().at(size_t(m_chosen));
    const State state = GetState(skill);
    const auto now = FindLevel(skill, state.level), next = FindLevel(skill, state.level + 1);
    const bool isTop = state.level >= skill.m_guildTrickMaxLv;
    const auto tell = [&](const Ref<KitLabel>& label, RowPtr<SkillLevel> row) {
        SetActive(label, bool(row));
        if (row)
            label->SetText(Format("{0}\n{1} +{2}", Text("LEVEL", row->m_guildTrickLevel), skill.m_shortName,
                                  GetGain(row->m_guildTrcikNum, row->m_valueType)));
    };
    m_icon->SetSpriteName(Format("skill_{0}", skill.m_guildTrickIconId));
    m_name->SetText(skill.m_guildTrickName);
    m_describe->SetText(skill.m_guildTrickDescribe);
    m_note->SetText(state.note);
    tell(m_now, now);
    tell(m_next, isTop ? nullptr : next);
    SetActive(m_arrow, now && next && !isTop);
    const bool canRaise = state.note.empty() && now;
    SetActive(m_raise, canRaise);
    m_costs->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", canRaise ? GetCosts(*now) : std::vector<Cost>(),
        [](XwUIBreakMatSlot& slot, const Cost& cost) { slot.Create(cost.item, cost.count); });
}
void XwUnionSkill::OnSkill(Object& cell) {
    m_chosen = cell.GetSiblingIndex();
    ShowChosen();
}

void XwUnionSkill::OnRaise() {
    HttpMgr::HttpCmdWaitingRequest(
        GuildTrickUpgradeCS{.guildTrickId = GetSkills().at(size_t(m_chosen)).m_guildTrickId});
}
void XwUnionSkill::OnRaised(const GuildTrickUpgradeSC& reply) {
    XwPopupWindow::ShowPopupWindow(Text("UPDATE_SUCCEED"));
    if (reply.guildTrickData)
        for (GuildTrickData& own : m_trickSkillData)
            if (own.guildTrickId == reply.guildTrickData->guildTrickId) own = *reply.guildTrickData;
    ShowCells();
    ShowChosen();
    Invoke(&XwUnionSkill::ShowPowerChange, 0.1f);  // the changed creatures arrive right after this reply
}
void XwUnionSkill::ShowPowerChange() {
    const int power = GetTeamPower(), before = std::exchange(m_oldFight, power);
    if (power != before) XwCombatPowerUpdateWindow::Create(before, power);
}

void XwUnionSkill::OnRule() { XwTeamRuleWin::CreateWin("GUILD_SKILL_RULE"); }

// ---- The sum

void XwUnionSkill::OnAll() { HttpMgr::HttpCmdWaitingRequest(GuildTrickAttrCS{}); }
void XwUnionSkill::OnSum(const GuildTrickAttrSC& sum) { XwUnionSkillSum::Create(sum); }

void XwUnionSkillSum::Create(const GuildTrickAttrSC& sum) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("XwUnionSkillSum");
    if (!made) return;
    const auto window = made->Get<XwUnionSkillSum>();
    rec::List<GuildTrickAttr> gains = sum.guildTrickAttr;
    std::erase_if(gains, [](const GuildTrickAttr& gain) {
        const bool isKnown =
            IsStat(gain.addType) || (gain.addType >= BonusType::POWER && gain.addType <= BonusType::DEALT_TO &&
                                     gain.valueType == BonusValue::FACTOR);
        return !isKnown || gain.addValue == (gain.valueType == BonusValue::FACTOR ? 1 : 0);
    });
    // Bonuses for creatures of all elements come first, then those for single elements; absolute ones before
    // percentages.
    std::ranges::stable_sort(gains, {}, [](const GuildTrickAttr& gain) {
        return std::tuple(!IsStat(gain.addType), gain.vorlElement != XwVNElementType::E_ALL, gain.valueType,
                          gain.addType);
    });
    window->m_lines->Fill<XwUnionSkillIcon>(
        "Guild/SkillGain", gains, [](XwUnionSkillIcon& line, const GuildTrickAttr& gain, int place) {
            const std::string whom = Text("FETTER_TYPE_EX_" + std::to_string(gain.vorlElement));
            const bool isStat = IsStat(gain.addType);
            line.SetTipName(
                isStat ? whom : Text("ACTIVITY_TITLE_" + std::to_string(1178 + gain.addType - BonusType::POWER), whom));
            if (isStat) line.SetTipName("  " + Text("EQUIPMENT_STYLE_" + std::to_string(gain.addType)));
            line.SetTipNum("+" + GetGain(gain.addValue, gain.valueType));
            line.SetsKillLock(place % 2 == 0);
        });
    window->m_fight_Num->SetText(std::to_string(std::lround(sum.FightingCapacity)));
    SetActive(window->m_fight_Num->GetObject().GetParent(), sum.FightingCapacity >= 1);  // the first levels bring less
    SetActive(window->m_allShowTip, gains.empty());
}
void XwUnionSkillSum::CloseWindow() { Destroy(GetObject()); }
