// The ways in which creatures leave their player. The same rules hold for all of them.
#include "Clock.h"
#include "Creatures.h"
#include "Errands.h"
#include "Game.h"
#include "Guilds.h"
#include "HttpMgr.h"
#include "PetIntimacyZH.h"
#include "SampleHouse.h"
#include "TestClient.h"
#include "TestLog.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "XwDownFormationWindow.h"
#include "XwItemDataMgr.h"
#include "XwTaskSubmitWindow.h"
#include "benches.h"
#include "closeness.h"
#include "creature.h"
#include "errand.h"
#include "guild_guardians.h"
#include "guild_science.h"
#include "guild_skills.h"
#include "guild_task.h"
#include "home_land_training.h"
#include "home_land_well.h"
#include "merging.h"
#include "mines.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_tasks.h"
#include "releasing.h"
#include "scene_players.h"

namespace {

constexpr int GRASS = 11, HAT = 100601000;

// A player with one creature in the main team and the others in the arena's team. The first of these is `leaving`; it
// carries a piece of each kind.
struct LeavingGame : Game {
    Player& me = server.player;
    rec::List<CreatureId> others;
    CreatureId leaving;
    explicit LeavingGame(const std::vector<SpeciesId>& species = {Named::BURRBALL}) {
        me.info.level = 60;
        me.items = {{.itemId = Player::GOLD, .itemCount = 90000}, {.itemId = Named::CRYSTAL_GRAIN, .itemCount = 900}};
        rec::List<Card> cards{MakeCreature(server, Named::FINCH, 9)};
        std::string team;
        for (const SpeciesId id : species) {
            cards.push_back(MakeCreature(server, id, 9));
            cards.back().quality = 9;
            others.push_back(cards.back().id);
            team += (team.empty() ? "" : ",") + std::to_string(cards.back().id);
        }
        cards[1].equipments = {{.itemId = Named::MULBERRY, .pos = 1}, {.itemId = HAT, .strengthenExp = 40, .pos = 2}};
        cards[1].pStones = {{.index = 1, .itemid = Named::RED_PEBBLE}};
        me.cards = cards;
        me.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(cards[0].id) + ",0,0,0,0,0"},
                         {.type = TeamType::E_TYPE_PVP, .info = team}};
        leaving = others[0];
        JoinGuild(server, GetGuilds(server).front(), me.info.id);
        GiveHouse(server, 1, 1, me);
        LogIn();
    }
    void Ask(const AnyRequest& request) {
        HttpMgr::HttpCmdRequest(request);
        Settle();
    }
    bool IsStillOwned() const { return me.FindCard(leaving); }
    void SendHome() { Ask(CardDecomposeCS{.usingCardIds = {leaving}}); }
    std::string Team(int type) const { return std::ranges::find(me.formations, type, &Formation::type)->info; }
};

struct WayToLeave {
    const char* what;
    std::vector<SpeciesId> species;
    void (*ask)(LeavingGame&);
};
const WayToLeave WAYS_TO_LEAVE[] = {
    {"is released", {Named::BURRBALL}, [](LeavingGame& h) { h.Ask(CardDecomposeCS{h.others}); }},
    {"is released for closeness",
     {Named::BURRBALL},
     [](LeavingGame& h) { h.Ask(FragmentConvertCS{.cardPIds = h.others}); }},
    {"is given for the guild's task",
     {Named::BURRBALL},
     [](LeavingGame& h) { h.Ask(SubmitAllianceTaskCS{.usingIds = h.others}); }},
    {"is given to the guild", {Named::BURRBALL}, [](LeavingGame& h) { h.Ask(GuildPetDonateCS{.pIds = h.others}); }},
    {"is given for the guild's studies",
     {Named::REEDHAT},
     [](LeavingGame& h) {
         h.Ask(UpgradeAllianceResearchAttrCS{.attrId = 500400001 + GRASS / 6, .usingIds = h.others});
     }},
    {"is given to the wishing well",
     {Named::BURRBALL},
     [](LeavingGame& h) { h.Ask(WishingWellDonateCS{.id = 101, .petIds = h.others}); }},
    {"is merged",
     {Named::IRON_CHESTNUT, Named::MILLSTONE_BADGER, Named::REEDHAT},
     [](LeavingGame& h) {
         h.Ask(PetMeltOpCS{.targetId = Named::CHESTNUT_KING, .cardPIds = h.others, .confirm = true});
     }},
};

}  // namespace

