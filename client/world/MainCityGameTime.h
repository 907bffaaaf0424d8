// The clock of the main screen: it shows the hour of the world.
#pragma once
#include "Component.h"

class KitLabel;

class MainCityGameTime : public Component {
protected:
    void Created() override;

private:
    void ShowTime(int hour, int minute);

    Ref<KitLabel> mTimeShow;

    XW_TEMPLATE(MainCityGameTime, Component, mTimeShow)
};
