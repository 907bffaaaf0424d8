// Fights as the client plays them, and a player who fights others.
#pragma once
#include "Drops.h"
#include "Game.h"
#include "Messenger.h"
#include "SecondClient.h"
#include "XwBattleDataMgr.h"
#include "XwBattleEntityManager.h"
#include "XwRoyalPvpEntityMgr.h"

struct FightingGame : Game {
    bool Reaches(const std::function<bool()>& holds, float seconds = 600) {
        for (float waited = 0; !holds() && waited < seconds; waited += 0.25f) Wait(0.25f), Settle();
        CHECK(holds());
        return holds();
    }
    static bool InBattle() { return XwBattleEntityManager::m_self || XwRoyalPvpEntityMgr::m_self; }
    // Whatever it takes, also when the player is asked.
    void FightUntil(const std::function<bool()>& holds) {
        constexpr float LONGEST = 1800;  // one in some thousands on the peak takes more than ten minutes
        const auto decide = [&] {
            XwBattleDataMgr::m_staIsAutoPlay = true;  // the battle's own buttons may come later, and switch it off
            if ((XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_isInSelectingSkill) ||
                (XwRoyalPvpEntityMgr::m_self && XwRoyalPvpEntityMgr::m_self->IsAsking()))
                Messenger::Broadcast(XwMacro::RTP_OP_TIME_OUT);
            return holds();
        };
        Reaches(decide, LONGEST);
    }
    // Until the battle is over and the player back where he was.
    void FightItOut() {
        Reaches([] { return InBattle(); });
        const auto isPresenting = [this] { return Visible("LockScreenWindow_UI Root(Clone)"); };  // who has come along
        FightUntil([&] { return (ShowsText("BATTLE_RS_BACK") && !isPresenting()) || !InBattle(); });
        if (InBattle()) TapText("BATTLE_RS_BACK");
        Reaches([] { return !InBattle(); });
    }
};

// With three creatures in each of the line-ups.
struct Fighter : FightingGame {
    explicit Fighter(std::initializer_list<int> formations, int level = 30) : player(server.player) {
        GetDice(server).Seed(3);
        lineUp = GiveTeam(server, player, level, formations);
        StartAgain(IN_THE_GAME);
        Wait(3), Settle();
    }
    Player& player;
    std::string lineUp;
};
