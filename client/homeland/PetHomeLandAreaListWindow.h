// The window to enter the home land: the player chooses a district, or goes directly to their own house.
#pragma once
#include "Component.h"
#include "home_land_houses.h"

class KitGrid;
class KitLabel;
class KitScroll;

class PetHomeLandAreaListWindow : public Component {
public:
    static void CreateWindow(const rec::List<HomelandArea>& areas);

protected:
    void Created() override;

private:
    void ShowAreaNode();
    void ShowAreaList(int part, int areaId = 0);  // selects the first district if areaId is 0
    void ShowMyHouseInfo();
    void AraeTopNodeClick(Object& tab);
    void AreaInfoItemClick(Object& row);
    void HandleEnterClick();
    void GoHome();  // directly to the player's house; of several, to one in the selected district
    void HandleCloseClick();
    void HandleLeftArrowClick() { Move(-1); }
    void HandleRightArrowClick() { Move(1); }
    void Move(int parts);

    rec::List<HomelandArea> m_areas;  // last sent by the server
    int m_areaId = 0;                 // selected
    Ref<KitGrid> m_areaHeadListGrid, m_areaInfoListGrid;
    Ref<KitLabel> m_myHomeAreaDes;
    Ref<KitScroll> m_topScrollView;
    Refs<Object> m_arrows;
    Ref<Object> m_home;
    XW_TEMPLATE(PetHomeLandAreaListWindow, Component, m_areaHeadListGrid, m_areaInfoListGrid, m_myHomeAreaDes,
                m_topScrollView, m_arrows, m_home, AraeTopNodeClick, AreaInfoItemClick, HandleEnterClick, GoHome,
                HandleCloseClick, HandleLeftArrowClick, HandleRightArrowClick)
};
