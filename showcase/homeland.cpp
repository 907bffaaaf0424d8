// The home land: its streets, and everything that belongs to a house.
#include "Bots.h"
#include "Clock.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "PetHomeLandAreaListWindow.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSelectUI.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomeTender.h"
#include "PetHomeTenderRank.h"
#include "PetHomeTrainCabinWindow.h"
#include "PetHomeWishingPool.h"
#include "PetHomelandBossWindow.h"
#include "SaleState.h"
#include "SampleCreatures.h"
#include "SampleHouse.h"
#include "Show.h"
#include "Showcase.h"
#include "Travel.h"
#include "World.h"
#include "XwHomeLandRanking.h"
#include "XwSceneDataMgr.h"
#include "home_land_farm.h"
#include "home_land_training.h"
#include "home_land_workshop.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_places.h"
#include "scene_players.h"
#include "xwMyHomeWindow.h"

namespace {

using Home = PetHomeLandSysMgr;
using Field = PetHomeLandFarmLandArea;
constexpr int STREET = 2, MINE = 3, NEIGHBOURS = 2, BIG_HOUSE = 4;
constexpr int64_t HOUSE_ID = 100 * STREET + MINE;  // as House::GetId()

House& GetHouse(Show& show, int houseId) {
    return *std::ranges::find(AdvanceHouses(show.server), 100 * STREET + houseId, &House::GetId);
}

// Puts the player in front of this house of the street where the player lives; 0 for the street itself.
void GoTo(Show& show, int houseId) {
    show.player.info.level = 40;
    show.player.AddItem({.itemId = Named::ROOF_TILE, .itemCount = 900});
    for (const SpeciesId species : {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE, Named::GAUZEBALL,
                                    Named::BONFIRE_FOX, Named::DEWHOOK, Named::SPROUT_TURTLE, Named::PARASOL_JELLY})
        show.player.cards.push_back(SampleCreature(species, 22 + int(show.player.cards.size()), 3));
    int64_t id = 1;
    for (Card& card : show.player.cards) card.id = CreatureId(id++);
    GiveHouse(show.server, STREET, MINE, show.player);
    GetHouse(show, MINE).pieces = {{.id = 108, .number = 1, .type = 1}};
    House& disputed = GetHouse(show, BIG_HOUSE);
    disputed.bidder = Bots()[5].id;
    disputed.price = 1150;
    disputed.biddingEnds = Clock::UnixMs() + 137'000;
    show.LogIn();
    const PlayerId me = show.player.info.id;
    Home::m_homeLandAreaId = STREET;
    Home::m_homeLandHouseId = houseId;
    Home::m_homeLandPlayerId = me;
    Home::m_myHousesInfo = {{.areaId = STREET, .houseId = MINE}};
    Home::m_inHomeLandSys = true;
    PetHomeLandDataMgr::UpdateSeverHomeLandAreaInfo(
        {{.areaId = STREET,
          .soldNum = 2,
          .houses = {{.houseId = NEIGHBOURS, .saleState = SaleState::SOLD, .ownerId = Bots()[2].id},
                     {.houseId = MINE, .saleState = SaleState::SOLD, .ownerId = me}}}});
}
void ShowFields(const rec::List<Farm>& farms) {
    PetHomeLandDataMgr::m_houseFarmInfo = farms;
    PetHomeLandFarmWindow::CreateWindow(farms);
}

// Enters the home land: the street, the yard of the player's house or the room inside.
void Walk(Show& show, int houseId, Vec3 place, int area = Named::BEFORE_THE_HOUSE) {
    *XwSceneDataMgr::Instance;  // must exist to receive the reply
    GoTo(show, 0);
    Home::ClearHomeLandData();
    show.player.Get<World>().isAway = false;
    HttpMgr::HttpCmdRequest(EnterSceneCS{.sceneId = Named::TOWN});
    show.Settle();
    show.Wait(3);
    Travel::EnterHomeLand(STREET);
    show.Settle();
    show.Wait(3);
    Home::m_homeLandHouseId = houseId;
    Travel::SendHomeLandTransmitMessage(STREET, houseId, area, place);
    show.Settle();
    show.Wait(3);
}

}  // namespace

