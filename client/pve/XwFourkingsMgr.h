// The raids on the four masters.
#pragma once

class XwFourkingsMgr {
public:
    static inline bool m_fourKingFight = false;  // the battle under way is one
    static void UpdateCountLabel();              // the open window tells what XwActivityMgr knows now
};
