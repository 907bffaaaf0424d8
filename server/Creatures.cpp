#include "Creatures.h"

#include "CreatureStats.h"
#include "Limits.h"
#include "Passwords.h"
#include "ProtocolId.h"
#include "RandomStream.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "effort_value_tables.h"
#include "items_root.h"
#include "pets_root.h"
#include "property_root.h"
#include "species_tables.h"
#include "stat_tables.h"
#include "user_data_root.h"

namespace {

constexpr int STATS = 6, GOOD_VALUE = 25, PERSONALITIES = 10;

}  // namespace

static CreatureStats Rules() {
    return {GetTable<XwLocalCharacterList>("pets"), GetTable<XwLocalItemList>("items"),
            GetTable<XwLocalEffortValueInfo>("effortValue"), GetTable<XwLocalUserData>("userData")};
}
static CreatureStats::Values GetStats(const Card& card) {
    const auto species = FindSpecies(card.cardId);
    if (!species || !species->m_abilityInfo) return {};
    return Rules().Get(card, card.level, *species->m_abilityInfo);
}
int MaxHealth(const Card& card) { return GetStats(card)[0]; }
int MaxHealth(const Card& card, int enemy) {
    const auto row = FindRow(GetTable<XwLocalCharacterList>("pets").m_enemyList, &XwLocalEnemyInfo::m_id, enemy);
    return row ? Rules().Get(card, card.level, *row->m_abilityInfo, false, true, row)[0] : 0;
}
int GetPower(const Card& card) { return Rules().GetPower(GetStats(card)); }

const XwLocalCharacterInfo& GetSpecies(const Card& card) {
    if (const auto species = FindSpecies(card.cardId)) return *species;
    throw std::runtime_error("no species " + std::to_string(card.cardId));
}

static int GetUses(int skillId) {
    const auto row = FindMove(skillId);
    return row ? row->m_ppVal : 0;
}

Nature GetBaseStats(const Card& card) {
    const auto species = FindSpecies(card.cardId);
    const auto again = species && card.awakenAgain
                           ? FindRow(GetTable<XwPropertyInfo>("Property").m_AbilityOldtDataList,
                                     &XwAbilityOldtData::m_petAbilityId, species->m_petAwakenAgainAbilityId)
                           : nullptr;
    if (again)
        return {again->m_hp,
                again->m_physicalDamage,
                again->m_physicalDefence,
                again->m_specialDamage,
                again->m_specialDefence,
                again->m_speed};
    return species && species->m_abilityInfo ? CreatureStats::GetBase({}, *species->m_abilityInfo) : Nature{};
}
Nature GetAddedStats(const Card& card) {
    const Nature born = GetBaseStats(card);
    Nature added{};
    for (const Ability& own : card.ability) added.at(size_t(own.type - 1)) = own.value - born.at(size_t(own.type - 1));
    return added;
}
void SetAddedStats(Card& card, const Nature& added) {
    // Without entries, a creature is like all of its species. Once it has them, they stay: other clients go on showing
    // the old values of stats that have none.
    if (card.ability.empty() && !card.awakenAgain && added == Nature{}) return;
    const Nature born = GetBaseStats(card);
    card.ability.clear();
    for (size_t i = 0; i < born.size(); ++i) card.ability.push_back({.type = int(i) + 1, .value = born[i] + added[i]});
}

static void Refresh(Card& card) {  // full health, all uses of its moves
    if (const int health = MaxHealth(card)) card.hp = health;
    for (Skill& skill : card.skills)
        if (const int uses = GetUses(skill.skillId)) skill.pp = uses;
    const auto species = FindSpecies(card.cardId);
    if (species && card.zSkillGrade) card.zSkillPP = GetUses(species->m_zSkillId);
}

static void Learn(Card& card, int skillId) {
    const auto skill = FindMove(skillId);
    const int last = int(std::ranges::count(card.skills, true, &Skill::using_)) + 1;
    card.skills.push_back(
        {.skillId = skillId, .level = 1, .pp = skill ? skill->m_ppVal : 0, .using_ = true, .order = last});
}

