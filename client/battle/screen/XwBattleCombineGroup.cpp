/*
 * Puts up one bar for each known pair of creatures that are both in the player's team, and charges
 * it during the battle. AddPairs finds the pairs, AddGroup makes their bars, and Show gives a bar
 * its members and its row of the move table. From then on a bar is driven by broadcasts, from
 * which it picks out those about its own members through Has. Show has to run before any charge
 * arrives, because without members and row the charge is dropped. Changes to charge, fainting or
 * hiding end in ShowGlow, which decides anew whether the bar glows.
 */
#include "XwBattleCombineGroup.h"

#include "KitWidgets.h"
#include "Log.h"
#include "Messenger.h"
#include "Template.h"
#include "Texts.h"
#include "XwBattlePlayerEntity.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterFetterPanel.h"
#include "XwCommon.h"
#include "XwPopupWindow.h"
#include "XwSkillDataMgr.h"
#include "combined_move_tables.h"
#include "combined_moves.h"

XW_COMPONENT(XwBattleCombineGroupItem)
XW_COMPONENT(XwBattleCombineGroupMgr)

using Item = XwBattleCombineGroupItem;
using Creature = XwCharacterEntity;

void XwBattleCombineGroupMgr::Created() {
    Messenger::AddListener(XwMacro::CST_UI_ADD_COMBINE_GROUP, this, &XwBattleCombineGroupMgr::AddGroup);
    Messenger::AddListener(XwMacro::CST_BATTLE_INIT_VN_LIST, this, &XwBattleCombineGroupMgr::AddPairs);
}
void XwBattleCombineGroupMgr::AddPairs(XwBattlePlayerEntity& side, int camp) {
    constexpr int OWN = 1, MAX_FRIENDSHIP = 100;
    if (camp != OWN) return;
    // AddGroup derives a bar's place from the number of children, so old bars would push the new
    // ones up.
    GetObject().DestroyChildren();  // the bars of the previous round
    // Gives the first creature, in the order of the pools, whose card id is among the forms, or an
    // empty reference if the team has none of them.
    const auto find = [&](const rec::List<XwLocalCombineSkillInfo::CharacterInfo>& forms) -> Ref<Creature> {
        for (const auto& pool : side.m_wavePoolList)
            for (const auto& who : pool->m_characterList)
                if (FindRow(forms, &XwLocalCombineSkillInfo::CharacterInfo::m_id, who->m_cardInfo->cardId)) return who;
        return {};
    };
    for (const CombineSkillInfo& known : XwCharacterDataMgr::Instance->m_fetterIntimacyList) {
        const auto pair = XwSkillDataMgr::GetCombineSkillInfoByGroupId(known.groupId);
        const Ref<Creature> first = pair ? find(pair->m_firstCharacterInfoList) : nullptr,
                            second = pair ? find(pair->m_secondCharacterInfoList) : nullptr;
        // A pair without a row in the move table, or with only one of its creatures in the team,
        // gets no bar.
        if (!first || !second) continue;
        // The bar has to exist before the broadcast below, because its starting charge reaches it
        // only through its listener AddFury.
        AddGroup(known.groupId, {first, second}, true);
        // Friendship gives a share of the needed charge: with a need of 200 and a friendship of
        // 50, the bar starts at 200 * 50 / 100 = 100, half full. Only the first creature is named,
        // since naming both would add the amount twice.
        Messenger::Broadcast(XwMacro::CST_SET_CURR_COMBINE_SKILL_FURY, first->GetId(),
                             pair->m_combineValueNeed * float(known.value) / float(MAX_FRIENDSHIP));
    }
}
void XwBattleCombineGroupMgr::AddGroup(int groupId, const Refs<Creature>& members, bool isVisible) {
    constexpr float HEIGHT = 92;
    // Counted before the new bar becomes a child: with three bars present, the next one is placed
    // at 3 * 92 = 276.
    const float place = HEIGHT * float(GetObject().GetChildCount());
    const Ref<Object> bar = Make("Battle/CombineGroup", GetObject());
    if (!bar) return;
    bar->SetLocalPosition({0, place, 0});
    bar->Get<Item>()->Show(groupId, members, isVisible);
}

