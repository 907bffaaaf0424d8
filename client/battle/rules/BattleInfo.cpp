#include "BattleInfo.h"

#include "Log.h"
#include "XwCharacterDataMgr.h"

void BattleInfo::AddEnemy(Card card, RowPtr<XwLocalEnemyInfo> row) {
    m_enemyList.push_back(std::make_shared<Card>(std::move(card)));
    m_localEnemyInfoList.push_back(row);
}
void BattleInfo::AddEnemy(int enemyId, const Enemy& as) {
    const auto row = XwCharacterDataMgr::GetLocalEnemyInfo(enemyId);
    if (!row) return Log::Error("AddEnemy, there is no enemy " + std::to_string(enemyId));
    XwLocalWaveInfo::EnemyInfo made;
    made.m_localEnemyInfo = *row;
    made.m_personalityId = as.personalityId;
    made.m_sex = as.gender;
    Card card = XwCharacterDataMgr::CreateCardInfo(made);
    if (!as.individualAbility.empty()) card.individualAbility = as.individualAbility;
    AddEnemy(std::move(card), row);
}
