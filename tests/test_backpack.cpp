// The bag and its dialogs.
#include "Creatures.h"
#include "FeatureStones.h"
#include "Game.h"
#include "HttpMgr.h"
#include "Keys.h"
#include "KitCamera.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "Tables.h"
#include "Template.h"
#include "XwAmountWindow.h"
#include "XwBackpackWindow.h"
#include "XwBoxShow.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacterWindow.h"
#include "XwChestPanel.h"
#include "XwChooseEquipmentWindow.h"
#include "XwDynamicChestViewWindow.h"
#include "XwFunctionOpen.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwItemShortcutShowWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwPetShow.h"
#include "XwPetStoneWindows.h"
#include "XwPropertyStones.h"
#include "XwProtocol.h"
#include "XwSetRedPoint.h"
#include "XwShowBoxReward.h"
#include "XwSkillDataMgr.h"
#include "XwUISystem.h"
#include "abilities.h"
#include "backpack.h"
#include "chests.h"
#include "creature_growth.h"
#include "equipment.h"
#include "equipment_tables.h"
#include "item_shops.h"
#include "item_tables.h"
#include "items_root.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_growth.h"
#include "named_items.h"
#include "named_shops.h"
#include "player_equipment.h"
#include "set_dew.h"
#include "treasure_box_tables.h"
#include "treasure_boxes.h"
#include "xwGetItemWindRun.h"

namespace {

struct Bag : Game {
    explicit Bag(const std::vector<ItemMsg>& items) {
        server.player.items = {{.itemId = Named::GOLD, .itemCount = 100}};
        for (const ItemMsg& item : items) server.player.AddItem(item);
        Enter();
    }
    void Enter() {
        XwItemDataMgr::ClearPbItemList();
        LogIn();
    }
    void OpenBag() {
        XwBackpackWindow::Create();
        Frames(2);
    }
    std::string Shown() { return Text("Chosen/Info/Name"); }
    std::string Name(int item) { return XwItemDataMgr::GetItemNameByQuality(item); }
};

}  // namespace

TEST("Each tab of the bag shows its kind of items, and one is always selected") {
    Bag game({{.itemId = Named::GRASS_BELL, .itemCount = 3},
              {.itemId = Named::DEWBERRY_JUICE, .itemCount = 2},
              {.itemId = Named::NEW_CLAPPER, .itemCount = 4},
              {.itemId = Named::GRANNYS_APRON, .itemCount = 1},
              {.itemId = Named::SWEET_RICE, .itemCount = 6},
              {.itemId = Named::LOUD_HORN, .itemCount = 5}});
    game.OpenBag();
    CHECK_EQ(game.Shown(), game.Name(Named::LOUD_HORN));  // the highest id comes first; money isn't shown
    CHECK_EQ(game.Texts("AmountLabel"), (Strings{"5", "1", "4", "2", "3"}));
    CHECK(!game.Visible("Row/Sell"));  // it can't be sold
    game.TapText("BACKPACK_TAB_BELLS");
    CHECK_EQ(game.Shown(), game.Name(Named::GRASS_BELL));
    CHECK_EQ(game.Texts("AmountLabel"), Strings{"3"});
    game.TapText("BACKPACK_TAB_MATERIALS");
    CHECK_EQ(game.Texts("AmountLabel"), (Strings{"1", "4"}));
    game.TapText("BACKPACK_TAB_BOOKS");
    CHECK(!game.Visible("Chosen"));
}

TEST("Sold items leave the bag; after the last one of a kind, the next kind is selected") {
    Bag game({{.itemId = Named::GRASS_BELL, .itemCount = 3}, {.itemId = Named::DEWBERRY_JUICE, .itemCount = 2}});
    game.OpenBag();
    game.TapText("BACKPACK_SELL");
    game.TapAt("Plus");
    game.TapAt("Plus");  // there are only two
    CHECK_EQ(game.Text("AmountPicker/Amount"), "2/2");
    game.TapAt("Minus");
    CHECK_EQ(game.Text("Row/Price"), "15");
    game.TapAt("Confirm");
    CHECK_EQ(game.server.Last<SellItemCS>().itemCount, 1);
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 115);
    CHECK_EQ(game.Shown(), game.Name(Named::DEWBERRY_JUICE));

    game.server.NextError("closed");
    game.TapText("BACKPACK_SELL");
    game.TapAt("Confirm");
    game.ExpectShown("closed");
    CHECK_EQ(game.Shown(), game.Name(Named::DEWBERRY_JUICE));

    game.TapText("BACKPACK_SELL");
    game.TapAt("Confirm");
    CHECK_EQ(game.Shown(), game.Name(Named::GRASS_BELL));
    CHECK_EQ(game.server.player.CountItem(Named::DEWBERRY_JUICE), 0);
}

TEST("If the item to sell is used up during the question, the next one isn't sold instead") {
    Bag game({{.itemId = Named::GRASS_BELL, .itemCount = 3}, {.itemId = Named::DEWBERRY_JUICE, .itemCount = 1}});
    game.OpenBag();
    game.TapText("BACKPACK_SELL");
    game.server.player.AddItem({.itemId = Named::DEWBERRY_JUICE, .itemCount = -1});
    game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = Named::DEWBERRY_JUICE, .itemCount = -1}}});
    game.Poll();
    CHECK_EQ(game.Shown(), game.Name(Named::GRASS_BELL));
    game.TapAt("Confirm");
    CHECK_EQ(game.server.Last<SellItemCS>().itemId, Named::DEWBERRY_JUICE);
    CHECK_EQ(game.server.player.CountItem(Named::GRASS_BELL), 3);
}

