// Whether a move hits a creature, and everything that a hit does to it.
#include "BattleRules.h"
#include "Messenger.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"
#include "item_tables.h"
#include "move_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using MoveMode = XwSkillInfo::MoveMode;
using Move = XwSkillInfo::SkillId;
using Mark = CreatureView::HitMark;
using Gear = XwItem::EquipmentType;
using Field = XwFieldBufferMgr::XwFieldBufferType;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;

// ---- Does the move hit?

bool XwCharacterEntity::IsHaveNotInFieldBuffer() const {
    return IsExistBuffer(Status::Fly) || IsExistBuffer(Status::Dig) || IsExistBuffer(Status::Dive) ||
           IsExistBuffer(Status::ShadowForce);
}

// Whether a move reaches a creature that may be in the air, underground or the like: 0 no, 1 yes, 2 with double power.
static int ReachOutside(const Creature& who, int move) {
    if (who.IsExistBuffer(Status::Fly)) {
        if (OneOf(move, Move::Gust, Move::Twister)) return 2;
        return OneOf(move, Move::Thunder, Move::SonicBoom, Move::SkyUppercut, Move::SmackDown, Move::Hurricane);
    }
    if (who.IsExistBuffer(Status::Dig))
        return OneOf(move, Move::Earthquake, Move::Magnitude) ? 2 : move == Move::SonicBoom;
    if (who.IsExistBuffer(Status::Dive)) return OneOf(move, Move::Surf, Move::Whirlpool) ? 2 : 0;
    return who.IsExistBuffer(Status::ShadowForce) ? 0 : 1;
}

// Returns whether Mat Block protects the side of the main target or its teammate's from moves that do damage.
static bool IsBehindMat(const Creature& attacker) {
    const Ref<Creature> target = attacker.m_targetList.First();
    if (!target) return false;
    const auto isProtected = [](const Ref<XwBattlePlayerEntity>& side) {
        return side && XwFieldBufferMgr::Instance->IsFindBuffer(side->m_battleIndex, Field::XwFieldBuffer_MatBlock);
    };
    return isProtected(target->m_playerEntity) || isProtected(target->m_playerEntity->m_teamMatePlayerEntity);
}

bool XwCharacterEntity::GetBulletCanHitMe(XwBullet::Info& bullet) {
    if (IsDead()) return false;
    Creature& attacker = *bullet.m_owner;
    const XwSkillInfo& move = *bullet.m_bulletSkillInfo;
    const bool isStatus = move.m_classType == STATUS, isKnockOut = move.HasMode(MoveMode::E_ONE_HIT_KILL);
    const int reach = ReachOutside(*this, move.m_id);

    const bool isSure = bullet.m_hitRate == 0 && isStatus;
    float chance = isSure ? 1 : bullet.m_hitRate;
    if (isStatus && GetCharacteristicId(attacker) == WonderSkin) {
        Tip("BATTLE_ODD_SKIN", *this);
        chance *= 0.5f;
    }
    // The chance of a one-hit knockout depends on the levels alone. Only against a higher level, where that chance is
    // 0, can the rules below still make the hit certain.
    bool hit = false;
    if (!isKnockOut) {
        if (!isSure && attacker.GetCharacteristicId() != KeenEye) {
            const bool isSeen = IsExistBuffer(Status::Foresight) || IsExistBuffer(Status::MiracleEye);
            int evasion = move.m_id == Move::SacredSword ? 0 : m_evasionLevelValue;
            if (isSeen) evasion = std::min(evasion, 0);
            chance = chance * XwGameUtils::Accuracy(float(attacker.m_accuracyLevelValue), float(evasion)) -
                     GetDodge(attacker) - GetRates().m_dodge;
        }
        hit = Chance(chance);
    } else if (attacker.GetLv() >= GetLv()) return reach > 0 && Chance(float(attacker.GetLv() - GetLv() + 30) * 0.01f);

    if (XwGameEntityUtils::HandleNoPropertySkill(move.m_id) || move.HasMode(MoveMode::E_MUST_HIT)) hit = true;
    const bool isSmall = IsExistBuffer(Status::Minimize);
    if (isSmall && move.m_id == Move::FlyingPress) hit = true;
    if (IsHaveNotInFieldBuffer()) {
        hit = reach > 0;
        if (reach == 2) bullet.m_skillPower *= 2;
    }
    const auto aimed = FindBuffer(Status::MindReader);
    if ((aimed && aimed->m_creator == &attacker) || (isSmall && XwSkillInfo::IsCrushSkill(move.m_id)) ||
        GetCharacteristicId() == NoGuard || attacker.GetCharacteristicId() == NoGuard ||
        OneOf(move.m_id, Move::ThousandArrows, Move::ChipAway))
        hit = true;
    return hit && !((!isStatus || isKnockOut) && IsBehindMat(attacker));
}

