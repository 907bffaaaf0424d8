// The list of all yards of the road museum, with the elements that they admit and whether they are open.
#pragma once
#include "XwUIWindow.h"

class KitGrid;
class KitLabel;
class KitSprite;
class KitTexture;

class XwUIPVPAttributeGymsWindow : public XwUIWindow {
public:
    static void Create();

protected:
    void Created() override;
    void Enabled() override;

private:
    void OnInfo(const GetGymInfo& info);
    Ref<KitGrid> m_Grid;
    XW_TEMPLATE(XwUIPVPAttributeGymsWindow, XwUIWindow, m_Grid)
};

// A yard in the list. A tap opens it.
class AttributeGymsSelectItem : public Component {
public:
    void SetLocalGymsInfo(const XwLocalRoadMuseum& yard, const GetGymInfo& info);

private:
    void OnEnter();
    int m_yard = 0;
    Ref<KitSprite> m_GymsTex;
    Ref<KitTexture> m_ground;
    Ref<KitLabel> m_GymsName, m_GameTime;
    Ref<KitGrid> m_elements;
    XW_TEMPLATE(AttributeGymsSelectItem, Component, m_GymsTex, m_ground, m_GymsName, m_GameTime, m_elements, OnEnter)
};
