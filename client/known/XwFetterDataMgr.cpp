#include "XwFetterDataMgr.h"

#include "Formationinfo.h"
#include "Texts.h"

bool XwFetterDataMgr::PetInAllFetterList(int64_t serId) {
    return std::ranges::count(Instance->m_allFetterCards.cardIds, serId) > 0 || GetPetIsFetters(serId);
}
bool XwFetterDataMgr::GetPetIsFetters(int64_t serId) { return Instance->m_members.contains(serId); }
std::string XwFetterDataMgr::WarnOf(const std::vector<int64_t>& leaving) {
    return std::ranges::any_of(leaving, PetInAllFetterList) ? Text("FETTER_PET_LEAVES") : "";
}

void XwFetterDataMgr::UpdateFetters(const rec::List<Group>& groups) {
    for (const Group& group : groups) Instance->m_FettersData[group.groupId] = group;
    Instance->m_members.clear();
    for (const auto& [id, group] : Instance->m_FettersData)
        for (const int64_t member : Formationinfo{.m_FormationInfo = group.info}.GetIds())
            Instance->m_members.insert(member);
}
