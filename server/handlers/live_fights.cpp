// Live fights: relays readiness, decisions and ends of turns between the clients. The server knows no battle
// rules. It takes the health of the creatures from the players' reports.
#include <set>

#include "Battles.h"
#include "Clock.h"
#include "Drops.h"
#include "LiveFights.h"
#include "Router.h"
#include "Tables.h"
#include "backpack.h"
#include "live_fight_matching.h"
#include "move_tables.h"
#include "named_currencies.h"
#include "user_data_root.h"

namespace {

enum ActionType { USE_SKILL = 1, CHANGE_VN, TURN_END, DO_NOTHING = 999 };
constexpr int REPLACEMENT = -2;  // skill ID in a CHANGE_VN: replaces a fainted creature; only in fights of two
using enum PvpResult;

// What a client reports about a turn in a fight of several players.
struct Outcome {
    bool isTurnEnd = false;        // else the client has sent a decision for a turn
    std::set<CreatureId> fainted;  // IDs of all creatures without health
    std::map<int, int> killers;    // battle index by ID of each creature that fainted in this turn
    bool operator==(const Outcome&) const = default;
};

struct Fight {
    struct Seat {
        PVPPlayer player;
        int team = 0, kills = 0;
        int place = 0;             // LAST_STANDING: final rank from 1; 0 while any of the player's creatures stands
        bool isPlaying = false;    // the player decides; otherwise the server does
        bool isConnected = false;  // has sent something, and hasn't disconnected; then the fight can't be called off
        bool isReady = false;
        bool countsPractice = false;  // see PVPReadyCS
        bool hasLeftEarly = false;    // in LAST_STANDING, while a turn was shown; settled at the end of the turn
        int result = 0;               // PvpResult that the player has reported, LOST if they have left; 0 before that
        CreatureId present;           // ID of the creature on the field
        int64_t spoke = 0;            // when the player last sent a phrase, in milliseconds
        std::optional<PVPAction> decision;
        Outcome outcome;  // sent with the decision
    };
    PvpKind kind = REAL;
    PVPGetBattleSC battle;
    std::map<int, Seat> seats;     // by battle index
    std::set<CreatureId> fainted;  // IDs of creatures
    rec::List<int> gone;           // battle indices of players who have left, not yet sent to the others
    bool isTurnShown = false;      // the clients have the decisions, and haven't reported the end of the turn
    int64_t since = 0;  // ms: when the match was made or the fight began, or when the round's first decision came
    int64_t heard = 0;  // ms: when any of its players last sent something

