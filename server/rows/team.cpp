// Two who go together: the people of the valley wait for company, come when they are called, and are always ready; and
// the valley where they go.
#include "Activities.h"
#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Guilds.h"
#include "Letters.h"
#include "People.h"
#include "PlayerLevels.h"
#include "Privileges.h"
#include "Pvp.h"
#include "Table.h"
#include "Tables.h"
#include "World.h"
#include "champion_expedition.h"
#include "friends.h"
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
constexpr size_t CREATURES = 3;  // of who comes along
enum Passed { NOT_YET, ALL_BEATEN, BOX_TAKEN };

struct Valley {
    std::vector<int> beaten, opened;
    int diff = 0;  // of the latest fight; who has beaten somebody goes on with it
    int open = 1;  // the hardest that may be tried
    int passed = NOT_YET, refreshed = 0;
    int64_t since = 0;
    int best = 0;                // the hardest that was passed
    int trips = 0, escapes = 0;  // with somebody; left in the middle
    static constexpr const char* NAME = "valley for two";
    template <class V>
    void Each(V& v) {
        v(beaten, opened, diff, open, passed, refreshed, since, gone, best, trips, escapes);
    }
    bool IsUnderWay() const { return !beaten.empty(); }
    int GetBest() const { return std::max(best, open - 1); }  // older players' aren't kept
    Valley Anew() const {
        return {.open = open, .refreshed = refreshed, .best = best, .trips = trips, .escapes = escapes};
    }
};

// ---- Company

// Who has time is another one each day: three wait for somebody, one would like to come along, one asks by himself.
enum { WAITING = 3, WANTS_TO_COME = 3, ASKS, HAVE_TIME };
const Person& OfToday(int which) {
    const auto people = People();
    return people[size_t(Days::Today() * HAVE_TIME + which) % people.size()];
}
int GetNeededLevel(const Person& person) { return std::min(person.level / 2, 15); }

struct Company {               // of a day
    std::set<int> turnedDown;  // by the player
    bool isAsked = false;      // somebody has written to him
    bool isSecret = false;     // whom he hasn't called stays away
    static constexpr const char* NAME = "company";
    template <class V>
    void Each(V& v) {
        v(turnedDown, isAsked, isSecret);
    }
};

TeamPlayer Describe(const PlayerInfo& who) {
    return {.id = who.id,
            .name = who.name,
            .level = who.lv,
            .icon = who.iconUrl,
            .model = who.modelName,
            .vip = who.vipLv,
            .fight = who.fightingCapacity,
            .pet = who.followedId};
}
TeamPlayer Describe(const Person& person) {
    TeamPlayer player = Describe(Summary(person));
    player.challenge = 5 + person.level;
    player.escape = Fate(person.id, 0, TEAM_PVE, player.challenge / 2);
    return player;
}
TeamPlayer Describe(Player& who) {
    TeamPlayer player = Describe(who.Summary());
    player.challenge = who.Get<Valley>().trips, player.escape = who.Get<Valley>().escapes;
    return player;
}

TeamInfoSC& GetTeam(Session& session) { return session.player.Get<TeamInfoSC>(); }
bool IsPair(Session& session) { return GetTeam(session).info && GetTeam(session).info->players.size() > 1; }
const Person* GetMate(Session& session) {
    if (const auto& team = GetTeam(session).info)
        for (const TeamPlayer& player : team->players)
            if (const Person* person = FindPerson(player.id)) return person;
    return nullptr;
}
void TellReady(Session& session) {
    const Person* mate = GetMate(session);
    if (mate && mate->id != GetTeam(session).info->masterId)
        session.Push(ProtocolId::E_TEAM_MEMBER_READY_251058, TeamMateReadySC{.id = mate->id, .confirm = true});
}
void Tell(Session& session) {
    session.Push(ProtocolId::E_TEAM_INFO_251012, GetTeam(session));
    TellReady(session);
}

TeamInfo LedBy(const Person& captain, int diff) {
    return {.id = captain.id,
            .masterId = captain.id,
            .checkPointId = VALLEY,
            .levelLimit = GetNeededLevel(captain),
            .players = {Describe(captain)},
            .diff = diff};
}
bool IsOpen(Session& session, int diff) {
    if (diff <= session.player.Get<Valley>().open) return true;
    session.Error("先把前一档走通。");
    return false;
}
// Those who wait want to go as far as the player can, or less far.
int GetWish(const Valley& valley, int which) { return std::max(1, valley.open - which % valley.open); }

