// Items in battle: medicine from the player, fruit that creatures eat by themselves, and bells. Also what creatures
// leave behind or pass on.
#include "Battles.h"
#include "Creatures.h"
#include "Drops.h"
#include "Duel.h"
#include "Messenger.h"
#include "SceneType.h"
#include "Tables.h"
#include "TestClient.h"
#include "World.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwItem.h"
#include "XwMacro.h"
#include "XwUIItemBaseItem.h"
#include "XwVNElementType.h"
#include "area_tables.h"
#include "creature.h"
#include "item_tables.h"
#include "named_creatures.h"
#include "named_items.h"
#include "named_places.h"
#include "pets_root.h"
#include "scene_root.h"
#include "species_tables.h"
#include "wild_encounters.h"

using enum XwCharacteristicMgr::Characteristic;
using Status = XwCharacterBuffer::BuffType;
using Use = XwItem::BattleUseType;
using Uses = XwItem::PPRecoverType;
using Health = XwItem::HpCoverType;
using Cure = XwItem::StatusCoverType;

static XwLocalItemInfo Medicine(const XwLocalItemMedicineEffect& effect) {
    XwLocalItemInfo item;
    item.m_medicineEffectInfo = effect;
    return item;
}
static XwUIItemBaseItem Held(const XwLocalItemInfo& row) {
    XwUIItemBaseItem item;
    item.m_localItem = &row;
    return item;
}

struct Skips {  // counts the player's skipped turns
    Skips() { Messenger::AddListener(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN, this, &Skips::Count); }
    ~Skips() { Messenger::RemoveListener(XwMacro::BATTLE_PLAYER_SKIP_THIS_TURN, this, &Skips::Count); }
    void Count() { ++count; }
    int count = 0;
};

// clang-format off
TEST("Medicine has the effect of its table row, or the report says why not") {
    struct Case { const char* what; void (*change)(Duel&); int use; XwLocalItemMedicineEffect effect; std::string state, line; };
    const auto hurt = [](Duel& d) { d.attacker.SetCurrHp(40); };
    const auto ill = [](Duel& d) { d.attacker.SetCurrHp(40); d.attacker.AddBufferDynamic(Status::Burn, -1, d.target); };
    const Case cases[] = {
        {"health", hurt, Use::E_HP_PP, {.m_hpCoverType = Health::E_STATIC, .m_hpCoverVal = 25}, "attacker 65", "BATTLE_ITEM_HEALS"},
        {"health up to the maximum", hurt, Use::E_HP_PP, {.m_hpCoverType = Health::E_STATIC, .m_hpCoverVal = 500}, "", "BATTLE_ITEM_HEALS"},
        {"a percentage of health", ill, Use::E_HP_PP, {.m_hpCoverType = Health::E_PERCENT, .m_hpCoverVal = 50}, "attacker 90 Burn", "BATTLE_ITEM_HEALS"},
        {"a percentage of health, and a cure", ill, Use::E_HP_PP, {.m_hpCoverType = Health::E_PERCENT, .m_hpCoverVal = 70, .m_statusRecover = Cure::All}, "", "BATTLE_ITEM_HEALS_FULLY"},
        {"under HealBlock", [](Duel& d) { d.attacker.SetCurrHp(40); d.attacker.AddBufferDynamic(Status::HealBlock, 5, d.target); },
            Use::E_HP_PP, {.m_hpCoverType = Health::E_STATIC, .m_hpCoverVal = 25}, "attacker 40", "BATTLE_DLG_BUFFER_29"},
        {"the right cure", ill, Use::E_STATUS, {.m_statusRecover = Cure::Burn}, "attacker 40", "BATTLE_ITEM_CURES"},
        {"the wrong one", ill, Use::E_STATUS, {.m_statusRecover = Cure::Sleep}, "attacker 40 Burn", "BATTLE_ITEM_USELESS"},
        {"cure for all ailments", ill, Use::E_STATUS, {.m_statusRecover = Cure::All}, "attacker 40", "BATTLE_ITEM_CURES"},
        {"against Deterrence", [](Duel& d) { d.attacker.SetCurrHp(40); d.target.m_currCharacteristicId = Deterrence; },
            Use::E_HP_PP, {.m_hpCoverType = Health::E_STATIC, .m_hpCoverVal = 25}, "attacker 40", ""},
    };
    for (const Case& c : cases) {
        Duel d;
        c.change(d);
        d.Log();
        const XwLocalItemInfo row = Medicine(c.effect);
        d.attacker.UseItem(Held(row), c.use, {}, false);
        CHECK_EQ(std::string(c.what) + ": " + d.State(), std::string(c.what) + ": " + c.state);
        const Strings lines = d.Log();
        CHECK_EQ(std::string(c.what) + ": " + (lines.empty() ? "" : lines.back()), std::string(c.what) + ": " + c.line);
    }
}

