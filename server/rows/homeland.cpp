// The home land: streets whose houses go to who bids most, and what their owners grow, train, make and put up there.
#include <set>

#include "Battles.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Homes.h"
#include "People.h"
#include "Table.h"
#include "Tables.h"
#include "World.h"
#include "creature_species.h"
#include "drops_equipment_treasure.h"
#include "home_land.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_login_boss.h"
#include "home_land_training_ranking.h"
#include "home_land_well_workshop_decoration.h"
#include "items.h"
#include "scene_players.h"
#include "tile_map.h"

namespace {

constexpr int64_t SECOND = 1000, HOUR = 3600 * SECOND, DAY = 24 * HOUR;
constexpr int TILES = 100000018;  // the home land's coin

const HomeLandData& Land() { return GetTable<HomeLandData>("homeland"); }

template <class Rows, class Id, class Row>
auto Find(Rows& rows, Id Row::*id, int64_t wanted) {
    const auto found = std::ranges::find(rows, wanted, [id](const auto& row) { return int64_t(row.*id); });
    return found == rows.end() ? nullptr : &*found;
}

// ---- What the server keeps

struct Plot {
    int farmId = 0, plantId = 0;  // 0: nothing grows
    bool open = false;
    int64_t ripeAt = 0;
    std::set<int> helped;  // neighbours who have watered or tasted this time
    template <class V>
    void Each(V& v) {
        v(farmId, plantId, open, ripeAt, helped);
    }
};
struct Seat {
    int seatId = 0;
    int64_t card = 0, since = 0;
    template <class V>
    void Each(V& v) {
        v(seatId, card, since);
    }
};
struct Job {
    int stoneId = 0, refreshed = 0;
    std::vector<int> effects, workers;  // workers by their species
    int64_t endsAt = 0;                 // 0: nobody works
    template <class V>
    void Each(V& v) {
        v(stoneId, refreshed, effects, workers, endsAt);
    }
};
struct House {
    int areaId = 0, houseId = 0;
    int owner = 0, bidder = 0, price = 0;  // players' ids
    int64_t biddingEnds = 0;
    std::vector<Plot> plots;
    std::vector<Seat> seats;
    Job job;
    int wellProgress = 0, draws = 0;
    rec::List<Mecorate> pieces;
    int64_t GetId() const { return areaId * 100 + houseId; }
    template <class V>
    void Each(V& v) {
        v(areaId, houseId, owner, bidder, price, biddingEnds, plots, seats, job, wellProgress, draws, pieces);
    }
};
struct Streets {
    std::vector<House> houses;
    static constexpr const char* NAME = "streets";
    template <class V>
    void Each(V& v) {
        v(houses);
    }
};
struct Resident {  // what a player keeps, whichever house is his
    int areaId = 0, houseId = 0, map = 0;
    float x = 0, y = 0, z = 0, dir = 0;
    int64_t seen = 0;  // when he last asked who is around
    bool welcomed = false;
    std::set<int> plants, pieces;  // whose seeds he has; what he has bought
    int64_t day = 0;
    int helped = 0;                    // neighbours, that day
    int fights = 0;                    // with the boss, that day
    std::vector<int> bossHp{0, 0, 0};  // what it has lost to him
    static constexpr const char* NAME = "resident";
    static constexpr int HELPS_A_DAY = 10;
    template <class V>
    void Each(V& v) {
        v(areaId, houseId, map, x, y, z, dir, seen, welcomed, plants, pieces, day, helped, fights, bossHp);
    }
};

Resident& GetResident(Player& player) {
    Resident& resident = player.Get<Resident>();
    const int64_t today = Clock::UnixMs() / DAY;
    if (std::exchange(resident.day, today) != today) resident.helped = resident.fights = 0, resident.bossHp = {0, 0, 0};
    return resident;
}

void Furnish(House& house) {  // for a new owner
    house.plots.clear(), house.seats.clear(), house.pieces.clear();
    for (const HomeLandFarm& land : Land().m_FarmLandList)
        house.plots.push_back({.farmId = land.m_landId, .open = land.m_landUnlockItemNumber == 0});
    for (const HomeLandTrainingRoom& room : Land().m_TrainingRoomList)
        if (room.m_defaultType) house.seats.push_back({.seatId = room.m_trainingRoomId});
    house.job = {};
    house.wellProgress = house.draws = 0;
}

// Of all streets. The second house of each belongs to somebody who has always lived there.
std::vector<House>& GetHouses(Server& server) {
    auto& houses = server.Get<Streets>().houses;
    const int64_t now = Clock::UnixMs();
    if (houses.empty())
        for (const HomeLandTender& row : Land().m_HouseTenderList) {
            House& house = houses.emplace_back();
            house.areaId = row.m_areaId, house.houseId = row.m_houseId, house.price = row.m_houseOpeningBid;
            if (row.m_houseId != 2) continue;
            house.owner = People()[size_t(row.m_areaId)].id;
            Furnish(house);
            house.plots[0].plantId = house.plots[1].plantId = 1;
            house.plots[0].ripeAt = now, house.plots[1].ripeAt = now + DAY;
        }
    for (House& house : houses)
        if (house.bidder && house.biddingEnds <= now) {
            house.owner = std::exchange(house.bidder, 0);
            Furnish(house);
        }
    return houses;
}
House* FindHouse(Session& session, int areaId, int houseId) {
    for (House& house : GetHouses(session.server))
        if (house.areaId == areaId && house.houseId == houseId) return &house;
    session.Error("街上没有这间屋。");
    return nullptr;
}
// One of the player's own, by address or by id; a refusal for any other.
House* MyHouse(Session& session, int64_t id) {
    for (House& house : GetHouses(session.server))
        if (house.GetId() == id && house.owner == session.player.info.id) return &house;
    session.Error("这不是你的屋子。");
    return nullptr;
}
House* MyHouse(Session& session, int areaId, int houseId) { return MyHouse(session, areaId * 100 + houseId); }

HomePlayerInfo GetOwner(Server& server, int playerId) {
    const PlayerInfo who = SummaryOf(server, playerId);
    return {.id = playerId, .svId = 1, .name = who.name, .iconUrl = who.iconUrl};
}

GetHomelandAreasSC TellStreets(Server& server) {
    enum { FOR_SALE = 1, SOLD };
    GetHomelandAreasSC all;
    for (const HomeLandAreaInfoItem& row : Land().m_areaInfoList) {
        HomelandArea area{.areaId = row.m_areaId};
        for (const House& house : GetHouses(server)) {
            if (house.areaId != row.m_areaId) continue;
            area.soldNum += house.owner != 0;
            area.houses.push_back(
                {.houseId = house.houseId, .saleState = house.owner ? SOLD : FOR_SALE, .ownerId = house.owner});
        }
        all.areas.push_back(area);
    }
    return all;
}

// ---- How much a house is talked about: by what stands in it

int GetScore(const House& house) {
    int score = 10;
    for (const Mecorate& piece : house.pieces)
        if (const auto* row = Find(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, piece.id))
            score += 10 * (row->classicalType + row->fashionType + row->simpleType);
    return score;
}
std::vector<HomeRankingsItem> GetRanking(Server& server) {
    std::map<int, HomeRankingsItem> owners;
    for (const House& house : GetHouses(server)) {
        if (!house.owner) continue;
        HomeRankingsItem& item = owners[house.owner];
        item.socre += GetScore(house);
        if (!item.pInfo) item.pInfo = GetOwner(server, house.owner);
        item.pInfo->houseList.push_back({.areaId = house.areaId, .houseId = house.houseId});
    }
    std::vector<HomeRankingsItem> ranking;
    for (auto& [id, item] : owners) ranking.push_back(std::move(item));
    std::ranges::stable_sort(ranking, std::greater(), &HomeRankingsItem::socre);
    for (size_t i = 0; i < ranking.size(); ++i) ranking[i].ranking = int(i) + 1;
    return ranking;
}

HomelandMyHouseSC TellMine(Session& session) {
    HomelandMyHouseSC mine;
    int old = 0, fresh = 0, plain = 0;
    for (const House& house : GetHouses(session.server)) {
        if (house.owner != session.player.info.id) continue;
        mine.myHouses.push_back({.areaId = house.areaId, .houseId = house.houseId});
        for (const Mecorate& piece : house.pieces)
            if (const auto* row = Find(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, piece.id))
                old += row->classicalType, fresh += row->fashionType, plain += row->simpleType;
    }
    for (const HomeRankingsItem& item : GetRanking(session.server))
        if (item.pInfo->id == session.player.info.id) mine.myScore = item.socre, mine.myRank = item.ranking;
    mine.vorlTheme = old + fresh + plain == 0       ? "空着"
                     : old >= fresh && old >= plain ? "老派"
                     : fresh >= plain               ? "时新"
                                                    : "素净";
    return mine;
}

// ---- The fields

enum FieldState { EMPTY = 1, GROWING, RIPE, LOCKED };

Farm Tell(const Plot& plot, const House& house, int viewer) {
    enum { MAY_WATER = 5, WATERED, MAY_TASTE, TASTED };
    const int64_t left = plot.ripeAt - Clock::UnixMs();
    Farm farm{.farmId = plot.farmId, .plantId = plot.plantId};
    farm.farmState = !plot.open ? LOCKED : !plot.plantId ? EMPTY : left > 0 ? GROWING : RIPE;
    if (farm.farmState == GROWING) farm.endTime = (left + SECOND - 1) / SECOND;
    if (plot.plantId && house.owner != viewer)
        farm.operateState = (left > 0 ? MAY_WATER : MAY_TASTE) + plot.helped.contains(viewer);
    return farm;
}
rec::List<Farm> TellFields(const House& house, int viewer) {
    rec::List<Farm> farms;
    for (const Plot& plot : house.plots) farms.push_back(Tell(plot, house, viewer));
    return farms;
}
bool HasSeeds(Player& player, const HomeLandPlant& plant) {
    return plant.m_defaultOpen || GetResident(player).plants.contains(plant.m_plantId);
}

// Requests about one of the player's own fields that is in that state; then `act(house, plot)`.
template <class Request, class Act>
void OnField(Session& session, const Request& request, int state, Act act) {
    House* house = MyHouse(session, request.areaId, request.houseId);
    if (!house) return;
    Plot* plot = Find(house->plots, &Plot::farmId, request.farmId);
    if (!plot || Tell(*plot, *house, house->owner).farmState != state) return session.Error("这块地现在不行。");
    act(*house, *plot);
}
// A neighbour's: water or a taste, once each time that something grows there.
template <class Request, class Act>
std::optional<Farm> Help(Session& session, const Request& request, int state, Act act) {
    House* house = FindHouse(session, request.areaId, request.houseId);
    if (!house) return {};
    Resident& resident = GetResident(session.player);
    const int me = session.player.info.id;
    Plot* plot = Find(house->plots, &Plot::farmId, request.farmId);
    if (!plot || house->owner == me || Tell(*plot, *house, me).farmState != state || plot->helped.contains(me))
        return session.Error("这块地不用帮忙。"), std::nullopt;
    if (resident.helped >= Resident::HELPS_A_DAY) return session.Error("今天帮得够多了。"), std::nullopt;
    ++resident.helped;
    plot->helped.insert(me);
    act(*plot);
    return Tell(*plot, *house, me);
}

// ---- Cushions

int GetExperience(const Seat& seat) {
    const auto* room = Find(Land().m_TrainingRoomList, &HomeLandTrainingRoom::m_trainingRoomId, seat.seatId);
    return room && seat.card ? int((Clock::UnixMs() - seat.since) * room->m_expPerHour / HOUR) : 0;
}
TrainingInfo TellSeats(const House& house) {
    TrainingInfo info{.id = house.GetId(), .areaId = house.areaId, .houseId = house.houseId};
    for (const Seat& seat : house.seats)
        info.fosterInfos.push_back({.cardId = seat.card,
                                    .seatId = seat.seatId,
                                    .currExp = GetExperience(seat),
                                    .startTime = seat.card ? seat.since : 0});
    return info;
}
void StandUp(Session& session, Seat& seat) {  // with what it has learned
    if (Card* card = session.player.FindCard(seat.card)) {
        RaiseCreature(session.player, *card, GetExperience(seat));
        session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {*card}});
    }
    seat.card = seat.since = 0;
}

