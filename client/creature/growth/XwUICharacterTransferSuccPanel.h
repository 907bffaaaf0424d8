// Compares a creature before and after it has become stronger: power and stats.
//
//     XwUICharacterTransferSuccPanel::Create(before, *card);
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class XwUICharacterBaseSlot;

class XwUICharacterTransferSuccPanel : public Component {
public:
    static void Create(const Card& before, const Card& after);

private:
    void CloseWindow();
    Ref<XwUICharacterBaseSlot> m_oldSlot, m_newSlot;
    Ref<KitLabel> m_oldCombatPowerLabel, m_newCombatPowerLabel;
    Ref<KitGrid> m_itemsGrid;
    XW_TEMPLATE(XwUICharacterTransferSuccPanel, Component, m_oldSlot, m_newSlot, m_oldCombatPowerLabel,
                m_newCombatPowerLabel, m_itemsGrid, CloseWindow)
};
