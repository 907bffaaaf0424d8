// Fights in the wild and against NPCs on the way: encounters, catching with bells, and rewards.
#include <numeric>

#include "Activities.h"
#include "Battles.h"
#include "CatchingZone.h"
#include "Chapters.h"
#include "Clock.h"
#include "CombinedMoves.h"
#include "CreatureRemoval.h"
#include "Creatures.h"
#include "Drops.h"
#include "FightExperience.h"
#include "FourMasters.h"
#include "Guilds.h"
#include "ItemType.h"
#include "Lures.h"
#include "NpcType.h"
#include "PlayerLevels.h"
#include "ProtocolId.h"
#include "PvpKind.h"
#include "Rarities.h"
#include "Router.h"
#include "SceneType.h"
#include "Server.h"
#include "Tables.h"
#include "Tasks.h"
#include "World.h"
#include "effort_value_tables.h"
#include "item_tables.h"
#include "masters.h"
#include "named_creatures.h"
#include "named_people.h"
#include "personality_root.h"
#include "pets_root.h"
#include "player_tables.h"
#include "scene_root.h"
#include "species_tables.h"
#include "user_data_root.h"
#include "wild_encounters.h"

namespace {

constexpr int WILD_DROP_LIST = 650301;
constexpr int MAX_TALENT = 31, PERSONALITIES = 10;
constexpr float EXPERIENCE_FACTOR_FOR_PEOPLE = 1.5f;

const XwLocalSceneInfo& Scene() { return GetTable<XwLocalSceneInfo>("scene"); }
RowPtr<XwLocalEnemyInfo> FindEnemy(int id) {
    return FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id, id);
}
bool IsArea(int area, SceneType type) {
    const auto row = FindRow(Scene().m_VNAreaInfoList, &XwLocalVNAreaInfo::m_id, area);
    return row && row->m_areaType == type;
}
const XwLocalTiredInfo& Costs() { return GetTable<XwLocalUserData>("userData").m_tiredInfoList.at(0); }

// ---- Experience
float GetExperience(int level) { return 4 + 3 * float(level); }

// ---- In the wild

// Returns how likely a creature is to appear now, relative to the others in the same grass. 0: never.
int GetWeight(Server& server, int weightId, int weather) {
    const auto row =
        FindRow(Scene().m_XwGameTime->m_WeatherAppearWeight, &XwLocalWeatherAppearWeight::m_appearWeightId, weightId);
    if (!row) return 0;
    const bool isItsWeather = row->m_weatherType == weather;
    const int usual = IsNightForWild(server) ? row->m_nightWeight : row->m_dayWeight;
    if (row->m_weatherWeightAddition < 0) return isItsWeather ? usual : 0;  // appears in its weather only
    return isItsWeather ? usual + row->m_weatherWeightAddition : usual;
}

constexpr int USUAL = 4;  // of the relative chances in PickWildCreature
// Returns the chance of the species that the player is looking for: each encounter with another creature doubles it.
int GetSoughtChance(const WildSearch& search) {
    constexpr int MAX_DOUBLINGS = 8, MAX_FOR_LEGEND = 3 * USUAL;
    const int chance = USUAL << std::min(search.missed, MAX_DOUBLINGS);
    return search.species == Named::BELLWHALE ? std::min(chance, MAX_FOR_LEGEND) : chance;
}

// ---- Bells

enum Bell { ALWAYS = 1, ONLY, PATIENT, EARLY, FAST, DARK, YOUNG, HEALS };

