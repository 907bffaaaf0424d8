// When everybody in the team lies down: a rest where one stands, or the way back to a pavilion.
#pragma once
#include "Component.h"

class KitLabel;

class XwQuickRecoveryWindow : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void ReturnToTown();
    void QuickRecovery();
    void CloseWindow();

    Ref<KitLabel> m_TipLabel;
    XW_TEMPLATE(XwQuickRecoveryWindow, Component, m_TipLabel, ReturnToTown, QuickRecovery, CloseWindow)
};
