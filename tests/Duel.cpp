#include "Duel.h"

#include "Engine.h"
#include "Messenger.h"
#include "Package.h"
#include "TestTable.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwGameUtils.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementType.h"
#include "ability_tables.h"
#include "named_creatures.h"
#include "property_root.h"
#include "user_data_root.h"

namespace {

constexpr float TICK = 1 / 120.0f;
constexpr const char* TABLES_WRITTEN = "/duel";

void WriteAbilities(int changed = 0, const std::vector<float>& args = {}) {
    using enum XwCharacteristicMgr::Characteristic;
    XwPropertyInfo table;
    for (int id = Drizzle; id < MAX; id = id == PrismArmor ? int(Deterrence) : id + 1) {  // no ids in between
        XwVnAbilityData& row = table.m_VnAbilityList.emplace_back();
        row.m_vnAbilityId = id;
        row.m_speArgs = id == changed ? args : std::vector<float>{0.5f, 0.25f, 0.125f, 0.0625f, 0.75f, 0.375f};
    }
    WriteTable("Property", table);
}

// Uses the real tables, but with constants that make the damage formula give whole numbers. They needn't be restored:
// each test has its own data folder.
void UseTables() {
    XwBattleDataMgr::now = {};
    Texts::Replace("");
    if (Files::Read(TABLES_WRITTEN)) return;
    UsePackage();
    Texts::Replace("");
    ConfigTables::InvalidateAll();
    XwLocalUserData table = *XwConfig<XwLocalUserData>("/Xml/RC2/userData.pb");
    for (XwGameDataValue& row : table.m_gameDataValueList)
        if (row.m_id == 3) {
            row.m_number1 = 50;
            row.m_number2 = 50;
            row.m_number3 = 85;
            row.m_number4 = 115;
            row.m_number5 = 1;
            row.m_number6 = 1e9f;
        }
    WriteTable("userData", table);
    WriteAbilities();
    Files::Write(TABLES_WRITTEN, "");
}

bool s_hasCustomArguments = false;

struct Draws : XwGameRandom {
    explicit Draws(Duel& duel) : XwGameRandom(1), duel(duel) {}
    int Random(int bound) override {
        if (bound < 1) return -1;
        ++duel.draws;
        float where = 0.5f;
        if (!duel.nextDraws.empty()) {
            where = duel.nextDraws.front();
            duel.nextDraws.pop_front();
        }
        return int(where * float(bound - 1));
    }
    Duel& duel;
};

XwBattlePlayerEntity& MakeSide(int camp, int battleIndex) {
    auto& side = XwBattlePlayerEntity::Create(camp, battleIndex, nullptr, "");
    XwBattleDataMgr::now.m_playerEntityList.push_back(side);
    return side;
}

XwCommonRangeEntity& MakeCreature(XwBattlePlayerEntity& side, const std::string& name,
                                  const XwLocalCharacterInfo& species) {
    auto& who =
        static_cast<XwCommonRangeEntity&>(XwBattleDataMgr::CreateCharacter(1, name, side.m_campType, side.GetObject()));
    who.m_characterName = name;
    who.m_cardInfo = std::make_shared<Card>(Card{.id = CreatureId(side.m_battleIndex), .level = 10});
    who.m_localCharacter = &species;
    who.m_playerEntity = side;
    who.SetLv(10);
    who.SetDefaultHp(100);
    who.m_defaultPhysicalDamage = who.m_currPhysicalDamage = who.m_defaultMagicalDamage = who.m_currMagicalDamage = 100;
    who.m_defaultPhysicalDefend = who.m_currPhysicalDefend = who.m_defaultMagicalDefend = who.m_currMagicalDefend = 100;
    who.m_defaultSpeed = who.m_speed = 100;
    who.m_element1 = who.m_defaultElement1 = XwVNElementType::E_NORMAL;

    const auto pool = std::make_shared<XwBattleWavesPool>();
    pool->m_ownerPlayer = side;
    pool->m_characterList.push_back(who);
    pool->m_state = XwBattleWavesPool::State::E_IN_BATTLE;
    side.m_wavePoolList.push_back(pool);
    side.m_currWavePool = pool;
    side.m_currCharacterEntity = who;
    side.m_currEntityList.push_back(who);
    who.GetObject().SetActive(true);
    who.m_battleState = XwEntityBattleState::E_IDLE;
    return who;
}

}  // namespace

Duel::Duel()
    : species((UseTables(), *XwCharacterDataMgr::GetLocalCharacter(Named::LEAFWRAP))),
      side(MakeSide(XwCharacterEntity::CampType::E_PLAYER, 1)),
      otherSide(MakeSide(XwCharacterEntity::CampType::E_ENEMY, 2)),
      attacker(MakeCreature(side, "attacker", species)),
      target(MakeCreature(otherSide, "target", species)),
      move(std::make_shared<XwSkillInfo>()) {
    XwBattleDataMgr::m_currInstanceInfo = {};
    XwGameUtils::m_gameRandom = std::make_unique<Draws>(*this);

    move->m_id = XwSkillInfo::SkillId::Pound;
    move->m_classType = XwSkillInfo::ClassType::E_PHYSICAL;
    move->m_elementType = XwVNElementType::E_NOT_ELEMENT;
    move->m_skillPower = 50;
    move->m_currPPVal = move->m_maxPPVal = 10;
    attacker.m_activeSkillInfoList = {move};
    attacker.m_currUseSkillInfo = move;
    attacker.m_targetList = {target};

    cntx.m_attackerLv = 10;
    cntx.m_strength = cntx.m_targetDef = 100;
    cntx.m_skillPower = 50;
    cntx.m_attackSkillInfo = move;
    cntx.m_attackerEntity = attacker;
    cntx.m_targetEntity = target;

    Messenger::AddListener(XwMacro::CST_BATTLE_UPDATE_DIALOG, this, &Duel::OnTip);
    Messenger::AddListener(XwMacro::CST_UPDATE_HP, this, &Duel::OnHp);
}

