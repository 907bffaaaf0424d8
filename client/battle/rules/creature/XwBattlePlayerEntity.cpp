#include "XwBattlePlayerEntity.h"

#include <ranges>

#include "Engine.h"
#include "Format.h"
#include "XwBattleDataMgr.h"
#include "XwCharacteristicMgr.h"
#include "XwSkillInfo_SkillId.h"

XW_COMPONENT(XwBattlePlayerEntity)

static bool Holds(const XwBattleWavesPool& pool, const Ref<XwCharacterEntity>& who) {
    return std::find(pool.m_characterList.begin(), pool.m_characterList.end(), who) != pool.m_characterList.end();
}

XwBattlePlayerEntity& XwBattlePlayerEntity::Create(int campType, int battleIndex, const Ref<Object>& container,
                                                   const std::string& playerName, int posIndex) {
    if (campType == XwCharacterEntity::CampType::E_PLAYER) XwBattleDataMgr::now.m_SelfBattleIndex = battleIndex;
    const std::string name = Format("Player_{0}_{1}", battleIndex, EnumName(XwCharacterEntity::CampType(campType)));
    auto& side = Object::Create(name, container).Add<XwBattlePlayerEntity>();
    side.m_battleIndex = battleIndex;
    side.m_campType = campType;
    side.m_posIndex = posIndex == -1 ? battleIndex : posIndex;
    side.m_playerName = playerName;
    return side;
}

// ---- The command for this turn
void XwBattlePlayerEntity::SetBattleCmdInfo(int actionType, int skillId, const Ref<XwCharacterEntity>& who,
                                            const Ref<XwCharacterEntity>& changeTo) {
    m_currCharacterEntity = who;
    m_changeCharacterEntity = changeTo;
    m_battleActionType = actionType;
    m_currUseSkillId = skillId;
    m_isProcessingAction = m_hadDoThisAction = false;
    if (skillId > 0 && who) who->SelectSkillById(skillId);
}

static Ref<XwCharacterEntity> GetActingCreature(const XwBattlePlayerEntity& side) {
    return side.m_currCharacterEntity ? side.m_currCharacterEntity : side.m_changeCharacterEntity;
}
int XwBattlePlayerEntity::GetSpeed() const {
    const auto who = GetActingCreature(*this);
    return who ? who->GetSpeed() : 0;
}
int XwBattlePlayerEntity::GetCharacteristicId() const {
    const auto who = GetActingCreature(*this);
    return who ? who->GetCharacteristicId() : 0;
}
SkillPtr XwBattlePlayerEntity::GetCurrUseSkillInfo() const {
    return m_currCharacterEntity ? m_currCharacterEntity->m_currUseSkillInfo : nullptr;
}
int XwBattlePlayerEntity::GetCurrUseSkillPriority() const {
    return m_currCharacterEntity ? m_currCharacterEntity->GetCurrUseSkillPriority() : 0;
}
void XwBattlePlayerEntity::SetIsLastAttack(bool isLast) {
    if (m_currCharacterEntity) m_currCharacterEntity->m_isLastAttacker = isLast;
}

// ---- Places in the team, and the creatures on the field
void XwBattleWavesPool::SetCurrWavePool() {
    if (m_ownerPlayer && !m_characterList.empty()) m_ownerPlayer->SetCurrWavePool(m_characterList[0]);
}
WavePoolPtr XwBattlePlayerEntity::GetWavePoolByEntity(const Ref<XwCharacterEntity>& who) const {
    for (const auto& pool : m_wavePoolList)
        if (Holds(*pool, who)) return pool;
    return nullptr;
}
bool XwBattlePlayerEntity::SetCurrWavePool(const Ref<XwCharacterEntity>& who) {
    const WavePoolPtr pool = GetWavePoolByEntity(who);
    if (pool) m_currWavePool = pool;
    return bool(pool);
}
void XwBattlePlayerEntity::AddEntity(XwCharacterEntity& who) {
    if (std::find(m_currEntityList.begin(), m_currEntityList.end(), &who) == m_currEntityList.end())
        m_currEntityList.push_back(who);
}
void XwBattlePlayerEntity::RemoveEntity(const XwCharacterEntity& who) { std::erase(m_currEntityList, &who); }
void XwBattlePlayerEntity::ClearWavePoolAndEntities() {
    for (const auto& who : Creatures(m_currEntityList)) SetActive(who, false);
    m_currEntityList.clear();
    m_wavePoolList.clear();
    m_currCharacterEntity = m_changeCharacterEntity = nullptr;
}

