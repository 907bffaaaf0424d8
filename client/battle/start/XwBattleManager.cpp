#include "XwBattleManager.h"

#include "Engine.h"
#include "FightKind.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "NetView.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "TcpLcMgr.h"
#include "Template.h"
#include "Texts.h"
#include "Touch.h"
#include "VnMapDataMgr.h"
#include "XwAppManager.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwBattleResultPanel.h"
#include "XwBattleUICtrl.h"
#include "XwCharacterDataMgr.h"
#include "XwGameEntityUtils.h"
#include "XwInstanceDataMgr.h"
#include "XwInstanceItem.h"
#include "XwLockScreenWindow.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwQuickRecoveryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSoundMgr.h"
#include "XwTeamsData.h"
#include "XwTimerMgr.h"
#include "XwTriggerVnScreenFlash.h"
#include "XwUIWindowMgr.h"
#include "incense_lures.h"
#include "masters.h"

XW_COMPONENT(XwBattleManager)

using Mgr = XwBattleManager;

static auto GetPowers(const BattleInfo::Cards& cards) { return XwGameEntityUtils::GetCharacterPowerList(cards); }
static auto GetVerify() { return XwPlayer::Instance->CreatePlayerInfoVerify(); }

// clang-format off
void Mgr::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    m_flashScreenScript = XwTriggerVnScreenFlash::Create();
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, this, &Mgr::OpenScene);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &Mgr::CloseScene);

    OnReply(&Mgr::OnWildEnemies, &Mgr::Refused);
    OnReply(&Mgr::OnNpcAgrees, &Mgr::Refused);
    OnReply(IncenseStartCS::MESSAGE, [] { OnServerAgreed(IncenseStartCS::MESSAGE); }, &Mgr::Refused);
    OnFightMessage(ProtocolId::E_TCL_LC_ERROR_444444, &Mgr::OnConnectionLost);
}
// clang-format on

// ---- Before the battle begins
void Mgr::Show(Callback<> start) {
    if (!m_self) return;
    // Stops the player's walk. Otherwise they could arrive at an NPC during the battle, whose dialogue would then cover
    // the battle and its result.
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_CREATE_STOP, XwWindowID::E_WINDOW_ID_MAX);
    m_self->m_start = std::move(start);
    m_self->m_isStartFlashScreen = true;
    const Callback<> finished(m_self.get(), [] {
        m_self->m_isStartFlashScreen = false;
        m_self->StartIfReady();
    });
    if (m_self->m_flashScreenScript) m_self->m_flashScreenScript->Show(finished);
    else finished();
}
void Mgr::BeginWithoutFlash(Callback<> start) {
    if (m_self) m_self->m_start = std::move(start);
}
void Mgr::Ask(const AnyRequest& request, Callback<> refused) {
    if (!m_self) return;
    m_self->m_pendingMsg = request.msgId;
    m_self->m_refused = refused;
    HttpMgr::HttpCmdWaitingRequest(request);
}
void Mgr::OnServerAgreed(int msgId) {
    if (!m_self) return;
    if (msgId == m_self->m_pendingMsg) m_self->m_pendingMsg = 0;
    m_self->StartIfReady();
}
void Mgr::Refused(const RspMsgCntx& reply) {
    if (!m_self || reply.msgType != m_self->m_pendingMsg) return;
    m_self->m_pendingMsg = 0;
    m_self->m_start = std::exchange(m_self->m_refused, {});
    Messenger::Broadcast(XwMacro::E_SCENE_SWITCH_BG_MUSIC, true, false);
    m_self->StartIfReady();
}
void Mgr::BeginUnlessRefused(int msgId) {
    if (m_self) m_self->StartRoutine(&Mgr::WaitForRefusal, msgId);
}
Routine Mgr::WaitForRefusal(int msgId) {
    co_await Until([] { return !NetView::IsWaiting() && !XwQueryWindow::IsOpen(); });
    OnServerAgreed(msgId);
}
void Mgr::StartIfReady() {
    if (m_isStartFlashScreen || m_pendingMsg) return;
    if (m_flashScreenScript) m_flashScreenScript->Hide();
    std::exchange(m_start, {})();
}

