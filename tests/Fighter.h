// Fixtures for tests that play whole fights in the client.
#pragma once
#include "Drops.h"
#include "Game.h"
#include "Messenger.h"
#include "SecondClient.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwRoyalPvpEntityMgr.h"

struct FightingGame : Game {
    using Game::Game;
    bool WaitFor(const std::function<bool()>& holds, float seconds = 600) {
        for (float waited = 0; !holds() && waited < seconds; waited += 0.25f) {
            Wait(0.25f);
            Settle();
        }
        CHECK(holds());
        return holds();
    }
    static bool InBattle() { return XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self; }
    // Plays on with automatic choices until the condition holds.
    void FightUntil(const std::function<bool()>& holds) {
        // seconds; one in some thousand fights on the peak takes more than ten minutes.
        constexpr float MAX_FIGHT_SECONDS = 1800;
        const auto decide = [&] {
            XwBattleDataMgr::m_staIsAutoPlay = true;  // again: buttons that appear later reset it
            if ((XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill) ||
                (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking()))
                Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
            return holds();
        };
        WaitFor(decide, MAX_FIGHT_SECONDS);
    }
    // Plays until the battle is over and its screen is closed.
    void FightToTheEnd() {
        WaitFor([] { return InBattle(); });
        // Input is locked while a new creature is presented.
        const auto isPresenting = [this] { return Visible("LockScreenWindow_UI Root(Clone)"); };
        FightUntil([&] { return (ShowsText("BATTLE_RS_BACK") && !isPresenting()) || !InBattle(); });
        if (InBattle()) TapText("BATTLE_RS_BACK");
        WaitFor([] { return !InBattle(); });
    }
};

// A player with three creatures in each of the given line-ups.
struct Fighter : FightingGame {
    explicit Fighter(std::initializer_list<int> formations, int level = 45) : player(server.player) {
        GetDice(server).Seed(3);
        lineUp = GiveTeam(server, player, level, formations);
        StartAgain(IN_THE_GAME);
        Wait(3);
        Settle();
    }
    Player& player;
    std::string lineUp;
};