TEST("Medicine restores the PP of one move or of all, up to their maximum") {
    for (const bool forAll : {false, true}) {
        Duel d;
        const auto other = std::make_shared<XwSkillInfo>(*d.move);
        d.attacker.m_activeSkillInfoList = {d.move, other};
        d.move->m_maxPPVal = other->m_maxPPVal = 20;
        d.move->m_currPPVal = 3;
        other->m_currPPVal = 15;
        const XwLocalItemInfo row = Medicine({.m_ppCoverType = forAll ? Uses::E_ALL_SKILL : Uses::E_ONE_SKILL, .m_ppCoverVal = 10});
        d.attacker.UseItem(Held(row), Use::E_HP_PP, d.move, false);
        CHECK_EQ(d.move->m_currPPVal, 13);
        CHECK_EQ(other->m_currPPVal, forAll ? 20 : 15);
    }
}

TEST("Medicine for a resting creature takes the turn, but doesn't replace the active one") {
    Duel d;
    Skips skips;
    d.attacker.m_currCharacteristicId = SweetVeil;
    auto& resting = XwBattleDataMgr::CreateCharacter(1, "resting", d.side.m_campType, d.side.GetObject());
    resting.m_playerEntity = d.side;
    const XwLocalItemInfo row = Medicine({.m_statusRecover = Cure::All});
    resting.UseItem(Held(row), Use::E_STATUS, {}, true);
    d.Frames(250);  // the time to read the report
    CHECK_EQ(skips.count, 1);
    d.attacker.AddBufferDynamic(Status::Sleep, -1, d.target);
    CHECK_EQ(d.State(), "");
}

TEST("A fruit is eaten only once, and only if it helps") {
    struct Case { const char* what; int effect; int ability, opponents; int status; std::string state; bool eaten; };
    const Case cases[] = {
        {"fruit against burns, while burnt", 4014, 0, 0, Status::Burn, "target 40", true},
        {"fruit against burns, while asleep", 4014, 0, 0, Status::Sleep, "target 40 Sleep", false},
        {"fruit against all ailments", 4018, 0, 0, Status::Sleep, "target 40", true},
        {"the same fruit with CheekPouch", 4018, CheekPouch, 0, Status::Sleep, "target 73", true},
        {"against Unnerve", 4018, 0, Unnerve, Status::Burn, "target 40 Burn", false},
        {"health", 4012, 0, 0, 0, "target 60", true},
    };
    for (const Case& c : cases) {
        Duel d;
        const XwLocalItemInfo row = Medicine({.m_effectId = c.effect, .m_hpCoverVal = 20});
        d.target.m_autoUseBerries = &row;
        d.target.SetCurrHp(40);
        d.target.m_currCharacteristicId = c.ability;
        d.attacker.m_currCharacteristicId = c.opponents;
        for (int twice = 0; twice < 2; ++twice) {
            if (c.status) d.target.AddBufferDynamic(c.status, -1, d.attacker);
            else d.target.BerriesAutoAddHp();
            if (!twice) CHECK_EQ(std::string(c.what) + ": " + d.State(), std::string(c.what) + ": " + c.state);
            CHECK_EQ(d.target.BerriesHaveUsed, c.eaten);
        }
        if (c.eaten && c.status) CHECK(d.target.IsExistBuffer(c.status));
        if (!c.status) CHECK_EQ(d.target.GetCurrHp(), 60);
        d.target.m_autoUseBerries = nullptr;
    }
}

