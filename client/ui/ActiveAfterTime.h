// Small components for templates. Times are in seconds of game time.
#pragma once
#include "Engine.h"

// Hides another object, and shows it `delay` seconds after its own object was shown.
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

// Hides another object `lifetime` seconds after its own object was shown.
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

// Hides its own object one second after it was shown.
class XwTeXiaoOver : public Component {
protected:
    void Enabled() override { Invoke(&XwTeXiaoOver::Hide, 1); }
    void Disabled() override { CancelInvokes(); }

private:
    void Hide() { GetObject().SetActive(false); }
    XW_TEMPLATE(XwTeXiaoOver, Component)
};

// Plays a clip `m_delay` seconds after its object was first shown.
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

// Makes its object pop in each time it is shown. A tween would do so only once.
class XwTweenScaleInOut : public Component {
protected:
    void Enabled() override;

private:
    float m_zoomInSpeed = 8, m_zoomOutSpeed = 1;  // change of scale per second
    XW_TEMPLATE(XwTweenScaleInOut, Component, m_zoomInSpeed, m_zoomOutSpeed)
};

// Moves from one position to another, again and again.
class XwLoopFlying : public Component {
protected:
    void Update() override;

private:
    Vec3 m_starPos, m_endPos;
    float m_speed = 20;  // units per second
    XW_TEMPLATE(XwLoopFlying, Component, m_starPos, m_endPos, m_speed)
};

// A button that turns by 45 degrees with each tap, back and forth.
class XwUIButtonFold : public Component {
public:
    void OnClick();

private:
    bool m_foldOn = false;
    XW_TEMPLATE(XwUIButtonFold, Component, OnClick)
};
