// Items: their slots, the bag with its dialogs, chests, and stones.
#include "Creatures.h"
#include "KitWidgets.h"
#include "SampleItems.h"
#include "Show.h"
#include "Showcase.h"
#include "XwBackpackWindow.h"
#include "XwBoxShow.h"
#include "XwBuyPropWindow.h"
#include "XwCharacterWindow.h"
#include "XwChestPanel.h"
#include "XwChooseEquipmentWindow.h"
#include "XwConsumeQueryWindow.h"
#include "XwDynamicChestViewWindow.h"
#include "XwFunctionOpenWindow.h"
#include "XwGainAndComposeWindow.h"
#include "XwItemDataMgr.h"
#include "XwItemShortcutShowWindow.h"
#include "XwPetStoneWindows.h"
#include "XwTeamsData.h"
#include "XwUIBackUseItemWindow.h"
#include "XwUIItemRewardSlot.h"
#include "creature_growth_tables.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "named_shops.h"

namespace {

XwUIItemBaseSlot& Add(const Ref<KitGrid>& grid, const std::string& caption,
                      const std::string& kind = "Windows/XwItemIcon") {
    const Ref<Object> cell = grid->AddRow("Showcase/CreatureCell");
    cell->GetBelow<KitLabel>()->SetText(caption);
    return *Make(kind, cell)->Get<XwUIItemBaseSlot>();
}

// Adds a kind of item that the config tables don't have yet.
XwUIItemBaseSlot& AddMadeUp(const Ref<KitGrid>& grid, const std::string& caption, const XwLocalItemInfo& item) {
    XwUIItemBaseSlot& slot = Add(grid, caption);
    slot.Create(item.m_id);
    XwUIItemBaseItem shown = slot.GetItem();
    shown.m_localItem = &item;
    slot.GetIconSetCS()->SetInfo(shown);
    return slot;
}

}  // namespace

SHOWCASE("item-slots", "item slots of all kinds and in all states") {
    const Ref<KitGrid> grid = show.Window("Showcase/Items")->GetBelow<KitGrid>();
    Add(grid, "一个数").Create({.itemId = Named::GRASS_BELL, .itemCount = 12});
    Add(grid, "很多钱").Create({.itemId = Named::GOLD, .itemCount = 123456789});
    Add(grid, "光是东西").Create(Named::HEART_BELL);
    XwUIItemBaseSlot& price = Add(grid, "不够");
    price.Create(Named::DEWBERRY_JUICE);
    price.SetAmountLabelText("[ff6a5a]1[-]/3");
    price.GreyIconSet(true);
    XwUIItemBaseSlot& named = Add(grid, "");
    named.Create({.itemId = Named::RED_CORD, .itemCount = 1});
    named.HideNameLabel(false);
    XwUIItemBaseSlot& fresh = Add(grid, "新来的");
    fresh.Create({.itemId = Named::DEWBERRY_JUICE, .itemCount = 3});
    fresh.HideIsNewSprite(false);
    XwUIItemBaseSlot& chosen = Add(grid, "看着的");
    chosen.Create({.itemId = Named::DEWBERRY_JUICE, .itemCount = 3});
    chosen.Select();

    Add(grid, "空的");
    Add(grid, "锁着的").SetMaskSprite("lock");
    XwUIItemBaseSlot& gray = Add(grid, "灰的");
    gray.Create({.itemId = Named::HEART_BELL, .itemCount = 1});
    gray.SetIconToBW(true);
    XwUIItemBaseSlot& reward = Add(grid, "挑中的", "Backpack/UIItemRewardSlot");
    reward.Create({.itemId = Named::RED_CORD, .itemCount = 1});
    KitBox::On(reward.GetObject()).Click();

    static XwLocalItemInfo piece = *XwItemDataMgr::GetLocalItemInfo(Named::HEART_BELL), worn = piece;
    piece.m_isPiece = true;
    AddMadeUp(grid, "碎片", piece);
    worn = *XwItemDataMgr::GetLocalItemInfo(Named::RED_CORD);
    worn.m_equipEffectInfo->m_strengtheningGrade = 3;
    worn.m_equipmentStar = 4;
    AddMadeUp(grid, "练过的", worn);
    XwUIItemBaseSlot& gift = Add(grid, "礼物");
    gift.Create({.itemId = Named::RED_CORD, .itemCount = 1});
    gift.GetIconSetCS()->StartEffect(gift.GetItem());
    grid->Layout();
}

SHOWCASE("items", "a list of items of all kinds") {
    OwnItems();
    const Ref<KitGrid> grid = show.Window("Showcase/Bag")->GetBelow<KitGrid>();
    grid->Fill<XwUIItemBaseSlot>("Windows/XwItemIcon", XwItemDataMgr::GetPbItemList(),
                                 [](XwUIItemBaseSlot& slot, const ItemPtr& item) {
                                     slot.Create(item);
                                     slot.HideNameLabel(false);
                                 });
}

