// The research window: what its pages do with creatures, items, and the player.
#include "Awakening.h"
#include "Creatures.h"
#include "Engine.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitWidgets.h"
#include "KnownSpecies.h"
#include "Limits.h"
#include "OpenUIStyle.h"
#include "PieceList.h"
#include "ProtocolId.h"
#include "RedPointKind.h"
#include "Roof.h"
#include "SampleHousehold.h"
#include "SharedTables.h"
#include "SystemType.h"
#include "Tasks.h"
#include "TestClient.h"
#include "TestLog.h"
#include "Touch.h"
#include "TrainerEquipment.h"
#include "UIVNBGFrame.h"
#include "World.h"
#include "XwCardTicks.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwComputerResolvePanel.h"
#include "XwDownFormationWindow.h"
#include "XwEndlessScrollView.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGainAndComposeWindow.h"
#include "XwGlobalConst.h"
#include "XwItemDataMgr.h"
#include "XwLockScreenWindow.h"
#include "XwPlayer.h"
#include "XwSetRedPoint.h"
#include "XwTeamsData.h"
#include "XwTopAttriPanel.h"
#include "XwUIBackpackSlot.h"
#include "XwUIDataMgr.h"
#include "XwUIItemBaseSlot.h"
#include "XwUIResearch.h"
#include "XwUISystem.h"
#include "XwUIUltraSynthesisPanelMgr.h"
#include "XwUIVNItem.h"
#include "XwUtils.h"
#include "backpack.h"
#include "benches.h"
#include "creature_awakening.h"
#include "creature_growth.h"
#include "creature_personality.h"
#include "creature_pieces.h"
#include "creature_resets.h"
#include "equipment.h"
#include "errand.h"
#include "game_session.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "player_equipment.h"
#include "player_talent_tables.h"
#include "player_talents.h"
#include "property_root.h"
#include "releasing.h"
#include "skins.h"
#include "species_tables.h"
#include "treasure_boxes.h"

namespace {

// A rich player with this page open. The first six creatures are the team, the eighth and seventeenth are locked.
struct Research : Game {
    Player& me = server.player;
    explicit Research(int page, size_t creature = 99) {
        MakeAdvancedPlayer(*this);
        XwUIResearch::OpenPage(page, creature < me.cards.size() ? int64_t(Id(creature)) : 0);
        Frames(2);
        Settle();
    }
    CreatureId Id(size_t creature) const { return me.cards[creature].id; }
    void Choose(std::initializer_list<size_t> creatures) {
        const auto list = Engine::FindAll<UIVNBGFrame>(false).at(0);
        list->F_ClearSelect();
        for (const size_t creature : creatures) list->F_SetVNSelect(XwCharacterDataMgr::GetPbCard(Id(creature)), true);
    }
    // Taps the slot that shows this item.
    template <class Slot = XwUIItemBaseSlot>
    void TapItem(int itemId) {
        for (const auto& slot : Engine::FindAll<Slot>(false))
            if (slot->GetItemSerId() == itemId) {
                KitBox::On(slot->GetObject()).Click();
                return Settle();
            }
        CHECK(false, itemId);
    }
    void ChangeWhileCovered(const auto& change) {  // changes something while another window covers the page
        XwCharacterWindow::Create();
        Settle();
        change();
        TapAt("CharacterWindow(Clone)/CloseButton");
        Frames(2);
        Settle();
    }
    void RestoreActionPoints() {  // restores some action points, which sends an update of the items
        me.Push(UpdataItemMsgSC{.itemList = {{.itemId = Player::ACTION_POINTS}}});
        Poll();
    }
    int Count(int itemId) const { return me.CountItem(itemId); }
    using Game::Count;
};

}  // namespace

TEST("The research window has the pages that the player's level allows, and opens at a given one") {
    {
        Game game;
        CHECK(!XwUIResearch::OpenPage(XwUIResearch::TALENTS));
        game.ExpectShown(Text("FUNCTION_OPEN", Text("RESEARCH_PAGE_TALENTS"),
                              XwFunctionOpenDataMgr::GetOpenFunctionLv(SystemType::E_System_Potency)));
        game.Open(XwGlobalConst::UI_NAME_RESEARCH);
        game.Frames(2);
        CHECK_EQ(game.Texts("Tabs/*/Label"), Strings{Text("RESEARCH_PAGE_RELEASE")});
        CHECK(game.Visible("Release/Lock"));

        XwCharacterWindow::Create();  // covers it, as a fight does
        game.Settle();
        XwPlayer::Instance->m_lv = game.server.player.info.level = 60;
        game.TapAt("CharacterWindow(Clone)/CloseButton");
        game.Frames(2);
        CHECK_EQ(game.Texts("Tabs/*/Label").size(), 11u);
        CHECK(game.Find("Tabs/Release").at(0)->Get<KitToggle>()->GetValue());
    }
    Research game(XwUIResearch::TALENTS);
    CHECK_EQ(game.Texts("Tabs/*/Label").size(), 11u);
    CHECK(game.Visible("Content/Talents"));
    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, Named::LEAFWRAP + 10);
    game.Frames();
    CHECK(game.Visible("Content/Synthesis") && !game.Visible("Content/Talents"));
    game.ExpectShown(XwCharacterDataMgr::GetLocalCharacter(SpeciesId(Named::LEAFWRAP + 10))->m_name);
    for (const auto& sprite : Engine::FindAll<KitSprite>(false)) CHECK(sprite->GetSpriteName() != "female");

    const auto isLit = [&](const char* tab) {
        return game.Find(std::string("Tabs/") + tab).at(0)->Get<KitToggle>()->GetValue();
    };
    game.TapAt("Tabs/Synthesis");  // already open
    CHECK(isLit("Synthesis") && !isLit("Talents"));

    XwCharacterWindow::Create();  // a window from which sources are looked up
    game.Settle();
    const auto asked = XwCharacterDataMgr::GetLocalCharacter(Named::SAILEAR);
    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, asked->m_id, {&*asked});
    game.Frames(2);
    game.ExpectShown(asked->m_name);
    CHECK_EQ(game.Count("Species(Clone)"), 1);
    game.TapText("Synthesis_Back");  // to the whole book, which stays whole
    for (const char* tab : {"Tabs/Talents", "Tabs/Synthesis"}) game.TapAt(tab);
    CHECK(game.Count("Species(Clone)") > 1 && game.Visible("Search/InputField"));

    std::string& team = game.me.formations[0].info;
    team = "0" + team.substr(team.find(','));  // as after the first one was merged with others
    game.LogIn();
    XwUIDataMgr::OpenUI(OpenUIStyle::OPENUI_ELF_XGCZ);
    game.Frames(2);
    CHECK(game.Visible("Personality/Creature"));
}

