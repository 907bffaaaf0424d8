// The player's stay in the home land.
#pragma once
#include "HomeLandPosState.h"
#include "home_land_houses.h"
#include "home_land_training_ranking.h"

class PetHomeLandSysMgr {
public:
    static void ClearHomeLandData();  // leaves it
    static inline bool m_inHomeLandSys = false;
    static inline bool m_firstEnter = false;  // has entered since the data were cleared
    static inline int m_homeLandAreaId = 0,
                      m_homeLandHouseId = 0;              // the district; the house that the player is in or at
    static inline std::string m_homeLandHousePortalName;  // its door
    static inline rec::List<HomelandMyHouse> m_myHousesInfo;   // the player's own
    static inline rec::List<TrainingInfo> m_TrainingInfoData;  // creatures that train there
    static inline int m_homeLandPlayerId = 0;             // who the player is there
    static inline HomeLandPosState MHomeLandPosState = HomeLandPosState::E_Max;
};
