// Abilities by the moment at which they act. A row has the ability, the element of the move and the expected changes.
// Moves make contact and have power 50, and a hit deals 32 damage. Abilities have the arguments 0.5, 0.25, 0.125,
// 0.0625, 0.75 and 0.375.
#include "Duel.h"
#include "Format.h"
#include "WeatherMgr.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwGameEntityUtils.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"

using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using enum WeatherMgr::BattleWeatherType;
using Status = XwCharacterBuffer::BuffType;
using Mode = XwSkillInfo::MoveMode;
using Move = XwSkillInfo::SkillId;

namespace {

struct Case {
    int ability;
    int element;  // of the move. If it isn't E_NORMAL, the ability must ignore E_NORMAL.
    const char* state;
    int draws = 0;
    const char* unlucky = "";  // the state if every draw is the highest
    bool cancels = false;
    std::vector<float> args = {};
};

struct Rows {
    bool ofTarget;
    bool (*act)(Duel&);

    void Run(const Case& c, int element, float nextDraws, const std::string& state, bool cancels, int draws) const {
        Duel duel;
        duel.move->m_elementType = element;
        duel.move->m_modeList = {Mode::E_MEELEE_ATK};
        duel.nextDraws.assign(40, nextDraws);
        Duel::SetAbility(ofTarget ? duel.target : duel.attacker, c.ability, c.args);
        const std::string what = Format("ability {0}, element {1}, luck {2}", c.ability, element, nextDraws);
        CHECK_EQ(act(duel), cancels, what);
        CHECK_EQ(duel.State(), state, what);
        if (draws >= 0) CHECK_EQ(duel.draws, draws, what);
    }
    void Check(const std::vector<Case>& cases) const {
        for (const Case& c : cases) {
            Run(c, c.element, 0, c.state, c.cancels, c.draws);
            if (c.element != E_NORMAL) Run(c, E_NORMAL, 0, "", false, -1);
            if (c.draws > 0) Run(c, c.element, 1, c.unlucky, false, -1);
        }
    }
};

bool Hit(Duel& d) { return XwCharacteristicMgr::DoBeHitCharacteristicProc(d.MakeHit(), d.target); }
bool Hurt(Duel& d) { return XwCharacteristicMgr::DoBeHurtCharacteristicProc(d.MakeHit(), d.target, 32, 1); }
bool Enter(Duel& d) { return XwCharacteristicMgr::AppearCharacteristicProc(d.attacker); }
bool Begin(Duel& d) {
    XwCharacteristicMgr::TurnStartCharacteristicProc(1, false, d.attacker);
    return false;
}
bool End(Duel& d) {
    XwCharacteristicMgr::TurnEndProc(1, d.attacker);
    return false;
}

}  // namespace

// clang-format off
TEST("Abilities of the target act before the damage of a hit") {
    Rows{true, Hit}.Check({
        {Static, E_NORMAL, "attacker Paralysis", 1}, {FlameBody, E_NORMAL, "attacker Burn", 1},
        {PoisonPoint, E_NORMAL, "attacker Poison", 1}, {EffectSpore, E_NORMAL, "attacker Paralysis", 1},
        {CursedBody, E_NORMAL, "attacker Disable", 1}, {Gooey, E_NORMAL, "attacker Spe-1"},
        {RoughSkin, E_NORMAL, "attacker 88"}, {WeakArmor, E_NORMAL, "target Def-1 Spe+2"},
        {WaterCompaction, E_WATER, "target Def+2"},
        {Justified, E_DARK, "target Atk+1"}, {Rattled, E_BUG, "target Spe+1"},
        {ReadyGo, E_GRASS, "target Atk+1", 1, "target SpA+1"}, {FrozenStorm, E_NORMAL, "target Atk+1", 2},
        // These cancel the hit.
        {FlashFire, E_FIRE, "", 0, "", true}, {VoltAbsorb, E_ELECTRIC, "", 0, "", true}, {WaterAbsorb, E_WATER, "", 0, "", true},
        {DrySkin, E_WATER, "", 0, "", true}, {EarthThunder, E_ELECTRIC, "", 0, "", true}, {ColdWave, E_DARK, "", 0, "", true},
        {WaveDragonSoul, E_ICE, "", 0, "", true}, {Levitate, E_GROUND, "", 0, "", true},
        {Lightningrod, E_ELECTRIC, "target SpA+1", 0, "", true}, {MotorDrive, E_ELECTRIC, "target Spe+1", 0, "", true},
        {StormDrain, E_WATER, "target SpA+1", 0, "", true}, {SapSipper, E_GRASS, "target Atk+1", 0, "", true},
        {TimeKey, E_NORMAL, "", 1, "", true}, {GhostCoat, E_NORMAL, "", 1, "", true},
    });
}

