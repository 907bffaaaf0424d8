// Two plain creatures without scene, models or texts, to test battle rules. Both have level 10 and 100 of every stat;
// the attacker's move has power 50 and deals exactly 32 damage.
//
//     Duel duel;
//     duel.target.m_currCharacteristicId = XwCharacteristicMgr::Characteristic::FurCoat;
//     CHECK_EQ(duel.Damage(), 16.5f);
//     CHECK_EQ(duel.draws, 1);
//     CHECK_EQ(duel.Log(), Strings{"BATTLE_THICK_FUR"});
#pragma once
#include <deque>

#include "Test.h"
#include "XwAttackCntx.h"
#include "XwBattlePlayerEntity.h"
#include "XwCommonRangeEntity.h"
#include "species_tables.h"

class Duel {
public:
    Duel();
    ~Duel();

    XwLocalCharacterInfo species;  // of both creatures

    XwBattlePlayerEntity &side, &otherSide;  // battle indices 1 and 2
    XwCommonRangeEntity &attacker, &target;  // each alone on its side
    SkillPtr move;                           // the attacker's: physical, without element
    XwAttackCntx cntx;                       // the inputs for the damage of the move against the target

    // ---- Random draws. Once `nextDraws` is empty, each draw is the middle of its range.
    std::deque<float> nextDraws;  // the next draws, from 0 (lowest: the effect happens) to 1 (highest: it doesn't)
    int draws = 0;

    // Returns what happened since the last call: the text keys of report lines, and "target 68" for a new health value.
    Strings Log();
    // Both creatures' differences from the initial state, the attacker's first: "target 75 Atk+1 Burn".
    std::string State();

    // Without `args`, every ability has the arguments 0.5, 0.25, 0.125, 0.0625, 0.75 and 0.375.
    static void SetAbility(XwCharacterEntity& who, int ability, const std::vector<float>& args = {});
    void SetEffectiveness(float factor);  // sets the move's effectiveness: 0, 0.25, 0.5, 1, 2 or 4
    void ZMove(int mode, const std::vector<float>& args);
    float Damage();              // by the damage formula
    XwBullet& MakeHit();         // a hit of the move that is about to land: 32 damage, with the move's element
    void Frames(int count = 1);  // one tick each; a new status takes effect after one frame
    void BeginTurn();
    void EndTurn();
    void Turn() {
        BeginTurn();
        EndTurn();
    }

private:
    void OnTip(const std::string& line, Ref<XwCharacterEntity> about);
    void OnHp(int64_t id);
    Strings m_log;
};
