// Simulates a whole battle without a screen, from a seed, two teams and the player's commands. When there is no
// command, the player uses the move that should do the most damage.
//
//     BattleSim sim({SampleCreature(LEAFWRAP, 12)}, {SampleCreature(GNAWER, 9), SampleCreature(GNAWER, 9)}, 11);
//     sim.commands = {{.tick = 0, .move = 2}, {.tick = 2000, .switchTo = 1}};
//     CHECK(sim.Run() == BattleSim::WON);
//     sim.log;      // "1312 粽芽兽使出了箬叶刃！", "1404 啃薯鼠 12/31", "1530 turn 2 is over: 9f3c…"
//
// Equal seeds, teams and commands give equal logs, regardless of the frame rate.
#pragma once
#include "Object.h"
#include "XwInstanceItem.h"

class BattleSimPlayer;

class BattleSim {
public:
    enum End { WON, LOST, ESCAPED, STUCK };
    struct Command {  // for the first choice at or after `tick`
        int tick = 0;
        int move = -1;      // index into the creature's moves; -1 if none
        int switchTo = -1;  // index into the team of the creature to switch to; -1 if none
        bool escape = false;
    };

    BattleSim(const std::vector<Card>& own, const std::vector<Card>& others, int64_t seed);
    BattleSim(XwInstanceItem::Info info, int64_t seed);
    ~BattleSim();

    // How the player chooses when there is no command.
    enum Play {
        HIGHEST_DAMAGE,
        AUTOMATIC,   // as the game does for players
        AT_RANDOM,   // also switches creatures
        THOUGHTFUL,  // also heals, and switches to the creature that suits best
    };
    Play play = HIGHEST_DAMAGE;
    int medicine = 4;  // pieces that a thoughtful player takes along. Each heals half of the health, or an ailment

    std::vector<Command> commands;
    int maxTicks = 120 * 3600;
    float frame = 0.1f;  // seconds
    bool keepsLog = true;

    End Run();
    std::vector<std::string> log;  // each line begins with its tick
    static uint64_t HashState();   // of everything that influences the next turn
    int turns = 0;

private:
    friend BattleSimPlayer;
    void Write(const std::string& line);
    Ref<BattleSimPlayer> m_player;
    Ref<Object> m_root;
};
