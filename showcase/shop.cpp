// The mall, the shops and the summon hall.
#include "Buying.h"
#include "HttpMgr.h"
#include "LotteryResultStyle.h"
#include "Show.h"
#include "Showcase.h"
#include "Spending.h"
#include "Touch.h"
#include "XwBuyGoldWindow.h"
#include "XwLightTemple.h"
#include "XwLightTempleMgr.h"
#include "XwMiracleStoreWindow.h"
#include "XwMysticalShopPanel.h"
#include "XwPetShow.h"
#include "XwRiskerShopWindow.h"
#include "XwShop.h"
#include "XwUISystem.h"
#include "item_shops.h"
#include "mall_catalogue.h"
#include "named_creatures.h"
#include "named_currencies.h"
#include "named_items.h"
#include "summon_hall.h"

namespace {

void Enter(Show& show, int level, int vipLv = 0) {
    show.player.info.level = level;
    show.player.vipLv = vipLv;
    show.player.AddItem({.itemId = Named::DEW, .itemCount = 3000});
    show.player.AddItem({.itemId = Named::GOLD, .itemCount = 50000});
    show.LogIn();
}
void OpenMall(Show& show, XwShop::Page page) {
    XwShop::Open(page);
    show.Settle();
}

}  // namespace

// ---- The mall

SHOWCASE("mall", "the mall: dew for real money, double at the first purchase") {
    OpenPayments(show);
    Enter(show, 12);
    show.Open("XwShop");
}
SHOWCASE("mall-without-dew", "the mall: where players find dew while none is sold") {
    Enter(show, 12);
    OpenMall(show, XwShop::DEW);
}
SHOWCASE("mall-cards", "the mall: month cards; one is active, one is about to expire") {
    OpenPayments(show);
    MallInfoSC& mall = show.player.Get<MallInfoSC>();
    mall.monthcard = 12;
    mall.vipmonthcard = 1;
    Enter(show, 30);
    OpenMall(show, XwShop::MONTH_CARDS);
}
SHOWCASE("mall-gold", "the mall: gold for dew") {
    Enter(show, 12);
    OpenMall(show, XwShop::GOLD);
}
SHOWCASE("mall-guests", "the mall: the privileges and the pack of VIP level 2") {
    show.player.Get<Spending>().allDiamonds = 2620;
    Enter(show, 12, 2);
    OpenMall(show, XwShop::VIP);
}
SHOWCASE("buy-gold", "buying gold, with a daily limit") {
    Enter(show, 12);
    XwBuyGoldWindow::Create();
}
SHOWCASE("buy-power", "buying action points") {
    Enter(show, 12);
    XwBuyGoldWindow::ShowQueryWindow({});
    show.Settle();
}

// ---- Shops of items

static void OpenStore(Show& show, void (*open)()) {
    for (const int currency :
         {Named::ARENA_PASS, Named::SPARRING_TOKEN, Named::BELL_CHIPS, Named::ROOF_TILE, Named::ZONE_BEAN})
        show.player.AddItem({.itemId = currency, .itemCount = 260});
    Enter(show, 30, 1);
    open();
    show.Settle();
}
SHOWCASE("store", "the traveller's shop") { OpenStore(show, &XwRiskerShopWindow::Create); }
SHOWCASE("store-arena", "the arena's shop, with new goods every few hours") {
    OpenStore(show, &XwRiskerShopWindow::CreateArenaShop);
}
SHOWCASE("store-tiles", "the shop whose currency is tiles") { OpenStore(show, &XwRiskerShopWindow::CreateGxShopShop); }
SHOWCASE("store-sold-out", "a shop with a sold-out article and one that needs a higher VIP level") {
    ArenaShopSC shop{.refreshTimes = 2, .remainingRefreshTime = 7260};
    shop.itmes = {
        {.id = 1, .itemId = Named::COPPER_BELL, .num = 0, .price = 20, .discountPrice = 20},
        {.id = 2, .itemId = Named::RED_CORD, .num = 1, .price = 300, .discountPrice = 240, .vipLevelRequire = 3}};
    Enter(show, 30, 1);
    show.server.NextReply(shop, ArenaShopCS::MESSAGE);
    XwRiskerShopWindow::CreateArenaShop();
    show.Settle();
}
SHOWCASE("pedlar", "the travelling shop, an hour before it leaves") {
    Enter(show, 30);
    show.player.Push(GetBlackMarketStateSC{3600});
    show.Poll();
    XwMysticalShopPanel::Create();
    show.Settle();
}
SHOWCASE("lamp-shop", "the lamp shop: goods of higher shop levels, and the lucky wheel") {
    Enter(show, 30);
    HttpMgr::HttpCmdRequest(MiracleShopInfoCS{});
    show.Settle();
    HttpMgr::HttpCmdRequest(MiracleShopBuyItemCS{.itemId = Named::MEAT_BUN, .index = 1});
    show.Settle();
    show.Wait(4);  // until the message about it is gone
    XwMiracleStoreWindow::MiracleStoreCreat();
    show.Settle();
}

