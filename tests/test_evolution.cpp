#include "Awakening.h"
#include "Creatures.h"
#include "FakeClock.h"
#include "FeatureStones.h"
#include "Game.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitScroll.h"
#include "Messenger.h"
#include "SampleCreatures.h"
#include "Strength.h"
#include "Tables.h"
#include "TestClient.h"
#include "Touch.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwCharacteristicMgr.h"
#include "XwComputerResolvePanel.h"
#include "XwFetterDataMgr.h"
#include "XwItem.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "XwUIItemBaseSlot.h"
#include "abilities.h"
#include "ability_tables.h"
#include "creature_awakening.h"
#include "drop_tables.h"
#include "evolution.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "property_root.h"
#include "releasing.h"

namespace {

using Mgr = XwCharacterDataMgr;
using Items = std::map<int, int>;

// Opens a page of the creature window for `card`, which gets the id 1. The team is another creature, with the id 2.
void Open(Game& game, Card card, const char* page, const Items& items) {
    Player& player = game.server.player;
    player.info.level = std::max(60, int(card.level));
    player.cards = {card, SampleCreature(Named::SAILEAR, 10)};
    player.cards[0].id = 1;
    player.cards[1].id = 2;
    player.formations = {{.type = TeamType::E_TYPE_PVE, .info = "2"}};
    for (const auto& [id, count] : items) player.AddItem({.itemId = id, .itemCount = count});
    game.LogIn();
    XwCharacterWindow::Create(1);
    XwCharacterWindow::GetInstance()->OpenPage(page);
    game.Settle();
}
Card& Owned(Game& game) { return *game.server.player.FindCard(1); }

}  // namespace

TEST("Awakening uses only as much food as the creature can take, and none if the server refuses") {
    Game game;
    const Card card = SampleCreature(Named::LEAFWRAP, 30);
    const int breakfast = Awakening::GetBreakfasts(card).at(0)->m_id;  // worth 20
    Open(game, card, "Awake", {{breakfast, 50}});

    game.server.NextError("不给吃", CardAwakenCS::MESSAGE);
    game.TapText("AWAKE_ONE_KEY");
    game.TapText("CONFIRM");
    game.ExpectShown("不给吃");
    CHECK_EQ(Mgr::GetPbCard(1)->awakenExp, 0);

    // Awakening level 1 takes 100 experience. Level 2 takes 200 and a second star.
    game.TapText("AWAKE_ONE_KEY");
    game.TapText("CONFIRM");
    CHECK_EQ(Owned(game).awakenLevel, 1);
    CHECK_EQ(Owned(game).awakenExp, 180);
    CHECK_EQ(Mgr::GetPbCard(1)->awakenLevel, 1);
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(breakfast), 36);

    game.server.player.AddItem({.itemId = breakfast, .itemCount = -36});
    game.LogIn();
    XwCharacterWindow::Create(1);
    XwCharacterWindow::GetInstance()->OpenPage("Awake");
    game.TapText("AWAKE_ONE_KEY");
    game.ExpectTextShown("AWAKE_FOOD_USED_UP");
}

TEST("Awakening food can be exchanged for a kind that the creature likes") {
    Game game;
    const Card card = SampleCreature(Named::LEAFWRAP, 30);
    const XwLocalItemInfo& wanted = *Awakening::GetBreakfasts(card).at(0);
    const auto others = Mgr::GetSameQualityCryStalItemIdList(Mgr::GetCharacterElement1(card.cardId), wanted.m_qulity);
    const int kept = others.at(0)->m_id, given = others.at(1)->m_id;
    Open(game, card, "Awake", {{kept, 30}, {given, 30}});
    game.TapText("AWAKE_REPLACE");
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(kept));
    const size_t wishes = Awakening::GetBreakfasts(card).size();  // the kinds that it likes are listed first
    game.Find("XwItemIcon(Clone)").at(wishes + 1)->GetBelow<KitBox>()->Click();
    game.TapAt("GreenButton");
    CHECK_EQ(game.server.player.CountItem(wanted.m_id), 1);
    CHECK_EQ(game.server.player.CountItem(kept), 30);
    CHECK_EQ(game.server.player.CountItem(given), 30 - Mgr::GetReplaceCrystalCount(wanted.m_id));
}

