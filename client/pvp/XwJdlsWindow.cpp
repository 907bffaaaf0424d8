#include "XwJdlsWindow.h"

#include "RankingBoard.h"
#include "RuleWindow.h"
#include "SharedTables.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwGameEntityUtils.h"
#include "XwJdlsChangeSkill.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwRealPvpDataMgr.h"
#include "XwShowBoxReward.h"
#include "XwShowElfRun.h"
#include "XwSingleton.h"
#include "XwTeamPvpRankPanel.h"
#include "XwUICharacterBaseSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwUtils.h"
#include "balance_battle_tables.h"
#include "property_root.h"

static const Singletons::ResetAtLogin s_reset(XwJdlsWindow::m_iSJdlsBattle);

XW_COMPONENT(XwJdlsWindow)
XW_COMPONENT(XwJdlsCandidate)

using Window = XwJdlsWindow;

static constexpr size_t TEAM = 6, CANDIDATES = 3;

static const XwJdlsData& Rules() { return SharedTables::Property->m_JdlsDataDataList[0]; }
static BalanceBattleInfo& GetRun() { return XwRealPvpDataMgr::Instance->m_jdlsData; }
static void Ask(const AnyRequest& request) { HttpMgr::HttpCmdWaitingRequest(request); }

static int GetPrice(const std::string& prices, int time, bool lastStays) {
    const auto all = SplitText(prices, ";");
    if (lastStays) time = std::min(time, int(all.size()) - 1);
    return size_t(time) < all.size() ? XwUtils::ParseInt(all[size_t(time)]) : 0;
}

// ---- The window

void Window::CreatWindow() {
    if (GetRun().state != 0)
        return void(XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_JDLS, Make("Windows/XwJdlsWindow")));
    const int left = Rules().m_maxBuyInDay - GetRun().buyNum;
    const int price = GetPrice(Rules().m_commodityCount, GetRun().buyNum, false);
    if (left < 1) XwPopupWindow::ShowPopupWindow(Text("JDLS_ENOUGH_TODAY"));
    else if (price > 0)
        // Asks before checking for enough dew, because only the question explains the offer.
        XwCommon::AskWithTouch(Text("JDLS_PICK_ASK", price, left, Rules().m_timeInDay), [price] {
            if (XwMoney::OpenRechargeDiamond(price)) Ask(BuyBalanceBattleCS{});
        });
}

void Window::Created() {
    XwMatchRoom::Created();
    OnReply(BalanceBattleInfoSC::MESSAGE, &Window::ShowRun);  // replies.cpp has stored the data already
    OnReply(&Window::OnCandidates);
    OnReply(&Window::OnPicked);
    OnReply(&Window::OnMoves);
    OnReply(&Window::OnReward);
    OnReply(&Window::OnBoard);
    OnReply(EndBalanceBattleCS::MESSAGE, [] { Ask(BalanceBattleInfoCS{}); });
    m_openTimes->SetText(Text("REAL_PVP_OPEN_TIME", Rules().m_timeInDay));
    ShowRun();
    RequestRank();
}

// Requests the player's rank, which is in the first row of the board.
void Window::RequestRank() { HttpMgr::HttpCmdRequest(RankInfoCS{.type = RankingBoard::BALANCE}); }
void Window::OnBoard(const RankInfoSC& board) {
    if (!board.typeItems || board.typeItems->type != RankingBoard::BALANCE) return;
    m_place = board.typeItems->rankingItems.at(0).ranking;
    GetRun().winNineNumTimes = board.typeItems->rankingItems[0].pvpScore;
    ShowRun();
}

void Window::ShowRun() {
    enum { OVER = 2 };
    const BalanceBattleInfo& run = GetRun();
    const bool isOver = run.state == OVER || run.winNum >= Rules().m_maxVictory || run.defeatNum >= Rules().m_maxDefeat;
    const bool isPicking = !isOver && run.cards.size() < TEAM;
    PVPPlayer own = XwMatchSide::GetOwn({});
    own.defCards = run.cards;
    own.ranking = m_place;
    own.score = run.winNineNumTimes;
    own.pvpWinStreak = run.winNum;
    if (isOver || isPicking) m_own->onPlace = {};
    else m_own->onPlace = {this, &Window::OnPlace};
    m_own->Show(own);
    for (size_t i = 0; i < run.cards.size(); ++i)  // marks creatures that still have their original moves
        if (const auto slot = m_own->GetObject().FindDeep(Format("slot_{0:d2}", int(i))))
            SetActive(slot->FindDeep("NewSprite"), !run.cards[i].select);
    m_leftTimes->SetText(Text("JDLS_STANDS", run.winNum, Rules().m_maxVictory, run.defeatNum, Rules().m_maxDefeat));
    SetActive(m_picking, isPicking);
    SetActive(m_opponent->GetObject(), !isPicking);
    SetActive(m_rewardBtn, isOver);
    SetActive(m_idle, !isOver && !isPicking);
    if (isPicking && m_candidates.empty()) Ask(GetRandomCardListInfoCS{});
    else if (isPicking) ShowCandidates();
}