float GetBellPower(Server& server, const XwLocalItemVorlballEffect& bell, const Enemy& enemy,
                   const XwLocalCharacterInfo& species, int calls, int area) {
    const int wanted = bell.m_specialParaList.empty() ? 0 : bell.m_specialParaList[0];
    const float power = bell.m_captureCoefficient;
    const auto when = [&](bool holds) { return holds ? power : 1; };
    switch (bell.m_captureSpecialType) {
        case ONLY: return enemy.petId == wanted ? power : 0;
        case PATIENT: return std::min(3.f, power + 0.2f * float(calls));
        case EARLY: return when(calls == 0);
        case FAST: return when(species.m_abilityInfo->m_speed >= wanted);
        case DARK: return when(IsNight(server) || IsArea(area, SceneType::SceneType_Cavern));
        case YOUNG: return when(enemy.level < wanted);
    }
    const int element = bell.m_captureElementType;
    const bool likes = bell.m_elementCaptureCoefficient > 0 &&
                       (species.m_elementType1 == element || species.m_elementType2 == element);
    return likes ? bell.m_elementCaptureCoefficient : power;
}

void Catch(Session& session, const CatchPetCS& request) {
    session.KeepReply();
    constexpr float CHANCES[] = {0.5f, 0.35f, 0.22f, 0.12f, 0.05f}, MAX_CHANCE = 0.95f;  // by rarity
    Player& player = session.player;
    Battle& battle = player.Get<Battles>().now;
    const auto item = FindItem(request.itemId);
    const auto enemy = std::ranges::find_if(battle.enemies, [&](const Enemy& enemy) {
        return enemy.petId == request.petId && enemy.state != Lure::CAUGHT;
    });
    if (enemy == battle.enemies.end()) return session.Error("它已经走了。");
    constexpr int CATCHING_ZONE_BELL = 6;
    const bool isInCatchingZone = IsArea(player.Get<World>().area, SceneType::SceneType_Safari);
    if (!item || !item->m_petballEffectInfo || (item->m_useType == CATCHING_ZONE_BELL) != isInCatchingZone)
        return session.Error("这个叫不来谁。");
    // Without room, the bell isn't used up. Not an error, because other clients would lock the screen and the player's
    // moves; like this, they let the creature break free.
    const bool hasRoom = int(player.cards.size()) < player.CountItem(Player::CAPACITY);
    if (!hasRoom) return session.Reply(CatchPetSC{.isToMail = true});
    if (!session.Pay(request.itemId, 1)) return;

    const auto& species = *FindSpecies(enemy->petId);
    const int area = player.Get<World>().area;
    const XwLocalItemVorlballEffect& bell = *item->m_petballEffectInfo;
    Card card = MakeCaught(session.server, *enemy);
    const float health = std::clamp(float(request.hp) / float(MaxHealth(card)), 0.f, 1.f);
    const float rare = CHANCES[std::clamp(species.m_rare, 1, int(std::size(CHANCES))) - 1];
    constexpr float NEARLY_CAME = 0.3f;
    const int calls = battle.bellsUsed++;
    float chance = rare * GetBellPower(session.server, bell, *enemy, species, calls, area) * (1.3f - health) *
                   (1 + NEARLY_CAME * float(calls));
    constexpr int FIRST_AILMENT = 3001, FROZEN = 3002, ASLEEP = 3005;
    const auto isAilment = [](const Buff& buff) { return buff.buffId >= FIRST_AILMENT && buff.buffId <= ASLEEP; };
    if (std::ranges::any_of(request.buff, isAilment)) chance *= 1.5f;
    chance *= GetResearchBonus(session, CALLING);
    const bool isFirst = player.cards.size() < 2 && !isInCatchingZone;  // the player's second creature is always caught
    const bool comes =
        bell.m_captureSpecialType == ALWAYS || isFirst || GetDice(session.server).Chance(std::min(chance, MAX_CHANCE));
    if (!comes) return session.Reply(CatchPetSC{});
    const bool isHealed = bell.m_captureSpecialType == HEALS;
    card.hp = isHealed ? MaxHealth(card) : std::clamp(int(request.hp), 1, MaxHealth(card));
    for (const Buff& buff : request.buff)  // ailments stay, except frozen and asleep
        if (!isHealed && isAilment(buff) && buff.buffId != FROZEN && buff.buffId != ASLEEP &&
            !FindRow(card.buff, &Buff::buffId, buff.buffId))
            card.buff.push_back({.buffId = buff.buffId});
    enemy->state = Lure::CAUGHT;
    GiveCreature(session, card);
    JoinTeam(session, card);
    player.Get<Lure>().SetState(battle, Lure::CAUGHT);
    session.Reply(CatchPetSC{.catchRs = true, .cardId = card.id, .cardInfo = card});
}

