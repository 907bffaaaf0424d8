// Rules of single moves and field effects that creatures ask for.
#pragma once
#include <string>
#include <vector>

#include "CardPtr.h"
#include "Ref.h"
#include "XwCharacterBuffer.h"
#include "battle_common.h"
#include "realtime_pvp_fight.h"

class XwBattlePlayerEntity;

class XwGameEntityUtils {
public:
    static int GetHitVitalpartLevel(XwCharacterEntity& who, const XwSkillInfo& copy);  // critical stage, 3 at most
    static int SpecStaticDamage(const XwSkillInfo& move, XwCharacterEntity& target);   // of a move with fixed damage
    static bool HandleSpeSkillHit(XwBullet& bullet, XwCharacterEntity& target, int& damage);  // true: this move sets it
    static void HandleFieldBufferForDamage(XwBullet& bullet, XwCharacterEntity& target, int& damage);
    static bool HandleFieldBufferForSelf(const XwCharacterBuffer::Info& info, const Ref<XwCharacterEntity>& creator,
                                         XwCharacterEntity& target);  // true: its side keeps the status off
    static void BeHittedSpeSkillProc(XwBullet& bullet, XwCharacterEntity& target, bool& needAddBuff);
    static bool IsBufferImmuneBuffer(XwCharacterEntity& owner, const XwCharacterBuffer::Info& info, std::string& tip);
    static bool IsUseSkillFailInGravity(const XwSkillInfo& move);  // false: the move fails
    static bool IsElementCalcForesightDebuff(int element, XwCharacterEntity& target);
    static bool HandleNoPropertySkill(int skillId);  // the moves of last resort

    // The side's command of this turn goes to the fight server.
    static std::vector<PVPRoundState> GetRoundStates(const XwBattlePlayerEntity& side);  // who stands there comes first
    static void RealPvpActionReq(XwBattlePlayerEntity& side, const std::vector<PVPRoundState>& own,
                                 const std::vector<PVPRoundState>& opponents);
    static std::vector<CardFightingCapacity> GetCharacterPowerList(const std::vector<CardPtr>& cards);
};
