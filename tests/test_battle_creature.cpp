// A creature in battle: its effective stats, what saves it from defeat, and which statuses take hold.
#include "Duel.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"
#include "item_tables.h"

using enum XwCharacteristicMgr::Characteristic;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;
using MoveMode = XwSkillInfo::MoveMode;
using Gear = XwItem::EquipmentType;
using Field = XwFieldBufferMgr;

namespace {

// Makes an item to carry, by the kind of its effect, the effect's arguments and its probability.
RowPtr<XwLocalItemInfo> Thing(int kind, const std::vector<float>& args = {}, float chance = 1) {
    static std::deque<XwLocalItemInfo> made;
    XwLocalItemEquipEffect effect;
    effect.m_equipmentType = kind;
    effect.m_speParaList = args;
    effect.m_buffHitRate = chance;
    effect.m_elementType = {XwVNElementType::E_ALL};
    effect.m_abilityIncTypes = {1, 5};
    effect.m_abilityIncPercents = {0.2f, 0.5f};
    effect.m_abilityIncLv = 1;
    XwLocalItemInfo item;
    item.m_equipEffectInfo = effect;
    made.push_back(item);
    return &made.back();
}

void Lay(Duel& d, int type) { Field::Instance->CreateFieldBuffer(1, type, 5, 1, d.attacker); }

}  // namespace

// clang-format off
TEST("Stats follow stages, ailments, abilities and items, and are truncated after every step") {
    struct Case { const char* what; void (*change)(Duel&, XwCharacterEntity&); int (*ask)(XwCharacterEntity&); int value; };
    const auto attack = [](XwCharacterEntity& who) { return who.GetCurrPhysicalDamage(); };
    const auto spirit = [](XwCharacterEntity& who) { return who.GetCurrMagicalDamage(); };
    const auto guard = [](XwCharacterEntity& who) { return who.GetCurrPhysicalDefend(); };
    const auto spiritGuard = [](XwCharacterEntity& who) { return who.GetCurrMagicalDefend(); };
    const auto speed = [](XwCharacterEntity& who) { return who.GetSpeed(); };
    const Case cases[] = {
        {"attack stage -1", [](Duel&, auto& a) { a.m_currPhysicalDamage = 101; a.SetStage(BattleRules::Atk, -1); }, attack, 67},
        {"attack stage limited to +6", [](Duel&, auto& a) { a.SetStage(BattleRules::Atk, 9); }, attack, 400},
        {"critical hits ignore lowered attack", [](Duel&, auto& a) { a.SetStage(BattleRules::Atk, -3); }, [](auto& a) { return a.GetCurrPhysicalDamage(true); }, 100},
        {"critical hits ignore raised guard", [](Duel&, auto& a) { a.SetStage(BattleRules::Def, 2); }, [](auto& a) { return a.GetCurrPhysicalDefend(true); }, 100},
        {"hits that ignore stages", [](Duel&, auto& a) { a.SetStage(BattleRules::Def, 2); }, [](auto& a) { return a.GetCurrPhysicalDefend(false, true); }, 100},
        {"burn halves attack", [](Duel&, auto& a) { a.AddBufferDynamic(Status::Burn, -1, a); }, attack, 50},
        {"burn doesn't weaken Facade", [](Duel& d, auto& a) { a.AddBufferDynamic(Status::Burn, -1, a); a.m_currSkillClone = d.move; d.move->m_id = Move::Facade; }, attack, 100},
        {"Guts while burnt", [](Duel&, auto& a) { a.AddBufferDynamic(Status::Burn, -1, a); a.m_currCharacteristicId = Guts; }, attack, 150},
        {"FlareBoost while burnt", [](Duel&, auto& a) { a.AddBufferDynamic(Status::Burn, -1, a); a.m_currCharacteristicId = FlareBoost; }, spirit, 150},
        {"HugePower", [](Duel&, auto& a) { a.m_currCharacteristicId = HugePower; }, attack, 200},
        {"PowerTrick: attack is guard", [](Duel&, auto& a) { a.Count(Move::PowerTrick) = 1; a.m_currPhysicalDefend = 70; }, attack, 70},
        {"PowerTrick in a WonderRoom", [](Duel& d, auto& a) { a.Count(Move::PowerTrick) = 1; a.m_currPhysicalDamage = 130; Lay(d, Field::XwFieldBuffer_WonderRoom); }, guard, 130},
        {"WonderRoom exchanges both guards", [](Duel& d, auto& a) { a.m_currPhysicalDefend = 70; Lay(d, Field::XwFieldBuffer_WonderRoom); }, spiritGuard, 70},
        {"paralysis halves speed", [](Duel&, auto& a) { a.AddBufferDynamic(Status::Paralysis, -1, a); }, speed, 50},
        {"QuickFeet while paralysed", [](Duel&, auto& a) { a.AddBufferDynamic(Status::Paralysis, -1, a); a.m_currCharacteristicId = QuickFeet; }, speed, 150},
        {"Tailwind while paralysed", [](Duel& d, auto& a) { Lay(d, Field::XwFieldBuffer_Tailwind); a.AddBufferDynamic(Status::Paralysis, -1, a); }, speed, 100},
        {"second ability that always acts", [](Duel&, auto& a) { Duel::SetAbility(a, StrongPower, {0.3f}); a.m_currCharacteristicId = 0; a.m_secondCharacteristicId = StrongPower; }, attack, 130},
        {"second ability that acts in the first turns", [](Duel&, auto& a) { Duel::SetAbility(a, FullPower, {2, 0.4f}); a.m_currCharacteristicId = 0; a.m_secondCharacteristicId = FullPower; a.m_inBattleTotalTurn = 1; }, attack, 140},
        {"the same ability after these turns", [](Duel&, auto& a) { Duel::SetAbility(a, FullPower, {2, 0.4f}); a.m_currCharacteristicId = 0; a.m_secondCharacteristicId = FullPower; a.m_inBattleTotalTurn = 2; }, attack, 100},
        {"item that adds 20 % and a stage", [](Duel&, auto& a) { a.SetEquipmentItemInfo(Thing(Gear::E_INC_BASE_ABILITY)); }, attack, 180},
        {"item without effect while knocked off", [](Duel&, auto& a) { a.SetEquipmentItemInfo(Thing(Gear::E_INC_BASE_ABILITY)); a.AddBufferDynamic(Status::KnockOff, -1, a); }, attack, 100},
        {"item that acts even while knocked off", [](Duel&, auto& a) { a.SetEquipmentItemInfo(Thing(Gear::E_WARNING_BLADE, {0.5f})); a.AddBufferDynamic(Status::KnockOff, -1, a); }, attack, 150},
    };
    for (const Case& c : cases) {
        Duel duel;
        Field::Instance->Init();
        c.change(duel, duel.attacker);
        CHECK_EQ(c.ask(duel.attacker), c.value, c.what);
    }
}