// ---- End of a battle

rec::List<ItemMsg> Pay(Session& session, rec::List<ItemMsg> reward) {
    if (!reward.empty()) session.Give(reward, SHOWN_ELSEWHERE);
    return reward;
}

// Returns the training food that beaten creatures of this element leave. Each element has the food of one stat.
ItemMsg GetRice(int element) {
    constexpr int PORTIONS = 3;
    const auto& training = GetTable<XwLocalEffortValueInfo>("effortValue");
    for (const XwEffortValueGain& gain : training.m_EffortValueGainInfo)
        if (std::ranges::count(gain.m_TargetElement, std::to_string(element)))
            return {.itemId = FindRow(training.m_EffortValueInfo, &XwEffortValue::m_BaseStatType, gain.m_DropType)
                                  ->m_BaseStatCostItem,
                    .itemCount = PORTIONS};
    return {};
}

void PayForWild(Session& session, const Battle& battle) {
    rec::List<ItemMsg> left = RollDrop(session.server, WILD_DROP_LIST);
    if (std::ranges::count(battle.enemies, Lure::CAUGHT, &Enemy::state)) {  // caught creatures leave only experience
        std::erase_if(left, [](const ItemMsg& item) { return item.itemId != Player::EXPERIENCE; });
        Pay(session, left);
        session.Reply(PassLevelSC{});  // with a reward, the client wouldn't present the caught creature
        return GiveTeamExperience(session, battle.enemies);
    }
    for (const Enemy& enemy : battle.enemies) {  // sometimes pieces of its species, and food
        constexpr int PIECES = 2;
        const auto species = FindSpecies(enemy.petId);
        if (species && GetDice(session.server).Chance(0.25f))
            left.push_back({.itemId = species->m_synthesisPropId, .itemCount = PIECES});
        if (species && GetDice(session.server).Chance(0.5f)) left.push_back(GetRice(species->m_elementType1));
    }
    session.Reply(PassLevelSC{.reward = Pay(session, left)});
    GiveTeamExperience(session, battle.enemies);
}

bool IsMaster(int person) {
    const auto& masters = GetTable<XwPersonalityInfo>("Personality").m_localFourKingInfoList;
    return std::ranges::any_of(masters, [&](const auto& one) { return std::ranges::count(one.m_levelList, person); });
}

void PayForLevel(Session& session, const Battle& battle, const PassLevelCS& report) {
    const auto person = FindRow(Scene().m_NpcList, &XwLocalNpc::m_id, battle.opponent);
    if (!person) return session.Reply(PassLevelSC{});
    CountTask(session.player, TaskKind::BEAT, person->m_id);
    HideRarity(session.server, session.player, person->m_id);
    if (IsMaster(person->m_id)) CountTask(session.player, TaskKind::MASTER);
    PassLevelSC result{.reward = Pay(session, battle.reward),
                       .starInfo = {1, report.remainCardNum == 0, report.roundCount <= person->m_roundNumber}};
    result.score = std::accumulate(result.starInfo.begin(), result.starInfo.end(), 0);
    Chapters::RecordWin(session.player, *person, result.score);
    session.Reply(result);
    if (person->m_type == NpcType::NpcType_Practice) return;  // practice gives no experience
    float experience = 0;
    for (const int id : person->m_petList)
        if (const auto enemy = FindEnemy(id)) experience += GetExperience(enemy->m_lv);
    GiveTeamExperience(
        session, experience * EXPERIENCE_FACTOR_FOR_PEOPLE * (IsOnThisWeek(ActivityType::E_MORE_LESSONS) ? 2 : 1));
}

