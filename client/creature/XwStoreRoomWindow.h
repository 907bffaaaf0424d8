// Sells more room for creatures, for gold or for dew. Opened by the storage.
#pragma once
#include "Component.h"

class KitLabel;
class XwUIBreakMatSlot;

class XwStoreRoomWindow : public Component {
public:
    static void Create();
    // Returns what to show before the player pays for this many new creatures; empty if there is room for all.
    static std::string GetFullWarning(int newcomers = 1);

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
