// Queries about sides and their creatures.
#include "EntityMessageManager.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwItem.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"

using Mgr = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;
using PoolState = XwBattleWavesPool::State;

static void Add(Mgr::Creatures& to, const Mgr::Creatures& more) { to.insert(to.end(), more.begin(), more.end()); }
static void AddLiving(Mgr::Creatures& to, const Mgr::Creatures& some) {
    std::copy_if(some.begin(), some.end(), std::back_inserter(to),
                 [](const auto& who) { return who && !who->IsDead(); });
}
static void AddPresent(Mgr::Creatures& to, const Mgr::Side& side) {  // living ones on the field
    if (side && side->m_currWavePool) AddLiving(to, side->m_currWavePool->m_characterList);
}
static bool IsPartner(const Mgr::Side& side, int battleIndex) {
    return side->m_teamMatePlayerEntity && side->m_teamMatePlayerEntity->m_battleIndex == battleIndex;
}

// ---- Sides
bool Mgr::AddAndSortPlayerEntity(XwBattlePlayerEntity& side) {
    const auto place = std::find_if(now.m_playerEntityList.begin(), now.m_playerEntityList.end(),
                                    [&](const Side& other) { return other->m_battleIndex >= side.m_battleIndex; });
    if (std::find(now.m_playerEntityList.begin(), now.m_playerEntityList.end(), &side) != now.m_playerEntityList.end())
        return false;
    now.m_playerEntityList.insert(place, side);
    return true;
}
Mgr::Side Mgr::GetPlayerEntityByBattleIndex(int battleIndex) {
    for (const Side& side : now.m_playerEntityList)
        if (side->m_battleIndex == battleIndex) return side;
    return nullptr;
}
Mgr::Side Mgr::GetSelfPlayerEntity() { return GetPlayerEntityByBattleIndex(now.m_SelfBattleIndex); }
Mgr::Side Mgr::GetEnemyPlayerEntity() {
    for (const Side& side : now.m_playerEntityList)
        if (side->m_battleIndex != now.m_SelfBattleIndex && (!IsTeamPve() || side->m_campType == CampType::E_ENEMY))
            return side;
    return nullptr;
}
Mgr::Side Mgr::GetPlayerEntityByCamp(int campType) {
    return campType == CampType::E_PLAYER ? GetSelfPlayerEntity() : GetEnemyPlayerEntity();
}
int Mgr::F_GetSelfBattleIndex() { return IsTeamPve() ? now.m_SelfPos : now.m_SelfBattleIndex; }

// ---- Creatures on the field
const Mgr::Creatures& Mgr::GetCharacterListByCamp(int campType) {
    static const Creatures none;
    const Side side = GetPlayerEntityByCamp(campType);
    return side ? side->m_currEntityList : none;
}
Mgr::Creatures Mgr::GetFightingEntityList() {
    Creatures all;
    for (const Side& side : now.m_playerEntityList) Add(all, side->m_currEntityList);
    return all;
}
Mgr::Creatures Mgr::GetFightingEnemyList(int battleIndex, bool addTeammate) {
    Creatures opponents;
    for (const Side& side : now.m_playerEntityList)
        if (side->m_battleIndex != battleIndex && (addTeammate || !IsPartner(side, battleIndex)))
            AddPresent(opponents, side);
    return opponents;
}
Mgr::Creatures Mgr::GetCurrRealPvpEnemyList(int battleIndex) {
    Creatures opponents = GetFightingEnemyList(battleIndex, false);
    for (const Side& side : now.m_playerEntityList) {
        if (side->m_battleIndex == battleIndex || IsPartner(side, battleIndex)) continue;
        const Creature& who =
            side->m_changeCharacterEntity ? side->m_changeCharacterEntity : side->m_currCharacterEntity;
        if (who && std::find(opponents.begin(), opponents.end(), who) == opponents.end()) opponents.push_back(who);
    }
    return opponents;
}
Mgr::Creatures Mgr::GetCurrOpponentEntityList(const XwCharacterEntity& who) {
    if (IsRealPvp()) return GetCurrRealPvpEnemyList(who.GetBattleIndex());
    Creatures opponents = GetFightingEnemyList(who.GetBattleIndex(), false);
    if (opponents.empty())
        for (const auto& pool : FindUsableWavePoolsWithoutSelf(who)) Add(opponents, pool->m_characterList);
    return opponents;
}
Mgr::Creatures Mgr::GetFightingListWithPartner(const Creature& who) {
    Creatures own;
    if (!who) return own;
    AddPresent(own, who->m_playerEntity);
    AddPresent(own, who->m_playerEntity->m_teamMatePlayerEntity);
    return own;
}
Mgr::Creatures Mgr::GetFightingOurList(int battleIndex) {
    Creatures own;
    AddPresent(own, GetPlayerEntityByBattleIndex(battleIndex));
    return own;
}

