// Whole turns of a creature: its command, checks, bullets and the end of the action.
#include "Duel.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwMacro.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"
#include "named_places.h"

using enum XwCharacteristicMgr::Characteristic;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;
using MoveMode = XwSkillInfo::MoveMode;
using Effect = XwSkillInfo::EffectType;

namespace {

// A duel in which only the attacker acts. Its move always hits and has no further effect.
struct BattleSim : Duel {
    BattleSim() {
        XwFieldBufferMgr::Instance->Init();
        move->m_name = "move";
        move->m_hitRate = 1;
        move->m_attackPriority = XwBattlePriority::AttackPriority::E_FRONT;
        move->m_bulletList = {XwCharacterProfBulletInfo()};
        for (const int id : {Move::Struggle, Move::NoPropertySkill}) {
            const auto special = std::make_shared<XwSkillInfo>(*move);
            special->m_id = id;
            attacker.m_specialSkillInfoList.push_back(special);
        }
        Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &BattleSim::OnTurnEnd);
    }
    ~BattleSim() { Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &BattleSim::OnTurnEnd); }
    void OnTurnEnd() { ++turnEnds; }

    void Carry(int status, int type, float chance = 1) {  // adds a status that the move causes
        XwCharacterProfBuffInfo record;
        record.m_buffType = status;
        record.m_durationTurn = -1;
        record.m_hitRate = chance;
        record.m_targetType = type;
        if (move->m_eEffectType >= Effect::E_BUFF) move->m_buffInfoList.push_back(record);
        else move->m_bulletList.front().m_buffInfoList.push_back(record);
    }
    void ForItself(int effect) {
        move->m_eEffectType = effect;
        move->m_attackPriority = XwBattlePriority::AttackPriority::E_SELF;
        move->m_classType = XwSkillInfo::ClassType::E_STATUS;
        move->m_bulletList.clear();
    }
    void Prepares(int status) {  // makes the move take two turns
        XwCharacterProfBuffInfo record;
        record.m_buffType = status;
        record.m_durationTurn = 2;
        record.m_hitRate = 1;
        move->m_buffInfoList.push_back(record);
    }
    // Plays the side's turn to its end and returns its length in tenths of a second.
    int Act(const SkillPtr& with) {
        XwBattleDataMgr::now.m_characterPriorityQ = {side};
        attacker.SetCurrUseSkillInfo(with);
        attacker.DoBattleAction();
        int ticks = 0;
        while (!XwBattleDataMgr::IsCharacterQueueEmpty() && ticks < 1200) {
            Frames();
            ++ticks;
        }
        Frames(10);
        return ticks / 12;
    }
    int Act() { return Act(move); }
    int turnEnds = 0;
    bool stunned = false;
};

}  // namespace

