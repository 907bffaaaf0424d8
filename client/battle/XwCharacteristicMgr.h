// The abilities of creatures. Their rules stand by the moment at which they act: XwCharacteristicMgr_<moment>.cpp.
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

    // ---- The table
    static const rec::List<float>* GetCharacteristicSpeArgs(int ability);  // none: no such row
    static std::string GetCharacteristicName(int ability);
    static void ShowCharacteristicTip(XwCharacterEntity& who, const std::string& extra = {});

    // ---- Moments
    static bool AppearCharacteristicProc(XwCharacterEntity& who);
    static void TurnStartCharacteristicProc(int turn, bool first, XwCharacterEntity& who);
    static void TurnEndProc(int turn, XwCharacterEntity& who);
    static bool PreAttackCharacteristicProc(XwSkillInfo& move, XwCharacterEntity& user);  // true: no move
    static void PreRealAttackCharacteristicProc(XwSkillInfo& copy, XwCharacterEntity& user);
    static bool DoBeHitCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target);  // true: the hit is cancelled
    static bool DoDebuffHitCharacteristicProc(XwBullet& bullet,
                                              XwCharacterEntity& target);  // the same for status moves
    static bool DoBeHittedMissCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target);
    static bool DoBeHurtCharacteristicProc(XwBullet& bullet, XwCharacterEntity& target, float damage, float factor);
    // True refuses the status.
    static bool PreAddBuffCharacteristicProc(const XwCharacterProfBuffInfo& record,
                                             const Ref<XwCharacterEntity>& creator, XwCharacterEntity& receiver,
                                             int power, bool ignoreFullMetalBody);
    static bool TimeKeyCharacteristicProc(XwCharacterEntity& who);              // true: this loss of health is skipped
    static void HandleForceTractionCharacteristicProc(XwCharacterEntity& who);  // it came in for a living one
    static void HandleStrategicBlockadeLevelProc(XwCharacterEntity& who);       // it leaves or has fainted
    static bool SelectSkillByAutoProc(int skillId, const XwCharacterEntity& who);  // true: it can't choose that
    static bool SelectSkillByManualProc(int skillId, const XwCharacterEntity& who);

    // ---- Single abilities that others call too
    static void IntimidateProc(XwCharacterEntity& who);
    static void TraceProc(XwCharacterEntity& who);
    static void DownloadProc(XwCharacterEntity& who, bool limit);
    static void AnticipationProc(XwCharacterEntity& who);
    static void ForewarnProc(XwCharacterEntity& who);
    static void FriskProc(XwCharacterEntity& who);
    static bool ImposterProc(XwCharacterEntity& who);

    // ---- Questions
    static std::vector<int> GetCurrCharacteristicsInBattle();  // of all who fight
    static std::vector<int> GetEnemyCharacteristicsInBattle(const Ref<XwCharacterEntity>& who);
    static bool IsIgnoreBeHitterCharacteristic(int ability);  // it breaks through those of the target
    static bool IsIgnoreBeHitterCharacteristic(const Ref<XwCharacterEntity>& who);
    static bool IsUserExistMoldBreakerType(const XwCharacterEntity& who);
    static bool IsTriggerParentalBond(XwCharacterEntity& who);
    static bool IsTriggerGalvanize(const XwCharacterEntity& who);
};
