#include "Pending.h"
#include "SdkFuncInfo.h"
#include "UICreateRolePanel.h"
#include "XwAndroidSdkMgr.h"
#include "XwLoginWindow.h"
#include "XwMarqueeWindow.h"
#include "XwNameRandom.h"
#include "XwNoticeWindowData.h"
#include "XwNoticesWindow.h"
#include "XwPrivacyWindow.h"
#include "XwSdkMgr.h"
#include "XwStatisticsSdk.h"
#include "XwUserCertificationWindow.h"

// clang-format off
[[gnu::weak]] void XwAndroidSdkMgr::SdkLogout() { PENDING(); }
[[gnu::weak]] std::string XwAndroidSdkMgr::SdkGetMacAddress() { return PENDING(); }
[[gnu::weak]] std::optional<std::string> XwAndroidSdkMgr::SdkGetInnerAssetFile(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkRoleLevelUp() { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkSubmitExtendData() { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkOnPurchaseSucc(int) { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SubmitEvent(const std::string&, const std::string&) { PENDING(); }
[[gnu::weak]] void XwAndroidSdkMgr::SdkEnterBBS() { PENDING(); }
[[gnu::weak]] void XwSdkMgr::GetOrderId(int, int, const std::string&, bool) { PENDING(); }
[[gnu::weak]] void XwSdkMgr::OnPurchaseSuccSubmit(int) { PENDING(); }
[[gnu::weak]] void XwSdkMgr::SubmitEvent(const std::string&, const std::string&) { PENDING(); }
[[gnu::weak]] bool XwSdkMgr::IsIphoneX() { return PENDING(); }
[[gnu::weak]] void XwSdkMgr::EnterCustomerService() { PENDING(); }
[[gnu::weak]] std::string SdkFuncSubmitDataInfo::Create(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwStatisticsSdk::Logout() { PENDING(); }
[[gnu::weak]] void XwStatisticsSdk::SetPlayerLv(int) { PENDING(); }
[[gnu::weak]] void XwStatisticsSdk::LevelFinish(int) { PENDING(); }
[[gnu::weak]] void XwStatisticsSdk::PayFinish(int, const std::string&) { PENDING(); }
[[gnu::weak]] std::string XwLoginWindow::GetSeverNameById(int) { return PENDING(); }
[[gnu::weak]] void XwLoginWindow::StartFirstBattle() { PENDING(); }
[[gnu::weak]] void UICreateRolePanel::F_RoleWalkToStart(const SceneSC&) { PENDING(); }
[[gnu::weak]] std::string XwNameRandom::GetRandName(const std::string&) { return PENDING(); }
[[gnu::weak]] void XwMarqueeWindow::Create(const std::string&, int) { PENDING(); }
[[gnu::weak]] void XwMarqueeWindow::CloseMarqueeWindow() { PENDING(); }
[[gnu::weak]] void XwNoticeWindowData::SetNoticeList(const rec::List<Advertisement>&) { PENDING(); }
[[gnu::weak]] bool XwNoticeWindowData::IsExistNoctice() { return PENDING(); }
[[gnu::weak]] void XwNoticesWindow::Create() { PENDING(); }
[[gnu::weak]] void XwNoticesWindow::CloseNitoceWindow() { PENDING(); }
[[gnu::weak]] void XwPrivacyWindow::Create(Callback<>, int) { PENDING(); }
[[gnu::weak]] void XwUserCertificationWindow::Create() { PENDING(); }
