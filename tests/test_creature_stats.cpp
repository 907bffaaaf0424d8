// Stats and combat power, compared with results that were calculated separately, step by step in single precision.
#include "Test.h"
#include "TestLog.h"
#include "TestTable.h"
#include "Texts.h"
#include "XwCharacterDataMgr.h"
#include "creature_stone_tables.h"
#include "effort_value_tables.h"
#include "items_root.h"
#include "user_data_root.h"

using Mgr = XwCharacterDataMgr;

namespace {

rec::List<Ability> ByStat(std::initializer_list<int> values) {
    rec::List<Ability> list;
    for (const int value : values) list.push_back({.type = int(list.size()) + 1, .value = value});
    return list;
}

// Small tables in which each term of the formulas matters.
struct Tables {
    const TestFolder folder;
    Tables() {
        Texts::Replace("STAR_NODE_MAX = 3,5,7,9");
        WriteTable("userData", XwLocalUserData{.m_gameDataValueList = {{1, 1.1f, 2, 100, 310, 20, 3},
                                                                       {2, 1.05f, 2, 100, 300, 5},
                                                                       {4, .5f, 1.1f, .9f, .8f}}});
        WriteTable("effortValue", Effort());
        WriteTable("items", Stones());
        WriteTable("pets", Species());
    }
    ~Tables() { ConfigTables::InvalidateAll(); }

    static XwLocalEffortValueInfo Effort() {
        XwLocalEffortValueInfo table;
        for (int type = 1; type <= 6; ++type)
            for (const auto& [cap, worth] : {std::pair(50, .2f), {100, .3f}})
                table.m_EffortValueInfo.push_back(
                    {.m_BaseStatMaxCount = cap, .m_BaseStatType = type, .m_abilityTransform = worth});
        return table;
    }
    // Two plain stones of the same colour activate the third.
    static XwLocalItemList Stones() {
        XwLocalPetStoneItemList stones;
        stones.m_petStoneList = {{.m_petStoneItemId = 501, .m_petStoneType = 7, .m_petStoneAbilityId = 1}};
        stones.m_petStoneAbilityList = {{1, 0, 1.5f, 2, 3, 4, 5, 6}};
        stones.m_superPetStoneList = {{.m_petStoneId = 9, .m_superPetStoneItem = 601}};
        stones.m_superPetStoneUpgradeList = {{.m_petStoneId = 9, .m_upgradeLv = 2, .m_petStoneAbilityId = 90}};
        stones.m_superPetStoneAbilityList = {{90, 1, {{2, 2, .1f}, {6, 1, 7}}}, {90, 2, {{1, 1, 1000}}}};
        stones.m_superPetStoneConditionList = {
            {.m_suitCondition = 1, .m_needQuality = 3, .m_needColorType = 7, .m_needPetStoneNum = 2},
            {.m_suitCondition = 2, .m_needQuality = 3, .m_needColorType = 7, .m_needPetStoneNum = 3}};
        XwLocalItemList items;
        items.m_itemList = {{.m_id = 501, .m_qulity = 3}};
        items.m_petStoneItemList = stones;
        return items;
    }
    static XwLocalCharacterList Species() {
        XwLocalCharacterList table;
        XwLocalCharacterInfo species{.m_id = 1, .m_starCond = 1, .m_rare = 2, .m_awakeCondition = 1};
        species.m_abilityInfo = XwLocalAbilityInfo{.m_hp = 50,
                                                   .m_physicalDmg = 56,
                                                   .m_magicalDmg = 44,
                                                   .m_physicalDef = 54,
                                                   .m_magicalDef = 52,
                                                   .m_speed = 50};
        table.m_characterList = {species};
        table.m_upgradeAblityList = {{1, .2f, .2f, .2f, .2f, .2f, .2f}, {5, .28f, .29f, .30f, .31f, .32f, .33f}};
        table.m_personalityList = {{1, 1, 1.1f, 1, .9f, 1, 1}, {2, 1.2f, .9f, 1.1f, 1, .8f, 1.3f}};
        for (int step = 1; step <= 9; ++step) {
            const auto n = float(step);
            table.m_starLvAbilityList.push_back({.mStarLvAbilityId = step,
                                                 .mAtk1 = .02f * n,
                                                 .mSpeAtk1 = .04f * n,
                                                 .mDef1 = .03f * n,
                                                 .mSpeDef1 = .05f * n,
                                                 .mHp1 = .01f * n,
                                                 .mSpeed1 = .06f * n});
        }
        LocalStarContentInfo first{.mStarContentId = 1}, last{.mStarContentId = 8};
        for (int step = 1; step <= 9; ++step) {
            if (step <= 3) first.mStarLvInfoList.push_back({.mLvAbilityId = step});
            last.mStarLvInfoList.push_back({.mLvAbilityId = step});
        }
        table.m_starContentList = {first, last};
        table.m_starConditionList = {{1, {1, 1, 1, 1, 1, 1, 1, 8}, 2}, {2, {1}}};
        table.m_characterAwakeList = {
            {.m_awakeConditionId = 1, .m_awakeLevel = 0, .m_needExp = 50},
            {.m_awakeConditionId = 1, .m_awakeLevel = 1, .m_needExp = 100},
            {.m_awakeConditionId = 1, .m_awakeLevel = 0, .m_needExp = 100, .m_isAwakenAgain = true}};
        table.m_awakenStageList = {
            {.m_nextStage = 2, .m_awakenLv = 0},
            {.m_nextStage = 2, .m_awakenLv = 1, .m_awakenPercentage = 0, .m_awakenAblity = .02f},
            {.m_nextStage = 2, .m_awakenLv = 1, .m_awakenPercentage = .5f, .m_awakenAblity = .05f},
            {2, 0, 0, .7f, true, .5f, .6f, .7f, .8f, .9f, 1}};
        return table;
    }
};

struct Expected {
    const char* what;
    Card card;
    std::array<int, 6> stats;  // by type
    int power;
};

std::array<int, 6> InOrder(const XwCharacterAbility& s) {
    return {s.m_hp, s.m_physicalDmg, s.m_physicalDef, s.m_magicalDmg, s.m_magicalDef, s.m_speed};
}

Card Make(int level, int quality, int star = 1, int starNode = 0) {
    Card card{.cardId = 1, .level = level, .star = star};
    card.quality = quality;
    card.starNode = starNode;
    return card;
}

}  // namespace