TEST("Released creatures leave items; locked ones and a whole team can't be released") {
    Research game(XwUIResearch::RELEASE);
    const auto release = [&](std::initializer_list<size_t> creatures) {
        game.Choose(creatures);
        game.TapAt("Release/Release");
    };
    release({8, 7});
    game.ExpectTextShown("RESEARCH_UNLOCK_FIRST");
    release({0, 1, 2, 3, 4, 5});
    game.ExpectTextShown("KEEP_ONE_AT_HOME");

    game.Choose({6, 7, 8});  // one of them is locked already, so the others are locked, too
    game.TapText("RESEARCH_LOCK");
    game.Settle();
    CHECK(game.me.cards[6].locked && game.me.cards[7].locked && game.me.cards[8].locked);
    game.TapText("RESEARCH_LOCK");
    game.Settle();
    CHECK(!game.me.cards[6].locked && !game.me.cards[7].locked);

    const CreatureId first = game.Id(8), second = game.Id(9);
    const size_t owned = game.me.cards.size();
    const rec::List<ItemMsg> before = game.me.items;
    game.server.NextReply(CardAwakenRecommendSC{.data = CardDecompose{.resolveMax = 20, .resolve = 19}});
    release({8, 9});
    game.ExpectTextShown("RESOLVE_NOTHING_LEFT");  // the second one would leave none
    game.TapText("RESEARCH_RELEASE_NO");
    release({8, 9});
    game.ExpectTextShown("RESEARCH_RELEASE_LEFT");
    game.TapText("RESEARCH_RELEASE_YES");
    game.Settle();
    CHECK(game.me.cards.size() == owned - 2 && !game.me.FindCard(first) && !game.me.FindCard(second));
    CHECK(!XwCharacterDataMgr::GetPbCard(first) && !(game.me.items == before));

    release({4});
    game.TapText("CANCEL");  // leaving the team later on another page must not release it
    XwUIResearch::OpenPage(XwUIResearch::RESET);
    game.Settle();
    XwDownFormationWindow::F_Create({XwCharacterDataMgr::GetPbCard(game.Id(4))});
    game.TapText("DOWN_FORMATION_YES");
    game.Settle();
    CHECK(!game.ShowsText("RESEARCH_RELEASE_YES"));
    XwUIResearch::OpenPage(XwUIResearch::RELEASE);
    game.Settle();

    const CreatureId worker = game.Id(5);  // has to leave the team first
    release({5});
    game.TapText("DOWN_FORMATION_YES");
    game.Settle();
    game.TapText("RESEARCH_RELEASE_YES");
    game.Settle();
    CHECK(!game.me.FindCard(worker));
}

TEST("Releasing warns of creatures that are needed elsewhere, and keeps the scroll position") {
    Research game(XwUIResearch::RELEASE);
    game.me.Get<GroupsInfoSC>().groups = {
        {.groupId = 2, .info = "0," + std::to_string(game.Id(20)) + ",0"}};  // on a bench
    game.Poll();
    KitScroll& list = *game.Find("EndlessScrollView(Clone)").at(0)->Get<KitScroll>();
    list.SetProgress(1);
    const auto release = [&](size_t creature) {
        game.Choose({creature});
        game.TapAt("Release/Release");
        const bool isWarned = game.Shows(Text("FETTER_PET_LEAVES") + Text("RAISED_PET_LEAVES"));
        game.TapText("RESEARCH_RELEASE_YES");
        return isWarned;
    };
    CHECK(!release(19));
    CHECK(release(20));
    CHECK(list.GetProgress() > 0.9f, list.GetProgress());

    const TestLog log;
    const CreatureId last = game.Id(21);
    game.server.Next(TestServer::CUT_OFF,
                     CardDecomposeCS::MESSAGE);  // the client asks again at once
    release(21);
    CHECK(!XwCharacterDataMgr::GetPbCard(last));
}

TEST("Resetting a creature returns what it has cost, and keeps its moves and its training") {
    Research game(XwUIResearch::RESET, 10);
    Card& card = game.me.cards[10];
    card.star = 3;
    card.starNode = 2;  // 1 + 2 ... + 10 crumbs
    card.awakenLevel = 2;
    card.awakenExp = 20;             // 100 + 200 + 20
    card.hardAbility[0].value = 30;  // training
    const Card before = card;
    const XwLocalItemInfo& breakfast = *Awakening::GetBreakfasts(before).at(0);
    const int dew = game.Count(Player::CRYSTAL), grains = game.Count(Named::CRYSTAL_GRAIN),
              crumbs = game.Count(Named::BELL_CHIPS), breakfasts = game.Count(breakfast.m_id);
    game.TapText("RESEARCH_RESET_YES");
    game.TapText("CONFIRM");
    game.Settle();
    const Card& after = game.me.cards[10];
    CHECK(before.level > 1 && after.level == 1 && after.quality == 1 && after.personalityId == before.personalityId);
    CHECK(after.star == 1 && after.starNode == 0 && after.awakenLevel == 0 && after.awakenExp == 0);
    CHECK(after.skills == before.skills && after.hardAbility == before.hardAbility);
    CHECK(game.Count(Player::CRYSTAL) < dew && game.Count(Named::CRYSTAL_GRAIN) > grains);
    CHECK_EQ(game.Count(Named::BELL_CHIPS), crumbs + 55);
    CHECK(game.Count(breakfast.m_id) > breakfasts);
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(after.id)->level, 1);
    game.TapText("RESEARCH_RESET_YES");
    game.ExpectTextShown("NOT_RESET");
}

TEST("Resetting returns cakes for levels above 100, and is refused if the bag has no room") {
    constexpr int FULL = 9999;
    Research game(XwUIResearch::RESET, 10);
    game.me.cards[10].level = 110;
    game.me.cards[10].awakenAgain = true;
    game.Poll();
    const auto startOver = [&] {
        HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = game.Id(10), .confirm = true});
        game.Settle();
    };
    const int cakes = game.Count(Named::NEW_GRAIN_CAKE), buns = game.Count(Named::MEAT_BUN),
              dew = game.Count(Player::CRYSTAL);
    game.me.AddItem({.itemId = Named::MEAT_BUN, .itemCount = FULL - buns});
    startOver();
    CHECK(game.me.cards[10].level == 110 && game.Count(Player::CRYSTAL) == dew);
    CHECK(!game.ShowsText("RESEARCH_RESET_NOTHING"));  // there is still something to return
    game.me.AddItem({.itemId = Named::MEAT_BUN, .itemCount = buns - FULL});
    startOver();
    CHECK_EQ(game.me.cards[10].level, 1);
    // Each level has cost its square and 10, from 100 * 100 + 10 on. A cake gives 5000.
    CHECK_EQ(game.Count(Named::NEW_GRAIN_CAKE), cakes + 21);
}

TEST("Resetting returns exactly the food that was eaten, even if equipment has raised its effect") {
    Research game(XwUIResearch::RESET, 10);
    const CreatureId id = game.Id(10);
    const auto ask = [&](const auto& request) {
        HttpMgr::HttpCmdWaitingRequest(request);
        game.Settle();
    };
    ask(CardResetCS{.cardPId = id, .confirm = true});
    game.me.FindCard(id)->equipments = {{.itemId = Named::APPRENTICE_BAND, .pos = 2}};
    const int buns = game.Count(Named::MEAT_BUN);
    for (int i = 0; i < 2; ++i) {
        ask(CardUpgradeCS{.datalist = {{.cardId = id, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 20}}}}});
        CHECK_EQ(game.Count(Named::MEAT_BUN), buns - 20);
        ask(CardResetCS{.cardPId = id, .confirm = true});
        CHECK_EQ(game.Count(Named::MEAT_BUN), buns);
    }
    const int dew = game.Count(Player::CRYSTAL);
    game.me.FindCard(id)->starNode = 1;
    ask(CardResetCS{.cardPId = id, .confirm = true});
    CHECK_EQ(game.Count(Player::CRYSTAL), dew);  // free, as it hasn't eaten since
}

TEST("Resetting a creature that has awakened twice returns the cost of its first stars") {
    Research game(XwUIResearch::RESET, 3);
    game.skipsSyncCheck = true;
    Card& card = game.me.cards[3];
    card.level = 100;
    card.awakenLevel = 99;
    card.star = 8;
    card.starNode = 9;
    game.me.AddItem({.itemId = Named::BELL_CHIPS, .itemCount = 200});  // the price of awakening, which is returned, too
    const CreatureId id = game.Id(3);
    const int chips = game.Count(Named::BELL_CHIPS);
    HttpMgr::HttpCmdWaitingRequest(CardAwakenAgainCS{.cardId = id});
    game.Settle();
    HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = id, .confirm = true});
    game.Settle();
    CHECK_EQ(game.Count(Named::BELL_CHIPS), chips + 1830);  // 1 + 2 ... + 60
}

