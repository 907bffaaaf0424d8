// The statuses of a creature: which are accepted, how they end, and which are removed when it leaves the field.
#include "BattleRules.h"
#include "Messenger.h"
#include "XwBattlePlayerEntity.h"
#include "XwBuffers.h"
#include "XwFieldBufferMgr.h"
#include "XwGameEntityUtils.h"
#include "XwItem.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using Buffer = XwCharacterBuffer;
using Info = XwCharacterBuffer::Info;
using Gear = XwItem::EquipmentType;
using Field = XwFieldBufferMgr::XwFieldBufferType;

// ---- Looking up

Ref<Buffer> XwCharacterEntity::FindBuffer(int type) const {
    for (const auto& status : m_buffList)
        if (status && status->m_info.m_buffType == type) return status;
    return {};
}

Ref<Buffer> XwCharacterEntity::FindBuffer(int type, int id) const {
    for (const auto& status : m_buffList)
        if (status && status->m_info.m_buffType == type && status->m_info.m_id == id) return status;
    return {};
}

Ref<Buffer> XwCharacterEntity::FindExpceptionDebuffer() const {
    for (const auto& status : m_buffList)
        if (status && Buffer::IsExceptionBuffer(status->m_info.m_buffType)) return status;
    return {};
}

int XwCharacterEntity::FindExpceptionDebufferType() const {
    const auto status = FindExpceptionDebuffer();
    return status ? status->m_info.m_buffType : 0;
}

// ---- Adding

Ref<Buffer> XwCharacterEntity::AddBufferDynamic(int type, int turns, const Ref<Creature>& creator,
                                                const StatusOptions& options) {
    XwCharacterProfBuffInfo record;
    record.m_buffType = type;
    record.m_durationTurn = turns;
    record.m_hitRate = options.rate;
    record.m_buffValue = options.value;
    record.m_actionType = options.triggedType;
    if (options.rate != 1 && !Chance(options.rate)) return {};
    if (m_battleState == XwEntityBattleState::E_DEAD) return {};  // before the fruit is used up for nothing
    if (options.checkCharacteristic &&
        XwCharacteristicMgr::PreAddBuffCharacteristicProc(record, creator, *this, 0, options.ignoreFullMetalBody))
        return {};
    return AddBufferInner(Info::Create(record), creator);
}

Ref<Buffer> XwCharacterEntity::AddBuffer(const XwCharacterProfBuffInfo& record, const Ref<Creature>& creator,
                                         int skillPower) {
    return AddBufferInner(Info::Create(record), creator, skillPower);
}

// Adds the statuses of a move, each with its own probability. The random numbers (m_rate) were drawn when the move
// began.
void XwCharacterEntity::AddBufferList(const rec::List<XwCharacterProfBuffInfo>& list, const Ref<Creature>& creator,
                                      int skillPower) {
    if (m_battleState == XwEntityBattleState::E_DEAD) return;
    for (const XwCharacterProfBuffInfo& record : list) {
        if (XwBattleDataMgr::IsImmuneBuff(record.m_buffType, m_eCamp)) {
            Tip("BATTLE_NOT_AFRAID_OF", *this, Buffer::GetBuffName(record.m_buffType));
            continue;
        }
        const bool graceful = creator && skillPower > 0 && creator->GetCharacteristicId() == SereneGrace;
        const float roll = graceful ? record.m_rate * 0.5f : record.m_rate;
        if (record.m_hitRate <= 0 || record.m_hitRate < roll) continue;
        if (!XwCharacteristicMgr::PreAddBuffCharacteristicProc(record, creator, *this, skillPower, false))
            AddBuffer(record, creator, skillPower);
    }
}

// Gives a status back to the creature that caused it, and returns whether that creature got it. A status that was given
// back isn't given back again.
static bool Reflect(Creature& who, const Ref<Creature>& creator, int type, bool checkCharacteristic) {
    static bool s_isReflecting = false;
    if (s_isReflecting || !creator || creator == &who) return false;
    s_isReflecting = true;
    const bool isTaken{creator->AddBufferDynamic(type, -1, who, {.checkCharacteristic = checkCharacteristic})};
    s_isReflecting = false;
    return isTaken;
}

