#include "catching_zone.h"

#include "Bots.h"
#include "CatchingZone.h"
#include "Clock.h"
#include "Drops.h"
#include "Lures.h"
#include "Pvp.h"
#include "Router.h"
#include "Tables.h"
#include "World.h"
#include "Wounds.h"
#include "catching_zone_tables.h"
#include "named_items.h"
#include "pets_root.h"
#include "property_root.h"
#include "scene_root.h"

namespace {

constexpr int64_t MINUTE = 60'000, VISIT_LENGTH = 30 * MINUTE, HOUR = 60 * MINUTE;

struct Visit {
    int64_t until = 0;      // milliseconds
    bool isCalled = false;  // the whistle was used: all rare creatures are out
    bool isOver = false;    // the client was told that the time is up
    rec::List<Card> wounded;
    SAVED("hunt", until, isCalled, isOver, wounded)
};

constexpr int FOUND = 1, FOUND_RARE = 3;  // points for the weekly ranking

const XwSldhData& Rules() { return *GetTable<XwPropertyInfo>("Property").m_XwSldhData; }
bool IsThere(Player& player) { return player.Get<World>().area == CatchingZone::ZONE; }

std::optional<MythicalAppearSC> ListRare(Session& session) {
    if (!IsThere(session.player)) return {};
    MythicalAppearSC rare;
    for (const XwLocalAppearPet& wild : GetTable<XwLocalSceneInfo>("scene").m_AppearPetList)
        if (wild.m_areaId == CatchingZone::ZONE && CatchingZone::IsRare(wild.m_id) &&
            CatchingZone::CanBeMet(session.player, wild))
            rare.enemyIdList.push_back(wild.m_id);
    return rare;
}

Visit& AdvanceVisit(Player& player) {
    Visit& visit = player.Get<Visit>();
    const int64_t longest = Clock::UnixMs() + VISIT_LENGTH;
    if (!visit.until && IsThere(player)) visit.until = longest;
    visit.until = std::min(visit.until, longest);  // in case the clock was set back
    return visit;
}

// Tells the client once that the time is up, but not during a fight: other clients then leave the zone at once, and
// would report the fight's end as one elsewhere.
void WatchTime(Session& session) {
    if (!IsThere(session.player) || session.player.Get<Battles>().now.kind == XwInstanceType::E_SAFARI_TYPE) return;
    Visit& visit = AdvanceVisit(session.player);
    if (visit.isOver || Clock::UnixMs() < visit.until) return;
    visit.isOver = true;
    session.Push(ExitHuntingSC{});
}

bool EndFight(Session& session, const EndHuntingBattleCS& report, const Battle& battle) {
    constexpr int HUNT_DROP_LIST = 650303;
    const bool isWin = report.isWin && HadTimeToWin(session.player);
    if (isWin) session.player.Get<Lure>().SetState(battle, Lure::BEATEN);
    const bool isRare = std::ranges::any_of(battle.enemies, &CatchingZone::IsRare, &Enemy::enemyId);
    const int gain = !isWin ? 0 : isRare ? FOUND_RARE : FOUND;
    Score(session.player, HUNT, isWin, gain);
    RemoveUsedItems(session, report.usedItem);
    StoreWounds(session.player.Get<Visit>().wounded, report.myPetState, session.player.cards);
    EndHuntingBattleSC result{.isWin = isWin, .score = gain};
    if (isWin) session.Give(result.reward = RollDrop(session.server, HUNT_DROP_LIST), SHOWN_ELSEWHERE);
    session.Reply(result);
    return isWin;
}

}  // namespace

bool CatchingZone::EnterCatchingZone(Session& session) {
    // Give the zone's bells before taking the price, because after a payment lack of room would refuse the whole
    // request. Players without room just get no more of them, which is harmless: they are useless elsewhere.
    session.Give(RollDrop(session.server, Rules().m_huntGiveItem), SHOWN_ELSEWHERE);
    if (!session.Pay(Rules().m_huntItem, Rules().m_huntItemNum)) return false;
    session.player.Get<Visit>() = {.until = Clock::UnixMs() + VISIT_LENGTH};
    return true;
}
bool CatchingZone::IsOver(Player& player) { return IsThere(player) && Clock::UnixMs() >= AdvanceVisit(player).until; }
bool CatchingZone::RefuseIfOver(Session& session) {
    if (!IsOver(session.player)) return false;
    // Players of other clients can't move after a refused encounter until they leave the zone. They may have missed the
    // first announcement.
    session.player.Get<Visit>().isOver = false;
    session.Commit();
    session.Error("时间到了，它们都回去了。");
    return true;
}
void CatchingZone::ScoreCaught(Player& player, const rec::List<Enemy>& called) {
    if (!IsThere(player)) return;
    for (const Enemy& enemy : called) Score(player, HUNT, true, IsRare(enemy.enemyId) ? FOUND_RARE : FOUND);
}
bool CatchingZone::IsRare(int enemy) {
    constexpr int RARE = 6;
    const auto row = FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id, enemy);
    return row && row->m_type == RARE;
}
bool CatchingZone::CanBeMet(Player& player, const XwLocalAppearPet& wild) {
    constexpr int ONE_IN = 3, LUCK = 0x9A7E;  // each rare creature is out in one hour of three, on average
    return player.Get<Visit>().isCalled || SeededRandom(wild.m_id, Clock::UnixMs() / HOUR, LUCK, ONE_IN) == 0;
}

SERVER_HANDLERS(catching_zone) {
    router.OnEnter([](Session& session) {  // a fight that was interrupted by leaving the game can't be continued
        Battle& battle = session.player.Get<Battles>().now;
        if (battle.kind == XwInstanceType::E_SAFARI_TYPE) battle = {};
    });
    router.AfterRequest(&WatchTime);
    router.PushOnChange<MythicalAppearSC>(&ListRare);
    router.OnBattleEnd({XwInstanceType::E_SAFARI_TYPE}, &EndFight);
    router.On<HuntingStateCS>([](Session& session) {
        Visit& visit = AdvanceVisit(session.player);
        visit.isOver = false;  // tell the client again when the time is up
        session.Reply(HuntingStateSC{.remainTime = int(std::max<int64_t>(0, visit.until - Clock::UnixMs()) / 1000),
                                     .isCalled = visit.isCalled,
                                     .wounded = visit.wounded});
    });
    router.On<HuntingCallCS>([](Session& session) {
        Visit& visit = session.player.Get<Visit>();
        if (!IsThere(session.player) || visit.isCalled) return session.Error("已经吹过了，它们都出来了。");
        if (!session.Pay(Named::ZONE_WHISTLE, 1)) return;
        visit.isCalled = true;
        session.Reply();
    });
    router.On<ExitHuntingCS>([](Session& session) { session.Reply(ExitHuntingSC{.exit = 1}); });
}
