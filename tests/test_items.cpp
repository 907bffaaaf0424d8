// The items that the player owns, and the slots that show them.
#include "Creatures.h"
#include "KitWidgets.h"
#include "Messenger.h"
#include "RequestTest.h"
#include "TestTable.h"
#include "TestWindow.h"
#include "Texts.h"
#include "XwItemDataMgr.h"
#include "XwPlayer.h"
#include "XwUIItemRewardSlot.h"
#include "backpack.h"
#include "chests.h"
#include "effort_value_tables.h"
#include "effort_values.h"
#include "equipment_tables.h"
#include "item_tables.h"
#include "items_root.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "treasure_boxes.h"

using Mgr = XwItemDataMgr;

namespace {

constexpr int PIECE = 28;

struct Tables {
    const TestFolder folder;
    Tables() {
        WriteTable("effortValue", XwLocalEffortValueInfo{});
        WriteTable(
            "items",
            XwLocalItemList{.m_itemList = {{.m_id = Named::GOLD, .m_type = 1},
                                           {.m_id = Named::GRASS_BELL, .m_type = 2, .m_characterId = 11},
                                           {.m_id = Named::MIXED_RICE, .m_type = 1},
                                           {.m_id = Named::OLD_STRAW_HAT, .m_type = 6, .m_name = "hat", .m_qulity = 4},
                                           {.m_id = Named::GRASS_BELL, .m_type = 3, .m_characterId = 12}}});
    }
    ~Tables() {
        ConfigTables::InvalidateAll();
        Singletons::DestroyAll();
    }
};

std::string Owned() {
    std::string owned;
    for (const ItemPtr& item : Mgr::GetPbItemList())
        owned += std::to_string(item->itemId) + (item->id ? "#" + std::to_string(item->id) : "") + "x" +
                 std::to_string(item->itemCount) + " ";
    return owned;
}

}  // namespace

TEST("Item updates add to stacks, replace single pieces and remove what is used up") {
    const Tables tables;
    const ItemMsg bells{.itemId = Named::GRASS_BELL, .itemCount = 5},
        hat{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 7};
    struct Case {
        std::vector<ItemMsg> changes;
        std::string owned;
    };
    for (const auto& [changes, owned] :
         {Case{{{.itemId = Named::GRASS_BELL, .itemCount = -3}}, "100200001x2 100600001#7x1 "},
          Case{{{.itemId = Named::GRASS_BELL, .itemCount = -5}}, "100600001#7x1 "},
          Case{{{.itemId = Named::GRASS_BELL, .itemCount = -9}}, "100600001#7x1 "},
          Case{{{.itemId = Named::OLD_STRAW_HAT, .itemCount = 0, .id = 7}}, "100200001x5 "},
          Case{{{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 7}}, "100200001x5 100600001#7x1 "},
          Case{{{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 8}}, "100200001x5 100600001#7x1 100600001#8x1 "},
          Case{{{.itemId = Named::GOLD, .itemCount = 9}, {.itemId = Named::MIXED_RICE, .itemCount = 2}},
               "100200001x5 100600001#7x1 100000207x2 "},
          Case{{{.itemId = Named::MIXED_RICE, .itemCount = -1}}, "100200001x5 100600001#7x1 "}}) {
        Mgr::ClearPbItemList();
        Mgr::UpdatePbItemList({bells, hat});
        Mgr::UpdatePbItemList(changes);
        CHECK_EQ(Owned(), owned);
    }

    const ItemPtr held = Mgr::GetPbItemInfo(int64_t(7));
    Mgr::UpdatePbItemList({{.itemId = Named::OLD_STRAW_HAT,
                            .itemCount = 1,
                            .id = 7,
                            .eqAttr = EquipmentAttribute{.strengthenValue = 3}}});
    CHECK_EQ(held->eqAttr->strengthenValue, 3);
    CHECK_EQ(Mgr::GetPbSerIdDic().size(), size_t(1));
    Mgr::UpdatePbItemList({{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 7, .ps = true}});
    CHECK_EQ(Mgr::GetPbSerIdDic().size(), size_t(0));
    CHECK(!Mgr::GetPbItemInfo(int64_t(0)));
}

TEST("An update of the bag sends each event once, however many items it contains") {
    const Tables tables;
    struct Listener : RefTarget {
        Strings heard;
    } listener;
    const auto listen = [&](const EventId<>& event) {
        Messenger::AddListener(event,
                               Callback<>(&listener, [&listener, event] { listener.heard.push_back(event.name); }));
    };
    listen(XwMacro::CST_CHARACTER_UPDATE_RED_POINT);
    listen(XwMacro::CST_BACKPACK_ITEMS_UPDATE);
    Mgr::UpdatePbItemList({});
    CHECK_EQ(listener.heard, Strings{});
    Mgr::UpdatePbItemList({{.itemId = Named::GOLD, .itemCount = 1}, {.itemId = Named::GOLD, .itemCount = 1}});
    CHECK_EQ(listener.heard, (Strings{"CST_BACKPACK_ITEMS_UPDATE", "CST_CHARACTER_UPDATE_RED_POINT"}));
}

