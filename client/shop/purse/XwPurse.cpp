#include "XwPurse.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwCommon.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"

XW_COMPONENT(XwPurse)

void XwPurse::Created() {
    Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, this, &XwPurse::ShowAmount);
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwPurse::ShowAmount);
}
void XwPurse::Enabled() {
    XwCommon::ShowItem(m_icon, item);
    ShowAmount();
}

void XwPurse::Show(int itemId) {
    item = itemId;
    m_isAmountShown = true;
    XwCommon::ShowItem(m_icon, itemId);
    ShowAmount();
}
void XwPurse::SetText(const std::string& text) {
    m_isAmountShown = false;
    m_amount->SetText(text);
}

void XwPurse::ShowAmount() {
    constexpr int MANY = 1000000, TEN_THOUSAND = 10000;
    if (!m_isAmountShown) return;
    const int amount = XwItemDataMgr::GetBackpackItemAmount(item);
    const bool isMoney = item == XwItem::ID::E_GOLD || item == XwItem::ID::E_CRYSTAL;
    m_amount->SetText(isMoney && amount >= MANY ? std::to_string(amount / TEN_THOUSAND) + Text("ACTIVITY_TITLE_1030")
                                                : std::to_string(amount));
}
