// <XwMapBoard/> on a FreeWindow beside the main screen: while somebody talks or fights, what stands there is out of
// sight.
#pragma once
#include "Component.h"

class XwMapBoard : public Component {
    bool m_isTalk = false, m_isBattle = false;

protected:
    void Created() override;
    XW_TEMPLATE(XwMapBoard, Component)
};
