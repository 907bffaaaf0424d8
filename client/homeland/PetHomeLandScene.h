// The objects on a map of the home land: doors, boards that say whether a house is for sale, fields, furniture, the
// wishing well, the workshop and the training room with their creatures, and the boss. They show the state in
// PetHomeLandDataMgr.
#pragma once
#include <memory>

#include "Component.h"
#include "home_land_farm.h"
#include "tile_map.h"

class KitQuad;

class PetHomeLandScene : public Component {
public:
    static void Add();  // to the map that the player has entered, if it is in the home land

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override;

private:
    void Build();
    void OnClickTarget(Object& clicked);  // opens the window of a house, a field and so on
    void Refresh();
    void ShowBoards();
    void ShowFields();
    void Grow();
    void ShowFurniture();
    void ShowCreatures();
    template <class Reply>
    void OnField(const Reply& reply) {
        if (reply.farm) OnFarm(*reply.farm);
    }
    void OnFarm(const Farm& farm);
    void OnFields(const GetFarmInfoSC& fields);
    void OnFurniture(const SetDecorateSC& reply);
    void OnTraining(const TrainingCardFosterSC& reply);
    void OnWorkshop(const WorkShopSceneSC& reply);

    std::shared_ptr<PixelMapContext> m_data;
    bool m_isBuilt = false;
    Refs<KitQuad> m_boards, m_fields, m_furniture;  // in the order of the map's lists
    Refs<KitQuad> m_redDots;                        // on the player's ripe fields, in the order of m_fields
    Refs<Object> m_creatures;
    XW_TEMPLATE(PetHomeLandScene, Component)
};