// After a lost fight against an NPC, the team still gets experience for the opponents that it has beaten. How many
// those are follows from the damage dealt. Losing costs nothing, hence the limit of MAX_PER_DAY fights per day.
void TeachLoser(Session& session, const Battle& battle, int damage) {
    constexpr int MAX_PER_DAY = 10;
    const auto person = FindRow(Scene().m_NpcList, &XwLocalNpc::m_id, battle.opponent);
    if (!person || person->m_type == NpcType::NpcType_Practice || battle.kind != XwInstanceType::E_TYPE_NPC) return;
    float experience = 0;
    for (const int id : person->m_petList) {
        const auto enemy = FindEnemy(id);
        damage -= enemy ? MaxHealth(MakeCreature(session.server, enemy->m_petId, enemy->m_lv)) : 0;
        if (!enemy || damage < 0) break;
        experience += GetExperience(enemy->m_lv);
    }
    if (experience <= 0 || session.player.Get<Battles>().lossesRewarded++ >= MAX_PER_DAY) return;
    GiveTeamExperience(session, experience);
    RaisePairFriendship(session.player);
}

void Win(Session& session, const PassLevelCS& report, const Battle& battle) {
    RemoveUsedItems(session, report.usedItem);
    session.player.Get<Lure>().SetState(battle, Lure::BEATEN);
    if (battle.kind == XwInstanceType::E_TYPE_NPC) return PayForLevel(session, battle, report);
    if (!battle.isLured && session.player.CountItem(Player::TIRED) >= Costs().m_battleCompleteCost)
        session.Give({{.itemId = Player::TIRED, .itemCount = -Costs().m_battleCompleteCost}}, SHOWN_ELSEWHERE);
    PayForWild(session, battle);
}

// The end of a fight; remainCardNum is negative unless the player has won. The client also sends this when the player
// leaves a fight of most other kinds.
void EndFight(Session& session, const PassLevelCS& report) {
    if (report.remainCardNum >= 0) {
        const auto battle = EndBattle(session, {XwInstanceType::E_TYPE_NORMAL, XwInstanceType::E_TYPE_NPC});
        if (!battle) return;
        Win(session, report, *battle);
        return CountWin(session.server, session.player, *battle);
    }
    // Fights in the valley for two end through a handler of their own. If the player has been called to one, this is
    // the end of the fight before it.
    Battles& battles = session.player.Get<Battles>();
    const bool isCalled = battles.now.kind == XwInstanceType::E_PVE_DOUBLE;
    const Battle battle = std::exchange(isCalled ? battles.before : battles.now, {});
    RemoveUsedItems(session, report.usedItem);
    session.Reply(PassLevelSC{});
    TeachLoser(session, battle, report.damageCount);
}

// ---- Start of a battle

void LookInGrass(Session& session, const EnemyAppearedCS& request) {
    if (CatchingZone::RefuseIfOver(session)) return;
    WildSearch& search = session.player.Get<Battles>().search;
    const auto sought = FindEnemy(request.soughtId);
    if (sought && sought->m_petId != search.species) search = {.species = sought->m_petId};
    const auto enemy = PickWildCreature(session, request.grassId, sought ? &search : nullptr);
    if (!enemy) return session.Error("草动了一下，是风。");
    if (session.player.GetTeam().empty()) return session.Error("身边一只铃兽都没有，还是绕开吧。");
    RegenStamina(session);
    if (!IsArea(session.player.Get<World>().area, SceneType::SceneType_Safari) &&
        !session.Pay(Player::TIRED, Costs().m_encountersCost))
        return;
    session.player.Get<Battles>().lastMetInGrass = enemy->enemyId;
    BeginWildBattle(session.player, {.opponent = request.grassId, .enemies = {*enemy}});
    session.Reply(EnemyAppearedSC{.enemy = {*enemy}});
    CountTask(session.player, TaskKind::LOOK_IN_GRASS);
}

