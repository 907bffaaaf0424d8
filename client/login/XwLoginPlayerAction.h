// The dialogue after the opening animation: an NPC speaks four lines. A tap shows the next one immediately.
#pragma once
#include "Component.h"

class XwLoginPlayerAction : public Component {
public:
    void Init();

protected:
    void Created() override;

private:
    void DoNextDialog();
    Routine PlayerAnAction(int line);

    int m_line = 1;
    XW_TEMPLATE(XwLoginPlayerAction, Component)
};