Duel::~Duel() {
    Messenger::RemoveListener(XwMacro::CST_BATTLE_UPDATE_DIALOG, this, &Duel::OnTip);
    Messenger::RemoveListener(XwMacro::CST_UPDATE_HP, this, &Duel::OnHp);
    XwGameUtils::CreateGameRandom(0);
    if (std::exchange(s_hasCustomArguments, false)) WriteAbilities();
    Engine::Reset();
}

void Duel::OnTip(const std::string& line, Ref<XwCharacterEntity>) { m_log.push_back(line); }
void Duel::OnHp(int64_t id) {
    const XwCharacterEntity& who = id == target.GetId() ? target : attacker;
    m_log.push_back(who.m_characterName + " " + std::to_string(who.GetCurrHp()));
}
Strings Duel::Log() { return std::exchange(m_log, {}); }

std::string Duel::State() {
    using enum XwCharacterBuffer::BuffType;
    struct Name {
        int type;
        const char* name;
    };
    static constexpr Name names[] = {
        {Burn, "Burn"},
        {Freeze, "Freeze"},
        {Paralysis, "Paralysis"},
        {Poison, "Poison"},
        {Sleep, "Sleep"},
        {Confused, "Confused"},
        {PartiallyTrapped, "Trapped"},
        {Curse, "Curse"},
        {Flinch, "Flinch"},
        {Yawn, "Yawn"},
        {BadDreams, "BadDreams"},
        {LeechSeed, "LeechSeed"},
        {Disable, "Disable"},
        {Attract, "Attract"},
        {Rage, "Rage"},
        {ContinuousSkill, "Thrash"},
        {Blind, "Blind"},
        {PlacateSong, "PlacateSong"},
        {ShakeStun, "ShakeStun"},
    };
    std::string all;
    for (const XwCharacterEntity* who : {&attacker, &target}) {
        std::string changes;
        if (who->GetCurrHp() != 100) changes += " " + std::to_string(who->GetCurrHp());
        const auto stage = [&](const char* name, BattleRules::Stat stat) {
            const int steps = who->GetStage(stat);
            if (steps) changes += Format(steps > 0 ? " {0}+{1}" : " {0}{1}", name, steps);
        };
        stage("Atk", BattleRules::Atk);
        stage("Def", BattleRules::Def);
        stage("SpA", BattleRules::SpA);
        stage("SpD", BattleRules::SpD);
        stage("Spe", BattleRules::Spe);
        stage("Crit", BattleRules::Crit);
        stage("Eva", BattleRules::Eva);
        stage("Acc", BattleRules::Acc);
        for (const Name& name : names)
            if (who->IsExistBuffer(name.type)) changes += std::string(" ") + name.name;
        if (!changes.empty()) all += (all.empty() ? "" : ", ") + who->m_characterName + changes;
    }
    return all;
}

void Duel::SetAbility(XwCharacterEntity& who, int ability, const std::vector<float>& args) {
    who.m_currCharacteristicId = ability;
    if (args.empty()) return;
    WriteAbilities(ability, args);
    s_hasCustomArguments = true;
}

XwBullet& Duel::MakeHit() {
    auto& bullet = Object::Create("bullet").Add<XwBullet>();
    XwBullet::Info& hit = *bullet.m_info;
    hit.m_owner = attacker;
    hit.SetTargetEntity(target);
    hit.m_bulletSkillInfo = move;
    hit.m_elementType = move->m_elementType;
    hit.m_skillId = move->m_id;
    hit.m_isPhysical = move->m_classType == XwSkillInfo::ClassType::E_PHYSICAL;
    hit.m_skillPower = move->m_skillPower;
    hit.m_damage = 100;
    hit.m_finalDamage = 32;
    hit.m_isHit = hit.m_isFirstOne = true;
    return bullet;
}

void Duel::SetEffectiveness(float factor) {
    using enum XwVNElementType;
    struct Pair {
        float factor;
        int move, first, second;
    };
    for (const Pair& pair : {Pair{0, E_ELECTRIC, E_GROUND, E_NONE},
                             {0.25f, E_ELECTRIC, E_GRASS, E_DRAGON},
                             {0.5f, E_ELECTRIC, E_GRASS, E_NONE},
                             {1, E_ELECTRIC, E_NORMAL, E_NONE},
                             {2, E_ELECTRIC, E_WATER, E_NONE},
                             {4, E_ELECTRIC, E_WATER, E_FLYING}})
        if (pair.factor == factor) {
            move->m_elementType = pair.move;
            target.m_element1 = pair.first;
            target.m_element2 = pair.second;
        }
}

void Duel::ZMove(int mode, const std::vector<float>& args) {
    move->m_skillType = XwSkillInfo::SkillType1::E_Z_SKILL;
    move->m_modeList = {mode};
    move->m_modeArgsList = args;
}

float Duel::Damage() {
    std::string tip;
    const float damage = XwBattleDataMgr::CalcDamage(cntx, tip);
    if (!tip.empty()) m_log.push_back(tip);
    return damage;
}

void Duel::Frames(int count) {
    while (count-- > 0) Engine::Frame(TICK);
}
void Duel::BeginTurn() {
    XwBattleDataMgr::TurnStartProc();
    Frames(2);
}
void Duel::EndTurn() {
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, XwBattleDataMgr::now.m_staTurnCount);
    Frames(2);
}
