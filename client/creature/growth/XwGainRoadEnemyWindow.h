// Shows for each stat which wild creatures leave its training rice: the elements that they belong to.
#pragma once
#include "Component.h"

class KitGrid;
class KitLabel;
class KitSprite;

class XwGainRoadEnemyWindow : public Component {
public:
    static void Create();

protected:
    void Created() override;

private:
    void CloseWindow();
    Ref<KitGrid> peopertyGrid;
    XW_TEMPLATE(XwGainRoadEnemyWindow, Component, peopertyGrid, CloseWindow)
};

class XwGainItem : public Component {
public:
    void Show(const XwEffortValueGain& gain);

private:
    Ref<KitSprite> property_icon;
    Ref<KitLabel> m_name;
    Ref<KitGrid> m_elements;
    XW_TEMPLATE(XwGainItem, Component, property_icon, m_name, m_elements)
};
