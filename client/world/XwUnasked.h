// What opens without being asked for: one thing after the other, and only while the player has nothing else to look at
// or to listen to. What he has earned comes first, offers come last.
//
//     XwUnasked::Open(XwUnasked::FEATURE, Callback<>([type] { XwFunctionOpenWindow::Create(type); }));
#pragma once
#include <vector>

#include "Callback.h"
#include "XwSingleton.h"

class XwUnasked : public XwSingleton<XwUnasked> {
public:
    enum Turn : int { LEVEL, BADGE, CREATURES, FEATURE, NEWS, OFFER };
    static void Open(Turn turn, Callback<> open);  // those of one kind in the order in which they came
    static void OpenNext();                        // the main screen asks in every frame
    static bool IsOpen() { return Instance->m_isOpen; }
    static bool IsIdle() { return !IsOpen() && Instance->m_waiting.empty(); }  // tutorials begin only now

private:
    struct Entry {
        Turn turn;
        Callback<> open;
    };
    std::vector<Entry> m_waiting;
    bool m_isOpen = false;  // the last one is still on the screen
};