// ---- Summoning

SHOWCASE("summon", "the summon hall; the first summon is free") {
    Enter(show, 20);
    show.Open("XwLightTemple");
}
SHOWCASE("summon-all", "all creatures that the bell for dew brings, and the days of the rare guests") {
    Enter(show, 20);
    show.Open("XwLightTemple");
    show.TapAt("Right/All");
}
SHOWCASE("summon-limited", "the summon hall with a limited creature, a discount and a ticket") {
    show.player.Get<SummonTimeLimitInfoSC>().remainTime = 5000;
    show.player.Get<SummonActivityInfoSC>() = {
        .goldTenTimesDiscount = 80, .banners = {"", "VNP_Monster_1101_00"}, .notice = "会打伞的那只今天也在。"};
    show.player.AddItem({.itemId = Named::SUMMON_TICKET, .itemCount = 3});
    Enter(show, 20);
    show.Open("XwLightTemple");
}
SHOWCASE("summon-things", "the summon hall: three bells that bring items") {
    Enter(show, 45);
    show.Open("XwLightTemple");
    show.TapText("SUMMON_THINGS");
}
static void OpenPoints(Show& show, XwLightTemple::Page page) {
    show.player.AddItem({.itemId = Named::SUMMON_POINTS, .itemCount = 120});
    Enter(show, 20);
    XwLightTemple::Open(page);
    show.Settle();
}
SHOWCASE("summon-points", "the shop whose currency is summon points") { OpenPoints(show, XwLightTemple::POINTS); }
SHOWCASE("summon-points-amount", "choosing how many to buy for summon points") {
    OpenPoints(show, XwLightTemple::POINTS);
    show.TapAt("Goods(Clone)");
}
SHOWCASE("summon-guests", "the summon hall: the bell for VIPs") {
    Enter(show, 20, 2);
    XwLightTemple::Open(XwLightTemple::VIP);
    show.Settle();
}
SHOWCASE("summon-creature", "the creature that can be bought for summon points") {
    OpenPoints(show, XwLightTemple::CREATURE);
}
SHOWCASE("light-tower", "the lamps at the long stairs; one is lit") {
    Enter(show, 30);
    show.Open("XwLightTower");
    show.TapText("LIGHTTOWER_LAMP_3");
    show.TapText("LIGHTTOWER_PUT");
}
static void Summon(Show& show, LotteryResultStyle style, float seconds) {
    Enter(show, 20);
    XwUISystem::Mgr<XwLightTempleMgr>().Summon(style);
    show.Settle();
    show.Wait(seconds);
}
SHOWCASE("summon-bell", "the animation of a summon") { Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 0); }
SHOWCASE("summon-one", "a summoned creature") {
    show.server.NextReply(SummonHeroSC{.lottery = LotteryMsg{.cardId = Named::CONE_FOX}, .operationId = 1},
                          SummonHeroCS::MESSAGE);
    Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 3);
}
SHOWCASE("summon-thing", "a summoned item") {
    show.server.NextReply(
        SummonHeroSC{.lottery = LotteryMsg{.itemId = Named::DEWBERRY_JUICE, .count = 2}, .operationId = 1},
        SummonHeroCS::MESSAGE);
    Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 3);
}
SHOWCASE("summon-ten", "ten summons at once, and the best result, which comes in addition") {
    Summon(show, LotteryResultStyle::SHOW_DIAMOND_TEN, 0);
    if (show.ShowsText("CONFIRM")) show.TapText("CONFIRM");  // not asked if the player has tickets
    // Skips the introductions of new species.
    for (; !show.Visible("Results"); show.Wait(0.5f)) Touch::Tap({400, 300});
    show.Wait(1);
}
SHOWCASE("species", "the details of a species") {
    Enter(show, 20);
    XwPetShow::ShowSpecies(Named::CONE_FOX);
}