TEST("Items are found by id, type and creature; currencies are counted with the player's data") {
    const Tables tables;
    CHECK_EQ(Mgr::GetItemType(Named::GRASS_BELL), 3);         // the last row with this id counts
    CHECK_EQ(Mgr::GetCharacterPetId(Named::GRASS_BELL), 11);  // here the first one counts
    CHECK_EQ(Mgr::GetLocalItemIdByCardId(12), Named::GRASS_BELL);
    CHECK(!Mgr::GetLocalItemInfo(1) && Mgr::GetItemType(1) == 0 && Mgr::GetItemNameByQuality(1).empty());
    CHECK_EQ(Mgr::GetItemNameByQuality(Named::OLD_STRAW_HAT), "[7724b0]hat[-]");
    CHECK_EQ(Mgr::GetItemNameByQuality("x", 7), "x");
    CHECK(Mgr::GetItemQualityColor(6) == Color(1, 0, 0) && Mgr::GetItemQualityColor(0).a == 0);

    XwPlayer::Instance->m_gold = 70;
    XwPlayer::Instance->m_homeLandCoin = 4;
    Mgr::UpdatePbItemList({{.itemId = Named::ROOF_TILE, .itemCount = 9},
                           {.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 7},
                           {.itemId = Named::OLD_STRAW_HAT, .itemCount = 1, .id = 8}});
    CHECK(!Mgr::GetEffortValueItemMsg().empty() && Mgr::GetEffortValueItemMsg()[0]->itemCount == 0);
    CHECK_EQ(Mgr::GetBackpackItemAmount(Named::GOLD), 70);
    CHECK_EQ(Mgr::GetBackpackItemAmount(Named::ROOF_TILE), 4);
    CHECK_EQ(Mgr::GetBackpackItemAmount(Named::OLD_STRAW_HAT), 2);  // two pieces, each with its own id
    CHECK_EQ(Mgr::GetBackpackItemAmount(Named::GRASS_BELL), 0);
}

TEST("Payments change the player's items, and the client gets the changes") {
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.items = {{.itemId = Player::CRYSTAL, .itemCount = 120}};
    asker.Ask(ResetNameCS{.resetName = "小度"});  // the first change is free
    CHECK(player.info.name == "小度" && player.CountItem(Player::CRYSTAL) == 120);
    asker.Ask(ResetNameCS{.resetName = "小渡"});
    const auto change = asker.Get<UpdataItemMsgSC>();
    CHECK(change.itemList.size() == 1 && change.itemList[0].itemCount == -100 && change.itemList[0].itemRemain == 20);
    CHECK(player.info.name == "小渡" && player.CountItem(Player::CRYSTAL) == 20);
    asker.Ask(ResetNameCS{.resetName = "青禾"});
    CHECK(!asker.Refusal().empty() && player.info.name == "小渡" && player.CountItem(Player::CRYSTAL) == 20);

    player.AddItem({.itemId = 5, .itemCount = 1, .id = 77});
    player.AddItem({.itemId = 5, .itemCount = 2});
    player.AddItem({.itemId = 5, .itemCount = -2});
    CHECK(player.CountItem(5) == 1 && player.items.back().id == 77);
}

