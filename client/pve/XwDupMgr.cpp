#include "XwDupMgr.h"

#include "Formationtype.h"
#include "HasRoom.h"
#include "NpcType.h"
#include "RuleWindow.h"
#include "WindowKit.h"
#include "XwChampionChest.h"
#include "XwCreateTeamPanel.h"
#include "XwDupWindows.h"
#include "XwEnterGameUI.h"
#include "XwFollowerController.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwRoyalPvpEntityMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwTeamDataMgr.h"
#include "XwTeamsData.h"
#include "XwTopDialog.h"
#include "XwUICharacterSlots.h"
#include "chat.h"

XW_COMPONENT(XwDupMgr)
XW_COMPONENT(XwDupCarnetItem)

namespace {

int GetArea() { return XwSceneDataMgr::Instance->m_CurrentSceneId; }
Ref<XwNpcControllerBase> FindFigure(int npcId) {
    return XwSceneMgr::Instance ? XwSceneMgr::Instance->GetNpcController(npcId) : nullptr;
}
void ShowChatAbove(const Ref<XwPlayerControllerBase>& figure, const ChatMsg& message) {
    if (figure && figure->GetNameController()) figure->GetNameController()->ShowTopChat(message.chatStr);
}
void SetBeaten(int npcId, bool isBeaten) {
    const auto figure = FindFigure(npcId);
    if (!figure) return;
    if (!isBeaten) SetActive(figure, true);  // must be active to walk back
    figure->SetBeaten(isBeaten);
    SetActive(figure, !isBeaten);
}

}  // namespace

Ref<Object> XwDupMgr::Enter() { return Make("HUD/Dungeon"); }
bool XwDupMgr::GetChangeFormationState() { return instance && instance->isChangeFormation; }
bool XwDupMgr::IsOnlyForTeammate(int npcId) {
    if (!instance) return false;
    const DoubleZoneEnterInfoSC& visit = instance->m_dupData;
    return !std::ranges::count(visit.ids, npcId) &&
           (std::ranges::count(visit.boxIds, npcId) || std::ranges::count(visit.drawBoxIds, npcId));
}
void XwDupMgr::RequestBattle(int npcId, Callback<> refused) {
    constexpr int TEAM_DIFFICULTY = 0;  // the server uses the team's difficulty
    OnDupPVEBattle(npcId, TEAM_DIFFICULTY, refused);
}

void XwDupMgr::Created() {
    instance = this;
    Messenger::AddListener(XwMacro::CAST_TEAM_PVE_FORMATION, this, &XwDupMgr::OnFormation);
    Messenger::AddListener(XwMacro::E_TEAM_PVE_BATTLE_FINISH, this, &XwDupMgr::DupBattleOver);
    Messenger::AddListener(XwMacro::E_DUP_PRI_CHAT, this, &XwDupMgr::DupChatShow);
    // The captain may begin a fight while this player is asked whether to leave.
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] {
                               XwQueryWindow::Withdraw({this, &XwDupMgr::Leave});
                           }));
    OnReply(&XwDupMgr::OnVisitInfo);
    OnReply(&XwDupMgr::OnFinish);
    OnReply(DoubleZoneProposeFinishCS::MESSAGE, &XwDupMgr::OnLeaveTogether);
    OnReply(DoubleZoneFinishBoxRewardSC::MESSAGE, &XwDupMgr::OnChestOpened);
    OnReply(&XwDupMgr::OnStatus);
    OnReply(&XwDupMgr::OnOffline);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CLOSE_ALL);
    HttpMgr::HttpCmdWaitingRequest(
        DoubleZoneEnterInfoCS{.teamType = XwTeamDataMgr::GetTeammate() ? 0 : 1, .sharesFights = true});
}
void XwDupMgr::Destroyed() {
    Destroy(m_breakTip);
    Destroy(m_leaveTip);
    for (const auto& [npcId, chest] : m_chestList) Destroy(chest);
}

// ---- Bosses

void XwDupMgr::OnVisitInfo(const DoubleZoneEnterInfoSC& info) {
    m_pendingInfo = info;
    if (!XwRoyalPvpEntityMgr::m_self) StartRoutine(&XwDupMgr::RemoveBoss, 0);
}
void XwDupMgr::InitDup(const DoubleZoneEnterInfoSC& info) {
    // Bosses can come back: the other player hasn't beaten them, or a new day has begun.
    for (const int npcId : m_dupData.ids)
        if (!std::ranges::count(info.ids, npcId)) {
            SetBeaten(npcId, false);
            Destroy(m_chestList[npcId]);
        }
    m_dupData = info;
    for (const int npcId : info.ids) SetBeaten(npcId, true);
    for (const int npcId : info.boxIds) CreateChest(npcId);
    for (auto& [npcId, chest] : m_chestList)  // yesterday's unopened chests were sent by mail
        if (chest && !std::ranges::count(info.boxIds, npcId)) Destroy(chest);
    const auto area = XwSceneDataMgr::GetAreaInfo(GetArea());
    m_name->SetText(area ? area->m_areaName : "");
    ShowBosses();
}

