#include "Creatures.h"

#include "Passwords.h"
#include "ProtocolId.h"
#include "RandomStream.h"
#include "Strength.h"
#include "Tables.h"
#include "Tasks.h"
#include "creature_species.h"
#include "formula_constants_starters_centre_buffs.h"
#include "items.h"
#include "player_level_table.h"
#include "skill_table.h"

namespace {

constexpr int HEALTH = 1, STATS = 6, GOOD_VALUE = 25, PERSONALITIES = 10, FIGHTING_SKILLS = 4, CARRIED = 2;
constexpr int TEACHES = 9;  // kind of a carried thing

template <class Row, class Id>
const Row* Find(const rec::List<Row>& rows, Id Row::*id, int wanted) {
    const auto found = std::ranges::find(rows, wanted, id);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace

// The client reckons the same for all that a creature can become.
int MaxHealth(const Card& card) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto* species = Find(tables.m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
    const auto* g = Find(GetTable<XwLocalUserData>("userData").m_gameDataValueList, &XwGameDataValue::m_id, HEALTH);
    const auto* quality =
        Find(tables.m_upgradeAblityList, &XwLocalCharacterUpgradeAblityList::m_qualityLv, card.quality);
    const auto* personality = Find(tables.m_personalityList, &XwLocalPersonality::m_personalityId, card.personalityId);
    if (!species || !species->m_abilityInfo || !g || !quality || !personality)
        throw std::runtime_error("tables lack the growth of creatures");
    const auto level = float(card.level);
    const float growth = g->m_number2 * level / g->m_number3 + quality->m_hp;
    const float health = g->m_number1 * (g->m_number5 + growth * float(species->m_abilityInfo->m_hp));
    const float individual = float(card.individualAbility[0].value) / g->m_number4 + 1;
    const float factor = card.hpMaxAdd > 0 ? card.hpMaxAdd : 1;
    return int(factor * (individual * health * personality->m_hp) + float(card.hpAddValue) + g->m_number6 * level);
}

static void Learn(Card& card, int skillId) {
    const auto* skill =
        Find(GetTable<XwLocalSkillList>("skill").m_activeSkillList, &XwLocalActiveSkillInfo::m_id, skillId);
    card.skills.push_back({.skillId = skillId, .level = 1, .pp = skill ? skill->m_ppVal : 0, .using_ = true});
    card.skills.back().order = int(card.skills.size());
}

// Carried things may teach.
static float GetLearning(const Card& card) {
    for (const Equipment& carried : card.equipments) {
        if (carried.pos != CARRIED) continue;
        const auto* item = Find(GetTable<XwLocalItemList>("items").m_itemList, &XwLocalItemInfo::m_id, carried.itemId);
        const auto* effect = item && item->m_equipEffectInfo ? &*item->m_equipEffectInfo : nullptr;
        if (effect && effect->m_equipmentType == TEACHES && !effect->m_speParaList.empty())
            return 1 + effect->m_speParaList[0];
    }
    return 1;
}

void RaiseCreature(const Player& player, Card& card, int experience) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto* species = Find(tables.m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
    const int before = card.level;
    card.exp += int(float(experience) * GetLearning(card));
    while (const auto* step = Find(tables.m_lvExpList, &XwLocalCharacterLvExp::m_lv, card.level)) {
        if (card.level >= player.info.level) card.exp = std::min(card.exp, step->m_needExp - 1);
        if (card.exp < step->m_needExp) break;
        card.exp -= step->m_needExp;
        ++card.level;
    }
    if (!species || card.level == before) return;
    for (const auto& row : tables.m_characterGrowSkillList)
        if (row.m_growSkillId == species->m_growSkillReference && row.m_demandLevel > before &&
            row.m_demandLevel <= card.level &&
            std::ranges::count(card.skills, true, &Skill::using_) < FIGHTING_SKILLS &&
            !Find(card.skills, &Skill::skillId, row.m_skillId))
            Learn(card, row.m_skillId);
    card.hp = MaxHealth(card);
}

Card MakeCreature(Server& server, int petId, int level) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto* species = Find(tables.m_characterList, &XwLocalCharacterInfo::m_id, petId);
    if (!species || !species->m_abilityInfo) throw std::runtime_error("no species " + std::to_string(petId));
    Card card{.id = server.NewId(), .cardId = petId, .level = level, .star = 1};
    card.gender = 1 + int(card.id % 2);
    card.personalityId = 1 + int(card.id % PERSONALITIES);
    card.quality = 1;
    for (int type = 1; type <= STATS; ++type) card.individualAbility.push_back({.type = type, .value = GOOD_VALUE});
    for (const auto& row : tables.m_characterGrowSkillList) {
        if (row.m_growSkillId != species->m_growSkillReference || row.m_demandLevel > level) continue;
        if (card.skills.size() == FIGHTING_SKILLS) card.skills.erase(card.skills.begin());
        card.skills.push_back({.skillId = row.m_skillId, .level = 1, .using_ = true});
    }
    for (size_t i = 0; i < card.skills.size(); ++i) card.skills[i].order = int(i) + 1;
    Recover(card);
    return card;
}

void Recover(Card& card) {
    const auto* species =
        Find(GetTable<XwLocalCharacterList>("pets").m_characterList, &XwLocalCharacterInfo::m_id, card.cardId);
    if (species && species->m_abilityInfo) card.hp = MaxHealth(card);
    for (Skill& skill : card.skills)
        if (const auto* row = Find(GetTable<XwLocalSkillList>("skill").m_activeSkillList, &XwLocalActiveSkillInfo::m_id,
                                   skill.skillId))
            skill.pp = row->m_ppVal;
}

void GiveCreature(Session& session, const Card& card) {
    Card& own = session.player.cards.emplace_back(card);
    Strengthen(session.player, own);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {own}, .isAdd = true});
    RecountCreatures(session.player);
}
