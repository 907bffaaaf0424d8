// Moves: their costs, their bullets, and their effects besides damage.
#include "Duel.h"
#include "Messenger.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"
#include "move_tables.h"

using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;
using Mode = XwSkillInfo::MoveMode;
using Class = XwSkillInfo::ClassType;
using Field = XwFieldBufferMgr;

// clang-format off
TEST("Abilities of opponents raise the PP cost of a move") {
    struct Case { int ability, left; std::vector<float> args = {}; };
    for (const Case& c : {Case{NONE, 9}, {BugsSinging, 8}, {UltimatePunch, 8}, {Pressure, 8}, {SPIRIT_FORCE, 7, {2.9f}}, {BLIND_SMOKE, 8, {0, 1}}}) {
        Duel duel;
        Duel::SetAbility(duel.target, c.ability, c.args);
        duel.move->ConsumePP(duel.attacker, {duel.attacker, duel.target});
        CHECK_EQ(duel.move->m_currPPVal, c.left, c.ability);
    }
    Duel duel;
    Duel::SetAbility(duel.target, Pressure);
    duel.move->m_currPPVal = 1;
    duel.move->ConsumePP(duel.attacker, {duel.target});
    CHECK_EQ(duel.move->m_currPPVal, 0);
}

TEST("The target changes the power of some moves, which doesn't add up over several uses") {
    struct Case { const char* what; int move; void (*change)(Duel&); float power; };
    const Case cases[] = {
        {"plain", Move::Pound, [](Duel&) {}, 50}, {"light target", Move::LowKick, [](Duel& d) { d.target.m_weight = 9.9f; }, 20},
        {"weight between two steps", Move::LowKick, [](Duel& d) { d.target.m_weight = 9.95f; }, 20}, {"heavy target", Move::GrassKnot, [](Duel& d) { d.target.m_weight = 200; }, 120},
        {"Stomp on a minimized target", Move::Stomp, [](Duel& d) { d.target.AddBufferDynamic(Status::Minimize, -1, d.target); }, 100},
        {"Earthquake on a target below the ground", Move::Earthquake, [](Duel& d) { d.target.AddBufferDynamic(Status::Dig, -1, d.target); }, 100},
        {"IronFist", Move::MachPunch, [](Duel& d) { Duel::SetAbility(d.attacker, IronFist); }, 60},
        {"IronFist with a move that isn't a punch", Move::PayDay, [](Duel& d) { Duel::SetAbility(d.attacker, IronFist); }, 50},
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.move->m_id = c.move;
        c.change(duel);
        for (int again = 0; again < 2; ++again) duel.move->TargetAffectSkill(duel.target, 50, duel.attacker);
        CHECK_EQ(int(duel.move->m_skillPower), int(c.power), c.what);
    }
}

TEST("After a hit, drain, recoil and reactions change the attacker") {
    struct Case { const char* what; int move; std::vector<int> modes; float damage; const char* state; int ability = NONE, targetAbility = NONE; };
    const Case cases[] = {  // the attacker has 50 of 100 health
        {"GigaDrain", Move::GigaDrain, {}, 40, "attacker 70"}, {"GigaDrain against LiquidOoze", Move::GigaDrain, {}, 40, "attacker 30", NONE, LiquidOoze},
        {"DrainingKiss", Move::DrainingKiss, {}, 40, "attacker 80"}, {"recoil", Move::DoubleEdge, {Mode::E_THORNS}, 90, "attacker 20"},
        {"RockHead prevents recoil", Move::DoubleEdge, {Mode::E_THORNS}, 90, "attacker 50", RockHead}, {"no recoil without damage", Move::DoubleEdge, {Mode::E_THORNS}, 0, "attacker 50"},
        {"HighJumpKick that misses", Move::HighJumpKick, {Mode::E_THORNS}, 0, "attacker 25"}, {"HighJumpKick that hits", Move::HighJumpKick, {Mode::E_THORNS}, 1, "attacker 50"},
        {"Struggle", Move::Struggle, {Mode::E_THORNS, Mode::E_MEELEE_ATK}, 9, "attacker 25"},
        {"IronBarbs", Move::Pound, {Mode::E_MEELEE_ATK}, 9, "attacker 38", NONE, IronBarbs}, {"PowerUpPunch", Move::PowerUpPunch, {}, 0, "attacker 50 Atk+1"},
        {"ShowPoint", Move::ShowPoint, {}, 9, "attacker 50 Def-1 SpD-1"},
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.attacker.SetCurrHp(50);
        duel.move->m_id = c.move;
        duel.move->m_modeList = c.modes;
        duel.move->m_modeArgsList = {0.25f, 0.25f};
        Duel::SetAbility(duel.attacker, c.ability);
        Duel::SetAbility(duel.target, c.targetAbility);
        XwBullet& bullet = duel.MakeHit();
        bullet.BulletDamgeResult(c.damage);
        bullet.BulletDoThorns(c.damage);
        CHECK_EQ(duel.State(), c.state, c.what);
    }
}

