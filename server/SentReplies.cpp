#include "SentReplies.h"

#include "Frames.h"
#include "ProtocolId.h"
#include "mail.h"

// Returns the same id for messages with the same content, as their order matters.
static int GetContent(int msgId) {
    if (msgId == ProtocolId::E_UPDATE_TASKLIST_8003) return ProtocolId::E_GET_TASKLIST_8001;
    if (msgId == ProtocolId::E_FETTER_UPDATE_CHARACTER_LIST_251108) return ProtocolId::E_GET_CHARACTER_LIST_1401;
    if (msgId == NewMailSC::MESSAGE) return GetMailSC::MESSAGE;
    return msgId;
}

bool SentReplies::Begin(const HttpServer::Request& request, const std::string& key) {
    constexpr size_t MAX_DONE = 1000;
    if (key != m_key) {
        *this = {};
        m_key = key;
    }
    std::erase_if(m_replies, [&](const auto& one) {
        const bool isReceived = one.first < request.number && !request.open.contains(one.first);
        if (isReceived) m_outdated.insert(one.second.sentLater.begin(), one.second.sentLater.end());
        return isReceived;
    });
    // Entering the game takes 8 KB for new players, and 470 KB with 500 grown creatures and one of every item. Each
    // further lost reply adds up to 160 KB, since it repeats the creatures. The new reply doesn't count: other players
    // can make it long.
    constexpr size_t MAX_BYTES = 1 << 21;
    m_hasLostTooMuch = GetSize() > MAX_BYTES;
    const bool isNew = !request.number || m_done.insert(request.number).second;
    for (auto one = m_done.begin(); m_done.size() > MAX_DONE && one != m_done.end();)
        one = request.open.contains(*one) ? std::next(one) : m_done.erase(one);
    return isNew;
}

std::vector<SentReplies::Reply> SentReplies::TakeLost(const HttpServer::Request& request) {
    std::set<int64_t> lost = request.lost;
    lost.insert(request.number);
    std::vector<Reply> replies;
    for (const int64_t number : lost)
        if (auto reply = m_replies.extract(number)) replies.push_back(std::move(reply.mapped()));
    m_hasLostTooMuch |=
        std::ranges::any_of(replies, [](const Reply& one) { return one.bytes.empty() && !one.sent.empty(); });
    return replies;
}

void SentReplies::Add(int64_t request, const std::string& bytes) {
    Reply own{.bytes = bytes};
    std::string_view rest = bytes;
    for (Frames::Record record; Frames::TakeRecord(rest, record, rest.size()) == Frames::WHOLE;) {
        size_t& hash = own.sent[GetContent(record.msgId)];
        hash = hash * 31 + std::hash<std::string>()(record.body);
    }
    // The order doesn't matter for equal records. Sending these again could go on forever: some windows send a request
    // for each record of a kind, so that there would always be two replies on the way.
    for (auto& [number, older] : m_replies)
        for (const auto& [msgId, hash] : older.sent)
            if (const auto later = own.sent.find(msgId); later != own.sent.end() && later->second != hash)
                older.sentLater.insert(msgId);
    m_replies[request] = std::move(own);
}

size_t SentReplies::GetSize() const {
    size_t bytes = kept.request.size() + kept.reply.size();
    for (const auto& [number, reply] : m_replies) bytes += reply.bytes.size();
    return bytes;
}

bool SentReplies::LimitSize(bool hasGreedyMachine) {
    constexpr size_t MAX_REPLIES = 100;  // normal clients acknowledge replies with the next request
    if (m_replies.size() > MAX_REPLIES) m_replies.erase(m_replies.begin());
    m_hasLostTooMuch |= hasGreedyMachine;
    if (m_hasLostTooMuch) m_replies.clear();
    return !m_hasLostTooMuch;
}

void SentReplies::Drop() {
    kept = {};
    for (auto& [number, reply] : m_replies) {
        reply.bytes.clear();
        reply.bytes.shrink_to_fit();
    }
}