TEST("Stats and combat power are exactly those that the server calculates") {
    const Tables tables;
    std::vector<Expected> cases;
    const auto add = [&](const char* what, Card card, std::array<int, 6> stats, int power) -> Expected& {
        return cases.emplace_back(Expected{what, std::move(card), stats, power});
    };
    add("individual values", Make(5, 1), {56, 24, 24, 20, 23, 22}, 136).card.individualAbility =
        ByStat({25, 25, 25, 25, 25, 25});

    Card& grown = add("quality, star step, personality", Make(37, 5, 1, 2), {215, 61, 76, 59, 60, 88}, 432).card;
    grown.individualAbility = ByStat({31, 0, 7, 12, 30, 1});
    grown.personalityId = 2;

    add("a new star begins where the last one ended", Make(20, 1, 2, 0), {116, 44, 44, 38, 46, 46}, 265);
    add("training", Make(50, 1), {249, 86, 99, 86, 74, 68}, 523).card.hardAbility = ByStat({50, 51, 100, 101, 20, 0});

    Card& fixed =
        add("factors of fights, additions, a machine's ratio", Make(50, 1), {424, 57, 69, 61, 60, 81}, 522).card;
    fixed.abilityFix = AbilityFix{.totalDamageFix = 1.25f, .totalDefenceFix = 0, .totalHpFix = 1.5f};
    fixed.hpMaxAdd = 2;
    fixed.physicalDefenceAdd = 1.5f;
    fixed.specialDamageAdd = 1.1f;
    fixed.speedAdd = 1.5f;
    fixed.hpAddValue = 10;
    fixed.physicalDamageAddValue = 20;
    fixed.physicalDefenceAddValue = 30;
    fixed.specialDamageAddValue = 40;
    fixed.specialDefenceAddValue = 50;
    fixed.speedAddValue = 60;
    fixed.robotRatio = .5f;

    for (const auto& [exp, stats, power] :
         {std::tuple(60, std::array{158, 55, 53, 44, 51, 49}, 320), {40, {157, 53, 51, 43, 50, 48}, 313}}) {
        Card& awake = add("awakened, by its experience", Make(30, 1), stats, power).card;
        awake.awakenLevel = 1;
        awake.awakenExp = exp;
    }
    add("awakened again: the first path is behind it", Make(60, 1), {311, 133, 139, 123, 155, 159}, 828)
        .card.awakenAgain = true;
    add("base values of its own", Make(5, 1), {60, 22, 22, 19, 21, 36}, 142).card.ability = {
        {1, 70}, {6, 1}, {6, 99}, {7, 5}};
    add("stones", Make(40, 1), {200, 68, 67, 59, 69, 76}, 422).card.pStones = {
        {0, 601, 2}, {1, 501}, {2, 501}, {3, 999}};

    for (const Expected& e : cases) {
        CHECK_EQ(InOrder(Mgr::GetCharacterAbility(e.card)), e.stats, e.what);
        CHECK_EQ(Mgr::GetPetPowerNum(e.card), e.power, e.what);
    }
    for (const int added : {INT_MIN, INT_MAX}) {  // the sum of a team must fit into an int
        constexpr int64_t TEAM = 6;
        Card extreme = Make(5, 1);
        extreme.specialDamageAddValue = added;
        CHECK(std::abs(TEAM * Mgr::GetPetPowerNum(extreme)) <= INT_MAX, added);
    }
    // A creature's own base values don't change those of its species.
    CHECK_EQ(Mgr::GetLocalCharacter(SpeciesId(1))->m_abilityInfo->m_speed, 50);
    CHECK_EQ(Mgr::GetLocalAbilityTotal(cases[0].card), 306);
}

