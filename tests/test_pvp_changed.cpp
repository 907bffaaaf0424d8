// Live fights against a player with a modified client.
#include <ctime>

#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Eventually.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "LiveFights.h"
#include "MatchType.h"
#include "Pvp.h"
#include "Tasks.h"
#include "TcpLcClient.h"
#include "TcpLcMgr.h"
#include "TestClient.h"
#include "XwMatchWindow.h"
#include "XwRealPvpWindow.h"
#include "game_session.h"
#include "live_fight.h"
#include "live_fight_matching.h"
#include "named_creatures.h"
#include "team_party.h"
#include "two_player_team_pvp.h"

namespace {

struct Tampering {
    std::string name;
    int match;
    PvpKind kind;
    // The number of targets in each decision of the modified client, and the wins that the player gets: none if the
    // modified client doesn't confirm its defeat.
    int targets, wins;
};
constexpr int TOO_MANY_TARGETS = 400'000;
const Tampering TAMPERINGS[] = {
    {"one against one", MatchType::REAL, REAL, 1, 0},
    {"free-for-all", MatchType::ROYAL, ROYAL, 100, 0},
    {"one against one, with oversized messages", MatchType::REAL, REAL, TOO_MANY_TARGETS, 1}};

// Sends the same move whatever the server asks for, even if that is the next creature or the end of a turn. Sends chat
// lines all the time.
struct ModifiedClient {
    ModifiedClient(TestServer& server, const Tampering& foul) : client(server, server.GetPlayer("changed")) {
        constexpr int WEAK = 5;
        server.CreateAvatar(client.player, "石榴", "VN2_Hero_Du");
        GiveTeam(server, client.player, WEAK, {TeamType::E_TYPE_REAL_PVP, TeamType::E_TYPE_RoYAL});
        client.LogIn();
        client.Ask(PVPRequestMatchCS{.type = foul.match});
        decision = {.type = 1, .skillId = client.player.cards[0].skills[0].skillId};
        decision.targetBattleIndexes.assign(size_t(foul.targets), 1);
    }
    void Step() {
        for (const Frames::Record& reply : client.Ask(HeartBeatCS{})) {
            if (reply.msgId != PVPMatchResultSC::MESSAGE) continue;
            const auto found = rec::Decode<PVPMatchResultSC>(reply.body);
            connection.Connect("127.0.0.1", found.port);
            connection.Send(PVPLoginCS{.token = found.token});
        }
        while (const auto heard = connection.Receive())
            if (heard->msgType == PVPReadySC::MESSAGE || heard->msgType == PVPRoundActionsSC::MESSAGE)
                connection.Send(decision);
        for (int i = 0; i < 300; ++i) {
            connection.Send(PVPChatCS{.type = 1});
            connection.Send(PVPReadyCS{.isReady = true});
        }
        // Wait until the server has handled everything, so that this takes no game time even on a busy machine, and the
        // modified client's own messages don't pile up.
        CHECK(Eventually([&] {
            const auto [port, sent, received] = connection.GetSocket().GetTraffic();
            return !port || connection.IsLost() || client.server.IsIdle(sent, received);
        }));
    }
    TestClient client;
    TcpLcClient connection;
    PVPActionCS decision;
};

void Join(TcpLcClient& connection, TestServer& server, Player& player, const std::string& fight) {
    connection.Connect("127.0.0.1", server.GetFightPort());
    connection.Send(PVPLoginCS{.token = server.MakeFightToken(player, fight)});
    connection.Send(PVPGetBattleCS{});
    connection.Send(PVPReadyCS{.isReady = true});
}
// Waits for this message. Returns false if the server refuses the request with that id.
bool Hears(TcpLcClient& connection, int message) {
    std::optional<MsgNode> heard;
    CHECK(Eventually([&] { return (heard = connection.Receive()) && heard->msgType == message; }), message);
    return heard && heard->retCode == 0;
}

// Returns the next message of this type.
template <rec::Message T>
T WaitFor(TcpLcClient& connection) {
    std::optional<MsgNode> heard;
    CHECK(Eventually([&] { return (heard = connection.Receive()) && heard->msgType == T::MESSAGE; }), T::MESSAGE);
    return heard ? heard->Read<T>() : T();
}

// Two players in a live fight, each with a client that sends what the test wants.
struct TwoClients {
    TwoClients() {
        for (Player* player : {&own, &other}) {
            server.CreateAvatar(*player, "石榴", "VN2_Hero_Du");
            GiveTeam(server, *player, 30);
            fight.teams.push_back({.players = {DescribeSide(server, *player, ROYAL, player->cards)}});
            fight.teams.back().players[0].battleIndex = int(fight.teams.size());
        }
    }
    void Begin(const std::string& name, PvpKind kind) {
        BeginFight(server, name, fight, kind);
        Join(connections[0], server, own, name);
        Join(connections[1], server, other, name);
        for (TcpLcClient& connection : connections) CHECK(Hears(connection, PVPReadySC::MESSAGE));
    }
    // Sends a decision of each player, and waits until the server has handled both.
    void Send(const PVPActionCS& first, const PVPActionCS& second) {
        connections[0].Send(first);
        CHECK(Hears(connections[0], PVPActionCS::MESSAGE));
        connections[1].Send(second);
        CHECK(Hears(connections[1], PVPActionCS::MESSAGE));
        server.WithLock([] {});
    }
    void Send(const PVPActionCS& both) { Send(both, both); }
    rec::List<PVPRoundState> Describe(size_t player, int health) const {  // the same health for all creatures
        rec::List<PVPRoundState> states;
        for (const Card& card : fight.teams[player].players[0].defCards)
            states.push_back({.cardId = card.id, .hp = health});
        return states;
    }
    PvpSeasons::Season GetSeason(Player& player, PvpKind kind) {
        PvpSeasons::Season season;
        server.WithLock([&] { season = ::GetSeason(player, kind); });
        return season;
    }
    bool WaitUntilFightEnds(const Player& player) {
        bool isFighting = true;
        return Eventually([&] {
            server.WithLock([&] { isFighting = IsFighting(server, player.info.id); });
            return !isFighting;
        });
    }
    TestServer server;
    Player &own = server.GetPlayer("own"), &other = server.GetPlayer("other");
    PVPGetBattleSC fight;
    TcpLcClient connections[2];
};

constexpr int MOVE = 1, TURN_END = 3;

}  // namespace

