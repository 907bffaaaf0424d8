// The frame of the minimap on the main screen: the area's name, its weather, and buttons to go back. The map itself is
// an XwAreaMapView.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;

class XwMiniMapMgr : public Component {
protected:
    void Created() override;
    void Started() override;

private:
    void ShowArea();
    void SetWeather(int weatherId);
    void ShowBackToLastPos(int npcId, bool show);
    void OnClickBackCity();
    void OnClickNpcList();
    void OnClickBackToLastPos();

    Ref<KitLabel> m_areaNameLabel;
    Ref<KitSprite> weather;
    Ref<Object> m_backToLastPosBtn;

    XW_TEMPLATE(XwMiniMapMgr, Component, m_areaNameLabel, weather, m_backToLastPosBtn, OnClickBackCity, OnClickNpcList,
                OnClickBackToLastPos)
};
