// What the network layer shows to the player. The interface sets these functions; by default they do nothing.
#pragma once
#include <string>

#include "Callback.h"

struct NetView {
    void (*popup)(const std::string& text) = [](const std::string&) {};                  // a refusal of a server
    void (*lack)(int itemId, const std::string& text) = [](int, const std::string&) {};  // because of a missing item
    // A message with one button. If `button` is empty, its text is "CONFIRM".
    void (*tell)(const std::string& text, const std::string& button,
                 Callback<> pressed) = [](const std::string&, const std::string&, Callback<>) {};
    void (*wait)(float hideAfter) = [](float) {};  // covers the screen; 0: until all waits have ended
    void (*endWait)() = [] {};

    static NetView shown;
    static bool IsWaiting();  // whether a request covers the screen
};
inline constinit NetView NetView::shown;
