// Effects of single moves when they start, and how the user's ability and the auras on the field change them. All
// changes apply to the running copy, never to the creature's own move.
#include <numeric>

#include "BattleRules.h"
#include "Messenger.h"
#include "XwCharacterDataMgr.h"
#include "XwCommonRangeEntity.h"
#include "XwFieldBufferMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Field = XwFieldBufferMgr::XwFieldBufferType;
using Move = XwSkillInfo::SkillId;
using MoveMode = XwSkillInfo::MoveMode;

static constexpr int WEATHER_TURNS = 5;

void XwCommonRangeEntity::HandleSpeSkill(XwSkillInfo& copy) {
    DoMoveEffect(copy);
    if (copy.m_elementType == E_ELECTRIC && IsExistBuffer(Status::Charge)) copy.m_skillPower *= 2;
    const bool dragsOut = copy.HasMode(MoveMode::E_FORCE_ESCAPE) && !XwSkillInfo::IsHurtAndEscapeSkill(copy.m_id);
    if (dragsOut ? ForceTargetOut(copy) : RepeatBullets(copy)) {
        DoAuras(copy);
        DoAbilityOnMove(copy);
    }
}

// ---- Counting

// Returns the number of successful uses in a row before this one, at most `limit`. id 0 counts all moves.
static int UsesInRow(const Creature& who, int id, int limit) {
    int uses = 0;
    const auto& tried = who.m_historySkillList;
    for (size_t i = tried.size(); i-- > 1 && uses < limit; ++uses)
        if (tried[i - 1].IsFaild || (id && tried[i - 1].UseSkillId != id)) break;
    return uses;
}

static int RaisedStages(const Creature& who, bool all) {
    int sum = 0;
    for (const Stat stat : {Atk, SpA, Def, SpD, Spe}) sum += std::max(0, who.GetStage(stat));
    return all ? sum + std::max(0, who.GetStage(Eva)) + std::max(0, who.GetStage(Acc)) : sum;
}

// Power by the ratio of the user's weight to the target's.
static float PowerByRatio(float ratio) {
    if (ratio <= 0) return 0;
    return ratio < 2 ? 40 : ratio < 3 ? 60 : ratio < 4 ? 80 : ratio < 5 ? 100 : 120;
}

void XwCommonRangeEntity::UseUpStockpile() {
    SetStage(Def, GetStage(Def) - m_stockpileDefence);
    SetStage(SpD, GetStage(SpD) - m_stockpileSpecDefense);
    Count(Move::Stockpile) = m_stockpileDefence = m_stockpileSpecDefense = 0;
}

// ---- Effects of single moves

