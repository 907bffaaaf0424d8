#include "MythicalAnimalTrial.h"

#include "Formationtype.h"
#include "WindowKit.h"
#include "XwBattleManager.h"
#include "XwEnterGameUI.h"
#include "XwGameEntityUtils.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "battle_common.h"

XW_COMPONENT(MythicalAnimalTrial)

using Trial = MythicalAnimalTrial;

static constexpr int OLD_KEY = 110000012, TEAM = 10;  // Formation::type

void Trial::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ANIMATEST, Make("Windows/MythicalAnimalTrial"));
}

void Trial::Created() {
    for (const ProtocolId id : {ProtocolId::E_DEVICE_ANIMAT_22009, ProtocolId::E_DEVICE_ANIMAT_22012})
        OnReply(id, &Trial::OnInfo);
    OnReply(ProtocolId::E_DEVICE_ANIMAT_22010, &XwBattleManager::OnMythicalAnimalTrialBattle);
    Messenger::AddListener(XwMacro::CAST_GOGAME_ANIMAT_FORMATION, this, &Trial::OnTeam);
}
void Trial::Enabled() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_DEVICE_ANIMAT_22009, 0); }

void Trial::OnInfo(const DogzTrialInfoSC& info) {
    m_floor->SetText(Text("TRIAL_FLOOR", info.historyMaxFloor));
    m_keys->SetText(Text("TRIAL_KEYS", XwItemDataMgr::GetBackpackItemAmount(OLD_KEY)));
    if (!info.enemys.empty())
        m_enemies->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot", info.enemys[0].petId,
                                               [](auto& slot, int petId) { slot.Create(petId); });
    XwCommon::ShowRewards(m_rewards, info.items);
    SetActive(m_startBtn, !info.isCan);
    SetActive(m_takeBtn, info.isCan);
}

void Trial::OnLineUp() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_ANIMAT, Text("TRIAL_WHO"));
}
void Trial::OnTeam(const std::string& team) {
    XwTeamsData::SetFormation(Formationtype::FORMATION_PVP_ANIMAT, team);
    HttpMgr::HttpCmdRequest(ProtocolId::E_UPDATE_FORMATION_1502,
                            UpdateFormationCS{.formations = {{.type = TEAM, .info = team}}}, true);
}

void Trial::OnStart() {
    if (!XwItemDataMgr::IsBackpackItemExist(OLD_KEY)) return XwPopupWindow::ShowPopupWindow(Text("TRIAL_NO_KEY"));
    if (XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_ANIMAT).GetCards().empty())
        return XwPopupWindow::ShowPopupWindow(Text("ACTIVITY_TITLE_153"));
    XwCommon::Ask(Text("TRIAL_ASK"), {this, &Trial::GoIn});
}
void Trial::GoIn() {
    const auto cards = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_ANIMAT).GetCards();
    DogzTrialStartBattleCS request{.itemId = OLD_KEY,
                                   .fights = XwGameEntityUtils::GetCharacterPowerList(cards),
                                   .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
    for (const CardPtr& card : cards) request.petIs.push_back(card->id);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_DEVICE_ANIMAT_22010, request);
}
void Trial::OnTake() { HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_DEVICE_ANIMAT_22012, DogzTrialAwardCS{.type = 1}); }
