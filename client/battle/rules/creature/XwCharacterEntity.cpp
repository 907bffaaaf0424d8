#include "XwCharacterEntity.h"

#include "BattleRules.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwSkillInfo_SkillId.h"
#include "species_tables.h"

XW_COMPONENT(XwCharacterEntity)

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;

// ---- Life cycle

void XwCharacterEntity::Created() {
    SetId();
    m_stateMachine.SetGlobalState(&s_global);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterEntity::TurnStartAlwaysProc);
}

void XwCharacterEntity::Enabled() {
    m_isCharacteristicTraced = false;
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterEntity::TurnStart);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &XwCharacterEntity::TurnEnd);
    Messenger::AddListener(XwMacro::WEATHER_CHANGE, this, &XwCharacterEntity::WeatherChangeProc);
    Messenger::AddListener(XwMacro::BATTLE_REMOVE_BUFFER_IN_BATTLING, this, &XwCharacterEntity::RemoveStatus);
    Messenger::AddListener(XwMacro::E_BATTLE_DOWN_OR_DEAD, this, &XwCharacterEntity::SomeOneDownOrDead);
}

void XwCharacterEntity::Disabled() {
    m_isAssuranceEffective = m_isCharacteristicTraced = false;
    Count(XwSkillInfo::SkillId::PowerTrick) = Count(GhostDetection) = 0;
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterEntity::TurnStart);
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &XwCharacterEntity::TurnEnd);
    Messenger::RemoveListener(XwMacro::WEATHER_CHANGE, this, &XwCharacterEntity::WeatherChangeProc);
    Messenger::RemoveListener(XwMacro::BATTLE_REMOVE_BUFFER_IN_BATTLING, this, &XwCharacterEntity::RemoveStatus);
    Messenger::RemoveListener(XwMacro::E_BATTLE_DOWN_OR_DEAD, this, &XwCharacterEntity::SomeOneDownOrDead);
    CancelInvokes();
    if (m_battleState != XwEntityBattleState::E_DEAD) {  // aborts a move that is still going on, without any message
        m_stateMachine.SetCurrState(nullptr);
        m_battleState = XwEntityBattleState::E_START;
    }
    if (GetObject().IsSelfActive()) return;  // the whole battle is being closed, so no other creature needs to react
    DoLeavingAbility();
    m_currCharacteristicId = m_defaultCharacteristicId;
    Messenger::Broadcast(XwMacro::E_BATTLE_DOWN_OR_DEAD, *this);
}

// Weather that exists only while a creature with certain abilities is on the field ends with the last of them. Allies
// lose the stages that the ability gave them.
void XwCharacterEntity::DoLeavingAbility() {
    const int ability = GetCharacteristicId();
    const auto endWeatherUnlessHeld = [&](int weather, auto... holders) {
        if (OneOf(ability, holders...) && !(XwBattleDataMgr::IsCurrExistCharacteristic(holders, *this) || ...))
            WeatherMgr::Instance->RemoveSpecialWeather(weather);
    };
    endWeatherUnlessHeld(BWExtremelyHarshSunlight, DesolateLand, UltimatePlace, EarthBurst, UltimateSun);
    endWeatherUnlessHeld(BWHeavyRain, PrimordialSea, UltimateSea, SuperInvasion, InfinitySea);
    endWeatherUnlessHeld(BWStrongWinds, DeltaStream, SkyLord, SkyThunder, OmegaStream);
    endWeatherUnlessHeld(BWBigWeather, QuickSand);
    const auto lower = [&](Stat one, Stat other, int steps) {
        for (const auto& ally : Allies(*this)) {
            if (ally->GetBattleIndex() == GetBattleIndex()) continue;
            Lower(ally, one, steps, *this);
            Lower(ally, other, steps, *this);
        }
    };
    switch (ability) {
        case LiquidMetal: return lower(Def, SpD, 2);
        case MaxLimitCombat: return lower(Def, SpD, 1);
        case MaxLimitSound:
        case UltimaGas:
        case UltimalClaw:
        case UltimalKill: return lower(Atk, SpA, 1);
    }
}

// ---- Basic properties

bool XwCharacterEntity::IsIdle() const {
    return OneOf(m_battleState, XwEntityBattleState::E_IDLE, XwEntityBattleState::E_PREPARE_TO_ATTACK);
}
bool XwCharacterEntity::IsIdleOrDead() const { return IsDead() || IsIdle(); }

int XwCharacterEntity::GetBattleIndex() const { return m_playerEntity->m_battleIndex; }
std::vector<WavePoolPtr>& XwCharacterEntity::GetWavesPoolList() const { return m_playerEntity->m_wavePoolList; }
void XwCharacterEntity::AddToEntityList() { m_playerEntity->AddEntity(*this); }
void XwCharacterEntity::RemoveFromEntityList() { m_playerEntity->RemoveEntity(*this); }
bool XwCharacterEntity::IsNullSex() const { return m_localCharacter->m_isNullSex; }
int XwCharacterEntity::GetGender() const { return m_cardInfo->gender; }

int XwCharacterEntity::GetCharacteristicId() const { return GetCharacteristicId(nullptr); }
int XwCharacterEntity::GetCharacteristicId(const Ref<XwCharacterEntity>& attacker) const {
    if (IsExistBuffer(Status::GastroAcid)) return NONE;
    const bool isBroken =
        attacker && XwCharacteristicMgr::IsUserExistMoldBreakerType(*attacker) &&
        OneOf(m_currCharacteristicId, BattleArmor, SandVeil, ThickFat, ShellArmor, TangledFeet, SnowCloak, Heatproof,
              Simple, DrySkin, Contrary, HeavyMetal, LightMetal, Multiscale, WonderSkin, MagicBounce);
    return isBroken ? int(NONE) : m_currCharacteristicId;
}

Vec3 XwCharacterEntity::GetHitPoint() const {
    return GetObject().GetLocalPosition() + Vec3{0, m_height * 0.5f + 0.2f, 0};
}
float XwCharacterEntity::GetWeight(const Ref<XwCharacterEntity>& attacker) const {
    const int ability = GetCharacteristicId(attacker);
    return ability == HeavyMetal ? m_weight * 2 : ability == LightMetal ? m_weight * 0.5f : m_weight;
}

// ---- Elements

bool XwCharacterEntity::IsContainElementType(int element) const {
    return element != E_NONE && OneOf(element, m_element1, m_element2, m_element3);
}
bool XwCharacterEntity::IsExistSameElementType(const XwCharacterEntity& other) const {
    return IsContainElementType(other.m_element1) || IsContainElementType(other.m_element2) ||
           IsContainElementType(other.m_element3);
}

void XwCharacterEntity::ChangeElement(int slot, int& place, int element) {
    if (element < (slot == 1 ? E_NORMAL : E_NONE) || element > E_FAIRY) return;
    place = element;
    Messenger::Broadcast(XwMacro::BATTLE_CHANGE_TYPE, slot, element, *this);
}
void XwCharacterEntity::ChangeElement1(int element) { ChangeElement(1, m_element1, element); }
void XwCharacterEntity::ChangeElement2(int element) { ChangeElement(2, m_element2, element); }
void XwCharacterEntity::ChangeElement3(int element) { ChangeElement(3, m_element3, element); }
void XwCharacterEntity::ResetElement() {
    m_element1 = m_defaultElement1;
    m_element2 = m_defaultElement2;
    m_element3 = E_NONE;
}
