// The streets of the home land: auctions of houses, the ranking of their owners, and the boss.
#include <set>

#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "Creatures.h"
#include "Drops.h"
#include "Homes.h"
#include "Letters.h"
#include "LiveEvents.h"
#include "PendingPushes.h"
#include "PlayerLevels.h"
#include "Relations.h"
#include "Router.h"
#include "SaleState.h"
#include "Tables.h"
#include "World.h"
#include "home_land_boss.h"
#include "home_land_decoration.h"
#include "home_land_houses.h"
#include "home_land_rankings.h"
#include "home_land_scene.h"
#include "home_land_tables.h"
#include "home_land_workshop.h"
#include "pets_root.h"
#include "scene_players.h"
#include "tile_map.h"

namespace {

constexpr int64_t SECOND = 1000, HOUR = 3600 * SECOND, DAY = 24 * HOUR;
struct Streets {
    std::vector<House> houses;
    SAVED("streets", houses)
};

}  // namespace

const HomeLandData& Land() { return GetTable<HomeLandData>("homeland"); }

Resident& GetResident(Player& player) { return player.Get<Resident>(); }
bool IsAtHome(Player& player) { return GetResident(player).seen > player.Get<World>().seen; }

void House::Reset() {
    plots.clear();
    seats.clear();
    pieces.clear();
    job = {};
    wellProgress = draws = 0;
    if (!owner) return;
    for (const HomeLandFarm& land : Land().m_FarmLandList)
        plots.push_back({.farmId = land.m_landId, .open = land.m_landUnlockItemNumber == 0});
    for (const HomeLandTrainingRoom& room : Land().m_TrainingRoomList)
        if (room.m_defaultType) seats.push_back({.seatId = room.m_trainingRoomId});
}

static void SendStreets(Server& server);
static void SendBids(Session& session);

// Opening price and bidding times of the house.
static const HomeLandTender& GetTerms(const House& house) {
    const auto& rows = Land().m_HouseTenderList;
    return *std::ranges::find_if(rows, [&](const HomeLandTender& tender) {
        return tender.m_areaId == house.areaId && tender.m_houseId == house.houseId;
    });
}

// Records a higher bid. The previous bidder gets their tiles back by mail.
static void PlaceBid(Server& server, House& house, PlayerId who, int price, int64_t now) {
    if (Player* other = house.bidder == who ? nullptr : server.FindPlayer(house.bidder))
        SendMail(server, *other, "屋子没喊到", "有人喊得更高。瓦片还你，先别花，再看看街上。",
                 {{.itemId = TILES, .itemCount = house.price}});
    house.biddingEnds = house.bidder ? std::max(house.biddingEnds, now + GetTerms(house).m_delayTime * SECOND)
                                     : now + GetTerms(house).m_openingBidCountdown * SECOND;
    house.bidder = who;
    house.price = price;
    for (Player* player : server.GetPlayers())
        if (IsAtHome(*player) && GetResident(*player).areaId == house.areaId)
            player->Get<PendingPushes>().tell.insert(&SendBids);
}

// In the last 30 seconds a bot outbids one player in four, if the price isn't above MAX_BOT_BID and another house of
// the street is still free.
static void LetNeighboursBid(Server& server, const std::vector<House>& houses, House& house) {
    constexpr int MAX_BOT_BID = 700;
    constexpr int64_t BOT_BID_BEFORE_END = 30 * SECOND;
    const int64_t calls = house.biddingEnds - BOT_BID_BEFORE_END;
    const int price = house.price + GetTerms(house).m_addPrice;
    const auto isFree = [&](const House& other) {
        return other.areaId == house.areaId && !other.owner && !other.bidder;
    };
    const auto draw = [&](int what, size_t below) {
        return SeededRandom(int(house.GetId()), calls / SECOND, what, int(below));
    };
    if (!house.bidder || FindBot(house.bidder) || Clock::UnixMs() < calls || price > MAX_BOT_BID ||
        std::ranges::none_of(houses, isFree) || draw(0, 4))
        return;
    PlaceBid(server, house, Bots()[size_t(draw(1, Bots().size()))].id, price, calls);
}

