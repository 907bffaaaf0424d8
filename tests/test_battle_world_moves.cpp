// All moves in the game's content, from the choice to the last effect. The user has half health and lucky draws.
#include "Duel.h"
#include "KitLabel.h"
#include "Texts.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwFieldBufferMgr.h"
#include "XwMoveHint.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"
#include "move_tables.h"
#include "skill_root.h"

using Status = XwCharacterBuffer::BuffType;
using Move = XwSkillInfo::SkillId;

enum { BUMP = 400200001, BLOW_OUT = 400200022, SPARK = 400200027, GLARE = 400200056, CHILLI = 400200067 };

static std::string UseAgain(Duel& duel) {
    duel.Frames(3);  // ends the last turn
    duel.attacker.SetBattleActionInfo(XwBattleActionType::USE_SKILL, duel.move);
    duel.attacker.DoBattleAction();
    int ticks = 0;
    for (; ticks < 1200 && !duel.attacker.IsIdle(); ++ticks) duel.Frames();
    return duel.attacker.IsIdle() ? duel.State() : "never ends";
}

static std::string Use(Duel& duel, int id) {
    XwFieldBufferMgr::Instance->Init();
    duel.move = XwSkillInfo::CreateSkillInfo(id)->Clone();
    duel.move->SetOwner(duel.attacker);
    duel.attacker.m_activeSkillInfoList = {duel.move};
    duel.attacker.SetCurrHp(50);
    duel.target.SetDefaultHp(1000);
    duel.target.m_element1 = XwVNElementType::E_PSYCHIC;  // every element has an effect on it
    duel.target.m_historySkillList = {{BUMP, false, 1, XwSkillInfo::ClassType::E_PHYSICAL}};
    duel.nextDraws.assign(60, 0);
    return UseAgain(duel);
}

TEST("Every move ends, costs 1 PP, does damage if it has power, and causes its statuses") {
    Duel();  // loads the tables
    const auto moves = XwSkillDataMgr::m_data->m_activeSkillList;
    CHECK(moves.size() >= 80);
    for (const XwLocalActiveSkillInfo& row : moves) {
        const int needsMore[] = {Move::BatonPass, Move::SleepTalk, Move::Nightmare,
                                 Move::Curse};  // another creature, or sleep
        if (std::ranges::count(needsMore, row.m_id)) continue;
        Duel duel;
        WeatherMgr::Instance->ClearWeather();
        CHECK(Use(duel, row.m_id) != "never ends");
        for (const auto& effect :
             row.m_buffContext ? row.m_buffContext->m_buffList : decltype(row.m_buffContext->m_buffList)()) {
            if (!effect.m_info) continue;
            const int type = effect.m_info->m_buffType;
            const XwCharacterEntity& who = effect.m_info->m_buffEffectType == 2 ? duel.target : duel.attacker;
            const bool there = XwFieldBufferMgr::Instance->IsExistBuffer(type) || who.IsExistBuffer(type) ||
                               duel.side.IsExistBuffer(type);
            CHECK_EQ(there, true, row.m_name + " " + std::to_string(type));
        }
        if (duel.attacker.IsExistBuffer(Status::EnergyCharge)) UseAgain(duel);
        if (duel.side.IsExistBuffer(Status::FutureSight) || duel.side.IsExistBuffer(Status::DoomDesire))
            for (int turn = 0; turn < 3; ++turn) {
                ++XwBattleDataMgr::now.m_staTurnCount;
                duel.Turn();
                duel.Frames(200);
            }
        CHECK_EQ(duel.move->m_currPPVal, duel.move->m_maxPPVal - 1, row.m_name);
        CHECK_EQ(duel.target.GetCurrHp() < 1000, row.m_power > 0, row.m_name);
    }
}

