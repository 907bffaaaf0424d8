// Exchanges breakfasts for others of the same quality that a creature likes.
#pragma once
#include "Component.h"
#include "creature.h"

class KitGrid;
class KitLabel;
class XwAmountPicker;
class XwUIItemBaseSlot;

class XwReplaceCrystalPanel : public Component {
public:
    static void Create(const Card& card);

protected:
    void Created() override;

private:
    void ReplaceItemSlotHandle(XwUIItemBaseSlot& slot);  // chooses what to get
    void ChangeCheckState(XwUIItemBaseSlot& slot);       // chooses what to pay with
    void ShowCosts();
    void ShowAmount(int count);
    void ReplaceBtnListen();
    void OnReplaced();
    void CloseWindow();

    Card m_card;
    int m_target = 0, m_cost = 0;  // chosen items; 0: none
    Ref<KitGrid> m_replaceItemNode, m_expendSlotNode;
    Ref<Object> m_nothing, m_chosen;
    Ref<XwUIItemBaseSlot> m_leftSlot, m_rightSlot;
    Ref<XwAmountPicker> m_amount;
    XW_TEMPLATE(XwReplaceCrystalPanel, Component, m_replaceItemNode, m_expendSlotNode, m_nothing, m_chosen, m_leftSlot,
                m_rightSlot, m_amount, ReplaceBtnListen, CloseWindow)
};
