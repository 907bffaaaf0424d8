// The game without a screen, played against a small server of its own.
//
//     Driver game;
//     game.server.player.mails = {mail};
//     game.Open("XwMailbox");
//     game.Tap("four");                                   // what shows this text
//     CHECK(game.Texts("Grid/*/Tip/Name") == Strings{"four", "one"});
//
// Opening and tapping end when the network is quiet. Game time moves by frames alone, so no test depends on how fast
// the machine is; SEED=9 throws other dice. Tests, the showcase and the tour all play it.
#pragma once
#include <functional>

#include "Object.h"
#include "Server.h"

class KitBox;

using Strings = std::vector<std::string>;

class Driver {
public:
    // As server.player, who only opens windows or stands in the valley; or as anybody who has just started the game.
    enum Where { IN_THE_GAME, IN_THE_WORLD, AT_THE_START };
    explicit Driver(Where where = IN_THE_GAME);
    ~Driver();
    Server server;

    void LogIn();                         // as server.player
    void LogIn(const std::string& code);  // see Server::MakeLoginCode
    static inline std::string
        elsewhere;  // the address of another game's server, to be played on in place of the own one
    // Ends the game and starts it on the next day: what it remembers is still there. IN_THE_GAME he is logged in at
    // once.
    void StartAgain(Where where = AT_THE_START);
    void Frames(int count = 1);  // of 1/60 s each
    void Wait(float seconds);    // of game time
    void Settle();               // until no request is under way, those that the server holds back aside
    void Poll();                 // a heartbeat: brings what server.player.Push left
    void Open(const std::string& uiName);

    // A pattern is the end of an object's path; * stands for any name: "Grid/*/Tip/Name". Hidden objects don't count.
    Refs<Object> Find(const std::string& pattern);
    Strings Texts(const std::string& pattern);
    std::string Text(const std::string& pattern);  // of the only one; a failure when there are none or more
    int Count(const std::string& pattern) { return int(Find(pattern).size()); }
    bool Visible(const std::string& pattern) { return !Find(pattern).empty(); }
    bool Shows(const std::string& text);     // somewhere
    bool ShowsText(const std::string& key);  // by its key in the table of texts

    static bool Hears(const KitBox& box);  // touches: buttons do, and squares with a creature or a thing

    void See(const std::string& text);  // a failure when nothing shows it
    void SeeText(const std::string& key);

    // Touches what shows this text, where it shows it. A failure when nothing does, or when something lies over it.
    void Tap(const std::string& text);
    void TapText(const std::string& key);
    void TapAt(const std::string& pattern);
    void TapAway(const std::string& pattern);  // until none of them is left
    // For what is done beside the game, like downloads: false, or a failure, when it never comes.
    bool Until(const std::function<bool()>& condition);
    void WaitFor(const std::string& text);
    void Type(const std::string& pattern, const std::string& text);  // into an input field, in place of what is there

    static inline std::function<void(const std::string& what)> fail;  // hears of a tap that misses, and the like

private:
    void Begin();
    void End();
    void Frame(float seconds);
    void LookAround();
    static inline double m_pressed = -1;  // when somebody last tapped, in an earlier game perhaps
};
