#include "XwArena.h"

#include "PlayerInfoPanel.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwAppManager.h"
#include "XwArenaPetInfo.h"
#include "XwArenaRole.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwInstanceItem.h"
#include "XwMoney.h"
#include "XwPersonalityDataMgr.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwQueryWindow.h"
#include "XwRiskerShopWindow.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "XwVipLocalDataMgr.h"
#include "arena_tables.h"
#include "personality_root.h"
#include "vip_tables.h"

XW_COMPONENT(XwArena)

static const std::string& GetStored() {
    return XwTeamsData::GetFormation(Formationtype::FORMATION_PVP).m_FormationInfo;
}

void XwArena::Created() {
    m_self = this;
    OnReply(&XwArena::OnInfo);
    OnReply(&XwArena::OnRivals);
    OnReply(EndChallengeSC::MESSAGE, &XwArena::OnFightOver);
    OnReply(EndArenaRestCS::MESSAGE, &XwArena::OnReset);
    OnReply(&XwArena::OnFormations);
    OnNextDay(&XwArena::RequestOwn);  // fights are limited per day
    SetActive(m_chartBtn, !XwAppManager::IsApCheck());
    SetActive(m_shopBtn, !XwAppManager::IsApCheck());
    RequestInfo();
    InvokeReal(&XwArena::CountDown, 1, 1);
}
void XwArena::Enabled() { SetCurFormation(GetStored()); }  // its creatures may have grown meanwhile
// The currency bar shows the arena's currency while this window is on top.
void XwArena::MsgProc(int msgID) {
    if (msgID != CREATED) Messenger::Broadcast(XwMacro::CST_SHOW_PVP_CURRENCY, msgID == SHOWN);
}

void XwArena::RequestOwn() { HttpMgr::HttpCmdRequest(ArenaInfoCS{}, true); }
void XwArena::RequestInfo() {
    RequestOwn();
    HttpMgr::HttpCmdRequest(ChallengeTargetsCS{}, true);
}

// ---- The player's rank and remaining fights

void XwArena::OnInfo(const ArenaInfoSC& info) {
    m_info = info;
    m_score->SetText(std::to_string(info.arenaScore));
    m_rank->SetText(info.ranking > 0 ? std::to_string(info.ranking) : Text("PVP_NO_RANK"));
    m_winRate->SetText(std::to_string(info.winRate) + "%");
    m_times->SetText(Text("ARENA_LEFT_TODAY", info.remainingChallengeTimes, info.totalChallengeTimes));
    const auto& ranks = XwPersonalityDataMgr::m_data->m_localArenaLevelInfoList;
    if (info.arenaLevel >= 1 && info.arenaLevel <= int(ranks.size())) {
        const auto& rank = ranks[size_t(info.arenaLevel - 1)];
        m_dan->SetSpriteName("DW_" + std::to_string(rank.m_arenaLevelIcon));
        m_danName->SetText(rank.m_arenaLevelName);
    }
    ShowTimes();
}

void XwArena::CountDown() {
    if (m_info.remainingChallengeTime > 0) --m_info.remainingChallengeTime;
    if (m_info.remainingRefreshRankingsTime > 0) --m_info.remainingRefreshRankingsTime;
    ShowTimes();
}
void XwArena::ShowTimes() {
    const int rest = m_info.remainingChallengeTime, refresh = m_info.remainingRefreshRankingsTime;
    m_refreshTime->SetText(Format("{0:d2}:{1:d2}:{2:d2}", refresh / 3600, refresh / 60 % 60, refresh % 60));
    m_overTime->SetText(Format("{0:d2}:{1:d2}", rest / 60, rest % 60));
    KitButton::SetUIButtonUsable(m_overTimeBtn, rest > 0);
}

// ---- Opponents

void XwArena::OnRivals(const ChallengeTargetsSC& rivals) {
    constexpr size_t SHOWN_OPPONENTS = 3;
    m_rivals = rivals.targets;
    const std::vector<ChallengeTarget> shown(m_rivals.begin(),
                                             m_rivals.begin() + int64_t(std::min(SHOWN_OPPONENTS, m_rivals.size())));
    m_rows->Fill<XwArenaRole>("Windows/XwArenaRole", shown,
                              [this](XwArenaRole& row, const ChallengeTarget& rival, int index) {
                                  row.Show(rival);
                                  row.onLook = [rival] { PlayerInfoPanel::CreatePlayerInfoWin(rival); };
                                  row.onChallenge = {this, [this, index] { OnClickChallenge(size_t(index)); }};
                              });
}
void XwArena::OnClickUpdataRival() {
    m_rows->DestroyChildren();
    HttpMgr::HttpCmdRequest(ChallengeTargetsCS{}, true);
}
void XwArena::OnFightOver() {
    m_rows->DestroyChildren();
    RequestInfo();
}