TEST("Moves with special rules follow them") {
    struct Case {
        const char* what;
        int id;
        const char* state;
        void (*before)(Duel&) = [](Duel&) {};
    };
    const Case cases[] = {
        {"打个盹", 400100166, "attacker Def+1 SpD+1 Sleep, target 1000"},
        {"打个盹, ill", 400100166, "attacker Def+1 SpD+1 Sleep, target 1000",
         [](Duel& d) { d.attacker.AddBufferDynamic(Status::Burn, -1, d.target); }},
        {"喘口气", 400100124, "target 1000"},
        {"晒太阳", 400100041, "attacker 75, target 1000",
         [](Duel&) { WeatherMgr::Instance->m_currentWeather = WeatherMgr::BattleWeatherType::BWRain; }},
        {"留个影", 400100173, "attacker 25, target 1000"},
        {"念叨", Move::Curse, "attacker 20, target 1000 Atk-1 SpA-1 Curse",
         [](Duel& d) {
             d.attacker.SetDefaultHp(60);
             d.attacker.m_element1 = XwVNElementType::E_GHOST;
         }},
        {"坏梦", Move::Nightmare, "attacker 50, target 1000 Sleep BadDreams",
         [](Duel& d) { d.target.AddBufferDynamic(Status::Sleep, -1, d.attacker); }},
        {"一笔勾销", 400100129, "attacker 50, target 1000", [](Duel& d) { d.target.SetStage(BattleRules::Atk, 3); }},
        {"翻旧账", Move::Hex, "attacker 50, target 904"},
        {"翻旧账, to an ill target", Move::Hex, "attacker 50, target 811 Burn",
         [](Duel& d) { d.target.AddBufferDynamic(Status::Burn, -1, d.attacker); }},
    };
    for (const Case& c : cases) {
        Duel duel;
        c.before(duel);
        CHECK_EQ(Use(duel, c.id), c.state, c.what);
        WeatherMgr::Instance->m_currentWeather = 0;
    }
}

TEST("Sun and rain make fire and water moves stronger or weaker") {
    using enum WeatherMgr::BattleWeatherType;
    using enum XwVNElementType;
    const auto getDamage = [](int weather, int element) {
        Duel duel;
        Use(duel, BUMP);
        duel.target.SetCurrHp(1000);
        duel.move->m_elementType = element;
        WeatherMgr::Instance->m_currentWeather = weather;
        UseAgain(duel);
        WeatherMgr::Instance->ClearWeather();
        return float(1000 - duel.target.GetCurrHp());
    };
    struct Case {
        int weather, element;
        float factor;
    };
    for (const auto& [weather, element, factor] :
         {Case{BWIntenseSunlight, E_FIRE, 1.5f}, Case{BWIntenseSunlight, E_WATER, 0.5f}, Case{BWRain, E_WATER, 1.5f},
          Case{BWRain, E_FIRE, 0.5f}, Case{BWRain, E_NORMAL, 1}, Case{BWHail, E_WATER, 1}}) {
        const float damage = getDamage(weather, element), usual = getDamage(BWNONE, element);
        CHECK(std::abs(damage - factor * usual) <= 2, weather, element, damage, usual);
    }
}

TEST("PerishSong doesn't affect soundproof creatures") {
    Duel duel;
    duel.target.m_currCharacteristicId = XwCharacteristicMgr::Characteristic::Soundproof;
    Use(duel, Move::PerishSong);
    CHECK(duel.attacker.IsExistBuffer(Status::PerishSong) && !duel.target.IsExistBuffer(Status::PerishSong));
}

TEST("Stamina raises defence after hits, but not after status moves or against MoldBreaker") {
    using enum XwCharacteristicMgr::Characteristic;
    struct Case {
        int move, ability, stage;
    };
    for (const Case& c : {Case{BUMP, NONE, 1}, {BUMP, MoldBreaker, 0}, {GLARE, NONE, -1}}) {
        Duel duel;
        duel.attacker.m_currCharacteristicId = c.ability;
        duel.target.m_currCharacteristicId = Stamina;
        Use(duel, c.move);
        CHECK_EQ(duel.target.GetStage(BattleRules::Def), c.stage, c.move);
    }
}

