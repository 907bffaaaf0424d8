// Which move a creature uses next: the player's choice, one that a status forces, or one that the creature picks by
// itself. No random numbers are drawn here, so the same situation always leads to the same move.
#include "BattleRules.h"
#include "XwBattlePlayerEntity.h"
#include "XwBuffers.h"
#include "XwSkillDataMgr.h"
#include "XwSkillInfo.h"
#include "XwSkillInfo_SkillId.h"
#include "XwVNElementCntx.h"
#include "move_tables.h"

using namespace BattleRules;
using enum XwCharacteristicMgr::Characteristic;
using enum XwVNElementType;
using Move = XwSkillInfo::SkillId;

static constexpr int STATUS = XwSkillInfo::ClassType::E_STATUS;

// ---- Looking up

static SkillPtr Find(const std::vector<SkillPtr>& moves, int id) {
    const auto found = std::find_if(moves.begin(), moves.end(), [&](const SkillPtr& move) { return move->m_id == id; });
    return found == moves.end() ? nullptr : *found;
}

SkillPtr XwCharacterEntity::GetSkillInfoById(int skillId) const { return Find(m_activeSkillInfoList, skillId); }
SkillPtr XwCharacterEntity::FindSpecialSkillInfo(int skillId) const { return Find(m_specialSkillInfoList, skillId); }
bool XwCharacterEntity::IsCurZSkill(int skillId) const { return m_zSkillInfo && m_zSkillInfo->m_id == skillId; }
void XwCharacterEntity::DoActiveSkillToDefault() { m_activeSkillInfoList = m_defaultSkillInfoList; }

bool XwCharacterEntity::IsExistUsableSkill() const {
    return std::ranges::any_of(m_activeSkillInfoList, [](const SkillPtr& move) { return move->IsCanBeUsed(); });
}

bool XwCharacterEntity::IsInUsedSkillList(int skillId) const {
    return std::ranges::any_of(m_historySkillList, [&](const UsedSkill& used) { return used.UseSkillId == skillId; });
}

bool XwCharacterEntity::IsExistStiffBuffType() const {
    return IsExistBuffer(Status::ContinuousSkill) || IsExistBuffer(Status::EnergyCharge) ||
           IsExistBuffer(Status::Stiff) || IsExistBuffer(Status::Bide);
}

// ---- Can a move be used now?

bool XwCharacterEntity::ChooseSkillIsOk(const XwSkillInfo& move, std::string& tip) {
    const auto refuse = [&](const char* key) {
        tip = Text(key, m_characterName);
        return false;
    };
    tip.clear();
    if (move.m_id == Move::Teleport || XwCharacteristicMgr::SelectSkillByAutoProc(move.m_id, *this)) return false;
    if (const auto disable = FindStatus<XwDisableBuffer>(Status::Disable); disable && disable->LastSkillId == move.m_id)
        return refuse("BATTLE_CANT_RECALL_MOVE");
    if (IsExistBuffer(Status::HealBlock) && XwSkillInfo::IsAddHpTypeSkill(move.m_id))
        return refuse("BATTLE_CANT_HEAL_NOW");

    const auto encore = FindStatus<XwEncoreBuffer>(Status::Encore);
    if (IsExistBuffer(Status::Torment) && !m_historySkillList.empty()) {
        const int last = m_historySkillList.back().UseSkillId;
        if (encore && encore->SkillId == last) return true;
        const bool canChange = std::ranges::any_of(m_activeSkillInfoList, [&](const SkillPtr& other) {
            return other->m_id != move.m_id && other->IsCanBeUsed();
        });
        if (move.m_id != Move::Struggle && move.m_id == last && canChange) return refuse("BATTLE_NOT_TWICE_THE_SAME");
    }
    if (IsExistBuffer(Status::Taunt) && move.m_classType == STATUS) return refuse("BATTLE_ONLY_WANTS_TO_HIT");
    if (encore && encore->SkillId != move.m_id) {
        tip = Text("BATTLE_ENCORE_ONLY", encore->SkillName);
        return false;
    }
    if (move.m_id == Move::DoomDesire && m_playerEntity->IsExistBuffer(Status::DoomDesire)) return false;
    if (IsImprisoned(move.m_id)) {
        tip = Text("BATTLE_MOVE_IS_SEALED");
        return false;
    }
    return true;
}

// Returns whether an opponent with the status Imprison also knows the move.
bool XwCharacterEntity::IsImprisoned(int skillId) const {
    const auto enemies = XwBattleDataMgr::GetFightingEnemyList(GetBattleIndex(), true);
    return std::ranges::any_of(enemies, [&](const auto& enemy) {
        return enemy->IsExistBuffer(Status::Imprison) && enemy->GetSkillInfoById(skillId);
    });
}

