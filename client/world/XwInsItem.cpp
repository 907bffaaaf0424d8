#include "XwInsItem.h"

#include "WindowKit.h"
#include "XwAddTiredBtn.h"
#include "XwFunctionOpen.h"
#include "XwInscenseWin.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwRiskerShopWindow.h"
#include "XwWastageWindow.h"
#include "incense_lures.h"
#include "item_tables.h"

XW_COMPONENT(XwInsItem)

void XwInsItem::Init() {
    XwUIItemBaseSlot::Init();
    Messenger::AddListener(XwMacro::CST_BACKPACK_ITEMS_UPDATE, this, &XwInsItem::SetNum);
}
void XwInsItem::InitInsItem(int itemId) {
    Create(itemId);
    SetNum();
}
void XwInsItem::SetNum() { SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(GetItemSerId()))); }

void XwInsItem::ClickHandler() {
    const bool isShopOpen = XwFunctionOpen::Instance->IsFunctionOpen(XwFunctionOpen::E_VNSHOP);
    if (!isShopOpen && !XwMoney::OpenRecharge(GetItemSerId(), 1)) return;  // shows where else there is some
    if (XwItemDataMgr::GetBackpackItemAmount(GetItemSerId()) < 1)
        return XwCommon::Ask(Text("INCENSE_USED_UP_ASK", GetItem().m_localItem->m_name),
                             Callback<>(&XwRiskerShopWindow::Create));
    if (!XwInscenseWin::instance->MayBurn()) return;
    if (XwPlayer::Instance->m_tired < STAMINA_COST) return XwAddTiredBtn::AddTiredClick();
    XwWastageWindow::Create(
        Text("INCENSE_USE_TITLE"), XwInscenseWin::GetQuestion(),
        {{.itemId = GetItemSerId(), .itemCount = 1}, {.itemId = XwItem::ID::E_TIRED, .itemCount = STAMINA_COST}},
        {this, &XwInsItem::Use});
}
void XwInsItem::Use() { HttpMgr::HttpCmdWaitingRequest(IncenseUsingItemCS{.itemId = GetItemSerId()}); }
