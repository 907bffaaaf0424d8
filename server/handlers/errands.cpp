// Errands for creatures that have nothing to do. The board has four of them; the last one is only there for a while.
#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "ErrandRules.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "errand.h"
#include "errand_tables.h"
#include "send_task_root.h"

namespace {

constexpr int ERRANDS_PER_DAY = 6, STANDING = 1;  // STANDING: type of errands that stay until they are done
constexpr int64_t MINUTE = 60'000;
constexpr size_t PLACES = 4;
enum State { AWAY, BACK, FAILED, OPEN, DONE };

struct Errand {
    int id = 0, state = OPEN;
    int64_t until = 0;  // ms: when the creatures return, or when an open errand disappears; 0: it stays
    bool endsWell = false, isTwice = false;
    std::vector<CreatureId> creatures;
    MEMBERS(id, state, until, endsWell, isTwice, creatures)
};
struct Board {
    std::vector<Errand> places;
    int last = 0;                           // the standing errand that came last
    int started = 0, refreshed = 0;         // today
    std::vector<std::pair<int, int>> told;  // what the client was sent last; not saved
    SAVED("errand board", places, last, started, refreshed)

    std::vector<std::pair<int, int>> GetState() const {  // without the times
        std::vector<std::pair<int, int>> state{{started, refreshed}};
        for (const Errand& errand : places) state.emplace_back(errand.id, errand.state);
        return state;
    }
};

const XwSendInfo& GetErrandTables() { return GetTable<XwSendInfo>("SendTask"); }
const XwSendData& GetRow(int id) {
    const auto row = std::ranges::find(GetErrandTables().m_SendList, id, &XwSendData::m_sendId);
    if (row == GetErrandTables().m_SendList.end()) throw std::runtime_error("no errand " + std::to_string(id));
    return *row;
}

// Replaces an errand by the next one of its type in the table that isn't on the board yet.
void Renew(Board& board, size_t place) {
    const bool isStanding = place + 1 < PLACES;
    const auto& rows = GetErrandTables().m_SendList;
    int& latest = isStanding ? board.last : board.places[place].id;  // both types take turns separately
    const auto last = std::ranges::find(rows, latest, &XwSendData::m_sendId);
    size_t at = last == rows.end() ? 0 : size_t(last - rows.begin()) + 1;
    for (size_t i = 0; i < rows.size(); ++i, ++at) {
        const XwSendData& row = rows[at % rows.size()];
        if ((row.m_sendType == STANDING) != isStanding || std::ranges::count(board.places, row.m_sendId, &Errand::id))
            continue;
        board.places[place] = {.id = row.m_sendId};
        if (!isStanding) board.places[place].until = Clock::UnixMs() + row.m_existTime * MINUTE;
        latest = row.m_sendId;
        return;
    }
}

Board& AdvanceBoard(Player& player) {
    Board& board = player.Get<Board>();
    const int64_t now = Clock::UnixMs();
    board.places.resize(PLACES);
    for (size_t i = 0; i < PLACES; ++i) {
        Errand& errand = board.places[i];
        if (errand.state == AWAY)  // limits the wait if the clock was set back
            errand.until = std::min(errand.until, now + GetRow(errand.id).m_endTime * MINUTE);
        if (errand.state == AWAY && now >= errand.until) {
            errand.state = errand.endsWell ? BACK : FAILED;
            errand.creatures.clear();
        }
        if (!errand.id || (errand.state == OPEN && errand.until && now >= errand.until)) Renew(board, i);
    }
    return board;
}

const BusyCheck s_errands("它跑腿去了，还没回来。", [](Session& session, CreatureId creature) {
    return std::ranges::any_of(AdvanceBoard(session.player).places, [=](const Errand& errand) {
        return std::ranges::count(errand.creatures, creature) > 0;
    });
});

SendTaskInfo Describe(Player& player, const Errand& errand, int place) {
    SendTaskInfo info{.sendTaskId = errand.id, .state = errand.state, .index = place};
    const int64_t left = std::max<int64_t>(0, errand.until - Clock::UnixMs() + 999) / 1000;
    if (errand.state == AWAY) info.remainTime = left;
    if (errand.state == OPEN) info.disappearTime = left;
    for (const CreatureId creature : errand.creatures)
        if (const Card* card = player.FindCard(creature)) info.cards.push_back(*card);
    return info;
}
requestSendTaskInfoSC DescribeAll(Player& player) {
    Board& board = AdvanceBoard(player);
    board.told = board.GetState();
    requestSendTaskInfoSC all{
        .dailyOverNum = board.started, .maxNum = ERRANDS_PER_DAY, .dailyRefreshNum = board.refreshed};
    for (size_t i = 0; i < PLACES; ++i) all.sendTaskInfos.push_back(Describe(player, board.places[i], int(i)));
    return all;
}
// Clients count down the times, but other ones than ours don't ask for the rest again.
void TellChanges(Session& session) {
    if (std::as_const(session.player).Get<Board>().told.empty()) return;  // the client hasn't asked yet
    const Board& board = AdvanceBoard(session.player);
    if (board.told != board.GetState()) session.Push(DescribeAll(session.player));
}
Errand* Find(Player& player, int id) { return FindRow(AdvanceBoard(player).places, &Errand::id, id); }

bool MayStart(Session& session, const Board& board) {
    if (board.started < ERRANDS_PER_DAY) return true;
    session.Error("今天跑够了，腿都短了一截。");
    return false;
}

void Start(Session& session, const startSendTaskCS& request) {
    Player& player = session.player;
    if (request.cardIdList.empty()) return session.Error("总得有谁去。");
    constexpr size_t MAX_CREATURES = 6;
    if (!MaySend(session, request.cardIdList, MAX_CREATURES)) return;
    Errand* errand = Find(player, request.sendTaskId);
    Board& board = player.Get<Board>();
    if (!errand) return session.Error("来晚了，这件事已经不用跑了。");
    if (errand->state != OPEN) return session.Error("已经有谁去了。");
    if (!MayStart(session, board)) return;
    const ErrandRules rules{GetErrandTables()};
    int power = 0;
    std::set<int> talents;
    for (const CreatureId id : request.cardIdList) {
        const Card& card = *player.FindCard(id);
        power += GetPower(card);
        if (const auto species = FindSpecies(card.cardId))
            for (const int talent : rules.GetTalents(*species, card)) talents.insert(talent);
        errand->creatures.push_back(id);
    }
    const auto outlook = rules.GetOutlook(GetRow(errand->id), player.info.level, power, talents);
    errand->state = AWAY;
    errand->until = Clock::UnixMs() + outlook.minutes * MINUTE;
    errand->endsWell = GetDice(session.server).Range(0, 100) < outlook.chance;
    errand->isTwice = GetDice(session.server).Range(0, 100) < outlook.doubleRewardChance;
    ++board.started;
    session.Reply(startSendTaskSC{.sendTaskInfo = Describe(player, *errand, int(errand - board.places.data()))});
}

void TakeReward(Session& session, const getSendTaskRewardCS& request) {
    Errand* errand = Find(session.player, request.sendTaskId);
    if (!errand || errand->state != BACK) return session.Error("还没回来呢。");
    auto reward = RollDrop(session.server, GetRow(errand->id).m_basicDrop);
    if (errand->isTwice) AddItems(reward, RollDrop(session.server, GetRow(errand->id).m_basicDrop));
    errand->state = DONE;
    // Errands whose reward has been taken are replaced at midnight. This one ended before today, so it is replaced at
    // once.
    if (Days::ToSeconds(errand->until) < Days::Today() * Days::LENGTH) {
        Board& board = session.player.Get<Board>();
        Renew(board, size_t(errand - board.places.data()));
    }
    session.Give(reward, SHOWN_ELSEWHERE);
    session.Reply(getSendTaskRewardSC{.reward = reward});
}

void Refresh(Session& session, const refreshSendTaskCS& request) {
    Errand* errand = Find(session.player, request.sendTaskId);
    if (!errand || (errand->state != DONE && errand->state != FAILED)) return session.Error("这件事还没完。");
    Board& board = session.player.Get<Board>();
    if (!MayStart(session, board)) return;  // the new errand couldn't be started today, and is free tomorrow
    const auto price = FindPrices(board.refreshed + 1);
    if (!price) return session.Error("今天没有别的事了。");
    if (!session.Pay(Player::CRYSTAL, price->m_sendResetPrice)) return;
    ++board.refreshed;
    Renew(board, size_t(errand - board.places.data()));
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(errands) {
    router.OnNewDay([](Session& session, int) {
        Board& board = AdvanceBoard(session.player);
        board.started = board.refreshed = 0;
        for (size_t i = 0; i < PLACES; ++i)
            if (board.places[i].state == DONE || board.places[i].state == FAILED) Renew(board, i);
    });
    router.AfterRequest(&TellChanges);
    router.On<requestSendTaskInfoCS>([](Session& session) { session.Reply(DescribeAll(session.player)); });
    router.On<startSendTaskCS>(&Start);
    router.On<getSendTaskRewardCS>(&TakeReward);
    router.On<refreshSendTaskCS>(&Refresh);
}
