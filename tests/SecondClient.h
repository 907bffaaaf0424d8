// A second client on the same server. One process holds one game, so it has a process of its own, and is made first:
//
//     SecondClient other;
//     Game game(Game::IN_THE_WORLD);
//     other.Join(game.server, "石榴");
//     other.Do([](Driver& hers) { hers.TapText("PVP_SEARCH"); });
//     CHECK(other.Shows("阿麦"));
//
// Deeds capture nothing: what they need comes as a text. Where both have to go on at once, Begin and End.
#pragma once
#include <sys/types.h>

#include "Game.h"

class SecondClient {
public:
    using Deed = std::string (*)(Driver& game, const std::string& argument);
    SecondClient();
    ~SecondClient();
    // As a player with three creatures, or as whom she has been before; by another address than the server's own where
    // one is given.
    Player& Join(Server& server, const std::string& name, const std::string& address = "");
    void Begin(Deed deed, const std::string& argument = "");
    std::string End();
    std::string Do(Deed deed, const std::string& argument = "");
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

// Three creatures in each line-up that is asked for; gives it.
std::string GiveTeam(Server& server, Player& player, int level, const std::vector<int>& formations = {1, 3, 7, 8});
