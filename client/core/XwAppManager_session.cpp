// From the login to the way back: heartbeat, the poll of the world chat, sessions that end.
#include "AsyncLoadingScene.h"
#include "Engine.h"
#include "HttpMgr.h"
#include "Log.h"
#include "Messenger.h"
#include "OnReply.h"
#include "PetHomeLandSysMgr.h"
#include "Texts.h"
#include "XwAndroidSdkMgr.h"
#include "XwAppManager.h"
#include "XwChattingDataMgr.h"
#include "XwComeUpTipsWindow.h"
#include "XwLoginWindow.h"
#include "XwPlayer.h"
#include "XwProtocol.h"
#include "XwQueryWindow.h"
#include "XwUtils.h"
#include "game_session.h"
#include "player_account.h"

namespace {

constexpr float HEART_BEAT = 10, HEART_BEAT_HOME_LAND = 3;  // seconds

}  // namespace

void XwAppManager::ListenSession() {
    OnReplyFirst(ProtocolId::E_CREATE_PLAYER_1002, &XwAppManager::EnterGame);
    OnReplyFirst(ProtocolId::E_SYNC_SERVER_TIME_1007, &XwAppManager::OnServerTime, QUIET);
    OnReplyFirst(
        ProtocolId::E_SESSION_EXPIRED_101, [] { m_self->SessionEnds("SESSION_EXPIRED"); }, QUIET);
    OnReplyFirst(
        ProtocolId::E_HEART_BEAT_1000, [] {}, [] { m_self->SessionEnds("SPEED_UP_TIPS"); });
    OnReplyFirst(ProtocolId::E_SERVER_SHUT_DOWN_9201, &XwAppManager::OnServerStop);
}

void XwAppManager::EnterGame(const PlayerSC& player) {
    CancelInvoke(&XwAppManager::SendHeartBeat);
    CancelInvoke(&XwAppManager::PreSendAllServeMsg);
    m_staHadLogined = true;
    InvokeReal(&XwAppManager::SendHeartBeat, HEART_BEAT);
    const int seconds = XwUtils::ParseInt(Text("WXH_ALL_CHAT_REPEAT_TIEM"));
    if (seconds > 2) InvokeReal(&XwAppManager::PreSendAllServeMsg, 1, float(seconds));

    XwPlayer::Instance->SetPlayerData(player);
    HttpMgr::HttpCmdWaitingRequest(ProtocolId::E_READ_PLAYER_ALL_DATA_1005, 0);
}

void XwAppManager::OnServerTime(const SyncServerTimeSC& time) {
    m_lastServerTimeTicks = time.serverSyncTimestamp;
    m_lastRealTimeSinceStartUp = Time::Real();
}

void XwAppManager::SendHeartBeat() {
    if (!m_staHadLogined) return;
    HeartBeatCS beat;
    if (m_lastServerTimeTicks > 0)
        beat.serverSyncTimestamp = m_lastServerTimeTicks + int64_t((Time::Real() - m_lastRealTimeSinceStartUp) * 1000);
    HttpMgr::HttpCmdRequest(ProtocolId::E_HEART_BEAT_1000, beat);
    InvokeReal(&XwAppManager::SendHeartBeat, PetHomeLandSysMgr::m_inHomeLandSys ? HEART_BEAT_HOME_LAND : HEART_BEAT);
}

void XwAppManager::PreSendAllServeMsg() {
    if (IsApCheck() || !m_staHadLogined) return;
    const auto& server = XwLoginWindow::m_currSelectedServerInfo;
    HttpMgr::HttpAllServeCmdRequest(
        ProtocolId::E_GET_ALL_CHAT_DATA_MSG_5010,
        SendWordChatCS{.srvId = server ? server->srvId : 0,
                       .maxCount = XwUtils::ParseInt(Text("WXH_ALL_CHAT_UPDOWN_MAX_RECORD")),
                       .lastRead = XwChattingDataMgr::LastReadForServe,
                       .playerId = XwPlayer::Instance->GetId()});
}

void XwAppManager::CancelHeartBeat() {
    m_staHadLogined = false;
    if (!m_self) return;
    m_self->CancelInvoke(&XwAppManager::SendHeartBeat);
    m_self->CancelInvoke(&XwAppManager::PreSendAllServeMsg);
}

void XwAppManager::SessionEnds(const char* reason) {
    CancelHeartBeat();
    XwQueryWindow::ShowQueryWindow(Text("TIP"), Text(reason), Text("CONFIRM"), "", &GobackToLoginWindowAndLogoutSDK, {},
                                   true);
}

// The announcement counts whatever its result code says.
void XwAppManager::OnServerStop(const RspMsgCntx& reply) {
    if (m_isShutDownStart) return;
    m_isShutDownStart = true;
    XwComeUpTipsWindow::AddTipContent(reply.Read<ServerStopSC>().count_down, &CancelHeartBeat,
                                      Callback<>(this, &XwAppManager::CallToLogin));
}

void XwAppManager::CallToLogin() {
    m_isShutDownStart = false;
    GobackToLoginWindow();
}

void XwAppManager::GobackToLoginWindow() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    if (PetHomeLandSysMgr::m_inHomeLandSys) PetHomeLandSysMgr::ClearHomeLandData();
    AsyncLoadingScene::LoadingScene(GetLoginWindowSceneName(), false);
}

void XwAppManager::GobackToLoginWindowAndLogoutSDK() {
    XwAndroidSdkMgr::SdkLogout();
    m_needAutoRelogin = true;
    GobackToLoginWindow();
}