TEST("A newly rolled personality waits until the player keeps or rejects it") {
    Research game(XwUIResearch::PERSONALITY, 9);
    game.skipsSyncCheck = true;
    const CreatureId id = game.Id(9);
    const int old = game.me.FindCard(id)->personalityId;
    const auto roll = [&](const char* button) {
        game.TapText(button);
        game.Settle();
        game.Wait(5);
    };
    roll("Clear_Roll");  // requires a second creature, which is used up
    CHECK(!game.me.FindCard(id)->personalityFlushId);
    const auto invite = [&] {
        const auto tap = [](const Ref<Object>& creatures) {
            KitBox::On(creatures->GetBelow<XwUIVNItem>()->GetObject()).Click();
        };
        tap(game.Find("Company").at(0));
        tap(game.Find("CreatureList").at(0));
        game.TapText("RESEARCH_PICK_YES");
    };
    const size_t owned = game.me.cards.size();
    invite();
    game.me.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.me.cards});  // keeps the choice
    game.Poll();
    game.TapText("Clear_Roll");
    game.ExpectShown(Text("FETTER_PET_LEAVES") + Text("RAISED_PET_LEAVES") + Text("CharacterSophistication"));
    roll("CONFIRM");
    CHECK(game.me.FindCard(id)->personalityFlushId && game.me.FindCard(id)->personalityId == old);
    CHECK_EQ(game.me.cards.size(), owned - 1);
    game.TapAt("Creature/Down");
    game.TapText("CANCEL");  // it asks, because the new personality would be lost
    CHECK(game.me.FindCard(id)->personalityFlushId);
    game.TapText("Clear_Leave");
    game.Settle();
    CHECK(!game.me.FindCard(id)->personalityFlushId && game.me.FindCard(id)->personalityId == old);

    invite();
    game.TapText("Clear_Roll");
    game.TapText("CONFIRM");
    game.ChangeWhileCovered([&] { game.Wait(5); });  // meanwhile the animation ends
    const int next = game.me.FindCard(id)->personalityFlushId;
    game.TapText("Clear_Keep");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(game.me.FindCard(id)->personalityId, next);
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(id)->personalityId, next);

    game.me.AddItem({.itemId = Player::GOLD, .itemCount = 1000000});
    for (const char* decision : {"Clear_Leave", "Clear_Keep"}) {
        game.me.cards.push_back(MakeCreature(game.server, Named::BURRBALL, 1));
        game.me.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = game.me.cards});
        game.Poll();
        invite();
        roll("Clear_Roll");
        if (game.ShowsText("CONFIRM")) roll("CONFIRM");               // some companions are worth a warning
        game.server.Withhold(ProtocolId::E_GET_CHARACTER_LIST_1401);  // other servers may only confirm the decision
        game.TapText(decision);
        if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");
        game.server.edit = {};
        CHECK(game.ShowsText("Clear_Roll"));
        CHECK_EQ(XwCharacterDataMgr::GetPbCard(id)->personalityId, game.me.FindCard(id)->personalityId);
    }

    // The creature's own personality is never rolled again, so it can't be excluded.
    game.TapAt("Ring/" + std::to_string(game.me.FindCard(id)->personalityId));
    game.TapText("Clear_Not_This");
    game.ExpectTextShown("Clear_Own");
    constexpr int TIMES = 40;
    for (int i = 0; i < TIMES; ++i) {
        game.me.cards.push_back(MakeCreature(game.server, Named::BURRBALL, 1));
        const CreatureId company = game.me.cards.back().id;
        HttpMgr::HttpCmdRequest(VorlCharachterCS{.petId = id, .vnCostIds = {company}});
        game.Settle();
        CHECK(!game.me.FindCard(company));
        CHECK(game.me.FindCard(id)->personalityFlushId != game.me.FindCard(id)->personalityId);
    }

    Card& card = *game.me.FindCard(id);
    constexpr int MORE_HEALTH = 22, OTHER = 1;
    for (const auto& [before, after] : {std::pair(MORE_HEALTH, OTHER), {OTHER, MORE_HEALTH}}) {
        card.personalityId = before;
        card.personalityFlushId = after;
        Recover(card);
        HttpMgr::HttpCmdWaitingRequest(VorlCharachterClearCS{.petId = id});
        game.Settle();
        CHECK_EQ(card.hp, MaxHealth(card));  // still healthy
    }
}

TEST("No personality that weakens a creature's better attack is said to suit it") {
    const Game game;
    Strings bad;
    for (const XwLocalCharacterInfo& species : XwCharacterDataMgr::GetLocalCharacterList()) {
        constexpr int CLEARLY = 5;
        const int more = species.m_abilityInfo->m_physicalDmg - species.m_abilityInfo->m_magicalDmg;
        CHECK(!species.m_recommendPersonality.empty());
        for (const std::string& id : SplitText(species.m_recommendPersonality, ";")) {
            const auto mind = FindRow(XwCharacterDataMgr::m_data->m_personalityList,
                                      &XwLocalPersonality::m_personalityId, std::stoi(id));
            if ((more > CLEARLY && mind->m_phyDmg < 1) || (more < -CLEARLY && mind->m_specialDmg < 1))
                bad.push_back(species.m_name + " " + id);
        }
    }
    CHECK_EQ(bad, Strings());
}

TEST("A malicious server can change the price of a new personality while it is being rolled") {
    Research game(XwUIResearch::PERSONALITY, 9);
    game.skipsSyncCheck = true;
    Card card = game.me.cards[9];
    card.personalityId = 0;
    const auto change = [&](SpeciesId species) {
        card.cardId = species;
        game.me.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
        game.Poll();
    };
    constexpr int UNPRICED = 1;
    const std::pair<SpeciesId, SpeciesId> changes[] = {{card.cardId, UNPRICED}, {UNPRICED, card.cardId}};
    for (const auto& [before, after] : changes) {
        change(before);
        game.me.Push(VorlCharachterSC{.personalityId = 3});
        game.Poll();
        XwLockScreenWindow::Hide();  // as after some replies
        change(after);
        for (const auto& place : game.Find("Company/*")) KitBox::On(place).Click();
        game.TapText("Clear_Not_This");
        game.Wait(5);
        CHECK_EQ(game.Count("Company/*"), after == UNPRICED ? 0 : 1);
    }
}

TEST("Creatures can be merged only if they meet every condition of the recipe") {
    const PetMeltInfo recipe{.m_meltPetMatList = {7, 8}};
    const PetMeltConditionInfo plain{.m_starNum = 3, .m_upgradeNum = 4, .m_awakenLv = 2, .m_starNode = 1},
        again{.m_starNum = 3, .m_isAwakenAgain = true};
    struct Case {
        const char* what;
        Card card;
        bool plain, again;
    };
    for (const auto& [what, card, isPlain, isAgain] : {
             Case{"exactly the required values",
                  {.cardId = 7, .star = 3, .quality = 4, .awakenLevel = 2, .starNode = 1},
                  true,
                  false},
             Case{"another species", {.cardId = 9, .star = 9, .quality = 9, .awakenLevel = 9}, false, false},
             Case{"one light too few", {.cardId = 8, .star = 3, .quality = 4, .awakenLevel = 2}, false, false},
             Case{"one star more", {.cardId = 8, .star = 4, .quality = 4, .awakenLevel = 2}, true, false},
             Case{"quality too low", {.cardId = 8, .star = 4, .quality = 3, .awakenLevel = 2}, false, false},
             Case{"awakened a second time",
                  {.cardId = 7, .star = 1, .quality = 4, .awakenLevel = 2, .awakenAgain = true},
                  true,
                  false},
             Case{"awakened a second time, with enough stars",
                  {.cardId = 7, .star = 3, .awakenAgain = true},
                  false,
                  true},
         }) {
        CHECK_EQ(XwUIUltraSynthesisPanelMgr::IsMaterial(card, recipe, plain), isPlain, what);
        CHECK_EQ(XwUIUltraSynthesisPanelMgr::IsMaterial(card, recipe, again), isAgain, what);
    }
}

