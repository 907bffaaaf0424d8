#include "Game.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "SampleCreatures.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwChooseEquipmentWindow.h"
#include "XwItemDataMgr.h"
#include "XwPetStoneWindows.h"
#include "XwUIResearch.h"
#include "backpack.h"
#include "creature_stones.h"
#include "equipment.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "releasing.h"

namespace {

constexpr int FIRST_PIECE = 100610001;

struct PieceTest : Game {
    void Begin(int level, const rec::List<ItemMsg>& items) {
        Card card = SampleCreature(Named::LEAFWRAP, level);
        card.id = 1;
        card.equipments = {{.itemId = Named::MULBERRY, .pos = 1}};
        server.player.info.level = 40;
        server.player.cards = {card, card};
        server.player.cards[1].id = 2;
        server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
        server.player.items = items;
        LogIn();
    }
    const Card& GetServerCard() { return *server.player.FindCard(1); }
    const Card& GetClientCard() { return *XwCharacterDataMgr::GetPbCard(1); }
    int CountOwned(int item) { return server.player.CountItem(item); }
};

}  // namespace

TEST("A piece of equipment is made from cloth, can be worn beside a fruit, and adds strength") {
    PieceTest game;
    game.Begin(12, {{.itemId = Player::GOLD, .itemCount = 900}, {.itemId = Named::CLOTH_SCRAP, .itemCount = 5}});
    XwCharacterWindow::Create();
    const int strength = XwCharacterDataMgr::GetCharacterAbility(game.GetClientCard()).m_physicalDmg;
    game.TapAt("Piece0");
    game.ExpectShown(Text("EQUIP_MAKE_ALL_PRICE", 50, 1));  // the cloth is only enough for one piece
    game.TapText("EQUIP_GET");
    game.TapAt("Compose/Make");
    CHECK_EQ(game.CountOwned(Named::CLOTH_SCRAP), 2);
    CHECK_EQ(game.CountOwned(FIRST_PIECE), 1);
    game.TapAt("GainAndComposeWindow(Clone)/*/*/Cover");
    game.TapText("EQUIP_PUT_ON");
    CHECK_EQ(game.CountOwned(FIRST_PIECE), 0);
    CHECK_EQ(XwCharacterDataMgr::GetCharacterAbility(game.GetClientCard()).m_physicalDmg, strength + 3);
    CHECK_EQ(game.GetServerCard().physicalDamageAddValue, 3);
    CHECK_EQ(XwCharacterDataMgr::GetCardTakeExpendItemInfo(game.GetClientCard())->m_id, Named::MULBERRY);
    CHECK(!game.ShowsText("EQUIP_PUT_ON"));
    game.TapAt("Piece1");
    game.ExpectShown(Text("EQUIP_LACKS", "布头1"));  // the player has only two scraps left
}

TEST("One tap makes all missing pieces of equipment from cloth and puts them on") {
    PieceTest game;
    game.Begin(12, {{.itemId = Player::GOLD, .itemCount = 900},
                    {.itemId = Named::CLOTH_SCRAP, .itemCount = 15},
                    {.itemId = FIRST_PIECE, .itemCount = 1}});
    game.server.movesReplies = true;  // each finished piece has to be in the bag before the next one is chosen
    XwCharacterWindow::Create();
    game.TapAt("Piece3");
    game.ExpectShown(Text("EQUIP_MAKE_ALL_PRICE", 250, 5));
    game.server.NextError("炉子灭了。", StartForgingCS::MESSAGE);
    game.TapText("EQUIP_MAKE_ALL");
    game.ExpectShown("炉子灭了。");
    game.TapText("EQUIP_GET");  // makes this piece only: the refused outfit isn't continued
    game.TapAt("Compose/Make");
    CHECK_EQ(game.CountOwned(Named::CLOTH_SCRAP), 12);
    game.TapAt("GainAndComposeWindow(Clone)/*/*/Cover");
    game.TapText("EQUIP_MAKE_ALL");
    CHECK_EQ(XwCharacterDataMgr::CountMissingPieces(game.GetClientCard()), 0);
    CHECK(!game.CountOwned(Named::CLOTH_SCRAP) && !game.ShowsText("EQUIP_MAKE_ALL"));
}

TEST("All owned pieces are put on at once; when their wearer goes home, they and their ore return") {
    PieceTest game;
    rec::List<ItemMsg> items = {{.itemId = Player::GOLD, .itemCount = 5000}, {.itemId = Named::ORE, .itemCount = 8}};
    for (int i = 0; i < 5; ++i) items.push_back({.itemId = FIRST_PIECE + i, .itemCount = 1});
    game.Begin(12, items);
    XwUIResearch::OpenPage(XwUIResearch::RESET, 1);
    game.Settle();
    game.TapText("EQUIP_ALL");
    CHECK_EQ(game.server.Last<PutOnEquipmentsCS>().info, "100610001,100610002,100610003,100610004,100610005,0");
    CHECK_EQ(XwCharacterDataMgr::CountMissingPieces(game.GetClientCard()), 1);
    game.TapText("EQUIP_ALL");
    game.ExpectTextShown("NO_EQUIPMENT_TO_EQUIP");

    game.TapText("EQ_IMPROVE_ALL");
    game.TapText("CONFIRM");
    CHECK_EQ(XwCharacterDataMgr::GetWornPiece(game.GetClientCard(), 5)->strengthenLevel, 1);
    CHECK_EQ(game.GetServerCard().speedAddValue, 4);
    const XwCharacterAbility ability = XwCharacterDataMgr::GetCharacterAbility(game.GetClientCard());
    CHECK_EQ(ability.m_dodge, 0.013f);  // also from the shoes
    CHECK_EQ(ability.m_criticalRate, 1.0f / 16 + 0.013f);
    CHECK_EQ(game.CountOwned(Named::ORE), 3);
    game.TapText("EQ_IMPROVE_ALL");
    CHECK(!game.ShowsText("CONFIRM") && game.Visible("GainAndComposeWindow(Clone)"));  // too little ore
    CHECK_EQ(game.CountOwned(Named::ORE), 3);

    game.skipsSyncCheck = true;  // without its window, the request doesn't remove the creature from the client
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "2,0,0,0,0,0"}};
    HttpMgr::HttpCmdRequest(CardDecomposeCS{.usingCardIds = {1}});
    game.Settle();
    CHECK_EQ(game.CountOwned(Named::ORE), 8);
    CHECK_EQ(game.CountOwned(FIRST_PIECE + 4), 1);
}

