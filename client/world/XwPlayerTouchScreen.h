// The touch area behind the main screen. It broadcasts taps and long presses on the world as
// CST_PLAYER_ON_TOUCH_SCREEN, except during battles.
#pragma once
#include "Component.h"

class KitBox;
class KitCamera;

class XwPlayerTouchScreen : public Component {
protected:
    void Created() override;

private:
    void DoOnClickEvent();
    void DoOnPressEvent(bool isPressDown);
    void StopHold() { StopRoutine(&XwPlayerTouchScreen::DoLongPressEvent); }
    Routine DoLongPressEvent();
    void SetTouchable(bool isTouchable);

    Ref<KitBox> m_bgCollider;
    Ref<KitCamera> m_camera;

    XW_TEMPLATE(XwPlayerTouchScreen, Component, m_bgCollider)
};
