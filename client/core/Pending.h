// Operations whose other side isn't built yet. They stand one a line in XwGuildMgr_pending.cpp beside the class:
//
//     [[gnu::weak]] void XwGuildMgr::OpenGuild() { PENDING(); }
//     [[gnu::weak]] int XwGuildMgr::GetGuildLv() { return PENDING(); }
//
// A real body in any other source replaces the weak one when the game is linked; `tools/pending` lists what has none
// yet and deletes the lines that have one.
#pragma once

struct Neutral {
    template <class T>
    operator T&() const {  // a value is copied from it
        static T none{};
        return none;
    }
};

Neutral Pending(const char* operation);  // logs its name once
#define PENDING() Pending(__PRETTY_FUNCTION__)
