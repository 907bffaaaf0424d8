#include "XwPeculiarityActivateMgr.h"

#include "FeatureStones.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwShowBoxReward.h"
#include "XwUIItemBaseSlot.h"
#include "abilities.h"
#include "ability_tables.h"
#include "item_tables.h"
#include "items_root.h"

XW_COMPONENT(XwPeculiarityActivateMgr)

using Self = XwPeculiarityActivateMgr;

void Self::Created() {
    OnReply(&Self::OnPropertyBreakResp);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::OnItems);
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Self::CloseWindow);
    const auto rough = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_ORG_STONE);
    m_GemstoneGrid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", rough,
                                           [&](XwUIItemBaseSlot& slot, const XwLocalItemInfo* stone) {
                                               slot.Create(ItemMsg{.itemId = stone->m_id});
                                               slot.HideNameLabel(false);
                                               slot.m_OnClickCallback = {this, &Self::OnClickGemstone};
                                               if (stone == rough.front()) OnClickGemstone(slot);
                                           });
    Refresh();
}
void Self::CloseWindow() { Destroy(GetObject()); }

void Self::OnClickGemstone(XwUIItemBaseSlot& slot) {
    if (std::exchange(GemstineId, slot.GetItemSerId()) == GemstineId) return;
    slot.Select();
    if (!XwItemDataMgr::IsBackpackItemExist(GemstineId)) XwPopupWindow::ShowPopupWindow(Text("Peculiarity_No_Stone"));
    Empty();
}

// Stones that were put in stay there, as far as the player still has them.
void Self::OnItems() {
    for (ItemMsg& stone : m_ExtractItem)
        stone.itemCount = std::min(int(stone.itemCount), XwItemDataMgr::GetBackpackItemAmount(stone.itemId));
    std::erase_if(m_ExtractItem, [](const ItemMsg& stone) { return stone.itemCount < 1; });
    Refresh();
}

// Takes all stones out again.
void Self::Empty() {
    m_ExtractItem.clear();
    Refresh();
}

void Self::Refresh() {
    for (const auto& slot : m_GemstoneGrid->GetObject().GetOfChildren<XwUIItemBaseSlot>())
        slot->SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(slot->GetItemSerId())));
    std::vector<ItemMsg> left;
    for (const ItemPtr& stone : FeatureStones::GetOwned()) {
        const auto used = std::ranges::find(m_ExtractItem, stone->itemId, &ItemMsg::itemId);
        const int count = stone->itemCount - (used == m_ExtractItem.end() ? 0 : used->itemCount);
        if (count > 0) left.push_back({.itemId = stone->itemId, .itemCount = count});
    }
    SetActive(m_nothing, left.empty() && m_ExtractItem.empty());
    const auto fill = [this](const Ref<KitGrid>& grid, const std::vector<ItemMsg>& stones,
                             void (Self::*click)(XwUIItemBaseSlot&)) {
        grid->Fill<XwUIItemBaseSlot>("Backpack/HeapSlot", stones, [&](XwUIItemBaseSlot& slot, const ItemMsg& stone) {
            slot.Create(stone);
            slot.SetAmountLabelText(std::to_string(stone.itemCount));
            slot.HideNameLabel(false);  // many stones look alike
            slot.m_OnClickCallback = {this, click};
        });
    };
    fill(m_rightGrid, left, &Self::OnclickRightItem);
    fill(m_LeftGrid, m_ExtractItem, &Self::OnclickLeftItem);
    m_NameLabel->SetText(XwItemDataMgr::GetItemNameByQuality(GemstineId));
    const auto rough = XwItemDataMgr::GetLocalItemInfo(GemstineId);
    m_DescribeLabel->SetText(rough ? rough->m_desc : "");
    const int exp = CalculateItemExp(), most = GetMark(m_ExpNodeObj.size() - 1);
    m_ExpLabel->SetText(Format("{0}/{1}", exp, most));
    m_SliderExp->SetValue(most > 0 ? float(exp) / float(most) : 0);
    for (size_t i = 0; i < m_ExpNodeObj.size(); ++i)
        m_ExpNodeObj[i]->Get<KitSprite>()->SetSpriteName(exp >= GetMark(i) ? "star" : "star_empty");
}

int Self::GetMark(size_t index) const {
    const auto row = FindRow(XwItemDataMgr::m_data->m_localPeculiarityExtract,
                             &XwLocalPeculiarityExtract::m_characteristicStoneId, GemstineId);
    return row && index < row->m_exp.size() ? row->m_exp[index] : 0;
}
int Self::CalculateItemExp() const {
    int exp = 0;
    for (const ItemMsg& stone : m_ExtractItem)
        if (const auto ability = FeatureStones::GetAbilityOfStone(stone.itemId))
            exp += ability->m_vnAbilityExp * stone.itemCount;
    return exp;
}

// ---- Putting stones in and taking them out. The last stone may exceed the maximum.

void Self::OnclickRightItem(XwUIItemBaseSlot& slot) {
    if (CalculateItemExp() >= GetMark(m_ExpNodeObj.size() - 1))
        return XwPopupWindow::ShowPopupWindow(Text("Peculiarity_Full"));
    const int id = slot.GetItemSerId();
    const auto same = std::ranges::find(m_ExtractItem, id, &ItemMsg::itemId);
    if (same == m_ExtractItem.end()) m_ExtractItem.push_back({.itemId = id, .itemCount = 1});
    else ++same->itemCount;
    Refresh();
    for (const auto& stone : m_LeftGrid->GetObject().GetOfChildren<XwUIItemBaseSlot>())
        if (stone->GetItemSerId() == id) m_LeftGrid->GetObject().GetAbove<KitScroll>()->Reveal(stone->GetObject());
}
void Self::OnclickLeftItem(XwUIItemBaseSlot& slot) {
    const auto same = std::ranges::find(m_ExtractItem, slot.GetItemSerId(), &ItemMsg::itemId);
    if (same == m_ExtractItem.end()) return;
    if (--same->itemCount == 0) m_ExtractItem.erase(same);
    Refresh();
}

// ---- The exchange

void Self::OnClickExtractBtn() {
    if (!XwItemDataMgr::IsBackpackItemExist(GemstineId))
        return XwMoney::ShowMissing(GemstineId, Text("Peculiarity_No_Stone"));
    const int exp = CalculateItemExp();
    if (exp < GetMark(0) || m_ExtractItem.empty()) return XwPopupWindow::ShowPopupWindow(Text("Peculiarity_Hungry"));
    if (exp < GetMark(m_ExpNodeObj.size() - 1))
        XwCommon::Ask(Text("Peculiarity_Half_Fed_Ask"), Callback(this, &Self::Extract));
    else Extract();
}
void Self::Extract() {
    HttpMgr::HttpCmdWaitingRequest(
        ExtractFeatureStoneCS{.roughItemId = GemstineId, .items = {m_ExtractItem.begin(), m_ExtractItem.end()}});
}
void Self::OnPropertyBreakResp(const ExtractFeatureStoneSC& reply) {
    m_ExtractItem.clear();
    Refresh();
    XwShowBoxReward::CreatWindow({reply.items.begin(), reply.items.end()});
}
void Self::OnClickRuleBtn() { XwTeamRuleWin::CreateWin("Peculiarity_Rule"); }
