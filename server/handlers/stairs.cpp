// The long stairs: a champion on each flight, the player's progress, and the wounds that both sides keep.
#include "Battles.h"
#include "Bots.h"
#include "Creatures.h"
#include "Drops.h"
#include "NpcType.h"
#include "Privileges.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "Teams.h"
#include "World.h"
#include "Wounds.h"
#include "long_stairs.h"
#include "long_stairs_tables.h"
#include "named_places.h"
#include "npc_tables.h"
#include "personality_root.h"
#include "pets_root.h"
#include "scene_root.h"

namespace {

constexpr auto TEAM = TeamType::E_TYPE_CHAMPION;

struct Expedition {
    int passed = 0;                               // flights completed
    int restarts = 0;                             // restarts today
    std::vector<int> chests, boxes;               // numbers of opened ones; boxes are numbered by flight
    rec::List<Card> ownWounded, championWounded;  // wounded creatures of the player, and of the next champion
    SAVED("expedition", passed, restarts, chests, boxes, ownWounded, championWounded)
};

std::vector<const XwLocalNpc*> GetChampions() {  // the lowest first
    std::vector<const XwLocalNpc*> champions;
    for (const XwLocalNpc& npc : GetTable<XwLocalSceneInfo>("scene").m_NpcList)
        if (npc.m_areaId == Named::LONG_STAIRS && npc.m_type == NpcType::NpcType_Champion) champions.push_back(&npc);
    return champions;
}
const XwPersonalityInfo& Rewards() { return GetTable<XwPersonalityInfo>("Personality"); }

// ---- Wounds

Card DescribeOwn(const Expedition& state, Card card) {
    Recover(card);
    ApplyWounds(card, state.ownWounded);
    return card;
}

// ---- Progress

// The line-up for the stairs; the main team if there is none.
Formation GetTeam(Player& player) {
    const int type = player.GetTeam(TEAM).empty() ? TeamType::E_TYPE_PVE : TEAM;
    const auto team = std::ranges::find(player.formations, type, &Formation::type);
    return {.type = TEAM, .info = team == player.formations.end() ? "0,0,0,0,0,0" : team->info};
}

// The level of a champion's creature. Once players have level 60, it is at most 20 levels below theirs.
int GetLevel(const Player& player, const XwLocalEnemyInfo& enemy) {
    constexpr int EXPERIENCED = 60, MAX_LEAD = 20;  // levels
    return player.info.level < EXPERIENCED ? enemy.m_lv : std::max(int(enemy.m_lv), player.info.level - MAX_LEAD);
}

ChampionTarget DescribeChampion(const Player& player, const XwLocalNpc& npc) {
    ChampionTarget target{.playerId = npc.m_id, .name = npc.m_name, .robot = true, .modelUrl = npc.m_NpcResName};
    const auto& enemies = GetTable<XwLocalCharacterList>("pets").m_enemyList;
    for (const int id : npc.m_petList)
        if (const auto enemy = std::ranges::find(enemies, id, &XwLocalEnemyInfo::m_id); enemy != enemies.end()) {
            const int64_t place = int64_t(target.defCards.size()) + 1;
            const int level = GetLevel(player, *enemy);
            const SpeciesId species = level > enemy->m_lv ? GrownForm(enemy->m_petId, level) : enemy->m_petId;
            target.defCards.push_back(MakeRival(species, level, CreatureId(npc.m_id * 10LL + place)));
            target.level = level;
        }
    return target;
}

// The merchant only trades with players who have passed a flight.
bool IsMerchantThere(Player& player) { return player.Get<Expedition>().passed > 0; }

GetChampionInfoSC Describe(Session& session) {
    Player& player = session.player;
    const Expedition& state = player.Get<Expedition>();
    GetChampionInfoSC info{.lastPassId = state.passed,
                           .leftRestTimes = state.restarts,
                           .formation = GetTeam(player),
                           .tartgets = ChampionTargetList{},
                           .blackmanShow = IsMerchantThere(player)};
    for (const Card& card : std::as_const(player).cards) info.alivePet.push_back(DescribeOwn(state, card));
    for (size_t i = 0; i < Rewards().m_championChestList.size(); ++i)
        info.rewardStatus.push_back(int(std::ranges::count(state.chests, int(i) + 1)));
    for (const XwLocalNpc* npc : GetChampions()) {
        ChampionTarget target = DescribeChampion(player, *npc);
        const int flight = int(info.tartgets->targets.size()) + 1;
        for (Card& card : target.defCards)
            if (flight <= state.passed) card.hp = 0;
            else if (flight == state.passed + 1) ApplyWounds(card, state.championWounded);
        if (flight == state.passed + 1) info.tartget = target;
        info.tartgets->targets.push_back(std::move(target));
    }
    for (int flight = 1; flight <= state.passed; ++flight) {
        constexpr int CLOSED = 1, EMPTY = 2;
        info.boxes.push_back({.boxId = flight, .state = std::ranges::count(state.boxes, flight) ? EMPTY : CLOSED});
    }
    return info;
}

// ---- Fights

void Begin(Session& session, const EnterChampionBattleCS& request) {
    Player& player = session.player;
    const Expedition& state = player.Get<Expedition>();
    const auto champions = GetChampions();
    // The map numbers champions from 0, the tower's window from 1. Both mean the next one, as no other can be fought.
    if ((request.enterId != state.passed && request.enterId != state.passed + 1) ||
        state.passed >= int(champions.size()))
        return session.Error("先过下面那一段。");
    const auto team = player.GetTeam(player.GetTeam(TEAM).empty() ? TeamType::E_TYPE_PVE : TEAM);
    if (std::ranges::none_of(team, [&](const Card* card) { return DescribeOwn(state, *card).hp > 0; }))
        return session.Error("上台的都趴下了，换几只，或者从头爬。");
    const XwLocalNpc& champion = *champions[size_t(state.passed)];
    rec::List<ItemMsg> reward = RollDrop(session.server, champion.m_dropListId);
    AddFightExperience(reward, player, DescribeChampion(player, champion).level, champion.m_id);
    BeginBattle(player, {.kind = XwInstanceType::E_CHAMPION, .opponent = champion.m_id, .reward = reward});
    session.Reply(EnterChampionBattleSC{.reward = reward});
}

bool End(Session& session, const EndChampionBattleCS& report, const Battle& battle) {
    Expedition& state = session.player.Get<Expedition>();
    StoreWounds(state.ownWounded, report.myPetState, session.player.cards);
    std::erase_if(state.ownWounded, [&](const Card& card) { return !session.player.FindCard(card.id); });
    if (report.isWin) {
        ++state.passed;
        CountTask(session.player, TaskKind::STAIRS);
        state.championWounded.clear();
        session.Give(battle.reward, SHOWN_ELSEWHERE);
    } else if (const auto champion =
                   FindRow(GetTable<XwLocalSceneInfo>("scene").m_NpcList, &XwLocalNpc::m_id, battle.opponent))
        StoreWounds(state.championWounded, report.enemyPetState, DescribeChampion(session.player, *champion).defCards);
    session.Reply(Describe(session));
    return report.isWin;
}

// ---- Chests and boxes

void OpenChest(Session& session, const GetChampionChestsCS& request) {
    Expedition& state = session.player.Get<Expedition>();
    const auto& chests = Rewards().m_championChestList;
    const auto place = size_t(request.chestId) - 1;
    if (place >= chests.size() || chests[place].m_champtionOrder > state.passed) return session.Error("箱子还在上头。");
    if (std::ranges::count(state.chests, request.chestId)) return session.Error("箱子空了。");
    state.chests.push_back(request.chestId);
    const auto reward = RollDrop(session.server, chests[place].m_champtionRewardId);
    session.Give(reward);
    session.Reply(GetChampionChestsSC{.reward = reward, .rewardStatus = Describe(session).rewardStatus});
}

void OpenBox(Session& session, const ChampionOpenBoxCS& request) {
    constexpr int FLIGHTS_PER_DROP_LIST = 5;
    Expedition& state = session.player.Get<Expedition>();
    if (request.boxId < 1 || request.boxId > state.passed) return session.Error("先打赢守着它的那位。");
    if (std::ranges::count(state.boxes, request.boxId)) return session.Error("盒子空了。");
    state.boxes.push_back(request.boxId);
    const XwChampionSaoInfo& boxes = Rewards().m_ChampionSaoList.at(0);
    const int drops[] = {boxes.m_treasureDrop_1, boxes.m_treasureDrop_2, boxes.m_treasureDrop_3};
    session.Give(RollDrop(session.server, drops[std::min((request.boxId - 1) / FLIGHTS_PER_DROP_LIST, 2)]));
    session.Reply(ChampionOpenBoxSC{.boxes = Describe(session).boxes});
}

void Sweep(Session& session) {
    const XwLocalVipPrivilegeData& privileges = GetPrivileges(session.player);
    Expedition& state = session.player.Get<Expedition>();
    const auto champions = GetChampions();
    const int flights = std::min(privileges.m_championSweepNum, int(champions.size()));
    if (state.passed >= flights) return session.Error("没有哪一段能让你跑上去。");
    if (!session.Pay(Player::CRYSTAL, privileges.m_championSweepCost)) return;
    CountTask(session.player, TaskKind::STAIRS, 0, flights - state.passed);
    rec::List<ItemMsg> reward;
    for (; state.passed < flights; ++state.passed)
        AddItems(reward, RollDrop(session.server, champions[size_t(state.passed)]->m_dropListId));
    state.championWounded.clear();
    session.Give(reward, SHOWN_ELSEWHERE);
    session.Reply(ChampionSweepSC{.info = Describe(session), .reward = reward});
}

}  // namespace

