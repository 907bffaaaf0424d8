#include "VnMapDataMgr.h"

#include <set>

#include "XwCharacterDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSingleton.h"
#include "encounter_tables.h"

static const Singletons::ResetAtLogin s_reset(VnMapDataMgr::m_mapLoadComplete);

std::vector<const XwLocalAppearPet*> VnMapDataMgr::GetMainPlayCollistionAppearPet(int grassAreaId) {
    std::vector<const XwLocalAppearPet*> pets;
    for (const XwLocalAppearPet& pet : XwSceneDataMgr::GetAllAppearPetList())
        if (std::ranges::count(pet.m_grassId, grassAreaId)) pets.push_back(&pet);
    return pets;
}

std::vector<const XwLocalAppearPet*> VnMapDataMgr::GetSpeciesInGrass(int grassAreaId) {
    std::set<SpeciesId> species;
    auto pets = GetMainPlayCollistionAppearPet(grassAreaId);
    std::erase_if(pets, [&](const XwLocalAppearPet* pet) {
        const auto enemy = XwCharacterDataMgr::GetLocalEnemyInfo(pet->m_id);
        return !enemy || std::ranges::count(XwSceneDataMgr::UnCatchPetList, pet->m_id) ||
               !species.insert(enemy->m_petId).second;
    });
    return pets;
}
