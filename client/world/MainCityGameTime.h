// The clock of the main screen. It shows the time of day in the world.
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
