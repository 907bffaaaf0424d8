// Waking up, growing up, abilities and their stones, benches of friends.
#include <sstream>

#include "Clock.h"
#include "CreatureFood.h"
#include "Creatures.h"
#include "Days.h"
#include "Drops.h"
#include "Leaving.h"
#include "Privileges.h"
#include "Strength.h"
#include "Table.h"
#include "Tables.h"
#include "Tasks.h"
#include "Waking.h"
#include "World.h"
#include "collection_titles_skins_badges.h"
#include "creature_awakening_resets.h"
#include "creature_growth.h"
#include "creature_species.h"
#include "evolution_nodes_combine_skills.h"
#include "items.h"
#include "personality_badges_system_activation.h"
#include "property_characteristics.h"
#include "property_groups_bonds.h"
#include "quest_table.h"
#include "quests_story_chat.h"
#include "skill_table.h"
#include "training_feature_stones_talents.h"
#include "world_encounters.h"

namespace {

template <class Row, class Id>
const Row* Find(const rec::List<Row>& rows, Id Row::*id, int wanted) {
    const auto found = std::ranges::find(rows, wanted, id);
    return found == rows.end() ? nullptr : &*found;
}

const XwLocalCharacterList& Pets() { return GetTable<XwLocalCharacterList>("pets"); }
const XwPropertyInfo& Property() { return GetTable<XwPropertyInfo>("Property"); }
const XwLocalCharacterInfo* GetSpecies(int id) { return Find(Pets().m_characterList, &XwLocalCharacterInfo::m_id, id); }

void Tell(Session& session, const Card& card) {
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
}

// A creature of the player, and a refusal for any other.
Card* Claim(Session& session, int64_t id) {
    Card* card = session.player.FindCard(id);
    if (!card) session.Error("它不在这儿。");
    return card;
}

// ---- Waking up

const XwLocalCharacterAwakeCondition* GetStep(const Card& card) {
    const auto* species = GetSpecies(card.cardId);
    for (const auto& step : Pets().m_characterAwakeList)
        if (species && step.m_awakeConditionId == species->m_awakeCondition && step.m_awakeLevel == card.awakenLevel &&
            step.m_isAwakenAgain == card.awakenAgain)
            return &step;
    return nullptr;
}

void Awaken(Card& card, int64_t experience) {
    constexpr int MOST = 1'000'000'000;  // while it waits for a star
    card.awakenExp = int(std::min<int64_t>(MOST, card.awakenExp + experience));
    for (const auto* step = GetStep(card); step && card.awakenExp >= step->m_needExp && card.star >= step->m_needStars;
         step = GetStep(card)) {
        ++card.awakenLevel;
        card.awakenExp -= step->m_needExp;
    }
    if (!GetStep(card)) card.awakenExp = 0;
}

bool IsFor(const XwLocalItemInfo& breakfast, const Card& card) {
    const auto* species = GetSpecies(card.cardId);
    return species && breakfast.m_itemCrystalType == species->m_elementType1 + 1 &&
           breakfast.m_qulity > species->m_rare;
}

// What others of its kind bring who move in with it; none and a refusal if one of them can't.
std::optional<int64_t> GetRoommates(Session& session, const Card& card, const rec::List<int64_t>& ids) {
    const CreatureFood food{Pets()};
    float experience = 0;
    for (const int64_t id : ids) {
        const Card* other = session.player.FindCard(id);
        if (!other || id == card.id || !food.MayWake(*other, card)) return session.Error("它们合不来。"), std::nullopt;
        experience += food.GetWakingWorth(*other, card, GetTable<XwPersonalityInfo>("Personality").m_awakenExpSysList);
    }
    return int64_t(experience);
}

// Whom the valley misses most today: those leave more behind.
rec::List<int32_t> GetWanted() {
    constexpr size_t SPECIES = 3;
    rec::List<int32_t> wanted;
    for (const auto& species : Pets().m_characterList)
        if (species.m_petRank == 1 && species.m_belongGrassId) wanted.push_back(species.m_id);
    RandomStream(int(Days::Today())).Shuffle(std::span(wanted));
    wanted.resize(std::min(wanted.size(), SPECIES));
    return wanted;
}
constexpr int FOR_WANTED = 2;  // times as much; the type value 42 says so too

struct SentHome {
    static constexpr int A_DAY = 20;
    int today = 0;
    static constexpr const char* NAME = "sent home";
    template <class V>
    void Each(V& v) {
        v(today);
    }
};

// ---- Growing up

void Grow(Session& session, Card& card, int into) {
    const int hurt = MaxHealth(card) - card.hp;
    GetKnownSpecies(session.player);  // what it was stays known
    card.cardId = into;
    Strengthen(session.player, card);
    card.hp = std::max(1, MaxHealth(card) - hurt);
    if (card.following) {
        session.player.Get<World>().following = into;
        session.Push(ProtocolId::E_PET_FOLLOW_2008,
                     ChangeFollowingPetSC{.playerId = session.player.info.id, .followingPetId = into});
    }
    RecountCreatures(session.player);
    Tell(session, card);
    session.Reply();
}

struct Chapters {  // power in the bells of creatures, by chapter
    std::map<int64_t, std::vector<int>> power;
    static constexpr const char* NAME = "chapters";
    template <class V>
    void Each(V& v) {
        v(power);
    }
};

const Farewell s_chapters([](Session& session, const Card& gone) {
    session.player.Get<Chapters>().power.erase(gone.id);
});

const XwLocalCharacterEvoNodeCond* GetChapter(int evolution, int number) {
    const auto* needs =
        Find(Pets().m_characterEvolutionList, &XwLocalCharacterEvolutionCond::m_evolutionCondId, evolution);
    for (const auto& chapter : Pets().m_characterEvoNodeCondList)
        if (needs && chapter.m_conditionId == needs->m_conditionId && chapter.m_nodeSort == number) return &chapter;
    return nullptr;
}
const XwLocalCharacterEvoNodeCond* GetChapter(const Card& card, int number) {
    const auto* species = GetSpecies(card.cardId);
    return species ? GetChapter(species->m_evolutionCond, number) : nullptr;
}
int GetNeededPower(const XwLocalCharacterEvoNodeCond& chapter) {
    const auto* bell =
        Find(Pets().m_characterEvoNodeStrenfthenCon, &XwLocalCharacterEvoNodeStrenfthenCon::m_nodeStrengthenConditionId,
             chapter.m_nodeStrengthenConditionId);
    return bell ? bell->m_needPower : 0;
}

rec::List<TaskData> GetDeeds(const Card& card, const XwLocalCharacterEvoNodeCond& chapter) {
    enum { LEVEL = 1, STARS, QUALITY, WAKING };
    rec::List<TaskData> deeds;
    for (const int id : {chapter.m_questNode_1, chapter.m_questNode_2, chapter.m_questNode_3}) {
        const auto* quest = Find(GetTable<XwLocalQuestCntx>("allQuest").m_taskList, &XwLocalTaskInfo::questId, id);
        if (!quest) continue;
        const int done = quest->conditionArgs == LEVEL     ? card.level
                         : quest->conditionArgs == STARS   ? card.star
                         : quest->conditionArgs == QUALITY ? card.quality
                                                           : card.awakenLevel;
        deeds.push_back({.id = id,
                         .taskId = id,
                         .progress = std::min(done, quest->conditionArgsNum),
                         .target = quest->conditionArgsNum});
    }
    return deeds;
}
bool IsDone(const rec::List<TaskData>& deeds) {
    return std::ranges::all_of(deeds, [](const TaskData& deed) { return deed.progress >= deed.target; });
}

// The chapters up to the first whose bell isn't full.
rec::List<NodeInfos> GetChapters(Player& player, const Card& card) {
    auto& power = player.Get<Chapters>().power[card.id];
    rec::List<NodeInfos> nodes;
    for (int number = 1; const auto* chapter = GetChapter(card, number); ++number) {
        power.resize(std::max(power.size(), size_t(number)));
        nodes.push_back(
            {.nodeId = number, .taskList = GetDeeds(card, *chapter), .progress = power[size_t(number - 1)]});
        if (nodes.back().progress < GetNeededPower(*chapter)) break;
    }
    return nodes;
}
bool IsReadyForLast(Player& player, const Card& card) {
    const auto nodes = GetChapters(player, card);
    const auto* last = nodes.empty() ? nullptr : GetChapter(card, nodes.back().nodeId);
    return last && !GetChapter(card, nodes.back().nodeId + 1) && nodes.back().progress >= GetNeededPower(*last) &&
           std::ranges::all_of(nodes, [](const NodeInfos& node) { return IsDone(node.taskList); });
}

// What the chapters that are done have brought it. Who has grown up for the last time has done them all.
std::vector<const XwLocalCharacterEvoNodeAbility*> GetGains(Player& player, const Card& card) {
    std::vector<const XwLocalCharacterEvoNodeAbility*> gains;
    const auto* species = card.awakenAgain ? GetSpecies(card.cardId) : nullptr;
    if (!species) return gains;
    const auto collect = [&](const XwLocalCharacterEvoNodeCond& chapter) {
        for (const auto& gain : Pets().m_characterEvoNodeAbility)
            if (gain.m_nodeUnlockConditionId == chapter.m_nodeUnlockConditionId) gains.push_back(&gain);
    };
    for (int number = 1; const auto* chapter = GetChapter(species->m_evoConditionShow, number); ++number)
        collect(*chapter);
    for (const NodeInfos& node : GetChapters(player, card))
        if (IsDone(node.taskList)) collect(*GetChapter(card, node.nodeId));
    return gains;
}
void AddGains(Player& player, const Card& card, std::vector<Bonus>& all) {
    for (const auto* gain : GetGains(player, card))
        if (!gain->m_vnAbilityId)
            all.push_back(
                {gain->m_elementType, gain->m_elementValue, gain->m_valueType != 0, gain->m_vnElement, card.id});
}
const Bonuses s_gains([](Session& session, std::vector<Bonus>& all) {
    for (const Card& card : std::as_const(session.player).cards) AddGains(session.player, card, all);
});

// ---- Abilities and their stones

const XwVnAbilityData* GetAbility(int id) {
    return Find(Property().m_VnAbilityList, &XwVnAbilityData::m_vnAbilityId, id);
}
const XwVnAbilityData* GetAbilityOfStone(int itemId) {
    return Find(Property().m_VnAbilityList, &XwVnAbilityData::m_vnAbilityStoneId, itemId);
}
int GetPlainStone() {
    constexpr int PLAIN = 24;
    const auto* item = Find(GetTable<XwLocalItemList>("items").m_itemList, &XwLocalItemInfo::m_type, PLAIN);
    return item ? item->m_id : 0;
}
bool CanLearn(int group, int abilityId) {
    return std::ranges::any_of(Property().m_XwVnCharacteristicList, [=](const XwVnCharacteristicData& row) {
        return row.m_petId == group && row.m_characteristicId == abilityId;
    });
}

struct Workbench {
    struct Place {
        int roughId = 0;
        bool open = false;
        int64_t since = 0;  // ms since 1970
        template <class V>
        void Each(V& v) {
            v(roughId, open, since);
        }
    };
    std::vector<Place> places;
    int started = 0;  // today
    static constexpr const char* NAME = "workbench";
    template <class V>
    void Each(V& v) {
        v(places, gone, started);
    }
};

constexpr int64_t HOUR = 3600 * 1000;

const XwRoughResearchSysData& GetBenchRules() { return Property().m_RoughResearchSysList.at(0); }
Workbench& GetBench(Player& player) {
    Workbench& bench = player.Get<Workbench>();
    if (bench.places.empty()) {
        bench.places.resize(size_t(GetBenchRules().m_ResearchNumberLimit));
        for (int i = 0; i < GetBenchRules().m_initialResearchNumber; ++i) bench.places[size_t(i)].open = true;
    }
    return bench;
}
Workbench::Place* GetPlace(Session& session, int number) {  // from 1 on
    auto& places = GetBench(session.player).places;
    if (number >= 1 && number <= int(places.size())) return &places[size_t(number - 1)];
    session.Error("台子上没有这一格。");
    return nullptr;
}
int64_t GetWorkTime(int roughId) {
    const auto* rough = Find(Property().m_RoughResearchList, &XwRoughResearchData::m_roughId, roughId);
    return rough ? rough->m_researchTime * HOUR : 0;
}
int RollStone(Server& server) {  // plain ones more often
    std::vector<int> stones;
    for (const auto& ability : Property().m_VnAbilityList)
        for (int i = ability.m_SynthesisNumber; i <= 50 && ability.m_vnAbilityStoneId; i += 10)
            stones.push_back(ability.m_vnAbilityStoneId);
    return stones.at(size_t(GetDice(server).Range(0, int(stones.size()))));
}

// ---- Benches of friends

std::vector<int> GetBenchSpecies(int groupId) {
    using Set = XwVnGroupSetData;
    const auto* group = Find(Property().m_VnGroupList, &XwVnGroupData::m_groupId, groupId);
    const auto* set = group ? Find(Property().m_VnGroupSetList, &Set::m_setId, group->m_setId) : nullptr;
    if (!set) return {};
    std::vector<int> species{set->m_vnId_1, set->m_vnId_2, set->m_vnId_3, set->m_vnId_4, set->m_vnId_5};
    species.resize(size_t(set->m_setNum));
    return species;
}
std::vector<int64_t> GetSeats(const std::string& info) {  // who sits there; 0: nobody
    std::vector<int64_t> seats;
    std::istringstream places(info);
    for (std::string id; std::getline(places, id, ',');) seats.push_back(std::strtoll(id.c_str(), nullptr, 10));
    return seats;
}
std::string EmptyBench(size_t places) {
    std::string info;
    for (size_t i = 0; i < places; ++i) info += i ? ",0" : "0";
    return info;
}
const Farewell s_benches([](Session& session, const Card& gone) {
    auto& benches = session.player.Get<GroupsInfoSC>();
    for (Group& bench : benches.groups) {
        std::string rest;
        std::istringstream places(bench.info);
        for (std::string id; std::getline(places, id, ',');)
            rest += (rest.empty() ? "" : ",") + (id == std::to_string(gone.id) ? "0" : id);
        if (std::exchange(bench.info, rest) != rest) session.Push(ProtocolId::E_FETTERS_MSG_1741, benches);
    }
});
// From the best one down, the first whose demands all who sit there meet; 0 while a place is free.
int GetBenchLevel(Player& player, const Group& bench, const XwVnGroupData& group) {
    const std::vector<int> species = GetBenchSpecies(group.m_groupId);
    std::vector<const Card*> friends;
    std::istringstream places(bench.info);
    for (std::string id; std::getline(places, id, ',');) {
        const Card* card = player.FindCard(std::strtoll(id.c_str(), nullptr, 10));
        if (!card || friends.size() >= species.size() || card->cardId != species[friends.size()]) return 0;
        friends.push_back(card);
    }
    if (friends.size() != species.size()) return 0;
    const int conditions[] = {group.m_abilityCondition_1, group.m_abilityCondition_2, group.m_abilityCondition_3,
                              group.m_abilityCondition_4};
    for (int level = int(std::size(conditions)); level > 0; --level) {
        const auto* needs = Find(Property().m_VnGroupAbilityCondList, &XwVnGroupAbilityCondData::m_abilityCondtionId,
                                 conditions[level - 1]);
        if (needs && std::ranges::all_of(friends, [&](const Card* card) {
                return card->quality >= needs->m_qualityNeed && card->star >= needs->m_starNeed;
            }))
            return level;
    }
    return 0;
}
const Bonuses s_friends([](Session& session, std::vector<Bonus>& all) {
    using Row = XwVnGroupAbilityData;
    constexpr std::pair<int Row::*, float Row::*> SLOTS[] = {
        {&Row::m_groupIType_1, &Row::m_increasePercent_1}, {&Row::m_groupIType_2, &Row::m_increasePercent_2},
        {&Row::m_groupIType_3, &Row::m_increasePercent_3}, {&Row::m_groupIType_4, &Row::m_increasePercent_4},
        {&Row::m_groupIType_5, &Row::m_increasePercent_5}, {&Row::m_groupIType_6, &Row::m_increasePercent_6}};
    constexpr int STAT_OF_KIND[] = {1, 6, 2, 4, 3, 5}, EVERYBODY = 18;  // as the window tells it
    for (const Group& bench : session.player.Get<GroupsInfoSC>().groups) {
        const auto* group = Find(Property().m_VnGroupList, &XwVnGroupData::m_groupId, bench.groupId);
        const int level = group ? GetBenchLevel(session.player, bench, *group) : 0;
        if (!level) continue;
        const int gains[] = {group->m_abilityIncrease_1, group->m_abilityIncrease_2, group->m_abilityIncrease_3,
                             group->m_abilityIncrease_4};
        const Row* gain = Find(Property().m_VnGroupAbilityList, &Row::m_groupIncreaseId, gains[level - 1]);
        if (!gain) continue;
        const int element = group->m_elementEffect == EVERYBODY ? Bonus::ALL_ELEMENTS : group->m_elementEffect;
        for (const auto& [kind, percent] : SLOTS) {
            if (gain->*kind < 1 || gain->*kind > int(std::size(STAT_OF_KIND))) break;
            all.push_back({STAT_OF_KIND[gain->*kind - 1], 1 + gain->*percent, true, element});
        }
    }
});
void OpenBenches(Player& player) {
    constexpr int BY_LEVEL = 1;
    auto& benches = player.Get<GroupsInfoSC>().groups;
    for (const auto& group : Property().m_VnGroupList) {
        const auto* lock = Find(Property().m_VnGroupUnlockCondList, &XwVnGroupUnlockCondData::m_unlockConditionId,
                                group.m_groupUnlockCondition);
        const bool isOpen =
            !lock || (lock->m_conditionType_1 == BY_LEVEL && player.info.level >= lock->m_conditionArgs_1);
        if (isOpen && !Find(benches, &Group::groupId, group.m_groupId))
            benches.push_back(
                {.groupId = group.m_groupId, .info = EmptyBench(GetBenchSpecies(group.m_groupId).size())});
    }
}

}  // namespace