TEST("If a server turns the selected item into another one, the bag shows that item and only its buttons") {
    Bag game({{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 71}});
    game.skipsSyncCheck = true;
    game.OpenBag();
    CHECK(game.Visible("Row/Use"));
    game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = Named::NEW_CLAPPER, .itemCount = 1, .id = 71}}});
    game.Poll();
    CHECK_EQ(game.Shown(), game.Name(Named::NEW_CLAPPER));
    CHECK(!game.Visible("Row/Use"));  // crashed the game
}

TEST("Medicine heals only creatures that need it, and refills only the selected move") {
    Bag game({{.itemId = Named::DEWBERRY_JUICE, .itemCount = 2}, {.itemId = Named::MALT_SUGAR, .itemCount = 1}});
    Card hurt = MakeCreature(game.server, Named::LEAFWRAP, 12);
    const int full = hurt.hp;
    hurt.hp = full - 10;
    hurt.skills[1].pp = 0;
    const Card other = MakeCreature(game.server, Named::SAILEAR, 12);
    game.server.player.cards = {hurt, other};
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(hurt.id) + ",0,0,0,0,0"}};
    game.Enter();
    game.OpenBag();
    const Card& card = game.server.player.cards[0];

    CHECK_EQ(game.Shown(), game.Name(Named::MALT_SUGAR));
    game.TapText("BACKPACK_USE");
    game.TapAt("Team/*");
    // Other data changes in the meantime: action points and another creature.
    game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = Player::ACTION_POINTS}}});
    game.server.player.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {other}});
    game.Poll();
    game.Tap(XwSkillDataMgr::GetActiveSkillInfo(hurt.skills[1].skillId)->m_name);
    CHECK_EQ(card.skills[1].pp, 10);
    CHECK_EQ(game.server.player.CountItem(Named::MALT_SUGAR), 0);
    CHECK(!game.Visible("Team"));  // nothing left to give

    game.TapText("BACKPACK_USE");
    game.TapAt("Team/*");
    CHECK_EQ(card.hp, full);
    CHECK_EQ(game.Text("Team/*/Points"), std::to_string(full) + "/" + std::to_string(full));
    game.TapAt("Team/*");  // it is healthy now
    CHECK_EQ(game.server.player.CountItem(Named::DEWBERRY_JUICE), 1);
}

TEST("A chest has a red dot until it is opened; one with a choice needs exactly the allowed number of picks") {
    Bag game({{.itemId = Named::APPRENTICE_PACK, .itemCount = 1}, {.itemId = Named::LOUD_HORN, .itemCount = 1}});
    CHECK(XwSetRedPoint::IsOn("BagBtn"));
    game.OpenBag();
    game.TapAt("UIBackpackSlot(Clone)/*/NewSprite");
    game.TapText("OPEN");
    CHECK_EQ(game.server.player.CountItem(Named::GRASS_BELL), 10);
    CHECK_EQ(game.server.player.CountItem(Named::APPRENTICE_PACK), 0);
    CHECK(!XwSetRedPoint::IsOn("BagBtn"));

    game.server.player.AddItem({.itemId = Named::SPRING_BASKET, .itemCount = 3});
    game.Enter();

    XwDynamicChestViewWindow::Create(Named::SPRING_BASKET);
    game.Frames();
    const auto things = game.Find("Things/*");
    KitBox::On(things[0]).Click();
    game.TapAt("Chest/*/Open");
    game.ExpectShown(Text("CHEST_CHOOSE_MORE", 1));
    for (const int i : {1, 2}) KitBox::On(things[size_t(i)]).Click();  // deselects the first one
    game.TapAt("Plus");
    game.TapAt("Chest/*/Open");
    CHECK_EQ(game.server.Last<OpenChest2CS>().selectIndex, (rec::List<int32_t>{1, 2}));
    const auto& inside = XwItemDataMgr::GetDynamicChestInfo(Named::SPRING_BASKET)->dropItem;
    for (const int i : {1, 2})
        CHECK_EQ(game.server.player.CountItem(inside[size_t(i)].itemId), 2 * inside[size_t(i)].itemCount);
    CHECK_EQ(game.server.player.CountItem(Named::SPRING_BASKET), 1);
    game.TapAt("Reward/CloseButton");
    CHECK(!game.Visible("Reward"));

    XwSetRedPoint::OnOpened("BagBtn");  // the player leaves the last one closed
    CHECK(!XwSetRedPoint::IsOn("BagBtn"));
    const ItemMsg another{.itemId = Named::SPRING_BASKET, .itemCount = 1};
    game.server.player.AddItem(another);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {another}});
    game.Poll();
    CHECK(XwSetRedPoint::IsOn("BagBtn"));
}

