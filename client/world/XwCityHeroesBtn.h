// The red dot of what leads to the collection: there are creatures to look after, or to be called.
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