TEST("Abilities of the attacker act on a hit that isn't cancelled") {
    Rows{false, Hit}.Check({
        {FightHeart, E_FIGHTING, "target Def-1", 1}, {SkySkin, E_NORMAL, "target Flinch", 1},
        {UltimateKick, E_NORMAL, "attacker Atk+1 SpA+1", 1}, {InfinitySea, E_WATER, "target Def-1 SpD-1", 1},
        {UltimateSun, E_FIRE, "target Confused", 2}, {OmegaStream, E_ELECTRIC, "target Paralysis", 1},
        {UltimateLight, E_NORMAL, "target Confused", 2}, {UltimateWaterGun, E_NORMAL, "target Flinch", 1},
        {PsychicPower, E_PSYCHIC, "target Poison", 1}, {InfinitySleep, E_NORMAL, "target Sleep", 2},
        {PoisonTouch, E_NORMAL, "target Poison", 1},
    });
}

TEST("Abilities of the target strike back or raise its stages after the damage") {
    Rows{true, Hurt}.Check({
        {HollowLord, E_NORMAL, "attacker 92", 1}, {FireCircle, E_NORMAL, "attacker Burn", 0, "", false, {1}},
        {ExtremeCold, E_NORMAL, "attacker Freeze", 1}, {MetalAttraction, E_NORMAL, "attacker 50"},
        {ET, E_NORMAL, "attacker Atk-1", 2}, {WaterMan, E_WATER, "target SpA+1"}, {PsychicInduction, E_PSYCHIC, "target Eva+1"},
        {SuperShield, E_NORMAL, "target SpD+1", 0, "", false, {1, 0.25f}}, {SuperShield, E_NORMAL, "", 0, "", false, {2, 0.25f}},
        {BurstArmor, E_NORMAL, "target Def+1"}, {StrongFireHeart, E_NORMAL, "attacker 84 Burn"},
        {FogReflect, E_NORMAL, ""}, {BraveShield, E_NORMAL, "attacker 84"}, {DragonScaleArmor, E_NORMAL, "attacker 50"},
        {FogShadow, E_NORMAL, "attacker Acc-1", 1}, {VineArmor, E_NORMAL, "attacker Trapped", 2},
        {ElectricNet, E_NORMAL, "attacker Paralysis", 1}, {WindArmor, E_NORMAL, "target Eva+1", 1},
        {StealBody, E_NORMAL, "target Def+1", 2}, {RockArmor, E_NORMAL, "target Def+1", 2}, {IceGuard, E_ROCK, "target Eva+1", 1},
        {SOLID_SHELL, E_NORMAL, "target Def+1 SpD+1", 1}, {Stamina, E_NORMAL, "target Def+1"},
    });
}

TEST("Abilities of the attacker act after the damage") {
    Rows{false, Hurt}.Check({
        {WindInfiltrator, E_NORMAL, "attacker Crit+1", 1}, {WindExplosion, E_FIRE, "target Burn", 1},
        {StormAim, E_STEEL, "attacker Acc+1", 1}, {StealPower, E_NORMAL, "attacker Atk+1", 2},
        {GroundExplosion, E_NORMAL, "attacker Atk+1", 2}, {MaximunPower, E_NORMAL, "target Burn", 1, "", false, {2, 0, 0.5f}},
        {ChaosClamp, E_NORMAL, "target Confused", 2}, {GHOST_SHADOW, E_NORMAL, "target Confused", 2},
        {SPIRIT_FORCE, E_NORMAL, "target Flinch", 1}, {BLIND_SMOKE, E_NORMAL, "target Blind"},
        {CRAZY_PURSUIT, E_NORMAL, "target 92", 1}, {PLACATE_SONG, E_NORMAL, "attacker PlacateSong", 1},
        {ACIDITY_CORRODE, E_NORMAL, "target Def-1 SpD-1", 1}, {Moxie, E_NORMAL, ""}, {EvilPower, E_NORMAL, ""},
    });
}

