// The damage of a hit, which is 32 if nothing changes it.
#include "Duel.h"
#include "XwCharacteristicMgr.h"
#include "XwSkillInfo_SkillId.h"

TEST("Damage follows the formula and the abilities of both sides") {
    using enum XwCharacteristicMgr::Characteristic;
    struct Case {
        const char* what;
        void (*change)(Duel&);
        float damage;
    };
    const Case cases[] = {
        {"plain", [](Duel&) {}, 32},
        {"pursuit", [](Duel& d) { d.cntx.m_isPursuit = true; }, 63},
        {"move without power", [](Duel& d) { d.cntx.m_skillPower = 0; }, 0},
        {"FinalGambit",
         [](Duel& d) {
             d.cntx.m_skillPower = 0;
             d.move->m_id = XwSkillInfo::SkillId::FinalGambit;
         },
         100},
        {"TintedLens doubles a weak hit",
         [](Duel& d) {
             d.SetEffectiveness(0.5f);
             d.attacker.m_currCharacteristicId = TintedLens;
         },
         32},
        {"TintedLens doesn't overcome immunity",
         [](Duel& d) {
             d.SetEffectiveness(0);
             d.attacker.m_currCharacteristicId = TintedLens;
         },
         1},
        {"Filter softens a strong hit",
         [](Duel& d) {
             d.SetEffectiveness(2);
             d.target.m_currCharacteristicId = Filter;
         },
         47.5f},
        {"Filter leaves normal hits", [](Duel& d) { d.target.m_currCharacteristicId = Filter; }, 32},
        {"FurCoat halves physical hits", [](Duel& d) { d.target.m_currCharacteristicId = FurCoat; }, 16.5f},
    };
    for (const Case& c : cases) {
        Duel duel;
        c.change(duel);
        CHECK_EQ(duel.Damage(), c.damage, c.what);
        CHECK_EQ(duel.draws, 1, c.what);
    }
}

TEST("Great moves change the damage or heal the attacker") {
    struct Case {
        int mode;
        std::vector<float> args;
        int targetLevel;
        float damage;
        int64_t healed;
    };
    const Case cases[] = {
        {105, {5, 3}, 25, 96, 0},        {105, {5, 3}, 26, 32, 0},
        {111, {0.5f, 0.6f}, 10, 40, 20},  // the target has 40 of 100 health
        {113, {0.5f}, 10, 32, 0},        {121, {0.078125f}, 10, 32, 2},
        {121, {0.109375f}, 10, 32, 4},  // 2.5 and 3.5, rounded to even
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.ZMove(c.mode, c.args);
        duel.attacker.m_battleTurnCount = 2;
        duel.attacker.SetCurrHp(50);
        duel.target.SetCurrHp(40);
        duel.target.m_cardInfo->level = c.targetLevel;
        CHECK_EQ(duel.Damage(), c.damage, c.mode);
        CHECK_EQ(duel.attacker.GetCurrHp(), 50 + c.healed, c.mode);
    }
}
