// What a map of the home land has: doors, boards that say which house is for sale, fields, furniture, the well, the
// workshop and the cushions with the creatures that are at it, and the boss. It shows what the server told last.
//
//     PetHomeLandScene::Add(mapRoot, mapData);   // nothing happens on other maps
#pragma once
#include <memory>

#include "Component.h"
#include "home_land_farm.h"
#include "home_land_houses.h"
#include "tile_map.h"

class KitQuad;

class PetHomeLandScene : public Component {
public:
    static void Add(const Ref<Object>& map, const std::shared_ptr<PixelMapContext>& data);

protected:
    void Created() override;
    void Enabled() override;
    void Started() override;
    void Disabled() override;

private:
    void Build();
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
    Refs<KitQuad> m_boards, m_fields, m_furniture;  // as the map lists them
    Refs<Object> m_creatures;
    XW_TEMPLATE(PetHomeLandScene, Component)
};
