// Two who go together: neighbours wait for company, come when they are called, and are always ready; and the valley
// where they go.
#include "Activities.h"
#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "People.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "Table.h"
#include "Tables.h"
#include "World.h"
#include "champion_expedition.h"
#include "realtime_pvp_matching.h"
#include "scene_npcs_creatures.h"
#include "scene_players.h"
#include "scene_table.h"
#include "story_levels_sweeps.h"
#include "team_dungeon.h"
#include "team_party.h"
#include "vip_levels_privileges.h"

namespace {

constexpr int VALLEY = 110600800, TOWN = 110600001, TEAM_PVE = 8, BOSS = 5, HARDEST = 5;
constexpr int SPLINTERS = 1030000012;
enum Passed { NOT_YET, ALL_BEATEN, BOX_TAKEN };

// Members stand in the order in which they came; the first one leads unless the record says otherwise.
const rec::List<TeamPlayer>& Neighbours() {
    static const rec::List<TeamPlayer> s_neighbours = {{.id = 900001,
                                                        .name = "一勺糖",
                                                        .level = 12,
                                                        .icon = "VN2_Hero_Du",
                                                        .model = "VN2_Hero_Du",
                                                        .fight = FindPerson(900001)->power(),
                                                        .pet = 170101051,
                                                        .challenge = 9,
                                                        .escape = 1},
                                                       {.id = 900003,
                                                        .name = "风很大",
                                                        .level = 21,
                                                        .icon = "VN2_Hero_Shi",
                                                        .model = "VN2_Hero_Shi",
                                                        .vip = 3,
                                                        .fight = FindPerson(900003)->power(),
                                                        .pet = 170101073,
                                                        .challenge = 20,
                                                        .escape = 7},
                                                       {.id = 900005,
                                                        .name = "三更的灯",
                                                        .level = 17,
                                                        .icon = "VN2_Hero_Geng",
                                                        .model = "VN2_Hero_Geng",
                                                        .fight = FindPerson(900005)->power(),
                                                        .pet = 170101011}};
    return s_neighbours;
}
const TeamPlayer* FindNeighbour(int id) {
    const auto found = std::ranges::find(Neighbours(), id, &TeamPlayer::id);
    return found == Neighbours().end() ? nullptr : &*found;
}

struct Valley {
    std::vector<int> beaten, opened;
    int diff = 0;  // of the visit under way; 0: none is
    int open = 1;  // the hardest that may be tried
    int passed = NOT_YET, refreshed = 0;
    int64_t since = 0;
    static constexpr const char* NAME = "valley for two";
    template <class V>
    void Each(V& v) {
        v(beaten, opened, diff, open, passed, refreshed, since, gone);
    }
};

TeamPlayer Describe(Player& player) {
    const PlayerInfo info = player.Summary();
    return {.id = info.id,
            .name = info.name,
            .level = info.lv,
            .icon = info.iconUrl,
            .model = player.model,
            .vip = info.vipLv,
            .fight = info.fightingCapacity};
}

TeamInfoSC& GetTeam(Session& session) { return session.player.Get<TeamInfoSC>(); }
void TellReady(Session& session) {  // neighbours always are
    if (const auto& team = GetTeam(session).info)
        for (const TeamPlayer& player : team->players)
            if (player.id != team->masterId && FindNeighbour(player.id))
                session.Push(ProtocolId::E_TEAM_MEMBER_READY_251058, TeamMateReadySC{.id = player.id, .confirm = true});
}
void Tell(Session& session) {
    session.Push(ProtocolId::E_TEAM_INFO_251012, GetTeam(session));
    TellReady(session);
}

TeamInfo Gather(Session& session, int areaId, int diff, const TeamPlayer* captain) {
    TeamInfo team{.id = 1 + int(session.player.info.id % 1000),
                  .masterId = captain ? captain->id : session.player.info.id,
                  .checkPointId = areaId,
                  .diff = std::max(1, diff)};
    if (captain) team.players.push_back(*captain);
    team.players.push_back(Describe(session.player));
    return team;
}
void Join(Session& session, const TeamPlayer& neighbour) {
    if (!GetTeam(session).info || GetTeam(session).info->players.size() > 1) return session.Error("两个人正好。");
    GetTeam(session).info->players.push_back(neighbour);
    Tell(session);
}

const rec::List<XwLocalNpc>& Npcs() { return GetTable<XwLocalSceneInfo>("scene").m_NpcList; }
const XwLocalNpc* FindBoss(int id) {
    const auto npc = std::ranges::find(Npcs(), id, &XwLocalNpc::m_id);
    return npc == Npcs().end() || npc->m_type != BOSS ? nullptr : &*npc;
}
int CountBosses() {
    return int(std::ranges::count_if(
        Npcs(), [](const XwLocalNpc& npc) { return npc.m_areaId == VALLEY && npc.m_type == BOSS; }));
}

DoubleZoneInfo DescribeValley(const Valley& valley) {
    DoubleZoneInfo info{.id = VALLEY, .diff = valley.open, .curDiff = valley.diff, .isThrough = valley.passed};
    info.npcIds.assign(valley.beaten.begin(), valley.beaten.end());
    return info;
}
Formation GetLineUp(const Player& player) {
    const auto team = std::ranges::find(player.formations, TEAM_PVE, &Formation::type);
    return team == player.formations.end() ? Formation{.type = TEAM_PVE, .info = "0,0,0,0,0,0"} : *team;
}
void Leave(Session& session) {
    session.player.Get<World>().area = TOWN;
    session.player.Get<World>().column = session.player.Get<World>().row = 0;
    if (GetTeam(session).info) GetTeam(session).info->start = false;
}

struct Sweeps {
    int today = 0;
    static constexpr const char* NAME = "sweeps";
    template <class V>
    void Each(V& v) {
        v(today);
    }
};

}  // namespace