void Item::Created() {
    Messenger::AddListener(XwMacro::CST_UPDATE_COMBINE_SKILL_FURY, this, &Item::UpdateFury);
    Messenger::AddListener(XwMacro::CST_SET_CURR_COMBINE_SKILL_FURY, this, &Item::AddFury);
    Messenger::AddListener(XwMacro::CST_COMBINATION_SKILL_ADD_ENTITY, this, &Item::MoveUsed);
    Messenger::AddListener(XwMacro::CST_I_AM_DEAD, this, &Item::MemberDied);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI, this, &Item::HideGlow);
    Messenger::AddListener(XwMacro::CST_HIDE_BATTLE_UI_AND_MAP, this, &Item::HideGlow);
}

void Item::Show(int groupId, const Refs<Creature>& members, bool isVisible) {
    m_groupId = groupId;
    m_characterList = members;
    for (size_t i = 0; i < std::min(members.size(), m_portraits.size()); ++i)
        if (members[i]->m_cardInfo) XwCommon::ShowCreature(m_portraits[i], members[i]->m_cardInfo->cardId);
    // The first member's card alone selects the row. If there is none, the bar stays without
    // charge, never counts as ready and ignores taps.
    if (!members.empty() && members[0]->m_cardInfo)
        m_groupSkillInfo = XwSkillDataMgr::GetCombineSkillInfo(members[0]->m_cardInfo->cardId);
    if (m_groupSkillInfo) m_fetterNameLabel->SetText(m_groupSkillInfo->m_name);
    SetActive(m_itemRoot, isVisible);
}

bool Item::Has(int64_t entityId) const {
    return std::any_of(m_characterList.begin(), m_characterList.end(),
                       [&](const auto& who) { return who && who->GetId() == entityId; });
}
bool Item::IsReady() const { return m_groupSkillInfo && m_currFury >= m_groupSkillInfo->m_combineValueNeed; }

void Item::UpdateFury(int64_t entityId, int type) {
    // Once a member has fainted, events in the fight add no more charge.
    if (isDead || !m_groupSkillInfo || !Has(entityId)) return;
    const XwLocalCombineSkillInfo& row = *m_groupSkillInfo;
    switch (type) {
        case AddFuryType::E_NORMAL: return AddFury(entityId, row.m_normalAtkAddFury);
        case AddFuryType::E_SUPER: return AddFury(entityId, row.m_superSkillAddFury);
        case AddFuryType::E_KILL: return AddFury(entityId, row.m_killAddFury);
        default: Log::Error("UpdateFury wrong type=" + std::to_string(type));
    }
}
// Adds a ready amount, either the starting charge or one that UpdateFury took from the row. The
// sum isn't capped, which is why IsReady compares with >= and not for equality.
void Item::AddFury(int64_t entityId, float amount) {
    if (!m_groupSkillInfo || !Has(entityId)) return;
    m_currFury += amount;
    const float need = m_groupSkillInfo->m_combineValueNeed;
    // A need of 0 would divide by zero; such a bar is shown full, which agrees with IsReady.
    m_spBarSprite->SetValue(need > 0 ? m_currFury / need : 1);
    ShowGlow();
}
void Item::OnClick() {
    if (m_groupSkillInfo)
        XwPopupWindow::ShowPopupWindow(
            Text("PAIR_ALWAYS", m_groupSkillInfo->m_name, XwCharacterFetterItem::DescribeBonus(*m_groupSkillInfo)));
}
// The move of either member empties the bar for both. The head start from friendship isn't given
// again here.
void Item::MoveUsed(Creature& who) {
    if (!Has(who.GetId())) return;
    m_currFury = 0;
    m_spBarSprite->SetValue(0);
    ShowGlow();
}

void Item::MemberDied(Creature& who) {
    for (size_t i = 0; i < std::min(m_characterList.size(), m_portraits.size()); ++i) {
        // Compares the objects themselves, not their card ids, so another creature of the same
        // kind doesn't count as the member.
        if (m_characterList[i].get() != &who) continue;
        m_portraits[i]->SetGray(true);
        isDead = true;
        ShowGlow();
    }
}
void Item::ShowGlow() { SetActive(m_spFullEff, IsReady() && !isHide && !isDead); }
// The state is remembered instead of just switching the glow off, so a bar that fills up while the
// screen is hidden glows once it is back.
void Item::HideGlow(bool hide, bool) {
    isHide = hide;
    ShowGlow();
}
