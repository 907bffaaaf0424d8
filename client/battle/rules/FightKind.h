// The properties of a kind of battle. Each feature declares its kinds in its fights.cpp, and the battle code reads
// these properties instead of checking for certain kinds or features. The same fights.cpp starts the battles, reports
// their results to the server and shows its reply.
//
//     static void GoBattle() {...}  // describes the battle and passes it to XwInstanceItem::GoBattle
//     void FeastWindow::OnFeastBattle() {
//         XwBattleManager::Ask(StartFeastCS{});
//         XwBattleManager::Show(&GoBattle);
//     }
//     static void Report(XwBattleEntityManager&, bool won) {...}
//     static void Show(const EndFeastSC& reply) {...}
//     FIGHT(E_FEAST, .isPve = true, .isBoss = true, .report = &Report,
//           .listen = [](XwBattleUICtrl& screen) { screen.OnResult(&Show); })
#pragma once
#include "BattleInfo.h"
#include "BgMusicType.h"

class XwBattleEntityManager;
class XwBattleUICtrl;

struct FightKind {
    // ---- Participants
    enum Sides { TWO, ROYAL, TEAMS, WITH_A_FRIEND };  // each except TWO is run by a manager of its own
    Sides sides = TWO;
    const char* root = "Battle/PixelBattleRoot";  // template of the scene, with its manager
    bool isWild = false;                          // against wild creatures
    bool isTrainer = false;                       // against an NPC on the map; their defeat is shown
    bool npcTalks = false;                        // the NPC is shown and talks before the battle
    bool isPve = false;                           // against the game, not against a player's team
    bool isOnlineDuel = false;                    // live fight of two players
    bool hasFloors = false;                       // floors of ten levels, with items of their own

    // ---- Wild creatures
    // While it returns true, fights against wild creatures are of this kind instead of E_TYPE_NORMAL.
    bool (*replacesWild)() = nullptr;
    // The creatures that fight instead of the main team. They keep their damage from one fight to the next.
    const BattleInfo::Cards& (*team)() = nullptr;
    bool costsStamina = true;
    bool canContinue = true;  // the player can continue a fight that was interrupted

    // ---- Rules
    bool isBoss = false;        // opponents are immune to some moves and statuses
    bool countsDamage = false;  // damage counts even without a victory; some abilities and items don't work
    bool weatherHurtsOpponent = true, trapsHurtOpponent = true;  // whether weather and traps hurt opponents
    // Opponents keep the damage of earlier fights; abilities and items can't drain them.
    bool opponentStaysHurt = false;
    bool startsWithLastHealth = false;  // creatures keep health and PP from the last battle
    bool hasNapBonus = false;           // stat bonuses from naps apply
    bool mayUseBag = false;
    bool hasOwnItems = false;  // the bag offers only the bells and items that were made for this kind
    bool mayUseZ = true;
    const char *noAutoPlay = nullptr, *noEscape = nullptr;  // text key of the refusal; null if allowed
    bool beginsByHand = false;  // automatic play is off at first, whatever the player's setting
    bool firstByHand = false;   // the same, until the player has won one, or finished one that counts damage
    enum Escape {
        RUNS,      // may fail
        GIVES_UP,  // counts as a defeat
        LEAVES     // always works, counts for nothing
    };
    Escape escape = RUNS;
    bool (*isOpponentSmart)() = [] { return false; };  // opponents pick their best moves, and switch creatures
    int (*turnLimit)() = [] { return 0; };             // 0: no limit
    bool (*isOverTime)(int turn) = nullptr;            // replaces turnLimit, without showing a limit

    // ---- What is seen and heard
    BgMusicType (*music)(const BattleInfo&) = nullptr;  // null: see GetMusic
    std::optional<BgMusicType> victory;
    bool throwsBell = false;         // the opponent's creatures come out of bells
    bool showsLossAtOnce = false;    // before the server's reply, which completes the result
    bool resultShowsCaught = false;  // the result presents a caught creature; otherwise, a window does it before

    // ---- The end
    bool isPaidAtEnd = false;  // PassLevelSC brings the reward; otherwise it comes earlier or with another message
    void (*report)(XwBattleEntityManager& flow, bool won) = nullptr;  // sends the result; null: just closes the battle
    void (*leave)() = nullptr;                         // when the player leaves early; null: reports a defeat if isPve
    void (*listen)(XwBattleUICtrl& screen) = nullptr;  // subscribes to the server's reply to the report

    static BgMusicType GetMusic(const BattleInfo& info);  // depends on the opponent
    static BgMusicType GetWildMusic(const BattleInfo& info);

    bool IsOnMap() const { return isWild || isTrainer; }

    static const FightKind& Of(int type);  // XwInstanceType
    static int GetWildType();              // of fights against wild creatures, where the player is now
    static const FightKind& OfWild() { return Of(GetWildType()); }
    struct Row {
        Row(int type, const FightKind& kind);
    };
};

#define FIGHT(TYPE, ...) static const FightKind::Row s_fight_##TYPE(XwInstanceType::TYPE, FightKind{__VA_ARGS__});