TEST_EACH("A live fight reaches its result whatever a modified client sends, and isn't lost by that", TAMPERINGS,
          const Tampering& foul) {
    Clock::Set(Clock::UtcNow());  // no timeouts, even on a busy machine
    Fighter game({3, 6});
    ModifiedClient other(game.server, foul);
    if (foul.kind == ROYAL) game.Open("XwRoyalMatch");
    else {
        XwRealPvpWindow::Create();
        game.Settle();
    }
    game.TapText("PVP_SEARCH");
    game.Poll();
    game.FightUntil([&] {
        other.Step();
        return game.ShowsText("BATTLE_RS_BACK");
    });
    game.Poll();
    const PvpSeasons::Season& season = GetSeason(game.player, foul.kind);
    CHECK_EQ(season.wins, foul.wins);
    CHECK_EQ(season.fights, foul.wins);
    game.FightToTheEnd();
    Clock::Release();
}

TEST("An opponent who takes long for each decision doesn't make the player's client give up a live fight") {
    constexpr float DELAY = 54;  // seconds: 10 in which the player can choose, and 44 of the opponent's 45
    Clock::Set(Clock::UtcNow());
    Fighter game({3});
    Player& other = game.server.GetPlayer("changed");
    game.server.CreateAvatar(other, "石榴", "VN2_Hero_Du");
    GiveTeam(game.server, other, 45);
    PVPGetBattleSC fight;
    for (Player* player : {&game.player, &other}) {
        fight.teams.push_back({.players = {DescribeSide(game.server, *player, REAL, player->cards)}});
        fight.teams.back().players[0].battleIndex = int(fight.teams.size());
    }
    BeginFight(game.server, "slow", fight);
    TcpLcClient connection;
    Join(connection, game.server, other, "slow");
    TcpLcMgr::LuanchTcpLC("127.0.0.1", game.server.GetFightPort(), game.server.MakeFightToken(game.player, "slow"));
    XwMatchWindow::GoBattle(fight, false, false);
    for (int i = 0; i < 4; ++i) {
        game.Wait(DELAY);
        CHECK(Fighter::InBattle(), i);
        connection.Send(PVPActionCS{.type = XwBattleActionType::DO_NOTHING});
        CHECK(Hears(connection, PVPActionCS::MESSAGE));
    }
    connection.Close();
    game.FightToTheEnd();
    CHECK_EQ(GetSeason(game.player, REAL).wins, 1);
    Clock::Release();
}