bool XwCharacterEntity::IsInGround(const Ref<Creature>& attacker) const {
    const auto item = [&](int id) { return IsExistEquipmentItem(true) && m_equipmentItemInfo->m_id == id; };
    if (IsExistBuffer(Status::SmackDown) || IsExistBuffer(Status::Ingrain) || item(XwItem::ID::E_BLACK_IRON_BALL) ||
        XwFieldBufferMgr::Instance->IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_Gravity))
        return true;
    const bool floats =
        GetCharacteristicId() == Levitate && !XwCharacteristicMgr::IsIgnoreBeHitterCharacteristic(attacker);
    return !floats && !IsContainElementType(E_FLYING) && !IsExistBuffer(Status::Telekinesis) &&
           !IsExistBuffer(Status::MagnetRise) && !IsExistBuffer(Status::Fly) && !item(XwItem::ID::E_AIR_BALLON);
}

// ---- A hit arrives

// Returns whether a status makes the creature immune to attacks of this element.
static bool IsAvoided(const Creature& who, int element) {
    return element >= E_NORMAL && element <= E_FAIRY &&
           who.IsExistBuffer(Status::FATE_FIGHT_AVOID_NORMAL_ATTACK + element);
}

static bool IsImmuneToMove(const Creature& who, int move) {
    if (move == Move::ThunderWave) return who.IsContainElementType(E_GROUND);
    return OneOf(move, Move::PoisonPowder, Move::SleepPowder, Move::StunSpore, Move::Spore, Move::LeechSeed) &&
           who.IsContainElementType(E_GRASS);
}

void XwCharacterEntity::BeHittedProc(XwBullet& bullet) {
    XwBullet::Info& hit = *bullet.GetInfo();
    if (hit.m_targetEntity != this || m_battleState == XwEntityBattleState::E_DEAD) return;
    if (IsExistBuffer(Status::E_INVINSIBLE)) return;
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    if (IsAvoided(*this, move.m_elementType)) {
        TipAt(*this, "BATTLE_USELESS_AGAINST");
        return;
    }
    if (OneOf(move.m_id, Move::Scald, Move::SteamEruption)) RemoveBuffer(Status::Freeze);
    if (hit.m_isEffectOnly) BeHittedByStatus(bullet);
    else BeHittedByAttack(bullet);
}

// Also tells why a creature in the air or underground can't be hit, since its figure stays in its place.
static void TellMiss(Creature& who, const XwBullet::Info& hit) {
    TipAt(who, "BATTLE_MISSED");
    if (!ReachOutside(who, hit.m_bulletSkillInfo->m_id)) TipAt(who, "BATTLE_OUT_OF_REACH");
}

void XwCharacterEntity::BeHittedByStatus(XwBullet& bullet) {
    if (!bullet.GetInfo()->m_isHit) return TellMiss(*this, *bullet.GetInfo());
    if (XwCharacteristicMgr::DoDebuffHitCharacteristicProc(bullet, *this)) {
        m_behitMiss = false;
        return;
    }
    m_view->HandleBeHitEffect(bullet);
    BeHitAddBuffer(bullet, 0);
}

void XwCharacterEntity::BeMissed(XwBullet& bullet) {
    XwBullet::Info& hit = *bullet.GetInfo();
    hit.m_isMiss = m_behitMiss = true;
    hit.m_bulletSkillInfo->HandleContinusSkillFaild();
    TellMiss(*this, hit);
    m_view->ShowHitMark(Mark::MISSED);
    if (hit.m_owner && !hit.m_owner->m_historySkillList.empty()) hit.m_owner->m_historySkillList.back().IsFaild = true;
    XwCharacteristicMgr::DoBeHittedMissCharacteristicProc(bullet, *this);
}