TEST(
    "A move that only paralyses is marked as ineffective against electric creatures; other status moves have no mark") {
    enum { NUMBING = 400200066, SOUR_SOUP = 400200068 };
    Duel duel;
    const Ref<KitLabel> word = Object::Create("Word").Add<KitLabel>();
    const auto hint = [&](int move, int element) {
        duel.target.m_element1 = element;
        XwMoveHint::Show(*XwSkillInfo::CreateSkillInfo(move), duel.target, {}, {}, word);
        return word->GetText();
    };
    CHECK_EQ(hint(NUMBING, XwVNElementType::E_ELECTRIC), Text("MOVE_HINT_NONE"));
    CHECK_EQ(hint(NUMBING, XwVNElementType::E_POISON), "");
    CHECK_EQ(hint(SOUR_SOUP, XwVNElementType::E_POISON), "");  // it also lowers a stage
    CHECK_EQ(hint(BUMP, XwVNElementType::E_POISON), Text("MOVE_HINT_USUAL"));
}

TEST("Players are warned of moves that defeat a creature in two hits; in a live fight only of those seen") {
    using enum XwVNElementType;
    struct Case {
        const char* what;
        bool isWarned;
        std::function<void(Duel&)> change;
    };
    const Case cases[] = {
        {"very effective", true, [](Duel&) {}},
        {"very effective, but of a weak opponent", false, [](Duel& d) { d.attacker.SetLv(1); }},
        {"the opponent's element, but not its move's", false,
         [](Duel& d) {
             d.attacker.m_element1 = E_FIRE;
             d.move->m_elementType = E_NORMAL;
         }},
        {"status move", false, [](Duel& d) { d.move->m_skillPower = 0; }},
        {"no uses left", false, [](Duel& d) { d.move->m_currPPVal = 0; }},
        {"harmless because of an ability", false,
         [](Duel& d) { Duel::SetAbility(d.target, XwCharacteristicMgr::Characteristic::MagicDefend); }},
        {"usual move, little health left", true,
         [](Duel& d) {
             d.move->m_elementType = E_NORMAL;
             d.target.SetCurrHp(d.target.GetDefaultHp() / 5);
         }},
        {"fainted", false, [](Duel& d) { d.target.SetCurrHp(0, {.checkDead = false}); }},
        {"unknown in a live fight", false,
         [](Duel&) { XwBattleDataMgr::m_currInstanceInfo.m_type = XwInstanceType::E_REAL_PVP; }},
        {"seen in a live fight", true,
         [](Duel& d) {
             XwBattleDataMgr::m_currInstanceInfo.m_type = XwInstanceType::E_REAL_PVP;
             d.attacker.m_historySkillList.push_back({.UseSkillId = d.move->m_id});
         }},
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.move->m_elementType = E_WATER;
        duel.target.m_element1 = E_FIRE;
        c.change(duel);
        CHECK_EQ(XwMoveHint::IsInDanger(duel.target), c.isWarned, c.what);
    }
    Duel duel;
    CHECK_EQ(XwBattleDataMgr::EstimateDamage(duel.attacker, *duel.move, duel.target), duel.Damage());
}

