#include "XwPurse.h"

#include "KitMotion.h"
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
    m_shown = UNKNOWN;
    ShowAmount();
}

void XwPurse::Show(int itemId) {
    item = itemId;
    m_shown = UNKNOWN;
    m_isAmountShown = true;
    XwCommon::ShowItem(m_icon, itemId);
    ShowAmount();
}
void XwPurse::SetText(const std::string& text) {
    m_isAmountShown = false;
    m_amount->SetText(text);
}

void XwPurse::ShowAmount() {
    constexpr float ROLLS = 0.5f;  // seconds
    if (!m_isAmountShown) return;
    const int amount = XwItemDataMgr::GetBackpackItemAmount(item), before = std::exchange(m_shown, amount);
    if (before == amount) return;
    KitMotion::Stop(&GetObject());
    if (item != XwItem::ID::E_CITY_ORE || before == UNKNOWN) return ShowNumber(amount);
    KitMotion::Value(
        &GetObject(), float(before), float(amount), ROLLS, [this](float now) { ShowNumber(int(now)); }, Ease::Linear,
        [this, amount] { ShowNumber(amount); });
}
void XwPurse::ShowNumber(int amount) {
    constexpr int MANY = 1000000, TEN_THOUSAND = 10000;
    const bool isMoney = item == XwItem::ID::E_GOLD || item == XwItem::ID::E_CRYSTAL;
    m_amount->SetText(isMoney && amount >= MANY ? std::to_string(amount / TEN_THOUSAND) + Text("TEN_THOUSAND")
                                                : std::to_string(amount));
}