TEST("An item's details lie above the rewards window; going to the item's source closes both") {
    Game game(Game::IN_THE_WORLD);
    game.server.player.info.level = 60;
    game.LogIn();
    XwCharacterWindow::Create();
    XwShowBoxReward::CreatWindow({{.itemId = Named::SPRING_BASKET, .itemCount = 1}});
    game.Wait(3);
    XwItemShortcutShowWindow::Create(Named::SPRING_BASKET, game.Find("Grid/XwItemIcon(Clone)").at(0));
    const auto getDepth = [&](const char* window) {
        return game.Find(window).at(0)->GetBelow<KitCamera>()->GetDepth();
    };
    CHECK(getDepth("ItemShortcutShowWindow(Clone)") >= getDepth("XwComeShowReward(Clone)"));
    XwItemShortcutShowWindow::Close();

    XwPetShow::ShowSpecies(Named::LEAFWRAP);
    game.TapText("PET_SELECT_MOVES");
    game.TapText("SKILL_STUDY");
    game.TapAt("SkillShowWindow(Clone)/*/*/CloseButton");
    game.TapAt("XwPetShow(Clone)/*/*/CloseButton");
    XwBoxShow::Create(Named::SPRING_BASKET);
    KitBox::On(game.Find("Things/*").at(0)).Click();
    game.Tap(game.Find("CompoundStageShortcutItem(Clone)").at(0)->GetBelow<KitLabel>()->GetText());
    for (const char* gone :
         {"GainAndComposeWindow(Clone)", "DynamicChestView_UI Root(Clone)", "XwComeShowReward(Clone)"})
        CHECK(!game.Visible(gone), gone);
}

TEST("Sacks of rice can be opened from the bag from the level at which training opens") {
    constexpr int SACK = Named::SMALL_BAG;
    Bag game({{.itemId = SACK, .itemCount = 2}});
    const int level = XwFunctionOpenDataMgr::GetOpenFunctionLv(XwFunctionOpen::E_System_EffortValue);
    for (const int own : {level - 1, level}) {
        game.server.player.info.level = own;
        game.Enter();
        game.OpenBag();
        game.TapText("OPEN");
        CHECK_EQ(game.ShowsText("TRAINING_PICK"), own == level);
    }
    game.TapAt("UIEffortValueSlot(Clone)");
    game.TapText("TRAINING_OPEN");
    CHECK_EQ(game.server.player.CountItem(SACK), 1);
    CHECK_EQ(game.server.player.CountItem(Named::MIXED_RICE), 5);
}

TEST("A bell is made from smaller ones, while there are enough of them") {
    Bag game({{.itemId = Named::GRASS_BELL, .itemCount = 3}});
    XwGainAndComposeWindow::Create(Named::COPPER_BELL, GainAndComposeType::ThroughType);
    game.Frames();
    game.TapAt("Make");
    CHECK_EQ(game.server.player.CountItem(Named::COPPER_BELL), 1);
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 60);
    game.TapAt("Make");
    game.ExpectTextShown("MATERIAL_NUM_INSUFFICIENT");
    CHECK_EQ(game.server.player.CountItem(Named::GRASS_BELL), 1);

    // A silver bell takes two copper ones. The missing one is made first.
    const auto give = [&](int item, int count) {
        game.server.player.AddItem({.itemId = item, .itemCount = count});
        game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = item, .itemCount = count}}});
        game.Poll();
    };
    give(Named::GRASS_BELL, 1);
    give(Named::GOLD, 40);
    Make("CommonWindows/Tutorial UI Root(Weak)");  // the recipe opens above such hints, which stay until the next login
    XwGainAndComposeWindow::Create(Named::SILVER_BELL, GainAndComposeType::ThroughType);
    game.Frames();
    game.server.player.AddItem({.itemId = Named::GOLD, .itemCount = -100});
    game.TapText("COMPOUND_ALL");  // refused: the window stays at the silver bell, and the player is led to more gold
    game.TapAt("BuyGoldWindow_UI Root(Clone)/*/*/Cancel");
    game.server.player.AddItem({.itemId = Named::GOLD, .itemCount = 100});
    game.TapText("COMPOUND_ALL");
    CHECK_EQ(game.server.player.CountItem(Named::SILVER_BELL), 1);
    for (const int gone : {Named::GRASS_BELL, Named::COPPER_BELL, Named::GOLD})
        CHECK_EQ(game.server.player.CountItem(gone), 0);
}

TEST("A missing material is made only once, even if the server sends it later") {
    Bag game({{.itemId = Named::GRASS_BELL, .itemCount = 20},
              {.itemId = Named::COPPER_BELL, .itemCount = 1},
              {.itemId = Named::GOLD, .itemCount = 5000}});
    game.Enter();
    game.skipsSyncCheck = true;
    game.server.Withhold(UpdataItemMsgSC::MESSAGE);
    XwGainAndComposeWindow::Create(Named::SILVER_BELL, GainAndComposeType::ThroughType);
    game.Frames();
    game.TapText("COMPOUND_ALL");
    CHECK_EQ(game.server.player.CountItem(Named::COPPER_BELL), 2);
}