bool XwCharacterEntity::AiChooseSkillOk(const XwSkillInfo& move, const Ref<Creature>& enemy) {
    return move.m_id != Move::DreamEater || (enemy && enemy->IsExistBuffer(Status::Sleep));
}

bool XwCharacterEntity::CheckHaveSkillCanRelease(const XwSkillInfo* except) {
    std::string tip;
    return std::ranges::any_of(m_activeSkillInfoList, [&](const SkillPtr& move) {
        return (!except || move->m_id != except->m_id) && ChooseSkillIsOk(*move, tip) && move->IsCanBeUsed();
    });
}

// ---- Commands

void XwCharacterEntity::SetCurrUseSkillInfo(const SkillPtr& move) {
    if (move) m_currUseSkillType = move->m_classType;
    m_currUseSkillInfo = move;
}

void XwCharacterEntity::SetBattleActionInfo(int actionType, int skillId, const Ref<Creature>& changeTo) {
    m_battleActionType = actionType;
    if (actionType == XwBattleActionType::USE_SKILL) SelectSkillById(skillId);
    m_playerEntity->SetBattleCmdInfo(actionType, skillId, *this, changeTo);
}

void XwCharacterEntity::SetBattleActionInfo(int actionType, const SkillPtr& move) {
    m_battleActionType = actionType;
    SetCurrUseSkillInfo(move);
    m_playerEntity->SetBattleCmdInfo(actionType, move->m_id, *this, {});
}

// Returns the move that a status forces the creature to continue, or null. If the creature no longer knows the move,
// returns a new copy.
SkillPtr XwCharacterEntity::GetForcedMove(const Ref<XwCharacterBuffer>& status) const {
    if (!status) return nullptr;
    const SkillPtr known = GetSkillInfoById(status->m_info.m_skillId);
    return known ? known : XwSkillInfo::CreateSkillInfo(status->m_info.m_skillId);
}

bool XwCharacterEntity::SelectSkillByBuff() {
    SkillPtr move = GetForcedMove(FindBuffer(Status::EnergyCharge));
    if (!move) move = GetForcedMove(FindBuffer(Status::ContinuousSkill));
    if (!move) move = GetForcedMove(FindBuffer(Status::Bide));
    m_battleActionType = move ? XwBattleActionType::USE_SKILL : XwBattleActionType::DO_NOTHING;
    if (!move) return false;
    SetCurrUseSkillInfo(move);
    m_playerEntity->SetBattleCmdInfo(XwBattleActionType::USE_SKILL, move->m_id, *this, {});
    return true;
}

void XwCharacterEntity::SelectSkillById(int skillId) {
    if (const SkillPtr charged = GetForcedMove(FindBuffer(Status::EnergyCharge))) return SetCurrUseSkillInfo(charged);
    if (const SkillPtr rampage = GetForcedMove(FindBuffer(Status::ContinuousSkill)))
        return SetCurrUseSkillInfo(rampage);  // was paid for when it began, so it may have no uses left
    if (const SkillPtr patience = GetForcedMove(FindBuffer(Status::Bide))) return SetCurrUseSkillInfo(patience);
    // A move that the fight server commands may have no uses left.
    if (const SkillPtr known = GetSkillInfoById(skillId))
        return SetCurrUseSkillInfo(known->IsCanBeUsed() ? known : PickNextMove(false));

    if (IsCurZSkill(skillId))  // modified clients may command it again
        m_currUseSkillInfo = m_zSkillInfo->IsCanBeUsed() ? m_zSkillInfo : FindSpecialSkillInfo(Move::Struggle);
    else if (!m_currUseSkillInfo || m_currUseSkillInfo->m_skillType != XwSkillInfo::SkillType1::E_Z_SKILL)
        SetCurrUseSkillInfo(FindSpecialSkillInfo(skillId));
}

void XwCharacterEntity::StautsNeedSkipRound() {
    if (!IsExistBuffer(Status::Stiff)) return;
    RemoveBuffer(Status::Stiff);
    m_isSkipThisTurn = true;
    Tip("BATTLE_HAS_TO_REST", *this);
}

// ---- Automatic choice

void XwCharacterEntity::SelectSkillByAuto(const Ref<Creature>& target) {
    if (SelectSkillByBuff()) return;
    const auto command = [&] {
        m_playerEntity->SetBattleCmdInfo(XwBattleActionType::USE_SKILL, m_currUseSkillInfo->m_id, *this, {});
    };
    if (const auto encore = FindStatus<XwEncoreBuffer>(Status::Encore)) {
        const SkillPtr move = GetSkillInfoById(encore->SkillId);  // null if another move had started the encored one
        std::string tip;
        if (move && move->IsCanBeUsed() && ChooseSkillIsOk(*move, tip)) {
            SetCurrUseSkillInfo(move);
            return command();
        }
        m_currUseSkillInfo = nullptr;
    }
    m_battleActionType = XwBattleActionType::USE_SKILL;
    const bool isClever = m_eCamp == CampType::E_PLAYER || XwBattleDataMgr::IsEnemyUseNewAi();
    if (const SkillPtr strong = FindStrongMove(target, isClever)) SetCurrUseSkillInfo(strong);
    if (!m_currUseSkillInfo) SetCurrUseSkillInfo(PickNextMove(isClever));  // may still be set from the last turn
    command();
}

