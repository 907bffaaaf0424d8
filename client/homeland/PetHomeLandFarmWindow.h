// The window with the fields of a house. Owners sow and harvest; visitors can water growing plants and steal from ripe
// ones.
#pragma once
#include "Component.h"
#include "RowPtr.h"
#include "home_land_farm.h"

class KitScroll;
class KitGrid;
class KitLabel;
class KitSprite;

// A field of the player's own.
class PetHomeLandFarmLandArea : public Component {
public:
    enum PlantStatus : int { E_Status_Empty = 1, E_Status_Growing, E_Status_Mature, E_Status_Lock };
    void Show(const HomeLandFarm& land, const Farm& farm);
    int GetFarmId() const { return m_farm.farmId; }
    const Farm& GetFarm() const { return m_farm; }

private:
    void Reresh();
    void ShowLeftTime();

    RowPtr<HomeLandFarm> m_land;
    Farm m_farm;
    int64_t m_ripeAt = 0;  // server time in ms
    Ref<KitLabel> m_landIndexName, m_landPlantName, m_resourceValue, m_leftTimeLbl;
    Ref<KitSprite> m_landPlantSpt, m_resourceIcon;
    Ref<Object> m_button;
    XW_TEMPLATE(PetHomeLandFarmLandArea, Component, m_landIndexName, m_landPlantName, m_resourceValue, m_leftTimeLbl,
                m_landPlantSpt, m_resourceIcon, m_button)
};

class PetHomeLandFarmWindow : public Component {
public:
    static void CreateWindow(const rec::List<Farm>& farms);

protected:
    void Created() override;

private:
    void ShowLandCheckWindow();
    void AskTimes();
    void ShowWateringWindow();
    void AdvanceGrowth();
    void ShowPlantInfo(const GetPlantInfoSC& reply);
    void ShowPlants();
    void UpdatePrices();
    void OnFarm(const Farm& farm);
    template <class Reply>
    void OnChanged(const Reply& reply) {
        if (reply.farm) OnFarm(*reply.farm);
    }
    void OnPlanted(const BeginPlantSC& reply);
    void OnTimes(const FarmOperateInfoSC& reply);
    void OnPlantOpen(const UnlockPlantSC& reply);
    template <class Request>
    Request At(int farmId) const;  // for this field of the current house

    void HandleBtnClick(Object& button);  // of a field
    bool IsUnlocked(int plantId) const;
    void OnPlant(int plantId);
    void OnNeighbour(int farmId);
    void ReturnBtnClick();
    void RuleBtnClick();
    void CloseWin();

    int m_currLandId = 0;       // field for which the player is choosing a plant
    rec::List<Plant> m_plants;  // plants to choose from; empty until received
    Ref<KitGrid> m_landGrid, m_plantGrid;
    Ref<KitScroll> m_plantList;
    Ref<KitLabel> m_waterLeftTimesLbl;
    Ref<Object> m_returnBtn;
    XW_TEMPLATE(PetHomeLandFarmWindow, Component, m_landGrid, m_plantGrid, m_plantList, m_waterLeftTimesLbl,
                m_returnBtn, HandleBtnClick, OnPlant, OnNeighbour, ReturnBtnClick, RuleBtnClick, CloseWin)
};