rec::List<ItemMsg> GetWakingCost(const Card& card) {
    const auto* species = GetSpecies(card.cardId);
    if (!species) return {};
    int experience = card.awakenExp;
    for (const auto& step : Pets().m_characterAwakeList) {
        if (step.m_awakeConditionId != species->m_awakeCondition) continue;
        const bool isDone =
            step.m_isAwakenAgain == card.awakenAgain ? step.m_awakeLevel < card.awakenLevel : card.awakenAgain;
        if (isDone) experience += step.m_needExp;
    }
    const XwLocalItemInfo* smallest = nullptr;
    int worth = 0;
    for (const auto& food : Pets().m_awakenCrytalExpList) {
        const auto* item =
            Find(GetTable<XwLocalItemList>("items").m_itemList, &XwLocalItemInfo::m_id, food.m_awakenCrystalExpId);
        if (!item || !IsFor(*item, card) || (smallest && smallest->m_qulity <= item->m_qulity)) continue;
        smallest = item;
        worth = food.m_awakenCrystalExp;
    }
    rec::List<ItemMsg> cost;
    if (worth > 0 && experience >= worth) cost.push_back({.itemId = smallest->m_id, .itemCount = experience / worth});
    const auto* again = Find(Pets().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                             species->m_awakenAgainCondition);
    if (card.awakenAgain && again)
        for (const auto& item : again->m_expendItemList)
            cost.push_back({.itemId = item.m_itemId, .itemCount = item.m_itemNum});
    return cost;
}