TEST("The report says what a move has done, or why it had no effect") {
    struct Case {
        int move;
        const char* line;
        void (*beforeNext)(Duel&) = nullptr;  // if set, the line comes from a second use
        int times = 1;
    };
    const auto shelter = [](Duel& d) {
        XwFieldBufferMgr::Instance->CreateFieldBuffer(2, Status::Safeguard, 5, 1, d.target);
    };
    const auto fightInPairs = [](Duel& d) {
        XwBattleDataMgr::m_currInstanceInfo.m_type = XwInstanceType::E_PVP_MULTY;
        d.side.m_targetList = {d.target.GetBattleIndex()};
    };
    const Case cases[] = {
        {Move::Haze, "BATTLE_DLG_HAZE"},
        {Move::Encore, "BATTLE_ENCORE_ONLY"},
        {Move::Disable, "BATTLE_FORGETS_MOVE"},
        {Move::FutureSight, "BATTLE_MOVE_ON_ITS_WAY"},
        {GLARE, "BATTLE_CANT_RECALL_MOVE", [](Duel& d) { d.attacker.AddBufferDynamic(Status::Disable, 4, d.target); }},
        {GLARE, "BATTLE_MIST_KEEPS_IT_UP",
         [](Duel& d) { XwFieldBufferMgr::Instance->CreateFieldBuffer(2, Status::Mist, 5, 1, d.target); }},
        {CHILLI, "BATTLE_SHELTERED_FROM_IT", shelter},
        {SPARK, "BATTLE_SHELTERED_FROM_IT", shelter, 0},  // its damage is the main thing
        {GLARE, "BATTLE_USELESS_AGAINST",
         [](Duel& d) {
             d.attacker.m_currCharacteristicId = XwCharacteristicMgr::Characteristic::Prankster;
             d.target.m_element2 = XwVNElementType::E_DARK;
         }},
        {Move::Roar, "BATTLE_NO_USE_AT_ALL"},  // nobody can follow
        {Move::Roar, "BATTLE_NO_USE_AT_ALL", fightInPairs},
        {BUMP, "BATTLE_MOVE_FINDS_NOBODY", [](Duel& d) { d.target.SetCurrHp(0, {.checkDead = false}); }},
    };
    for (const Case& c : cases) {
        Duel duel;
        Use(duel, c.move);
        if (c.beforeNext) {
            c.beforeNext(duel);
            duel.Log();
            UseAgain(duel);
        }
        const Strings lines = duel.Log();
        CHECK_EQ(std::ranges::count(lines, c.line), c.times, c.line);
    }
}

TEST("If a confused creature can't act, the report names the move that it had chosen") {
    Duel duel;
    Use(duel, BUMP);
    const SkillPtr hitsItself = XwSkillInfo::CreateSkillInfo(Move::NoPropertySkill)->Clone();
    duel.attacker.m_specialSkillInfoList = {hitsItself};
    for (const int status : {Status::Confused, Status::Paralysis})
        duel.attacker.AddBufferDynamic(status, -1, duel.target);
    Texts::Replace("BATTLE_MOVE_FAILED = {1}");
    duel.Log();
    UseAgain(duel);
    CHECK_EQ(std::ranges::count(duel.Log(), duel.move->m_name), 1);
}

TEST("The report says that an ability has let a move come first, unless its creature can't use it") {
    for (const int status : {0, int(Status::Sleep)}) {
        Duel duel;
        duel.attacker.m_currCharacteristicId = XwCharacteristicMgr::Characteristic::Prankster;
        if (status) duel.attacker.AddBufferDynamic(status, -1, duel.target);
        Use(duel, GLARE);
        CHECK_EQ(std::ranges::count(duel.Log(), "BATTLE_PRANKS_GO_FIRST"), !status);
    }
}

TEST("The report mentions a softened blow only if there was one") {
    using enum XwCharacteristicMgr::Characteristic;
    const auto count = [](int move, int status, const char* line, int ability = Multiscale) {
        Duel duel;
        duel.target.m_currCharacteristicId = ability;
        duel.target.m_substituteHp = 25;
        if (status) duel.target.AddBufferDynamic(status, -1, duel.target);
        Use(duel, move);
        return std::ranges::count(duel.Log(), line);
    };
    for (const int move : {BUMP, GLARE}) {
        CHECK_EQ(count(move, 0, "BATTLE_SCALES_HALVE_IT"), move == BUMP);
        CHECK_EQ(count(move, Status::Protect, "BATTLE_SCALES_HALVE_IT"), 0);
        CHECK_EQ(count(move, Status::Substitute, "BATTLE_DOLL_TAKES_IT"), move == BUMP);
    }
    for (const int status : {0, int(Status::Protect)})
        CHECK_EQ(count(BLOW_OUT, status, "BATTLE_LIKE_HITTING_STONE", SolidRock), !status);
}

