#include "XwSkillInfo.h"

#include "Format.h"
#include "Log.h"
#include "XwCharacterBuffer.h"
#include "XwCharacterEntity.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo_SkillId.h"
#include "creature.h"
#include "move_tables.h"

using Target = XwCharacterBuffer::TargetType;
using Add = XwCharacterBuffer::AddType;

static bool IsCausedByHits(const XwLocalBuffInfo& row) {
    return row.m_buffEffectType == 2 || row.m_buffEffectType == 4;
}

// ---- Copies
SkillPtr XwSkillInfo::Create(const XwCharacterProfSkillInfo& data) {
    const auto move = std::make_shared<XwSkillInfo>();
    static_cast<XwCharacterProfSkillInfo&>(*move) = data;
    move->m_cd = 0;
    move->m_currPPVal = data.m_maxPPVal;
    return move;
}
SkillPtr XwSkillInfo::CreateSkillInfo(int skillId) {
    const auto profile = XwSkillDataMgr::GetProfSkillInfo(skillId);
    if (!profile) return nullptr;
    const SkillPtr move = Create(*profile);
    if (const auto row = XwSkillDataMgr::GetActiveSkillInfo(skillId)) SetDataInfo(*move, *row);
    else if (const auto passive = XwSkillDataMgr::GetPassiveSkillInfo(skillId)) SetDataInfo(*move, *passive);
    move->m_currPPVal = move->m_maxPPVal;
    return move;
}

SkillPtr XwSkillInfo::Clone() const { return Create(*this); }

SkillPtr XwSkillInfo::SkillRealClone() const {
    const SkillPtr copy = Create(*this);
    copy->m_skillPriority = 0;  // the order of actions is already decided
    copy->m_owner = m_owner;
    copy->m_curLocalZMoveInfo = m_curLocalZMoveInfo;
    return copy;
}

void XwSkillInfo::SetOwner(XwCharacterEntity& owner) {
    m_owner = owner;
    m_curLocalZMoveInfo = nullptr;
    if (m_skillType != SkillType1::E_Z_SKILL || !owner.m_cardInfo) return;
    const Card& card = *owner.m_cardInfo;
    if (!card.zSkillGrade) return;  // never upgraded: keeps its own values
    m_curLocalZMoveInfo = XwSkillDataMgr::GetZSkillInfo(m_id, card.zSkillGrade);
    if (!m_curLocalZMoveInfo)
        return Log::Error(Format("没有找到当前Z技能信息,skillId:{0}  Lv:{1}", m_id, card.zSkillGrade));
    m_skillPower = float(m_curLocalZMoveInfo->m_power);
    m_currPPVal = m_maxPPVal = m_curLocalZMoveInfo->m_pp;
    m_hitRate = m_curLocalZMoveInfo->m_hitRate;
    SetZSkillBuff(card.zSkillBuffIds);
}

// ---- Data from the config tables
void XwSkillInfo::FillStatus(XwCharacterProfBuffInfo& status, const XwLocalBuffInfo& row, float chance) {
    status.m_buffType = row.m_buffType;
    status.m_buffValue = row.m_propertyValue;
    status.m_hitRate = chance;
    status.m_durationTurn = row.m_time;
    status.m_maxDurationTurn = row.m_maxTime;
    status.m_isPhysical = row.m_propertyType == 1;
    status.m_buffProperty = row.m_propertyType;
    status.m_specialArgs = float(row.m_specialArgs);
    status.m_isAutoClearAfterBattle = row.m_isAutoClearAfterBattle;
}

void XwSkillInfo::SetZSkillBuff(const rec::List<int>& ids) {
    m_buffInfoList.clear();
    for (auto& bullet : m_bulletList) bullet.m_buffInfoList.clear();
    for (const int id : ids) {
        const auto row = XwSkillDataMgr::GetBuffInfo(id);
        if (!row) continue;
        XwCharacterProfBuffInfo status;
        FillStatus(status, *row, row->m_zSkillBuffRate);
        status.m_skillId = m_id;
        const bool withHits = IsCausedByHits(*row);
        status.m_targetType = withHits ? Target::E_TO_ENEMY : Target::E_TO_MYSELF;
        status.m_addType = withHits ? Add::E_IN_BULLET : Add::E_NONE;
        if (!withHits) m_buffInfoList.push_back(status);
        else
            for (auto& bullet : m_bulletList) bullet.m_buffInfoList.push_back(status);
    }
}

