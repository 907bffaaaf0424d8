// Blocks all input for some seconds of game time. It doesn't block while game time stands still, since a reply may lock
// the screen after the player has paused a battle. A later lock replaces the remaining time.
//
// Touches and keys during a lock are normally ignored: when it ends, the screen shows something else. They should count
// while the player walks through the world, and while the buttons for the moves slide in or out. For this,
// CreateListening() passes on a tap or a digit key shortly before the end, and a finger that is still down.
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
    void OnKey(const std::string& key);
    void UnactiveWindow();
    static inline Ref<XwLockScreenWindow> m_self;
    Vec2 m_tappedAt;
    std::string m_key;     // empty if the last input was a tap
    double m_tapped = -1;  // time of the last tap or key in Time::Real(); -1 if none
    bool m_isListening = false;
    static constexpr int NONE = -1;
    int m_finger = NONE;  // the finger that is down
    int m_tapper = 0;
    XW_TEMPLATE(XwLockScreenWindow, Component, OnTap)
};