SERVER_ROWS(team) {
    table.OnNewDay([](Session& session, int) {  // those who bar the way through the valley come back
        Valley& valley = session.player.Get<Valley>();
        valley = {.open = valley.open};
    });

    // ---- Finding somebody
    table.On(ProtocolId::E_TEAM_INFO_251012, [](Session& session) {
        session.Reply(GetTeam(session));
        TellReady(session);
    });
    table.On<TeamCreateCS>(ProtocolId::E_TEAM_CREATE_251013, [](Session& session, const TeamCreateCS& request) {
        GetTeam(session).info = Gather(session, request.checkPointId, request.diff, nullptr);
        GetTeam(session).info->levelLimit = request.levelLimit;
        Tell(session);
        session.Reply();
    });
    table.On<TeamWaitingListCS>(ProtocolId::E_TEAM_APPLY_LIST_251014,
                                [](Session& session, const TeamWaitingListCS& request) {
                                    TeamWaitingListSC list{.diff = session.player.Get<Valley>().open};
                                    for (const TeamPlayer& neighbour : Neighbours())
                                        list.infos.push_back({.info = TeamInfo{.id = neighbour.id,
                                                                               .masterId = neighbour.id,
                                                                               .checkPointId = request.checkpointId,
                                                                               .levelLimit = neighbour.level / 2,
                                                                               .players = {neighbour},
                                                                               .diff = 1}});
                                    session.Reply(list);
                                });
    table.On<TeamApplyCS>(ProtocolId::E_TEAM_APPLY_JOIN_251024, [](Session& session, const TeamApplyCS& request) {
        const TeamPlayer* captain = FindNeighbour(request.id);
        if (!captain) return session.Error("他已经走了。");
        if (session.player.info.level < captain->level / 2) return session.Error("他说，再练练。");
        GetTeam(session).info = Gather(session, VALLEY, 1, captain);
        Tell(session);
        session.Reply(TeamApplySC{.id = request.id});
    });
    table.On(ProtocolId::E_TEAM_INVITE_PLAYER_LIST_251017, [](Session& session) {
        TeamInvitePlayerListSC list;
        for (const TeamPlayer& neighbour : Neighbours()) list.friendInfos.push_back({.player = neighbour});
        session.Reply(list);
    });
    table.On<TeamInviteCS>(ProtocolId::E_TEAM_INVITE_SOME_ONE_251018,
                           [](Session& session, const TeamInviteCS& request) {
                               const TeamPlayer* neighbour = FindNeighbour(request.id);
                               if (!neighbour) return session.Error("他没听见。");
                               session.Reply(TeamInviteSC{.id = request.id});
                               Join(session, *neighbour);
                           });
    table.On(ProtocolId::E_TEAM_APPLYFOR_LIST_251015,
             [](Session& session) { session.Reply(TeamApplyListSC{.players = {Neighbours()[0]}}); });
    table.On<AgreeApplyCS>(ProtocolId::E_TEAM_APPLY_AGREEN_251016, [](Session& session, const AgreeApplyCS& request) {
        const TeamPlayer* neighbour = FindNeighbour(request.id);
        if (!neighbour) return session.Error("他等不及，走了。");
        session.Reply();
        Join(session, *neighbour);
    });
    table.On<RefuseApplyCS>(ProtocolId::E_TEAM_REFUSE_APPLY_251026, [](Session& session, const RefuseApplyCS& request) {
        session.Reply(RefuseApplySC{.id = request.id});
    });
    table.On(ProtocolId::E_TEAM_BE_INVITE_LIST_251020, [](Session& session) {
        const TeamPlayer& neighbour = Neighbours()[1];
        session.Reply(TeamInvitedListSC{.info = {{.id = neighbour.id,
                                                  .masterId = neighbour.id,
                                                  .checkPointId = VALLEY,
                                                  .players = {neighbour},
                                                  .diff = 1}}});
    });
    table.On<TeamAcceptInvitedCS>(ProtocolId::E_TEAM_RECEIVE_INVITE_251021,
                                  [](Session& session, const TeamAcceptInvitedCS& request) {
                                      const TeamPlayer* captain = FindNeighbour(request.id);
                                      if (!captain) return session.Error("他们已经出发了。");
                                      GetTeam(session).info = Gather(session, VALLEY, 1, captain);
                                      Tell(session);
                                      session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
                                  });
    table.On<RefuseInviteCS>(ProtocolId::E_TEAM_REFUSE_INVITE_251025,
                             [](Session& session, const RefuseInviteCS& request) {
                                 session.Reply(RefuseInviteSC{.teamId = request.teamId});
                             });

    // ---- Being one
    table.On<TeamMateReadyCS>(
        ProtocolId::E_TEAM_MEMBER_READY_251058, [](Session& session, const TeamMateReadyCS& request) {
            session.Reply(TeamMateReadySC{.id = session.player.info.id, .confirm = request.confirm});
            if (request.confirm)
                session.Push(ProtocolId::E_TEAM_OPEN_ADVEN_251029);  // the neighbour has only waited for that
        });
    table.On<TeamMasterChangeStatusCS>(ProtocolId::E_TEMA_DUP_CHANGE_251059,
                                       [](Session& session, const TeamMasterChangeStatusCS& request) {
                                           session.Reply(TeamMasterChangeStatusSC{.status = request.status});
                                       });
    table.On<TeamMasterChangeCS>(
        ProtocolId::E_TEAM_DUP_CHANGE_COMFIRM_251060, [](Session& session, const TeamMasterChangeCS& request) {
            if (!GetTeam(session).info) return session.Error("队都散了。");
            GetTeam(session).info->checkPointId = request.checkPointId;
            GetTeam(session).info->diff = request.diff;
            GetTeam(session).info->levelLimit = request.levelLimit;
            Tell(session);
            session.Reply(TeamMasterChangeSC{
                .checkPointId = request.checkPointId, .diff = request.diff, .levelLimit = request.levelLimit});
        });
    table.On<TeamKickOffCS>(ProtocolId::E_TEAM_KICK_OFF_251022, [](Session& session, const TeamKickOffCS& request) {
        if (GetTeam(session).info)
            std::erase_if(GetTeam(session).info->players, [&](const TeamPlayer& player) {
                return player.id == request.id && player.id != session.player.info.id;
            });
        Tell(session);
        session.Reply();
    });
    table.On<TeamOverCS>(ProtocolId::E_TEAM_DISSOLVE_251023, [](Session& session, const TeamOverCS&) {
        GetTeam(session) = {};
        Tell(session);
        session.Reply();
    });
    table.On(ProtocolId::E_TEAM_OPEN_ADVEN_251029, [](Session& session) {
        if (!GetTeam(session).info || GetTeam(session).info->players.size() < 2)
            return session.Error("一个人不算结伴。");
        GetTeam(session).info->start = true;
        session.Reply();
        session.Push(ProtocolId::E_TEAM_ADVEN_OPERATE_251030,
                     TeamConfirmSC{.id = GetTeam(session).info->players.back().id, .confirm = true, .start = true});
        Tell(session);
    });
    table.On<TeamConfirmCS>(
        ProtocolId::E_TEAM_ADVEN_OPERATE_251030, [](Session& session, const TeamConfirmCS& request) {
            if (auto& team = GetTeam(session).info) {
                team->start = request.confirm;
                if (request.confirm) team->masterId = session.player.info.id;  // the neighbours would rather follow
            }
            session.Reply(
                TeamConfirmSC{.id = session.player.info.id, .confirm = request.confirm, .start = request.confirm});
            Tell(session);
        });

    // ---- The valley
    table.On(ProtocolId::E_TEAM_CREATE_ALL_INFO_251032, [](Session& session) {
        const Valley& valley = session.player.Get<Valley>();
        session.Reply(DoubleZoneInfoSC{
            .infos = {DescribeValley(valley)}, .formation = GetLineUp(session.player), .refreshNum = valley.refreshed});
    });
    table.On<DoubleZoneEnterInfoCS>(
        ProtocolId::E_DUP_REQ_DATA_251065, [](Session& session, const DoubleZoneEnterInfoCS&) {
            Valley& valley = session.player.Get<Valley>();
            if (!valley.since) valley.since = Clock::UnixMs();
            DoubleZoneEnterInfoSC info{.formation = GetLineUp(session.player), .pets = session.player.cards};
            info.ids.assign(valley.beaten.begin(), valley.beaten.end());
            info.drawBoxIds.assign(valley.opened.begin(), valley.opened.end());
            for (const int npc : valley.beaten)
                if (!std::ranges::count(valley.opened, npc)) info.boxIds.push_back(npc);
            session.Reply(info);
        });
    table.On<DoubleZoneChallengeCS>(ProtocolId::E_DUP_BATTLE_251033,
                                    [](Session& session, const DoubleZoneChallengeCS& request) {
                                        Valley& valley = session.player.Get<Valley>();
                                        if (!FindBoss(request.id) || std::ranges::count(valley.beaten, request.id))
                                            return session.Error("他已经让开了。");
                                        if (request.diff > valley.open) return session.Error("先把前一档走通。");
                                        valley.diff = std::clamp(request.diff, 1, HARDEST);
                                        BeginBattle(session.player, ProtocolId::E_DUP_BATTLE_251033, request.id);
                                        DoubleZoneChallengeSC reply{.id = request.id, .diff = valley.diff};
                                        const PlayerInfo self = session.player.Summary();
                                        reply.players.push_back({.playerId = self.id,
                                                                 .name = self.name,
                                                                 .level = self.lv,
                                                                 .vipLevel = self.vipLv,
                                                                 .iconUrl = self.iconUrl,
                                                                 .fightingCapacity = self.fightingCapacity,
                                                                 .defCards = session.player.cards,
                                                                 .modelName = session.player.model});
                                        session.Reply(reply);
                                    });
    table.On<DoubleZoneChallengeFinishCS>(
        ProtocolId::E_DUP_BATTLE_FINISH_251034, [](Session& session, const DoubleZoneChallengeFinishCS& report) {
            const auto battle = EndBattle(session, {ProtocolId::E_DUP_BATTLE_251033});
            if (!battle) return;
            Valley& valley = session.player.Get<Valley>();
            const XwLocalNpc* boss = FindBoss(battle->against);
            DoubleZoneChallengeFinishSC result{.win = report.win};
            if (boss && report.win && !std::ranges::count(valley.beaten, battle->against)) {
                valley.beaten.push_back(battle->against);
                session.Give(result.reward = RollDrop(session.server, boss->m_dropListId));
                if (int(valley.beaten.size()) >= CountBosses())
                    valley.passed = ALL_BEATEN, valley.open = std::max(valley.open, std::min(HARDEST, valley.diff + 1));
            }
            session.Reply(result);
        });
    table.On<DoubleZoneRefreshCS>(ProtocolId::E_DUP_REFRESH_251035, [](Session& session, const DoubleZoneRefreshCS&) {
        constexpr int PRICES[] = {0, 20, 20, 40, 40, 60, 60};
        Valley& valley = session.player.Get<Valley>();
        if (valley.refreshed >= int(std::size(PRICES))) return session.Error("今天不能再从头走了。");
        if (PRICES[valley.refreshed] && !session.Pay(Player::CRYSTAL, PRICES[valley.refreshed])) return;
        valley = {.open = valley.open, .refreshed = valley.refreshed + 1};
        session.Reply();
    });
    table.On<DoubleZoneSweepCS>(
        ProtocolId::E_CREATE_TEAM_251036, [](Session& session, const DoubleZoneSweepCS& request) {
            Valley& valley = session.player.Get<Valley>();
            if (request.diff < 1 || request.diff >= valley.open || valley.passed == BOX_TAKEN)
                return session.Error("没走通过，跑不了。");
            DoubleZoneSweepSC result;
            for (const XwLocalNpc& boss : Npcs()) {
                if (boss.m_areaId != VALLEY || boss.m_type != BOSS || std::ranges::count(valley.beaten, boss.m_id))
                    continue;
                valley.beaten.push_back(boss.m_id);
                result.npcIds.push_back(boss.m_id);
                for (const ItemMsg& item : RollDrop(session.server, boss.m_dropListId)) result.reward.push_back(item);
            }
            valley.passed = ALL_BEATEN;
            valley.diff = request.diff;
            session.Give(result.reward);
            session.Reply(result);
        });
    table.On<DoubleZoneFinishInfoCS>(
        ProtocolId::E_DUP_GETPASSINFO_251038, [](Session& session, const DoubleZoneFinishInfoCS&) {
            const Valley& valley = session.player.Get<Valley>();
            session.Reply(DoubleZoneFinishInfoSC{
                .integral = 100 * valley.diff, .diff = valley.diff, .killNum = int(valley.beaten.size())});
        });
    // A chest that somebody has left, or one of the boxes at the end.
    table.On<DoubleZoneBoxRewardCS>(ProtocolId::E_DUP_BoxReward_251056, [](Session& session,
                                                                           const DoubleZoneBoxRewardCS& request) {
        Valley& valley = session.player.Get<Valley>();
        const XwLocalNpc* boss = FindBoss(request.id);
        const bool isChest =
            boss && std::ranges::count(valley.beaten, request.id) && !std::ranges::count(valley.opened, request.id);
        if (!isChest && (request.id != VALLEY || valley.passed != ALL_BEATEN)) return session.Error("里面空了。");
        if (isChest) valley.opened.push_back(request.id);
        else valley.passed = BOX_TAKEN;
        const int hard = std::max(1, valley.diff);
        session.Give({{.itemId = Player::GOLD, .itemCount = 300 * hard}, {.itemId = SPLINTERS, .itemCount = 5 * hard}});
        session.Reply(DoubleZoneBoxRewardSC{.id = request.id});
    });
    table.On(ProtocolId::E_DUP_FINISH_INFO_251039, [](Session& session) {
        const Valley& valley = session.player.Get<Valley>();
        const int seconds = int((Clock::UnixMs() - valley.since) / 1000);
        session.Reply(DoubleZoneFinishRewardSC{.score = 100 * valley.diff,
                                               .diff = std::max(1, valley.diff),
                                               .kill = int(valley.beaten.size()),
                                               .time = seconds,
                                               .grade = seconds < 600 ? 1 : 2});
        Leave(session);
    });
    table.On(ProtocolId::E_DUP_IMMEDIATE_251066, [](Session& session) {
        Leave(session);
        session.Reply();
        TellScene(session);
    });

    // ---- Masters along the road, visited in passing
    table.OnNewDay([](Session& session, int) { session.player.Get<Sweeps>().today = 0; });
    table.On<StartWipeCS>(ProtocolId::E_START_SWEEP_MSG_1213, [](Session& session, const StartWipeCS& request) {
        constexpr int MOST = 10;
        const auto& wins = session.player.Get<Battles>().wins;
        const auto npc = std::ranges::find(Npcs(), request.levelId, &XwLocalNpc::m_id);
        constexpr int ON_THE_WAY = 2;
        if (npc == Npcs().end() || npc->m_type != ON_THE_WAY || !wins.contains(request.levelId))
            return session.Error("先正经比一场。");
        if (request.n < 1 || request.n > MOST) return session.Error("一次跑不了这么多。");
        int& today = session.player.Get<Sweeps>().today;
        if (today + request.n > GetPrivileges(session.player).m_wipeTimes)
            return session.Error("今天路过够了，明天再来。");
        Breathe(session);
        if (!session.Pay({{Player::ACTION_POINTS, npc->m_apCost}}, request.n)) return;
        today += request.n;
        StartWipeSC result;
        for (int i = 0; i < request.n; ++i) {
            result.wipeResults.push_back(
                {.reward = GiveMore(RollDrop(session.server, npc->m_dropListId), Plenty::ROAD)});
            session.Give(result.wipeResults.back().reward);
        }
        session.Reply(result);
    });
}
