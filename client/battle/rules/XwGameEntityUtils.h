// Rules for single moves and field effects that creatures use.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Ref.h"
#include "XwCharacterBuffer.h"
#include "battle_common.h"
#include "live_fight.h"

class XwBattlePlayerEntity;

class XwGameEntityUtils {
public:
    static int GetHitVitalpartLevel(XwCharacterEntity& who, const XwSkillInfo& copy);  // critical stage, at most 3
    static int SpecStaticDamage(const XwSkillInfo& move, XwCharacterEntity& target);   // for moves with fixed damage
    static bool HandleSpeSkillHit(XwBullet& bullet, XwCharacterEntity& target, int& damage);  // true if it set `damage`
    static void HandleFieldBufferForDamage(XwBullet& bullet, XwCharacterEntity& target, int& damage);
    static bool HandleFieldBufferForSelf(const XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator,
                                         XwCharacterEntity& target);  // true: a field effect prevents the status
    static void BeHittedSpeSkillProc(XwBullet& bullet, XwCharacterEntity& target, bool& needAddBuff);
    static bool IsBufferImmuneBuffer(XwCharacterEntity& owner, const XwCharacterBuffer::Info& info, std::string& tip);
    static bool IsUseSkillFailInGravity(const XwSkillInfo& move);  // returns false if the move fails
    static bool HandleNoPropertySkill(int skillId);                // Struggle, or hitting itself in confusion

    // The side's command for this turn, sent to the fight server.
    static std::vector<PVPRoundState> GetRoundStates(const XwBattlePlayerEntity& side);  // first the one on the field
    static void RealPvpActionReq(XwBattlePlayerEntity& side, const std::vector<PVPRoundState>& own,
                                 const std::vector<PVPRoundState>& opponents);
    static std::vector<CardFightingCapacity> GetCharacterPowerList(const std::vector<CardPtr>& cards);

    // Unused: never called, but part of the game's design.
    static bool IsElementCalcForesightDebuff(int element, XwCharacterEntity& target);
};
