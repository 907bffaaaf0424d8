#include "XwRechargeShopRun.h"

#include "WindowKit.h"
#include "XwCountdown.h"
#include "XwGlobalConst.h"
#include "XwLampRing.h"
#include "XwRechargeShopDataMgr.h"
#include "XwShop.h"
#include "XwShopMgr.h"
#include "XwSoundMgr.h"
#include "XwUIWindowMgr.h"

XW_COMPONENT(XwRechargeShopRun)
XW_COMPONENT(XwRechargeShopItem)

void XwRechargeShopDataMgr::SetRechargeData(const RebatingRotaryTableSC& table) {
    Instance->m_table = table;
    Instance->m_end = Time::Real() + double(table.surplusTime) / 1000;
}
double XwRechargeShopDataMgr::GetLeft() { return std::max(0., Instance->m_end - Time::Real()); }

static RebatingRotaryTableSC& Table() { return XwRechargeShopDataMgr::Instance->m_table; }

void XwRechargeShopItem::Show(const RebatingRotaryItem& item) {
    m_info = item;
    m_label->SetText(Text("RECHARGE_SHOP_TIMES", XwShopMgr::GetShopDiamond(int(item.recharge)), item.num));
}

void XwRechargeShopRun::Create() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_RECHARGESHOP, Make("Windows/XwRechargeShop"));
}
void XwRechargeShopRun::Created() {
    OnReply(&XwRechargeShopRun::OnTurned);
    OnReply(RebatingRotaryTableSC::MESSAGE, &XwRechargeShopRun::SetRechargeItem);  // after a purchase
    m_time->onOver = Callback<>(this, [this] { Close(); });
    if (XwRechargeShopDataMgr::GetLeft() > 0) m_time->SetLeft(XwRechargeShopDataMgr::GetLeft());
    SetRechargeItem();
}

void XwRechargeShopRun::SetRechargeItem() {
    m_explain->SetText(Table().activityDesc);
    SetActive(m_nullState, Table().items.empty());
    m_rows->Fill<XwRechargeShopItem>("Windows/XwRechargeShopItem", Table().items,
                                     [](auto& row, const RebatingRotaryItem& item) { row.Show(item); });
    const auto rows = m_rows->GetObject().GetAllBelow<XwRechargeShopItem>(true);
    if (rows.empty()) return SetWlanUI(Table().nullRechargeRatios, true);
    const auto same =
        std::ranges::find(rows, m_rechargeInfo.recharge, [](const auto& row) { return row->m_info.recharge; });
    Select(same == rows.end() ? *rows[0] : **same);
}

// Shows the sectors in the order of the list, or by their `index`, which counts from 1. A rate of 1.2 returns 20%.
void XwRechargeShopRun::SetWlanUI(const rec::List<RatioInfo>& ratios, bool inOrder) {
    for (size_t i = 0; i < ratios.size(); ++i) {
        const size_t sector = inOrder ? i : size_t(ratios[i].index - 1);
        if (sector >= m_sectors.size()) continue;
        const int look = ratios[i].iconIndex < 1 || ratios[i].iconIndex > 4 ? 1 : ratios[i].iconIndex;
        m_bonus[sector]->SetText(Format("+{0}%", int(std::lround((ratios[i].rate - 1) * 100))));
        m_sectors[sector]->SetSpriteName("recharge_bg0" + std::to_string(look));
    }
}

void XwRechargeShopRun::Select(XwRechargeShopItem& row) {
    m_rechargeInfo = row.m_info;
    row.m_toggle->SetValue(true);
    SetWlanUI(row.m_info.ratios, false);
}
void XwRechargeShopRun::OnClickRow(Object& row) { Select(*row.GetAbove<XwRechargeShopItem>()); }

// The server has already sent the result of the next turn (getIndex). The reward is requested after the light has
// stopped there.
void XwRechargeShopRun::OnClickGo() {
    if (Table().items.empty()) return XwPopupWindow::ShowPopupWindow(Text("NULL_STATE_RECHARGE"));
    XwSoundMgr::PlayUiSeByAb(UISoundEffectType::E_VN_lUCKWHEEL_GO);
    m_lamps->Run(m_rechargeInfo.getIndex - 1, Callback(this, &XwRechargeShopRun::AskReward));
}
void XwRechargeShopRun::AskReward() {
    HttpMgr::HttpCmdWaitingRequest(TurnRebatingRotaryTableCS{.recharge = m_rechargeInfo.recharge});
}
void XwRechargeShopRun::OnTurned(const TurnRebatingRotaryTableSC& reply) {
    if (reply.next && !reply.next->items.empty()) XwRechargeShopDataMgr::SetRechargeData(*reply.next);
    else Table().items.clear();
    SetRechargeItem();
}
void XwRechargeShopRun::OnClickRecharge() { XwShop::Open(XwShop::DEW); }