SHOWCASE("home-street", "a street of the home land, with a house for sale") { Walk(show, 0, {43, 17}); }
SHOWCASE("home-front", "the front yard of the player's house: four fields, one of them ripe") {
    Walk(show, MINE, {14, 16});
    show.player.Push(BeginPlantSC{.farm = Farm{.farmId = 2, .plantId = 1, .farmState = Field::E_Status_Mature}});
    show.Poll();
}
SHOWCASE("home-yard", "the yard of the player's house: two creatures work, one trains") {
    Walk(show, MINE, {46, 11});
    HttpMgr::HttpHomaLandWaitRequest(WorkShopInfoCS{.areaId = STREET, .houseId = MINE});
    show.Settle();
    HttpMgr::HttpHomaLandWaitRequest(WorkShopHandleCS{.id = HOUSE_ID, .petIds = {3, 4}});
    HttpMgr::HttpHomaLandWaitRequest(TrainingCardFosterCS{.id = HOUSE_ID, .saleState = {{.seatId = 1, .cardId = 5}}});
    show.Settle();
    show.Wait(1);
}
SHOWCASE("home-room", "inside the player's house, with its furniture") {
    constexpr int ROOM = 110650102;
    Walk(show, MINE, {9, 5}, ROOM);
}
SHOWCASE("home-streets", "the list of districts in the home land") {
    GoTo(show, 0);
    PetHomeLandAreaListWindow::CreateWindow(PetHomeLandDataMgr::m_allServerHomeLandAreasInfos);
}
SHOWCASE("home-mine", "the player's house") {
    GoTo(show, MINE);
    xwMyHomeWindow::CreatWindow();
}
SHOWCASE("home-tender", "the auction of a house, with a bid") {
    GoTo(show, 0);
    PetHomeTender::CreatWindow(STREET, BIG_HOUSE);
}
SHOWCASE("home-tenders", "all auctions of a district") {
    GoTo(show, 0);
    PetHomeTenderRank::CreatWindow(STREET);
}
SHOWCASE("home-fields", "the fields of the player's house, one in each state") {
    GoTo(show, MINE);
    ShowFields({{.farmId = 1, .farmState = Field::E_Status_Empty},
                {.farmId = 2, .plantId = 1, .farmState = Field::E_Status_Growing, .endTime = 4000},
                {.farmId = 3, .plantId = 2, .farmState = Field::E_Status_Mature},
                {.farmId = 4, .farmState = Field::E_Status_Lock}});
}
SHOWCASE("home-plants", "choosing a plant to sow") {
    GoTo(show, MINE);
    ShowFields({{.farmId = 1, .farmState = Field::E_Status_Empty}});
    show.TapText("HOMELAND_ONEKEY_PLANT");
}
SHOWCASE("home-neighbours", "a neighbour's fields: one can be watered, one can be stolen from") {
    GoTo(show, NEIGHBOURS);
    ShowFields({{.farmId = 1, .plantId = 2, .farmState = Field::E_Status_Growing, .endTime = 4000, .operateState = 5},
                {.farmId = 2, .plantId = 3, .farmState = Field::E_Status_Mature, .operateState = 7},
                {.farmId = 3, .plantId = 1, .farmState = Field::E_Status_Mature, .operateState = 8}});
}
SHOWCASE("home-pieces", "choosing furniture for a place in the house") {
    GoTo(show, MINE);
    PetHomeLandSelectUI::Create(1, 2);
}
SHOWCASE("home-training", "the training room with two cushions") {
    GoTo(show, MINE);
    constexpr int64_t HOURS = 3'600'000;
    GetHouse(show, MINE).seats = {{.seatId = 1, .card = 5, .since = Clock::UnixMs() - 9 * HOURS}, {.seatId = 2}};
    PetHomeTrainCabinWindow::CreatWindow();
    show.Settle();
}
SHOWCASE("home-training-who", "the training room: choosing a creature for a cushion") {
    GoTo(show, MINE);
    Home::m_TrainingInfoData = {
        {.id = HOUSE_ID, .areaId = STREET, .houseId = MINE, .fosterInfos = {{.seatId = 1}, {.seatId = 2}}}};
    PetHomeTrainCabinWindow::CreatWindow();
    show.TapText("HOMELAND_SEATS");
}
SHOWCASE("home-workshop", "the workshop: a job, and the creatures that can do it") {
    GoTo(show, MINE);
    PetHomeLandWorkShop::PetWorkShopCreat(STREET, MINE);
}
SHOWCASE("home-well", "the wishing well, which takes creatures") {
    GoTo(show, MINE);
    GetHouse(show, MINE).wellProgress = 7;
    GetResident(show.player).draws[HOUSE_ID] = 2;
    PetHomeWishingPool::CreatWindow(STREET, MINE, 1);
}
SHOWCASE("home-ranking", "the ranking of houses") {
    GoTo(show, 0);
    XwHomeLandRanking::CreatHomeRankWindow();
}
SHOWCASE("home-boss", "the home land's boss") {
    GoTo(show, 0);
    GetResident(show.player).fights = 2;
    GetResident(show.player).bossHp = {60, 110, 0};
    PetHomeLandDataMgr::SetHomelandBossInfo({.bossId = 1});  // in the game it is known before the window can open
    PetHomelandBossWindow::Create();
    show.Tap("饿着");
}
