// Where the main screen's buttons lead.
#include "CameraMgr.h"
#include "HttpMgr.h"
#include "MountWindow.h"
#include "Named.h"
#include "PetHomeLandAreaListWindow.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandSysMgr.h"
#include "StageActivityWin.h"
#include "Texts.h"
#include "UnionWindow.h"
#include "WorldMapWindow.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwBackpackWindow.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwChatPanel.h"
#include "XwChattingDataMgr.h"
#include "XwCityLastChat.h"
#include "XwCityMainUICtrl.h"
#include "XwCommon.h"
#include "XwDepTreasureWin.h"
#include "XwDupMapWindow.h"
#include "XwEmoticonPanel.h"
#include "XwFetterWin.h"
#include "XwFirstRechargeWindow.h"
#include "XwFlickerThemeWindow.h"
#include "XwFriendFightWindow.h"
#include "XwFriendListWindow.h"
#include "XwFunCollectWin.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGroupBuyWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwInviteRewardWin.h"
#include "XwItemDataMgr.h"
#include "XwMiracleStoreWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwMysticgGift.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwQuarterlyPass.h"
#include "XwRechargeRankRun.h"
#include "XwRechargeShopRun.h"
#include "XwRiskerShopWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSevenTargetWin.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskController.h"
#include "XwTeamLists.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"
#include "XwUIVIPActivityPopup.h"
#include "XwUtils.h"
#include "XwWeal.h"
#include "home_land_login_boss.h"

using Self = XwCityMainUICtrl;

namespace {

bool IsOpen(int function) { return XwFunctionOpen::Instance->IsCheckFunctionOpen(function, true); }

}  // namespace

// ---- Creatures and the player

void Self::GoHeroWindow() { XwCharacterWindow::Create(); }
void Self::GoElfNLUI() {
    GoHeroWindow();
    XwCharacterWindow::GoNL();
}
void Self::GoResearchUI(int page) { XwUIResearch::OpenPage(page); }
void Self::GoElfXgczUI() {
    const std::string& team = XwTeamsData::GetFormation(Formationtype::FORMATION_PVE).m_FormationInfo;
    const int64_t first = XwUtils::ParseLong(team.substr(0, team.find(',')));
    if (first) XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, first);
}
void Self::GoSystemSetting() {
    if (!XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate) &&
        !XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Question))
        XwSystemSettingWindow::Create();
}
void Self::GoBackpackWindow() {
    if (XwItemDataMgr::IsBackPackHaveItem()) XwBackpackWindow::Create();
    else XwPopupWindow::ShowPopupWindow(Text("BACKPACK_NO_ITEM"));
}
void Self::GoFetterWindow() {
    if (IsOpen(XwFunctionOpen::E_FETTER_NEW)) XwFetterWin::CreateWin();
}
void Self::HandleMountBtn() { MountWindow::CreateMountWindow(); }
void Self::DoGiftBagBtnEvent() { XwFunCollectWin::CreateWinByCharacter(); }

// ---- Fights, tasks and places

void Self::GoAdventure() {
    XwCommon::Ask(Text("PRACTICE_ASK"),
                  {this, [] {
                       if (const XwLocalNpc* npc = XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW))
                           XwBattleManager::OnNpcBattle(*npc);
                   }});
}
void Self::StretchBtnClick() { CameraMgr::SharedInstance()->Recover(); }
void Self::OpenTeamPvpPanel() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_TEAM_PVP_SEND_MYSELF_INFO_251041, 0); }
void Self::GoTaskWindow() { XwTaskController::Open(1); }
void Self::GoMapWindow() {
    const XwLocalVNAreaInfo* area = XwSceneMgr::Instance ? XwSceneMgr::Instance->GetAreaInfo() : nullptr;
    if (area && area->m_areaType == XwSceneDataMgr::SceneType_Duplicate) XwDupMapWindow::Create();
    else if (!XwAppManager::IsApCheck()) WorldMapWindow::Create(XwSceneDataMgr::Instance->m_CurrentSceneId);
}
void Self::HomeLandBtnClick() {
    if (PetHomeLandSysMgr::m_inHomeLandSys)
        return PetHomeLandAreaListWindow::CreateWindow(PetHomeLandDataMgr::m_allServerHomeLandAreasInfos);
    const int level = XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_System_HomeLand);
    if (XwPlayer::Instance->m_lv < level)
        return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_SYSTEM_NOT_OPEN", level));
    if (HttpMgr::m_homaLandServerInfo.url.empty())
        return XwPopupWindow::ShowPopupWindow(Text("HOMELAND_TIPS_DATA_IS_NOTREADY", level));
    HttpMgr::HttpHomaLandWaitRequest(HomelandLoginCS{.token = HttpMgr::m_homaLandServerInfo.token}, true);
}