bool XwCharacterEntity::CanPick(const XwSkillInfo& move) const {
    return move.IsCanBeUsed() &&
           !(XwBattleDataMgr::IsRealPvp() && XwSkillDataMgr::IsSkillNotSupportInRealPvp(move.m_id));
}

// A clever creature takes the most effective move against the target, the first one of several equal ones. Others take
// their first move that hits a weakness.
SkillPtr XwCharacterEntity::FindStrongMove(const Ref<Creature>& target, bool isClever) {
    SkillPtr best;
    float bestFactor = isClever ? 0 : 1;
    std::string tip;
    if (!target) return nullptr;
    for (const SkillPtr& move : m_activeSkillInfoList) {
        if (!CanPick(*move) || move->m_classType == STATUS ||
            (isClever && XwSkillInfo::IsLowestPrioritySkill(move->m_id)))
            continue;
        const float factor =
            XwVNElementCntx::GetElementFactor(move->m_elementType, target->m_element1, target->m_element2, target);
        if (factor <= bestFactor || !ChooseSkillIsOk(*move, tip) || !AiChooseSkillOk(*move, target)) continue;
        best = move;
        if (!isClever) break;
        bestFactor = factor;
    }
    return best;
}

// Takes the usable moves in turn. A clever creature uses those that cost its life only if there is no other.
SkillPtr XwCharacterEntity::PickNextMove(bool isClever) {
    std::vector<SkillPtr> usable;
    std::string tip;
    for (const SkillPtr& move : m_activeSkillInfoList)
        if (CanPick(*move) && ChooseSkillIsOk(*move, tip)) usable.push_back(move);
    if (usable.empty()) return FindSpecialSkillInfo(Move::Struggle);

    for (size_t i = 0; i < usable.size(); ++i) {
        if (m_currAutoUseSkillIndex >= int(usable.size())) m_currAutoUseSkillIndex = 0;
        const SkillPtr move = usable[m_currAutoUseSkillIndex++];
        if (!isClever || !XwSkillInfo::IsLowestPrioritySkill(move->m_id)) return move;
    }
    return usable.front();
}

// ---- Order of actions. Called several times a turn; the first call in a turn uses up a charge of Crash.

int XwCharacterEntity::GetCurrUseSkillPriority() {
    if (!m_currUseSkillInfo) return 0;
    const XwSkillInfo& move = *m_currUseSkillInfo;
    const int priority = move.m_skillPriority, element = move.m_elementType;
    const int ability = GetCharacteristicId();
    constexpr int HIGH_PRIORITY = 20, TOP_PRIORITY = 101;
    const auto ours = [&](int aura) { return XwBattleDataMgr::IsOwerExistCharacteristic(aura, *this); };

    if (ability == PRISM_CORE && m_battleTurnCount == 1) return TOP_PRIORITY;
    if (ability == Prankster && move.m_classType == STATUS) return priority + 1;
    if (element == E_DARK && ours(UltimalGrab)) {
        Tip("BATTLE_NIGHT_MOVE_FIRST", *this);
        return priority + 1;
    }
    if (ability == GaleWings && priority < 1 && element == E_FLYING && HpPercent() >= 1) return priority + 1;
    if (ability == Crash) {
        const int turn = XwBattleDataMgr::now.m_staTurnCount;
        if (m_battleTurnCount != 1) return priority;
        if (m_crashTurnCount == turn) {
            Tip("BATTLE_CHARGES_FIRST", *this);
            return HIGH_PRIORITY;
        }
        if (Count(Crash) >= 2) return priority;
        m_crashTurnCount = turn;
        ++Count(Crash);
        return HIGH_PRIORITY;
    }
    if (element == E_WATER && ours(UltimaWave)) return priority + 1;
    if ((ability == TornadoSand && element == E_ROCK) || (ability == GhostCoat && move.m_id == Move::Rest))
        return HIGH_PRIORITY;
    return priority;
}

int XwCharacterEntity::GetCurrUseSkillTargetType(RowPtr<XwLocalActiveSkillInfo> row) {
    const int id = row ? row->m_id : m_currUseSkillInfo ? m_currUseSkillInfo->m_id : 0;
    if (id == Move::Curse && IsContainElementType(E_GHOST)) return XwSkillInfo::TargetType::E_ENEMY;
    if (!row) row = XwSkillDataMgr::GetActiveSkillInfo(id);
    return row ? row->m_skillTargetType : 0;
}
