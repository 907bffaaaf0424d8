// The inputs of the damage formula. If nothing changes them, strength is 100, power 50 and defence 100.
#include <cmath>

#include "Duel.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"

using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;
using Field = XwFieldBufferMgr;

// clang-format off
TEST("Abilities change a hit's strength and power, but not the bonus for the own element") {
    struct Case { int ability, element; float strength, power; std::vector<float> args = {}; };
    const Case ofAttacker[] = {  // whose element is the move's, for a bonus of 1.5
        {NONE, E_FIRE, 100, 50}, {SkyLord, E_FLYING, 100, 75}, {RisingStar, E_NORMAL, 100, 75}, {Mischief, E_FIRE, 100, 75},
        {RockDragonSoul, E_FIRE, 100, 50}, {SuperInvasion, E_PSYCHIC, 100, 75}, {FogAffine, E_WATER, 100, 75}, {ColdWave, E_ICE, 100, 75},
        {ReleasePower, E_PSYCHIC, 125, 50, {1, 0.25f}}, {StarLight, E_GHOST, 150, 50}, {ForestPower, E_GRASS, 150, 50},
        {WindExplosion, E_DARK, 150, 50}, {GroundExplosion, E_FIRE, 150, 50}, {ElectricNet, E_ELECTRIC, 125, 50}, {DragonSkin, E_DRAGON, 125, 50},
        {BestBody, E_FIGHTING, 200, 50, {3}}, {DarkBefall, E_DRAGON, 200, 50, {0, 3}}, {UltimalThor, E_GHOST, 200, 50, {0, 0, 3}},
        {UltimalSolar, E_DARK, 100, 75}, {UltimalBlood, E_DRAGON, 100, 75}, {QuickSand, E_ROCK, 100, 60},
        {InfinitySea, E_WATER, 200, 50, {0, 2}}, {PowerBurst, E_FIRE, 100, 100, {2, 1}}, {Overgrow, E_GRASS, 100, 50},
    };
    const Case ofTarget[] = {
        {ThickFat, E_FIRE, 100, 25}, {KillingInstinct, E_FIRE, 100, 62.5f}, {RockDragonSoul, E_ICE, 100, 25}, {IceGuard, E_ROCK, 50, 50},
        {MagicWind, E_GRASS, 75, 50}, {DragonSkin, E_DRAGON, 50, 50}, {PoseidonSoul, E_FIRE, 75, 50}, {FireAuras, E_FIRE, 50, 50},
        {UltimaDefend, E_FIRE, 60, 50},
    };
    const auto check = [](const Case& c, bool attacker) {
        Duel duel;
        duel.move->m_elementType = c.element;
        duel.attacker.m_element1 = c.element;
        Duel::SetAbility(attacker ? duel.attacker : duel.target, c.ability, c.args);
        const XwAttackCntx cntx = XwAttackCntx::Create(*duel.MakeHit().m_info, duel.target);
        CHECK_EQ(std::round(cntx.m_strength * 100), c.strength * 100, c.ability);
        CHECK_EQ(std::round(cntx.m_skillPower * 100), c.power * 100, c.ability);
        CHECK_EQ(cntx.m_stab, 1.5f, c.ability);
    };
    for (const Case& c : ofAttacker) check(c, true);
    for (const Case& c : ofTarget) check(c, false);
}

static void Practise(Duel& duel) {
    constexpr int BUMP = 400200001, HIGHEST = 10;
    duel.move->m_id = BUMP;
    duel.attacker.m_cardInfo->skills = {{.skillId = BUMP, .level = HIGHEST}};
}

