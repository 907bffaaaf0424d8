// Opens when the whole team has fainted, and offers a rest on the spot or the way back to town.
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
