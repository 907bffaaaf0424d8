// A creature that wanders about in the patrol areas of a map. Up to three of the player's creatures that aren't in the
// team do so.
#pragma once
#include "XwCharacterControllerBase.h"

class XwPatrolNpc : public XwCharacterControllerBase {
public:
    static void Populate();  // call after a change of the map
    void Init(const XwLocalCharacterInfo& species, const std::string& playerName);

protected:
    void OnStart() override;

private:
    static bool IsAtLeisure(CreatureId id);  // whether it is the player's, but not in the team
    // The creature may evolve, join the team or leave the player, who may have a new name.
    void FollowChanges();
    static TilePos GetPatrolPoint();
    Routine Patrol();
    void Speact();  // plays a little hop

    static std::vector<Rect> s_areas;  // of the last map; may outlive the session
    CreatureId m_creature;
    SpeciesId m_species;  // of the shown form
    std::string m_playerName;
    XW_TEMPLATE(XwPatrolNpc, XwCharacterControllerBase)
};