TEST("The way to an item's source leads to a window with this item selected or in sight") {
    Bag game({});
    game.server.player.info.level = 60;
    game.LogIn();
    const auto go = [&](int item, const char* source) {
        XwGainAndComposeWindow::Create(item, GainAndComposeType::GainItem);
        game.TapText(source);
        game.Frames();
    };
    using Kind = XwItem::ItemType;
    const auto last = [](Kind kind) { return XwItemDataMgr::GetLocalItemByType(int(kind)).back(); };
    const int stone = last(Kind::E_CHARACTERISTIC_STONE)->m_id, dew = last(Kind::E_ZCRYSTAL_ITEM)->m_id;
    go(stone, "STONE_MAKE");
    CHECK_EQ(game.Text("Chosen/Name"), game.Name(stone));
    go(dew, "ZCRYSTAL_MORTAR");
    game.ExpectShown(game.Name(dew));
    const int forging = last(Kind::E_Forge_Drawing)->m_forgingId;
    const int piece =
        FindRow(XwItemDataMgr::m_data->m_XwLocalForging, &XwLocalForging::m_forgingId, forging)->m_forgingSuccess;
    go(piece, "RESEARCH_TITLE");
    game.Wait(0.1f);
    game.ExpectShown(game.Name(piece));
    XwUISystem::Instance->DelUI("XwResearch");
    const XwLocalItemInfo& pieces = *last(Kind::E_CHARACTER_PIECE);
    go(pieces.m_id, "RESEARCH_TITLE");
    game.Wait(0.1f);
    game.ExpectShown(XwCharacterDataMgr::GetLocalCharacter(SpeciesId(pieces.m_compoundItemList[0]))->m_name);

    AdventurerShopSC cart;
    for (const int item : {1, 2, 3, 4, 5, 6, 7})
        cart.itmes.push_back({.id = item, .itemId = Named::GRASS_BELL, .num = 1});
    cart.itmes.push_back({.id = 8, .itemId = Named::COPPER_BELL, .num = 1});
    XwMysticalShopPanel::Create();  // another shop, below this one
    game.server.NextReply(cart, AdventurerShopCS::MESSAGE);
    go(Named::COPPER_BELL, "RISKER_SHOP");
    CHECK_EQ(game.Text("Detail/*/Name"), game.Name(Named::COPPER_BELL));
    game.Tap(game.Name(Named::COPPER_BELL));  // on the second page
    game.server.NextReply(cart, AdventurerShopCS::MESSAGE);
    go(Named::SILVER_BELL, "RISKER_SHOP");
    game.ExpectShown(Text("SHOP_NOT_OUT_NOW", XwItemDataMgr::GetItemName(Named::SILVER_BELL)));
    go(Named::OLD_CLAPPER, "TOWER_TITLE");
    game.ExpectTextShown("TOWER_MERCHANT");
}

TEST("The list of stones to break scrolls to the selected one, and to the next when it is gone") {
    Bag game({});
    const auto stones = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_CHARACTERISTIC_STONE));
    for (const XwLocalItemInfo* stone : stones) game.server.player.AddItem({.itemId = stone->m_id, .itemCount = 1});
    game.Enter();
    const auto look = [&](const XwLocalItemInfo* stone) {
        CHECK_EQ(game.Text("Chosen/Name"), game.Name(stone->m_id));
        return game.Find("XwPropertyBreak(Clone)/*/*/Scroll").at(0)->Get<KitScroll>()->GetProgress();
    };
    const auto see = [&](const XwLocalItemInfo* stone) {
        xwGetItemWindRun::Create(stone->m_id);
        game.TapText("STONE_BREAK");
        return look(stone);
    };
    const auto [plainest, best] = std::ranges::minmax_element(stones, {}, &XwLocalItemInfo::m_qulity);
    CHECK_EQ(see(*plainest), 0.0f);
    CHECK(see(*best) > 0.5f);
    for (const char* button : {"XwPropertyBreak(Clone)/*/*/Confirm", "Confirm"}) {  // then in the amount window
        KitBox::On(game.Find(button).back()).Click();
        game.Wait(0.3f);
        game.Settle();
    }
    CHECK_EQ(look(*plainest), 0.0f);
}

TEST("If the stone to break is gone by the time of confirmation, no other stone is broken") {
    Bag game({});
    const auto stones = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_CHARACTERISTIC_STONE));
    for (const size_t i : {0, 1}) game.server.player.AddItem({.itemId = stones.at(i)->m_id, .itemCount = 1});
    game.Enter();
    xwGetItemWindRun::Create(stones[1]->m_id);
    game.TapText("STONE_BREAK");
    KitBox::On(game.Find("XwPropertyBreak(Clone)/*/*/Confirm").back()).Click();
    // The reply to an earlier request comes late.
    const ItemMsg gone{.itemId = stones[1]->m_id, .itemCount = -1};
    game.server.player.AddItem(gone);
    game.server.player.Push(UpdataItemMsgSC{.itemList = {gone}});
    game.Poll();
    game.TapAt("AmountWindow(Clone)/*/*/Confirm");
    CHECK_EQ(game.server.Last<DecomposeFeatureCS>().stoneItemId, stones[1]->m_id);
    CHECK_EQ(game.server.player.CountItem(stones[0]->m_id), 1);
}

