// One piece of equipment of a creature: what it gives, and the way to it. Whatever lacks is put on or made here.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class XwCharacterEquipmentSlot;

class XwUIEquipmentPanel : public Component {
public:
    static void Create(const XwCharacterEquipmentSlot& slot);

protected:
    void Created() override;

private:
    void Show();
    void OnEquip();
    void OnGet();
    void OnEquiped();
    void CloseWindow();

    int m_power = 0;  // before it was put on
    Ref<XwCharacterEquipmentSlot> m_currShowSlot;
    Ref<KitLabel> m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel, m_requireLabel;
    Ref<Object> m_equipBtn, m_getBtn;
    XW_TEMPLATE(XwUIEquipmentPanel, Component, m_currShowSlot, m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel,
                m_requireLabel, m_equipBtn, m_getBtn, OnEquip, OnGet, CloseWindow)
};