// Puts the move with the most expected damage first: automatic battles use the first move that suits the opponent.
static void OrderMoves(Card& card) {
    const auto species = FindSpecies(card.cardId);
    if (!species) return;
    const auto hurt = [&](const Skill& known) {
        constexpr int STRENGTH = 1, SPIRIT = 2;  // classes of moves
        constexpr float OF_ITS_OWN = 1.5f;       // bonus for moves of its own element
        const auto move = FindMove(known.skillId);
        if (!move || (move->m_classType != STRENGTH && move->m_classType != SPIRIT)) return 0.f;
        const bool isOwn =
            move->m_elementType == species->m_elementType1 || move->m_elementType == species->m_elementType2;
        const auto& values = *species->m_abilityInfo;
        return float(move->m_power) * move->m_hitRate * (isOwn ? OF_ITS_OWN : 1) *
               float(move->m_classType == STRENGTH ? values.m_physicalDmg : values.m_magicalDmg);
    };
    std::ranges::stable_sort(card.skills, std::greater(), hurt);
    int place = 0;
    for (Skill& known : card.skills) known.order = known.using_ ? ++place : 0;
}

void ArrangeMoves(Player& player, Card& card) {
    if (!player.Get<Arranged>().cards.contains(card.id)) OrderMoves(card);
}

static int GetLearned(const Card& card, int experience) {
    return CreatureStats::GetGainedExp(GetTable<XwLocalItemList>("items"), card, experience);
}

// The highest level that it can reach now.
static int GetLastLevel(const Player& player, const Card& card) {
    constexpr int HUNDRED = 100;
    const auto& levels = GetTable<XwLocalCharacterList>("pets").m_lvExpList;
    const int top = levels.empty() ? 0 : levels.back().m_lv, own = player.info.level;
    return own >= HUNDRED && card.level >= HUNDRED && card.awakenAgain ? top : std::min(own, top);
}
// The experience that it can still gain, until its bar is full at that level.
static int GetRoom(const Player& player, const Card& card) {
    int room = -card.exp;
    const int last = GetLastLevel(player, card);
    for (const auto& step : GetTable<XwLocalCharacterList>("pets").m_lvExpList)
        if (step.m_lv >= card.level && step.m_lv <= last) room += step.m_needExp;
    return std::max(0, room);
}

int CountPortions(const Player& player, const Card& card, int experience) {
    const int each = std::max(1, GetLearned(card, experience));
    return (GetRoom(player, card) + each - 1) / each;
}

// Creatures of older saved games have no entry. They count as having come at level 1.
Card& GetArrival(Player& player, const Card& card) {
    return player.Get<Arrivals>()
        .cards.try_emplace(card.id, Card{.cardId = card.cardId, .level = 1, .star = 1, .quality = 1})
        .first->second;
}

void AddCreatureExperience(Player& player, Card& card, int experience) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto species = FindSpecies(card.cardId);
    const int before = card.level, last = GetLastLevel(player, card);
    const int learned = std::min(GetRoom(player, card), GetLearned(card, experience));
    card.exp += learned;
    if (learned > experience) GetArrival(player, card).exp += learned - experience;  // resets don't refund the bonus
    while (card.level < last) {
        const auto step = FindRow(tables.m_lvExpList, &XwLocalCharacterLvExp::m_lv, card.level);
        if (!step || card.exp < step->m_needExp) break;
        card.exp -= step->m_needExp;
        ++card.level;
    }
    if (!species || card.level == before) return;
    const size_t known = card.skills.size();
    for (const auto& row : tables.m_characterGrowSkillList)
        if (row.m_growSkillId == species->m_growSkillReference && row.m_demandLevel > before &&
            row.m_demandLevel <= card.level &&
            std::ranges::count(card.skills, true, &Skill::using_) < Limits::FIGHTING_MOVES &&
            !FindRow(card.skills, &Skill::skillId, row.m_skillId))
            Learn(card, row.m_skillId);
    if (card.skills.size() > known) ArrangeMoves(player, card);
    Refresh(card);
}
void RaiseWaitingCreatures(Session& session) {
    GetCardsSC raised;
    for (Card& card : session.player.cards) {
        const int before = card.level;
        AddCreatureExperience(session.player, card, 0);
        if (card.level > before) raised.cards.push_back(card);
    }
    if (!raised.cards.empty()) session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, raised);
}

