// The window of one piece of a creature's equipment: its bonuses and how to get it. The player can equip this piece, or
// forge and equip all missing ones.
#pragma once
#include "CardPtr.h"
#include "Component.h"

class KitLabel;
class XwCharacterEquipmentSlot;

class XwUIEquipmentPanel : public Component {
public:
    static void Create(const XwCharacterEquipmentSlot& slot);
    // Equips all missing pieces that are in the bag. Returns false if there are none. The reply is 1412.
    static bool PutOnAll(const Card& card);

protected:
    void Created() override;

private:
    void Show();
    void OnEquip();
    void OnEquipAll();  // forges all missing pieces that can be forged, then equips all
    void MakeNext();
    void OnRefused();
    void OnGet();
    void OnEquiped();
    void CloseWindow();

    int m_power = 0;  // the creature's power before the change
    bool m_isMakingAll = false;
    std::vector<int> m_toMake;  // item ids that are still to be forged
    Ref<XwCharacterEquipmentSlot> m_currShowSlot;
    Ref<KitLabel> m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel, m_requireLabel, m_priceLabel;
    Ref<Object> m_equipBtn, m_equipAllBtn, m_getBtn;
    XW_TEMPLATE(XwUIEquipmentPanel, Component, m_currShowSlot, m_nameLabel, m_amountLabel, m_propertyLabel, m_descLabel,
                m_requireLabel, m_priceLabel, m_equipBtn, m_equipAllBtn, m_getBtn, OnEquip, OnEquipAll, OnGet,
                CloseWindow)
};
