#include "Bots.h"
#include "CameraMgr.h"
#include "Clock.h"
#include "Creatures.h"
#include "Engine.h"
#include "FakeClock.h"
#include "Game.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitScroll.h"
#include "Letters.h"
#include "Messenger.h"
#include "OpenUIStyle.h"
#include "PetHomeLandDataMgr.h"
#include "PetHomeLandFarmWindow.h"
#include "PetHomeLandSelectUI.h"
#include "PetHomeLandSysMgr.h"
#include "PetHomeLandWorkShop.h"
#include "PetHomeTender.h"
#include "PetHomeTrainCabinWindow.h"
#include "PetHomeWishingPool.h"
#include "PetHomelandBossWindow.h"
#include "PixelSceneDataMgr.h"
#include "PixelSceneMgr.h"
#include "PlayerLevels.h"
#include "RequestTest.h"
#include "SampleCreatures.h"
#include "SampleHouse.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Travel.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwComeResourceWindow.h"
#include "XwItemDataMgr.h"
#include "XwMainPlayerController.h"
#include "XwPlayer.h"
#include "XwRiskerShopWindow.h"
#include "XwSceneDataMgr.h"
#include "XwTagLayer.h"
#include "XwUIDataMgr.h"
#include "XwUISystem.h"
#include "backpack.h"
#include "drop_tables.h"
#include "friend_fights.h"
#include "game_session.h"
#include "home_land_boss.h"
#include "home_land_decoration.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "home_land_scene.h"
#include "home_land_training.h"
#include "home_land_well.h"
#include "home_land_workshop.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "scene_players.h"
#include "xwMyHomeWindow.h"

namespace {

using Home = PetHomeLandSysMgr;
using Data = PetHomeLandDataMgr;
constexpr int STREET = 3;  // the player lives in its first house
constexpr int64_t HOUSE_ID = 100 * STREET + 1;
void MoveIn(Game& game) {
    Player& player = game.server.player;
    player.info.level = 40;
    player.AddItem({.itemId = TILES, .itemCount = 2000});
    player.AddItem({.itemId = Named::GOLD, .itemCount = 5000});
    player.cards = {SampleCreature(Named::LEAFWRAP, 20), SampleCreature(Named::SAILEAR, 20),
                    SampleCreature(Named::RINGSTONE, 20)};
    for (size_t i = 0; i < player.cards.size(); ++i) player.cards[i].id = CreatureId(int64_t(i) + 1);
    GiveHouse(game.server, STREET, 1, player);
    game.LogIn();
    Home::m_homeLandAreaId = STREET;
    Home::m_homeLandHouseId = 1;
    Home::m_homeLandPlayerId = player.info.id;
    Home::m_inHomeLandSys = true;
    Home::m_myHousesInfo = {{.areaId = STREET, .houseId = 1}};
    Data::UpdateSeverHomeLandAreaInfo(
        {{.areaId = STREET, .houses = {{.houseId = 1, .saleState = 2, .ownerId = player.info.id}}}});
}
void OwnHouse(Game& game) {  // like MoveIn, but the player is outside the home land
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    MoveIn(game);
    Home::ClearHomeLandData();
}

}  // namespace

TEST("Bids for a house must exceed the last one, and the leading bidder pays only the difference") {
    Game game;
    MoveIn(game);
    // Other servers may send no price before the first bid.
    game.server.NextReply(GetHomelandHouseBidInfoSC{.infos = {{.areaId = STREET, .houseId = 3}}});
    PetHomeTender::CreatWindow(STREET, 3);
    game.Settle();
    game.TapText("TENDER_BID");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<HomelandHouseBidCS>().price, 550);
    CHECK_EQ(game.server.player.CountItem(TILES), 1450);
    game.ExpectShown(game.server.player.info.name);  // the highest bidder
    game.TapText("TENDER_BID");
    game.ExpectTextShown("TENDER_BID_HIGHER");
    ItemMsg spent{.itemId = TILES, .itemCount = -1400};  // spent elsewhere in the meantime
    game.server.player.AddItem(spent);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {spent}});
    game.Poll();
    game.TapAt("More");
    game.TapText("TENDER_BID");
    game.ExpectShown(Text("TENDER_BID_ASK", 600, 50));
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.player.CountItem(TILES), 0);  // only the difference
    game.TapAt("CloseButton");
    PetHomeTender::CreatWindow(STREET, 3);
    game.Settle();
    game.TapText("TENDER_BID");
    CHECK(!game.ShowsText("CONFIRM"));  // the leading bidder isn't asked to outbid themselves
    House& house = *std::ranges::find_if(AdvanceHouses(game.server),
                                         [](const House& one) { return one.areaId == STREET && one.houseId == 3; });
    house.bidder = Bots()[0].id;
    house.price = 650;
    game.Wait(6);
    game.Settle();
    game.ExpectShown(Bots()[0].name);  // the open window updates itself
    house.biddingEnds = Clock::UnixMs();
    game.Wait(6);
    game.Settle();
    CHECK(!game.ShowsText("TENDER_BID"));
}

TEST("Players without land of their own can't bid for houses, so new accounts can't buy up the streets") {
    TestServer server;
    TestClient newcomer{server, server.player};
    newcomer.LogIn();
    newcomer.Ask(GetHomelandAreasCS{});  // the first visit gives enough tiles for one house
    for (const auto& [level, bidder] :
         {std::pair(GetOpeningLevel(SystemType::E_System_HomeLand) - 1, 0), {60, int(server.player.info.id)}}) {
        newcomer.player.info.level = level;
        newcomer.Ask(HomelandHouseBidCS{.areaId = STREET, .houseId = 1, .price = 550});
        CHECK_EQ(std::ranges::find(AdvanceHouses(server), HOUSE_ID, &House::GetId)->bidder, bidder);
    }
}