// The profile of a move already has entries for its statuses; the table says what they contain.
static void FillStatuses(XwCharacterProfSkillInfo& move, const XwLocalBuffContext& context) {
    std::vector<const XwLocalBuffContext::Buff*> own, withHits;
    for (const auto& buff : context.m_buffList)
        if (buff.m_info && buff.m_info->m_id > 0) (IsCausedByHits(*buff.m_info) ? withHits : own).push_back(&buff);
    const auto fill = [&](XwCharacterProfBuffInfo& status, const XwLocalBuffContext::Buff& buff) {
        XwSkillInfo::FillStatus(status, *buff.m_info, buff.m_trigRate);
        if (!status.m_skillId) status.m_skillId = move.m_id;  // some statuses depend on their move
    };

    if (auto& places = move.m_buffInfoList; !places.empty()) {
        for (size_t i = 0; i < std::min(own.size(), places.size()); ++i) {
            fill(places[i], *own[i]);
            places[i].m_targetType = Target::E_TO_MYSELF;
            places[i].m_addType = own[i]->m_trigType;
        }
        if (own.size() > places.size()) {
            Log::Error(Format("技能BUFF数量出错, profSkill.name={0}, id={1}, count={2}", move.m_name, move.m_id,
                              places.size()));
        }
    }
    for (auto& bullet : move.m_bulletList)
        for (size_t i = 0; i < std::min(withHits.size(), bullet.m_buffInfoList.size()); ++i) {
            XwCharacterProfBuffInfo& status = bullet.m_buffInfoList[i];
            fill(status, *withHits[i]);
            if (status.m_targetType != Target::E_TO_MYSELF) status.m_targetType = Target::E_TO_ENEMY;
            status.m_addType = Add::E_IN_BULLET;
        }
}

void XwSkillInfo::SetDataInfo(XwCharacterProfSkillInfo& move, const XwLocalActiveSkillInfo& row) {
    move.m_id = row.m_id;
    move.m_name = row.m_name;
    if (row.m_classType == ClassType::E_PHYSICAL) move.m_eEffectType = EffectType::E_PYSICAL_ATTACK;
    if (row.m_classType == ClassType::E_SPECIAL) move.m_eEffectType = EffectType::E_MAGICAL_ATTACK;
    move.m_skillType = row.m_skillType;
    move.m_elementType = row.m_elementType;
    move.m_skillPower = row.m_power;
    move.m_hitRate = row.m_hitRate;
    move.m_skillPriority = row.m_skillPriority;
    move.m_maxPPVal = row.m_ppVal;
    move.m_scaleCoefficient = row.m_scaleCoefficient;
    move.m_modeList = row.m_modeList;
    move.m_modeArgsList = row.m_modeArgsList;
    move.m_classType = row.m_classType;
    move.m_preAnimName = row.m_preAnimName;
    move.m_animName = row.m_animName;
    if (row.m_buffContext) FillStatuses(move, *row.m_buffContext);
}

void XwSkillInfo::SetDataInfo(XwCharacterProfSkillInfo& move, const XwLocalPassiveSkillInfo& row) {
    move.m_name = row.m_name;
    for (size_t i = 0; i < std::min(move.m_buffInfoList.size(), row.m_abilityList.size()); ++i) {
        XwCharacterProfBuffInfo& status = move.m_buffInfoList[i];
        status.m_buffType = XwCharacterBuffer::GetPassiveBuffType(row.m_abilityList[i].m_type);
        status.m_buffValue = row.m_abilityList[i].m_value;
        status.m_hitRate = 1;
        status.m_targetType = Target::E_TO_MYSELF;
    }
}

bool XwSkillInfo::IsNeedToCalcStab(const XwSkillInfo& move) {
    constexpr int statusMoves[] = {SkillId::ThunderWave, SkillId::PoisonPowder, SkillId::StunSpore, SkillId::Toxic,
                                   SkillId::PoisonGas};
    return move.m_classType != ClassType::E_STATUS ||
           std::find(std::begin(statusMoves), std::end(statusMoves), move.m_id) != std::end(statusMoves);
}