TEST("A transformed creature has its own stats again after leaving the field") {
    constexpr int MIRROR = 400100156;
    Duel duel;
    duel.target.m_currPhysicalDamage = 180;
    Use(duel, MIRROR);
    CHECK_EQ(duel.attacker.m_currPhysicalDamage, 180);
    duel.attacker.DoActionBeChange();
    CHECK_EQ(duel.attacker.m_currPhysicalDamage, 100);
}

TEST("Moves used by SleepTalk cost no PP; sleeping creatures can't use BatonPass") {
    constexpr int PEP = 400200059;
    Duel duel;
    Use(duel, Move::SleepTalk);
    const SkillPtr talk = duel.move, pep = XwSkillInfo::CreateSkillInfo(PEP)->Clone();
    pep->SetOwner(duel.attacker);
    duel.attacker.m_activeSkillInfoList = {talk, pep};
    duel.attacker.AddBufferDynamic(Status::Sleep, -1, duel.target);
    duel.Log();
    UseAgain(duel);
    CHECK_EQ(std::ranges::count(duel.Log(), "BATTLE_USES_MOVE"), 2);  // both moves are named
    CHECK_EQ(talk->m_currPPVal, talk->m_maxPPVal - 1);
    CHECK_EQ(pep->m_currPPVal, pep->m_maxPPVal);
    CHECK_EQ(duel.attacker.GetStage(BattleRules::Atk), 1);
    duel.attacker.RemoveBuffer(Status::Sleep);
    duel.move = pep;
    UseAgain(duel);
    CHECK_EQ(pep->m_currPPVal, pep->m_maxPPVal - 1);

    duel.attacker.AddBufferDynamic(Status::Sleep, -1, duel.target);
    duel.Log();
    Use(duel, Move::BatonPass);
    CHECK(!std::ranges::count(duel.Log(), "BATTLE_USES_MOVE"));
}

TEST("In fights of pairs, no creature hits itself because an attack replaces its move, unless another client plays") {
    constexpr int PEP = 400200059;
    for (const int chosen : {PEP, int(Move::SleepTalk)})
        for (const bool isWithOtherClient : {false, true}) {
            Duel duel;
            Use(duel, chosen);
            XwBattleDataMgr::m_currInstanceInfo.m_type = XwInstanceType::E_PVP_MULTY;
            XwBattleDataMgr::now.m_isWithOtherClient = isWithOtherClient;
            duel.side.m_targetList = {duel.attacker.GetBattleIndex()};
            const SkillPtr attack = XwSkillInfo::CreateSkillInfo(chosen == PEP ? int(Move::Struggle) : BUMP)->Clone();
            attack->SetOwner(duel.attacker);
            duel.attacker.m_specialSkillInfoList = {attack};
            duel.attacker.m_activeSkillInfoList.push_back(attack);
            duel.attacker.AddBufferDynamic(chosen == PEP ? Status::Taunt : Status::Sleep, 3, duel.target);
            UseAgain(duel);
            CHECK_EQ(duel.target.GetCurrHp() < 1000, !isWithOtherClient, chosen);
        }
}

TEST("Protect also blocks moves that only cause statuses") {
    int tried = 0;
    Duel();  // loads the tables
    for (const XwLocalActiveSkillInfo& row : XwSkillDataMgr::m_data->m_activeSkillList) {
        if (row.m_power > 0 || row.m_skillTargetType != 1 || !row.m_buffContext) continue;
        if (XwSkillInfo::IsNotProtectByProtectSkill(row.m_id) || row.m_id == Move::Nightmare) continue;
        Duel duel;
        duel.target.AddBufferDynamic(Status::Protect, 1, duel.target);
        duel.Frames(2);
        CHECK_EQ(Use(duel, row.m_id), "attacker 50, target 1000", row.m_name);
        ++tried;
    }
    CHECK(tried > 5);
}
