// The abilities of creatures. Their rules are in XwCharacteristicMgr_<moment>.cpp, depending on when they take effect.
#pragma once
#include <string>
#include <vector>

#include "Ref.h"
#include "battle_profile.h"

class XwBullet;
class XwCharacterEntity;
class XwSkillInfo;

class XwCharacteristicMgr {
public:
    // clang-format off
    struct Characteristic_ {
        enum Type : int {
#include "XwCharacteristicMgr_Characteristic.inc"
        };
    };
    using Characteristic = Characteristic_::Type;
    // clang-format on

    // ---- Data from the config table
    static const rec::List<float>* GetCharacteristicSpeArgs(int ability);  // null if there is no such ability
    static std::string GetCharacteristicName(int ability);
    static void ShowCharacteristicTip(XwCharacterEntity& who, const std::string& extra = {});

    // ---- Called at certain moments of a battle
    static bool AppearCharacteristicProc(XwCharacterEntity& who);
    static void TurnStartCharacteristicProc(int turn, bool first, XwCharacterEntity& who);
    static void TurnEndProc(int turn, XwCharacterEntity& who);
    static bool PreAttackCharacteristicProc(XwSkillInfo& move, XwCharacterEntity& user);  // true: the move is stopped
    // Reports an ability that has let the move come earlier. GetCurrUseSkillPriority changes the order of actions.
    static void TellWhyFirst(const XwSkillInfo& move, XwCharacterEntity& user);
    static void PreRealAttackCharacteristicProc(XwSkillInfo& copy, XwCharacterEntity& user);
    static bool DoBeHitCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target);  // true: the hit is cancelled
    static bool DoDebuffHitCharacteristicProc(XwBullet& bullet,
                                              XwCharacterEntity& target);  // the same for status moves
    static bool DoBeHittedMissCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target);
    static bool DoBeHurtCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target, float damage, float factor);
    // Returns true if the status is refused.
    static bool PreAddBuffCharacteristicProc(const XwCharacterProfBuffInfo& record,
                                             const Ref<XwCharacterEntity>& creator, XwCharacterEntity& receiver,
                                             int power, bool ignoreFullMetalBody);
    static bool TimeKeyCharacteristicProc(XwCharacterEntity& who);              // true: this loss of health is skipped
    static void HandleForceTractionCharacteristicProc(XwCharacterEntity& who);  // it replaced an undefeated creature
    static void HandleStrategicBlockadeLevelProc(XwCharacterEntity& who);       // it leaves or faints
    static bool SelectSkillByAutoProc(int skillId, const XwCharacterEntity& who);  // true: the move can't be chosen

    // ---- Single abilities that are also called from elsewhere
    static void IntimidateProc(XwCharacterEntity& who);
    static void TraceProc(XwCharacterEntity& who);
    static void DownloadProc(XwCharacterEntity& who, bool limit);
    static void AnticipationProc(XwCharacterEntity& who);
    static void ForewarnProc(XwCharacterEntity& who);
    static void FriskProc(XwCharacterEntity& who);
    static bool ImposterProc(XwCharacterEntity& who);

    // ---- Queries
    static std::vector<int> GetCurrCharacteristicsInBattle();  // of all creatures on the field
    static std::vector<int> GetEnemyCharacteristicsInBattle(const Ref<XwCharacterEntity>& who);
    static bool IsIgnoreBeHitterCharacteristic(int ability);  // whether it ignores the target's ability
    static bool IsIgnoreBeHitterCharacteristic(const Ref<XwCharacterEntity>& who);
    static bool IsUserExistMoldBreakerType(const XwCharacterEntity& who);
    static bool IsTriggerParentalBond(XwCharacterEntity& who);
    static bool IsTriggerGalvanize(const XwCharacterEntity& who);
};
