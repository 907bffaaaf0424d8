// The parts of a turn: random draws, the order of actions and the weather.
#include "Duel.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwGameUtils.h"
#include "XwVNElementType.h"

TEST("The random draws of a battle are the same on every machine") {
    struct Row {
        int seed, bound;
        std::vector<int> draws;
    };
    for (const Row& row : {Row{11, 100, {38, 68, 11, 55, 33, 7}}, Row{11, 12, {6, 8, 3, 3, 9, 3}},
                           Row{11, 16, {11, 11, 6, 3}}, Row{0, 100, {60, 48, 29, 47}}}) {
        XwGameRandom random(row.seed);
        std::vector<int> drawn;
        for (size_t i = 0; i < row.draws.size(); ++i) drawn.push_back(random.Random(row.bound));
        CHECK_EQ(drawn, row.draws, row.seed);
        CHECK_EQ(random.Random(0), -1);
    }
}

TEST("Order of actions: exchanges, priority by move and ability, then speed, which TrickRoom reverses") {
    using enum XwBattleActionType;
    using Ability = XwCharacteristicMgr::Characteristic;
    using Class = XwSkillInfo::ClassType;
    struct Row {
        const char* name;
        int speed, otherSpeed, priority, otherPriority, action = USE_SKILL, otherAction = USE_SKILL;
        bool turned = false;
        int ability = Ability::NONE, moveClass = Class::E_PHYSICAL, element = XwVNElementType::E_NORMAL;
        int first;
    };
    for (const Row& row :
         {Row{.name = "the other one is faster", .speed = 90, .otherSpeed = 100, .first = 2},
          Row{.name = "equal speed", .speed = 100, .otherSpeed = 100, .first = 1},
          Row{.name = "move with a higher priority", .speed = 50, .otherSpeed = 100, .priority = 1, .first = 1},
          Row{.name = "move with a lower priority", .speed = 150, .otherSpeed = 100, .priority = -3, .first = 2},
          Row{.name = "switching comes first",
          .speed = 150,
          .otherSpeed = 1,
          .priority = 2,
          .otherAction = CHANGE_VN,
          .first = 2},
          Row{.name = "TrickRoom", .speed = 90, .otherSpeed = 100, .turned = true, .first = 1},
          Row{.name = "TrickRoom and a move with a higher priority",
          .speed = 150,
          .otherSpeed = 100,
          .priority = 1,
          .turned = true,
          .first = 1},
          Row{.name = "Prankster",
          .otherSpeed = 100,
          .ability = Ability::Prankster,
          .moveClass = Class::E_STATUS,
          .first = 1},
          Row{.name = "Prankster with an attack", .otherSpeed = 100, .ability = Ability::Prankster, .first = 2},
          Row{.name = "GaleWings",
          .otherSpeed = 100,
          .ability = Ability::GaleWings,
          .element = XwVNElementType::E_FLYING,
          .first = 1},
          Row{.name = "GaleWings with another element",
          .otherSpeed = 100,
          .ability = Ability::GaleWings,
          .first = 2}}) {
        Duel duel;
        XwFieldBufferMgr::Instance->Init();
        const auto prepare = [&](XwCommonRangeEntity& who, XwBattlePlayerEntity& side, int speed, int priority,
                                 int action) {
            const auto move = duel.move->Clone();
            move->m_skillPriority = priority;
            who.m_defaultSpeed = who.m_speed = speed;
            who.m_activeSkillInfoList = {move};
            side.SetBattleCmdInfo(action, move->m_id, who, action == CHANGE_VN ? Ref<XwCharacterEntity>(who) : nullptr);
            who.SetCurrUseSkillInfo(move);
        };
        Duel::SetAbility(duel.attacker, row.ability);
        duel.move->m_classType = row.moveClass;
        duel.move->m_elementType = row.element;
        prepare(duel.attacker, duel.side, row.speed, row.priority, row.action);
        duel.move->m_classType = Class::E_PHYSICAL;
        prepare(duel.target, duel.otherSide, row.otherSpeed, row.otherPriority, row.otherAction);
        if (row.turned)
            XwFieldBufferMgr::Instance->CreateFieldBuffer(1, XwFieldBufferMgr::XwFieldBuffer_TrickRoom, 5, 1,
                                                          duel.attacker);
        XwBattleDataMgr::SortAttacksQueue();
        CHECK_EQ(XwBattleDataMgr::now.m_characterPriorityQ.at(0)->m_battleIndex, row.first, row.name);
        CHECK_EQ(duel.draws, 0, row.name);
    }
}

TEST("Rain lasts five turns, or four if it begins between turns and another client plays") {
    constexpr struct {
        bool isBetweenTurns, isWithOtherClient;
        int turns;
    } ROWS[] = {{false, false, 5}, {true, false, 5}, {false, true, 5}, {true, true, 4}};
    for (const auto& row : ROWS) {
        Duel duel;
        XwBattleDataMgr::now.m_isWithOtherClient = row.isWithOtherClient;
        WeatherMgr& weather = *WeatherMgr::Instance;
        weather.BattleStart();
        if (!row.isBetweenTurns) duel.BeginTurn();
        CHECK(weather.ChangeToWeather(WeatherMgr::BattleWeatherType::BWRain, true, 5));
        if (row.isBetweenTurns) duel.BeginTurn();
        for (int turn = 1; turn <= row.turns; ++turn) {
            CHECK_EQ(weather.CurBattleWeather(), int(WeatherMgr::BattleWeatherType::BWRain), turn);
            duel.EndTurn();
            duel.BeginTurn();
        }
        CHECK_EQ(weather.CurBattleWeather(), 0);
        CHECK_EQ(duel.Log(), (Strings{"WEATHER_RAIN_COMES", "WEATHER_RAIN_ENDS"}));
    }
}

TEST("The report says when a weather that a move can bring begins and ends") {
    using enum WeatherMgr::BattleWeatherType;
    for (const int type : {BWIntenseSunlight, BWRain, BWSandstorm, BWHail}) {
        Duel duel;
        WeatherMgr::Instance->ChangeToWeather(type, true, 5);
        WeatherMgr::Instance->RecoverWeather(true);
        CHECK_EQ(duel.Log().size(), 2u, type);
    }
}
