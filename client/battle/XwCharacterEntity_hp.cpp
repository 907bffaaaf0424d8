#include "Messenger.h"
#include "XwCharacterEntity.h"

static constexpr float ROUNDING = 0.0333f;

float XwCharacterEntity::HpPercent() const { return float(GetCurrHp()) / float(GetDefaultHp()); }

void XwCharacterEntity::SetDefaultHp(int64_t hp) { m_defaultHp = m_defaultHpLimit = m_currHp = double(hp) + ROUNDING; }

void XwCharacterEntity::SetCurrHp(int64_t hp, bool updateView, bool checkDead) {
    hp = std::clamp<int64_t>(hp, 0, GetDefaultHp());
    m_currHp = double(hp) + ROUNDING;
    if (hp == 0 && checkDead && m_battleState != XwEntityBattleState::E_DEAD) ChangeToDeadState();
    if (updateView) Messenger::Broadcast(XwMacro::CST_UPDATE_HP, mId);
}