TEST("A teammate who is sent away while the captain searches isn't taken into the captain's fight") {
    TestServer server;
    TestClient captain{server, server.GetPlayer("captain")}, mate{server, server.GetPlayer("mate")},
        other{server, server.GetPlayer("other")};  // while another player is online, searches take a while
    for (TestClient* one : {&captain, &mate, &other}) {
        server.CreateAvatar(one->player, "石榴", "VN2_Hero_Du");
        GiveTeam(server, one->player, 60, {TeamType::E_TYPE_TEAM_PVP});
        EndStory(one->player);
        one->LogIn();
    }
    TcpLcClient connection;
    for (const bool isFighting : {false, true}) {  // the captain may be in another fight during the search
        captain.Ask(Team2PInfoCS{});
        captain.Ask(Team2PInviteCS{.id = mate.player.info.id});
        mate.Ask(TeamAcceptInvitedCS{.id = captain.player.info.id});
        mate.Ask(Team2PReadyCS{.ready = true});
        if (isFighting) {
            BeginFight(server, "other", {.teams = {{.players = {{.playerId = captain.player.info.id}}}}}, FRIENDLY);
            Join(connection, server, captain.player, "other");
            CHECK(Hears(connection, PVPReadySC::MESSAGE));
        }
        captain.Ask(PVPRequestMultiMatchCS{});
        CHECK(IsSearching(captain.player, TEAM));
        captain.Ask(Team2PKickOffCS{.id = mate.player.info.id});  // the game refuses this while the teammate is ready
        CHECK(!IsSearching(captain.player, TEAM), isFighting);
    }
}

TEST("A player who is ready for a fight of two pairs can't search for another fight alone") {
    TestServer server;
    TestClient captain{server, server.GetPlayer("captain")}, mate{server, server.GetPlayer("mate")};
    for (TestClient* one : {&captain, &mate}) {
        server.CreateAvatar(one->player, "石榴", "VN2_Hero_Du");
        GiveTeam(server, one->player, 60, {TeamType::E_TYPE_TEAM_PVP, TeamType::E_TYPE_REAL_PVP});
        EndStory(one->player);
        one->LogIn();
    }
    captain.Ask(Team2PInfoCS{});
    captain.Ask(Team2PInviteCS{.id = mate.player.info.id});
    mate.Ask(TeamAcceptInvitedCS{.id = captain.player.info.id});
    for (const bool isReady : {true, false}) {
        mate.Ask(Team2PReadyCS{.ready = isReady});
        mate.Ask(PVPRequestMatchCS{});
        CHECK_EQ(IsSearching(mate.player, REAL), !isReady);
    }
}

