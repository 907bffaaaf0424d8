// A picture of a map made of many sprites, laid out by a file of its own.
#pragma once
#include "Component.h"

class XwMapManager : public Component {
public:
    void SetMapName(std::string name) { m_staMapName = std::move(name); }  // before it starts

protected:
    void Started() override;

private:
    std::string m_staMapName;
    XW_TEMPLATE(XwMapManager, Component, m_staMapName)
};
