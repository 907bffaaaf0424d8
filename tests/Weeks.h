// Simulates a player who plays every day for weeks. The clock skips the nights. The requests are those of other
// clients: they have no numbers, contain nothing that only our client sends, and don't ask for what the server sends by
// itself. The player may read the server's data, as far as windows show it, but never changes them.
//
//     Weeks w;
//     if (w.Ask(GetAllMainExtCS{})) ...  // accepted by the server; else see w.why
//     w.Use(GetLoginAwardCS{});          // also records whether it brought something
#pragma once
#include <ranges>

#include "BattleSim.h"
#include "Battles.h"
#include "CatchingZone.h"
#include "DialogueMgr.h"
#include "Drops.h"
#include "FakeClock.h"
#include "Fighter.h"
#include "Guilds.h"
#include "Homes.h"
#include "HttpMgr.h"
#include "Messenger.h"
#include "PriceType.h"
#include "SystemType.h"
#include "Tables.h"
#include "Transfer.h"
#include "World.h"
#include "XwAppManager.h"
#include "XwCharacterDataMgr.h"
#include "XwConfig.h"
#include "XwInstanceItem.h"
#include "XwProtocol.h"
#include "XwTaskController.h"
#include "XwTeamsData.h"
#include "XwUserDataMgr.h"
#include "area_tables.h"
#include "areas.h"
#include "catching_zone.h"
#include "game_session.h"
#include "item_shops.h"
#include "item_tables.h"
#include "items_root.h"
#include "masters.h"
#include "mines.h"
#include "named_currencies.h"
#include "named_items.h"
#include "npc_tables.h"
#include "pets_root.h"
#include "scene_players.h"
#include "scene_root.h"
#include "species_tables.h"
#include "task.h"
#include "task_tables.h"
#include "weather_tables.h"
#include "wild_encounters.h"

constexpr int FAVOUR = Named::FAVOUR;

// Everything that works as money, in the order of the printed lines.
struct Money {
    const char* name;
    int id;
};
constexpr Money CURRENCIES[] = {{"gold", Player::GOLD},
                                {"dew", Player::CRYSTAL},
                                {"grains", Named::CRYSTAL_GRAIN},
                                {"filings", Named::BELL_CHIPS},
                                {"arena", Named::ARENA_PASS},
                                {"rice", Named::MIXED_RICE},
                                {"close", Named::KEEPSAKE},
                                {"knack", Named::KNACK},
                                {"merit", MERIT},
                                {"jam", Named::JAM},
                                {"tiles", TILES},
                                {"favour", FAVOUR},
                                {"points", Named::SUMMON_POINTS},
                                {"medals", Named::SPARRING_TOKEN},
                                {"hunt", Named::ZONE_BEAN}};

constexpr int MORNING = 9;
struct Daytime {
    static inline DateTime start{2026, 6, 1, MORNING, 0, 0};  // a Monday
    DateTime now = start;
    int day = 1;
    Daytime() { Pass(0); }
    ~Daytime() { Clock::Release(); }
    void Pass(double hours) { FakeClock::Set(now = now.AddSeconds(3600 * hours)); }
    void WaitUntil(double hour) {  // of the current day
        const double wait = hour - now.Hour() - now.Minute() / 60.;
        if (wait > 0) Pass(wait);
    }
};

struct Weeks : Daytime, FightingGame {
    const Player& me = server.player;

    struct Record {
        int opened = 0, first = 0, last = 0;  // days: when the chore opened, first and latest success
        int times = 0;                        // number of successes
        std::string why;                      // the latest refusal
    };
    std::map<std::string, Record> records;
    Record* record = nullptr;                  // of the current chore
    std::map<int, std::pair<int, int>> purse;  // by item id: amount, and day of the last change

    Weeks() {
        XwAppManager::m_musicSwitch = XwAppManager::m_soundSwitch = 1;  // 1 is off
        XwAppManager::StoreSettings();
        server.dropsNumbers = true;
        Transfer::startsManually = true;  // a fixed order of requests, so that the same seed gives the same weeks
        Messenger::AddListener(XwMacro::CST_NETWORK_CMD, this, &Weeks::Hear);
    }
    ~Weeks() {
        Transfer::startsManually = false;
        Messenger::RemoveListener(XwMacro::CST_NETWORK_CMD, this, &Weeks::Hear);
    }

