#include "XwPetStoneWindows.h"

#include "Limits.h"
#include "OwnChanges.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwPetStonePanel.h"
#include "XwTeamsData.h"
#include "XwUIBreakMatSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIItemRewardSlot.h"
#include "creature_stone_tables.h"
#include "creature_stones.h"
#include "item_tables.h"

XW_COMPONENT(XwPetStoneAddItemPanel)
XW_COMPONENT(XwPetStoneStrengthenPanel)
XW_COMPONENT(XwPetStoneSmeltPanel)

namespace {

constexpr int STATS = 3;  // each plain stone mainly improves one of them

int GetLevel(const ItemPtr& stone) { return stone->stone ? stone->stone->level : 0; }
int GetQuality(const ItemPtr& stone) { return XwItemDataMgr::GetLocalItemInfo(stone->itemId)->m_qulity; }
bool Improves(const ItemPtr& item, int stat) {
    const auto stone = XwItemDataMgr::GetLocalPetStoneInfo(item->itemId);
    return stone && stone->m_petStoneMainType == stat;
}
XwItem::ItemType GetKind(int place) { return place ? XwItem::ItemType::E_P_STONE : XwItem::ItemType::E_SUPER_PSTONE; }
int GetPower() { return XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE); }

// Tells the player that they own no such stone, and shows where to get one.
void ShowMissing(XwItem::ItemType kind) {
    XwPopupWindow::ShowPopupWindow(Text("PET_STONE_NONE_FITS"));
    XwGainAndComposeWindow::Create(XwItemDataMgr::GetLocalItemByType(int(kind)).front()->m_id,
                                   GainAndComposeType::ThroughType);
}

}  // namespace

// ---- Equipping a creature with a stone

void XwPetStoneAddItemPanel::ShowStones() {
    static constexpr Order SUPER[] = {
        {"WEAR_BY_GRADE", [](const ItemPtr& i) { return Key(GetLevel(i), GetQuality(i), 0, 0); }}};
    // Stones for the stat come first. Within each group, stones are sorted by quality.
    static constexpr auto BY_STAT = []<int STAT>(const ItemPtr& i) {
        return Key(Improves(i, STAT), GetQuality(i), -i->itemId, 0);
    };
    static constexpr Order PLAIN[] = {
        {"WEAR_BY_QUALITY", [](const ItemPtr& i) { return Key(GetQuality(i), -i->itemId, 0, 0); }},
        {"ZCRYSTAL_PET_ABILITY1", [](const ItemPtr& i) { return BY_STAT.operator()<1>(i); }},
        {"ZCRYSTAL_PET_ABILITY2", [](const ItemPtr& i) { return BY_STAT.operator()<2>(i); }},
        {"ZCRYSTAL_PET_ABILITY3", [](const ItemPtr& i) { return BY_STAT.operator()<3>(i); }}};
    Show(Text("PET_STONE_SET"), XwItemDataMgr::GetItemByType(GetKind(m_stoneIndex)),
         m_stoneIndex ? std::span<const Order>(PLAIN) : std::span<const Order>(SUPER));
}

void XwPetStoneAddItemPanel::Create(const CardPtr& card, int place) {
    if (XwItemDataMgr::GetItemByType(GetKind(place)).empty()) return ShowMissing(GetKind(place));
    const Ref<Object> made = Make("CommonWindows/PetStoneAdd");
    if (!made) return;
    const auto window = made->Get<XwPetStoneAddItemPanel>();
    window->m_card = card;
    window->m_stoneIndex = place;
    window->ShowStones();
}
void XwPetStoneAddItemPanel::Created() {
    XwItemChooser::Created();
    OnReply(&XwPetStoneAddItemPanel::InSetPStone);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwPetStoneAddItemPanel::ShowStones);
}
std::string XwPetStoneAddItemPanel::Describe(const ItemPtr& stone) const {
    const std::string text = XwItemChooser::Describe(stone);
    return m_stoneIndex
               ? text
               : text + "\n" + XwPetStonePanel::GetEffects(stone->itemId, GetLevel(stone), m_card.get(), false);
}
void XwPetStoneAddItemPanel::OnConfirm() {
    if (!m_chosen) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_WEAR_ITEM"));
    m_oldPowerValue = GetPower();
    const pStone next{.index = m_stoneIndex, .itemid = m_chosen->itemId, .lv = GetLevel(m_chosen)};
    Card adorned = *m_card;
    const auto set = std::ranges::find(adorned.pStones, m_stoneIndex, &pStone::index);
    if (set == adorned.pStones.end()) adorned.pStones.push_back(next);
    else *set = next;
    RequestDressing(SetPStoneSC{.petId = m_card->id, .itemId = m_chosen->id, .index = m_stoneIndex}, adorned);
}
void XwPetStoneAddItemPanel::InSetPStone(const SetPStoneCS& reply) {
    if (reply.state != 0) return;
    XwPopupWindow::ShowPopupWindow(Text("PET_STONE_IS_SET"));
    XwCombatPowerUpdateWindow::Create(m_oldPowerValue, GetPower());
    CloseWindow();
}