// Returns true if something prevents the status. The reasons are checked in a fixed order.
bool XwCharacterEntity::RefusesStatus(Info& info, const Ref<Creature>& creator, int skillPower) {
    const int type = info.m_buffType;
    const bool isAilment = Buffer::IsExceptionBuffer(type);
    const int ability = GetCharacteristicId();
    const auto name = [](int status) { return Buffer::GetBuffName(status); };

    if (XwGameEntityUtils::HandleFieldBufferForSelf(info, creator, *this))
        return skillPower != 0 || TipAt(*this, "BATTLE_SHELTERED_FROM_IT");
    if (creator && creator->IsDead() &&
        OneOf(type, Status::PartiallyTrapped, Status::MeanLook, Status::CantEscape, Status::Attract))
        return true;  // the creature that would hold this one is gone
    if (IsImmune(*this, type)) return skillPower != 0 || Tip("BATTLE_NOT_AFRAID_OF", *this, name(type));
    if (type == Status::Freeze && Sunny()) return true;
    if (const int present = FindExpceptionDebufferType(); present && (isAilment || type == Status::Yawn))
        return present == type ? Tip("BATTLE_DLG_BUFFER_03", *this, name(present))
                               : Tip("BATTLE_DLG_BUFFER_11", *this, name(present), name(type));
    if (type == Status::Sleep &&
        XwFieldBufferMgr::Instance->IsFindBuffer(GetBattleIndex(), Field::XwFieldBuffer_ElectricTerrain) &&
        IsInGround())
        return Tip("BATTLE_NOBODY_CAN_SLEEP");
    if (type == Status::Sleep && ability == UltimaSecret) {
        Reflect(*this, creator, type, true);
        return TipAt(*this, "BATTLE_OTHER_SLEEPS_INSTEAD");
    }
    if (XwBattleDataMgr::IsImmuneBuff(type, m_eCamp)) return Tip("BATTLE_NOT_AFRAID_OF", *this, name(type));
    if (ability == UltimalBlood && Buffer::IsSuperExceptionBuffer(type))
        return TipAt(*this, "BATTLE_WARM_BLOOD_KEEPS_WELL");
    if (GetEquipmentType() == Gear::E_COLORFUL_DEFENCE && Count(Gear::E_COLORFUL_DEFENCE)++ < 3 && isAilment)
        return TipAt(*this, "BATTLE_COLOURS_KEEP_WELL");
    if (std::string key; XwGameEntityUtils::IsBufferImmuneBuffer(*this, info, key)) return Tip(key.c_str());
    if (BerriesCanStopBuffer(type) && !IsExistBuffer(Status::KnockOff) && ConsumeBerries()) return true;
    if (ability == StrawDragon && isAilment && creator && creator != this) {
        bool isBack = false;
        Row([&] { isBack = Chance(Arg(StrawDragon, 0)); });
        if (isBack) {
            Tip("BATTLE_STRAW_GIVES_IT_BACK", *this);
            Reflect(*this, creator, type, false);
            return true;
        }
    }
    if (GetEquipmentType() == Gear::E_ABILITY_DOWN_SWAP && Buffer::IsDescreaseAbilityLvBuffer(type) && creator &&
        creator != this) {
        info.m_buffType += Status::IncreasePhysicalAtkLv - Status::DecreasePhysicalAtkLv;
        info.m_buffValue = -info.m_buffValue;
        Tip("BATTLE_FALL_BECOMES_RISE", *this);
    }
    return false;
}

// Abilities that react to a new status.
static void ReactToStatus(Creature& who, int type, const Ref<Creature>& creator) {
    const bool isIll = Buffer::IsExceptionBuffer(type);
    switch (who.GetCharacteristicId()) {
        case Synchronize:
            if (!creator || creator->GetBattleIndex() == who.GetBattleIndex() ||
                XwCharacteristicMgr::IsUserExistMoldBreakerType(*creator) ||
                !OneOf(type, Status::Paralysis, Status::Poison, Status::Burn))
                break;
            if (Reflect(who, creator, type, false)) TipAt(who, "BATTLE_OTHER_SUFFERS_TOO");
            break;
        case Guts:
            if (isIll) TipAt(who, "BATTLE_ILL_AND_STRONGER");
            break;
        case MarvelScale:
            if (isIll) TipAt(who, "BATTLE_ILL_AND_TOUGHER");
            break;
        case QuickFeet:
            if (isIll) Tip("BATTLE_ILL_AND_FASTER", who);
            break;
        case TangledFeet:
            if (type == Status::Confused) TipAt(who, "BATTLE_DIZZY_HARD_TO_HIT");
            break;
        case ToxicBoost:
            if (type == Status::Poison) TipAt(who, "BATTLE_POISONED_AND_STRONGER");
            break;
        case FlareBoost:
            if (type == Status::Burn) TipAt(who, "BATTLE_BURNT_AND_STRONGER");
            break;
    }
}

