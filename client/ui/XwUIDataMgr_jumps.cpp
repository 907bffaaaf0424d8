// Where a jump leads, and the windows that are opened with something to work on.
#include "HttpMgr.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "WorldMapWindow.h"
#include "XwActivityMgr.h"
#include "XwBuyGoldWindow.h"
#include "XwChampionLoadMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCityMainUICtrl.h"
#include "XwFetterWin.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGuild.h"
#include "XwJdlsWindow.h"
#include "XwLightTempleMgr.h"
#include "XwMysticalShopPanel.h"
#include "XwPVPRoadMuseumWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwRealPvpWindow.h"
#include "XwRewardTaskWindow.h"
#include "XwRiskerShopWindow.h"
#include "XwShop.h"
#include "XwSystemSettingWindow.h"
#include "XwTaskController.h"
#include "XwUIDataMgr.h"
#include "XwUIRoyalPvpWindow.h"
#include "XwUISystem.h"
#include "XwUITeamPvpWindow.h"
#include "chat.h"
#include "creature_species.h"

using enum OpenUIStyle;

namespace {

void Popup(const std::string& text) { XwPopupWindow::ShowPopupWindow(text); }

// ---- Who may go there; the others are told why not
bool HasLevel(int needed, const char* refusal = "ACTIVITY_TITLE_181") {
    if (XwPlayer::Instance->m_lv >= needed) return true;
    Popup(Text(refusal, needed));
    return false;
}
bool HasGuild() {
    if (UnionDataLogic::IsJoinUnion()) return true;
    Popup(Text("ACTIVITY_TITLE_392"));
    return false;
}

bool IsOpenAt(OpenUIStyle system, int unknown = 0) {
    return HasLevel(XwFunctionOpenDataMgr::GetActivityOpenLvNum(system, unknown));
}

// ---- Ways
void Show(const char* uiName) { XwUISystem::Instance->ShowUI(uiName); }
void OnMainScreen(void (XwCityMainUICtrl::*open)()) {
    if (XwCityMainUICtrl::m_self) (*XwCityMainUICtrl::m_self.*open)();
}
void ShowRoyalMatch(bool second) {
    XwUIRoyalPvpWindow::v_IsSD = second;
    Show("XwRoyalMatch");
}
void ShowGuildPlace(const char* uiName) {
    if (HasGuild()) Show(uiName);
}
void ShowGuildStudy() {
    if (!HasGuild()) return;
    if (HasLevel(XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_GUILD), "GUILD_NOT_OPEN"))
        XwGuild::Open(XwGuild::STUDY);
}
// A mode of the challenge hall, which closes itself behind the player.
void ShowMode(const char* title, int openStyle) {
    XwUIDataMgr::Instance->m_GoActivityStyle = 1;
    Show("XwEnterWinPVE");
    XwUISystem::Mgr<XwActivityMgr>().GoPveGame(Text(title), openStyle);
}
void ShowTasks(bool mayOpen, int tab) {
    if (mayOpen) XwTaskController::Open(tab);
}

}  // namespace