    // ---- Requests
    int asked = 0;
    std::string why;
    std::map<int, int> accepted;  // number of requests
    RspMsgCntx answer;
    void Hear(const RspMsgCntx& reply) {
        if (reply.msgType != asked) return;
        if (reply.code) why = reply.Read<ErrSC>().msg;
        else answer = reply;
    }
    bool Ask(const AnyRequest& request) {  // returns whether the server accepted
        asked = request.msgId;
        why.clear();
        answer = {};
        HttpMgr::HttpCmdRequest(request);
        Settle();
        if (!why.empty() && record) record->why = why;
        accepted[request.msgId] += why.empty();
        for (const Money& money : CURRENCIES) {
            auto& [count, changed] = purse[money.id];
            if (const int has = me.CountItem(money.id); has != count) {
                count = has;
                changed = day;
            }
        }
        return why.empty();
    }
    template <class T>
    T Get(const AnyRequest& request) {
        return Ask(request) && !answer.cmd.empty() ? answer.Read<T>() : T();
    }
    void CountSuccess() {  // the chore has succeeded
        if (!record->times++) record->first = day;
        record->last = day;
    }
    bool IsDay(int afterOpening) const { return day == record->opened + afterOpening; }
    // Like Ask, but counts as a success of the chore only if it brought something: more items, or a change of a
    // creature or of the avatar's looks.
    bool Use(const AnyRequest& request) {
        const auto look = [&] { return rec::Encode(GetCardsSC{.cards = me.cards}) + me.model; };
        const rec::List<ItemMsg> before = me.items;
        const std::string looked = look();
        if (!Ask(request)) return false;
        const bool isMore = std::ranges::any_of(me.items, [&](const ItemMsg& item) {
            const auto had = std::ranges::find_if(
                before, [&](const ItemMsg& old) { return old.itemId == item.itemId && old.id == item.id; });
            return had == before.end() || had->itemCount < item.itemCount;
        });
        if (isMore || looked != look()) CountSuccess();
        else record->why = "accepted, but brought nothing";
        return true;
    }

    // Removes creatures that the server no longer has from the client's list. In the game, the windows do that.
    void RemoveMissingCreatures() {
        std::erase_if(XwCharacterDataMgr::Instance->m_pbCharacterList,
                      [this](const CardPtr& card) { return !server.player.FindCard(card->id); });
    }

    // ---- Creatures
    std::vector<Card> Strongest() const {  // copies, as a refused request restores the originals
        std::vector<Card> all(me.cards.begin(), me.cards.end());
        std::ranges::stable_sort(all, std::greater(), &Card::level);
        return all;
    }
    std::vector<CreatureId> Team() {
        std::vector<CreatureId> ids;
        for (const Card* card : server.player.GetTeam()) ids.push_back(card->id);
        return ids;
    }
    CreatureId creatureToTrain;  // id of a creature that joins the team to gain levels
    void LineUp() {              // the strongest six; creatureToTrain replaces the last of them
        constexpr size_t PLACES = 6;
        auto best = Strongest();
        best.resize(std::min(best.size(), PLACES));
        if (const Card* young = server.player.FindCard(creatureToTrain);
            young && !std::ranges::count(best, creatureToTrain, &Card::id))
            best.back() = *young;
        std::string team;
        for (size_t i = 0; i < PLACES; ++i)
            team += (i ? "," : "") + std::to_string(i < best.size() ? best[i].id : CreatureId());
        if (team != me.formations[0].info)
            Ask(UpdateFormationCS{.formations = {{.type = TeamType::E_TYPE_PVE, .info = team}}});
    }
    const XwLocalCharacterInfo& Species(const Card& card) const {
        return *FindRow(Pets().m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
    }
    static const auto& Items() { return GetTable<XwLocalItemList>("items").m_itemList; }
    static RowPtr<XwLocalItemInfo> Item(int id) { return FindRow(Items(), &XwLocalItemInfo::m_id, id); }
    static const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }
    std::set<CreatureId> reservedForMelting;  // reserved for melting
    std::set<CreatureId> onErrands;           // on errands
    bool IsIdle(const Card& card) {
        return !card.isTraining && !reservedForMelting.contains(card.id) && !onErrands.contains(card.id) &&
               !std::ranges::count(Team(), card.id) &&
               !std::ranges::count(server.player.Get<GetMinesSC>().usedCardPIds, card.id);
    }
    int CountFreeStorage() const { return me.CountItem(Player::CAPACITY) - int(me.cards.size()); }
    int Count(SpeciesId species) const { return int(std::ranges::count(me.cards, species, &Card::cardId)); }
    // Creatures that can be given away: idle ones, if a stronger one of the same species stays.
    std::vector<CreatureId> FindSpareCreatures(size_t most,
                                               const std::function<bool(const XwLocalCharacterInfo&)>& suits = {}) {
        std::map<int, int> left;
        std::vector<CreatureId> spare;
        for (const Card& card : Strongest() | std::views::reverse)
            if (spare.size() < most && IsIdle(card) && (!suits || suits(Species(card))) &&
                Count(card.cardId) > ++left[card.cardId])
                spare.push_back(card.id);
        return spare;
    }

