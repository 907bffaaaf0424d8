// The districts of the home land: where shall it go? The window by which one enters it.
#pragma once
#include "Component.h"
#include "home_land_houses.h"

class KitGrid;
class KitLabel;
class KitScroll;

class PetHomeLandAreaListWindow : public Component {
public:
    static void CreateWindow(const rec::List<HomelandArea>& areas);

private:
    void ShowAreaNode();
    void ShowAreaList(int part, int areaId = 0);  // the first one is chosen, unless told
    void ShowMyHouseInfo();
    void AraeTopNodeClick(Object& tab);
    void AreaInfoItemClick(Object& row);
    void HandleEnterClick();
    void GoHome();  // without the way along the street; of several houses to one in the chosen street
    void HandleCloseClick();
    void HandleLeftArrowClick() { Move(-1); }
    void HandleRightArrowClick() { Move(1); }
    void Move(int parts);

    rec::List<HomelandArea> m_areas;  // as the server has them
    int m_areaId = 0;                 // chosen
    Ref<KitGrid> m_areaHeadListGrid, m_areaInfoListGrid;
    Ref<KitLabel> m_myHomeAreaDes;
    Ref<KitScroll> m_topScrollView;
    Refs<Object> m_arrows;
    Ref<Object> m_home, m_ripe;
    XW_TEMPLATE(PetHomeLandAreaListWindow, Component, m_areaHeadListGrid, m_areaInfoListGrid, m_myHomeAreaDes,
                m_topScrollView, m_arrows, m_home, m_ripe, AraeTopNodeClick, AreaInfoItemClick, HandleEnterClick,
                GoHome, HandleCloseClick, HandleLeftArrowClick, HandleRightArrowClick)
};
