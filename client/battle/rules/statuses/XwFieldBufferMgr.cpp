#include "XwFieldBufferMgr.h"

#include "BattleRules.h"
#include "FightKind.h"
#include "XwBattlePlayerEntity.h"
#include "XwBuffers.h"
#include "XwVNElementCntx.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;

void XwFieldBuffer::ResetDuration(int duration, int startRound) {
    m_durationRound = duration;
    if (startRound != 0) m_startRound = startRound;
    ++m_level;
}

// ---- Start and end of a battle
void XwFieldBufferMgr::Init() {
    BattleEndFieldBufferClose();
    CreateBufferDict();
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &XwFieldBufferMgr::TurnEnd);
    Messenger::AddListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwFieldBufferMgr::BattleEndFieldBufferClose);
}

void XwFieldBufferMgr::CreateBufferDict() {
    m_sides.clear();
    for (const auto& side : XwBattleDataMgr::now.m_playerEntityList) m_sides.push_back({side->m_battleIndex, {}});
    std::stable_sort(m_sides.begin(), m_sides.end(),
                     [](const Side& a, const Side& b) { return a.battleIndex < b.battleIndex; });
}

void XwFieldBufferMgr::BattleEndFieldBufferClose() {
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &XwFieldBufferMgr::TurnEnd);
    Messenger::RemoveListener(XwMacro::CST_BATTLE_CLOSE_SCENE, this, &XwFieldBufferMgr::BattleEndFieldBufferClose);
    m_sides.clear();
}

void XwFieldBufferMgr::TurnEnd(int turn) {
    for (Side& side : m_sides)
        std::erase_if(side.list, [&](const auto& effect) {
            if (!effect->IsTimeOut(turn)) return false;
            const Ref<Creature>& creator = effect->m_creater;
            if (creator && creator->GetBattleIndex() == side.battleIndex)  // reports effects on all sides only once
                Say({}, BattleLine("BATTLE_FIELD_BUFF_ENDS_" + std::to_string(effect->m_bufferType), creator));
            return true;
        });
}

// ---- Effects
XwFieldBuffer* XwFieldBufferMgr::CreateFieldBuffer(int battleIndex, int type, int duration, int turn,
                                                   const Ref<XwCharacterEntity>& creator) {
    enum { OWN, ALL, OTHERS } scope = OWN;
    bool room = false;  // a room exists already and ends when it is created again
    switch (type) {
        case XwFieldBuffer_TrickRoom:
            scope = ALL;
            room = IsFindBuffer(battleIndex, type);
            break;
        case XwFieldBuffer_WonderRoom:
        case XwFieldBuffer_MagicRoom:
            scope = ALL;
            room = IsExistBuffer(type);
            break;
        case XwFieldBuffer_ElectricTerrain:
        case XwFieldBuffer_GrassyTerrain:
        case XwFieldBuffer_MistyTerrain:
        case XwFieldBuffer_Gravity: scope = ALL; break;
        case XwFieldBuffer_Spikes:
        case XwFieldBuffer_ToxicSpikes:
        case XwFieldBuffer_StealthRock:
        case XwFieldBuffer_StickyWeb: scope = OTHERS; break;
    }
    if (room) {
        ClearBufferAllSide(type);
        Tip("BATTLE_AS_IT_WAS");
        return nullptr;
    }

    XwFieldBuffer* last = nullptr;
    for (Side& side : m_sides) {
        if (scope != ALL && (side.battleIndex == battleIndex) != (scope == OWN)) continue;
        if ((last = GetFieldBuffer(side.battleIndex, type))) {
            last->ResetDuration(duration, turn);
        } else {
            side.list.push_back(std::make_unique<XwFieldBuffer>());
            last = side.list.back().get();
            last->m_bufferType = type;
            last->m_durationRound = duration;
            last->m_startRound = turn;
            last->m_creater = creator;
        }
    }
    if (!last) return nullptr;
    Say({}, BattleLine("BATTLE_DLG_FIELD_BUFF_" + std::to_string(type), creator));
    if (type == XwFieldBuffer_Gravity)
        for (const int status : {Status::Fly, Status::Telekinesis})
            Messenger::Broadcast(XwMacro::BATTLE_REMOVE_BUFFER_IN_BATTLING, status);
    return last;
}

