// Reports to the server at the end of a battle. Each kind of battle sends its own: see FightKind.h.
#include "FightKind.h"
#include "XwBattleEntityManager.h"
#include "arena.h"

using Mgr = XwBattleEntityManager;
using Data = XwBattleDataMgr;
using CampType = XwCharacterEntity::CampType;

static rec::List<UsedItem> GetEatenFruit() {
    rec::List<UsedItem> eaten;
    for (const auto& who : Data::GetInBattleEntityList(CampType::E_PLAYER))
        if (who->BerriesHaveUsed) eaten.push_back({.itemId = who->GetBerryItemId(), .cardId = who->m_cardInfo->id});
    return eaten;
}

void Mgr::SetAllCardInfoForStorage(PassLevelCS& report) {
    if (Data::m_currInstanceInfo.m_isFullHpAndState) return;
    for (const auto& who : Data::GetInBattleEntityList(CampType::E_PLAYER)) {
        const Card& card = *who->m_cardInfo;
        report.currCard.push_back({.cardId = card.id, .exp = card.exp, .level = card.level});
    }
    report.usedItem = GetEatenFruit();
    for (const UsedItem& item : Data::TakeUsedItems()) report.usedItem.push_back(item);
}
void Mgr::SetAllCardInfoForStorage(EndChallengeCS& report) { report.usedItem = GetEatenFruit(); }

void Mgr::SendResult(bool won) {
    const auto report = Data::GetKind().report;
    report ? report(*this, won) : CloseScene();
}
