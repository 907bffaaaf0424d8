// Touches and mouse clicks. The main loop and the driver of the tests report them here; the touched objects are
// notified in the next frame.
#pragma once
#include <functional>

#include "KitBox.h"

class Touch {
public:
    // Positions are screen pixels from the bottom left. Finger 0 is also the mouse.
    static void Down(Vec2 pixel, int finger = 0);
    static void Move(Vec2 pixel, int finger = 0);
    static void Up(Vec2 pixel, int finger = 0);
    static void Tap(Vec2 pixel, int finger = 0);  // by a key or by code; isn't ignored if something new is there

    // For polling in every frame. A press and release between two frames still counts as down in one frame.
    static bool IsDown(int finger = 0);
    static bool WentDown(int finger = 0);
    static bool WentUp(int finger = 0);
    static Vec2 GetPosition(int finger = 0);

    static Vec2 GetPositionOn(const Object& object, int finger = 0);  // in the units of an object in a window

    static Ref<KitBox> FindAt(Vec2 pixel);           // the topmost touch area there, or null
    static Ref<KitBox> FindInMiddle();               // that in the middle of the screen, which all windows cover
    static int GetFinger();                          // the finger whose handlers are running
    static inline std::function<void()> afterClick;  // called after every click

    // Call this when the request of the last tap has been answered. The second tap of an accidental double tap is then
    // ignored, so that it doesn't send the request again. Boxes with `mashing` accept every tap.
    static void OnRequestAnswered();
    // Call this when the last tap has opened something below the finger that acts without asking for confirmation. A
    // second tap there is ignored until the player can have seen it.
    static void OnMenuOpened();
    // Call this when the last tap collects the reward of a row. Players go on tapping there while the list moves up. If
    // a row with another button follows, taps on it are ignored until the player can have stopped.
    static void OnCollected();

    // Keys that were pressed in this frame.
    enum Key { Back, Home };
    static void KeyDown(Key key);
    static bool WentDown(Key key);
};