TEST("A page shows the current creatures after another window has covered it") {
    Research game(XwUIResearch::RESET, 10);
    const auto list = Engine::FindAll<UIVNBGFrame>(false).at(0);
    const size_t before = list->GetCards().size();
    CHECK(!game.ShowsText("RESEARCH_RESET_NOTHING"));
    game.ChangeWhileCovered([&] {
        HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = game.Id(10), .confirm = true});
        game.Settle();
    });
    game.ExpectTextShown("RESEARCH_RESET_NOTHING");
    game.ChangeWhileCovered([&] {
        XwCharacterDataMgr::RemovePbCard(game.me.cards.back().id);
        game.me.cards.pop_back();
    });
    CHECK_EQ(list->GetCards().size(), before - 1);
    XwUIResearch::OpenPage(XwUIResearch::RELEASE);
    game.TapAt("PopupButton");
    game.TapAt("BtnRoot/1");
    XwUIResearch::OpenPage(XwUIResearch::RESET);  // shares the order just chosen
    CHECK_EQ(game.Text("PopupButton/Label"), Text("SORT_BY_RARITY"));
}

TEST("A page shows items that were received while another window covered it") {
    constexpr int HAT = 103000001;
    Research game(XwUIResearch::STUDY);
    const int grains = game.Count(Named::CRYSTAL_GRAIN);
    const auto give = [&](int itemId, int count) {
        game.ChangeWhileCovered([&] {
            const ItemMsg change{.itemId = itemId, .itemCount = count};
            game.me.AddItem(change);
            game.me.Push(UpdataItemMsgSC{.itemList = {change}});
            game.Poll();
        });
    };
    give(Named::CRYSTAL_GRAIN, 1000);
    game.ExpectShown(std::to_string(grains + 1000));
    XwUIResearch::OpenPage(XwUIResearch::EQUIPMENT);
    game.Settle();
    const auto bag = game.Find("Bag/*").at(0)->Get<XwEndlessScrollView>();
    const int lines = bag->GetLineCount();
    give(HAT, 10);
    CHECK_EQ(bag->GetLineCount(), lines + 2);
}

TEST("Ultra synthesis merges three creatures into one") {
    Research game(XwUIResearch::ULTRA_SYNTHESIS);
    const auto& recipe = XwCharacterDataMgr::m_data->m_petmeltSys->m_meltInfoList[0];
    const size_t owned = game.me.cards.size();
    const auto list = Engine::FindAll<UIVNBGFrame>(false).at(0);
    game.TapAt("Melt");
    game.ExpectTextShown("ULTRA_SYNTHESIS_NOT_ALL");
    for (const SpeciesId species : recipe.m_meltPetMatList) {
        const auto own = std::ranges::find(game.me.cards, species, &Card::cardId);
        own->locked = false;
        own->star = 5;
        own->quality = 12;
        CardPtr card = XwCharacterDataMgr::GetPbCard(own->id);
        *card = *own;
        list->F_SetVNSelect(card, true);
    }
    XwTeamsData::SavePveTeam(list->F_GetSelectCardList());
    game.Settle();
    game.TapAt("Melt");
    game.ExpectTextShown("KEEP_ONE_AT_HOME");  // before any question
    XwTeamsData::SavePveTeam({XwCharacterDataMgr::GetPbCard(game.Id(0))});
    game.Settle();
    game.TapAt("Melt");
    game.Frames(2);
    game.TapAt("ConfirmButton");
    game.Settle();
    CHECK_EQ(game.me.cards.size(), owned - recipe.m_meltPetMatList.size() + 1);
    CHECK_EQ(game.me.cards.back().cardId, recipe.m_petId);
    HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = game.me.cards.back().id, .confirm = true});
    game.Settle();
    CHECK_EQ(game.me.cards.back().quality, 15);  // as shown on the page; there is nothing to return for it
    game.me.cards.back().level = 20;             // fed
    HttpMgr::HttpCmdWaitingRequest(CardResetCS{.cardPId = game.me.cards.back().id, .confirm = true});
    game.Settle();
    CHECK_EQ(game.me.cards.back().level, 1);
    CHECK_EQ(game.me.cards.back().quality, 15);  // the quality with which it came
    XwUIResearch::OpenPage(XwUIResearch::RESET, game.me.cards.back().id);
    game.Settle();
    game.ExpectTextShown("RESEARCH_RESET_NOTHING");
    CHECK_EQ(game.Text("Reset/Row/Text"), "0");
}

TEST("Creatures on an errand can't be merged, invited or released, which is said before any question") {
    Research game(XwUIResearch::RELEASE);
    const auto& recipe = XwCharacterDataMgr::m_data->m_petmeltSys->m_meltInfoList[0];
    std::vector<CreatureId> wanted;
    for (const SpeciesId species : recipe.m_meltPetMatList) {
        const auto own = std::ranges::find(game.me.cards, species, &Card::cardId);
        own->locked = false;
        own->star = 5;
        own->quality = 12;
        *XwCharacterDataMgr::GetPbCard(own->id) = *own;
        wanted.push_back(own->id);
    }
    HttpMgr::HttpCmdRequest(startSendTaskCS{.sendTaskId = 1, .cardIdList = {wanted[0]}});
    game.Settle();
    HttpMgr::HttpCmdRequest(requestSendTaskInfoCS{});
    game.Settle();
    XwUIResearch::OpenPage(XwUIResearch::ULTRA_SYNTHESIS);
    game.Frames(2);
    for (const CreatureId id : wanted) game.TapAt(std::to_string(id));
    XwUIResearch::OpenPage(XwUIResearch::STUDY);  // keeps the choice
    XwUIResearch::OpenPage(XwUIResearch::ULTRA_SYNTHESIS);
    const std::string refusal =
        Text("BUSY_ON_ERRAND", XwCharacterDataMgr::GetNameByCard(*XwCharacterDataMgr::GetPbCard(wanted[0])));
    const auto checkRefusal = [&] {
        game.ExpectShown(refusal);
        game.Wait(5);
        CHECK(!game.Shows(refusal));  // the message has faded
    };
    game.TapAt("Melt");
    checkRefusal();
    XwUIResearch::OpenPage(XwUIResearch::PERSONALITY, wanted[1]);
    game.Frames(2);
    KitBox::On(game.Find("Company").at(0)->GetBelow<XwUIVNItem>()->GetObject()).Click();
    game.Choose({size_t(std::ranges::find(game.me.cards, wanted[0], &Card::id) - game.me.cards.begin())});
    game.TapText("RESEARCH_PICK_YES");
    game.TapText("Clear_Roll");
    checkRefusal();
    XwComputerResolvePanel::Create({});
    Engine::FindOne<XwCardTicks>()->SetTicked({wanted[0]});
    game.TapText("RESOLVE_GO");
    checkRefusal();
}

TEST("The list of species collections opens at a complete one; its creatures and their numbers lead to the book") {
    Game game;
    for (const SpeciesId member : XwCharacterDataMgr::m_data->m_collectionSysList.back().m_collectList)
        game.server.player.cards.push_back(MakeCreature(game.server, member, 1));
    game.server.player.info.level = 60;
    game.LogIn();
    CHECK(XwSetRedPoint::IsOn("HandbookBtn"));
    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS);
    game.Settle();
    game.Frames(2);
    game.TapText("Synthesis_Collections");
    game.TapAt("Chest/RedPoint");
    game.TapText("PROMPTLY_GET");
    CHECK(!XwSetRedPoint::IsOn("HandbookBtn"));
    const auto& member =
        *XwCharacterDataMgr::GetLocalCharacter(XwCharacterDataMgr::m_data->m_collectionSysList.back().m_collectList[0]);
    CHECK(!game.Shows(member.m_name));
    game.Tap(std::to_string(1000 + member.m_petIndexId).substr(1));
    game.Settle();
    CHECK(game.Shows(member.m_name) && !game.Visible("Collections(Clone)"));
    game.TapAt("Search/InputField");
    KitInput::TypeText("16");
    Keys::Press("Enter");
    game.ExpectShown(
        FindRow(XwCharacterDataMgr::GetLocalCharacterList(), &XwLocalCharacterInfo::m_petIndexId, 16)->m_name);
}

