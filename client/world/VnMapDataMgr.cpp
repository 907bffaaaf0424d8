#include "VnMapDataMgr.h"

#include "XwCharacterDataMgr.h"
#include "XwSceneDataMgr.h"
#include "creature_species.h"

std::vector<const XwLocalAppearPet*> VnMapDataMgr::GetMainPlayCollistionAppearPet(int grassAreaId) {
    std::vector<const XwLocalAppearPet*> pets;
    for (const XwLocalAppearPet& pet : XwSceneDataMgr::GetAllAppearPetList())
        if (!pet.m_grassId.empty() && pet.m_grassId[0] == grassAreaId) pets.push_back(&pet);
    return pets;
}

rec::List<IncensePet> VnMapDataMgr::GetMainPlayerCollistionGrassPetList(int grassAreaId) {
    rec::List<IncensePet> pets;
    for (const XwLocalAppearPet* pet : GetMainPlayCollistionAppearPet(grassAreaId))
        if (const XwLocalEnemyInfo* enemy = XwCharacterDataMgr::GetLocalEnemyInfo(pet->m_id))
            pets.push_back({.petId = enemy->m_petId, .level = enemy->m_lv, .enemyId = enemy->m_id});
    return pets;
}
