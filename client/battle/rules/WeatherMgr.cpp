#include "WeatherMgr.h"

#include "BattleRules.h"
#include "FightKind.h"
#include "Messenger.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwGameUtils.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"

using enum WeatherMgr::BattleWeatherType;
using enum XwVNElementType;
using enum XwCharacteristicMgr::Characteristic;
using SkillId = XwSkillInfo::SkillId;
using BuffType = XwCharacterBuffer::BuffType;

static constexpr float SURE_HIT = 10;

static void Report(const char* key) {
    if (*key) BattleRules::Tip(key);
}

void WeatherMgr::BattleStart() {
    StopListening();
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &WeatherMgr::TurnEnd);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &WeatherMgr::BattleEndToDefatultWeather);
}
void WeatherMgr::StopListening() {
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &WeatherMgr::TurnEnd);
    Messenger::RemoveListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &WeatherMgr::BattleEndToDefatultWeather);
}

int WeatherMgr::CurBattleWeather() const {
    const bool isShutOut = XwBattleDataMgr::IsCurrExistCharacteristic(CloudNine) ||
                           XwBattleDataMgr::IsCurrExistCharacteristic(AirLock) ||
                           XwBattleDataMgr::IsCurrFieldExistInvalidEquipment();
    return isShutOut ? BWNONE : m_currentWeather;
}

// ---- Changes
static const char* StartText(int weather) {
    switch (weather) {
        case BWIntenseSunlight: return "WEATHER_SUN_COMES";
        case BWRain: return "WEATHER_RAIN_COMES";
        case BWSandstorm: return "WEATHER_SAND_COMES";
        case BWHail: return "WEATHER_HAIL_COMES";
        case BWFog: return "WEATHER_FOG_COMES";
        case BWExtremelyHarshSunlight: return "WEATHER_HARSH_SUN_COMES";
        case BWHeavyRain: return "WEATHER_HEAVY_RAIN_COMES";
        case BWStrongWinds: return "WEATHER_STRONG_WIND_COMES";
        case BWBigWeather: return "WEATHER_ALL_COMES";
        default: return "";
    }
}
static const char* EndText(int weather) {
    switch (weather) {
        case BWIntenseSunlight: return "WEATHER_SUN_ENDS";
        case BWRain: return "WEATHER_RAIN_ENDS";
        case BWSandstorm: return "WEATHER_SAND_ENDS";
        case BWHail: return "WEATHER_HAIL_ENDS";
        case BWFog: return "WEATHER_FOG_ENDS";
        default: return "";
    }
}

bool WeatherMgr::ChangeToWeather(int weather, bool showTips, int turns) {
    if (weather != BWNONE && !IsSpecialWeather(weather) && IsSpecialWeather(m_currentWeather)) return false;
    if (turns != 0) m_durationRound = turns;
    if (weather != m_currentWeather) m_preWeather = std::exchange(m_currentWeather, weather);
    m_turnsSeen = 0;
    m_startTurn = XwBattleDataMgr::now.m_staTurnCount;
    if (showTips) Report(StartText(weather));
    Messenger::Broadcast(XwMacro::WEATHER_CHANGE, m_currentWeather, CurBattleWeather(), m_preWeather, m_durationRound);
    return true;
}

bool WeatherMgr::RecoverWeather(bool showTips) {
    if (showTips) Report(EndText(m_currentWeather));
    m_durationRound = 0;
    m_preWeather = std::exchange(m_currentWeather, m_dafaultWeather);
    Messenger::Broadcast(XwMacro::WEATHER_CHANGE, m_currentWeather, CurBattleWeather(), m_preWeather, 0);
    return true;
}

bool WeatherMgr::RemoveSpecialWeather(int weather) {
    return weather == m_currentWeather && ChangeToWeather(BWNONE, false, 0);
}
bool WeatherMgr::ClearWeather(int weather) {
    if (weather != m_currentWeather) return false;
    SetDafaultWeather(BWNONE);
    return RecoverWeather(true);
}
void WeatherMgr::ClearWeather() {
    SetDafaultWeather(BWNONE);
    RecoverWeather(false);
}
void WeatherMgr::SetDafaultWeather(int weather) { m_dafaultWeather = m_currentWeather = weather; }
void WeatherMgr::SetFiledBattleInitWeather(int weather) {
    m_dafaultWeather = BWNONE;
    m_currentWeather = weather;
    m_durationRound = INFINIT_ROUND;
}
void WeatherMgr::BattleEndToDefatultWeather() {
    StopListening();
    m_durationRound = 0;
    m_preWeather = std::exchange(m_currentWeather, m_dafaultWeather);
}

// ---- Turn end
static bool IsSpared(XwCharacterEntity& who) {
    const bool isSpared =
        who.m_eCamp == XwCharacterEntity::CampType::E_ENEMY && !XwBattleDataMgr::GetKind().weatherHurtsOpponent;
    return isSpared || who.IsExistBuffer(BuffType::Dig) || who.IsExistBuffer(BuffType::Dive);
}

static void Hurt(XwCharacterEntity& who, const char* line) {
    const int64_t before = who.GetCurrHp();
    who.AddCurrHp(-double(who.GetDefaultHp() / 16));
    if (who.GetCharacteristicId() == Berserk) who.SetDamageedLowerHalfHP(before);
    BattleRules::TipAt(who, line);
}