int XwDupMgr::CountKilled() const {
    return int(std::ranges::count_if(XwCreateTeamPanel::GetBosses(GetArea()), [this](const XwLocalNpc* boss) {
        return std::ranges::count(m_dupData.ids, boss->m_id) > 0;
    }));
}

void XwDupMgr::ShowBosses() {
    const auto bosses = XwCreateTeamPanel::GetBosses(GetArea());
    m_totalBoss = int(bosses.size());
    m_bosses->Fill<XwDupCarnetItem>("HUD/DungeonBoss", bosses, [this](XwDupCarnetItem& item, const XwLocalNpc* boss) {
        item.Init(*boss, std::ranges::count(m_dupData.ids, boss->m_id),
                  std::ranges::count(m_dupData.drawBoxIds, boss->m_id));
    });
    m_progress->SetText(Text("DUP_READY_KILL_BOSS", Format("{0}/{1}", CountKilled(), m_totalBoss)));
}

void XwDupMgr::GoTo(int npcId) {
    const auto& player = XwMainPlayerController::m_self;
    const auto figure = FindFigure(npcId);
    if (player && figure && !player->IsTeamMember())
        player->MoveToTarget(&figure->GetObject(), {}, XwMainPlayerController::Range::E_1_TILE);
}

void XwDupMgr::DupBattleOver(int npcId, bool isWin) {
    if (m_isMateGone) Invoke(&XwDupMgr::ShowDisconnection, 1);
    const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
    if (!isWin || !npc || std::ranges::count(m_dupData.ids, npcId)) {
        StartRoutine(&XwDupMgr::RemoveBoss, 0);
        return;
    }
    m_dupData.ids.push_back(npcId);
    StartRoutine(&XwDupMgr::RemoveBoss, npcId);
    if (npc->m_type != NpcType::NpcType_DupMonster) ShowBosses();  // these don't count as bosses
}
// Waits until a beaten boss has spoken, and then removes it. After the last one, the player is told that they can
// leave. npcId 0: no boss was beaten.
Routine XwDupMgr::RemoveBoss(int npcId) {
    co_await NextFrame();
    co_await Until(&XwTopDialog::IsInIdle);
    const auto npc = XwSceneDataMgr::GetNpcInfo(npcId);
    const bool isBoss = npc && npc->m_type != NpcType::NpcType_DupMonster;
    if (npc) SetBeaten(npcId, true);
    if (isBoss && !std::ranges::count(m_dupData.drawBoxIds, npcId)) CreateChest(npcId);
    if (const auto news = std::exchange(m_pendingInfo, {})) InitDup(*news);  // the boss may stay for the teammate
    if (isBoss && CountKilled() >= m_totalBoss) XwPopupWindow::ShowPopupWindow(Text("DUP_BOSS_ALL_KILL_TIP"));
}

// ---- Chests

// The chest is where the boss was, or in front of the boss if it is still there for the other player.
void XwDupMgr::CreateChest(int npcId) {
    const auto figure = FindFigure(npcId);
    if (const auto known = m_chestList.find(npcId); known != m_chestList.end() && known->second) return;
    const Ref<Object> chest = figure ? Make("Prefabs/Item/DupChest") : nullptr;
    if (!chest) return;
    chest->SetId(npcId);
    chest->SetPosition(figure->GetObject().GetPosition());
    if (IsActive(figure)) {
        const PXDirection facing = std::max(PXDirection::E_DOWN, figure->GetCurrDirection());
        const TilePos before = XwFollowerController::FindPlace(*figure, PXDirection((facing + 2) % 4));
        chest->SetPosition(PixelSceneDataMgr::GetTilePosition(before.row, before.col, chest->GetPosition().z));
    }
    m_chestList[npcId] = chest->Get<XwChampionChest>();
}
// Also called for the last box, which the window opens. That reply has items instead of an id, and can't be read here.
void XwDupMgr::OnChestOpened(const RspMsgCntx& reply) try {
    const int id = reply.code ? 0 : reply.Read<DoubleZoneBoxRewardSC>().id;
    if (!m_chestList.erase(id)) return;
    m_dupData.drawBoxIds.push_back(id);
    ShowBosses();
} catch (const rec::Error&) {}

// ---- The player's creatures

