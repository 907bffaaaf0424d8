// The stick on the screen that walks the player. Features lock it with keys; it is free when all have given theirs
// back.
//
//     JoystickCross::On_JoystickHolding.Add(Callback(this, &XwMainPlayerController::Walk));
//     const std::string key = JoystickCross::SharedInstance()->ForbidJosystick();
#pragma once
#include <string>
#include <vector>

#include "Callback.h"
#include "KitBox.h"

class KitWidget;

class JoystickCross : public KitTouched {
public:
    // Those of a component end with it.
    class Listeners {
    public:
        void Add(Callback<JoystickCross&> listener) { m_listeners.push_back(std::move(listener)); }
        void Remove(const Callback<JoystickCross&>& listener) { std::erase(m_listeners, listener); }
        bool IsEmpty();
        void Tell(JoystickCross& joystick);

    private:
        std::vector<Callback<JoystickCross&>> m_listeners;
    };
    static inline Listeners On_JoystickMoveStart;  // touched, and each time the finger moves
    static inline Listeners On_JoystickHolding;    // each frame while held
    static inline Listeners On_JoystickMoveEnd;    // let go

    static Ref<JoystickCross> SharedInstance() { return m_self; }
    static inline Ref<JoystickCross> m_self;

    Vec2 GetJoystickAxis() const { return m_axis; }  // within the circle of radius 1, or beyond when not limited
    float Axis2Angle(bool inDegree) const { return Axis2Angle(m_axis, inDegree); }  // 0 is up, 90 degrees right
    static float Axis2Angle(Vec2 axis, bool inDegree);
    bool IsHolding() const { return m_holding; }
    bool IsForBid() const { return m_forbidden; }

    void StopHolding();             // as if the finger had been lifted
    std::string ForbidJosystick();  // locks it; the key for the next
    void ActivizeJosystick(const std::string& key);
    void ReleasePressState(bool forbid);  // locks or frees it whatever the keys say
    void SetJoystickSize(int newRadius);

protected:
    void Created() override;
    void Update() override;
    void Pressed(bool down) override;
    bool TakesDrags() const override { return true; }
    void Dragged(Vec2 delta) override;

private:
    void ComputeAxis();
    void Lighting(float alpha);
    void FadeOut(float fromAlpha, float toAlpha);

    bool isLimitInCircle = true;
    int radius = 100;
    float minAlpha = 0.3f;  // while idle
    Ref<KitWidget> root, thumb;
    Vec2 m_axis;
    bool m_holding = false, m_forbidden = false;
    std::vector<std::string> m_keys;
    XW_TEMPLATE(JoystickCross, KitTouched, isLimitInCircle, radius, minAlpha, root, thumb)
};
using Joystick = JoystickCross;  // as team dungeons call it