// ---- The workshop

rec::List<ItemMsg> GetWages(const Job& job) {  // more for each wish that somebody meets
    enum { RARITY = 1, ELEMENT };
    rec::List<ItemMsg> wages;
    const auto* row = Find(Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, job.stoneId);
    const auto* drop =
        row ? Find(GetTable<XwLocalItemList>("items").m_dropList, &XwLocalItemDrop::m_dropId, row->m_exploitReward)
            : nullptr;
    int percent = 100;
    for (const int id : job.effects) {
        const auto* wish = Find(Land().m_WorkShopEffectList, &HomeLandWorkShopEffect::m_effectID, id);
        for (const int worker : job.workers) {
            const auto* species =
                Find(GetTable<XwLocalCharacterList>("pets").m_characterList, &XwLocalCharacterInfo::m_id, worker);
            const int value = wish ? wish->m_typeValue : 0;
            if (!species || !wish) continue;
            if (wish->m_effectType == RARITY ? species->m_rare != value
                                             : species->m_elementType1 != value && species->m_elementType2 != value)
                continue;
            percent += wish->m_effectChange;
            break;
        }
    }
    if (drop)
        for (const auto& item : drop->m_dropInfoList)
            wages.push_back({.itemId = item.m_itemId, .itemCount = item.m_amount * percent / 100});
    return wages;
}
template <class Rows, class Id, class Weight>
int Draw(Server& server, const Rows& rows, Id id, Weight weight) {
    int sum = 0;
    for (const auto& row : rows) sum += row.*weight;
    int at = GetDice(server).Range(0, std::max(1, sum));
    for (const auto& row : rows)
        if ((at -= row.*weight) < 0) return row.*id;
    return 0;
}
void DrawJob(Server& server, Job& job) {
    job.stoneId = Draw(server, Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId,
                       &HomeLandWorkShopData::m_appearWeight);
    std::set<int> wishes;
    for (int i = 0; i < 3; ++i)
        wishes.insert(Draw(server, Land().m_WorkShopEffectList, &HomeLandWorkShopEffect::m_effectID,
                           &HomeLandWorkShopEffect::m_effectWeight));
    job.effects.assign(wishes.begin(), wishes.end());
}
WorkShopInfoSC TellJob(Session& session, House& house) {
    if (!house.job.stoneId) DrawJob(session.server, house.job);
    const Job& job = house.job;
    const int64_t left = std::max<int64_t>(0, job.endsAt - Clock::UnixMs());
    return {.info = WorkShopInfo{.id = house.GetId(),
                                 .ownerId = house.owner,
                                 .stoneId = job.stoneId,
                                 .effectIds = {job.effects.begin(), job.effects.end()},
                                 .cardIds = {job.workers.begin(), job.workers.end()},
                                 .refreshNum = job.refreshed,
                                 .time = int((left + SECOND - 1) / SECOND),
                                 .state = job.endsAt != 0,
                                 .rewards = GetWages(job)}};
}

