// The targets of a move.
#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"
#include "XwSkillInfo_SkillId.h"

using namespace BattleRules;
using enum XwVNElementType;
using Aim = XwBattlePriority::AttackPriority;
using Creatures = XwCharacterEntity::Creatures;
using Move = XwSkillInfo::SkillId;

static bool HelpsPartners(const XwSkillInfo& move) {
    return OneOf(move.m_eEffectType, XwSkillInfo::EffectType::E_BUFF, XwSkillInfo::EffectType::E_HEALING);
}
static int Other(int camp) {
    return camp == XwCharacterEntity::CampType::E_PLAYER ? XwCharacterEntity::CampType::E_ENEMY
                                                         : XwCharacterEntity::CampType::E_PLAYER;
}

static Creatures Fighting(auto fits) {
    Creatures all = XwBattleDataMgr::GetFightingEntityList();
    std::erase_if(all, [&](const auto& who) { return !fits(*who); });
    return all;
}

const Creatures& XwCharacterEntity::FindTargetList(const SkillPtr& move, bool needRefindTarget) {
    if (!move) return m_targetList;
    if (HandleSpeFindTargt(*move)) return m_targetList;
    return HelpsPartners(*move) ? FindPartners(move->m_attackPriority, needRefindTarget)
                                : FindEnemies(move->m_attackPriority);
}

// Moves with special rules for their targets.
bool XwCharacterEntity::HandleSpeFindTargt(const XwSkillInfo& move) {
    const auto take = [&](auto fits) {
        m_targetList = Fighting(fits);
        return true;
    };
    switch (move.m_id) {
        case Move::Counter: m_targetList = FindLastAttacker(XwSkillInfo::ClassType::E_PHYSICAL); return true;
        case Move::MirrorCoat: m_targetList = FindLastAttacker(XwSkillInfo::ClassType::E_SPECIAL); return true;
        case Move::MetalBurst: m_targetList = FindLastAttacker(0); return true;
        case Move::Earthquake:
        case Move::SelfDestruct:
        case Move::Explosion:
        case Move::Magnitude:
        case Move::TeeterDance: return take([&](Creature& who) { return &who != this; });
        case Move::PerishSong: return take([](Creature&) { return true; });
        case Move::PsychoShift: FindEnemies(Aim::E_FRONT); return true;
        case Move::Synchronoise:
            SetTargetList(Fighting([&](Creature& who) { return &who != this && IsExistSameElementType(who); }));
            return true;
        case Move::Rototiller:
        case Move::FlowerShield: return take([](Creature& who) { return who.IsContainElementType(E_GRASS); });
        case Move::FairyLock: return take([](Creature& who) { return !who.IsContainElementType(E_GHOST); });
        default: return false;
    }
}

// Returns the opponent that hurt this creature last, if it was in this turn and with a move of this class; 0 is any
// class.
Creatures XwCharacterEntity::FindLastAttacker(int moveClass) const {
    if (m_injuryList.empty()) return {};
    const Injury& last = m_injuryList.back();
    if (last.Round != XwBattleDataMgr::now.m_staTurnCount) return {};
    for (const auto& enemy : XwBattleDataMgr::GetFightingEnemyList(GetBattleIndex(), true)) {
        if (enemy->m_cardInfo->id != last.CardId) continue;
        const auto& tried = enemy->m_historySkillList;
        if (!moveClass || (last.Type == moveClass && !tried.empty() && tried.back().UseSkillId == last.SkillId))
            return {enemy};
        break;
    }
    return {};
}

const Creatures& XwCharacterEntity::FindEnemies(int priority) {
    if (XwBattleDataMgr::IsMultySide()) {
        m_targetList = m_isInChaos ? Creatures{*this} : m_playerEntity->GetTargetEntityList();
        // The creature was its own target, but SleepTalk or Struggle has replaced its move by an attack. In other
        // clients, it then hits itself.
        if (!m_isInChaos && !XwBattleDataMgr::now.m_isWithOtherClient && m_targetList == Creatures{*this}) {
            m_targetList = Enemies(*this);
            if (m_targetList.size() > 1) m_targetList.resize(1);
        }
    } else if (m_isInChaos) m_targetList = XwBattleDataMgr::FindCharacterList(m_standPos, m_eCamp, Aim::E_ALL_RAND);
    else m_targetList = XwBattleDataMgr::FindCharacterList(m_standPos, Other(m_eCamp), priority, {.isFindEnemy = true});
    return m_targetList;
}

const Creatures& XwCharacterEntity::FindPartners(int priority, bool needRefindTarget) {
    const bool onlySelf = priority == Aim::E_SELF;
    if (XwBattleDataMgr::IsMultySide() && !m_isInChaos && !(onlySelf && needRefindTarget))
        m_targetList = m_playerEntity->GetTargetEntityList();
    else if (!XwBattleDataMgr::IsMultySide() && !onlySelf && !XwBattleDataMgr::m_isInSkillReview)
        m_targetList = XwBattleDataMgr::FindCharacterList(m_standPos, m_isInChaos ? Other(m_eCamp) : m_eCamp, priority,
                                                          {.withoutSelf = !m_isInChaos});
    else m_targetList = {*this};
    return m_targetList;
}

void XwCharacterEntity::SetTargetList(const Creatures& targets) {
    m_targetList = targets;
    m_playerEntity->m_targetList.clear();
    for (const auto& target : targets) m_playerEntity->m_targetList.push_back(target->GetBattleIndex());
}

void XwCharacterEntity::F_ChangeTarget(const Ref<Creature>& old, const Ref<Creature>& replacement) {
    if (old) std::ranges::replace(m_targetList, old, replacement);
}

Creatures XwCharacterEntity::FindProbablyTargetList(const XwSkillInfo& move) {
    const int priority = move.m_attackPriority;
    const bool helps = HelpsPartners(move);
    if (helps && priority == Aim::E_SELF) return {*this};
    const bool ours = helps != m_isInChaos;
    return XwBattleDataMgr::FindProbablyCharacterList(m_standPos, ours ? m_eCamp : Other(m_eCamp), priority, ours);
}
