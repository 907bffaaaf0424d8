#include "XwUIVNItem.h"

#include "KitWidgets.h"
#include "Template.h"
#include "Texts.h"
#include "XwCardTicks.h"
#include "creature.h"

XW_COMPONENT(XwUIVNItem)

Ref<XwUIVNItem> XwUIVNItem::F_CreateVNItem(const Ref<Object>& parent, const CardPtr& card,
                                           Callback<XwUIVNItem&> onClick, enStateType type) {
    const Ref<Object> made = Make("Characters/VNItem", parent);
    if (!made) return {};
    const auto item = made->Get<XwUIVNItem>();
    item->m_OnClickVN = std::move(onClick);
    item->F_SetItem(card, type);
    return item;
}

void XwUIVNItem::F_SetItem(const CardPtr& card, enStateType type) {
    m_Type = type;
    GetObject().SetName(std::to_string(card ? card->id : CreatureId()));
    if (card && type == VN) {
        Create(card);
        HideNameLabel(true);
    } else Clear();
    SetActive(m_StateLockObj, type == Lock);
    F_SetBattle(type == VN ? card : nullptr);
}

void XwUIVNItem::F_SetSelect(bool on) { SetActive(m_SelectObj, on); }

void XwUIVNItem::F_SetBattle(const CardPtr& card) {
    const char* text = nullptr;
    if (card) text = card->locked ? "CREATURE_LOCKED" : XwCardTicks::GetBusyText(*card);
    SetActive(m_BattleObj, text);
    if (text) m_shadeTips->SetText(Text(text));
}
