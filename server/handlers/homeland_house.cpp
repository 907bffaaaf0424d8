// A house of the home land: fields, training cushions, workshop, wishing well, furniture, and help by neighbours.
#include <climits>
#include <set>

#include "Battles.h"
#include "Bots.h"
#include "Clock.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "Homes.h"
#include "Privileges.h"
#include "RedPointKind.h"
#include "RedPoints.h"
#include "Router.h"
#include "Tables.h"
#include "World.h"
#include "drop_tables.h"
#include "home_land_decoration.h"
#include "home_land_farm.h"
#include "home_land_tables.h"
#include "home_land_training.h"
#include "home_land_well.h"
#include "home_land_workshop.h"
#include "items_root.h"
#include "species_tables.h"

namespace {

using Plot = House::Plot;
using Seat = House::Seat;
using Job = House::Job;

constexpr int64_t SECOND = 1000, HOUR = 3600 * SECOND;

// ---- The fields

enum FieldState { EMPTY = 1, GROWING, RIPE, LOCKED };

Farm DescribeField(const Plot& plot, const House& house, PlayerId viewer) {
    enum { MAY_WATER = 5, WATERED, MAY_TASTE, TASTED };
    const int64_t left = plot.ripeAt - Clock::UnixMs();
    Farm farm{.farmId = plot.farmId, .plantId = plot.plantId};
    farm.farmState = !plot.open ? LOCKED : !plot.plantId ? EMPTY : left > 0 ? GROWING : RIPE;
    if (farm.farmState == GROWING) farm.endTime = (left + SECOND - 1) / SECOND;
    if (plot.plantId && house.owner != viewer)
        farm.operateState =
            left > 0 ? MAY_WATER + plot.helped.contains(viewer) : MAY_TASTE + plot.tasted.contains(viewer);
    return farm;
}
bool HasSeeds(Player& player, const HomeLandPlant& plant) {
    return plant.m_defaultOpen || GetResident(player).plants.contains(plant.m_plantId);
}

// Returns the other players in `house`. Empty unless this player is there, too.
std::vector<Player*> GetOthersInHouse(Session& session, const House& house) {
    const Resident& here = GetResident(session.player);
    const bool isThere = IsAtHome(session.player) && here.areaId == house.areaId && here.houseId == house.houseId;
    return isThere ? GetPlayersAround(session) : std::vector<Player*>();
}

// Shows a changed field to the others in the house, by the message that only updates it. On a WateringSC, for example,
// other clients tell their player that the plant was watered.
void ShowField(Session& session, const House& house, const Plot& plot) {
    for (Player* other : GetOthersInHouse(session, house))
        other->Push(ExpandSC{.farm = DescribeField(plot, house, other->info.id)});
}

// Handles a request about one of the player's own fields: if the field is in that state, calls `act(house, plot)`.
template <class Request, class Act>
void OnField(Session& session, const Request& request, int state, Act act) {
    House* house = MyHouse(session, request.areaId, request.houseId);
    if (!house) return;
    Plot* plot = FindRow(house->plots, &Plot::farmId, request.farmId);
    if (!plot || DescribeField(*plot, *house, house->owner).farmState != state)
        return session.Error("这块地现在不行。");
    act(*house, *plot);
    ShowField(session, *house, *plot);
}
FarmOperateInfoSC DescribeHelps(Player& player) {
    return {.operateNum = Resident::MAX_HELPS_PER_DAY - GetResident(player).helped};
}
// Waters or tastes the plant in a neighbour's field, each at most once per plant.
template <class Reply, class Request, class Act>
void HelpNeighbour(Session& session, const Request& request, int state, Act act) {
    House* house = FindHouse(session, request.areaId, request.houseId);
    if (!house) return;
    Resident& resident = GetResident(session.player);
    const PlayerId me = session.player.info.id;
    Plot* plot = FindRow(house->plots, &Plot::farmId, request.farmId);
    if (!plot || house->owner == me || DescribeField(*plot, *house, me).farmState != state ||
        plot->GetHelpers(state == RIPE).contains(me))
        return session.Error("这块地不用帮忙。");
    if (resident.helped >= Resident::MAX_HELPS_PER_DAY) return session.Error("今天帮得够多了。");
    ++resident.helped;
    plot->GetHelpers(state == RIPE).insert(me);
    act(*plot);
    session.Reply(Reply{.farm = DescribeField(*plot, *house, me)});
    session.Push(DescribeHelps(session.player));
    ShowField(session, *house, *plot);
}

// ---- Cushions

int GetExperience(const Seat& seat) {
    const auto room = FindRow(Land().m_TrainingRoomList, &HomeLandTrainingRoom::m_trainingRoomId, seat.seatId);
    if (!room || !seat.card) return 0;
    const int64_t learned = (Clock::UnixMs() - seat.since) * room->m_expPerHour / HOUR;
    return int(std::clamp<int64_t>(learned, 0, INT_MAX));  // negative if the clock was set back
}
TrainingInfo DescribeSeats(const House& house) {
    TrainingInfo info{.id = house.GetId(), .areaId = house.areaId, .houseId = house.houseId};
    for (const Seat& seat : house.seats)
        info.fosterInfos.push_back({.cardId = seat.card,
                                    .seatId = seat.seatId,
                                    .currExp = GetExperience(seat),
                                    .startTime = seat.card ? seat.since : 0});
    return info;
}
Seat* FindSeat(Session& session, CreatureId creature) {
    for (House& house : AdvanceHouses(session.server))
        for (Seat& seat : house.seats)
            if (seat.card == creature) return &seat;
    return nullptr;
}
const BusyCheck s_cushions(
    "它在家里的练功房，先叫它起来。",
    [](Session& session, CreatureId creature) { return FindSeat(session, creature) != nullptr; },
    [](Session& session, CreatureId creature) { EndTraining(session, *FindSeat(session, creature)); });

// ---- The workshop

rec::List<ItemMsg> GetWages(const Job& job) {  // higher for each effect that a worker matches
    enum { RARITY = 1, ELEMENT };
    rec::List<ItemMsg> wages;
    const auto row = FindRow(Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, job.stoneId);
    const auto drop =
        row ? FindRow(GetTable<XwLocalItemList>("items").m_dropList, &XwLocalItemDrop::m_dropId, row->m_exploitReward)
            : nullptr;
    int percent = 100;
    for (const int id : job.effects) {
        const auto wish = FindRow(Land().m_WorkShopEffectList, &HomeLandWorkShopEffect::m_effectID, id);
        for (const SpeciesId worker : job.workers) {
            const auto species = FindSpecies(worker);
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
// Returns the id of a random row other than `present`, 0 if there is none.
template <class Rows, class Id, class Weight>
int Draw(Server& server, const Rows& rows, Id id, Weight weight, int present = 0) {
    const auto weigh = [&](const auto& row) { return row.*id == present ? 0 : row.*weight; };
    int sum = 0;
    for (const auto& row : rows) sum += weigh(row);
    int at = GetDice(server).Range(0, std::max(1, sum));
    for (const auto& row : rows)
        if ((at -= weigh(row)) < 0) return row.*id;
    return 0;
}
void DrawJob(Server& server, Job& job) {
    // Never the present one, since the player may have paid for another.
    job.stoneId = Draw(server, Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId,
                       &HomeLandWorkShopData::m_appearWeight, job.stoneId);
    std::set<int> wishes;
    for (int i = 0; i < 3; ++i)
        wishes.insert(Draw(server, Land().m_WorkShopEffectList, &HomeLandWorkShopEffect::m_effectID,
                           &HomeLandWorkShopEffect::m_effectWeight));
    job.effects.assign(wishes.begin(), wishes.end());
}
WorkShopInfoSC DescribeJob(Session& session, House& house) {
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

// Draws belong to the player who filled the well, even if the house has a new owner.
int& GetDraws(House& house, Player& player) {
    int& draws = GetResident(player).draws[house.GetId()];
    if (house.owner == player.info.id) draws += std::exchange(house.draws, 0);
    return draws;
}
WishingWellInfo DescribeWell(House& house, Player& viewer) {
    const int draws = GetDraws(house, viewer);
    WishingWellInfo well{.id = house.GetId(),
                         .ownerId = house.owner,
                         .type = 1,
                         .progress = house.wellProgress + draws * WELL_FULL,  // some clients draw only from a full well
                         .target = WELL_FULL,
                         .lotteryNum = draws};
    const auto drop = FindRow(GetTable<XwLocalItemList>("items").m_dropList, &XwLocalItemDrop::m_dropId, WELL_DROP);
    if (drop)
        for (const auto& item : drop->m_dropInfoList)
            well.rewards.push_back({.itemId = item.m_itemId, .itemCount = item.m_amount});
    return well;
}

}  // namespace

rec::List<Farm> DescribeFields(const House& house, PlayerId viewer) {
    rec::List<Farm> farms;
    for (const Plot& plot : house.plots) farms.push_back(DescribeField(plot, house, viewer));
    return farms;
}
bool HasRipeField(const House& house) {
    return std::ranges::any_of(
        house.plots, [&](const Plot& plot) { return DescribeField(plot, house, house.owner).farmState == RIPE; });
}
void EndTraining(Session& session, House::Seat& seat) {
    if (Card* card = session.player.FindCard(seat.card)) {
        AddCreatureExperience(session.player, *card, GetExperience(seat));
        card->isTraining = false;
        SendCard(session, *card);
    }
    seat.card = 0;
    seat.since = 0;
}

namespace {

void BeginDay(Session& session, int) {
    for (House& house : AdvanceHouses(session.server))
        if (house.owner == session.player.info.id) house.job.refreshed = 0;
}

// ---- Fields

const RedPoint s_fields(WAITS_FIELDS, [](Session& session) {
    const auto isSold = [now = Clock::UnixMs()](const House& house) {
        return house.bidder && house.biddingEnds <= now;
    };
    // This runs with every reply. AdvanceHouses takes longer, and makes the server compare all houses with the saved
    // ones.
    const auto& houses = std::ranges::any_of(GetHouses(session.server), isSold) ? AdvanceHouses(session.server)
                                                                                : GetHouses(session.server);
    return std::ranges::any_of(
        houses, [me = session.player.info.id](const House& house) { return house.owner == me && HasRipeField(house); });
});

void ShowFields(Session& session, const GetFarmInfoCS& request) {
    if (const House* house = FindHouse(session, request.areaId, request.houseId))
        session.Reply(GetFarmInfoSC{.farm = DescribeFields(*house, session.player.info.id)});
}
void ShowSeeds(Session& session, const GetPlantInfoCS&) {
    GetPlantInfoSC reply;
    for (const HomeLandPlant& plant : Land().m_FarmPlantList)
        reply.plant.push_back({.plantId = plant.m_plantId, .state = HasSeeds(session.player, plant)});
    session.Reply(reply);
}
void BuySeeds(Session& session, const UnlockPlantCS& request) {
    const auto plant = FindRow(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, request.plantId);
    if (!plant || HasSeeds(session.player, *plant)) return session.Error("种子有了。");
    if (!session.Pay(plant->m_plantUnlockId, plant->m_plantUnlockNumber)) return;
    GetResident(session.player).plants.insert(plant->m_plantId);
    session.Reply(UnlockPlantSC{.plant = Plant{.plantId = plant->m_plantId, .state = 1}});
}
void Sow(Session& session, const BeginPlantCS& request) {
    OnField(session, request, EMPTY, [&](House& house, Plot& plot) {
        const auto plant = FindRow(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, request.plantId);
        if (!plant || !HasSeeds(session.player, *plant)) return session.Error("没有这种种子。");
        if (!session.Pay(plant->m_plantPriceId, plant->m_plantPriceNumber)) return;
        plot.Sow(plant->m_plantId, Clock::UnixMs() + plant->m_needTime * 60 * SECOND);
        session.Reply(BeginPlantSC{.farm = DescribeField(plot, house, house.owner)});
    });
}
void OpenField(Session& session, const ExpandCS& request) {
    OnField(session, request, LOCKED, [&](House& house, Plot& plot) {
        const auto land = FindRow(Land().m_FarmLandList, &HomeLandFarm::m_landId, plot.farmId);
        if (!land || !session.Pay(land->m_landUnlockItemId, land->m_landUnlockItemNumber)) return;
        plot.open = true;
        session.Reply(ExpandSC{.farm = DescribeField(plot, house, house.owner)});
    });
}
void DigUp(Session& session, const StopPlantCS& request) {
    OnField(session, request, GROWING, [&](House& house, Plot& plot) {
        plot.plantId = 0;
        session.Reply(StopPlantSC{.farm = DescribeField(plot, house, house.owner)});
    });
}
void Harvest(Session& session, const GainAwardCS& request) {
    OnField(session, request, RIPE, [&](House& house, Plot& plot) {
        if (const auto plant = FindRow(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, plot.plantId))
            session.Give(RollDrop(session.server, plant->m_dropId));
        plot.plantId = 0;
        session.Reply(GainAwardSC{.farm = DescribeField(plot, house, house.owner)});
    });
}
void Water(Session& session, const WateringCS& request) {
    HelpNeighbour<WateringSC>(session, request, GROWING, [](Plot& plot) {
        plot.ripeAt -= (plot.ripeAt - Clock::UnixMs()) / 10;  // shortens the remaining time by a tenth
    });
}
void Taste(Session& session, const StealVegCS& request) {
    HelpNeighbour<StealVegSC>(session, request, RIPE, [&](Plot& plot) {
        const auto plant = FindRow(Land().m_FarmPlantList, &HomeLandPlant::m_plantId, plot.plantId);
        if (plant) session.Give({{.itemId = plant->m_plantIconId, .itemCount = 1}});
    });
}

// ---- Cushions

void ShowSeats(Session& session) {
    GetAllTrainingListInfoSC all;
    for (const House& house : AdvanceHouses(session.server))
        if (house.owner == session.player.info.id) all.infos.push_back(DescribeSeats(house));
    if (all.infos.empty()) all.infos.emplace_back();  // other clients ignore an empty list, and keep the former one
    session.Reply(all);
}
void BuySeat(Session& session, const UnLockTrainingSeatCS& request) {
    House* house = MyHouse(session, request.id);
    const auto room = FindRow(Land().m_TrainingRoomList, &HomeLandTrainingRoom::m_trainingRoomId, request.seatId);
    if (!house) return;
    if (!room || FindRow(house->seats, &Seat::seatId, request.seatId)) return session.Error("那儿有蒲团了。");
    if (!session.Pay(room->m_unlockItemId, room->m_unlockItemNum)) return;
    house->seats.push_back({.seatId = request.seatId});
    session.Reply(UnLockTrainingSeatSC{.info = DescribeSeats(*house)});
}
void SeatCreatures(Session& session, const TrainingCardFosterCS& request) {
    House* house = MyHouse(session, request.id);
    if (!house) return;
    std::set<CreatureId> coming;
    for (const SeatCard& wish : request.saleState)
        if (wish.cardId && (!session.player.FindCard(wish.cardId) || !coming.insert(wish.cardId).second))
            return session.Error("它不在这儿。");
    for (const House& other : AdvanceHouses(session.server))
        for (const Seat& seat : other.seats)
            if (&other != house && coming.contains(seat.card)) return session.Error("它在别处练着。");
    for (const SeatCard& wish : request.saleState) {
        Seat* seat = FindRow(house->seats, &Seat::seatId, wish.seatId);
        if (!seat || seat->card == wish.cardId) continue;
        EndTraining(session, *seat);
        if (!wish.cardId) continue;
        if (Seat* before = FindRow(house->seats, &Seat::card, wish.cardId)) EndTraining(session, *before);
        seat->card = wish.cardId;
        seat->since = Clock::UnixMs();
        Card& card = *session.player.FindCard(wish.cardId);
        card.isTraining = true;
        SendCard(session, card);
    }
    session.Reply(TrainingCardFosterSC{.info = DescribeSeats(*house)});
}

// ---- The well

void ShowWell(Session& session, const WishingWellInfoCS& request) {
    if (House* house = FindHouse(session, request.areaId, request.houseId))
        session.Reply(WishingWellInfoSC{.infos = {DescribeWell(*house, session.player)}});
}
void GiveToWell(Session& session, const WishingWellDonateCS& request) {
    constexpr int NEIGHBOUR_REWARD = 5;  // tiles per point of progress, only at a neighbour's well
    auto& houses = AdvanceHouses(session.server);
    const auto house = std::ranges::find(houses, request.id, &House::GetId);
    if (house == houses.end() || !house->owner) return session.Error("这口井还没人管。");
    int company = 0;
    for (const CreatureId id : request.petIds) {
        const Card* card = session.player.FindCard(id);
        const auto species = card ? FindSpecies(card->cardId) : nullptr;
        company += species ? species->m_rare : 1;
    }
    if (!RemoveCreatures(session, request.petIds)) return;
    house->wellProgress += company;
    GetDraws(*house, session.player) += house->wellProgress / WELL_FULL;
    house->wellProgress %= WELL_FULL;
    WishingWellDonateSC reply{.petIds = request.petIds};
    if (house->owner != session.player.info.id)
        reply.rewards = {{.itemId = TILES, .itemCount = NEIGHBOUR_REWARD * company}};
    session.Give(reply.rewards, SHOWN_ELSEWHERE);
    session.Reply(reply);
    session.Push(WishingWellInfoSC{.infos = {DescribeWell(*house, session.player)}});
    for (Player* other : GetOthersInHouse(session, *house))  // the progress that they see has changed
        other->Push(WishingWellInfoSC{.infos = {DescribeWell(*house, *other)}});
}
void DrawFromWell(Session& session, const WishingWellLotteryCS& request) {
    auto& houses = AdvanceHouses(session.server);
    const auto house = std::ranges::find(houses, request.id, &House::GetId);
    if (house == houses.end() || GetDraws(*house, session.player) < 1) return session.Error("井里还不够热闹。");
    const rec::List<ItemMsg> all = DescribeWell(*house, session.player).rewards;
    if (all.empty()) return session.Error("井里什么也没有。");
    --GetDraws(*house, session.player);
    const ItemMsg item = all[size_t(GetDice(session.server).Range(0, int(all.size())))];
    session.Give({item}, SHOWN_ELSEWHERE);
    session.Reply(WishingWellLotterySC{.reward = item});
    session.Push(WishingWellInfoSC{.infos = {DescribeWell(*house, session.player)}});
}

// ---- The workshop

// Sends the changed job to the player, since other clients don't ask for it, and its workers to the guests, too.
void ShowJob(Session& session, House& house) {
    const WorkShopSceneSC workers{
        .info = WorkShopSceneInfo{.cardIds = {house.job.workers.begin(), house.job.workers.end()}}};
    session.Push(DescribeJob(session, house));
    session.Push(workers);
    for (Player* guest : GetOthersInHouse(session, house)) guest->Push(workers);
}
void ChangeJob(Session& session, const WorkShopRefreshCS& request) {
    House* house = MyHouse(session, request.id);
    if (!house) return;
    if (house->job.endsAt) return session.Error("正干着呢。");
    const auto price = FindPrices(house->job.refreshed + 1);
    if (!price) return session.Error("今天不能再多了。");
    if (price->m_workshopResetPrice && !session.Pay(Player::CRYSTAL, price->m_workshopResetPrice)) return;
    ++house->job.refreshed;
    DrawJob(session.server, house->job);
    session.Reply();
    ShowJob(session, *house);
}
void StartOrStopJob(Session& session, const WorkShopHandleCS& request) {
    constexpr size_t MAX_WORKERS = 3;
    House* house = MyHouse(session, request.id);
    if (!house) return;
    Job& job = house->job;
    const auto row = FindRow(Land().m_WorkShopDataList, &HomeLandWorkShopData::m_stoneId, job.stoneId);
    if (request.isBreak != (job.endsAt != 0) || !row) return session.Error("现在不行。");
    if (request.isBreak && job.endsAt <= Clock::UnixMs()) return session.Error("刚好干完了，领工钱吧。");
    std::vector<SpeciesId> workers;
    for (const CreatureId id : request.petIds) {
        const Card* card = std::ranges::count(request.petIds, id) > 1 ? nullptr : session.player.FindCard(id);
        if (!card || workers.size() == MAX_WORKERS) return session.Error("它干不了。");
        workers.push_back(card->cardId);
    }
    if (!request.isBreak && workers.empty()) return session.Error("没有人干活。");
    job.workers = request.isBreak ? std::vector<SpeciesId>() : workers;
    job.endsAt = request.isBreak ? 0 : Clock::UnixMs() + row->m_needTime * HOUR;
    session.Reply();
    ShowJob(session, *house);
}
void TakeWages(Session& session, const WorkShopGetRewardCS& request) {
    House* house = MyHouse(session, request.id);
    if (!house) return;
    if (!house->job.endsAt || house->job.endsAt > Clock::UnixMs()) return session.Error("还没干完。");
    const rec::List<ItemMsg> wages = GetWages(house->job);
    house->job = {.refreshed = house->job.refreshed};
    session.Reply(WorkShopGetRewardSC{.rewards = wages});
    session.Give(wages);
    ShowJob(session, *house);
}

// ---- Furniture

void ShowPieces(Session& session, const GetAllDecorateCS& request) {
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
}
void PlacePiece(Session& session, const SetDecorateCS& request) {
    House* house = MyHouse(session, request.areaId, request.houseId);
    if (!house || !request.decorate) return;
    const auto row = FindRow(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, request.decorate->id);
    constexpr int MAX_PLACES_PER_TYPE = 9;  // per type of furniture, at most
    if (!row || row->furnitureType != request.decorate->type || request.decorate->number < 0 ||
        request.decorate->number > MAX_PLACES_PER_TYPE ||
        (!row->isDefault && !GetResident(session.player).pieces.contains(row->furnitureId)))
        return session.Error("家里没有这个。");
    std::erase_if(house->pieces, [&](const Mecorate& piece) {
        return piece.type == request.decorate->type && piece.number == request.decorate->number;
    });
    house->pieces.push_back(*request.decorate);
    const SetDecorateSC news{.decorate = *request.decorate};
    session.Reply(news);
    for (Player* guest : GetOthersInHouse(session, *house)) guest->Push(news);
}
void BuyPiece(Session& session, const UnlockDecorateCS& request) {
    const auto row = FindRow(Land().m_homelandFurnitureData, &HomeFurnitureData::furnitureId, request.decorateId);
    auto& owned = GetResident(session.player).pieces;
    if (!row || (!owned.contains(request.decorateId) && !session.Pay(row->unlockItemId, row->unlockItemNum))) return;
    owned.insert(row->furnitureId);
    session.Reply();
}

}  // namespace

SERVER_HANDLERS(homeland_house) {
    router.OnNewDay(&BeginDay);

    // ---- Fields
    router.On(&ShowFields);
    router.On(&ShowSeeds);
    router.On(&BuySeeds);
    router.On(&Sow);
    router.On(&OpenField);
    router.On(&DigUp);
    router.On(&Harvest);
    router.On(&Water);
    router.On(&Taste);
    router.On<FarmOperateInfoCS>([](Session& session) { session.Reply(DescribeHelps(session.player)); });

    // ---- Cushions
    router.On<GetAllTrainingListInfoCS>(&ShowSeats);
    router.On(&BuySeat);
    router.On(&SeatCreatures);

    // ---- The well
    router.On(&ShowWell);
    router.On(&GiveToWell);
    router.On(&DrawFromWell);

    // ---- The workshop
    router.On<WorkShopInfoCS>([](Session& session, const WorkShopInfoCS& request) {
        if (House* house = MyHouse(session, request.areaId, request.houseId))
            session.Reply(DescribeJob(session, *house));
    });
    router.On(&ChangeJob);
    router.On(&StartOrStopJob);
    router.On(&TakeWages);

    // ---- Furniture
    router.On(&ShowPieces);
    router.On(&PlacePiece);
    router.On(&BuyPiece);
}
