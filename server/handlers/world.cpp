// The valley: where players and bots are, the time of day, and the weather.
#include "World.h"

#include "Battles.h"
#include "Bots.h"
#include "CatchingZone.h"
#include "Clock.h"
#include "Creatures.h"
#include "Guilds.h"
#include "Homes.h"
#include "RandomStream.h"
#include "Rarities.h"
#include "Relations.h"
#include "Router.h"
#include "SceneType.h"
#include "Server.h"
#include "Tables.h"
#include "Tasks.h"
#include "Titles.h"
#include "Trips.h"
#include "friends.h"
#include "handbook.h"
#include "mounts.h"
#include "named_places.h"
#include "rankings.h"
#include "scene_players.h"
#include "scene_root.h"
#include "statues.h"
#include "tile_map.h"
#include "weather.h"
#include "wild_encounters.h"

namespace {

constexpr int TIME_RATE = 60;       // a day lasts 24 minutes
constexpr int LAND = 1, WATER = 2;  // values of tiles

struct Spot {
    int column = 0, row = 0, facing = 0;
};

// ---- Maps
RowPtr<XwLocalVNAreaInfo> FindArea(int id) {
    for (const auto& area : GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList)
        if (area.m_id == id) return &area;
    return nullptr;
}
int GetTile(const PixelMapContext& map, int column, int row) {
    if (column < 0 || row < 0 || column >= map.m_maxCol || row >= map.m_maxRow) return 0;
    return map.m_walkableInfoList[size_t(row * map.m_maxCol + column)].m_value;
}
int ToTile(float at) {  // -1 for numbers that can't be a tile
    constexpr float MAX_TILE = 100'000;
    return at > -MAX_TILE && at < MAX_TILE ? int(at) : -1;
}
Spot BornSpot(const PixelMapContext& map) {
    if (!map.m_bornPoint) return {};
    return {map.m_bornPoint->m_col, map.m_bornPoint->m_row, map.m_bornPoint->m_id};
}

// ---- Bots on the maps
struct Walker {
    size_t bot;  // index into Bots()
    Spot at;
    int64_t standsUntil;  // stands still until then, milliseconds
};

// Bots by area. Not saved: after a restart, they begin anew.
struct StrollingBots {
    std::map<int, std::vector<Walker>> areas;
    RandomStream dice{1};
};

// Something on a map that bots and rare creatures don't hide. In tiles.
struct Thing {
    float x, y;  // its middle, y down
    float width = 1, height = 1;
    bool blocks = false;  // they don't walk across it either
    // For bots and places of arrival: others don't stop on the same tile.
    static Thing Of(const Spot& at) { return {float(at.column) + 0.5f, float(at.row) + 0.5f, 0, 0}; }
    bool IsWithin(float distance, const Spot& at) const {
        return std::abs(float(at.column) + 0.5f - x) < width / 2 + distance &&
               std::abs(float(at.row) + 0.5f - y) < height / 2 + distance;
    }
};

constexpr int STATUE_ROW = 21;
constexpr struct {
    size_t bot;
    int type, column;
} STATUES[] = {{9, 10, 16}, {2, 9, 20}, {4, 1, 28}, {7, 2, 32}};

std::vector<Thing> ListThings(int area, const rec::List<Enemy>& rarities) {
    const PixelMapContext& map = GetMap(area);
    std::vector<Thing> things{Thing::Of(BornSpot(map))};
    const auto add = [&](const PixelMapObjectInfo& thing) {
        things.push_back({thing.m_x, -thing.m_y, thing.m_width, thing.m_height, true});
    };
    for (const auto& npc : map.m_npcInfoList) add(*npc.m_npcInfo);
    for (const auto* some :
         {&map.m_portalInfoList, &map.m_PickUpItemInfoList, &map.m_gatherItemInfoList, &map.m_barrierInfoList})
        std::ranges::for_each(*some, add);
    if (area == Named::TOWN)
        for (const auto& statue : STATUES)  // two tiles high, with a creature on its right
            things.push_back({float(statue.column) + 1, STATUE_ROW, 2, 2});
    for (const auto& creatures : {ListDefenders(area), rarities})
        for (const Enemy& creature : creatures) things.push_back({creature.x, -creature.y});
    return things;
}

// Whether something is hidden by a figure that stops there, by the creature beside it, or by its name.
bool IsInTheWay(const std::vector<Thing>& things, const Spot& at) {
    return std::ranges::any_of(things, [&](const Thing& thing) {
        return thing.IsWithin(1, at) || thing.IsWithin(1, {at.column, at.row - 1});
    });
}

// Walks some steps, mostly straight on. Takes up to MAX_EXTRA_STEPS further ones rather than stop in the way.
void Stroll(const PixelMapContext& map, const std::vector<Thing>& things, Spot& at, int steps, RandomStream& dice) {
    constexpr int MAX_EXTRA_STEPS = 1000;
    constexpr int DOWN[] = {1, 0, -1, 0}, RIGHT[] = {0, -1, 0, 1};
    for (; steps > 0 || (steps > -MAX_EXTRA_STEPS && IsInTheWay(things, at)); --steps) {
        if (dice.Chance(0.2f)) at.facing = dice.Range(0, 4);
        const Spot next{at.column + RIGHT[at.facing], at.row + DOWN[at.facing], at.facing};
        const auto bars = [&](const Thing& thing) { return thing.blocks && thing.IsWithin(0, next); };
        if (GetTile(map, next.column, next.row) == LAND && std::ranges::none_of(things, bars)) at = next;
        else at.facing = dice.Range(0, 4);
    }
}

std::vector<Walker>& GetWalkers(Server& server, int area) {
    StrollingBots& bots = server.Edit<StrollingBots>();
    auto& walkers = bots.areas[area];
    const auto info = FindArea(area);
    if (info && walkers.empty() && area != Named::INSIDE_THE_BELL) {
        const PixelMapContext& map = GetMap(area);
        std::vector<Thing> things = ListThings(area, ListRarities(server, area));
        const size_t count = info->m_areaType == SceneType::SceneType_Town   ? Bots().size()
                             : info->m_areaType == SceneType::SceneType_Room ? 2
                                                                             : 6;
        for (size_t i = 0; i < count; ++i) {
            Walker walker{(size_t(area) + i) % Bots().size(), BornSpot(map), 0};
            Stroll(map, things, walker.at, 150, bots.dice);
            things.push_back(Thing::Of(walker.at));
            walkers.push_back(walker);
        }
    }
    return walkers;
}

void MoveBots(Server& server, int area) {
    constexpr int MAX_REST = 9'000;  // milliseconds
    RandomStream& dice = server.Edit<StrollingBots>().dice;
    const int64_t now = Clock::UnixMs();
    std::vector<Walker>& walkers = GetWalkers(server, area);
    std::vector<Thing> things = ListThings(area, ListRarities(server, area));
    for (const Walker& walker : walkers) things.push_back(Thing::Of(walker.at));
    for (Walker& walker : walkers) {
        // More only if the clock was set back.
        if (now < walker.standsUntil && walker.standsUntil <= now + MAX_REST) continue;
        Stroll(GetMap(area), things, walker.at, dice.Range(3, 12), dice);
        things.push_back(Thing::Of(walker.at));
        walker.standsUntil = now + dice.Range(2'000, MAX_REST);
    }
}

PlayerSceneInfo Describe(const Walker& walker) {
    const Bot& who = Bots()[walker.bot];
    return {.id = who.id,
            .name = who.name,
            .lv = who.level,
            .vipLv = who.vipLv,
            .modelName = who.model,
            .x = float(walker.at.column),
            .y = float(walker.at.row),
            .z = float(walker.at.facing),
            .dir = float(walker.at.facing),
            .followingPetId = who.follows,
            .badgeId = std::min(who.level / 10, 2)};  // for the bell-keepers that a player of that level has beaten
}

// ---- Players
PlayerSceneInfo Describe(Player& player) {
    const World& world = player.Get<World>();
    const auto& mounts = player.Get<MountListSC>().mounts;
    const auto ridden = std::ranges::find(mounts, true, &Mount::mounting);
    return {.id = player.info.id,
            .name = player.info.name,
            .lv = player.info.level,
            .vipLv = player.vipLv,
            .modelName = player.model,
            .x = float(world.column),
            .y = float(world.row),
            .z = float(world.facing),
            .dir = float(world.facing),
            .followingPetId = world.following,
            .mountingPetId = ridden == mounts.end() ? 0 : ridden->mountId,
            .checkPointId = world.area,
            .badgeId = GetWornBadge(player)};
}

// Whether the player sees the player with this id despite the limit on visible players. They see their teammate, whom
// they may have to follow, and friends and guild mates if they have chosen so.
bool IsAlwaysSeen(Session& session, PlayerId playerId) {
    const Trip* trip = FindParty<Trip>(session.server, session.player.info.id);
    if (trip && trip->Has(playerId)) return true;
    const Guild* guild = session.player.Get<GetSceneVisiblePlayersSC>().alwaySeeGuild
                             ? FindGuild(session.server, session.player.info.id)
                             : nullptr;
    if (guild && guild->Find(playerId)) return true;
    const auto& friends = session.player.Get<GetFriendListSC>().friendList;
    const auto entry = std::ranges::find(friends, playerId, &FriendData::friendId);
    return entry != friends.end() && entry->alwaySee;
}

// Moves the player. Positions in walls or outside of the map become its starting point.
void Place(Player& player, int area, Spot at) {
    World& world = player.Get<World>();
    const PixelMapContext& map = GetMap(area);
    const int tile = GetTile(map, at.column, at.row);
    if (tile != LAND && tile != WATER) at = BornSpot(map);
    if (std::exchange(world.area, area) != area) CountTask(player, TaskKind::ARRIVE, area);
    world.column = at.column;
    world.row = at.row;
    world.facing = std::clamp(at.facing, 0, 3);
}

struct Liked {
    std::vector<PlayerId> today;
    SAVED("liked", today)
};
void Like(Session& session, PlayerId playerId) {
    auto& today = session.player.Get<Liked>().today;
    if (!SummaryOf(session.server, playerId).id || playerId == session.player.info.id)
        return session.Error("没有这个人。");
    if (std::ranges::count(today, playerId)) return session.Error("今天的心意送过了。");
    today.push_back(playerId);
    ++session.server.Edit<Likes>().counts[playerId];
    session.Reply();
}

// ---- Sky
struct Sky {
    int64_t firstMorning = 0;  // start of the valley's clock, milliseconds; the same for all players
    SAVED("sky", firstMorning)
};

GetGameTimeSC GameTime(Server& server) {
    constexpr int MORNING = 8 * 3600;
    const int64_t& since = server.Get<Sky>().firstMorning;
    const int64_t now = Clock::UnixMs();
    if (!since) server.Edit<Sky>().firstMorning = now;
    const int64_t second = (((now - since) / 1000 * TIME_RATE + MORNING) % 86400 + 86400) % 86400;
    return {
        .hour = int(second / 3600), .minute = int(second / 60 % 60), .second = int(second % 60), .timeRate = TIME_RATE};
}

// Sent once per hour of the valley: clients' clocks fall behind, and stop while a phone sleeps.
void SendTime(Session& session) {
    const GetGameTimeSC now = GameTime(session.server);
    session.player.Get<World>().toldHour = now.hour;
    session.Push(now);
}

// Each area has its own kinds of weather besides clear sky. There is no blazing sun at night.
GetWeatherSC WeatherOfAll(Server& server) {
    constexpr int PERIOD = 360;  // seconds; the weather changes at multiples of it
    const int64_t now = Clock::UnixMs() / 1000;
    GetWeatherSC all{.secondsLeft = int(PERIOD - now % PERIOD)};
    const XwLocalSceneInfo& scene = GetTable<XwLocalSceneInfo>("scene");
    RandomStream dice(int(now / PERIOD));
    for (const auto& area : scene.m_VNAreaInfoList) {
        std::vector<int> kinds{0};
        for (const auto& row : scene.m_XwGameTime->m_WeatherAppearWeight)
            if (row.m_appearWeightId == area.m_id) kinds.push_back(row.m_weatherType);
        const int weather = kinds[size_t(dice.Range(0, int(kinds.size())))];
        all.weathers.push_back(
            {.checkPointId = area.m_id, .weatherId = weather == Named::BLAZING_SUN && IsNight(server) ? 0 : weather});
    }
    return all;
}

}  // namespace

// The other players on the same map, or in the same street or house of the home land. Those in a fight count, although
// their clients don't ask for others meanwhile.
std::vector<Player*> GetPlayersAround(Session& session) {
    const auto getPlace = [](Player& player) {
        const Resident& home = GetResident(player);
        return IsAtHome(player) ? std::tuple(home.map, home.areaId, home.houseId)
                                : std::tuple(player.Get<World>().area, 0, 0);
    };
    const auto here = getPlace(session.player);
    std::vector<Player*> others;
    for (Player* player : session.server.GetPlayers())
        if (player != &session.player && player->IsOnline() && getPlace(*player) == here) others.push_back(player);
    return others;
}

PlayerSceneInfo DescribePlayer(Player& player) { return Describe(player); }
int GetRelation(Session& session, PlayerId playerId) {
    enum { NONE, FRIEND, GUILD_MATE };
    if (FindRow(session.player.Get<GetFriendListSC>().friendList, &FriendData::friendId, playerId)) return FRIEND;
    const Guild* guild = FindGuild(session.server, session.player.info.id);
    return guild && guild->Find(playerId) ? GUILD_MATE : NONE;
}

bool IsOpen(Player& player, int area) {
    const auto info = FindArea(area);
    const auto condition = info ? FindRow(GetTable<XwLocalSceneInfo>("scene").m_UnLockConditionList,
                                          &XwLocalUnLockCondition::m_id, info->m_unlockCondition)
                                : nullptr;
    const int task = GetStory(player);
    return !condition || !task || (task > condition->m_taskId && player.info.level >= condition->m_lvCondition);
}

const PixelMapContext& GetMap(int area) {
    static const PixelMapContext s_none;  // for unknown ids, which clients may send
    return FindArea(area) ? GetTable<PixelMapContext>("../MapsPb/" + std::to_string(area)) : s_none;
}
int64_t GetWatch(Server& server) {
    constexpr int64_t WATCH_LENGTH = 8 * 3600 * 1000 / TIME_RATE;  // milliseconds
    GameTime(server);                                              // sets firstMorning
    return (Clock::UnixMs() - server.Get<Sky>().firstMorning) / WATCH_LENGTH;
}
std::pair<int, int> FindFreePlace(int area, const rec::List<Enemy>& rarities, RandomStream& dice) {
    constexpr int MAX_TRIES = 20;
    const PixelMapContext& map = GetMap(area);
    const std::vector<Thing> things = ListThings(area, rarities);
    Spot at = BornSpot(map);
    const auto isBehindSomething = [&] {  // trees are higher and wider than the tiles that they block
        for (const int down : {1, 2})
            for (const int right : {-1, 0, 1})
                if (!GetTile(map, at.column + right, at.row + down)) return true;
        return false;
    };
    int tries = 0;
    do Stroll(map, things, at, 250, dice);
    while (++tries < MAX_TRIES && isBehindSomething());
    return {at.column, at.row};
}
bool IsNight(Server& server) {
    const int hour = GameTime(server).hour;
    return hour < 6 || hour >= 18;
}
bool IsNightForWild(Server& server) {
    const int hour = GameTime(server).hour;
    return hour < 6 || hour > 18;
}
int GetWeather(Server& server, int area) {
    const GetWeatherSC all = WeatherOfAll(server);
    const auto found = std::ranges::find(all.weathers, area, &Weather::checkPointId);
    return found == all.weathers.end() ? 0 : found->weatherId;
}

// In towns, all creatures rest, also those outside the team. The client has no button for it there.
static void RestInTown(Session& session, int area) {
    const auto info = FindArea(area);
    if (!info || info->m_areaType != SceneType::SceneType_Town) return;
    for (const Card& card : std::as_const(session.player.cards)) {
        Card healthy = card;
        Recover(healthy);
        if (healthy == card) continue;
        *session.player.FindCard(card.id) = healthy;
        SendCard(session, healthy);
    }
}

void SendScene(Session& session) {
    World& world = session.player.Get<World>();
    RestInTown(session, world.area);
    world.toldArea = 0;  // the client's new map needs the rare creatures again
    world.seen = Clock::UnixMs();
    // The player isn't at home any more. 0 also works if the clock was set back since the last visit there.
    GetResident(session.player).seen = 0;
    SceneSC scene{.sceneId = world.area,
                  .playerSceneInfo = {Describe(session.player)},
                  .areaReceivedRewards = ListRewarded(session.player),
                  .areaBarrier = world.barriers};
    for (const PixelMapObjectInfo& place : GetMap(world.area).m_PickUpItemInfoList)
        if (!std::ranges::count(world.found, place.m_id))
            scene.pickupItem.push_back({.id = place.m_id, .itemId = place.m_value, .itemNum = place.m_extValue});
    session.Push(scene);
}

namespace {

void Arrive(Session& session) {
    if (session.player.Get<World>().isAway) return;
    if (session.player.Get<World>().area == 0) Place(session.player, Named::TOWN, {});
    SendTime(session);
    SendScene(session);
}
void SendNextHour(Session& session) {
    const int lastHour = session.player.Get<World>().toldHour;
    if (lastHour >= 0 && lastHour != GameTime(session.server).hour) SendTime(session);
}
std::optional<GetWeatherSC> DescribeWeather(Session& session) {
    if (session.player.Get<World>().isAway) return {};
    return WeatherOfAll(session.server);
}
void EnterArea(Session& session, const EnterSceneCS& request) {
    const int area = request.sceneId ? request.sceneId : Named::TOWN;  // 0: leave the current area
    if (!GetMap(area).m_bornPoint) return session.Error("那边没有路。");
    // Players who are in a closed area already may leave it in any direction.
    if (!IsOpen(session.player, area) && IsOpen(session.player, session.player.Get<World>().area))
        return session.Error("那边的路还没通。");
    if (area == CatchingZone::ZONE && session.player.Get<World>().area != area &&
        !CatchingZone::EnterCatchingZone(session))
        return;
    Place(session.player, area, {ToTile(request.x), ToTile(request.y), ToTile(request.dir)});
    session.Reply();
    SendScene(session);
}
void Move(Session& session, const MoveCS& request) {
    const int area = session.player.Get<World>().area;
    if (area) Place(session.player, area, {ToTile(request.x), ToTile(request.y), ToTile(request.dir)});
    session.Reply();
}

// ---- Other players and bots

// Players in different areas don't see the same bot at the same time: it is in the area with the highest id.
bool IsElsewhere(Session& session, const Walker& walker) {
    const int here = session.player.Get<World>().area;
    return std::ranges::any_of(session.server.GetPlayers(), [&](Player* other) {
        const int area = other->Get<World>().area;
        return area > here && other->IsOnline() &&
               std::ranges::count(GetWalkers(session.server, area), walker.bot, &Walker::bot);
    });
}

void ShowAround(Session& session) {
    OfferUnfinishedBattle(session);  // not earlier: other clients would ask the player above the loading screen
    World& world = session.player.Get<World>();
    world.seen = Clock::UnixMs();
    MoveBots(session.server, world.area);
    rec::List<Enemy> rarities = ListRarities(session.server, session.player);
    if (std::exchange(world.toldArea, world.area) != world.area || rarities != world.toldRarities) {
        session.Push(SceneEnemyUpdateSC{.enemies = rarities, .refresh = true});
        world.toldRarities = std::move(rarities);
    }
    ScenePosInfoSC around;
    int others = 0;
    const auto add = [&](const PlayerSceneInfo& who) {
        if (IsAlwaysSeen(session, who.id) || others++ < world.visible)
            around.playerPosInfo.push_back(
                {.id = who.id, .x = who.x, .y = who.y, .z = who.z, .dir = who.dir, .checkPointId = world.area});
    };
    std::vector<Player*> players = GetPlayersAround(session);  // nearest first, as the player may not see all
    std::ranges::stable_sort(players, {}, [&](Player* player) {
        const World& other = player->Get<World>();
        return std::max(std::abs(other.column - world.column), std::abs(other.row - world.row));
    });
    for (Player* player : players) add(Describe(*player));
    for (const Walker& walker : GetWalkers(session.server, world.area))
        if (!IsElsewhere(session, walker)) add(Describe(walker));
    session.Reply(around);
}
void DescribeSome(Session& session, const GetScenePlayerInfoCS& request) {
    ScenePlayerInfoSC found;
    const auto add = [&](PlayerSceneInfo who) {
        who.type = GetRelation(session, who.id);
        if (std::ranges::count(request.playerId, who.id)) found.playerSceneInfo.push_back(who);
    };
    for (Player* player : GetPlayersAround(session)) {
        PlayerSceneInfo who = Describe(*player);
        // The record of a trip's leader includes the follower, for players who arrive later.
        const Trip* trip = FindParty<Trip>(session.server, who.id);
        Player* mate = trip && trip->GetLeader() == who.id ? session.server.FindPlayer(trip->follower) : nullptr;
        if (mate && mate != &session.player) who.teammates = {Describe(*mate)};
        add(who);
    }
    // A bot who accompanies the player is beside them, not where it would stroll.
    const World& world = session.player.Get<World>();
    const Trip* trip = FindParty<Trip>(session.server, session.player.info.id);
    const PlayerId mateId = trip && trip->isUnderWay ? trip->GetOther(session.player.info.id) : PlayerId();
    const auto bots = Bots();
    const auto mateIndex = size_t(std::ranges::find(bots, mateId, &Bot::id) - bots.begin());
    if (mateIndex < bots.size()) add(Describe(Walker{mateIndex, {world.column, world.row, world.facing}, 0}));
    for (const Walker& walker : GetWalkers(session.server, world.area))
        if (walker.bot != mateIndex) add(Describe(walker));
    session.Reply(found);
}
void SetVisible(Session& session, const SetSceneVisiblePlayersCS& request) {
    const int count = std::clamp(int(request.n), 0, 30);
    session.player.Get<World>().visible = count;
    session.player.Get<GetSceneVisiblePlayersSC>() = {.n = count, .alwaySeeGuild = request.alwaySeeGuild};
    session.Reply();
}
void ShowStatues(Session& session) {
    GetStatuesSC statues;
    for (const auto& [bot, type, column] : STATUES) {
        const PlayerSceneInfo who = Describe(Walker{bot, {}, 0});
        statues.infos.push_back({.type = type,
                                 .playerSceneInfo = who,
                                 .target = DescribeAnybody(session.server, who.id),
                                 .x = float(column) + 0.5f,
                                 .y = -STATUE_ROW - 0.5f});
    }
    session.Reply(statues);
}
void ShowKnownSpecies(Session& session) {
    GetPetIllustrationsSC known;
    for (const SpeciesId id : GetKnownSpecies(session.player)) {
        known.petIds.push_back(std::to_string(id));
        known.caughtPetIds.push_back(id);
    }
    session.Reply(known);
}

}  // namespace

SERVER_HANDLERS(world) {
    router.OnEnter(&Arrive);
    router.AfterRequest(&SendNextHour);
    router.PushOnChange<GetWeatherSC>(&DescribeWeather, &GetWeatherSC::secondsLeft);
    router.On(&EnterArea);
    router.On(&Move);

    // ---- Other players and bots
    router.On<ScenePosInfoCS>(&ShowAround);
    router.On(&DescribeSome);
    router.On(&SetVisible);
    router.On<GetStatuesCS>(&ShowStatues);
    router.OnNewDay([](Session& session, int) { session.player.Get<Liked>().today.clear(); });
    router.On<StatueWorshipCS>(
        [](Session& session, const StatueWorshipCS& request) { Like(session, request.beWorshipId); });
    router.On<FallInLoveWithCS>(
        [](Session& session, const FallInLoveWithCS& request) { Like(session, request.playerId); });
    router.On<GetPetIllustrationsCS>(&ShowKnownSpecies);
}