TEST("A lock for several creatures locks all of them; if all are locked, it unlocks them") {
    TestServer server;
    auto& cards = server.player.cards;
    cards = {MakeCreature(server, Named::BURRBALL, 5), MakeCreature(server, Named::FINCH, 5)};
    cards[0].locked = true;
    TestClient client{server, server.player};
    client.LogIn();
    const auto ask = [&] { client.Ask(CardLockCS{.cardId = {cards[0].id, cards[1].id}}); };
    ask();
    CHECK(cards[0].locked && cards[1].locked);
    ask();
    CHECK(!cards[0].locked && !cards[1].locked);
}

TEST("Whatever the way to leave, locked or busy creatures stay, and equipment returns to the player") {
    for (const WayToLeave& road : WAYS_TO_LEAVE) {
        Clock::Set(DateTime(2026, 5, 1, 9));
        LeavingGame game(road.species);
        for (const CreatureId id : game.others) game.Ask(EasyShuttleOfExitFormationCS{.petId = id});
        game.Ask(CardLockCS{.cardId = {game.leaving}});
        road.ask(game);
        CHECK(game.IsStillOwned(), road.what, "locked");
        game.Ask(CardLockCS{.cardId = {game.leaving}});

        game.Ask(startSendTaskCS{.sendTaskId = 1, .cardIdList = {game.leaving}});
        road.ask(game);
        CHECK(game.IsStillOwned(), road.what, "on an errand");
        Clock::Set(DateTime(2026, 5, 1, 10));  // back from the errand

        road.ask(game);
        CHECK(!game.IsStillOwned(), road.what);
        CHECK(GetKnownSpecies(game.me).contains(road.species[0]), road.what);
        CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(Named::MULBERRY), 1, road.what);
        const ItemPtr hat = XwItemDataMgr::GetPbItemInfo(HAT), stone = XwItemDataMgr::GetPbItemInfo(Named::RED_PEBBLE);
        CHECK(hat && hat->id && hat->eqAttr && hat->eqAttr->strengthenValue == 40 && stone && stone->id, road.what);
    }
    Clock::Release();
}

TEST("The player is warned before giving away a creature that they have raised") {
    LeavingGame game;
    game.Ask(EasyShuttleOfExitFormationCS{.petId = game.leaving});
    PetIntimacyZH::Create();
    for (const bool isItsRarity : {false, true}) {
        game.TapText(isItsRarity ? "COMMON" : "RARE");
        game.TapText("CHOOSE_ALL");
        game.TapText("INTIMACY_LET_GO");
        CHECK_EQ(game.Shows(Text("RAISED_PET_LEAVES") + Text("INTIMACY_LET_GO_ASK", 1)), isItsRarity);
    }
    game.TapText("CANCEL");
    game.TapAt("CloseButton");
    XwTaskSubmitWindow::Create(Named::BURRBALL, 1, Named::COMPANY_FOR_GRANNY);
    game.TapAt("TaskSubmitCardItem(Clone)/*/*/IconSprite");
    game.TapText("CONFIRM");
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("SUBMIT_PET_ASK"));
    game.TapText("CANCEL");
    CHECK(game.IsStillOwned());
}

