// The game without a screen, played against a small server of its own.
//
//     Game game;
//     game.server.player.mails = {mail};
//     game.Open("XwMailbox");
//     game.Tap("four");                                   // what shows this text
//     CHECK(game.Texts("Grid/*/Tip/Name") == Strings{"four", "one"});
//
// Every call ends when the network is quiet. Game time only moves by Frames and Wait, so that no test depends on how
// fast the machine is.
#pragma once
#include "Server.h"
#include "Test.h"

class Game {
public:
    Game();
    ~Game();
    Server server;

    void Frames(int count = 1);  // of 1/60 s each
    void Wait(float seconds);    // of game time
    void Settle();               // until no request is under way
    void LogIn();                // as server.player; the constructor has done it once

    void Open(const std::string& uiName);

    // A pattern is the end of an object's path; * stands for any name: "Grid/*/Tip/Name". Hidden objects don't count.
    Strings Texts(const std::string& pattern);
    std::string Text(const std::string& pattern);  // of the only one; fails the test when there are more or none
    int Count(const std::string& pattern);
    bool Visible(const std::string& pattern) { return Count(pattern) > 0; }

    void Tap(const std::string& text);     // fails the test when nothing shows it or nothing is touched there
    void TapText(const std::string& key);  // the same by the key of the text
};