TEST("Some abilities prevent statuses, others react to them") {
    struct Refusal { int ability, status; const char* state; };
    const Refusal refusals[] = {
        {Limber, Status::Paralysis, ""}, {Oblivious, Status::Attract, ""}, {Insomnia, Status::Sleep, ""},
        {VitalSpirit, Status::Sleep, ""}, {Concentrated, Status::Sleep, ""}, {Immunity, Status::Poison, ""},
        {OwnTempo, Status::Confused, ""}, {InnerFocus, Status::Flinch, ""}, {UltimalSwallow, Status::Flinch, ""},
        {MagmaArmor, Status::Freeze, ""}, {WaterVeil, Status::Burn, ""}, {WaterBubble, Status::Burn, ""},
        {KeenEye, Status::DecreaseHitRateLv, ""}, {HyperCutter, Status::DecreasePhysicalAtkLv, ""},
        {BigPecks, Status::DecreasePhysicalDefLv, ""}, {ClearBody, Status::DecreaseSpeedLv, ""},
        {WhiteSmoke, Status::DecreaseSpeedLv, ""}, {FullMetalBody, Status::DecreaseSpeedLv, ""},
        {FlexibleJump, Status::DecreaseSpeedLv, ""}, {ShieldsDown, Status::Burn, ""},
        // The status takes hold and has a further effect.
        {Synchronize, Status::Burn, "attacker Burn, target Burn"}, {Steadfast, Status::Flinch, "target Spe+1 Flinch"},
        {Defiant, Status::DecreaseSpeedLv, "target Atk+2 Spe-1"}, {Competitive, Status::DecreaseSpeedLv, "target SpA+2 Spe-1"},
        {Contrary, Status::DecreaseSpeedLv, "target Spe+1"}, {Simple, Status::DecreaseSpeedLv, "target Spe-2"},
    };
    const auto give = [](const Refusal& c, int ofCreator) {
        Duel duel;
        Duel::SetAbility(duel.target, c.ability);
        Duel::SetAbility(duel.attacker, ofCreator);
        duel.target.AddBufferDynamic(c.status, -1, duel.attacker, {.value = c.status < Status::IncreasePhysicalAtkLv ? -1.0f : 0});
        CHECK_EQ(duel.Log().empty(), ofCreator != NONE, c.ability);  // the report says why
        return duel.State();
    };
    for (const Refusal& c : refusals) {
        CHECK_EQ(give(c, NONE), c.state, c.ability);
        if (!*c.state) CHECK(!give(c, MoldBreaker).empty());
    }

    // A status that the creature's element prevents doesn't trigger its ability.
    for (const int ability : {Synchronize, Guts}) {
        Duel duel;
        duel.target.m_element1 = E_FIRE;
        Duel::SetAbility(duel.target, ability);
        duel.target.AddBufferDynamic(Status::Burn, -1, duel.attacker);
        CHECK_EQ(duel.State(), "", ability);
        CHECK_EQ(duel.Log(), Strings{"BATTLE_NOT_AFRAID_OF"}, ability);
    }

    // If both creatures pass on their ailments, that happens only once.
    {
        Duel duel;
        Duel::SetAbility(duel.attacker, Synchronize);
        Duel::SetAbility(duel.target, Synchronize);
        duel.target.AddBufferDynamic(Status::Burn, -1, duel.attacker);
        CHECK_EQ(duel.State(), "attacker Burn, target Burn");
        CHECK_EQ(duel.Log(), Strings{"BATTLE_OTHER_SUFFERS_TOO"});
    }

    // Only FlexibleJump also prevents what lowers the creature's stages by its own doing.
    for (const int ability : {ClearBody, WhiteSmoke, FullMetalBody, Competitive, FlexibleJump}) {
        Duel duel;
        Duel::SetAbility(duel.target, ability);
        duel.target.AddBufferDynamic(Status::DecreaseSpeedLv, -1, duel.target, {.value = -1});
        CHECK_EQ(duel.State(), ability == FlexibleJump ? "" : "target Spe-1", ability);
    }
}

