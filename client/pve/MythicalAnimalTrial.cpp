#include "MythicalAnimalTrial.h"

#include "Formationtype.h"
#include "Limits.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwAnimalTrialWindows.h"
#include "XwEnterGameUI.h"
#include "XwGameEntityUtils.h"
#include "XwItemDataMgr.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIWindowMgr.h"
#include "old_door_tables.h"
#include "property_root.h"

XW_COMPONENT(MythicalAnimalTrial)

using Trial = MythicalAnimalTrial;

RowPtr<XwKeyUpgradeData> Trial::GetKey(int itemId) {
    return FindRow(SharedTables::Property->m_KeyUpgradeList, &XwKeyUpgradeData::m_keyId, itemId);
}
int Trial::GetGrade(int itemId) {
    const auto key = GetKey(itemId);
    return key ? key->m_keyGrade : 1;
}

void Trial::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ANIMATEST, Make("Windows/MythicalAnimalTrial"));
}

void Trial::Created() {
    OnReply(DogzTrialInfoCS::MESSAGE, &Trial::OnInfo);
    OnReply(DogzTrialAwardCS::MESSAGE, &Trial::OnReward);
    OnReply(DogzTrialKeyCS::MESSAGE, &Trial::Show);
    OnReply(&Trial::OnMythicalAnimalTrialBattle);
    Messenger::AddListener(XwMacro::CAST_GOGAME_ANIMAT_FORMATION, this, &Trial::OnTeam);
}
void Trial::Enabled() { HttpMgr::HttpCmdWaitingRequest(DogzTrialInfoCS{}); }

void Trial::OnInfo(const DogzTrialInfoSC& info) {
    m_info = info;
    Show();
    if (info.isGet) XwAnimalTrialReward::Create(info);
}
void Trial::OnReward(const DogzTrialInfoSC& info) {
    DogzTrialInfoSC all = info;
    all.enemys = m_info.enemys;  // they don't change with the reward
    OnInfo(all);
}

void Trial::Show() {
    std::vector<int> keys;  // those that the player has, and always the first one
    for (const XwKeyUpgradeData& key : SharedTables::Property->m_KeyUpgradeList)
        if (keys.empty() || XwItemDataMgr::IsBackpackItemExist(key.m_keyId)) keys.push_back(key.m_keyId);
    if (!XwItemDataMgr::IsBackpackItemExist(m_key)) m_key = keys.empty() ? 0 : keys.back();
    m_keys->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", keys, [this](auto& slot, int key) {
        slot.Create(key);
        slot.SetAmountLabelText(std::to_string(XwItemDataMgr::GetBackpackItemAmount(key)));
        slot.GreyIconSet(key != m_key);
        slot.m_OnClickCallback = {this, &Trial::OnKey};
    });
    const int grade = GetGrade(m_key);
    m_floor->SetText(Text("TRIAL_FLOOR", m_info.historyMaxFloor));
    const int deepest = grade * Limits::FLOORS_PER_DOOR_KEY;
    m_depth->SetText(Text(grade < Limits::STURDY_DOOR_GRADE ? "TRIAL_DEPTH" : "TRIAL_DEPTH_STURDY",
                          deepest - Limits::FLOORS_PER_DOOR_KEY + 1, deepest,
                          deepest + Limits::DOOR_LEVELS_ABOVE_FLOOR));
    const auto* preview = FindRow(m_info.enemys, &EnemyMap::floor, grade);
    m_enemies->Fill<XwUICharacterBaseSlot>("Characters/UICharacterBaseSlot",
                                           preview ? preview->petId : rec::List<SpeciesId>(),
                                           [](auto& slot, SpeciesId petId) {
                                               slot.Create(petId);
                                               slot.HideNameLabel(true);
                                           });
    SetActive(m_startBtn, !m_info.isCan);
    SetActive(m_takeBtn, m_info.isCan);
}
void Trial::OnKey(XwUIItemBaseSlot& slot) {
    m_key = slot.GetItemSerId();
    Show();
}

void Trial::OnLineUp() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_ANIMAT, Text("TRIAL_WHO"));
}
void Trial::OnTeam(const std::string& team) { XwTeamsData::Save(TeamType::E_TYPE_ANIMAT, team); }

// ---- The fight

void Trial::OnStart() {
    if (!XwItemDataMgr::IsBackpackItemExist(m_key)) return XwMoney::ShowMissing(m_key, Text("TRIAL_NO_KEY"));
    if (XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_ANIMAT).GetCards().empty())
        return XwPopupWindow::ShowPopupWindow(Text("LINE_UP_EMPTY"));
    XwCommon::Ask(Text("TRIAL_GO_ASK", XwItemDataMgr::GetItemNameByQuality(m_key)), {this, &Trial::GoIn});
}
void Trial::GoIn() {
    const auto cards = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_ANIMAT).GetCards();
    DogzTrialStartBattleCS request{.itemId = m_key,
                                   .fights = XwGameEntityUtils::GetCharacterPowerList(cards),
                                   .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()};
    for (const CardPtr& card : cards) request.petIs.push_back(card->id);
    HttpMgr::HttpCmdWaitingRequest(request);
}

// ---- Rewards, keys and ranking

void Trial::OnTake() { HttpMgr::HttpCmdWaitingRequest(DogzTrialAwardCS{.type = 0}); }
void Trial::OnRaise() { XwAnimalTrialLv::Create(m_key, m_info.historyMaxFloor); }
void Trial::OnRanks() { XwAnimalTrialRank::Create(); }

UI_ROUTE(OPENUI_ANIMALTRIAL) { MythicalAnimalTrial::CreatWindow(); }