// clang-format off
TEST("A move has its effect, takes its time and ends the turn exactly once") {
    struct Case { const char* what; void (*change)(BattleSim&); std::string state; int time; int uses; };
    const Case cases[] = {
        {"a hit", [](BattleSim&) {}, "target 68", 21, 9},
        {"a miss", [](BattleSim& b) { b.move->m_hitRate = 0.1f; }, "", 21, 9},
        {"two hits", [](BattleSim& b) { b.move->m_id = Move::DoubleKick; b.move->m_modeList = {MoveMode::E_COMBO_ATK}; }, "target 36", 23, 9},
        {"the target has fainted", [](BattleSim& b) { b.target.SetCurrHp(0); }, "target 0", 18, 10},
        {"flinched", [](BattleSim& b) { b.attacker.AddBufferDynamic(Status::Flinch, 1, b.target); }, "", 18, 10},
        {"hit that burns the target", [](BattleSim& b) { b.Carry(Status::Burn, XwCharacterBuffer::TargetType::E_TO_ENEMY); }, "target 56 Burn", 21, 9},
        {"hit that burns the user", [](BattleSim& b) { b.Carry(Status::Burn, XwCharacterBuffer::TargetType::E_TO_MYSELF); }, "attacker 88 Burn, target 68", 21, 9},
        {"protected", [](BattleSim& b) { b.target.AddBufferDynamic(Status::Protect, 1, b.target); }, "", 21, 9},
        {"SpikyShield hurts the attacker", [](BattleSim& b) { b.target.AddBufferDynamic(Status::Protect, 1, b.target); b.target.Count(Move::SpikyShield) = 1; b.move->m_modeList = {MoveMode::E_MEELEE_ATK}; }, "attacker 88", 21, 9},
        {"the attacker faints from SpikyShield", [](BattleSim& b) { b.attacker.SetCurrHp(10); b.target.AddBufferDynamic(Status::Protect, 1, b.target); b.target.Count(Move::SpikyShield) = 1; b.move->m_modeList = {MoveMode::E_MEELEE_ATK}; }, "attacker 0", 0, 10},
        {"Taunt replaces a status move", [](BattleSim& b) { b.attacker.AddBufferDynamic(Status::Taunt, 3, b.target); b.move->m_classType = 3; }, "target 68", 21, 10},
        {"BellyDrum with too little health", [](BattleSim& b) { b.move->m_id = Move::BellyDrum; b.ForItself(Effect::E_BUFF); b.attacker.SetCurrHp(50); }, "attacker 50", 18, 10},
        {"BellyDrum", [](BattleSim& b) { b.move->m_id = Move::BellyDrum; b.ForItself(Effect::E_BUFF); b.attacker.SetCurrHp(51); }, "attacker 1 Atk+6", 20, 9},
        {"Explosion", [](BattleSim& b) { b.move->m_id = Move::Explosion; }, "attacker 0, target 68", 21, 9},
        {"healing", [](BattleSim& b) { b.move->m_id = Move::Recover; b.ForItself(Effect::E_HEALING); b.attacker.SetCurrHp(30); }, "attacker 80", 20, 9},
        {"Recover under HealBlock", [](BattleSim& b) { b.move->m_id = Move::Recover; b.ForItself(Effect::E_HEALING); b.attacker.SetCurrHp(30); b.attacker.AddBufferDynamic(Status::HealBlock, 5, b.target); }, "attacker 30", 20, 9},
    };
    for (const Case& c : cases) {
        BattleSim sim;
        c.change(sim);
        sim.Frames(2);
        sim.Log();
        const int time = sim.Act();
        CHECK_EQ(sim.State(), c.state, c.what);
        CHECK_EQ(time, c.time, c.what);
        CHECK_EQ(sim.move->m_currPPVal, c.uses, c.what);
        CHECK_EQ(sim.turnEnds, 1, c.what);
        CHECK_EQ(sim.attacker.IsIdleOrDead(), true, c.what);
    }
}

TEST("A move that takes two turns costs PP only once") {
    struct Case { const char* what; void (*change)(BattleSim&); std::string first, second; int uses; };
    const Case cases[] = {
        {"SolarBeam", [](BattleSim& b) { b.move->m_id = Move::SolarBeam; }, "", "target 68", 9},
        {"SolarBeam in the sun takes one turn", [](BattleSim& b) { b.move->m_id = Move::SolarBeam; WeatherMgr::Instance->ChangeToWeather(Named::BLAZING_SUN, false, 5); }, "target 68", "target 36", 8},
        {"Fly", [](BattleSim& b) { b.move->m_id = Move::Fly; b.Prepares(Status::Fly); }, "", "target 68", 9},
        {"Fly, interrupted by Flinch", [](BattleSim& b) { b.move->m_id = Move::Fly; b.Prepares(Status::Fly); b.stunned = true; }, "", "", 9},
    };
    for (const Case& c : cases) {
        BattleSim sim;
        sim.move->m_modeList = {MoveMode::E_FOCUS_ENERGY_ATK};
        sim.Prepares(Status::EnergyCharge);
        c.change(sim);
        for (auto& record : sim.move->m_buffInfoList) record.m_skillId = sim.move->m_id;
        sim.Act();
        CHECK_EQ(sim.State(), c.first, c.what);
        if (sim.stunned) sim.attacker.AddBufferDynamic(Status::Flinch, 1, sim.target);
        sim.BeginTurn();
        sim.attacker.SelectSkillById(sim.move->m_id);
        sim.Act(sim.attacker.m_currUseSkillInfo);
        CHECK_EQ(sim.State(), c.second, c.what);
        CHECK_EQ(sim.move->m_currPPVal, c.uses, c.what);
        CHECK_EQ(sim.attacker.IsHaveNotInFieldBuffer(), false, c.what);
    }
}

