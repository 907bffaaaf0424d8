#include "XwAmountWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwAmountPicker.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPopupWindow.h"
#include "XwUIItemBaseSlot.h"
#include "item_tables.h"
#include "named_currencies.h"

XW_COMPONENT(XwAmountWindow)

void XwAmountWindow::Create(const Question& question, const Callback<int>& chosen) {
    const auto item = XwItemDataMgr::GetLocalItemInfo(question.itemId);
    const int owned = XwItemDataMgr::GetBackpackItemAmount(question.itemId);
    const bool hasLimit = question.price > 0 && !question.isSale && item && item->m_maxAmount > 0;
    int most = hasLimit ? std::min(question.most, item->m_maxAmount - owned) : question.most;
    if (hasLimit && most < 1) return XwPopupWindow::ShowPopupWindow(Text("AMOUNT_NO_ROOM"));
    if (question.price > 0 && !question.isSale)  // the picker still offers one if the player can't pay for any
        most = std::min(most, XwItemDataMgr::GetBackpackItemAmount(question.priceItem) / question.price);
    const Ref<Object> made = Make("CommonWindows/AmountWindow");
    if (!made) return;
    XwAmountWindow& window = *made->Get<XwAmountWindow>();
    window.m_question = question;
    window.m_chosen = chosen;
    for (const auto& named : {window.m_title, window.m_confirm}) named->GetBelow<KitLabel>()->SetText(question.title);
    window.m_slot->Create(question.itemId);
    window.m_name->SetText(XwItemDataMgr::GetItemNameByQuality(question.itemId));
    window.m_owned->SetText(Text("AMOUNT_EX", owned));
    window.m_desc->SetText(item ? item->m_desc : "");
    SetActive(window.m_price->GetObject().GetParent(), question.price > 0);
    window.m_priceWord->SetText(Text(question.isSale ? "AMOUNT_BRINGS" : "AMOUNT_COSTS"));
    XwCommon::ShowItem(window.m_priceIcon, question.priceItem);
    window.m_amount->onChange = [label = window.m_price, price = question.price](int amount) {
        label->SetText(std::to_string(int64_t(price) * amount));
    };
    window.m_amount->SetLimit(most);
    if (question.priceItem == Named::DEW) window.m_confirm->SetTag("NoKey");  // Enter must not spend dew
}

void XwAmountWindow::CloseWindow() { Destroy(GetObject()); }

void XwAmountWindow::OnConfirm() {
    const auto chosen = m_chosen;
    const Question question = m_question;
    const int amount = m_amount->GetAmount();
    CloseWindow();
    if (question.isSale || XwMoney::OpenRecharge(question.priceItem, question.price * amount)) chosen(amount);
}