TEST("Opponents take individual values and awakening from their row; without it, only additions") {
    const Tables tables;
    Card card = Make(9, 1);
    card.individualAbility = ByStat({31, 31, 31, 31, 31, 31});
    XwLocalEnemyInfo row{.m_abilityInfo = Mgr::GetLocalCharacter(SpeciesId(1))->m_abilityInfo,
                         .m_awakenAblity = .1f,
                         .m_individual = 71};
    CHECK_EQ(InOrder(Mgr::GetCharacterAbility(card, row)), (std::array{86, 41, 39, 33, 38, 37}));
    card.hpAddValue = 1;
    card.physicalDamageAddValue = 2;
    card.physicalDefenceAddValue = 3;
    card.specialDamageAddValue = 4;
    card.specialDefenceAddValue = 5;
    card.speedAddValue = 6;
    CHECK_EQ(InOrder(Mgr::GetCharacterAbility(card, 9, &*row.m_abilityInfo, {.isEnemy = true})),
             (std::array{28, 2, 3, 4, 5, 6}));
    CHECK_EQ(Mgr::GetCharacterAbility(card, 12, nullptr).m_lv, 12);
    TestLog log;
    CHECK_EQ(Mgr::GetPetPowerNum(Card{.cardId = 77}), 0);
    CHECK_EQ(log.Errors(), 1);
}

TEST("Points from training count by phase, up to the limit of the last one") {
    const Tables tables;
    for (const auto& [given, worth] :
         std::map<int, int>{{0, 0}, {1, 0}, {50, 10}, {51, 10}, {100, 25}, {101, 25}, {1000, 25}})
        CHECK_EQ(Mgr::GetAbilityByHardValue(given, 3), worth, given);
}
