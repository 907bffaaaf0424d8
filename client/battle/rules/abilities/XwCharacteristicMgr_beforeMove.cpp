// Abilities that take effect before a move: they can stop it, or add effects to the copy that is used.
#include "BattleRules.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Move = XwSkillInfo::SkillId;

static bool Contains(const std::vector<int>& abilities, int ability) {
    return std::find(abilities.begin(), abilities.end(), ability) != abilities.end();
}

// Returns whether an opponent's ability stops the move.
static bool EnemyStops(const XwSkillInfo& move, Creature& user) {
    const std::vector<int> enemies = XwCharacteristicMgr::GetEnemyCharacteristicsInBattle(user);
    if (Contains(enemies, HeartReader) && move.m_skillPriority > 0) return Tip("BATTLE_SEEN_THROUGH_NOT_FIRST");
    if (move.m_id == Move::Rest)
        for (const auto& one : XwBattleDataMgr::GetEntityListByCharacteristic(FierceAtmosphere))
            if (one->Count(FierceAtmosphere) > 0) return Tip("BATTLE_STUFFY_NOBODY_SLEEPS");
    return Contains(enemies, Lazy) && Row([] { return Chance(Arg(Lazy, 0)); }) && TipAt(user, "BATTLE_TOO_LAZY");
}

bool XwCharacteristicMgr::PreAttackCharacteristicProc(XwSkillInfo& move, XwCharacterEntity& user) {
    if (EnemyStops(move, user)) return true;
    const int ability = user.GetCharacteristicId(), id = move.m_id, element = move.m_elementType;
    if (ability == Protean && id != Move::Struggle) {
        const int before = user.m_element1;
        user.ChangeElement1(element);
        if (user.m_element1 != before)
            Tip("BATTLE_CHANGES_ELEMENT", user, user, Text("ELEMENT_TYPE_EX_" + std::to_string(element)));
    } else if (ability == Concentrated && id == Move::Rest) {
        return Tip("BATTLE_TOO_BUSY_TO_NAP", user);
    }
    if (OneOf(id, Move::SelfDestruct, Move::Explosion))
        return XwBattleDataMgr::IsCurrExistCharacteristic(Damp) && !IsUserExistMoldBreakerType(user) &&
               TipAt(user, "BATTLE_TOO_DAMP_TO_EXPLODE");
    if (id == Move::Rest) {
        if (ability == VitalSpirit) return TipAt(user, "BATTLE_TOO_LIVELY_TO_NAP");
        return Contains(GetCurrCharacteristicsInBattle(), ElectricField) &&
               TipAt(user, "BATTLE_ELECTRICITY_KEEPS_AWAKE");
    }
    return id == Move::Transform && ability == Illusion && user.m_isNewAvatarByIllusion &&
           TipAt(user, "BATTLE_CHANGES_SHAPE");
}

void XwCharacteristicMgr::TellWhyFirst(const XwSkillInfo& move, XwCharacterEntity& user) {
    const int ability = user.GetCharacteristicId();
    if (move.m_classType == XwSkillInfo::ClassType::E_STATUS) {
        if (ability == Prankster) TipAt(user, "BATTLE_PRANKS_GO_FIRST");
    } else if (move.m_elementType == E_FLYING && move.m_skillPriority <= 0 && ability == GaleWings &&
               user.HpPercent() >= 1) {
        TipAt(user, "BATTLE_WIND_GOES_FIRST");
    }
}

// Gives each hit of the move a chance to cause the status.
static void AddToBullets(XwSkillInfo& move, int statusRow, float chance) {
    const auto row = XwSkillDataMgr::GetBuffInfo(statusRow);
    if (!row) return;
    XwCharacterProfBuffInfo status;
    XwSkillInfo::FillStatus(status, *row, chance);
    status.m_targetType = XwCharacterBuffer::TargetType::E_TO_ENEMY;
    for (auto& bullet : move.m_bulletList) bullet.m_buffInfoList.push_back(status);
}

void XwCharacteristicMgr::PreRealAttackCharacteristicProc(XwSkillInfo& copy, XwCharacterEntity& user) {
    enum { BURN = 400300001, FREEZE, DIZZY, POISON, SLEEP = 400300007, FLINCH, NUMB = 400300011 };
    if (copy.m_skillPower <= 0) return;
    const int element = copy.m_elementType;
    Row([&] {
        switch (user.GetCharacteristicId()) {
            case GhostlyThunder:
                if (element == E_ELECTRIC) AddToBullets(copy, NUMB, Arg(GhostlyThunder, 0));
                if (element == E_GHOST) AddToBullets(copy, DIZZY, Arg(GhostlyThunder, 1));
                break;
            case EarthThunder:
                if (element != E_ROCK) break;
                Tip("BATTLE_READS_THE_STONE", user);
                if (!copy.IsHitVitalpartSkill()) copy.m_modeList.push_back(XwSkillInfo::MoveMode::E_EASY_HIT_HEART);
                break;
            case FierceNinja: {
                if (element != E_DARK) break;
                constexpr int rows[] = {DIZZY, POISON, SLEEP, FLINCH};
                const float chance = Arg(FierceNinja, 0);
                AddToBullets(copy, rows[XwGameUtils::Random(4)], chance);
                break;
            }
        }
    });
}
