// The player's stay in the home land.
#pragma once

class PetHomeLandSysMgr {
public:
    static void ClearHomeLandData();  // leaves it
    static inline bool m_inHomeLandSys = false;
};
