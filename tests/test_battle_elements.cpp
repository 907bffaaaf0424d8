// The effectiveness of elements against others, and what changes it.
#include "Duel.h"
#include "WeatherMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"
#include "XwVNElementType.h"

using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;

TEST("The element chart applies, with exceptions for statuses, abilities and single moves") {
    // clang-format off
    struct Case { const char* what; int element, first, second; float factor; void (*change)(Duel&) = nullptr; };
    const Case cases[] = {
        {"strong", E_WATER, E_FIRE, E_NONE, 2}, {"strong against both elements", E_GROUND, E_FIRE, E_STEEL, 4}, {"weak", E_FIRE, E_WATER, E_NONE, 0.5f},
        {"without effect", E_NORMAL, E_GHOST, E_NONE, 0}, {"move without an element", E_NOT_ELEMENT, E_GHOST, E_NONE, 1},
        {"element that isn't in the chart", E_FIRE, 40, E_NONE, 1},
        {"ground against a flying target", E_GROUND, E_FLYING, E_NONE, 0},
        {"ground against a flying target after SmackDown", E_GROUND, E_FLYING, E_STEEL, 2, [](Duel& d) { d.target.AddBufferDynamic(Status::SmackDown, -1, d.attacker); }},
        {"strong winds protect flying targets", E_ICE, E_FLYING, E_DRAGON, 2, [](Duel&) { WeatherMgr::Instance->m_currentWeather = WeatherMgr::BattleWeatherType::BWStrongWinds; }},
        {"MiracleEye", E_PSYCHIC, E_DARK, E_FIGHTING, 1, [](Duel& d) { d.target.AddBufferDynamic(Status::MiracleEye, -1, d.attacker); }},
        {"Foresight", E_NORMAL, E_GHOST, E_NONE, 1, [](Duel& d) { d.target.AddBufferDynamic(Status::Foresight, -1, d.attacker); }},
        {"Scrappy", E_FIGHTING, E_GHOST, E_STEEL, 1, [](Duel& d) { Duel::SetAbility(d.attacker, Scrappy); }},
        {"Researcher", E_NORMAL, E_GHOST, E_NONE, 1, [](Duel& d) { Duel::SetAbility(d.attacker, Researcher); }},
        {"RockArmor", E_FIGHTING, E_NORMAL, E_NONE, 0, [](Duel& d) { Duel::SetAbility(d.target, RockArmor); }},
        {"RockArmor against Researcher", E_FIGHTING, E_NORMAL, E_NONE, 0, [](Duel& d) { Duel::SetAbility(d.target, RockArmor); Duel::SetAbility(d.attacker, Researcher); }},
        {"RockArmor against SunsteelStrike", E_FIGHTING, E_NORMAL, E_NONE, 2, [](Duel& d) { Duel::SetAbility(d.target, RockArmor); d.move->m_id = Move::SunsteelStrike; }},
        {"PunishSword", E_FIGHTING, E_GHOST, E_NONE, 2, [](Duel& d) { Duel::SetAbility(d.attacker, PunishSword, {2}); }},
        {"ThunderCircle", E_ELECTRIC, E_GROUND, E_NONE, 2, [](Duel& d) { Duel::SetAbility(d.attacker, ThunderCircle); }},
        {"SkySkin", E_NORMAL, E_GRASS, E_NONE, 2, [](Duel& d) { Duel::SetAbility(d.attacker, SkySkin); }},
        {"Electrify", E_FIRE, E_GROUND, E_WATER, 1, [](Duel& d) { d.attacker.AddBufferDynamic(Status::Electrify, -1, d.attacker); }},
        {"FreezeDry", E_ICE, E_WATER, E_GRASS, 4, [](Duel& d) { d.move->m_id = Move::FreezeDry; }},
        {"FlyingPress", E_FIGHTING, E_NORMAL, E_GRASS, 4, [](Duel& d) { d.move->m_id = Move::FlyingPress; }},
        {"status that avoids fire", E_FIRE, E_GRASS, E_NONE, 0, [](Duel& d) { d.target.AddBufferDynamic(Status::FATE_FIGHT_AVOID_FIRE_ATTACK, -1, d.target); }},
    };
    // clang-format on
    for (const Case& c : cases) {
        Duel duel;
        duel.move->m_elementType = c.element;
        duel.target.m_element1 = c.first;
        duel.target.m_element2 = c.second;
        if (c.change) c.change(duel);
        CHECK_EQ(XwVNElementCntx::GetElementFactor(duel.attacker, *duel.move, duel.target), c.factor, c.what);
        CHECK_EQ(duel.draws, 0, c.what);
        WeatherMgr::Instance->m_currentWeather = 0;
    }
}
