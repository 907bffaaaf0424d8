// What the servers are told about creatures and commands.
#include "TcpLcMgr.h"
#include "XwBattlePlayerEntity.h"
#include "XwCharacterDataMgr.h"
#include "XwGameEntityUtils.h"

std::vector<PVPRoundState> XwGameEntityUtils::GetRoundStates(const XwBattlePlayerEntity& side) {
    std::vector<PVPRoundState> states;
    for (const auto& who : side.GetAllEntities()) {
        PVPRoundState state{
            .cardId = who->m_cardInfo->id, .level = who->m_cardInfo->level, .hp = int(who->GetCurrHp())};
        if (!who->BerriesHaveUsed) state.itemId_pos1 = who->GetBerryItemId();
        state.isOnField = side.m_currWavePool && side.m_currWavePool->m_characterList.front() == who;
        states.push_back(state);
    }
    return states;
}
void XwGameEntityUtils::RealPvpActionReq(XwBattlePlayerEntity& side, const std::vector<PVPRoundState>& own,
                                         const std::vector<PVPRoundState>& opponents) {
    PVPActionCS action;
    action.type = side.m_battleActionType;
    action.skillId = side.m_currUseSkillId;
    if (const auto& newcomer = side.m_changeCharacterEntity) {
        action.cardId = newcomer->m_cardInfo->id;
        action.targetBattleIndex = newcomer->m_standPos;
    }
    action.selfState = own;
    action.targetState = opponents;
    TcpLcMgr::SendCmdWaitingRequest(action);
}

std::vector<CardFightingCapacity> XwGameEntityUtils::GetCharacterPowerList(const std::vector<CardPtr>& cards) {
    std::vector<CardFightingCapacity> all;
    for (const CardPtr& card : cards) {
        CardFightingCapacity& one = all.emplace_back();
        one.cardId = card->id;
        one.fightingCapacity = XwCharacterDataMgr::GetPetPowerNum(*card);
        one.cardLv = card->level;
    }
    return all;
}
