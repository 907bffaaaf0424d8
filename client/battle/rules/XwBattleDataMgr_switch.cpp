// Switches that moves cause: by the creature itself, or by its opponent.
#include "BattleRules.h"
#include "NetView.h"
#include "XwBattleEntityManager.h"

using Mgr = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;

bool Mgr::IsAskingForNext() {
    return now.m_isBatonPass || (XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->m_changeVNQueryFlag);
}
bool Mgr::IsSwitching() { return XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->IsSwitching(); }
bool Mgr::ForceToChangeVN(int campType, int skillId) {
    return XwBattleEntityManager::m_self && XwBattleEntityManager::m_self->ForceToChangeVN(campType, skillId);
}

bool Mgr::OpenCharacterChangeWindowByBatonPass(XwCharacterEntity& who) {
    if (IsRealPvp()) {
        NetView::current.popup(Text("REAL_PVP_CANT_USE_SKILL"));
        return false;
    }
    if (who.IsExistBuffer(XwCharacterBuffer::BuffType::PartiallyTrapped)) {
        NetView::current.popup(Text("BATTLE_DLG_BUFFER_32"));
        return false;
    }
    const std::string move = who.m_currUseSkillInfo ? who.m_currUseSkillInfo->m_name : "";
    BattleRules::TipAt(who, "BATTLE_USES_MOVE", who, move);

    const WavePoolPtr next = FindUsableWavePool(who.GetBattleIndex());
    if (!next) return !BattleRules::Tip("BATTLE_NOBODY_FOLLOWS");
    if (who.m_eCamp == CampType::E_PLAYER && !GetIsAutoPlay()) {
        now.m_isBatonPass = true;  // ChangeVNByBatonPass gets the answer
        Messenger::Broadcast(XwMacro::MSG_PLAYER_CHANGE_PET, true);
    } else {
        Messenger::Broadcast(XwMacro::BATTLE_PRE_CHANGE_CHARACTER, who, *next->m_characterList[0],
                             SwitchKind::BATON_PASS);
    }
    return true;
}

void Mgr::ChangeVNByBatonPass(XwCharacterEntity& who, XwCharacterEntity& chosen) {
    Messenger::Broadcast(XwMacro::CST_BATTLE_HIDE_SKILL_PANEL);
    Messenger::Broadcast(XwMacro::MSG_PLAYER_CHNAGE_PET_END);
    Messenger::Broadcast(XwMacro::BATTLE_PRE_CHANGE_CHARACTER, who, chosen, SwitchKind::BATON_PASS);
}

bool Mgr::AutoChangeCharacterBySkill(int campType, XwCharacterEntity& who) {
    const size_t left = GetLeftEntityListByCamp(campType).size();
    const WavePoolPtr next = FindUsableWavePool(who.GetBattleIndex());
    const int other = campType == CampType::E_ENEMY ? CampType::E_PLAYER : CampType::E_ENEMY;
    if (left < 2 || !next || GetLeftEntityListByCamp(other).empty()) return false;  // no replacement, or no opponent
    if (campType == CampType::E_ENEMY || left == 2 || GetIsAutoPlay())
        Messenger::Broadcast(XwMacro::BATTLE_PRE_CHANGE_CHARACTER, who, *next->m_characterList[0], SwitchKind::NORMAL);
    else Messenger::Broadcast(XwMacro::BATTLE_FORCE_OPEN_CHARACTER_CHANGE_WINDOW, who);
    return true;
}
