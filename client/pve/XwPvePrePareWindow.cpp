#include "XwPvePrePareWindow.h"

#include "ActivityType.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwCommonRewardWindow.h"
#include "XwCreateTeamPanel.h"
#include "XwCurrencyController.h"
#include "XwInstanceDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwMoney.h"
#include "XwPlayer.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwStageBar.h"
#include "XwSweep.h"
#include "XwUIDataMgr.h"
#include "XwUIWindowMgr.h"
#include "XwVipLocalDataMgr.h"
#include "area_tables.h"
#include "npc_tables.h"
#include "vip_tables.h"

XW_COMPONENT(XwPvePrePareWindow)

using Window = XwPvePrePareWindow;

bool Window::CanSpendEnergy() {
    return XwCurrencyController::IsApFull() &&
           std::ranges::any_of(XwInstanceDataMgr::m_pbChapterList.levels, &Level::passed);
}

void Window::Create() { Create(nullptr); }
void Window::Create(RowPtr<XwLocalNpc> npc) {
    if (!XwInstanceDataMgr::CheckFirstNpcOpen()) return XwPopupWindow::ShowPopupWindow(Text("TRAINING_UNOPEN"));
    if (!XwUIWindowMgr::CreateWindow(XwWindowID::E_WINDOW_ID_PVE_PREPARE, Make("Windows/PvePrepareWindow"))) return;
    if (!npc || !m_self) return;
    m_self->m_npcId = npc->m_id;
    m_self->ShowArea(npc->m_areaId);
}

static int GetLevel(const XwLocalNpc& npc) {  // of the NPC's first creature
    const auto enemy = npc.m_petList.empty() ? nullptr : XwCharacterDataMgr::GetLocalEnemyInfo(npc.m_petList[0]);
    return enemy ? enemy->m_lv : 0;
}

static bool HasChest(int areaId);

void Window::Created() {
    m_self = this;
    OnReply(&Window::OnSwept);
    OnReply(&Window::OnSweeps);
    OnReply(GetChaptersSC::MESSAGE, &Window::OnChapters, QUIET);
    OnReply(BuyLevelAttackTimesCS::MESSAGE, &Window::ShowNpc);
    OnReply(ReceiveChapterRewardSC::MESSAGE, &Window::ShowChests);
    Messenger::AddListener(XwMacro::CST_UPDATE_VIP_LV, this, &Window::ShowNpc);  // changes the daily limits
    std::vector<const XwLocalVNAreaInfo*> areas;
    for (const XwLocalVNAreaInfo& area : XwSceneDataMgr::GetAllCheckPointInfo())
        if (!XwSceneDataMgr::GetChapterNpcList(area.m_id).empty()) areas.push_back(&area);
    m_areas->Fill<KitToggle>("Windows/PveArea", areas, [](KitToggle& tab, const XwLocalVNAreaInfo* area) {
        tab.GetObject().SetId(area->m_id);
        tab.GetObject().GetBelow<KitLabel>()->SetText(area->m_areaName);
        tab.SetGroup(1);
    });
    int strongest = -1;  // level of the strongest beaten NPC, who gives the best rewards
    size_t place = 0;
    for (size_t i = 0; i < areas.size(); ++i)
        for (const XwLocalNpc* npc : XwSceneDataMgr::GetChapterNpcList(areas[i]->m_id))
            if (const int level = GetLevel(*npc); XwInstanceDataMgr::IsPassLevel(npc->m_id) && level > strongest) {
                strongest = level;
                place = i;
                m_npcId = npc->m_id;
            }
    const auto chest = std::ranges::find_if(areas, [](const auto* area) { return HasChest(area->m_id); });
    if (chest != areas.end()) place = size_t(chest - areas.begin());  // its red dot has led the player here
    if (!areas.empty()) ShowArea(areas[place]->m_id);
    constexpr auto ask = [] { HttpMgr::HttpCmdWaitingRequest(WipeInfoCS{}); };
    OnNextDay(ask);  // sweeps are limited per day
    ask();
}
void Window::OnChapters() { ShowArea(m_areaId); }

