// The mall, the shops and the summon hall.
#include "LotteryResultStyle.h"
#include "Named.h"
#include "ProtocolId.h"
#include "Show.h"
#include "Showcase.h"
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
#include "summons_and_draws.h"
#include "vip.h"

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

SHOWCASE("mall", "dewdrops for money, each heap double the first time") {
    Enter(show, 12);
    show.Open("XwShop");
}
SHOWCASE("mall-cards", "month cards: one runs, one is about to end") {
    MallInfoSC& mall = show.player.Get<MallInfoSC>();
    mall.monthcard = 12, mall.vipmonthcard = 1;
    Enter(show, 30);
    OpenMall(show, XwShop::MONTH_CARDS);
}
SHOWCASE("mall-gold", "gold for dewdrops") {
    Enter(show, 12);
    OpenMall(show, XwShop::GOLD);
}
SHOWCASE("mall-guests", "what a regular guest of level 2 gets, and the bag for it") {
    show.player.Get<GetVipInfoSC>() = {.vipLv = 2, .vipNeedCrystal = 380, .totalNeedCrystal = 1000};
    Enter(show, 12, 2);
    OpenMall(show, XwShop::GUESTS);
}
SHOWCASE("buy-gold", "gold, so often a day") {
    Enter(show, 12);
    XwBuyGoldWindow::Create();
}
SHOWCASE("buy-power", "action points") {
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
SHOWCASE("store", "the traveller's shop, goods by the piece") { OpenStore(show, &XwRiskerShopWindow::Create); }
SHOWCASE("store-arena", "the arena's shop, with new goods every few hours") {
    OpenStore(show, &XwRiskerShopWindow::CreateArenaShop);
}
SHOWCASE("store-tiles", "the shop that takes tiles") { OpenStore(show, &XwRiskerShopWindow::CreateGxShopShop); }
SHOWCASE("store-sold-out", "what is left when one thing is gone and another is for better guests") {
    ArenaShopSC shop{.refreshTimes = 2, .remainingRefreshTime = 7260};
    shop.itmes = {
        {.id = 1, .itemId = Named::COPPER_BELL, .num = 0, .price = 20, .discountPrice = 20},
        {.id = 2, .itemId = Named::RED_CORD, .num = 1, .price = 300, .discountPrice = 240, .vipLevelRequire = 3}};
    Enter(show, 30, 1);
    show.server.NextReply(shop, ProtocolId::E_GET_HONOR_SHOP_MSG_1608);
    XwRiskerShopWindow::CreateArenaShop();
    show.Settle();
}
SHOWCASE("pedlar", "the travelling shop, an hour before it goes") {
    Enter(show, 30);
    show.player.Push(GetBlackMarketStateSC{3600});
    show.Poll();
    XwMysticalShopPanel::Create();
    show.Settle();
}
SHOWCASE("lamp-shop", "goods behind locks, and the wheel") {
    Enter(show, 30);
    XwMiracleStoreWindow::MiracleStoreCreat();
    show.Settle();
}

// ---- Summoning

SHOWCASE("summon", "two bells: the first ring is free") {
    Enter(show, 20);
    show.Open("XwLightTemple");
}
SHOWCASE("summon-limited", "with a rare guest, a discount and a ticket") {
    show.player.Get<SummonTimeLimitInfoSC>().remainTime = 5000;
    show.player.Get<SummonActivityInfoSC>() = {
        .goldTenTimesDiscount = 80, .banners = {"", "VNP_Monster_1101_00"}, .notice = "会打伞的那只今天也在。"};
    show.player.AddItem({.itemId = Named::SUMMON_TICKET, .itemCount = 3});
    Enter(show, 20);
    show.Open("XwLightTemple");
}
SHOWCASE("summon-things", "three bells that bring things") {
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
SHOWCASE("summon-points", "what the points of many summons buy") { OpenPoints(show, XwLightTemple::POINTS); }
SHOWCASE("summon-points-amount", "how many of it") {
    OpenPoints(show, XwLightTemple::POINTS);
    show.TapAt("Goods(Clone)");
}
SHOWCASE("summon-guests", "the bell that only regular guests find") {
    Enter(show, 20, 2);
    XwLightTemple::Open(XwLightTemple::GUESTS);
    show.Settle();
}
SHOWCASE("summon-creature", "who comes for points") { OpenPoints(show, XwLightTemple::CREATURE); }
SHOWCASE("light-tower", "one of the lamps burns") {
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
SHOWCASE("summon-bell", "the bell rings") { Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 0); }
SHOWCASE("summon-one", "somebody has come") {
    show.server.NextReply(SummonHeroSC{.lottery = LotteryMsg{.cardId = Named::CONE_FOX}, .operationId = 1},
                          ProtocolId::E_RECHARGE_HERO_ONE_MSG_7201);
    Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 3);
}
SHOWCASE("summon-thing", "something has come") {
    show.server.NextReply(
        SummonHeroSC{.lottery = LotteryMsg{.itemId = Named::DEWBERRY_JUICE, .count = 2}, .operationId = 1},
        ProtocolId::E_RECHARGE_HERO_ONE_MSG_7201);
    Summon(show, LotteryResultStyle::SHOW_GOLD_ONE, 3);
}
SHOWCASE("summon-ten", "ten at once") { Summon(show, LotteryResultStyle::SHOW_DIAMOND_TEN, 3); }
SHOWCASE("species", "a species to look at") {
    Enter(show, 20);
    XwPetShow::ShowSpecies(Named::CONE_FOX);
}
