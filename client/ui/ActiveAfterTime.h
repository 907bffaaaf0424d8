// Small components for templates, in game time. They begin whenever their object is shown.
#pragma once
#include "Engine.h"

// Hides another object and shows it after some seconds.
class ActiveAfterTime : public Component {
protected:
    void Enabled() override;
    void Disabled() override;

private:
    void Show() { SetActive(m_whichOne, true); }
    Ref<Object> m_whichOne;
    float delay = 0;
    XW_TEMPLATE(ActiveAfterTime, Component, m_whichOne, delay)
};

// Hides another object after some seconds.
class UnactiveAfterTime : public Component {
protected:
    void Enabled() override { Invoke(&UnactiveAfterTime::Hide, lifetime); }
    void Disabled() override { CancelInvokes(); }

private:
    void Hide() { SetActive(m_whichOne, false); }
    Ref<Object> m_whichOne;
    float lifetime = 0;
    XW_TEMPLATE(UnactiveAfterTime, Component, m_whichOne, lifetime)
};

// Hides its own object after a second.
class XwTeXiaoOver : public Component {
protected:
    void Enabled() override { Invoke(&XwTeXiaoOver::Hide, 1); }
    void Disabled() override { CancelInvokes(); }

private:
    void Hide() { GetObject().SetActive(false); }
    XW_TEMPLATE(XwTeXiaoOver, Component)
};

// Plays a clip after some seconds.
class DelayToPlayAnimEx : public Component {
protected:
    void Started() override;

private:
    void Play();
    std::string m_animName;
    float m_delay = 0;
    bool m_isLoop = false;
    XW_TEMPLATE(DelayToPlayAnimEx, Component, m_animName, m_delay, m_isLoop)
};

// Pops in each time that its object is shown, where a tween would do so once.
class XwTweenScaleInOut : public Component {
protected:
    void Enabled() override;

private:
    float m_zoomInSpeed = 8, m_zoomOutSpeed = 1;  // of its size, a second
    XW_TEMPLATE(XwTweenScaleInOut, Component, m_zoomInSpeed, m_zoomOutSpeed)
};

// Flies from one place to another, and begins anew.
class XwLoopFlying : public Component {
protected:
    void Update() override;

private:
    Vec3 m_starPos, m_endPos;
    float m_speed = 20;  // units a second
    XW_TEMPLATE(XwLoopFlying, Component, m_starPos, m_endPos, m_speed)
};

// A button that each touch turns by 45 degrees, and back.
class XwUIButtonFold : public Component {
public:
    void OnClick();

private:
    bool m_foldOn = false;
    XW_TEMPLATE(XwUIButtonFold, Component, OnClick)
};