TEST("The button for the maximum amount selects as many as the player can pay for") {
    Bag game({});
    constexpr int PRICE = 30, MAX_AMOUNT = 99;
    int bought = 0;
    for (const auto& [owned, amount] : {std::pair{100, 3}, {5000, MAX_AMOUNT}, {29, 0}}) {
        game.server.player.items = {{.itemId = Named::GOLD, .itemCount = owned}};
        game.Enter();
        bought = 0;
        XwAmountWindow::Create({.title = "", .itemId = Named::GRASS_BELL, .most = MAX_AMOUNT, .price = PRICE},
                               [&](int count) { bought = count; });
        game.TapText("AMOUNT_ALL");
        game.TapAt("AmountWindow(Clone)/*/*/Confirm");
        CHECK_EQ(bought, amount, std::to_string(owned));
    }
}

TEST("The windows for making and breaking stones lead to each other any number of times") {
    Bag game({});
    const auto stones = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_CHARACTERISTIC_STONE));
    for (const XwLocalItemInfo* stone : stones) game.server.player.AddItem({.itemId = stone->m_id, .itemCount = 1});
    game.Enter();
    XwPropertyHeRun::Open();
    for (const size_t next : {1, 2}) {
        game.TapAt("XwPropertyHe(Clone)/*/*/Chosen/BlueButton");
        game.TapAt("XwPropertyBreak(Clone)/*/*/Scroll/Items/*");
        XwPropertyHeRun::Open(stones.at(next)->m_id);  // as the link to a stone's source does
        CHECK_EQ(game.Text("XwPropertyHe(Clone)/*/*/Chosen/Name"), game.Name(stones[next]->m_id));
    }
    for (const char* window : {"XwPropertyHe(Clone)", "XwPropertyBreak(Clone)"}) {
        game.TapAt(std::string(window) + "/*/*/CloseButton");
        CHECK(!game.Visible(window), window);
    }
}

TEST("Making a stone costs nothing if the bag has no room for it") {
    Bag game({});
    const auto* stone = XwItemDataMgr::GetLocalItemByType(int(XwItem::ItemType::E_CHARACTERISTIC_STONE)).at(0);
    const int plain = FeatureStones::GetUniversalId();
    game.server.player.AddItem({.itemId = plain, .itemCount = 5000});
    game.server.player.AddItem({.itemId = Player::GOLD, .itemCount = 1'000'000});
    game.server.player.AddItem({.itemId = stone->m_id, .itemCount = int(stone->m_maxAmount) - 1});
    game.Enter();
    int left = 5000;
    for (const bool fits : {true, false}) {
        HttpMgr::HttpCmdRequest(SyntheticFeaturnCS{.stoneItemId = stone->m_id});
        game.Settle();
        const int paid = left - game.server.player.CountItem(plain);
        CHECK_EQ(paid > 0, fits);
        left -= paid;
    }
}

