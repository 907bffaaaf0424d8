// The second half of the opening: somebody stands there and speaks four lines. A tap brings the next one at once.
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
