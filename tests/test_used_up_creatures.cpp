#include "Awakening.h"
#include "Game.h"
#include "HttpMgr.h"
#include "KitBox.h"
#include "KitScroll.h"
#include "PetIntimacyZH.h"
#include "ProtocolId.h"
#include "SampleCreatures.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwTeamsData.h"
#include "benches.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "formations.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "releasing.h"

namespace {

struct Fixture : Game {
    Fixture() {
        for (int id = 1; id <= 7; ++id) {
            Card card = SampleCreature(id >= 2 && id <= 4 ? Named::SESAME : Named::BURRBALL, 20, id == 1 ? 3 : 1);
            card.id = CreatureId(id);
            server.player.cards.push_back(card);
        }
        server.player.info.level = 40;
        server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "1,0,0,0,0,0"}};
        LogIn();
        HttpMgr::HttpCmdRequest(
            UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVP, .info = "1,4,7,0,0,0"}}});
        Settle();
    }
    void Open(const char* page) {
        XwCharacterWindow::Create();
        XwCharacterWindow::GetInstance()->OpenPage(page);
        Settle();
    }
    const Card& own() { return *XwCharacterDataMgr::GetPbCard(1); }
    bool IsThere(CreatureId id) { return server.player.FindCard(id) || XwCharacterDataMgr::GetPbCard(id); }
};

}  // namespace

TEST("Strengthening a creature uses up others, except those in teams, after a confirmation") {
    Fixture game;
    game.server.player.FindCard(2)->star = 2;
    game.LogIn();
    game.Open("Improve");
    const int health = XwCharacterDataMgr::GetCharacterAbility(game.own()).m_hp;
    game.TapText("MEAL_GO");
    game.ExpectTextShown("MEAL_CHOOSE_FIRST");
    game.TapText("MEAL_ALL");
    game.TapText("MEAL_GO");
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("IMPROVE_ASK", 2));  // one of them has an additional star
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<CardStrengthenCS>().usingCardIds, (rec::List<CreatureId>{3, 2}));
    CHECK(!game.IsThere(2) && !game.IsThere(3) && game.IsThere(4));
    CHECK_EQ(game.own().strengthenLevel, 1);
    CHECK_EQ(game.own().strengthenExp, 50);
    CHECK(XwCharacterDataMgr::GetCharacterAbility(game.own()).m_hp > health);
    game.ExpectTextShown("GROWN_TITLE");
}

TEST("A creature that was taken off the team to be used up isn't put back by the window") {
    Fixture game;
    XwTeamsData::SavePveTeam({XwCharacterDataMgr::GetPbCard(1), XwCharacterDataMgr::GetPbCard(4)});
    game.Settle();
    game.Open("Improve");
    const auto& window = XwCharacterWindow::GetInstance();
    KitBox::On(*game.Find("4").at(1)).Click();  // the first one is in the list of the team
    game.Settle();
    game.TapText("DOWN_FORMATION");
    CHECK(!window->IsInFormation(4));
    CHECK_EQ(window->GetCard()->id, 1);
    game.TapText("MEAL_GO");  // it is still selected
    game.TapText("CANCEL");
    game.TapAt("CloseButton");
    CHECK_EQ(game.server.player.GetTeam().size(), 1u);
}

TEST("New data of a creature doesn't change the selection and order in the list beside it") {
    Fixture game;
    game.Open("Improve");
    game.TapAt("3");
    const std::string told = game.Text("Exp");
    const auto readOrder = [&] {
        Strings ids;
        for (const auto& cell : game.Find("EndlessScrollView(Clone)/*/*/*")) ids.push_back(cell->GetName());
        return ids;
    };
    const Strings order = readOrder();
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401,
                            GetCardsSC{.cards = {*game.server.player.FindCard(1)}});
    game.Poll();
    CHECK_EQ(game.Text("Exp"), told);
    CHECK_EQ(readOrder(), order);
    game.TapText("MEAL_GO");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<CardStrengthenCS>().usingCardIds, rec::List<CreatureId>{3});
}