// ---- Picking

void Window::OnCandidates(const GetRandomCardListInfoSC& list) {
    GetRun().refreshNum += std::exchange(m_isRedrawing, false);  // determines the next price
    m_candidates = list.randomCard;
    ShowCandidates();
}
void Window::ShowCandidates() {
    const size_t first = GetRun().cards.size() * CANDIDATES;
    if (m_candidates.size() < first + CANDIDATES) return;
    const std::vector<Card> offered(m_candidates.begin() + ptrdiff_t(first),
                                    m_candidates.begin() + ptrdiff_t(first + CANDIDATES));
    m_choices->Fill<XwJdlsCandidate>("Windows/XwJdlsCandidate", offered,
                                     [this](XwJdlsCandidate& choice, const Card& card, int index) {
                                         choice.Show(card, {this, [this, index] { Pick(index); }});
                                     });
}
void Window::Pick(int candidate) {
    HttpMgr::HttpCmdWaitingRequest(SelectCardCS{.groupId = int(GetRun().cards.size()), .cardIndex = candidate});
}
void Window::OnPicked(const SelectCardSC& picked) {
    GetRun().cards = picked.card;
    ShowRun();
}
void Window::OnClickRedraw() {
    const int price = GetPrice(Rules().m_changeCost, GetRun().refreshNum, true);
    XwMoney::AskForDiamond(
        price, Text("JDLS_REDRAW_ASK", price),
        {this, [this] {
             m_isRedrawing = true;
             HttpMgr::HttpCmdWaitingRequest(RefreshRandomCardListInfoCS{.groupId = int(GetRun().cards.size())});
         }});
}

void XwJdlsCandidate::Show(const Card& card, Callback<> onPick) {
    m_onPick = std::move(onPick);
    XwCommon::DestroyAllChildren(m_slot);
    const auto slot = XwUICharacterBaseSlot::Create(std::make_shared<Card>(card), m_slot);
    slot->HideNameLabel(true);
    KitBox::On(slot).onClick = [card](Object&) { XwShowElfRun::ShowElf(card, Text("JDLS_OWNER")); };
    const auto species = XwCharacterDataMgr::GetLocalCharacter(card.cardId);
    m_name->SetText(species ? species->m_name : "");
}

void Window::OnPlace(int place) {
    if (size_t(place) < GetRun().cards.size()) XwJdlsChangeSkill::Create(GetRun().cards[size_t(place)]);
}
void Window::OnMoves(const SelectCardSkillSC& changed) {
    GetRun().cards = changed.card;
    XwPopupWindow::ShowPopupWindow(Text("JDLS_MOVES_LEARNED"));
    ShowRun();
}

// ---- Fighting

void Window::OnClickStartMatch() {
    std::vector<CardPtr> team;
    for (const Card& card : GetRun().cards) team.push_back(std::make_shared<Card>(card));
    Search(BalanceBattleRequestMatchCS{.fights = XwGameEntityUtils::GetCharacterPowerList(team),
                                       .playerInfoVerify = XwPlayer::Instance->CreatePlayerInfoVerify()});
}
void Window::Fight(const PVPGetBattleSC& fight) {
    m_iSJdlsBattle = true;
    XwMatchRoom::Fight(fight);
}
void Window::FightOver() {
    m_iSJdlsBattle = false;
    XwMatchRoom::FightOver();
    Ask(BalanceBattleInfoCS{});
    RequestRank();
}

// ---- Reward, ranking and rules

void Window::OnClickTeam() {
    XwCommon::Ask(Text("JDLS_STOP_ASK"), [] { Ask(EndBalanceBattleCS{}); });
}
void Window::OnClickReward() { Ask(GetBalanceBattleRewardCS{}); }
void Window::OnReward(const GetBalanceBattleRewardSC& reward) {
    Ask(BalanceBattleInfoCS{});
    Close();
    if (reward.reward.empty()) XwPopupWindow::ShowPopupWindow(Text("JDLS_NO_WIN"));
    else XwShowBoxReward::CreatWindow(reward.reward);
}
void Window::OnClickRanking() {
    const Ref<Object> panel = Make("Windows/XwJdlsRanking");
    if (panel) panel->Get<XwTeamPvpRankPanel>()->SendRankType(RankingBoard::BALANCE);
}
void Window::OnClickRule() { RuleWindow::Create(Text("JDLS_RULE")); }

UI_ROUTE(OPENUI_JDLS) { XwJdlsWindow::CreatWindow(); }
