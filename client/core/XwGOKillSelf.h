// Effects that end by themselves.
#pragma once
#include "Component.h"

// Destroys its object some seconds after it was first shown.
class XwGOKillSelf : public Component {
public:
    static void Create(const Ref<Object>& object, float delay);

protected:
    void Started() override;
    float m_delay = 1;

private:
    void End();
    XW_TEMPLATE(XwGOKillSelf, Component, m_delay)
};

// Hides it.
class XwGODelayDeactive : public Component {
public:
    static void Create(const Ref<Object>& object, float delay);

protected:
    void Started() override;
    float m_delay = 1;

private:
    void End();
    XW_TEMPLATE(XwGODelayDeactive, Component, m_delay)
};
