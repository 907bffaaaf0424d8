#include "XwZCrystalCompoundSmeltPanel.h"

#include "BonusType.h"
#include "WindowKit.h"
#include "XwAmountWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "item_tables.h"
#include "named_currencies.h"
#include "set_dew.h"
#include "set_dew_tables.h"

XW_COMPONENT(XwZCrystalCompoundSmeltPanel)
XW_COMPONENT(XwZCrystalSmeltItem)
XW_COMPONENT(XwOneKeySmeltPanel)

using Panel = XwZCrystalCompoundSmeltPanel;

static constexpr int LEVELS = 5;

static const XwLocalItemZCrystalEffect& GetEffect(int itemId) {
    return *XwItemDataMgr::GetLocalItemInfo(itemId)->m_ZCrystalEffInfo;
}

void Panel::Create(int crystalId) {
    const Ref<Object> made = Make("Windows/ZCrystalMortar");
    const auto crystal = XwItemDataMgr::GetLocalItemInfo(crystalId);
    if (made && crystal && crystal->m_type == XwItem::ItemType::E_ZCRYSTAL_ITEM)
        made->Get<Panel>()->m_levels.at(size_t(GetEffect(crystalId).m_ZCrystalLv) - 1)->SetStartsOn(true);
}
void Panel::CloseWindow() { Destroy(GetObject()); }

void Panel::Created() {
    Messenger::AddListener(XwMacro::CloseBack_Compound, this, &Panel::CloseWindow);
    OnReply(ZCrystalCompositeCS::MESSAGE, &Panel::OnCompounded);
    OnReply(ZCrystalResolveCS::MESSAGE, &Panel::OnSmelted);
    OnReply(ZCrystalSmeltCS::MESSAGE, &Panel::OnAllSmelted);
    XwCommon::ShowItem(m_dustIcon, Named::DEW_SPLINTERS);
    SetRightZCrystalItem();
}
void Panel::OnCompounded() { OnDone("ZCRYSTAL_MADE"); }
void Panel::OnSmelted() { OnDone("ZCRYSTAL_SMELTED"); }
void Panel::OnAllSmelted() { OnDone("ZCRYSTAL_ALL_SMELTED"); }
void Panel::OnDone(const char* text) {
    SetRightZCrystalItem();
    XwPopupWindow::ShowPopupWindow(Text(text));
}

// ---- The kinds

bool Panel::IsOf(const XwLocalItemInfo& crystal, int category) {
    return category == E_ALL ||
           std::ranges::any_of(
               XwItemDataMgr::GetlocalFeatherEffInfoList(*crystal.m_ZCrystalEffInfo), [=](const auto* effect) {
                   const int stat = effect->m_attrEnum;
                   using enum BonusType;
                   return category == (stat == ATTACK || stat == SPECIAL_ATTACK                       ? E_OUTPUT
                                       : stat == HEALTH || stat == DEFENCE || stat == SPECIAL_DEFENCE ? E_SURVIVE
                                                                                                      : E_FUNCTION);
               });
}
void Panel::OnFilter() {
    const auto find = [](const Refs<KitToggle>& toggles, int& chosen) {
        const auto toggle = std::ranges::find(toggles, KitToggle::GetChanging());
        if (toggle != toggles.end()) chosen = 1 + int(toggle - toggles.begin());
    };
    find(m_levels, m_currZCrystalLv);
    find(m_categories, m_currZCrystalType);
    SetRightZCrystalItem();
    m_scroll->ResetPosition();
}
void Panel::SetRightZCrystalItem() {
    auto kinds = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_ZCRYSTAL_ITEM));
    std::erase_if(kinds, [this](const XwLocalItemInfo* item) {
        return item->m_ZCrystalEffInfo->m_ZCrystalLv != m_currZCrystalLv || !IsOf(*item, m_currZCrystalType);
    });
    std::ranges::stable_sort(kinds, {}, [](const XwLocalItemInfo* item) {
        return std::pair(item->m_ZCrystalEffInfo->m_ZCrystalType, item->m_ZCrystalEffInfo->m_effectId);
    });
    m_rightZCrystalItemNode->Fill<XwZCrystalSmeltItem>("Characters/ZCrystalKind", kinds,
                                                       [](auto& row, const auto* item) { row.Show(item->m_id); });
    m_haveZCrystalDustLabel->SetText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(Named::DEW_SPLINTERS)));
}

// ---- One kind

