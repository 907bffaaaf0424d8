// Decides an attack: the number of rounds, and for each target and bullet entry of the move whether it hits and what it
// does. Random numbers are drawn in the order of the code.
#include "BattleRules.h"
#include "XwAttackCntx.h"
#include "XwBattlePlayerEntity.h"
#include "XwCommonRangeEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "XwUtils.h"
#include "item_tables.h"
#include "species_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Gear = XwItem::EquipmentType;
using Move = XwSkillInfo::SkillId;

static constexpr float ABOVE_ANY_CHANCE = 999;  // higher than any probability
static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;

// Soul Metronome: a move becomes stronger each time it is used again.
void XwCommonRangeEntity::DoSoulMetronome(XwSkillInfo& copy) {
    if (GetEquipmentType() != Gear::E_SOUL_METRONOME) return;
    const size_t tried = m_historySkillList.size();
    if (tried < 2 || m_historySkillList[tried - 2].UseSkillId != copy.m_id || copy.m_skillPower <= 0) {
        Count(Gear::E_SOUL_METRONOME) = 0;
        return;
    }
    TipAt(*this, "BATTLE_KEEPS_THE_BEAT");
    copy.m_skillPower += float(XwGameUtils::ToInt(copy.m_skillPower * float(++Count(Gear::E_SOUL_METRONOME)) *
                                                  m_equipmentItemInfo->m_equipEffectInfo->m_skillIncreaseCoe));
}

bool XwCommonRangeEntity::IgnoresStagesOf(const Creature& target) const {
    return target.GetCharacteristicId() == Unaware && !XwCharacteristicMgr::IsUserExistMoldBreakerType(*this);
}

float XwCommonRangeEntity::CalcDamage(XwBullet::Info& hit, Creature& target) {
    XwAttackCntx cntx = XwAttackCntx::Create(hit, target);
    return XwBattleDataMgr::CalcDamage(cntx, hit.m_tipStr);
}

// E_GRAVITY_UP adds up the damage of the first hits of several attacks. Once in a battle, each hit of the last attack
// then deals the sum in addition.
void XwCommonRangeEntity::DoGravity(XwBullet::Info& hit, Gravity& state) {
    if (GetEquipmentType() != Gear::E_GRAVITY_UP || hit.m_finalDamage <= 0) return;
    if (!m_haveReleasedGravityUp && !std::exchange(state.counted, true)) {
        m_gravityUpDmg += hit.m_finalDamage;
        state.released = m_haveReleasedGravityUp = ++Count(Gear::E_GRAVITY_UP) == XwGameUtils::ToInt(EquipmentPara(0));
    }
    if (!state.released) return;
    hit.m_finalDamage += m_gravityUpDmg;
    TipAt(*this, "BATTLE_LETS_IT_ALL_OUT");
}

bool XwCommonRangeEntity::IsCritical(const Creature& target, int moveId, int stage) {
    bool isCritical = XwGameUtils::IsHitVitalpart(stage, m_cardInfo.get());
    if (OneOf(moveId, Move::StormThrow, Move::FrostBreath)) isCritical = true;
    if (XwFieldBufferMgr::Instance->IsFindBuffer(target.GetBattleIndex(), Field::XwFieldBuffer_LuckyChant))
        isCritical = false;
    if (GetCharacteristicId() == Merciless && target.IsExistBuffer(Status::Poison)) isCritical = true;
    return isCritical && !OneOf(target.GetCharacteristicId(*this), BattleArmor, ShellArmor);
}

