// Two plain creatures without scene, models or texts, for the rules of battles. A hit of the first one does 32: level
// 10, power 50, strength and guard 100, health 100, no spread.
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
#include "creature_species.h"

class Duel {
public:
    Duel();
    ~Duel();

    XwLocalCharacterInfo species;  // of both

    XwBattlePlayerEntity &side, &otherSide;  // battle indices 1 and 2
    XwCommonRangeEntity &attacker, &target;  // each the only one of its side
    SkillPtr move;                           // the attacker's, physical, of no element
    XwAttackCntx cntx;                       // of that move against the target

    // ---- Draws. Those that were not told are the middle of their range.
    std::deque<float> luck;  // the next ones: 0 is the lowest, "it happens"; 1 the highest, "it doesn't"
    int draws = 0;

    // ---- What happened, and forgets it: lines by their keys, "target 68" for a change of health
    Strings Log();
    // What is not as it was: "target 75 Atk+1 Burn". Both creatures, the attacker first.
    std::string State();

    // Every ability has the arguments 0.5, 0.25, 0.125, 0.0625, 0.75 and 0.375 unless they are told.
    static void Ability(XwCharacterEntity& who, int ability, const std::vector<float>& args = {});
    void Element(float factor);  // how strong the move is: 0, 0.25, 0.5, 1, 2 or 4
    void ZMove(int mode, const std::vector<float>& args);
    float Damage();              // of the formula
    XwBullet& Shot();            // a hit of the move, as it arrives: damage 32, of the move's element
    void Frames(int count = 1);  // of a tick each; a new status begins to act after one
    void BeginTurn();
    void EndTurn();
    void Turn() { BeginTurn(), EndTurn(); }

private:
    void OnTip(const std::string& line, Ref<XwCharacterEntity> about);
    void OnHp(int64_t id);
    Strings m_log;
};