TEST("Only fully evolved creatures can awaken a second time, and gain what the page announced") {
    for (const SpeciesId species : {Named::BELLWHALE, Named::SESAME, Named::LEAFWRAP}) {
        Game game;
        Card card = SampleCreature(species, 100, 6);
        card.exp = Mgr::GetCurrLvNeedExp(card.level);
        card.awakenLevel = 6;
        Open(game, card, "Awake", {{Named::BELL_CHIPS, 200}, {Player::GOLD, 100'000}});
        if (species == Named::LEAFWRAP) {
            game.ExpectTextShown("AWAKE_GROW");
            continue;
        }
        const int told = Mgr::GetAwakenAgainAbilityTotal(card);
        CHECK(told > Mgr::GetOldLocalAbilityTotal(card));
        Recover(Owned(game));
        game.TapText("GILGUL_GO");
        CHECK(Owned(game).awakenAgain);
        CHECK_EQ(Owned(game).level, 101);                  // its bar was full
        CHECK_EQ(Owned(game).hp, MaxHealth(Owned(game)));  // full health stays full
        CHECK_EQ(Mgr::GetLocalAbilityTotal(*Mgr::GetPbCard(1)), told);
    }
}

TEST("A creature evolves, into the chosen form where there are several") {
    const auto needs = [](SpeciesId species) {
        Items items;
        for (const auto& item : *Mgr::GetEvolutionExpendItemList(species)) items[item.m_itemId] = item.m_itemAmount;
        return items;
    };
    {
        Game game;
        Card card = SampleCreature(Named::LEAFWRAP, 30);
        SetAddedStats(card, {0, 0, 0, 0, 0, 29});  // added stat points survive the evolution, and the page counts them
        card.branchId = -1;                        // sent by other servers if the player hasn't chosen a form
        Open(game, card, "Evolution", needs(Named::LEAFWRAP));
        Card grown = card;
        grown.cardId = Named::LEAFWRAP + 1;
        SetAddedStats(grown, {0, 0, 0, 0, 0, 29});
        const int speed = Mgr::GetCharacterAbility(grown).m_speed;
        game.ExpectShown(std::to_string(speed));
        game.TapAt("Evolve");
        CHECK_EQ(Owned(game).cardId, grown.cardId);
        CHECK_EQ(Mgr::GetCharacterAbility(1).m_speed, speed);

        const auto tap = [&] {
            Touch::Down({640, 300});
            Touch::Up({640, 300});
            game.Wait(0.3f);
        };
        const std::string end = Text("EVOLUTION_FINISH", Mgr::GetLocalCharacter(card.cardId)->m_name,
                                     Mgr::GetLocalCharacter(grown.cardId)->m_name);
        for (int taps = 0; taps < 40 && !game.Shows(end); ++taps) tap();
        tap();
        game.ExpectShown(end);  // also if the player has tapped through the animation
        game.Wait(1);
        tap();
        game.ExpectTextShown("GROWN_TITLE");
    }
    {
        Game game;  // the bonus for closeness grows with the evolution
        Card card = SampleCreature(Named::REEDHAT, 40);
        card.intimacyNodes = {1};
        Open(game, card, "Evolution", needs(Named::REEDHAT));
        Strengthen(game.server.player, game.server.player.cards[0]);
        game.LogIn();
        XwCharacterWindow::Create(1);
        XwCharacterWindow::GetInstance()->OpenPage("Evolution");
        game.Settle();
        const Strings told = game.Texts("AbilityChangeItem(Clone)/*");
        game.TapAt("Evolve");
        const XwCharacterAbility grown = Mgr::GetCharacterAbility(1);
        CHECK_EQ(told.at(2), std::to_string(grown.m_hp));
    }
    {
        Game game;  // the new form is better at other kinds of moves, so its moves are sorted anew
        const Card strong = MakeCreature(game.server, Named::GAUZEBALL + 1, 30);
        Open(game, strong, "Evolution", needs(strong.cardId));
        game.TapAt("Evolve");
        CHECK_EQ(Owned(game).cardId, strong.cardId + 1);
        CHECK(Mgr::SortSkill(Owned(game).skills)[0].skillId != Mgr::SortSkill(strong.skills)[0].skillId);
    }
    {
        Game game;  // its bench accepts only the current form
        Open(game, SampleCreature(Named::LEAFWRAP, 30), "Evolution", needs(Named::LEAFWRAP));
        game.server.player.Get<GroupsInfoSC>().groups = {{.groupId = 1, .info = "1,0,0"}};
        game.Poll();
        game.TapAt("Evolve");
        game.ExpectTextShown("EVOLUTION_OFF_BENCH");
        CHECK_EQ(Owned(game).cardId, Named::LEAFWRAP);
        game.TapText("CONFIRM");
        CHECK_EQ(Owned(game).cardId, Named::LEAFWRAP + 1);
        CHECK(!XwFetterDataMgr::GetPetIsFetters(1));  // it has left the bench, so it may join a team
    }
    {
        Game game;
        Open(game, SampleCreature(Named::SPOUTLING, 12), "Evolution", needs(Named::SPOUTLING));
        game.TapAt("Evolve");
        game.ExpectShown("它还小。");  // refused at once, without a question about the form
        CHECK(!game.ShowsText("CONFIRM"));
    }
    for (const SpeciesId young : {Named::SPOUTLING, Named::INKSPLASH_CAT}) {
        Game game;
        Open(game, SampleCreature(young, 40), "Evolution", needs(young));
        game.TapAt("Choose");
        CHECK(!game.Shows(Text("LEVEL", 1)));  // it keeps its own
        game.TapAt("Grid/*");
        game.TapText("STRENGTH_TITLE");
        game.ExpectTextShown("SPEED_EX");
        Keys::Press("Escape");
        game.server.Next(TestServer::REFUSED,
                         CardBranchSelectCS::MESSAGE);  // or it would evolve into the other form
        game.TapText("EVO_CHOOSE");
        game.TapText("PLEASE_TRY_AGAIN");
        const int chosen = Owned(game).branchId;
        CHECK(chosen > young);
        game.TapAt("Evolve");
        game.TapText("CONFIRM");
        CHECK_EQ(Owned(game).cardId, chosen);
    }
}

TEST("Filling three bells with cores unlocks a creature's last evolution") {
    Game game;
    Card card = SampleCreature(Named::GREENCLOAK + 1, 80, 2);  // stars start over with the second awakening
    card.awakenAgain = true;
    card.awakenLevel = 3;
    card.quality = 7;
    const XwLocalItemInfo& core = *XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_LASTEVO_LV).at(0);
    constexpr int POWER = 100 + 200 + 400;
    Open(game, card, "Evolution", {{core.m_id, POWER / core.m_crystalPower}});
    const std::string bell = "LastEvoNodeLv(Clone)/Camera/Panel/", grow = "Chapters/GoldButton";
    game.TapText("LAST_EVOLUTION");
    for (const int chapter : {1, 2, 3}) {
        CHECK(!game.Visible(grow));
        game.Tap(Text("LAST_EVOLUTION_NODE", chapter));
        game.TapText("LAST_EVOLUTION_FILL");
        game.ExpectShown(Format("+{0}", core.m_crystalPower));
        game.TapAt(bell + "Grid/*");
        game.ExpectShown(Format("{0}/{1}", core.m_crystalPower, 50 * (1 << chapter)));
        game.TapText("LAST_EVOLUTION_AUTO");
        game.ExpectTextShown("LAST_EVOLUTION_FULL");
        game.TapAt(bell + "Button");
    }
    CHECK_EQ(XwItemDataMgr::GetBackpackItemAmount(core.m_id), 0);
    const auto openAgain = [&](int star) {
        Owned(game).star = star;
        game.TapAt("LastEvolutionPanel(Clone)/Camera/Panel/Button");
        game.TapText("LAST_EVOLUTION");
    };
    openAgain(1);  // with one star it no longer meets the conditions
    CHECK(!game.Visible(grow));
    openAgain(card.star);
    game.TapAt(grow);
    CHECK_EQ(Owned(game).cardId, card.cardId + 1);
    CHECK(FindRow(Owned(game).skills, &Skill::skillId,
                  Mgr::GetLocalCharacter(SpeciesId(card.cardId + 1))->m_exclusiveSkill));

    // The ability that only this form has is on the list.
    game.Wait(20);
    XwCharacterWindow::GetInstance()->OpenPage("Trait");
    game.Settle();
    const int own = Mgr::GetLocalCharacter(SpeciesId(card.cardId + 1))->m_exclusiveAbility;
    CHECK_EQ(Owned(game).characteristicId, own);
    CHECK(game.Visible(std::to_string(own)));
}

TEST("Before the second awakening, the page of the last evolution asks for that and shows no chapters") {
    // FULL_FIELD is a last form; this one was reset since.
    for (const SpeciesId species : {Named::OLD_MARSHAL, Named::FULL_FIELD}) {
        Game game;
        Open(game, SampleCreature(species, 80, 2), "Evolution", {});
        if (species == Named::OLD_MARSHAL) game.TapText("LAST_EVOLUTION");
        else KitBox::On(*game.Find(std::to_string(species) + "/Button").at(0)).Click();
        game.ExpectTextShown("LAST_EVOLUTION_NOT_YET");
        CHECK(!game.ShowsText("LAST_EVOLUTION_DEEDS"));
    }
}

TEST("A creature that is released leaves its teams and drops awakening food") {
    Game game;
    Open(game, SampleCreature(Named::LEAFWRAP, 30), "Ability", {});
    game.server.player.cards.push_back(SampleCreature(Named::SPOUTLING, 5));
    game.server.player.cards.back().id = 3;
    game.server.player.cards.back().star = 2;
    game.server.player.formations[0].info = "2,1";
    game.LogIn();
    XwCharacterWindow::Create(3);  // from the storage
    XwComputerResolvePanel::Create({});
    game.Settle();
    game.TapAt("3");
    game.TapText("RESOLVE_GO");
    game.ExpectShown(Text("RAISED_PET_LEAVES") + Text("RESOLVE_ASK", 1));
    game.TapText("CONFIRM");
    CHECK_EQ(XwCharacterWindow::GetInstance()->GetCard()->id, 2);  // it leads the team

    game.server.NextReply(CardAwakenRecommendSC{.data = CardDecompose{.resolveMax = 20, .resolve = 20}});
    XwComputerResolvePanel::Create({});
    game.Settle();
    game.TapText("RESOLVE_IDLE");
    game.ExpectTextShown("RESOLVE_NOTHING_LEFT");
    game.TapAt("1");
    CHECK(game.Find("XwItemIcon(Clone)").empty());  // the daily limit is reached: it would leave nothing
    game.TapText("RESOLVE_GO");
    game.ExpectShown(Text("RESOLVE_SOME_BUSY") + Text("RESOLVE_NOTHING_LEFT") + Text("RESOLVE_ASK", 1));
    game.TapText("CANCEL");
    game.TapAt("Panel/CloseButton");

    game.server.NextReply(CardAwakenRecommendSC{.data = CardDecompose{.cardId = {Named::LEAFWRAP}, .resolveMax = 20}});
    XwComputerResolvePanel::Create({});
    game.Settle();
    game.TapText("RESOLVE_RECOMMENDED");
    game.ExpectTextShown("RESOLVE_NONE_RECOMMENDED");  // it is in the team
    game.TapText("RESOLVE_IDLE");
    game.ExpectTextShown("RESOLVE_NOBODY_FREE");
    game.TapAt("1");
    CHECK(!game.Find("XwItemIcon(Clone)").empty());
    game.TapText("RESOLVE_GO");
    game.ExpectShown(Text("RESOLVE_SOME_BUSY") + Text("RESOLVE_ASK", 1));
    game.TapText("CONFIRM");
    CHECK(!game.server.player.FindCard(1));
    CHECK(!Mgr::GetPbCard(1));
    CHECK_EQ(game.server.player.formations[0].info, "2,0");
    const auto drop = XwItemDataMgr::GetDropInfo(Mgr::GetLocalCharacter(Named::LEAFWRAP)->m_ReleaseDropId);
    for (const auto& item : drop->m_dropInfoList) CHECK(XwItemDataMgr::GetBackpackItemAmount(item.m_itemId) > 0);
}

TEST("Releasing idle creatures picks common, low-level ones first, and none with a bond or on a bench") {
    Game game;
    Open(game, SampleCreature(Named::LEAFWRAP, 30), "Ability", {});
    for (const auto& [id, petId, level] : {std::tuple(11, Named::BURRBALL, 30), std::tuple(12, Named::BURRBALL, 3),
                                           std::tuple(13, Named::GAUZEBALL, 20), std::tuple(14, Named::SPOUTLING, 1)}) {
        game.server.player.cards.push_back(SampleCreature(petId, level));
        game.server.player.cards.back().id = CreatureId(id);
    }
    for (int id = 101; id <= 130; ++id) {  // more than the window shows at once
        game.server.player.cards.push_back(SampleCreature(Named::BURRBALL, 50));
        game.server.player.cards.back().id = CreatureId(id);
    }
    game.LogIn();
    XwCharacterWindow::Create();
    const auto letGo = [&](const char* all) {
        game.server.NextReply(
            CardAwakenRecommendSC{.data = CardDecompose{.cardId = {Named::BURRBALL}, .resolveMax = 20, .resolve = 19}});
        XwComputerResolvePanel::Create({});
        game.Settle();
        const auto readFirst = [&] { return game.Find("EndlessScrollView(Clone)/*/*/*").at(0)->GetName(); };
        const std::string first = readFirst();
        game.TapText(all);
        CHECK_EQ(readFirst(), first);  // selecting creatures doesn't sort the list anew
        game.TapText("RESOLVE_GO");
        game.ExpectShown(Text("RESOLVE_ASK", 1));
        game.TapText("CONFIRM");
        return game.server.Last<CardDecomposeCS>().usingCardIds;
    };
    XwFetterDataMgr::Instance->m_allFetterCards.cardIds = {12};
    CHECK_EQ(letGo("RESOLVE_RECOMMENDED"), rec::List<CreatureId>{11});
    XwFetterDataMgr::Instance->m_allFetterCards.cardIds = {};
    XwFetterDataMgr::UpdateFetters({{.groupId = 1, .info = "0,12,0"}});
    CHECK_EQ(letGo("RESOLVE_IDLE"), rec::List<CreatureId>{13});
    XwFetterDataMgr::UpdateFetters({{.groupId = 1, .info = "0,0,0"}});
    CHECK_EQ(letGo("RESOLVE_IDLE"), rec::List<CreatureId>{12});
}

TEST("An ability stone replaces a creature's ability") {
    Game game;
    Card card = SampleCreature(Named::LEAFWRAP, 30);
    card.characteristicId = XwCharacteristicMgr::Characteristic::Limber;  // not an ability of this species
    Open(game, card, "Trait", {});
    game.ExpectShown(FeatureStones::GetName(card.characteristicId));
    const Card before = Owned(game);
    XwPlayer::Instance->m_lv = 5;
    game.TapText("TRAIT_GO");
    game.ExpectTextShown("STONE_NOT_OWNED");
    game.ExpectTextShown("ITEM_SOURCES");
    game.TapText("STONE_MAKE");  // possible at every level, like on the page itself
    game.ExpectTextShown("STONE_SEARCH");
    KitBox::On(*game.Find("UIBreakMatSlot(Clone)").at(0)).Click();  // its material comes from broken stones
    game.TapAt("CompoundStageShortcutItem(Clone)");
    game.ExpectTextShown("STONE_NONE");
    game.TapAt("XwPropertyBreak(Clone)/*/*/CloseButton");
    game.TapAt("XwPropertyHe(Clone)/*/*/CloseButton");
    for (const auto& ability : GetTable<XwPropertyInfo>("Property").m_VnAbilityList)
        game.server.player.AddItem({.itemId = ability.m_vnAbilityStoneId, .itemCount = 1});
    game.LogIn();
    XwCharacterWindow::Create(1);
    XwCharacterWindow::GetInstance()->OpenPage("Trait");
    game.TapText("TRAIT_GO");
    game.TapText("CONFIRM");
    CHECK(Owned(game).characteristicId != before.characteristicId);
    CHECK_EQ(Mgr::GetPbCard(1)->characteristicId, Owned(game).characteristicId);
}

TEST("A rough stone consumes the chosen stones and no others") {
    Game game;
    const auto& abilities = GetTable<XwPropertyInfo>("Property").m_VnAbilityList;
    const int rough = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_ORG_STONE).at(0)->m_id;
    const int eaten = abilities.at(0).m_vnAbilityStoneId, kept = abilities.at(1).m_vnAbilityStoneId;
    Open(game, SampleCreature(Named::LEAFWRAP, 30), "Trait", {{rough, 1}, {eaten, 9}, {kept, 9}});
    game.TapText("STONE_EXTRACT");
    game.ExpectShown(XwItemDataMgr::GetItemNameByQuality(kept));
    for (int stones = 0; stones < 9; ++stones) {
        auto heaps = game.Find("HeapSlot(Clone)");  // stones that were already chosen come first
        std::erase_if(heaps, [=](const Ref<Object>& heap) {
            return heap->GetBelow<XwUIItemBaseSlot>()->GetItemSerId() != eaten;
        });
        heaps.back()->GetBelow<KitBox>()->Click();
    }
    game.TapText("STONE_EXTRACT_GO");
    if (game.ShowsText("CONFIRM")) game.TapText("CONFIRM");
    CHECK_EQ(game.server.player.CountItem(rough), 0);
    for (const ItemMsg& stone : game.server.Last<ExtractFeatureStoneCS>().items) CHECK_EQ(stone.itemId, eaten);
}

TEST("Each stone that is put in comes into sight among the chosen ones") {
    Game game;
    Items stones{{XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_ORG_STONE).at(0)->m_id, 1}};
    for (const auto* stone : XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_CHARACTERISTIC_STONE))
        stones[stone->m_id] = 1;
    Open(game, SampleCreature(Named::LEAFWRAP, 30), "Trait", stones);
    game.TapText("STONE_EXTRACT");
    const auto heaps = [&] { return game.Find("HeapSlot(Clone)"); };  // stones that were chosen come first
    for (size_t chosen = 0; chosen < 9; ++chosen) {
        KitBox::On(*heaps().at(chosen)).Click();
        game.Settle();
    }
    CHECK_EQ(heaps().at(0)->GetAbove<KitScroll>()->GetProgress(), 1.0f);
}

