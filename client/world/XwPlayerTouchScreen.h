// The ground behind the main screen: taps and long presses on the world become CST_PLAYER_ON_TOUCH_SCREEN. It lives for
// the whole run, and sleeps while a battle is on.
#pragma once
#include "Component.h"

class KitCamera;

class XwPlayerTouchScreen : public Component {
protected:
    void Created() override;

private:
    void DoOnClickEvent();
    void DoOnPressEvent(bool isPressDown);
    void StopHold();
    Routine DoLongPressEvent();

    Ref<Object> m_bgCollider;
    Ref<KitCamera> m_camera;

    XW_TEMPLATE(XwPlayerTouchScreen, Component, m_bgCollider, m_camera)
};

// The same for who talks: a tap anywhere turns to the next line.
class XwTopDialogTouchScreen : public Component {
protected:
    void Created() override;

private:
    Ref<Object> m_bgCollider, m_camera;

    XW_TEMPLATE(XwTopDialogTouchScreen, Component, m_bgCollider, m_camera)
};