SERVER_ROWS(evolution) {
    table.Tells<GroupsInfoSC>(ProtocolId::E_FETTERS_MSG_1741, [](Session& session) {
        OpenBenches(session.player);
        return session.player.Get<GroupsInfoSC>();
    });
    table.OnNewDay([](Session& session, int) {
        GetBench(session.player).started = 0;
        session.player.Get<SentHome>().today = 0;
    });

    // ---- Waking up
    table.On<CardAwakenCS>(ProtocolId::E_CHARACTER_AWAKE_1415, [](Session& session, const CardAwakenCS& request) {
        Card* card = Claim(session, request.awakenCardId);
        if (!card) return;
        if (!GetStep(*card)) return session.Error("它醒得不能再醒了。");
        rec::List<ItemMsg> meals;
        int64_t experience = 0;
        for (const IntMap& meal : request.items) {
            const auto* item = Find(GetTable<XwLocalItemList>("items").m_itemList, &XwLocalItemInfo::m_id, meal.k);
            const auto* worth =
                Find(Pets().m_awakenCrytalExpList, &XwLocalAwakenCrytalExpList::m_awakenCrystalExpId, meal.k);
            if (!item || !worth || meal.v < 1 || meal.v > session.player.CountItem(meal.k) || !IsFor(*item, *card))
                return session.Error("这个它不吃。");
            meals.push_back({meal.k, meal.v});
            experience += int64_t(worth->m_awakenCrystalExp) * meal.v;
        }
        if (!session.Pay(meals)) return;
        if (!request.usingCardIds.empty()) {
            const auto more = GetRoommates(session, *card, request.usingCardIds);
            if (!more || !LetGo(session, request.usingCardIds)) return;
            experience += *more;
            card = session.player.FindCard(request.awakenCardId);
        }
        Awaken(*card, experience);
        Tell(session, *card);
        session.Reply(
            CardAwakenSC{.awakenCardId = card->id, .awakenLv = card->awakenLevel, .awakenExp = card->awakenExp});
    });
    table.On<CardAwakenAgainCS>(
        ProtocolId::E_AWAKEN_AGAIN_1418, [](Session& session, const CardAwakenAgainCS& request) {
            Card* card = Claim(session, request.cardId);
            if (!card) return;
            const auto* species = GetSpecies(card->cardId);
            const auto* needs =
                species ? Find(Pets().m_awakenAgainInfoList, &XwLocalAwakenAgainConditonInfo::m_awakenAgainConditionId,
                               species->m_awakenAgainCondition)
                        : nullptr;
            if (!needs || card->awakenAgain || GetStep(*card)) return session.Error("它还没醒够。");
            if (card->level < needs->m_needLv)
                return session.Error("要睡这一觉，得先到" + std::to_string(needs->m_needLv) + "级。");
            if (card->star < needs->m_starLv)
                return session.Error("要睡这一觉，得先亮" + std::to_string(needs->m_starLv) + "颗星。");
            rec::List<ItemMsg> prices;
            for (const auto& item : needs->m_expendItemList) prices.push_back({item.m_itemId, item.m_itemNum});
            if (!session.Pay(prices)) return;
            card->awakenAgain = true;
            card->awakenLevel = card->awakenExp = card->starNode = 0;
            card->star = 1;  // what the first ones have given stays
            card->hardAbilityCapped = GetMostTrained(*card);
            Strengthen(session, *card);
            session.Reply();
        });
    table.On<AwakenItemConversionCS>(
        ProtocolId::E_AWAKEN_REPLACE_CRYSTAL_1419, [](Session& session, const AwakenItemConversionCS& request) {
            const auto& items = GetTable<XwLocalItemList>("items").m_itemList;
            const auto* wanted = Find(items, &XwLocalItemInfo::m_id, request.awakenItemId);
            const auto* given = Find(items, &XwLocalItemInfo::m_id, request.costItemId);
            const auto* rate =
                Find(Pets().m_awakeConversionInfoList, &XwlocalAwakeConversionInfo::m_itemId, request.awakenItemId);
            if (!wanted || !given || !rate || !given->m_itemCrystalType || wanted->m_qulity != given->m_qulity)
                return session.Error("这两样换不了。");
            if (session.Trade({{given->m_id, rate->m_needCount}}, {{wanted->m_id, 1}}, request.awakenItemNum, 1))
                session.Reply();
        });

    // ---- Going home
    table.On(ProtocolId::E_CHANGE_CHARACTER_1416, [](Session& session) {
        session.Reply(CardAwakenRecommendSC{.data = CardDecompose{.cardId = GetWanted(),
                                                                  .resolveMax = SentHome::A_DAY,
                                                                  .resolve = session.player.Get<SentHome>().today}});
    });
    table.On<CardDecomposeCS>(ProtocolId::E_RECHARGE_LIGHTTEMPLE_MSG_1406,
                              [](Session& session, const CardDecomposeCS& request) {
                                  int& sent = session.player.Get<SentHome>().today;
                                  sent += int(request.usingCardIds.size());
                                  if (sent > SentHome::A_DAY) return session.Error("今天送不了这么多，草里挤。");
                                  rec::List<ItemMsg> left;
                                  for (const int64_t id : request.usingCardIds) {
                                      const Card* card = session.player.FindCard(id);
                                      const auto* species = card ? GetSpecies(card->cardId) : nullptr;
                                      if (!species) continue;
                                      for (ItemMsg item : RollDrop(session.server, species->m_ReleaseDropId)) {
                                          if (std::ranges::count(GetWanted(), species->m_id))
                                              item.itemCount *= FOR_WANTED;
                                          left.push_back(item);
                                      }
                                  }
                                  if (!LetGo(session, request.usingCardIds, LEAVE_TEAMS)) return;
                                  CountTask(session.player, TaskKind::SEND_HOME, 0, int(request.usingCardIds.size()));
                                  session.Give(left);
                                  session.Reply();
                              });

    // ---- Growing up
    table.On<CardBranchSelectCS>(
        ProtocolId::E_SELECTION_EVO_1417, [](Session& session, const CardBranchSelectCS& request) {
            const auto card = std::ranges::find_if(  // the field holds the lower half of a serial id
                session.player.cards, [&](const Card& card) { return int32_t(card.id) == request.cardId; });
            const auto* branch = GetSpecies(request.selectBranchCardId);
            if (card == session.player.cards.end() || !branch || branch->m_prePetId != card->cardId)
                return session.Error("它长不成那样。");
            card->branchId = branch->m_id;
            session.Reply();
        });
    table.On<CardEvolutionCS>(ProtocolId::E_CHARACTER_EVOLUTION_1409, [](Session& session,
                                                                         const CardEvolutionCS& request) {
        Card* card = Claim(session, request.cardId);
        const auto* species = card ? GetSpecies(card->cardId) : nullptr;
        const auto* needs = species ? Find(Pets().m_characterEvolutionList,
                                           &XwLocalCharacterEvolutionCond::m_evolutionCondId, species->m_evolutionCond)
                                    : nullptr;
        if (!card) return;
        if (!needs || needs->m_nodeNum) return session.Error("它这样就挺好。");
        if (card->level < needs->m_needLv) return session.Error("它还小。");
        if (!card->awakenAgain && card->awakenLevel < needs->m_needAwakeLv) return session.Error("它还没醒到那份上。");
        const auto* branch = GetSpecies(card->branchId);
        rec::List<ItemMsg> prices;
        for (const auto& item : needs->m_expendItemList) prices.push_back({item.m_itemId, item.m_itemAmount});
        if (session.Pay(prices))
            Grow(session, *card, branch && branch->m_prePetId == species->m_id ? branch->m_id : species->m_superiorId);
    });

    // ---- The last time
    table.On<EvolutionNodeInfoCS>(
        ProtocolId::E_EVO_NODE_1470, [](Session& session, const EvolutionNodeInfoCS& request) {
            if (const Card* card = Claim(session, request.cardId))
                session.Reply(EvolutionNodeInfoSC{.nodeInfos = GetChapters(session.player, *card)});
        });
    table.On<EvolutionNodeUpgradeCS>(
        ProtocolId::E_EVO_NODE_1471, [](Session& session, const EvolutionNodeUpgradeCS& request) {
            const Card* card = Claim(session, request.cardId);
            if (!card) return;
            const auto nodes = GetChapters(session.player, *card);
            const auto* node = Find(nodes, &NodeInfos::nodeId, request.nodeId);
            const auto* chapter = node ? GetChapter(*card, node->nodeId) : nullptr;
            if (!chapter || !IsDone(node->taskList)) return session.Error("该做的还没做完。");
            const int most = GetNeededPower(*chapter);
            int& power = session.player.Get<Chapters>().power[card->id].at(size_t(node->nodeId - 1));
            constexpr int BELL_CORE = 701;
            for (const auto& item : GetTable<XwLocalItemList>("items").m_itemList) {
                if (item.m_type != BELL_CORE || (request.itemId && request.itemId != item.m_id)) continue;
                const int owned = session.player.CountItem(item.m_id);
                const int missing = (most - power + item.m_crystalPower - 1) / std::max(1, item.m_crystalPower);
                const int used = std::min({owned, missing, request.itemId ? 1 : owned});
                if (used < 1 || !session.Pay(item.m_id, used)) continue;
                power = std::min(most, power + used * item.m_crystalPower);
            }
            session.Reply(EvolutionNodeUpgradeSC{
                .nodeInfos = NodeInfos{.nodeId = node->nodeId, .taskList = node->taskList, .progress = power}});
        });
    table.On<EvolutionNodeCS>(ProtocolId::E_EVO_NODE_1472, [](Session& session, const EvolutionNodeCS& request) {
        Card* card = Claim(session, request.cardId);
        if (!card) return;
        if (!card->awakenAgain || !IsReadyForLast(session.player, *card)) return session.Error("铃还没满。");
        for (const auto* gain : GetGains(session.player, *card))
            if (gain->m_vnAbilityId) card->characteristicId = gain->m_vnAbilityId;
        // Its own move: it has to be called to mind before it fights with that.
        if (const auto* last = GetSpecies(GetSpecies(card->cardId)->m_superiorId); last && last->m_exclusiveSkill)
            card->skills.push_back({.skillId = last->m_exclusiveSkill,
                                    .level = 1,
                                    .pp = Find(GetTable<XwLocalSkillList>("skill").m_activeSkillList,
                                               &XwLocalActiveSkillInfo::m_id, last->m_exclusiveSkill)
                                              ->m_ppVal});
        Grow(session, *card, GetSpecies(card->cardId)->m_superiorId);
    });
    table.On<EvolutionAttrCS>(ProtocolId::E_EVO_NODE_1473, [](Session& session, const EvolutionAttrCS& request) {
        const Card* card = Claim(session, request.cardId);
        if (!card) return;
        EvolutionAttrSC sum;
        for (const auto* gain : GetGains(session.player, *card))
            if (!gain->m_vnAbilityId)
                sum.evolutionAttr.push_back({.addType = gain->m_elementType,
                                             .vorlElement = gain->m_vnElement,
                                             .addValue = gain->m_elementValue,
                                             .valueType = gain->m_valueType});
        std::vector<Bonus> gains;
        AddGains(session.player, *card, gains);
        sum.FightingCapacity = float(GetPowerOf(gains, *card));
        session.Reply(sum);
    });

    // ---- Abilities
    table.On<ActivateFeatureCS>(
        ProtocolId::E_RECHARGE_PROPERTY_MSG_9501, [](Session& session, const ActivateFeatureCS& request) {
            Card* card = Claim(session, request.petId);
            const auto* species = card ? GetSpecies(card->cardId) : nullptr;
            if (!species) return;
            const bool isSecond = request.secondCharacteristicId != 0;
            const int wanted = isSecond ? request.secondCharacteristicId : request.featureId;
            const auto* ability = GetAbility(wanted);
            if (!ability || (isSecond && !card->isSecondCharacteristicOpen) ||
                !CanLearn(isSecond ? species->m_secondCharacteristic : species->m_characteristic, wanted))
                return session.Error("这个它学不会。");
            if (!session.Pay(ability->m_vnAbilityStoneId, 1)) return;
            (isSecond ? card->secondCharacteristicId : card->characteristicId) = wanted;
            Tell(session, *card);
            session.Reply();
        });
    table.On<UnlockSecondCharacteristicCS>(ProtocolId::E_UNLOCK_SECOND_CHARACTERISTIC_95011,
                                           [](Session& session, const UnlockSecondCharacteristicCS& request) {
                                               Card* card = Claim(session, request.petId);
                                               const auto* species = card ? GetSpecies(card->cardId) : nullptr;
                                               const auto* price = species ? Find(Pets().m_characteristicUnlockCostList,
                                                                                  &LocalStarLevelCostInfo::mLvCostId,
                                                                                  species->m_characteristicUnlockId)
                                                                           : nullptr;
                                               if (!card) return;
                                               if (!price || card->isSecondCharacteristicOpen)
                                                   return session.Error("它腾不出地方。");
                                               rec::List<ItemMsg> prices;
                                               for (const auto& item : price->mCostItemList)
                                                   prices.push_back({item.mItemId, item.mNum});
                                               if (!session.Pay(prices)) return;
                                               card->isSecondCharacteristicOpen = true;
                                               Tell(session, *card);
                                               session.Reply();
                                           });

    // ---- Their stones
    table.On<DecomposeFeatureCS>(ProtocolId::E_RECHARGE_PROPERTY_MSG_9507, [](Session& session,
                                                                              const DecomposeFeatureCS& request) {
        const auto* ability = GetAbilityOfStone(request.stoneItemId);
        if (!ability) return session.Error("这个拆不动。");
        if (session.Trade({{request.stoneItemId, 1}}, {{GetPlainStone(), ability->m_decomposeNumber}}, request.num, 1))
            session.Reply();
    });
    table.On<SyntheticFeaturnCS>(ProtocolId::E_RECHARGE_PROPERTY_MSG_9508, [](Session& session,
                                                                              const SyntheticFeaturnCS& request) {
        const auto* ability = GetAbilityOfStone(request.stoneItemId);
        const auto* recipe = Find(GetTable<XwLocalItemList>("items").m_forgingList,
                                  &XwLocalEquipmentForging::m_equipmentId, request.stoneItemId);
        if (!ability || !recipe) return session.Error("这个拼不出来。");
        if (!session.Pay({{GetPlainStone(), ability->m_SynthesisNumber}, {Player::GOLD, recipe->m_forgingNeedGold}}))
            return;
        session.Give({{.itemId = request.stoneItemId, .itemCount = 1}}, 1);
        session.Reply();
    });
    table.On<ExtractFeatureStoneCS>(
        ProtocolId::E_RECHARGE_PROPERTY_MSG_9509, [](Session& session, const ExtractFeatureStoneCS& request) {
            const auto* rough = Find(GetTable<XwLocalItemList>("items").m_localPeculiarityExtract,
                                     &XwLocalPeculiarityExtract::m_characteristicStoneId, request.roughItemId);
            int64_t fed = 0;
            rec::List<ItemMsg> prices{{request.roughItemId, 1}};
            for (const ItemMsg& stone : request.items) {
                const auto* ability = GetAbilityOfStone(stone.itemId);
                if (!ability || stone.itemCount < 1) return session.Error("这个它不吃。");
                fed += int64_t(ability->m_vnAbilityExp) * stone.itemCount;
                prices.push_back({stone.itemId, stone.itemCount});
            }
            if (!rough || rough->m_exp.empty() || fed < rough->m_exp[0]) return session.Error("它还饿着。");
            if (!session.Pay(prices)) return;
            const auto steps = std::ranges::count_if(rough->m_exp, [=](int mark) { return fed >= mark; });
            const rec::List<ItemMsg> gains{{.itemId = RollStone(session.server), .itemCount = 1},
                                           {.itemId = GetPlainStone(), .itemCount = 10 * int(steps)}};
            session.Give(gains, 1);
            session.Reply(ExtractFeatureStoneSC{.items = gains});
        });

    // ---- The workbench
    table.On<RoughTrainingColumnListCS>(
        ProtocolId::E_RECHARGE_PROPERTY_MSG_9500, [](Session& session, const RoughTrainingColumnListCS&) {
            const Workbench& bench = GetBench(session.player);
            RoughTrainingColumnListSC reply{.hasTrainingTimes = bench.started};
            for (const auto& place : bench.places)
                reply.columns.push_back({.roughId = place.roughId,
                                         .itemId = int(reply.columns.size()) + 1,
                                         .level = place.open,
                                         .trainingTime = place.roughId ? Clock::UnixMs() - place.since : 0});
            session.Reply(reply);
        });
    table.On<UnlockRoughTrainingColumnCS>(
        ProtocolId::E_RECHARGE_PROPERTY_MSG_9502, [](Session& session, const UnlockRoughTrainingColumnCS& request) {
            auto* place = GetPlace(session, request.itemId);
            if (!place || place->open || !session.Pay(Player::CRYSTAL, GetBenchRules().m_roughResearchUnlockCost))
                return place && place->open ? session.Error("已经打扫过了。") : void();
            place->open = true;
            session.Reply(UnlockRoughTrainingColumnSC{});
        });
    table.On<StartRoughTrainingCS>(ProtocolId::E_RECHARGE_PROPERTY_MSG_9503,
                                   [](Session& session, const StartRoughTrainingCS& request) {
                                       auto* place = GetPlace(session, request.itemId);
                                       Workbench& bench = GetBench(session.player);
                                       if (!place) return;
                                       if (!place->open || place->roughId || !GetWorkTime(request.roughId))
                                           return session.Error("放不下。");
                                       if (bench.started >= GetPrivileges(session.player).m_roughResearchTime)
                                           return session.Error("今天敲够了。");
                                       if (!session.Pay(request.roughId, 1)) return;
                                       place->roughId = request.roughId;
                                       place->since = Clock::UnixMs();
                                       ++bench.started;
                                       session.Reply(StartRoughTrainingSC{});
                                   });
    table.On<TrainingByTakeAShortcutCS>(
        ProtocolId::E_RECHARGE_PROPERTY_MSG_9504, [](Session& session, const TrainingByTakeAShortcutCS& request) {
            auto* place = GetPlace(session, request.itemId);
            if (!place) return;
            constexpr int64_t MINUTE = 60 * 1000;
            const int64_t left = place->since + GetWorkTime(place->roughId) - Clock::UnixMs();
            const int minutes = int(std::max<int64_t>(0, (left + MINUTE - 1) / MINUTE));
            if (!place->roughId) return session.Error("这格空着。");
            if (!session.Pay(Player::CRYSTAL, minutes * GetBenchRules().m_acceleratePrice)) return;
            place->since -= GetWorkTime(place->roughId);
            session.Reply(TrainingByTakeAShortcutSC{});
        });
    table.On<GetFeatureStoneCS>(ProtocolId::E_RECHARGE_PROPERTY_MSG_9506,
                                [](Session& session, const GetFeatureStoneCS& request) {
                                    auto* place = GetPlace(session, request.itemId);
                                    if (!place) return;
                                    if (!place->roughId || Clock::UnixMs() < place->since + GetWorkTime(place->roughId))
                                        return session.Error("还没好。");
                                    place->roughId = 0;
                                    const int stone = RollStone(session.server);
                                    session.Give({{.itemId = stone, .itemCount = 1}}, 1);
                                    session.Reply(GetFeatureStoneSC{.stoneId = stone});
                                });

    // ---- Benches of friends
    table.On<UpdateGroupCS>(ProtocolId::E_FETTERS_MSG_1742, [](Session& session, const UpdateGroupCS& request) {
        auto& benches = session.player.Get<GroupsInfoSC>().groups;
        const auto bench = std::ranges::find(benches, request.groupId, &Group::groupId);
        if (bench == benches.end()) return session.Error("这条凳子还没搬出来。");
        const std::vector<int> species = GetBenchSpecies(request.groupId);
        const std::vector<int64_t> seats = GetSeats(request.info), before = GetSeats(bench->info);
        if (seats.size() != species.size()) return session.Error("位子不对。");
        for (size_t i = 0; i < seats.size(); ++i) {
            // Who has grown into another form sits on until it is asked to get up: one at a time.
            if (!seats[i] || (i < before.size() && seats[i] == before[i])) continue;
            const Card* card = session.player.FindCard(seats[i]);
            if (!card || card->cardId != species[i]) return session.Error("它不认识他们。");
        }
        bench->info = request.info;
        session.Reply();
    });
}