TEST("In a free-for-all, a player wins by kills that the other clients confirm, and not by invented ones") {
    TestServer server;
    Player &own = server.GetPlayer("own"), &other = server.GetPlayer("other");
    PVPGetBattleSC fight{.dmScores = {30, 10, -5, -15}};
    for (Player* player : {&own, &other}) {
        server.CreateAvatar(*player, "石榴", "VN2_Hero_Du");
        GiveTeam(server, *player, 30);
        fight.teams.push_back({.players = {DescribeSide(server, *player, ROYAL, player->cards)}});
    }
    fight.teams.push_back({.players = {DescribeSide(server, Bots()[0].id, ROYAL, 20, 1)}});
    for (int i = 0; i < 3; ++i) fight.teams[size_t(i)].players[0].battleIndex = i + 1;
    const CreatureId bots = fight.teams[2].players[0].defCards[0].id;
    const PVPActionCS nothing{.type = 3}, kill{.type = 3,
                                               .killed = {{.killerBattleIndex = 2, .targetCardId = int(bots)}},
                                               .targetState = {{.cardId = bots}}};
    for (const bool isTrue : {false, true}) {
        const std::string name = isTrue ? "true" : "invented";
        BeginFight(server, name, fight, ROYAL);
        TcpLcClient connections[2];
        Join(connections[0], server, own, name);
        Join(connections[1], server, other, name);
        connections[0].Send(isTrue ? kill : nothing);
        connections[1].Send(kill);
        CHECK(Eventually([&] {
            bool isFighting = true;
            server.WithLock([&] { isFighting = IsFighting(server, own.info.id); });
            return !isFighting;
        }));
        server.WithLock([&] {
            CHECK_EQ(GetSeason(other, ROYAL).wins, int(isTrue));
            CHECK_EQ(GetSeason(own, ROYAL).fights, int(isTrue));
        });
    }
}

TEST("Victories in live fights count only as far as there was time for them") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    TestServer server;
    Player& player = server.GetPlayer("changed");
    server.CreateAvatar(player, "石榴", "VN2_Hero_Du");
    GiveTeam(server, player, 30);
    for (int i = 0; i < 20; ++i) {
        PVPPlayer own = DescribeSide(server, player, REAL, player.cards),
                  bot = DescribeSide(server, 900001, REAL, 5, 1);
        own.battleIndex = 1;
        bot.battleIndex = 2;
        const std::string name = std::to_string(i);
        BeginFight(server, name, {.teams = {{.players = {own}}, {.players = {bot}}}});
        TcpLcClient connection;
        Join(connection, server, player, name);
        connection.Send(PVPBattleEndCS{.result = 1});
        CHECK(Eventually([&] {
            const auto heard = connection.Receive();
            return heard && heard->msgType == PVPBattleEndCS::MESSAGE;
        }));
    }
    server.WithLock([&] { CHECK_EQ(player.Get<Battles>().wins[REAL], 12); });
}

TEST("Requests don't take longer after a player has searched for hundreds of fights without joining any") {
    const FakeClock noon(DateTime(2026, 5, 1, 12));
    TestServer server;
    TestClient client{server, server.GetPlayer("changed")};
    server.CreateAvatar(client.player, "石榴", "VN2_Hero_Du");
    GiveTeam(server, client.player, 30, {TeamType::E_TYPE_RoYAL});
    client.LogIn();
    const auto measure = [&](int searches) {  // processor time
        const std::clock_t start = std::clock();
        for (int i = 0; i < searches; ++i) client.Ask(PVPRequestMatchCS{.type = MatchType::ROYAL});
        return std::clock() - start;
    };
    const auto first = measure(100);
    measure(500);
    const auto last = measure(100);
    CHECK(last < 5 * first, first, last);
}

TEST("The loser of a live fight can't claim the victory once the winner has left") {
    TwoClients two;
    two.Begin("duel", REAL);
    two.Send({.type = TURN_END, .selfState = two.Describe(0, 9)}, {.type = TURN_END, .selfState = two.Describe(1, 9)});
    CHECK(Hears(two.connections[1], PVPRoundActionsSC::MESSAGE));
    two.connections[0].Send(PVPBattleEndCS{.result = 1});
    CHECK(Hears(two.connections[0], PVPBattleEndCS::MESSAGE));
    two.connections[0].Close();
    two.connections[1].Send(PVPActionCS{.type = TURN_END, .targetState = two.Describe(0, 0)});
    CHECK(Hears(two.connections[1], PVPRoundActionsSC::MESSAGE));  // the server plays on for the winner
    two.connections[1].Send(PVPActionCS{.type = TURN_END, .targetState = two.Describe(0, 0)});
    two.connections[1].Send(PVPBattleEndCS{.result = 1});
    CHECK(Hears(two.connections[1], PVPBattleEndCS::MESSAGE));
    CHECK_EQ(two.GetSeason(two.other, REAL).wins, 0);
}

