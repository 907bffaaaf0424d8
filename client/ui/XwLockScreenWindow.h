// Blocks all input for some seconds of game time, but not while that stands still: an answer may come after the player
// has paused a battle. A later lock replaces the deadline. What stands there afterwards is new, so nothing that was
// touched meanwhile is meant for it. On the way through the world it is: a listening one hears
// who taps just before it ends, and who still presses.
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
    double m_tapped = -1;  // real seconds
    bool m_isListening = false;
    static constexpr int NONE = -1;
    int m_finger = NONE;  // that still presses
    int m_tapper = 0;
    XW_TEMPLATE(XwLockScreenWindow, Component, OnTap)
};
