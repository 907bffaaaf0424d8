// The second half of the opening: somebody stands there and speaks four lines.
#pragma once
#include "Component.h"

class XwLoginPlayerAction : public Component {
public:
    void Init();

protected:
    void Created() override;

private:
    void DoNextDialog();
    Routine PlayerAnAction(int index);

    int m_curDialogIndex = 1;
    Ref<Object> m_person;
    XW_TEMPLATE(XwLoginPlayerAction, Component, m_person)
};