TEST("Elements, bonds, fields, statuses and single moves change a hit's strength and power") {
    struct Case { const char* what; void (*change)(Duel&, XwBullet::Info&); float strength, power, stab; };
    const Case cases[] = {
        {"the attacker lacks the move's element", [](Duel&, XwBullet::Info&) {}, 100, 50, 1},
        {"the attacker has the move's element", [](Duel& d, XwBullet::Info&) { d.attacker.m_element2 = E_FIRE; }, 100, 50, 1.5f},
        {"Adaptability", [](Duel& d, XwBullet::Info&) { d.attacker.m_element2 = E_FIRE; Duel::SetAbility(d.attacker, Adaptability); }, 100, 50, 2},
        {"SPIRIT_FORCE with another element", [](Duel& d, XwBullet::Info&) { Duel::SetAbility(d.attacker, SPIRIT_FORCE); }, 100, 87.5f, 1},
        {"mode 129 counts as the attacker's element", [](Duel& d, XwBullet::Info&) { d.move->m_modeList = {129}; }, 100, 50, 1.5f},
        {"WaterSport against fire", [](Duel& d, XwBullet::Info&) { Field::Instance->CreateFieldBuffer(2, Field::XwFieldBuffer_WaterSport, 5, 1, d.target); }, 50, 50, 1},
        {"WaterSport and Heatproof", [](Duel& d, XwBullet::Info&) {
            Field::Instance->CreateFieldBuffer(2, Field::XwFieldBuffer_WaterSport, 5, 1, d.target);
            Duel::SetAbility(d.target, Heatproof);
        }, 25, 50, 1},
        {"bonuses of the creature's record", [](Duel& d, XwBullet::Info&) { d.attacker.m_cardInfo->skillStrengthAdd = 1.5f; d.attacker.m_cardInfo->skillStrengthAddValue = 5; }, 100, 80, 1},
        {"bonds of the attacker", [](Duel& d, XwBullet::Info&) {
            d.attacker.m_cardInfo->fettersbattleAttributeAdd = {{13, 2, 99}, {13, 4, 99}, {16, 3.9f, E_FIRE}, {15, 1.5f, E_NORMAL}, {17, 9, E_WATER}};
        }, 150, 103, 1},
        {"bonds of the target", [](Duel& d, XwBullet::Info&) { d.target.m_cardInfo->fettersbattleAttributeAdd = {{14, 2.5f, 99}}; }, 0, 50, 1},
        {"the target's pieces", [](Duel& d, XwBullet::Info&) { d.target.m_ability.m_block = 0.1f; }, 90, 50, 1},
        {"a practised move", [](Duel& d, XwBullet::Info&) { Practise(d); }, 100, 59, 1},
        {"both, in a live fight with another client", [](Duel& d, XwBullet::Info&) {
            Practise(d);
            d.target.m_ability.m_block = 0.1f;
            XwBattleDataMgr::now.m_isWithOtherClient = true;
        }, 100, 50, 1},
        {"WakeUpSlap on a sleeping target", [](Duel& d, XwBullet::Info&) { d.move->m_id = Move::Wake_UpSlap; d.target.AddBufferDynamic(Status::Sleep, -1, d.attacker); }, 100, 100, 1},
        {"Brine below half health", [](Duel& d, XwBullet::Info&) { d.move->m_id = Move::Brine; d.target.SetCurrHp(49); }, 100, 150, 1},
        {"Brine at half health", [](Duel& d, XwBullet::Info&) { d.move->m_id = Move::Brine; d.target.SetCurrHp(50); }, 100, 50, 1},
        {"GyroBall against a faster target", [](Duel& d, XwBullet::Info&) { d.move->m_id = Move::GyroBall; d.attacker.m_speed = 10; }, 100, 150, 1},
        {"Assurance after an earlier hit", [](Duel& d, XwBullet::Info&) { d.move->m_id = Move::Assurance; d.target.m_isAssuranceEffective = true; }, 100, 100, 1},
    };
    for (const Case& c : cases) {
        Duel duel;
        Field::Instance->Init();
        duel.move->m_elementType = E_FIRE;
        XwBullet::Info& hit = *duel.MakeHit().m_info;
        c.change(duel, hit);
        const XwAttackCntx cntx = XwAttackCntx::Create(hit, duel.target);
        CHECK_EQ(cntx.m_strength, c.strength, c.what);
        CHECK_EQ(std::round(cntx.m_skillPower * 100), c.power * 100, c.what);
        CHECK_EQ(cntx.m_stab, c.stab, c.what);
        CHECK(!duel.target.IsExistBuffer(Status::Sleep));
        Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    }
}
// clang-format on
