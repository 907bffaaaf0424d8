// A creature that wanders about where the map says so. Those of the player's own that stay at home do, up to three of
// them.
#pragma once
#include "XwCharacterControllerBase.h"

class XwPatrolNpc : public XwCharacterControllerBase {
public:
    static void Populate();  // the map that has just been made
    void Init(const XwLocalCharacterInfo& species, const std::string& playerName);

protected:
    void OnStart() override;

private:
    static TilePos GetPatrolPoint();
    Routine Patrol();
    void Speact();  // a little hop

    static std::vector<Rect> s_areas;  // of the present map
    std::string m_playerName;
    XW_TEMPLATE(XwPatrolNpc, XwCharacterControllerBase)
};
