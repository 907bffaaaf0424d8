#include "XwFettersRun.h"

#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwDownFormationWindow.h"
#include "XwFetterDataMgr.h"
#include "XwPlayer.h"
#include "XwShowElfRun.h"
#include "XwTaskDataMgr.h"
#include "XwUICharacterSlots.h"
#include "XwUIDataMgr.h"
#include "bench_tables.h"
#include "benches.h"
#include "property_root.h"

XW_COMPONENT(XwFettersSan)
XW_COMPONENT(XwFettersRun)
XW_COMPONENT(XwFettersUpElf)

using Self = XwFettersRun;
using Mgr = XwCharacterDataMgr;
using GroupRow = XwVnGroupData;
using Requirement = XwVnGroupAbilityCondData;

namespace {

constexpr const char* SLOT = "Characters/UICharacterReviewSlot";
constexpr int MAX_LEVEL = 4;

const XwPropertyInfo& Tables() { return *SharedTables::Property; }
RowPtr<GroupRow> GetRow(int groupId) { return FindRow(Tables().m_VnGroupList, &GroupRow::m_groupId, groupId); }

// Returns the requirement for a level, null if there is none.
RowPtr<Requirement> GetRequirement(const GroupRow& group, int level) {
    static constexpr int GroupRow::*CONDITIONS[] = {&GroupRow::m_abilityCondition_1, &GroupRow::m_abilityCondition_2,
                                                    &GroupRow::m_abilityCondition_3, &GroupRow::m_abilityCondition_4};
    if (level < 1 || level > MAX_LEVEL) return nullptr;
    return FindRow(Tables().m_VnGroupAbilityCondList, &Requirement::m_abilityCondtionId, group.*CONDITIONS[level - 1]);
}
// A second awakening resets the stars. It requires as many as a bench's highest level, so the creature has had enough.
bool Meets(const Card& card, const Requirement& requirement) {
    return card.quality >= requirement.m_qualityNeed && (card.awakenAgain || card.star >= requirement.m_starNeed);
}

RowPtr<XwVnGroupUnlockCondData> GetLock(const GroupRow& group) {
    return FindRow(Tables().m_VnGroupUnlockCondList, &XwVnGroupUnlockCondData::m_unlockConditionId,
                   group.m_groupUnlockCondition);
}
std::string GetLockText(const GroupRow& group) {
    enum { LEVEL = 1, VIP, TASK };
    const auto lock = GetLock(group);
    if (!lock) return "";
    const int number = lock->m_conditionArgs_1;
    switch (lock->m_conditionType_1) {
        case LEVEL: return Text("BENCH_NEEDS_LEVEL", number);
        case VIP: return Text("BENCH_NEEDS_VIP", number);
        case TASK: {
            const auto task = XwTaskDataMgr::GetTaskItemInfo(number);
            return task ? Text("BENCH_NEEDS_TASK", task->questName) : "";
        }
        default: return "";
    }
}
// Returns the player level that benches of this type require.
int GetTypeLevel(int type) {
    const auto group = FindRow(Tables().m_VnGroupList, &GroupRow::m_vnGroupType, type);
    const auto lock = group && type > 1 ? GetLock(*group) : nullptr;
    return lock ? lock->m_conditionArgs_1 : 0;
}

std::vector<CreatureId> GetMembers(const Group& group) {
    std::vector<CreatureId> ids;
    for (const std::string& word : SplitText(group.info, ","))
        ids.emplace_back(std::strtoll(word.c_str(), nullptr, 10));
    return ids;
}
std::string Join(const std::vector<CreatureId>& ids) {
    std::string text;
    for (const CreatureId id : ids) text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

}  // namespace

// ---- Rules

const Group* Self::GetGroup(int groupId) {
    const auto& held = XwFetterDataMgr::Instance->m_FettersData;
    const auto found = held.find(groupId);
    return found == held.end() ? nullptr : &found->second;
}
int Self::GetLevelCount(const GroupRow& group) {
    return !group.m_abilityIncrease_2 ? 1 : !group.m_abilityIncrease_3 ? 2 : !group.m_abilityIncrease_4 ? 3 : 4;
}
int Self::GetGroupLv(const Group& group) {
    std::vector<CardPtr> members;
    for (const CreatureId id : GetMembers(group)) members.push_back(Mgr::GetPbCard(id));
    const auto row = GetRow(group.groupId);
    if (!row || members.empty() || std::ranges::count(members, nullptr)) return 0;
    for (int level = MAX_LEVEL; level > 0; --level) {
        const auto requirement = GetRequirement(*row, level);
        if (requirement &&
            std::ranges::all_of(members, [=](const CardPtr& card) { return Meets(*card, *requirement); }))
            return level;
    }
    return 0;
}
std::vector<SpeciesId> Self::GetSpecies(const GroupRow& group) {
    const auto set = FindRow(Tables().m_VnGroupSetList, &XwVnGroupSetData::m_setId, group.m_setId);
    if (!set) return {};
    std::vector<SpeciesId> species{set->m_vnId_1, set->m_vnId_2, set->m_vnId_3, set->m_vnId_4, set->m_vnId_5};
    species.resize(size_t(std::clamp(set->m_setNum, 0, int(species.size()))));
    return species;
}
bool Self::WouldLoseSeat(const Card& card) {
    return std::ranges::any_of(XwFetterDataMgr::Instance->m_FettersData, [&](const auto& held) {
        const auto row = GetRow(held.first);
        return row && std::ranges::count(GetMembers(held.second), card.id) &&
               std::ranges::count(GetSpecies(*row), card.cardId);
    });
}
std::vector<CardPtr> Self::GetCandidates(const GroupRow& group, int place) {
    const std::vector<SpeciesId> species = GetSpecies(group);
    if (place < 1 || place > int(species.size())) return {};
    const auto requirement = GetRequirement(group, 1);
    std::vector<CardPtr> cards = Mgr::GetPbCardList(species[size_t(place - 1)]);
    std::erase_if(cards, [=](const CardPtr& card) {
        return Mgr::IsImprMat(*card) || XwFetterDataMgr::GetPetIsFetters(card->id) ||
               (requirement && !Meets(*card, *requirement));
    });
    return cards;
}

// ---- The list

void XwFettersSan::Show(const GroupRow& group) {
    GetObject().SetId(group.m_groupId);
    const Group* held = XwFettersRun::GetGroup(group.m_groupId);
    const int level = held ? XwFettersRun::GetGroupLv(*held) : 0;
    TitleName->SetText(group.m_groupName);
    m_level->SetText(level ? Text("LEVEL", level) : "");
    SetActive(LockBtn, !held);
    m_members->Fill<KitSprite>("Characters/SmallPortrait", XwFettersRun::GetSpecies(group),
                               [&](KitSprite& face, SpeciesId species) {
                                   XwCommon::ShowCreature(&face, species);
                                   face.SetGray(!held);
                               });
}

void Self::Created() {
    OnReply(UpdateGroupCS::MESSAGE, &Self::OnFettersResp, &Self::OnRefused);
    for (size_t type = 2; type < m_tabs.size(); ++type)
        m_tabs[type]->Get<KitSprite>()->SetGray(XwPlayer::Instance->m_lv < GetTypeLevel(int(type)));
    ShowList();
}
void Self::Enabled() {  // other windows may have changed creatures or unlocked benches
    if (!m_nowGrounpId) return;
    for (const auto& item : m_list->GetObject().GetOfChildren<XwFettersSan>())
        item->Show(*GetRow(item->GetObject().GetId()));
    ShowGroup(m_nowGrounpId, m_nowGrounpLv);
}

void Self::ShowList() {
    std::vector<const GroupRow*> groups = FindRows(
        Tables().m_VnGroupList, [this](const GroupRow& row) { return !m_type || row.m_vnGroupType == m_type; });
    for (size_t i = 0; i < m_tabs.size(); ++i) m_tabs[i]->SetValue(int(i) == m_type);
    m_list->Fill<XwFettersSan>("Characters/BondGroup", groups,
                               [](XwFettersSan& item, const GroupRow* group) { item.Show(*group); });
    if (groups.empty()) return;
    const Group* held = GetGroup(groups[0]->m_groupId);
    ShowGroup(groups[0]->m_groupId, held ? std::max(1, GetGroupLv(*held)) : 1);
}

void Self::OnTab(int type) {
    constexpr const char* REFUSALS[] = {"", "", "BENCH_ATTACK_FROM_LEVEL", "BENCH_DEFENCE_FROM_LEVEL"};
    if (const int level = GetTypeLevel(type); XwPlayer::Instance->m_lv < level) {
        for (size_t i = 0; i < m_tabs.size(); ++i) m_tabs[i]->SetValue(int(i) == m_type);
        return XwPopupWindow::ShowPopupWindow(Text(REFUSALS[type], level));
    }
    if (std::exchange(m_type, type) != type) ShowList();
}
void Self::OnClickLeftZhBtn(int groupId) {
    const Group* held = GetGroup(groupId);
    if (const auto group = held ? nullptr : GetRow(groupId)) XwPopupWindow::ShowPopupWindow(GetLockText(*group));
    ShowGroup(groupId, held ? std::max(1, GetGroupLv(*held)) : 1);
}

// ---- The chosen bench

void Self::ShowGroup(int groupId, int level) {
    const auto group = GetRow(groupId);
    if (!group) return;
    if (std::exchange(m_nowGrounpId, groupId) != groupId) m_pos = 1;
    m_nowGrounpLv = level;
    for (const auto& row : m_list->GetObject().GetOfChildren<KitSprite>())
        row->SetSpriteName(row->GetObject().GetId() == groupId ? "row_chosen" : "row");
    constexpr int EVERYBODY = 18;
    const bool isForAll = group->m_elementEffect == EVERYBODY;
    XwCommon::ShowElement(m_elementIcon, isForAll ? 0 : group->m_elementEffect);
    m_element->SetText(isForAll ? Text("BENCH_FOR_ALL")
                                : Text("ELEMENT_TYPE_EX_" + std::to_string(group->m_elementEffect)));
    ShowBonuses();
    ShowMembers();
}

void Self::Browse(int step) {
    const auto group = GetRow(m_nowGrounpId);
    if (!group || m_nowGrounpLv + step < 1 || m_nowGrounpLv + step > GetLevelCount(*group)) return;
    m_nowGrounpLv += step;
    ShowBonuses();
}

void Self::ShowBonuses() {
    using Row = XwVnGroupAbilityData;
    static constexpr int GroupRow::*LEVELS[] = {&GroupRow::m_abilityIncrease_1, &GroupRow::m_abilityIncrease_2,
                                                &GroupRow::m_abilityIncrease_3, &GroupRow::m_abilityIncrease_4};
    static constexpr std::pair<int Row::*, float Row::*> GAINS[] = {
        {&Row::m_groupIType_1, &Row::m_increasePercent_1}, {&Row::m_groupIType_2, &Row::m_increasePercent_2},
        {&Row::m_groupIType_3, &Row::m_increasePercent_3}, {&Row::m_groupIType_4, &Row::m_increasePercent_4},
        {&Row::m_groupIType_5, &Row::m_increasePercent_5}, {&Row::m_groupIType_6, &Row::m_increasePercent_6}};
    // The stats in the order of the lines, and the line of each kind of bonus (from 1).
    static constexpr const char* STATS[] = {"PERSON_1", "PERSON_2", "PERSON_4", "PERSON_3", "PERSON_5", "PERSON_6"};
    static constexpr size_t LINES[] = {0, 5, 1, 2, 3, 4};

    const GroupRow& group = *GetRow(m_nowGrounpId);
    const Group* held = GetGroup(m_nowGrounpId);
    const bool isReached = held && GetGroupLv(*held) >= m_nowGrounpLv;
    m_name->SetText(group.m_groupName + "  " + Text("LEVEL", m_nowGrounpLv) +
                    (isReached ? " " + Text("BENCH_COMPLETE") : ""));
    std::string condition;
    if (!held) condition = GetLockText(group);
    else if (const auto needs = GetRequirement(group, m_nowGrounpLv))
        condition =
            Text("BENCH_NEEDS_STARS", Text("PET_QUALITY_" + std::to_string(needs->m_qualityNeed)), needs->m_starNeed);
    m_condition->SetText(condition);
    int percents[std::size(STATS)] = {};
    if (const auto row =
            FindRow(Tables().m_VnGroupAbilityList, &Row::m_groupIncreaseId, group.*LEVELS[m_nowGrounpLv - 1]))
        for (const auto& [kind, share] : GAINS) {
            if (row->*kind == 0) break;
            if (row->*kind >= 1 && row->*kind <= int(std::size(LINES)))
                percents[LINES[row->*kind - 1]] = int(100 * (row->*share) + 0.5f);
        }
    for (size_t i = 0; i < m_bonuses.size() && i < std::size(STATS); ++i)
        m_bonuses[i]->SetText(Format("{0} +{1}%", Text(STATS[i]), percents[i]));
}

// Shows the creature in each place, or a translucent picture of the species that the place is for.
void Self::ShowMembers() {
    if (RemoveInvalidMember()) return;
    const Group* held = GetGroup(m_nowGrounpId);
    const std::vector<CreatureId> members = held ? GetMembers(*held) : std::vector<CreatureId>();
    m_positions->Fill<XwUICharacterReviewSlot>(
        SLOT, GetSpecies(*GetRow(m_nowGrounpId)), [&](XwUICharacterReviewSlot& slot, SpeciesId species, int index) {
            const CardPtr card = index < int(members.size()) ? Mgr::GetPbCard(members[size_t(index)]) : nullptr;
            if (card) slot.Create(card);
            else slot.Create(species);
            if (!card) slot.SetTranslucent(0.5f);
            slot.HideLvLabel(!card);
            slot.m_slotIndex = index + 1;
            slot.ActiveCheckSpr(card && index + 1 == m_pos);
            slot.m_OnClickCallback = Callback<const CardPtr&, XwUICharacterBaseSlot&>(
                this, [this](const CardPtr&, XwUICharacterBaseSlot& clicked) { OnPosition(clicked); });
        });
}

// Removes the first member that has evolved or no longer exists. Returns true if there is one. The reply triggers the
// next call.
bool Self::RemoveInvalidMember() {
    const Group* held = GetGroup(m_nowGrounpId);
    if (!held || !m_pendingMembers.empty()) return false;
    const std::vector<CreatureId> members = GetMembers(*held);
    const std::vector<SpeciesId> species = GetSpecies(*GetRow(m_nowGrounpId));
    for (size_t i = 0; i < members.size() && i < species.size(); ++i) {
        const CardPtr card = members[i] ? Mgr::GetPbCard(members[i]) : nullptr;
        if (!members[i] || (card && card->cardId == species[i])) continue;
        RequestPlace(int(i) + 1, 0);
        return true;
    }
    return false;
}

void Self::RequestPlace(int place, CreatureId serId) {
    const Group* held = GetGroup(m_nowGrounpId);
    std::vector<CreatureId> members = held ? GetMembers(*held) : std::vector<CreatureId>();
    members.resize(GetSpecies(*GetRow(m_nowGrounpId)).size());
    members.at(size_t(place - 1)) = serId;
    m_pendingMembers = Join(members);
    HttpMgr::HttpCmdWaitingRequest(UpdateGroupCS{.groupId = m_nowGrounpId, .info = m_pendingMembers});
}
void Self::OnRefused() { m_pendingMembers.clear(); }
void Self::OnFettersResp() {
    XwFetterDataMgr::UpdateFetters({{.groupId = m_nowGrounpId, .info = std::exchange(m_pendingMembers, "")}});
    Enabled();
    Messenger::Broadcast(XwMacro::CST_UPDATE_TEAM_FORMATION);
}

// ---- The members

void Self::OnPosition(XwUICharacterBaseSlot& slot) {
    const int place = slot.m_slotIndex;
    const Group* held = GetGroup(m_nowGrounpId);
    if (!held) return XwPopupWindow::ShowPopupWindow(GetLockText(*GetRow(m_nowGrounpId)));
    const std::vector<CreatureId> members = GetMembers(*held);  // may be shorter than the number of places
    if (place <= int(members.size()) && members[size_t(place - 1)]) {
        m_pos = place;
        return ShowMembers();
    }
    const Ref<Self> self(this);
    XwFettersUpElf::Create(GetCandidates(*GetRow(m_nowGrounpId), place), [self, place](CreatureId serId) {
        if (self) {
            self->m_pos = place;
            self->RequestPlace(place, serId);
        }
    });
}

CardPtr Self::GetChosen() const {
    const Group* held = GetGroup(m_nowGrounpId);
    const auto members = held ? GetMembers(*held) : std::vector<CreatureId>();
    const CardPtr card = m_pos <= int(members.size()) ? Mgr::GetPbCard(members[size_t(m_pos - 1)]) : nullptr;
    if (!card) XwPopupWindow::ShowPopupWindow(Text("BENCH_SEAT_EMPTY"));
    return card;
}
void Self::OnClickLookBtn() {
    if (const CardPtr card = GetChosen()) XwShowElfRun::ShowElf(*card, "");
}
void Self::OnClickDownBtn() {
    if (GetChosen()) RequestPlace(m_pos, 0);
}
void Self::OnClickCultureBtn() {
    const CardPtr card = GetChosen();
    if (!card) return;
    XwCharacterWindow::Create(card->id);
    XwCharacterWindow::GoNL();
}
void Self::OnClickOpenRuleUIBtn() { XwTeamRuleWin::CreateWin("BENCH_RULE"); }

// ---- Choosing a member

void XwFettersUpElf::Create(const std::vector<CardPtr>& cards, std::function<void(CreatureId)> chosen) {
    const Ref<Object> made = Make("Windows/XwFettersUpElf");
    if (!made) return;
    const auto window = made->Get<XwFettersUpElf>();
    window->m_chosen = std::move(chosen);
    SetActive(window->m_nothing, cards.empty());
    window->m_grid->Fill<XwUICharacterReviewSlot>(SLOT, cards, [&](XwUICharacterReviewSlot& slot, const CardPtr& card) {
        slot.Create(card);
        slot.HideNameLabel(true);
        slot.ActiveMaskSpr(Mgr::IsAllFormationing(*card));
        slot.m_OnClickCallback = {&*window, &XwFettersUpElf::OnSlot};
    });
}
void XwFettersUpElf::CloseWindow() { Destroy(GetObject()); }
void XwFettersUpElf::Created() { Messenger::AddListener(XwMacro::DOWN_FORMATION_TEAM, this, &XwFettersUpElf::OnLeft); }

void XwFettersUpElf::OnSlot(const CardPtr& card, XwUICharacterBaseSlot&) {
    if (Mgr::IsAllFormationing(*card)) XwDownFormationWindow::Create(card);  // it must leave its teams first
    else Mark(card->id);
}
void XwFettersUpElf::OnLeft(const Card& card) { Mark(card.id); }
void XwFettersUpElf::Mark(CreatureId serId) {
    m_selectPetId = serId;
    for (const auto& slot : m_grid->GetObject().GetOfChildren<XwUICharacterReviewSlot>()) {
        slot->ActiveCheckSpr(slot->GetItemSerId() == serId);
        if (slot->GetItemSerId() == serId) slot->ActiveMaskSpr(false);
    }
}
void XwFettersUpElf::OnClickUpElfYesBtn() {
    const auto chosen = m_chosen;
    const CreatureId serId = m_selectPetId;
    CloseWindow();
    if (serId) chosen(serId);
}

UI_ROUTE(OPENUI_BENCHES) { XwUISystem::Instance->ShowUI("XwFetters"); }
