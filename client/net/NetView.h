// What the network layer and the rules of battles show to the player. The interface sets these functions; by default
// they do nothing.
#pragma once
#include <string>

#include "Callback.h"

struct NetView {
    void (*popup)(const std::string& text) = [](const std::string&) {};  // for example a refusal of a server
    // Because of a missing item.
    void (*showLack)(int itemId, const std::string& text) = [](int, const std::string&) {};
    // A message with one button. If `button` is empty, its text is "CONFIRM".
    void (*showMessage)(const std::string& text, const std::string& button,
                        Callback<> pressed) = [](const std::string&, const std::string&, Callback<>) {};
    void (*wait)(float hideAfter) = [](float) {};  // covers the screen; 0: until all waits have ended
    void (*endWait)() = [] {};

    static NetView current;   // set when the program starts; outlives the session
    static bool IsWaiting();  // whether a request covers the screen
};
inline constinit NetView NetView::current;