TEST("A player without an avatar doesn't own the houses that belong to nobody") {
    RequestTest asker;
    House& house = AdvanceHouses(asker.game.server)[0];
    house.bidder = Bots()[0].id;
    house.price = 700;
    house.biddingEnds = Clock::UnixMs() + 100'000;
    asker.game.server.player.info.id = 0;
    asker.Ask(HomelandSellHouseCS{.areaId = house.areaId, .houseId = house.houseId});
    CHECK(!asker.Refusal().empty() && house.price == 700, house.price);
}

TEST("Sometimes a bot outbids the player, who gets the tiles back, but never for the last free house") {
    Game game;
    const PlayerId me = game.server.player.info.id;
    const auto countOutbid = [&](bool isLast) {
        int outbid = 0;
        for (int day = 1; day <= 14; ++day) {
            Clock::Set(DateTime(2026, 5, day, 12));
            House* bid = nullptr;
            for (House& house : AdvanceHouses(game.server)) {
                if (house.areaId != STREET) continue;
                house.owner = house.bidder = 0;
                if (house.houseId == 3) bid = &house;
                else if (isLast) house.owner = me;
            }
            bid->bidder = me;
            bid->price = 550;
            bid->biddingEnds = Clock::UnixMs() + 10'000;
            AdvanceHouses(game.server);
            outbid += bid->bidder != me && bid->price == 600;
        }
        return outbid;
    };
    const int outbid = countOutbid(false);
    CHECK(outbid > 0 && outbid < 14);
    CHECK_EQ(std::ranges::count(game.server.player.mails, "屋子没喊到", &MailMsg::title), outbid);
    CHECK_EQ(countOutbid(true), 0);
}

TEST("A field ripens in the client by itself, and is harvested only if the server agrees") {
    Game game;
    MoveIn(game);
    Data::m_houseFarmInfo = {{.farmId = 1, .farmState = 1}};
    PetHomeLandFarmWindow::CreateWindow(Data::m_houseFarmInfo);
    game.TapText("HOMELAND_ONEKEY_PLANT");
    const ItemMsg spent{.itemId = Player::GOLD, .itemCount = -game.server.player.CountItem(Player::GOLD)};
    game.server.player.AddItem(spent);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {spent}});
    game.Poll();
    game.ExpectShown("[e03c31]50[-]");
    game.TapText("HOMELAND_CHOOSE");
    game.TapText("BUY");  // gold
    Keys::Press("Escape");
    game.ExpectShown("50");
    game.TapText("HOMELAND_CHOOSE");
    game.TapText("CONFIRM");
    CHECK_EQ(Data::m_houseFarmInfo[0].farmState, 2);
    CHECK_EQ(Data::m_houseFarmInfo[0].endTime, 3600);
    game.ExpectShown(Text("HOMELAND_PLANT_LEFTTIME", 1, 0));

    // When its time is over, the client marks it as ripe without waiting for the server.
    game.server.NextReply(StopPlantSC{.farm = Farm{.farmId = 1, .plantId = 1, .farmState = 2, .endTime = 0}});
    game.TapText("HOMELAND_ONEKEY_STOPPLANT");
    game.TapText("CONFIRM");
    CHECK_EQ(Data::m_houseFarmInfo[0].farmState, 3);
    game.TapText("HOMELAND_ONEKEY_GAINPLANT");  // refused: on the server it still grows
    CHECK_EQ(Data::m_houseFarmInfo[0].farmState, 3);

    constexpr int GUESTS_MAY_WATER = 5;  // other servers may tell the owner, too
    const Farm field{.farmId = 1, .plantId = 1, .farmState = 2, .endTime = 2, .operateState = GUESTS_MAY_WATER};
    game.server.player.Push(BeginPlantSC{.farm = field});
    game.Poll();
    game.Wait(3);
    game.ExpectTextShown("HOMELAND_ONEKEY_STOPPLANT");
}

TEST("Among plants of common quality, those that take longer yield more") {
    const Game game;
    constexpr int COMMON_QUALITY = 2;
    std::map<int, int> harvests;
    for (const HomeLandPlant& plant : Land().m_FarmPlantList)
        if (const auto drop = XwItemDataMgr::GetDropInfo(plant.m_dropId);
            XwItemDataMgr::GetLocalItemInfo(plant.m_plantIconId)->m_qulity == COMMON_QUALITY)
            harvests[plant.m_needTime] = drop->m_dropInfoList.at(0).m_amount;
    int before = 0;
    for (const auto& [time, amount] : harvests) CHECK(amount > std::exchange(before, amount), time);
}

TEST("Creatures train on free cushions at home and gain experience there") {
    Game game;
    MoveIn(game);
    Home::m_TrainingInfoData = {{.id = HOUSE_ID, .areaId = STREET, .houseId = 1, .fosterInfos = {{.seatId = 1}}}};
    PetHomeTrainCabinWindow::CreatWindow();
    const int dew = std::exchange(XwPlayer::Instance->m_crystal, 0);
    game.TapAt("Seat(Clone)/Button");
    game.ExpectShown(Text("DEW_GET_MORE_ASK", 100));
    game.TapText("CANCEL");
    XwPlayer::Instance->m_crystal = dew;
    game.TapAt("Seat(Clone)/Sprite");  // opens the choice of a creature, like the button
    game.TapAt("2");
    Keys::Press("Escape");  // returns to the cushions
    game.Settle();
    CHECK_EQ(game.server.Last<TrainingCardFosterCS>().saleState[0].cardId, 2);
    CHECK_EQ(Home::GetTrainingCards(), std::vector<CreatureId>{2});

    HttpMgr::HttpHomaLandWaitRequest(TrainingCardFosterCS{.id = HOUSE_ID, .saleState = {{.seatId = 2, .cardId = 2}}});
    game.Settle();  // it moves to another cushion
    for (House& house : AdvanceHouses(game.server)) {
        CHECK(std::ranges::count(house.seats, 2, &House::Seat::card) == (house.GetId() == HOUSE_ID), house.GetId());
        for (House::Seat& seat : house.seats) seat.since += 8 * 3600'000;  // the clock was ahead and was set back
    }
    HttpMgr::HttpCmdRequest(EasyShuttleOfExitFormationCS{.petId = 2});
    game.Settle();
    CHECK_EQ(game.server.player.FindCard(2)->exp, 0);
}