void Challenge(Session& session, const StartLevelCS& request) {
    const auto person = FindRow(Scene().m_NpcList, &XwLocalNpc::m_id, request.levelId);
    // The champions of the long stairs and the boss that comes to the houses at night have handlers of their own.
    const auto hasOwnHandler = [](const XwLocalNpc& one) {
        return one.m_type == NpcType::NpcType_Champion ||
               (one.m_type == NpcType::NpcType_DragonSquad && !IsMaster(one.m_id) && !IsRarity(one.m_id));
    };
    if (!person || person->m_petList.empty() || hasOwnHandler(*person)) return session.Error("这位不打架。");
    // Masters are challenged from their window, the scarecrow from the main screen. All others have to be in the
    // player's area or in one that is open to the player.
    const int area = person->m_areaId;
    const bool needsArea = !IsMaster(person->m_id) && person->m_id != Named::SUIZIS_SCARECROW;
    if (needsArea && session.player.Get<World>().area != area && !IsOpen(session.player, area))
        return session.Error("那边的路还没通。");
    if (IsRarity(person->m_id) &&
        !std::ranges::count(ListRarities(session.server, session.player), person->m_id, &Enemy::enemyId))
        return session.Error("它已经走了。");
    if (session.player.GetTeam().empty()) return session.Error("身边一只铃兽都没有，拿什么比？");
    if (!Chapters::MayFight(session.player, *person)) return session.Error("他今天比不动了，明天再来。");
    if (!FourMasters::Begin(session, person->m_id)) return;
    RegenEnergy(session);
    // Fights against an NPC on the way are free until the first win.
    const bool isFree =
        person->m_type == NpcType::NpcType_Battle && !session.player.Get<Battles>().wins.contains(person->m_id);
    if (!isFree && !session.Pay(Player::ACTION_POINTS, person->m_apCost)) return;
    rec::List<ItemMsg> reward = RollDrop(session.server, person->m_dropListId);
    if (person->m_type != NpcType::NpcType_Practice && !session.player.Get<Battles>().wins.contains(person->m_id))
        AddFightExperience(reward, session.player, GetStrongestLevel(person->m_petList));
    reward = DoubleIfOn(reward,
                        IsMaster(person->m_id) ? ActivityType::E_MORE_FROM_MASTERS : ActivityType::E_MORE_ON_THE_ROAD);
    BeginBattle(session.player, {.kind = XwInstanceType::E_TYPE_NPC, .opponent = person->m_id, .reward = reward});
    session.Reply(StartLevelSC{.reward = reward, .enemyId = person->m_petList});
}

}  // namespace

std::optional<Enemy> PickWildCreature(Session& session, int grass, WildSearch* search) {
    const int area = session.player.Get<World>().area;
    const auto row = FindRow(Scene().m_GrassInfoList, &XwLocalVnGrassInfo::m_grassId, grass);
    if (!row || row->m_belongCheckPoint != area) return {};
    std::vector<std::pair<int, int>> found;  // enemy ID, weight
    int sum = 0;
    bool isSoughtOut = false;
    const int weather = GetWeather(session.server, area);
    const std::vector<int> gone = ListUnavailable(session.player);
    for (const auto& wild : Scene().m_AppearPetList) {
        // Relative chances: of rare creatures that are out now and those that a task asks for; and of the last one
        // again.
        constexpr int BOOSTED = 32, AGAIN = 2;
        const bool isHere = std::ranges::count(wild.m_grassId, grass) && !std::ranges::count(gone, wild.m_id);
        const bool isRare = isHere && area == CatchingZone::ZONE && CatchingZone::IsRare(wild.m_id);
        if (!isHere || (isRare && !CatchingZone::CanBeMet(session.player, wild))) continue;
        const auto enemy = FindEnemy(wild.m_id);
        if (!enemy) continue;
        const bool isSought = search && enemy->m_petId == search->species;
        int chance = isSought                                                    ? GetSoughtChance(*search)
                     : wild.m_id == session.player.Get<Battles>().lastMetInGrass ? AGAIN
                                                                                 : USUAL;
        if (isRare) chance = BOOSTED;
        else if (IsNeededNow(session.player, enemy->m_petId)) chance = std::max(chance, BOOSTED);
        if (const int weight = GetWeight(session.server, wild.m_appearWeight, weather) * chance; weight > 0) {
            found.push_back({wild.m_id, weight});
            sum += weight;
            isSoughtOut |= isSought;
        }
    }
    if (found.empty()) return {};
    RandomStream& dice = GetDice(session.server);
    int at = dice.Range(0, sum);
    size_t i = 0;
    while (at >= found[i].second) at -= found[i++].second;
    const auto who = FindEnemy(found[i].first);
    if (isSoughtOut) search->missed = who->m_petId == search->species ? 0 : search->missed + 1;
    Enemy enemy{.id = who->m_id,
                .enemyId = who->m_id,
                .personalityId = dice.Range(1, PERSONALITIES + 1),
                .gender = dice.Range(1, 3),
                .petId = who->m_petId,
                .level = who->m_lv,
                .star = 1,
                .quality = 1};
    for (int type = 1; type <= 6; ++type)
        enemy.individualAbility.push_back({.type = type, .value = dice.Range(0, MAX_TALENT + 1)});
    return enemy;
}

