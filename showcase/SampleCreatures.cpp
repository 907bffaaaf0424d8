#include "SampleCreatures.h"

#include "XwCharacterDataMgr.h"
#include "XwPlayer.h"
#include "XwTeamsData.h"
#include "battle_common.h"

using Mgr = XwCharacterDataMgr;

Card SampleCreature(SpeciesId petId, int level, int star, int quality) {
    Card card = Mgr::CreateCardInfo(Enemy{.petId = petId, .level = level, .star = star, .quality = quality});
    card.id = CreatureId(++lastSampleId);
    card.gender = 1 + int(card.id % 2);
    card.personalityId = 1 + int(card.id % 10);
    for (Ability& value : card.individualAbility) value.value = int(7 * card.id + 5 * value.type) % 32;
    card.hp = Mgr::GetCharacterAbility(card).m_hp;
    return card;
}

void OwnCreatures(int count) {
    const auto& species = Mgr::GetLocalCharacterList();
    std::vector<Card> cards;
    for (int i = 0; i < count; ++i) {
        Card card = SampleCreature(species[size_t(i) % species.size()].m_id, 5 + i * 7 % 60, 1 + i % 8, 1 + i * 4 % 15);
        card.strengthenLevel = i % 6;
        card.awakenLevel = i % 4;
        cards.push_back(card);
    }
    XwPlayer::Instance->m_lv = 60;
    Mgr::SetPbCharacterList(cards);
    for (int place = 1; place <= std::min(6, count); ++place)
        XwTeamsData::UpdateCacheData(TeamType::E_TYPE_PVE, place, cards[size_t(place - 1)].id);
    XwTeamsData::UpdateAllRealData();
}