TEST("Abilities act when a creature enters, and when a turn begins and ends") {
    Rows{false, Enter}.Check({
        {Intimidate, E_NORMAL, "target Atk-1", 0, "", true}, {Download, E_NORMAL, "attacker SpA+1"},
        {StrategicBlockade, E_NORMAL, "target Spe-1"}, {Indecisive, E_NORMAL, "attacker Atk+1", 1, "attacker SpA+1"},
        {LiquidMetal, E_NORMAL, "attacker Def+2 SpD+2"}, {MaxLimitSound, E_NORMAL, "attacker Atk+1 SpA+1"},
        {MaxLimitCombat, E_NORMAL, "attacker Def+1 SpD+1"}, {UltimaMetal, E_NORMAL, "attacker Atk+2 SpA+2"},
        {AgainstWind, E_NORMAL, ""}, {Visitor, E_NORMAL, ""},  // not in the first turn
    });
    Rows{false, Begin}.Check({
        {ForestPower, E_NORMAL, "attacker Atk+1", 1, "attacker SpA+1"}, {PsychicPower, E_NORMAL, "attacker Atk+1 SpA+1"},
        {PoseidonSoul, E_NORMAL, "target Trapped", 2}, {LimitDownload, E_NORMAL, "attacker Atk+1 Spe+1", 1, "attacker Atk+1"},
        {UltimaGas, E_NORMAL, "attacker Crit+1", 2}, {DESTINY_FALL, E_NORMAL, "attacker Def+1 SpD+1", 1},
        {PRISM_CORE, E_NORMAL, "attacker SpA+2", 2},
    });
    Rows{false, End}.Check({
        {SpeedBoost, E_NORMAL, "attacker Spe+1"}, {GhostDarkfire, E_NORMAL, "attacker Spe+1"}, {PowerBurst, E_NORMAL, "attacker Spe-1"},
        {BestBody, E_NORMAL, "attacker Atk+1 Spe+1"}, {GodGift, E_NORMAL, "attacker Atk+1 SpA+1"},
        {ChaosClamp, E_NORMAL, "attacker Spe+1", 2}, {UltimalDragon, E_NORMAL, "attacker Atk+1 SpA+1", 1},
        {UltimalThor, E_NORMAL, "attacker Spe+1", 1}, {UltimalKill, E_NORMAL, "attacker Crit+1", 2},
        {UltimalBlood, E_NORMAL, "attacker 99"}, {MaxLimitSound, E_NORMAL, "target 88"}, {GHOST_SHADOW, E_NORMAL, "target 50"},
        {SHAKE_STUN, E_NORMAL, "target ShakeStun"}, {ACIDITY_CORRODE, E_NORMAL, "target 75"}, {QuickSand, E_NORMAL, ""},
        {ACIDITY_CORRODE, E_NORMAL, "", 0, "", false, {0, 0.25f}},  // an interval of 0 turns means never
    });
}

TEST("Some abilities reduce the damage of a hit when it arrives") {
    for (const auto& [turn, damage] : {std::pair{2, 16.0f}, {3, 32.0f}}) {
        Duel solid;
        Duel::SetAbility(solid.target, SOLID_SHELL);
        solid.target.m_battleTurnCount = turn;
        XwBullet& bullet = solid.MakeHit();
        XwCharacteristicMgr::DoBeHitCharacteristicProc(bullet, solid.target);
        CHECK_EQ(bullet.m_info->m_finalDamage, damage, turn);
    }

    // An eighth less for each of the latest hits, as long as they are of the same class.
    Duel prism;
    Duel::SetAbility(prism.target, PRISM_CORE);
    for (const int moveClass : {1, 2, 1, 1}) prism.target.m_injuryList.push_back({.Type = moveClass});
    XwBullet& bullet = prism.MakeHit();
    XwCharacteristicMgr::DoBeHitCharacteristicProc(bullet, prism.target);
    CHECK_EQ(bullet.m_info->m_finalDamage, 32 * 0.875f * 0.875f);
    CHECK_EQ(prism.State(), "target Eva+1");  // because the damage was high
}

TEST("An ability with too few arguments does nothing, and others still act") {
    Duel duel;
    duel.move->m_elementType = E_FIGHTING;
    duel.move->m_modeList = {Mode::E_MEELEE_ATK};
    duel.nextDraws.assign(10, 0);
    Duel::SetAbility(duel.attacker, FightHeart);
    Duel::SetAbility(duel.target, PRISM_CORE, {1});  // needs four arguments
    XwCharacteristicMgr::DoBeHitCharacteristicProc(duel.MakeHit(), duel.target);
    CHECK_EQ(duel.State(), "target Def-1");
    Duel::SetAbility(duel.target, CRAZY_PURSUIT, {0.5f});  // needs three arguments
    XwCharacteristicMgr::TurnEndProc(1, duel.target);
    CHECK_EQ(duel.State(), "target Def-1");
}

