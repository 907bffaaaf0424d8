#include "XwMythicalAnimalsWindow.h"

#include "HttpMgr.h"
#include "NetView.h"
#include "OpenUIStyle.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwBuyGoldWindow.h"
#include "XwComePetShow.h"
#include "XwCountdown.h"
#include "XwLocalActivityDataMgr.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "activity_tables.h"

XW_COMPONENT(XwMythicalAnimalsWindow)
XW_COMPONENT(XwMythicalAnimalsGiftItem)
XW_COMPONENT(XwScoreItem)
XW_COMPONENT(XwMythAnGetScoresWindow)
XW_COMPONENT(XwMythAnGetScoreItem)

// ---- Rows

void XwScoreItem::Show(const RankInfo& player, int place) {
    m_name->SetText(player.name);
    m_scores->SetText(std::to_string(player.num));
    m_ranking->SetText(std::to_string(place));
}

void XwMythicalAnimalsGiftItem::Show(const RankReward& reward) {
    const bool isMedal = reward.rankStart == reward.rankEnd && reward.rankStart >= 1 && reward.rankStart <= 3;
    SetActive(m_medal, isMedal);
    if (isMedal) m_medal->SetSpriteName("medal_" + std::to_string(reward.rankStart));
    m_rankDes->SetText(isMedal ? "" : Text("RANKING_STAGE", reward.rankStart, reward.rankEnd));
    if (reward.dropItems) XwCommon::ShowRewards(m_items, reward.dropItems->rewardItems, 0.7f);
}

// ---- The event

void XwMythicalAnimalsWindow::CreateWindow(const CrInfoSC& info) {
    const auto open = Engine::FindOne<XwMythicalAnimalsWindow>();
    if (open && open->GetObject().IsActive()) return open->Show(info);
    const Ref<Object> window = Make("Windows/MythicalAnimalsWindow");
    if (XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_LIMITMONSTER, window))
        window->GetBelow<XwMythicalAnimalsWindow>(true)->Show(info);
}
void XwMythicalAnimalsWindow::Created() {
    OnReply(&XwMythicalAnimalsWindow::ShowScoreList);
    Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, Callback<int, int>(this, [this](int, int) {
                               // Purchases give points. One request is enough if several currencies change at once.
                               if (IsActiveAndEnabled() && !NetView::IsWaiting()) Enabled();
                           }));
    m_time->onOver = [] { HttpMgr::HttpCmdWaitingRequest(CrInfoCS{}); };  // the next contest
}
void XwMythicalAnimalsWindow::Enabled() { HttpMgr::HttpCmdWaitingRequest(CrRankCS{}); }

void XwMythicalAnimalsWindow::Show(const CrInfoSC& info) {
    m_help = info.actDec;
    m_time->SetLeft(info.remainTime);
    m_pet->InitPetData(info.petId);
    m_giftGrid->Fill<XwMythicalAnimalsGiftItem>("MythicalAnimals/GiftItem", info.rankReward,
                                                [](auto& row, const RankReward& reward) { row.Show(reward); });
    if (info.crRankSC) ShowScoreList(*info.crRankSC);
}

void XwMythicalAnimalsWindow::ShowScoreList(const CrRankSC& ranking) {
    constexpr int NOT_RANKED = -1;
    m_myscoresNum->SetText(Text("MY_SCORES") + std::to_string(ranking.myPoints));
    m_myscorerankNum->SetText(Text("MY_SCORES_RANKING") + (ranking.myRanking == NOT_RANKED
                                                               ? Text("SCORES_IS_NOT_ENOUGH")
                                                               : std::to_string(ranking.myRanking)));
    m_scoreGrid->Fill<XwScoreItem>("MythicalAnimals/ScoresItem", ranking.rankInfo,
                                   [](auto& row, const RankInfo& player, int i) { row.Show(player, i + 1); });
    SetActive(m_nobody, ranking.rankInfo.empty());
}

void XwMythicalAnimalsWindow::OnClickGetScore() {
    if (m_time->IsOver()) XwPopupWindow::ShowPopupWindow(Text("ACTIVITY_END"));
    else XwMythAnGetScoresWindow::CreateWindow();
}
void XwMythicalAnimalsWindow::OnClickHelp() { RuleWindow::Create(Text("RULES"), m_help); }

// ---- Ways to earn points

namespace {
enum Way : int { ACTION_POINTS = 1, GOLD, SUMMONS };
}

void XwMythAnGetScoresWindow::CreateWindow() {
    XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_LIMITMONSTER_GETSCORE_WIN, Make("Windows/GetScoreWindow"));
}
void XwMythAnGetScoresWindow::Created() {
    OnReply(&XwMythAnGetScoresWindow::OnPoints);
    OnNextDay(&XwMythAnGetScoresWindow::Enabled);  // points start at 0 every week
    Messenger::AddListener(XwMacro::CST_UPDATE_CURRENCY, Callback<int, int>(this, [this](int, int) {
                               if (!NetView::IsWaiting()) Enabled();
                           }));
}
void XwMythAnGetScoresWindow::Enabled() { HttpMgr::HttpCmdWaitingRequest(CrPointsGainCS{}); }
void XwMythAnGetScoresWindow::OnPoints(const CrPointsGainSC& reply) {
    m_ways->Fill<XwMythAnGetScoreItem>("MythicalAnimals/GetScoreItem", XwLocalActivityDataMgr::m_data->m_limMonGetScore,
                                       [&](auto& row, const XwLimMonActGetScore& way) {
                                           const auto done =
                                               FindRow(reply.crPointsInfo, &CrPointsInfo::type, way.m_type);
                                           row.Show(way, done ? done->count : 0);
                                       });
}

void XwMythAnGetScoreItem::Show(const XwLimMonActGetScore& way, int count) {
    m_type = way.m_type;
    const char* icon = m_type == ACTION_POINTS ? "hud_adventure" : m_type == GOLD ? "hud_rank_coin" : "hud_summon";
    m_icon->SetSpriteName(icon);
    m_name->SetText(Text("GET_SCORES_WAY_" + std::to_string(m_type)));
    m_des->SetText(Format(way.m_activityDes, way.m_costGetScores, way.m_getExternScoresNum, way.m_costExternScores));
    m_extraScore->SetText(Text("EXTERN_SCORE", way.m_costGetScores));
    m_currCount->SetText(Text("GET_SCORES_CURR_COUNT", count));
}
void XwMythAnGetScoreItem::GoThere() {
    if (m_type == ACTION_POINTS) Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW);
    if (m_type == GOLD) XwBuyGoldWindow::_Create();
    if (m_type == SUMMONS) XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_EGG);
}

UI_ROUTE(OPENUI_LIMITED) { HttpMgr::HttpCmdWaitingRequest(CrInfoCS{}); }