TEST("A tap on a creature that trains at home shows the experience it has gained") {
    Game game;
    MoveIn(game);
    game.server.player.cards[1].level = 30;
    game.server.player.cards[2].level = 40;  // already at the player's level
    House& house = *std::ranges::find(AdvanceHouses(game.server), HOUSE_ID, &House::GetId);
    const int64_t since = Clock::UnixMs() - 10 * 3600'000;
    house.seats = {{.seatId = 1, .card = 1, .since = since},
                   {.seatId = 2, .card = 2, .since = since},
                   {.seatId = 3, .card = 3, .since = since}};
    const auto open = [&] {
        game.LogIn();
        Home::m_homeLandAreaId = STREET;
        Home::m_homeLandHouseId = 1;
        PetHomeTrainCabinWindow::CreatWindow();
        game.Settle();
    };
    open();
    game.ExpectShown(Text("HOMELAND_HOUSE_EXPERIENCE", 3000));
    game.Tap(Text("LEVEL", 30));  // its portrait
    game.ExpectShown(Text("HOMELAND_HOUSE_EXPERIENCE", 4500));
    game.Tap(Text("LEVEL", 40));
    game.ExpectShown(Text("HOMELAND_HOUSE_WAITS", 6000));
    game.server.player.info.level = 100;  // the highest level
    game.server.player.cards[2].level = 99;
    house.seats[2].since -= 30 * 3600'000;
    open();
    game.Tap(Text("LEVEL", 99));
    game.ExpectShown(Text("HOMELAND_HOUSE_EXPERIENCE", 24000));
}

TEST("A house's score depends on its furniture; placing the same piece again doesn't change it") {
    Game game;
    MoveIn(game);
    const auto getScore = [&] {
        xwMyHomeWindow::CreatWindow();
        game.Settle();
        const Strings texts = game.Texts("xwMyHomeWindow(Clone)/*/*/Text");
        Keys::Press("Escape");
        game.Settle();
        return texts;
    };
    const Strings before = getScore();
    CHECK_EQ(before.size(), 3u);
    const auto put = [&](int piece) {
        HttpMgr::HttpHomaLandWaitRequest(
            SetDecorateCS{.areaId = STREET, .houseId = 1, .decorate = Mecorate{.id = piece, .number = 1, .type = 1}});
        game.Settle();
    };
    put(101);
    CHECK_EQ(getScore(), before);
    GetResident(game.server.player).pieces = {108};  // another piece of furniture
    put(108);
    CHECK(getScore() != before);
}

TEST("Other clients enter a house on its map, and get the furniture at all places, also the default pieces") {
    TestServer server;
    GiveHouse(server, STREET, 1, server.player);
    TestClient client{server, server.player};
    client.LogIn();
    const HomelandEnterSceneCS request{
        .areaId = STREET, .houseId = 1, .x = 8.5f, .y = -6.5f, .checkPointId = 110650102};
    const auto room = Read<HomelandEnterSceneSC>(client.Ask(request), request.MESSAGE);
    CHECK(room.y > 0, room.y);
    std::vector<int> pieces;
    for (const Mecorate& piece : room.me) pieces.push_back(piece.id);
    CHECK_EQ(pieces, (std::vector{101, 101, 201, 201}));
}

TEST("Refreshing the workshop always brings a different job; a player without dew is led to the shop") {
    Game game;
    MoveIn(game);
    game.server.player.AddItem({.itemId = Player::CRYSTAL, .itemCount = 1000});
    House& house = *std::ranges::find(AdvanceHouses(game.server), game.server.player.info.id, &House::owner);
    for (int i = 0, before = house.job.stoneId; i < 20; ++i, before = house.job.stoneId) {
        HttpMgr::HttpHomaLandWaitRequest(WorkShopRefreshCS{.id = house.GetId()});
        game.Settle();
        CHECK(house.job.stoneId != before);
    }
    Player& player = game.server.player;
    player.AddItem({.itemId = Player::CRYSTAL, .itemCount = -player.CountItem(Player::CRYSTAL)});
    game.LogIn();
    PetHomeLandWorkShop::PetWorkShopCreat(STREET, 1);
    game.Settle();
    game.TapText("WORKSHOP_OTHER");
    game.TapText("CONFIRM");
    game.ExpectTextShown("HUD_MALL");  // the shop, which sells dew
}

TEST("Workshop: confirming to stop a job that has ended meanwhile doesn't lose the pay") {
    Game game;
    MoveIn(game);
    House& house = *std::ranges::find(AdvanceHouses(game.server), int(game.server.player.info.id), &House::owner);
    PetHomeLandWorkShop::PetWorkShopCreat(STREET, 1);
    game.Settle();
    const CreatureId worker = game.server.player.cards.front().id;
    HttpMgr::HttpHomaLandWaitRequest(WorkShopHandleCS{.id = house.GetId(), .petIds = {worker, worker}});
    game.Settle();
    CHECK(!house.job.endsAt);  // a creature can't work twice
    game.TapAt("Rows/*/2");
    game.TapText("WORKSHOP_START");
    game.TapText("WORKSHOP_BREAK");
    house.job.endsAt = Clock::UnixMs();
    game.TapText("CONFIRM");
    CHECK(house.job.endsAt && !house.job.workers.empty());
}

