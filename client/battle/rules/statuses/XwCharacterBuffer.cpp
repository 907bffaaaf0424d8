#include "XwCharacterBuffer.h"

#include "BattleRules.h"

XW_COMPONENT(XwCharacterBuffer)

using namespace BattleRules;
using enum XwCharacterBuffer::BuffType;

XwCharacterBuffer::Info XwCharacterBuffer::Info::Create(const XwCharacterProfBuffInfo& data) {
    Info info{data};
    if (info.m_durationTurn == -1 || info.m_durationTurn == -2) info.m_durationTurn = WHOLE_BATTLE;
    return info;
}

// ---- Start
void XwCharacterBuffer::SetInfo(const Ref<XwCharacterEntity>& owner, const Info& info,
                                const Ref<XwCharacterEntity>& creator) {
    m_owner = owner;
    m_creator = creator;
    m_info = info;
    SetDuration();

    const int type = m_info.m_buffType;
    if (type == E_FIRE_BURN && creator) m_info.m_buffValue *= float(creator->GetCurrDamage(info.m_isPhysical));
    if (OneOf(type, E_INCREASE_HP, E_REDUCE_HP)) {
        const int64_t change = int64_t(m_info.m_buffValue * float(owner->GetDefaultHpLimit()));
        owner->UpdateHpLimit(type == E_INCREASE_HP ? change : -change);
    }
    m_buffValue = m_info.m_buffValue;
    if (type == Wish) m_buffValue = creator ? float(creator->GetDefaultHp() / 2) : 0;
    if (IsAbilityLvBuffer(type)) switch (owner->GetCharacteristicId(creator)) {
            case XwCharacteristicMgr::Characteristic::Contrary:
                m_buffValue *= -1;
                Tip("BATTLE_CONTRARY", owner);
                break;
            case XwCharacteristicMgr::Characteristic::Simple:
                m_buffValue *= 2;
                Tip("BATTLE_SIMPLE_DOUBLES_IT", owner);
                break;
        }
    ChangeStage(type, XwGameUtils::ToInt(m_buffValue));
}

void XwCharacterBuffer::SetDuration() { m_durationTurn = m_info.m_durationTurn; }

// The changed stage remains when the status has ended.
void XwCharacterBuffer::ChangeStage(int type, int steps) {
    XwCharacterEntity& who = *m_owner;
    if (IsAbilityLvBuffer(type) && steps != 0) who.m_view->ShowStageChange(steps > 0);
    if (!IsAbilityLvBuffer(type) && !OneOf(type, DecreaseHitHeartLv, IncreaseHitHeartLv)) return;
    const auto stat = Stat((type - 1) % 1000);
    const int before = who.GetStage(stat);
    who.SetStage(stat, before + steps);
    m_stageChange = who.GetStage(stat) - before;
}

// m_turnCount isn't reset, so the turns so far count towards the new duration.
void XwCharacterBuffer::RestartBuff(const Info& info, const Ref<XwCharacterEntity>& creator) {
    SetInfo(m_owner, info, creator);
    Start();
}

void XwCharacterBuffer::Start() {
    constexpr float TEXT_DELAY = 0.5f;
    m_oldTurn = XwBattleDataMgr::now.m_staTurnCount;
    CancelInvoke(&XwCharacterBuffer::ShowBuffText);
    Invoke(&XwCharacterBuffer::ShowBuffText, TEXT_DELAY);
    if (m_info.m_effectStart) Show(*m_info.m_effectStart, 4);
    DoBufferStartAction();
}

void XwCharacterBuffer::Started() {
    Start();
    if (!m_info.m_effectInList.empty()) StartRoutine(&XwCharacterBuffer::ShowInEffect);
}

// ---- Turns
void XwCharacterBuffer::Enabled() {
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterBuffer::TurnStart);
    Messenger::AddListener(XwMacro::CST_BATTLE_TURN_END, this, &XwCharacterBuffer::TurnEnd);
    Messenger::AddListener(XwMacro::CST_I_AM_DEAD, this, &XwCharacterBuffer::CharacterDead);
}
void XwCharacterBuffer::Disabled() {
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_START, this, &XwCharacterBuffer::TurnStart);
    Messenger::RemoveListener(XwMacro::CST_BATTLE_TURN_END, this, &XwCharacterBuffer::TurnEnd);
    Messenger::RemoveListener(XwMacro::CST_I_AM_DEAD, this, &XwCharacterBuffer::CharacterDead);
}

void XwCharacterBuffer::TurnStart(int turn) {
    ++m_turnCount;
    DoBufferActionRoundStart(turn);
}

// Statuses that limit which moves the creature can choose
static const char* EndText(int type) {
    switch (type) {
        case Taunt: return "BATTLE_CALMS_DOWN";
        case Torment: return "BATTLE_MAY_REPEAT_MOVES";
        case Encore: return "BATTLE_ENCORE_IS_OVER";
        case Disable: return "BATTLE_RECALLS_MOVE";
        default: return nullptr;
    }
}

void XwCharacterBuffer::TurnEnd(int turn) {
    DoBufferActionRoundEnd(turn);
    if (!IsAlive() || m_turnCount < m_durationTurn) return;
    if (m_info.m_buffType == EQ_ADD_ATK_SATK_SUB_AB_LV) {
        Lower(m_owner, Def);
        Lower(m_owner, SpD);
    }
    if (const char* line = EndText(m_info.m_buffType); line && !m_owner->IsDead()) Tip(line, m_owner);
    Finished();
}