TEST("Abilities, items and statuses react to a hit that would defeat the creature") {
    struct Case { const char* what; void (*change)(Duel&); std::string state; };
    const Case cases[] = {
        {"no protection", [](Duel&) {}, "target 0"},
        {"Sturdy at full health", [](Duel& d) { d.target.m_currCharacteristicId = Sturdy; }, "target 1"},
        {"Sturdy at less than full health", [](Duel& d) { d.target.m_currCharacteristicId = Sturdy; d.target.SetCurrHp(99); }, "target 0"},
        {"Endure", [](Duel& d) { d.target.AddBufferDynamic(Status::Endure, 1, d.target); }, "target 1"},
        {"FalseSwipe", [](Duel& d) { d.move->m_id = Move::FalseSwipe; }, "target 1"},
        {"focus band that takes effect", [](Duel& d) { d.target.SetEquipmentItemInfo(Thing(Gear::E_FOCUS_BAND, {1})); }, "target 1"},
        {"focus band without luck", [](Duel& d) { d.target.SetEquipmentItemInfo(Thing(Gear::E_FOCUS_BAND, {0})); }, "target 0"},
        {"InfinitySleep", [](Duel& d) { d.target.m_currCharacteristicId = InfinitySleep; }, "target 1"},
        {"PhoenixNirvana revives with higher stages", [](Duel& d) { d.target.m_currCharacteristicId = PhoenixNirvana; }, "target Atk+1 Def+1 SpA+1 SpD+1 Spe+1"},
        {"NirvanaReborn revives with half health", [](Duel& d) { Duel::SetAbility(d.target, NirvanaReborn, {0.5f}); }, "target 50"},
        {"amulet that revives", [](Duel& d) { d.target.SetEquipmentItemInfo(Thing(Gear::E_REBORN_AMULET)); }, ""},
        {"MERCY", [](Duel& d) { Duel::SetAbility(d.target, MERCY, {0.25f, 0.5f}); }, "attacker 75, target 1"},
        {"CURSE_FATE", [](Duel& d) { Duel::SetAbility(d.target, CURSE_FATE, {0.25f}); }, "target 25 Atk+2 SpA+2"},
        {"both faint from DestinyBond", [](Duel& d) { d.target.AddBufferDynamic(Status::DestinyBond, -1, d.target); }, "attacker 0, target 0"},
        {"LastBlow", [](Duel& d) { d.target.m_currCharacteristicId = LastBlow; d.attacker.SetDefaultHp(250); }, "attacker 150, target 0"},
        {"Substitute", [](Duel& d) { d.target.AddBufferDynamic(Status::Substitute, -1, d.target); d.target.m_substituteHp = 25; }, ""},
        {"Protect", [](Duel& d) { d.target.AddBufferDynamic(Status::Protect, 1, d.target); }, ""},
    };
    for (const Case& c : cases) {
        Duel duel;
        Field::Instance->Init();
        c.change(duel);
        XwBullet& bullet = duel.MakeHit();
        bullet.GetInfo()->m_finalDamage = 100;
        duel.target.BeHittedProc(bullet);
        CHECK_EQ(duel.State(), c.state, duel.Log());
        CHECK_EQ(duel.target.m_battleState == XwEntityBattleState::E_DEAD, duel.target.IsDead(), c.what);
    }
}

