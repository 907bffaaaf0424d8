// What a kind of battle is. The feature that has it describes it, in its fights.cpp; the battle asks the description
// and knows no kind by name. Beside it stand how such a battle begins (functions of XwBattleManager and
// XwInstanceItem), what the server hears about its end, and what its answer shows.
//
//     static void Report(XwBattleEntityManager&, bool won) {...}
//     static void Show(const EndFeastSC& reply) {...}
//     FIGHT(E_FEAST, .isPve = true, .isBoss = true, .report = &Report,
//           .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&Show); })
#pragma once
#include "BgMusicType.h"
#include "XwBattleTypes.h"
#include "XwInstanceItem.h"

class XwBattleEntityManager;
class XwBattleUICtrl;

struct FightKind {
    // ---- Who is there
    enum Sides { TWO, ROYAL, TEAMS, WITH_A_FRIEND };  // all but the first have managers of their own below the root
    Sides sides = TWO;
    const char* root = "Battle/PixelBattleRoot";
    bool isWild = false;        // creatures of the grass
    bool isTrainer = false;     // somebody of the world, who sees himself lose
    bool speaks = false;        // whom one fights stands there and speaks
    bool isPve = false;         // against the game
    bool isOnlineDuel = false;  // two players at two machines
    bool hasFloors = false;     // ten levels each, with things of their own

    // ---- Rules
    bool isBoss = false;                           // what would end it at once doesn't work on it
    bool isWornDown = false;                       // by many, fight after fight: nor do some abilities and things
    bool feelsWeather = true, feelsGround = true;  // the other side
    bool sharesItsHealth = false;                  // with all who come: shares of it don't count
    bool beginsWounded = false;                    // what a battle has cost stays for the next
    bool napsHelp = false;                         // what a nap has given counts here
    bool mayUseBag = false;
    bool mayUseZ = true;
    const char *noAutoPlay = nullptr, *noEscape = nullptr;  // the text that says so
    bool beginsByHand = false;                              // automatic play is off at first
    enum Escape { RUNS, GIVES_UP, LEAVES };
    Escape escape = RUNS;                          // it may fail; it counts as lost; one just goes
    bool (*thinksAhead)() = [] { return false; };  // the other side changes its creature in time
    int (*turnLimit)() = [] { return 0; };         // 0: none
    bool (*isOverTime)(int turn) = nullptr;        // where the screen tells no limit

    // ---- What is seen and heard
    BgMusicType (*music)(const XwInstanceItem::Info&) = nullptr;  // none: that of a person
    std::optional<BgMusicType> victory;
    bool throwsBell = false;       // the other side comes out of bells
    bool showsLossAtOnce = false;  // the server's answer fills it

    // ---- The end
    void (*report)(XwBattleEntityManager& flow, bool won) = nullptr;  // none: nobody waits for a result
    void (*leave)() = nullptr;                                        // early; none: as any battle against the game
    void (*listen)(XwBattleUICtrl& screen) = nullptr;                 // to what the server answers

    bool IsOfTheWorld() const { return isWild || isTrainer; }

    static const FightKind& Of(int type);  // XwInstanceType
    struct Row {
        Row(int type, const FightKind& kind);
    };
};

#define FIGHT(TYPE, ...) static const FightKind::Row s_fight_##TYPE(XwInstanceType::TYPE, FightKind{__VA_ARGS__});