TEST("After a fight of two, the result is sent first, and then the new score") {
    constexpr int RESULT = 1904, SCORE = 1911, YARD = 1721;
    for (const auto& [kind, score] : {std::pair(REAL, SCORE), std::pair(GYM, YARD)}) {
        TwoClients two;
        two.Begin("duel", kind);
        two.connections[0].Send(PVPBattleEndCS{.result = 2});
        CHECK(Hears(two.connections[0], PVPBattleEndCS::MESSAGE));
        std::vector<int> sent;
        two.server.WithLock([&] {
            for (const Frames::Record& record : two.own.outbox)
                if (record.msgId == RESULT || record.msgId == score) sent.push_back(record.msgId);
        });
        CHECK(sent == std::vector{RESULT, score}, score);
    }
}

TEST("In fights of several players, a single report doesn't end the fight while its sender leads") {
    for (const PvpKind kind : {ROYAL, LAST_STANDING, TEAM}) {
        TwoClients two;
        two.Begin("several", kind);
        const CreatureId beaten = two.fight.teams[0].players[0].defCards[0].id;
        two.Send({.type = TURN_END,
                  .killed = {{.killerBattleIndex = 2, .targetCardId = int(beaten)}},
                  .selfState = {{.cardId = beaten}}});
        two.Send({.type = MOVE}, {.type = MOVE, .selfState = two.Describe(1, 0)});
        two.Send({.type = TURN_END, .selfState = {{.cardId = beaten}}});
        CHECK_EQ(two.GetSeason(two.own, kind).fights, 0, int(kind));
    }
}

TEST("A modified client can neither keep another player's partner from acting nor hit a whole pair with one move") {
    constexpr int USE_SKILL = 1, CHANGE_VN = 2, REPLACEMENT = -2;
    TwoClients two;
    PVPPlayer partner = DescribeSide(two.server, Bots()[0].id, TEAM, 20, 2);
    partner.battleIndex = 3;
    partner.defCards[1].skills.clear();
    two.fight.teams[0].players.push_back(partner);
    const PVPActionCS move{
        .type = USE_SKILL, .skillId = two.other.cards[0].skills[0].skillId, .targetBattleIndexes = {1, 3}},
        wrongCreature{.type = USE_SKILL, .targetState = {{.cardId = partner.defCards[1].id, .hp = 9}}};
    const std::vector<PVPActionCS> tricks[] = {
        {{.type = TURN_END}, move}, {{.type = CHANGE_VN, .skillId = REPLACEMENT}}, {wrongCreature}};
    two.Begin("pairs", TEAM);
    for (const auto& trick : tricks) {
        for (const PVPActionCS& decision : trick) two.connections[1].Send(decision);
        for (size_t i = 0; i < trick.size(); ++i) CHECK(Hears(two.connections[1], PVPActionCS::MESSAGE));
        two.connections[0].Send(PVPActionCS{.type = USE_SKILL});
        std::optional<MsgNode> heard;
        CHECK(Eventually(
            [&] { return (heard = two.connections[0].Receive()) && heard->msgType == PVPRoundActionsSC::MESSAGE; }));
        const auto actions = heard->Read<PVPRoundActionsSC>().actions;
        CHECK_EQ(actions.at(2).type, USE_SKILL, &trick - tricks);
        CHECK(actions.at(1).targetBattleIndexes.size() < 2);
    }
}

TEST("In fights of several players, a creature that all clients report as fainted can't fight on") {
    for (const PvpKind kind : {ROYAL, LAST_STANDING, TEAM}) {
        TwoClients two;
        two.Begin("several", kind);
        rec::List<PVPRoundState> contradiction = two.Describe(1, 100);
        for (const PVPRoundState& state : two.Describe(1, 0)) contradiction.push_back(state);
        two.Send({.type = TURN_END, .targetState = two.Describe(1, 0)}, {.type = TURN_END, .selfState = contradiction});
        CHECK_EQ(two.GetSeason(two.own, kind).wins, 1, int(kind));
    }
}