void XwCommonRangeEntity::DoMoveEffect(XwSkillInfo& copy) {
    if (m_targetList.empty() || !m_targetList.front()) return;
    Creature& target = *m_targetList.front();
    float& power = copy.m_skillPower;
    const int64_t full = GetDefaultHp();
    const auto has = [&](int status) { return IsExistBuffer(status); };
    const auto targetHas = [&](int status) { return target.IsExistBuffer(status); };
    const auto weather = [](int type) { WeatherMgr::Instance->ChangeToWeather(type, true, WEATHER_TURNS); };
    const auto doubleIf = [&](bool condition) {
        if (condition) power *= 2;
    };
    const auto everybody = [](auto act) {
        for (const auto& who : XwBattleDataMgr::GetFightingEntityList()) act(*who);
    };
    const auto swap = [&](std::initializer_list<Stat> stats) {
        for (const Stat stat : stats) SwapStage(stat, target);
    };
    XwFieldBufferMgr& field = *XwFieldBufferMgr::Instance;

    switch (copy.m_id) {
        // Weather
        case Move::RainDance: weather(BWRain); break;
        case Move::Sandstorm: weather(BWSandstorm); break;
        case Move::SunnyDay: weather(BWIntenseSunlight); break;
        case Move::Hail: weather(BWHail); break;
        case Move::WeatherBall: doubleIf(WeatherMgr::Instance->IsAffectWeatherBall()); break;
        case Move::Hurricane:
            if (Sunny()) copy.m_hitRate = 0.5f;
            else if (Rainy()) copy.m_hitRate = 10;
            break;
        case Move::Defog:
            WeatherMgr::Instance->ClearWeather(BWFog);
            for (const int type :
                 {Field::XwFieldBuffer_Mist, Field::XwFieldBuffer_LightScreen, Field::XwFieldBuffer_Reflect,
                  Field::XwFieldBuffer_Safeguard, Field::XwFieldBuffer_Spikes, Field::XwFieldBuffer_ToxicSpikes,
                  Field::XwFieldBuffer_StealthRock, Field::XwFieldBuffer_StickyWeb})
                field.ClearBufferAllSide(type);
            break;
        case Move::BrickBreak:
            for (const auto& who : m_targetList)
                for (const int type : {Field::XwFieldBuffer_LightScreen, Field::XwFieldBuffer_Reflect})
                    field.RemoveFieldBuffer(who->GetBattleIndex(), type);
            break;

        // The user's health
        case Move::SelfDestruct:
        case Move::Explosion: SetCurrHp(0, {.checkDead = false}); break;  // faints at the end of the move
        case Move::Rest:
            AddCurrHp(double(full));
            BlessingBonus(*this);
            break;
        case Move::CureHeart: Heal(*this, 0.6f); break;
        case Move::ShadowSpread:
            Heal(*this, 0.5f);
            BlessingBonus(*this);
            break;
        case Move::Substitute:
            m_view->CreateSubstituteAvatar();
            m_substituteHp = int(full / 4);
            AddCurrHp(-double(full / 4));
            break;
        case Move::Curse:
            if (IsContainElementType(E_GHOST)) AddCurrHp(-double(full / 2));
            else {
                Lower(*this, Spe);
                Raise(*this, Atk);
                Raise(*this, Def);
            }
            break;
        case Move::BellyDrum:
            AddCurrHp(-double(full / 2));
            SetStage(Atk, m_maxLevelValue);
            TipAt(*this, "BATTLE_DRUMS_ITS_BELLY");
            break;
        case Move::PainSplit: {
            const int64_t half = (target.GetCurrHp() + GetCurrHp()) / 2;
            SetCurrHp(half);
            target.SetCurrHp(half);
            break;
        }
        case Move::Refresh:
            for (const int ailment : {Status::Burn, Status::Poison, Status::Paralysis}) RemoveBuffer(ailment);
            break;
        case Move::HealBell:
            for (const auto& who : XwBattleDataMgr::GetLeftEntityListWithPartner(*this)) who->RemoveAllExcBuffer();
            break;
        case Move::Uproar: everybody([](Creature& who) { who.RemoveBuffer(Status::Sleep); }); break;
        case Move::HealPulse: {
            if (targetHas(Status::HealBlock)) {
                Tip("BATTLE_NOTHING_HAPPENS");
                break;
            }
            const bool isStrong = GetCharacteristicId() == MegaLauncher && TipAt(*this, "BATTLE_WAVE_GOES_FARTHER");
            BlessingBonus(*this);
            target.AddCurrHp(double(isStrong ? target.GetDefaultHp() * 3 / 4 : target.GetDefaultHp() / 2));
            break;
        }
        case Move::Stockpile:
            if (Count(Move::Stockpile) >= MAX_STOCKPILE) break;
            ++Count(Move::Stockpile);
            m_stockpileDefence += CanRise(Def);
            m_stockpileSpecDefense += CanRise(SpD);
            break;
        case Move::SpitUp:
            power *= float(Count(Move::Stockpile));
            UseUpStockpile();
            break;
        case Move::Swallow: {
            static constexpr int SHARES[] = {0, 4, 2, 1};
            const int share = SHARES[std::clamp(Count(Move::Stockpile), 0, MAX_STOCKPILE)];
            BlessingBonus(*this);
            if (share) AddCurrHp(double(full / share));
            UseUpStockpile();
            break;
        }

        // Power that depends on health
        case Move::Flail:
        case Move::Reversal: power = float(XwGameUtils::GetPowerByLeftHp(GetCurrHp(), full)); break;
        case Move::Eruption:
        case Move::WaterSpout: power *= HpPercent(); break;
        case Move::WringOut:
        case Move::CrushGrip: power = target.HpPercent() * 120 + 1; break;

        // Power that depends on statuses
        case Move::Facade: doubleIf(has(Status::Burn) || has(Status::Poison) || has(Status::Paralysis)); break;
        case Move::SmellingSalts: doubleIf(targetHas(Status::Paralysis)); break;
        case Move::Venoshock: doubleIf(targetHas(Status::Poison)); break;
        case Move::Hex: doubleIf(bool(target.FindExpceptionDebuffer())); break;
        case Move::Steamroller:
            if (targetHas(Status::Minimize)) {
                copy.m_hitRate = 10;
                power *= 2;
            }
            break;

        // Power that depends on earlier actions
        case Move::Rollout: {
            const auto rolling = FindBuffer(Status::ContinuousSkill);
            power *= std::exp2(float(UsesInRow(*this, 0, rolling ? rolling->m_turnCount - 1 : 0)));
            doubleIf(IsInUsedSkillList(Move::DefenseCurl));
            power = std::clamp(power, 0.0f, 960.0f);
            break;
        }
        case Move::FuryCutter:
            power = std::clamp(power * std::exp2(float(UsesInRow(*this, Move::FuryCutter, 10))), 0.0f, 160.0f);
            break;
        case Move::EchoedVoice: power = std::min(power + 40 * float(Count(Move::EchoedVoice) - 1), 200.0f); break;
        case Move::Revenge:
        case Move::Avalanche: {
            const auto hit = std::ranges::find(m_injuryList, XwBattleDataMgr::now.m_staTurnCount, &Injury::Round);
            doubleIf(hit != m_injuryList.end() && hit->CardId == target.m_cardInfo->id && hit->InjuryValue > 0);
            break;
        }
        case Move::Retaliate: doubleIf(m_playerEntity->IsLastTurnExistDeathEntityOurSide()); break;
        case Move::FusionFlare: doubleIf(XwBattleDataMgr::IsLastTurnUsedSkillIdSucc(Move::FusionBolt, *this)); break;
        case Move::FusionBolt: doubleIf(XwBattleDataMgr::IsLastTurnUsedSkillIdSucc(Move::FusionFlare, *this)); break;
        case Move::TrumpCard: {
            static constexpr float POWERS[] = {200, 80, 60, 50, 40};
            power = POWERS[std::clamp(m_currUseSkillInfo->m_currPPVal, 0, 4)];
            break;
        }

        // Power that depends on chance, stages, weight, speed or carried items
        case Move::Magnitude: power = float(XwGameUtils::GetMagnitudeSkillPower()); break;
        case Move::BeatUp:
            power *= float(std::max<size_t>(1, XwBattleDataMgr::GetLeftEntityListByCampNoExcp(*this).size()));
            break;
        case Move::Punishment: {
            const int raised = RaisedStages(target, false);
            power = raised ? std::min(power + 20 * float(raised), 200.0f) : 60;
            break;
        }
        case Move::StoredPower: power = std::min(power + 20 * float(RaisedStages(*this, true)), 860.0f); break;
        case Move::HeavySlam:
        case Move::HeatCrash:
            if (const float by = PowerByRatio(GetWeight(target) / target.GetWeight(*this)); by > 0) power = by;
            break;
        case Move::ElectroBall: {
            static constexpr float POWERS[] = {0, 60, 80, 120, 150};
            if (const int times = std::min(4, GetSpeed() / std::max(1, target.GetSpeed())); times > 0)
                power = POWERS[times];
            break;
        }
        case Move::KnockOff:
            if (!targetHas(Status::KnockOff) && (target.m_autoUseBerries || !target.IsExistEquipmentItem(true)))
                power *= 1.5f;
            break;
        case Move::Acrobatics:
            doubleIf(!XwCharacterDataMgr::GetCardTakeExpendItemInfo(*m_cardInfo) &&
                     !XwCharacterDataMgr::GetCharacterEquipmentItemInfo(*m_cardInfo));
            break;

        // Stages
        case Move::Haze:
            everybody([](Creature& who) { who.ResetAbility(); });
            Tip("BATTLE_DLG_HAZE");
            break;
        case Move::ClearSmog:
            if (!target.IsHaveSubstitute()) target.ResetAblityLv();
            break;
        case Move::PsychUp: SetAblityByOtherPlayer(target); break;
        case Move::AncientPower:
            if (Chance(0.1f)) AddFiveAbilityLv(1);
            break;
        case Move::Geomancy:
            for (const Stat stat : {SpA, SpD, Spe}) Raise(*this, stat, 2);
            break;
        case Move::PowerSwap:
            swap({Atk, SpA});
            TipAt(*this, "BATTLE_SWAPS_ATTACKS", *this, target);
            break;
        case Move::GuardSwap:
            swap({Def, SpD});
            Tip("BATTLE_SWAPS_DEFENCES", *this, target);
            break;
        case Move::HeartSwap:
            swap({Atk, SpA, Def, SpD, Spe, Acc, Eva});
            Tip("BATTLE_SWAPS_ALL_CHANGES", *this, target);
            break;
        case Move::TopsyTurvy:
            for (const Stat stat : {Atk, Def, SpA, SpD, Spe, Eva, Acc}) target.SetStage(stat, -target.GetStage(stat));
            break;

        // Stats
        case Move::GuardSplit: {
            const auto half = [](int one, int other) { return XwGameUtils::ToInt(float(one + other) * 0.5f); };
            m_currPhysicalDefend = target.m_currPhysicalDefend =
                half(m_defaultPhysicalDefend, target.m_defaultPhysicalDefend);
            m_currMagicalDefend = target.m_currMagicalDefend =
                half(m_defaultMagicalDefend, target.m_defaultMagicalDefend);
            break;
        }
        case Move::PowerSplit: {
            const auto half = [](int one, int other) { return XwGameUtils::ToInt(float(one + other) * 0.5f); };
            m_currPhysicalDamage = target.m_currPhysicalDamage =
                half(m_defaultPhysicalDamage, target.m_defaultPhysicalDamage);
            m_currMagicalDamage = target.m_currMagicalDamage =
                half(m_defaultMagicalDamage, target.m_defaultMagicalDamage);
            break;
        }
        case Move::FoulPlay: m_currPhysicalDamage = target.GetCurrPhysicalDamage(); break;  // only for this attack
        case Move::Autotomize:
            if (const float weight = GetWeight(); weight > 0.1f) m_weight = std::max(0.1f, weight - 100);
            break;

        // Elements and abilities
        case Move::Conversion:
            ChangeElement1(
                m_activeSkillInfoList.at(XwGameUtils::Random(int(m_activeSkillInfoList.size())))->m_elementType);
            break;
        case Move::Conversion2:
            if (const SkillPtr last = target.m_historySkillList.empty()
                                          ? nullptr
                                          : XwSkillInfo::CreateSkillInfo(target.m_historySkillList.back().UseSkillId))
                ChangeElement1(XwGameUtils::FindTypeOppressive(last->m_elementType));
            break;
        case Move::Soak:
            if (!target.IsHaveSubstitute()) {
                target.ChangeElement1(E_WATER);
                target.ChangeElement2(E_NONE);
                target.ChangeElement3(E_NONE);
            }
            break;
        case Move::TrickorTreat:
        case Move::ForestCurse: {
            const int element = copy.m_id == Move::TrickorTreat ? E_GHOST : E_GRASS;
            if (target.IsContainElementType(element)) Tip("BATTLE_NO_USE_AT_ALL");
            else if (target.m_element1 != E_NONE || target.m_element2 == E_NONE) target.ChangeElement2(element);
            break;
        }
        case Move::WorrySeed:
            target.m_currCharacteristicId = Insomnia;
            Tip("BATTLE_WORRIES_AWAKE", target);
            break;
        case Move::SimpleBeam:
            target.m_currCharacteristicId = Simple;
            TipAt(target, "BATTLE_THINKS_SIMPLY");
            break;
        case Move::IonDeluge:
            if (GetCharacteristicId() == Refrigerate) break;
            XwBattleDataMgr::now.m_isUseIonDeluge = true;
            Messenger::Broadcast(XwMacro::E_Skill_IonDeluge_Change, true);
            break;

        // Transformation, protection, order of actions
        case Move::Transform:
            m_view->CreateNewAvatar(target.m_localCharacter->m_modelName);
            SetPropertyByTransform(target);
            Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_CURR_ENTITY, *this);
            Messenger::Broadcast(XwMacro::CST_BATTLE_SHOW_HP_BAR, *this, true);
            break;
        case Move::SmackDown:
            target.RemoveBuffer(Status::MagnetRise);
            target.RemoveBuffer(Status::Fly);
            break;
        case Move::KingShield: Count(Move::KingShield) = 1; break;
        case Move::SpikyShield: Count(Move::SpikyShield) = 1; break;
        case Move::AfterYou: ++XwBattleDataMgr::now.m_isUseAfterYouCount; break;
    }
}

