#include "GameTimeMgr.h"
#include "GridManager.h"
#include "KitWidgets.h"
#include "Pending.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "PixelSceneUtils.h"
#include "VnMapDataMgr.h"
#include "XwMapWindow.h"
#include "XwMiniMapMgr.h"
#include "XwNavMeshTipPanel.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSceneNpcInfo.h"
#include "XwShowTitleBarController.h"
#include "XwTopDialog.h"
#include "XwTransmitInfo.h"
#include "XwTransmitPoint.h"

// clang-format off
XW_COMPONENT(XwShowTitleBarController)
[[gnu::weak]] void XwShowTitleBarController::Created() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Started() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Update() { PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetCreatePoint() const { return PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetTransmitPoint() const { return PENDING(); }
XW_COMPONENT(XwTransmitPoint)
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::Create(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::CreateWorld(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] int XwTransmitPoint::GetPointId() const { return PENDING(); }
[[gnu::weak]] void XwTransmitPoint::SetGulidWarName(const std::string&, const std::string&) { PENDING(); }
XW_COMPONENT(XwMiniMapMgr)
[[gnu::weak]] void XwMiniMapMgr::SetWeather(int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::SetMapAreaName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::SetGulidWarPos(bool, Vec3) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::CreateMapItem(Object&, int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::ClearMapItem(Object&) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::EnableOrDisableItem(const Ref<Object>&, bool) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::ClearAll() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Created() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Enabled() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Started() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::Disabled() { PENDING(); }
XW_COMPONENT(XwMapWindow)
[[gnu::weak]] Ref<XwMapWindow> XwMapWindow::GulidWarCreate() { return PENDING(); }
[[gnu::weak]] void XwMapWindow::CloseWindow() { PENDING(); }
[[gnu::weak]] bool XwMapWindow::CanCapture(int) const { return PENDING(); }
[[gnu::weak]] void XwMapWindow::OpenMapCity() { PENDING(); }
[[gnu::weak]] void XwMapWindow::OpenHandBook() { PENDING(); }
[[gnu::weak]] void XwMapWindow::AreaHandBookWindow() { PENDING(); }
[[gnu::weak]] void XwMapWindow::SetGuldWarTime(int) { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickBackCity() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickNpcList() { PENDING(); }
[[gnu::weak]] void XwMiniMapMgr::OnClickBackToLastPos() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickItem() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickGulidWar() { PENDING(); }
