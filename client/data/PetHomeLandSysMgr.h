// The player's stay in the home land.
#pragma once
#include <string>
#include <vector>

#include "HomeLandPosState.h"
#include "Maths.h"
#include "home_land_houses.h"
#include "home_land_training_ranking.h"

class PetHomeLandSysMgr {
public:
    static void Enter(int areaId, int houseId = 0);  // a district, or what lies before a house there
    static void Return();                            // to where the player came from
    static void ClearHomeLandData();                 // the stay is over
    static inline bool m_inHomeLandSys = false;
    static inline bool m_firstEnter = false;  // has been let in since then
    static inline int m_homeLandAreaId = 0,
                      m_homeLandHouseId = 0;              // the district; the house that the player is in or at
    static inline std::string m_homeLandHousePortalName;  // its door
    static inline HomeLandPosState MHomeLandPosState = HomeLandPosState::E_Max;
    static inline int m_preSceneId = 0;  // where he came from, and the tile there: x the column, y the row
    static inline Vec3 m_prePos;
    static int GetSceneOutside();  // there, or where he is in the world

    static inline int m_homeLandPlayerId = 0;                  // who the player is there
    static inline rec::List<HomelandMyHouse> m_myHousesInfo;   // the player's own
    static inline rec::List<TrainingInfo> m_TrainingInfoData;  // creatures that train there
    static std::vector<int64_t> GetTrainingCards();            // all of them: nobody else may use them
};
