// What covers the screen between the world and a battle: flashes, then a curtain. Nothing can be touched meanwhile.
#pragma once
#include "Callback.h"
#include "Component.h"

class XwTriggerVnScreenFlash : public Component {
public:
    static Ref<XwTriggerVnScreenFlash> Create();  // hidden
    void Show(Callback<> finished);               // after 1.6 seconds, unless it is hidden before
    void Hide();

protected:
    void Disabled() override;

private:
    Routine Play();

    Ref<Object> m_flash, m_curtain;
    Callback<> m_callBack;
    XW_TEMPLATE(XwTriggerVnScreenFlash, Component, m_flash, m_curtain)
};