TEST("Lists of creatures to use up keep their scroll position when some are gone") {
    struct List {
        SpeciesId species;
        void (*open)(Fixture&);
        const char* go;
    };
    const List LISTS[] = {{Named::SESAME, [](Fixture& game) { game.Open("Improve"); }, "MEAL_GO"},
                          {Named::BURRBALL,
                           [](Fixture& game) {
                               game.Open("Awake");
                               game.TapText("AWAKE_EAT");
                           },
                           "MEAL_GO"},
                          {Named::BURRBALL, [](Fixture&) { PetIntimacyZH::Create(); }, "INTIMACY_LET_GO"}};
    for (const List& list : LISTS) {
        Fixture game;
        for (int id = 11; id <= 90; ++id) {
            game.server.player.cards.push_back(SampleCreature(list.species, 20));
            game.server.player.cards.back().id = CreatureId(id);
        }
        game.LogIn();
        list.open(game);
        const Ref<Object> view = game.Find("EndlessScrollView(Clone)").back();
        view->Get<KitScroll>()->SetProgress(0.5f);
        game.Frames(2);
        const auto cells = game.Find("EndlessScrollView(Clone)/*/*/*");
        KitBox::On(*cells.at(cells.size() / 2)).Click();
        game.TapText(list.go);
        game.TapText("CONFIRM");
        CHECK(view->Get<KitScroll>()->GetProgress() > 0.3f, list.go, view->Get<KitScroll>()->GetProgress());
    }
}

TEST("A selected creature that has left in another way is no longer selected") {
    Fixture game;
    game.Open("Improve");
    game.TapAt("3");
    HttpMgr::HttpCmdRequest(CardDecomposeCS{.usingCardIds = {3}});
    game.Settle();
    XwCharacterDataMgr::RemovePbCard(3);
    XwCharacterWindow::GetInstance()->Show(XwCharacterDataMgr::GetPbCard(1));  // as when the player returns to the page
    game.TapText("MEAL_GO");
    game.ExpectTextShown("MEAL_CHOOSE_FIRST");
}

TEST("Before an awakening uses up a creature that sits on a bench, the question warns of that") {
    Fixture game;
    HttpMgr::HttpCmdRequest(UpdateGroupCS{.groupId = 2, .info = "0,5,0"});
    game.Settle();
    game.Open("Awake");
    game.TapText("AWAKE_EAT");
    game.TapAt("5");
    game.TapText("MEAL_GO");
    game.ExpectShown(Text("FETTER_PET_LEAVES") + Text("AWAKE_EAT_ASK", 1));
    game.TapText("CONFIRM");
    CHECK(!game.IsThere(5));
}

TEST("Awakening by creatures of the same species brings as much as the page has announced") {
    Fixture game;
    game.server.player.FindCard(5)->strengthenLevel = 1;
    game.LogIn();
    game.Open("Awake");
    game.TapText("AWAKE_EAT");
    game.TapText("MEAL_ALL");
    const std::string told = game.Text("Exp");
    game.TapText("MEAL_GO");
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("AWAKE_EAT_ASK", 2));  // one of them was strengthened
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.Last<CardAwakenCS>().usingCardIds, (rec::List<CreatureId>{6, 5}));
    CHECK(!game.IsThere(5) && !game.IsThere(6) && game.IsThere(7));
    CHECK_EQ(Format("{0}/{1}", game.own().awakenExp, 100 * (game.own().awakenLevel + 1)), told);
}

TEST("The page for a second awakening says that the other creatures need two stars") {
    Fixture game;
    game.server.player.FindCard(1)->awakenAgain = true;
    game.LogIn();
    game.Open("Awake");
    game.TapText("AWAKE_EAT");
    game.ExpectShown(Text("AWAKE_NULL_EAT_STARS", 2));
}

TEST("Each tap feeds one breakfast, even while the previous request is under way") {
    Fixture game;
    const int breakfast = Awakening::GetBreakfasts(game.own()).at(0)->m_id;
    game.server.player.AddItem({.itemId = breakfast, .itemCount = 5});
    game.LogIn();
    game.Open("Awake");
    game.TapAt("CrystalSlot(Clone)");
    for (int tap = 0; tap < 2; ++tap) {
        game.Wait(0.35f);
        const Vec2 there = Touch::GetPosition();
        Touch::Down(there);
        Touch::Up(there);
    }
    game.Wait(0.5f);
    game.Settle();
    CHECK_EQ(game.server.player.CountItem(breakfast), 2);
}

TEST("The server refuses to use up creatures that don't fit") {
    Fixture game;
    for (const int other : {1, 4, 5, 99}) {
        HttpMgr::HttpCmdRequest(CardStrengthenCS{.cardId = 1, .usingCardIds = {CreatureId(other)}});
        game.Settle();
    }
    for (const int other : {1, 2, 7, 99}) {
        HttpMgr::HttpCmdRequest(CardAwakenCS{.awakenCardId = 1, .usingCardIds = {CreatureId(other)}});
        game.Settle();
    }
    CHECK_EQ(game.server.player.cards.size(), 7u);
    CHECK_EQ(game.server.player.FindCard(1)->strengthenExp + game.server.player.FindCard(1)->awakenExp, 0);
}
