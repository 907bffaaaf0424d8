// The treasure hunt: a bean leads to a place with a chest, a fight or a trader. Five finds make a box.
#include "Battles.h"
#include "Drops.h"
#include "Limits.h"
#include "Privileges.h"
#include "RandomStream.h"
#include "Router.h"
#include "Shops.h"
#include "Tables.h"
#include "World.h"
#include "named_items.h"
#include "pets_root.h"
#include "scene_root.h"
#include "send_task_root.h"
#include "treasure_hunt.h"
#include "treasure_hunt_tables.h"

namespace {

struct Treasure {
    int event = 0, point = 0;   // 0 if there is no hunt
    std::map<int, int> trader;  // pieces that the latest trader has left, by item
    int bean = 0;               // item that began the hunt
    bool isQuick = false;       // the player has paid for the quick way there
    int found = 0;              // finds towards the next box
    int today = 0;              // hunts begun today
    SAVED("treasure", event, point, trader, bean, isQuick, found, today)
};
enum Kind { CHEST = 1, BATTLE, SHOP };  // what waits at the place
constexpr int TRADER_SHOP = 12;
constexpr int BOX_DROP_LIST = 650441, CHEST_DROP_LIST = 650443;
constexpr int BETTER_BEAN_DROPS = 3;  // a chest found with a better bean holds as much as three
constexpr int LEVELS_PER_DROP = 25;   // for each 25 levels, a creature guards as much as one chest holds

const XwLocalTreasureCntx& Rules() { return *GetTable<XwLocalSceneInfo>("scene").m_treasureCntx; }
int GetQuickPrice(int bean) {
    const auto& maps = Rules().m_mapItemInfoList;
    const auto map = std::ranges::find(maps, bean, &XwLocalTreasureCntx::MapItemInfo::m_itemId);
    return map == maps.end() ? 0 : map->m_oneKeyCost;
}

// The level of the creature that sleeps there; 0 if there is none.
int GetSleeperLevel(const XwLocalTreasureCntx::EventInfo& event) {
    const auto& enemies = GetTable<XwLocalCharacterList>("pets").m_enemyList;
    const auto enemy = FindRow(enemies, &XwLocalEnemyInfo::m_id, event.m_enemyId);
    return event.m_eventType == BATTLE && enemy ? int(enemy->m_lv) : 0;
}
// What can happen to a player of this level. Of the creatures, these are the strongest four up to the player's level.
rec::List<XwLocalTreasureCntx::EventInfo> GetEvents(int playerLevel) {
    constexpr size_t SLEEPERS = 4;
    auto events = Rules().m_eventInfoList;
    std::erase_if(events, [=](const auto& event) { return GetSleeperLevel(event) > playerLevel; });
    std::vector<int> levels;
    for (const auto& event : events) levels.push_back(GetSleeperLevel(event));
    std::ranges::sort(levels, std::greater());
    std::erase_if(events, [&](const auto& event) {
        return event.m_eventType == BATTLE && GetSleeperLevel(event) < levels.at(SLEEPERS - 1);
    });
    return events;
}

TreasureInfo Describe(Session& session) {
    const Treasure& hunt = session.player.Get<Treasure>();
    TreasureInfo info{
        .processNum = hunt.found, .todayNum = hunt.today, .itemMsg = RollDrop(session.server, BOX_DROP_LIST)};
    if (hunt.point)
        info.useTreasureInfoSC = UseTreasureInfoSC{.eventId = hunt.event,
                                                   .treasurePointPosId = hunt.point,
                                                   .isOneKey = hunt.isQuick,
                                                   .oneKeyCost = GetQuickPrice(hunt.bean)};
    return info;
}

void Begin(Session& session, const UseTreasureInfoCS& request) {
    Treasure& hunt = session.player.Get<Treasure>();
    if (hunt.point) return session.Error("上一处还没挖呢。");
    if (hunt.found >= Limits::FINDS_PER_BOX) return session.Error("先把攒出来的匣子开了。");
    if (hunt.today >= GetPrivileges(session.player).m_treasureTime) return session.Error("今天挖够了，地也要歇。");
    if (!GetQuickPrice(request.itemId)) return session.Error("这个不指路。");
    std::vector<int> places;
    for (const auto& place : Rules().m_areaInfoList)
        if (IsOpen(session.player, place.m_mapId)) places.push_back(place.m_pointId);
    if (places.empty()) return session.Error("豆子不动。你还没出过镇子。");
    if (!session.Pay(request.itemId, 1)) return;
    RandomStream& dice = GetDice(session.server);
    auto events = GetEvents(session.player.info.level);
    if (request.itemId != Named::TREASURE_BEAN)  // better beans were made of several; only chests give more for them
        std::erase_if(events, [](const auto& event) { return event.m_eventType != CHEST; });
    ++hunt.today;
    hunt.bean = request.itemId;
    hunt.isQuick = false;
    hunt.event = events[size_t(dice.Range(0, int(events.size())))].m_eventId;
    hunt.point = places.at(size_t(dice.Range(0, int(places.size()))));
    session.Reply(*Describe(session).useTreasureInfoSC);
}

void Dig(Session& session) {
    Treasure& hunt = session.player.Get<Treasure>();
    const auto& fields = Rules().m_areaInfoList;
    const auto field = std::ranges::find(fields, hunt.point, &XwLocalTreasureCntx::AreaInfo::m_pointId);
    if (field == fields.end() || field->m_mapId != session.player.Get<World>().area)
        return session.Error("土是松的，下面没东西。");
    const auto& events = Rules().m_eventInfoList;
    const auto waits = std::ranges::find(events, hunt.event, &XwLocalTreasureCntx::EventInfo::m_eventId);
    const int kind = waits == events.end() ? int(CHEST) : int(waits->m_eventType);
    TreasureEventSC event;
    const auto roll = [&](int times) {
        rec::List<ItemMsg> found;
        while (times-- > 0) AddItems(found, RollDrop(session.server, CHEST_DROP_LIST));
        return found;
    };
    if (kind == CHEST) session.Give(roll(hunt.bean == Named::TREASURE_BEAN ? 1 : BETTER_BEAN_DROPS));
    if (kind == BATTLE)
        BeginBattle(session.player, {.kind = XwInstanceType::E_TREASURE_BATTLE,
                                     .opponent = hunt.point,
                                     .reward = roll(GetSleeperLevel(*waits) / LEVELS_PER_DROP)});
    if (kind == SHOP)
        for (const Shop::Ware& ware : GetShop(TRADER_SHOP).wares) {
            hunt.trader[ware.itemId] = ware.count;
            event.items.push_back(ShowWare(session, ware));
        }
    hunt.event = hunt.point = 0;
    hunt.found = std::min(hunt.found + 1, Limits::FINDS_PER_BOX);
    session.Reply(event);
    session.Push(GetTreasureInfoSC{.info = Describe(session)});  // the box may be complete
}

bool ChaseAway(Session& session, const TreasureFightResultCS& report, const Battle& battle) {
    TreasureFightResultSC result;
    if (report.isWin) {
        result.itemMsg = GiveWinReward(session);
        session.Give(battle.reward, SHOWN_ELSEWHERE);
        AddItems(result.itemMsg, battle.reward);
    }
    session.Reply(result);
    return report.isWin;
}

void Buy(Session& session, const TreasureShopCS& request) {
    int& left = session.player.Get<Treasure>().trader[request.itemId];
    for (const Shop::Ware& ware : GetShop(TRADER_SHOP).wares)
        if (ware.itemId == request.itemId && request.itemNum <= left) {
            if (!Sell(session, ware, {{ware.itemId, 1}}, request.itemNum, nullptr)) return;
            left -= request.itemNum;
            return session.Reply();
        }
    session.Error("铺子里没有这个。");
}

// Exchanges several beans for a better one.
void Upgrade(Session& session, const TreasureUpgradeCS& request) {
    const auto& levels = GetTable<XwSendInfo>("SendTask").m_TreasureLevelList;
    const auto level = std::ranges::find(levels, request.itemId, &XwTreasureLevelData::m_itemId);
    if (level == levels.end() || !level->m_upgradeItemId || level->m_exchangeValue < 1)
        return session.Error("它已经是最好的豆子了。");
    const rec::List<ItemMsg> price = {{.itemId = request.itemId, .itemCount = level->m_exchangeValue},
                                      {.itemId = level->m_exchangeCostItem, .itemCount = level->m_exchangeCostNum}};
    int count =
        request.isOneKey ? std::min(Limits::MAX_TRADE_AMOUNT, session.player.CountRoom(level->m_upgradeItemId)) : 1;
    for (const ItemMsg& part : price)
        if (part.itemCount) count = std::min(count, session.player.CountItem(part.itemId) / part.itemCount);
    if (session.Trade(price, {{.itemId = level->m_upgradeItemId, .itemCount = 1}}, std::max(1, count))) session.Reply();
}

}  // namespace

