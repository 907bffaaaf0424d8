// Asks for a confirmation, and shows the items that will be spent or returned.
//
//     XwWastageWindow::Create(title, text, returned, {this, &XwSuperTrainingWindow::OnReset});
#pragma once
#include <string>

#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwWastageWindow : public Component {
public:
    // `ignoresEnter` is for questions that cost dew: the Enter key doesn't confirm them.
    static void Create(const std::string& title, const std::string& content, const rec::List<ItemMsg>& itemList,
                       const Callback<>& confirmCallBack, bool ignoresEnter = false);

protected:
    void OnConfirm();
    void CloseWindow();

private:
    Callback<> m_ConfirmCallBack;
    Ref<KitLabel> titleLabel, contentLabel;
    Ref<KitGrid> itemGrid;
    Ref<Object> m_confirm;
    XW_TEMPLATE(XwWastageWindow, Component, titleLabel, contentLabel, itemGrid, m_confirm, OnConfirm, CloseWindow)
};