// ---- The well

constexpr int WELL_FULL = 10, WELL_DROP = 650066;

WishingWellInfo TellWell(const House& house) {
    WishingWellInfo well{.id = house.GetId(),
                         .ownerId = house.owner,
                         .type = 1,
                         .progress = house.wellProgress,
                         .target = WELL_FULL,
                         .lotteryNum = house.draws};
    const auto* drop = Find(GetTable<XwLocalItemList>("items").m_dropList, &XwLocalItemDrop::m_dropId, WELL_DROP);
    if (drop)
        for (const auto& item : drop->m_dropInfoList)
            well.rewards.push_back({.itemId = item.m_itemId, .itemCount = item.m_amount});
    return well;
}

// ---- The boss

HomelandBossInfoSC TellBoss(Player& player) {  // the players' courage grows through the day
    const HomelandBossLocalInfo& row = Land().m_homelandBossInfoList.at(0);
    const Resident& resident = GetResident(player);
    const int need = row.m_challengeNeedAp;
    return {.bossId = row.m_bossId,
            .times = resident.fights,
            .costAp = std::min(need * 3, need + int(need * 3 * (Clock::UnixMs() % DAY) / DAY)),
            .bossHp = {resident.bossHp.begin(), resident.bossHp.end()}};
}

// ---- Who is around

