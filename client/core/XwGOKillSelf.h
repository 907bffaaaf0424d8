// What ends by itself, some seconds after it is first seen: an effect that destroys itself, a hint that hides.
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