    Seat* Find(PlayerId playerId) {
        for (auto& [index, seat] : seats)
            if (seat.player.playerId == playerId) return &seat;
        return nullptr;
    }
    bool All(const auto& holds) const {  // of the seats with a player
        return std::ranges::all_of(seats,
                                   [&](const auto& seat) { return !seat.second.isPlaying || holds(seat.second); });
    }
    // Clients have removed players who were beaten earlier, and don't report their creatures any more.
    void SetFainted(const std::set<CreatureId>& reported) {
        fainted = reported;
        for (const auto& [index, seat] : seats)
            if (seat.place)
                for (const Card& card : seat.player.defCards) fainted.insert(card.id);
    }
    bool Stands(CreatureId card) const { return !fainted.contains(card); }
    int CountStanding(const Seat& seat) const {
        return int(std::ranges::count_if(seat.player.defCards, [&](const Card& card) { return Stands(card.id); }));
    }
    std::map<int, int> CountStanding() const {  // by team
        std::map<int, int> standing;
        for (const auto& [index, seat] : seats) standing[seat.team] += CountStanding(seat);
        return standing;
    }
    // The creatures of a seat that fight in a round. Peak fights have three rounds with three creatures each; in all
    // other fights, every round has the whole team.
    static constexpr size_t ROUNDS = 3, CREATURES_PER_ROUND = 3;
    std::span<const Card> GetTeam(const Seat& seat, size_t round) const {
        const std::span<const Card> all(seat.player.defCards);
        return kind != PEAK || all.size() < ROUNDS * CREATURES_PER_ROUND
                   ? all
                   : all.subspan(round * CREATURES_PER_ROUND, CREATURES_PER_ROUND);
    }
    bool HasLost(const Seat& seat, size_t round) const {
        return std::ranges::none_of(GetTeam(seat, round), [&](const Card& card) { return Stands(card.id); });
    }
    std::span<const Card> GetTeam(const Seat& seat) const {
        size_t round = 0;
        while (round + 1 < ROUNDS && !std::ranges::count(GetTeam(seat, round), seat.present, &Card::id)) ++round;
        return GetTeam(seat, round);
    }
    bool IsBeaten(const Seat& seat) const { return HasLost(seat, 0) + HasLost(seat, 1) + HasLost(seat, 2) > 1; }
    bool HasBegun() const {
        return All([](const Seat& seat) { return seat.isReady; });
    }
    bool HasSeveralPlayers() const { return IsFreeForAll() || kind == TEAM; }
    bool IsFreeForAll() const { return kind == ROYAL || kind == LAST_STANDING; }
};
struct Fights {
    std::map<std::string, Fight> open;
};

enum TargetType { AN_ENEMY = 1, SELF, ALL_ENEMIES, OWN_CAMP, EVERYBODY };
int GetTargetType(int skill) {
    const auto move = FindMove(skill);
    return move ? move->m_skillTargetType : AN_ENEMY;
}

// ---- Seats played by the server: random moves, and the next creature once one has fainted

// Returns the battle indices that a move of this seat aims at.
rec::List<int> ChooseTargets(Server& server, const Fight& fight, const Fight::Seat& own, int skill) {
    const int type = GetTargetType(skill);
    rec::List<int> targets;
    for (const auto& [index, seat] : fight.seats) {
        const bool isPartner = seat.team == own.team;
        if (!fight.CountStanding(seat)) continue;
        if (type == SELF ? &seat == &own : type == OWN_CAMP ? isPartner : type == EVERYBODY || !isPartner)
            targets.push_back(index);
    }
    if (type == SELF || type == ALL_ENEMIES || type == OWN_CAMP || type == EVERYBODY || targets.empty()) return targets;
    return {targets[size_t(GetDice(server).Range(0, int(targets.size())))]};
}

// Returns the decision to which the server's own seats react: the end of a turn, if any player has sent that.
PVPAction FindRequest(const Fight& fight) {
    PVPAction request;
    for (const auto& [index, seat] : fight.seats)
        if (seat.isPlaying && request.type != TURN_END) request = *seat.decision;
    return request;
}

PVPAction Decide(Server& server, const Fight& fight, Fight::Seat& seat, const PVPAction& request) {
    PVPAction action{.type = request.type, .actionBattleIndex = seat.player.battleIndex};
    const bool isReplacement =
        request.type == CHANGE_VN && request.skillId == REPLACEMENT && !fight.HasSeveralPlayers();
    const std::span<const Card> team = fight.GetTeam(seat);
    if (isReplacement) action.skillId = REPLACEMENT;
    if (isReplacement || request.type == TURN_END) {
        if (fight.Stands(seat.present) || (request.type == TURN_END && !fight.HasSeveralPlayers())) return action;
        for (const Card& card : team)
            if (fight.Stands(card.id)) {
                action.cardId = seat.present = card.id;
                break;
            }
        return action;
    }
    action.type = DO_NOTHING;
    const auto card = std::ranges::find(team, seat.present, &Card::id);
    if (card == team.end() || card->skills.empty() || !fight.Stands(card->id)) return action;
    const auto& barred = GetTable<XwLocalUserData>("userData").m_realPvpNotSupportSkills;
    std::vector<int> moves;
    for (const Skill& skill : card->skills)
        if (skill.using_ && !std::ranges::count(barred, skill.skillId)) moves.push_back(skill.skillId);
    if (moves.empty()) return action;
    action.type = USE_SKILL;
    action.skillId = moves[size_t(GetDice(server).Range(0, int(moves.size())))];
    if (fight.HasSeveralPlayers()) action.targetBattleIndexes = ChooseTargets(server, fight, seat, action.skillId);
    return action;
}

Battle MakePvpBattle(PvpKind kind) { return {.kind = XwInstanceType::E_REAL_PVP, .opponent = kind}; }

// ---- Ends of fights of several players: the server decides, and the clients wait for it

bool IsOver(const Fight& fight) {
    const std::map<int, int> standing = fight.CountStanding();
    const auto beatenTeams = std::ranges::count_if(standing, [](const auto& team) { return team.second == 0; });
    return fight.kind == LAST_STANDING ? beatenTeams + 1 >= std::ssize(standing)
                                       : beatenTeams > 0 || standing.size() < 2;
}

Outcome GetOutcome(const Fight& fight, const PVPActionCS& report) {
    Outcome outcome{.isTurnEnd = report.type == TURN_END};
    for (const auto* states : {&report.selfState, &report.targetState})
        for (const PVPRoundState& state : *states)
            if (state.hp <= 0) outcome.fainted.insert(state.cardId);
    // The killer is the player whose side was acting, even if the creature was their own. Such a kill doesn't count in
    // a fight of two pairs. It does in a free-for-all, where kills decide the places.
    const auto getTeam = [&](int index) {
        const auto seat = fight.seats.find(index);
        return seat == fight.seats.end() ? 0 : seat->second.team;
    };
    for (const PVPRoundKilled& killed : report.killed)
        if (fight.kind != TEAM || getTeam(killed.killerBattleIndex) != getTeam(killed.targetBattleIndex))
            outcome.killers[killed.targetCardId] = killed.killerBattleIndex;
    return outcome;
}

// Applies what all clients report about a turn. They compute the same fight, so if their reports differ, one of them is
// modified. Returns false then and changes nothing, as the server can't know which one. If no player is left to report,
// those who have left early count as beaten.
bool ApplyOutcome(Fight& fight) {
    const Outcome* agreed = nullptr;
    for (const auto& [index, seat] : fight.seats) {
        if (!seat.isPlaying || seat.hasLeftEarly) continue;
        if (agreed && *agreed != seat.outcome) return false;
        agreed = &seat.outcome;
    }
    if (!agreed) {
        for (const auto& [index, seat] : fight.seats)
            for (const Card& card : seat.player.defCards)
                if (seat.hasLeftEarly) fight.fainted.insert(card.id);
        return true;
    }
    fight.SetFainted(agreed->fainted);
    for (const auto& [creature, killer] : agreed->killers)
        if (fight.seats.contains(killer)) ++fight.seats[killer].kills;
    return true;
}

// Best first: by kills, then by creatures left. In LAST_STANDING by place, then by kills.
std::vector<const Fight::Seat*> Rank(const Fight& fight) {
    std::vector<const Fight::Seat*> ranking;
    for (const auto& [index, seat] : fight.seats) ranking.push_back(&seat);
    std::ranges::stable_sort(ranking, std::greater(), [&](const Fight::Seat* seat) {
        const int standing = fight.CountStanding(*seat);
        return fight.kind == LAST_STANDING ? std::pair(-seat->place, seat->kills) : std::pair(seat->kills, standing);
    });
    return ranking;
}

void SendRanking(Session& session, const Fight& fight) {
    PVPBattleScoreRankingsSC rankings;
    for (const Fight::Seat* seat : Rank(fight))
        rankings.rankings.push_back({.battleIndex = seat->player.battleIndex,
                                     .ranking = int(rankings.rankings.size()) + 1,
                                     .score = seat->kills * 10});
    session.Broadcast(rankings);
}

// Ends a fight of several players. `counts`: it changes their scores.
void End(Server& server, const Fight& fight, bool counts) {
    PVPBattleResult2 result{.battleType = fight.kind};
    std::map<int, int> standing = fight.CountStanding();
    const auto ranking = Rank(fight);
    for (const Fight::Seat* seat : ranking) {
        const PVPPlayer& player = seat->player;
        const size_t place = result.items.size();
        const bool won = fight.kind == TEAM ? standing[seat->team] > 0 && seat->result != LOST : place == 0;
        int gain = 0;
        if (counts && place < fight.battle.dmScores.size()) gain = fight.battle.dmScores[place];
        else if (counts) gain = won ? 20 : -10;
        PVPBattleResultItem item{.serverId = player.serverId,
                                 .playerId = player.playerId,
                                 .name = player.name,
                                 .level = player.level,
                                 .iconUrl = player.iconUrl,
                                 .gainScore = gain,
                                 .score = player.score,
                                 .index = player.battleIndex,
                                 .result = won ? WON : LOST,
                                 .killedNum = seat->kills,
                                 .livingNum = fight.CountStanding(*seat),
                                 .dan = player.pvpLevel,
                                 .battleScore = seat->kills * 10};
        if (Player* human = seat->isPlaying ? server.FindPlayer(player.playerId) : nullptr) {
            if (counts) Score(*human, fight.kind, won, gain);
            if (counts && won) CountWin(server, *human, MakePvpBattle(fight.kind));
            item.dan = GetRank(server, fight.kind, GetSeason(*human, fight.kind));
        }
        result.items.push_back(item);
    }
    for (const auto& [index, seat] : fight.seats) {
        Player* human = seat.isPlaying ? server.FindPlayer(seat.player.playerId) : nullptr;
        if (!human) continue;
        if (seat.result) SendScore(server, *human, fight.kind);  // the player is back in the hall already
        else human->Push(result);
        if (fight.kind == TEAM) SendTeamScores(server, *human);
    }
}

// Gives a place to players who have just lost their last creature: behind all who still stand. Of two who fall in the
// same turn, the lower seat is ahead, as on the clients. Returns the battle indices of these players.
rec::List<int> AssignPlaces(Fight& fight) {
    rec::List<int> beaten;
    auto place =
        std::ranges::count_if(fight.seats, [&](const auto& seat) { return fight.CountStanding(seat.second) > 0; });
    for (auto& [index, seat] : fight.seats) {
        if (seat.place || fight.CountStanding(seat)) continue;
        seat.place = int(++place);
        beaten.push_back(index);
    }
    return beaten;
}

// Sends a player the result of a fight. Other clients can't leave the battle without it. If the player is in the next
// fight already, none is sent: the client would take it for the result of that fight.
void SendResult(Server& server, Player& player, PvpKind kind, int result, int gain = 0) {
    if (IsFighting(server, player.info.id)) return;
    PVPBattleResultItem own{.playerId = player.info.id, .gainScore = gain, .result = result};
    if (kind == BALANCE) return player.Push(PVPBattleResult2{.battleType = kind, .items = {own}});
    const PvpSeasons::Season& season = GetSeason(player, kind);
    if (kind != ROYAL && kind != TEAM && kind != LAST_STANDING)
        return player.Push(PVPBattleResult{.result = result,
                                           .level = GetRank(server, kind, season),
                                           .score = season.score,
                                           .medal = player.CountItem(Named::SPARRING_TOKEN),
                                           .battleType = kind});
    own.name = player.info.name;
    own.level = player.info.level;
    own.iconUrl = player.Summary().iconUrl;
    own.score = season.score - gain;
    player.Push(PVPBattleResult2{.battleType = kind, .items = {own}});
}

void CountRunaway(Server& server, Player& player, PvpKind kind) {
    const int before = GetSeason(player, kind).score;
    Score(player, kind, false);
    SendResult(server, player, kind, LOST, GetSeason(player, kind).score - before);
    if (kind == TEAM) SendTeamScores(server, player);
    SendScore(server, player, kind);  // in case the client asked for the score before this change
    player.Get<Runaway>().until = Clock::UnixMs() + Runaway::DURATION;
}

// Players who have lost all creatures leave a fight that goes on: their place is final, and they can't watch the rest.
// Those who have left early without being beaten have run away.
void RemoveBeatenPlayers(Server& server, Fight& fight) {
    for (auto& [index, seat] : fight.seats) {
        if (!seat.isPlaying || (!seat.place && !seat.hasLeftEarly)) continue;
        seat.isPlaying = false;
        Player& player = *server.FindPlayer(seat.player.playerId);
        if (!seat.place) {
            fight.gone.push_back(index);
            CountRunaway(server, player, fight.kind);
            continue;
        }
        const auto place = size_t(seat.place - 1);
        Score(player, fight.kind, false, place < fight.battle.dmScores.size() ? fight.battle.dmScores[place] : 0);
        SendScore(server, player, fight.kind);  // the player may be back in the hall already
    }
}

// Applies what a player reports about their own creatures and those that the server plays. Reports about the creatures
// of other players and their partners are ignored. In fights of several players, no single report decides who has
// fainted, see ApplyOutcome.
void ApplyReport(Fight& fight, const Fight::Seat& own, const PVPActionCS& report) {
    std::set<int> others;  // opposing teams with a player
    for (const auto& [index, seat] : fight.seats)
        if (seat.isPlaying && seat.team != own.team) others.insert(seat.team);
    rec::List<PVPRoundState> states = report.selfState;
    states.insert(states.end(), report.targetState.begin(), report.targetState.end());
    for (auto& [index, seat] : fight.seats) {
        if ((seat.isPlaying && &seat != &own) || others.contains(seat.team)) continue;
        for (const PVPRoundState& state : states) {
            if (!std::ranges::count(seat.player.defCards, state.cardId, &Card::id)) continue;
            // A move may have changed who is on the field. Other clients don't report that, but a creature that faints
            // must be there. A new round, for which only its own creatures are reported, begins with the first one.
            const bool hasFainted = own.outcome.fainted.contains(state.cardId);
            if (state.isOnField || (hasFainted && fight.Stands(state.cardId)) ||
                !std::ranges::count(states, seat.present, &PVPRoundState::cardId))
                seat.present = state.cardId;
            if (fight.HasSeveralPlayers() || seat.result) continue;
            if (hasFainted) fight.fainted.insert(state.cardId);
            else fight.fainted.erase(state.cardId);
        }
    }
}

// Returns the fight of this connection, null if it has ended. Clients send something every 3 seconds. If all of them
// have been silent for longer, the server itself was suspended. That time doesn't count as waiting for players, whose
// messages may still be on their way.
Fight* FindOpenFight(Session& session) {
    constexpr int64_t SUSPENDED_AFTER = 10'000;
    auto& open = session.server.Edit<Fights>().open;
    const auto found = open.find(session.GetFight());
    if (found == open.end()) return nullptr;
    Fight& fight = found->second;
    const int64_t now = Clock::UnixMs(), silent = now - std::exchange(fight.heard, now);
    if (silent > SUSPENDED_AFTER) fight.since += silent;
    return &fight;
}

// Returns the player's fight. Null and a refusal if it has ended, or if the player has no seat in it.
Fight* FindFight(Session& session) {
    Fight* fight = FindOpenFight(session);
    if (Fight::Seat* own = fight ? fight->Find(session.player.info.id) : nullptr) {
        own->isConnected = true;
        return fight;
    }
    session.Error("这场对战没有你的位置。");
    return nullptr;
}

// Once all players have decided, sends all decisions to all of them.
void SendDecisions(Session& session, Fight& fight) {
    if (!fight.All([](const Fight::Seat& seat) { return seat.decision.has_value(); })) return;
    const PVPAction request = FindRequest(fight);
    auto& open = session.server.Edit<Fights>().open;
    rec::List<int> out;  // battle indices of players who leave the field
    if (fight.HasSeveralPlayers() && request.type == TURN_END) {
        const bool isAgreed = ApplyOutcome(fight), isOver = !isAgreed || IsOver(fight);
        if (fight.kind == LAST_STANDING) out = AssignPlaces(fight);
        SendRanking(session, fight);
        if (isOver) End(session.server, fight, isAgreed);
        else if (fight.kind == LAST_STANDING) RemoveBeatenPlayers(session.server, fight);
        if (isOver || fight.All([](const Fight::Seat&) { return false; })) return void(open.erase(session.GetFight()));
    }
    PVPRoundActionsSC all{.indexes = std::exchange(fight.gone, {})};
    for (const int index : all.indexes) fight.seats.erase(index);
    out.insert(out.end(), all.indexes.begin(), all.indexes.end());
    // Other clients remove these players at once. Now all clients are waiting, so their fights stay the same.
    if (!out.empty()) session.Broadcast(PVPOfflineSC{.battleIndexes = out});
    for (auto& [index, seat] : fight.seats) {
        // If the time runs out, other clients don't choose the next creature. All clients must bring in the same one.
        const bool isOpen = seat.isPlaying && seat.decision->type == TURN_END && !seat.decision->cardId;
        PVPAction action = seat.isPlaying && !isOpen ? *seat.decision : Decide(session.server, fight, seat, request);
        auto& targets = action.targetBattleIndexes;
        if (std::erase_if(targets, [&](int target) { return !fight.seats.contains(target); }) && targets.empty())
            targets = ChooseTargets(session.server, fight, seat, action.skillId);
        all.actions.push_back(action);
        seat.decision.reset();
    }
    session.Broadcast(all);
    fight.isTurnShown = request.type != TURN_END;
    if (all.indexes.empty() || !IsOver(fight)) return;
    End(session.server, fight, true);
    open.erase(session.GetFight());
}

// Ends a fight of two for one player.
void Finish(Server& server, Player& player, PvpKind kind, int result) {
    if (result == WON) CountWin(server, player, MakePvpBattle(kind));
    if (kind == BALANCE) {
        CountBalanceFight(player, result == WON);
        return SendResult(server, player, kind, result);
    }
    const bool counts = GetSeason(player, kind).GetLeft() > 0;
    if ((kind == REAL || kind == PEAK) && counts) {
        ItemMsg medals{.itemId = Named::SPARRING_TOKEN, .itemCount = result == WON ? 5 : 2};
        player.AddItem(medals);
        medals.itemRemain = player.CountItem(Named::SPARRING_TOKEN);
        player.Push(UpdataItemMsgSC{.itemList = {medals}, .showType = SHOWN_ELSEWHERE});
    }
    Score(player, kind, result == WON);
    SendResult(server, player, kind, result);
    SendScore(server, player, kind, counts);  // after the result, with which clients show the difference
}

// Whether players who haven't shown up yet have had enough time since the match was made.
bool IsJoinTimeOver(const Fight& fight) {
    constexpr int64_t JOIN_TIMEOUT = 25'000;  // clients learn of a match up to ten seconds later
    return Clock::UnixMs() - fight.since > JOIN_TIMEOUT;
}
void Leave(Session& session, Fight& fight, Fight::Seat& own);
void Begin(Session& session, Fight& fight) {
    if (IsJoinTimeOver(fight))
        for (auto& [index, seat] : fight.seats) {
            if (!seat.isPlaying || seat.isReady) continue;
            if (!fight.HasSeveralPlayers()) return Leave(session, fight, seat);
            seat.isPlaying = false;
        }
    if (!fight.HasBegun()) return;
    fight.since = Clock::UnixMs();  // modified clients may have decided earlier
    session.Broadcast(
        PVPReadySC{.countsPractice = fight.All([](const Fight::Seat& seat) { return seat.countsPractice; })});
    for (const auto& [index, seat] : fight.seats)
        if (seat.result == LOST && !fight.HasSeveralPlayers())
            session.Broadcast(PVPOfflineSC{.battleIndexes = {index}});
}

// A player who leaves has lost. In a fight of two, the opponent wins. In a free-for-all, the player's seat disappears.
// In a team fight, the server plays on for the teammate. The session may be that of any player in the fight.
void Leave(Session& session, Fight& fight, Fight::Seat& own) {
    Server& server = session.server;
    Player& player = *server.FindPlayer(own.player.playerId);
    const bool isEarly = !own.result;
    own.isPlaying = false;
    if (isEarly) own.result = LOST;
    if (fight.IsFreeForAll()) fight.gone.push_back(own.player.battleIndex);         // sent with the next decisions
    else if (isEarly && (fight.kind == TEAM || (own.isReady && fight.HasBegun())))  // otherwise Begin sends it
        session.Broadcast(PVPOfflineSC{.battleIndexes = {own.player.battleIndex}});
    // A player who was too slow would have to watch until the end, and get no result.
    if (fight.kind == TEAM && own.isConnected) session.CloseFight(player);
    if (fight.HasSeveralPlayers()) CountRunaway(server, player, fight.kind);
    else if (isEarly) Finish(server, player, fight.kind, LOST);
    if (fight.All([](const Fight::Seat&) { return false; }))
        return void(server.Edit<Fights>().open.erase(session.GetFight()));
    if (!own.isReady) return Begin(session, fight);  // the others were only waiting for this player
    SendDecisions(session, fight);
}
void LeaveFight(Session& session) {
    Fight* fight = FindOpenFight(session);
    Fight::Seat* own = fight ? fight->Find(session.player.info.id) : nullptr;
    if (!own || !own->isPlaying) return;
    own->isConnected = false;
    // Other clients leave LAST_STANDING as soon as the player's last creature has fainted, without reporting that.
    if (fight->kind == LAST_STANDING && fight->isTurnShown && !own->decision) {
        own->hasLeftEarly = true;
        own->result = LOST;
        own->decision = PVPAction{.type = TURN_END};
        return SendDecisions(session, *fight);
    }
    // The player's last report may show that they have played to the end. Then the result or their place depends on
    // what the others have yet to report.
    Fight reported = *fight;
    reported.SetFainted(own->outcome.fainted);
    const bool hasEnded = fight->HasSeveralPlayers() && own->decision && own->decision->type == TURN_END &&
                          (IsOver(reported) || (fight->kind == LAST_STANDING && !reported.CountStanding(*own)));
    if (!hasEnded) return Leave(session, *fight, *own);
    own->result = reported.CountStanding()[own->team] ? WON : LOST;
}

// Players who are connected but don't decide in time count as having left. Clients allow 10 seconds for a decision, or
// 15 in fights of several; the rest is for clients that are slow to show a turn.
void WaitForOthers(Session& session, Fight& fight) {
    constexpr int64_t DECISION_TIMEOUT = 45'000;
    if (!fight.HasBegun()) return Begin(session, fight);
    if (!fight.Find(session.player.info.id)->decision || Clock::UnixMs() - fight.since < DECISION_TIMEOUT) return;
    for (auto& [index, seat] : fight.seats)
        if (seat.isPlaying && !seat.decision) return Leave(session, fight, seat);
}

// A reported win is believed against a bot, and if the opponent has left early or confirms the defeat, by the result or
// by the state of their creatures. It also needs enough time. Otherwise the fight counts for nothing, like a friendly
// one.
void HearResult(Session& session, const PVPBattleEndCS& report) {
    Fight* fight = FindFight(session);
    if (!fight) return;
    Fight::Seat& own = *fight->Find(session.player.info.id);
    if (!own.isReady || fight->HasSeveralPlayers())  // the server ends fights of several players
        return session.Error("这场架早就打完了。");
    session.Reply();
    if (own.result) return;  // has been counted
    own.result = report.result == WON ? WON : LOST;
    const auto hasLost = [&](const auto& entry) {
        const Fight::Seat& seat = entry.second;
        const bool isBot = !seat.isPlaying && !seat.result;
        return &seat == &own || isBot || seat.result == LOST || fight->IsBeaten(seat);
    };
    const bool counts =
        own.result != WON || (std::ranges::all_of(fight->seats, hasLost) && HadTimeToWin(session.player));
    Finish(session.server, session.player, counts ? fight->kind : FRIENDLY, own.result);
}

}  // namespace