// Bots grow plants in two fields. They harvest and sow again four hours after a plant is ripe.
static void AdvanceBotFields(House& house) {
    constexpr int64_t HARVEST_DELAY = 4 * HOUR;
    if (std::ranges::none_of(house.plots, &House::Plot::plantId))
        for (const size_t plot : {0, 1}) house.plots.at(plot).Sow(1, Clock::UnixMs() + int64_t(plot) * DAY);
    for (House::Plot& plot : house.plots) {
        const auto plant = std::ranges::find(Land().m_FarmPlantList, plot.plantId, &HomeLandPlant::m_plantId);
        plot.ripeAt = std::min(plot.ripeAt, Clock::UnixMs() + DAY);  // in case the clock was set back
        const int64_t late = Clock::UnixMs() - plot.ripeAt - HARVEST_DELAY;
        if (plant == Land().m_FarmPlantList.end() || late < 0) continue;
        const int64_t round = plant->m_needTime * 60 * SECOND + HARVEST_DELAY;
        plot.ripeAt += (late / round + 1) * round;
        plot.helped.clear();
        plot.tasted.clear();
    }
}

// Caps every remaining time at its full duration, in case the clock was set back.
static void CapRemainingTimes(House& house, int64_t now) {
    const HomeLandTender& terms = GetTerms(house);
    house.biddingEnds =
        std::min(house.biddingEnds, now + std::max(terms.m_openingBidCountdown, terms.m_delayTime) * SECOND);
    for (House::Plot& plot : house.plots)
        if (const auto plant = FindRow(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, plot.plantId))
            plot.ripeAt = std::min(plot.ripeAt, now + plant->m_needTime * 60 * SECOND);
    if (const auto job = FindRow(Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, house.job.stoneId))
        house.job.endsAt = std::min(house.job.endsAt, now + job->m_needTime * HOUR);
    for (House::Seat& seat : house.seats) seat.since = std::min(seat.since, now);
}

// Returns the houses of all streets. The second house of each street belongs to a bot from the start.
std::vector<House>& AdvanceHouses(Server& server) {
    auto& houses = server.Edit<Streets>().houses;
    const int64_t now = Clock::UnixMs();
    const auto& rows = Land().m_HouseTenderList;
    while (houses.size() < rows.size()) {  // new streets are only appended to the table
        const HomeLandTender& row = rows[houses.size()];
        House& house = houses.emplace_back();
        house.areaId = row.m_areaId;
        house.houseId = row.m_houseId;
        house.price = row.m_houseOpeningBid;
        if (row.m_houseId != 2) continue;
        house.owner = Bots()[size_t(row.m_areaId)].id;
        house.Reset();
    }
    bool isSold = false;
    for (House& house : houses) {
        if (!FindBot(house.owner)) CapRemainingTimes(house, now);
        LetNeighboursBid(server, houses, house);
        if (house.bidder && house.biddingEnds <= now) {
            house.owner = std::exchange(house.bidder, {});
            house.Reset();
            isSold = true;
            if (Player* winner = server.FindPlayer(house.owner))
                SendMail(server, *winner, "屋子是你的了", "没人喊得更高。钥匙在门垫底下。");
        }
        if (FindBot(house.owner)) AdvanceBotFields(house);
    }
    if (isSold) SendStreets(server);
    return houses;
}
const std::vector<House>& GetHouses(const Server& server) { return server.Get<Streets>().houses; }
House* FindHouse(Session& session, int areaId, int houseId) {
    for (House& house : AdvanceHouses(session.server))
        if (house.areaId == areaId && house.houseId == houseId) return &house;
    session.Error("街上没有这间屋。");
    return nullptr;
}
House* MyHouse(Session& session, int64_t id) {
    for (House& house : AdvanceHouses(session.server))
        if (house.GetId() == id && house.owner == session.player.info.id) return &house;
    session.Error("这不是你的屋子。");
    return nullptr;
}
House* MyHouse(Session& session, int areaId, int houseId) { return MyHouse(session, int64_t(areaId) * 100 + houseId); }

