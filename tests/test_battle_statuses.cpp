// Statuses and field effects, turn by turn.
#include "Duel.h"
#include "Messenger.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwBuffers.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"

using enum XwCharacteristicMgr::Characteristic;
using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;
using Field = XwFieldBufferMgr;

// clang-format off
TEST("Statuses act at the end of each turn and last as long as they should") {
    struct Case { const char* what; int status, turns, skill; std::vector<std::string> states; int ability = NONE; };
    const Case cases[] = {
        {"burn", Status::Burn, -1, 0, {"target 88 Burn", "target 76 Burn"}},
        {"burn with Heatproof", Status::Burn, -1, 0, {"target 94 Burn"}, Heatproof},
        {"burn with MagicGuard", Status::Burn, -1, 0, {"target Burn"}, MagicGuard},
        {"poison", Status::Poison, -1, 0, {"target 88 Poison", "target 76 Poison"}},
        {"Toxic grows each turn", Status::Poison, -1, Move::Toxic, {"target 94 Poison", "target 82 Poison", "target 64 Poison"}},
        {"poison with PoisonHeal", Status::Poison, -1, Move::Toxic, {"target Poison"}, PoisonHeal},
        {"curse", Status::Curse, -1, 0, {"target 75 Curse", "target 50 Curse"}},
        {"LeechSeed", Status::LeechSeed, -1, 0, {"target 88 LeechSeed"}},
        {"trapped for five turns", Status::PartiallyTrapped, 99, 0, {"target 88 Trapped", "target 76 Trapped", "target 64 Trapped", "target 52 Trapped", "target 40"}},
        {"flinching for one turn", Status::Flinch, 1, 0, {""}},
        {"sleep for four turns", Status::Sleep, -1, 0, {"target Sleep", "target Sleep", "target Sleep", ""}},
        {"sleep with EarlyBird", Status::Sleep, -1, 0, {"target Sleep", ""}, EarlyBird},
        {"a rampage ends in confusion", Status::ContinuousSkill, -1, Move::Thrash, {"target Thrash", "target Confused"}},
        {"a yawn ends in sleep", Status::Yawn, 2, 0, {"target Yawn", "target Sleep"}},
        {"PerishSong", Status::PerishSong, 3, 0, {"", "", "target 0"}},
    };
    for (const Case& c : cases) {
        Duel duel;
        Duel::SetAbility(duel.target, c.ability);
        XwCharacterProfBuffInfo record;
        record.m_buffType = c.status;
        record.m_durationTurn = c.turns;
        record.m_skillId = c.skill;
        duel.target.AddBufferInner(XwCharacterBuffer::Info::Create(record), duel.attacker);
        duel.Frames(2);
        for (const std::string& state : c.states) {
            duel.EndTurn();
            CHECK_EQ(duel.State(), state, c.what);
            duel.BeginTurn();
        }
    }
}
// clang-format on

TEST("The report names a new status once, and not again when its creature faints") {
    for (const int status : {Status::Burn, Status::Freeze, Status::Paralysis, Status::Poison, Status::Sleep,
                             Status::Confused, Status::PartiallyTrapped}) {
        Duel duel;
        duel.target.AddBufferDynamic(status, 9, duel.attacker);
        duel.Frames(120);
        const Strings told = duel.Log();
        CHECK(!told.empty() && std::ranges::count(told, told.back()) == 1, status);
        duel.target.SetCurrHp(0, {.checkDead = false});
        duel.Log();
        duel.target.ChangeToDeadState();
        duel.Frames(120);
        for (const std::string& line : duel.Log()) CHECK(!line.starts_with("BATTLE_DLG_BUFFER"), status, line);
    }
}

TEST("The report says when a stage rises, and when it is at its limit") {
    Duel duel;
    duel.target.SetStage(BattleRules::Atk, 5);
    for (const char* line : {"BATTLE_ATTACK_UP", "BATTLE_STAGE_AT_ITS_END"}) {
        duel.target.AddBufferDynamic(Status::IncreasePhysicalAtkLv, -1, duel.target, {.value = 2});
        duel.Frames(90);
        CHECK_EQ(duel.Log(), Strings{line});
    }
}