void Follow(Session& session, const Person& captain, int diff) {
    if (IsPair(session)) return session.Error("先和眼下的伴说一声。");
    GetTeam(session).info = LedBy(captain, diff);
    GetTeam(session).info->players.push_back(Describe(session.player));
    Tell(session);
}
void Join(Session& session, int who) {
    const Person* person = FindPerson(who);
    if (!person) return session.Error("他没听见。");
    if (!GetTeam(session).info || IsPair(session)) return session.Error("两个人正好。");
    GetTeam(session).info->players.push_back(Describe(*person));
    Tell(session);
}

// ---- The valley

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
    DoubleZoneInfo info{.id = VALLEY,
                        .diff = valley.open,
                        .curDiff = valley.IsUnderWay() ? valley.diff : 0,
                        .isThrough = valley.passed};
    info.npcIds.assign(valley.beaten.begin(), valley.beaten.end());
    return info;
}
Formation GetLineUp(const Player& player) {
    const auto team = std::ranges::find(player.formations, TEAM_PVE, &Formation::type);
    return team == player.formations.end() ? Formation{.type = TEAM_PVE, .info = "0,0,0,0,0,0"} : *team;
}
void Pass(Valley& valley) {
    valley.passed = ALL_BEATEN;
    valley.best = std::max(valley.best, valley.diff);
    valley.open = std::max(valley.open, std::min(HARDEST, valley.diff + 1));
}
rec::List<ItemMsg> OpenChests(const Valley& valley, int count) {
    const int hard = std::max(1, valley.diff) * count;
    return {{.itemId = Player::GOLD, .itemCount = 300 * hard}, {.itemId = SPLINTERS, .itemCount = 5 * hard}};
}
// Those who bar the way come back. What they had left there is sent after the player.
void BeginAnew(Session& session) {
    Valley& valley = session.player.Get<Valley>();
    const auto left = int(valley.beaten.size() - valley.opened.size()) + (valley.passed == ALL_BEATEN);
    if (left > 0)
        SendMail(session.server, session.player, "忘在同行谷的",
                 "你走的时候，还有" + std::to_string(left) + "只箱子没开。", OpenChests(valley, left));
    valley = valley.Anew();
}
void Leave(Session& session) {
    session.player.Get<World>().area = TOWN;
    session.player.Get<World>().column = session.player.Get<World>().row = 0;
}

// Who has left the valley, by whatever way, no longer walks as one of two.
struct Trip {
    bool isInside = false;
    static constexpr const char* NAME = "trip";
    template <class V>
    void Each(V& v) {
        v(isInside);
    }
};
void EndTrip(Session& session) {
    const bool isInside = session.player.Get<World>().area == VALLEY;
    const bool hasLeft = std::exchange(session.player.Get<Trip>().isInside, isInside) && !isInside;
    if (!hasLeft || !GetTeam(session).info || !GetTeam(session).info->start) return;
    GetTeam(session).info->start = false;
    Tell(session);
}

}  // namespace