TEST("Rough stones yield stones of at least their own rarity, on the workbench and when they are fed") {
    constexpr int DAYS = 20, WORKBENCH_SLOT = 1;
    DateTime now(2026, 5, 1);
    const FakeClock start(now);
    TestServer server;
    TestClient player{server, server.player};
    player.LogIn();
    const auto& tables = GetTable<XwPropertyInfo>("Property");
    const XwVnAbilityData& food =
        *std::ranges::max_element(tables.m_VnAbilityList, {}, &XwVnAbilityData::m_vnAbilityExp);
    for (const auto& rough : tables.m_RoughResearchList)
        for (int day = 0; day < DAYS; ++day) {
            const ItemMsg meal{.itemId = food.m_vnAbilityStoneId, .itemCount = 6};
            player.player.items = {{.itemId = rough.m_roughId, .itemCount = 2}, meal};
            player.Ask(ExtractFeatureStoneCS{.roughItemId = rough.m_roughId, .items = {meal}});
            player.Ask(StartRoughTrainingCS{.roughId = rough.m_roughId, .itemId = WORKBENCH_SLOT});
            FakeClock::Set(now = now.AddSeconds(Days::LENGTH));
            player.Ask(GetFeatureStoneCS{.itemId = WORKBENCH_SLOT});
            int stones = 0;
            for (const ItemMsg& item : player.player.items) {
                if (FindItem(item.itemId)->m_type != XwItem::ItemType::E_CHARACTERISTIC_STONE) continue;
                stones += item.itemCount;
                CHECK(FindItem(item.itemId)->m_qulity >= FindItem(rough.m_roughId)->m_qulity, rough.m_roughId);
            }
            CHECK_EQ(stones, 2, rough.m_roughId);
        }
}
