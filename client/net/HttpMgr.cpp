#include "HttpMgr.h"

#include <ctime>
#include <ranges>

#include "Clock.h"
#include "Device.h"
#include "Engine.h"
#include "Frames.h"
#include "Log.h"
#include "Messenger.h"
#include "NetView.h"
#include "OnReply.h"
#include "ProtocolId.h"
#include "Texts.h"
#include "Transfer.h"
#include "XwAppManager.h"
#include "XwPlatformDataMgr.h"
#include "XwProtocol.h"
#include "XwSingleton.h"
#include "XwUserAccount.h"
#include "friend_fight_rings.h"
#include "game_session.h"
#include "home_land_scene.h"

XW_COMPONENT(HttpMgr)

// Both addresses are replaced at login.
std::string HttpMgr::m_staCmdUrl = "http://127.0.0.1:9501/";
std::string HttpMgr::m_allServeCmdUrl = "http://127.0.0.1:9501/";
std::string HttpMgr::m_staSessionId(Frames::NO_SESSION);
PVPRingServerAddressSC HttpMgr::m_pvpRingServerInfo;
HomelandServerAddressSC HttpMgr::m_homaLandServerInfo;

namespace {

// While there are this many requests, those without waiting window aren't sent.
constexpr size_t MAX_REQUESTS_FOR_BACKGROUND = 17;
// The same for all requests: more than a player causes who greets all 50 friends at once. A server that has been
// tampered with can cause any number, and each reply may take 8 MB.
constexpr size_t MAX_REQUESTS = 80;
constexpr float OTHER_SERVERS_TIMEOUT = 10;  // maximum seconds that the ring and home land cover the screen

}  // namespace

// The requests of one player. They are numbered, so that the server doesn't execute one twice when it is sent again.
// Each request also tells the server which replies were lost, and the server sends these again. Replies to requests of
// the previous player are ignored.
struct Conversation {
    std::set<int64_t> open;                         // numbers of requests whose replies may still be asked for
    std::map<int64_t, Frames::Record> lost;         // by number: requests whose lost replies the next one asks for
    int waits = 0;                                  // number of requests that cover the screen
    const int usedMemory = Device::UsedMemoryMb();  // at the login
};
static std::shared_ptr<Conversation> s_conversation;
static int64_t s_serverTime = 0;     // as last received, in ms; 0 if never
static double s_serverTimeRead = 0;  // when it was received, in Time::Real()
// The next player may choose another server.
static const Singletons::ResetAtLogin s_reset(s_conversation, s_serverTime, s_serverTimeRead,
                                              HttpMgr::m_pvpRingServerInfo, HttpMgr::m_homaLandServerInfo);

// The state of the connection, which outlives the session.
static double s_lastWorkingTime = 0;   // when the last request was sent before requests began to fail, in Time::Real()
static bool s_hasLastFailed = false;   // whether the latest request has failed
static bool s_isBroadcasting = false;  // the records of a reply
static std::span<const RspMsgCntx> s_reply;

struct HttpMgr::Request {
    std::string url, bytes;
    int msgId = 0;
    std::string body = {};
    HttpCallback callback;  // null if the reply consists of frames
    bool wait = false, tipOnly = false;
    float hideAfter = 0;
    Transfer::Handle transfer;
    std::weak_ptr<Conversation> talk;
    std::map<int64_t, Frames::Record> unanswered;  // by number: itself, and those whose lost replies it asks for
    RequestPtr garbled = {};                       // the request whose unreadable reply this one asks for

    ~Request() { MarkLost(); }
    void AssignNumber();
    void SetRequestBodies(std::vector<RspMsgCntx>& reply) const;
    void MarkAnswered();
    void MarkLost();         // lets the next request ask for its reply
    bool HasMemory() const;  // whether the game has used less than maxMemoryGrowth since the login
    void CountWait(int change) const;
};