TEST("Requests with absurd amounts change nothing, and no item exceeds its maximum amount") {
    constexpr int DRAWING = 103200002;  // one costs five
    RequestTest asker;
    Player& player = asker.game.server.player;
    player.items = {{.itemId = Named::CRYSTAL_GRAIN, .itemCount = 12}, {.itemId = DRAWING, .itemCount = 5000}};
    const auto exchange = [&](int count) {
        asker.Ask(TreasureExchangeCS{.itemId = DRAWING, .count = count});
        return asker.Refusal().empty();
    };
    for (const int count : {858'993'460, 10'000, 3, 0, -3}) CHECK(!exchange(count), count);
    CHECK(player.CountItem(Named::CRYSTAL_GRAIN) == 12 && player.CountItem(DRAWING) == 5000);
    CHECK(exchange(2));
    CHECK(player.CountItem(Named::CRYSTAL_GRAIN) == 2 && player.CountItem(DRAWING) == 5002);
    for (int i = 0; i < 2; ++i) player.AddItem({.itemId = DRAWING, .itemCount = INT_MAX});
    CHECK_EQ(player.CountItem(DRAWING), 9999);
    CHECK(!exchange(-1));

    player.cards = {MakeCreature(asker.game.server, Named::LEAFWRAP, 5)};
    AddBaseStatCS training{.cardId = player.cards[0].id, .add = {{.abilityType = 1, .value = 1}}};
    training.add.push_back({.abilityType = 1, .value = INT_MAX});
    asker.Ask(training);
    CHECK(!asker.Refusal().empty() && player.cards[0].hardAbility[0].value == 0);
}

TEST("The preview of an equipment's next level lists what it adds, health first") {
    Texts::Replace("SPEED_AFFIX = pace +{0}\nHP_AFFIX = health +{0}\nDODGE_AFFIX = evasion +{0}%");
    const XwLocalEquipmentInfo info{
        .m_speed = 7, .m_dodge = 0.1f, .m_hp = 10, .m_hpUpgradeRate = 1.5f, .m_dodgeUpgradeRate = 0.025f};
    CHECK_EQ(Mgr::GetEquipmentImproveString(1, info), "health +1\nevasion +2.5%");
    CHECK_EQ(Mgr::GetEquipmentImproveString(2, info), "health +2\nevasion +2.5%");
    Texts::Replace("");
}

TEST("A chest defined by the server becomes an item; an update keeps its price") {
    const Tables tables;
    const Chest2 chest{.name = "box", .icon = 5, .description = "old", .id = 900, .chestQuality = 2, .chestPrice = 30};
    Mgr::UpdateDynamicChestList({.chest = {chest}});
    const auto item = Mgr::GetLocalItemInfo(900);
    CHECK_EQ(*item, (XwLocalItemInfo{.m_id = 900,
                                     .m_type = 1200,
                                     .m_name = "box",
                                     .m_desc = "old",
                                     .m_iconName = 5,
                                     .m_qulity = 2,
                                     .m_sellPrice = 30}));
    Mgr::UpdateDynamicChestList({.chest = {{.dropItem = {{.itemId = Named::OLD_STRAW_HAT, .itemCount = 1}},
                                            .name = "crate",
                                            .icon = 6,
                                            .description = "new",
                                            .id = 900,
                                            .chestQuality = 3,
                                            .chestPrice = 99}}});
    CHECK_EQ(*item, (XwLocalItemInfo{.m_id = 900,
                                     .m_type = 1200,
                                     .m_name = "crate",
                                     .m_desc = "new",
                                     .m_iconName = 6,
                                     .m_qulity = 3,
                                     .m_sellPrice = 30}));
    CHECK_EQ(Mgr::GetDynamicChestInfo(900)->dropItem.size(), size_t(1));
}

TEST("An item slot follows the owned amount, unless the window has set its own text") {
    TestWindow w("");
    Mgr::ClearPbItemList();
    Mgr::UpdatePbItemList({{.itemId = Named::GRASS_BELL, .itemCount = 5}});
    const auto slot = XwUIItemBaseSlot::Create({.itemId = Named::GRASS_BELL, .itemCount = 1}, w.root);
    const auto amount = [&] { return slot->GetIconSetCS()->m_amountLabel->GetText(); };
    const auto use = [](int count) { Mgr::UpdatePbItemList({{.itemId = Named::GRASS_BELL, .itemCount = -count}}); };
    use(1);
    CHECK_EQ(amount(), "1");
    slot->Create(Mgr::GetPbItemInfo(Named::GRASS_BELL));
    CHECK_EQ(amount(), "4");
    use(1);
    CHECK_EQ(amount(), "3");
    slot->SetAmountLabelText("3/7");
    use(1);
    CHECK_EQ(amount(), "3/7");
    slot->Create(Mgr::GetPbItemInfo(Named::GRASS_BELL));
    use(2);
    CHECK_EQ(amount(), "0");
    slot->Create(1);  // an unknown item changes nothing
    CHECK_EQ(slot->GetItemSerId(), Named::GRASS_BELL);
    slot->Clear();
    CHECK(slot->IsEmpty() && slot->GetItemSerId() == -1 && slot->GetItemAmount() == 0 && slot->GetItemQuality() == -1);
    Singletons::DestroyAll();
}

TEST("Only one slot of a window is selected, while reward slots are ticked independently") {
    TestWindow w("");
    const auto a = XwUIItemBaseSlot::Create({.itemId = Named::GRASS_BELL}, w.root),
               b = XwUIItemBaseSlot::Create({.itemId = Named::OLD_STRAW_HAT}, w.root);
    const auto selected = [](const auto& slot) { return slot->GetObject().FindDeep("SelectedSprite")->IsSelfActive(); };
    a->Select();
    a->Select();
    b->Select();
    CHECK(!selected(a) && selected(b));
    const Ref<Object> above = Object::Create("above");
    XwUIItemBaseSlot::Create({.itemId = Named::GRASS_BELL}, above)->Select();
    CHECK(selected(b), "chosen in another window");
    Destroy(above);

    struct Listener : RefTarget {
        Strings heard;
        void Hear(XwUIItemRewardSlot& slot, bool on) {
            heard.push_back(std::to_string(slot.m_slotIndex) + (on ? "+" : "-"));
        }
    } listener;
    Messenger::AddListener(XwMacro::CST_BACKPACK_REWARD_ITEM_ON_CHECK, &listener, &Listener::Hear);
    const auto reward = XwUIItemRewardSlot::Create({.itemId = Named::OLD_STRAW_HAT, .itemCount = 1}, 3, w.root);
    reward->GetObject().SetLocalPosition({200, 0, 0});
    w.Frames();
    w.Tap({200, 0});
    w.Tap({200, 0});
    w.Tap({200, 0});
    CHECK_EQ(listener.heard, (Strings{"3+", "3-", "3+"}));
    reward->ResetCheckBox();
    CHECK(!reward->IsOnCheck() && listener.heard.size() == 3);
}