    // ---- Fights
    void Go(int area) {
        constexpr float ARRIVAL_SECONDS = 3;
        if (server.player.Get<World>().area == area) return;
        // The player can't leave during a dialogue.
        if (DialogueMgr::IsPlaying()) DialogueMgr::F_Exit();
        Ask(EnterSceneCS{.sceneId = area});
        Wait(ARRIVAL_SECONDS);
        if (InBattle()) FightToTheEnd();  // against a rare creature at the place of arrival
    }
    RowPtr<XwLocalNpc> FindPerson(int id) {
        return FindRow(GetTable<XwLocalSceneInfo>("scene").m_NpcList, &XwLocalNpc::m_id, id);
    }
    int fights = 0, won = 0, turns = 0;                  // that were really played
    int duels = 0, duelsWon = 0, wars = 0, warsWon = 0;  // duels in the arena, wars of the guild
    // Plays a whole battle, which reports its result to the server itself. Returns whether the player has won.
    // After a defeat in the same fight, the player thinks; after several, they also take more medicine along.
    bool Win(XwInstanceItem::Info info, int defeats = 0) {
        if (info.m_playerCardList.empty()) info.m_playerCardList = XwTeamsData::GetPveTeamCardList();
        BattleSim sim(std::move(info), ++fights);
        if (defeats) sim.play = BattleSim::THOUGHTFUL;
        sim.medicine *= defeats;
        sim.keepsLog = false;
        sim.frame = 0.25f;  // the longest possible frame; doesn't affect the result
        const bool isWon = sim.Run() == BattleSim::WON;
        turns += sim.turns;
        Settle();
        if (server.player.Get<Battles>().now.opponent)
            test::Fail(__FILE__, __LINE__, "the server wasn't told the result of a fight");
        won += isWon;
        return isWon;
    }
    std::map<int, int> defeats;  // number by NPC
    bool Beat(const XwLocalNpc& person) {
        if (!Ask(StartLevelCS{.levelId = person.m_id})) return false;
        XwInstanceItem::Info info{.m_id = person.m_id, .m_type = XwInstanceType::E_TYPE_NPC};
        info.m_npcInfo = &person;
        for (const int enemy : person.m_petList) info.AddEnemy(enemy);
        const bool isWon = Win(std::move(info), defeats[person.m_id]);
        defeats[person.m_id] += !isWon;
        return isWon;
    }
    // The hardest area that the team can handle; every second day one with a species that the player doesn't have.
    int ChooseArea() {
        constexpr int SAFARI = 11;
        const auto& scene = GetTable<XwLocalSceneInfo>("scene");
        std::map<int, int> levels;  // of the strongest creature, by area
        std::set<int> unknown;
        for (const auto& wild : scene.m_AppearPetList)
            if (const auto enemy = FindRow(Pets().m_enemyList, &XwLocalEnemyInfo::m_id, wild.m_id)) {
                levels[wild.m_areaId] = std::max(levels[wild.m_areaId], int(enemy->m_lv));
                if (!Count(enemy->m_petId)) unknown.insert(wild.m_areaId);
            }
        std::erase_if(levels, [&](const auto& area) {
            return FindRow(scene.m_VNAreaInfoList, &XwLocalVNAreaInfo::m_id, area.first)->m_areaType == SAFARI ||
                   area.second > std::max(5, Strongest()[0].level + 2) || !IsOpen(server.player, area.first);
        });
        std::erase_if(unknown, [&](int area) { return !levels.contains(area); });
        if (day % 2 && !unknown.empty()) return *std::next(unknown.begin(), day / 2 % std::ssize(unknown));
        return std::ranges::max_element(levels, {}, &std::pair<const int, int>::second)->first;
    }
    // The open area where a family of species is most common; 0 if there is none.
    int FindHome(int family) {
        const auto& scene = GetTable<XwLocalSceneInfo>("scene");
        std::map<int, int> homes{{0, 0}};
        for (const auto& wild : scene.m_AppearPetList) {
            const auto enemy = FindRow(Pets().m_enemyList, &XwLocalEnemyInfo::m_id, wild.m_id);
            if (!enemy || wild.m_areaId == CatchingZone::ZONE || !IsOpen(server.player, wild.m_areaId)) continue;
            if (FindRow(Pets().m_characterList, &XwLocalCharacterInfo::m_id, enemy->m_petId)->m_serise == family)
                homes[wild.m_areaId] += FindRow(scene.m_XwGameTime->m_WeatherAppearWeight,
                                                &XwLocalWeatherAppearWeight::m_appearWeightId, wild.m_appearWeight)
                                            ->m_dayWeight;
        }
        return std::ranges::max_element(homes, {}, &std::pair<const int, int>::second)->first;
    }
    // Meets wild creatures and catches them, up to MAX_PER_SPECIES of each species.
    void LookInGrass(int times, int area = 0) {
        constexpr int MAX_PER_SPECIES = 3;
        Go(area ? area : area = ChooseArea());
        constexpr int ZONE_BELL_USE_TYPE = 6;  // use type of bells that only work in the catching zone
        const bool isHunt = area == CatchingZone::ZONE;
        std::vector<int> grass;
        for (const auto& row : GetTable<XwLocalSceneInfo>("scene").m_GrassInfoList)
            if (row.m_belongCheckPoint == area) grass.push_back(row.m_grassId);
        for (int i = 0; i < times && !grass.empty(); ++i) {
            if (!isHunt && !XwUserDataMgr::IsEnoughTiredTrigVN(me.CountItem(Player::TIRED))) return;
            if (!Ask(EnemyAppearedCS{.grassId = grass[size_t(i) % grass.size()]})) continue;
            const SpeciesId species = server.player.Get<Battles>().now.enemies[0].petId;
            for (const int bell :
                 {Named::FINDING_BELL, Named::ZONE_BELL, Named::SILVER_BELL, Named::COPPER_BELL, Named::GRASS_BELL})
                if (me.CountItem(bell) && Count(species) < MAX_PER_SPECIES &&
                    (Item(bell)->m_useType == ZONE_BELL_USE_TYPE) == isHunt) {
                    Ask(CatchPetCS{.itemId = bell, .petId = species, .hp = 1});
                    break;
                }
            if (isHunt) Use(EndHuntingBattleCS{.isWin = true});
            else Use(PassLevelCS{.useTime = 20, .remainCardNum = 1, .roundCount = 2});
        }
    }