TEST("The report says that a hit has made an enraged creature stronger, until it is at the limit") {
    Duel duel;
    duel.target.AddBufferDynamic(Status::Rage, -1, duel.target);
    duel.target.SetStage(BattleRules::Atk, 5);
    duel.Log();
    for (const bool rises : {true, false}) {
        duel.target.BeHittedProc(duel.MakeHit());
        CHECK_EQ(std::ranges::count(duel.Log(), "BATTLE_ATTACK_UP"), rises);
        CHECK_EQ(duel.target.GetStage(BattleRules::Atk), 6);
    }
}

TEST("A status counts the turn in which it begins; a restart only takes the new duration") {
    Duel duel;
    const auto give = [&](int turns) { return duel.target.AddBufferDynamic(Status::Burn, turns, duel.attacker); };
    const Ref<XwCharacterBuffer> burn = give(3);
    duel.Turn();
    CHECK_EQ(burn->m_turnCount, 2);
    burn->RestartBuff(burn->m_info, duel.attacker);
    CHECK_EQ(burn->m_turnCount, 2);
    duel.Turn();
    CHECK_EQ(duel.State(), "target 76");
    CHECK(!burn);

    // A creature that is cured while the turn ends isn't hurt any more.
    give(-1);
    duel.Frames(2);
    struct Cure {
        XwCharacterEntity& who;
        void Act(int) { who.RemoveBuffer(Status::Burn); }
    } cure{duel.target};
    const Ref<XwCharacterBuffer> second = duel.target.FindBuffer(Status::Burn);
    second->SetEnabled(false);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, &cure, &Cure::Act);
    second->SetEnabled(true);  // registers again, to be called after the cure
    duel.Turn();
    CHECK_EQ(duel.State(), "target 76");
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, &cure, &Cure::Act);
}

TEST("Some statuses keep a creature from acting") {
    struct Case {
        int status, move;
        float luck;
        bool acts;
    };
    const Case cases[] = {
        {Status::Sleep, Move::Pound, 0, false},     {Status::Sleep, Move::Snore, 0, true},
        {Status::Freeze, Move::Pound, 0, false},    {Status::Freeze, Move::FlameWheel, 0, true},
        {Status::Paralysis, Move::Pound, 0, false}, {Status::Paralysis, Move::Pound, 1, true},
        {Status::Attract, Move::Pound, 0, false},   {Status::Attract, Move::Pound, 1, true},
        {Status::Flinch, Move::Pound, 0, false},    {Status::Confused, Move::Pound, 0, true},
        {Status::Stiff, Move::Pound, 0, false},
    };
    for (const Case& c : cases) {
        Duel duel;
        const Ref<XwCharacterBuffer> status = duel.attacker.AddBufferDynamic(c.status, -1, duel.target);
        duel.move->m_id = c.move;
        duel.nextDraws = {c.luck};
        std::string why;
        CHECK_EQ(status->DoBufferActionBeforeSkill(*duel.move, why), c.acts, c.status);
        CHECK_EQ(duel.attacker.m_isInChaos, c.status == Status::Confused, c.status);
    }
}

TEST("A taunting creature draws moves with a single target; an invincible one can't be hit") {
    using enum XwBattlePriority::AttackPriority;
    Duel duel;
    duel.attacker.m_standPos = 1;
    duel.target.m_standPos = 2;
    const auto aim = [&](int priority, bool isFindEnemy) {
        std::string hit;
        for (const auto& who : XwBattleDataMgr::FindCharacterListByPriority({duel.attacker, duel.target}, 1, priority,
                                                                            {.isFindEnemy = isFindEnemy}))
            hit += who->m_characterName + " ";
        return hit;
    };
    CHECK_EQ(aim(E_FRONT, true), "attacker ");
    duel.target.AddBufferDynamic(Status::E_IN_TAUNT, 9, duel.attacker);
    for (const int priority : {E_FRONT, E_BACK_RAND, E_ALL_RAND}) CHECK_EQ(aim(priority, true), "target ", priority);
    CHECK_EQ(aim(E_FRONT_ALL, true), "attacker target ");
    CHECK_EQ(aim(E_FRONT, false), "attacker ");

    duel.target.AddBufferDynamic(Status::E_INVINSIBLE, 9, duel.target);
    duel.Log();
    duel.target.BeHittedProc(duel.MakeHit());
    CHECK_EQ(duel.Log(), Strings{});
}