// ---- Number of hits. Returns false if auras and abilities don't change the move.

bool XwCommonRangeEntity::RepeatBullets(XwSkillInfo& copy) {
    auto& entries = copy.m_bulletList;
    if (entries.empty()) return true;
    if (const auto rolling = FindBuffer(Status::ContinuousSkill);
        copy.HasMode(MoveMode::E_TURN_BY_TURN_ATK) && rolling && rolling->m_info.m_skillId == Move::IceBall)
        entries.front().m_skillPower *= std::exp2(float(rolling->m_turnCount - 1));
    if (!copy.HasMode(MoveMode::E_COMBO_ATK)) return true;
    if (OneOf(copy.m_id, Move::Bonemerang, Move::ExtremeSpeed)) return false;
    const int hits = GetHitCount(copy);
    const XwCharacterProfBulletInfo first = entries.front();
    entries.assign(size_t(std::max(0, hits)), first);
    for (size_t i = 0; i < entries.size(); ++i) {
        constexpr float BETWEEN_HITS = 0.25f;  // seconds, so that each hit can be seen
        entries[i].m_generateTime += BETWEEN_HITS * float(i);
        entries[i].m_hitDelay += BETWEEN_HITS * float(i);
        if (copy.m_id == Move::TripleKick) entries[i].m_skillPower = first.m_skillPower * float(i + 1);
    }
    return true;
}

