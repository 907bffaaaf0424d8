// Full health, as client and server calculate it.
#include "Creatures.h"
#include "Game.h"
#include "HttpMgr.h"
#include "ProtocolId.h"
#include "Tasks.h"
#include "World.h"
#include "XwCharacterDataMgr.h"
#include "creature.h"
#include "creature_growth.h"
#include "creature_stones.h"
#include "individual_values.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_places.h"
#include "scene_players.h"

using Mgr = XwCharacterDataMgr;

TEST("Client and server calculate the same full health, and a rest restores it") {
    Game game;
    Player& me = game.server.player;
    me.cards = {MakeCreature(game.server, Named::GREENCLOAK, 40)};
    const struct {
        const char* what;
        void (*grow)(Card&);
    } WAYS[] = {
        {"level", [](Card& card) { card.level = 60; }},
        {"quality", [](Card& card) { card.quality = 9; }},
        {"lights of the next star", [](Card& card) { card.starNode = 2; }},
        {"stars",
         [](Card& card) {
             card.star = 6;
             card.starNode = 0;
         }},
        {"awakening", [](Card& card) { card.awakenLevel = 4; }},
        {"training", [](Card& card) { card.hardAbility = {{.type = 1, .value = 70}}; }},
        {"individual values", [](Card& card) { card.individualAbility[0].value = 31; }},
        {"stones",
         [](Card& card) {
             card.pStones = {{0, Named::WAKING_STONE, 2}, {1, Named::YELLOW_PEBBLE}};
         }},
        {"bonuses for all creatures",
         [](Card& card) {
             card.hpMaxAdd = 1.1f;
             card.hpAddValue = 13;
         }},
        {"second awakening",
         [](Card& card) {
             card.star = 2;
             card.awakenAgain = true;
             card.awakenLevel = 3;
         }},
    };
    Card card = me.cards[0];
    for (const auto& [what, grow] : WAYS) {
        const int before = MaxHealth(card);
        grow(card);
        CHECK(MaxHealth(card) != before, what);
        CHECK_EQ(MaxHealth(card), Mgr::GetCharacterAbility(card).m_hp, what);
    }
    card.hp = 1;
    card.skills[0].pp = 0;
    card.buff = {{.buffId = 3001}};
    // the server calculates these itself
    card.hpMaxAdd = 0;
    card.hpAddValue = 0;
    me.cards = {card};
    me.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
    game.LogIn();
    CHECK(!Mgr::IsPveStateMax());
    HttpMgr::HttpCmdRequest(CardResumeCS{.cardId = {card.id}});
    game.Settle();
    game.LogIn();
    CHECK(Mgr::IsPveStateMax());
}

TEST("Changing a stone never leaves more than full health, and adds the health that it gives") {
    Game game;
    Player& me = game.server.player;
    me.items = {{.itemId = Named::RED_PEBBLE, .itemCount = 1, .id = 71}};
    me.cards = {MakeCreature(game.server, Named::LEAFWRAP, 12)};
    const int all = me.cards[0].hp;
    me.cards[0].pStones = {{1, Named::YELLOW_PEBBLE}};
    me.cards[0].hp = MaxHealth(me.cards[0]) - 1;
    game.LogIn();
    const CardPtr card = Mgr::GetPbCard(me.cards[0].id);
    const auto putOn = [&] {  // the previous stone returns to the bag
        HttpMgr::HttpCmdRequest(SetPStoneSC{.petId = card->id, .itemId = me.items.back().id, .index = 1});
        game.Settle();
    };
    putOn();
    CHECK_EQ(card->hp, all);
    putOn();
    CHECK_EQ(card->hp, all + 12);
}

TEST("A healthy creature keeps full health when its talents or its health stat improve") {
    constexpr int HEALTH = 1;
    Game game;
    Card& card = game.server.player.cards.emplace_back(MakeCreature(game.server, Named::GREENCLOAK, 60));
    card.individualAbilitiesHistory = {{.ability = {card.individualAbility}}};
    card.individualAbilitiesHistory[0].ability[0].value = 31;
    card.remainAbilityNum = 1;
    game.LogIn();
    const auto rises = [&](const AnyRequest& request) {
        const int before = card.hp;
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
        return card.hp > before && card.hp == MaxHealth(card);
    };
    CHECK(rises(RestoreIndividualAbilitiesCS{.cardId = card.id}));
    CHECK(rises(requestAbilityCS{.cardId = card.id, .type = HEALTH}));
}

TEST("All creatures recover when the player comes to a town or logs in there, also those outside the team") {
    for (const bool wasInTown : {false, true}) {
        Game game(Game::IN_THE_GAME);
        Player& me = game.server.player;
        EndStory(me);
        me.Get<World>() = {.area = wasInTown ? Named::FERRY : Named::SOFT_SLOPE};
        for (const SpeciesId species : {Named::GREENCLOAK, Named::LEAFWRAP}) {
            Card caught = MakeCreature(game.server, species, 9);
            caught.hp = 1;
            caught.skills[0].pp = 0;
            caught.buff = {{.buffId = 3001}};
            me.cards.push_back(caught);
        }
        me.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(me.cards[0].id) + ",0,0,0,0,0"}};
        game.LogIn();
        if (!wasInTown) {
            CHECK_EQ(Mgr::GetPbCard(me.cards[1].id)->hp, 1);
            HttpMgr::HttpCmdRequest(EnterSceneCS{.sceneId = Named::FERRY});
            game.Settle();
        }
        CHECK(Mgr::IsPveStateMax({Mgr::GetPbCard(me.cards[0].id), Mgr::GetPbCard(me.cards[1].id)}), wasInTown);
    }
}

TEST("The comparison of client and server at the end of a test includes all creatures if one is hurt in a town") {
    Game game(Game::IN_THE_GAME);
    Player& me = game.server.player;
    me.Get<World>() = {.area = Named::FERRY};
    me.cards = {MakeCreature(game.server, Named::GREENCLOAK, 9), MakeCreature(game.server, Named::LEAFWRAP, 9)};
    game.LogIn();
    me.cards[0].hp = 1;
    const std::string all = game.server.GetEnterRecords()[ProtocolId::E_GET_CHARACTER_LIST_1401];
    CHECK_EQ(rec::Decode<GetCardsSC>(all).cards.size(), 2u);
    game.skipsSyncCheck = true;  // the client hasn't heard of the injury
}
