// The transition from the world to a battle: flashes, then a curtain. The screen is locked meanwhile.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwTriggerVnScreenFlash : public Component {
public:
    static Ref<XwTriggerVnScreenFlash> Create();  // creates it hidden
    void Show(Callback<> finished);               // calls `finished` after 1.6 seconds, unless hidden before
    void Hide();

protected:
    void Disabled() override;

private:
    Routine Play();

    Ref<Object> m_flash, m_curtain;
    Callback<> m_callBack;
    XW_TEMPLATE(XwTriggerVnScreenFlash, Component, m_flash, m_curtain)
};
