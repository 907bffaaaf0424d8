// The session from the login until the return to the login scene: heartbeat, polling the world chat, the end of a
// session.
#include "AsyncLoadingScene.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "Log.h"
#include "LoginServer.h"
#include "Messenger.h"
#include "OnReply.h"
#include "OwnServer.h"
#include "PetHomeLandSysMgr.h"
#include "ProtocolId.h"
#include "Texts.h"
#include "XwActivityMgr.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwChattingDataMgr.h"
#include "XwComeUpTipsWindow.h"
#include "XwGame.h"
#include "XwPlatformDataMgr.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwSceneDataMgr.h"
#include "XwServerTime.h"
#include "XwUtils.h"
#include "balance_battle.h"
#include "battle_pass.h"
#include "errand.h"
#include "game_session.h"
#include "guild_war.h"
#include "mail.h"
#include "mall_catalogue.h"
#include "mines.h"
#include "player_account.h"
#include "scene_players.h"
#include "treasure_hunt.h"

namespace {

constexpr float HEART_BEAT = 10, HEART_BEAT_HOME_LAND = 3;  // seconds

}  // namespace

// Runs after the reply with the mall's catalogue, the last data that the player needs on entering. In the background,
// it requests the data for red dots. HttpMgr drops background requests if there are too many, and the main screen sends
// many at the same time. Therefore each one waits until only a few are in progress.
Routine XwGame::RequestRedDotData() {
    constexpr int MAX_REQUESTS = 10;  // in progress
    XwActivityMgr::InitDateHttp();
    const AnyRequest requests[] = {
        VisiblePlayersCS{},  GuildWarPointInfoCS{},  BalanceBattleInfoCS{}, requestSendTaskInfoCS{},
        GetTreasureInfoCS{}, BattlePassRedPointCS{}, GetMinesCS{},          GetMailCS{}};
    for (const AnyRequest& request : requests) {
        while (HttpMgr::CountRequests() >= MAX_REQUESTS) co_await NextFrame();
        HttpMgr::HttpCmdRequest(request);
    }
}

void XwGame::ListenSession() {
    Messenger::AddListener(XwMacro::SESSION_ENDED, Callback<>(this, &GobackToLoginWindow));
    OnReplyFirst(&XwGame::EnterGame);
    OnReplyFirst([](const SyncServerTimeSC& time) { HttpMgr::SetServerTime(time.serverSyncTimestamp); }, QUIET);
    OnReplyFirst([](const ServerZoneSC& zone) { XwServerTime::SetZone(zone.secondsAheadOfUtc); }, QUIET);
    OnReplyFirst(
        ProtocolId::E_SESSION_EXPIRED_101,
        [] { m_self->EndSession(TakeOwnServerCrash() ? "OWN_SERVER_RESTARTED" : "SESSION_EXPIRED"); }, QUIET);
    OnReplyFirst(
        HeartBeatCS::MESSAGE, [] {},
        [](const ErrSC& error) {
            if (error.code != XwProtocol::UNREADABLE) m_self->EndSession("SPEED_UP_TIPS");
        },
        OWN_WORDS);
    OnReplyFirst(ServerStopSC::MESSAGE, &XwGame::OnServerStop, OWN_WORDS);
    OnReplyFirst(
        GetPlayerDataCS::MESSAGE,
        [] {  // the player's data is complete
            XwAppManager::PlayerLoginTime = Time::Real();
            HttpMgr::HttpCmdWaitingRequest(MallInfoCS{.goodIdPlatform = XwPlatformDataMgr::GetGoodIdPlatform()});
        },
        QUIET);
    OnReply(
        MallInfoSC::MESSAGE,
        [] {
            m_self->StopRoutine(&XwGame::RequestRedDotData);
            m_self->StartRoutine(&XwGame::RequestRedDotData);
        },
        QUIET);
}

void XwGame::EnterGame(const PlayerSC& player) {
    CancelInvoke(&XwGame::SendHeartBeat);
    CancelInvoke(&XwGame::PreSendAllServeMsg);
    XwAppManager::m_staHadLogined = true;
    TakeOwnServerCrash();  // earlier crashes didn't end this session
    InvokeReal(&XwGame::SendHeartBeat, HEART_BEAT);
    const int seconds = XwUtils::ParseInt(Text("WXH_ALL_CHAT_REPEAT_TIEM"));
    if (seconds > 2) InvokeReal(&XwGame::PreSendAllServeMsg, 1, float(seconds));

    XwPlayer::Instance->SetPlayerData(player);
    XwSceneDataMgr::Instance->SetTransmitTipsShow();
    HttpMgr::HttpCmdWaitingRequest(GetPlayerDataCS{});
}

void XwGame::SendHeartBeat() {
    if (!XwAppManager::m_staHadLogined) return;
    HttpMgr::HttpCmdRequest(HttpMgr::MakeHeartBeat());
    InvokeReal(&XwGame::SendHeartBeat, PetHomeLandSysMgr::m_inHomeLandSys ? HEART_BEAT_HOME_LAND : HEART_BEAT);
}

void XwGame::PreSendAllServeMsg() {
    if (XwAppManager::IsApCheck() || !XwAppManager::m_staHadLogined) return;
    const auto& server = LoginServer::m_currSelectedServerInfo;
    HttpMgr::HttpAllServeCmdRequest(
        SendWordChatCS{.srvId = server ? server->srvId : 0,
                       .maxCount = XwUtils::ParseInt(Text("WXH_ALL_CHAT_UPDOWN_MAX_RECORD")),
                       .lastRead = XwChattingDataMgr::LastReadForServe,
                       .playerId = XwPlayer::Instance->GetId()});
}

void XwGame::CancelHeartBeat() {
    XwAppManager::m_staHadLogined = false;
    if (!m_self) return;
    m_self->CancelInvoke(&XwGame::SendHeartBeat);
    m_self->CancelInvoke(&XwGame::PreSendAllServeMsg);
}

void XwGame::EndSession(const char* reason) {
    CancelHeartBeat();
    if (XwQueryWindow::IsAsking(&GobackToLoginWindowAndLogoutSDK)) return;  // every further request gets the same reply
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text(reason), Text("CONFIRM"), "", &GobackToLoginWindowAndLogoutSDK, {},
                                   true);
}

// The announcement is valid regardless of its result code.
void XwGame::OnServerStop(const RspMsgCntx& reply) {
    if (m_isShutDownStart) return;
    const ServerStopSC stop = reply.Read<ServerStopSC>();
    m_isShutDownStart = true;
    XwComeUpTipsWindow::AddTipContent(stop.count_down, &CancelHeartBeat, &GobackToLoginWindow);
}

void XwGame::GobackToLoginWindow() {
    if (m_self) m_self->m_isShutDownStart = false;
    XwComeUpTipsWindow::Hide();
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    if (PetHomeLandSysMgr::m_inHomeLandSys) PetHomeLandSysMgr::ClearHomeLandData();
    AsyncLoadingScene::LoadingScene(XwAppManager::GetLoginWindowSceneName(), false);
}

void XwGame::GobackToLoginWindowAndLogoutSDK() {
    XwAndroidSdkMgr::SdkLogout();
    XwAppManager::m_needAutoRelogin = true;
    GobackToLoginWindow();
}
