// Errands for creatures that have nothing to do.
#include "Clock.h"
#include "Drops.h"
#include "Leaving.h"
#include "Table.h"
#include "Tables.h"
#include "dispatch_tasks.h"
#include "send_task_dispatch_treasure_pass.h"
#include "send_task_emblems_talents.h"

namespace {

constexpr int MOST = 6;  // a day
constexpr int64_t MINUTE = 60'000;
enum State { FREE, AWAY, BACK };

struct Errands {
    std::map<int, int64_t> back;  // when, by errand
    std::map<int, std::vector<int64_t>> creatures;
    int done = 0;  // today
    static constexpr const char* NAME = "errands";
    template <class V>
    void Each(V& v) {
        v(back, creatures, gone, done);
    }
};

Errands& GetErrands(Session& session) { return session.player.Get<Errands>(); }
const XwSendData& GetRow(int id) {
    const auto& rows = GetTable<XwSendInfo>("SendTask").m_SendList;
    const auto row = std::ranges::find(rows, id, &XwSendData::m_sendId);
    if (row == rows.end()) throw std::runtime_error("no errand " + std::to_string(id));
    return *row;
}

const Duty s_errands("它还在路上呢。", [](Session& session, int64_t creature) {
    return std::ranges::any_of(session.player.Get<Errands>().creatures,
                               [=](const auto& errand) { return std::ranges::count(errand.second, creature) > 0; });
});

SendTaskInfo Describe(Session& session, int id) {
    Errands& errands = GetErrands(session);
    SendTaskInfo info{.sendTaskId = id};
    const auto away = errands.back.find(id);
    if (away == errands.back.end()) return info;
    const int64_t left = away->second - Clock::UnixMs();
    info.state = left > 0 ? AWAY : BACK;
    info.remainTime = std::max<int64_t>(0, (left + 999) / 1000);
    for (const int64_t creature : errands.creatures[id])
        if (const Card* card = session.player.FindCard(creature)) info.cards.push_back(*card);
    return info;
}
requestSendTaskInfoSC DescribeAll(Session& session) {
    requestSendTaskInfoSC all{.dailyOverNum = GetErrands(session).done, .maxNum = MOST};
    for (const XwSendData& row : GetTable<XwSendInfo>("SendTask").m_SendList)
        all.sendTaskInfos.push_back(Describe(session, row.m_sendId));
    return all;
}

}  // namespace

SERVER_ROWS(errands) {
    table.OnNewDay([](Session& session, int) { GetErrands(session).done = 0; });
    table.On(ProtocolId::E_SEND_TASK_251144, [](Session& session) { session.Reply(DescribeAll(session)); });
    table.On<startSendTaskCS>(ProtocolId::E_SEND_TASK_251145, [](Session& session, const startSendTaskCS& request) {
        const XwSendData& row = GetRow(request.sendTaskId);
        Errands& errands = GetErrands(session);
        if (errands.done >= MOST) return session.Error("今天跑够了，腿都短了一截。");
        if (errands.back.contains(row.m_sendId)) return session.Error("已经有谁去了。");
        for (const int64_t creature : request.cardIdList) {
            if (!session.player.FindCard(creature)) return session.Error("它不在你这儿。");
            for (const auto& [id, others] : errands.creatures)
                if (std::ranges::count(others, creature)) return session.Error("它还在路上呢。");
        }
        if (request.cardIdList.empty()) return session.Error("总得有谁去。");
        ++errands.done;
        errands.back[row.m_sendId] = Clock::UnixMs() + row.m_endTime * MINUTE;
        errands.creatures[row.m_sendId].assign(request.cardIdList.begin(), request.cardIdList.end());
        session.Reply(startSendTaskSC{.sendTaskInfo = Describe(session, row.m_sendId)});
    });
    table.On<getSendTaskRewardCS>(
        ProtocolId::E_SEND_TASK_251146, [](Session& session, const getSendTaskRewardCS& request) {
            if (Describe(session, request.sendTaskId).state != BACK) return session.Error("还没回来呢。");
            GetErrands(session).back.erase(request.sendTaskId);
            GetErrands(session).creatures.erase(request.sendTaskId);
            const auto reward = RollDrop(session.server, GetRow(request.sendTaskId).m_basicDrop);
            session.Give(reward);
            session.Reply(getSendTaskRewardSC{.reward = reward});
        });
    table.On<cancelSendTaskCS>(ProtocolId::E_SEND_TASK_251148, [](Session& session, const cancelSendTaskCS& request) {
        GetErrands(session).back.erase(request.sendTaskId);
        GetErrands(session).creatures.erase(request.sendTaskId);
        session.Reply();
    });
}
