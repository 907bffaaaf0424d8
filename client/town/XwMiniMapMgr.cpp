#include "XwMiniMapMgr.h"

#include "GameTimeMgr.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "Travel.h"
#include "XwMainPlayerController.h"
#include "XwPvePrePareWindow.h"
#include "XwSceneDataMgr.h"

XW_COMPONENT(XwMiniMapMgr)

void XwMiniMapMgr::Created() {
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwMiniMapMgr::ShowArea);
    Messenger::AddListener(XwMacro::E_WEATHER_CHANGE, this, &XwMiniMapMgr::SetWeather);
    Messenger::AddListener(XwMacro::E_SEEK_TO_PVP_NPC, this, &XwMiniMapMgr::ShowBackToLastPos);
}
void XwMiniMapMgr::Started() {
    const auto& player = XwMainPlayerController::m_self;
    SetActive(m_backToLastPosBtn, player && player->m_isShowBackToLastPosBtn);
    ShowArea();
}

void XwMiniMapMgr::ShowArea() {
    const auto area = XwSceneDataMgr::Instance->GetCurrentAreaInfo();
    if (!area) return;
    m_areaNameLabel->SetText(area->m_areaName);
    SetWeather(GameTimeMgr::Instance->GetWeatherIdInArea(area->m_id));
}
void XwMiniMapMgr::SetWeather(int weatherId) { weather->SetSprite("Signs", "weather_" + std::to_string(weatherId)); }

void XwMiniMapMgr::ShowBackToLastPos(int /*npcId*/, bool show) {
    if (const auto& player = XwMainPlayerController::m_self) player->m_isShowBackToLastPosBtn = show;
    SetActive(m_backToLastPosBtn, show);
}
void XwMiniMapMgr::OnClickBackToLastPos() {
    const auto& player = XwMainPlayerController::m_self;
    if (player && player->BackToLastPos()) ShowBackToLastPos(0, false);
}
void XwMiniMapMgr::OnClickBackCity() { Travel::TransmitNearByTown(); }
void XwMiniMapMgr::OnClickNpcList() { XwPvePrePareWindow::Create(); }
