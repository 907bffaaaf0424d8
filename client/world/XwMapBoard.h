// <XwMapBoard/> on a FreeWindow beside the main screen hides the window during talks, and whenever the main screen is
// hidden, such as in battles.
#pragma once
#include "Component.h"

class XwMapBoard : public Component {
protected:
    void LateUpdate() override;

    XW_TEMPLATE(XwMapBoard, Component)
};
