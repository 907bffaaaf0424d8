#include "XwPlayerTouchScreen.h"

#include "CameraMgr.h"
#include "Engine.h"
#include "Keys.h"
#include "KitBox.h"
#include "KitCamera.h"
#include "Messenger.h"
#include "Touch.h"
#include "XwAppManager.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwTopDialog.h"

XW_COMPONENT(XwPlayerTouchScreen)

static void BroadcastTouch(bool isLongPress) {
    Messenger::Broadcast(XwMacro::CST_PLAYER_ON_TOUCH_SCREEN, Vec3(Touch::GetPosition()), isLongPress);
}

// Called by the Enter key: taps the nearest NPC within reach.
static void TapNearestNpc() {
    constexpr float FAR = 2.5f;  // tiles
    if (XwTopDialog::HasJustEnded()) return;
    const auto& player = XwMainPlayerController::m_self;
    const auto& eye = CameraMgr::SharedInstance();
    if (!player || !eye || !eye->Camera()) return;
    Ref<Object> nearest;
    float least = FAR;
    for (const auto& person : Engine::FindAll<XwNpcControllerBase>(false)) {
        const float way = (person->GetObject().GetPosition() - player->GetObject().GetPosition()).Flat().Length();
        if (way < least) {
            least = way;
            nearest = person->GetObject();
        }
    }
    if (!nearest) return;
    const Vec2 pixel = eye->Camera()->WorldToScreen(nearest->GetPosition()).Flat();
    const Ref<KitBox> under = Touch::FindAt(pixel);
    if (!under || under->GetObject().GetTag() != Keys::NO_WINDOW) return;  // a button covers the NPC
    Touch::Down(pixel);
    Touch::Up(pixel);
}

void XwPlayerTouchScreen::Created() {
    Keys::onEnterInWorld = TapNearestNpc;
    m_camera = GetObject().GetAbove<KitCamera>();
    XwAppManager::SetCameraViewportRect(m_camera);
    m_bgCollider->onClick = [this](Object&) { DoOnClickEvent(); };
    m_bgCollider->onPress = [this](Object&, bool down) { DoOnPressEvent(down); };
    Messenger::AddListener(XwMacro::CST_BATTLE_OPEN_SCENE, Callback<>(this, [this] { SetTouchable(false); }));
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, Callback<>(this, [this] { SetTouchable(true); }));
    Messenger::AddListener(XwMacro::CST_UIWINDOW_CREATE, this, &XwPlayerTouchScreen::StopHold);
    Messenger::AddListener(XwMacro::CST_SWITCH_SCENE, this, &XwPlayerTouchScreen::StopHold);
}

void XwPlayerTouchScreen::SetTouchable(bool isTouchable) {
    StopHold();
    m_camera->SetEnabled(isTouchable);
}

void XwPlayerTouchScreen::DoOnClickEvent() {
    if (m_camera->IsEnabled()) BroadcastTouch(false);
}
void XwPlayerTouchScreen::DoOnPressEvent(bool isPressDown) {
    StopHold();
    if (isPressDown && m_camera->IsEnabled()) StartRoutine(&XwPlayerTouchScreen::DoLongPressEvent);
}

Routine XwPlayerTouchScreen::DoLongPressEvent() {
    constexpr float SHORT = 0.1f;  // seconds
    co_await Seconds(SHORT);
    for (;; co_await NextFrame()) BroadcastTouch(true);
}