SERVER_HANDLERS(stairs) {
    router.OnNewDay([](Session& session, int) { session.player.Get<Expedition>().restarts = 0; });
    router.PushOnChange<ChampionBroadCastSC>([](Session& session) -> std::optional<ChampionBroadCastSC> {
        if (session.player.Get<World>().area != Named::LONG_STAIRS) return {};
        return ChampionBroadCastSC{.blackmanShow = IsMerchantThere(session.player)};
    });
    router.On<GetChampionInfoCS>([](Session& session) { session.Reply(Describe(session)); });
    router.On<EnterChampionBattleCS>(&Begin);
    router.OnBattleEnd({XwInstanceType::E_CHAMPION}, &End);
    router.On<GetChampionChestsCS>(&OpenChest);
    router.On<ChampionOpenBoxCS>(&OpenBox);
    router.On<ChampionSweepCS>([](Session& session) { Sweep(session); });
    router.On<ResetChampionCS>([](Session& session) {
        Expedition& state = session.player.Get<Expedition>();
        if (state.restarts >= GetPrivileges(session.player).m_victoryRoadTimes)
            return session.Error("今天不能再从头爬了。");
        if (!state.passed && state.ownWounded.empty()) return session.Error("还站在第一级呢，不用重来。");
        state = {.restarts = state.restarts + 1};
        session.Reply(Describe(session));
    });
    router.On<UpdateMyChampionFormationCS>([](Session& session, const UpdateMyChampionFormationCS& request) {
        const auto team = CheckTeam(session.player, TEAM, request.formation->info);
        if (!team) return session.Error("这支队伍站不齐。");
        SetTeam(session, {.type = TEAM, .info = *team});
        session.Reply(UpdateMyChampionFormationSC{.formation = GetTeam(session.player)});
    });
}