TEST("Some moves have a damage formula of their own; Reflect halves the damage of hits") {
    struct Case { const char* what; int move; void (*change)(Duel&); int damage; bool sets = true; };
    const Case cases[] = {
        {"normal move", Move::Pound, [](Duel&) {}, 7, false}, {"fixed damage", Move::SonicBoom, [](Duel& d) { d.move->m_modeArgsList = {20.9f}; }, 20},
        {"damage by level", Move::NightShade, [](Duel&) {}, 10}, {"half of the target's health", Move::SuperFang, [](Duel& d) { d.target.SetCurrHp(7); }, 3},
        {"half of 1 health", Move::SuperFang, [](Duel& d) { d.target.SetCurrHp(1); }, 1},
        {"Counter", Move::Counter, [](Duel& d) { d.attacker.m_injuryList = {{.CardId = 2, .Type = Class::E_PHYSICAL, .InjuryValue = 20.9f}}; }, 40},
        {"MirrorCoat after a physical hit", Move::MirrorCoat, [](Duel& d) { d.attacker.m_injuryList = {{.CardId = 2, .Type = Class::E_PHYSICAL, .InjuryValue = 20}}; }, 0},
        {"MetalBurst after a special hit", Move::MetalBurst, [](Duel& d) { d.attacker.m_injuryList = {{.CardId = 2, .Type = Class::E_SPECIAL, .InjuryValue = 40}}; }, 60},
        {"Endeavor", Move::Endeavor, [](Duel& d) { d.attacker.SetCurrHp(80); }, 20},
        {"Endeavor on a weaker target", Move::Endeavor, [](Duel& d) { d.target.SetCurrHp(30); }, 0}, {"Bide without any damage before", Move::Bide, [](Duel&) {}, 0},
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.move->m_id = c.move;
        duel.move->m_scaleCoefficient = 1;
        duel.move->SetOwner(duel.attacker);
        if (c.sets && c.move != Move::Endeavor && c.move != Move::Bide) duel.move->m_modeList = {Mode::E_STATIC_DMG_ATK};
        c.change(duel);
        int damage = 7;
        CHECK_EQ(XwGameEntityUtils::HandleSpeSkillHit(duel.MakeHit(), duel.target, damage), c.sets, c.what);
        CHECK_EQ(damage, c.damage, c.what);
    }

    Duel duel;
    Field::Instance->Init();
    Field::Instance->CreateFieldBuffer(2, Field::XwFieldBuffer_Reflect, 5, 1, duel.target);
    const auto softened = [&](int damage) {
        XwGameEntityUtils::HandleFieldBufferForDamage(duel.MakeHit(), duel.target, damage);
        return damage;
    };
    CHECK_EQ(softened(100), 50);
    CHECK_EQ(softened(5), 2);  // 2.5, rounded to even
    Duel::SetAbility(duel.attacker, Infiltrator);
    CHECK_EQ(softened(100), 100);
}
// clang-format on

TEST("Critical stages add up, to at most 3") {
    struct Case {
        const char* what;
        int mode, stage, ability, expected;
        bool focused;
    };
    for (const Case& c :
         {Case{"plain", 0, 0, NONE, 0, false},
          {"FocusEnergy and a move with a high critical rate", Mode::E_EASY_HIT_HEART, 0, NONE, 3, true},
          {"SuperLuck and a raised stage", Mode::E_NORMAL, 1, SuperLuck, 2, false},
          {"move that is always critical", Mode::E_MUST_HIT_HEART, 2, SuperLuck, 3, false}}) {
        Duel duel;
        duel.move->m_modeList = {c.mode};
        duel.attacker.SetStage(BattleRules::Crit, c.stage);
        Duel::SetAbility(duel.attacker, c.ability);
        if (c.focused) duel.attacker.AddBufferDynamic(Status::FocusEnergy, -1, duel.attacker);
        CHECK_EQ(XwGameEntityUtils::GetHitVitalpartLevel(duel.attacker, *duel.move), c.expected, c.what);
    }
}