TEST("A rampage goes on even if it began with the move's last PP") {
    BattleSim sim;
    sim.move->m_id = Move::Outrage;
    sim.move->m_currPPVal = 1;
    sim.Prepares(Status::ContinuousSkill);
    sim.move->m_buffInfoList[0].m_skillId = Move::Outrage;
    sim.Act();
    sim.BeginTurn();
    sim.attacker.SelectSkillByAuto(sim.target);
    sim.Act(sim.attacker.m_currUseSkillInfo);
    CHECK_EQ(sim.State(), "attacker Confused, target 36");
}

TEST("A great move that is used up turns into Struggle, even if another client commands it") {
    BattleSim sim;
    const SkillPtr great = sim.attacker.m_zSkillInfo = std::make_shared<XwSkillInfo>(*sim.move);
    great->m_id = Move::Tackle;
    great->m_currPPVal = 1;
    for (const int expected : {Move::Tackle, Move::Struggle}) {
        sim.attacker.SelectSkillById(great->m_id);
        CHECK_EQ(sim.attacker.m_currUseSkillInfo->m_id, expected);
        sim.Act(sim.attacker.m_currUseSkillInfo);
        sim.BeginTurn();
    }
}

TEST("Moves with special rules change health and stages as they should") {
    struct Case { const char* what; int id; void (*change)(BattleSim&); std::string state; };
    const auto none = [](BattleSim&) {};
    const Case cases[] = {
        {"PainSplit", Move::PainSplit, [](BattleSim& b) { b.attacker.SetCurrHp(20); b.move->m_bulletList.clear(); }, "attacker 60, target 60"},
        {"Haze", Move::Haze, [](BattleSim& b) { b.attacker.SetStage(BattleRules::Atk, 2); b.target.SetStage(BattleRules::Spe, -1); b.move->m_bulletList.clear(); }, ""},
        {"GuardSwap", Move::GuardSwap, [](BattleSim& b) { b.attacker.SetStage(BattleRules::Def, -2); b.target.SetStage(BattleRules::SpD, 3); b.move->m_bulletList.clear(); }, "attacker SpD+3, target Def-2"},
        {"TopsyTurvy", Move::TopsyTurvy, [](BattleSim& b) { b.target.SetStage(BattleRules::Atk, 3); b.target.SetStage(BattleRules::Eva, -1); b.move->m_bulletList.clear(); }, "target Atk-3 Eva+1"},
        {"Hex against an ailment", Move::Hex, [](BattleSim& b) { b.target.AddBufferDynamic(Status::Paralysis, -1, b.target); }, "target 37 Paralysis"},
        {"Reversal with 1 health", Move::Reversal, [](BattleSim& b) { b.attacker.SetCurrHp(1); b.target.SetDefaultHp(1000); b.target.SetCurrHp(1000); }, "attacker 1, target 875"},
        {"Technician", Move::Pound, [](BattleSim& b) { b.attacker.m_currCharacteristicId = Technician; }, "target 52"},
        {"FoulPlay uses the target's attack", Move::FoulPlay, [](BattleSim& b) { b.target.m_currPhysicalDamage = 200; }, "target 38"},
        {"normal move", Move::Pound, none, "target 68"},
    };
    for (const Case& c : cases) {
        BattleSim sim;
        sim.move->m_id = c.id;
        c.change(sim);
        sim.Act();
        CHECK_EQ(sim.State(), c.state, c.what);
        CHECK_EQ(sim.attacker.m_currPhysicalDamage, 100, c.what);
    }
}

