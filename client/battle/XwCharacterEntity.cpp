#include "XwCharacterEntity.h"

#include "XwBattleHudText.h"
#include "XwBattlePlayerEntity.h"
#include "XwCharacteristicMgr.h"

XW_COMPONENT(XwCharacterEntity)

void XwCharacterEntity::Init() {}
void XwCharacterEntity::Created() { SetId(); }
void XwCharacterEntity::Enabled() {}
void XwCharacterEntity::Started() {}
void XwCharacterEntity::Update() { m_stateMachine.SMUpdate(); }
void XwCharacterEntity::Disabled() {}
void XwCharacterEntity::Destroyed() {}
bool XwCharacterEntity::HandleMessage(const Telegram& telegram) { return m_stateMachine.HandleMessage(telegram); }

int XwCharacterEntity::GetBattleIndex() const { return m_playerEntity->m_battleIndex; }
std::vector<WavePoolPtr>& XwCharacterEntity::GetWavesPoolList() const { return m_playerEntity->m_wavePoolList; }

bool XwCharacterEntity::IsIdle() const {
    return m_battleState == XwEntityBattleState::E_IDLE || m_battleState == XwEntityBattleState::E_PREPARE_TO_ATTACK;
}
bool XwCharacterEntity::IsIdleOrDead() const { return IsDead() || IsIdle(); }

void XwCharacterEntity::ShowHudText(const std::string& text, int fontType) {
    if (CurHudText) CurHudText->ShowCurText(text, 0, fontType);
}

int XwCharacterEntity::GetCharacteristicId() const { return GetCharacteristicId(nullptr); }
int XwCharacterEntity::GetCharacteristicId(const Ref<XwCharacterEntity>& attacker) const {
    using enum XwCharacteristicMgr::Characteristic;
    if (IsExistBuffer(XwCharacterBuffer::BuffType::GastroAcid)) return NONE;
    if (!attacker || !XwCharacteristicMgr::IsUserExistMoldBreakerType(*attacker)) return m_currCharacteristicId;
    switch (m_currCharacteristicId) {
        case BattleArmor:
        case SandVeil:
        case ThickFat:
        case ShellArmor:
        case TangledFeet:
        case SnowCloak:
        case Heatproof:
        case Simple:
        case DrySkin:
        case Contrary:
        case HeavyMetal:
        case LightMetal:
        case Multiscale:
        case WonderSkin:
        case MagicBounce: return NONE;
        default: return m_currCharacteristicId;
    }
}

Ref<XwCharacterBuffer> XwCharacterEntity::FindBuffer(int type) const {
    for (const auto& buffer : m_buffList)
        if (buffer && buffer->m_info.m_buffType == type) return buffer;
    return nullptr;
}
Ref<XwCharacterBuffer> XwCharacterEntity::FindBuffer(int type, int id) const {
    for (const auto& buffer : m_buffList)
        if (buffer && buffer->m_info.m_buffType == type && buffer->m_info.m_id == id) return buffer;
    return nullptr;
}