Card MakeCaught(Server& server, const Enemy& enemy) {
    Card card = MakeCreature(server, enemy.petId, enemy.level);
    if (!enemy.individualAbility.empty()) card.individualAbility = enemy.individualAbility;
    card.personalityId = enemy.personalityId;
    card.gender = enemy.gender;
    Recover(card);  // these values change its health
    return card;
}

void GiveTeamExperience(Session& session, const rec::List<Enemy>& beaten) {
    float experience = 0;
    for (const Enemy& enemy : beaten) experience += GetExperience(enemy.level);
    GiveTeamExperience(session, experience);
}

void GiveTeamExperience(Session& session, float experience) {
    experience *= GetResearchBonus(session, LEARNING);
    GetCardsSC changed;
    for (Card* card : session.player.GetTeam()) {
        AddCreatureExperience(session.player, *card, int(experience));
        changed.cards.push_back(*card);
    }
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, changed);
}

void RemoveUsedItems(Session& session, const rec::List<UsedItem>& used) {
    GetCardsSC hungry;
    for (const UsedItem& item : used) {
        Card* card = item.cardId ? session.player.FindCard(item.cardId) : nullptr;
        const auto isEaten = [&](const Equipment& worn) {
            return worn.pos == CarriedPlace::FRUIT && worn.itemId == item.itemId;
        };
        if (card && std::erase_if(card->equipments, isEaten)) hungry.cards.push_back(*card);
        const int left = std::max(0, int(item.num)), had = session.player.CountItem(item.itemId);
        // Nothing is pushed: the client has already taken the items out of its bag.
        if (item.cardId == 0 && left < had) session.player.AddItem({.itemId = item.itemId, .itemCount = left - had});
    }
    if (!hungry.cards.empty()) session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, hungry);
}

int GetStrongestLevel(const rec::List<int>& enemies) {
    int level = 0;
    for (const int id : enemies)
        if (const auto enemy = FindEnemy(id)) level = std::max(level, int(enemy->m_lv));
    return level;
}
void AddFightExperience(rec::List<ItemMsg>& reward, const Player& player, int level, int npc) {
    if (player.Get<Battles>().today.contains(npc)) return;
    if (const int experience = GetFightExperience(level, player.info.level))
        AddItems(reward, {{.itemId = Player::EXPERIENCE, .itemCount = experience}});
}

rec::List<ItemMsg> GiveWinReward(Session& session, ShowType told) {
    const auto reward = RollDrop(session.server, WIN_DROP_LIST);
    session.Give(reward, told);
    return reward;
}

