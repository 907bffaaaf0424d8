// Keeps a figure in a window alive: every few seconds it hops.
#pragma once
#include <string>

#include "Component.h"

class XwUIAvatarAnimation : public Component {
protected:
    void Enabled() override;

private:
    Routine Live();
    XW_TEMPLATE(XwUIAvatarAnimation, Component)
};

// Plays a clip once when it appears, then breathes.
class XwUIOpenAni : public Component {
protected:
    void Started() override;

private:
    Routine ShowAni();

    std::string m_startAni;
    XW_TEMPLATE(XwUIOpenAni, Component, m_startAni)
};
