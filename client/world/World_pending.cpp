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
#include "XwShowControllerBase.h"
#include "XwShowNameController.h"
#include "XwShowPlayerDialog.h"
#include "XwShowPlayerInfo.h"
#include "XwShowTitleBarController.h"
#include "XwTopDialog.h"
#include "XwTransmitInfo.h"
#include "XwTransmitPoint.h"
#include "XwTransmitTips.h"

// clang-format off
XW_COMPONENT(XwShowControllerBase)
[[gnu::weak]] void XwShowControllerBase::LateUpdate() { PENDING(); }
XW_COMPONENT(XwShowNameController)
[[gnu::weak]] Ref<XwShowNameController> XwShowNameController::ShowPlayerName(const std::string&, const Ref<Object>&, int, bool, int) { return PENDING(); }
[[gnu::weak]] Ref<XwShowNameController> XwShowNameController::ShowNpcName(const std::string&, const Ref<Object>&, int, bool) { return PENDING(); }
[[gnu::weak]] void XwShowNameController::InitPlayerName(const std::string&, int, bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::InitNpcName(const std::string&, bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeName(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeNameColor() { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeNameColor(Color, Color) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ChangeTitle(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowPlayerHeadTitle(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::SetFuncSpite(int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowTeamFlag() { PENDING(); }
[[gnu::weak]] void XwShowNameController::SetXOSeverName(bool, int) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowTopChat(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowEmoticon(const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowInteractionBtn(int, Callback<>, int, Callback<>, int, Callback<>, bool, bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ShowInteractionTwo(int, Callback<>, int, Callback<>, bool, bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::HideInteractionBtn(bool) { PENDING(); }
[[gnu::weak]] void XwShowNameController::ClickIntercationBtn(Object&) { PENDING(); }
[[gnu::weak]] std::string XwShowNameController::GetInteractionSpriteName(int) { return PENDING(); }
[[gnu::weak]] XwShowNameController::InteractionType XwShowNameController::GetInteractionType(const TaskData*) { return PENDING(); }
[[gnu::weak]] bool XwShowNameController::IsTaskIntercation(int) { return PENDING(); }
[[gnu::weak]] void XwShowNameController::Created() { PENDING(); }
XW_COMPONENT(XwShowPlayerDialog)
[[gnu::weak]] Ref<XwShowPlayerDialog> XwShowPlayerDialog::Create(const std::string&, const Ref<Object>&) { return PENDING(); }
[[gnu::weak]] void XwShowPlayerDialog::Show(const std::string&) { PENDING(); }
[[gnu::weak]] Ref<XwShowNameController> XwShowPlayerInfo::FindTarget(int) { return PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ChangeShowName(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowTargetEmoticon(int, const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowPlayerDialog(int, const std::string&) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::ShowOrHideTitleAndName(int, bool) { PENDING(); }
[[gnu::weak]] void XwShowPlayerInfo::SetNpcFuncSprite(const Ref<KitSprite>&, const Ref<KitSprite>&, int) { PENDING(); }
XW_COMPONENT(XwShowTitleBarController)
[[gnu::weak]] void XwShowTitleBarController::Created() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Started() { PENDING(); }
[[gnu::weak]] void XwShowTitleBarController::Update() { PENDING(); }
XW_COMPONENT(XwTopDialog)
[[gnu::weak]] bool XwTopDialog::IsInIdle() { return PENDING(); }
[[gnu::weak]] void XwTopDialog::ShowTaskDialog(const std::vector<std::string>&, const Ref<XwNpcControllerBase>&, const TaskData&, Callback<>, bool) { PENDING(); }
[[gnu::weak]] void XwTopDialog::ShowTaskListDialogPanel(const std::vector<std::string>&, const std::vector<TaskData>&, bool) { PENDING(); }
[[gnu::weak]] void XwTopDialog::CloseDialogWindow() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Created() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Enabled() { PENDING(); }
[[gnu::weak]] void XwTopDialog::Disabled() { PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetCreatePoint() const { return PENDING(); }
[[gnu::weak]] Vec3 XwTransmitInfo::GetTransmitPoint() const { return PENDING(); }
XW_COMPONENT(XwTransmitPoint)
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::Create(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] Ref<XwTransmitPoint> XwTransmitPoint::CreateWorld(const XwTransmitInfo&, const Ref<Object>&, int) { return PENDING(); }
[[gnu::weak]] int XwTransmitPoint::GetPointId() const { return PENDING(); }
[[gnu::weak]] void XwTransmitPoint::SetGulidWarName(const std::string&, const std::string&) { PENDING(); }
XW_COMPONENT(XwTransmitTips)
[[gnu::weak]] void XwTransmitTips::Show(int, const Ref<Object>&) { PENDING(); }
[[gnu::weak]] void XwTransmitTips::Hide() { PENDING(); }
[[gnu::weak]] void XwTransmitTips::Created() { PENDING(); }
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
[[gnu::weak]] void XwTopDialog::OnTouchDialogScene() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickItem() { PENDING(); }
[[gnu::weak]] void XwTransmitPoint::OnClickGulidWar() { PENDING(); }
[[gnu::weak]] void XwTransmitTips::OnClickTransmit() { PENDING(); }