void HttpMgr::Request::AssignNumber() {
    static int64_t s_last = Clock::UnixMs();  // different from the numbers of earlier runs
    const auto known = talk.lock();
    const size_t host = url.find("://") + 3;
    if (url.find('/', host) == url.npos) url += '/';  // other servers may send their address without it
    url += "?n=" + std::to_string(++s_last);
    unanswered = std::exchange(known->lost, {});
    for (const auto& [number, asked] : unanswered) url += "&lost=" + std::to_string(number);
    unanswered[s_last] = {msgId, 0, body};
    known->open.insert(s_last);
    for (const int64_t number : known->open) url += "&open=" + std::to_string(number);
}
void HttpMgr::Request::SetRequestBodies(std::vector<RspMsgCntx>& reply) const {
    for (const auto& [number, asked] : std::views::reverse(unanswered)) {  // lost replies come first, oldest first
        const auto answer = std::find_if(reply.rbegin(), reply.rend(), [&](const RspMsgCntx& record) {
            return record.msgType == asked.msgId && record.requestBody.empty();
        });
        if (answer != reply.rend()) answer->requestBody = asked.body;
    }
}
void HttpMgr::Request::MarkAnswered() {
    if (const auto known = talk.lock())
        for (const auto& [number, asked] : std::exchange(unanswered, {})) known->open.erase(number);
}
void HttpMgr::Request::MarkLost() {
    // More wouldn't fit into a URL. If the server hasn't answered this many, the later ones never arrived.
    constexpr size_t MAX_LOST = 50;
    const auto known = talk.lock();
    while (known && !unanswered.empty() && known->lost.size() < MAX_LOST)
        known->lost.insert(unanswered.extract(unanswered.begin()));
    MarkAnswered();
}
void HttpMgr::Request::CountWait(int change) const {
    if (const auto known = talk.lock(); known && wait) known->waits += change;
}

bool HttpMgr::Request::HasMemory() const {
    const auto known = talk.lock();
    return XwPlatformDataMgr::HasOwnServer() || !known || Device::UsedMemoryMb() - known->usedMemory <= maxMemoryGrowth;
}

void HttpMgr::HttpCmdRequest(const AnyRequest& cmd, bool needNetWait) { Send(m_staCmdUrl, cmd, needNetWait); }
void HttpMgr::HttpCmdWaitingRequest(const AnyRequest& cmd, float waitingAppearTime) {
    Send(m_staCmdUrl, cmd, true, false, waitingAppearTime);
}
void HttpMgr::HttpAllServeCmdRequest(const AnyRequest& cmd, bool needNetWait) {
    Send(m_allServeCmdUrl, cmd, needNetWait);
}
void HttpMgr::HttpComabatPlatformWaitingRequest(const AnyRequest& cmd, bool netWorkTips) {
    Send(m_pvpRingServerInfo.url, cmd, true, netWorkTips, OTHER_SERVERS_TIMEOUT);
}
void HttpMgr::HttpCombatPlatformNoWaitRequest(const AnyRequest& cmd) { Send(m_pvpRingServerInfo.url, cmd, false); }
void HttpMgr::HttpHomaLandWaitRequest(const AnyRequest& cmd, bool netWorkTips) {
    Send(m_homaLandServerInfo.url, cmd, true, netWorkTips, OTHER_SERVERS_TIMEOUT);
}
void HttpMgr::HttpHomaLandNoWaitRequest(const AnyRequest& cmd) { Send(m_homaLandServerInfo.url, cmd, false); }
void HttpMgr::HttpCmdRequest(const std::string& url, const AnyRequest& cmd, bool needNetWait, bool netWorkTips,
                             float waitingAppearTime) {
    Send(url, cmd, needNetWait, netWorkTips, waitingAppearTime);
}

void HttpMgr::Send(const std::string& url, const AnyRequest& cmd, bool wait, bool tipOnly, float hideAfter) {
    Issue({.url = url,
           .bytes = XwProtocol::PackMsg(cmd.msgId, m_staSessionId, cmd.body),
           .msgId = cmd.msgId,
           .body = cmd.body,
           .wait = wait,
           .tipOnly = tipOnly,
           .hideAfter = hideAfter});
}

void HttpMgr::HttpRequest(const std::string& url, HttpCallback callback, std::string postData, bool needNetWait) {
    Issue({.url = url, .bytes = std::move(postData), .callback = std::move(callback), .wait = needNetWait});
}