void XwUIDataMgr::OpenUI(OpenUIStyle style) {
    constexpr int UNKNOWN_IS_CLOSED = 200;
    XwUISystem& ui = *XwUISystem::Instance;
    switch (style) {
        // Activities and shops
        case OPENUI_ACTIVITY_HAPPLY: return Show("XwActivityIng");
        case OPENUI_EGG: return Show("XwLightTemple");
        case OPENUI_EGG_INTEGRAL: ui.Mgr<XwLightTempleMgr>().m_isEggIntegral = true; return Show("XwLightTemple");
        case OPENUI_EGG_INTEGRALPET: ui.Mgr<XwLightTempleMgr>().m_isEggIntegralPet = true; return Show("XwLightTemple");
        case OPENUI_SHOP_VIPGift: return XwShop::Open(XwShop::GUESTS);
        case OPENUI_GETGOLD: return XwBuyGoldWindow::_Create();
        case OPENUI_BLOCK_SHOP: return XwMysticalShopPanel::Create();
        case OPENUI_SHOP_GH: return XwRiskerShopWindow::CreateGxShopShop();
        case OPENUI_SHOP_LM: return XwRiskerShopWindow::CreateLmShop();
        case OPENUI_SHOP_RY: return XwRiskerShopWindow::CreateArenaShop();
        case OPENUI_BUY_HERO: return XwSystemSettingWindow::CreateCharacterPanel();
        case OPENUI_BUY_ZQ: return XwSystemSettingWindow::CreateMountPanel();
        case OPENUI_BUY_XZ: return XwSystemSettingWindow::CreateBadgerPanel();
        // Creatures and the player's figure
        case OPENUI_ELF_EXP: return OnMainScreen(&XwCityMainUICtrl::GoElfExpUI);
        case OPENUI_ELF_NL: return OnMainScreen(&XwCityMainUICtrl::GoElfNLUI);
        case OPENUI_ELF_GT: return OnMainScreen(&XwCityMainUICtrl::OpenAblityUI);
        case OPENUI_ELF_XGCZ: return OnMainScreen(&XwCityMainUICtrl::GoElfXgczUI);
        case OPENUI_ELF_AWAKE: return OnMainScreen(&XwCityMainUICtrl::GoAwakeUI);
        case OPENUI_ELF_EVOLUTION: return OnMainScreen(&XwCityMainUICtrl::GoEvolutionUI);
        case OPENUI_ELF_TUPO: return OnMainScreen(&XwCityMainUICtrl::GoTupoUI);
        case OPENUI_ELF_BREAK: return OnMainScreen(&XwCityMainUICtrl::GoBreakUI);
        case OPENUI_ELF_TUJIAN: return OnMainScreen(&XwCityMainUICtrl::GoElfTujianUI);
        case OPENUI_ROLE_POTENCY: return OnMainScreen(&XwCityMainUICtrl::GoRolePotencyUI);
        case OPENUI_ROLE_EQUIP: return OnMainScreen(&XwCityMainUICtrl::GoRoleEquipUI);
        case OPENUI_ROLE_SELECT: return OnMainScreen(&XwCityMainUICtrl::GoRoleSelectUI);
        case OPENUI_ELF_FETTER: return XwFetterWin::CreateWin();
        case OPENUI_ELF_ELFGET: return Show("XwResearch");
        case OPENUI_ELF_STUDY: Instance->m_bGoVirtualTrain = true; return Show("XwResearch");
        case OPENUI_TX_HE: ui.ShowPopUpWindow("XwPropertyHe", ui.parentTran); return;
        // Tasks and the world
        case OPENUI_TASK_EVERYDAY: return ShowTasks(IsOpenAt(OPENUI_DAY_TASK), 1);
        case OPENUI_TASK_REWARD: return ShowTasks(IsOpenAt(OPENUI_DAY_TASK), 2);
        case OPENUI_SEND_TASK: return ShowTasks(IsOpenAt(OPENUI_SEND_TASK, UNKNOWN_IS_CLOSED), 6);
        case OPENUI_REWARD_TASK: return XwRewardTaskWindow::Create();
        case OPENUI_WILD_CATCH: return WorldMapWindow::Create(0);
        // Guild
        case OPENUI_GULID_YJ: return ShowGuildStudy();
        case OPENUI_FRUITTREE: return ShowGuildPlace("XwGuildFruittree");
        case OPENUI_GXRANK: return ShowGuildPlace("XwGuildGxRank");
        case OPENUI_DEFEND_GUARDIAN: return ShowGuildPlace("XwGuildPutPet");
        case OPENUI_SPCOATY_TASK: return ShowGuildPlace("XwGuildTask");
        // Fights
        case OPENUI_DZZX: return Show("XwArena");
        case OPENUI_REALPVPREWARD: return Show("XwArenaReward");
        case OPENUI_ELF_HJDZ:
        case OPENUI_ROYAL: return ShowRoyalMatch(false);
        case OPENUI_XZDD: return ShowRoyalMatch(true);
        case OPENUI_SLC: return ShowMode("ACTIVITY_TITLE_125", 1);
        case OPENUI_TZLT: return ShowMode("ACTIVITY_TITLE_572", 7);
        case OPENUI_FOURKINGS:
            if (IsOpenAt(OPENUI_FOURKINGS)) Show("XwFourkings");
            return;
        case OPENUI_JMSH: IsOpenAt(OPENUI_JMSH, UNKNOWN_IS_CLOSED); return;  // only tells when it opens
        case OPENUI_LMDS: return XwRealPvpWindow::Create();
        case OPENUI_GJZL: return XwChampionLoadMgr::EnterScene();
        case OPENUI_SXDG: return XwPVPRoadMuseumWindow::Create();
        case OPENUI_TEAM_PVP: return XwUITeamPvpWindow::OpenWindowReq();
        case OPENUI_JDLS: return XwJdlsWindow::CreatWindow();
        default: return;  // those who name the others open them themselves
    }
}

bool XwUIDataMgr::GetIsLockActive(OpenUIStyle style) {
    if (style != OPENUI_TZLT) return false;
    if (XwFunctionOpenDataMgr::GetActivityOpenLv(style)) return true;
    Popup(Text("ACTIVITY_TITLE_573", XwFunctionOpenDataMgr::GetActivityOpenLvNum(style)));
    return false;
}