void XwCharacterEntity::BeHittedByAttack(XwBullet& bullet) {
    XwBullet::Info& hit = *bullet.GetInfo();
    XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const float factor = XwVNElementCntx::GetElementFactor(hit.m_owner, move, *this);
    if (move.m_id == Move::TripleKick && hit.m_guid == m_behitBulletGuid && m_behitMiss) return;  // other kicks fail
    m_behitBulletGuid = hit.m_guid;
    if (!hit.m_isHit) return BeMissed(bullet);
    m_behitMiss = false;
    if (XwCharacteristicMgr::DoBeHitCharacteristicProc(bullet, *this)) return;

    bool mayAddStatuses = true;
    m_view->HandleBeHitEffect(bullet);
    XwGameEntityUtils::BeHittedSpeSkillProc(bullet, *this, mayAddStatuses);
    if (BeHitElementType(factor, bullet)) return m_view->ShowHitMark(Mark::NO_EFFECT);

    const float damage = BeHitted(bullet);
    if (damage > 0) {
        m_view->ShowHitMark(factor > 0 && factor < 1    ? Mark::WEAK
                            : factor >= 1 && factor < 2 ? Mark::NORMAL
                                                        : Mark::STRONG);
        m_view->ShowHpChange(-int64_t(damage));
        BeHittedEquipmentProc(bullet, *this, damage);
        XwCharacteristicMgr::DoBeHurtCharacteristicProc(bullet, *this, damage, factor);
        m_playerEntity->DoFlameBurstProc(move.m_id);
        for (const auto& status : Refs<XwCharacterBuffer>(m_buffList))
            if (status) status->DoBufferActionBeHited(bullet);
    } else if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(move.m_id); row && row->m_power > 0)
        m_view->ShowHitMark(Mark::NO_EFFECT);

    DoHurtAndEscapeSkillEvent(move);
    bullet.BulletDamgeResult(damage);
    bullet.BulletDoThorns(damage);
    if (!hit.m_buffInfoList.empty()) {
        if (IsHaveSubstitute() && bullet.GetOwnerEntityCharacteristic() != Infiltrator)
            TipAt(*this, "BATTLE_DOLL_KEEPS_IT_CLEAN");
        else if (mayAddStatuses) BeHitAddBuffer(bullet, damage);
    }
    if (hit.m_isShake)
        Messenger::Broadcast(XwMacro::CST_BATTLE_SHAKE_SCREEN_BY_TIME, hit.m_shakeTime, hit.m_shakeDelay,
                             hit.m_shakePos);
}

bool XwCharacterEntity::IsGuardedFrom(const XwSkillInfo& move) const {
    return IsExistBuffer(Status::Protect) && !XwSkillInfo::IsNotProtectByProtectSkill(move.m_id) &&
           !(Count(Move::KingShield) && move.m_classType == STATUS);
}

bool XwCharacterEntity::HasCordAgainstConfusion() const {
    return IsExistBuffer(Status::Confused) && GetEquipmentType() == Gear::E_FOCUS_BAND;
}

// Returns whether the substitute takes the hit.
static bool IsBehindDoll(const Creature& who, const XwBullet& bullet) {
    const XwSkillInfo& move = *bullet.GetSkillInfo();
    return who.IsHaveSubstitute() && bullet.GetOwnerEntityCharacteristic() != Infiltrator &&
           !XwSkillInfo::IsCanIgnoreSubstitute(move.m_id) && !move.HasMode(MoveMode::E_SOUND);
}

// Returns true if the move has no effect on this creature.
bool XwCharacterEntity::BeHitElementType(float factor, XwBullet& bullet) {
    XwSkillInfo& move = *bullet.GetSkillInfo();
    if (IsImmuneToMove(*this, move.m_id)) return TipAt(*this, "BATTLE_USELESS_AGAINST");
    if (move.m_id == Move::LeechSeed && IsExistBuffer(Status::LeechSeed)) return TipAt(*this, "BATTLE_NOTHING_HAPPENS");
    if (factor != 0 || move.m_classType == STATUS || move.m_id == Move::Bide) {
        if (move.m_skillPower <= 0 || IsGuardedFrom(move) || IsBehindDoll(*this, bullet)) return false;
        if (bullet.GetInfo()->m_owner == this && HasCordAgainstConfusion()) return false;
        if (factor <= 0.25f) TipAt(*this, "BATTLE_HARDLY_FELT");
        if (factor > 1) TipAt(*this, "BATTLE_SORE_SPOT");
        m_view->PlayHitSound(factor);
        if (bullet.GetInfo()->m_isHitVitalpart) TipAt(*this, "BATTLE_CRITICAL_HIT");
        return false;
    }
    if (move.m_elementType == E_GROUND && IsContainElementType(E_FLYING) && IsInGround()) return false;
    TipAt(*this, "BATTLE_USELESS_AGAINST");
    bullet.BulletDoThorns(0);  // a failed jump kick hurts its user
    move.HandleContinusSkillFaild();
    return true;
}

