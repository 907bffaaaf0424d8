// The map of the valley for two, with the player and the bosses that are left.
#pragma once
#include "Component.h"

class XwAreaMapView;

class XwDupMapWindow : public Component {
public:
    static void Create();

protected:
    void Started() override;

private:
    void CloseWindow();
    Ref<XwAreaMapView> m_AreaMap;
    XW_TEMPLATE(XwDupMapWindow, Component, m_AreaMap, CloseWindow)
};
