#include "XwTreasure.h"

#include "TreasureHunt.h"
#include "WindowKit.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwSceneDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "items.h"
#include "scene_portals_places.h"
#include "treasure_exploration.h"

XW_COMPONENT(XwTreasure)

void XwTreasure::CreatWindow() { Make("Windows/XwTreasure"); }
void XwTreasure::CloseWindow() { Destroy(GetObject()); }

void XwTreasure::Created() {
    OnReply(ProtocolId::E_TREASURE_MSG_252050, &XwTreasure::Show);
    OnReply(ProtocolId::E_TREASURE_MSG_252051, &XwTreasure::OnPlace);
    OnReply(ProtocolId::E_TREASURE_MSG_252052, &XwTreasure::OnGivenUp);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_TREASURE_MSG_252050, 0);
    Show();
}

void XwTreasure::Show() {
    const int point = TreasureHunt::GetCurrTreasurePointId();
    SetActive(m_choice, !point);
    SetActive(m_hunt, point != 0);
    const auto* area = point ? XwSceneDataMgr::GetAreaInfo(XwSceneDataMgr::GetMapIdByTreasurePoint(point)) : nullptr;
    if (area) m_where->SetText(Text("TREASURE_WHERE", area->m_areaName));
    std::vector<int> beans;
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (XwSceneDataMgr::GetTreasureOneKeyCost(item.m_id)) beans.push_back(item.m_id);
    m_beans->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", beans, [this](auto& slot, int bean) {
        slot.Create(bean);
        slot.SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(bean)));
        slot.m_OnClickCallback = {this, &XwTreasure::OnBean};
    });
}

void XwTreasure::OnBean(XwUIItemBaseSlot& slot) {
    if (!XwItemDataMgr::IsBackpackItemExist(slot.GetItemSerId()))
        return XwPopupWindow::ShowPopupWindow(Text("TREASURE_NO_BEAN"));
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_TREASURE_MSG_252051, UseTreasureInfoCS{.itemId = slot.GetItemSerId()});
}
void XwTreasure::OnPlace(const UseTreasureInfoSC& place) {
    TreasureInfo& state = TreasureHunt::Instance->m_treasureInfoData;
    state.useTreasureInfoSC = place;
    ++state.todayNum;
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    Show();
}
void XwTreasure::OnGivenUp(const TreasureGiveUpSC& state) {
    TreasureHunt::Instance->m_treasureInfoData = state.info ? *state.info : TreasureInfo();
    Messenger::Broadcast(XwMacro::CST_MAP_UPDATA_TREASURE_COLLIDER);
    Show();
}

void XwTreasure::OnGo() {
    const int area = XwSceneDataMgr::GetMapIdByTreasurePoint(TreasureHunt::GetCurrTreasurePointId());
    CloseWindow();
    if (!XwSceneDataMgr::IsCurScene(area)) XwSceneDataMgr::TransmitToArea(area);
    else if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->SeekTreasureArea(false);
}
void XwTreasure::OnGiveUp() { XwCommon::Ask(Text("TREASURE_GIVE_UP"), {this, &XwTreasure::GiveUp}); }
void XwTreasure::GiveUp() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_TREASURE_MSG_252052, 0); }