    // ---- Tasks
    enum TaskType { MAIN = 1, DAY, ACHIEVEMENT, BOUNTY, SIDE = 6, WORLD, AREA };
    enum TaskState { RUN, HANDED_IN, LOCKED, OFFERED };
    // As the client knows them: the server sends every change by itself.
    static XwTaskController::Tasks Tasks(std::initializer_list<int> types) {
        XwTaskController::Tasks list;
        for (const int type : types)
            for (const TaskData& task : XwTaskController::GetTaskDataByType(type))
                if (task.state != HANDED_IN) list.push_back(task);
        std::ranges::sort(list, {}, &TaskData::id);
        return list;
    }
    static RowPtr<XwLocalTaskInfo> Row(const TaskData& task) {
        return FindRow(GetTable<XwLocalQuestCntx>("allQuest").m_taskList, &XwLocalTaskInfo::questId, task.taskId);
    }
    static bool IsInGrass(const TaskData& task) {
        return Row(task)->conditionType == "QuestType_06" || Row(task)->conditionType == "QuestType_11";
    }
    void HandIn(std::initializer_list<int> types) {
        for (const TaskData& task : Tasks(types)) {
            if (task.state != RUN || task.progress < task.target) continue;
            Use(CompleteTaskCS{.id = task.id});
        }
    }
    // Does what the tasks ask for if that is a fight, a visit or a creature, at most `limit` of them, and hands them
    // in.
    void Follow(std::initializer_list<int> types, int limit = INT_MAX) {
        for (const TaskData& task : Tasks(types)) {
            const auto row = Row(task);
            if (!row || task.progress >= task.target || task.state == LOCKED) continue;
            if (row->questBlockId && !IsOpen(server.player, row->questBlockId)) continue;
            if (--limit < 0) break;
            if (task.state == OFFERED && !Ask(AcquireTaskCS{.taskId = task.id, .acquire = true})) continue;
            if (row->questBlockId) Go(row->questBlockId);
            if (row->conditionType == "QuestType_01") {
                if (const auto person = FindPerson(row->conditionArgs);
                    person && lastDefeatDay != day && !Beat(*person))
                    lastDefeatDay = day;
            } else if (row->conditionType == "QuestType_11" && row->questBlockId) LookInGrass(3, row->questBlockId);
            else if (row->conditionType == "QuestType_23" && row->completeNpc)  // asks for a creature
                LookInGrass(10, FindRow(GetTable<XwLocalSceneInfo>("scene").m_GrassInfoList,
                                        &XwLocalVnGrassInfo::m_grassId, row->conditionArgs2)
                                    ->m_belongCheckPoint);
            else if (row->conditionType == "QuestType_02" || row->conditionType == "QuestType_03")
                for (int i = task.progress; i < task.target; ++i) Ask(VisitNPCCS{.npcId = row->conditionArgs});
        }
        HandIn(types);
    }
    int lastDefeatDay = 0;  // latest day with a lost fight for a task; no more such fights on that day