// ---- Other players

void Self::GoGuildWindow() { UnionWindow::OpenUnionWindow(); }
void Self::GoChatting() { XwChatPanel::Create(); }
void Self::GoFriendWindow() {
    if (IsOpen(XwFunctionOpen::E_VNFRIEND)) XwFriendListWindow::Create();
}
void Self::OnClickOpenEmoticon() { XwEmoticonPanel::Show(); }
void Self::HideChatListen() { XwCityLastChat::SetShown(false); }
void Self::EnterBBS() { XwAndroidSdkMgr::SdkEnterBBS(); }
void Self::TeamInviteClick() {
    if (XwInteractionDataMgr::IsAsked()) return XwFriendFightWindow::Create();
    if (XwChatPanel::m_self) return;
    if (XwChattingDataMgr::Instance->GetPartners().empty()) return XwBeInviteWin::CreateWin();  // said before he came
    XwChatPanel::Create();
    XwChatPanel::PrivateBTnListen();
}

// ---- Shops and activities

void Self::GoRiskerShopWindow() {
    if (IsOpen(XwFunctionOpen::E_VNSHOP)) XwRiskerShopWindow::Create();
}
void Self::GoWearWindow() { XwWeal::CreatWindow(); }
void Self::GoFirstRechargeWindow() { XwFirstRechargeWindow::Create(); }
void Self::GoMysticalShopWindow() { XwMysticalShopPanel::Create(); }
void Self::GoVipGiftWindow() { XwUIDataMgr::OpenUI(OpenUIStyle(999999999)); }
void Self::OnClickVIPCentreBtn() { XwUIVIPActivityPopup::F_Create(); }
void Self::MythicalAnimalsListen() { XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG_INTEGRALPET); }
void Self::GoGodWindow() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_LIMITMONSTER_GETALLINFO_7130, 0); }
void Self::GoLuckyWindow() { XwUISystem::Instance->ShowUI("XwluckWheel"); }
void Self::GoFlickerThemeWindow() { XwFlickerThemeWindow::Create(); }
void Self::OpenRechargeShop() { XwRechargeShopRun::Create(); }
void Self::GoRechargeRankWindow() { XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT); }
void Self::GoDiamondRankWindow() { XwRechargeRankRun::Open(XwRechargeRankRun::SPENT); }
void Self::GoAllRechargeRankWindow() { XwRechargeRankRun::Open(XwRechargeRankRun::BOUGHT_ANYWHERE); }
void Self::GoyysticgGiftWindow() { XwMysticgGift::Create(); }
void Self::GoSevenTarget() { XwSevenTargetWin::CreateWindow(); }
void Self::GoStageActivity() { StageActivityWin::CreateWindow(); }
void Self::GoLuckRewardBtn() { XwDepTreasureWin::CreatWindow(); }
void Self::GoQuarterlyPass() { XwQuarterlyPass::CreatWindow(); }
void Self::GroupBuyClick() { XwGroupBuyWindow::Create(); }
void Self::GoInviteRewardBtn() { XwInviteRewardWin::CreatWindow(); }
void Self::MiracleStoreClick() { XwMiracleStoreWindow::MiracleStoreCreat(); }
void Self::HandleEveryGiftBtn() {
    m_everyGiftData = true;
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_EVERYDAYGIFT_LIST_MSG_7112, 0);
}

// ---- The same from elsewhere
static void Go(void (Self::*way)()) {
    if (Self::m_self) (*Self::m_self.*way)();
}
PLACE(OPENUI_ELF_EXP) { Go(&Self::GoElfExpUI); }
PLACE(OPENUI_ELF_NL) { Go(&Self::GoElfNLUI); }
PLACE(OPENUI_ELF_GT) { Go(&Self::OpenAblityUI); }
PLACE(OPENUI_ELF_XGCZ) { Go(&Self::GoElfXgczUI); }
PLACE(OPENUI_ELF_AWAKE) { Go(&Self::GoAwakeUI); }
PLACE(OPENUI_ELF_EVOLUTION) { Go(&Self::GoEvolutionUI); }
PLACE(OPENUI_ELF_TUPO) { Go(&Self::GoTupoUI); }
PLACE(OPENUI_ELF_BREAK) { Go(&Self::GoBreakUI); }
PLACE(OPENUI_ELF_TUJIAN) { Go(&Self::GoElfTujianUI); }
PLACE(OPENUI_ROLE_POTENCY) { Go(&Self::GoRolePotencyUI); }
PLACE(OPENUI_ROLE_EQUIP) { Go(&Self::GoRoleEquipUI); }
PLACE(OPENUI_ROLE_SELECT) { Go(&Self::GoRoleSelectUI); }
PLACE(OPENUI_HOMELAND) { Go(&Self::HomeLandBtnClick); }