static void Sand(XwCharacterEntity& who) {
    switch (who.GetCharacteristicId()) {
        case SandVeil:
        case MagicGuard:
        case Overcoat:
        case SandRush:
        case SandForce: return;
    }
    const bool isImmune =
        who.IsContainElementType(E_GROUND) || who.IsContainElementType(E_ROCK) || who.IsContainElementType(E_STEEL);
    if (!isImmune && !IsSpared(who)) Hurt(who, "WEATHER_SAND_HURTS");
}

static void Hail(XwCharacterEntity& who) {
    const int ability = who.GetCharacteristicId();
    if (ability == SnowCloak || ability == MagicGuard || ability == Overcoat) return;
    if ((who.IsContainElementType(E_ICE) && ability != SlushRush) || IsSpared(who)) return;
    if (ability == IceBody) BattleRules::TipAt(who, "BATTLE_SNACKS_ON_HAIL");
    else Hurt(who, "WEATHER_HAIL_HURTS");
}

void WeatherMgr::TurnEnd(int turn) {
    const int weather = CurBattleWeather();
    for (const auto& who : XwBattleDataMgr::GetFightingEntityList()) {
        if (!who || who->IsDead()) continue;
        if (weather == BWSandstorm) Sand(*who);
        else if (weather == BWHail) Hail(*who);
    }

    // Other clients subtract turn numbers, so weather that begins between two turns is a turn shorter there.
    if (XwBattleDataMgr::now.m_isWithOtherClient) m_turnsSeen = turn - m_startTurn + 1;
    else ++m_turnsSeen;
    if (m_currentWeather != m_dafaultWeather && m_durationRound >= 1 && m_turnsSeen >= m_durationRound)
        RecoverWeather(true);
    if (m_currentWeather == BWNONE) return;
    Messenger::Broadcast(XwMacro::WEATHER_TURN_UPDATE, m_currentWeather,
                         m_durationRound == INFINIT_ROUND ? INFINIT_ROUND : m_durationRound - m_turnsSeen);
}

// ---- Effects on moves
void WeatherMgr::WeatherAffectToAttackSkill(XwSkillInfo& copy) const {
    const bool isFire = copy.m_elementType == E_FIRE, isWater = copy.m_elementType == E_WATER;
    const bool isSolarBeam = copy.m_id == SkillId::SolarBeam, isThunder = copy.m_id == SkillId::Thunder;
    const auto thunderHits = [&](float rate) {
        if (!isThunder) return;
        copy.m_hitRate = rate;
        copy.m_modeList.push_back(XwSkillInfo::MoveMode::E_MUST_HIT);
    };
    switch (CurBattleWeather()) {
        case BWIntenseSunlight:
            if (isFire) copy.m_skillPower *= 1.5f;
            else if (isWater) copy.m_skillPower *= 0.5f;
            if (isThunder) copy.m_hitRate = 0.5f;
            break;
        case BWRain:
            if (isFire || isSolarBeam) copy.m_skillPower *= 0.5f;
            else if (isWater) copy.m_skillPower *= 1.5f;
            thunderHits(1);
            break;
        case BWSandstorm:
            if (isSolarBeam) copy.m_skillPower *= 0.5f;
            break;
        case BWHail:
            if (isSolarBeam) copy.m_skillPower *= 0.5f;
            if (copy.m_id == SkillId::Blizzard) copy.m_hitRate = SURE_HIT;
            break;
        case BWExtremelyHarshSunlight:
            if (isFire) copy.m_skillPower *= 1.5f;
            else if (isWater) copy.m_hitRate = 0;
            if (isThunder) copy.m_hitRate = 0.5f;
            break;
        case BWHeavyRain:
            if (isWater) copy.m_skillPower *= 1.5f;
            else if (isFire) copy.m_hitRate = 0;
            else if (isSolarBeam) copy.m_skillPower *= 0.5f;
            thunderHits(SURE_HIT);
            break;
    }
}

static bool IsSunny(int weather) { return weather == BWIntenseSunlight || weather == BWExtremelyHarshSunlight; }

void WeatherMgr::WeatherAffectToSelfBuffer(XwSkillInfo& copy) const {
    if (copy.m_id != SkillId::Growth || !IsSunny(CurBattleWeather())) return;
    for (size_t i = 0; i < copy.m_buffInfoList.size() && i < 2; ++i) copy.m_buffInfoList[i].m_buffValue *= 2;
}
bool WeatherMgr::WeatherAffectFocusEnegrySkill(const XwSkillInfo& move) const {
    return move.m_id == SkillId::SolarBeam && CurBattleWeather() == BWIntenseSunlight;
}
bool WeatherMgr::IsAffectWeatherBall() const {
    const int weather = CurBattleWeather();
    return weather != BWNONE && weather != BWIceSnow;
}
bool WeatherMgr::CanUseSkillInWeather(const XwSkillInfo& move) {
    if (move.m_classType == XwSkillInfo::ClassType::E_STATUS) return true;
    const int weather = Instance->CurBattleWeather();
    return !(weather == BWHeavyRain && move.m_elementType == E_FIRE) &&
           !(weather == BWExtremelyHarshSunlight && move.m_elementType == E_WATER);
}
