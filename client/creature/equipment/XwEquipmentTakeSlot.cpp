#include "XwEquipmentTakeSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "XwChooseEquipmentWindow.h"
#include "creature.h"

XW_COMPONENT(XwEquipmentTakeSlot)

using Chooser = XwChooseEquipmentWindow;

void XwEquipmentTakeSlot::Init() {
    XwUIItemBaseSlot::Init();
    m_isEmptyCanClick = true;
    Messenger::AddListener(XwMacro::CAST_WEAR_ITEM, Callback<int>(this, [this] { ShowAgain(); }));
}

void XwEquipmentTakeSlot::SetInfo(const CardPtr& card, int place) {
    m_cardInfo = card;
    m_itemIndex = place;
    const auto worn = card ? Chooser::GetWorn(*card, place) : nullptr;
    if (worn) Create(worn->itemId);
    else Clear();
    SetMaskSprite(worn ? "" : place == Chooser::FRUIT ? "place_fruit" : "place_carried");
}

void XwEquipmentTakeSlot::ClickHandler() {
    Chooser::Create(m_itemIndex == Chooser::FRUIT ? Chooser::E_FRUIT : Chooser::E_CARRY_ITEM, {}, {}, m_cardInfo);
}
