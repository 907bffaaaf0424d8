#include "XwCharacterFetterPanel.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwSkillDataMgr.h"
#include "XwUICharacterSlots.h"
#include "combined_move_tables.h"
#include "combined_moves.h"
#include "skill_root.h"

XW_COMPONENT(XwCharacterFetterItem)
XW_COMPONENT(XwCharacterFetterPanel)

using Item = XwCharacterFetterItem;
using Mgr = XwCharacterDataMgr;

namespace {

using Pair = XwLocalCombineSkillInfo;
using Upgrade = XwLocalCombineSkillUpgradeInfo;

constexpr int MAX_FRIENDSHIP = 100;

// Returns the species id of the highest of these forms that the player owns, 0 if there is none.
SpeciesId FindOwned(const rec::List<Pair::CharacterInfo>& forms) {
    for (size_t i = forms.size(); i-- > 0;)
        if (Mgr::GetPbCardByPetId(forms[i].m_id)) return forms[i].m_id;
    return 0;
}

RowPtr<Upgrade> GetLevel(int level) {
    return FindRow(XwSkillDataMgr::m_data->m_combineSkillUpgradeList, &Upgrade::m_level, level);
}

const CombineSkillInfo* FindKnown(int groupId) {
    return FindRow(Mgr::Instance->m_fetterIntimacyList, &CombineSkillInfo::groupId, groupId);
}

}  // namespace

Item::State Item::GetState(const Pair& pair) {
    const int owned = !!FindOwned(pair.m_firstCharacterInfoList) + !!FindOwned(pair.m_secondCharacterInfoList);
    return owned == 2 ? E_BOTH : owned ? E_ONLY_ONE : E_NONE;
}

std::string Item::DescribeBonus(const Pair& pair) {
    constexpr int STEPS = 5;
    const CombineSkillInfo* known = FindKnown(pair.m_groupId);
    const auto level = GetLevel(known ? known->level : 1);
    const auto move = XwSkillDataMgr::GetActiveSkillInfo(pair.m_skillId);
    if (!level || !move) return "";
    const int steps = known ? known->value * STEPS / MAX_FRIENDSHIP : 0;
    return Text("PAIR_EFFECT", Text("ELEMENT_TYPE_EX_" + std::to_string(move->m_elementType)),
                level->m_damageBonus * steps / STEPS, level->m_damageBonus);
}

void Item::Show(const Pair& pair) {
    m_skillInfo = &pair;
    GetObject().SetName("Pair" + std::to_string(pair.m_groupId));
    m_slotsRoot->DestroyChildren();
    for (const auto* forms : {&pair.m_firstCharacterInfoList, &pair.m_secondCharacterInfoList}) {
        const SpeciesId owned = FindOwned(*forms);
        const auto slot = XwUICharacterReviewSlot::CreateByCardInfo(owned ? owned : (*forms)[0].m_id, false,
                                                                    m_slotsRoot->GetObject());
        slot->HideLvLabel(true);
        slot->HideStars(true);
        slot->HideMaskSprite(owned != 0);
    }
    m_slotsRoot->Layout();

    const CombineSkillInfo* known = FindKnown(pair.m_groupId);
    const int level = known ? known->level : 1, value = known ? known->value : 0;
    const auto move = XwSkillDataMgr::GetActiveSkillInfo(pair.m_skillId);
    m_fetterNameLabel->SetText(pair.m_name);
    m_skillNameLabel->SetText(move ? Format("{0} Lv.{1}", move->m_name, level) : "");
    m_intimacySlider->SetValue(float(value) / float(MAX_FRIENDSHIP));
    m_intimacyPercentLabel->SetText(Format("{0}/{1}", value, MAX_FRIENDSHIP));
    const auto next = GetLevel(level + 1);
    m_effectLabel->SetText(DescribeBonus(pair));
    const bool isBoth = GetState(pair) == E_BOTH;
    KitButton::SetUIButtonUsable(m_upgradeBtn, isBoth);
    SetActive(m_upgradeBtn, next != nullptr);
    SetActive(m_costs, next && isBoth);
    if (!next) return;
    XwCommon::ShowItem(m_consumeItemSprite, next->m_itemId);
    XwCommon::ShowPrice(m_consumeGoldLabel, next->m_goldCost, XwPlayer::Instance->m_gold);
    XwCommon::ShowPrice(m_consumeItemLabel, next->m_itemCost, XwItemDataMgr::GetBackpackItemAmount(next->m_itemId));
}

void Item::DoUpgrade() {
    const CombineSkillInfo* known = FindKnown(m_skillInfo->m_groupId);
    const int level = known ? known->level : 1;
    const auto next = GetLevel(level + 1);
    const char* refusal = GetState(*m_skillInfo) != E_BOTH             ? "FETTER_NOT_EXIST"
                          : !next || level >= XwPlayer::Instance->m_lv ? "COMBINE_SKILL_LV_FULL"
                                                                       : nullptr;
    if (refusal) return XwPopupWindow::ShowPopupWindow(Text(refusal));
    GetObject().GetAbove<XwCharacterFetterPanel>()->Upgrade(
        {.groupId = m_skillInfo->m_groupId, .value = known ? known->value : 0, .level = level + 1});
}

// ---- The list

void XwCharacterFetterPanel::Created() {
    OnReply(CombineSkillInfosSC::MESSAGE, &XwCharacterFetterPanel::CreateFetterItems, QUIET);
    OnReply(UpCombineSkillCS::MESSAGE, &XwCharacterFetterPanel::OnUpgraded);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwCharacterFetterPanel::CreateFetterItems);
    XwCommon::ShowItem(m_matSprite, XwItem::ID::E_S_SKILL_BOOK);
}

void XwCharacterFetterPanel::Upgrade(const CombineSkillInfo& next) {
    m_next = next;
    HttpMgr::HttpCmdWaitingRequest(UpCombineSkillCS{.groupId = next.groupId});
}
void XwCharacterFetterPanel::OnUpgraded() {
    const CombineSkillInfo* known = FindKnown(m_next.groupId);
    if (known && known->level >= m_next.level) return;  // the server has sent it, which not all servers do
    Mgr::UpdateFetterIntimacyList({.csinfos = {m_next}});
    CreateFetterItems();
}

void XwCharacterFetterPanel::CreateFetterItems() {
    std::vector<const Pair*> pairs;
    for (const Pair& pair : XwSkillDataMgr::m_data->m_combineSkillList) pairs.push_back(&pair);
    std::ranges::stable_sort(pairs, {}, [](const Pair* pair) { return Item::GetState(*pair); });
    m_itemGrid->Fill<Item>("Characters/FetterItem", pairs, [](Item& item, const Pair* pair) { item.Show(*pair); });
    m_upgradeMatTotalLabel->SetText("x" +
                                    std::to_string(XwItemDataMgr::GetBackpackItemAmount(XwItem::ID::E_S_SKILL_BOOK)));
}
