#include "XwCommonRangeEntity.h"

#include "BattleRules.h"
#include "XwAttackCntx.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"

XW_COMPONENT(XwCommonRangeEntity)

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Gear = XwItem::EquipmentType;
using Move = XwSkillInfo::SkillId;
using MoveMode = XwSkillInfo::MoveMode;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;

void XwCommonRangeEntity::ActiveSkillStateEnter() {
    XwCharacterEntity::ActiveSkillStateEnter();
    switch (m_currUseSkillInfo->m_eEffectType) {
        case XwSkillInfo::EffectType::E_BUFF:
        case XwSkillInfo::EffectType::E_DEBUFF: StartRoutine(&XwCommonRangeEntity::DoActiveSkillBuff); break;
        case XwSkillInfo::EffectType::E_HEALING: StartRoutine(&XwCommonRangeEntity::DoActiveSkillHealing); break;
        default: StartRoutine(&XwCommonRangeEntity::DoActiveSkillAttack);
    }
}

void XwCommonRangeEntity::ActiveSkillStateExit() {
    StopRoutine(&XwCommonRangeEntity::DoActiveSkillAttack);
    StopRoutine(&XwCommonRangeEntity::DoActiveSkillBuff);
    StopRoutine(&XwCommonRangeEntity::DoActiveSkillHealing);
    XwCharacterEntity::ActiveSkillStateExit();
}

// Makes the copy of the move that this use may change.
XwSkillInfo& XwCommonRangeEntity::CopyMove() {
    m_currSkillClone = m_currUseSkillInfo->SkillRealClone();
    m_currSkillClone->SetOwner(*this);
    int& element = m_currSkillClone->m_elementType;
    if (XwBattleDataMgr::now.m_isUseIonDeluge && element == E_NORMAL) element = E_ELECTRIC;
    if (IsExistBuffer(Status::Electrify)) element = E_ELECTRIC;
    return *m_currSkillClone;
}

// The random numbers for the statuses of a move are drawn when it starts, whether it will hit or not.
static float Roll() { return float(XwGameUtils::RandomRange(0, 100)) * 0.01f; }
void XwCommonRangeEntity::RollStatuses(rec::List<XwCharacterProfBuffInfo>& list) {
    for (auto& record : list) record.m_rate = Roll();
}

static bool IsGoingOn(const Creature& who, int move, int status) {
    const auto going = who.FindBuffer(status);
    return going && going->m_info.m_skillId == move;
}

// ---- Attacks. After a short preparation the whole attack is decided at once; the hits arrive a second later.

Routine XwCommonRangeEntity::DoActiveSkillAttack() {
    const bool isAimed = XwBattleDataMgr::IsMultySide() && m_targetList.size() == 1;
    co_await Seconds(isAimed ? 0.5f : 0.7f);
    if (isAimed && m_targetList[0]) m_view->TurnEffects(*m_targetList[0]);
    m_view->PlayClip("release");
    co_await Seconds(0.4f);
    if (!m_currUseSkillInfo) co_return EnterIdle();  // the turn has ended meanwhile

    XwSkillInfo& copy = CopyMove();
    XwCharacteristicMgr::PreRealAttackCharacteristicProc(copy, *this);
    if (OneOf(copy.m_id, Move::OminousWind, Move::SilverWind)) {
        const float together = Roll();
        for (auto& record : copy.m_buffInfoList) record.m_rate = together;
    } else RollStatuses(copy.m_buffInfoList);
    // Moves that continue by themselves were paid for when they began. Every client must treat them like that, no
    // matter which one has chosen the move.
    if ((XwSkillInfo::IsContinuousSkill(copy.m_id) && IsExistBuffer(Status::ContinuousSkill)) ||
        IsGoingOn(*this, copy.m_id, Status::ContinuousSkill) || IsGoingOn(*this, copy.m_id, Status::Bide))
        m_currUseSkillInfo->m_noComsumePPValue = true;
    Count(Move::EchoedVoice) = copy.m_id == Move::EchoedVoice ? Count(Move::EchoedVoice) + 1 : 0;

    const bool isCharging = copy.HasMode(MoveMode::E_FOCUS_ENERGY_ATK),
               wasCharged = IsExistBuffer(Status::EnergyCharge);
    const bool attacks = PreRealAttack(copy);
    m_view->PlayMoveSound(attacks ? copy.m_inActionSoundInfo : copy.m_preActionSoundInfo);
    // Moves that take two turns are paid for in the first.
    const bool pays = !isCharging || IsExistBuffer(Status::EnergyCharge) || (attacks && !wasCharged);
    if (pays) m_currUseSkillInfo->ConsumePP(*this, m_targetList);

    m_lastBullet = nullptr;
    m_openBullets = 0;
    if (attacks) {
        DoBulletProc(copy);
        Row([&] { DoLaunchAbilities(copy); });
    } else if (isCharging || copy.m_id == Move::Bide) SkillShowTips(copy);
    if (m_openBullets > 0) co_return;  // the last bullet will call ASAttackFinished
    if (!copy.m_effectInfoList.empty()) co_await Seconds(2);
    co_await NextFrame();
    ASAttackFinished();
}