static Card Make(SpeciesId petId, int level, CreatureId id) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto species = FindSpecies(petId);
    if (!species || !species->m_abilityInfo) throw std::runtime_error("no species " + std::to_string(petId));
    Card card{.id = id, .cardId = petId, .level = level, .star = 1};
    card.gender = 1 + int(card.id % 2);
    card.personalityId = 1 + int(card.id % PERSONALITIES);
    card.quality = 1;
    PrepareTraining(card);
    for (int type = 1; type <= STATS; ++type) card.individualAbility.push_back({.type = type, .value = GOOD_VALUE});
    for (const auto& row : tables.m_characterGrowSkillList) {
        if (row.m_growSkillId != species->m_growSkillReference || row.m_demandLevel > level) continue;
        if (card.skills.size() == Limits::FIGHTING_MOVES) card.skills.erase(card.skills.begin());
        card.skills.push_back({.skillId = row.m_skillId, .level = 1, .using_ = true});
    }
    OrderMoves(card);
    Recover(card);
    return card;
}
Card MakeCreature(Server& server, SpeciesId petId, int level) { return Make(petId, level, CreatureId(server.NewId())); }
Card MakeRival(SpeciesId petId, int level, CreatureId id) {
    constexpr int SLOWNESS = 20;  // makes them about as good as players' creatures of that level
    Card card = Make(petId, level, id);
    for (Ability& own : card.individualAbility) own.value = std::max(GOOD_VALUE, level * level / SLOWNESS);
    GiveAbility(card);
    Recover(card);
    return card;
}

void PrepareTraining(Card& card) {
    card.hardAbilityCapped = card.awakenAgain ? 420 : 300;  // the limits of the single stats add up to twice as much
    const auto& phases = GetTable<XwLocalEffortValueInfo>("effortValue").m_EffortValueInfo;
    for (int type = 1; type <= STATS; ++type)
        if (!FindRow(card.hardAbility, &Ability::type, type))
            card.hardAbility.push_back(
                {.type = type, .baseStatId = FindRow(phases, &XwEffortValue::m_BaseStatType, type)->m_BaseStatId});
}

void GiveAbility(Card& card) {
    const auto species = FindSpecies(card.cardId);
    std::vector<int> abilities;
    for (const auto& row : GetTable<XwPropertyInfo>("Property").m_XwVnCharacteristicList)
        if (species && row.m_petId == species->m_characteristic) abilities.push_back(row.m_characteristicId);
    if (!abilities.empty()) card.characteristicId = abilities[size_t(card.id) % abilities.size()];
}

Card* FindOwnCard(Session& session, CreatureId id) {
    Card* card = session.player.FindCard(id);
    if (!card) session.Error("它不在这儿。");
    return card;
}
void SendCard(Session& session, const Card& card) {
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}});
}

void Recover(Card& card) {
    Refresh(card);
    card.buff.clear();
}

bool HasRoom(Session& session, int count) {
    if (int(session.player.cards.size()) + count <= session.player.CountItem(Player::CAPACITY)) return true;
    session.Error("住不下了，先腾个地方，要么多搭几格铃棚。", Player::CAPACITY);
    return false;
}

void GiveCreature(Session& session, const Card& card) {
    Card& own = session.player.cards.emplace_back(card);
    session.player.Get<Arrivals>().cards[card.id] = {.id = card.id,
                                                     .cardId = card.cardId,
                                                     .exp = card.exp,
                                                     .level = card.level,
                                                     .star = card.star,
                                                     .quality = card.quality,
                                                     .awakenLevel = card.awakenLevel,
                                                     .awakenAgain = card.awakenAgain};
    Strengthen(session.player, own);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {own}, .isAdd = true});
    RecountCreatures(session.player);
}

// ---- Species

namespace {
struct Species {
    std::set<SpeciesId> known;
    SAVED("species", known)
};
}  // namespace

const std::set<SpeciesId>& GetKnownSpecies(Player& player) {
    std::set<SpeciesId>& known = player.Get<Species>().known;
    for (const Card& card : std::as_const(player).cards) known.insert(card.cardId);
    return known;
}
