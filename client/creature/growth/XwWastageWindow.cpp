#include "XwWastageWindow.h"

#include "WindowKit.h"
#include "items.h"

XW_COMPONENT(XwWastageWindow)

void XwWastageWindow::Create(const std::string& title, const std::string& content, const rec::List<ItemMsg>& itemList,
                             const Callback<>& confirmCallBack, bool needsTouch) {
    const Ref<Object> made = Make("Windows/WastageWindow_UI_Root");
    if (!made) return;
    const auto window = made->Get<XwWastageWindow>();
    window->titleLabel->SetText(title);
    window->contentLabel->SetText(content);
    XwCommon::ShowRewards(window->itemGrid, itemList);
    window->m_ConfirmCallBack = confirmCallBack;
    if (needsTouch) window->m_confirm->SetTag("NoKey");
}

void XwWastageWindow::OnConfirm() {
    m_ConfirmCallBack();
    CloseWindow();
}
void XwWastageWindow::CloseWindow() { Destroy(GetObject()); }
