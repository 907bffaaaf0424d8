// The on-screen joystick that moves the player: <Joystick at="-480 -190"/> in a template. A feature that locks it gets
// a key, and the joystick is unlocked once all keys have been returned.
//
//     JoystickCross::On_JoystickHolding.Add(Callback(this, &XwMainPlayerController::Joystick_On_JoystickHolding));
//     const std::string key = JoystickCross::SharedInstance()->ForbidJosystick();
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "KitBox.h"

class KitPanel;

class JoystickCross : public KitTouched {
public:
    // Listeners of a component are removed when it is destroyed.
    class Listeners {
    public:
        void Add(Callback<JoystickCross&> listener) { m_listeners.push_back(std::move(listener)); }
        void Remove(const Callback<JoystickCross&>& listener) { std::erase(m_listeners, listener); }
        void Notify(JoystickCross& joystick);

    private:
        std::vector<Callback<JoystickCross&>> m_listeners;
    };
    // No listener outlives the session.
    static inline Listeners On_JoystickMoveStart;  // on touch, and each time the finger moves
    static inline Listeners On_JoystickHolding;    // every frame while held
    static inline Listeners On_JoystickMoveEnd;    // on release

    static inline Ref<JoystickCross> m_self;
    static Ref<JoystickCross> SharedInstance() { return m_self; }

    Vec2 GetJoystickAxis() const { return m_axis; }  // length 1 at the edge; longer outside it, unless isLimitInCircle
    float Axis2Angle(bool inDegree) const { return Axis2Angle(m_axis, inDegree); }
    static float Axis2Angle(Vec2 axis, bool inDegree);  // 0 is up, 90 degrees is right
    bool IsHolding() const { return m_holding; }
    bool IsForBid() const { return m_forbidden; }

    void StopHolding();             // as if the finger had been lifted
    std::string ForbidJosystick();  // locks it and returns the key
    void ActivizeJosystick(const std::string& key);
    void SetJoystickSize(int newRadius);

    // Unused: never called, but part of the game's design.
    void ReleasePressState(bool forbid);  // locks or unlocks it, regardless of keys

protected:
    void Created() override;
    void Update() override;
    void Disabled() override;
    void Pressed(bool down) override;
    void Dragged(Vec2 delta) override;
    bool TakesDrags() const override { return true; }

private:
    void ComputeAxis();

    int radius = 100;  // units
    bool isLimitInCircle = true;
    float minAlpha = 0.3f;  // while not held
    Ref<KitPanel> root;
    Ref<Object> area, thumb;
    Vec2 m_axis;
    int m_finger = 0;
    bool m_holding = false, m_forbidden = false;
    std::vector<std::string> m_keys;
    XW_TEMPLATE(JoystickCross, KitTouched, radius, isLimitInCircle, minAlpha, root, area, thumb)
};
using Joystick = JoystickCross;
