// Some maps have a feature of their own: it begins when the player comes there, and ends when he leaves.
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