void XwArena::OnClickChallenge(size_t rival) {
    if (m_info.remainingChallengeTimes < 1) return XwPopupWindow::ShowPopupWindow(Text("ARENA_ENOUGH_TODAY"));
    if (m_info.remainingChallengeTime > 0) return SetOverTime(Text("ARENA_OUT_OF_BREATH") + "\n\n");
    OnClickGoGame(m_rivals[rival]);
}
void XwArena::OnClickGoGame(const ChallengeTarget& rival) {
    const auto own = XwTeamsData::GetFormation(Formationtype::FORMATION_PVP).GetCards();
    if (own.empty()) return XwPopupWindow::ShowPopupWindow(Text("LINE_UP_EMPTY"));
    OnNormalPvpBattle(own, XwInstanceItem::CopyCards(rival.defCards), rival.id, rival.name, rival.modelName);
}

// ---- The wait between two fights

void XwArena::OnClickOverTimeBtn() {
    if (m_info.remainingChallengeTimes < 1) return XwPopupWindow::ShowPopupWindow(Text("ARENA_ENOUGH_TODAY"));
    if (m_info.remainingChallengeTime > 0) SetOverTime("");
}
void XwArena::SetOverTime(const std::string& before) {
    const int left = XwVipLocalDataMgr::GetVnResetTimes(XwPlayer::Instance->GetVipLv()) - m_info.resetTimes;
    if (left <= 0) return XwMoney::ShowLimitReached("ARENA_HURRY_NO_MORE", before);
    const int price = XwVipLocalDataMgr::GetPrice(m_info.resetTimes + 1, &XwLocalVipTimeToPriceData::m_arenaResetPrice);
    if (!before.empty() && XwPlayer::Instance->m_crystal < price)  // don't offer dew: the player only wanted to fight
        return XwPopupWindow::ShowPopupWindow(Text("ARENA_OUT_OF_BREATH"));
    XwMoney::AskForDiamond(price, before + Text("ARENA_HURRY_ASK", price, left),
                           [] { HttpMgr::HttpCmdRequest(EndArenaRestCS{}, true); });
}
void XwArena::OnReset() {
    ++m_info.resetTimes;
    m_info.remainingChallengeTime = 0;
    ShowTimes();
}

// ---- The team

void XwArena::OnFormations(const GetFormationsSC& reply) {
    for (const Formation& formation : reply.formations)
        if (formation.type == XwTeamsData::E_TYPE_PVP) SetCurFormation(formation.info);
}
void XwArena::SetCurFormation(const std::string& formation) {
    std::vector<CardPtr> cards;
    for (const std::string& id : SplitText(formation, ","))
        if (const CardPtr card = XwCharacterDataMgr::GetPbCard(CreatureId(XwUtils::ParseLong(id))))
            cards.push_back(card);
    PetItemGrid->Fill<XwArenaPetInfo>("Windows/XwArenaPet", cards,
                                      [](XwArenaPetInfo& item, const CardPtr& card) { item.Init(card); });
    m_power->SetText(std::to_string(XwTeamsData::GetTeamsCombatPower(XwTeamsData::E_TYPE_PVE)));
}
void XwArena::ChangeFormationByHand() {
    constexpr size_t PLACES = 6;
    const auto items = PetItemGrid->GetObject().GetOfChildren<XwArenaPetInfo>();
    std::string formation;
    for (size_t i = 0; i < PLACES; ++i)
        formation += (i ? "," : "") + std::to_string(i < items.size() ? items[i]->GetCard()->id : CreatureId());
    if (formation != GetStored()) XwTeamsData::Save(TeamType::E_TYPE_PVP, formation);
}
bool XwArena::CheckIfCanModifyPvpFormation() {
    if (!XwTeamsData::Instance->m_isUsePveFormation) return true;
    XwPopupWindow::ShowPopupWindow(Text("FORMATION_TIP_1"));
    return false;
}
void XwArena::OnClickPvpChanges() {
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP);
}

// ---- Other buttons

void XwArena::OnClickGetAwards() { XwPvpExplain::Create(XwPvpExplain::ARENA); }
void XwArena::OnClickGetRule() { XwTeamRuleWin::CreateWin("ARENA_RULE"); }
void XwArena::OnClickGetChart() { XwUISystem::Instance->ShowUI("XwArenaChart"); }
void XwArena::OnClickPvpRecord() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_ARENARECORD, Make("Windows/XwArenaRecord"));
}
void XwArena::OnClickHonerShop() { XwRiskerShopWindow::CreateArenaShop(); }

UI_ROUTE(OPENUI_DZZX) { XwUISystem::Instance->ShowUI("XwArena"); }
UI_ROUTE(OPENUI_REALPVPREWARD) { XwUISystem::Instance->ShowUI("XwArenaReward"); }
