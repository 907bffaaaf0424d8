#include "PetHomeLandSysMgr.h"

#include "Messenger.h"
#include "PetHomeLandDataMgr.h"
#include "XwSceneDataMgr.h"
#include "XwSingleton.h"

static const Singletons::ResetAtLogin s_reset(PetHomeLandSysMgr::m_inHomeLandSys, PetHomeLandSysMgr::m_firstEnter,
                                              PetHomeLandSysMgr::m_homeLandAreaId, PetHomeLandSysMgr::m_homeLandHouseId,
                                              PetHomeLandSysMgr::m_homeLandHousePortalName, PetHomeLandSysMgr::m_goal,
                                              PetHomeLandSysMgr::MHomeLandPosState, PetHomeLandSysMgr::m_preSceneId,
                                              PetHomeLandSysMgr::m_prePos, PetHomeLandSysMgr::m_homeLandPlayerId,
                                              PetHomeLandSysMgr::m_myHousesInfo, PetHomeLandSysMgr::m_knowsMyHouses,
                                              PetHomeLandSysMgr::m_TrainingInfoData);

using Self = PetHomeLandSysMgr;

void Self::Arrive() {
    if (!m_goal.areaId) return;  // through a portal
    m_homeLandAreaId = m_goal.areaId;
    m_homeLandHouseId = m_goal.houseId;
    m_homeLandHousePortalName.clear();
    m_goal = {};
}

int Self::GetSceneOutside() { return m_inHomeLandSys ? m_preSceneId : XwSceneDataMgr::Instance->m_CurrentSceneId; }

void Self::ClearHomeLandData() {
    m_inHomeLandSys = m_firstEnter = false;
    PetHomeLandDataMgr::m_allServerHomeLandAreasInfos.clear();
    PetHomeLandDataMgr::m_houseFarmInfo.clear();
    Messenger::Broadcast(XwMacro::CAST_CITY_SHOW_HOMELAND, false);
    Messenger::Broadcast(XwMacro::CAST_SHOW_HOMELAND_COIN, false);
    Messenger::Broadcast(XwMacro::CST_HIDE_CURRENCY_PANEL, true);
}

std::vector<CreatureId> Self::GetTrainingCards() {
    std::vector<CreatureId> cards;
    for (const TrainingInfo& room : m_TrainingInfoData)
        for (const FosterInfo& seat : room.fosterInfos)
            if (seat.cardId) cards.push_back(seat.cardId);
    return cards;
}
