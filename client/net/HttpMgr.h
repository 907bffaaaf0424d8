// Requests to the servers. Replies come record by record on the event bus: first event 1, which updates what all
// windows read, then event 0, which OnReply.h hands to the features. One request is completed a frame.
//
//     HttpMgr::HttpCmdWaitingRequest(GetMailCS{});                    // the schema tells the number
//     HttpMgr::HttpCmdRequest(ProtocolId::E_GET_BACKPACK_7001, 0);    // where it doesn't
//
// A waiting request covers the screen until its reply comes. The player reads why it is refused, whoever listens, and
// when it fails, in the game with a button that sends the same bytes again. Others fail in silence, and are not sent at
// all while 17 or more are under way.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Component.h"
#include "ProtocolId.h"
#include "RequestBody.h"

class Transfer;
struct RspMsgCntx;

class HttpMgr : public Component {
public:
    // To the game server. With `waitingAppearTime` above 0 the waiting window hides itself after so many seconds.
    static void HttpCmdRequest(ProtocolId msgId, const RequestBody& cmd, bool needNetWait = false);
    static void HttpCmdWaitingRequest(ProtocolId msgId, const RequestBody& cmd, float waitingAppearTime = 0);
    // To the world-chat server.
    static void HttpAllServeCmdRequest(ProtocolId msgId, const RequestBody& cmd, bool needNetWait = false);
    // To the PvP-ring server and the home-land server, once the game server has told their addresses. With
    // `netWorkTips` a failure is told without the offer to send it again.
    static void HttpComabatPlatformWaitingRequest(ProtocolId msgId, const RequestBody& cmd, bool netWorkTips = false);
    static void HttpCombatPlatformNoWaitRequest(ProtocolId msgId, const RequestBody& cmd);
    static void HttpHomaLandWaitRequest(ProtocolId msgId, const RequestBody& cmd, bool netWorkTips = false);
    static void HttpHomaLandNoWaitRequest(ProtocolId msgId, const RequestBody& cmd);
    // Records that know their number.
    template <rec::Message T>
    static void HttpCmdRequest(const T& cmd, bool needNetWait = false) {
        HttpCmdRequest(ProtocolId(T::MESSAGE), cmd, needNetWait);
    }
    template <rec::Message T>
    static void HttpCmdWaitingRequest(const T& cmd, float waitingAppearTime = 0) {
        HttpCmdWaitingRequest(ProtocolId(T::MESSAGE), cmd, waitingAppearTime);
    }
    template <rec::Message T>
    static void HttpComabatPlatformWaitingRequest(const T& cmd, bool netWorkTips = false) {
        HttpComabatPlatformWaitingRequest(ProtocolId(T::MESSAGE), cmd, netWorkTips);
    }
    template <rec::Message T>
    static void HttpHomaLandWaitRequest(const T& cmd, bool netWorkTips = false) {
        HttpHomaLandWaitRequest(ProtocolId(T::MESSAGE), cmd, netWorkTips);
    }
    // To any other address, as the login server's.
    static void HttpCmdRequest(const std::string& url, ProtocolId msgId, const RequestBody& cmd, bool needNetWait,
                               bool netWorkTips = false, float waitingAppearTime = 0);

    // Bytes without a frame; without `postData` it is a GET. The callback reads the transfer; nothing is broadcast.
    using HttpCallback = std::function<void(const Transfer&)>;
    static void HttpRequest(const std::string& url, HttpCallback callback, std::string postData, bool needNetWait);

    static int CountRequests();  // under way

    static std::string m_staCmdUrl;                     // the game server's base address
    static std::string m_allServeCmdUrl;                // the world-chat server's
    static PVPRingServerAddressSC m_pvpRingServerInfo;  // its url is empty until the game server has told it
    static HomelandServerAddressSC m_homaLandServerInfo;
    static std::string m_staSessionId;  // in every frame; each login reply of a game server brings a new one
    static inline Ref<HttpMgr> m_self;

protected:
    void Created() override;
    void Destroyed() override;

private:
    struct Request;
    using RequestPtr = std::shared_ptr<Request>;
    static void Send(const std::string& url, ProtocolId msgId, const RequestBody& cmd, bool wait, bool tipOnly = false,
                     float hideAfter = 0);
    static void Issue(Request request);
    void Start(const RequestPtr& request);
    void Finish(const RequestPtr& request, const Transfer& transfer);
    void AskAgain(const RequestPtr& garbled);
    void Failed(const RequestPtr& request);
    void TellFirst(const RspMsgCntx& record);
    void TellListeners(const RspMsgCntx& record);

    std::vector<RequestPtr> m_httpsList;              // under way, the oldest first
    std::weak_ptr<std::vector<RequestPtr>> m_failed;  // what the retry button sends again

    XW_TEMPLATE(HttpMgr, Component)
};