TEST("Players can leave a fight of several that they have won, although a modified client holds up the result") {
    for (const PvpKind kind : {ROYAL, LAST_STANDING, TEAM})
        for (const bool isDenied : {false, true}) {
            TwoClients two;
            if (kind == LAST_STANDING) {
                PVPPlayer bot = DescribeSide(two.server, Bots()[0].id, kind, 20, 1);
                bot.battleIndex = 3;
                two.fight.teams.push_back({.players = {bot}});
            }
            two.Begin("won", kind);
            if (kind == LAST_STANDING) {  // clients report nothing more of a player who was beaten earlier
                two.Send({.type = TURN_END, .targetState = two.Describe(2, 0)});
                two.Send({.type = MOVE});
            }
            two.connections[0].Send(PVPActionCS{.type = TURN_END, .targetState = two.Describe(1, 0)});
            CHECK(Hears(two.connections[0], PVPActionCS::MESSAGE));
            two.connections[0].Close();
            CHECK(two.WaitUntilFightEnds(two.own));
            if (isDenied) two.connections[1].Send(PVPActionCS{.type = TURN_END});
            else two.connections[1].Close();
            CHECK(two.WaitUntilFightEnds(two.other));
            CHECK_EQ(two.GetSeason(two.own, kind).wins, int(!isDenied), int(kind));
            CHECK_EQ(two.GetSeason(two.own, kind).fights, int(!isDenied), int(kind));
            CHECK_EQ(two.GetSeason(two.other, kind).wins, 0, int(kind));
        }
}

TEST("Other clients may leave LAST_STANDING when the player is beaten, but not before, unless they leave only bots") {
    constexpr struct {
        int health, gain;
        bool isLastPlayer, isRunaway;
    } CASES[] = {{0, -5, false, false}, {9, -10, false, true}, {9, -5, true, false}};
    for (const auto& [health, gain, isLastPlayer, isRunaway] : CASES) {
        TwoClients two;
        PVPPlayer bot = DescribeSide(two.server, Bots()[0].id, LAST_STANDING, 20, 1);
        bot.battleIndex = 3;
        two.fight.teams.push_back({.players = {bot}});
        two.fight.dmScores = {30, 10, -5, -15};
        two.Begin("last", LAST_STANDING);
        two.Send({.type = MOVE});
        if (isLastPlayer) two.connections[0].Close();
        if (isLastPlayer) CHECK(two.WaitUntilFightEnds(two.own));
        two.connections[1].Close();
        CHECK(two.WaitUntilFightEnds(two.other));
        if (!isLastPlayer) {
            two.connections[0].Send(PVPActionCS{.type = TURN_END, .targetState = two.Describe(1, health)});
            CHECK(Hears(two.connections[0], PVPOfflineSC::MESSAGE));
            CHECK(Hears(two.connections[0], PVPRoundActionsSC::MESSAGE));
            // The client has removed that player, and doesn't report their creatures any more.
            two.connections[0].Send(PVPActionCS{.type = TURN_END, .targetState = two.Describe(2, 0)});
            CHECK(two.WaitUntilFightEnds(two.own));
            CHECK_EQ(two.GetSeason(two.own, LAST_STANDING).wins, 1);
        }
        const PvpSeasons::Season season = two.GetSeason(two.other, LAST_STANDING);
        CHECK_EQ(season.score, PvpSeasons::GetInitialScore(LAST_STANDING) + gain, health);
        two.server.WithLock([&] { CHECK_EQ(two.other.Get<Runaway>().until > 0, isRunaway); });
    }
}

