#include "XwChooseEquipmentWindow.h"

#include "OwnChanges.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "creature.h"
#include "equipment.h"
#include "item_tables.h"
#include "items_root.h"

XW_COMPONENT(XwChooseEquipmentWindow)

using Window = XwChooseEquipmentWindow;

namespace {

const XwLocalItemInfo& RowOf(const ItemPtr& item) { return *XwItemDataMgr::GetLocalItemInfo(item->itemId); }
int GetGrade(const XwLocalItemInfo& row) {
    return row.m_equipEffectInfo ? row.m_equipEffectInfo->m_strengtheningGrade : 0;
}

bool MayWear(const Card& card, const XwLocalItemInfo& row) {
    const auto* effect = row.m_equipEffectInfo ? &*row.m_equipEffectInfo : nullptr;
    return !effect || effect->m_requirePetIdList.empty() || std::ranges::count(effect->m_requirePetIdList, card.cardId);
}

int FindGrade(const XwLocalItemInfo& row, int grade) {  // id of the same item at another grade; 0 if there is none
    const int kind = row.m_equipEffectInfo ? row.m_equipEffectInfo->m_equipBigType : 0;
    for (const XwLocalItemEquipEffect& effect : XwItemDataMgr::m_data->m_itemEquipEffectList)
        if (effect.m_equipBigType == kind && effect.m_strengtheningGrade == grade) return effect.m_itemId;
    return 0;
}
// The grade stays with the creature: the worn and the chosen item exchange their grades, if both exist in both grades.
// Returns the id that the chosen item has afterwards.
int GetAfterExchange(const XwLocalItemInfo& worn, const XwLocalItemInfo& chosen) {
    const int after = FindGrade(chosen, GetGrade(worn)), back = FindGrade(worn, GetGrade(chosen));
    const bool isSame = back == chosen.m_id;  // the same item at another grade: no exchange
    return after && back && !isSame ? after : chosen.m_id;
}

}  // namespace

RowPtr<Equipment> Window::GetWorn(const Card& card, int place) {
    return FindRow(card.equipments, [=](const Equipment& one) {
        return one.pos == place && one.itemId > 0 && !XwItemDataMgr::IsEquipment(one.itemId);
    });
}

void Window::Create(EquipmentType type, Callback<> confirm, Callback<> cancel, const CardPtr& card, int place) {
    const Ref<Object> made = card ? Make("CommonWindows/EquipmentWindow_UI_Root") : nullptr;
    if (!made) return;
    const auto window = made->Get<Window>();
    window->m_itemIndex = place ? place : type == E_FRUIT ? FRUIT : CARRIED;
    window->m_confirmBack = std::move(confirm);
    window->m_cancelBack = std::move(cancel);
    window->m_cardInfo = card;
    window->ShowItems();
}

void Window::Created() {
    XwItemChooser::Created();
    OnReply(PutOnEquipmentCS::MESSAGE, &Window::OnPutOn);
}

void Window::ShowItems() {
    static constexpr Order ORDERS[] = {
        {"WEAR_BY_GRADE", [](const ItemPtr& i) { return Key(GetGrade(RowOf(i)), RowOf(i).m_qulity, -i->itemId, 0); }},
        {"WEAR_BY_QUALITY", [](const ItemPtr& i) { return Key(RowOf(i).m_qulity, GetGrade(RowOf(i)), -i->itemId, 0); }},
        {"WEAR_BY_STRENGTH", [](const ItemPtr& i) {
             return Key(i->eqAttr ? i->eqAttr->strengthenValue : 0, GetGrade(RowOf(i)), RowOf(i).m_qulity, -i->itemId);
         }}};
    const bool isFruit = m_itemIndex == FRUIT;
    using Kind = XwItem::ItemType;
    std::vector<ItemPtr> items;
    if (m_itemIndex != PREVIEW)
        items = XwItemDataMgr::GetItemByType(isFruit ? Kind::E_FRUIT : Kind::E_BATTLE_EQUIPMENT);
    else
        for (const auto* row : XwItemDataMgr::GetLocalItemByType(Kind::E_BATTLE_EQUIPMENT))
            if (row->m_isNotStrengthen == 1 && MayWear(*m_cardInfo, *row))
                items.push_back(std::make_shared<ItemMsg>(ItemMsg{.itemId = row->m_id, .itemCount = 1}));
    Show(Text(isFruit ? "WEAR_FRUIT" : "WEAR_CARRIED"), std::move(items),
         std::span(ORDERS).subspan(0, isFruit ? 1 : std::size(ORDERS)));
}

void Window::OnConfirm() {
    if (!m_chosen) return XwPopupWindow::ShowPopupWindow(Text("PLEASE_WEAR_ITEM"));
    if (m_itemIndex != PREVIEW) return PutOn(m_cardInfo, m_chosen);
    Messenger::Broadcast(XwMacro::E_PET_COMMENT_EQUIP_REPLACE, m_chosen->itemId);
    OnPutOn();
}

void Window::PutOn(const CardPtr& card, const ItemPtr& item) {
    const XwLocalItemInfo& chosen = RowOf(item);
    if (!MayWear(*card, chosen)) return XwPopupWindow::ShowPopupWindow(Text("CANT_EQUIP_TIP"));
    const bool isFruit = chosen.m_type == XwItem::ItemType::E_FRUIT;
    PutOnEquipmentCS request{.cardId = card->id};
    if (isFruit) request.medicineItemId = item->itemId;
    else request.equipmentItemPid = item->id;
    const auto send = [=](int itemId) {
        const Equipment next{.itemId = itemId,
                             .strengthenExp = item->eqAttr ? item->eqAttr->strengthenValue : 0,
                             .pos = isFruit ? FRUIT : CARRIED};
        Card dressed = *card;
        const auto worn = std::ranges::find_if(dressed.equipments, [&](const Equipment& one) {
            return one.pos == next.pos && !XwItemDataMgr::IsEquipment(one.itemId);
        });
        if (worn == dressed.equipments.end()) dressed.equipments.push_back(next);
        else *worn = next;
        RequestDressing(request, dressed);
    };
    const auto worn = isFruit ? nullptr : GetWorn(*card, CARRIED);
    const auto wornRow = worn ? XwItemDataMgr::GetLocalItemInfo(worn->itemId) : nullptr;
    if (!wornRow) return send(chosen.m_id);
    const auto& after = *XwItemDataMgr::GetLocalItemInfo(GetAfterExchange(*wornRow, chosen));
    XwCommon::Ask(Text("WEAR_EXCHANGE", XwItemDataMgr::GetItemNameByQuality(worn->itemId), wornRow->m_desc,
                       XwItemDataMgr::GetItemNameByQuality(after.m_id), after.m_desc),
                  [send, id = after.m_id] { send(id); });
}

void Window::OnPutOn() {
    if (!m_chosen) return;  // the reply to an earlier request
    const auto confirmed = m_confirmBack;
    if (m_itemIndex != PREVIEW) Messenger::Broadcast(XwMacro::CAST_WEAR_ITEM, m_chosen->itemId);
    CloseWindow();
    confirmed();
}
void Window::OnCancel() {
    const auto cancelled = m_cancelBack;
    CloseWindow();
    cancelled();
}