int XwCommonRangeEntity::GetHitCount(const XwSkillInfo& copy) {
    if (OneOf(copy.m_id, Move::DoubleKick, Move::Twineedle, Move::DoubleHit, Move::DualChop, Move::GearGrind)) return 2;
    if (copy.m_id == Move::TripleKick) return 3;
    if (copy.m_id == Move::ThunderStorm) return XwGameUtils::GetAttackNumber();
    if (GetCharacteristicId() == SkillLink) {
        Tip("BATTLE_FIVE_QUICK_HITS", *this);
        return 5;
    }
    if (GetCharacteristicId() == UltimalWormhole) {
        TipAt(*this, "BATTLE_FROM_FIVE_HOLES");
        return 5;
    }
    const auto arg = [&](size_t i) {
        return i < copy.m_modeArgsList.size() ? int(std::nearbyint(copy.m_modeArgsList[i])) : 0;
    };
    return arg(0) >= 1 && arg(1) >= 1 ? XwGameUtils::RandomRange(arg(0), arg(1)) : XwGameUtils::GetAttackNumber();
}

// ---- Moves that force their target to leave the field. Returns false if auras and abilities don't change the move.

bool XwCommonRangeEntity::ForceTargetOut(const XwSkillInfo& copy) {
    const Ref<Creature> target = m_targetList.First();
    const auto nothing = [] { return Tip("BATTLE_NO_USE_AT_ALL"); };
    if (!target || target->IsExistBuffer(Status::Ingrain)) return nothing();
    if (copy.HasMode(MoveMode::E_SOUND) && target->GetCharacteristicId() == Soundproof) return nothing();
    for (const auto& who : m_targetList)
        if (who && who->GetCharacteristicId() == SuctionCups) return !Tip("BATTLE_STICKS_TO_GROUND", who);
    if (XwBattleDataMgr::IsMultySide()) {
        if (target->IsDead()) return true;
        if (target->IsExistBuffer(Status::MagicCoat) || Waiting(*target).empty()) return nothing();
        Messenger::Broadcast(XwMacro::E_REAL_PVP_FORCE_CHANGE_VN, *target);
        return true;
    }
    if (m_eCamp != CampType::E_ENEMY && XwBattleDataMgr::IsImmuneSkill(copy.m_id, target->m_eCamp))
        return !Tip("BATTLE_MOVE_USELESS_AGAINST", target, copy.m_name);
    const int other = m_eCamp == CampType::E_ENEMY ? CampType::E_PLAYER : CampType::E_ENEMY;
    return XwBattleDataMgr::ForceToChangeVN(other, copy.m_id) || nothing();
}

