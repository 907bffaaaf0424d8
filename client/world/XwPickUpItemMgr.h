// What lies on the map to be picked up. It follows the map by itself.
#pragma once
#include "Component.h"

class XwPickUpItemMgr : public Component {
    XW_TEMPLATE(XwPickUpItemMgr, Component)
};