TEST("Practised moves and pieces count in a live fight only if all clients in it compute them") {
    for (const bool isOther : {false, true}) {  // whether another client takes part
        TwoClients two;
        BeginFight(two.server, "practice", two.fight, REAL);
        for (TcpLcClient& connection : two.connections) {
            const bool isFirst = &connection == two.connections;
            connection.Connect("127.0.0.1", two.server.GetFightPort());
            connection.Send(PVPLoginCS{.token = two.server.MakeFightToken(isFirst ? two.own : two.other, "practice")});
            connection.Send(PVPReadyCS{.isReady = true, .countsPractice = isFirst || !isOther});
        }
        for (TcpLcClient& connection : two.connections)
            CHECK_EQ(WaitFor<PVPReadySC>(connection).countsPractice, !isOther);
    }
}

TEST("If a client names no next creature in a fight of several, the server brings in the same one for all") {
    TwoClients two;
    two.Begin("open", ROYAL);
    two.Send({.type = MOVE});
    PVPActionCS own{.type = TURN_END, .selfState = two.Describe(0, 9), .targetState = two.Describe(1, 9)},
        other{.type = TURN_END, .selfState = two.Describe(1, 9), .targetState = two.Describe(0, 9)};
    own.selfState[0].hp = other.targetState[0].hp = 0;
    two.Send(own, other);
    const auto actions = WaitFor<PVPRoundActionsSC>(two.connections[0]).actions;
    CHECK_EQ(actions.at(0).cardId, two.fight.teams[0].players[0].defCards[1].id);
    CHECK_EQ(actions.at(1).cardId, 0);  // this player's creature still stands
}

TEST("A player who comes too late for a live fight gets a result, with which other clients leave the battle") {
    const DateTime noon(2026, 5, 1, 12);
    for (const PvpKind kind : {REAL, ROYAL, TEAM}) {
        const FakeClock clock(noon);
        TwoClients two;
        BeginFight(two.server, "late", two.fight, kind);
        Join(two.connections[0], two.server, two.own, "late");
        for (int second = 0; second <= 30; second += 5) {
            FakeClock::Set(noon.AddSeconds(second));
            two.connections[0].Send(PVPHeartBeatCS{});
            CHECK(Hears(two.connections[0], PVPHeartBeatCS::MESSAGE));
        }
        two.server.WithLock([&] { two.other.outbox.clear(); });
        Join(two.connections[1], two.server, two.other, "late");
        CHECK(!Hears(two.connections[1], PVPReadySC::MESSAGE));
        two.server.WithLock([&] {
            const int result = kind == REAL ? PVPBattleResult::MESSAGE : PVPBattleResult2::MESSAGE;
            CHECK_EQ(std::ranges::count(two.other.outbox, result, &Frames::Record::msgId), 1, int(kind));
        });
    }
}

TEST("The server, too, requires nine creatures for fights on the peak") {
    TestServer server;
    TestClient client{server, server.player};
    client.LogIn();
    client.player.cards.clear();
    std::string places;
    for (int count = 1; count <= 9; ++count) {
        client.player.cards.push_back(MakeCreature(server, Named::LEAFWRAP, 30));
        places += std::to_string(client.player.cards.back().id) + ",";
        client.player.formations = {{.type = TeamType::E_TYPE_PREAK, .info = places}};
        const auto replies = client.Ask(PVPRequestMatchCS{.type = MatchType::PEAK});
        CHECK_EQ(FindRow(replies, &Frames::Record::msgId, PVPRequestMatchCS::MESSAGE)->code == 0, count == 9);
    }
}

TEST("A decision sent before a live fight begins doesn't shorten the others' time") {
    const DateTime noon(2026, 5, 1, 12);
    const FakeClock clock(noon);
    TwoClients two;
    BeginFight(two.server, "early", two.fight, LAST_STANDING);
    auto& [early, other] = two.connections;
    early.Connect("127.0.0.1", two.server.GetFightPort());
    early.Send(PVPLoginCS{.token = two.server.MakeFightToken(two.own, "early")});
    early.Send(PVPActionCS{.type = MOVE});
    Join(other, two.server, two.other, "early");
    other.Send(PVPHeartBeatCS{});
    CHECK(Hears(other, PVPHeartBeatCS::MESSAGE));  // by then the server knows that this player is ready
    for (int second = 0; second <= 60; second += 5) {
        FakeClock::Set(noon.AddSeconds(second));
        if (second == 20) early.Send(PVPReadyCS{.isReady = true});
        early.Send(PVPHeartBeatCS{});
        CHECK(Hears(early, PVPHeartBeatCS::MESSAGE));
    }
    two.server.WithLock([&] { CHECK(IsFighting(two.server, two.other.info.id)); });
}