void XwCharacterBuffer::CharacterDead(XwCharacterEntity& who) {
    if (m_info.m_buffType == MeanLook && m_creator == &who) m_owner->RemoveBuffer(MeanLook);
}

bool XwCharacterBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string&) { return m_info.m_buffType != Stiff; }

// ---- End
void XwCharacterBuffer::Finished() {
    RemoveBuffEffects();
    if (m_owner) m_owner->BuffFinished(m_info.m_buffType, m_info.m_id);
    if (IsAlive()) Object::Remove(this);
}

void XwCharacterBuffer::Destroyed() {
    const Object& object = GetObject();
    const bool goesWithAll = object.IsSelfActive() && !object.IsActive();  // the whole scene is being closed
    const bool isOver = XwBattleDataMgr::now.m_staBattleFinished || XwBattleDataMgr::now.m_isEscapeBattle;
    if (!m_owner || isOver || goesWithAll) return;
    DoBufferDestroyAction();
    Messenger::Broadcast(XwMacro::CST_BATTLE_CLEAR_SPE_EXC_DEBUFF, *m_owner, m_info.m_buffType);
}

// ---- Effects and texts
Ref<Object> XwCharacterBuffer::Show(const XwCharacterProfEffectInfo& effect, float seconds) {
    if (effect.m_path.empty() || effect.m_isMat) return {};
    return m_owner->m_view->ShowStatusEffect(effect, seconds);
}

Routine XwCharacterBuffer::ShowInEffect() {
    const auto effects = m_info.m_effectInList;
    for (const auto& effect : effects) {
        if (effect.m_delay > 0) co_await Seconds(effect.m_delay);
        m_effectGoList.push_back(Show(effect, 0));
    }
}

void XwCharacterBuffer::RemoveBuffEffects() {
    for (const auto& effect : m_effectGoList) Destroy(effect);
    m_effectGoList.clear();
    if (m_info.m_effectOut) Show(*m_info.m_effectOut, 1);
    m_info.m_effectOut.reset();
}

void XwCharacterBuffer::ShowBuffText() {
    struct Line {
        int type;
        const char* key;
    };
    static constexpr Line stages[] = {
        {DecreasePhysicalAtkLv, "BATTLE_ATTACK_DOWN"},
        {DecreasePhysicalDefLv, "BATTLE_DEFENCE_DOWN"},
        {DecreaseSpecialAtkLv, "BATTLE_SPECIAL_ATTACK_DOWN"},
        {DecreaseSpecialDefLv, "BATTLE_SPECIAL_DEFENCE_DOWN"},
        {DecreaseSpeedLv, "BATTLE_SPEED_DOWN"},
        {DecreaseHitHeartLv, "BATTLE_CRITICAL_DOWN"},
        {DecreaseDodgeLv, "BATTLE_DODGE_DOWN"},
        {DecreaseHitRateLv, "BATTLE_ACCURACY_DOWN"},
        {IncreasePhysicalAtkLv, "BATTLE_ATTACK_UP"},
        {IncreasePhysicalDefLv, "BATTLE_DEFENCE_UP"},
        {IncreaseSpecialAtkLv, "BATTLE_SPECIAL_ATTACK_UP"},
        {IncreaseSpecialDefLv, "BATTLE_SPECIAL_DEFENCE_UP"},
        {IncreaseSpeedLv, "BATTLE_SPEED_UP"},
        {IncreaseHitHeartLv, "BATTLE_CRITICAL_UP"},
        {IncreaseDodgeLv, "BATTLE_DODGE_UP"},
    };
    static constexpr Line conditions[] = {
        {Burn, "BATTLE_IS_BURNT"},
        {Freeze, "BATTLE_IS_FROZEN"},
        {Paralysis, "BATTLE_IS_NUMB"},
        {Poison, "BATTLE_IS_POISONED"},
        {Sleep, "BATTLE_IS_ASLEEP"},
        {Confused, "BATTLE_IS_CONFUSED"},
        {PartiallyTrapped, "BATTLE_IS_TRAPPED"},
    };
    const int type = m_info.m_buffType;
    if (m_info.m_isPassive || !m_owner) return;
    for (const Line& line : stages)
        if (line.type == type)
            return void(m_stageChange ? Tip(line.key, m_owner, std::abs(m_stageChange))
                                      : Tip("BATTLE_STAGE_AT_ITS_END", m_owner, GetBuffName(type)));
    if (!IsNeedToShow(type) && !OneOf(type, SmackDown, CantEscape)) return;
    for (const Line& line : conditions)
        if (line.type == type) Tip(line.key, m_owner);
    if (OneOf(type, MeanLook, Yawn, GastroAcid, HealBlock, Foresight, MiracleEye, Embargo, KnockOff, Taunt, Torment,
              SmackDown, Imprison, AquaRing, CantEscape))
        Tip(("BATTLE_DLG_BUFFER_" + std::to_string(type)).c_str(), m_owner);
    Messenger::Broadcast(XwMacro::CST_BATTLE_UPDATE_SPE_EXC_DEBUFF, *m_owner, type);
}