// ---- Strengthening

void XwPetStoneStrengthenPanel::Create() {
    if (XwItemDataMgr::GetItemByType(XwItem::ItemType::E_SUPER_PSTONE).empty())
        return ShowMissing(XwItem::ItemType::E_SUPER_PSTONE);
    if (const Ref<Object> made = Make("CommonWindows/PetStoneStrengthen"))
        made->Get<XwPetStoneStrengthenPanel>()->ShowStones();
}
void XwPetStoneStrengthenPanel::Created() {
    XwItemChooser::Created();
    OnReply(StrengthenPSC::MESSAGE, &XwPetStoneStrengthenPanel::StrengthenSucc);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwPetStoneStrengthenPanel::ShowStones);
}
void XwPetStoneStrengthenPanel::ShowStones() {
    static constexpr Order ORDERS[] = {
        {"WEAR_BY_GRADE", [](const ItemPtr& i) { return Key(GetLevel(i), GetQuality(i), 0, 0); }}};
    auto stones = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_SUPER_PSTONE);
    if (!m_chosen && !stones.empty()) m_chosen = *std::ranges::max_element(stones, {}, &GetLevel);
    Show(Text("PET_STONE_STRENGTHEN"), std::move(stones), ORDERS);
}
std::string XwPetStoneStrengthenPanel::Describe(const ItemPtr& stone) const {
    const int level = GetLevel(stone);
    const bool isLast = level >= XwItemDataMgr::GetSuperStoneMaxUpgradeLv(stone->itemId);
    return Text(isLast ? "PET_STONE_LAST_LEVEL" : "PET_STONE_LEVEL", level, level + 1) + "\n" +
           XwPetStonePanel::GetEffects(stone->itemId, level, nullptr, !isLast);
}
void XwPetStoneStrengthenPanel::OnChosen() {
    const auto step = XwItemDataMgr::GetLocalSuperPetStoneUpgrade(m_chosen->itemId, GetLevel(m_chosen));
    using Cost = XwLocalSuperPetStoneUpgrade::CostItem;
    m_costItemNode->Fill<XwUIBreakMatSlot>(
        "Backpack/UIBreakMatSlot", step ? step->m_costItemList : rec::List<Cost>(),
        [](XwUIBreakMatSlot& slot, const Cost& cost) { slot.Create(cost.m_costItemId, cost.m_costItemNum); });
}
void XwPetStoneStrengthenPanel::OnConfirm() {
    if (!m_chosen) return;
    if (GetLevel(m_chosen) >= XwItemDataMgr::GetSuperStoneMaxUpgradeLv(m_chosen->itemId))
        return XwPopupWindow::ShowPopupWindow(Text("PET_STONE_LAST_LEVEL", GetLevel(m_chosen)));
    HttpMgr::HttpCmdWaitingRequest(StrengthenPSC{.itemId = m_chosen->id});
}
void XwPetStoneStrengthenPanel::OnRule() { XwTeamRuleWin::CreateWin("PET_STONE_STRENGTHEN_RULE"); }
void XwPetStoneStrengthenPanel::StrengthenSucc() {
    XwPopupWindow::ShowPopupWindow(Text("IMPROVE_SUCC"));
    ShowStones();
}

// ---- Melting

