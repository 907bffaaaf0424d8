// Incense: attracts several wild creatures at once. The player can fight them one by one, chase them all away or call
// them all. The rarer ones don't follow a call.
#include "Lures.h"

#include "CatchingZone.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "Incense.h"
#include "PlayerLevels.h"
#include "Router.h"
#include "Tables.h"
#include "Tasks.h"
#include "World.h"
#include "incense_lures.h"
#include "named_creatures.h"
#include "named_items.h"
#include "pets_root.h"
#include "scene_root.h"

namespace {

constexpr int PLACES = 6;
constexpr int FIND_TIRED = 10, CATCH_TIRED = 10;                    // stamina, in addition to the item or the dew
constexpr int FIND_PRICE = 30, CATCH_PRICE = 60, CHASE_PRICE = 20;  // dew, for players without the item
enum Option : int { SHOWN, NEW, CHANGED };                          // IncenseInfoSC::optition

IncenseInfoSC Describe(const Player& player, const Lure& lure, Option option) {
    return {.enemies = lure.enemies,
            .catchAllCostSp = CATCH_TIRED,
            .catchAllCostCrystal = CATCH_PRICE,
            .killAllCostCrystal = CHASE_PRICE,
            .findCostSp = FIND_TIRED,
            .findCostCrystal = FIND_PRICE,
            .optition = option,
            .volume = player.CountItem(Named::LURE_INCENSE),
            .catchVolumn = player.CountItem(Named::GATHERING_WHISTLE),
            .grassIds = lure.grass};
}
void Done(Session& session, Option option) {
    session.Reply();
    session.Push(Describe(session.player, session.player.Get<Lure>(), option));
}
rec::List<Enemy> GetPresent(Player& player) {
    if (CatchingZone::IsOver(player)) return {};
    rec::List<Enemy> present = player.Get<Lure>().enemies;
    std::erase_if(present, [](const Enemy& enemy) { return enemy.state != Lure::THERE; });
    return present;
}

bool Pay(Session& session, int thing, int price, int tired) {
    RegenStamina(session);
    if (session.player.CountItem(Player::TIRED) < tired) {
        session.Error("脚力不够，先歇会儿。", Player::TIRED);
        return false;
    }
    const bool hasThing = session.player.CountItem(thing) > 0;
    return session.Pay({{hasThing ? thing : int(Player::CRYSTAL), hasThing ? 1 : price}, {Player::TIRED, tired}});
}

// Fills the free places. Creatures that are still there stay.
void Burn(Session& session, const IncenseUsingItemCS& request) {
    Lure& lure = session.player.Get<Lure>();
    if (CatchingZone::RefuseIfOver(session)) return;
    rec::List<Enemy> enemies = GetPresent(session.player);
    if (enemies.size() >= PLACES) return session.Error("已经围了一圈，先招呼它们。");
    if (request.itemId && (request.itemId != Named::LURE_INCENSE || !session.player.CountItem(Named::LURE_INCENSE)))
        return session.Error("这个点不着。");
    int lastId = 0;
    for (const Enemy& enemy : lure.enemies) lastId = std::max(lastId, int(enemy.id));
    constexpr int MAX_REFUSED = 300;  // then repeated ones are accepted, since hardly any others live there
    int refused = 0;
    while (enemies.size() < PLACES && !lure.grass.empty()) {
        const int grass = lure.grass[size_t(GetDice(session.server).Range(0, int(lure.grass.size())))];
        std::optional<Enemy> enemy = PickWildCreature(session, grass);
        if (!enemy) break;
        // Only one 钟鲸 exists. The creature that the story needs comes so often that it would take most places.
        const bool isOneEnough = enemy->petId == Named::BELLWHALE || IsNeededNow(session.player, enemy->petId);
        if (isOneEnough && std::ranges::count(enemies, enemy->petId, &Enemy::petId) && ++refused < MAX_REFUSED)
            continue;
        enemy->id = ++lastId;
        enemies.push_back(*enemy);
    }
    if (enemies.size() < PLACES) return session.Error("这儿没有草，香是白点的。");
    if (!Pay(session, Named::LURE_INCENSE, FIND_PRICE, FIND_TIRED)) return;
    lure.enemies = enemies;
    CountTask(session.player, TaskKind::BURN_INCENSE);
    Done(session, NEW);
}

void ChaseAll(Session& session) {
    Lure& lure = session.player.Get<Lure>();
    const rec::List<Enemy> present = GetPresent(session.player);
    if (present.empty()) return session.Error("都散了。");
    if (!session.Pay(Player::CRYSTAL, CHASE_PRICE)) return;
    for (const Enemy& enemy : present) lure.SetState(enemy.id, Lure::BEATEN);
    Done(session, CHANGED);
    GiveTeamExperience(session, present);
}

// Also possible when the time in the catching zone has just run out: other clients begin the fight without waiting for
// the reply.
void MeetOne(Session& session, const IncenseStartCS& request) {
    const rec::List<Enemy>& enemies = session.player.Get<Lure>().enemies;
    const auto enemy = std::ranges::find(enemies, request.enemyPid, &Enemy::id);
    if (enemy == enemies.end() || enemy->state != Lure::THERE) return session.Error("它已经走了。");
    BeginWildBattle(session.player, {.opponent = request.enemyPid, .enemies = {*enemy}, .isLured = true});
    session.Reply();
}

// The number of bells needed to catch them, by item id. Each rarity has its own bell.
std::map<int, int> CountBells(const rec::List<Enemy>& enemies) {
    constexpr int ALL = 2, LOWEST = 2, HIGHEST = 4;  // other rarities use the nearest bell
    const auto& table = GetTable<XwLocalCharacterList>("pets");
    const auto& prices = table.m_InscenseAutoPriceList;
    const auto& bells = std::ranges::find(prices, ALL, &XwLocalInscenseAutoPrice::m_incenseAutoType)->m_RareBallId;
    std::map<int, int> counts;
    for (const Enemy& enemy : enemies) {
        ++counts[bells.at(size_t(std::clamp(int(FindSpecies(enemy.petId)->m_rare), LOWEST, HIGHEST)))];
    }
    return counts;
}

void CallAll(Session& session) {
    Player& player = session.player;
    Lure& lure = player.Get<Lure>();
    rec::List<Enemy> coming = GetPresent(session.player);
    if (coming.empty()) return session.Error("都散了。");
    std::erase_if(coming, [&](const Enemy& enemy) {
        return !ComesWhenCalled(GetTable<XwLocalSceneInfo>("scene").m_AppearPetList, lure.area, enemy);
    });
    if (coming.empty()) return session.Error("剩下的不跟大伙走。一只一只去会会。");
    if (!HasRoom(session, int(coming.size()))) return;
    const std::map<int, int> bells = CountBells(coming);
    for (const auto& [bell, count] : bells)
        if (player.CountItem(bell) < count) return session.Error("铃不够，一只一个。", bell);
    if (!Pay(session, Named::GATHERING_WHISTLE, CATCH_PRICE, CATCH_TIRED)) return;
    for (const auto& [bell, count] : bells) session.Pay(bell, count);
    for (const Enemy& enemy : coming) {
        const Card caught = MakeCaught(session.server, enemy);
        GiveCreature(session, caught);
        JoinTeam(session, caught);
        lure.SetState(enemy.id, Lure::CAUGHT);
    }
    CatchingZone::ScoreCaught(player, coming);
    Done(session, CHANGED);
}

}  // namespace

SERVER_HANDLERS(lures) {
    router.OnEnter([](Session& session) { session.player.Get<Lure>().isShown = false; });
    router.On<IncenseInfoCS>([](Session& session, const IncenseInfoCS& request) {
        Lure& lure = session.player.Get<Lure>();
        const int area = session.player.Get<World>().area;
        if (lure.area != area) lure = {.area = area};  // creatures that came elsewhere stay behind
        lure.grass.clear();
        for (const GrassInfo& grass : request.infos) lure.grass.push_back(grass.grassId);
        session.Reply(Describe(session.player, lure, std::exchange(lure.isShown, true) ? CHANGED : SHOWN));
    });
    router.On<IncenseUsingItemCS>(&Burn);
    router.On<IncenseKillAllCS>(&ChaseAll);
    router.On<IncenseCatchAllCS>(&CallAll);
    router.On(&MeetOne);
    router.On<IncenseCloseCS>([](Session& session) {
        session.player.Get<Lure>() = {};
        session.Reply();
    });
}
