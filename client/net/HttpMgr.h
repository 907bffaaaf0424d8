// Sends requests to the servers. Each record of a reply is broadcast twice: first as event 1, which updates the data
// that all windows read, then as event 0. After the last record, OnReply.h passes them on to the features. At most one
// request is completed per frame.
//
//     HttpMgr::HttpCmdWaitingRequest(GetMailExtCS{.msgId = mail.msgId});
//
// A waiting request covers the screen until its reply arrives. If the server refuses, the player is shown why,
// regardless of listeners. If the request fails, the player is told, in the game with a button to retry. If the
// player's own server has crashed, it first has half a minute to restart, in which the request is repeated. Other
// requests fail silently, and aren't sent at all while 17 or more requests are in progress.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "AnyRequest.h"
#include "Component.h"

class Transfer;
struct RspMsgCntx;

class HttpMgr : public Component {
public:
    // To the game server. If `waitingAppearTime` isn't 0, the waiting window closes after that many seconds.
    static void HttpCmdRequest(const AnyRequest& cmd, bool needNetWait = false);
    static void HttpCmdWaitingRequest(const AnyRequest& cmd, float waitingAppearTime = 0);
    // To the world-chat server.
    static void HttpAllServeCmdRequest(const AnyRequest& cmd, bool needNetWait = false);
    // To the PvP ring server and the home land server, once the game server has sent their addresses. With
    // `netWorkTips`, the message about a failure has no button to retry.
    static void HttpComabatPlatformWaitingRequest(const AnyRequest& cmd, bool netWorkTips = false);
    static void HttpCombatPlatformNoWaitRequest(const AnyRequest& cmd);
    static void HttpHomaLandWaitRequest(const AnyRequest& cmd, bool netWorkTips = false);
    static void HttpHomaLandNoWaitRequest(const AnyRequest& cmd);
    // To any other address, such as that of the login server.
    static void HttpCmdRequest(const std::string& url, const AnyRequest& cmd, bool needNetWait,
                               bool netWorkTips = false, float waitingAppearTime = 0);

    // Sends plain bytes; a GET if `postData` is empty. The callback reads the transfer, and nothing is broadcast.
    using HttpCallback = std::function<void(const Transfer&)>;
    static void HttpRequest(const std::string& url, HttpCallback callback, std::string postData, bool needNetWait);

    // Keeps the session alive, and fetches lost replies and news. Carries the server's time as the client knows it,
    // since other servers may end the session if that is wrong or missing.
    static HeartBeatCS MakeHeartBeat();
    static void SetServerTime(int64_t milliseconds);  // when the server has sent it

    static int CountRequests();  // in progress

    // All records of the reply whose listeners are being called; otherwise empty. Tells a listener whether the server
    // has sent a change together with its reply.
    static std::span<const RspMsgCntx> GetReply();

    // ---- Limits, which outlive the session
    // Processor time for handling one reply. Normal ones take milliseconds, but a malicious server may send 100,000
    // records, each of which takes a millisecond. Those that are left are then dropped.
    static inline double maxSecondsPerReply = 10;
    // MB that the game may use more than at the login. On a friend's server that fills the memory with what the client
    // keeps of its replies, the player has to log in again, which frees it.
    static inline int maxMemoryGrowth = 1500;

    static PVPRingServerAddressSC m_pvpRingServerInfo;  // url is empty until the game server has sent it
    static HomelandServerAddressSC m_homaLandServerInfo;

    // These outlive the session: the next login replaces them.
    static std::string m_staCmdUrl;       // the game server's base address
    static std::string m_allServeCmdUrl;  // the world-chat server's
    static std::string m_staSessionId;    // part of every request; each login reply of a game server contains a new one
    static inline Ref<HttpMgr> m_self;

protected:
    void Created() override;
    void Destroyed() override;

private:
    struct Request;
    using RequestPtr = std::shared_ptr<Request>;
    static void Send(const std::string& url, const AnyRequest& cmd, bool wait, bool tipOnly = false,
                     float hideAfter = 0);
    static void Issue(Request request);
    void Start(const RequestPtr& request);
    void Finish(const RequestPtr& request, const Transfer& transfer);
    static void CallListeners(const std::vector<RspMsgCntx>& records, const Request& asked);
    void RequestReplyAgain(const RequestPtr& garbled);
    Routine SendAgainLater(RequestPtr request);
    void Failed(const RequestPtr& request);
    void DispatchFirst(const RspMsgCntx& record);
    void DispatchToListeners(const RspMsgCntx& record);

    std::vector<RequestPtr> m_httpsList;              // in progress, oldest first
    std::weak_ptr<std::vector<RequestPtr>> m_failed;  // requests that the retry button sends again

    XW_TEMPLATE(HttpMgr, Component)
};
