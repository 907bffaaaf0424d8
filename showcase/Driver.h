// Runs the game without a screen, against a server in the same process, and operates it like a player. The tests, the
// showcase and the tour use it.
//
//     Driver game;
//     game.server.player.mails = {mail};
//     game.Open("XwMailbox");
//     game.Tap("four");                                   // the widget that shows this text
//     CHECK(game.Texts("Grid/*/Tip/Name") == Strings{"four", "one"});
//
// Open() and the taps return when no request is pending. Game time advances only with the frames, so that no test
// depends on the speed of the machine. The environment variable SEED=9 changes the server's random numbers.
#pragma once
#include <functional>

#include "Object.h"
#include "TestServer.h"

class KitBox;

using Strings = std::vector<std::string>;

class Driver {
public:
    // IN_THE_GAME: logged in as server.player, without a map, for opening windows. IN_THE_WORLD: the same, on the map.
    // AT_THE_START: not logged in yet.
    enum Where { IN_THE_GAME, IN_THE_WORLD, AT_THE_START };
    explicit Driver(Where where = IN_THE_GAME);
    ~Driver();
    TestServer server;

    void LogIn();                           // as server.player
    void LogIn(const std::string& code);    // see Server::MakeLoginCode
    static inline std::string otherServer;  // address of another game's server to play on; empty for `server`
    // Ends the game and starts it again. Its settings are kept. Also logs in, unless `where` is AT_THE_START.
    void StartAgain(Where where = AT_THE_START);
    void Frames(int count = 1);  // of 1/60 s each
    void Wait(float seconds);    // of game time
    void Settle();               // until no request is pending, except those that the server holds back
    void Poll();                 // sends a heartbeat, to receive what server.player.Push has queued
    void Open(const std::string& uiName);

    // A pattern is the end of an object's path; * stands for any name: "Grid/*/Tip/Name". Hidden objects are ignored.
    Refs<Object> Find(const std::string& pattern);
    Strings Texts(const std::string& pattern);
    std::string Text(const std::string& pattern);  // fails unless there is exactly one
    int Count(const std::string& pattern) { return int(Find(pattern).size()); }
    bool Visible(const std::string& pattern) { return !Find(pattern).empty(); }
    bool Shows(const std::string& text);     // anywhere
    bool ShowsText(const std::string& key);  // the text with this key

    static bool ReactsToTouch(const KitBox& box);  // whether it reacts to touches, as buttons and slots do

    void ExpectShown(const std::string& text);  // fails if nothing shows it
    void ExpectTextShown(const std::string& key);

    // Taps the widget that shows this text. Fails if there is none, or if something covers it.
    void Tap(const std::string& text);
    void TapText(const std::string& key);
    void TapAt(const std::string& pattern);
    void TapAway(const std::string& pattern);  // taps until none is left
    // Wait for things that don't depend on game time, such as downloads. After a minute, Until returns false and
    // WaitFor fails.
    bool Until(const std::function<bool()>& condition);
    void WaitFor(const std::string& text);
    void Type(const std::string& pattern, const std::string& text);  // replaces the text of an input field

    static inline std::function<void(const std::string& what)> fail;  // called when a tap misses, for example

private:
    void Begin();
    void End();
    void Frame(float seconds);
    void WaitUntilTouchable();
    static inline double m_lastTap = -1;  // time of the last tap, maybe in an earlier game
};
