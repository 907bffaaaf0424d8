// A flat picture on the battle's stage. It always faces the camera and looks equally large at any distance: one unit is
// as high as 64 pixels of a creature. Its x axis points from the creature that it belongs to towards the opponent.
#pragma once
#include "Component.h"

class XwBattleEffect : public Component {
protected:
    void Enabled() override { Face(); }
    void LateUpdate() override { Face(); }

private:
    void Face();

    XW_TEMPLATE(XwBattleEffect, Component)
};