TEST("A complete collection opens its chest once, and enough pieces call a creature") {
    Research game(XwUIResearch::SYNTHESIS);
    const rec::List<ItemMsg> bag = game.me.items;
    game.TapText("Synthesis_Collections");
    game.Settle();
    game.TapAt("Chest");
    game.TapText("PROMPTLY_GET");
    game.Settle();
    CHECK(!(game.me.items == bag));
    game.TapAt("Chest");
    game.ExpectTextShown("HAD_RECEIVED");
    game.TapAt("CollectionChest(Clone)/*/*/CloseButton");
    game.TapAt("CloseButton");

    XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, Named::LEAFWRAP);
    game.Settle();
    const auto& wanted = *XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP);
    const int LEAF = wanted.m_synthesisPropId,
              HARE = XwCharacterDataMgr::GetLocalCharacter(Named::SAILEAR)->m_synthesisPropId;
    const int hares = game.Count(HARE), leaves = game.Count(LEAF);
    game.TapText("Synthesis_Exchange");
    game.TapItem(HARE);
    game.me.Push(UpdataItemMsgSC{.itemList = {{.itemId = HARE, .itemCount = 1}}});
    game.me.AddItem({.itemId = HARE, .itemCount = 1});
    game.Poll();
    game.ExpectShown(Format("{0}/{1}", hares + 1, 10));
    game.TapItem<XwUIBackpackSlot>(LEAF);  // ignored: these are to be received
    game.TapText("Pieces_One");
    game.Settle();
    CHECK(game.Count(HARE) < hares && game.Count(LEAF) == leaves + 1);
    game.TapAt("CloseButton");

    const int pieces = game.Count(LEAF), needed = wanted.m_synthesisPropNumber;
    const size_t owned = game.me.cards.size();
    const auto search = [&] {
        game.Type("Search/InputField", wanted.m_name);
        Keys::Press("Enter");
        game.Settle();
    };
    search();
    game.TapAt("Synthesis/DropDown");
    game.TapText("Synthesis_By_Rarity");
    search();  // changing the order has ended the search
    CHECK_EQ(game.me.cards.size(), owned);
    game.TapText("Synthesis_Call");
    game.Settle();
    CHECK(game.me.cards.size() == owned + 1 && game.Count(LEAF) == pieces - needed);
}

TEST("The sources of an item lead to the exact species, recipe or chest in the research window") {
    Game game;
    MakeAdvancedPlayer(game);
    const auto ask = [&](int itemId) {
        XwGainAndComposeWindow::Create(itemId, GainAndComposeType::GainItem);
        game.TapText("RESEARCH_TITLE");
    };
    const auto& hare = *XwCharacterDataMgr::GetLocalCharacter(Named::SAILEAR);
    ask(hare.m_synthesisPropId);
    game.ExpectShown(hare.m_name);
    constexpr int STRAW_HAT = 100601000;  // the smith's page begins with another item
    ask(STRAW_HAT);
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(STRAW_HAT));
    ask(STRAW_HAT + 1);  // made by improving others
    game.ExpectTextShown("Smith_Better_Now");
    constexpr int BRAZIER = 100600005;  // made without a drawing; not the first recipe
    ask(BRAZIER);
    game.ExpectShown(XwItemDataMgr::GetLocalItemInfo(BRAZIER)->m_desc);
    game.ExpectTextShown("Smith_Make_Now");
    ask(Awakening::GetBreakfasts(game.server.player.cards[10]).at(0)->m_id);
    CHECK(game.Visible("Content/Release"));
    constexpr int CAPTAINS_HAT = 103000011;  // isn't in the first chest
    ask(CAPTAINS_HAT);
    game.ExpectShown("渡口沉过的");
    constexpr int GOOD_IRON = 103200002;
    ask(GOOD_IRON);
    game.ExpectShown(Text("Exchange_Tips", 5, "晶粒", "好铁"));
    constexpr int CHARCOAL = 103200001;  // can also come out of a chest
    ask(CHARCOAL);
    game.ExpectShown(Text("Exchange_Tips", 5, "矿砂", "木炭"));
    XwUIResearch::OpenPage(XwUIResearch::PEAK);
    game.TapText("Peak_Eat");
    constexpr int TEA = 103300001;
    ask(TEA);
    game.TapText("Study_Hope");  // no longer covered by the window that led here
}

TEST("The handbook knows species that have come while another window covered it") {
    Research game(XwUIResearch::SYNTHESIS);
    const auto& all = XwCharacterDataMgr::GetLocalCharacterList();
    const auto stranger = std::ranges::find_if(all, [](const XwLocalCharacterInfo& species) {
        return species.m_isInPetindex == 1 && !KnownSpecies::Instance->ids.contains(species.m_id);
    });
    const auto known = [&] { return Format("{0}/{1}", KnownSpecies::Instance->ids.size(), all.size()); };
    game.ExpectShown(known());
    game.ChangeWhileCovered([&] {
        HttpMgr::HttpCmdWaitingRequest(FragmentSynthesisCS{.itemId = stranger->m_synthesisPropId});
        game.Settle();
    });
    CHECK(KnownSpecies::Instance->ids.contains(stranger->m_id));
    game.ExpectShown(known());
}

TEST("The levels of the player's equipment belong to its slots, not to the items") {
    Research game(XwUIResearch::EQUIPMENT);
    XwUISystem::Instance->DelUI(XwGlobalConst::UI_NAME_RESEARCH);
    XwCharacterWindow::Create();  // in this window, tapping an item shows its sources
    XwUIResearch::OpenPage(XwUIResearch::EQUIPMENT);
    game.Settle();
    constexpr int HAT = 103000001, CAPTAINS_HAT = 103000011;
    const auto worn = [&] {
        const auto& all = game.me.Get<EquipmentSC>().equipments;
        return all.empty() ? std::pair(0, 0) : std::pair(all[0].equipmentId, all[0].posGrade);
    };
    const int hats = game.Count(HAT);
    game.TapItem(HAT);
    game.TapText("Wear_Put_On");
    game.Settle();
    CHECK_EQ(worn(), std::pair(HAT, 1));
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(game.Id(0))->hpAddValue, 13);  // 10, plus 3 per level
    CHECK_EQ(game.Count(HAT), hats - 1);
    game.TapItem(HAT);  // the worn one is first
    CHECK(!XwGainAndComposeWindow::IsOpen());
    game.TapText("IMPROVEMENT");
    game.Settle();
    CHECK_EQ(worn(), std::pair(HAT, 2));
    game.TapAt("CloseButton");
    game.ExpectShown("+2");
    game.TapItem(CAPTAINS_HAT);
    game.TapText("Wear_Put_On");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(worn(), std::pair(CAPTAINS_HAT, 2));
    CHECK_EQ(game.Count(HAT), hats);
    XwUISystem::Instance->DelUI(XwGlobalConst::UI_NAME_RESEARCH);
    XwUIResearch::OpenPage(XwUIResearch::EQUIPMENT, HAT);  // like a tap in the bag
    game.Settle();
    game.ExpectTextShown("Wear_Old");
}

TEST("Three pieces of the player's equipment are melted into one") {
    Research game(XwUIResearch::EQUIPMENT);
    const auto count = [&] { return TrainerEquipment::GetOwned().size(); };
    const size_t owned = count();
    game.TapText("Wear_Melt");
    game.TapText("Wear_Fill");
    game.TapText("Wear_Melt_Now");
    game.Settle();
    CHECK_EQ(count(), owned - 2);
    const auto countFine = [] {
        constexpr int FINE = 3;  // stars
        return std::ranges::count(TrainerEquipment::GetOwned(), FINE,
                                  [](int id) { return XwItemDataMgr::GetLocalItemInfo(id)->m_equipmentStar; });
    };
    for (int i = 0; i < 4; ++i) {  // three fine pieces always give a fine one
        const auto fine = countFine();
        const std::vector<int> pieces = TrainerEquipment::GetOwned();  // the finest are last
        HttpMgr::HttpCmdRequest(
            EquipmentExchangeCS{.equipmentIds = {pieces.end()[-1], pieces.end()[-2], pieces.end()[-3]}});
        game.Settle();
        CHECK_EQ(countFine(), fine - 2);
    }
}