namespace {

using enum SaleState;

HomePlayerInfo GetOwner(Server& server, PlayerId playerId) {
    const PlayerInfo who = SummaryOf(server, playerId);
    return {.id = playerId, .name = who.name, .iconUrl = who.iconUrl};
}

GetHomelandAreasSC DescribeStreets(Server& server) {
    GetHomelandAreasSC all;
    for (const HomeLandAreaInfoItem& row : Land().m_areaInfoList) {
        HomelandArea area{.areaId = row.m_areaId};
        for (const House& house : AdvanceHouses(server)) {
            if (house.areaId != row.m_areaId) continue;
            area.soldNum += house.owner != 0;
            area.houses.push_back(
                {.houseId = house.houseId, .saleState = house.owner ? SOLD : FOR_SALE, .ownerId = house.owner});
        }
        all.areas.push_back(area);
    }
    return all;
}

// ---- Score of a house: depends on its furniture

// The furniture in a house. Places where the owner chose nothing have the default piece.
rec::List<Mecorate> GetFurniture(const House& house) {
    rec::List<Mecorate> furniture;
    const auto type = FindRow(Land().m_HouseList, &HomeLandHouse::m_houseType, GetTerms(house).m_houseType);
    if (!type) return furniture;
    for (const PixelMapObjectInfo& place : GetMap(type->m_inHouseSceneId).m_homeLandFurniture) {
        const auto chosen = FindRow(house.pieces, [&](const Mecorate& piece) {
            return piece.type == place.m_id && piece.number == place.m_value;
        });
        for (const HomeFurnitureData& row : Land().m_homelandFurnitureData)
            if (chosen ? row.furnitureId == chosen->id : row.isDefault && row.furnitureType == place.m_id)
                furniture.push_back({.id = row.furnitureId, .number = place.m_value, .type = place.m_id});
    }
    return furniture;
}
std::vector<HomeFurnitureData> GetPieces(const House& house) {  // the same as rows of the table
    std::vector<HomeFurnitureData> pieces;
    for (const Mecorate& piece : GetFurniture(house))
        pieces.push_back(*FindRow(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, piece.id));
    return pieces;
}
int GetScore(const House& house) {
    int score = 10;
    for (const HomeFurnitureData& piece : GetPieces(house))
        score += 10 * (piece.classicalType + piece.fashionType + piece.simpleType);
    return score;
}
std::vector<HomeRankingsItem> GetRanking(Server& server) {
    std::map<PlayerId, HomeRankingsItem> owners;
    for (const House& house : AdvanceHouses(server)) {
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

const char* GetTheme(int old, int fresh, int plain) {
    if (old + fresh + plain == 0) return "空着";
    if (old >= fresh && old >= plain) return "老派";
    return fresh >= plain ? "时新" : "素净";
}
HomelandMyHouseSC DescribeMyHouses(Session& session) {
    HomelandMyHouseSC mine;
    int old = 0, fresh = 0, plain = 0;
    for (const House& house : AdvanceHouses(session.server)) {
        if (house.owner != session.player.info.id) continue;
        const auto place = HasRipeField(house) ? mine.myHouses.begin() : mine.myHouses.end();  // ripe fields first
        mine.myHouses.insert(place, {.areaId = house.areaId, .houseId = house.houseId});
        for (const HomeFurnitureData& piece : GetPieces(house)) {
            old += piece.classicalType;
            fresh += piece.fashionType;
            plain += piece.simpleType;
        }
    }
    for (const HomeRankingsItem& item : GetRanking(session.server))
        if (item.pInfo->id == session.player.info.id) {
            mine.myScore = item.socre;
            mine.myRank = item.ranking;
        }
    mine.vorlTheme = GetTheme(old, fresh, plain);
    return mine;
}

// ---- The boss

HomelandBossInfoSC DescribeBoss(Player& player) {  // costAp, and with it the number of fights, grows through the day
    const HomelandBossLocalInfo& row = Land().m_homelandBossInfoList.at(0);
    const Resident& resident = GetResident(player);
    const int need = row.m_challengeNeedAp;
    return {
        .bossId = row.m_bossId,
        .times = resident.fights,
        .costAp = std::min(need * 3, need + int(need * 3 * (Days::LENGTH - Days::SecondsToMidnight()) / Days::LENGTH)),
        .bossHp = {resident.bossHp.begin(), resident.bossHp.end()}};
}

int GetBossHealth(size_t level) {
    const int id = Land().m_homelandBossInfoList.at(0).m_bossCardIdList.at(level);
    const auto row = FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id, id);
    return MaxHealth({.id = CreatureId(id),
                      .cardId = row->m_petId,
                      .level = row->m_lv,
                      .star = row->m_starLv,
                      .quality = row->m_quality},
                     id);
}

void SendBoss(Session& session) {
    if (!session.player.Get<World>().isAway) session.Push(DescribeBoss(session.player));
}

// ---- Players nearby

template <class Request>
bool IsPlace(const Request& request) {  // must be finite, because other clients place the player there
    return std::isfinite(request.x + request.y + request.z + request.dir);
}

std::vector<PlayerSceneInfo> GetNeighbours(Session& session) {
    std::vector<PlayerSceneInfo> found;
    for (Player* player : GetPlayersAround(session)) {
        const Resident& other = GetResident(*player);
        PlayerSceneInfo who = DescribePlayer(*player);
        who.x = other.x;
        who.y = other.y;
        who.z = other.z;
        who.dir = other.dir;
        who.checkPointId = other.map;
        who.type = GetRelation(session, who.id);
        found.push_back(who);
    }
    return found;
}

void BeginDay(Session& session, int) {
    Resident& resident = GetResident(session.player);
    resident.helped = resident.fights = 0;
    resident.bossHp = {0, 0, 0};
    SendBoss(session);
    const int place = DescribeMyHouses(session).myRank;
    for (const auto& row : Land().m_homelandRankingAwardList)
        if (place >= row.m_rankingMax && place <= row.m_rankingMin)
            MailRankReward(session.server, session.player, "体面榜：第" + std::to_string(place), row.m_rankingDrop);
}

// ---- Streets

void ShowStreets(Session& session) {
    constexpr int WELCOME = 800;
    if (!std::exchange(GetResident(session.player).welcomed, true))
        session.Give({{.itemId = TILES, .itemCount = WELCOME}});
    session.Push(DescribeMyHouses(session));
    session.Reply(DescribeStreets(session.server));
}
void EnterStreet(Session& session, const HomelandEnterSceneCS& request) {
    const PixelMapContext& map = GetMap(request.checkPointId);
    if (!map.m_bornPoint || !IsPlace(request) ||
        !std::ranges::count(Land().m_areaInfoList, request.areaId, &HomeLandAreaInfoItem::m_areaId))
        return session.Error("那边没有路。");
    session.player.Get<World>().toldArea = 0;  // the client's new map needs the rare creatures again
    Resident& here = GetResident(session.player);
    here.areaId = request.areaId;
    here.houseId = request.houseId;
    here.map = request.checkPointId;
    here.x = request.x;
    here.y = request.y;
    here.z = request.z;
    here.dir = request.dir;
    here.seen = Clock::UnixMs();
    // The request contains no tile. At the door of a house, other clients send a position in the world, whose y is
    // negative.
    if ((!here.x && !here.y) || here.y < 0) {
        here.x = float(map.m_bornPoint->m_col);
        here.y = float(map.m_bornPoint->m_row);
        here.z = here.dir = 0;
    }
    HomelandEnterSceneSC scene{.areaId = here.areaId,
                               .houseId = here.houseId,
                               .x = here.x,
                               .y = here.y,
                               .z = here.z,
                               .dir = here.dir,
                               .checkPointId = here.map};
    for (const House& house : AdvanceHouses(session.server)) {
        if (house.areaId != here.areaId || house.houseId != here.houseId) continue;
        scene.farm = DescribeFields(house, session.player.info.id);
        scene.me = GetFurniture(house);
        scene.foster.make();
        for (const House::Seat& seat : house.seats)
            if (seat.card) scene.foster->cardId.push_back(seat.card);
        scene.workShopSceneInfo = WorkShopSceneInfo{.cardIds = {house.job.workers.begin(), house.job.workers.end()}};
    }
    // The player may have won a house.
    session.Push(DescribeMyHouses(session));
    session.Reply(scene);
    session.Push(DescribeStreets(session.server));
}
void Move(Session& session, const HomelandMoveCS& request) {
    Resident& here = GetResident(session.player);
    if (!IsPlace(request)) return session.Error("那边没有路。");
    here.x = request.x;
    here.y = request.y;
    here.z = request.z;
    here.dir = request.dir;
    session.Reply();
}
void LookAround(Session& session) {
    // 0: the player has just left. Other clients ask until they receive the new scene.
    if (int64_t& seen = GetResident(session.player).seen) seen = Clock::UnixMs();
    AdvanceHouses(session.server);
    HomelandScenePosInfoSC around;
    for (const PlayerSceneInfo& who : GetNeighbours(session))
        around.playerPosInfo.push_back(
            {.id = who.id, .x = who.x, .y = who.y, .z = who.z, .dir = who.dir, .checkPointId = who.checkPointId});
    session.Reply(around);
}
void ShowNeighbours(Session& session, const GetHomelandScenePlayerInfoCS& request) {
    HomelandScenePlayerInfoSC found;
    for (const PlayerSceneInfo& who : GetNeighbours(session))
        if (std::ranges::count(request.playerId, who.id)) found.playerSceneInfo.push_back(who);
    session.Reply(found);
}
void ShowRanking(Session& session) {
    const auto ranking = GetRanking(session.server);
    GetHomelandRankingsSC reply{.infos = {{.pInfo = HomePlayerInfo{.id = session.player.info.id}}}};
    for (const HomeRankingsItem& item : ranking)
        if (item.pInfo->id == session.player.info.id) reply.infos[0] = item;
    reply.infos.insert(reply.infos.end(), ranking.begin(), ranking.end());
    session.Reply(reply);
}

// ---- Auctions

// Describes all houses of the street if houseId is 0.
GetHomelandHouseBidInfoSC DescribeBids(Server& server, int areaId, int houseId = 0) {
    GetHomelandHouseBidInfoSC bids;
    for (const House& house : AdvanceHouses(server)) {
        if (house.areaId != areaId || (houseId && house.houseId != houseId)) continue;
        const PlayerId who = house.owner ? house.owner : house.bidder;
        const int64_t left = house.bidder ? house.biddingEnds - Clock::UnixMs() : 0;
        bids.infos.push_back({.areaId = house.areaId,
                              .houseId = house.houseId,
                              .currPrice = house.price,
                              .playerName = SummaryOf(server, who).name,
                              .remainingTime = int(std::max<int64_t>(0, left))});
    }
    return bids;
}
void ShowBids(Session& session, const GetHomelandHouseBidInfoCS& request) {
    session.Reply(DescribeBids(session.server, request.areaId, request.houseId));
}
void Bid(Session& session, const HomelandHouseBidCS& request) {
    House* house = FindHouse(session, request.areaId, request.houseId);
    if (!house) return;
    if (!HasFeature(session.player, SystemType::E_System_HomeLand)) return session.Error("等级还不够。");
    if (house->owner) return session.Error("这屋有人住了。");
    if (request.price <= house->price) return session.Error("得比眼下的高。");
    const PlayerId who = session.player.info.id;
    const int paid = house->bidder == who ? house->price : 0;
    if (!session.Pay(TILES, request.price - paid)) return;
    PlaceBid(session.server, *house, who, request.price, Clock::UnixMs());
    session.Reply();
}
void Sell(Session& session, const HomelandSellHouseCS& request) {
    House* house = MyHouse(session, request.areaId, request.houseId);
    if (!house) return;
    for (House::Seat& seat : house->seats) EndTraining(session, seat);
    house->owner = 0;
    house->price = GetTerms(*house).m_houseOpeningBid;
    house->Reset();
    session.Reply();
    SendStreets(session.server);
}

// ---- The boss

void BeginBossFight(Session& session, const StartHomelandBossFightCS& request) {
    const HomelandBossInfoSC boss = DescribeBoss(session.player);
    const HomelandBossLocalInfo& row = Land().m_homelandBossInfoList.at(0);
    if (boss.times >= std::min(row.m_challengeTimes, boss.costAp / row.m_challengeNeedAp))
        return session.Error("胆子还没攒够。");
    if (request.bossLevel < 1 || request.bossLevel > 3) return session.Error("它不在这儿。");
    if (boss.bossHp[request.bossLevel - 1] >= GetBossHealth(size_t(request.bossLevel) - 1))
        return session.Error("它今天认输了。");
    ++GetResident(session.player).fights;
    BeginBattle(session.player, {.kind = XwInstanceType::E_HOMELAND_BOSS, .opponent = request.bossLevel});
    session.Reply();
    session.Push(DescribeBoss(session.player));  // other clients don't ask again after a fight that was left early
}
bool EndBossFight(Session& session, const EndHomelandBossFightCS& report, const Battle& battle) {
    const size_t level = size_t(battle.opponent - 1);
    Resident& resident = GetResident(session.player);
    int& lost = resident.bossHp.at(level);
    const int full = GetBossHealth(level);
    lost = std::min(full, lost + std::clamp(report.damageCount, 0, full));
    EndHomelandBossFightSC reply{.isKill = lost == full};
    if (!resident.fights) lost = 0;  // the fight began before midnight, so its damage doesn't count for today
    if (report.damageCount > 0) {
        reply.reward = RollDrop(session.server, Land().m_homelandBossInfoList.at(0).m_dropIdList.at(level));
        session.Give(reply.reward, SHOWN_ELSEWHERE);
    }
    session.Push(DescribeBoss(session.player));
    session.Reply(reply);
    return reply.isKill;
}

}  // namespace

// Updates the open windows of clients that ask for the bids only once.
static void SendBids(Session& session) {
    session.Push(DescribeBids(session.server, GetResident(session.player).areaId));
}

// Tells the players in the home land that a house was sold or is for sale again. A suspended client gets it when it
// wakes up.
static void SendStreets(Server& server) {
    const auto tell = [](Session& session) {
        if (!IsAtHome(session.player)) return;  // has left since then; clients would open the list of streets
        session.Push(DescribeMyHouses(session));
        session.Push(DescribeStreets(session.server));
    };
    for (Player* player : server.GetPlayers())
        if (IsAtHome(*player)) player->Get<PendingPushes>().tell.insert(tell);
}

static const LiveEvent s_event(ActivityType::E_HOMELAND, SystemType::E_System_HomeLand);

SERVER_HANDLERS(homeland) {
    router.OnNewHour([](Server& server, int) { AdvanceHouses(server); });  // auctions may have ended
    router.OnNewDay(&BeginDay);
    router.OnEnter(&SendBoss);

    // ---- Streets
    router.On<GetHomelandAreasCS>(&ShowStreets);
    router.On<HomelandMyHouseCS>([](Session& session) { session.Reply(DescribeMyHouses(session)); });
    router.On(&EnterStreet);
    router.On(&Move);
    router.On<HomelandPosInfoCS>(&LookAround);
    router.On(&ShowNeighbours);
    router.On<HomelandRankingsCS>(&ShowRanking);

    // ---- Auctions
    router.On(&ShowBids);
    router.On(&Bid);
    router.On(&Sell);

    // ---- The boss
    router.On<HomelandBossInfoCS>([](Session& session) { session.Reply(DescribeBoss(session.player)); });
    router.On(&BeginBossFight);
    router.OnBattleEnd({XwInstanceType::E_HOMELAND_BOSS}, &EndBossFight);
}