void HttpMgr::SetServerTime(int64_t milliseconds) {
    s_serverTime = std::min(milliseconds, INT64_MAX / 2);  // leaves room for the time since then, which is added later
    s_serverTimeRead = Time::Real();
}
HeartBeatCS HttpMgr::MakeHeartBeat() {
    if (s_serverTime <= 0) return {};
    return {.serverSyncTimestamp = s_serverTime + int64_t((Time::Real() - s_serverTimeRead) * 1000)};
}

int HttpMgr::CountRequests() {  // requests of the previous player don't count
    return m_self ? int(std::ranges::count_if(m_self->m_httpsList, [](auto& one) { return !one->talk.expired(); })) : 0;
}
std::span<const RspMsgCntx> HttpMgr::GetReply() { return s_reply; }
bool NetView::IsWaiting() { return s_conversation && s_conversation->waits > 0; }

void HttpMgr::Issue(Request request) {
    const size_t limit = request.wait ? MAX_REQUESTS : MAX_REQUESTS_FOR_BACKGROUND;
    if (!m_self || request.url.empty() || m_self->m_httpsList.size() >= limit) return;
    if (!s_conversation) s_conversation = std::make_shared<Conversation>();
    const auto issued = std::make_shared<Request>(std::move(request));
    issued->talk = s_conversation;
    if (!issued->callback) issued->AssignNumber();
    m_self->Start(issued);
}

void HttpMgr::Start(const RequestPtr& request) {
    request->CountWait(1);
    if (request->wait) NetView::current.wait(request->hideAfter);
    m_httpsList.push_back(request);
    if (!s_hasLastFailed) s_lastWorkingTime = Time::Real();
    const auto finished = [this, request](Transfer& transfer) { Finish(request, transfer); };
    request->transfer = request->bytes.empty() ? Transfer::Get(request->url, finished)
                                               : Transfer::Post(request->url, request->bytes, finished);
}

void HttpMgr::Finish(const RequestPtr& request, const Transfer& transfer) {
    // When the player's own server has crashed, it is restarted. Until then, waiting requests keep covering the screen.
    // A timeout means that it hangs, so there is nothing to wait for.
    constexpr float RESTART_TIMEOUT = 30;  // seconds
    std::erase(m_httpsList, request);
    const bool isUnreachable = transfer.HasFailed() && !transfer.Status() && !transfer.HasTimedOut();
    if (isUnreachable && request->wait && !request->callback && !request->talk.expired() &&
        XwPlatformDataMgr::HasOwnServer() && Time::Real() - s_lastWorkingTime < RESTART_TIMEOUT) {
        s_hasLastFailed = true;
        return void(StartRoutine(&HttpMgr::SendAgainLater, request));
    }
    request->CountWait(-1);
    if (request->wait && !NetView::IsWaiting()) NetView::current.endWait();
    s_hasLastFailed = transfer.HasFailed();
    if (request->callback) request->callback(transfer);
    else if (request->talk.expired()) return;
    else if (transfer.HasFailed()) Failed(request);
    else {
        auto records = request->HasMemory() ? XwProtocol::ParseRspCmd(transfer.Body())
                                            : std::vector{RspMsgCntx{ProtocolId::E_SESSION_EXPIRED_101}};
        const bool isRead = records.has_value();
        if (isRead) {
            request->SetRequestBodies(*records);
            request->MarkAnswered();
        } else {
            request->MarkLost();  // before the listeners send other requests
            if (XwAppManager::m_staHadLogined && request->msgId != HeartBeatCS::MESSAGE)
                return RequestReplyAgain(request);
            records.emplace();
        }
        const Request& asked = request->garbled ? *request->garbled : *request;
        if ((!isRead || request->garbled) && !std::ranges::count(*records, asked.msgId, &RspMsgCntx::msgType))
            records->push_back({asked.msgId, 1, XwProtocol::GetUnreadError(), !asked.wait});
        CallListeners(*records, asked);
    }
}

