// The picture of a map, made of many sprites that a file lists.
#pragma once
#include "Component.h"

class XwMapManager : public Component {
public:
    // Unused: never called, but part of the game's design.
    void SetMapName(std::string name) { m_staMapName = std::move(name); }  // call before Started()

protected:
    void Started() override;

private:
    std::string m_staMapName;
    XW_TEMPLATE(XwMapManager, Component, m_staMapName)
};
