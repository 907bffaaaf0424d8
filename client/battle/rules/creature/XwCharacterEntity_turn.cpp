// Effects of the beginning and the end of a turn on a creature on the field.
#include "BattleRules.h"
#include "FightKind.h"
#include "Messenger.h"
#include "XwBattleDataMgr.h"
#include "XwBattlePlayerEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "item_tables.h"
#include "status_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Gear = XwItem::EquipmentType;
using Move = XwSkillInfo::SkillId;

// DESTINY_FALL defeats all opponents some turns after it began, even if its creature has left the field since.
void XwCharacterEntity::TurnStartAlwaysProc(int) {
    if (Count(DESTINY_FALL) < 1) return;
    ++Count(DESTINY_FALL);
    Row([&] {
        if (Count(DESTINY_FALL) != XwGameUtils::ToInt(Arg(DESTINY_FALL, 0))) return;
        const auto opponents = Opponents(*this);
        if (!opponents.empty()) TriggerTip(*this, "BATTLE_BELL_HAS_COME");
        for (const auto& who : opponents) who->SetCurrHp(0);
    });
}

void XwCharacterEntity::TurnStart(int turn) {
    Count(Gear::E_ADD_SPEED_AND_RAND_DODGE_WHEN_BE_HIT) = 0;
    ++m_battleTurnCount;
    XwCharacteristicMgr::TurnStartCharacteristicProc(turn, m_isFirstAppear, *this);

    const int kind = GetEquipmentType();
    if (!kind) return;
    const XwLocalItemEquipEffect& effect = *m_equipmentItemInfo->m_equipEffectInfo;
    const auto onceInBattle = [&] { return !Count(kind)++; };
    switch (kind) {
        case Gear::E_ADD_AB_LV_TURN_BY_TURN:
            if (Chance(effect.m_buffHitRate)) {
                TipAt(*this, "BATTLE_DLG_EQ_0018_NEW");
                RandomFiveAbilityLv(true);
            }
            break;
        case Gear::E_POWER_DICE:
            if (Chance(effect.m_buffHitRate)) {
                TipAt(*this, "BATTLE_DICE_BRING_LUCK");
                RandomFiveAbilityLv(true);
            }
            break;
        case Gear::E_ADD_ATK_SATK_IN_TURN_START:
            if (!onceInBattle()) break;
            if (const auto row = GetEquipmentBuffInfo(true); row && row->m_buffEffectType == 1 &&
                                                             Chance(effect.m_buffHitRate) &&
                                                             row->m_buffType == Status::EQ_ADD_ATK_SATK_VAL_LIMIT) {
                TipAt(*this, "BATTLE_DLG_EQ_0015_NEW");
                const int turns = XwGameUtils::RandomRange(row->m_time, row->m_maxTime);
                AddBufferDynamic(row->m_buffType, turns, *this,
                                 {.value = EquipmentPara(0), .ignoreFullMetalBody = true});
            }
            break;
        case Gear::E_BLAST_AIR:
            if (!onceInBattle()) break;
            Give(*this, Status::EQ_ADD_ATK_SATK_SUB_AB_LV, *this, XwGameUtils::ToInt(EquipmentPara(1)),
                 EquipmentPara(0));
            TipAt(*this, "BATTLE_ALL_ITS_STRENGTH");
            break;
    }
}

