// Real-time fights: readiness, turns and their ends, as they pass between the clients.
#include "Drops.h"
#include "Fights.h"
#include "Table.h"
#include "realtime_pvp_matching.h"

namespace {

enum ActionType { USE_SKILL = 1, CHANGE_VN, TURN_END };
constexpr int REPLACEMENT = -2;  // in place of a move: who stands there from now on

struct Fight {
    struct Seat {
        PVPPlayer player;
        bool isHuman = false, isReady = false;
        int64_t present = 0;  // the creature on the field, of those that the server plays
        std::optional<PVPAction> decision;
    };
    std::map<int, Seat> seats;  // by battle index

    Seat* Find(int playerId) {
        for (auto& [index, seat] : seats)
            if (seat.player.playerId == playerId) return &seat;
        return nullptr;
    }
    bool All(bool (*holds)(const Seat&)) const {
        return std::ranges::all_of(seats, [&](const auto& seat) { return !seat.second.isHuman || holds(seat.second); });
    }
};
struct Fights {
    std::map<std::string, Fight> open;
    static constexpr const char* NAME = "fights";
    template <class V>
    void Each(V&) {}
};

int GetHp(const rec::List<PVPRoundState>& states, int64_t card) {
    const auto state = std::ranges::find(states, card, &PVPRoundState::cardId);
    return state == states.end() ? 0 : state->hp;
}

// What the server does for its own: some move, and the next one who stands when one has fallen.
PVPAction Decide(Server& server, Fight::Seat& seat, const PVPActionCS& other) {
    PVPAction action{.type = other.type, .actionBattleIndex = seat.player.battleIndex};
    if (other.type == TURN_END) return action;
    if (other.type == CHANGE_VN && other.skillId == REPLACEMENT) {
        action.skillId = REPLACEMENT;
        if (GetHp(other.targetState, seat.present) > 0) return action;
        for (const Card& card : seat.player.defCards)
            if (GetHp(other.targetState, card.id) > 0) {
                action.cardId = seat.present = card.id;
                break;
            }
        return action;
    }
    const auto card = std::ranges::find(seat.player.defCards, seat.present, &Card::id);
    action.type = USE_SKILL;
    if (card != seat.player.defCards.end() && !card->skills.empty())
        action.skillId = card->skills[size_t(GetDice(server).Range(0, int(card->skills.size())))].skillId;
    return action;
}

}  // namespace

void BeginFight(Server& server, const std::string& name, const PVPGetBattleSC& battle) {
    Fight& fight = server.Get<Fights>().open[name] = {};
    for (const PVPTeam& team : battle.teams)
        for (const PVPPlayer& player : team.players) {
            Fight::Seat& seat = fight.seats[player.battleIndex];
            seat.player = player;
            seat.isHuman = server.FindPlayer(player.playerId);
            if (!player.defCards.empty()) seat.present = player.defCards[0].id;
        }
}

SERVER_ROWS(battle_online) {
    table.OnFight(ProtocolId::E_REAL_PVP_READY_TO_PLAY_10012, [](Session& session) {
        Fight& fight = session.server.Get<Fights>().open[session.GetFight()];
        Fight::Seat* own = fight.Find(session.player.info.id);
        if (!own) return session.Error("这场对战没有你的位置。");
        own->isReady = true;
        if (fight.All([](const Fight::Seat& seat) { return seat.isReady; }))
            session.Tell(ProtocolId::E_REAL_PVP_READY_TO_PLAY_10012, PVPLoginSC{});
    });

    // Once everybody has decided, everybody hears all of it.
    table.OnFight<PVPActionCS>(
        ProtocolId::E_REAL_PVP_ACTION_REQ_10013, [](Session& session, const PVPActionCS& request) {
            Fight& fight = session.server.Get<Fights>().open[session.GetFight()];
            Fight::Seat* own = fight.Find(session.player.info.id);
            if (!own) return session.Error("这场对战没有你的位置。");
            own->decision = PVPAction{.type = request.type,
                                      .actionBattleIndex = own->player.battleIndex,
                                      .skillId = request.skillId,
                                      .targetBattleIndex = request.targetBattleIndex,
                                      .cardId = request.cardId};
            session.Reply();
            if (!fight.All([](const Fight::Seat& seat) { return seat.decision.has_value(); })) return;
            PVPRoundActionsSC all;
            for (auto& [index, seat] : fight.seats) {
                all.actions.push_back(seat.isHuman ? *seat.decision : Decide(session.server, seat, request));
                seat.decision.reset();
            }
            session.Tell(ProtocolId::E_REAL_PVP_ACTION_LIST_10014, all);
        });

    table.OnFight<PVPBattleEndCS>(
        ProtocolId::E_REAL_PVP_BATTLE_END_10021, [](Session& session, const PVPBattleEndCS& report) {
            session.Reply();
            session.player.Push(ProtocolId::E_REAL_PVP_BATTLE_RESULT_1904, PVPBattleResult{.result = report.result});
        });
}
