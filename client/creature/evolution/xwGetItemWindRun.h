// Shows a new ability stone, with a button that opens the window for breaking stones.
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
