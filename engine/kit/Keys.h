// Keyboard and mouse wheel. A key press is a tap on a button that is visible and touchable at that moment. The tag of a
// button names its key:
//
//     <GreenButton text="#LOGIN_ENTER" click="LogIn" tag="Enter"/>
//
// Without such tags, Escape taps the close button of the topmost window, and Enter its main button: see Looks and PAGE.
// The tag "NoKey" is for buttons that the player must tap, usually because they spend something: while one is visible,
// Enter only presses a button with the tag "Enter". Without one, those that must be tapped nod.
// An input field that has the focus receives the keys that edit text.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Maths.h"
#include "Ref.h"

class KitBox;

class Keys {
public:
    // Enter, Space, Escape, Tab, BackTab, Backspace, Delete, Left, Right, Home, End, All (selects the whole text), Cut,
    // Copy, Paste, or any other name that is used as a tag, such as "1".
    static void Press(const std::string& key);
    static void Hold(const std::string& key, bool isDown);  // for Shift and the direction keys: Left, Right, Up, Down
    static void ReleaseAll();                               // releases all of these
    // Direction of the held direction keys, of length 1. 0 if none is held, or if an input field has the focus.
    static Vec2 GetDirection();
    static void Scroll(Vec2 pixel, float notches);  // scrolls the list at this position; positive is up

    // Sprites of buttons that need no tag. `main` is in order of preference: the main button of a window has the first
    // of these sprites that the window uses. If several buttons have it, there is no main button.
    struct ButtonSprites {
        std::string close;
        std::vector<std::string> main;
    };
    static inline ButtonSprites looks;
    // Identifies what a main button does: its sprite, and its text without numbers (a button with another price is
    // still the same). Empty for everything else.
    static std::string GetButtonIdentity(const KitBox& box);
    // Tag of a touch area that fills the screen but doesn't belong to a window.
    static constexpr const char* NO_WINDOW = "NoWindow";
    // Tag of an area that blocks the screen for a moment. Keys that press tagged buttons go to `onLocked` instead.
    static constexpr const char* LOCK = "Lock";
    static inline std::function<void(const std::string& key)> onLocked;
    // Tag of the background of a page. On pages, Enter only presses a button with the tag "Enter". Other buttons may
    // cost something, or act on the first entry of a list, which the player hasn't selected.
    static constexpr const char* PAGE = "Page";

    // While the tutorial darkens the screen and blocks all other touches: a component of the object that Enter taps.
    static inline Ref<Component> highlighted;

    // Called for Enter if no window is open and no button has the tag "Enter".
    static inline std::function<void()> onEnterInWorld;

    static inline std::function<void(float notches)> onWheelInWorld;  // called for the wheel if it isn't over a window

    // Called by widgets.
    static void PressMainButton();          // for Enter, if no input field uses it
    static void OnTapOutside(KitBox& box);  // for a tap on a touch area without handlers
    // Whether the area is the background of a window in which the player has typed something. Taps there are ignored,
    // since they would close the window and discard the text.
    static bool IsBesideTypedText(const KitBox& box);
};
