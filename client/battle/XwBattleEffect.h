// What stands on a battle's stage as a flat picture: turned to the camera, one unit as high as 64 of the creatures'
// pixels wherever it stands, x towards the opponent of whom it belongs to.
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