// ---- In the world
bool Mgr::CanTeamFight() {
    if (XwTeamsData::IsPveFormationUsable()) return true;
    if (XwTeamsData::GetPveTeamCardList().empty()) XwPopupWindow::ShowPopupWindow(Text("CREATURE_WINDOW_NOBODY"));
    else XwQuickRecoveryWindow::Create();
    return false;
}

void Mgr::OnTriggerVN(int grassId, Callback<> refused) {
    if (!m_self || grassId == 0 || m_self->m_isStartFlashScreen) return;
    if (FightKind::OfWild().costsStamina && !XwPlayer::Instance->IsEnoughTiredTrigVN()) return;
    XwSoundMgr::PlayBgMsc(BgMusicType::E_FIELD_BATTLE);
    m_self->m_currGrassId = grassId;
    Ask(EnemyAppearedCS{.grassId = grassId,
                        .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                        .playerInfoVerify = GetVerify(),
                        .soughtId = XwSceneDataMgr::Instance->m_soughtEnemyId},
        refused);
    Show(&Mgr::MeetWildEnemies);
}
void Mgr::MeetWildEnemies() { XwInstanceItem::GoBattle(m_self->m_currAppearedVnInfo, m_self->m_currGrassId); }

// Enemies that the client didn't request belong to a battle that the player left unfinished.
void Mgr::OnWildEnemies(const EnemyAppearedSC& reply) {
    if (m_pendingMsg == EnemyAppearedCS::MESSAGE) {
        m_currAppearedVnInfo = reply;
        OnServerAgreed(EnemyAppearedCS::MESSAGE);
    } else if (FightKind::OfWild().canContinue) {
        m_currAppearedVnInfo = reply;
        m_isAskingToContinue = true;
        StopRoutine(&Mgr::AskToContinue);
        StartRoutine(&Mgr::AskToContinue);
    }
}
Routine Mgr::AskToContinue() {
    co_await Until([] { return VnMapDataMgr::m_mapLoadComplete; });
    co_await Seconds(0.5f);
    m_isAskingToContinue = !m_isStartFlashScreen && !XwBattleDataMgr::IsInBattleScene();
    if (!m_isAskingToContinue) co_return;  // the offer was late: the player has begun another fight
    const auto& enemies = m_currAppearedVnInfo.enemy;
    const auto species = enemies.empty() ? nullptr : XwCharacterDataMgr::GetLocalCharacter(enemies[0].petId);
    const Callback<> yes(this, [] {
        m_self->m_isAskingToContinue = false;
        // Otherwise this offer would reappear after the battle.
        XwUIWindowMgr::CloseWindow(XwWindowID::E_WINDOW_ID_FIRSTRECHARGEWINDOW);
        XwSoundMgr::PlayBgMsc(BgMusicType::E_FIELD_BATTLE);
        Show(&Mgr::MeetWildEnemies);
    });
    const Callback<> no(this, [] {  // must be sent, or the server would offer the battle again at each login
        m_self->m_isAskingToContinue = false;
        HttpMgr::HttpCmdWaitingRequest(PassLevelCS{.remainCardNum = -1, .playerInfoVerify = GetVerify()});
    });
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("BATTLE_GO_ON_ASK", species ? species->m_name : ""), "", "", yes,
                                   no);
}

bool Mgr::CanFight(const XwLocalNpc& npc) {
    if (!CanTeamFight()) return false;
    const int price = XwInstanceDataMgr::GetPrice(npc);
    if (XwPlayer::Instance->m_ap >= price) return true;
    XwPopupWindow::ShowPopupWindow(Text("BATTLE_CHALLENGE_TICKET_NOT_ENOUGH", price));
    return false;
}
bool Mgr::OnNpcBattle(const XwLocalNpc& npc, Callback<> refused, Callback<BattleInfo&> prepare) {
    if (!m_self || !CanFight(npc) || m_self->m_isStartFlashScreen) return false;
    Ask(StartLevelCS{.levelId = npc.m_id,
                     .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                     .playerInfoVerify = GetVerify()},
        refused);
    Show([&npc, prepare] { XwInstanceItem::GoBattle(npc, m_self->m_enemyIds, prepare); });
    return true;
}
void Mgr::OnNpcAgrees(const StartLevelSC& reply) {
    m_enemyIds = reply.enemyId;
    OnServerAgreed(StartLevelCS::MESSAGE);
}