TEST("The report doesn't describe hits that were blocked, and self-inflicted hits don't trigger thorns") {
    {
        Duel guarded;
        guarded.SetEffectiveness(2);
        guarded.target.AddBufferDynamic(Status::Protect, 1, guarded.target);
        guarded.target.BeHittedProc(guarded.MakeHit());
        CHECK_EQ(guarded.Log(), Strings({"BATTLE_GUARDS_ITSELF", "target 100"}));
        guarded.target.AddBufferDynamic(Status::Substitute, -1, guarded.target);
        guarded.target.BeHittedProc(guarded.MakeHit());
        CHECK_EQ(guarded.Log(), Strings({"BATTLE_GUARDS_ITSELF"}));
    }
    {
        Duel calmed;
        XwCommonRangeEntity& who = calmed.target;
        who.AddBufferDynamic(Status::Confused, 3, who);
        who.SetEquipmentItemInfo(Thing(Gear::E_FOCUS_BAND, {0}));
        calmed.Log();
        XwBullet& own = calmed.MakeHit();
        own.GetInfo()->m_owner = who;
        own.GetInfo()->m_isHitVitalpart = true;
        who.BeHittedProc(own);
        CHECK_EQ(calmed.Log(), Strings({"BATTLE_CORD_CLEARS"}));
    }

    for (const int ability : {RoughSkin, WindInfiltrator}) {
        Duel dizzy;
        dizzy.nextDraws.assign(9, 0);
        dizzy.target.m_currCharacteristicId = ability;
        dizzy.move->m_modeList = {XwSkillInfo::MoveMode::E_MEELEE_ATK};
        dizzy.target.SetEquipmentItemInfo(Thing(Gear::E_THORNS_WHEN_HURT_BY_DIRECT_DMG, {0.5f}));
        XwBullet& own = dizzy.MakeHit();
        own.GetInfo()->m_owner = dizzy.target;
        dizzy.target.BeHittedProc(own);
        CHECK_EQ(dizzy.State(), "target 68", ability);
    }
}

TEST("The report says why a creature in the air can't be hit, since its figure stays on the ground") {
    Duel duel;
    duel.target.AddBufferDynamic(Status::Fly, -1, duel.target);
    for (const bool isEffectOnly : {false, true}) {
        XwBullet& bullet = duel.MakeHit();
        bullet.GetInfo()->m_isHit = false;
        bullet.GetInfo()->m_isEffectOnly = isEffectOnly;
        duel.target.BeHittedProc(bullet);
        CHECK_EQ(duel.Log(), Strings({"BATTLE_MISSED", "BATTLE_OUT_OF_REACH"}));
    }
}