    // ---- Shops: buys the most expensive items that cost at most half of the player's money, but WANTED ones first.
    template <class List, class Goods, class Buy>
    void Shop(int money, int times = 1) {
        auto goods = Get<Goods>(List{}).itmes;
        constexpr int ENOUGH_MATERIALS = 20;
        constexpr int WANTED[] = {Named::NEW_CLAPPER, Named::OLD_CLAPPER, Named::CLOTH_SCRAP,
                                  Named::TIMBER};  // for evolutions and mounts
        std::ranges::stable_sort(goods, std::greater(), [&](const ShopItem& item) {
            return std::tuple(std::ranges::count(WANTED, item.itemId) && me.CountItem(item.itemId) < ENOUGH_MATERIALS,
                              item.pType == PriceType::FAVOUR, item.discountPrice);
        });
        for (const ShopItem& item : goods) {
            int with = money;
            if (item.pType == PriceType::GOLD) with = Player::GOLD;
            else if (item.pType == PriceType::DEW) with = Player::CRYSTAL;
            else if (item.pType == PriceType::FAVOUR) with = FAVOUR;
            if (item.num < 1 || item.vipLevelRequire > 0 || item.discountPrice * 2 > me.CountItem(with)) continue;
            Buy request;
            if constexpr (requires { request.id; }) request.id = item.id;
            else request.itemId = item.itemId;
            if constexpr (requires { request.num; }) request.num = 1;
            if (!Use(request) || --times < 1) return;
        }
    }
};

constexpr SystemType ALWAYS{};  // open from the start

// What the player does with one feature on each day.
struct Chore {
    SystemType feature;
    const char* name;
    void (*run)(Weeks&);
    bool renews = false;  // must succeed every day
};
std::vector<Chore> GetChoresAwayFromHome();  // chores away from home and with other players