TEST("A malicious server can't use up the client's memory with a pile of equipment") {
    Research game(XwUIResearch::EQUIPMENT);
    game.skipsSyncCheck = true;
    game.me.Push(UpdataItemMsgSC{.itemList = {{.itemId = 103000001, .itemCount = 100'000'000}}});
    game.Poll();
    CHECK(TrainerEquipment::GetOwned().size() < 1'000'000, TrainerEquipment::GetOwned().size());
}

TEST("Another equipment set has to be bought first, and gives no bonus while it is empty") {
    Research game(XwUIResearch::EQUIPMENT);
    const auto getBonus = [&] { return XwCharacterDataMgr::GetPbCard(game.Id(0))->hpAddValue; };
    game.TapItem(103000001);
    game.TapText("Wear_Put_On");
    game.Settle();
    CHECK_EQ(getBonus(), 13);
    const auto& worn = game.me.Get<EquipmentSC>();
    game.Tap(Text("Wear_Set", 2));
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(worn.pages == rec::List<int32_t>{2} && worn.page == 1);
    game.Tap(Text("Wear_Set", 2));
    game.Settle();
    CHECK_EQ(worn.page, 2);
    CHECK_EQ(getBonus(), 0);
}

TEST("The player can change the avatar's look; some cost dew, others have conditions") {
    Research game(XwUIResearch::FIGURES);
    const std::string before = game.me.model;
    game.TapText("Figure_Wear");
    game.Settle();
    CHECK(game.me.model != before, game.me.model);
    game.TapText("Figure_Get");  // costs dew
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(game.me.Get<SkinInfo>().skinIds.size(), 1u);

    // One look requires a VIP level, the other one many visited places.
    constexpr int TEA = 8, FAR = 9;
    const auto ask = [&](int skin) {
        HttpMgr::HttpCmdWaitingRequest(ChangeSkinIdCS{.skinId = skin});
        game.Settle();
        return std::ranges::count(game.me.Get<SkinInfo>().skinIds, skin) > 0;
    };
    game.me.vipLv = 0;
    CHECK(!ask(TEA) && !ask(FAR));
    game.me.vipLv = 2;
    CountTask(game.me, TaskKind::ARRIVE, 0, 30);
    CHECK(ask(TEA) && ask(FAR));
}

TEST("Players nearby see a changed look, but not the looks that the other player owns") {
    TestServer server;
    TestClient neighbour{server, server.GetPlayer("neighbour")};
    server.CreateAvatar(neighbour.player, "阿禾", "VN2_Hero_Du");
    neighbour.LogIn();
    TestClient client{server, server.player};
    client.LogIn();
    neighbour.player.Get<World>().area = server.player.Get<World>().area;
    client.Ask(ChangeSkinIdCS{.skinId = 2});
    const auto seen = Read<SkinInfoSyncS>(neighbour.Ask(HeartBeatCS{}), ChangeSkinIdCS::MESSAGE);
    CHECK_EQ(seen.skinInfo->titleId, 2);
    CHECK(seen.skinInfo->skinIds.empty());  // other clients would offer them as their own player's
}

TEST("If the place that a look requires isn't open yet, the page of looks stays open") {
    Game game;
    game.server.player.info.level = 27;
    game.LogIn();
    XwUIResearch::OpenPage(XwUIResearch::FIGURES);
    game.Settle();
    constexpr size_t LAMPLIGHTER = 10;  // requires fights on the long stairs
    KitBox::On(game.Find("Figure(Clone)").at(LAMPLIGHTER)->Find("Wear")).Click();
    game.Settle();
    CHECK(game.Visible("Content/Figures"));
}

TEST("A talent can be learned, and then raised for gold") {
    Research game(XwUIResearch::TALENTS);
    const auto level = [&] {
        const auto& known = game.me.Get<TalentsSC>().talents;
        return known.empty() ? 0 : known[0].grade;
    };
    game.TapText("Talents_Learn");
    game.Settle();
    CHECK_EQ(level(), 1);
    const int gold = game.Count(Player::GOLD);
    game.TapText("Talents_Raise");
    game.Settle();
    CHECK_EQ(level(), 2);
    CHECK(game.Count(Player::GOLD) < gold);
    CHECK(XwSetRedPoint::IsSetByServer(WAITS_KNACK));
    TalentsSC complete;
    for (const auto& skill : SharedTables::Property->m_PlayerSkillSysList)
        complete.talents.push_back({.skillId = skill.m_playerSkillId, .grade = skill.m_playerSkillMax});
    game.server.NextReply(complete, TalentsCS::MESSAGE);
    HttpMgr::HttpCmdRequest(TalentsCS{});
    game.Settle();
    CHECK(!XwSetRedPoint::IsSetByServer(WAITS_KNACK));  // although other servers never turn this dot off
}

TEST("On the roof, which follows the last level, food gives levels, and levels give points") {
    Research game(XwUIResearch::PEAK);
    constexpr int SUNRISE_CAKE = 103300002;
    game.TapText("Peak_Eat");
    const int cakes = game.Count(SUNRISE_CAKE);
    game.TapItem(SUNRISE_CAKE);
    game.TapText("Peak_Eat_Done");
    game.Settle();
    CHECK(game.Count(SUNRISE_CAKE) < cakes);
    CHECK(!game.Shows(Text("Peak_Level", 1)));
    game.TapAt("Points/*/Add");
    game.TapText("Peak_Tab_Rewards");  // points that aren't saved yet are kept
    for (const int page : {XwUIResearch::FIGURES, XwUIResearch::PEAK}) {
        XwUIResearch::OpenPage(page);
        game.Settle();
    }
    game.TapText("Peak_Tab_Points");
    game.TapText("Peak_Save");
    game.Settle();
    const auto points = Engine::FindAll<XwTopGradeAttItem>(false);
    CHECK(points.at(0)->GetCurPoint() == 1 && game.Shows("+6"));
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(game.Id(0))->hpAddValue, 2);
    game.TapText("Peak_Reset");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK(points.at(0)->GetCurPoint() == 0 && game.Shows("+0"));
    game.TapText("Peak_Tab_Ranking");
    CHECK_EQ(game.Count("RankingPage/*/Ranking/*"), 8);
    game.me.Get<Roof>().level = 30;  // the next meal makes the player the first
    game.TapText("Peak_Eat");
    game.TapItem(SUNRISE_CAKE);
    game.TapText("Peak_Eat_Done");
    game.ExpectShown(Text("Peak_My_Rank", 1));

    game.me.Get<Roof>() = {.level = 49, .exp = 48'000};  // one cake below the highest level
    for (const int page : {XwUIResearch::FIGURES, XwUIResearch::PEAK}) {
        XwUIResearch::OpenPage(page);
        game.Settle();
    }
    game.TapText("Peak_Eat");
    game.TapItem(SUNRISE_CAKE);
    game.ExpectTextShown("Peak_Top");
    game.TapItem(SUNRISE_CAKE);
    game.ExpectTextShown("E_TOP_GRADE_TOP_TIP");
    game.TapText("Peak_Eat_Done");
    game.TapText("Peak_Tab_Rewards");
    for (int i = 0; i < 5; ++i) game.TapAt("RewardsPage/Take");  // the page shows the next reward by itself
    CHECK(!game.Visible("Tiers/*/Red"));
}