// Returns false if there is no attack in this turn, because a status prevents it or the move is only being prepared.
bool XwCommonRangeEntity::PreRealAttack(XwSkillInfo& copy) {
    const auto sinceLastTurn = [&](int type) {
        const auto status = FindBuffer(type);
        return status && status->m_turnCount == 2 ? status : nullptr;
    };
    if (const auto blind = sinceLastTurn(Status::Blind); blind && copy.m_skillPower > 0 && Chance(blind->m_buffValue))
        return !Tip("BATTLE_DLG_BLIND", *this);
    if (sinceLastTurn(Status::ShakeStun)) return !Tip("BATTLE_DLG_SHAKE_STUN", *this);
    if (OneOf(copy.m_id, Move::FutureSight, Move::DoomDesire)) {
        StoreAttack(copy);
        return false;
    }
    if (copy.HasMode(MoveMode::E_FOCUS_ENERGY_ATK) && !CanFireNow(copy)) {
        Prepare(copy);
        return false;
    }
    if (copy.m_id == Move::Bide) {
        const auto patience = FindBuffer(Status::Bide);
        if (!patience) {
            Prepare(copy);
            return false;
        }
        if (patience->m_oldTurn + 1 == XwBattleDataMgr::now.m_staTurnCount) {
            m_view->ShowMoveEffects(true);
            return !TipAt(*this, "BATTLE_BEARS_IT");
        }
        AimAtLastAttacker(patience->m_oldTurn + 1);
    }
    m_view->ShowMoveEffects(false);
    m_view->PlayClip(copy.m_animName);
    if (copy.HasMode(MoveMode::E_FOCUS_ENERGY_ATK)) {
        for (const int type : {Status::EnergyCharge, Status::Dig, Status::Dive, Status::Fly, Status::ShadowForce})
            RemoveBuffer(type);
        return true;
    }
    if (copy.m_id == Move::Rest) RemoveAllExcBuffer();
    if (copy.m_id != Move::Bide && SkillNeedAddBufferToSelf(copy)) {
        WeatherMgr::Instance->WeatherAffectToSelfBuffer(copy);
        AddBufferList(copy.m_buffInfoList, *this, 0);
    }
    return true;
}

bool XwCommonRangeEntity::CanFireNow(const XwSkillInfo& move) {
    if (IsExistBuffer(Status::EnergyCharge)) return true;
    if (OneOf(move.m_id, Move::SolarBeam, Move::SolarBlade) && WeatherNow() == BWExtremelyHarshSunlight) return true;
    if (GetCharacteristicId() == Photosynthesis && Sunny()) return Tip("BATTLE_SUN_MAKES_IT_READY", *this);
    return WeatherMgr::Instance->WeatherAffectFocusEnegrySkill(move);
}

void XwCommonRangeEntity::Prepare(XwSkillInfo& copy) {
    m_view->ShowMoveEffects(true);
    m_view->PlayClip(copy.m_preAnimName.empty() ? copy.m_animName : copy.m_preAnimName);
    AddBufferList(copy.m_buffInfoList, *this, 0);
}