TEST("An ability that only acts in a sandstorm reports nothing after a hit") {
    Duel duel;
    Duel::SetAbility(duel.target, DragonScaleArmor, {0, 0.06f});
    Hurt(duel);
    CHECK_EQ(duel.Log(), Strings());
}

TEST("An attacker that has fainted before its move arrives gains nothing from the hit") {
    Duel duel;
    duel.nextDraws.assign(10, 0);
    duel.attacker.SetCurrHp(0, {.checkDead = false});
    Duel::SetAbility(duel.attacker, UltimateKick);
    Hit(duel);
    Duel::SetAbility(duel.attacker, GroundExplosion);
    Hurt(duel);
    CHECK_EQ(duel.State(), "attacker 0");
}

TEST("Trace waits until an opponent has an ability to copy") {
    Duel duel;
    Duel::SetAbility(duel.attacker, Trace);
    XwCharacteristicMgr::TraceProc(duel.attacker);
    CHECK_EQ(duel.Log(), Strings());
    Duel::SetAbility(duel.target, Guts);
    XwCharacteristicMgr::TurnStartCharacteristicProc(2, false, duel.attacker);
    CHECK_EQ(duel.attacker.GetCharacteristicId(), int(Guts));
}

TEST("Abilities can stop or change a move before it is used") {
    struct Case { const char* what; int move; int ability, opponentAbility; bool stops; };
    const Case cases[] = {
        {"plain", Move::Pound, NONE, NONE, false}, {"Damp against Explosion", Move::Explosion, NONE, Damp, true},
        {"Damp against MoldBreaker", Move::Explosion, MoldBreaker, Damp, false}, {"Lazy", Move::Pound, NONE, Lazy, true},
        {"VitalSpirit against Rest", Move::Rest, VitalSpirit, NONE, true}, {"ElectricField against Rest", Move::Rest, NONE, ElectricField, true},
        {"Protean with Struggle", Move::Struggle, Protean, NONE, false},
    };
    for (const Case& c : cases) {
        Duel duel;
        duel.nextDraws = {0};
        duel.move->m_id = c.move;
        duel.move->m_elementType = E_FIRE;
        Duel::SetAbility(duel.attacker, c.ability);
        Duel::SetAbility(duel.target, c.opponentAbility);
        CHECK_EQ(XwCharacteristicMgr::PreAttackCharacteristicProc(*duel.move, duel.attacker), c.stops, c.what);
        CHECK_EQ(duel.Log().size(), size_t(c.stops), c.what);
        CHECK_EQ(duel.attacker.m_element1, int(E_NORMAL), c.what);
    }
    Duel duel;
    duel.move->m_elementType = E_FIRE;
    Duel::SetAbility(duel.attacker, Protean);
    for (const bool changes : {true, false}) {
        XwCharacteristicMgr::PreAttackCharacteristicProc(*duel.move, duel.attacker);
        CHECK_EQ(duel.attacker.m_element1, int(E_FIRE));
        CHECK_EQ(duel.Log().size(), size_t(changes));
    }

    // Changes go into the copy of the move that is made for one use.
    duel.move->m_elementType = E_DARK;
    duel.move->m_bulletList.resize(2);
    Duel::SetAbility(duel.attacker, FierceNinja);
    const SkillPtr copy = duel.move->SkillRealClone();
    duel.nextDraws = {0};
    XwCharacteristicMgr::PreRealAttackCharacteristicProc(*copy, duel.attacker);
    for (const auto& hit : copy->m_bulletList) {
        CHECK_EQ(hit.m_buffInfoList.size(), 1u);
        if (!hit.m_buffInfoList.empty()) CHECK_EQ(int(hit.m_buffInfoList[0].m_buffType), int(Status::Confused));
    }
    CHECK(duel.move->m_bulletList[0].m_buffInfoList.empty());

    duel.move->m_elementType = E_ROCK;
    Duel::SetAbility(duel.attacker, EarthThunder);
    const SkillPtr sharper = duel.move->SkillRealClone();
    XwCharacteristicMgr::PreRealAttackCharacteristicProc(*sharper, duel.attacker);
    CHECK_EQ(XwGameEntityUtils::GetHitVitalpartLevel(duel.attacker, *sharper), 1);
}
// clang-format on