TEST("When a player leaves LAST_STANDING in the middle of a turn, the others still have time to watch it") {
    const DateTime noon(2026, 5, 1, 12);
    const FakeClock clock(noon);
    TwoClients two;
    Player& guest = two.server.GetPlayer("guest");
    two.server.CreateAvatar(guest, "核桃", "VN2_Hero_Du");
    two.fight.teams.push_back({.players = {DescribeSide(two.server, guest, LAST_STANDING, two.own.cards)}});
    two.fight.teams.back().players[0].battleIndex = 3;
    BeginFight(two.server, "middle", two.fight, LAST_STANDING);
    TcpLcClient leaving;
    Join(leaving, two.server, guest, "middle");
    Join(two.connections[0], two.server, two.own, "middle");
    Join(two.connections[1], two.server, two.other, "middle");
    CHECK(Hears(leaving, PVPReadySC::MESSAGE));
    leaving.Send(PVPActionCS{.type = MOVE});
    CHECK(Hears(leaving, PVPActionCS::MESSAGE));
    two.Send({.type = MOVE});
    leaving.Close();
    CHECK(two.WaitUntilFightEnds(guest));
    for (int second = 0; second <= 60; second += 5) {
        FakeClock::Set(noon.AddSeconds(second));
        if (second == 30) two.connections[0].Send(PVPActionCS{.type = TURN_END});
        two.connections[0].Send(PVPHeartBeatCS{});
        CHECK(Hears(two.connections[0], PVPHeartBeatCS::MESSAGE));
    }
    two.server.WithLock([&] { CHECK(IsFighting(two.server, two.other.info.id)); });
}

TEST("A live fight is removed once all players have left, whatever they reported") {
    struct {
        int type, players;
        bool isComplete;  // else a third player hasn't arrived
    } constexpr CASES[] = {{MOVE, 1, true}, {MOVE, 2, true}, {TURN_END, 2, false}};
    const DateTime noon(2026, 5, 1, 12);
    for (const auto& [type, players, isComplete] : CASES) {
        const FakeClock clock(noon);
        TwoClients two;
        if (players < 2) two.fight.teams.pop_back();
        two.fight.teams.push_back({.players = {DescribeSide(two.server, Bots()[0].id, ROYAL, 20, 1)}});
        two.fight.teams.back().players[0].battleIndex = 3;
        if (!isComplete) {
            Player& absent = two.server.GetPlayer("absent");
            two.server.CreateAvatar(absent, "石榴", "VN2_Hero_Du");
            two.fight.teams.push_back({.players = {{.playerId = absent.info.id, .battleIndex = 4}}});
        }
        BeginFight(two.server, "left", two.fight, LAST_STANDING);
        for (int i = 0; i < players; ++i) {
            TcpLcClient& connection = two.connections[i];
            Join(connection, two.server, i ? two.other : two.own, "left");
            connection.Send(PVPActionCS{.type = type, .selfState = two.Describe(size_t(i), 0)});
            CHECK(Hears(connection, PVPActionCS::MESSAGE));
        }
        for (TcpLcClient& connection : two.connections) connection.Close();
        for (const Player* player : {&two.own, &two.other}) CHECK(two.WaitUntilFightEnds(*player));
        FakeClock::Set(noon.AddSeconds(60));
        BeginFight(two.server, "next", two.fight, LAST_STANDING);
        TcpLcClient late;
        Join(late, two.server, two.own, "left");
        CHECK(!Hears(late, PVPGetBattleCS::MESSAGE), type, players);
    }
}
