// Blocks all input for some seconds of game time. It doesn't block while game time stands still, since a reply may lock
// the screen after the player has paused a battle. A later lock replaces the remaining time.
//
// Touches during a lock are normally ignored: when it ends, the screen shows something else. While the player walks
// through the world, they should count. For this, CreateListening() passes on a tap shortly before the end, and a
// finger that is still down.
#pragma once
#include "Component.h"

class XwLockScreenWindow : public Component {
public:
    static void Create(float lockTime);
    static void CreateListening(float lockTime);
    static void Hide();

protected:
    void Created() override;
    void Update() override;
    void OnTap();

private:
    void UnactiveWindow();
    static inline Ref<XwLockScreenWindow> m_self;
    Vec2 m_tappedAt;
    double m_tapped = -1;  // time of the last tap in Time::Real(); -1 if none
    bool m_isListening = false;
    static constexpr int NONE = -1;
    int m_finger = NONE;  // the finger that is down
    int m_tapper = 0;
    XW_TEMPLATE(XwLockScreenWindow, Component, OnTap)
};