static bool AreIdle(int campType) {
    const auto& fighting = Mgr::GetCharacterListByCamp(campType);
    return std::all_of(fighting.begin(), fighting.end(), [](const auto& who) { return who->IsIdle(); });
}
bool Mgr::AllHeroAreIdle() { return AreIdle(CampType::E_PLAYER); }
bool Mgr::AllEnemyAreIdle() { return AreIdle(CampType::E_ENEMY); }
bool Mgr::AllPlayerAreIdleOrDead() {
    return std::all_of(now.m_playerEntityList.begin(), now.m_playerEntityList.end(),
                       [](const Side& side) { return side->IsIdleOrDead(); });
}

static void SendToAll(const Mgr::Creatures& all, int msgId, const std::any& userData) {
    for (const auto& who : all)
        if (who) EntityMessageManager::SendMsg(0, who->GetId(), msgId, userData);
}
void Mgr::BrocastMsgToHeroes(int msgId, std::any userData) {
    SendToAll(Creatures(GetCharacterListByCamp(CampType::E_PLAYER)), msgId, userData);
}
void Mgr::BrocastMsgToAllEntities(int msgId, std::any userData) { SendToAll(GetFightingEntityList(), msgId, userData); }

// ---- Creatures that are left
static Mgr::Creatures Left(const Mgr::Side& side) {
    Mgr::Creatures left;
    if (side) AddLiving(left, side->GetAllEntities());
    return left;
}
Mgr::Creatures Mgr::GetInBattleEntityList(int campType) {
    const Side side = GetPlayerEntityByCamp(campType);
    return side ? side->GetAllEntities() : Creatures();
}
Mgr::Creatures Mgr::GetLeftEntityListByCamp(int campType) {
    for (const Side& side : now.m_playerEntityList)
        if (side->m_campType == campType) return Left(side);
    return {};
}
Mgr::Creatures Mgr::GetLeftEntityListByCamp(const XwCharacterEntity& who) { return Left(who.m_playerEntity); }
Mgr::Creatures Mgr::GetLeftEntityListByCampNoExcp(const XwCharacterEntity& who) {
    Creatures left = Left(who.m_playerEntity);
    std::erase_if(left, [](const auto& one) { return bool(one->FindExpceptionDebuffer()); });
    return left;
}
Mgr::Creatures Mgr::GetLeftEntityListWithPartner(const Creature& who) {
    if (!who) return {};
    Creatures left = Left(who->m_playerEntity);
    Add(left, Left(who->m_playerEntity->m_teamMatePlayerEntity));
    return left;
}
WavePoolPtr Mgr::FindUsableWavePool(const Pools& pools) {
    for (const auto& pool : pools)
        if (pool->m_state == PoolState::E_IDLE) return pool;
    return nullptr;
}
WavePoolPtr Mgr::FindUsableWavePool(const Pools& pools, int64_t wanted) {
    for (const auto& pool : pools)
        if (pool->m_state == PoolState::E_IDLE && pool->m_characterList[0]->m_cardInfo->id == wanted) return pool;
    return FindUsableWavePool(pools);
}
WavePoolPtr Mgr::FindUsableWavePool(int battleIndex) {
    const Side side = GetPlayerEntityByBattleIndex(battleIndex);
    return side ? FindUsableWavePool(side->m_wavePoolList) : nullptr;
}
Mgr::Pools Mgr::FindUsableWavePoolsWithoutSelf(const XwCharacterEntity& who) {
    Pools next;
    for (const Side& side : now.m_playerEntityList)
        if (side->m_battleIndex != who.GetBattleIndex())
            if (const auto pool = FindUsableWavePool(side->m_wavePoolList)) next.push_back(pool);
    return next;
}
WavePoolPtr Mgr::FindWavelPoolByEntity(const Creature& who) {
    return who ? who->m_playerEntity->GetWavePoolByEntity(who) : nullptr;
}
Mgr::Creature Mgr::GetTheLastUsableEnttiy(int battleIndex) {
    Creature last;
    if (const Side side = GetPlayerEntityByBattleIndex(battleIndex))
        for (const auto& pool : side->m_wavePoolList)
            if (pool->m_state == PoolState::E_IDLE && !pool->m_characterList.empty()) last = pool->m_characterList[0];
    return last;
}