TEST("A fainted creature stays down") {
    Duel duel;
    duel.target.SetEquipmentItemInfo(Thing(Gear::E_REBORN_AMULET));
    duel.target.SetCurrHp(0);
    CHECK_EQ(duel.target.GetCurrHp(), 100);  // the amulet works once
    duel.target.SetCurrHp(0);
    CHECK_EQ(duel.target.AddCurrHp(50), 0);
    duel.target.EnterIdle();
    duel.target.ChangeToDeadState();
    CHECK_EQ(duel.target.m_battleState, int(XwEntityBattleState::E_DEAD));
    CHECK_EQ(duel.otherSide.m_deadInfoList.size(), 1u);
    CHECK(duel.otherSide.m_currEntityList.empty());
}

TEST("A temporary change of full health is undone without side effects") {
    struct Case { int hp, change, during, after; };
    for (const Case& c : {Case{60, 50, 110, 60}, {60, -50, 10, 60}, {30, -50, 1, 51}, {100, -50, 50, 100}}) {
        Duel duel;
        duel.target.SetCurrHp(c.hp);
        duel.target.UpdateHpLimit(c.change);
        CHECK_EQ(duel.target.GetCurrHp(), c.during, c.hp);
        duel.target.UpdateHpLimit(0);
        CHECK_EQ(duel.target.GetCurrHp(), c.after, c.hp);
        CHECK_EQ(duel.target.GetDefaultHp(), 100);
    }
}

TEST("Some statuses don't take hold, and the report says why") {
    using enum XwVNElementType;
    struct Case { const char* what; void (*change)(Duel&); int status; std::string state; Strings log; };
    const Case cases[] = {
        {"another ailment", [](Duel& d) { d.target.AddBufferDynamic(Status::Burn, -1, d.target); }, Status::Poison, "target Burn", {"BATTLE_DLG_BUFFER_11"}},
        {"the same ailment again", [](Duel& d) { d.target.AddBufferDynamic(Status::Burn, -1, d.target); }, Status::Burn, "target Burn", {"BATTLE_DLG_BUFFER_03"}},
        {"burn on a fire creature", [](Duel& d) { d.target.m_element3 = E_FIRE; }, Status::Burn, "", {"BATTLE_NOT_AFRAID_OF"}},
        {"poison on a steel creature", [](Duel& d) { d.target.m_element2 = E_STEEL; }, Status::Poison, "", {"BATTLE_NOT_AFRAID_OF"}},
        {"a third element doesn't protect", [](Duel& d) { d.target.m_element3 = E_STEEL; }, Status::Poison, "target Poison", {}},
        {"UltimaSecret returns sleep", [](Duel& d) { d.target.m_currCharacteristicId = UltimaSecret; }, Status::Sleep, "attacker Sleep", {"BATTLE_OTHER_SLEEPS_INSTEAD"}},
        {"both have UltimaSecret", [](Duel& d) { d.target.m_currCharacteristicId = d.attacker.m_currCharacteristicId = UltimaSecret; }, Status::Sleep, "", {"BATTLE_OTHER_SLEEPS_INSTEAD", "BATTLE_OTHER_SLEEPS_INSTEAD"}},
        {"item that turns falling stages into rising ones", [](Duel& d) { d.target.SetEquipmentItemInfo(Thing(Gear::E_ABILITY_DOWN_SWAP)); }, Status::DecreasePhysicalAtkLv, "target Atk+1", {"BATTLE_FALL_BECOMES_RISE"}},
        {"item that keeps ailments off", [](Duel& d) { d.target.SetEquipmentItemInfo(Thing(Gear::E_COLORFUL_DEFENCE)); }, Status::Burn, "", {"BATTLE_COLOURS_KEEP_WELL"}},
    };
    for (const Case& c : cases) {
        Duel duel;
        Field::Instance->Init();
        c.change(duel);
        duel.Frames(2);
        duel.Log();
        duel.target.AddBufferDynamic(c.status, -1, duel.attacker, {.value = c.status < Status::IncreasePhysicalAtkLv ? -1.0f : 0});
        Strings log = duel.Log();
        duel.Frames(2);
        CHECK_EQ(duel.State(), c.state, c.what);
        log.resize(std::min(log.size(), c.log.size()));
        CHECK_EQ(log, c.log, c.what);
    }
}

