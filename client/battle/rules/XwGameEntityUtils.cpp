#include "XwGameEntityUtils.h"

#include <cmath>

#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"
#include "item_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Move = XwSkillInfo::SkillId;
using Class = XwSkillInfo::ClassType;
using Mode = XwSkillInfo::MoveMode;
using Field = XwFieldBufferMgr::XwFieldBufferType;

static bool HasField(const Creature& who, int type) {
    return XwFieldBufferMgr::Instance->IsFindBuffer(who.GetBattleIndex(), type);
}

int XwGameEntityUtils::GetHitVitalpartLevel(XwCharacterEntity& who, const XwSkillInfo& copy) {
    int stage = who.GetEquipmentAbilityIncLv(Crit) + who.GetEquipmentSkillHitHeartRate(copy.m_elementType);
    stage += copy.IsHitVitalpartSkill() ? 1 : copy.IsMustHitVitalpartSkill() ? 3 : 0;
    if (who.IsExistBuffer(Status::FocusEnergy)) stage += 2;
    if (who.GetCharacteristicId() == SuperLuck) ++stage;
    return std::min(3, stage + who.GetStage(Crit));
}

// ---- Moves that set the damage themselves
// Returns the damage of the last hit that the user has taken, if it came from `target` and was of this class (0 is any
// class), otherwise 0.
static float GetLastDamage(const Creature& user, const Creature& target, int moveClass) {
    if (user.m_injuryList.empty()) return 0;
    const Creature::Injury& last = user.m_injuryList.back();
    return last.CardId == target.m_cardInfo->id && (!moveClass || last.Type == moveClass) ? last.InjuryValue : 0;
}

static int WithItemBonus(int damage, Creature& user, Creature& target) {
    return damage + XwGameUtils::ToInt(Creature::EquipmentDamageAdd(float(damage), user, target));
}

int XwGameEntityUtils::SpecStaticDamage(const XwSkillInfo& move, XwCharacterEntity& target) {
    XwCharacterEntity& user = *move.GetOwner();
    const bool immune =
        XwVNElementCntx::GetElementFactor(move.m_elementType, target.m_element1, target.m_element2, target) == 0;
    const int byLevel = user.m_cardInfo->level * move.m_scaleCoefficient;
    switch (move.m_id) {
        case Move::DragonRage:
        case Move::SonicBoom:
        case Move::BeastBurst: return move.m_modeArgsList.empty() ? 0 : XwGameUtils::ToInt(move.m_modeArgsList[0]);
        case Move::SeismicToss:
        case Move::NightShade: return immune ? 0 : byLevel;
        case Move::Psywave:
            return immune ? 0 : XwGameUtils::ToInt(float(XwGameUtils::RandomRange(5, 15)) / 10 * float(byLevel));
        case Move::SuperFang: return std::max(1, int(target.GetCurrHp() / 2));
        case Move::Counter:
            return immune ? 0 : WithItemBonus(2 * int(GetLastDamage(user, target, Class::E_PHYSICAL)), user, target);
        case Move::MirrorCoat:
            return immune ? 0 : WithItemBonus(2 * int(GetLastDamage(user, target, Class::E_SPECIAL)), user, target);
        case Move::MetalBurst: return int(GetLastDamage(user, target, 0) * 1.5f);
    }
    return 0;
}

// Bide does twice the damage that the user has taken in the turn in which Bide began and in the next one. In the
// latter, both hits of DoubleHit count as one.
static int BideDamage(Creature& user, Creature& target) {
    const Ref<XwCharacterBuffer> bide = user.FindBuffer(Status::Bide);
    if (!bide) return 0;
    int sum = 0;
    std::vector<const Creature::Injury*> later;
    for (const auto& hurt : user.m_injuryList) {
        if (hurt.Round == bide->m_oldTurn) sum += int(hurt.InjuryValue);
        if (hurt.Round == bide->m_oldTurn + 1) later.push_back(&hurt);
    }
    for (int i = int(later.size()) - 1; i >= 0; --i) {
        sum += int(later[i]->InjuryValue);
        if (i > 0 && later[i]->SkillId == Move::DoubleHit && later[i - 1]->SkillId == Move::DoubleHit) --i;
    }
    user.RemoveBuffer(Status::Bide);
    return WithItemBonus(2 * sum, user, target);
}

bool XwGameEntityUtils::HandleSpeSkillHit(XwBullet& bullet, XwCharacterEntity& target, int& damage) {
    XwCharacterEntity& attacker = *bullet.GetOwnerEntity();
    const XwSkillInfo& move = *bullet.GetSkillInfo();
    if (move.HasMode(Mode::E_STATIC_DMG_ATK)) {
        damage = SpecStaticDamage(move, target);
        return true;
    }
    if (move.m_id == Move::Bide) {
        damage = BideDamage(attacker, target);
        return true;
    }
    if (move.m_id == Move::Endeavor) {
        damage = int(std::max<int64_t>(0, target.GetCurrHp() - attacker.GetCurrHp()));
        return true;
    }
    return false;
}

// ---- Protection by effects on a side of the field
void XwGameEntityUtils::HandleFieldBufferForDamage(XwBullet& bullet, XwCharacterEntity& target, int& damage) {
    if (AbilityOf(bullet.GetOwnerEntity()) == Infiltrator) return;
    const int moveClass = bullet.GetSkillInfo()->m_classType;
    bool softened = false;
    if (moveClass == Class::E_SPECIAL) softened = HasField(target, Field::XwFieldBuffer_LightScreen);
    else if (moveClass == Class::E_PHYSICAL)
        softened = HasField(target, Field::XwFieldBuffer_Reflect) && !bullet.GetInfo()->m_isHitVitalpart;
    if (!softened) return;
    const bool several = XwBattleDataMgr::GetFightingOurList(target.GetBattleIndex()).size() >= 2;
    damage = int(std::nearbyint(several ? float(damage) * 2 / 3 : float(damage) * 0.5f));
}