bool Mgr::IsAllelopathy(const Creature& who, const Creature& opponent) {
    if (!who || !opponent) return false;
    const auto& moves = who->m_activeSkillInfoList;
    return std::any_of(moves.begin(), moves.end(), [&](const SkillPtr& move) {
        return move->m_classType != XwSkillInfo::ClassType::E_STATUS &&
               XwVNElementCntx::GetElementFactor(move->m_elementType, opponent->m_element1, opponent->m_element2,
                                                 opponent) > 1;
    });
}
WavePoolPtr Mgr::FindUsableAllelopathyWavePool(int battleIndex, const Creature& opponent, const WavePoolPtr& present) {
    const auto isStrong = [&](const WavePoolPtr& pool) {
        return !pool->m_characterList.empty() && IsAllelopathy(pool->m_characterList[0], opponent);
    };
    if (present && isStrong(present)) return present;
    const Side side = GetPlayerEntityByBattleIndex(battleIndex);
    if (!side) return present;
    for (const auto& pool : side->m_wavePoolList)
        if (pool->m_state == PoolState::E_IDLE && isStrong(pool)) return pool;
    return present ? present : FindUsableWavePool(side->m_wavePoolList);
}
void Mgr::UpdateWavePoolState(XwCharacterEntity& who) {
    const WavePoolPtr pool = FindWavelPoolByEntity(who);
    if (pool && !who.IsDead() && pool->m_state == PoolState::E_ALL_DEAD) pool->m_state = PoolState::E_IDLE;
}

// ---- Abilities, items and moves on the field
static Mgr::Creature FindWith(const Mgr::Creatures& all, int ability) {
    for (const auto& who : all)
        if (!who->IsDead() && who->GetCharacteristicId() == ability) return who;
    return nullptr;
}
bool Mgr::IsCurrExistCharacteristic(int ability, const Creature& without) {
    Creatures others = GetFightingEntityList();
    std::erase(others, without);
    return bool(FindWith(others, ability));
}
Mgr::Creature Mgr::GetCurrOpponentByCharacteristic(int ability, int battleIndex) {
    return FindWith(GetFightingEnemyList(battleIndex, false), ability);
}
bool Mgr::IsCurrOpponentExistCharacteristic(int ability, int battleIndex) {
    return bool(GetCurrOpponentByCharacteristic(ability, battleIndex));
}
Mgr::Creatures Mgr::GetEntityListByCharacteristic(int ability) {
    Creatures all = GetFightingEntityList();
    std::erase_if(all, [&](const auto& who) { return who->GetCharacteristicId() != ability; });
    return all;
}
bool Mgr::IsOwerExistCharacteristic(int ability, const Creature& who) {
    return bool(FindWith(GetFightingListWithPartner(who), ability));
}

bool Mgr::IsExistInvalidOppSecondCharacteristic(const XwCharacterEntity& who) {
    const Creatures opponents = GetFightingEnemyList(who.GetBattleIndex(), false);
    return std::any_of(opponents.begin(), opponents.end(), [](const auto& one) {
        return one->m_secondCharacteristicId == XwCharacteristicMgr::Characteristic::IgnoreEmmEquipment;
    });
}
bool Mgr::IsExistInvalidOppEqupment(const XwCharacterEntity& who) {
    if (who.m_secondCharacteristicId == XwCharacteristicMgr::Characteristic::IgnoreEmmEquipment) return false;
    const Creatures opponents = GetFightingEnemyList(who.GetBattleIndex(), false);
    return std::any_of(opponents.begin(), opponents.end(), [](const auto& one) { return one->IsExistInvalidEqItem(); });
}
bool Mgr::IsCurrFieldExistInvalidEquipment() {
    const Creatures all = GetFightingEntityList();
    return std::any_of(all.begin(), all.end(), [](const auto& who) {
        return !who->IsDead() && who->GetEquipmentType() == XwItem::EquipmentType::E_ADD_DEF_SDEF_INVALID_WEATHER;
    });
}
bool Mgr::IsLastTurnUsedSkillIdSucc(int skillId, const XwCharacterEntity& who) {
    const auto& history = who.m_historySkillList;
    if (history.size() < 2) return false;
    const auto& before = history[history.size() - 2];
    return before.UseSkillId == skillId && !before.IsFaild;
}
bool Mgr::RemoveFreezeDebuffByUseSkill(int skillId, XwCharacterEntity& who) {
    switch (skillId) {
        using enum XwSkillInfo::SkillId::Type;
        case FlameWheel:
        case SacredFire:
        case FlareBlitz:
        case Scald:
        case FusionFlare:
        case SteamEruption: who.RemoveBuffer(XwCharacterBuffer::BuffType::Freeze); return true;
        default: return false;
    }
}
