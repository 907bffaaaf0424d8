// The stick on the screen that walks the player: <Joystick at="-480 -190"/> in a window's template. Features lock it
// with keys; it is free when all have been given back.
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
    // Those of a component end with it.
    class Listeners {
    public:
        void Add(Callback<JoystickCross&> listener) { m_listeners.push_back(std::move(listener)); }
        void Remove(const Callback<JoystickCross&>& listener) { std::erase(m_listeners, listener); }
        void Tell(JoystickCross& joystick);

    private:
        std::vector<Callback<JoystickCross&>> m_listeners;
    };
    static inline Listeners On_JoystickMoveStart;  // touched, and each time the finger moves
    static inline Listeners On_JoystickHolding;    // each frame while held
    static inline Listeners On_JoystickMoveEnd;    // let go

    static inline Ref<JoystickCross> m_self;
    static Ref<JoystickCross> SharedInstance() { return m_self; }

    Vec2 GetJoystickAxis() const { return m_axis; }  // of length 1 at the edge, longer beyond it when that is allowed
    float Axis2Angle(bool inDegree) const { return Axis2Angle(m_axis, inDegree); }
    static float Axis2Angle(Vec2 axis, bool inDegree);  // 0 is up, 90 degrees are to the right
    bool IsHolding() const { return m_holding; }
    bool IsForBid() const { return m_forbidden; }

    void StopHolding();             // as if the finger had been lifted
    std::string ForbidJosystick();  // locks it and gives the key
    void ActivizeJosystick(const std::string& key);
    void ReleasePressState(bool forbid);  // locks or frees it, whatever keys are out
    void SetJoystickSize(int newRadius);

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
    float minAlpha = 0.3f;  // while nobody holds it
    Ref<KitPanel> root;
    Ref<Object> area, thumb;
    Vec2 m_axis;
    int m_finger = 0;
    bool m_holding = false, m_forbidden = false;
    std::vector<std::string> m_keys;
    XW_TEMPLATE(JoystickCross, KitTouched, radius, isLimitInCircle, minAlpha, root, area, thumb)
};
using Joystick = JoystickCross;