TEST("A title of the roof can be worn once its level is reached") {
    Research game(XwUIResearch::PEAK);
    game.TapText("Peak_Tab_Titles");
    game.ExpectTextShown("Peak_Title_Locked");
    game.me.Get<Roof>().level = 10;
    for (const int page : {XwUIResearch::FIGURES, XwUIResearch::PEAK}) {
        XwUIResearch::OpenPage(page);
        game.Settle();
    }
    game.TapText("Peak_Tab_Titles");
    game.TapText("Peak_Title_Wear");
    game.Settle();
    game.ExpectTextShown("Peak_Title_Worn");
    game.ExpectTextShown("Peak_Title_Put_On");
    game.TapText("Peak_Tab_Ranking");
    game.ExpectShown("屋顶上的");
}

TEST("Study chests bring a wished item at the latest when their counter is full") {
    Research game(XwUIResearch::STUDY);
    game.skipsSyncCheck = true;
    constexpr int DRAWER = 3, SHIRT = 103000002, BELT = 103000004, CHARCOAL = 103200001;
    game.me.AddItem({.itemId = Named::CRYSTAL_GRAIN, .itemCount = 500});
    game.TapText("Study_Hope");
    for (const int hope : {SHIRT, BELT, CHARCOAL}) game.TapItem(hope);
    game.TapText("Study_Hope_Yes");
    game.Settle();
    auto& boxes = game.me.Get<GetPledgeMinSC>().list;
    const auto box = std::ranges::find(boxes, DRAWER, &TreasurePledgeMin::treasureId);
    CHECK_EQ(box->itemIds, (rec::List<int32_t>{SHIRT, BELT, CHARCOAL}));
    const int grains = game.Count(Named::CRYSTAL_GRAIN);
    game.TapText("Study_Ten");
    game.Wait(2);  // the chest opens
    CHECK(game.Count("Found/*/Hoped") < 10);
    CHECK_EQ(game.Count("Found/*"), 10);
    CHECK_EQ(game.Count(Named::CRYSTAL_GRAIN), grains - 76);
    game.TapText("Study_Enough");
    box->buyCount = 99;
    const Vec2 button = XwUtils::GetScreenPos(game.Find("One").at(0)).Flat();
    game.TapText("Study_One");
    game.Settle();
    Keys::Press("Escape");  // skips the animation
    game.Wait(1);
    Touch::Down(button);  // doesn't open another chest
    Touch::Up(button);
    game.Settle();
    CHECK_EQ(game.Count("Found/*/Hoped"), 1);
    CHECK_EQ(box->buyCount, 0);

    const rec::List<int32_t> hopes = std::exchange(box->itemIds, {});
    box->buyCount = 99;  // the counter gets full while nothing is wished for
    const auto open = [&] {
        HttpMgr::HttpCmdWaitingRequest(BuyTreasureCS{.treasureId = DRAWER, .count = 1});
        game.Settle();
        return std::ranges::find(game.me.Get<GetPledgeMinSC>().list, DRAWER, &TreasurePledgeMin::treasureId);
    };
    open()->itemIds = hopes;
    CHECK_EQ(open()->buyCount, 0);
}

TEST("Opening a study chest without grains shows where to get some") {
    Game game;
    game.server.player.info.level = 30;
    game.server.player.AddItem({.itemId = Named::CRYSTAL_GRAIN, .itemCount = 8});  // enough for one chest
    game.LogIn();
    XwUIResearch::OpenPage(XwUIResearch::STUDY);
    game.Settle();
    game.TapText("Study_One");
    game.TapText("Study_Open");
    game.Settle();
    game.Wait(2);
    for (const char* open : {"Study_Again", "Study_One"}) {
        game.TapText(open);
        game.ExpectTextShown("ITEM_SOURCES");
        Keys::Press("Escape");
        game.Settle();
    }
}

TEST("Old books can be taken apart for grains, and grains exchanged for other items") {
    Research game(XwUIResearch::STUDY);
    game.TapText("Study_Apart");
    const int book = XwItemDataMgr::GetStudyMachine().at(0)->itemId, books = game.Count(book),
              grains = game.Count(Named::CRYSTAL_GRAIN);
    const Vec2 first = XwUtils::GetScreenPos(game.Find("Bag/*").at(0)).Flat();
    for (int i = 0; i < 4; ++i) {  // quick taps all count
        Touch::Down(first);
        Touch::Up(first);
        game.Wait(0.1f);
    }
    game.RestoreActionPoints();
    game.TapText("Study_Apart_Yes");
    game.Settle();
    CHECK(game.Count(book) == books - 4 && game.Count(Named::CRYSTAL_GRAIN) > grains);
    CHECK_EQ(game.Count("Ready/*"), 0);
    game.TapAt("CloseButton");
    game.TapText("Study_Exchange");
    game.TapItem(Named::ORE);  // the price of charcoal
    game.ExpectTextShown("MINE_TITLE");
}

TEST("The smith forges, improves, makes and takes apart pieces") {
    Research game(XwUIResearch::TAKE_ITEM);
    game.skipsSyncCheck = true;
    constexpr int GLASSES_DRAWING = 103100003, IRON = 103200002;
    game.ExpectShown(Text("Smith_Chance", 40, 90));
    const auto give = [&](int itemId, int count) {
        const ItemMsg change{.itemId = itemId, .itemCount = count};
        game.me.AddItem(change);
        game.me.Push(UpdataItemMsgSC{.itemList = {change}});
        game.Poll();
    };
    give(IRON, 4 - game.Count(IRON));  // the piece costs three of them, which can't be used to raise the chance
    game.TapText("Smith_Better");
    game.TapText("Smith_Forge");
    game.TapText("Smith_Fill");
    game.ExpectShown(Text("Smith_Chance", 90, 90));
    for (const auto& less : game.Find("Less")) {  // holding the button removes all
        KitBox::On(less).Press(true);
        game.Wait(2);
        KitBox::On(less).Press(false);
    }
    game.ExpectShown(Text("Smith_Chance", 40, 90));
    game.TapText("Smith_Fill");
    const int drawings = game.Count(GLASSES_DRAWING);
    game.TapText("Smith_Forge_Now");
    game.Settle();
    CHECK(!game.ShowsText("Smith_Later"));  // the animation is still running
    game.Wait(2);
    CHECK_EQ(game.Count(GLASSES_DRAWING), drawings - 1);
    game.TapText("Smith_Later");

    const auto pieces = [&](int itemId) {
        return std::ranges::count_if(game.me.items,
                                     [=](const ItemMsg& item) { return item.id && item.itemId == itemId; });
    };
    constexpr int STRAW_HAT = 100601000, BETTER_HAT = 100601001;
    const auto hats = pieces(STRAW_HAT), better = pieces(BETTER_HAT);
    game.TapText("Smith_Better");
    const auto improve = [&](int64_t id) {
        const auto list = Engine::FindAll<PieceList>(false).at(0);
        for (const ItemPtr& piece : PieceList::Pieces(list->GetPieces()))
            if (piece->id == id) {
                list->Choose(piece, true);
                list->m_changed();
            }
        game.TapAt("BetterTab/*/*/Fill");
        game.TapText("Smith_Better_Now");
        game.Settle();
    };
    improve(std::ranges::find(game.me.items, STRAW_HAT, &ItemMsg::itemId)->id);
    CHECK(pieces(STRAW_HAT) < hats);
    CHECK_EQ(pieces(BETTER_HAT), better + 1);
    const CreatureId wearer = game.Id(2);  // a worn piece stays with its creature
    CHECK_EQ(game.me.FindCard(wearer)->equipments[0].itemId, STRAW_HAT);
    improve(wearer);
    CHECK_EQ(game.me.FindCard(wearer)->equipments[0].itemId, BETTER_HAT);
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(wearer)->equipments[0].itemId, BETTER_HAT);

    game.TapText("Smith_Recipe");
    give(IRON, 8);
    give(Named::CRYSTAL_GRAIN, 10);
    const int iron = game.Count(IRON);
    const auto whistles = pieces(Named::HEAD_START_WHISTLE);
    game.TapText("Smith_Make_Now");
    game.Settle();
    CHECK_EQ(pieces(Named::HEAD_START_WHISTLE), whistles + 1);
    CHECK_EQ(game.Count(IRON), iron - 4);
    game.Wait(2);
    game.TapText("Smith_Later");

    game.server.NextReply(EquipmentForgingSC{.item = ItemMsg{.itemId = IRON, .itemCount = 1}});
    game.TapText("Smith_Make_Now");
    game.ChangeWhileCovered([&] { game.Wait(2); });  // meanwhile the animation ends
    game.ExpectTextShown("Smith_Failed");
    CHECK(!game.ShowsText("Smith_Wear"));
    game.TapText("Smith_Later");

    game.TapText("Smith_Apart");
    const auto list = Engine::FindAll<PieceList>(false).at(0);
    const size_t owned = game.me.items.size();
    const auto shown = list->GetPieces();
    for (const size_t piece : {0, 1}) list->Choose(shown[piece], true);
    CHECK(list->GetPieces() == shown);  // selecting doesn't reorder the list
    game.TapText("Smith_Apart_Now");
    game.ExpectShown(Text("Smith_Apart_Rare", 2));
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(game.me.items.size(), owned - 2);
    CHECK(list->GetChosen().empty());
}