std::vector<PlayerSceneInfo> GetNeighbours(Session& session) {
    constexpr int64_t LOOKS_AROUND = 30 * SECOND;
    const Resident& here = GetResident(session.player);
    std::vector<PlayerSceneInfo> found;
    for (Player* player : session.server.GetPlayers()) {
        const Resident& other = player->Get<Resident>();
        if (player == &session.player || other.map != here.map || other.areaId != here.areaId ||
            other.houseId != here.houseId || Clock::UnixMs() - other.seen > LOOKS_AROUND)
            continue;
        PlayerSceneInfo who = DescribePlayer(*player);
        who.x = other.x, who.y = other.y, who.z = other.z, who.dir = other.dir, who.checkPointId = other.map;
        found.push_back(who);
    }
    return found;
}

}  // namespace

void GiveHouse(Server& server, int areaId, int houseId, const Player& owner) {
    for (House& house : GetHouses(server)) {
        if (house.areaId != areaId || house.houseId != houseId) continue;
        house.owner = owner.info.id;
        Furnish(house);
    }
}

SERVER_ROWS(homeland) {
    table.OnEnter([](Session& session) {
        if (!session.player.Get<World>().isAway)
            session.Push(ProtocolId::E_HOMELAND_BOSS_INFO_5271, TellBoss(session.player));
    });

    // ---- Streets
    table.On(ProtocolId::E_HOMELAND_GET_AREALIST_4000021, [](Session& session) {
        constexpr int WELCOME = 800;
        if (!std::exchange(GetResident(session.player).welcomed, true))
            session.Give({{.itemId = TILES, .itemCount = WELCOME}});
        session.Push(ProtocolId::E_HOMELAND_GET_MYHOUSE_4000022, TellMine(session));
        session.Reply(TellStreets(session.server));
    });
    table.On(ProtocolId::E_HOMELAND_GET_MYHOUSE_4000022, [](Session& session) { session.Reply(TellMine(session)); });
    table.On<HomelandEnterSceneCS>(
        ProtocolId::E_HOMELAND_ENTER_SCENE_4000104, [](Session& session, const HomelandEnterSceneCS& request) {
            const PixelMapContext& map = GetMap(request.checkPointId);
            if (!map.m_bornPoint || !Find(Land().m_areaInfoList, &HomeLandAreaInfoItem::m_areaId, request.areaId))
                return session.Error("那边没有路。");
            Resident& here = GetResident(session.player);
            here.areaId = request.areaId, here.houseId = request.houseId, here.map = request.checkPointId;
            here.x = request.x, here.y = request.y, here.z = request.z, here.dir = request.dir;
            if (!here.x && !here.y)
                here.x = float(map.m_bornPoint->m_col), here.y = float(map.m_bornPoint->m_row), here.z = here.dir = 0;
            HomelandEnterSceneSC scene{.areaId = here.areaId,
                                       .houseId = here.houseId,
                                       .x = here.x,
                                       .y = here.y,
                                       .z = here.z,
                                       .dir = here.dir,
                                       .checkPointId = here.map};
            for (const House& house : GetHouses(session.server)) {
                if (house.areaId != here.areaId || house.houseId != here.houseId) continue;
                scene.farm = TellFields(house, session.player.info.id);
                scene.me = house.pieces;
                scene.foster.make();
                for (const Seat& seat : house.seats)
                    if (seat.card) scene.foster->cardId.push_back(seat.card);
                scene.workShopSceneInfo =
                    WorkShopSceneInfo{.cardIds = {house.job.workers.begin(), house.job.workers.end()}};
            }
            session.Reply(scene);
            session.Push(ProtocolId::E_HOMELAND_GET_AREALIST_4000021, TellStreets(session.server));
        });
    table.On<HomelandMoveCS>(ProtocolId::E_HOMELAND_PLAYER_MOVEINFO_4000102,
                             [](Session& session, const HomelandMoveCS& request) {
                                 Resident& here = GetResident(session.player);
                                 here.x = request.x, here.y = request.y, here.z = request.z, here.dir = request.dir;
                                 session.Reply();
                             });
    table.On(ProtocolId::E_HOMELAND_GET_PLAER_POSINFO_4000103, [](Session& session) {
        GetResident(session.player).seen = Clock::UnixMs();
        HomelandScenePosInfoSC around;
        for (const PlayerSceneInfo& who : GetNeighbours(session))
            around.playerPosInfo.push_back(
                {.id = who.id, .x = who.x, .y = who.y, .z = who.z, .dir = who.dir, .checkPointId = who.checkPointId});
        session.Reply(around);
    });
    table.On<GetHomelandScenePlayerInfoCS>(ProtocolId::E_HOMELAND_GET_PLAYER_INFO_4000101,
                                           [](Session& session, const GetHomelandScenePlayerInfoCS& request) {
                                               HomelandScenePlayerInfoSC found;
                                               for (const PlayerSceneInfo& who : GetNeighbours(session))
                                                   if (std::ranges::count(request.playerId, who.id))
                                                       found.playerSceneInfo.push_back(who);
                                               session.Reply(found);
                                           });
    table.On(ProtocolId::E_HOMELAND_WORKSHOP_RANKING_4000420, [](Session& session) {
        const auto ranking = GetRanking(session.server);
        GetHomelandRankingsSC reply{.infos = {{.pInfo = HomePlayerInfo{.id = session.player.info.id}}}};
        for (const HomeRankingsItem& item : ranking)
            if (item.pInfo->id == session.player.info.id) reply.infos[0] = item;
        reply.infos.insert(reply.infos.end(), ranking.begin(), ranking.end());
        session.Reply(reply);
    });

    // ---- Who bids most gets the house. Whoever is outbid has his tiles back by mail.
    table.On<GetHomelandHouseBidInfoCS>(
        ProtocolId::E_HOME_TENDER_4000031, [](Session& session, const GetHomelandHouseBidInfoCS& request) {
            GetHomelandHouseBidInfoSC reply;
            for (const House& house : GetHouses(session.server)) {
                if (house.areaId != request.areaId || (request.houseId && house.houseId != request.houseId)) continue;
                const int who = house.owner ? house.owner : house.bidder;
                const int64_t left = house.bidder ? house.biddingEnds - Clock::UnixMs() : 0;
                reply.infos.push_back({.areaId = house.areaId,
                                       .houseId = house.houseId,
                                       .currPrice = house.price,
                                       .playerName = SummaryOf(session.server, who).name,
                                       .remainingTime = int(std::max<int64_t>(0, left)),
                                       .saleState = house.owner ? 2 : 1});
            }
            session.Reply(reply);
        });
    table.On<HomelandHouseBidCS>(
        ProtocolId::E_HOME_TENDER_4000032, [](Session& session, const HomelandHouseBidCS& request) {
            House* house = FindHouse(session, request.areaId, request.houseId);
            if (!house) return;
            const auto& rows = Land().m_HouseTenderList;
            const auto row = std::ranges::find_if(rows, [&](const HomeLandTender& tender) {
                return tender.m_areaId == house->areaId && tender.m_houseId == house->houseId;
            });
            if (house->owner) return session.Error("这屋有人住了。");
            if (request.price <= house->price) return session.Error("得比眼下的高。");
            if (!session.Pay(TILES, request.price)) return;
            if (Player* other = session.server.FindPlayer(house->bidder))
                other->mails.push_back({.msgId = int(session.server.NewId()),
                                        .msgTime = Clock::UnixMs(),
                                        .msgStr = "有人喊得更高。瓦片还你。",
                                        .award_list = {{.itemId = TILES, .itemCount = house->price}},
                                        .title = "屋子没喊到"});
            const int64_t now = Clock::UnixMs();
            house->biddingEnds = house->bidder ? std::max(house->biddingEnds, now + row->m_delayTime * SECOND)
                                               : now + row->m_openingBidCountdown * SECOND;
            house->bidder = session.player.info.id, house->price = request.price;
            session.Reply();
        });
    table.On<HomelandSellHouseCS>(
        ProtocolId::E_HOME_TENDER_4000035, [](Session& session, const HomelandSellHouseCS& request) {
            House* house = MyHouse(session, request.areaId, request.houseId);
            if (!house) return;
            for (Seat& seat : house->seats) StandUp(session, seat);
            house->owner = 0;
            Furnish(*house);
            session.Reply();
            session.Push(ProtocolId::E_HOMELAND_GET_AREALIST_4000021, TellStreets(session.server));
        });

    // ---- Fields
    table.On<GetFarmInfoCS>(ProtocolId::E_HOMELAND_GET_FARM_INFO_4000201,
                            [](Session& session, const GetFarmInfoCS& request) {
                                if (const House* house = FindHouse(session, request.areaId, request.houseId))
                                    session.Reply(GetFarmInfoSC{.farm = TellFields(*house, session.player.info.id)});
                            });
    table.On<GetPlantInfoCS>(
        ProtocolId::E_HOMELAND_FARM_GET_PLANTINFO_4000210, [](Session& session, const GetPlantInfoCS&) {
            GetPlantInfoSC reply;
            for (const HomeLandPlant& plant : Land().m_FarmPlantList)
                reply.plant.push_back({.plantId = plant.m_plantId, .state = HasSeeds(session.player, plant)});
            session.Reply(reply);
        });
    table.On<UnlockPlantCS>(
        ProtocolId::E_HOMELAND_FARM_UNLOCK_PLANT_4000205, [](Session& session, const UnlockPlantCS& request) {
            const auto* plant = Find(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, request.plantId);
            if (!plant || HasSeeds(session.player, *plant)) return session.Error("种子有了。");
            if (!session.Pay(plant->m_plantUnlockId, plant->m_plantUnlockNumber)) return;
            GetResident(session.player).plants.insert(plant->m_plantId);
            session.Reply(UnlockPlantSC{.plant = Plant{.plantId = plant->m_plantId, .state = 1}});
        });
    table.On<BeginPlantCS>(
        ProtocolId::E_HOMELAND_FARM_BEGIN_PLANT_4000202, [](Session& session, const BeginPlantCS& request) {
            OnField(session, request, EMPTY, [&](House& house, Plot& plot) {
                const auto* plant = Find(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, request.plantId);
                if (!plant || !HasSeeds(session.player, *plant)) return session.Error("没有这种种子。");
                if (!session.Pay(plant->m_plantPriceId, plant->m_plantPriceNumber)) return;
                plot.plantId = plant->m_plantId;
                plot.ripeAt = Clock::UnixMs() + plant->m_needTime * 60 * SECOND;
                plot.helped.clear();
                session.Reply(BeginPlantSC{.farm = Tell(plot, house, house.owner)});
            });
        });
    table.On<ExpandCS>(ProtocolId::E_HOMELAND_FARM_EXPAND_LAND_4000203, [](Session& session, const ExpandCS& request) {
        OnField(session, request, LOCKED, [&](House& house, Plot& plot) {
            const auto* land = Find(Land().m_FarmLandList, &HomeLandFarm::m_landId, plot.farmId);
            if (!land || !session.Pay(land->m_landUnlockItemId, land->m_landUnlockItemNumber)) return;
            plot.open = true;
            session.Reply(ExpandSC{.farm = Tell(plot, house, house.owner)});
        });
    });
    table.On<StopPlantCS>(ProtocolId::E_HOMELAND_FARM_STOP_PLANT_4000204,
                          [](Session& session, const StopPlantCS& request) {
                              OnField(session, request, GROWING, [&](House& house, Plot& plot) {
                                  plot.plantId = 0;
                                  session.Reply(StopPlantSC{.farm = Tell(plot, house, house.owner)});
                              });
                          });
    table.On<GainAwardCS>(
        ProtocolId::E_HOMELAND_FARM_GAIN_PLANT_4000208, [](Session& session, const GainAwardCS& request) {
            OnField(session, request, RIPE, [&](House& house, Plot& plot) {
                if (const auto* plant = Find(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, plot.plantId))
                    session.Give(RollDrop(session.server, plant->m_dropId));
                plot.plantId = 0;
                session.Reply(GainAwardSC{.farm = Tell(plot, house, house.owner)});
            });
        });
    table.On<WateringCS>(ProtocolId::E_HOMELAND_FARM_WATERING_PLANT_4000206,
                         [](Session& session, const WateringCS& request) {
                             const auto farm = Help(session, request, GROWING, [](Plot& plot) {
                                 plot.ripeAt -= (plot.ripeAt - Clock::UnixMs()) / 10;  // it grows a little faster
                             });
                             if (farm) session.Reply(WateringSC{.farm = *farm});
                         });
    table.On<StealVegCS>(
        ProtocolId::E_HOMELAND_FARM_SETAL_PLANT_4000207, [](Session& session, const StealVegCS& request) {
            const auto farm = Help(session, request, RIPE, [&](Plot& plot) {
                const auto* plant = Find(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, plot.plantId);
                if (plant) session.Give({{.itemId = plant->m_plantIconId, .itemCount = 1}});
            });
            if (farm) session.Reply(StealVegSC{.farm = *farm});
        });
    table.On(ProtocolId::E_HOMELAND_FARM_LEFT_WATERTIMES_4000209, [](Session& session) {
        session.Reply(FarmOperateInfoSC{.operateNum = Resident::HELPS_A_DAY - GetResident(session.player).helped});
    });

    // ---- Cushions
    table.On(ProtocolId::E_HOME_TENDER_4000300, [](Session& session) {
        GetAllTrainingListInfoSC all;
        for (const House& house : GetHouses(session.server))
            if (house.owner == session.player.info.id) all.infos.push_back(TellSeats(house));
        session.Reply(all);
    });
    table.On<UnLockTrainingSeatCS>(
        ProtocolId::E_HOME_TENDER_4000301, [](Session& session, const UnLockTrainingSeatCS& request) {
            House* house = MyHouse(session, request.id);
            const auto* room = Find(Land().m_TrainingRoomList, &HomeLandTrainingRoom::m_trainingRoomId, request.seatId);
            if (!house) return;
            if (!room || Find(house->seats, &Seat::seatId, request.seatId)) return session.Error("那儿有蒲团了。");
            if (!session.Pay(room->m_unlockItemId, room->m_unlockItemNum)) return;
            house->seats.push_back({.seatId = request.seatId});
            session.Reply(UnLockTrainingSeatSC{.info = TellSeats(*house)});
        });
    table.On<TrainingCardFosterCS>(
        ProtocolId::E_HOME_TENDER_4000302, [](Session& session, const TrainingCardFosterCS& request) {
            House* house = MyHouse(session, request.id);
            if (!house) return;
            std::set<int64_t> coming;
            for (const SeatCard& wish : request.saleState)
                if (wish.cardId && (!session.player.FindCard(wish.cardId) || !coming.insert(wish.cardId).second))
                    return session.Error("它不在这儿。");
            for (const House& other : GetHouses(session.server))
                for (const Seat& seat : other.seats)
                    if (&other != house && coming.contains(seat.card)) return session.Error("它在别处练着。");
            for (const SeatCard& wish : request.saleState) {
                Seat* seat = Find(house->seats, &Seat::seatId, wish.seatId);
                if (!seat || seat->card == wish.cardId) continue;
                StandUp(session, *seat);
                if (wish.cardId) seat->card = wish.cardId, seat->since = Clock::UnixMs();
            }
            session.Reply(TrainingCardFosterSC{.info = TellSeats(*house)});
        });

    // ---- The well
    table.On<WishingWellInfoCS>(ProtocolId::E_HOME_WISHINGPOOL_4000400,
                                [](Session& session, const WishingWellInfoCS& request) {
                                    if (const House* house = FindHouse(session, request.areaId, request.houseId))
                                        session.Reply(WishingWellInfoSC{.infos = {TellWell(*house)}});
                                });
    table.On<WishingWellDonateCS>(
        ProtocolId::E_HOME_WISHINGPOOL_4000401, [](Session& session, const WishingWellDonateCS& request) {
            House* house = MyHouse(session, request.id);
            if (!house) return;
            const std::set<int64_t> going(request.petIds.begin(), request.petIds.end());
            int company = 0;
            for (const int64_t id : going) {
                const Card* card = session.player.FindCard(id);
                if (!card || card->locked) return session.Error("它不肯去。");
                const auto* species = Find(GetTable<XwLocalCharacterList>("pets").m_characterList,
                                           &XwLocalCharacterInfo::m_id, card->cardId);
                company += species ? species->m_rare : 1;
            }
            if (going.empty() || !LeaveTeams(session, going)) return session.Error("总得留一只在身边。");
            std::erase_if(session.player.cards, [&](const Card& card) { return going.contains(card.id); });
            house->wellProgress += company;
            house->draws += house->wellProgress / WELL_FULL;
            house->wellProgress %= WELL_FULL;
            session.Reply(WishingWellDonateSC{.petIds = {going.begin(), going.end()}});
        });
    table.On<WishingWellLotteryCS>(
        ProtocolId::E_HOME_WISHINGPOOL_4000402, [](Session& session, const WishingWellLotteryCS& request) {
            House* house = MyHouse(session, request.id);
            if (!house) return;
            if (house->draws < 1) return session.Error("井里还不够热闹。");
            const rec::List<ItemMsg> all = TellWell(*house).rewards;
            if (all.empty()) return session.Error("井里什么也没有。");
            --house->draws;
            const ItemMsg item = all[size_t(GetDice(session.server).Range(0, int(all.size())))];
            session.Give({item});
            session.Reply(WishingWellLotterySC{.reward = item});
        });

    // ---- The workshop
    table.On<WorkShopInfoCS>(ProtocolId::E_HOMELAND_WORKSHOP_INFO_4000410,
                             [](Session& session, const WorkShopInfoCS& request) {
                                 if (House* house = MyHouse(session, request.areaId, request.houseId))
                                     session.Reply(TellJob(session, *house));
                             });
    table.On<WorkShopRefreshCS>(ProtocolId::E_HOMELAND_WORKSHOP_RESRESH_4000411,
                                [](Session& session, const WorkShopRefreshCS& request) {
                                    constexpr int FREE = 3, PRICE = 10;
                                    House* house = MyHouse(session, request.id);
                                    if (!house) return;
                                    if (house->job.endsAt) return session.Error("正干着呢。");
                                    if (house->job.refreshed >= FREE && !session.Pay(Player::CRYSTAL, PRICE)) return;
                                    ++house->job.refreshed;
                                    DrawJob(session.server, house->job);
                                    session.Reply();
                                });
    table.On<WorkShopHandleCS>(
        ProtocolId::E_HOMELAND_WORKSHOP_HANDLE_4000412, [](Session& session, const WorkShopHandleCS& request) {
            constexpr size_t HANDS = 3;
            House* house = MyHouse(session, request.id);
            if (!house) return;
            Job& job = house->job;
            const auto* row = Find(Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, job.stoneId);
            if (request.isBreak != (job.endsAt != 0) || !row) return session.Error("现在不行。");
            std::vector<int> workers;
            for (const int64_t id : request.petIds) {
                const Card* card = session.player.FindCard(id);
                if (!card || workers.size() == HANDS) return session.Error("它干不了。");
                workers.push_back(card->cardId);
            }
            if (!request.isBreak && workers.empty()) return session.Error("没有人干活。");
            job.workers = request.isBreak ? std::vector<int>() : workers;
            job.endsAt = request.isBreak ? 0 : Clock::UnixMs() + row->m_needTime * HOUR;
            session.Reply();
            session.Push(ProtocolId::E_HOMELAND_WORKSHOP_SCENE_UPDATE_4000414,
                         WorkShopSceneSC{.info = WorkShopSceneInfo{.cardIds = {workers.begin(), workers.end()}}});
        });
    table.On<WorkShopGetRewardCS>(ProtocolId::E_HOMELAND_WORKSHOP_GETREWARD_4000413,
                                  [](Session& session, const WorkShopGetRewardCS& request) {
                                      House* house = MyHouse(session, request.id);
                                      if (!house) return;
                                      if (!house->job.endsAt || house->job.endsAt > Clock::UnixMs())
                                          return session.Error("还没干完。");
                                      const rec::List<ItemMsg> wages = GetWages(house->job);
                                      house->job = {};
                                      session.Give(wages);
                                      session.Reply(WorkShopGetRewardSC{.rewards = wages});
                                      session.Push(ProtocolId::E_HOMELAND_WORKSHOP_SCENE_UPDATE_4000414,
                                                   WorkShopSceneSC{.info = WorkShopSceneInfo()});
                                  });

    // ---- What stands about
    table.On<GetAllDecorateCS>(
        ProtocolId::E_HOMELAND_FUNITURE_SETDECORATE_4000610, [](Session& session, const GetAllDecorateCS& request) {
            const House* house = MyHouse(session, request.areaId, request.houseId);
            if (!house) return;
            GetAllDecorateSC reply;
            for (const HomeFurnitureData& piece : Land().m_homelandFurnitureData) {
                if (piece.furnitureType != request.type) continue;
                if (piece.isDefault || GetResident(session.player).pieces.contains(piece.furnitureId))
                    reply.ids.push_back(piece.furnitureId);
                if (piece.isDefault) reply.choseId = piece.furnitureId;
            }
            for (const Mecorate& piece : house->pieces)
                if (piece.type == request.type && piece.number == request.num) reply.choseId = piece.id;
            session.Reply(reply);
        });
    table.On<SetDecorateCS>(ProtocolId::E_HOMELAND_FUNITURE_ALLDECRATE_4000611, [](Session& session,
                                                                                   const SetDecorateCS& request) {
        House* house = MyHouse(session, request.areaId, request.houseId);
        if (!house || !request.decorate) return;
        const auto* row = Find(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, request.decorate->id);
        if (!row || row->furnitureType != request.decorate->type ||
            (!row->isDefault && !GetResident(session.player).pieces.contains(row->furnitureId)))
            return session.Error("家里没有这个。");
        std::erase_if(house->pieces, [&](const Mecorate& piece) {
            return piece.type == request.decorate->type && piece.number == request.decorate->number;
        });
        house->pieces.push_back(*request.decorate);
        session.Reply(SetDecorateSC{.decorate = *request.decorate});
    });
    table.On<UnlockDecorateCS>(
        ProtocolId::E_HOMELAND_FUNITURE_UNLOCKDECORATE_4000612, [](Session& session, const UnlockDecorateCS& request) {
            const auto* row = Find(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, request.decorateId);
            if (!row || !session.Pay(row->unlockItemId, row->unlockItemNum)) return;
            GetResident(session.player).pieces.insert(row->furnitureId);
            session.Reply();
        });

    // ---- The boss
    table.On(ProtocolId::E_HOMELAND_BOSS_INFO_5271, [](Session& session) { session.Reply(TellBoss(session.player)); });
    table.On<StartHomelandBossFightCS>(
        ProtocolId::E_HOMELAND_BOSS_BATTLE_START_5272, [](Session& session, const StartHomelandBossFightCS& request) {
            const HomelandBossInfoSC boss = TellBoss(session.player);
            const HomelandBossLocalInfo& row = Land().m_homelandBossInfoList.at(0);
            if (boss.times >= std::min(row.m_challengeTimes, boss.costAp / row.m_challengeNeedAp))
                return session.Error("胆子还没攒够。");
            if (request.bossLevel < 1 || request.bossLevel > 3) return session.Error("它不在这儿。");
            ++GetResident(session.player).fights;
            BeginBattle(session.player, ProtocolId::E_HOMELAND_BOSS_BATTLE_START_5272, request.bossLevel);
            session.Reply();
        });
    table.On<EndHomelandBossFightCS>(
        ProtocolId::E_HOMELAND_BOSS_BATTLE_RESULT_5273, [](Session& session, const EndHomelandBossFightCS& report) {
            Battles& battle = session.player.Get<Battles>();
            if (std::exchange(battle.start, 0) != ProtocolId::E_HOMELAND_BOSS_BATTLE_START_5272)
                return session.Error("这场架早就打完了。");
            const size_t level = size_t(battle.against - 1);
            GetResident(session.player).bossHp.at(level) += std::max(0, report.damageCount);
            EndHomelandBossFightSC reply;
            if (report.damageCount > 0) {
                reply.reward = RollDrop(session.server, Land().m_homelandBossInfoList.at(0).m_dropIdList.at(level));
                session.Give(reply.reward);
            }
            session.Push(ProtocolId::E_HOMELAND_BOSS_INFO_5271, TellBoss(session.player));
            session.Reply(reply);
        });
}