SHOWCASE("feature-opened", "the announcement of a new feature") { XwFunctionOpenWindow::Create({13}); }
SHOWCASE("features-opened", "the announcement of several features, after the player had left before the first one") {
    XwFunctionOpenWindow::Create({9, 2, 3, 4, 15, 17, 7});
}

// ---- The bag and its dialogs

namespace {

void FillBag(Show& show, int kinds) {
    for (const XwLocalItemInfo& item : XwItemDataMgr::GetLocalItemList())
        if (item.m_type != XwItem::ItemType::E_CURRENCY && item.m_type != XwItem::ItemType::E_CARD && kinds-- > 0)
            show.player.AddItem({.itemId = item.m_id, .itemCount = 1 + kinds * 37 % 130});
    XwItemDataMgr::ClearPbItemList();
    show.LogIn();
}

void OwnTeam(Show& show) {
    std::string team;
    for (const SpeciesId species :
         {Named::LEAFWRAP, Named::SAILEAR, Named::RINGSTONE, Named::BURRBALL, Named::GAUZEBALL, Named::FINCH}) {
        Card card = MakeCreature(show.server, species, 12);
        const int hurt = int(show.player.cards.size());
        card.hp = card.hp * (5 - hurt) / 5;
        if (hurt == 2) card.buff.push_back({.buffId = 3001});
        for (Skill& skill : card.skills) skill.pp /= 1 + hurt;
        team += (team.empty() ? "" : ",") + std::to_string(card.id);
        show.player.cards.push_back(card);
    }
    show.player.formations = {{.type = TeamType::E_TYPE_PVE, .info = team}};
    FillBag(show, 120);
}

void OwnChest(Show& show, int chest) {
    show.player.AddItem({.itemId = chest, .itemCount = 5});
    XwItemDataMgr::ClearPbItemList();
    show.LogIn();
}

}  // namespace

SHOWCASE("bag", "a full bag with new items") {
    FillBag(show, 100);
    XwBackpackWindow::Create();
}
SHOWCASE("bag-bells", "the bells in the bag; the third one is selected") {
    FillBag(show, 100);
    XwBackpackWindow::Create();
    show.Frames();
    show.TapText("BACKPACK_TAB_BELLS");
}
SHOWCASE("bag-sources", "the sources of a bell") {
    FillBag(show, 3);
    XwBackpackWindow::Create();
    show.Frames();
    show.TapText("BACKPACK_SOURCE");
}
SHOWCASE("bag-sell", "choosing how many items to sell") {
    FillBag(show, 12);
    XwBackpackWindow::Create();
    show.Frames();
    show.TapText("BACKPACK_SELL");
}
SHOWCASE("bag-use", "choosing the creature that gets medicine: hurt, ill, healthy, asleep") {
    OwnTeam(show);
    XwUIBackUseItemWindow::Create(XwItemDataMgr::GetPbItemInfo(Named::DEWBERRY_JUICE));
}
SHOWCASE("bag-feed", "choosing the creature that gets food, with the experience missing to the next level") {
    OwnTeam(show);
    show.player.AddItem({.itemId = Named::MEAT_BUN, .itemCount = 3});
    show.player.cards[0].exp = 100;
    show.LogIn();
    XwUIBackUseItemWindow::Create(XwItemDataMgr::GetPbItemInfo(Named::MEAT_BUN));
}
SHOWCASE("bag-feed-nobody", "food in the bag of a player who has no creature yet") {
    OwnChest(show, Named::BEAN_BUN);
    XwUIBackUseItemWindow::Create(XwItemDataMgr::GetPbItemInfo(Named::BEAN_BUN));
}
SHOWCASE("bag-use-move", "choosing the move whose uses an item restores") {
    OwnTeam(show);
    XwUIBackUseItemWindow::Create(XwItemDataMgr::GetPbItemInfo(Named::MALT_SUGAR));
    show.Frames();
    KitBox::On(show.Find("Team/*")[0]).Click();
}
SHOWCASE("bag-wear", "choosing the creature that carries an item; the first one already carries a hat") {
    OwnTeam(show);
    show.player.cards[0].equipments = {{.itemId = Named::OLD_STRAW_HAT, .pos = 2}};
    OwnChest(show, Named::RED_CORD);
    XwUIBackUseItemWindow::Create(XwItemDataMgr::GetPbItemInfo(Named::RED_CORD));
}
SHOWCASE("item-tip", "the tooltip of an item") {
    FillBag(show, 100);
    XwBackpackWindow::Create();
    show.Frames();
    XwItemShortcutShowWindow::Create(Named::DEWBERRY_JUICE, show.Find("Rows/*/*")[11]);
}
SHOWCASE("item-compose", "the sources and the recipe of a bell") {
    FillBag(show, 100);
    XwGainAndComposeWindow::Create(Named::SILVER_BELL, GainAndComposeType::ThroughType);
}
SHOWCASE("item-sources", "the sources of a fruit") {
    XwGainAndComposeWindow::Create(Named::MULBERRY, GainAndComposeType::GainItem);
}
SHOWCASE("item-chests", "the player's chests that may contain a fruit") {
    OwnChest(show, Named::MAIL_PACK);
    XwChestPanel::ShowChestsWith(Named::MULBERRY);
}
SHOWCASE("chest-choose", "a chest from which the player chooses two items") {
    OwnChest(show, Named::SPRING_BASKET);
    XwDynamicChestViewWindow::Create(Named::SPRING_BASKET);
    show.Frames();
    for (const int i : {1, 4}) KitBox::On(show.Find("Things/*")[size_t(i)]).Click();
}
SHOWCASE("chest-look", "the possible contents of a chest") {
    OwnChest(show, Named::MUDDLED_BAG);
    XwBoxShow::Create(Named::MUDDLED_BAG);
}
SHOWCASE("chest-opened", "the contents of an opened chest") {
    OwnChest(show, Named::MUDDLED_BAG);
    XwDynamicChestViewWindow::Create(Named::MUDDLED_BAG);
    show.Frames();
    show.TapText("OPEN");
}
SHOWCASE("item-buy", "choosing how many tickets to buy") { XwBuyPropWindow::CreateWin(Named::ZONE_TICKET, {}); }
SHOWCASE("item-consume", "the question before an item is spent, with the price") {
    XwConsumeQueryWindow::Create("真的要解开第二种脾气吗？解开了就绑不回去。", {}, {},
                                 {.mCostItemList = {{.mItemId = Named::DEWBERRY_JUICE, .mNum = 3},
                                                    {.mItemId = Named::SILVER_BELL, .mNum = 10}}});
}
SHOWCASE("wear-carried", "choosing an item for a creature to carry") {
    OwnTeam(show);
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {},
                                    XwTeamsData::GetPveTeamCardList().at(0));
    show.Frames();
    KitBox::On(show.Find("Items/*")[2]).Click();
}
SHOWCASE("wear-exchange", "replacing the item that a creature carries, with the change of its stats") {
    OwnTeam(show);
    show.player.cards[0].equipments = {{.itemId = 100601002, .pos = 2}};
    show.LogIn();
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_CARRY_ITEM, {}, {},
                                    XwTeamsData::GetPveTeamCardList().at(0));
    show.Frames();
    KitBox::On(show.Find("Items/*")[2]).Click();
    show.TapText("WEAR_IT");
}
SHOWCASE("wear-nothing", "choosing a fruit to wear while the bag has none") {
    OwnTeam(show);
    XwItemDataMgr::ClearPbItemList();
    XwChooseEquipmentWindow::Create(XwChooseEquipmentWindow::E_FRUIT, {}, {}, XwTeamsData::GetPveTeamCardList().at(0));
}