// ---- All creatures of the side
XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetAllEntities() const {
    Creatures all;
    for (const auto& pool : m_wavePoolList)
        for (const auto& who : pool->m_characterList)
            if (who) all.push_back(who);
    return all;
}
XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetDeathEntitys() const {
    Creatures fallen = GetAllEntities();
    std::erase_if(fallen, [](const auto& who) { return !who->IsDead(); });
    return fallen;
}
int XwBattlePlayerEntity::GetDamageStatistics() const {
    int sum = 0;
    for (const auto& who : GetAllEntities()) sum += who->m_damageStatistics;
    return sum;
}
int64_t XwBattlePlayerEntity::GetAllHpLost() const {
    int64_t sum = 0;
    for (const auto& who : GetAllEntities()) sum += who->GetLostHp();
    return sum;
}
bool XwBattlePlayerEntity::IsIdleOrDead() const {
    return !m_currCharacterEntity || m_currCharacterEntity->IsIdleOrDead();
}
bool XwBattlePlayerEntity::IsOursideExistCharacteristic(int ability) const {
    const auto has = [&](const Ref<XwCharacterEntity>& who) { return who && who->GetCharacteristicId() == ability; };
    return has(m_currCharacterEntity) || (m_teamMatePlayerEntity && has(m_teamMatePlayerEntity->m_currCharacterEntity));
}
XwBattlePlayerEntity::Creatures XwBattlePlayerEntity::GetTargetEntityList() const {
    constexpr size_t MAX_TARGETS = 4;  // one for each side; another client may send any number
    Creatures targets;
    for (const int battleIndex : m_targetList | std::views::take(MAX_TARGETS))
        if (const auto side = XwBattleDataMgr::GetPlayerEntityByBattleIndex(battleIndex))
            if (side->m_currCharacterEntity) targets.push_back(side->m_currCharacterEntity);
    return targets;
}

// ---- Delayed attacks
Ref<XwCharacterBuffer> XwBattlePlayerEntity::FindBuffer(int type, int id) const {
    for (const auto& buffer : m_buffList)
        if (buffer && buffer->m_info.m_buffType == type && buffer->m_info.m_id == id) return buffer;
    return nullptr;
}
bool XwBattlePlayerEntity::IsExistBuffer(int type) const {
    return std::any_of(m_buffList.begin(), m_buffList.end(),
                       [&](const auto& buffer) { return buffer && buffer->m_info.m_buffType == type; });
}
Ref<XwCharacterBuffer> XwBattlePlayerEntity::AddBuffer(const XwCharacterBuffer::Info& info,
                                                       const Ref<XwCharacterEntity>& creator,
                                                       const Ref<XwCharacterEntity>& target,
                                                       const XwBullet::InfoPtr& bullet) {
    if (const auto present = FindBuffer(info.m_buffType, info.m_id)) {
        present->RestartBuff(info, creator);
        return present;
    }
    using enum XwCharacterBuffer::BuffType;
    if (info.m_buffType != FutureSight && info.m_buffType != DoomDesire) return nullptr;
    XwCharacterBuffer& buffer = XwCharacterBuffer::Make(GetObject(), info.m_buffType);
    buffer.SetInfo(target, info, creator);
    buffer.m_bulletInfo = bullet;
    m_buffList.push_back(buffer);
    return buffer;
}
void XwBattlePlayerEntity::AddBufferList(const rec::List<XwCharacterProfBuffInfo>& list,
                                         const Ref<XwCharacterEntity>& creator, const Ref<XwCharacterEntity>& target,
                                         const XwBullet::InfoPtr& bullet) {
    for (const auto& record : list) AddBuffer(XwCharacterBuffer::Info::Create(record), creator, target, bullet);
}
void XwBattlePlayerEntity::RemoveBuffer(const XwCharacterBuffer& buffer) { std::erase(m_buffList, &buffer); }

// ---- State for battle rules
void XwBattlePlayerEntity::AddDeadInfo(XwCharacterEntity& who, int turn) { m_deadInfoList.push_back({who, turn}); }
bool XwBattlePlayerEntity::IsCurrTurnExistDeathEntity(int turn) const {
    return std::any_of(m_deadInfoList.begin(), m_deadInfoList.end(),
                       [&](const DeadInfo& info) { return info.m_deadTurn == turn; });
}
bool XwBattlePlayerEntity::IsLastTurnExistDeathEntityOurSide() const {
    const int last = XwBattleDataMgr::now.m_staTurnCount - 1;
    return IsCurrTurnExistDeathEntity(last) ||
           (m_teamMatePlayerEntity && m_teamMatePlayerEntity->IsCurrTurnExistDeathEntity(last));
}
void XwBattlePlayerEntity::DoFlameBurstProc(int skillId) {
    if (skillId != XwSkillInfo::SkillId::FlameBurst || !m_teamMatePlayerEntity) return;
    const Ref<XwCharacterEntity> partner = m_teamMatePlayerEntity->m_currCharacterEntity;
    if (!partner || partner->GetCharacteristicId() == XwCharacteristicMgr::Characteristic::MagicGuard) return;
    partner->AddCurrHp(-(float(partner->GetDefaultHp()) * 0.0625f));
}
