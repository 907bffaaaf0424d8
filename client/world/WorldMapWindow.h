// The map of the whole valley, with a marker for each area. For the selected area, it shows which creatures live there
// and which rooms it has, and offers to go there.
#pragma once
#include "XwAreaCreatures.h"
#include "XwConfig.h"
#include "XwUIWindow.h"
#include "handbook.h"

class KitGrid;
class KitScroll;

class WorldMapWindow : public XwUIWindow {
public:
    static const XwConfig<XwWorldMapItemInfo> m_staMapItemInfos;  // positions of the areas on the map
    static void Create(int areaId);                               // selects the first town if the area isn't on the map
    static void Close();

protected:
    void Created() override;

private:
    void ShowPoints();
    void ShowAreasWithRareCreatures();
    void FixedPosition(int areaId);
    void Choose(int areaId);
    void ShowArea(const GetPetIllustrationsSC& known);
    void OnRefused();
    void ShowRooms();
    void OnPoint(int areaId);
    void OnRareOne(int areaId);
    void OnRareStats(int areaId);
    void OnRoom(int areaId);
    void OnReward();
    void OnGo();
    void OnLook();

    int m_currAreaId = 0;
    std::optional<XwAreaCreatures> m_creatures;
    Ref<KitScroll> MapPanel;
    Ref<Object> m_points, m_rareOnes, PetEmptyTips, RoomEmptyTips, CollectRewardBtn, m_lookBtn;
    Ref<KitGrid> m_rareGrid, m_petGrid, RoomListGrid;
    Ref<KitLabel> AreaNameLabel, CollectInfoLabel;
    Ref<KitSprite> WeatherSprite;
    XW_TEMPLATE(WorldMapWindow, XwUIWindow, MapPanel, m_points, m_rareOnes, PetEmptyTips, RoomEmptyTips,
                CollectRewardBtn, m_rareGrid, m_petGrid, RoomListGrid, AreaNameLabel, CollectInfoLabel, WeatherSprite,
                m_lookBtn, OnPoint, OnRareOne, OnRareStats, OnRoom, OnReward, OnGo, OnLook)
};