TEST("A creature that leaves frees those that it has trapped, even if trapped several times") {
    Duel d;
    for (const int id : {0, 12})  // by its ability, and by a move
        for (const int bond : {Status::PartiallyTrapped, Status::MeanLook}) {
            XwCharacterProfBuffInfo record;
            record.m_id = id;
            record.m_buffType = bond;
            d.attacker.AddBufferInner(XwCharacterBuffer::Info::Create(record), d.target);
        }
    CHECK_EQ(d.attacker.m_buffList.size(), 4u);
    d.target.ChangePetHandleBuff(d.target, {d.attacker});
    CHECK_EQ(d.attacker.m_buffList.size(), 0u);
}

TEST("A fainted creature eats no fruit and can't trap others") {
    Duel d;
    const XwLocalItemInfo fruit = Medicine({.m_effectId = 4013});
    d.target.m_autoUseBerries = &fruit;
    XwBullet& bullet = d.MakeHit();
    bullet.GetInfo()->m_finalDamage = 100;
    d.target.BeHittedProc(bullet);
    CHECK(!d.target.AddBufferDynamic(Status::Paralysis, -1, d.attacker));
    CHECK(!d.target.BerriesHaveUsed);
    CHECK(!d.attacker.AddBufferDynamic(Status::PartiallyTrapped, 5, d.target));
    CHECK(d.attacker.AddBufferDynamic(Status::Burn, -1, d.target));
    d.target.m_autoUseBerries = nullptr;
}

TEST("The end of a double confusion is reported only when both are over") {
    Duel d;
    XwCharacterProfBuffInfo record;
    record.m_buffType = Status::Confused;
    record.m_id = 3;
    d.target.AddBufferInner(XwCharacterBuffer::Info::Create(record), d.attacker);
    d.target.AddBufferDynamic(Status::Confused, 3, d.target);  // as at the end of a rampage
    for (const bool isOver : {false, true}) {
        d.Log();
        d.target.RemoveBuffer(Status::Confused);
        d.Frames();
        CHECK_EQ(std::ranges::count(d.Log(), "BATTLE_DLG_BUFFER_07"), int(isOver));
    }
}

TEST("BatonPass passes on stages and some statuses; traps end when their creator leaves") {
    Duel d;
    d.attacker.SetStage(BattleRules::Atk, 2);
    d.attacker.SetStage(BattleRules::Spe, -1);
    for (const int type : {Status::Burn, Status::AquaRing, Status::Confused, Status::Taunt})
        d.attacker.AddBufferDynamic(type, 4, d.target);
    d.attacker.FindBuffer(Status::Confused)->m_turnCount = 3;
    d.target.PassStatusByBatonPassSkill(d.attacker);
    CHECK_EQ(d.target.GetStage(BattleRules::Atk), 2);
    CHECK_EQ(d.target.GetStage(BattleRules::Spe), -1);
    CHECK(d.target.IsExistBuffer(Status::AquaRing));
    CHECK_EQ(d.target.FindBuffer(Status::Confused)->m_turnCount, 3);
    CHECK(!d.target.IsExistBuffer(Status::Burn) && !d.target.IsExistBuffer(Status::Taunt));

    Duel e;
    e.target.AddBufferDynamic(Status::LeechSeed, -1, e.attacker);
    e.target.AddBufferDynamic(Status::MeanLook, -1, e.attacker);
    CHECK_EQ(e.target.CanLeaveBattle(), "BATTLE_HELD_ENTANGLED");
    e.attacker.ChangePetHandleBuff(e.target, {e.target});  // any newcomer
    CHECK(e.target.FindBuffer(Status::LeechSeed)->m_creator == &e.target);
    CHECK_EQ(e.target.CanLeaveBattle(), "");
}

