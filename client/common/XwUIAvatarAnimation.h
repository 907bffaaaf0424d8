// Makes a figure in a window hop every few seconds.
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

// Plays a clip once when it appears, then the idle animation.
class XwUIOpenAni : public Component {
protected:
    void Started() override;

private:
    Routine ShowAni();

    std::string m_startAni;
    XW_TEMPLATE(XwUIOpenAni, Component, m_startAni)
};