Ref<Buffer> XwCharacterEntity::AddBufferInner(const Info& given, const Ref<Creature>& creator, int skillPower) {
    Info info = given;
    if (RefusesStatus(info, creator, skillPower)) return {};
    const int type = info.m_buffType;
    if (const auto present = FindBuffer(type, info.m_id)) {
        present->RestartBuff(info, creator);
        return present;
    }
    if (Buffer::IsSideField(type)) {
        AddFieldEffect(info, creator);
        return {};
    }
    Buffer& status = Buffer::Make(GetObject(), type);
    status.SetInfo(*this, info, creator);
    m_buffList.push_back(status);
    const Ref<Buffer> added = status;
    ReactToStatus(*this, type, creator);
    return added;
}

void XwCharacterEntity::AddPassiveBuff(const XwCharacterProfBuffInfo& record) {
    Buffer& status = GetObject().Add<Buffer>();
    status.SetInfo(*this, Info::Create(record), *this);
    m_passiveBuffList.push_back(status);
}
float XwCharacterEntity::GetPassiveBonus(int type) const {
    float bonus = 0;
    for (const auto& status : m_passiveBuffList)
        if (status && status->m_info.m_buffType == type) bonus += status->m_buffValue;
    return bonus;
}

void XwCharacterEntity::AddFieldEffect(const Info& info, const Ref<Creature>& creator) {
    if (!creator) return;
    XwFieldBufferMgr& field = *XwFieldBufferMgr::Instance;
    const auto lay = [&](int side) {
        field.CreateFieldBuffer(side, info.m_buffType, info.m_durationTurn, XwBattleDataMgr::now.m_staTurnCount,
                                creator);
    };
    if (info.m_buffType == Status::Uproar && field.IsFindBuffer(GetBattleIndex(), info.m_buffType)) return;
    lay(creator->GetBattleIndex());
    if (const auto partner = creator->m_playerEntity->m_teamMatePlayerEntity;
        partner && info.m_buffType == Status::QuickGuard)
        lay(partner->m_battleIndex);
}

// ---- Removing

// Effects at the end of some statuses of the older numbering.
void XwCharacterEntity::SpecialBuffFinishedProc(int type) {
    if (m_battleState == XwEntityBattleState::E_DEAD) return;
    switch (type) {
        case Status::E_INCREASE_HP:
        case Status::E_REDUCE_HP: UpdateHpLimit(0); break;
        case Status::E_IN_FROZEN:
        case Status::E_IN_NUMB:
        case Status::E_IN_STONE:
        case Status::E_IN_SLEEP:
        case Status::E_IN_STUN: EnterIdle(); break;
        case Status::E_IN_CHAOS: m_isInChaos = false; break;
    }
}

void XwCharacterEntity::DestroyStatus(const Ref<Buffer>& status) {
    std::erase(m_buffList, status);
    Object::Remove(status);
}

void XwCharacterEntity::RemoveBuffer(int type) {
    const auto status = FindBuffer(type);
    if (!status || m_battleState == XwEntityBattleState::E_DEAD) return;
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, *this, type);
    status->RemoveBuffEffects();
    DestroyStatus(status);
}

void XwCharacterEntity::RemoveBuffer(int type, int id) { DestroyStatus(FindBuffer(type, id)); }

// Removes all matches, since a creature can cause the same status both by a move and by its ability.
void XwCharacterEntity::RemoveBuffersBy(const Creature& creator, std::initializer_list<int> types) {
    if (m_battleState == XwEntityBattleState::E_DEAD) return;
    for (const auto& status : Refs<Buffer>(m_buffList)) {
        if (!status || status->m_creator != &creator || !std::ranges::count(types, status->m_info.m_buffType)) continue;
        Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, *this, status->m_info.m_buffType);
        status->RemoveBuffEffects();
        DestroyStatus(status);
    }
}

