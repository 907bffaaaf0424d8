#include "Formationinfo.h"

#include "XwCharacterDataMgr.h"
#include "XwUtils.h"

std::vector<int64_t> Formationinfo::GetIds() const {
    std::vector<int64_t> ids;
    for (const std::string& word : SplitText(m_FormationInfo, ","))
        if (const int64_t id = XwUtils::ParseLong(word)) ids.push_back(id);
    return ids;
}

bool Formationinfo::IsContain(int64_t serId) const { return std::ranges::count(GetIds(), serId) > 0; }

std::vector<CardPtr> Formationinfo::GetCards() const {
    std::vector<CardPtr> cards;
    for (const int64_t id : GetIds())
        if (CardPtr card = XwCharacterDataMgr::GetPbCard(id)) cards.push_back(std::move(card));
    return cards;
}

Formationtype Formationinfo::FromServer(int type) {
    using enum Formationtype_::Type;
    switch (type) {
        case 6: return FORMATION_PVP_ROYAL;
        case 7: return FORMATION_PVP_TEAM_PVP;
        case 8: return FORMATION_PVP_TEAM_PVE;
        case 9: return FORMATION_PVP_ROYAL_SD;
        case FORMATION_PVE:
        case FORMATION_PVP:
        case FORMATION_PVP2:
        case FORMATION_PVP_ROAD_MUSEUM:
        case FORMATION_PVP_ANIMAT:
        case FORMATION_PVP_GULIDWAR:
        case UNION_PVE_FORMATION:
        case FORMATION_MINE:
        case FORMATION_PREAK:
        case FORMATION_HOMELAND_BOSS: return Formationtype(type);
        default: return MAX;
    }
}
