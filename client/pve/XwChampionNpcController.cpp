#include "XwChampionNpcController.h"

#include "NpcType.h"
#include "XwChampionLoadMgr.h"
#include "XwShowNameController.h"
#include "npc_tables.h"

XW_COMPONENT(XwChampionNpcController)
BLOCK_NPC(NpcType_Champion, XwChampionNpcController)

using Champion = XwChampionNpcController;

void Champion::Init(const ChampionTarget& champion, int battleIndex, bool isPass) {
    m_championTarget = champion;
    m_battleIndex = battleIndex;
    CreateAvatar(champion.modelUrl, ResFrameType::E_3_FPS);
    SetPass(isPass);
}
void Champion::SetPass(bool pass) {
    XwBlockNpcController::SetPass(pass);
    if (m_championTarget && m_titleController)
        m_titleController->ChangeName(m_championTarget->name +
                                      (pass ? "" : "  Lv." + std::to_string(m_championTarget->level)));
}
void Champion::FinishCameraRecover() {
    if (m_isPass) return XwBlockNpcController::FinishCameraRecover();
    if (!XwChampionLoadMgr::IsHavePetIn()) return Refuse("CHAMPION_NOPET_ON");
    if (XwChampionLoadMgr::IsAllPetIsDeath()) return Refuse("CHAMPION_ALLPET_DEATH");
    Challenge(m_localNpcInfo->m_battleChatId);
}
void Champion::OnHandleBattle() {
    AwaitBattle();
    XwChampionLoadMgr::OnChampionBattle(m_battleIndex, XwChampionLoadMgr::GetLineUp(),
                                        XwChampionLoadMgr::mChampionTarget, {this, &Champion::GiveUp});
}