TEST("The probable targets of a move can be queried without changing its aim") {
    Duel duel;
    duel.move->m_attackPriority = XwBattlePriority::AttackPriority::E_FRONT;
    const auto ask = [&] { return duel.attacker.FindProbablyTargetList(*duel.move); };
    CHECK(ask().size() == 1 && ask()[0] == &duel.target);
    duel.attacker.m_isInChaos = true;  // then it aims at its own side
    CHECK(ask().empty() && duel.attacker.m_targetList.size() == 1);
}

TEST("RemoveAllDebuff removes harmful statuses at once and keeps helpful ones") {
    Duel duel;
    for (const int status : {Status::Burn, Status::AquaRing, Status::LeechSeed})
        duel.target.AddBufferDynamic(status, 9, duel.attacker);
    duel.target.RemoveAllDebuff();
    CHECK(duel.target.m_buffList.size() == 1 && duel.target.IsExistBuffer(Status::AquaRing));
}

TEST("Delayed attacks hit the creature that is there two turns later") {
    Duel duel;
    XwCharacterProfBuffInfo record;
    record.m_buffType = Status::FutureSight;
    record.m_durationTurn = 5;
    const XwBullet::InfoPtr hit = duel.MakeHit().m_info;
    hit->SetTargetEntity(nullptr);
    duel.side.AddBuffer(XwCharacterBuffer::Info::Create(record), duel.attacker, duel.attacker, hit);
    duel.Turn();
    CHECK(duel.side.IsExistBuffer(Status::FutureSight));
    duel.EndTurn();
    CHECK(duel.side.IsExistBuffer(Status::FutureSight));
    duel.Turn();
    CHECK(!duel.side.IsExistBuffer(Status::FutureSight));
    CHECK(hit->m_targetEntity == &duel.target);

    duel.side.AddBuffer(XwCharacterBuffer::Info::Create(record), duel.attacker, duel.attacker, hit);
    duel.target.SetCurrHp(0, {.checkDead = false});
    duel.Turn();
    duel.Log();
    duel.Turn();
    CHECK_EQ(duel.Log(), Strings{"BATTLE_MOVE_FINDS_NOBODY"});
}

TEST("Grass, rain and wishes heal hurt creatures, and the report names no others") {
    Duel duel;
    Field::Instance->Init();
    Field::Instance->CreateFieldBuffer(1, Field::XwFieldBuffer_GrassyTerrain, 5, 1, duel.attacker);
    duel.target.SetCurrHp(50);
    duel.Log();
    duel.EndTurn();
    CHECK_EQ(duel.Log(), Strings({"target 56", "BATTLE_DLG_BUFFER_30"}));

    Field::Instance->Init();
    WeatherMgr::Instance->m_currentWeather = WeatherMgr::BattleWeatherType::BWRain;
    duel.attacker.m_currCharacteristicId = duel.target.m_currCharacteristicId = RainDish;
    duel.EndTurn();
    CHECK_EQ(duel.Log(), Strings({"target 62", "BATTLE_DRINKS_RAIN"}));
    WeatherMgr::Instance->m_currentWeather = 0;

    for (XwCharacterEntity* who : {&duel.attacker, &duel.target}) who->AddBufferDynamic(Status::Wish, 1, *who);
    duel.EndTurn();
    const Strings told = duel.Log();
    CHECK_EQ(std::ranges::count(told, "BATTLE_DLG_BUFFER_9002"), 1);
}

