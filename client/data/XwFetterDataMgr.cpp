#include "XwFetterDataMgr.h"

#include "Formationinfo.h"
#include "HasRoom.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "creature.h"

bool XwFetterDataMgr::PetInAllFetterList(CreatureId serId) {
    return std::ranges::count(Instance->m_allFetterCards.cardIds, serId) > 0 || GetPetIsFetters(serId);
}
bool XwFetterDataMgr::GetPetIsFetters(CreatureId serId) { return Instance->m_members.contains(serId); }

bool XwFetterDataMgr::WasRaised(const Card& card) {
    return card.star > 1 || card.awakenLevel > 0 || card.quality > 1 || card.awakenAgain || card.strengthenLevel > 0 ||
           !card.intimacyNodes.empty() ||
           std::ranges::any_of(card.hardAbility, [](const Ability& trained) { return trained.value > 0; });
}
std::string XwFetterDataMgr::GetLossWarning(const std::vector<CreatureId>& leaving) {
    const auto wasRaised = [](CreatureId serId) {
        const CardPtr card = XwCharacterDataMgr::GetPbCard(serId);
        return card && WasRaised(*card);
    };
    return (std::ranges::any_of(leaving, PetInAllFetterList) ? Text("FETTER_PET_LEAVES") : "") +
           (std::ranges::any_of(leaving, wasRaised) ? Text("RAISED_PET_LEAVES") : "");
}

void XwFetterDataMgr::UpdateFetters(const rec::List<Group>& groups) {
    auto& known = Instance->m_FettersData;
    for (const Group& group : groups)
        if (HasRoom(known) || known.contains(group.groupId)) known[group.groupId] = group;
    Instance->m_members.clear();
    for (const auto& [id, group] : known)
        for (const CreatureId member : Formationinfo{.m_FormationInfo = group.info}.GetIds())
            Instance->m_members.insert(member);
}
