#include "Formationinfo.h"

#include "TeamType.h"
#include "XwCharacterDataMgr.h"
#include "XwUtils.h"

std::vector<CreatureId> Formationinfo::GetIds() const {
    constexpr size_t MAX_IDS = 100;  // far more than in any team; callers may copy the creatures
    std::vector<CreatureId> ids;
    for (const std::string& word : SplitText(m_FormationInfo, ","))
        if (const CreatureId id(XwUtils::ParseLong(word)); id && ids.size() < MAX_IDS && !std::ranges::count(ids, id))
            ids.push_back(id);
    return ids;
}

bool Formationinfo::IsContain(CreatureId serId) const { return std::ranges::count(GetIds(), serId) > 0; }

std::vector<CardPtr> Formationinfo::GetCards() const {
    std::vector<CardPtr> cards;
    for (const CreatureId id : GetIds())
        if (CardPtr card = XwCharacterDataMgr::GetPbCard(id)) cards.push_back(std::move(card));
    return cards;
}

Formationtype Formationinfo::FromServer(int type) {
    switch (type) {
        case TeamType::E_TYPE_RoYAL: return Formationtype::FORMATION_PVP_ROYAL;
        case TeamType::E_TYPE_TEAM_PVP: return Formationtype::FORMATION_PVP_TEAM_PVP;
        case TeamType::E_TYPE_TEAM_PVE: return Formationtype::FORMATION_PVP_TEAM_PVE;
        case TeamType::E_TYPE_RoYAL_SD: return Formationtype::FORMATION_PVP_ROYAL_SD;
        case TeamType::E_TYPE_PVE:
        case TeamType::E_TYPE_PVP:
        case TeamType::E_TYPE_REAL_PVP:
        case TeamType::E_TYPE_ROAD_MUSEUM_PVP:
        case TeamType::E_TYPE_ANIMAT:
        case TeamType::E_TYPE_GULIDWAR:
        case TeamType::E_TYPE_UNION_PVE:
        case TeamType::E_TYPE_MINE:
        case TeamType::E_TYPE_PREAK:
        case TeamType::E_TYPE_HOMELAND_BOSS: return Formationtype(type);
        default: return Formationtype::MAX;
    }
}