TEST("With a full bag, opening chests, buying and taking off equipment lose nothing") {
    constexpr int PUT_ON = 1, CHEST = 7, SACK = 20, GIFT = 200, DEW = 1040000101, HAT = 103000001,
                  BETTER_HAT = 103000011, SMITHS_HAT = 100601000;
    Bag game({{.itemId = DEW, .itemCount = 1}, {.itemId = HAT, .itemCount = 1}});
    Player& me = game.server.player;
    me.info.level = 60;
    const auto ask = [&](const auto& request) {
        HttpMgr::HttpCmdRequest(request);
        game.Settle();
    };
    ask(ZCrystalPutOnCS{.itemId = DEW, .index = 1});
    ask(EquipmentCS{.type = PUT_ON, .equipmentId = HAT});
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (item.m_id != Player::EXPERIENCE) me.AddItem({.itemId = item.m_id, .itemCount = 2'000'000'000});
    me.AddItem({.itemId = SMITHS_HAT, .itemCount = 1, .id = 7});
    game.Enter();
    const auto count = [&] {
        int64_t all = 0;
        for (const ItemMsg& item : me.items) all += item.itemCount;
        return all;
    };
    const auto losesNothing = [&](const auto& request) {
        const int64_t before = count();
        ask(request);
        CHECK(count() >= before, request);
    };
    losesNothing(ZCrystalUnloadCS{.type = 1, .index = 1});
    losesNothing(EquipmentCS{.type = PUT_ON, .equipmentId = BETTER_HAT});
    losesNothing(EquipmentDisComposCS{.itemPids = {7}});
    losesNothing(BuyTreasureCS{.treasureId = XwItemDataMgr::m_data->m_TreasureSys.at(0).m_treasureId, .count = 1});
    for (const ItemMsg& item : rec::List<ItemMsg>(me.items)) {
        const int kind = XwItemDataMgr::GetLocalItemInfo(item.itemId)->m_type;
        if (kind == CHEST || kind == GIFT) losesNothing(OpenItemMsgCS{.itemId = item.itemId, .itemCount = 1});
        if (kind == SACK) losesNothing(OpenItemBatchCS{.openItems = {{item.itemId, 1}}});
        if (kind == int(XwItem::ItemType::E_DYNAMIC_CHEST))
            losesNothing(OpenChest2CS{.chestId = item.itemId, .num = 1});
    }
}

TEST("Neither new items in the bag nor a vain search clear the name of a stone that was typed") {
    Bag game({{.itemId = XwItemDataMgr::GetLocalItemByType(24).at(0)->m_id, .itemCount = 50}});
    XwPropertyHeRun::Open();
    game.Settle();
    const size_t all = game.Find("XwPropertyHe(Clone)/*/*/*/Items/*").size();
    const Ref<KitInput> input = game.Find("XwPropertyHe(Clone)").at(0)->GetBelow<KitInput>();
    input->SetText("石头叫什么");
    game.server.player.AddItem({.itemId = Named::MEAT_BUN, .itemCount = 1});
    game.server.player.Push(UpdataItemMsgSC{.itemList = {{.itemId = Named::MEAT_BUN, .itemCount = 1}}});
    game.Poll();
    CHECK_EQ(input->GetText(), "石头叫什么");
    CHECK(all > 0 && game.Find("XwPropertyHe(Clone)/*/*/*/Items/*").size() == all);  // no search has begun
    input->Focus();
    KitInput::Key(KitInput::Enter);
    game.ExpectTextShown("STONE_NOT_FOUND");
    CHECK_EQ(input->GetText(), "石头叫什么");  // it may only be misspelt
}

TEST("Chests that contain an item can be opened from their list until none is left") {
    Bag game({{.itemId = Named::MAIL_PACK, .itemCount = 1}});
    XwChestPanel::ShowChestsWith(Named::MULBERRY);
    game.Frames();
    game.TapText("OPEN");
    CHECK_EQ(game.server.player.CountItem(Named::GOLD), 400);
    CHECK(!game.ShowsText("OPEN"));
    XwChestPanel::ShowChestsWith(Named::MULBERRY);
    game.ExpectTextShown("BACKPACK_CHEST_NULL");
    XwChestPanel::ShowChestsWith(Named::RED_PEBBLE);  // only in a chest that the trader sells
    game.ExpectTextShown("RISKER_SHOP");
}

TEST("A creature carries one item; the previous one returns to the bag") {
    Bag game({{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 71},
              {.itemId = Named::HEAD_START_WHISTLE, .itemCount = 1, .id = 72}});
    game.server.player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 12)};
    game.Enter();
    const CardPtr card = XwCharacterDataMgr::GetPbCard(game.server.player.cards[0].id);
    const auto wearLast = [&] {
        XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {}, card);
        game.Frames();
        const auto confirm = game.Find("Confirm").at(0)->Get<KitSprite>();
        CHECK(confirm->IsGray());
        game.TapText("WEAR_IT");
        game.ExpectTextShown("PLEASE_WEAR_ITEM");
        Messenger::Broadcast(XwMacro::CST_NETWORK_CMD, RspMsgCntx{PutOnEquipmentCS::MESSAGE});  // to an earlier request
        KitBox::On(game.Find("Items/*").back()).Click();
        CHECK(!confirm->IsGray());
        game.TapText("WEAR_IT");
    };
    wearLast();
    CHECK_EQ(game.server.Last<PutOnEquipmentCS>().equipmentItemPid, 71);
    CHECK_EQ(card->equipments[0].itemId, Named::OLD_STRAW_HAT);
    CHECK(!XwItemDataMgr::GetPbItemInfo(Named::OLD_STRAW_HAT));
    wearLast();
    CHECK_EQ(card->equipments[0].itemId, Named::OLD_STRAW_HAT);  // it asks first
    game.TapText("CONFIRM");
    CHECK_EQ(card->equipments[0].itemId, Named::HEAD_START_WHISTLE);
    CHECK(XwItemDataMgr::GetPbItemInfo(Named::OLD_STRAW_HAT)->id > 0);
    CHECK(!game.ShowsText("WEAR_IT"));
}

TEST("Items can be given to creatures from the bag; a fruit can also be eaten at once") {
    Bag game({{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 71}, {.itemId = Named::MULBERRY, .itemCount = 3}});
    Card hurt = MakeCreature(game.server, Named::LEAFWRAP, 12);
    hurt.hp = 10;
    game.server.player.cards = {hurt};
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(hurt.id) + ",0,0,0,0,0"}};
    game.Enter();
    game.OpenBag();
    const Card& card = game.server.player.cards[0];
    const auto wears = [&] { return std::set{card.equipments.at(0).itemId, card.equipments.back().itemId}; };

    CHECK_EQ(game.Shown(), game.Name(Named::OLD_STRAW_HAT));
    game.ExpectTextShown("BACKPACK_RESOLVE");
    game.TapText("BACKPACK_WEAR");
    game.TapAt("Team/*");
    CHECK_EQ(wears(), std::set{Named::OLD_STRAW_HAT});
    game.ExpectShown(Text("WEAR_DONE", XwItemDataMgr::GetItemName(Named::OLD_STRAW_HAT)));
    CHECK(!game.Visible("Team"));  // it was the only one

    CHECK_EQ(game.Shown(), game.Name(Named::MULBERRY));
    CHECK(!game.ShowsText("BACKPACK_RESOLVE"));
    game.TapText("BACKPACK_WEAR");
    game.TapAt("Team/*");
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    CHECK_EQ(card.hp, 10);
    game.TapText("WEAR_EAT");
    CHECK_EQ(card.hp, 50);
    CHECK_EQ(wears(), std::set{Named::OLD_STRAW_HAT});
    game.TapAt("Team/*");
    game.TapText("WEAR_KEEP");
    CHECK_EQ(wears(), (std::set{Named::OLD_STRAW_HAT, Named::MULBERRY}));
    CHECK_EQ(game.server.player.CountItem(Named::MULBERRY), 1);
    game.ExpectShown(Text("WEAR_HAS", game.Name(Named::MULBERRY)));
    game.TapAt("Team/*");
    game.TapText("WEAR_EAT");
    CHECK_EQ(game.server.player.CountItem(Named::MULBERRY), 0);
    CHECK(!game.Visible("Team"));  // it was the last one
}

