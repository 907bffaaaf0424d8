// Asks for confirmation before unlocking a creature's second ability, and shows the items that this consumes.
// Confirming doesn't close the window; the server's reply does.
#pragma once
#include "Callback.h"
#include "Component.h"

class KitGrid;
class KitLabel;

class XwConsumeQueryWindow : public Component {
public:
    static void Create(const std::string& tips, Callback<> confirmCb, Callback<> cancelCb,
                       const LocalStarLevelCostInfo& costInfo);

protected:
    void Created() override;
    void OnConfirm() { m_confirmCallback(); }
    void OnCancel();

private:
    void CloseWindow();
    Callback<> m_confirmCallback, m_cancelCallback;
    Ref<KitLabel> m_tipsLb;
    Ref<KitGrid> m_grid;
    XW_TEMPLATE(XwConsumeQueryWindow, Component, m_tipsLb, m_grid, OnConfirm, OnCancel)
};
