#include "TestClient.h"

#include "Scramble.h"
#include "game_session.h"

std::vector<Frames::Record> TestClient::LogIn() {
    session = Frames::NO_SESSION;
    for (const Frames::Record& reply : Ask(LoginCS{.account = server.MakeLoginCode(player)}))
        if (reply.msgId == LoginSC::MESSAGE) session = rec::Decode<LoginSC>(reply.body).sessionId;
    return Ask(GetPlayerDataCS{});
}

std::vector<Frames::Record> TestClient::Ask(int id, std::string body) {
    const std::string key = session == Frames::NO_SESSION ? "" : Frames::MakeKey(session);
    if (!Frames::IsPlain(id)) Scramble(body, key);
    const std::string answer = server.HandleRequest(Frames::PackRequest({session, id, body}), machine);
    std::vector<Frames::Record> replies;
    std::string_view rest = answer;
    for (Frames::Record record; Frames::TakeRecord(rest, record, answer.size()) == Frames::WHOLE;) {
        if (!Frames::IsPlain(record.msgId)) Scramble(record.body, key);
        replies.push_back(record);
    }
    return replies;
}