TEST("Creatures wear what the player gives them even if the server only confirms the request") {
    PieceTest game;
    game.skipsSyncCheck = true;  // the prepared replies change nothing on the server
    game.Begin(12, {{.itemId = FIRST_PIECE, .itemCount = 1, .id = 70},  // other servers number all pieces
                    {.itemId = FIRST_PIECE + 1, .itemCount = 1},
                    {.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 71},
                    {.itemId = Named::RED_PEBBLE, .itemCount = 1, .id = 72},
                    {.itemId = Player::GOLD, .itemCount = 5000},
                    {.itemId = Named::ORE, .itemCount = 8}});
    const auto tap = [&](const char* button, int request) {
        game.server.NextReply(SetPStoneCS{}, request);  // its content doesn't matter
        game.TapText(button);
    };
    XwCharacterWindow::Create();
    game.TapAt("Piece0");
    tap("EQUIP_PUT_ON", PutOnEquipmentCS::MESSAGE);
    CHECK_EQ(game.server.Last<PutOnEquipmentCS>().equipmentItemPid, 70);
    CHECK(XwCharacterDataMgr::GetWornPiece(game.GetClientCard(), 1));

    XwUIResearch::OpenPage(XwUIResearch::RESET, 1);
    game.Settle();
    tap("EQUIP_ALL", PutOnEquipmentsCS::MESSAGE);
    CHECK(XwCharacterDataMgr::GetWornPiece(game.GetClientCard(), 2));
    game.TapText("EQ_IMPROVE_ALL");
    tap("CONFIRM", EquipmentOneKeyStrengthenCS::MESSAGE);
    CHECK_EQ(XwCharacterDataMgr::GetWornPiece(game.GetClientCard(), 2)->strengthenLevel, 1);

    const CardPtr card = XwCharacterDataMgr::GetPbCard(1);
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {}, card);
    game.Frames();
    KitBox::On(game.Find("Items/*").back()).Click();
    tap("WEAR_IT", PutOnEquipmentCS::MESSAGE);
    CHECK_EQ(XwCharacterDataMgr::GetCharacterEquipmentItemInfo(*card)->m_id, Named::OLD_STRAW_HAT);
    XwPetStoneAddItemPanel::Create(card, 2);
    game.Frames();
    KitBox::On(game.Find("Items/*").back()).Click();
    game.server.NextReply(SetPStoneCS{});
    game.TapAt("Confirm");
    CHECK_EQ(card->pStones.at(0).itemid, Named::RED_PEBBLE);
}

TEST("Each missing piece is made only once, even if the server sends the pieces later") {
    PieceTest game;
    game.skipsSyncCheck = true;
    game.Begin(12, {{.itemId = Player::GOLD, .itemCount = 5000}, {.itemId = Named::CLOTH_SCRAP, .itemCount = 99}});
    XwCharacterWindow::Create();
    game.TapAt("Piece3");
    game.server.Withhold(UpdataItemMsgSC::MESSAGE);
    game.TapText("EQUIP_MAKE_ALL");
    for (int piece = 0; piece < 5; ++piece) CHECK_EQ(game.CountOwned(FIRST_PIECE + piece), 1);
}

TEST("Equipment for another slot or a higher level, or that isn't owned, can't be put on") {
    PieceTest game;
    game.Begin(2, {{.itemId = FIRST_PIECE + 5, .itemCount = 1},
                   {.itemId = Player::GOLD, .itemCount = 50},
                   {.itemId = Named::CLOTH_SCRAP, .itemCount = 3}});
    const Card before = game.GetServerCard();
    for (const char* info :
         {"0,0,0,0,0,100610006", "100610006", "0,0,0,0,0,0,100610006", "100610001", "", "100700003"}) {
        HttpMgr::HttpCmdRequest(PutOnEquipmentsCS{.cardId = 1, .info = info});
        game.Settle();
        CHECK_EQ(game.GetServerCard(), before);
    }
    CHECK_EQ(game.CountOwned(FIRST_PIECE + 5), 1);
    // Once it wears all pieces for its level, no red dot points to pieces for higher levels.
    Card dressed = game.GetClientCard();
    CHECK(XwCharacterDataMgr::CheckIfHaveEquipmentToSynthesis(dressed));
    for (int place : {1, 2}) dressed.equipments.push_back({.itemId = FIRST_PIECE + place - 1, .pos = place});
    CHECK(!XwCharacterDataMgr::CheckIfHaveEquipmentToSynthesis(dressed));
}