// ---- Damage

// One-hit knockout moves. Returns the damage, or nullopt if an item has prevented the hit.
std::optional<float> XwCharacterEntity::TakeKnockOut(XwBullet& bullet, float damage) {
    const int kind = GetEquipmentType();
    if (OneOf(kind, Gear::E_WARNING_BLADE, Gear::E_CLOAK_CLOCK)) {
        TipAt(*this, kind == Gear::E_WARNING_BLADE ? "BATTLE_BLADE_WARNS" : "BATTLE_CLOAK_DODGES");
        return {};
    }
    if (GetCharacteristicId(bullet.GetOwnerEntity()) == BraveShield) {
        TipAt(*this, "BATTLE_NOT_IN_ONE_BLOW");
        return 0.0f;
    }
    if (IsExistBuffer(Status::Protect)) {
        TipAt(*this, "BATTLE_GUARDS_ITSELF");
        return 0.0f;
    }
    if (IsBehindDoll(*this, bullet)) {
        TipAt(*this, "BATTLE_DOLL_TAKES_IT");
        m_substituteHp = 0;
        return damage;
    }
    const bool endures = IsExistBuffer(Status::Endure);
    const int64_t loss = GetCurrHp() - endures;
    SetCurrHp(endures, {.updateView = false, .checkDead = false});
    return float(loss);
}

float XwCharacterEntity::BeHitted(XwBullet& bullet) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    Creature& attacker = *hit.m_owner;
    if (&attacker == this && HasCordAgainstConfusion()) {
        TipAt(*this, "BATTLE_CORD_CLEARS");
        return 0;
    }
    float damage = DecCurrHp(bullet);
    if (move.HasMode(MoveMode::E_ONE_HIT_KILL)) {
        const auto taken = TakeKnockOut(bullet, damage);
        if (!taken) return 0;
        damage = *taken;
    }
    m_injuryList.push_back(
        {attacker.m_cardInfo->id, attacker, XwBattleDataMgr::now.m_staTurnCount, move.m_classType, move.m_id, damage});
    if (!m_playerEntity->IsWith(*attacker.m_playerEntity) || &attacker == this) m_isAssuranceEffective = true;
    attacker.m_reActDamages = int(std::nearbyint(damage));
    attacker.m_damageStatistics += attacker.m_reActDamages;

    if (!IsDead()) {
        if (IsAutoAddHpBerries()) BerriesAutoAddHp();
        if (IsIdle() || m_battleState == XwEntityBattleState::E_BE_HITTED) m_stateMachine.ChangeState(&s_beHitted);
        return damage;
    }
    BeKnockedOut(attacker, move, damage);
    ChangeToDeadState();
    return damage;
}

// Effects on the attacker that has defeated this creature.
void XwCharacterEntity::BeKnockedOut(Creature& attacker, const XwSkillInfo& move, float damage) {
    if (IsExistBuffer(Status::DestinyBond)) {
        attacker.m_view->ShowHpChange(-attacker.GetCurrHp());
        attacker.SetCurrHp(0);
    }
    if (const SkillPtr used = IsExistBuffer(Status::Grudge) ? attacker.GetSkillInfoById(move.m_id) : nullptr) {
        used->m_currPPVal = std::max(0, used->m_currPPVal - 4);
        Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, attacker);
    }
    const int ability = attacker.GetCharacteristicId();
    if (ability == MoreBrave && attacker.Count(MoreBrave) < BRAVE_REWARDS) {
        ++attacker.Count(MoreBrave);
        Row([&] {
            if (attacker.IsDead()) return;
            HealAndReport(attacker, Arg(MoreBrave, 0) * float(attacker.GetDefaultHp()), "BATTLE_STANDS_UP_FOR_OTHERS");
        });
    }
    if (GetCharacteristicId() == LastBlow && damage > 0) {
        AddHp(attacker, -damage);
        Tip("BATTLE_DRAGGED_ALONG", attacker, XwGameUtils::ToInt(damage));
    }
    if (move.m_id == Move::FellStinger) Raise(attacker, Atk, 3);
    if (ability == UltimalSwallow) {
        Raise(attacker, Atk);
        Raise(attacker, SpA);
    }
}