void XwCommonRangeEntity::DoBulletProc(XwSkillInfo& copy) {
    static int64_t s_launches = 0;
    if (m_targetList.empty()) return;
    const int ownStrength = m_currPhysicalDamage;  // FoulPlay replaces it by the target's
    const int criticalStage = XwGameEntityUtils::GetHitVitalpartLevel(*this, copy);
    m_bulletGuid = ++s_launches;
    WeatherMgr::Instance->WeatherAffectToAttackSkill(copy);
    HandleSpeSkill(copy);
    if (copy.m_id == Move::Curse && !IsContainElementType(E_GHOST)) copy.m_bulletList.clear();

    Rounds rounds;
    float strength = 1;
    Row([&] { rounds = GetRounds(copy); });
    Row([&] { strength = GetStrengthFactor(copy); });
    DoSoulMetronome(copy);
    float power = copy.m_skillPower;
    Gravity gravity;
    const Creatures targets = m_targetList;
    // In fights of several players, someone else may have defeated them earlier in this turn.
    if (std::ranges::all_of(targets, [](const auto& who) { return !who || who->IsDead(); }))
        Tip("BATTLE_MOVE_FINDS_NOBODY");
    for (int round = 0; round < rounds.count; ++round) {
        if (round > 0) power *= rounds.secondPower;
        bool hasHit = false;
        for (size_t entry = 0; entry < copy.m_bulletList.size(); ++entry)
            for (size_t place = 0; place < targets.size(); ++place) {
                if (!targets[place] || targets[place]->IsDead()) continue;
                Creature& target = *targets[place];
                const auto hit = std::make_shared<XwBullet::Info>();
                copy.TargetAffectSkill(target, power, *this);
                hit->SetInfo(copy.m_bulletList[entry], m_currSkillClone, *this);
                hit->m_hitRate *= rounds.hitFactor;
                hit->SetTargetEntity(target);
                if (copy.m_classType == STATUS && target.GetCharacteristicId(*this) == MagicBounce) {
                    hit->ChangeTargetEntity(*this);
                    TipAt(target, "BATTLE_BOUNCES_IT_BACK");
                }
                hit->m_isHitVitalpart = IsCritical(target, copy.m_id, criticalStage);
                hit->m_isFirstOne = entry == 0;
                hit->m_damage =
                    float(GetCurrDamage(hit->m_isPhysical, hit->m_isHitVitalpart, IgnoresStagesOf(target))) * strength;
                hit->m_isHit = DoesHit(*hit, target, int(entry));
                if (hit->m_isHit) {
                    hasHit = true;
                    hit->m_finalDamage = CalcDamage(*hit, target) * (round > 0 ? rounds.secondDamage : 1);
                    DoGravity(*hit, gravity);
                }
                RollStatuses(hit->m_buffInfoList);
                if (GetCharacteristicId() == SheerForce ||
                    (copy.m_maxBuffTarget > 0 && int(place) >= copy.m_maxBuffTarget))
                    for (auto& record : hit->m_buffInfoList) record.m_rate = ABOVE_ANY_CHANCE;
                hit->m_guid = m_bulletGuid;
                hit->m_targetPos = target.GetObject().GetLocalPosition();
                Fire(hit, target);
            }
        Row([&] { AfterAttackDispose(copy, hasHit); });
    }
    if (copy.m_id == Move::FoulPlay) m_currPhysicalDamage = ownStrength;
}

// With ParentalBond, either both hits land or none.
bool XwCommonRangeEntity::DoesHit(XwBullet::Info& hit, Creature& target, int entry) {
    const bool isDouble = XwCharacteristicMgr::IsTriggerParentalBond(*this);
    if (isDouble && entry == 1) return m_isParentalBondFirstCanHit;
    const bool doesHit = target.GetBulletCanHitMe(hit);
    if (isDouble && entry == 0) m_isParentalBondFirstCanHit = doesHit;
    return doesHit;
}

void XwCommonRangeEntity::Fire(const XwBullet::InfoPtr& hit, const Creature& target) {
    Vec3 from = GetObject().GetLocalPosition();
    if (hit->m_isGenAtTarget) from = target.GetObject().GetLocalPosition();
    else if (!hit->m_prefabPath.empty()) {
        Vec3 offset = XwUtils::ParseVector3(hit->m_offsetPos);
        if (const Vec3 own = XwBulletManager::GetBulletOffset(m_localCharacter->m_modelName, hit->m_offsetPosList);
            !(own == Vec3()))
            offset = own;
        if (m_eCamp == CampType::E_ENEMY) offset.x = -offset.x;
        from = from + offset;
    }
    hit->m_destroyCallBack = Callback(this, &XwCommonRangeEntity::ASBulletDestroyCallBack);
    m_lastBullet = hit;
    ++m_openBullets;
    XwBulletManager::CreateBullet(from, hit);
}