void Panel::AskCompound(int itemId) {
    const int dust = XwItemDataMgr::GetBackpackItemAmount(Named::DEW_SPLINTERS), price = GetEffect(itemId).m_compose;
    if (dust < price) return XwMoney::ShowMissing(Named::DEW_SPLINTERS, Text("ZCRYSTAL_DUST_LACKS", price - dust));
    m_compoundSmeltZCrystalItemId = itemId;
    XwAmountWindow::Create({.title = Text("ZCRYSTAL_MAKE"),
                            .itemId = itemId,
                            .most = dust / std::max(1, price),
                            .price = price,
                            .priceItem = Named::DEW_SPLINTERS},
                           {this, &Panel::Compound});
}
void Panel::AskSmelt(int itemId) {
    const int owned = XwItemDataMgr::GetBackpackItemAmount(itemId);
    if (owned <= 0) return XwPopupWindow::ShowPopupWindow(Text("ZCRYSTAL_NONE_TO_SMELT"));
    m_compoundSmeltZCrystalItemId = itemId;
    XwAmountWindow::Create({.title = Text("ZCRYSTAL_SMELT"),
                            .itemId = itemId,
                            .most = owned,
                            .price = GetEffect(itemId).m_decompose,
                            .priceItem = Named::DEW_SPLINTERS,
                            .isSale = true},
                           {this, &Panel::Smelt});
}
void Panel::Compound(int amount) {
    HttpMgr::HttpCmdWaitingRequest(ZCrystalCompositeCS{.item = m_compoundSmeltZCrystalItemId, .num = amount});
}
void Panel::Smelt(int amount) {
    HttpMgr::HttpCmdWaitingRequest(ZCrystalResolveCS{.item = m_compoundSmeltZCrystalItemId, .num = amount});
}
void Panel::OnOneKey() { XwOneKeySmeltPanel::Create(); }

void XwZCrystalSmeltItem::Show(int itemId) {
    XwHaveZCrystalItem::Show(itemId);
    m_compoundNeedNumLabel->SetText(Format("-{0}", GetEffect(itemId).m_compose));
    m_smeltGetNumLabel->SetText(Format("+{0}", GetEffect(itemId).m_decompose));
    m_smelt->SetGray(XwItemDataMgr::GetBackpackItemAmount(itemId) == 0);
}
void XwZCrystalSmeltItem::OnCompound() { GetObject().GetAbove<Panel>()->AskCompound(m_currZCrystalItemId); }
void XwZCrystalSmeltItem::OnSmelt() { GetObject().GetAbove<Panel>()->AskSmelt(m_currZCrystalItemId); }

// ---- All at once

void XwOneKeySmeltPanel::Create() { Make("Windows/ZCrystalSmeltAll"); }
void XwOneKeySmeltPanel::CloseWindow() { Destroy(GetObject()); }

void XwOneKeySmeltPanel::Created() {
    OnReply(ZCrystalSmeltCS::MESSAGE, &XwOneKeySmeltPanel::CloseWindow);
    for (int level = 1; level <= LEVELS; ++level) m_heaps.push_back({.level = level});
    for (const ItemPtr& stack : XwItemDataMgr::GetItemByType(XwItem::ItemType::E_ZCRYSTAL_ITEM)) {
        const auto& effect = GetEffect(stack->itemId);
        Heap& heap = m_heaps[size_t(std::clamp(effect.m_ZCrystalLv, 1, LEVELS) - 1)];
        heap.count += stack->itemCount;
        heap.dust += stack->itemCount * effect.m_decompose;
    }
    m_ZCrystalTypeNode->Fill<KitToggle>("Common/CheckBox", m_heaps, [this](KitToggle& toggle, const Heap& heap) {
        toggle.GetObject().GetBelow<KitLabel>()->SetText(Text("ZCRYSTAL_HEAP", heap.level, heap.count, heap.dust));
        toggle.onChange = [this](bool) { ShowSum(); };
    });
    ShowSum();
}
auto XwOneKeySmeltPanel::GetChosen() const -> std::vector<Heap> {
    std::vector<Heap> chosen;
    const auto toggles = m_ZCrystalTypeNode->GetObject().GetOfChildren<KitToggle>();
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->GetValue()) chosen.push_back(m_heaps[i]);
    return chosen;
}
void XwOneKeySmeltPanel::ShowSum() {
    int dust = 0;
    for (const Heap& heap : GetChosen()) dust += heap.dust;
    m_getZCrystalDustNum->SetText(Text("ZCRYSTAL_TOTAL", dust));
    m_smelt->SetGray(dust == 0);
}
void XwOneKeySmeltPanel::OnSmelt() {
    const auto chosen = GetChosen();
    if (chosen.empty()) return XwPopupWindow::ShowPopupWindow(Text("ZCRYSTAL_CHOOSE_FIRST"));
    if (std::ranges::none_of(chosen, &Heap::count))
        return XwPopupWindow::ShowPopupWindow(Text("ZCRYSTAL_NONE_OF_THESE"));
    if (chosen.back().level == LEVELS && chosen.back().count)
        XwCommon::Ask(Text("ZCRYSTAL_SMELT_BEST_ASK"), {this, &XwOneKeySmeltPanel::Smelt});
    else Smelt();
}
void XwOneKeySmeltPanel::Smelt() {
    ZCrystalSmeltCS request;
    for (const Heap& heap : GetChosen()) request.level.push_back(heap.level);
    HttpMgr::HttpCmdWaitingRequest(request);
}
