// Keeps a figure in a window alive: it breathes, and hops every few seconds.
#pragma once
#include "Component.h"

class KitClips;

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