void Mgr::MeetEnemy(const Enemy& enemy, const EncounterOptions& options) {
    if (!m_self || m_self->m_isStartFlashScreen) return;
    XwSoundMgr::PlayBgMsc(options.isMythAnimalBattle ? BgMusicType::E_RARE_BATTLE : BgMusicType::E_FIELD_BATTLE);
    Show([=] { XwInstanceItem::GoBattle(enemy, options); });
}
void Mgr::OnInscenseBattle(const Enemy& enemy) {
    if (!m_self || m_self->m_isStartFlashScreen) return;
    Ask(IncenseStartCS{.enemyPid = enemy.id});
    MeetEnemy(enemy, {.fullState = true, .canCatch = true});
    BeginUnlessRefused(IncenseStartCS::MESSAGE);
}
void Mgr::OnMythicalBattle(const Enemy& enemy) {
    if (!m_self || m_self->m_isStartFlashScreen || !CanTeamFight()) return;
    Ask(StartLevelCS{.levelId = enemy.enemyId,
                     .fights = GetPowers(XwTeamsData::GetPveTeamCardList()),
                     .playerInfoVerify = GetVerify()});
    MeetEnemy(enemy, {.fullState = true, .isMythAnimalBattle = true});
}
void Mgr::OnFishingVN(const Enemy& enemy) {
    if (m_self && CanTeamFight()) MeetEnemy(enemy, {.canCatch = true});
}

// ---- The scene
void Mgr::OpenScene() {
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_HIDE_TOP_WINDOW, true);
    // Hints and messages refer to the map.
    Messenger::Broadcast(XwMacro::CST_CLEAR_CURR_WEAK_TUTORIAL);
    XwPopupWindow::HidePopupWindow();
    Ref<Object>& scene = XwBattleDataMgr::m_tempRoot;
    if (scene) return;
    XwBattleDataMgr::now = {};
    scene = Make(XwBattleDataMgr::GetKind().root, GetObject());
    if (!scene) return Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    if (const auto flow = scene->GetBelow<XwBattleEntityManager>()) flow->StartBattle();
}

// Handled here, since the window that found the opponents may be closed by now. Once the result is shown, the
// connection isn't needed any more. But the result may also be that of a player who has dropped out of the fight.
void Mgr::OnConnectionLost() {
    const auto& screen = XwBattleUICtrl::SharedInstance();
    if (screen && IsActive(screen->m_battleResultPanel)) return;
    if (XwBattleDataMgr::now.m_isRankingShown && XwBattleDataMgr::now.m_staBattleFinished) return;
    const Callback<> close(this, [] { Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE); });
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text("SERVER_DISCONNECTED"), Text("CONFIRM"), "", close, close, true);
}

// Most battle reports don't list the items that were used. This one, for a battle that was left early, does.
static void ReportUsedItems() {
    const PassLevelCS report{
        .remainCardNum = -1, .playerInfoVerify = GetVerify(), .usedItem = XwBattleDataMgr::TakeUsedItems()};
    if (!report.usedItem.empty() && XwAppManager::m_staHadLogined) HttpMgr::HttpCmdWaitingRequest(report);
}
void Mgr::CloseScene() {
    ReportUsedItems();
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_VISABLE, true);
    Messenger::Broadcast(XwMacro::CST_UIWINDOW_HIDE_TOP_WINDOW, false);
    XwBattleDataMgr::now.m_isLastTimeUsePetball = XwBattleDataMgr::now.m_isRankingShown = false;
    // Also cancels a battle that is still being prepared, since the player may be leaving the game.
    m_start = m_refused = {};
    m_pendingMsg = 0;
    m_isStartFlashScreen = m_isAskingToContinue = false;
    StopRoutine(&Mgr::AskToContinue);
    if (m_flashScreenScript) m_flashScreenScript->Hide();
    Destroy(std::exchange(XwBattleDataMgr::m_tempRoot, nullptr));
    Touch::OnMenuOpened();  // a button of the main screen may be below the finger now
    XwLockScreenWindow::Hide();
    TcpLcMgr::CloseNetwork();
    XwTimerMgr::StartTimer(XwTimerID::E_RELEASE_UNUSED_MEM, 0.1f, {&XwAppManager::ReleaseUnusedMem});
}
