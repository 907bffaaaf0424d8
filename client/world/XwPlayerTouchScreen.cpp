#include "XwPlayerTouchScreen.h"

#include "Engine.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "Touch.h"
#include "XwAppManager.h"

XW_COMPONENT(XwPlayerTouchScreen)

static void Tell(bool isLongPress) {
    Messenger::Broadcast(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN, Vec3(Touch::GetPosition()), isLongPress);
}

void XwPlayerTouchScreen::Created() {
    m_camera = GetObject().GetAbove<KitCamera>();
    XwAppManager::SetCameraViewportRect(m_camera);
    m_bgCollider->onClick = [this](Object&) { DoOnClickEvent(); };
    m_bgCollider->onPress = [this](Object&, bool down) { DoOnPressEvent(down); };
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] { SetAwake(false); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] { SetAwake(true); }));
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CREATE, this, &XwPlayerTouchScreen::StopHold);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, this, &XwPlayerTouchScreen::StopHold);
}

void XwPlayerTouchScreen::SetAwake(bool awake) {
    StopHold();
    m_camera->SetEnabled(awake);
}

void XwPlayerTouchScreen::DoOnClickEvent() {
    if (m_camera->IsEnabled()) Tell(false);
}
void XwPlayerTouchScreen::DoOnPressEvent(bool isPressDown) {
    StopHold();
    if (isPressDown && m_camera->IsEnabled()) StartRoutine(&XwPlayerTouchScreen::DoLongPressEvent);
}

Routine XwPlayerTouchScreen::DoLongPressEvent() {
    constexpr float SHORT = 0.1f;  // seconds
    co_await Seconds(SHORT);
    for (;; co_await NextFrame()) Tell(true);
}
