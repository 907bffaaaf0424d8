// Makes the breakfasts that a creature likes out of others of the same quality.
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
    void ReplaceItemSlotHandle(XwUIItemBaseSlot& slot);  // what it shall become
    void ChangeCheckState(XwUIItemBaseSlot& slot);       // what it is made of
    void ShowCosts();
    void ShowAmount(int count);
    void ReplaceBtnListen();
    void OnReplaced();
    void CloseWindow();

    Card m_card;
    int m_target = 0, m_cost = 0;  // items; 0: nothing is chosen
    Ref<KitGrid> m_replaceItemNode, m_expendSlotNode;
    Ref<Object> m_nothing, m_chosen;
    Ref<XwUIItemBaseSlot> m_leftSlot, m_rightSlot;
    Ref<XwAmountPicker> m_amount;
    XW_TEMPLATE(XwReplaceCrystalPanel, Component, m_replaceItemNode, m_expendSlotNode, m_nothing, m_chosen, m_leftSlot,
                m_rightSlot, m_amount, ReplaceBtnListen, CloseWindow)
};