void BeginBattle(Player& player, const Battle& battle) {
    player.Get<Battles>().now = battle;
    player.Get<Battles>().before = {};
}
void BeginWildBattle(Player& player, Battle battle) {
    battle.kind = IsArea(player.Get<World>().area, SceneType::SceneType_Safari) ? XwInstanceType::E_SAFARI_TYPE
                                                                                : XwInstanceType::E_TYPE_NORMAL;
    BeginBattle(player, battle);
}
// Returns the key in Battles::wins under which a win counts for titles and badges; 0 if it doesn't.
static int GetWinKey(const Battle& battle) {
    switch (battle.kind) {
        case XwInstanceType::E_TYPE_NPC:
        case XwInstanceType::E_CHAMPION:
        case XwInstanceType::E_REAL_PVP: return battle.opponent;
        case XwInstanceType::E_PVP: return ARENA;
        case XwInstanceType::E_MINE_FIGHT: return battle.kind;
        default: return 0;
    }
}
void CountWin(Server& server, Player& player, const Battle& battle, int times, int sweptArea) {
    if (battle.kind == XwInstanceType::E_REAL_PVP && battle.opponent == FRIENDLY) return;  // can be repeated at will
    CountTask(player, TaskKind::FIGHT, 0, times, sweptArea);
    CountGuildFights(server, player.info.id, times);
    if (const int key = GetWinKey(battle)) player.Get<Battles>().wins[key] += times;
    const bool isPaidDaily = battle.kind == XwInstanceType::E_CHAMPION || battle.kind == XwInstanceType::E_PVE_DOUBLE;
    if (isPaidDaily && !battle.isOld) player.Get<Battles>().today.insert(battle.opponent);
    if (sweptArea) return;  // the rest is for creatures that took part
    RaisePairFriendship(player);
    for (Card* card : player.GetTeam()) CountWinForWishes(player, *card);
}
bool HadTimeToWin(Player& player) {
    constexpr int64_t MIN_FIGHT_TIME = 5'000;  // milliseconds
    constexpr int64_t MAX_SAVED = 60'000;      // milliseconds; for opponents who give up at once
    const int64_t now = Clock::UnixMs();
    int64_t& fought = player.Get<Battles>().fought;
    fought = std::clamp(fought, now - MAX_SAVED, now);
    if (fought + MIN_FIGHT_TIME > now) return false;
    fought += MIN_FIGHT_TIME;
    return true;
}
void OfferUnfinishedBattle(Session& session) {
    Battle& battle = session.player.Get<Battles>().now;
    if (std::exchange(battle.isLeft, false) && battle.kind == XwInstanceType::E_TYPE_NORMAL && !battle.isLured &&
        !battle.enemies.empty() && !std::ranges::count(battle.enemies, Lure::CAUGHT, &Enemy::state))
        session.Push(EnemyAppearedSC{.enemy = battle.enemies});
}
std::optional<Battle> EndBattle(Session& session, const std::vector<int>& kinds) {
    Battles& battles = session.player.Get<Battles>();
    for (Battle* battle : {&battles.before, &battles.now}) {
        if (!battle->opponent || !std::ranges::count(kinds, battle->kind)) continue;
        session.KeepReply();
        return std::exchange(*battle, {});
    }
    // Other clients begin these fights even if the server refuses, and don't let the player leave before the result is
    // there. An empty record means a defeat without a reward.
    constexpr int ALWAYS_ANSWERED[] = {XwInstanceType::E_HOMELAND_BOSS, XwInstanceType::E_TYPE_GUILD};
    if (std::ranges::count(ALWAYS_ANSWERED, kinds.front())) session.Reply();
    else session.Error("这场架早就打完了。");
    return std::nullopt;
}

SERVER_HANDLERS(battle) {
    router.OnEnter([](Session& session) { session.player.Get<Battles>().now.isLeft = true; });
    router.OnNewDay([](Session& session, int) {
        Battles& battles = session.player.Get<Battles>();
        battles.lossesRewarded = 0;
        battles.today.clear();
        battles.now.isOld = battles.before.isOld = true;
    });
    router.On(&LookInGrass);
    router.On(&Catch);
    router.On(&Challenge);
    router.On(&EndFight);
}
