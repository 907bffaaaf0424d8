#include "XwProtocol.h"

#include "Frames.h"
#include "HttpMgr.h"
#include "Log.h"
#include "NetView.h"
#include "ProtocolId.h"
#include "Scramble.h"
#include "Texts.h"
#include "game_session.h"

namespace {

const char* Fault(Frames::FrameStatus taken) {
    switch (taken) {
        case Frames::WHOLE: return nullptr;
        case Frames::NO_HEADER: return "ParseCmd Not enough header's data";
        case Frames::BAD_LENGTH: return "ParseCmd body's length < 0";
        default: return "ParseCmd Not enough body's data";
    }
}

void SetSession(const std::string& sessionId) {
    if (sessionId.size() > Frames::MAX_SESSION) throw rec::Error("the session id is too long");
    HttpMgr::m_staSessionId = sessionId;
    XwProtocol::SetEncryptKey(sessionId);
}

// Applies a login reply before listeners are called.
void LogIn(const Frames::Record& reply) {
    if (reply.code != 0) NetView::current.showMessage(XwProtocol::GetErrorMsg(reply.body).msg, "", {});
    else if (reply.msgId == ProtocolId::E_RELOGIN_1004) SetSession(rec::Decode<ReloginSC>(reply.body).sessionId);
    else SetSession(rec::Decode<LoginSC>(reply.body).sessionId);
}

}  // namespace

std::string XwProtocol::PackMsg(int msgId, std::string_view session, std::string body) {
    if (!Frames::IsPlain(msgId)) EncryptData(body);
    return Frames::PackRequest({std::string(session), msgId, std::move(body)});
}

std::optional<std::vector<RspMsgCntx>> XwProtocol::ParseRspCmd(std::string_view data) {
    // Other players can cause tens of thousands of records while a player fights.
    constexpr size_t MAX_RECORDS = 100'000;
    std::vector<RspMsgCntx> records;
    const size_t length = data.size();
    while (!data.empty()) {
        Frames::Record record;
        const size_t at = length - data.size();
        const auto refuse = [&](const std::string& why) {
            Log::Error(why + ", record " + std::to_string(records.size()) + " at " + std::to_string(at) + " of " +
                       std::to_string(length));
            return std::nullopt;
        };
        if (const char* fault = Fault(Frames::TakeRecord(data, record, length))) return refuse(fault);
        if (records.size() == MAX_RECORDS) return refuse("too many records");
        if (!record.body.empty()) {
            if (record.msgId == ProtocolId::E_LOGIN_GAME_SERVER_1001 || record.msgId == ProtocolId::E_RELOGIN_1004) {
                try {
                    LogIn(record);
                } catch (const rec::Error& error) { return refuse(error.what()); }
            } else if (!Frames::IsPlain(record.msgId)) EncryptData(record.body);
        }
        records.push_back({record.msgId, record.code, std::move(record.body)});
    }
    return records;
}

void XwProtocol::SetEncryptKey(std::string_view sessionId) {
    if (!sessionId.empty()) m_staEncryptKey = Frames::MakeKey(sessionId);
}

void XwProtocol::EncryptData(std::string& data) { Scramble(data, m_staEncryptKey); }

ErrSC XwProtocol::GetErrorMsg(std::string_view cmd) { return rec::Decode<ErrSC>(cmd); }

std::string XwProtocol::GetUnreadError() {
    return rec::Encode(ErrSC{.msg = Text("ANSWER_UNREADABLE"), .code = UNREADABLE});
}
