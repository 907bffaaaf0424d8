#include "Duel.h"

#include "Engine.h"
#include "Messenger.h"
#include "Package.h"
#include "TestTable.h"
#include "Texts.h"
#include "XwBattleDataMgr.h"
#include "XwCharacterDataMgr.h"
#include "XwGameUtils.h"
#include "XwVNElementType.h"
#include "player_level_table.h"

namespace {

constexpr float TICK = 1 / 120.0f;
constexpr int SPECIES = 170101011;
constexpr const char* PREPARED = "/duel";

// The real tables, but constants of the damage formula that give whole numbers. Other tests use folders of their own.
void UseTables() {
    XwBattleDataMgr::m_playerEntityList.clear();
    Texts::Replace("");
    if (Files::Read(PREPARED)) return;
    UsePackage();
    Texts::Replace("");
    ConfigTables::ReadAgain();
    XwLocalUserData table = *XwConfig<XwLocalUserData>("/Xml/RC2/userData.pb");
    for (XwGameDataValue& row : table.m_gameDataValueList)
        if (row.m_id == 3)
            row.m_number1 = 50, row.m_number2 = 50, row.m_number3 = 85, row.m_number4 = 115, row.m_number5 = 1,
            row.m_number6 = 1e9f;
    WriteTable("userData", table);
    Files::Write(PREPARED, "");
}

struct Draws : XwGameRandom {
    explicit Draws(Duel& duel) : XwGameRandom(1), duel(duel) {}
    int Random(int bound) override {
        if (bound < 1) return -1;
        ++duel.draws;
        float where = 0.5f;
        if (!duel.luck.empty()) where = duel.luck.front(), duel.luck.pop_front();
        return int(where * float(bound - 1));
    }
    Duel& duel;
};

XwBattlePlayerEntity& MakeSide(int camp, int battleIndex) {
    auto& side = XwBattlePlayerEntity::Create(camp, battleIndex, nullptr, "");
    XwBattleDataMgr::m_playerEntityList.push_back(side);
    return side;
}

XwCommonRangeEntity& MakeCreature(XwBattlePlayerEntity& side, const std::string& name,
                                  const XwLocalCharacterInfo& species) {
    auto& who = static_cast<XwCommonRangeEntity&>(
        XwBattleDataMgr::CreateCharacter(1, name, side.m_campType, side.GetObject(), side.m_battleIndex));
    who.m_characterName = name;
    who.m_cardInfo = std::make_shared<Card>(Card{.id = side.m_battleIndex, .level = 10});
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
    : species((UseTables(), *XwCharacterDataMgr::GetLocalCharacter(SPECIES))),
      side(MakeSide(XwCharacterEntity::CampType::E_PLAYER, 1)),
      otherSide(MakeSide(XwCharacterEntity::CampType::E_ENEMY, 2)),
      attacker(MakeCreature(side, "attacker", species)),
      target(MakeCreature(otherSide, "target", species)),
      move(std::make_shared<XwSkillInfo>()) {
    XwBattleDataMgr::m_currInstanceInfo = {};
    XwBattleDataMgr::m_staTurnCount = 1;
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
    cntx.m_damage = cntx.m_targetDef = 100;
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
    Engine::Reset();
}

void Duel::OnTip(const std::string& line, Ref<XwCharacterEntity>) { m_log.push_back(line); }
void Duel::OnHp(int64_t id) {
    const XwCharacterEntity& who = id == target.GetId() ? target : attacker;
    m_log.push_back(who.m_characterName + " " + std::to_string(who.GetCurrHp()));
}
Strings Duel::Log() { return std::exchange(m_log, {}); }

void Duel::Element(float factor) {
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
        if (pair.factor == factor)
            move->m_elementType = pair.move, target.m_element1 = pair.first, target.m_element2 = pair.second;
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
void Duel::Turn() {
    XwBattleDataMgr::TurnStartProc();
    Frames(2);
    Messenger::Broadcast(XwMacro::CST_BATTLE_TURN_END, XwBattleDataMgr::m_staTurnCount);
    Frames(2);
}
