#include "XwStoreRoomWindow.h"

#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwItem.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwUIBreakMatSlot.h"
#include "XwUIDataMgr.h"
#include "backpack.h"

XW_COMPONENT(XwStoreRoomWindow)

namespace {

struct VnStoreXml {
    int m_StoreContent = 0, m_UnlockGoldCost = 0, m_UnlockCrystalCost = 0;  // capacity for creatures; prices
};
const XwModelManagerXml<VnStoreXml> s_rooms("/Xml/RC2/vnStore.rc2",
                                            {{"storeContent", &VnStoreXml::m_StoreContent},
                                             {"unlockGoldCost", &VnStoreXml::m_UnlockGoldCost},
                                             {"unlockCrystalCost", &VnStoreXml::m_UnlockCrystalCost}});

RowPtr<VnStoreXml> GetNext() {
    const auto& rooms = s_rooms.All();
    const auto next = std::ranges::find_if(
        rooms, [](const VnStoreXml& row) { return row.m_StoreContent > XwPlayer::Instance->m_characterCapacity; });
    return next == rooms.end() ? nullptr : &*next;
}

enum Money { GOLD = 1, CRYSTAL };
void RequestRoom(Money money) {
    constexpr int CREATURES = 1;
    HttpMgr::HttpCmdWaitingRequest(ExtendBakcsackCS{.type = CREATURES, .costType = money});
}

}  // namespace

void XwStoreRoomWindow::Create() {
    if (GetNext()) Make("Characters/StoreRoom");
    else XwPopupWindow::ShowPopupWindow(Text("STORAGE_LARGEST"));
}

std::string XwStoreRoomWindow::GetFullWarning(int newcomers) {
    const int room =
        XwPlayer::Instance->m_characterCapacity - int(XwCharacterDataMgr::Instance->m_pbCharacterList.size());
    return room >= newcomers ? "" : room <= 0 ? Text("STORAGE_IS_FULL") : Text("STORAGE_ROOM_LEFT", room);
}

void XwStoreRoomWindow::Created() {
    const VnStoreXml& next = *GetNext();
    m_goldPrice = next.m_UnlockGoldCost;
    m_crystalPrice = next.m_UnlockCrystalCost;
    m_text->SetText(
        Text("STORAGE_MORE", next.m_StoreContent - XwPlayer::Instance->m_characterCapacity, next.m_StoreContent));
    m_gold->Create(XwItem::ID::E_GOLD, m_goldPrice);
    m_crystal->Create(XwItem::ID::E_CRYSTAL, m_crystalPrice);
}

void XwStoreRoomWindow::OnGold() {
    if (!XwMoney::OpenRechargeGold(m_goldPrice)) return;
    RequestRoom(GOLD);
    CloseWindow();
}
void XwStoreRoomWindow::OnCrystal() {
    if (!XwMoney::OpenRechargeDiamond(m_crystalPrice)) return;
    RequestRoom(CRYSTAL);
    CloseWindow();
}
void XwStoreRoomWindow::CloseWindow() { Destroy(GetObject()); }

UI_ROUTE(OPENUI_GET_ROOM) { XwStoreRoomWindow::Create(); }
