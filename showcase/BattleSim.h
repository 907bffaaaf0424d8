// A whole battle without a screen: a seed, two teams, and what the player does. Where nothing is said he takes the move
// that should hurt most.
//
//     BattleSim sim({SampleCreature(LEAFWRAP, 12)}, {SampleCreature(GNAWER, 9), SampleCreature(GNAWER, 9)}, 11);
//     sim.commands = {{.tick = 0, .move = 2}, {.tick = 2000, .comes = 1}};
//     CHECK(sim.Run() == BattleSim::WON);
//     sim.log;      // "1312 粽芽兽使出了箬叶刃！", "1404 啃薯鼠 12/31", "1530 turn 2 is over: 9f3c…"
//
// Equal seeds, teams and commands give equal logs, whatever the frames are.
#pragma once
#include "Object.h"
#include "XwInstanceItem.h"

class BattleSimPlayer;

class BattleSim {
public:
    enum End { WON, LOST, ESCAPED, STUCK };
    struct Command {  // given at the first choice from this tick on
        int tick = 0;
        int move = -1;   // of its list
        int comes = -1;  // of the team
        bool escape = false;
    };

    BattleSim(const std::vector<Card>& own, const std::vector<Card>& others, int64_t seed);
    BattleSim(XwInstanceItem::Info info, int64_t seed);
    ~BattleSim();

    // How the player chooses where nothing is said.
    enum Play { BY_WHAT_HURTS, AUTOMATIC, AT_RANDOM };  // the last one exchanges creatures, too
    Play play = BY_WHAT_HURTS;

    std::vector<Command> commands;
    int longest = 120 * 3600;  // ticks
    float frame = 0.1f;        // seconds
    bool keepsLog = true;

    End Run();
    std::vector<std::string> log;  // each line with its tick
    static uint64_t HashState();   // of all that the next turn depends on
    int turns = 0;

private:
    friend BattleSimPlayer;
    void Write(const std::string& line);
    Ref<BattleSimPlayer> m_player;
    Ref<Object> m_root;
};
