// More room for creatures than one begins with, for either money. The storage opens it.
#pragma once
#include "Component.h"

class KitLabel;
class XwUIBreakMatSlot;

class XwStoreRoomWindow : public Component {
public:
    static void Create();
    static std::string WarnOfFull();  // before he pays for calling others; empty while there is room

protected:
    void Created() override;

private:
    void OnGold();
    void OnCrystal();
    void CloseWindow();

    int m_goldPrice = 0, m_crystalPrice = 0;
    Ref<KitLabel> m_text;
    Ref<XwUIBreakMatSlot> m_gold, m_crystal;
    XW_TEMPLATE(XwStoreRoomWindow, Component, m_text, m_gold, m_crystal, OnGold, OnCrystal, CloseWindow)
};