void XwDupMgr::SendStatus(bool isChanging) {
    const auto& player = XwMainPlayerController::m_self;
    if (player && player->IsTeamMember())  // the captain has to wait for the teammate
        HttpMgr::HttpCmdWaitingRequest(DoubleZoneStatusBroadcastCS{.status = isChanging});
}
void XwDupMgr::AdjustBtnClick() {
    SendStatus(true);
    XwEnterGameUI::OpenGoGameUI(GoGameStyle::GOGAME_DEFEND, GoGameOpenStyle::GOGAMEOPEN_YES,
                                Formationtype::FORMATION_PVP_TEAM_PVE, Text("LINE_UP_DEFENDERS"));
}
void XwDupMgr::OnFormation(const std::string& formation) {
    SendStatus(false);
    if (formation != XwTeamsData::GetFormation(Formationtype::FORMATION_PVP_TEAM_PVE).m_FormationInfo)
        XwTeamsData::Save(TeamType::E_TYPE_TEAM_PVE, formation);
}

// ---- The other player

void XwDupMgr::OnStatus(const DoubleZoneStatusBroadcastCS& status) { isChangeFormation = status.status; }
void XwDupMgr::OnOffline(const TeamOfflineSC& mate) {
    if (mate.id == XwPlayer::Instance->GetId()) return;
    m_isMateGone = mate.offline;
    ShowDisconnection();
}
void XwDupMgr::ShowDisconnection() {  // not during a fight, which goes on without the other player
    Destroy(m_breakTip);
    m_breakTip = m_isMateGone && !XwRoyalPvpEntityMgr::m_self ? XwDupBreakTipWin::CreateWin() : nullptr;
}
void XwDupMgr::DupChatShow(const std::vector<ChatMsg>& messages) {
    for (const ChatMsg& message : messages) {
        if (!XwTeamDataMgr::IsExist(message.sendID) || !XwTeamDataMgr::IsExist(message.recvID) || !XwSceneMgr::Instance)
            continue;
        if (message.sendID == XwPlayer::Instance->GetId()) ShowChatAbove(XwMainPlayerController::m_self, message);
        else if (HasRoom(m_chatMsg)) m_chatMsg.push_back(message);
    }
    if (!isInShowMemberChat) StartRoutine(&XwDupMgr::TeamerChatShow);
}
Routine XwDupMgr::TeamerChatShow() {
    constexpr float SECONDS_PER_MESSAGE = 2;
    isInShowMemberChat = true;
    while (!m_chatMsg.empty() && XwSceneMgr::Instance) {
        const ChatMsg message = m_chatMsg.front();
        m_chatMsg.erase(m_chatMsg.begin());
        ShowChatAbove(XwSceneMgr::Instance->GetOtherPlayer(message.sendID), message);
        co_await Seconds(SECONDS_PER_MESSAGE);
    }
    isInShowMemberChat = false;
}

// ---- Leaving

void XwDupMgr::ExplainBtnClick() { XwTeamRuleWin::CreateWin("TEAM_RULE_DESC"); }
void XwDupMgr::ExitBtnClick() {
    if (m_totalBoss > 0 && CountKilled() >= m_totalBoss) HttpMgr::HttpCmdRequest(DoubleZoneFinishRewardCS{}, true);
    else XwCommon::Ask(Text("SINGLE_DUP_EXIT_TIP"), {this, &XwDupMgr::Leave});
}
void XwDupMgr::Leave() {
    const TeamPlayer* mate = XwTeamDataMgr::IsCaptain() ? XwTeamDataMgr::GetTeammate() : nullptr;
    if (mate && XwSceneMgr::Instance->GetTeamMeberById(mate->id))  // the teammate has to agree
        HttpMgr::HttpCmdRequest(DoubleZoneProposeFinishCS{}, true);
    else ImmediateExit();
}
void XwDupMgr::ImmediateExit() { HttpMgr::HttpCmdRequest(DoubleZoneLeaveCS{}, true); }
void XwDupMgr::OnFinish(const DoubleZoneFinishRewardSC& result) { XwDupFinishWin::CreateWin(result); }
void XwDupMgr::OnLeaveTogether() { m_leaveTip = XwDupFinishTip::CreateWin(); }

void XwDupCarnetItem::Init(const XwLocalNpc& npc, bool isKilled, bool isChestOpen) {
    m_npcId = npc.m_id;
    m_isKilled = isKilled;
    LbDes->SetText(npc.m_name);
    SetActive(BeKilled, isKilled);
    SetActive(ChestBoxFlag, isKilled && !isChestOpen);
}
void XwDupCarnetItem::OnClick() {
    if (m_isKilled) XwPopupWindow::ShowPopupWindow(Text("DUP_BOSS_IS_KILL_TIP"));
    else if (XwDupMgr::GetInstance()) XwDupMgr::GetInstance()->GoTo(m_npcId);
}
