#include "JoystickCross.h"

#include "Device.h"
#include "Keys.h"
#include "KitWidgets.h"
#include "Touch.h"

XW_COMPONENT(JoystickCross)

constexpr float FADE_TIME = 0.5f, THUMB_SHARE = 0.55f;
constexpr int KEYBOARD_FINGER = 4;  // number of the finger that stands for the keys

void JoystickCross::Listeners::Notify(JoystickCross& joystick) {
    std::erase_if(m_listeners, [](auto& listener) { return listener.IsGone(); });
    const auto listeners = m_listeners;  // a copy, since listeners may be added or removed during the calls
    for (const auto& listener : listeners) Guard(joystick, "listener", [&] { listener(joystick); });
}

void JoystickCross::Created() {
    m_self = this;
    root->SetAlpha(minAlpha);
    SetJoystickSize(radius);
}

void JoystickCross::SetJoystickSize(int newRadius) {
    radius = newRadius;
    KitBox::On(GetObject()).SetArea({}, {float(2 * radius), float(2 * radius)});
    for (const auto& [object, size] :
         {std::pair(area, 2 * radius), std::pair(thumb, int(float(2 * radius) * THUMB_SHARE))})
        if (const auto widget = object ? object->Get<KitWidget>() : nullptr) widget->SetSize(size, size);
}

float JoystickCross::Axis2Angle(Vec2 axis, bool inDegree) {
    return std::atan2(axis.x, axis.y) * (inDegree ? 57.29578f : 1);
}

void JoystickCross::ComputeAxis() {
    Vec2 offset = Touch::GetPositionOn(GetObject(), m_finger);
    const auto limit = float(radius);
    if (isLimitInCircle && offset.Length() > limit) offset = offset * (limit / offset.Length());
    thumb->SetLocalPosition(offset);
    m_axis = offset * (1 / limit);
}

void JoystickCross::Pressed(bool down) {
    if (!down && m_holding) StopHolding();  // even while locked, otherwise the player would walk on after the lock
    if (!down || m_forbidden) return;
    m_finger = Touch::GetFinger();
    m_holding = true;
    root->SetAlpha(1);
    ComputeAxis();
    On_JoystickMoveStart.Notify(*this);
}

void JoystickCross::Dragged(Vec2) {
    if (m_forbidden || !m_holding) return;
    ComputeAxis();
    On_JoystickMoveStart.Notify(*this);
}

void JoystickCross::StopHolding() {
    m_holding = false;
    thumb->SetLocalPosition({});
    m_axis = {};
    On_JoystickMoveEnd.Notify(*this);
}

// Translates the direction keys into a finger near the edge of the stick, unless something covers that point.
static void FollowKeys(JoystickCross& stick, float radius, bool isSteering) {
    const Vec2 way = Keys::GetDirection();
    const Ref<KitCamera> camera = stick.GetObject().GetAbove<KitCamera>();
    const Vec2 pixel = camera->WorldToScreen(stick.GetObject().ToWorld(Vec3(way * (radius * 0.9f)))).Flat();
    const bool wanted = way != Vec2() && Touch::FindAt(pixel) == stick.Get<KitBox>();
    if (Touch::IsDown(KEYBOARD_FINGER) && !(wanted && isSteering))
        Touch::Up(Touch::GetPosition(KEYBOARD_FINGER), KEYBOARD_FINGER);
    if (!wanted) return;
    if (!isSteering && !stick.IsHolding()) Touch::Down(pixel, KEYBOARD_FINGER);
    else if (isSteering && pixel != Touch::GetPosition(KEYBOARD_FINGER)) Touch::Move(pixel, KEYBOARD_FINGER);
}

void JoystickCross::Update() {
    if (!m_forbidden) FollowKeys(*this, float(radius), m_holding && m_finger == KEYBOARD_FINGER);
    if (!m_holding) root->SetAlpha(std::max(minAlpha, root->GetAlpha() - Time::Delta() * (1 - minAlpha) / FADE_TIME));
    else if (!m_forbidden) On_JoystickHolding.Notify(*this);
}

// A battle may hide the main screen while the stick is held.
void JoystickCross::Disabled() {
    if (m_holding) StopHolding();
}

std::string JoystickCross::ForbidJosystick() {
    m_keys.push_back(Device::NewId());
    m_forbidden = true;
    return m_keys.back();
}

void JoystickCross::ActivizeJosystick(const std::string& key) {
    std::erase(m_keys, key);
    m_forbidden = !m_keys.empty();
}

void JoystickCross::ReleasePressState(bool forbid) {
    m_forbidden = forbid;
    if (forbid) StopHolding();
}
