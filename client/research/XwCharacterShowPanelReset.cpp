#include "XwCharacterShowPanelReset.h"

#include "ConditionPanel.h"
#include "OwnChanges.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterEquipmentSlot.h"
#include "XwCharacterModelPanel.h"
#include "XwCharacterWindow.h"
#include "XwChattingDataMgr.h"
#include "XwCombatPowerUpdateWindow.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwSuperTrainingWindow.h"
#include "XwUIEquipmentPanel.h"
#include "XwWastageWindow.h"
#include "equipment.h"
#include "items.h"

XW_COMPONENT(XwCharacterShowPanelReset)

using Self = XwCharacterShowPanelReset;
using State = XwCharacterEquipmentSlot::State;

void Self::Created() {
    OnReply(PutOnEquipmentsCS::MESSAGE, &Self::OnStronger);
    OnReply(EquipmentOneKeyStrengthenCS::MESSAGE, &Self::OnStronger);
}

void Self::Show(const CardPtr& card) {
    m_card = card;
    m_model->Show(*card);
    m_condition->Show(card);
}

// ---- Equipment

void Self::DoEquipAll() {
    m_power = XwCharacterDataMgr::GetPetPowerNum(*m_card);
    if (!XwUIEquipmentPanel::PutOnAll(*m_card)) XwPopupWindow::ShowPopupWindow(Text("NO_EQUIPMENT_TO_EQUIP"));
}

void Self::DoImproveAll() {
    XwItemDataMgr::ImproveCost sum;
    bool isAny = false;
    for (const auto& slot : m_condition->GetPieces()) {
        if (slot->GetState() != State::E_EQUIPED || slot->GetImproveLv() >= XwItemDataMgr::GetEquipmentMaxImproveLv())
            continue;
        isAny = true;
        const auto cost = XwItemDataMgr::GetEquipmentImproveCostInfo(slot->GetItemQuality(), slot->GetImproveLv() + 1);
        sum.gold += cost.gold;
        sum.ore += cost.ore;
    }
    if (!isAny) return XwPopupWindow::ShowPopupWindow(Text("EQ_IMPROVE_NONE"));
    std::vector<ItemMsg> costs;
    for (const auto& [itemId, count] :
         {std::pair(int(XwItem::ID::E_GOLD), sum.gold), {XwItem::ID::E_CITY_ORE, sum.ore}})
        if (!XwMoney::OpenRecharge(itemId, count)) return;
        else if (count > 0) costs.push_back({.itemId = itemId, .itemCount = count});
    XwWastageWindow::Create(Text("EQ_IMPROVE_ALL"), Text("EQ_IMPROVE_ALL_TIP", 1), costs,
                            {this, &Self::DoImproveAllNow});
}
void Self::DoImproveAllNow() {
    m_power = XwCharacterDataMgr::GetPetPowerNum(*m_card);
    Card improved = *m_card;
    for (Equipment& worn : improved.equipments)
        if (XwItemDataMgr::IsEquipment(worn.itemId) && worn.strengthenLevel < XwItemDataMgr::GetEquipmentMaxImproveLv())
            ++worn.strengthenLevel;
    RequestDressing(EquipmentOneKeyStrengthenCS{.cardId = m_card->id}, improved);
}

void Self::OnStronger() {
    Messenger::Broadcast(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    if (const int before = std::exchange(m_power, 0))  // 0 if another window sent the request
        XwCombatPowerUpdateWindow::Create(before, XwCharacterDataMgr::GetPetPowerNum(*m_card));
}

// ---- Links to other windows

void Self::OpenSuperTrainingWindow() { XwSuperTrainingWindow::Create(m_card); }
void Self::SharePetListen() { XwChattingDataMgr::ShareCreature(m_card->id); }
void Self::OnClickPropertyBtn() {
    XwCharacterWindow::Create(m_card->id);
    if (const auto& window = XwCharacterWindow::GetInstance()) window->OpenPage("Trait");
}
