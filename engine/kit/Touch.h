// Fingers and mouse. The event loop, and the tests' driver, tell what happened; a frame later the touched objects hear
// it.
#pragma once
#include <functional>

#include "KitBox.h"

class Touch {
public:
    // Pixels of the screen from the bottom left; finger 0 is also the mouse.
    static void Down(Vec2 pixel, int finger = 0);
    static void Move(Vec2 pixel, int finger = 0);
    static void Up(Vec2 pixel, int finger = 0);
    static void Tap(Vec2 pixel, int finger = 0);  // by a key or by the game: it means what is there just now

    // To read every frame. A press and release between two frames still shows as down for one.
    static bool IsDown(int finger = 0);
    static bool WentDown(int finger = 0);
    static bool WentUp(int finger = 0);
    static Vec2 GetPosition(int finger = 0);

    static Vec2 GetPositionOn(const Object& object, int finger = 0);  // in the units of an object in a window

    static Ref<KitBox> FindAt(Vec2 pixel);           // the topmost touch area there
    static int GetFinger();                          // whose touch is being told now
    static inline std::function<void()> afterClick;  // runs after every click

    // What the last touch has asked for is there. Who taps twice means it once: the second of two quick taps doesn't
    // ask again, but for boxes that are made for `mashing`, from their first touch on.
    static void Answered();
    // The last touch has brought below the finger what acts without a question: until it can have been seen, a second
    // tap there isn't meant.
    static void Unfolded();

    // Keys that went down this frame.
    enum Key { Back, Home };
    static void KeyDown(Key key);
    static bool WentDown(Key key);
};