TEST("Safeguard and misty ground keep ailments off") {
    struct Case {
        const char* what;
        int field, status;
        bool yawned, arrives;
    };
    for (const Case& c :
         {Case{"no field effect", 0, Status::Burn, false, true},
          {"burn under Safeguard", Field::XwFieldBuffer_Safeguard, Status::Burn, false, false},
          {"sleep under Safeguard", Field::XwFieldBuffer_Safeguard, Status::Sleep, false, false},
          {"sleep caused by an earlier yawn", Field::XwFieldBuffer_Safeguard, Status::Sleep, true, true},
          {"yawn under Safeguard", Field::XwFieldBuffer_Safeguard, Status::Yawn, false, false},
          {"poison on misty ground", Field::XwFieldBuffer_MistyTerrain, Status::Poison, false, false},
          {"lower speed on misty ground", Field::XwFieldBuffer_MistyTerrain, Status::DecreaseSpeedLv, false, true}}) {
        Duel duel;
        Field::Instance->Init();
        if (c.field) Field::Instance->CreateFieldBuffer(2, c.field, 5, 1, duel.target);
        duel.target.AddBufferDynamic(c.status, -1, duel.attacker, {.triggedType = c.yawned});
        CHECK_EQ(duel.target.IsExistBuffer(c.status), c.arrives, c.what);
    }
}

TEST("A bullet takes a second from any distance, and always reports its end") {
    Duel duel;
    std::vector<int> ended;
    const auto fire = [&](int number, Vec3 from, bool atTarget, float delay) {
        const auto hit = std::make_shared<XwBullet::Info>(*duel.MakeHit().m_info);
        hit->m_isGenAtTarget = atTarget;
        hit->m_hitDelay = delay;
        hit->m_targetPos = {9, 0, 0};
        hit->m_destroyCallBack = [&ended, number] { ended.push_back(number); };
        XwBulletManager::CreateBullet(from, hit);
    };
    fire(1, {0, 0, 0}, false, 0);
    fire(2, {8, 0, 0}, false, 0);
    fire(3, {0, 0, 0}, true, 0.5f);
    fire(4, {9, 0, 0}, false, 0);
    duel.Frames(10);
    CHECK_EQ(ended, std::vector<int>{4});
    duel.Frames(60);
    CHECK_EQ(ended, (std::vector<int>{4, 3}));
    duel.Frames(60);
    CHECK_EQ(ended, (std::vector<int>{4, 3, 1, 2}));
}

TEST("Copies of a move share no data with it") {
    Duel duel;
    duel.move->m_skillPriority = 1;
    duel.move->m_currPPVal = 3;
    duel.move->m_bulletList.resize(1);
    duel.move->m_bulletList[0].m_buffInfoList.resize(1);
    duel.move->SetOwner(duel.attacker);
    CHECK_EQ(int(duel.move->Clone()->m_skillPriority), 1);
    const SkillPtr copy = duel.move->SkillRealClone();
    CHECK(copy->GetOwner() == &duel.attacker && copy->m_skillPriority == 0 && copy->m_currPPVal == 10);
    copy->m_bulletList[0].m_buffInfoList[0].m_rate = 0.5f;
    CHECK_EQ(float(duel.move->m_bulletList[0].m_buffInfoList[0].m_rate), 0.0f);

    // A table row fills the entries that the profile has, and decides who gets each status.
    XwLocalBuffInfo own, carried;
    own.m_id = 1;
    own.m_buffType = Status::IncreaseSpeedLv;
    own.m_propertyValue = 2;
    carried.m_id = 2;
    carried.m_buffType = Status::Poison;
    carried.m_buffEffectType = 2;
    XwLocalActiveSkillInfo row;
    row.m_id = Move::Toxic;
    row.m_classType = Class::E_STATUS;
    XwLocalBuffContext& context = row.m_buffContext.make();
    context.m_buffList.resize(2);
    context.m_buffList[0].m_info = carried;
    context.m_buffList[0].m_trigRate = 0.3f;
    context.m_buffList[1].m_info = own;
    context.m_buffList[1].m_trigRate = 1;
    XwCharacterProfSkillInfo profile;
    profile.m_eEffectType = XwSkillInfo::EffectType::E_DEBUFF;
    profile.m_buffInfoList.resize(1);
    profile.m_bulletList.resize(1);
    profile.m_bulletList[0].m_buffInfoList.resize(1);
    XwSkillInfo::SetDataInfo(profile, row);
    const XwCharacterProfBuffInfo &mine = profile.m_buffInfoList[0],
                                  &theirs = profile.m_bulletList[0].m_buffInfoList[0];
    CHECK(mine.m_buffType == Status::IncreaseSpeedLv &&
          mine.m_targetType == XwCharacterBuffer::TargetType::E_TO_MYSELF);
    CHECK(theirs.m_buffType == Status::Poison && theirs.m_targetType == XwCharacterBuffer::TargetType::E_TO_ENEMY);
    CHECK(theirs.m_skillId == Move::Toxic && theirs.m_hitRate == 0.3f);
    CHECK_EQ(int(profile.m_eEffectType), int(XwSkillInfo::EffectType::E_DEBUFF));
}
