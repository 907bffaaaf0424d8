#include "Creatures.h"

#include "Passwords.h"
#include "ProtocolId.h"
#include "RandomStream.h"
#include "Tables.h"
#include "Tasks.h"
#include "creature_species.h"
#include "formula_constants_starters_centre_buffs.h"
#include "player_level_table.h"
#include "skill_table.h"

namespace {

constexpr int HEALTH = 1, STATS = 6, GOOD_VALUE = 25, PERSONALITIES = 10, FIGHTING_SKILLS = 4;

template <class Row, class Id>
const Row* Find(const rec::List<Row>& rows, Id Row::*id, int wanted) {
    const auto found = std::ranges::find(rows, wanted, id);
    return found == rows.end() ? nullptr : &*found;
}

// A fresh creature's health; the client reckons the same for all that it can become.
int MaxHealth(const Card& card, const XwLocalAbilityInfo& base) {
    const auto& tables = GetTable<XwLocalCharacterList>("pets");
    const auto* g = Find(GetTable<XwLocalUserData>("userData").m_gameDataValueList, &XwGameDataValue::m_id, HEALTH);
    const auto* quality =
        Find(tables.m_upgradeAblityList, &XwLocalCharacterUpgradeAblityList::m_qualityLv, card.quality);
    const auto* personality = Find(tables.m_personalityList, &XwLocalPersonality::m_personalityId, card.personalityId);
    if (!g || !quality || !personality) throw std::runtime_error("tables lack the growth of creatures");
    const auto level = float(card.level);
    const float growth = g->m_number2 * level / g->m_number3 + quality->m_hp;
    const float health = g->m_number1 * (g->m_number5 + growth * float(base.m_hp));
    const float individual = float(card.individualAbility[0].value) / g->m_number4 + 1;
    return int(individual * health * personality->m_hp + g->m_number6 * level);
}

}  // namespace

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
    if (species && species->m_abilityInfo) card.hp = MaxHealth(card, *species->m_abilityInfo);
    for (Skill& skill : card.skills)
        if (const auto* row = Find(GetTable<XwLocalSkillList>("skill").m_activeSkillList, &XwLocalActiveSkillInfo::m_id,
                                   skill.skillId))
            skill.pp = row->m_ppVal;
}

void GiveCreature(Session& session, const Card& card) {
    session.player.cards.push_back(card);
    session.Push(ProtocolId::E_GET_CHARACTER_LIST_1401, GetCardsSC{.cards = {card}, .isAdd = true});
    RecountCreatures(session.player);
}
