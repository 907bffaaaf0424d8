// The red dot of the bond button: there are creatures to look after.
#pragma once
#include "Component.h"

class XwCityHeroesBtn : public Component {
public:
    void UpdateRedPoint();

protected:
    void Created() override;
    void Enabled() override { UpdateRedPoint(); }

    XW_TEMPLATE(XwCityHeroesBtn, Component)
};
