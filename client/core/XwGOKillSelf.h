// Destroys its object (XwGOKillSelf) or hides it (XwGODelayDeactive) `m_delay` seconds after it became active for the
// first time.
//     <XwGOKillSelf m_delay="3"/>
#pragma once
#include "Component.h"

class XwGOKillSelf : public Component {
public:
    static void Create(const Ref<Object>& object, float delay);

protected:
    void Started() override;
    float m_delay = 1;

    XW_TEMPLATE(XwGOKillSelf, Component, m_delay)
};

class XwGODelayDeactive : public Component {
public:
    static void Create(const Ref<Object>& object, float delay);

protected:
    void Started() override;
    float m_delay = 1;

private:
    void Hide();

    XW_TEMPLATE(XwGODelayDeactive, Component, m_delay)
};