void Window::OnArea(int areaId) {
    const bool isOpen = XwInstanceDataMgr::IsChapterUnLock(areaId);
    if (!isOpen) XwPopupWindow::ShowPopupWindow(Text("PVE_NOT_REACHED"));
    ShowArea(isOpen ? areaId : m_areaId);
}
void Window::ShowArea(int areaId) {
    const bool isOther = std::exchange(m_areaId, areaId) != areaId;
    for (const auto& tab : m_areas->GetObject().GetOfChildren<KitToggle>())
        tab->SetValue(tab->GetObject().GetId() == areaId);
    const auto npcs = XwSceneDataMgr::GetChapterNpcList(areaId);
    if (!std::ranges::count(npcs, m_npcId, &XwLocalNpc::m_id)) m_npcId = npcs.empty() ? 0 : npcs[0]->m_id;
    m_npcs->Fill<XwBossItem>("Windows/BossItem", npcs, [](XwBossItem& item, const XwLocalNpc* npc) {
        const Level* level = XwInstanceDataMgr::GetLevel(npc->m_id);
        item.Init(*npc, false);
        item.ShowStars(level ? level->star : 0);
    });
    ShowNpc();
    ShowChests();
    for (const auto& [list, chosen] : {std::pair(m_areas, m_areaId), {m_npcs, m_npcId}})
        if (const Ref<Object> row = list->GetObject().Find(chosen); row && isOther)
            list->GetObject().GetAbove<KitScroll>()->Reveal(*row);
}

void Window::OnBoss(int npcId) {
    m_npcId = npcId;
    ShowNpc();
}
void Window::ShowNpc() {
    for (const auto& item : m_npcs->GetObject().GetOfChildren<XwBossItem>())
        item->Choose(item->GetObject().GetId() == m_npcId);
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!npc) return;
    XwBossItem::ShowOffer(*npc, m_enemies, m_drops, ActivityType::E_DOUBLE_DROPS);
    const bool isBeaten = XwInstanceDataMgr::IsPassLevel(m_npcId);
    m_cost->SetText(isBeaten ? Text("PVE_COSTS", npc->m_apCost) : "");
    SetActive(m_sweepBtn, isBeaten);
    SetActive(m_severalBtn, isBeaten);
    const int tries = XwInstanceDataMgr::GetTriesLeft(*npc);
    std::string left;
    if (isBeaten) left = Text("SWEEP_TIME_LEFT", GetSweepsLeft());
    if (isBeaten && tries >= 0) left += Text("PVE_TRIES_LEFT", tries);
    m_left->SetText(left);
}

void Window::GoBtnClick() {
    const int npcId = m_npcId;
    const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
    if (npc && XwInstanceDataMgr::IsPassLevel(npcId) && !XwInstanceDataMgr::GetTriesLeft(*npc)) return OfferMore();
    if (XwMainPlayerController::m_self) XwMainPlayerController::m_self->SeekNpc(npcId);
}
void Window::SweepbtnListen() { Sweep(1); }
void Window::SweepSeveral() {
    constexpr int MAX_SWEEPS = 10;
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    const int tries = npc ? XwInstanceDataMgr::GetTriesLeft(*npc) : 0;
    // Number of sweeps for which the player has enough action points.
    const int affordable = npc && npc->m_apCost > 0 ? XwPlayer::Instance->m_ap / npc->m_apCost : MAX_SWEEPS;
    Sweep(
        std::min({tries < 0 ? MAX_SWEEPS : tries, MAX_SWEEPS, std::max(1, GetSweepsLeft()), std::max(1, affordable)}));
}
void Window::Sweep(int times) {
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    if (!npc) return;
    if (!XwInstanceDataMgr::GetTriesLeft(*npc)) return OfferMore();
    if (!GetSweepsLeft()) return XwPopupWindow::ShowPopupWindow(Text("NO_SWEEP_TIME"));
    if (XwPlayer::Instance->m_ap < npc->m_apCost * times) return Messenger::Broadcast(XwMacro::CST_SHOW_BUY_AP_WINDOW);
    HttpMgr::HttpCmdWaitingRequest(StartWipeCS{.levelId = m_npcId, .n = times});
}
void Window::OnSwept(const StartWipeSC& result) {
    m_sweeps += int(result.wipeResults.size());
    ShowNpc();
    XwSweep::Create(result);
}
void Window::OnSweeps(const WipeInfoSC& sweeps) {
    m_sweeps = sweeps.wipeTimes;
    ShowNpc();
}
int Window::GetSweepsLeft() const {
    const auto privileges = XwVipLocalDataMgr::GetVipPrivilegeInfo(XwPlayer::Instance->GetVipLv());
    return std::max(0, (privileges ? privileges->m_wipeTimes : 0) - m_sweeps);
}

// ---- Buying more fights against an NPC for today

