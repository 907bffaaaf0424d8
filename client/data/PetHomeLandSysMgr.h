// The player's visit to the home land.
#pragma once
#include <string>
#include <vector>

#include "HomeLandPosState.h"
#include "Maths.h"
#include "home_land_houses.h"
#include "home_land_training.h"

class PetHomeLandSysMgr {
public:
    static void Arrive();             // must be called when the server has let the player in
    static void ClearHomeLandData();  // when the player has left the home land
    static inline bool m_inHomeLandSys = false;
    static inline bool m_firstEnter = false;  // whether the server has let the player in
    // District; house that the player is in or at, 0 if none.
    static inline int m_homeLandAreaId = 0, m_homeLandHouseId = 0;
    static inline std::string m_homeLandHousePortalName;  // name of that house's door
    static inline HomelandMyHouse m_goal;  // where the player is going, until they arrive; areaId 0: none
    static inline HomeLandPosState MHomeLandPosState = HomeLandPosState::E_Max;
    static inline int m_preSceneId = 0;  // where the player came from: scene, tile (x: column, y: row)
    static inline Vec3 m_prePos;
    static int GetSceneOutside();  // that scene, or the current one outside the home land

    static inline PlayerId m_homeLandPlayerId;                 // the player's id on the home land's server
    static inline rec::List<HomelandMyHouse> m_myHousesInfo;   // houses that the player owns
    static inline bool m_knowsMyHouses = false;                // whether the server has sent them for this visit
    static inline rec::List<TrainingInfo> m_TrainingInfoData;  // the player's creatures in training rooms
    static std::vector<CreatureId> GetTrainingCards();         // their serial ids; they can't be used elsewhere
};
