#include "XwTeamMgr.h"

#include "OpenUIStyle.h"
#include "PetHomeLandSysMgr.h"
#include "WindowKit.h"
#include "XwCreateTeamPanel.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwTeamDataMgr.h"
#include "XwTeamInfoPanel.h"
#include "XwTeamLists.h"
#include "team_party.h"

XW_COMPONENT(XwTeamMgr)
XW_COMPONENT(XwTeamItem)

using Data = XwTeamDataMgr;

void XwTeamMgr::Created() {
    Messenger::AddListener(XwMacro::E_TEAM_EXIST_STATE, this, &XwTeamMgr::Init);
    Messenger::AddListener(XwMacro::E_TEAM_OUT_STATE, this, &XwTeamMgr::Init);
    Messenger::AddListener(XwMacro::E_PIXEL_MAP_LOAD_PREFAB_FIN, this, &XwTeamMgr::UpdateVisibility);
    Messenger::AddListener(XwMacro::CST_UPDATE_PLAYER_DATA, this, &XwTeamMgr::UpdateVisibility);
    Messenger::AddListener(XwMacro::CAST_CITY_SHOW_HOMELAND,
                           Callback<bool>(this, [this](bool) { UpdateVisibility(); }));
    UpdateVisibility();
    Init();
}

void XwTeamMgr::UpdateVisibility() {
    SetActive(m_all, XwFunctionOpenDataMgr::IsLevelReachedById(int(OpenUIStyle::OPENUI_TEAM_PVE)) &&
                         !PetHomeLandSysMgr::m_inHomeLandSys &&
                         !XwSceneDataMgr::IsCurAreaType(XwSceneDataMgr::SceneType_Duplicate));
}

void XwTeamMgr::Init() {
    const TeamInfo* team = Data::GetTeam();
    if (m_hadTeam != Data::IsInTeam()) Show(Data::IsInTeam());
    m_hadTeam = Data::IsInTeam();
    SetActive(NullTeam, !team);
    SetActive(HaveTeam, team != nullptr);
    if (!team) return;
    TeamItemGrid->Fill<XwTeamItem>("HUD/TeamItem", team->players, [&](XwTeamItem& item, const TeamPlayer& player) {
        item.Init(player, player.id == team->masterId);
    });
    SetActive(AdventureBtn, Data::GetTeammate() && Data::IsCaptain() && !team->start);
}

void XwTeamMgr::Show(bool on) {
    m_isShown = on;
    SetActive(m_panel, on);
}
void XwTeamMgr::FoldBtnClick() { Show(!m_isShown); }
void XwTeamMgr::CreateBtnClick() { XwCreateTeamPanel::CreateWin(); }
void XwTeamMgr::FindBtnClick() { XwMakeTeamWin::CreateWin(); }
void XwTeamMgr::AdventureBtnClick() { XwTeamInfoPanel::SetOut(); }

void XwTeamItem::Init(const TeamPlayer& player, bool isCaptain) {
    XwCommon::ShowPortrait(Icon, player.icon);
    LbName->SetText(player.name);
    LbLevel->SetText(Text("LEVEL", player.level));
    SetActive(CaptainFlag, isCaptain);
}
void XwTeamItem::OnClick() { XwTeamInfoPanel::CreateWin(); }