TEST("A creature that levels up by food from the bag keeps its place among its species") {
    const int food = XwItemDataMgr::GetLocalItemByType(XwItem::ItemType::E_EXP_POTION).front()->m_id;
    Bag game({{.itemId = food, .itemCount = 100}});
    auto& cards = game.server.player.cards;
    for (int i = 0; i < 3; ++i) {
        cards.push_back(MakeCreature(game.server, Named::LEAFWRAP, 20 + i));
        cards[size_t(i)].id = CreatureId(101 + i);
    }
    game.server.player.info.level = 60;
    game.Enter();
    game.OpenBag();
    game.TapText("BACKPACK_USE");
    for (int meal = 0; meal < 2; ++meal) {
        KitBox::On(game.Find("Team/*").back()).Click();
        for (int i = 0; i < 40; ++i) game.TapAt("Plus");
        game.TapAt("Confirm");
        CHECK_EQ(game.server.Last<CardUpgradeCS>().datalist.at(0).cardId, 101);
    }
}

TEST("Items that can be won before their feature opens name the level at which it opens") {
    using enum SystemType;
    for (const auto& [item, feature] : {std::pair{Named::RED_PEBBLE, E_System_PetStone},
                                        {Named::GREEN_PEBBLE, E_System_PetStone},
                                        {Named::YELLOW_PEBBLE, E_System_PetStone},
                                        {Named::OLD_KEY, E_OLD_DOOR}})
        CHECK(FindItem(item)->m_desc.find(std::to_string(GetOpeningLevel(feature)) + "级") != std::string::npos, item);
}

TEST("Dismantling equipment from the bag selects exactly that piece at the smith, in sight") {
    constexpr int PLAIN = 71, TRAINED = 72;
    std::vector<ItemMsg> items = {
        {.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = PLAIN},
        {.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = TRAINED, .eqAttr = EquipmentAttribute{60}}};
    for (int id = 100; id < 130; ++id) items.push_back({.itemId = Named::RED_CORD, .itemCount = 1, .id = id});
    Bag game(items);
    game.server.player.info.level = 60;
    game.Enter();
    game.OpenBag();
    KitBox::On(game.Find("UIBackpackSlot(Clone)").at(30)).Click();  // behind the cords
    game.TapText("BACKPACK_RESOLVE");
    CHECK_EQ(game.Count("WornPiece(Clone)/Select"), 1);
    game.TapText("Smith_Apart_Now");
    CHECK(!XwItemDataMgr::GetPbItemInfo(int64_t(PLAIN)) && XwItemDataMgr::GetPbItemInfo(int64_t(TRAINED)));
}

TEST("New equipment takes the grade of the piece that it replaces, which gets the new one's") {
    constexpr int HAT_0 = 100601000, HAT_1 = 100601001, HAT_2 = 100601002, WEIGHT_1 = 100601011, WEIGHT_2 = 100601012;
    Bag game({{.itemId = WEIGHT_1, .itemCount = 1, .id = 71}});
    Card card = MakeCreature(game.server, Named::LEAFWRAP, 12);
    card.equipments = {{.itemId = HAT_2, .pos = 2}};
    game.server.player.cards = {card};
    game.Enter();
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {},
                                    XwCharacterDataMgr::GetPbCard(card.id));
    game.Frames();
    KitBox::On(game.Find("Items/*").back()).Click();
    game.TapText("WEAR_IT");
    game.TapText("CONFIRM");
    CHECK_EQ(game.server.player.cards[0].equipments[0].itemId, WEIGHT_2);
    CHECK_EQ(game.server.player.CountItem(HAT_1), 1);

    constexpr int WEIGHT_3 = 100601013;  // a better piece of the same kind keeps its own grade
    game.server.player.AddItem({.itemId = WEIGHT_3, .itemCount = 1, .id = 72});
    HttpMgr::HttpCmdRequest(PutOnEquipmentCS{.cardId = card.id, .equipmentItemPid = 72});
    game.Settle();
    CHECK_EQ(game.server.player.cards[0].equipments[0].itemId, WEIGHT_3);

    // A strengthened piece keeps its progress if the replaced one has the same grade, even one that can't be improved.
    game.server.player.cards[0].equipments[0].itemId = Named::RED_CORD;
    game.server.player.AddItem(
        {.itemId = HAT_0, .itemCount = 1, .id = 73, .eqAttr = EquipmentAttribute{.strengthenValue = 80}});
    HttpMgr::HttpCmdRequest(PutOnEquipmentCS{.cardId = card.id, .equipmentItemPid = 73});
    game.Settle();
    CHECK_EQ(game.server.player.cards[0].equipments[0].strengthenExp, 80);
}

