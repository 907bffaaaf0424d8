// Errands for creatures that have nothing to do.
#include <sstream>

#include "Clock.h"
#include "Drops.h"
#include "Leaving.h"
#include "Table.h"
#include "Tables.h"
#include "creature_species.h"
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

// In per cent: how much sooner they are back, and how often they bring twice as much.
struct Help {
    int sooner = 0, more = 0;
};

bool IsIn(const std::string& numbers, int wanted) {  // "3;5"
    std::istringstream words(numbers);
    for (std::string word; std::getline(words, word, ';');)
        if (std::atoi(word.c_str()) == wanted) return true;
    return false;
}
bool Suits(const Card& card, const XwSendSkillData& talent) {
    enum { RARITY = 1, ELEMENT, GENDER, SPECIES, MOVE };
    const auto& all = GetTable<XwLocalCharacterList>("pets").m_characterList;
    const auto species = std::ranges::find(all, card.cardId, &XwLocalCharacterInfo::m_id);
    if (species == all.end()) return false;
    switch (talent.m_additionTypee) {
        case RARITY: return species->m_rare == talent.m_type_1;
        case ELEMENT: return species->m_elementType1 == talent.m_type_2 || species->m_elementType2 == talent.m_type_2;
        case GENDER: return card.gender == talent.m_type_3;
        case SPECIES: return IsIn(talent.m_type_4, card.cardId);
        case MOVE:
            return std::ranges::any_of(card.skills,
                                       [&](const Skill& known) { return IsIn(talent.m_type_5, known.skillId); });
        default: return false;
    }
}
Help GetHelp(Session& session, const XwSendData& errand) {
    constexpr int TIME = 2;  // of the effects; all others are about what comes back
    const auto& talents = GetTable<XwSendInfo>("SendTask").m_SendSkill;
    const auto isThere = [&](const XwSendSkillData& talent) {
        return std::ranges::any_of(GetErrands(session).creatures[errand.m_sendId], [&](int64_t id) {
            const Card* card = session.player.FindCard(id);
            return card && Suits(*card, talent);
        });
    };
    Help help;
    for (const int wanted :
         {errand.m_requirementId1, errand.m_requirementId2, errand.m_requirementId3, errand.m_requirementId4}) {
        const auto first = std::ranges::find(talents, wanted, &XwSendSkillData::m_sendSkill);
        if (wanted && std::ranges::any_of(talents, [&](const XwSendSkillData& talent) {
                return talent.m_sendSkill == wanted && isThere(talent);
            }))
            (first->m_effectType == TIME ? help.sooner : help.more) += int(first->m_effectParameter);
    }
    return help;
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
        errands.creatures[row.m_sendId].assign(request.cardIdList.begin(), request.cardIdList.end());
        const int saved = row.m_endTime * GetHelp(session, row).sooner / 100;
        errands.back[row.m_sendId] = Clock::UnixMs() + std::max(0, row.m_endTime - saved) * MINUTE;
        session.Reply(startSendTaskSC{.sendTaskInfo = Describe(session, row.m_sendId)});
    });
    table.On<getSendTaskRewardCS>(ProtocolId::E_SEND_TASK_251146,
                                  [](Session& session, const getSendTaskRewardCS& request) {
                                      if (Describe(session, request.sendTaskId).state != BACK)
                                          return session.Error("还没回来呢。");
                                      const XwSendData& row = GetRow(request.sendTaskId);
                                      auto reward = RollDrop(session.server, row.m_basicDrop);
                                      if (GetDice(session.server).Range(0, 100) < GetHelp(session, row).more)
                                          for (const ItemMsg& item : RollDrop(session.server, row.m_basicDrop))
                                              reward.push_back(item);
                                      GetErrands(session).back.erase(request.sendTaskId);
                                      GetErrands(session).creatures.erase(request.sendTaskId);
                                      session.Give(reward);
                                      session.Reply(getSendTaskRewardSC{.reward = reward});
                                  });
    table.On<cancelSendTaskCS>(ProtocolId::E_SEND_TASK_251148, [](Session& session, const cancelSendTaskCS& request) {
        GetErrands(session).back.erase(request.sendTaskId);
        GetErrands(session).creatures.erase(request.sendTaskId);
        session.Reply();
    });
}
