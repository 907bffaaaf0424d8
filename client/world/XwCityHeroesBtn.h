// The red dot of the button for the collection. It is on if a creature in the team can be improved, or one summoned.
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
