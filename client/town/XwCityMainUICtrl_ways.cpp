// Click handlers of the main screen that do more than open a window or go to a place.
#include "CameraMgr.h"
#include "HttpMgr.h"
#include "Texts.h"
#include "WorldMapWindow.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwBattleManager.h"
#include "XwCharacterRedPointDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwChatPanel.h"
#include "XwChattingDataMgr.h"
#include "XwCityMainUICtrl.h"
#include "XwCommon.h"
#include "XwDupMapWindow.h"
#include "XwEmoticonPanel.h"
#include "XwEveryPackageWindow.h"
#include "XwFriendFightWindow.h"
#include "XwInteractionDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwSetRedPoint.h"
#include "XwSystemSettingWindow.h"
#include "XwTeamLists.h"
#include "named_people.h"
#include "two_player_team_pvp.h"

using Self = XwCityMainUICtrl;

void Self::GoSystemSetting() {
    if (!XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate) &&
        !XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Question))
        XwSystemSettingWindow::Create();
}
void Self::GoAdventure() {
    const auto npc = XwSceneDataMgr::GetNpcInfo(Named::SUIZIS_SCARECROW);
    if (npc && XwBattleManager::CanFight(*npc))
        XwCommon::Ask(Text("PRACTICE_ASK"), {this, [npc] { XwBattleManager::OnNpcBattle(*npc); }});
}
void Self::StretchBtnClick() { CameraMgr::SharedInstance()->Recover(); }
void Self::OpenTeamPvpPanel() { HttpMgr::HttpCmdWaitingRequest(Team2PInfoCS{}); }
void Self::GoMapWindow() {
    const auto area = XwSceneMgr::Instance ? XwSceneMgr::Instance->GetAreaInfo() : nullptr;
    if (area && area->m_areaType == XwSceneDataMgr::SceneType_Duplicate) XwDupMapWindow::Create();
    else if (!XwAppManager::IsApCheck()) WorldMapWindow::Create(XwSceneDataMgr::Instance->m_CurrentSceneId);
}
// If the red dot is only on for a creature outside the team that can evolve, it leads there.
void Self::GoCreatures() {
    const CardPtr grown = XwCharacterRedPointDataMgr::FindNewForm();
    if (grown && XwSetRedPoint::CountWaiting("CharacterBtn") == 1 && IsActive(Button("CharacterBtn")->Find("RedPoint")))
        XwCharacterWindow::CreateToEvolve(grown->id);
    else XwCharacterWindow::Create();
}
void Self::OnClickOpenEmoticon() { XwEmoticonPanel::Show(); }
void Self::EnterBBS() { XwAndroidSdkMgr::SdkEnterBBS(); }
void Self::TeamInviteClick() {
    if (XwInteractionDataMgr::IsAsked()) return XwFriendFightWindow::Create();
    if (XwChatPanel::m_self) return;
    // Invitations come as private messages. Once these are read, the button leads to where the player can also refuse.
    const auto& partners = XwChattingDataMgr::Instance->GetPartners();
    const auto unread = std::ranges::find_if(partners, &PrivateMsgInfo::isUnread);
    if (unread == partners.end()) return XwBeInviteWin::CreateWin();
    XwChatPanel::Create();
    XwChatPanel::PrivateBTnListen(unread->targetId);
}
void Self::HandleEveryGiftBtn() { XwEveryPackageWindow::Open(); }
