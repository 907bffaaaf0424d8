// How the network shows itself to the player. The interface fills this in; without one nothing is seen.
#pragma once
#include <string>

#include "Callback.h"

struct NetView {
    void (*popup)(const std::string& text) = [](const std::string&) {};                  // what a server refuses
    void (*lack)(int itemId, const std::string& text) = [](int, const std::string&) {};  // for want of that thing
    // A question with one button; an empty text for it is "CONFIRM".
    void (*tell)(const std::string& text, const std::string& button,
                 Callback<> pressed) = [](const std::string&, const std::string&, Callback<>) {};
    void (*wait)(float hideAfter) = [](float) {};  // covers the screen; 0: until each wait has ended
    void (*endWait)() = [] {};

    static NetView shown;
    static bool IsWaiting();  // for an answer, behind that cover
};
inline constinit NetView NetView::shown;