TEST("The wishing well takes creatures after a question that tells how many will leave") {
    Game game;
    MoveIn(game);
    game.server.player.FindCard(3)->star = 2;
    game.LogIn();
    PetHomeWishingPool::CreatWindow(STREET, 1, 1);
    game.Settle();
    game.TapText("WISHING_GIVE");
    game.ExpectTextShown("GUILD_PICK_FIRST");
    game.TapAt("3");
    game.TapText("WISHING_GIVE");
    // The question tells how many leave for good, as some of the selected ones may be out of view.
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("WISHING_ASK", 1));
    game.TapText("CONFIRM");
    CHECK(!game.server.player.FindCard(3));
    CHECK(!XwCharacterDataMgr::GetPbCard(3));

    // Other servers only send the well's progress when they are asked for it.
    game.TapAt("2");
    game.TapText("WISHING_GIVE");
    game.server.NextReply(WishingWellDonateSC{.petIds = {2}}, WishingWellDonateCS::MESSAGE);
    game.server.player.cards.pop_back();
    std::ranges::find(AdvanceHouses(game.server), HOUSE_ID, &House::GetId)->wellProgress = 7;
    game.TapText("CONFIRM");
    game.ExpectShown("7/10");
}

TEST("The wishing well's list keeps its scroll position after creatures were given") {
    Game game;
    MoveIn(game);
    for (int i = 0; i < 60; ++i) game.server.player.cards.push_back(MakeCreature(game.server, Named::BURRBALL, 5));
    game.LogIn();
    PetHomeWishingPool::CreatWindow(STREET, 1, 1);
    game.Settle();
    KitScroll& list = *game.Find("EndlessScrollView(Clone)").at(0)->Get<KitScroll>();
    list.SetProgress(0.5f);
    game.Frames(2);
    game.TapAt(game.Find("EndlessScrollView(Clone)/*/*/*").at(5)->GetName());
    game.TapText("WISHING_GIVE");
    game.TapText("CONFIRM");
    CHECK(list.GetProgress() > 0.3f, list.GetProgress());
}

TEST("Filling a neighbour's wishing well earns a draw, even after moving in there; bots sow in new houses") {
    Game game;
    MoveIn(game);
    auto& houses = AdvanceHouses(game.server);
    House& empty = *std::ranges::find(houses, 0, &House::owner);
    empty.bidder = Bots()[0].id;
    empty.biddingEnds = Clock::UnixMs();
    AdvanceHouses(game.server);
    CHECK(empty.owner && DescribeFields(empty, game.server.player.info.id)[0].plantId);

    House& house = *std::ranges::find(houses, HOUSE_ID + 1, &House::GetId);
    house.wellProgress = 9;
    PetHomeWishingPool::CreatWindow(STREET, 2, 1);
    game.Settle();
    game.TapAt("3");
    game.TapText("WISHING_GIVE");
    game.TapText("CONFIRM");
    CHECK(!IsActive(Engine::FindOne<XwComeResourceWindow>()), "the reward is shown twice");
    game.TapText("CONFIRM");  // closes the thanks
    game.ExpectShown(Text("WISHING_BUCKETS", 1));
    GiveHouse(game.server, STREET, 2, game.server.player);
    HttpMgr::HttpHomaLandWaitRequest(WishingWellInfoCS{.areaId = STREET, .houseId = 2});
    game.Settle();
    game.ExpectShown(Text("WISHING_BUCKETS", 1));  // kept after the player has moved in
    game.ExpectShown(Format("{0}/10", 10 + house.wellProgress));
    game.TapText("WISHING_DRAW");
    game.ExpectShown(Text("WISHING_BUCKETS", 0));
    game.ExpectShown(Format("{0}/10", house.wellProgress));
    CHECK_EQ(game.server.Last<WishingWellLotteryCS>().id, house.GetId());
}

TEST("Guests in a yard get its changes at once, and fields with what a guest may do there") {
    Game game;
    MoveIn(game);
    Player& guest = game.server.GetPlayer("guest");
    game.server.CreateAvatar(guest, "阿禾", "VN2_Hero_Du");
    guest.lastRequest = Clock::UnixMs();
    for (Player* player : {&guest, &game.server.player}) {
        Resident& there = GetResident(*player);
        there.areaId = STREET;
        there.houseId = 1;
        there.seen = Clock::UnixMs();
    }
    guest.outbox.clear();
    const Mecorate stool{.id = 101, .type = 1};
    HttpMgr::HttpHomaLandWaitRequest(SetDecorateCS{.areaId = STREET, .houseId = 1, .decorate = stool});
    game.Settle();
    HttpMgr::HttpHomaLandWaitRequest(BeginPlantCS{.areaId = STREET, .houseId = 1, .farmId = 1, .plantId = 1});
    game.Settle();
    GiveHouse(game.server, STREET, 3, game.server.player);  // another house, which this guest doesn't see
    HttpMgr::HttpHomaLandWaitRequest(SetDecorateCS{.areaId = STREET, .houseId = 3, .decorate = stool});
    game.Settle();
    CHECK_EQ(guest.outbox.size(), 2u);
    CHECK_EQ(guest.outbox[0].msgId, SetDecorateSC::MESSAGE);
    CHECK_EQ(rec::Decode<ExpandSC>(guest.outbox[1].body).farm->operateState, 5);  // may be watered

    TestClient client{game.server, guest};
    client.LogIn();
    const auto hearsOfSale = [&](int house, const AnyRequest& next) {
        GetResident(guest).seen = Clock::UnixMs() + 1000;  // later than the login
        HttpMgr::HttpHomaLandWaitRequest(HomelandSellHouseCS{.areaId = STREET, .houseId = house});
        game.Settle();
        return bool(FindRow(client.Ask(next), &Frames::Record::msgId, GetHomelandAreasSC::MESSAGE));
    };
    CHECK(hearsOfSale(1, HeartBeatCS{}));
    CHECK(!hearsOfSale(3, EnterSceneCS{}));  // the guest leaves the home land
}

