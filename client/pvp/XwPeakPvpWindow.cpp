#include "XwPeakPvpWindow.h"

#include "Limits.h"
#include "MatchType.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwEnterGameUI.h"
#include "XwGameEntityUtils.h"
#include "XwPlayer.h"
#include "XwPvpExplain.h"
#include "XwRealPvpDataMgr.h"
#include "XwTeamsData.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "live_fight_tables.h"
#include "send_task_root.h"

XW_COMPONENT(XwPeakPvpWindow)

static constexpr size_t PLACES = Limits::PEAK_CREATURES, TEAM = 3;

static PeakBattleSC& Peak() { return XwRealPvpDataMgr::Instance->m_peak; }

void XwPeakPvpWindow::CreatWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PVP_PREAK, Make("Windows/PeakPvpWindow"));
}

void XwPeakPvpWindow::Created() {
    XwMatchRoom::Created();
    OnReply(&XwPeakPvpWindow::OnInfo);
    Messenger::AddListener(XwMacro::E_PREAK_FORMATION, this, &XwPeakPvpWindow::OnTeam);
    std::string times;
    for (const auto& period : SharedTables::SendTask->m_PeakConfigList)
        times += (times.empty() ? "" : "  ") + period.m_timeInDay;
    m_openTimes->SetText(Text("REAL_PVP_OPEN_TIME", times));
    m_own->onPlace = {this, &XwPeakPvpWindow::EditTeam};

    // Remove creatures that the player doesn't have any more, and add one if the line-up is empty.
    const Places stored = GetPlaces();
    Places places = stored;
    for (CreatureId& id : places)
        if (!XwCharacterDataMgr::GetPbCard(id)) id = 0;
    if (std::ranges::all_of(places, [](CreatureId id) { return id == 0; }))
        if (const auto able = XwTeamsData::GetCardsPVEWar(); !able.empty()) places[0] = able[0]->id;
    if (places != stored) Save(places);
    constexpr auto ask = [] { HttpMgr::HttpCmdWaitingRequest(PeakBattleCS{}); };
    OnNextDay(ask);  // fights are limited per day
    ask();
}

void XwPeakPvpWindow::OnInfo(const PeakBattleSC& info) {
    Peak() = info;
    ShowOwn();
    WarnIfNotCounted(info.isSettlementTime);
}

void XwPeakPvpWindow::ShowOwn() {
    std::vector<CardPtr> cards;
    for (const CreatureId id : GetPlaces()) cards.push_back(XwCharacterDataMgr::GetPbCard(id));
    PVPPlayer own = XwMatchSide::GetOwn(cards);
    own.score = Peak().score;
    own.ranking = Peak().ranking;
    own.pvpLevel = Peak().level;
    own.pvpWinStreak = Peak().winTimes;
    m_own->Show(own);
    m_leftTimes->SetText(Text("PVP_LEFT_TODAY", Peak().remainingChallengeTimes));
}

// ---- The three teams

XwPeakPvpWindow::Places XwPeakPvpWindow::GetPlaces() {
    Places places;
    for (const auto& id : SplitText(XwTeamsData::GetFormation(Formationtype::FORMATION_PREAK).m_FormationInfo, ","))
        places.emplace_back(XwUtils::ParseLong(id));
    places.resize(PLACES);
    return places;
}
void XwPeakPvpWindow::Save(const Places& places) {
    std::string info;
    for (const CreatureId id : places) info += (info.empty() ? "" : ",") + std::to_string(id);
    XwTeamsData::Save(TeamType::E_TYPE_PREAK, info);
}

void XwPeakPvpWindow::EditTeam(int place) {
    if (IsSearching()) return;
    const Places places = GetPlaces();
    m_changeStyle = place / int(TEAM) * int(TEAM);
    std::set<CreatureId> others;
    std::string team;
    for (size_t i = 0; i < PLACES; ++i) {
        if (i / TEAM == size_t(m_changeStyle) / TEAM) team += std::to_string(places[i]) + ",";
        else if (places[i]) others.insert(places[i]);
    }
    XwEnterGameUI::OpenPreakUI(team + "0,0,0", std::move(others));
}
void XwPeakPvpWindow::OnTeam(const std::string& team) {
    const auto ids = SplitText(team, ",");
    Places places = GetPlaces();
    for (size_t i = 0; i < TEAM && i < ids.size(); ++i)
        places[size_t(m_changeStyle) + i] = CreatureId(XwUtils::ParseLong(ids[i]));
    if (places != GetPlaces()) Save(places);
}
void XwPeakPvpWindow::Rotate(int count) {
    Places places = GetPlaces();
    std::rotate(places.begin(), places.begin() + count, places.end());
    if (places != GetPlaces()) Save(places);
}

// ---- The match

void XwPeakPvpWindow::ShowSearch(bool isOn) {
    XwMatchRoom::ShowSearch(isOn);
    SetActive(m_arrows, !isOn);  // the order of the teams is fixed during a search
}
void XwPeakPvpWindow::OnClickStartMatch() {
    if (Peak().remainingChallengeTimes <= 0) return XwPopupWindow::ShowPopupWindow(Text("PLUNDER_NUM_NOT_ENOUGH"));
    std::vector<CardPtr> team;
    for (const CreatureId id : GetPlaces())
        if (const CardPtr card = XwCharacterDataMgr::GetPbCard(id)) team.push_back(card);
    if (team.size() < PLACES) return XwPopupWindow::ShowPopupWindow(Text("PEAK_PVP_NEEDS_NINE"));
    Search(PVPRequestMatchCS{.type = MatchType::PEAK,
                             .fights = XwGameEntityUtils::GetCharacterPowerList(team),
                             .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void XwPeakPvpWindow::Fight(const PVPGetBattleSC& fight) { GoBattle(fight, false, true); }
void XwPeakPvpWindow::FightOver() {
    XwMatchRoom::FightOver();
    HttpMgr::HttpCmdWaitingRequest(PeakBattleCS{});
}
void XwPeakPvpWindow::OnClickRule() { XwPvpExplain::Create(XwPvpExplain::PEAK); }

UI_ROUTE(OPENUI_DFDJ) { XwPeakPvpWindow::CreatWindow(); }