TEST("Leaving the field ends temporary statuses, but not ailments") {
    Duel duel;
    XwCharacterEntity& who = duel.target;
    for (const int status : {Status::Burn, Status::KnockOff, Status::Taunt, Status::IncreasePhysicalAtkLv}) who.AddBufferDynamic(status, -1, who, {.value = 2});
    who.ChangeElement1(XwVNElementType::E_WATER);
    who.DoActionBeChange();
    who.RemoveAllLimitBuffers();
    CHECK_EQ(duel.State(), "target Burn");
    CHECK(who.IsExistBuffer(Status::KnockOff) && !who.IsExistBuffer(Status::Taunt));
    CHECK_EQ(who.m_element1, int(XwVNElementType::E_NORMAL));
    who.m_currCharacteristicId = NaturalCure;
    who.RemoveAllLimitBuffers();
    CHECK_EQ(duel.State(), "");
}

// Results: 0 for a miss, 1 for a hit, 2 for a hit with double power. The draw is the middle of its range, so moves hit
// from a probability of 50 % on.
TEST("Whether a move hits depends on accuracy, evasion, statuses and abilities") {
    struct Case { const char* what; void (*change)(Duel&, XwBullet::Info&); int result; int draws = 1; };
    const auto hidden = [](Duel& d, int status) { d.target.AddBufferDynamic(status, -1, d.target); };
    static const auto hide = hidden;
    const Case cases[] = {
        {"probability of 100 %", [](Duel&, auto&) {}, 1},
        {"probability of 50 %", [](Duel&, auto& b) { b.m_hitRate = 0.5f; }, 1},
        {"probability of 45 %", [](Duel&, auto& b) { b.m_hitRate = 0.45f; }, 0},
        {"raised evasion", [](Duel& d, auto&) { d.target.SetStage(BattleRules::Eva, 6); }, 0},
        {"raised evasion after Foresight", [](Duel& d, auto&) { d.target.SetStage(BattleRules::Eva, 6); hide(d, Status::Foresight); }, 1},
        {"raised evasion against KeenEye", [](Duel& d, auto&) { d.target.SetStage(BattleRules::Eva, 6); d.attacker.m_currCharacteristicId = KeenEye; }, 1},
        {"move that never misses", [](Duel& d, auto& b) { b.m_hitRate = 0; d.move->m_modeList = {MoveMode::E_MUST_HIT}; }, 1},
        {"status move without accuracy", [](Duel& d, auto& b) { b.m_hitRate = 0; d.move->m_classType = 3; }, 1},
        {"target in the air", [](Duel& d, auto&) { hide(d, Status::Fly); }, 0},
        {"Gust hits in the air, twice as hard", [](Duel& d, auto&) { hide(d, Status::Fly); d.move->m_id = Move::Gust; }, 2},
        {"NoGuard below the ground", [](Duel& d, auto&) { hide(d, Status::Dig); d.target.m_currCharacteristicId = NoGuard; }, 1},
        {"one-hit knockout, same level", [](Duel& d, auto&) { d.move->m_modeList = {MoveMode::E_ONE_HIT_KILL}; }, 0},
        {"one-hit knockout, 20 levels higher", [](Duel& d, auto&) { d.move->m_modeList = {MoveMode::E_ONE_HIT_KILL}; d.attacker.SetLv(30); }, 1},
        {"one-hit knockout, lower level", [](Duel& d, auto&) { d.move->m_modeList = {MoveMode::E_ONE_HIT_KILL}; d.target.SetLv(30); }, 0, 0},
        {"one-hit knockout, lower level, NoGuard", [](Duel& d, auto&) { d.move->m_modeList = {MoveMode::E_ONE_HIT_KILL}; d.target.SetLv(30); d.attacker.m_currCharacteristicId = NoGuard; }, 1, 0},
        {"one-hit knockout, same level, NoGuard", [](Duel& d, auto&) { d.move->m_modeList = {MoveMode::E_ONE_HIT_KILL}; d.attacker.m_currCharacteristicId = NoGuard; }, 0},
        {"MatBlock", [](Duel& d, auto&) { Field::Instance->CreateFieldBuffer(2, Field::XwFieldBuffer_MatBlock, 1, 1, d.target); }, 0},
    };
    for (const Case& c : cases) {
        Duel duel;
        Field::Instance->Init();
        XwBullet::Info& hit = *duel.MakeHit().GetInfo();
        hit.m_hitRate = 1;
        c.change(duel, hit);
        duel.draws = 0;
        const bool reached = duel.target.GetBulletCanHitMe(hit);
        CHECK_EQ(reached ? int(hit.m_skillPower / 50) : 0, c.result, c.what);
        CHECK_EQ(duel.draws, c.draws, c.what);
    }
}
// clang-format on