TEST("An owner learns at once what a guest has watered, and how full the well is") {
    Game game;
    MoveIn(game);
    Player& owner = game.server.GetPlayer("owner");
    game.server.CreateAvatar(owner, "阿禾", "VN2_Hero_Du");
    owner.lastRequest = Clock::UnixMs();
    GiveHouse(game.server, STREET, 3, owner);
    for (Player* player : {&owner, &game.server.player}) {
        Resident& there = GetResident(*player);
        there.areaId = STREET;
        there.houseId = 3;
        there.seen = Clock::UnixMs();
    }
    House& house = *std::ranges::find(AdvanceHouses(game.server), HOUSE_ID + 2, &House::GetId);
    house.plots[0].Sow(1, Clock::UnixMs() + 1'000'000);
    owner.outbox.clear();
    HttpMgr::HttpHomaLandWaitRequest(WateringCS{.areaId = STREET, .houseId = 3, .farmId = house.plots[0].farmId});
    game.Settle();
    HttpMgr::HttpHomaLandWaitRequest(WishingWellDonateCS{.id = house.GetId(), .type = 1, .petIds = {3}});
    game.Settle();
    CHECK_EQ(owner.outbox.size(), 2u);
    CHECK_EQ(owner.outbox[0].msgId, ExpandSC::MESSAGE);  // a WateringSC would say that the owner has watered
    const Farm farm = *rec::Decode<ExpandSC>(owner.outbox[0].body).farm;
    CHECK(farm.endTime < 950 && !farm.operateState, farm.endTime);
    CHECK_EQ(rec::Decode<WishingWellInfoSC>(owner.outbox[1].body).infos[0].progress, house.wellProgress);
}

TEST("Messages on a neighbour's fields are about the guest's own actions, not about the owner's") {
    Game game;
    MoveIn(game);
    Home::m_homeLandHouseId = 2;
    auto& houses = AdvanceHouses(game.server);
    Data::m_houseFarmInfo =
        DescribeFields(*std::ranges::find(houses, HOUSE_ID + 1, &House::GetId), game.server.player.info.id);
    PetHomeLandFarmWindow::CreateWindow(Data::m_houseFarmInfo);
    game.TapText("HOMELAND_WATER_CAN_STEAL");
    game.ExpectTextShown("HOMELAND_STEAL_SUCCESS");
    Data::m_houseFarmInfo[1].endTime = 4;
    game.Wait(5);
    game.ExpectTextShown("HOMELAND_WATER_CAN_STEAL");  // the other field has ripened, too
    game.server.player.Push(
        BeginPlantSC{.farm = Farm{.farmId = 2, .farmState = PetHomeLandFarmLandArea::E_Status_Empty}});
    game.Poll();
    game.Settle();
    CHECK(!game.ShowsText("HOMELAND_WATER_CAN_WATER"));
    CHECK(!game.ShowsText("HOMELAND_WATER_SUCCESS"));
}

TEST("A player with too few tiles for a piece of furniture is led to where they can be earned") {
    Game game;
    MoveIn(game);
    XwPlayer::Instance->m_homeLandCoin = 0;
    game.skipsSyncCheck = true;
    PetHomeLandSelectUI::Create(1, 1);
    game.Settle();
    game.TapAt("102/Buy");
    game.TapText("CONFIRM");
    game.ExpectTextShown("HUD_HOME");  // at home, where the workshop pays tiles
    CHECK(!game.ShowsText("HOMELAND_PIECES"));
}

TEST("The home land's boss requires enough courage, a try left for the day, and a team") {
    struct Case {
        int times, points;
        const char* refusal;
    };
    for (const auto& [times, points, refusal] :
         {Case{2, 12, "HOMELAND_BOSS_NO_COURAGE"}, {3, 15, "PLUNDER_NUM_NOT_ENOUGH"}, {1, 15, "LINE_UP_FIRST"}}) {
        Game game;
        MoveIn(game);
        const HomelandBossInfoSC boss{.bossId = 1, .times = times, .costAp = points, .bossHp = {10, 0, 0}};
        Data::SetHomelandBossInfo(boss);
        game.server.NextReply(boss, HomelandBossInfoCS::MESSAGE);
        PetHomelandBossWindow::Create();
        game.Settle();
        game.TapText("HOMELAND_BOSS_GO");
        game.ExpectTextShown(refusal);
        // the open window notices when there is enough courage
        game.Wait(61);
        game.Settle();
        game.TapText("HOMELAND_BOSS_GO");
        game.ExpectTextShown("LINE_UP_FIRST");
    }
}

