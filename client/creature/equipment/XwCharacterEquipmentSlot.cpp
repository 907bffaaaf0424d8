#include "XwCharacterEquipmentSlot.h"

#include "KitWidgets.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwItemDataMgr.h"
#include "XwUIEquipmentPanel.h"
#include "item_tables.h"

XW_COMPONENT(XwCharacterEquipmentSlot)

using Self = XwCharacterEquipmentSlot;

void Self::Init() {
    XwUIItemBaseSlot::Init();
    SetLongPressable(false);  // a click already shows all details
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &Self::UpdateEquipmentState);
    Messenger::AddListener(XwMacro::CST_CHARACTER_INFO_IS_UPDATED,
                           Callback<const Card&>(this, [this](const Card& card) {
                               if (m_characterInfo && m_characterInfo->id == card.id) UpdateEquipmentState();
                           }));
}

void Self::ShowAll(const Refs<Self>& slots, const CardPtr& card) {
    for (size_t i = 0; i < slots.size(); ++i) slots[i]->Show(card, int(i) + 1);
}

void Self::Show(const CardPtr& card, int place) {
    m_characterInfo = card;
    m_slotIndex = place;
    const int wanted = card ? XwCharacterDataMgr::GetRequiredPiece(*card, place) : 0;
    if (wanted) Create(wanted);
    else Clear();
    UpdateEquipmentState();
}

int Self::GetImproveLv() const {
    const auto worn = m_characterInfo ? XwCharacterDataMgr::GetWornPiece(*m_characterInfo, m_slotIndex) : nullptr;
    return worn ? worn->strengthenLevel : 0;
}

static const char* GetMark(Self::State state) {
    switch (state) {
        case Self::State::E_CAN_EQUIP: return "plus";
        case Self::State::E_CAN_SYNTHESIS: return "needle";
        case Self::State::E_TOO_YOUNG: return "lock";
        default: return "";
    }
}

void Self::UpdateEquipmentState() {
    const int itemId = GetItemSerId();
    const bool isYoung = !IsEmpty() && m_characterInfo->level < XwItemDataMgr::GetLocalItemInfo(itemId)->m_requireLv;
    if (IsEmpty()) m_state = State::E_NO_DATA;
    else if (XwCharacterDataMgr::GetWornPiece(*m_characterInfo, m_slotIndex)) m_state = State::E_EQUIPED;
    else if (XwItemDataMgr::IsBackpackItemExist(itemId)) m_state = isYoung ? State::E_TOO_YOUNG : State::E_CAN_EQUIP;
    else m_state = !isYoung && XwItemDataMgr::CheckIfCanBeForged(itemId) ? State::E_CAN_SYNTHESIS : State::E_NONE;
    SetMaskSprite(GetMark(m_state));
    SetActive(GetObject().Find("News"), m_state == State::E_CAN_EQUIP || m_state == State::E_CAN_SYNTHESIS);
    if (IsEmpty()) return;
    SetIconToBW(m_state != State::E_EQUIPED);
    SetAmountLabelText(GetImproveLv() ? "+" + std::to_string(GetImproveLv()) : "");
}

void Self::ClickHandler() { XwUIEquipmentPanel::Create(*this); }