TEST("A creature can't run an errand and dig in the mine at once, nor be sent twice in one request") {
    LeavingGame game;
    const CreatureId other = game.me.cards[0].id, leaving = game.leaving;
    const auto run = [&](const rec::List<CreatureId>& who) {
        game.Ask(startSendTaskCS{.sendTaskId = 1, .cardIdList = who});
        game.Ask(requestSendTaskInfoCS{});  // asks which creatures are away
        return Errands::GetIsSendTask(who[0]);
    };
    const auto dig = [&](int64_t shaft, const rec::List<CreatureId>& who) {
        game.Ask(BeginMinerCS{.id = shaft, .mineCardsList = who});
        return game.me.Get<GetMinesSC>().usedCardPIds.size();
    };
    CHECK_EQ(dig(1, {leaving, leaving}), 0u);
    CHECK_EQ(dig(1, {leaving}), 1u);
    CHECK(!run({leaving}));
    CHECK(!run({other, other}));
    CHECK(run({other}));
    CHECK_EQ(dig(2, {other}), 1u);
}

TEST("The question that calls a creature back says where it is; one that is away can't be called") {
    LeavingGame game;
    const CardPtr away = XwCharacterDataMgr::GetPbCard(game.me.cards[0].id);
    game.Ask(startSendTaskCS{.sendTaskId = 1, .cardIdList = {away->id}});
    game.Ask(requestSendTaskInfoCS{});
    XwDownFormationWindow::Create(away);
    game.ExpectShown(Text("BUSY_ON_ERRAND", XwCharacterDataMgr::GetNameByCard(*away)));
    CHECK(!game.ShowsText("DOWN_FORMATION"));

    const CardPtr training = XwCharacterDataMgr::GetPbCard(game.leaving);
    game.Ask(TrainingCardFosterCS{.id = 101, .saleState = {{.seatId = 1, .cardId = training->id}}});
    XwDownFormationWindow::Create(training);
    game.ExpectShown(Text("BUSY_TRAINING", XwCharacterDataMgr::GetNameByCard(*training)));
    game.TapText("DOWN_FORMATION");
    CHECK(!XwCharacterDataMgr::IsAllFormationing(*training));
}

TEST("A creature that leaves is removed from teams and benches, but the last of the main team can't leave") {
    constexpr int BENCH = 2;  // its middle seat is for species 170101041
    LeavingGame game;
    const std::string id = std::to_string(game.leaving);
    game.Ask(UpdateGroupCS{.groupId = BENCH, .info = "0," + id + ",0"});
    const auto getBench = [&] {
        return std::ranges::find(game.me.Get<GroupsInfoSC>().groups, BENCH, &Group::groupId)->info;
    };
    CHECK_EQ(getBench(), "0," + id + ",0");

    game.Ask(UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVE, .info = id}}});
    game.SendHome();
    CHECK(game.IsStillOwned());  // it is alone in the main team
    const std::string both = std::to_string(game.me.cards[0].id) + "," + id;
    game.Ask(UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVE, .info = both}}});
    game.Ask(ChangeFollowingPetCS{.cardId = game.leaving});
    game.SendHome();
    CHECK(!game.IsStillOwned());
    for (const TeamType team : {TeamType::E_TYPE_PVE, TeamType::E_TYPE_PVP})
        CHECK(game.Team(team).find(id) == std::string::npos, game.Team(team));
    CHECK_EQ(getBench(), "0,0,0");
    CHECK_EQ(game.me.Get<World>().following, 0);
}

TEST("Sending a creature home works even if the reply has to be repeated") {
    LeavingGame game;
    game.server.Next(TestServer::CUT_OFF, CardDecomposeCS::MESSAGE);
    game.SendHome();
    CHECK(!game.IsStillOwned() && !XwCharacterDataMgr::GetPbCard(game.leaving));
}

TEST("Taking several creatures out of their teams works even if a reply has to be repeated") {
    LeavingGame game({Named::BURRBALL, Named::REEDHAT});
    TestLog log;
    std::vector<CardPtr> busy;
    for (const CreatureId id : game.others) busy.push_back(XwCharacterDataMgr::GetPbCard(id));
    XwDownFormationWindow::F_Create(busy);
    game.server.Next(TestServer::CUT_OFF, EasyShuttleOfExitFormationCS::MESSAGE);
    game.TapText("DOWN_FORMATION_YES");
    game.Wait(1);
    game.Settle();
    CHECK_EQ(game.server.Count(EasyShuttleOfExitFormationCS::MESSAGE), 2);
    CHECK(!game.ShowsText("DOWN_FORMATION_YES"));
}

