// The red dot of the creature button.
#pragma once
#include "Component.h"

class XwButtonRedMgr : public Component {
public:
    void UpdateRedPoint();

protected:
    void Created() override;

    XW_TEMPLATE(XwButtonRedMgr, Component)
};