void XwPetStoneSmeltPanel::Create() {
    if (const Ref<Object> made = Make("CommonWindows/PetStoneSmelt")) made->Get<XwPetStoneSmeltPanel>()->LoadPStone();
}
void XwPetStoneSmeltPanel::Created() {
    OnReply(MeltingPSC::MESSAGE, &XwPetStoneSmeltPanel::SmeltSucc);
    Messenger::AddListener(XwMacro::CST_BACKPACK_REWARD_ITEM_ON_CHECK, this, &XwPetStoneSmeltPanel::OnCheck);
    std::vector<std::string> orders{Text("WEAR_BY_QUALITY")};
    for (int i = 1; i <= STATS; ++i) orders.push_back(Text("ZCRYSTAL_PET_ABILITY" + std::to_string(i)));
    m_sort->SetItems(orders);
    m_sort->SetText(orders[0]);
    m_sort->onChange = [this](const std::string&) {
        LoadPStone();
        m_scroll->ResetPosition();
    };
    if (const auto costs = XwItemDataMgr::GetPetStoneSmeltCostList())
        m_costItemNode->Fill<XwUIBreakMatSlot>(
            "Backpack/UIBreakMatSlot", costs->m_costInfoList,
            [](XwUIBreakMatSlot& slot, const auto& cost) { slot.Create(cost.m_smeltCostItem, cost.m_smeltCostNum); });
}
void XwPetStoneSmeltPanel::CloseWindow() { Destroy(GetObject()); }
void XwPetStoneSmeltPanel::OnRule() { XwTeamRuleWin::CreateWin("PET_STONE_SMELT_RULE"); }

// Sorts the stones by ascending quality, since players usually melt the worst ones. If the player has chosen a stat,
// its stones come before all others.
void XwPetStoneSmeltPanel::LoadPStone() {
    auto stones = XwItemDataMgr::GetItemByType(XwItem::ItemType::E_P_STONE);
    std::erase_if(m_chosen, [&](const ItemPtr& stone) { return std::ranges::count(stones, stone) == 0; });
    int stat = 0;
    for (int i = 1; i <= STATS; ++i)
        if (m_sort->GetText() == Text("ZCRYSTAL_PET_ABILITY" + std::to_string(i))) stat = i;
    std::ranges::stable_sort(stones, {}, [=](const ItemPtr& stone) {
        return std::tuple(stat && !Improves(stone, stat), GetQuality(stone), stone->itemId);
    });
    SetActive(m_nullState, stones.empty());
    m_stones->Fill<XwUIItemRewardSlot>("Backpack/UIItemRewardSlot", stones,
                                       [this](XwUIItemRewardSlot& slot, const ItemPtr& stone) {
                                           slot.Create(stone);
                                           slot.HideNameLabel(false);
                                           slot.ResetCheckBox(std::ranges::count(m_chosen, stone) > 0);
                                       });
    ShowCount();
}
void XwPetStoneSmeltPanel::ShowCount() {
    m_count->SetText(Text("PET_STONE_TO_MELT", m_chosen.size(), Limits::STONES_TO_MELT));
}

void XwPetStoneSmeltPanel::OnCheck(XwUIItemRewardSlot& slot, bool on) {
    if (!slot.GetObject().IsChildOf(GetObject())) return;
    const ItemPtr& stone = slot.GetItem().m_pbItem;
    if (!on) std::erase(m_chosen, stone);
    else if (m_chosen.size() < Limits::STONES_TO_MELT) m_chosen.push_back(stone);
    else {
        slot.ResetCheckBox();
        XwPopupWindow::ShowPopupWindow(Text("PET_STONE_FIVE_ENOUGH"));
    }
    ShowCount();
}

void XwPetStoneSmeltPanel::SmeltBtnListen() {
    if (m_chosen.size() < Limits::STONES_TO_MELT) return XwPopupWindow::ShowPopupWindow(Text("PET_STONE_FIVE_NEEDED"));
    MeltingPSC request;
    for (const ItemPtr& stone : m_chosen) request.itemid.push_back(stone->id);
    HttpMgr::HttpCmdWaitingRequest(request);
}
void XwPetStoneSmeltPanel::SmeltSucc() {
    XwPopupWindow::ShowPopupWindow(Text("PET_STONE_SMELTED"));
    LoadPStone();
}

UI_ROUTE(OPENUI_STONE_MELTING) { XwPetStoneSmeltPanel::Create(); }