TEST("A creature that escapes the bell fights on; a caught one leaves the battle") {
    using State = XwEntityBattleState;
    for (const bool comes : {false, true}) {
        Duel d;
        Skips skips;
        d.target.ChangeToBeCatchedState({.catchRs = comes}, Named::GRASS_BELL);
        d.Frames(120);
        CHECK_EQ(d.target.m_battleState, State::E_BE_CATCHING);
        d.Frames(600);
        CHECK_EQ(skips.count, comes ? 0 : 1);
        CHECK_EQ(XwBattleDataMgr::GetCharacterListByCamp(d.target.m_eCamp).size(), comes ? 0u : 1u);
        CHECK_EQ(d.Log().back(), comes ? "BATTLE_CAUGHT" : "BATTLE_ALMOST_CAUGHT");
    }
}

TEST("A special bell is better than a plain one in its situation, and otherwise like it") {
    constexpr int PATIENT = 100200007, EARLY = 100200008, FAST = 100200010, DARK = 100200012, WATER = 100200016,
                  YOUNG = 100200017;
    TestServer server;
    Player& player = server.player;
    TestClient client{server, player};
    client.LogIn();
    const rec::List<Card> own{MakeCreature(server, Named::LEAFWRAP, 20), MakeCreature(server, Named::LEAFWRAP, 20)};
    using Species = XwLocalCharacterInfo;
    const auto find = [](const auto& fits) {  // the most common species that fits
        const Species* found = nullptr;
        for (const Species& row : GetTable<XwLocalCharacterList>("pets").m_characterList)
            if (row.m_abilityInfo && fits(row) && (!found || row.m_rare < found->m_rare)) found = &row;
        return found->m_id;
    };
    const SpeciesId swimmer = find([](const Species& row) { return row.m_elementType1 == XwVNElementType::E_WATER; }),
                    halfSwimmer =
                        find([](const Species& row) { return row.m_elementType2 == XwVNElementType::E_WATER; }),
                    walker = find([](const Species& row) {
                        return row.m_elementType1 != XwVNElementType::E_WATER &&
                               row.m_elementType2 != XwVNElementType::E_WATER && row.m_abilityInfo->m_speed < 60;
                    }),
                    runner = find([](const Species& row) { return row.m_abilityInfo->m_speed >= 60; });
    const auto& areas = GetTable<XwLocalSceneInfo>("scene").m_VNAreaInfoList;
    const int cave = FindRow(areas, &XwLocalVNAreaInfo::m_areaType, int(SceneType::SceneType_Cavern))->m_id;
    CHECK(!IsNight(server));
    struct Situation {
        int bell;
        SpeciesId species;
        int level = 20, bellsUsed = 0, area = Named::TOWN;
    };
    const auto countCaught = [&](int bell, const Situation& now) {
        player.Get<World>().area = now.area;
        int caught = 0;
        for (uint64_t seed = 0; seed < 60; ++seed) {
            player.cards = own;
            player.AddItem({.itemId = bell, .itemCount = 1});
            BeginWildBattle(player,
                            {.enemies = {{.petId = now.species, .level = now.level}}, .bellsUsed = now.bellsUsed});
            GetDice(server).Seed(seed);
            constexpr int HEALTHY = 9999;
            caught += Read<CatchPetSC>(client.Ask(CatchPetCS{.itemId = bell, .petId = now.species, .hp = HEALTHY}),
                                       CatchPetCS::MESSAGE)
                          .catchRs;
        }
        return caught;
    };
    struct {
        Situation good, bad;
    } const bells[] = {
        {{PATIENT, walker, 20, 5}, {PATIENT, walker}},
        {{EARLY, walker}, {EARLY, walker, 20, 1}},
        {{FAST, runner}, {FAST, walker}},
        {{WATER, swimmer}, {WATER, walker}},
        {{WATER, halfSwimmer}, {WATER, walker}},
        {{DARK, walker, 20, 0, cave}, {DARK, walker}},
        {{YOUNG, walker, 9}, {YOUNG, walker, 10}},
    };
    for (const auto& [good, bad] : bells) {
        CHECK(countCaught(good.bell, good) > countCaught(Named::GRASS_BELL, good), good.bell);
        CHECK_EQ(countCaught(bad.bell, bad), countCaught(Named::GRASS_BELL, bad), bad.bell);
    }
}