bool XwGameEntityUtils::HandleFieldBufferForSelf(const XwCharacterBuffer::Info& info,
                                                 const Ref<XwCharacterEntity>& creator, XwCharacterEntity& target) {
    if (!creator || creator->GetBattleIndex() == target.GetBattleIndex()) return false;
    const int type = info.m_buffType;
    const bool ailment = XwCharacterBuffer::IsSuperExceptionBuffer(type);
    if (HasField(target, Field::XwFieldBuffer_Safeguard)) {
        const bool fromYawn = type == Status::Sleep && info.m_actionType == XwCharacterBuffer::TriggedType::E_Yawn;
        return (ailment && !fromYawn) || type == Status::Yawn;
    }
    return ailment && HasField(target, Field::XwFieldBuffer_MistyTerrain) && target.IsInGround();
}

bool XwGameEntityUtils::IsBufferImmuneBuffer(XwCharacterEntity& owner, const XwCharacterBuffer::Info& info,
                                             std::string& key) {
    const bool immune = info.m_buffType == Status::IncreaseDodgeLv && owner.IsExistBuffer(Status::MiracleEye);
    key = immune ? "BATTLE_DLG_BUFFER_27" : "";
    return immune;
}

bool XwGameEntityUtils::IsUseSkillFailInGravity(const XwSkillInfo& move) {
    return !XwFieldBufferMgr::Instance->IsExistBuffer(Field::XwFieldBuffer_Gravity) ||
           !OneOf(move.m_id, Move::Fly, Move::JumpKick, Move::HighJumpKick, Move::Bounce, Move::MagnetRise,
                  Move::SkyDrop, Move::Telekinesis);
}

bool XwGameEntityUtils::IsElementCalcForesightDebuff(int element, XwCharacterEntity& target) {
    return OneOf(element, XwVNElementType::E_NORMAL, XwVNElementType::E_FIGHTING) &&
           target.m_element1 == XwVNElementType::E_GHOST && target.IsExistBuffer(Status::Foresight);
}

bool XwGameEntityUtils::HandleNoPropertySkill(int skillId) {
    return OneOf(skillId, Move::Struggle, Move::NoPropertySkill);
}

// ---- Effects of single moves on their target
static void EatBerryOf(Creature& target, Creature& eater) {
    enum { ADD_HP = 4012, CURE_PARALYSIS, CURE_BURN, CURE_FREEZE, CURE_POISON, CURE_SLEEP, CURE_EVERYTHING };
    const auto berry = target.m_autoUseBerries;
    if (!berry || target.BerriesHaveUsed) return;
    target.BerriesHaveUsed = true;
    if (eater.IsExistBuffer(Status::Embargo) || !berry->m_medicineEffectInfo) return;
    switch (berry->m_medicineEffectInfo->m_effectId) {
        case ADD_HP: AddHp(eater, berry->m_medicineEffectInfo->m_hpCoverVal); break;
        case CURE_PARALYSIS: eater.RemoveBuffer(Status::Paralysis); break;
        case CURE_BURN: eater.RemoveBuffer(Status::Burn); break;
        case CURE_FREEZE: eater.RemoveBuffer(Status::Freeze); break;
        case CURE_POISON: eater.RemoveBuffer(Status::Poison); break;
        case CURE_SLEEP: eater.RemoveBuffer(Status::Sleep); break;
        case CURE_EVERYTHING: eater.RemoveAllExcBuffer(); break;
    }
}

static void Spite(Creature& target) {
    if (target.m_historySkillList.empty()) return;
    const SkillPtr last = target.GetSkillInfoById(target.m_historySkillList.back().UseSkillId);
    if (!last) return;
    last->m_currPPVal = std::max(0, last->m_currPPVal - 4);
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_PP, target.GetId());
}

void XwGameEntityUtils::BeHittedSpeSkillProc(XwBullet& bullet, XwCharacterEntity& target, bool& needAddBuff) {
    const XwSkillInfo& move = *bullet.GetSkillInfo();
    XwCharacterEntity& owner = *bullet.GetOwnerEntity();
    const auto dropShield = [&] {
        XwFieldBufferMgr::Instance->RemoveFieldBuffer(target.GetBattleIndex(), Field::XwFieldBuffer_CraftyShield);
    };
    needAddBuff = true;
    target.RemoveBuffer(Status::MindReader);
    // clang-format off
    switch (move.m_id) {
        case Move::Spite: ::Spite(target); break;
        case Move::Attract:
            if (!owner.IsNullSex() && !target.IsNullSex() && owner.GetGender() != target.GetGender()) break;
            needAddBuff = false;
            Tip("BATTLE_MOVE_IS_IGNORED", owner, move.m_name);
            break;
        case Move::Flatter: needAddBuff = target.CanRise(SpA); break;
        case Move::SmellingSalts:
            target.RemoveBuffer(Status::Paralysis);
            needAddBuff = false;
            break;
        case Move::Feint:
            if (!owner.m_playerEntity->IsWith(*target.m_playerEntity)) {
                target.RemoveBuffer(Status::Protect);
                dropShield();
            }
            break;
        case Move::ShadowForce:
        case Move::PhantomForce: dropShield(); break;
        case Move::Pluck:
        case Move::BugBite:
        case Move::Incinerate: EatBerryOf(target, owner); break;
    }
    // clang-format on
}
