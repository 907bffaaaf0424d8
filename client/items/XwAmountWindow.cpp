#include "XwAmountWindow.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwAmountPicker.h"
#include "XwCommon.h"
#include "XwItemDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "items.h"

XW_COMPONENT(XwAmountWindow)

void XwAmountWindow::Create(const Question& question, const Callback<int>& chosen) {
    const Ref<Object> made = Make("CommonWindows/AmountWindow");
    if (!made) return;
    XwAmountWindow& window = *made->Get<XwAmountWindow>();
    window.m_chosen = chosen;
    for (const auto& named : {window.m_title, window.m_confirm}) named->GetBelow<KitLabel>()->SetText(question.title);
    window.m_slot->Create(question.itemId);
    window.m_name->SetText(XwItemDataMgr::GetItemNameByQuality(question.itemId));
    window.m_owned->SetText(Text("AMOUNT_EX", XwItemDataMgr::GetBackpackItemAmount(question.itemId)));
    const XwLocalItemInfo* item = XwItemDataMgr::GetLocalItemInfo(question.itemId);
    window.m_desc->SetText(item ? item->m_desc : "");
    SetActive(window.m_price->GetObject().GetParent(), question.price > 0);
    window.m_priceWord->SetText(Text(question.priceWord));
    XwCommon::ShowItem(window.m_priceIcon, question.priceItem);
    window.m_amount->onChange = [label = window.m_price, price = question.price](int amount) {
        label->SetText(std::to_string(int64_t(price) * amount));
    };
    window.m_amount->SetLimit(question.most);
}

void XwAmountWindow::CloseWindow() { Destroy(GetObject()); }

void XwAmountWindow::OnConfirm() {
    const auto chosen = m_chosen;
    const int amount = m_amount->GetAmount();
    CloseWindow();
    chosen(amount);
}