TEST("The smith's automatic selection takes the plainest pieces, and none that were improved") {
    Research game(XwUIResearch::TAKE_ITEM);
    constexpr int STRAW_HAT = 100601000;
    ItemMsg& fed = *std::ranges::find(game.me.items, STRAW_HAT, &ItemMsg::itemId);
    fed.eqAttr = EquipmentAttribute{.strengthenValue = 80};
    game.me.Push(UpdataItemMsgSC{.itemList = {fed}});
    game.Poll();
    game.TapText("Smith_Better");  // the best piece is chosen first, and all others can improve it
    const auto fill = [&]() -> const PieceList::Pieces& {
        game.TapAt("BetterTab/*/*/Fill");
        return Engine::FindAll<PieceList>(false).at(1)->GetChosen();
    };
    const auto& chosen = fill();
    CHECK(chosen.size() == 5 && std::ranges::none_of(chosen, &PieceList::IsStrengthened));
    const auto list = Engine::FindAll<PieceList>(false).at(0);
    const auto worn = std::ranges::find(list->GetPieces(), game.Id(2), [](const ItemPtr& piece) { return piece->id; });
    list->Choose(ItemPtr(*worn), true);
    list->m_changed();
    for (const ItemPtr& piece : fill()) CHECK_EQ(piece->itemId, Named::OLD_STRAW_HAT);
}

TEST("Tapping during the animation of making something doesn't close its result") {
    const auto tapOn = [](Game& game, const std::string& button, const std::string& makes) {
        const Vec2 at = XwUtils::GetScreenPos(game.Find(button).at(0)).Flat();
        game.TapText(makes);
        game.Settle();
        for (int tap = 0; tap < 20 && game.Visible("LockScreenWindow_UI Root(Clone)"); ++tap) {
            Touch::Down(at);
            Touch::Up(at);
            game.Wait(0.3f);
        }
        game.Wait(1);
    };
    {
        Research game(XwUIResearch::TAKE_ITEM);
        tapOn(game, "ForgeTab/Forge", "Smith_Forge_Now");
        game.ExpectTextShown("Smith_Later");
    }
    Research game(XwUIResearch::PERSONALITY, 9);
    for (const char* creatures : {"Company", "CreatureList"})
        KitBox::On(game.Find(creatures).at(0)->GetBelow<XwUIVNItem>()->GetObject()).Click();
    game.TapText("RESEARCH_PICK_YES");
    game.TapText("Clear_Roll");
    tapOn(game, "GiveUp", "CONFIRM");
    game.ExpectTextShown("Clear_Leave");
}

TEST("Fruit can be exchanged for other fruit, as often as there is enough") {
    Game game;
    MakeAdvancedPlayer(game);
    Player& me = game.server.player;
    constexpr int APRICOT = Named::GREEN_APRICOT;
    XwGainAndComposeWindow::Create(APRICOT, GainAndComposeType::ThroughType);
    game.Tap(Text("ExChange_Title"));
    game.Frames(2);
    const ItemMsg more{.itemId = Named::MULBERRY, .itemCount = 20};  // they arrive while the window is open
    me.AddItem(more);
    me.Push(UpdataItemMsgSC{.itemList = {more}});
    game.Poll();
    const int berries = me.CountItem(Named::MULBERRY), apricots = me.CountItem(APRICOT);
    game.TapAt("Most");
    game.TapText("Study_Exchange_Yes");
    game.TapText("CONFIRM");
    game.Settle();
    CHECK_EQ(me.CountItem(Named::MULBERRY), berries % 2);
    CHECK_EQ(me.CountItem(APRICOT), apricots + berries / 2);
}

TEST("The price of an exchange is no longer red when the player has bought enough gold for it") {
    for (const bool isFruit : {true, false}) {
        Research game(XwUIResearch::SYNTHESIS);
        game.me.AddItem({.itemId = Player::GOLD, .itemCount = -game.Count(Player::GOLD)});
        game.LogIn();
        if (isFruit) {
            XwGainAndComposeWindow::Create(Named::GREEN_APRICOT, GainAndComposeType::ThroughType);
            game.Tap(Text("ExChange_Title"));
            game.Frames(2);
        } else {
            XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, Named::LEAFWRAP);
            game.Settle();
            game.TapText("Synthesis_Exchange");
            game.TapItem(XwCharacterDataMgr::GetLocalCharacter(Named::SAILEAR)->m_synthesisPropId);
        }
        const std::string price = isFruit ? "200" : "500";
        game.ExpectShown("[e03c31]" + price + "[-]");
        game.TapText(isFruit ? "Study_Exchange_Yes" : "Pieces_One");
        game.TapText("BUY");
        game.Settle();
        game.ExpectShown(price);
    }
}

TEST("The largest possible exchange is as large as the limit for a single trade") {
    Research game(XwUIResearch::STUDY);
    game.me.AddItem({.itemId = Player::CRYSTAL, .itemCount = 50'000});
    game.LogIn();
    const int grains = game.Count(Named::CRYSTAL_GRAIN);
    game.TapText("Study_Exchange");
    game.TapItem(Named::CRYSTAL_GRAIN);
    game.TapAt("Most");
    game.RestoreActionPoints();
    game.TapText("Study_Exchange_Yes");
    CHECK_EQ(game.Count(Named::CRYSTAL_GRAIN), grains + Limits::MAX_TRADE_AMOUNT);
}

TEST("The sources of a species lead to the grass where it lives, if that is open") {
    Game game(Game::IN_THE_WORLD);
    constexpr int ONLY_BY_NIGHT = 170101181;
    const auto open = [&](SpeciesId species) {
        game.Wait(5);
        XwUIResearch::OpenPage(XwUIResearch::SYNTHESIS, species);
        game.Frames(2);
        game.Settle();
        game.TapText("Synthesis_Sources");
    };
    const auto seek = [&](SpeciesId species) {
        open(species);
        game.TapText("GET_FIE");
        game.Wait(0.5f);
    };
    game.LogIn();
    MakeAdvancedPlayer(game);
    seek(Named::LEAFWRAP);
    game.ExpectShown(Text("CHECK_POINT_UN_LOCK", "雾杉林"));

    EndStory(game.server.player);
    game.LogIn();
    seek(Named::BURRBALL);
    CHECK(!game.ShowsText("Synthesis_NoWay"));
    CHECK(!game.Visible("Content/Synthesis"));
    seek(Named::NIGHTCUP);  // by day, it isn't in the first of its areas
    game.ExpectShown("滴答洞");
    open(ONLY_BY_NIGHT);
    game.ExpectTextShown("INCENSE_ONLY_BY_NIGHT");
    game.TapText("GET_FROM_PIECES");
    game.ExpectTextShown("Pieces_Choose");
}