void XwCharacterEntity::BeHitByThorns(float share) { DecCurrHpByPercent(share); }

// ---- Statuses that come with the move

void XwCharacterEntity::BeHitAddBuffer(XwBullet& bullet, float damage) {
    const XwBullet::Info& hit = *bullet.GetInfo();
    const XwSkillInfo& move = *hit.m_bulletSkillInfo;
    const Ref<Creature>& attacker = hit.m_owner;
    const int attackerAbility = bullet.GetOwnerEntityCharacteristic();
    rec::List<XwCharacterProfBuffInfo> list = hit.m_buffInfoList;
    if (IsHaveSubstitute() && attackerAbility != Infiltrator && !move.HasMode(MoveMode::E_SOUND)) {
        Tip("BATTLE_DOLL_KEEPS_IT_CLEAN", *this);
        return;
    }
    // Statuses for the attacker are added separately, and only if the hit did damage.
    rec::List<XwCharacterProfBuffInfo> own;
    const auto isOwn = [](const auto& record) {
        return record.m_targetType == XwCharacterBuffer::TargetType::E_TO_MYSELF;
    };
    std::ranges::copy_if(list, std::back_inserter(own), isOwn);
    std::erase_if(list, isOwn);
    if (damage > 0 && attacker) attacker->AddBufferList(own, attacker, 0);
    if (IsDead() || list.empty()) return;

    const auto carries = [&](auto... types) {
        return std::ranges::any_of(list, [&](const auto& record) { return OneOf(record.m_buffType, types...); });
    };
    if (GetCharacteristicId() == SleeplessPerson && carries(Status::Sleep, Status::Yawn)) {
        Tip("BATTLE_NEVER_SLEEPS", *this);
        if (attacker && attackerAbility != SleeplessPerson) attacker->AddBufferList(list, *this, 0);
        return;
    }
    if (move.m_skillPower > 0 && attackerAbility == PowerBurst) return;
    if (IsGuardedFrom(move)) return;
    if (!IsExistBuffer(Status::Protect)) {
        if (XwFieldBufferMgr::Instance->IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_Mist)) {
            bool isKept = false;
            std::erase_if(list, [&](const auto& record) {
                const bool lowers = XwCharacterBuffer::IsDescreaseAbilityLvBuffer(record.m_buffType);
                isKept |= lowers && record.m_hitRate >= record.m_rate;
                return lowers;
            });
            if (isKept) TipAt(*this, "BATTLE_MIST_KEEPS_IT_UP");
        }
        if (attacker && IsExistBuffer(Status::MagicCoat) && XwSkillInfo::CanReboundByMagicCoat(move.m_id))
            return attacker->AddBufferList(list, *this, 0);
    }
    AddBufferList(list, attacker, XwGameUtils::ToInt(move.m_skillPower));
}

// Moves that drive their target off the field.
void XwCharacterEntity::DoHurtAndEscapeSkillEvent(const XwSkillInfo& move) {
    if (IsDead() || !XwSkillInfo::IsHurtAndEscapeSkill(move.m_id) || IsExistBuffer(Status::Ingrain)) return;
    const int ability = GetCharacteristicId();
    if (ability == Soundproof && move.HasMode(MoveMode::E_SOUND)) return;
    if (ability == SuctionCups) TipAt(*this, "BATTLE_STICKS_TO_GROUND");
    else if (XwBattleDataMgr::IsMultySide()) {
        if (!IsExistBuffer(Status::MagicCoat)) Messenger::Broadcast(XwMacro::E_REAL_PVP_FORCE_CHANGE_VN, *this);
    } else if (XwBattleDataMgr::IsImmuneSkill(move.m_id, m_eCamp))
        Tip("BATTLE_MOVE_USELESS_AGAINST", *this, move.m_name);
    else XwBattleDataMgr::ForceToChangeVN(m_eCamp, move.m_id);
}