void BeginFight(Server& server, const std::string& name, const PVPGetBattleSC& battle, PvpKind kind) {
    const int64_t now = Clock::UnixMs();
    Fight fight{.kind = kind, .battle = battle, .since = now, .heard = now};
    int number = 0;
    for (const PVPTeam& team : battle.teams) {
        ++number;
        for (const PVPPlayer& player : team.players) {
            Fight::Seat& seat = fight.seats[player.battleIndex];
            seat.player = player;
            seat.team = number;
            seat.isPlaying = server.FindPlayer(player.playerId);
            if (!player.defCards.empty()) seat.present = player.defCards[0].id;
        }
    }
    // Tests begin a fight while the players of another one are still leaving it, hence the lock.
    server.WithLock([&] {
        auto& open = server.Edit<Fights>().open;
        std::erase_if(open, [](auto& entry) {  // removes fights that nobody has joined, or in which nobody is left
            return IsJoinTimeOver(entry.second) &&
                   entry.second.All([](const Fight::Seat& seat) { return !seat.isConnected; });
        });
        open[name] = std::move(fight);
    });
}

// Returns the player's seat in this fight if they still have to play there, else null.
static const Fight::Seat* FindSeat(const Fight& fight, PlayerId playerId) {
    for (const auto& [index, seat] : fight.seats)
        if (seat.player.playerId == playerId && seat.isPlaying && !seat.result &&
            (seat.isReady || !IsJoinTimeOver(fight)))
            return &seat;
    return nullptr;
}
bool IsFighting(const Server& server, PlayerId playerId) {
    return std::ranges::any_of(server.Get<Fights>().open,
                               [=](const auto& entry) { return FindSeat(entry.second, playerId) != nullptr; });
}
bool CallOffFight(Server& server, PlayerId playerId) {
    const auto count = std::erase_if(server.Edit<Fights>().open, [=](const auto& entry) {
        const Fight::Seat* own = FindSeat(entry.second, playerId);
        const auto isAbsentMate = [=](const Fight::Seat& seat) { return !seat.isConnected && seat.team == own->team; };
        return own && entry.second.All(isAbsentMate);
    });
    return count > 0 || !IsFighting(server, playerId);
}