TEST("Sunshine thaws frozen creatures, unless an ability shuts out the weather") {
    for (const bool isShutOut : {false, true}) {
        Duel duel;
        if (isShutOut) Duel::SetAbility(duel.attacker, CloudNine);
        Duel::SetAbility(duel.target, Chlorophyll);
        duel.target.AddBufferDynamic(Status::Freeze, -1, duel.attacker);
        duel.Log();
        WeatherMgr::Instance->ChangeToWeather(WeatherMgr::BattleWeatherType::BWIntenseSunlight, false, 5);
        CHECK_EQ(duel.target.IsExistBuffer(Status::Freeze), isShutOut);
        CHECK_EQ(duel.Log().empty(), isShutOut);  // otherwise, Chlorophyll and the thaw are reported
        WeatherMgr::Instance->ClearWeather();
    }
}

TEST("Field effects act on the right side and creatures, for the right time") {
    Duel duel;
    Field& field = *Field::Instance;
    field.Init();
    const auto lay = [&](int type, int turn = 1) { return field.CreateFieldBuffer(1, type, 5, turn, duel.attacker); };
    const auto on = [&](int type) { return std::pair(field.IsFindBuffer(1, type), field.IsFindBuffer(2, type)); };

    CHECK(lay(Field::XwFieldBuffer_Reflect) && on(Field::XwFieldBuffer_Reflect) == std::pair(true, false));
    CHECK(lay(Field::XwFieldBuffer_GrassyTerrain) && on(Field::XwFieldBuffer_GrassyTerrain) == std::pair(true, true));
    CHECK(lay(Field::XwFieldBuffer_TrickRoom) && on(Field::XwFieldBuffer_TrickRoom) == std::pair(true, true));
    duel.Log();
    CHECK(!lay(Field::XwFieldBuffer_TrickRoom) && on(Field::XwFieldBuffer_TrickRoom) == std::pair(false, false));
    CHECK_EQ(duel.Log(), Strings{"BATTLE_AS_IT_WAS"});

    // Created in turn 3 for five turns, it lasts until the end of turn 7. Each end is reported once.
    lay(Field::XwFieldBuffer_Reflect, 3);
    duel.Log();
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, 6);
    CHECK(field.IsExistBuffer(Field::XwFieldBuffer_Reflect));
    CHECK_EQ(duel.Log(), Strings{"BATTLE_FIELD_BUFF_ENDS_6009"});
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, 7);
    CHECK(!field.IsExistBuffer(Field::XwFieldBuffer_Reflect));
    CHECK_EQ(duel.Log(), Strings{"BATTLE_FIELD_BUFF_ENDS_6001"});

    for (int i = 0; i < 4; ++i) lay(Field::XwFieldBuffer_Spikes);
    lay(Field::XwFieldBuffer_ToxicSpikes);
    lay(Field::XwFieldBuffer_ToxicSpikes);
    lay(Field::XwFieldBuffer_StealthRock);
    lay(Field::XwFieldBuffer_StickyWeb);
    duel.target.m_element1 = XwVNElementType::E_FIRE;
    Field::DoAppearProc(duel.target, false);
    CHECK_EQ(duel.State(), "target 39 Spe-1 Poison");  // 3/8, then 2 × 1/8
    CHECK(static_cast<XwPoisonBuffer&>(*duel.target.FindBuffer(Status::Poison)).m_isToxic);
    Field::DoAppearProc(duel.attacker, false);
    CHECK_EQ(duel.State(), "target 39 Spe-1 Poison");  // they lie on the other side
    duel.target.m_currCharacteristicId = Levitate;
    duel.Log();
    Field::DoAppearProc(duel.target, false);
    CHECK_EQ(duel.Log().front(), "BATTLE_ABOVE_THE_SPIKES");
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLOSE_SCENE);
    CHECK(!field.IsExistBuffer(Field::XwFieldBuffer_StealthRock));
}
