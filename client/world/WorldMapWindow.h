// The whole valley: a place for each area; the chosen one tells who lives there, which rooms it has, and leads there.
#pragma once
#include "XwAreaCreatures.h"
#include "XwConfig.h"
#include "XwUIWindow.h"
#include "collection_titles_skins_badges.h"

class KitGrid;
class KitScroll;

class WorldMapWindow : public XwUIWindow {
public:
    static const XwConfig<XwWorldMapItemInfo> m_staMapItemInfos;  // where the areas lie on it
    static void Create(int areaId);                               // one that isn't on it: the town where all begins
    static void Close();

protected:
    void Created() override;

private:
    void ShowPoints();
    void ShowRareOnes();
    void FixedPosition(int areaId);
    void Choose(int areaId);
    void ShowArea(const GetPetIllustrationsSC& known);
    void OnRefused();
    void ShowRooms();
    void OnPoint(Object& point);
    void OnRareOne(Object& row);
    void OnRareStats(Object& button);
    void OnRoom(Object& button);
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