SERVER_HANDLERS(live_fights) {
    router.OnLeaveFight(&LeaveFight);
    router.OnFight<PVPGetBattleCS>([](Session& session) {
        if (const Fight* fight = FindFight(session)) session.Reply(fight->battle);
    });
    router.OnFight<PVPReadyCS>([](Session& session, const PVPReadyCS& request) {
        Fight* fight = FindFight(session);
        if (!fight) return;
        Fight::Seat& own = *fight->Find(session.player.info.id);
        if (!own.isPlaying) {  // the battle is on the screen by now, and can be left with a result
            SendResult(session.server, session.player, fight->kind, LOST);
            session.Commit();
            return session.Error("他们没等到你，先开打了。");
        }
        own.countsPractice = request.countsPractice;
        if (!std::exchange(own.isReady, true)) Begin(session, *fight);
    });
    router.OnFight<PVPHeartBeatCS>([](Session& session) {
        session.Reply();
        Fight* fight = FindOpenFight(session);
        const Fight::Seat* own = fight ? fight->Find(session.player.info.id) : nullptr;
        if (own && own->isPlaying && own->isReady) WaitForOthers(session, *fight);
    });

    // A decision, or the end of a turn. The answers come from SendDecisions, once all players have sent theirs.
    router.OnFight<PVPActionCS>([](Session& session, const PVPActionCS& request) {
        Fight* found = FindFight(session);
        if (!found) return;
        Fight& fight = *found;
        Fight::Seat* own = fight.Find(session.player.info.id);
        if (!own->isPlaying) return session.Reply();  // the server plays on
        const bool isFirst = fight.All([](const Fight::Seat& seat) { return !seat.decision || seat.hasLeftEarly; });
        if (isFirst) fight.since = Clock::UnixMs();
        own->decision = PVPAction{.type = request.type,
                                  .actionBattleIndex = own->player.battleIndex,
                                  .skillId = request.skillId,
                                  .targetBattleIndex = request.targetBattleIndex,
                                  .cardId = request.cardId};
        auto& targets = own->decision->targetBattleIndexes;
        for (const auto& [index, seat] : fight.seats)  // each target once, even if the client repeats it
            if (std::ranges::count(request.targetBattleIndexes, index)) targets.push_back(index);
        const int type = GetTargetType(request.skillId);
        if ((type == AN_ENEMY || type == SELF) && targets.size() > 1) targets.resize(1);  // clients would hit them all
        session.Reply();
        own->outcome = GetOutcome(fight, request);
        ApplyReport(fight, *own, request);
        if (request.cardId) own->present = request.cardId;
        SendDecisions(session, fight);
    });

    // Chat phrases, sent to everybody in the fight. In the valley for two they come by HTTP, and only the sender gets
    // them back.
    router.OnFight<PVPChatCS>([](Session& session, const PVPChatCS& said) {
        constexpr int64_t MIN_PHRASE_INTERVAL = 1000;  // clients leave longer pauses
        Fight* fight = FindFight(session);
        if (!fight) return;
        Fight::Seat& own = *fight->Find(session.player.info.id);
        if (std::abs(Clock::UnixMs() - own.spoke) < MIN_PHRASE_INTERVAL) return;  // a flood would hold up the decisions
        own.spoke = Clock::UnixMs();
        session.Broadcast(PVPChatSC{.type = said.type, .index = own.player.battleIndex});
    });
    router.On<PVPChatCS>([](Session& session, const PVPChatCS& said) {
        session.Reply(PVPChatSC{.type = said.type, .index = said.index});
    });

    router.OnFight(&HearResult);
}