// ---- Stones

static void OwnStones(Show& show) {
    show.player.info.level = 40;
    OwnTeam(show);
    for (const int stone : {Named::RED_PEBBLE, Named::RED_PEBBLE, Named::GREEN_PEBBLE, Named::GREEN_JADE,
                            Named::YELLOW_PEBBLE, Named::YELLOW_PEBBLE, Named::RED_PEBBLE})
        show.player.AddItem({.itemId = stone, .itemCount = 1, .id = show.server.NewId()});
    show.player.AddItem({.itemId = Named::WAKING_STONE,
                         .itemCount = 1,
                         .id = show.server.NewId(),
                         .stone = PstoneAttribute{.level = 1}});
    show.player.cards[0].pStones = {{.index = 0, .itemid = Named::WAKING_STONE, .lv = 2},
                                    {.index = 1, .itemid = Named::RED_PEBBLE},
                                    {.index = 2, .itemid = Named::RED_PEBBLE},
                                    {.index = 4, .itemid = Named::GREEN_JADE}};
    XwItemDataMgr::ClearPbItemList();
    show.LogIn();
}
SHOWCASE("stones", "the stones that a creature wears; one of three set effects is active") {
    OwnStones(show);
    XwCharacterWindow::Create();
    show.Frames();
    show.TapText("CREATURE_MORE");
    show.TapAt("Stones");
}
SHOWCASE("stones-set", "choosing a stone to wear") {
    OwnStones(show);
    XwPetStoneAddItemPanel::Create(XwTeamsData::GetPveTeamCardList().at(0), 3);
    show.Frames();
    KitBox::On(show.Find("Items/*")[0]).Click();
}
SHOWCASE("stones-melt", "melting stones; two of five are chosen") {
    OwnStones(show);
    XwPetStoneSmeltPanel::Create();
    show.Frames();
    for (const size_t i : {0, 2}) KitBox::On(show.Find("Stones/*")[i]).Click();
}
SHOWCASE("stones-grind", "upgrading a stone: the next level and its price") {
    OwnStones(show);
    XwPetStoneStrengthenPanel::Create();
}