TEST("The home land's boss is beaten once it has no health; another fight against it costs no try") {
    const FakeClock evening(DateTime(2026, 5, 1, 23));  // enough courage for all tries
    Game game;
    MoveIn(game);
    const auto ask = [&](const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    Resident& resident = GetResident(game.server.player);
    ask(StartHomelandBossFightCS{.bossLevel = 1});
    CHECK_EQ(Data::m_homelandBossInfo.times, 1);  // sent at once, as the fight may be left without a report
    ask(EndHomelandBossFightCS{.bossId = 1, .damageCount = 5});
    CHECK_EQ(resident.bossHp[0], 5);
    CHECK_EQ(CountDone(game.server.player, TaskKind::FIGHT), 0);
    ask(StartHomelandBossFightCS{.bossLevel = 1});
    ask(EndHomelandBossFightCS{.bossId = 1, .damageCount = 1 << 30});
    CHECK_EQ(CountDone(game.server.player, TaskKind::FIGHT), 1);
    ask(StartHomelandBossFightCS{.bossLevel = 1});
    CHECK_EQ(resident.fights, 2);

    PetHomelandBossWindow::Create();
    game.Settle();
    game.ExpectShown(Format("HP:  0/{0}", resident.bossHp[0]));  // the client agrees with the server
    game.TapText("HOMELAND_BOSS_GO");
    game.ExpectTextShown("HOMELAND_BOSS_BEATEN");

    ask(StartHomelandBossFightCS{.bossLevel = 2});
    FakeClock::Set(DateTime(2026, 5, 2, 0, 1));  // the boss of the new day has full health
    ask(EndHomelandBossFightCS{.bossId = 1, .damageCount = 1 << 30});
    CHECK_EQ(resident.bossHp[1], 0);
}

TEST("Entering the home land works even if the reply is lost and comes with the next one") {
    Game game;
    TestLog log;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    game.LogIn();
    game.Wait(3);
    game.Settle();
    game.server.Next(TestServer::CUT_OFF, HomelandEnterSceneCS::MESSAGE);
    game.server.Next(TestServer::CUT_OFF, HeartBeatCS::MESSAGE);  // the repeated reply is lost, too
    Travel::EnterHomeLand(STREET, 0);
    game.Settle();
    CHECK(!Home::m_inHomeLandSys);
    game.Poll();  // the lost reply comes with the next one
    game.Wait(3);
    CHECK(Home::m_inHomeLandSys && !game.ShowsText("HUD_MALL"));
}

TEST("The home land from entering to leaving: houses for sale, the player's yard, other streets") {
    Game game;
    OwnHouse(game);
    const auto arrive = [&] {
        game.Wait(3);
        game.Settle();
    };
    const auto boards = [&] {
        std::vector<std::string> shown;
        for (const auto& thing : PixelSceneMgr::Instance->GetMapGo()->GetChildren())
            if (thing->GetTag() == XwTagLayer::BillBoard && thing->IsActive()) shown.push_back(thing->GetName());
        return shown;
    };
    arrive();
    const int before = XwSceneDataMgr::Instance->m_CurrentSceneId;
    Hero().MoveToTarget(Hero().GetCurrRow(), Hero().GetCurrCol() + 6);
    game.Frames(5);
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.2f);
    game.TapText("HUD_HOME");
    CHECK(Hero().CheckState(XwCharacterControllerBase::CharacterState::IDLE));  // or they'd walk on below the window
    game.TapText("HOMELAND_GO");
    arrive();
    CHECK(boards() == Strings({"3", "4"}), boards());  // the others belong to the player and a neighbour
    CHECK(!game.ShowsText("HUD_MALL"));

    game.TapText("HOMELAND_HUD_SELL");  // from the list to a house for sale, then past a neighbour's door home
    game.Tap("3号");
    WaitUntilIdle(game);
    game.ExpectTextShown("TENDER_BID");
    game.TapAt("CloseButton");
    CHECK(!game.Visible("MyHomeBtn/RedPoint"));
    std::ranges::find(AdvanceHouses(game.server), int(game.server.player.info.id), &House::owner)
        ->plots[1]
        .Sow(1, Clock::UnixMs());
    SendMail(game.server, game.server.player, "院子里", "熟了。", {{.itemId = Player::GOLD, .itemCount = 1}});
    game.Poll();
    game.Wait(1);
    CHECK(game.Visible("MyHomeBtn/RedPoint"));  // something is ripe
    CHECK(game.Visible("MailboxBtn/RedPoint"));
    game.TapText("HOMELAND_HUD_MINE");
    game.TapText("HOMELAND_ENTER");
    WaitUntilIdle(game);
    arrive();
    CHECK(Data::CurrentHouseIsMine());
    CHECK_EQ(Data::m_scene.farm.size(), 4u);
    game.server.player.Push(BeginPlantSC{.farm = Farm{.farmId = 1, .plantId = 1, .farmState = 2, .endTime = 2}});
    game.Poll();
    game.Settle();
    CHECK_EQ(Data::m_scene.farm[0].farmState, 2);
    const auto countRedDots = [&] { return game.Count("SceneObj(Clone)/*/*/RedPoint"); };  // on the map
    CHECK_EQ(countRedDots(), 1);
    game.Wait(3);
    CHECK_EQ(Data::m_scene.farm[0].farmState, 3);  // it ripens while the player watches
    CHECK_EQ(countRedDots(), 2);
    const std::map<std::string, const char*> windows{{XwTagLayer::Farm, "HOMELAND_FIELDS"},
                                                     {XwTagLayer::WishingWell, "WISHING_TITLE"},
                                                     {XwTagLayer::Workshop, "HOMELAND_WORKSHOP"},
                                                     {XwTagLayer::Trainingroom, "HOMELAND_TRAINING"}};
    for (const auto& thing : PixelSceneMgr::Instance->GetMapGo()->GetChildren()) {
        const auto window = windows.find(thing->GetTag());
        if (window == windows.end()) continue;
        const Vec3 at = CameraMgr::SharedInstance()->Camera()->WorldToScreen(thing->GetPosition());
        Messenger::Broadcast(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN, at, false);  // the player stops beside it
        WaitUntilIdle(game);
        game.Wait(0.5f);
        game.Settle();
        game.ExpectTextShown(window->second);
        Keys::Press("Escape");
        game.Settle();
    }

    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);  // within the home land, this window leads to other streets
    game.server.NextError("那边满了。", HomelandEnterSceneCS::MESSAGE);
    game.Tap("坡下");
    game.TapText("HOMELAND_GO");
    arrive();
    CHECK(Data::CurrentHouseIsMine());
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
    game.Tap("坡下");
    game.TapText("HOMELAND_GO");
    arrive();
    CHECK_EQ(Home::m_homeLandAreaId, 2);
    CHECK(boards() == Strings({"1", "3", "4"}), boards());

    game.server.NextError("那边没有路。", EnterSceneCS::MESSAGE);
    game.TapText("HOMELAND_HUD_RETURN");
    arrive();
    CHECK(Home::m_inHomeLandSys && !game.ShowsText("HUD_MALL"));  // after the refusal, the player is still there
    game.TapText("HOMELAND_HUD_RETURN");
    arrive();
    CHECK_EQ(XwSceneDataMgr::Instance->m_CurrentSceneId, before);
    CHECK(game.ShowsText("HUD_MALL"));
    House& sold = *std::ranges::find(AdvanceHouses(game.server), 0, &House::owner);
    sold.bidder = Bots()[0].id;
    sold.biddingEnds = Clock::UnixMs();
    game.server.player.Push(GetHomelandAreasSC{.areas = {{.areaId = STREET}}});  // other servers may send this
    game.Poll();
    game.Settle();
    CHECK(sold.owner && !game.ShowsText("HOMELAND_GO"));  // news from the home land doesn't bring the player back there

    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.2f);
    game.TapText("HUD_HOME");
    game.TapText("HOMELAND_ENTER");
    arrive();
    CHECK(Data::CurrentHouseIsMine());
    Travel::TransmitToArea(before);  // like a tap on a task of the main screen
    arrive();
    CHECK(!Home::m_inHomeLandSys && game.ShowsText("HUD_MALL"));
}

