#include "XwEnemyController.h"

#include "Messenger.h"
#include "Texts.h"
#include "UnionDataLogic.h"
#include "UnionWar.h"
#include "XwBattleManager.h"
#include "XwCharacterDataMgr.h"
#include "XwCommon.h"
#include "XwInstanceDataMgr.h"
#include "XwPlayer.h"
#include "XwPopupWindow.h"
#include "XwSceneDataMgr.h"
#include "XwSceneMgr.h"
#include "XwShowNameController.h"
#include "XwTagLayer.h"

XW_COMPONENT(XwEnemyController)

void XwEnemyController::Init(const Enemy& enemy, int style) {
    m_enemyInfo = enemy;
    m_emenyStyle = style;
    m_localCharacterInfo = XwCharacterDataMgr::GetLocalCharacter(enemy.petId);
    XwCommon::ChangedAllChildrenLayer(&GetObject(), XwTagLayer::Layer_Enemy, XwTagLayer::EmenyTag);
    const TilePos tile = PixelSceneDataMgr::GetTileRowCol(GetObject().GetPosition());
    if (m_localCharacterInfo)
        InitData(tile.row, tile.col, PXDirection::E_DOWN, m_localCharacterInfo->m_modelName + "_follow",
                 ResFrameType::E_4_FPS);
}

void XwEnemyController::OnStart() {
    Messenger::AddListener(XwMacro::ON_CLICK_TARGET, this, &XwEnemyController::OnClickEnemy);
    ShowName();
}
void XwEnemyController::ShowName() {
    if (!m_localCharacterInfo) return;
    const std::string title = Text(m_emenyStyle == WILD ? "CREATURE_STAYS_HERE" : "GUILD_WAR_DEFENDER");
    m_titleController =
        XwShowNameController::ShowNpcName(title + "\n" + m_localCharacterInfo->m_name, m_topShowPoint, 0, false);
}

void XwEnemyController::OnClickEnemy(Object& clicked) {
    if (&clicked != &GetObject()) return;
    if (m_emenyStyle == WILD) {
        constexpr int ONLY_FOR_EQUALS = 2;
        if (m_enemyInfo.type == ONLY_FOR_EQUALS && XwPlayer::Instance->m_lv < m_enemyInfo.level)
            return XwPopupWindow::ShowPopupWindow(Text("THERION_NO_LEVEL", m_enemyInfo.level));
        std::string question = Text("CREATURE_FIGHT_ASK", m_localCharacterInfo->m_name, m_enemyInfo.level);
        if (const auto npc = XwSceneDataMgr::GetNpcInfo(m_enemyInfo.enemyId)) {  // may be unknown on other servers
            if (!XwBattleManager::CanFight(*npc)) return;
            question += "\n" + Text("PVE_COSTS", XwInstanceDataMgr::GetPrice(*npc));
        }
        // A player who walks through the grass may only have bumped into it.
        return XwCommon::Ask(question, Callback<>(this, [this] { XwBattleManager::OnMythicalBattle(m_enemyInfo); }));
    }
    UnionWar::Ask(XwSceneMgr::Instance->GetAreaId(),
                  Text("GUILD_WAR_FIGHT_ASK", UnionDataLogic::Instance->m_warFightsLeft),
                  Callback<>(this, &XwEnemyController::GoGuildWar));
}
void XwEnemyController::GoGuildWar() {
    if (XwSceneMgr::Instance) UnionWar::OnGuildBattle(m_enemyInfo, XwSceneMgr::Instance->GetAreaId());
}
