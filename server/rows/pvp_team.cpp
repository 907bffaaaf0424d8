// Fights of two against two. The people of the valley come along when they are called.
#include "Drops.h"
#include "People.h"
#include "Pvp.h"
#include "Table.h"
#include "two_player_team_pvp.h"

namespace {

constexpr int LINE_UP = 7;
constexpr size_t CREATURES = 4;

struct Partner {
    int id = 0;
    enum { COMING, THERE, READY } state = COMING;  // he takes his time: who called him may think again
    static constexpr const char* NAME = "partner";
    template <class V>
    void Each(V&) {}
};

Team2PInfo Describe(const PVPPlayer& side, int left) {
    return {.rank = side.ranking,
            .score = side.score,
            .rankLevel = side.pvpLevel,
            .totalChallengeTimes = PvpSeasons::A_DAY,
            .remainingChallengeTimes = left,
            .winTimes = side.pvpWinStreak,
            .isSettlementTime = true,
            .model = side.modelName,
            .level = side.level,
            .formation = side.defCards,
            .id = side.playerId,
            .name = side.name,
            .icon = side.iconUrl};
}
PVPPlayer GetOwn(Player& player) { return DescribeSide(player, TEAM, GetLineUp(player, LINE_UP)); }
Team2PInfo DescribeOwn(Player& player) { return Describe(GetOwn(player), GetSeason(player, TEAM).GetLeft()); }
PVPPlayer GetPerson(Server& server, Player& player, int id) {
    return DescribeSide(server, id, TEAM, std::max(10, player.info.level), CREATURES);
}
Team2PJoinSC DescribeBoth(Server& server, Player& player) {
    return {.playerId = player.info.id,
            .mate = {DescribeOwn(player),
                     Describe(GetPerson(server, player, player.Get<Partner>().id), PvpSeasons::A_DAY)}};
}

void GetReady(Session& session) {
    Partner& partner = session.player.Get<Partner>();
    if (!partner.id || partner.state == Partner::READY) return;
    if (std::exchange(partner.state, partner.state == Partner::COMING ? Partner::THERE : Partner::READY) ==
        Partner::THERE)
        session.Push(ProtocolId::E_TEAM_PVP_PREPARE_251047, Team2PReadySC{.id = partner.id, .ready = true});
}

}  // namespace

void TellTeam(Server& server, Player& player) {
    Partner& partner = player.Get<Partner>();
    if (!partner.id) return;
    partner.state = Partner::COMING;
    player.Push(ProtocolId::E_TEAM_PVP_JOIN_SUCC_251044, DescribeBoth(server, player));
}

SERVER_ROWS(pvp_team) {
    using enum ProtocolId;
    table.After(&GetReady);
    table.On(E_TEAM_PVP_SEND_MYSELF_INFO_251041, [](Session& session) {
        session.player.Get<Partner>().id = 0;
        session.Reply(Team2PInfoSC{.info = DescribeOwn(session.player)});
    });
    table.On(E_TEAM_PVP_SEND_INVITE_LIST_251042, [](Session& session) {
        Team2PInviteListSC list;
        for (const Person& person : People())
            list.infos.push_back({.id = person.id,
                                  .name = person.name,
                                  .icon = person.model,
                                  .level = person.level,
                                  .score = ScoreOf(person, TEAM),
                                  .dailyTimes = PvpSeasons::A_DAY});
        session.Reply(list);
    });
    table.On<Team2PInviteCS>(E_TEAM_PVP_INVITE_FRIEND_251043, [](Session& session, const Team2PInviteCS& request) {
        if (!FindPerson(request.id)) return session.Error("没人应声。");
        session.player.Get<Partner>() = {.id = request.id};
        session.Reply();
        session.Push(E_TEAM_PVP_JOIN_SUCC_251044, DescribeBoth(session.server, session.player));
    });
    table.On(E_TEAM_PVP_CLOSE_PANEL_251045,
             [](Session& session) { session.Reply(Team2PExitSC{.id = session.player.info.id}); });
    table.On<Team2PKickOffCS>(E_TEAM_PVP_KICK_251046, [](Session& session, const Team2PKickOffCS& request) {
        session.player.Get<Partner>().id = 0;
        session.Reply(Team2PKickOffSC{.id = request.id});
    });
    table.On<Team2PReadyCS>(E_TEAM_PVP_PREPARE_251047, [](Session& session, const Team2PReadyCS& request) {
        session.Reply(Team2PReadySC{.id = session.player.info.id, .ready = request.ready});
    });
    table.On<PVPRequestMultiMatchCS>(E_TEAM_PVP_MATCH_251051, [](Session& session, const PVPRequestMultiMatchCS&) {
        const int partner = session.player.Get<Partner>().id;
        const PVPPlayer own = GetOwn(session.player);
        if (!partner) return session.Error("你的伴呢？");
        if (!GetSeason(session.player, TEAM).GetLeft()) return session.Error("今天打够了。");
        if (own.defCards.empty()) return session.Error("总得有谁上场。");
        std::vector<int> others;
        for (const Person& person : People())
            if (person.id != partner) others.push_back(person.id);
        const size_t first = size_t(GetDice(session.server).Range(0, int(others.size()) - 1));
        Match(session, TEAM,
              {.teams = {{.players = {own, GetPerson(session.server, session.player, partner)}},
                         {.players = {GetPerson(session.server, session.player, others[first]),
                                      GetPerson(session.server, session.player, others[first + 1])}}}});
    });
}