void XwCharacterEntity::BuffFinished(int type, int id) {
    SpecialBuffFinishedProc(type);
    RemoveBuffer(type, id);
}

void XwCharacterEntity::ClearAllBuffers() {
    // The end of a status may remove others.
    while (!m_buffList.empty()) {
        const auto status = m_buffList.front();
        if (status) {
            SpecialBuffFinishedProc(status->m_info.m_buffType);
            status->RemoveBuffEffects();
        }
        DestroyStatus(status);
    }
}

void XwCharacterEntity::RemoveAllDebuff() {
    for (const auto& status : Refs<Buffer>(m_buffList)) {
        if (!status || !Buffer::IsDebuff(status->m_info.m_buffType)) continue;
        const int type = status->m_info.m_buffType;
        SpecialBuffFinishedProc(type);
        if (Buffer::IsExceptionBuffer(type))
            Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, *this, type);
        status->RemoveBuffEffects();
        DestroyStatus(status);
    }
}

void XwCharacterEntity::RemoveAllExcBuffer() {
    for (const int type : {Status::Burn, Status::Sleep, Status::Freeze, Status::Paralysis, Status::Poison})
        RemoveBuffer(type);
}

void XwCharacterEntity::RemoveAllAbilityLvUpBuffs() {
    for (const Stat stat : {Atk, Def, SpA, SpD, Crit, Spe, Acc, Eva}) {
        if (GetStage(stat) <= 0) continue;
        SetStage(stat, 0);
        RemoveBuffer(int(Status::IncreasePhysicalAtkLv) + stat);
    }
}

// Ailments, FATE_… statuses and the loss of the carried item remain while the creature is off the field.
void XwCharacterEntity::RemoveAllLimitBuffers() {
    const bool isCured = GetCharacteristicId() == NaturalCure;
    for (const auto& status : Refs<Buffer>(m_buffList)) {
        if (!status) continue;
        const int type = status->m_info.m_buffType;
        if (type == Status::Poison) static_cast<XwPoisonBuffer&>(*status).ResetToxic();
        if (type == Status::KnockOff || (!isCured && (Buffer::IsExceptionBuffer(type) || Buffer::IsFateBuff(type))))
            continue;
        status->RemoveBuffEffects();
        DestroyStatus(status);
    }
}

// ---- Event handlers

void XwCharacterEntity::SomeOneDownOrDead(Creature& which) {
    RemoveBuffersBy(which, {Status::Attract, Status::CantEscape});
}

void XwCharacterEntity::WeatherChangeProc(int current, int effective, int last, int /*turns*/) {
    if (current == last) return;
    const int ability = GetCharacteristicId();
    switch (effective) {
        case BWIntenseSunlight:
        case BWExtremelyHarshSunlight:
            if (ability == Chlorophyll) Tip("BATTLE_FAST_IN_SUN", *this);
            if (ability == FlowerGift) Tip("BATTLE_BLOSSOMS_IN_SUN", *this);
            RemoveBuffer(Status::Freeze);
            break;
        case BWRain:
        case BWHeavyRain:
            if (ability == SwiftSwim) Tip("BATTLE_FAST_IN_RAIN", *this);
            break;
        case BWSandstorm:
            if (ability == SandRush) Tip("BATTLE_FAST_IN_SAND", *this);
            break;
    }
}

// Effects per turn of some statuses of the older numbering.
void XwCharacterEntity::BuffProc(const Info& info) {
    if (XwBattleDataMgr::now.m_staBattleFinished) return;
    switch (info.m_buffType) {
        case Status::E_DIE_NOW:
            if (float(XwGameUtils::RandomRange(1, 1000)) / 1000 > info.m_specialArgs) break;
            m_view->ShowHpChange(1 - GetCurrHp());
            SetCurrHp(1, {.updateView = false});
            break;
        case Status::E_HOT: {
            const float base = info.m_buffProperty == 1   ? float(GetCurrPhysicalDamage())
                               : info.m_buffProperty == 2 ? float(GetCurrMagicalDamage())
                                                          : float(GetDefaultHp());
            AddHp(*this, info.m_buffValue * base);
            break;
        }
    }
}
