// Some maps have a feature of their own, such as the valley for two. This creates it when the player enters the map,
// and destroys it when the player leaves.
#pragma once
#include "Component.h"

class XwMapModes : public Component {
protected:
    void Created() override;

private:
    void OnMap(const std::string& mapId, int switchType, int bornPoint);
    Ref<Object> m_mode;
    XW_TEMPLATE(XwMapModes, Component)
};