TEST("Creatures that have outgrown their seats on a bench can be taken off one by one") {
    constexpr int BENCH = 2;
    LeavingGame game;
    game.skipsSyncCheck = true;
    const std::string first = std::to_string(game.me.cards[0].id), second = std::to_string(game.leaving);
    game.me.cards.push_back(MakeCreature(game.server, Named::LEAFWRAP, 9));  // the main team in the meantime
    game.me.formations[0].info = std::to_string(game.me.cards.back().id);
    const auto seat = [&](const std::string& info) {
        game.Ask(UpdateGroupCS{.groupId = BENCH, .info = info});
        return std::ranges::find(game.me.Get<GroupsInfoSC>().groups, BENCH, &Group::groupId)->info == info;
    };
    CHECK(seat(first + "," + second + ",0"));
    for (Card& card : game.me.cards) card.cardId = Named::IRON_CHESTNUT;
    CHECK(!seat(second + "," + second + ",0"));
    CHECK(seat("0," + second + ",0"));
    CHECK(seat("0,0,0"));
}

TEST("A creature in a team of any type is busy until it is taken out of there") {
    LeavingGame game;
    const std::string both = std::to_string(game.me.cards[0].id) + "," + std::to_string(game.leaving);
    const auto isBusy = [&] {
        return XwCharacterDataMgr::IsAllFormationing(*XwCharacterDataMgr::GetPbCard(game.leaving));
    };
    game.Ask(EasyShuttleOfExitFormationCS{.petId = game.leaving});
    for (int type = 0; type < 100; ++type) {
        if (!*EnumName(TeamType(type))) continue;
        game.Ask(UpdateFormationCS{.formations = {{.type = type, .info = both}}});
        CHECK(isBusy(), type);
        game.Ask(EasyShuttleOfExitFormationCS{.petId = game.leaving});
        CHECK(!isBusy(), type);
    }
    game.SendHome();
    CHECK(!game.IsStillOwned());
}

TEST("Once its last creature has left, the guild war's team follows the main team again") {
    LeavingGame game;
    game.me.cards[0].level = 30;
    game.LogIn();
    game.Ask(UpdateFormationCS{.formations = {{TeamType::E_TYPE_GULIDWAR, std::to_string(game.leaving)}}});
    game.Ask(EasyShuttleOfExitFormationCS{.petId = game.leaving});
    CHECK_EQ(game.server.Count(UpdateFormationCS::MESSAGE), 1);
    CHECK_EQ(game.Team(TeamType::E_TYPE_GULIDWAR), game.Team(TeamType::E_TYPE_PVE));
}

TEST("A creature that guards the guild's shelf or trains at home can't leave until it is called back") {
    LeavingGame game;
    const auto callBack = [&] { game.Ask(EasyShuttleOfExitFormationCS{.petId = game.leaving}); };
    game.Ask(SubmitGuardianCardCS{.guardianId = game.leaving});
    game.SendHome();
    CHECK(game.IsStillOwned());
    callBack();
    game.Ask(TrainingCardFosterCS{.id = 101, .saleState = {{.seatId = 1, .cardId = game.leaving}}});
    CHECK(XwCharacterDataMgr::IsAllFormationing(*XwCharacterDataMgr::GetPbCard(game.leaving)));
    game.SendHome();
    CHECK(game.IsStillOwned());
    callBack();
    CHECK(!XwCharacterDataMgr::IsAllFormationing(*XwCharacterDataMgr::GetPbCard(game.leaving)));
    game.SendHome();
    CHECK(!game.IsStillOwned());
}