XwFieldBuffer* XwFieldBufferMgr::GetFieldBuffer(int battleIndex, int type) {
    for (const Side& side : m_sides)
        if (side.battleIndex == battleIndex)
            for (const auto& effect : side.list)
                if (effect->m_bufferType == type) return effect.get();
    return nullptr;
}

bool XwFieldBufferMgr::IsExistBuffer(int type) {
    return std::any_of(m_sides.begin(), m_sides.end(),
                       [&](const Side& side) { return IsFindBuffer(side.battleIndex, type); });
}

void XwFieldBufferMgr::RemoveFieldBuffer(int battleIndex, int type) {
    for (Side& side : m_sides)
        if (side.battleIndex == battleIndex)
            std::erase_if(side.list, [&](const auto& effect) { return effect->m_bufferType == type; });
}

void XwFieldBufferMgr::ClearBufferAllSide(int type) {
    for (const Side& side : m_sides) RemoveFieldBuffer(side.battleIndex, type);
}

// ---- Traps for a newcomer
static void Hurt(Creature& who, int64_t damage, const char* line) {
    who.m_isAssuranceEffective = true;
    AddHp(who, -double(damage));
    TipAt(who, line);
}

static void ToxicSpikes(Creature& who, const XwFieldBuffer& trap) {
    if (!who.IsInGround() || HasElement(who, XwVNElementType::E_STEEL) ||
        who.IsContainElementType(XwVNElementType::E_POISON) ||
        XwFieldBufferMgr::Instance->IsFindBuffer(who.GetBattleIndex(), XwFieldBufferMgr::XwFieldBuffer_Safeguard))
        return;
    Give(who, Status::Poison, who);
    if (const Ref<XwCharacterBuffer> poison = who.FindBuffer(Status::Poison); poison && trap.m_level > 1)
        static_cast<XwPoisonBuffer&>(*poison).m_isToxic = true;
}

static void Spikes(Creature& who, const XwFieldBuffer& trap) {
    if (AbilityOf(who) == MagicGuard) return;
    if (!who.IsInGround()) return void(AbilityOf(who) == Levitate && TipAt(who, "BATTLE_ABOVE_THE_SPIKES"));
    Hurt(who, std::min(trap.m_level, 3) * who.GetDefaultHp() / 8, "BATTLE_DLG_FIELD_BUFF_SPIKES_HARM");
}

static void StealthRock(Creature& who, const XwFieldBuffer&) {
    if (AbilityOf(who) == MagicGuard) return;
    const float factor = XwVNElementCntx::GetElementFactor(XwVNElementType::E_ROCK, who.m_element1, who.m_element2);
    Hurt(who, int64_t(factor * float(who.GetDefaultHp() / 8)), "BATTLE_DLG_FIELD_BUFF_STEALTH_ROCK");
}

static void StickyWeb(Creature& who, const XwFieldBuffer&) {
    if (who.IsInGround()) Lower(who, Spe, 1, {});
}

void XwFieldBufferMgr::DoAppearProc(XwCharacterEntity& who, bool isBatonPass) {
    const bool spared = !XwBattleDataMgr::GetKind().trapsHurtOpponent && who.m_eCamp == Creature::CampType::E_ENEMY;
    const auto spring = [&](int type, void (*act)(Creature&, const XwFieldBuffer&)) {
        const XwFieldBuffer* trap = Instance->GetFieldBuffer(who.GetBattleIndex(), type);
        if (trap && !spared && !who.IsDead()) act(who, *trap);
    };
    if (!isBatonPass) spring(XwFieldBuffer_ToxicSpikes, ToxicSpikes);
    spring(XwFieldBuffer_Spikes, Spikes);
    spring(XwFieldBuffer_StealthRock, StealthRock);
    spring(XwFieldBuffer_StickyWeb, StickyWeb);
    if (!who.IsDead() && Instance->IsFindBuffer(who.GetBattleIndex(), XwFieldBuffer_Tailwind))
        TipAt(who, "BATTLE_DLG_BUFFER_28");
}