// ---- Auras and abilities

void XwCommonRangeEntity::DoAuras(XwSkillInfo& copy) {
    const auto here = [](int ability) { return XwBattleDataMgr::IsCurrExistCharacteristic(ability); };
    const int ability = GetCharacteristicId();
    if (ability == Technician && copy.m_skillPower > 0 && copy.m_skillPower <= 60 && !m_isInChaos) {
        Tip("BATTLE_SMALL_MOVE_WELL_USED", *this);
        copy.m_skillPower *= 1.5f;
    }
    const bool isDark = copy.m_elementType == E_DARK && here(DarkAura),
               isFairy = copy.m_elementType == E_FAIRY && here(FairyAura);
    if (!isDark && !isFairy) return;
    const bool isBroken = here(AuraBreak);
    TipAt(*this, isBroken ? "BATTLE_AURA_BROKEN" : isDark ? "BATTLE_AURA_OF_NIGHT" : "BATTLE_AURA_OF_DREAM");
    copy.m_skillPower *= isBroken ? 0.67f : 1.33f;
}

void XwCommonRangeEntity::DoAbilityOnMove(XwSkillInfo& copy) {
    float& power = copy.m_skillPower;
    const int element = copy.m_elementType;
    const auto becomes = [&](int to, const char* line) {
        if (element != E_NORMAL) return;
        copy.m_elementType = to;
        power *= 1.2f;
        TipAt(*this, line);
    };
    const auto stronger = [&](bool condition, float factor, const char* line) {
        if (condition) {
            power *= factor;
            TipAt(*this, line);
        }
    };
    switch (GetCharacteristicId()) {
        case Analytic:
            stronger(XwBattleDataMgr::now.m_characterPriorityQ.size() <= 1, 2, "BATTLE_LAST_SEES_BEST");
            break;
        case SandForce:
            stronger(WeatherNow() == BWSandstorm && OneOf(element, E_ROCK, E_GROUND, E_STEEL), 1.3f,
                     "BATTLE_SAND_HELPS");
            power = std::trunc(power);
            break;
        case StrongJaw: stronger(XwSkillInfo::IsBiteType(copy.m_id), 1.5f, "BATTLE_STRONG_TEETH"); break;
        case MegaLauncher: stronger(XwSkillInfo::IsPulseType(copy.m_id), 1.5f, "BATTLE_WAVE_GOES_FARTHER"); break;
        case ToughClaw: stronger(copy.HasMode(MoveMode::E_MEELEE_ATK), 1.3f, "BATTLE_HARD_CLAWS"); break;
        case Steelworker: stronger(element == E_STEEL, 1.5f, "BATTLE_USED_TO_STEEL"); break;
        case Refrigerate: becomes(E_ICE, "BATTLE_MOVE_TURNS_ICE"); break;
        case Pixilate: becomes(E_FAIRY, "BATTLE_MOVE_TURNS_DREAM"); break;
        case Aerilate: becomes(E_FLYING, "BATTLE_MOVE_TURNS_WIND"); break;
        case Galvanize: becomes(E_ELECTRIC, "BATTLE_MOVE_TURNS_THUNDER"); break;
        case LiquidVoice:
            if (copy.HasMode(MoveMode::E_SOUND)) {
                copy.m_elementType = E_WATER;
                Tip("BATTLE_VOICE_TURNS_WATER", *this);
            }
            break;
        case LongReach:
            if (std::erase(copy.m_modeList, int(MoveMode::E_MEELEE_ATK))) Tip("BATTLE_KEEPS_ITS_DISTANCE", *this);
            break;
        case ParentalBond:
            if (!XwCharacteristicMgr::IsTriggerParentalBond(*this) || copy.m_bulletList.empty()) break;
            copy.m_bulletList.push_back(XwCharacterProfBulletInfo(copy.m_bulletList.front()));
            TipAt(*this, "BATTLE_CHILD_HITS_TOO");
            break;
        case SlushRush:
            if (WeatherNow() != BWHail) break;
            m_speed = m_defaultSpeed * 2;
            Tip("BATTLE_FAST_IN_SNOW", *this);
            break;
        case Triage:
            if (!OneOf(copy.m_id, Move::Rest, Move::Synthesis, Move::DrainingKiss, Move::FloralHealing)) break;
            copy.m_skillPriority += 3;
            Tip("BATTLE_HURRIES_TO_HELP", *this);
            break;
    }
}

// ---- Swapping stages, together with the statuses that show them

void XwCommonRangeEntity::SwapStage(Stat stat, Creature& other) {
    const int mine = GetStage(stat), theirs = other.GetStage(stat);
    const int raised = int(Status::IncreasePhysicalAtkLv) + stat, lowered = int(Status::DecreasePhysicalAtkLv) + stat;
    const auto take = [&](Creature& who, int stage) {
        for (const int status : {raised, lowered}) who.RemoveBuffer(status);
        who.SetStage(stat, 0);
        if (stage)
            who.AddBufferDynamic(stage > 0 ? raised : lowered, -1, who,
                                 {.value = float(stage), .ignoreFullMetalBody = true});
        who.SetStage(stat, stage);
    };
    take(other, mine);
    take(*this, theirs);
}
