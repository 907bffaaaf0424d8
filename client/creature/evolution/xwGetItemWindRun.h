// Shows the stone of an ability that has just come, and leads to where stones are taken apart.
#pragma once
#include "Component.h"

class KitLabel;
class XwUIItemBaseSlot;

class xwGetItemWindRun : public Component {
public:
    static void Create(int stoneId);

private:
    void Show(int stoneId);
    void OnClickFenBtn();
    void CloseWindow();

    int m_stoneId = 0;
    Ref<XwUIItemBaseSlot> m_slot;
    Ref<KitLabel> m_ability;
    XW_TEMPLATE(xwGetItemWindRun, Component, m_slot, m_ability, OnClickFenBtn, CloseWindow)
};
