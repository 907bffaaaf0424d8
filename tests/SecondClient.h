// A second client on the same server. A process can hold only one game, so this client is forked, and must be created
// before the test's own game:
//
//     SecondClient other;
//     Game game(Game::IN_THE_WORLD);
//     other.Join(game.server, "石榴");
//     other.Do([](Driver& hers) { hers.TapText("PVP_SEARCH"); });
//     CHECK(other.Shows("阿麦"));
//
// The functions run in the other process, so they can't capture anything: pass data as the text argument. Use Begin and
// End instead of Do where both clients have to run at the same time.
#pragma once
#include <sys/types.h>

#include "Game.h"

class SecondClient {
public:
    using Action = std::string (*)(Driver& game, const std::string& argument);
    SecondClient();
    ~SecondClient();
    // Logs in as the player of that name, who is created with three creatures if new. `address` replaces the server's
    // own address.
    Player& Join(TestServer& server, const std::string& name, const std::string& address = "");
    void Begin(Action deed, const std::string& argument = "");
    std::string End();
    std::string Do(Action deed, const std::string& argument = "");
    void Do(void (*deed)(Driver& game));
    bool Shows(const std::string& text);
    void Kill();

private:
    void Serve();
    std::string Read(int from);
    void Write(int to, const std::string& text);

    int m_down[2], m_up[2];
    pid_t m_child = 0;
};

// Sets the player's level, replaces all creatures by three of that level, and all line-ups by the given ones, each with
// these three. Returns the line-up as text.
std::string GiveTeam(TestServer& server, Player& player, int level, const std::vector<int>& formations = {1, 3, 7, 8});