void Window::OfferMore() {
    constexpr int KIND = XwVipLocalDataMgr::E_VN_HARD_NPC_TIMES;
    const auto npc = XwSceneDataMgr::GetNpcInfo(m_npcId);
    const Level* level = XwInstanceDataMgr::GetLevel(m_npcId);
    const int bought = level ? level->boughtTimes : 0, left = XwVipLocalDataMgr::GetLimit(KIND) - bought;
    if (left < 1) return XwMoney::ShowLimitReached("CHALLENGE_BUY_RECHARGE_TIP");
    const int price = XwVipLocalDataMgr::VipExpendPrice(bought + 1, KIND);
    if (!XwMoney::OpenRechargeDiamond(price)) return;
    std::string question = Text("CHALLENGE_BUY_CONTENT", price, npc->m_ChallengeTimesPerDay, left);
    if (!GetSweepsLeft()) question += "\n" + Text("PVE_ONLY_ON_FOOT");
    XwQueryWindow::ShowQueryWindow(Text("CHALLENGE_TIMES_BUY"), question, "", "", {this, &Window::BuyMore}, {});
    XwQueryWindow::NeedsTouch();
}
void Window::BuyMore() { HttpMgr::HttpCmdWaitingRequest(BuyLevelAttackTimesCS{.levelId = m_npcId}); }

// ---- The chests for an area's stars

static RowPtr<XwLocalVNAreaRewardInfo> GetRewards(int areaId) {
    const auto area = XwSceneDataMgr::GetAreaInfo(areaId);
    return area ? XwSceneDataMgr::GetAreaRewardInfo(area->m_AreaRewardId) : nullptr;
}
static XwCommonRewardWindow::RewardState GetState(int areaId, int place) {
    const Chapter* chapter = XwInstanceDataMgr::GetChapter(areaId);
    const auto rewards = GetRewards(areaId);
    if (!chapter || !rewards) return XwCommonRewardWindow::NotReceive;
    const bool taken[] = {chapter->receivedReward1, chapter->receivedReward2, chapter->receivedReward3};
    if (taken[place]) return XwCommonRewardWindow::AlreadyReceive;
    return XwInstanceDataMgr::GetStars(areaId) >= rewards->m_resetItemList[size_t(place)].m_needStars
               ? XwCommonRewardWindow::CanReceive
               : XwCommonRewardWindow::NotReceive;
}
static bool HasChest(int areaId) {
    for (const int place : {0, 1, 2})
        if (GetState(areaId, place) == XwCommonRewardWindow::CanReceive) return true;
    return false;
}

int Window::CountChests() {
    return int(std::ranges::count_if(XwInstanceDataMgr::m_pbChapterList.chapters,
                                     [](const Chapter& chapter) { return HasChest(chapter.id); }));
}

void Window::ShowChests() {
    constexpr size_t CHESTS = 3;
    for (const auto& tab : m_areas->GetObject().GetOfChildren<KitToggle>())
        SetActive(tab->GetObject().Find("RedPoint"), HasChest(tab->GetObject().GetId()));
    const auto rewards = GetRewards(m_areaId);
    const bool hasChests = rewards && rewards->m_resetItemList.size() == CHESTS;
    SetActive(m_stars, hasChests);
    if (!hasChests) return;
    std::vector<XwStageBar::Stage> stages;
    for (int place = 0; place < int(CHESTS); ++place) {
        constexpr enBtnState STATES[] = {enBtnState::DontGet, enBtnState::CanGet, enBtnState::HaveGet};
        stages.push_back({rewards->m_resetItemList[size_t(place)].m_needStars, STATES[GetState(m_areaId, place)]});
    }
    m_stars->onChoose = {};  // Show() must not open a chest
    m_stars->Choose(-1);     // the selected one may belong to another area
    m_stars->Show(XwInstanceDataMgr::GetStars(m_areaId), stages.back().need, stages);
    m_stars->onChoose = [this](int place) { OnChest(place); };
}
void Window::OnChest(int place) {
    const auto& chest = GetRewards(m_areaId)->m_resetItemList[size_t(place)];
    const auto state = GetState(m_areaId, place);
    if (state == XwCommonRewardWindow::CanReceive)  // the server opens all others that are earned, too
        return HttpMgr::HttpCmdWaitingRequest(ReceiveChapterRewardCS{.chapterId = m_areaId, .step = place + 1});
    XwCommonRewardWindow::Create(chest.m_rewardDropId, Text("PVE_CHEST"), Text("PVE_CHEST_STARS", chest.m_needStars),
                                 state);
}

UI_ROUTE(OPENUI_TRAINING) { XwPvePrePareWindow::Create(); }
UI_ROUTE(OPENUI_OPPONENT, npcId) { XwPvePrePareWindow::Create(XwSceneDataMgr::GetNpcInfo(int(npcId))); }
