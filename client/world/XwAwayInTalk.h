// <XwAwayInTalk/> on a FreeWindow beside the main screen: while somebody talks, what stands there is out of sight.
#pragma once
#include "Component.h"

class XwAwayInTalk : public Component {
protected:
    void Created() override;
    XW_TEMPLATE(XwAwayInTalk, Component)
};