TEST("Tiles where creatures worked in front of the house are walkable again once they are gone") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 1);
    game.Settle();
    game.Wait(3);
    const auto canWalk = [&](const WorkShopSceneSC& workers) {
        game.server.player.Push(workers);
        game.Poll();
        game.Frames();
        return PixelSceneDataMgr::Instance->GetCurrMapWalkableTileInfo(8, 42).m_value == 1;
    };
    CHECK(!canWalk({.info = WorkShopSceneInfo{.cardIds = {Named::LEAFWRAP}}}));
    CHECK(canWalk({}));
}

TEST("Going directly from one owned house to another shows the right workers") {
    Game game;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    MoveIn(game);
    GiveHouse(game.server, 2, 3, game.server.player);
    House& first = *std::ranges::find(AdvanceHouses(game.server), HOUSE_ID, &House::GetId);
    first.job.workers = {Named::LEAFWRAP};
    first.job.endsAt = Clock::UnixMs() + 3'600'000;
    Home::ClearHomeLandData();
    game.Wait(3);
    game.Settle();
    for (const auto& [area, house, isFree] : {std::tuple{STREET, 1, false}, {2, 3, true}, {STREET, 1, false}}) {
        Travel::EnterHomeLand(area, house);
        game.Settle();
        game.Wait(3);
        CHECK_EQ(PixelSceneDataMgr::Instance->GetCurrMapWalkableTileInfo(8, 42).m_value == 1, isFree, area);
    }
}

TEST("The server doesn't take a player who is leaving the home land for being there again") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 0);
    game.Settle();
    game.Wait(3);
    CHECK(IsAtHome(game.server.player));
    game.server.Next(TestServer::HANGING, EnterSceneCS::MESSAGE);  // the reply takes a while
    Travel::LeaveHomeLand();
    game.Wait(5);
    CHECK(!IsAtHome(game.server.player));
    game.server.Release();
}

TEST("Entering a street of the home land works even if the reply has to be repeated") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
    game.Settle();
    game.server.Next(TestServer::CUT_OFF, HomelandEnterSceneCS::MESSAGE);
    game.TapText("HOMELAND_GO");
    game.Wait(3);
    game.Settle();
    CHECK(Home::m_inHomeLandSys && !game.ShowsText("HUD_MALL"));
    game.TapText("HOMELAND_HUD_RETURN");
}

TEST("Invitations to a fight can be answered in the home land") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 0);
    game.Wait(3);
    game.Settle();
    const Bot& friendly = Bots()[0];
    game.server.player.Push(FriendFightStatusSC{
        .askMsg = {{.attackeId = friendly.id, .lastTime = 60, .name = friendly.name, .level = friendly.level}}});
    game.Poll();
    game.TapAt("TmInviteBtn");
    game.ExpectShown(friendly.name);
    game.ExpectTextShown("FIGHT_COME");
}

TEST("The home land's purse shows tiles again after another window was closed") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 0);
    game.Settle();
    game.Wait(3);
    for (const char* window : {"XwLightTemple", "XwArena"}) {
        game.Open(window);
        CHECK(game.Text("Purses/Main/Amount") != "2000");
        XwUISystem::Instance->DelUI(window);
        game.Settle();
        CHECK_EQ(game.Text("Purses/Main/Amount"), "2000", window);
    }
    XwRiskerShopWindow::CreateHomelandShop();
    game.Settle();
    game.TapAt("CloseButton");
    CHECK_EQ(game.Text("Purses/Main/Amount"), "2000");
    Travel::EnterHomeLand(STREET, 1);  // closes all windows
    game.Settle();
    game.Wait(3);
    CHECK_EQ(game.Text("Purses/Main/Amount"), "2000");
}

TEST("The way home doesn't lead a player who is already in the yard or house back to the street") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 1);
    game.Settle();
    game.Wait(3);
    for (int i = 0; i < 2; ++i) {  // from the yard, then from inside the house
        game.TapText("HOMELAND_HUD_MINE");
        game.TapText("HOMELAND_ENTER");
        WaitUntilIdle(game);
        game.Wait(3);
        game.Settle();
        CHECK(!game.ShowsText("HOMELAND_LEAVE"), i);
    }
}

TEST("A player with houses in several streets goes home to the one in the selected street") {
    Game game;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    for (const int street : {STREET, 2}) GiveHouse(game.server, street, 3, game.server.player);
    MoveIn(game);
    Home::ClearHomeLandData();
    game.Wait(3);
    game.Settle();
    game.server.movesReplies = true;  // the list of streets may arrive before the houses
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
    game.Settle();
    game.ExpectShown(Text("HOMELAND_HOUSE_MYHOUSE_AREA", "乙、丙"));  // each street once
    game.Tap("坡下");
    game.TapText("HOMELAND_ENTER");
    game.Wait(3);
    game.Settle();
    CHECK_EQ(Home::m_homeLandAreaId, 2);
    CHECK(Data::CurrentHouseIsMine());

    HttpMgr::HttpHomaLandWaitRequest(HomelandSellHouseCS{.areaId = 2, .houseId = 3});
    game.Settle();
    // The player still stands at this house, which has no owner now.
    game.ExpectShown(Text("HOMELAND_FREE_YARD", "乙-3号"));
    game.TapText("HOMELAND_HUD_MINE");
    game.TapAt("1/RedButton");
    game.ExpectShown(Text("HOMELAND_HOUSE_GIVE_UP", "丙-3号"));  // the house in the other street
    game.TapText("CANCEL");
    game.TapAt("1/GreenButton");
    game.Wait(3);
    game.Settle();
    CHECK_EQ(Home::m_homeLandAreaId, STREET);  // reached from another street
    CHECK(Data::CurrentHouseIsMine());
}