// Stores the attack on the user's own side. Some turns later it hits the opponent that is on the field then.
void XwCommonRangeEntity::StoreAttack(XwSkillInfo& copy) {
    const Ref<Creature> target = m_targetList.First();
    m_currUseSkillInfo->ConsumePP(*this, m_targetList);
    if (target && target->IsExistBuffer(Status::Protect)) return void(Tip("BATTLE_GUARD_KEEPS_OUT"));
    if (copy.m_bulletList.empty()) return;
    const auto hit = std::make_shared<XwBullet::Info>();
    hit->SetInfo(copy.m_bulletList.front(), m_currSkillClone, *this);
    hit->m_damage = float(GetCurrDamage(hit->m_isPhysical, false, target && IgnoresStagesOf(*target)));
    hit->m_isHit = target && target->GetBulletCanHitMe(*hit);
    if (hit->m_isHit) hit->m_finalDamage = CalcDamage(*hit, *target);
    hit->m_guid = m_bulletGuid;
    m_playerEntity->AddBufferList(copy.m_buffInfoList, *this, *this, hit);
    TipAt(*this, "BATTLE_MOVE_ON_ITS_WAY", copy.m_name);
}

// At the end of Bide, the creature hits back at its last attacker in the turn after Bide began (`turn`), or else in the
// turn before that.
void XwCommonRangeEntity::AimAtLastAttacker(int turn) {
    for (const int round : {turn, turn - 1})
        for (auto injury = m_injuryList.rbegin(); injury != m_injuryList.rend(); ++injury)
            if (injury->Round == round && injury->m_attacker) return SetTargetList({injury->m_attacker});
}

bool XwCommonRangeEntity::SkillNeedAddBufferToSelf(const XwSkillInfo& move) const {
    if (IsExistBuffer(Status::ContinuousSkill) &&
        OneOf(move.m_id, Move::PetalDance, Move::Thrash, Move::Outrage, Move::HyperBeam, Move::Rollout, Move::BlastBurn,
              Move::HydroCannon))
        return false;
    return !move.HasMode(MoveMode::E_STAY_STRAIT);
}

void XwCommonRangeEntity::SkillShowTips(const XwSkillInfo& move) {
    const auto line = [](int id) -> const char* {
        switch (id) {
            case Move::SkullBash: return "BATTLE_PULLS_IN_ITS_HEAD";
            case Move::SolarBeam: return "BATTLE_GATHERS_SUN";
            case Move::RazorWind: return "BATTLE_GATHERS_WIND";
            case Move::Fly: return "BATTLE_FLIES_UP";
            case Move::Dig: return "BATTLE_DIGS_ITSELF_IN";
            case Move::SkyAttack: return "BATTLE_GLOWS_HIGH_UP";
            case Move::Dive: return "BATTLE_DIVES";
            default: return nullptr;
        }
    }(move.m_id);
    if (line) TipAt(*this, line);
}

// ---- The end of an attack

void XwCommonRangeEntity::ASBulletDestroyCallBack(XwBullet& bullet) {
    if (bullet.GetInfo()->m_guid == m_bulletGuid && --m_openBullets == 0) ASAttackFinished();
}

void XwCommonRangeEntity::ASAttackFinished() {
    if (!m_currUseSkillInfo || m_battleState != XwEntityBattleState::E_NORMAL_SKILL_ATTACK) return;  // already over
    const int id = m_currUseSkillInfo->m_id;
    if (id == Move::Memento) SetCurrHp(0);
    if (id == Move::Memento && IsDead()) return;  // it may have been revived
    m_view->HideMoveEffects();
    if (m_lastBullet && !m_lastBullet->m_isMiss && !IsDead() && !XwBattleDataMgr::IsRealPvp()) {
        const Ref<Creature>& aimed = m_lastBullet->m_orgTargetEntity;
        const bool isSentBack =
            m_lastBullet->m_targetEntity == this || (aimed && aimed->IsExistBuffer(Status::MagicCoat));
        if (OneOf(id, Move::U_turn, Move::VoltSwitch) || (id == Move::PartingShot && !isSentBack))
            XwBattleDataMgr::AutoChangeCharacterBySkill(m_eCamp, *this);
        else if (id == Move::PartingShot && aimed) XwBattleDataMgr::AutoChangeCharacterBySkill(aimed->m_eCamp, *aimed);
    }
    EnterIdle();
}
