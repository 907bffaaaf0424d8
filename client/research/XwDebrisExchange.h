// The window in which the player exchanges fragments of one species for fragments of another.
#pragma once
#include "Component.h"
#include "ItemPtr.h"

class KitGrid;
class KitLabel;
class KitSprite;
class XwUIItemBaseSlot;

class XwDebrisExchange : public Component {
public:
    static void F_Create(SpeciesId petId);  // the species whose fragments the player wants

protected:
    void Created() override;

private:
    void SetEqSmeltData();
    void OnClickSmeltRightBtn(XwUIItemBaseSlot& slot);
    void ShowSelected();
    bool MayExchange(int times) const;
    void Send(bool isAll) const;
    int GetTimes() const;  // number of exchanges for which the player has enough fragments

    void OnClickSmeltButton();
    void OnClickSmeltUpButton();
    void CloseWindow();

    int m_debrisItemId = 0, m_selectItemId = 0;
    int m_needItemNum = 1, m_buyNum = 0, m_buyItem = 0;  // per exchange: fragments, amount and item of the price

    Ref<KitGrid> m_grid;
    Ref<XwUIItemBaseSlot> m_from, m_to;
    Ref<KitLabel> m_itemNum, m_oneNeed, m_allNeed, m_leftName, m_rightName;
    Refs<KitSprite> m_coins;
    Ref<Object> m_noEquipmenSmentTip;
    XW_TEMPLATE(XwDebrisExchange, Component, m_grid, m_from, m_to, m_itemNum, m_oneNeed, m_allNeed, m_leftName,
                m_rightName, m_coins, m_noEquipmenSmentTip, OnClickSmeltButton, OnClickSmeltUpButton, CloseWindow)
};