// Abilities that affect all creatures on the field, no matter which of them has the ability.
void XwCharacterEntity::DoFieldAbilities() {
    const auto acts = [](int ability) { return XwBattleDataMgr::IsCurrExistCharacteristic(ability); };
    const auto change = [&](int ability, int sign) { Row([&] { Heal(*this, float(sign) * Arg(ability, 0)); }); };
    const auto tell = [&](int ability, const char* what) {
        BattleLine line(what);
        line.text = Text("BATTLE_DLG_WEATHER_COMMON", XwCharacteristicMgr::GetCharacteristicName(ability)) +
                    m_characterName + line.text;
        Say(*this, line);
    };
    const auto is = [&](auto... elements) { return (IsContainElementType(elements) || ...); };

    if (acts(UltimateSea) && is(E_WATER)) {
        TipAt(*this, "BATTLE_HEARS_THE_SEA");
        change(UltimateSea, 1);
    }
    if (acts(InfinitySea) && is(E_WATER)) {
        tell(InfinitySea, "BATTLE_DLG_RECOVER_HP");
        change(InfinitySea, 1);
    }
    if (acts(UltimateSun) && !is(E_FIRE)) {
        tell(UltimateSun, "BATTLE_DLG_DECREASE_HP");
        change(UltimateSun, -1);
    }
    if (const auto opponents = GetCharacteristicId() == OmegaStream ? Opponents(*this) : Refs<Creature>();
        !opponents.empty()) {
        TriggerTip(*this);
        for (const auto& who : opponents) Lower(who, Acc, 1, *this);
    }
    if (acts(UltimatePlace) && is(E_GROUND)) {
        TipAt(*this, "BATTLE_HUGS_THE_GROUND");
        change(UltimatePlace, 1);
    }
    Row([&] {
        if (!acts(SleepDrain) || !IsExistBuffer(Status::Sleep)) return;
        TipAt(*this, "BATTLE_SLEEPS_BADLY", *this, Arg(SleepDrain, 0) * 100);
        Lose(*this, Arg(SleepDrain, 0));
    });
    Row([&] {
        if (!acts(FrozenPlace) || is(E_ROCK, E_GROUND, E_WATER, E_ICE) ||
            XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(FrozenPlace))
            return;
        const int loss = XwGameUtils::ToInt(Arg(FrozenPlace, 0) * float(GetDefaultHp()));
        AddHp(*this, float(-loss));
        TipAt(*this, "BATTLE_SHIVERS", *this, loss);
    });
}

void XwCharacterEntity::TurnEnd(int turn) {
    ++m_battleTurnEndCount;
    ++m_inBattleTotalTurn;
    m_isAssuranceEffective = false;
    if (GetEquipmentType() == Gear::E_EAT_LEFT_OVERS)
        HealAndReport(*this, EquipmentPara(0) * float(GetDefaultHp()), "BATTLE_EATS_LEFTOVERS");
    if (!IsDead()) {
        XwCharacteristicMgr::TurnEndProc(turn, *this);
        if (IsExistBuffer(Status::AquaRing) && !IsExistBuffer(Status::HealBlock)) {
            BlessingBonus(*this);
            Heal(*this, 0.0625f);
        }
        DoFieldAbilities();
    }
    m_isFirstAppear = false;
    Count(Move::KingShield) = Count(Move::SpikyShield) = Count(Berserk) = 0;
    m_currUseSkillInfo = nullptr;
    if (Count(FierceAtmosphere) > 0) --Count(FierceAtmosphere);
    if (std::exchange(XwBattleDataMgr::now.m_isUseIonDeluge, false))
        Messenger::Broadcast(XwMacro::E_Skill_IonDeluge_Change, false);
    if (GetEquipmentType() == Gear::E_SUCK_HP_TURN_BY_TURN && !IsDead() &&
        !XwBattleDataMgr::IsGuildWarNotSupportItemAndAbility(Gear::E_SUCK_HP_TURN_BY_TURN)) {
        bool told = false;
        for (const auto& enemy : Enemies(*this)) {
            if (enemy->IsDead()) continue;
            told = told || Tip("BATTLE_DLG_EQ_0020_NEW", *this);
            const int amount = XwGameUtils::ToInt(EquipmentPara(0) * float(enemy->GetDefaultHp()));
            enemy->DecCurrHp(float(amount));
            AddHp(*this, float(amount));
        }
    }
    XwBattleDataMgr::now.m_isUseAfterYouCount = 0;
    m_isParentalBondFirstCanHit = false;
    Count(ParentalBond) = m_firstParentalBondDamage = 0;
    DoGrassyTerrainBuff();
    if (m_playerEntity) m_playerEntity->m_isChangeCurrTurn = false;
}

void XwCharacterEntity::DoGrassyTerrainBuff() {
    // Bosses with huge health don't recover a percentage of it: that would be more than players can take.
    if (m_eCamp == CampType::E_ENEMY && XwBattleDataMgr::GetKind().countsDamage) return;
    if (m_battleState == XwEntityBattleState::E_DEAD || !IsInGround() ||
        !XwFieldBufferMgr::Instance->IsFindBuffer(GetBattleIndex(), XwFieldBufferMgr::XwFieldBuffer_GrassyTerrain))
        return;
    HealAndReport(*this, float(GetDefaultHp()) * 0.06f, "BATTLE_DLG_BUFFER_30");
}