SERVER_HANDLERS(treasure) {
    router.OnNewDay([](Session& session, int) { session.player.Get<Treasure>().today = 0; });
    router.On<GetTreasureInfoCS>([](Session& session) { session.Reply(GetTreasureInfoSC{.info = Describe(session)}); });
    router.On<UseTreasureInfoCS>(&Begin);
    router.On<TreasureGiveUpCS>([](Session& session) {
        Treasure& hunt = session.player.Get<Treasure>();
        hunt.event = hunt.point = 0;
        session.Reply(TreasureGiveUpSC{.info = Describe(session)});
    });
    router.On<TreasureQuickCS>([](Session& session) {
        Treasure& hunt = session.player.Get<Treasure>();
        if (!hunt.point) return session.Error("还没有要去的地方。");
        if (!hunt.isQuick && !session.Pay(Player::CRYSTAL, GetQuickPrice(hunt.bean))) return;
        hunt.isQuick = true;
        session.Reply();
    });
    router.On<TreasureEventCS>(&Dig);
    router.OnBattleEnd({XwInstanceType::E_TREASURE_BATTLE}, &ChaseAway);
    router.On<TreasureShopCS>(&Buy);
    router.On<TreasureRewardBoxCS>([](Session& session) {
        Treasure& hunt = session.player.Get<Treasure>();
        if (hunt.found < Limits::FINDS_PER_BOX) return session.Error("匣子还没攒出来。");
        hunt.found = 0;
        const auto reward = RollDrop(session.server, BOX_DROP_LIST);
        session.Give(reward, SHOWN_ELSEWHERE);
        session.Reply(TreasureRewardBoxSC{.itemMsg = reward});
    });
    router.On<TreasureUpgradeCS>(&Upgrade);
}