TEST("Transforming copies stats, moves and elements, and is undone completely") {
    BattleSim sim;
    const auto other = std::make_shared<XwSkillInfo>(*sim.move);
    other->m_id = Move::Tackle;
    sim.target.m_activeSkillInfoList = {other};
    sim.target.m_currPhysicalDamage = 180;
    sim.target.m_element1 = XwVNElementType::E_WATER;
    sim.target.SetStage(BattleRules::Atk, 2);
    sim.attacker.m_defaultSkillInfoList = sim.attacker.m_activeSkillInfoList;
    sim.attacker.SetPropertyByTransform(sim.target);
    CHECK_EQ(sim.attacker.GetCurrPhysicalDamage(), 360);
    CHECK_EQ(sim.attacker.GetSkillInfoById(Move::Tackle)->m_currPPVal, 5);
    CHECK(sim.attacker.IsContainElementType(XwVNElementType::E_WATER));
    sim.attacker.ResetToSelfFromTransform();
    CHECK_EQ(sim.attacker.GetCurrPhysicalDamage(), 100);
    CHECK(sim.attacker.GetSkillInfoById(Move::Pound) && !sim.attacker.IsContainElementType(XwVNElementType::E_WATER));
}
// clang-format on

TEST("Automatic play chooses the most effective move that has PP, and Explosion last") {
    BattleSim sim;
    XwCharacterEntity& who = sim.attacker;
    who.m_activeSkillInfoList.clear();
    const auto add = [&](int id, int element, int moveClass = XwSkillInfo::ClassType::E_PHYSICAL) {
        const auto move = std::make_shared<XwSkillInfo>(*sim.move);
        move->m_id = id;
        move->m_elementType = element;
        move->m_classType = moveClass;
        who.m_activeSkillInfoList.push_back(move);
    };
    const auto choose = [&] {
        who.m_currUseSkillInfo = nullptr;
        who.SelectSkillByAuto(sim.target);
        return who.m_currUseSkillInfo->m_id;
    };
    using enum XwVNElementType;
    add(Move::Growl, E_NORMAL, XwSkillInfo::ClassType::E_STATUS);
    add(Move::Explosion, E_WATER);
    add(Move::Tackle, E_NORMAL);
    add(Move::Bubble, E_WATER);
    add(Move::WaterGun, E_WATER);
    sim.target.m_element1 = E_FIRE;
    CHECK_EQ(choose(), int(Move::Bubble));  // the first of the most effective ones
    who.AddBufferDynamic(Status::Taunt, 3, sim.target);
    CHECK_EQ(choose(), int(Move::Bubble));
    who.RemoveBuffer(Status::Taunt);
    who.m_historySkillList = {{.UseSkillId = Move::Tackle}};
    who.AddBufferDynamic(Status::Encore, 3, sim.target);
    sim.Frames();
    CHECK_EQ(choose(), int(Move::Tackle));
    who.AddBufferDynamic(Status::Disable, 4, sim.target);
    sim.Frames();
    CHECK_EQ(choose(), int(Move::Struggle));  // the only move that Encore allows is disabled
    who.RemoveBuffer(Status::Encore);
    who.RemoveBuffer(Status::Disable);
    for (const SkillPtr& move : who.m_activeSkillInfoList)
        if (move->m_elementType == E_WATER || move->m_id == Move::Tackle)
            move->m_currPPVal = move->m_id == Move::Explosion;
    CHECK_EQ(choose(), int(Move::Growl));
    CHECK_EQ(choose(), int(Move::Growl));  // Explosion is kept for the end
    who.m_activeSkillInfoList.front()->m_currPPVal = 0;
    CHECK_EQ(choose(), int(Move::Explosion));
    who.m_activeSkillInfoList[1]->m_currPPVal = 0;
    CHECK_EQ(choose(), int(Move::Struggle));
}
