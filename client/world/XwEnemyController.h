// A creature on the map that fights players who walk up to it: a wild one, or a defender in the guild war.
#pragma once
#include "RowPtr.h"
#include "XwCharacterControllerBase.h"
#include "battle_common.h"

class XwEnemyController : public XwCharacterControllerBase {
public:
    enum Style : int { WILD = 1, GUILD_WAR };
    void Init(const Enemy& enemy, int style);
    int GetEnemyId() const { return m_enemyInfo.id; }            // id on the server
    int GetLocalEnemyId() const { return m_enemyInfo.enemyId; }  // id in the config table

protected:
    void OnStart() override;

private:
    void ShowName();
    void OnClickEnemy(Object& clicked);
    void GoGuildWar();

    Enemy m_enemyInfo;
    int m_emenyStyle = WILD;
    RowPtr<XwLocalCharacterInfo> m_localCharacterInfo;
    XW_TEMPLATE(XwEnemyController, XwCharacterControllerBase)
};
