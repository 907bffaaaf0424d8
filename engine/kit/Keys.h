// The keyboard and the wheel. Keys are other fingers: each taps something that can be seen and touched now.
//
//     <GreenButton text="#LOGIN_ENTER" click="LogIn" tag="Enter"/>     a tag names the keys that tap this: "Escape
//     Enter"
//
// Without such tags Escape taps the close button of the topmost window, and Enter the one that goes on: see Looks and
// PAGE. A field with the focus takes the keys that write.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "Maths.h"
#include "Ref.h"

class KitBox;

class Keys {
public:
    // Enter, Space, Escape, Tab, BackTab, Backspace, Delete, Left, Right, Home, End, All (chooses a whole text), or any
    // other that a tag names: "1".
    static void Press(const std::string& key);
    static void Hold(const std::string& key, bool isDown);  // Left, Right, Up, Down: the keys that steer
    static void LetGo();                                    // of all that are held
    static Vec2 GetWay();  // where the held arrows point, of length 1; not while somebody writes
    static void Scroll(Vec2 pixel, float notches);  // the list there; up is positive

    // How buttons look that need no tag: their sprites. A window has a main button when just one in it has the first of
    // these looks that it uses.
    struct Looks {
        std::string close;
        std::vector<std::string> main;
    };
    static inline Looks looks;
    // What a button with one of these looks says, but for its numbers, which don't change what it does; empty for all
    // else.
    static std::string ReadButton(const KitBox& box);
    // Tag of a touch area that fills the screen, yet belongs to no window.
    static constexpr const char* NO_WINDOW = "NoWindow";
    // Tag of the ground of a whole page. There Enter presses only what bears its name: the rest may cost something, and
    // what stands first in a list has been chosen by nobody.
    static constexpr const char* PAGE = "Page";

    // While all else is dark and can't be touched: a component of what Enter taps.
    static inline Ref<Component> lit;

    static inline std::function<void()> talk;  // Enter, when no window is open and nothing bears its name

    static inline std::function<void(float notches)> zoom;  // the wheel, over no window

    // What widgets tell.
    static void GoOn();                      // Enter, when no field has a use for it
    static void TouchedBeside(KitBox& box);  // a tap on what nobody listens to
};
