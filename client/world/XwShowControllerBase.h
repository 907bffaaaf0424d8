// What floats over a figure and always faces the camera: name bars, bubbles, buttons.
#pragma once
#include "Component.h"

class XwShowControllerBase : public Component {
protected:
    void LateUpdate() override;

    XW_TEMPLATE(XwShowControllerBase, Component)
};