// OnReply listeners hear of the first record when all have been broadcast: servers may send what a request has changed
// after its reply, and windows read it when the reply arrives.
void HttpMgr::CallListeners(const std::vector<RspMsgCntx>& records, const Request& asked) {
    const std::clock_t start = std::clock();
    const auto each = [&](const auto& call) {
        for (const RspMsgCntx& record : records) {
            if (double(std::clock() - start) > maxSecondsPerReply * CLOCKS_PER_SEC)
                return Log::Error("the rest of a reply was dropped, since it kept the game busy for too long");
            call(record);
        }
    };
    s_reply = records;
    s_isBroadcasting = true;
    each([](const RspMsgCntx& record) {
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD_GLOBAL, record);
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, record);
    });
    s_isBroadcasting = false;
    each([&](const RspMsgCntx& record) {
        Replies::Dispatch(Replies::HTTP, record);
        if (asked.wait && record.msgType == asked.msgId && record.code) Replies::ShowRefusal(record);
    });
    s_reply = {};
}

// Requests an unreadable reply again, by a heartbeat. Until it arrives, listeners aren't called, and a waiting window
// stays open, since what the player does next may depend on the reply.
void HttpMgr::RequestReplyAgain(const RequestPtr& garbled) {
    Issue({.url = m_staCmdUrl,
           .bytes = XwProtocol::PackMsg(HeartBeatCS::MESSAGE, m_staSessionId, rec::Encode(MakeHeartBeat())),
           .msgId = HeartBeatCS::MESSAGE,
           .wait = garbled->wait,
           .tipOnly = garbled->tipOnly,
           .hideAfter = garbled->hideAfter,
           .garbled = garbled});
}

Routine HttpMgr::SendAgainLater(RequestPtr request) {
    co_await RealSeconds(0.5f);
    request->CountWait(-1);
    if (!request->talk.expired()) Start(request);
}

void HttpMgr::Failed(const RequestPtr& request) {
    Log::Info("Http.HttpState.E_HTTP_STATE_ERROR");
    // Seconds without any reply after which the player is told, even if no request covers the screen.
    constexpr float SILENT_TIMEOUT = 15;
    const bool isLost =
        XwAppManager::m_staHadLogined && !m_failed.lock() && Time::Real() - s_lastWorkingTime > SILENT_TIMEOUT;
    if (!request->wait && !isLost) return;
    const bool isOwn = XwPlatformDataMgr::HasOwnServer();
    const std::string content = Text(isOwn                                  ? "OWN_SERVER_SILENT"
                                     : XwUserAccount::friendsServer.empty() ? "NETWORK_CONNECT_FAILED"
                                                                            : "FRIENDS_SERVER_SILENT");
    if (request->tipOnly || !(XwAppManager::m_staHadLogined || XwAppManager::m_isCheckingFunctionSwitch || isOwn))
        return NetView::current.showMessage(content, "", Callback<>(this, [] {  // the heartbeat gets the lost reply
                                                if (XwAppManager::m_staHadLogined) HttpCmdRequest(MakeHeartBeat());
                                            }));
    // One dialog is shown for all requests that fail while it is open. Only the dialog owns their list: if another
    // question replaces the dialog, they are never sent again.
    auto failed = m_failed.lock();
    if (!failed) m_failed = failed = std::make_shared<std::vector<RequestPtr>>();
    failed->push_back(request);
    NetView::current.showMessage(content, Text("PLEASE_TRY_AGAIN"), Callback<>(this, [this, failed] {
                                     m_failed.reset();                  // the next failure opens a new dialog
                                     s_lastWorkingTime = Time::Real();  // restarts the timeout
                                     for (const RequestPtr& again : std::exchange(*failed, {})) {
                                         again->hideAfter = 0;
                                         Start(again);
                                     }
                                 }));
}

void HttpMgr::Created() {
    m_self = this;
    GetObject().SurviveSceneLoads();
    Messenger::AddListener(XwMacro::CST_NETWORK_CMD_GLOBAL, this, &HttpMgr::DispatchFirst);
    Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &HttpMgr::DispatchToListeners);
}

void HttpMgr::DispatchFirst(const RspMsgCntx& record) { Replies::Dispatch(Replies::HTTP_FIRST, record); }
void HttpMgr::DispatchToListeners(const RspMsgCntx& record) {
    if (!s_isBroadcasting) Replies::Dispatch(Replies::HTTP, record);
}

void HttpMgr::Destroyed() {
    for (const RequestPtr& request : m_httpsList) request->transfer->Cancel();
    m_httpsList.clear();
}
