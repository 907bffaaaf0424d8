#include "XwConsumeQueryWindow.h"

#include "WindowKit.h"
#include "abilities.h"
#include "creature_growth_tables.h"
#include "items.h"

XW_COMPONENT(XwConsumeQueryWindow)

void XwConsumeQueryWindow::Create(const std::string& tips, Callback<> confirmCb, Callback<> cancelCb,
                                  const LocalStarLevelCostInfo& costInfo) {
    const Ref<Object> made = Make("CommonWindows/ConsumeQueryWindow_UI_Root");
    if (!made) return;
    const auto window = made->Get<XwConsumeQueryWindow>();
    window->m_confirmCallback = std::move(confirmCb);
    window->m_cancelCallback = std::move(cancelCb);
    window->m_tipsLb->SetText(tips);
    std::vector<ItemMsg> items;
    for (const auto& cost : costInfo.mCostItemList) items.push_back({.itemId = cost.mItemId, .itemCount = cost.mNum});
    XwCommon::ShowRewards(window->m_grid, items, 1, true);
}

void XwConsumeQueryWindow::Created() {
    OnReply(UnlockSecondCharacteristicCS::MESSAGE, &XwConsumeQueryWindow::CloseWindow, QUIET);
}
void XwConsumeQueryWindow::CloseWindow() { Destroy(GetObject()); }
void XwConsumeQueryWindow::OnCancel() {
    const auto cancelled = m_cancelCallback;
    CloseWindow();
    cancelled();
}
