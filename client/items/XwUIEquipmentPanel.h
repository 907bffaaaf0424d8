// One piece of equipment of a creature: what it gives, and the way to it. Whatever lacks is put on or made here.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class XwCharacterEquipmentSlot;

class XwUIEquipmentPanel : public Component {
public:
    static void Create(const XwCharacterEquipmentSlot& slot);
    static bool PutOnAll(const Card& card);  // whatever fits and lies in the bag; false: nothing. Answer: 1412

protected:
    void Created() override;

private:
    void Show();
    void OnEquip();
    void OnEquipAll();  // makes what can be made for it, and puts on all
    void MakeNext();
    void OnRefused();
    void OnGet();
    void OnEquiped();
    void CloseWindow();

    int m_power = 0;  // before it was put on
    bool m_isMakingAll = false;
    Ref<XwCharacterEquipmentSlot> m_currShowSlot;
    Ref<KitLabel> m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel, m_requireLabel, m_priceLabel;
    Ref<Object> m_equipBtn, m_equipAllBtn, m_getBtn;
    XW_TEMPLATE(XwUIEquipmentPanel, Component, m_currShowSlot, m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel,
                m_requireLabel, m_priceLabel, m_equipBtn, m_equipAllBtn, m_getBtn, OnEquip, OnEquipAll, OnGet,
                CloseWindow)
};