TEST("A player who wins the house they stand at can sow there at once and sees it") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 3);
    game.Settle();
    game.Wait(3);
    House& house = *std::ranges::find_if(AdvanceHouses(game.server),
                                         [](const House& one) { return one.areaId == STREET && one.houseId == 3; });
    house.bidder = game.server.player.info.id;
    house.price = 900;
    house.biddingEnds = Clock::UnixMs();
    game.Wait(2);
    game.Settle();
    CHECK(Data::CurrentHouseIsMine());
    HttpMgr::HttpHomaLandWaitRequest(GetFarmInfoCS{.areaId = STREET, .houseId = 3});  // as a tap on a field does
    game.Settle();
    game.TapText("HOMELAND_ONEKEY_PLANT");
    game.TapText("HOMELAND_CHOOSE");
    game.TapText("CONFIRM");
    CHECK(!Data::m_scene.farm.empty() && Data::m_scene.farm[0].plantId);
}

TEST("The home land works with servers that send houses, streets and the boss only when asked") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Home::m_myHousesInfo = {};
    Data::m_homelandBossInfo = {};
    std::map<int, int> sent;
    game.server.edit = [&](Frames::Record& record) {
        const int id = record.msgId;
        if (id != HomelandMyHouseSC::MESSAGE && id != GetHomelandAreasSC::MESSAGE && id != HomelandBossInfoSC::MESSAGE)
            return;
        if (sent[id] < game.server.Count(id)) ++sent[id];
        else record = {HeartBeatCS::MESSAGE};
    };
    game.TapAt("TopBtnsHideBtn");
    game.Wait(0.2f);
    game.TapText("HUD_HOME");
    game.TapText("HOMELAND_ENTER");
    game.Wait(3);
    game.Settle();
    CHECK(Data::CurrentHouseIsMine());
    CHECK(Data::m_homelandBossInfo.bossId);

    House& house = *std::ranges::find_if(AdvanceHouses(game.server),
                                         [](const House& one) { return one.areaId == STREET && one.houseId == 3; });
    house.bidder = game.server.player.info.id;
    house.price = 900;
    house.biddingEnds = Clock::UnixMs();
    PetHomeTender::CreatWindow(STREET, 3);
    game.Settle();
    CHECK_EQ(Home::m_myHousesInfo.size(), 2u);
    CHECK_EQ(Data::GetHouseOwnerId(STREET, 3), game.server.player.info.id);
}

TEST("A house that was won while the player's machine was suspended is theirs afterwards") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 0);
    game.Settle();
    game.Wait(3);
    House& house = *std::ranges::find(AdvanceHouses(game.server), HOUSE_ID + 2, &House::GetId);
    house.bidder = game.server.player.info.id;
    house.price = 900;
    house.biddingEnds = Clock::UnixMs();
    game.server.player.lastRequest -= 60'000;
    AdvanceHouses(game.server);  // as for the request of another player
    game.Wait(2);
    game.Settle();
    CHECK_EQ(Home::m_myHousesInfo.size(), 2u);
}

TEST("The home land's red dot leads to the house where something is ripe") {
    constexpr int OTHER_STREET = 7;
    Game game;
    game.server.player.Get<World>() = {};
    EndStory(game.server.player);
    for (const int street : {OTHER_STREET - 1, OTHER_STREET}) GiveHouse(game.server, street, 3, game.server.player);
    MoveIn(game);
    Home::ClearHomeLandData();
    game.Wait(3);
    game.Settle();
    for (House& house : AdvanceHouses(game.server))
        if (house.areaId == OTHER_STREET && house.owner == game.server.player.info.id)
            house.plots[0].Sow(1, Clock::UnixMs());
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_HOMELAND);
    game.Settle();
    game.TapText("HOMELAND_ENTER");
    game.Wait(3);
    game.Settle();
    CHECK_EQ(Home::m_homeLandAreaId, OTHER_STREET);
}

TEST("Tapping a house for sale opens its auction, and tapping a corner of a door's tile enters the house") {
    Game game;
    OwnHouse(game);
    game.Wait(3);
    game.Settle();
    Travel::EnterHomeLand(STREET, 0);
    game.Wait(3);
    game.Settle();
    const auto tap = [&](Vec3 place) {
        Messenger::Broadcast(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN,
                             CameraMgr::SharedInstance()->Camera()->WorldToScreen(place), false);
        WaitUntilIdle(game);
        game.Settle();
    };
    for (const auto& thing : PixelSceneMgr::Instance->GetMapGo()->GetChildren())
        if (thing->GetTag() == XwTagLayer::HouseTag && thing->GetId() == 3) tap(thing->GetPosition());
    game.ExpectTextShown("TENDER_BID");
    game.TapAt("CloseButton");
    const PixelMapObjectInfo& door = PixelSceneDataMgr::Instance->GetCurrMapContext()->m_portalInfoList[0];
    Hero().InitPos(door.m_row + 3, door.m_col, PXDirection::E_UP);
    tap(PixelSceneDataMgr::GetTilePosition(door.m_row, door.m_col) + Vec3(-0.3f, -0.3f));
    game.Wait(3);
    game.Settle();
    CHECK(Data::CurrentHouseIsMine());
}

TEST("The bidding window doesn't open if the player turns away from the house or leaves the street") {
    Game game;
    OwnHouse(game);
    for (const bool leaves : {false, true}) {
        game.Wait(3);
        game.Settle();
        Travel::EnterHomeLand(STREET, 0);
        game.Wait(3);
        game.Settle();
        game.TapText("HOMELAND_HUD_SELL");
        game.Tap("3号");
        game.Wait(0.5f);
        if (leaves) game.TapText("HOMELAND_HUD_RETURN");
        else TapTile(game, Hero().GetCurrRow(), Hero().GetCurrCol() - 3);
        WaitUntilIdle(game);
        CHECK(!game.ShowsText("TENDER_BID"), leaves);
    }
}