TEST("Food raises a creature's level, up to the level of the player") {
    Bag game({{.itemId = Named::MEAT_BUN, .itemCount = 5}});
    game.server.player.info.level = 8;
    game.server.player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 7)};
    Card& card = game.server.player.cards[0];
    while (card.skills.size() < 4) card.skills.push_back({.skillId = 400100090, .using_ = true});  // no free slot
    game.server.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = std::to_string(card.id) + ",0,0,0,0,0"}};
    game.Enter();
    game.OpenBag();
    game.TapText("BACKPACK_USE");
    game.TapAt("Team/*");
    game.TapAt("Most");
    game.TapAt("Confirm");
    CHECK_EQ(card.level, 8);
    CHECK_EQ(game.server.player.CountItem(Named::MEAT_BUN), 4);  // one was more than enough
    CHECK_EQ(XwCharacterDataMgr::GetPbCard(card.id)->level, 8);
    CHECK(card.skillRedPoint);  // for the move that is learnt at this level
    CHECK_EQ(game.Text("Team/*/Points"), Format("{0}/{0}", XwCharacterDataMgr::GetCurrLvNeedExp(8)));
    game.TapAt("Team/*");
    game.ExpectShown("它吃不下了。等你长到9级吧。");
    HttpMgr::HttpCmdRequest(
        CardUpgradeCS{.datalist = {{.cardId = card.id, .usingItems = {{.itemId = Named::MEAT_BUN, .num = 4}}}}});
    game.Settle();
    CHECK_EQ(game.server.player.CountItem(Named::MEAT_BUN), 4);
}

TEST("After the last food from the bag, the window shows what the creature has gained") {
    Bag game({{.itemId = Named::BEAN_BUN, .itemCount = 2}});
    game.server.player.info.level = 60;
    game.server.player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 20)};
    game.Enter();
    game.OpenBag();
    game.TapText("BACKPACK_USE");
    const std::string before = game.Text("Team/*/Points");
    game.TapAt("Team/*");
    game.TapAt("Most");
    game.TapAt("Confirm");
    CHECK_EQ(game.server.player.CountItem(Named::BEAN_BUN), 0);
    CHECK(game.Text("Team/*/Points") != before);
    game.TapAt("Team/*");  // nothing left to give: the player learns where to get more
    CHECK_EQ(game.server.Count(CardUpgradeCS::MESSAGE), 1);
    CHECK(XwGainAndComposeWindow::IsOpen());
}

TEST("Stones can be put on, strengthened and melted; five make a better one") {
    std::vector<ItemMsg> items = {{.itemId = Named::WAKING_STONE, .itemCount = 1, .id = 50},
                                  {.itemId = Named::GOLD, .itemCount = 5000},
                                  {.itemId = Named::CRYSTAL_GRAIN, .itemCount = 30}};
    for (int id = 60; id < 67; ++id) items.push_back({.itemId = Named::RED_PEBBLE, .itemCount = 1, .id = id});
    Bag game(items);
    game.server.player.cards = {MakeCreature(game.server, Named::LEAFWRAP, 12)};
    game.Enter();
    const CardPtr card = XwCharacterDataMgr::GetPbCard(game.server.player.cards[0].id);

    XwCharacterWindow::Create(card->id);
    XwCharacterWindow::GetInstance()->OpenPage("Stones");
    game.Settle();
    game.TapText("PET_STONE_STRENGTHEN");
    game.TapAt("Confirm");
    CHECK_EQ(XwItemDataMgr::GetPbItemInfo(int64_t(50))->stone->level, 1);
    game.TapAt("Confirm");  // the next level takes 40 grains: the player is led to more
    game.Wait(0.6f);
    Keys::Press("Escape");
    game.Settle();
    CHECK_EQ(XwItemDataMgr::GetPbItemInfo(int64_t(50))->stone->level, 1);
    game.TapAway("CloseButton");

    for (const int place : {1, 2, 0}) {
        XwPetStoneAddItemPanel::Create(card, place);
        game.Frames();
        KitBox::On(game.Find("Items/*")[0]).Click();
        game.TapAt("Confirm");
    }
    CHECK_EQ(card->pStones.size(), size_t(3));
    CHECK_EQ(card->pStones[2].lv, 1);
    CHECK_EQ(XwCharacterDataMgr::GetCardPStonePropertyList(*card)[1], 8 * 1.3f);  // two red stones activate it

    XwPetStoneAddItemPanel::Create(card, 3);  // stays open, and has to update its list
    XwPetStoneSmeltPanel::Create();
    game.Frames();
    game.TapAt("Melt");
    game.ExpectTextShown("PET_STONE_FIVE_NEEDED");
    KitBox::On(game.Find("Stones/*")[0]).Click();
    game.TapText("WEAR_BY_QUALITY");
    game.TapText("ZCRYSTAL_PET_ABILITY1");  // sorting keeps the selection
    const auto stones = game.Find("Stones/*");
    for (size_t i = 1; i < stones.size(); ++i) KitBox::On(stones[i]).Click();
    game.TapAt("Melt");
    CHECK_EQ(game.server.player.CountItem(Named::RED_PEBBLE), 0);
    CHECK_EQ(XwItemDataMgr::GetItemByType(XwItem::ItemType::E_P_STONE).size() +
                 XwItemDataMgr::GetItemByType(XwItem::ItemType::E_SUPER_PSTONE).size(),
             size_t(1));
    CHECK_EQ(game.Find("PetStoneAdd(Clone)/*/*/Scroll/Items/*").size(),
             XwItemDataMgr::GetItemByType(XwItem::ItemType::E_P_STONE).size());
}