SERVER_ROWS(team) {
    table.OnNewDay([](Session& session, int) {
        session.player.Get<Company>() = {};
        session.player.Get<Valley>().refreshed = 0;
        BeginAnew(session);
    });
    table.OnNewHour([](Session& session, int) {
        constexpr int TEAMS = 25, IN_CHAT = 5;
        Company& company = session.player.Get<Company>();
        if (company.isAsked || IsPair(session) || session.player.info.level < GetOpeningLevel(TEAMS)) return;
        company.isAsked = true;
        Whisper(session.player, OfToday(ASKS), "去同行谷，缺个伴，来吗？点这句就来。",
                {.msgType = IN_CHAT, .teamId = OfToday(ASKS).id});
    });
    table.Tells<TeamHasInvitedSC>(ProtocolId::E_TEAM_BE_INVITE_251019, [](Session& session) {
        const Company& company = session.player.Get<Company>();
        return TeamHasInvitedSC{.hasInvited = company.isAsked && !company.turnedDown.contains(OfToday(ASKS).id) &&
                                              !IsPair(session)};
    });

    // ---- Finding somebody
    table.On(ProtocolId::E_TEAM_INFO_251012, [](Session& session) {
        session.Reply(GetTeam(session));
        TellReady(session);
    });
    table.On<TeamCreateCS>(ProtocolId::E_TEAM_CREATE_251013, [](Session& session, const TeamCreateCS& request) {
        if (IsPair(session)) return session.Error("先和眼下的伴说一声。");
        if (!IsOpen(session, request.diff)) return;
        session.player.Get<Company>().isSecret = request.secret;
        GetTeam(session).info = TeamInfo{.id = session.player.info.id,
                                         .masterId = session.player.info.id,
                                         .checkPointId = request.checkPointId,
                                         .levelLimit = request.levelLimit,
                                         .players = {Describe(session.player)},
                                         .diff = std::max(1, request.diff)};
        Tell(session);
        session.Reply();
    });
    table.On<TeamWaitingListCS>(ProtocolId::E_TEAM_APPLY_LIST_251014, [](Session& session, const TeamWaitingListCS&) {
        const Valley& valley = session.player.Get<Valley>();
        TeamWaitingListSC list{.diff = valley.open};
        for (int i = 0; i < WAITING; ++i) list.infos.push_back({.info = LedBy(OfToday(i), GetWish(valley, i))});
        session.Reply(list);
    });
    table.On<TeamApplyCS>(ProtocolId::E_TEAM_APPLY_JOIN_251024, [](Session& session, const TeamApplyCS& request) {
        for (int i = 0; i < WAITING; ++i) {
            const Person& captain = OfToday(i);
            if (captain.id != request.id) continue;
            if (session.player.info.level < GetNeededLevel(captain)) return session.Error("他说，再练练。");
            Follow(session, captain, GetWish(session.player.Get<Valley>(), i));
            return session.Reply(TeamApplySC{.id = request.id});
        }
        session.Error("他已经走了。");
    });
    table.On(ProtocolId::E_TEAM_INVITE_PLAYER_LIST_251017, [](Session& session) {
        TeamInvitePlayerListSC list;
        for (const FriendData& one : session.player.Get<GetFriendListSC>().friendList)
            if (const Person* person = FindPerson(one.friendId))
                list.friendInfos.push_back({.player = Describe(*person)});
        if (const Guild* guild = FindGuild(session.server, session.player.info.id))
            for (const Guild::Member& member : guild->members)
                if (const Person* person = FindPerson(member.id))
                    list.guildInfos.push_back({.player = Describe(*person)});
        session.Reply(list);
    });
    table.On<TeamInviteCS>(ProtocolId::E_TEAM_INVITE_SOME_ONE_251018,
                           [](Session& session, const TeamInviteCS& request) {
                               session.Reply(TeamInviteSC{.id = request.id});
                               Join(session, request.id);
                           });
    table.On(ProtocolId::E_TEAM_APPLYFOR_LIST_251015, [](Session& session) {
        const Person& person = OfToday(WANTS_TO_COME);
        const Company& company = session.player.Get<Company>();
        TeamApplyListSC list;
        if (!company.isSecret && !company.turnedDown.contains(person.id)) list.players.push_back(Describe(person));
        session.Reply(list);
    });
    table.On<AgreeApplyCS>(ProtocolId::E_TEAM_APPLY_AGREEN_251016, [](Session& session, const AgreeApplyCS& request) {
        if (request.id != OfToday(WANTS_TO_COME).id) return session.Error("他等不及，走了。");
        session.Reply();
        Join(session, request.id);
    });
    table.On<RefuseApplyCS>(ProtocolId::E_TEAM_REFUSE_APPLY_251026, [](Session& session, const RefuseApplyCS& request) {
        session.player.Get<Company>().turnedDown.insert(request.id);
        session.Reply(RefuseApplySC{.id = request.id});
    });
    table.On(ProtocolId::E_TEAM_BE_INVITE_LIST_251020, [](Session& session) {
        const Person& person = OfToday(ASKS);
        TeamInvitedListSC list;
        if (!session.player.Get<Company>().turnedDown.contains(person.id)) list.info.push_back(LedBy(person, 1));
        session.Reply(list);
    });
    table.On<TeamAcceptInvitedCS>(ProtocolId::E_TEAM_RECEIVE_INVITE_251021,
                                  [](Session& session, const TeamAcceptInvitedCS& request) {
                                      const Person& captain = OfToday(ASKS);
                                      if (captain.id != request.id) return session.Error("他们已经出发了。");
                                      Follow(session, captain, 1);
                                      session.Reply(TeamAcceptInvitedSC{.doubleZone = true});
                                  });
    table.On<RefuseInviteCS>(ProtocolId::E_TEAM_REFUSE_INVITE_251025,
                             [](Session& session, const RefuseInviteCS& request) {
                                 session.player.Get<Company>().turnedDown.insert(request.teamId);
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
            if (!IsOpen(session, request.diff)) return;
            session.player.Get<Company>().isSecret = request.secret;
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
        ++session.player.Get<Valley>().trips;
        session.Reply();
        session.Push(ProtocolId::E_TEAM_ADVEN_OPERATE_251030,
                     TeamConfirmSC{.id = GetTeam(session).info->players.back().id, .confirm = true, .start = true});
        Tell(session);
    });
    table.On<TeamConfirmCS>(
        ProtocolId::E_TEAM_ADVEN_OPERATE_251030, [](Session& session, const TeamConfirmCS& request) {
            if (auto& team = GetTeam(session).info) {
                if (request.confirm && !team->start) ++session.player.Get<Valley>().trips;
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
    table.On<DoubleZoneChallengeCS>(ProtocolId::E_DUP_BATTLE_251033, [](Session& session,
                                                                        const DoubleZoneChallengeCS& request) {
        Valley& valley = session.player.Get<Valley>();
        if (!FindBoss(request.id) || std::ranges::count(valley.beaten, request.id))
            return session.Error("他已经让开了。");
        if (!valley.IsUnderWay()) {
            if (!IsOpen(session, request.diff)) return;
            valley.diff = std::clamp(request.diff, 1, HARDEST);
        }
        BeginBattle(session.player, ProtocolId::E_DUP_BATTLE_251033, request.id);
        DoubleZoneChallengeSC reply{.id = request.id, .diff = valley.diff};
        reply.players.push_back(DescribeSide(session.player, TEAM, session.player.cards));
        if (const Person* mate = GetMate(session); mate && GetTeam(session).info->start)
            reply.players.push_back(DescribeSide(session.server, mate->id, TEAM, session.player.info.level, CREATURES));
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
                if (int(valley.beaten.size()) >= CountBosses()) Pass(valley);
            }
            session.Reply(result);
        });
    table.On<DoubleZoneRefreshCS>(ProtocolId::E_DUP_REFRESH_251035, [](Session& session, const DoubleZoneRefreshCS&) {
        constexpr int PRICES[] = {0, 20, 20, 40, 40, 60, 60};
        Valley& valley = session.player.Get<Valley>();
        if (valley.refreshed >=
            std::min(int(std::size(PRICES)), GetPrivileges(session.player).m_doubleCopySweepPayTimes))
            return session.Error("今天不能再从头走了。");
        if (PRICES[valley.refreshed] && !session.Pay(Player::CRYSTAL, PRICES[valley.refreshed])) return;
        ++valley.refreshed;
        BeginAnew(session);
        session.Reply();
    });
    table.On<DoubleZoneSweepCS>(
        ProtocolId::E_CREATE_TEAM_251036, [](Session& session, const DoubleZoneSweepCS& request) {
            Valley& valley = session.player.Get<Valley>();
            if (request.diff < 1 || request.diff > valley.GetBest()) return session.Error("没走通过，跑不了。");
            if (valley.passed == BOX_TAKEN) return session.Error("今天走通了，明天再来。");
            DoubleZoneSweepSC result;
            for (const XwLocalNpc& boss : Npcs()) {
                if (boss.m_areaId != VALLEY || boss.m_type != BOSS || std::ranges::count(valley.beaten, boss.m_id))
                    continue;
                valley.beaten.push_back(boss.m_id);
                result.npcIds.push_back(boss.m_id);
                for (const ItemMsg& item : RollDrop(session.server, boss.m_dropListId)) result.reward.push_back(item);
            }
            valley.diff = request.diff;
            Pass(valley);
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
    table.On<DoubleZoneBoxRewardCS>(
        ProtocolId::E_DUP_BoxReward_251056, [](Session& session, const DoubleZoneBoxRewardCS& request) {
            Valley& valley = session.player.Get<Valley>();
            const XwLocalNpc* boss = FindBoss(request.id);
            const bool isChest =
                boss && std::ranges::count(valley.beaten, request.id) && !std::ranges::count(valley.opened, request.id);
            if (!isChest && (request.id != VALLEY || valley.passed != ALL_BEATEN)) return session.Error("里面空了。");
            if (isChest) valley.opened.push_back(request.id);
            else valley.passed = BOX_TAKEN;
            session.Give(OpenChests(valley, 1));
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
    // The captain asks whether it is time to go; company from the valley leaves that to him.
    table.On(ProtocolId::E_DUP_FINISH_TIP_ENTER_251054, [](Session& session) { session.Reply(); });
    table.On<DoubleZoneFinishConfirmCS>(ProtocolId::E_DUP_FINISH_TIP_251055,
                                        [](Session& session, const DoubleZoneFinishConfirmCS& answer) {
                                            session.Reply(DoubleZoneFinishConfirmSC{.finish = answer.confirm});
                                        });
    table.On(ProtocolId::E_DUP_IMMEDIATE_251066, [](Session& session) {
        Valley& valley = session.player.Get<Valley>();
        if (IsPair(session) && GetTeam(session).info->start && valley.passed == NOT_YET) ++valley.escapes;
        Leave(session);
        session.Reply();
        TellScene(session);
    });

    table.After(&EndTrip);
}
